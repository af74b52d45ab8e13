/** How lines are broken: lengths of dashes and gaps in pixels, for a line that is 2 wide. Thicker ones have longer ones. */

/** At most three dashes, each with its gap. A dash without a length is a dot. Empty for an unbroken line. */
export type Dashes = readonly number[];

/** By their numbers; the layer shows pictures of these. */
const builtIn: readonly Dashes[] = [
  [],
  [0, 5],
  [6, 5],
  [11, 5],
  [8, 5, 0, 5],
  [3, 5],
  [8, 5, 0, 5, 0, 5],
  [13, 5, 5, 5],
];

const own = new Map<string, Dashes>();

/** Redlines keep the names of their own styles only. */
export function defineLineStyle(name: string, dashes: Dashes): void {
  own.set(name, dashes);
}

/** One that nobody knows is drawn unbroken. */
export const dashesOf = (lineStyle: number, name: string): Dashes =>
  builtIn[lineStyle] ?? own.get(name) ?? [];
