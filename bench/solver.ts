/** The layout solver alone: a column of 1,000 rows, each under the one before, with four views centred in each. */
import { Box } from "../host/native/layout/Box.ts";
import { Solver } from "../host/native/layout/Solver.ts";
import { type Measure, time } from "./measure.ts";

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
    // Chains the rows: the top of row 10 is known, at 480, once the nine between it and the first
    // are.
    if (i > 0) row.align("top", rows[i - 1], "bottom");
    rows.push(row);
    for (let k = 0; k < 4; k++) {
      const view = new Box(solver);
      view.parent = row;
      view.setFixedSize("x", 40);
      view.setFixedSize("y", 20);
      view.setInset("left", 50 * k, false);
      // Half the row's height less half the view's own centres it: 24 - 10 = 14 from the top.
      view.setInset("top", 50, true);
      view.setOffset("y", -50, true);
    }
  }
  return { solver, rows };
}

export async function measureSolver(): Promise<Measure[]> {
  // A solved column would not cost the same again, so each of the 40 + 20 calls takes a new one.
  // With fewer columns, `?.` would let the remaining calls measure nothing.
  const columns = Array.from({ length: 60 }, makeColumn);
  const first = await time(() => columns.pop()?.solver.solve(), 40, 20);

  const { solver, rows } = makeColumn();
  solver.solve();
  const [view] = rows[500].children;
  let width = 40;
  const one = await time(
    () => {
      // Alternates between 40 and 41, since setting the same width again would change nothing.
      width = width === 40 ? 41 : 40;
      view.setFixedSize("x", width);
      solver.solve();
    },
    500,
    500,
  );
  return [
    { name: "Solve the layout of 5,000 views", value: first, unit: "ms", target: 5 },
    { name: "Solve it again for one changed view", value: one, unit: "ms", target: 0.1 },
  ];
}
