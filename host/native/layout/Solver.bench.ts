/** Run by hand: `npx vitest bench --run --project node host/native/layout` */
import { bench } from "vitest";
import { Box } from "./Box.ts";
import { Solver } from "./Solver.ts";

/** A column of 1,000 rows, each under the one before, with four views centred in each. */
function makeColumn(): { solver: Solver; rows: Box[] } {
  const solver = new Solver(
    () => 20,
    () => {},
  );
  solver.setRootSize(1000, 800);
  const rows: Box[] = [];
  for (let i = 0; i < 1000; i++) {
    const row = new Box(solver);
    row.parent = solver.root;
    row.setFixedSize("y", 48);
    if (i > 0) row.align("top", rows[i - 1], "bottom");
    rows.push(row);
    for (let k = 0; k < 4; k++) {
      const view = new Box(solver);
      view.parent = row;
      view.setFixedSize("x", 40);
      view.setFixedSize("y", 20);
      // Side by side: the four begin 0, 50, 100 and 150 into the row.
      view.setInset("left", 50 * k, false);
      // Half of the row's 48 is 24, less half of the view's own 20: each view begins 14 below the
      // row's top.
      view.setInset("top", 50, true);
      view.setOffset("y", -50, true);
    }
  }
  return { solver, rows };
}

/**
 * Solved beforehand, so that the last three benches time a change to a finished layout.
 */
const { solver, rows } = makeColumn();
solver.solve();
const [view] = rows[500].children;
let step = 0;

bench("make 5,000 views", () => {
  makeColumn();
});
bench("make 5,000 views and solve them", () => {
  makeColumn().solver.solve();
});
bench("another size for one view", () => {
  // Goes back and forth between 41 and 40, as an equal value would leave nothing to solve.
  view.setFixedSize("x", 40 + (++step % 2));
  solver.solve();
});
bench("another height for the first row: all others move", () => {
  rows[0].setFixedSize("y", 48 + (++step % 2));
  solver.solve();
});
bench("another size for the window", () => {
  // The rows get wider, while their views keep fixed widths and places.
  solver.setRootSize(1000 + (++step % 2), 800);
  solver.solve();
});
