/** Titles of redlines: each is there once. */
import { markup } from "../../markup/index.ts";

export const isTaken = (title: string, owner?: string): boolean =>
  markup.redlines.some(({ id, title: other }) => id !== owner && other.toLowerCase() === title.toLowerCase());

/** With the lowest number behind it that makes it the only one; 0 stands for none. */
export function freeTitle(start: string, number: number, owner?: string): string {
  const title = number > 0 ? `${start} ${number}` : start;
  return isTaken(title, owner) ? freeTitle(start, Math.max(number, 1) + 1, owner) : title;
}
