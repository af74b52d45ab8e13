/** Items of a list are addressed by section and index; the header of a section has the index -1. */

export interface ItemAddress {
  index: number;
  section: number;
}

export const headerIndex = -1;

export const toKey = (index: number, section: number): string => `${section}:${index}`;

export function fromKey(key: string): ItemAddress {
  const [section, index] = key.split(":").map(Number);
  return { index, section };
}
