/** The arithmetic that the flow grids share: how many equal items fit into a line, and how far apart they stand. */

export interface Line {
  /** May be infinite: items without a size or a gap never fill a line. */
  count: number;
  /** From the start of one item to the start of the next. What is left over widens the gaps evenly. */
  pitch: number;
}

export function fillLine(length: number, itemSize: number, minimumGap: number): Line {
  const room = length + minimumGap;
  const step = itemSize + minimumGap;
  const fitting = step === 0 ? (room > 0 ? Number.POSITIVE_INFINITY : 1) : Math.floor(room / step);
  const count = Math.max(1, fitting);
  const hasGaps = count > 1 && Number.isFinite(count);
  return { count, pitch: itemSize + (hasGaps ? (length - count * itemSize) / (count - 1) : 0) };
}
