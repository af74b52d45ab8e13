import { beforeEach, expect, test, vi } from "vitest";
import { Box, type Side } from "./Box.ts";
import { Solver } from "./Solver.ts";

/** Texts: a natural width, and a height that follows from the width they have. */
const texts = new Map<Box, { width: number; area: number }>();
let solver: Solver;

beforeEach(() => {
  texts.clear();
  solver = new Solver(
    (box, axis, available) => {
      const text = texts.get(box) ?? { width: 0, area: 0 };
      if (axis === "x") return text.width;
      return available > 0 ? Math.ceil(text.area / available) : 0;
    },
    () => {},
  );
  solver.setRootSize(1000, 800);
});

function add(parent = solver.root, width?: number, height?: number): Box {
  const box = new Box(solver);
  box.parent = parent;
  if (width !== undefined) box.setFixedSize("x", width);
  if (height !== undefined) box.setFixedSize("y", height);
  return box;
}
function place(box: Box, left: number, top: number): Box {
  box.setInset("left", left, false);
  box.setInset("top", top, false);
  return box;
}
const frame = (box: Box) => [box.left, box.top, box.width, box.height];

test("a view about which nothing is said fills its parent, within its insets", () => {
  const outer = place(add(undefined, 400, 300), 100, 50);
  const filling = add(outer);
  const inset = add(outer);
  for (const side of ["left", "right", "top", "bottom"] as const) inset.setInset(side, 10, false);
  solver.solve();
  expect(frame(filling)).toEqual([100, 50, 400, 300]);
  expect(frame(inset)).toEqual([110, 60, 380, 280]);
});

test("each side follows either edge of another view, at its distance", () => {
  const other = place(add(undefined, 100, 100), 300, 300);
  const cases: Array<[Side, Side, number]> = [
    ["left", "left", 308],
    ["left", "right", 408],
    ["right", "right", 392 - 50],
    ["right", "left", 292 - 50],
    ["top", "top", 308],
    ["top", "bottom", 408],
    ["bottom", "bottom", 392 - 50],
    ["bottom", "top", 292 - 50],
  ];
  for (const [side, edge, expected] of cases) {
    const box = add(undefined, 50, 50);
    box.align(side, other, edge);
    box.setInset(side, 8, false);
    solver.solve();
    expect(side === "left" || side === "right" ? box.left : box.top, `${side} to ${edge}`).toBe(expected);
  }
});

test("percentages: a cell of a grid, and centre to centre", () => {
  const grid = place(add(undefined, 200, 100), 20, 10);
  const cell = add(grid);
  const sides: Array<[Side, number]> = [
    ["left", 25],
    ["top", 50],
    ["right", 50],
    ["bottom", 0],
  ];
  for (const [side, percent] of sides) {
    cell.align(side, grid, side);
    cell.setInset(side, percent, true);
  }
  const centred = add(undefined, 50, 20);
  for (const [side, axis] of [
    ["left", "x"],
    ["top", "y"],
  ] as const) {
    centred.align(side, grid, side);
    centred.setInset(side, 50, true);
    centred.setOffset(axis, -50, true);
  }
  solver.solve();
  expect(frame(cell)).toEqual([70, 60, 50, 50]);
  expect(frame(centred)).toEqual([95, 50, 50, 20]);
});

test("a size beats the opposite side; what a side follows weighs more than an inset", () => {
  const other = place(add(undefined, 100, 10), 500, 0);
  const both = add(undefined, 30, 10);
  both.align("left", other, "left");
  both.align("right", other, "right");
  const right = add(undefined, 30, 10);
  right.setInset("left", 0, false);
  right.align("right", other, "right");
  const insetFromRight = add(undefined, 30, 10);
  insetFromRight.setInset("right", 5, false);
  solver.solve();
  expect([both.left, right.left, insetFromRight.left]).toEqual([500, 570, 965]);
});

test("a fixed position counts from the parent's corner and replaces centring", () => {
  const outer = place(add(undefined, 400, 400), 100, 100);
  const dialog = add(outer, 200, 100);
  dialog.align("left", outer, "left");
  dialog.setInset("left", 50, true);
  dialog.setOffset("x", -50, true);
  solver.solve();
  expect(dialog.left).toBe(200);
  dialog.setFixedPosition("x", 130);
  expect(dialog.currentPosition("x")).toBe(230);
  solver.solve();
  expect(dialog.left).toBe(230);
});

