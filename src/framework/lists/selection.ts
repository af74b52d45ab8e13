/** Items of a list are addressed by section and index; the header of a section has the index -1. */

export interface ItemAddress {
  index: number;
  sectionIndex: number;
}

export const headerIndex = -1;

export const toKey = (index: number, section: number): string => `${section}:${index}`;

export function fromKey(key: string): ItemAddress {
  const [sectionIndex, index] = key.split(":").map(Number);
  return { index, sectionIndex };
}
