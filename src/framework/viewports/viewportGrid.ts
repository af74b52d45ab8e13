/** How several viewports share a container: in a grid whose cells come close to the shape of 3 to 2. */

export interface ViewportGrid {
  rows: number;
  cols: number;
  /** A cell's width by its height. */
  aspect: number;
  /** The first viewport takes a cell that is left over. */
  firstViewportCols: 1 | 2;
  firstViewportRows: 1 | 2;
}

export const MAX_VIEWS = 8;
const bestAspect = 3 / 2;
const distance = (aspect: number) => Math.abs(bestAspect - aspect);

/** Of two that are as good, the one with fewer rows, then columns. */
export function findViewportGrid(width: number, height: number, count: number): ViewportGrid {
  let best = { rows: 1, cols: 1, aspect: Number.NaN };
  for (let rows = 1; rows <= MAX_VIEWS; rows++) {
    for (let cols = 1; cols <= MAX_VIEWS; cols++) {
      if (rows * cols < count || rows * cols > count + 1) continue;
      const aspect = width / cols / (height / rows);
      if (Number.isNaN(best.aspect) || distance(aspect) < distance(best.aspect))
        best = { rows, cols, aspect };
    }
  }
  const { rows, cols } = best;
  const isLeftOver = rows * cols > count;
  const isWide = distance((2 * rows) / cols) <= distance((2 * cols) / rows);
  return {
    ...best,
    firstViewportCols: isLeftOver && isWide ? 2 : 1,
    firstViewportRows: isLeftOver && !isWide ? 2 : 1,
  };
}

export interface Cell {
  col: number;
  row: number;
  cols: number;
  rows: number;
}

/** The place of each viewport, in order. */
export function placeInGrid(grid: ViewportGrid, count: number): Cell[] {
  const cells: Cell[] = [];
  let col = 0;
  let row = 0;
  for (let i = 0; i < count; i++) {
    const cols = i === 0 ? grid.firstViewportCols : 1;
    const rows = i === 0 ? grid.firstViewportRows : 1;
    cells.push({ col, row, cols, rows });
    col += cols;
    if (col < grid.cols) continue;
    row += 1;
    // The first viewport may reach down into the second row.
    col = row === 1 && grid.firstViewportRows === 2 ? 1 : 0;
  }
  return cells;
}
