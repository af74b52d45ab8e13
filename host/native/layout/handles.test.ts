/**
 * Views are aligned by handles: a point or line of one is put on a point or line of another. The layer turns a pair of
 * handles into rules for sides; here the rules must bring the two together, whatever the pair.
 */
import { expect, test } from "vitest";
import { Box, type Side } from "./Box.ts";
import { Solver } from "./Solver.ts";

/** Where a handle lies along each axis, as a share of the view's width and height. None on an axis it doesn't fix. */
type Share = 0 | 0.5 | 1 | null;
const handles: Record<string, [x: Share, y: Share]> = {
  LeftEdge: [0, null],
  RightEdge: [1, null],
  TopEdge: [null, 0],
  BottomEdge: [null, 1],
  HorizontalAxisCenterline: [0.5, null],
  VerticalAxisCenterline: [null, 0.5],
  LeftTopCorner: [0, 0],
  LeftBottomCorner: [0, 1],
  RightTopCorner: [1, 0],
  RightBottomCorner: [1, 1],
  TopEdgeMidpoint: [0.5, 0],
  BottomEdgeMidpoint: [0.5, 1],
  LeftEdgeMidpoint: [0, 0.5],
  RightEdgeMidpoint: [1, 0.5],
  Midpoint: [0.5, 0.5],
};

/** The middle of an edge names only that edge to others, except to the middle of a parallel edge. */
function shareNamedTo(own: string, other: string, axis: 0 | 1): Share {
  const isMidpoint = (name: string) => name.endsWith("EdgeMidpoint");
  const along = (name: string) => (handles[name][0] === 0.5 ? 0 : 1);
  if (!isMidpoint(other)) return handles[other][axis];
  if (isMidpoint(own) && along(own) === axis) return along(other) === axis ? 0.5 : null;
  return along(other) === axis ? null : handles[other][axis];
}

/** The rules that the layer states for one axis. */
function align(box: Box, own: Share, other: Box, named: Share, axis: 0 | 1, inset: number): void {
  const [near, far]: Side[] = axis === 0 ? ["left", "right"] : ["top", "bottom"];
  if (own === null || named === null) return;
  if (own === 0.5) box.setOffset(axis === 0 ? "x" : "y", -50, true);
  const side = own === 1 ? far : near;
  const centred = named === 0.5;
  box.align(side, other, named === 1 ? far : near);
  box.setInset(side, centred ? (own === 1 ? -50 : 50) : inset, centred);
}

const names = Object.keys(handles);

test.each(names)("%s comes to lie on every handle of another view", (own) => {
  const solver = new Solver(
    () => 0,
    () => {},
  );
  solver.setRootSize(1000, 800);
  const branch = new Box(solver);
  branch.parent = solver.root;
  branch.setInset("left", 100, false);
  branch.setInset("top", 50, false);
  const other = new Box(solver);
  other.parent = branch;
  const [otherFrame, size, inset] = [
    [300, 200, 120, 90],
    [40, 30],
    [7, 5],
  ];
  other.setFixedPosition("x", 200);
  other.setFixedPosition("y", 150);
  other.setFixedSize("x", 120);
  other.setFixedSize("y", 90);

  for (const name of names) {
    const box = new Box(solver);
    box.parent = solver.root;
    box.setFixedSize("x", size[0]);
    box.setFixedSize("y", size[1]);
    const expected = ([0, 1] as const).map((axis) => {
      const share = handles[own][axis];
      const named = shareNamedTo(own, name, axis);
      align(box, share, other, named, axis, inset[axis]);
      if (share === null || named === null) return 0;
      const distance = named === 0.5 ? 0 : share === 1 ? -inset[axis] : inset[axis];
      return otherFrame[axis] + named * otherFrame[axis + 2] + distance - share * size[axis];
    });
    solver.solve();
    expect([box.left, box.top, box.width, box.height], `to ${name}`).toEqual([...expected, ...size]);
  }
});