test("a text takes its natural size, wraps in its parent, and is as long as it likes where that scrolls", () => {
  const outer = add(undefined, 100, 60);
  const [short, long] = [add(outer), add(outer)];
  texts.set(short, { width: 40, area: 400 });
  texts.set(long, { width: 500, area: 10000 });
  for (const box of [short, long]) {
    box.setMeasured("x", true);
    box.setMeasured("y", true);
  }
  expect(solver.toMeasure()).toEqual([short, long]);
  solver.solve();
  expect([frame(short).slice(2), frame(long).slice(2)]).toEqual([
    [40, 10],
    [100, 60],
  ]);
  outer.scrolls = "y";
  long.contentChanged();
  solver.solve();
  expect(long.height).toBe(100);
  outer.setFixedSize("x", 200);
  solver.solve();
  expect(frame(long).slice(2)).toEqual([200, 50]);
});

test("reads answer at once after a setter", () => {
  const box = add();
  expect(box.currentSize("x")).toBe(-1);
  box.setFixedSize("x", 12);
  expect(box.currentSize("x")).toBe(12);
  box.setFixedSize("x", null);
  solver.solve();
  expect(box.currentSize("x")).toBe(1000);
});

test("what follows a destroyed view stays where it is, also when it is solved again", () => {
  const other = place(add(undefined, 100, 100), 300, 300);
  const box = add(undefined, 50, 50);
  box.align("left", other, "right");
  solver.solve();
  other.destroy();
  box.setInset("left", 5, false);
  solver.solve();
  expect(box.left).toBe(405);
});

test("circles end, and views that follow each other's opposite edges are no circle", () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const [a, b] = [add(undefined, undefined, 10), add(undefined, 100, 10)];
  a.align("right", b, "left");
  b.align("left", a, "left");
  b.setInset("left", 60, false);
  solver.solve();
  expect([a.left, a.width, b.left]).toEqual([0, 60, 60]);
  expect(warn).not.toHaveBeenCalled();

  const [c, d] = [add(undefined, 10, 10), add(undefined, 10, 10)];
  c.align("left", d, "right");
  d.align("left", c, "right");
  solver.solve();
  solver.solve();
  expect(warn).toHaveBeenCalledTimes(1);
  expect(solver.dirty).toBe(false);
  warn.mockRestore();
});

test("thousands of rows may follow each other, also when the last is asked first", () => {
  const rows = Array.from({ length: 20_000 }, () => new Box(solver));
  for (let i = rows.length - 1; i >= 0; i--) {
    if (i > 0) rows[i].align("top", rows[i - 1], "bottom");
    rows[i].setFixedSize("y", 2);
    rows[i].parent = solver.root;
  }
  solver.solve();
  expect(rows.at(-1)?.top).toBe(2 * 19_999);
});

test("solving what changed gives the same as solving everything", () => {
  // A small generator of its own, so that a failure can be repeated.
  let seed = 7;
  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
  const sides: Side[] = ["left", "right", "top", "bottom"];
  const boxes = [solver.root];
  const actions: Array<(box: Box, index: number) => void> = [
    (box) => box.setFixedSize(random(2) ? "x" : "y", random(3) ? random(300) : null),
    (box) => box.setInset(sides[random(4)], random(40), random(4) === 0),
    (box) => box.setOffset(random(2) ? "x" : "y", random(40), random(2) === 0),
    (box, index) => {
      const side = sides[random(4)];
      const horizontal = side === "left" || side === "right";
      // Only earlier ones, so that no circle arises.
      box.align(side, boxes[random(index)], horizontal ? sides[random(2)] : sides[2 + random(2)]);
    },
    (box) => box.unalign(sides[random(4)]),
  ];
  for (let i = 1; i < 120; i++) boxes.push(add(boxes[random(i)]));
  for (let round = 0; round < 60; round++) {
    for (let change = random(6); change >= 0; change--) {
      const index = 1 + random(boxes.length - 1);
      actions[random(actions.length)](boxes[index], index);
    }
    const before = new Map(boxes.map((box) => [box, frame(box).join()]));
    const changed = new Set(solver.solve());
    const incremental = boxes.map(frame);
    for (const box of boxes) expect(changed.has(box)).toBe(before.get(box) !== frame(box).join());
    for (const box of boxes) for (const span of [box.x, box.y]) solver.ruleChanged(span);
    expect(solver.solve()).toEqual([]);
    expect(boxes.map(frame)).toEqual(incremental);
  }
});

test("a change reaches what lies in the view, and nothing else", () => {
  const [a, b] = [add(undefined, 100, 100), add(undefined, 100, 100)];
  const inside = add(a);
  solver.solve();
  a.setInset("left", 5, false);
  expect(solver.solve()).toEqual([a, inside]);
  expect([a, inside, b].map((box) => solver.touched(box))).toEqual([true, true, false]);
  a.setInset("left", 5, false);
  expect(solver.dirty).toBe(false);
});
