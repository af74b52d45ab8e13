/** The sizes of a grid whose columns fill the width, for pictures that are four by three. */

export const minColumnWidth = 240;
export const gridSpacing = 8;
const margin = 8;

export function CalcGridColumnWidth(width: number): number {
  const columns = Math.max(Math.floor((width + gridSpacing) / minColumnWidth), 1);
  return Math.floor((width - (columns - 1) * gridSpacing) / columns);
}
export function CalcGridRowHeight(columnWidth: number): number {
  return Math.floor(((columnWidth - 2 * margin) * 3) / 4) + 2 * margin;
}
