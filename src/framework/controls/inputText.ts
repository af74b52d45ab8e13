/** What an edit did to a text whose characters are shown as masks, or to which a line feed came. */

export const mask = "\u25CF";

export const maskAll = (text: string): string => mask.repeat([...text].length);

/**
 * The real text after an edit of its masks. The masks before and after what is new still stand for the first and last real
 * characters. When nothing is new, characters were deleted at the cursor; -1 is an unknown one.
 */
export function unmask(shown: string, real: string, cursor: number): string {
  const characters = [...shown];
  const before = [...real];
  const isNew = (character: string) => character !== mask;
  const first = characters.findIndex(isNew);
  if (first < 0) {
    if (characters.length >= before.length) return real;
    const kept = cursor < 0 ? characters.length : Math.min(cursor, characters.length);
    const removed = before.length - characters.length;
    return [...before.slice(0, kept), ...before.slice(kept + removed)].join("");
  }
  const masksAfter = [...characters].reverse().findIndex(isNew);
  const head = before.slice(0, first);
  const tailLength = Math.min(masksAfter, before.length - head.length);
  const added = characters.slice(first, characters.length - masksAfter).filter(isNew);
  return [...head, ...added, ...before.slice(before.length - tailLength)].join("");
}

/** Hosts may give a stored text back with other line ends than it was set with. */
export const unifyLineEnds = (text: string): string => text.replace(/\r\n?/g, "\n");

/** The part of the text that an edit brought, as its start and end. */
export function findInsertion(before: string, after: string): [start: number, end: number] {
  let start = 0;
  while (start < before.length && start < after.length && before[start] === after[start]) start += 1;
  let common = 0;
  const most = Math.min(before.length, after.length) - start;
  while (common < most && before.at(-1 - common) === after.at(-1 - common)) common += 1;
  return [start, after.length - common];
}
