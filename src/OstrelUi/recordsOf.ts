/** The records of a list from the host, whatever it has put in the list's place, or among them. */
export const recordsOf = <Item extends object>(list?: readonly (Item | null)[] | null): Item[] =>
  Array.isArray(list) ? list.filter((item) => item && typeof item === "object") : [];
