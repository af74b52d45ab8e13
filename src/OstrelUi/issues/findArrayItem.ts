/** The first item that the predicate says true of. */
export function findArrayItem<Item>(
  list: readonly Item[],
  predicate: (item: Item) => unknown,
): Item | undefined {
  return list.find((item) => predicate(item) === true);
}
