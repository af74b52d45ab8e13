/*
 * Builds small trees of boxes in a window of 1000 by 800, solves them and compares the frames with
 * numbers worked out by hand. A new solver is made before each test, and the helpers that make
 * boxes use whichever solver is current. Setters merely note what changed, so frames are compared
 * after `solve`, except where a test is about reads that answer earlier. One test has no known
 * numbers: it replays random changes on a second solver and compares the two. The spy on
 * `console.warn` is shared by all tests and counts the circles that the solver reports.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Box, type Side } from "./Box.ts";
import { Solver } from "./Solver.ts";

/** Texts: a natural width, and a height that follows from the width they have. */
interface Text {
  width: number;
  area: number;
}
const sides = ["left", "right", "top", "bottom"] as const;
/**
 * Keeps warnings out of the output and counts them. The spy stays for the whole run, so its calls
 * are cleared after each test: some tests expect none at all.
 */
const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
let solver: Solver;

function newSolver(): Solver {
  const solver = new Solver(
    (box, axis, room) => {
      // Holds for boxes from `addText` and those of the random test. Others have no text as their
      // owner, so they must not be set to measured.
      const text = box.owner as Text;
      if (axis === "x") return Math.min(text.width, room);
      // Without room the height is 0: a division by 0 would give Infinity, and that would spread
      // to what follows the text.
      return room > 0 ? Math.ceil(text.area / room) : 0;
    },
    () => {},
  );
  solver.setRootSize(1000, 800);
  return solver;
}
beforeEach(() => {
  solver = newSolver();
});
afterEach(() => {
  warn.mockClear();
});

/**
 * The default is looked up at each call, so it is the root of the current test's solver. A size
 * left out stays unset, and the box then fills its parent along that axis.
 */
function add(parent = solver.root, width?: number, height?: number): Box {
  const box = new Box(solver);
  box.parent = parent;
  if (width !== undefined) box.setFixedSize("x", width);
  if (height !== undefined) box.setFixedSize("y", height);
  return box;
}
function addText(parent: Box, text: Text): Box {
  const box = new Box(solver, text);
  box.parent = parent;
  // Both axes are needed: the height is computed from the width that the text got.
  box.setMeasured("x", true);
  box.setMeasured("y", true);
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
  for (const side of sides) inset.setInset(side, 10, false);
  const tooNarrow = add(outer);
  // 400 - 500 would leave a width of -100, which has to read as 0.
  tooNarrow.setInset("left", 500, false);
  solver.solve();
  expect(frame(filling)).toEqual([100, 50, 400, 300]);
  expect(frame(inset)).toEqual([110, 60, 380, 280]);
  expect(tooNarrow.width).toBe(0);
});

test("a centred view without a size fills its parent", () => {
  const outer = place(add(undefined, 400, 300), 100, 50);
  const centred = add(outer);
  for (const [side, axis] of [
    ["left", "x"],
    ["top", "y"],
  ] as const) {
    // The inset moves the view without narrowing it: along x it begins at 100 + 200, and the
    // offset takes half of its own 400 off again, so it is back at 100.
    centred.align(side, outer, side);
    centred.setInset(side, 50, true);
    centred.setOffset(axis, -50, true);
  }
  solver.solve();
  expect(frame(centred)).toEqual(frame(outer));
});

test("percentages make a grid", () => {
  const grid = place(add(undefined, 200, 100), 20, 10);
  // Edges are given in percent from the grid's top left corner, while insets count inwards from
  // the side. A right edge at 25 thus becomes an inset of 75% from the right: 200 - 150 leaves a
  // width of 50.
  const cell = (left: number, top: number, right: number, bottom: number) => {
    // The cells are children of the window and not of the grid, so they reach its frame by their
    // alignment alone.
    const box = add();
    for (const [side, percent] of Object.entries({ left, top, right: 100 - right, bottom: 100 - bottom })) {
      box.align(side as Side, grid, side as Side);
      box.setInset(side as Side, percent, true);
    }
    return box;
  };
  const cells = [cell(0, 0, 25, 50), cell(25, 0, 100, 50), cell(0, 50, 100, 100)];
  solver.solve();
  expect(cells.map(frame)).toEqual([
    [20, 10, 50, 50],
    [70, 10, 150, 50],
    [20, 60, 200, 50],
  ]);
  grid.setFixedSize("x", 400);
  solver.solve();
  expect(cells.map((box) => box.width)).toEqual([100, 300, 400]);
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
  const insetFromBoth = add(undefined, 30, 10);
  insetFromBoth.setInset("right", 5, false);
  insetFromBoth.setInset("left", 6, false);
  solver.solve();
  // In turn: the left side wins with 500; the followed right edge at 600, less 30, gives 570
  // despite the left inset; 1000 - 5 - 30 gives 965; of two mere insets the left one wins with 6.
  expect([both, right, insetFromRight, insetFromBoth].map((box) => box.left)).toEqual([500, 570, 965, 6]);
});

test("a fixed position counts from the parent's corner and replaces centring", () => {
  const outer = place(add(undefined, 400, 400), 100, 100);
  const dialog = add(outer, 200, 100);
  dialog.align("left", outer, "left");
  dialog.setInset("left", 50, true);
  dialog.setOffset("x", -50, true);
  solver.solve();
  // 100 + 200 - 100: the parent's corner, half of the parent, less half of the dialog.
  expect(dialog.left).toBe(200);
  dialog.setFixedPosition("x", 130);
  // 100 + 130, known before solving. The offset of -50% no longer counts, or it would be 130.
  expect(dialog.currentPosition("x")).toBe(230);
  solver.solve();
  expect(dialog.left).toBe(230);
});

test("a text takes its natural size, and wraps where its parent is narrower", () => {
  const outer = add(undefined, 100, 600);
  const [short, long] = [
    addText(outer, { width: 40, area: 400 }),
    addText(outer, { width: 500, area: 10000 }),
  ];
  const below = add(outer, 10, 10);
  below.align("top", long, "bottom");
  expect(solver.toMeasure()).toEqual([short, long]);
  solver.solve();
  // The short one keeps its 40, and 400 / 40 is 10 high. The long one gets 100 of its 500, and
  // 10000 / 100 is 100 high.
  expect([short, long].map((box) => frame(box).slice(2))).toEqual([
    [40, 10],
    [100, 100],
  ]);
  // Nothing is said about the text itself here. The new width must reach its width, from there its
  // height, and then the view below.
  outer.setFixedSize("x", 200);
  solver.solve();
  expect([long.width, long.height, below.top]).toEqual([200, 50, 50]);
  (long.owner as Text).area = 4000;
  // The box can't see that its owner was changed, so it must be told. 4000 / 200 gives the new
  // height of 20.
  long.contentChanged();
  solver.solve();
  expect([long.height, below.top]).toEqual([20, 20]);
});

test("what scrolls is laid out in the visible size, and may reach beyond it", () => {
  const scroller = place(add(undefined, 100, 60), 0, 20);
  scroller.scrolls = "y";
  const [filling, tall] = [add(scroller), add(scroller, undefined, 500)];
  const text = addText(scroller, { width: 500, area: 10000 });
  text.align("top", tall, "bottom");
  solver.solve();
  // The text begins below the tall view, at 20 + 500, and still wraps at the visible width of 100.
  // The filling view stays 60 high, however long the content is.
  expect([filling, tall, text].map(frame)).toEqual([
    [0, 20, 100, 60],
    [0, 20, 100, 500],
    [0, 520, 100, 100],
  ]);
});

test("reads answer at once after a setter", () => {
  const box = add();
  expect(box.currentSize("x")).toBe(-1);
  box.setFixedSize("x", 12);
  expect(box.currentSize("x")).toBe(12);
  box.setFixedSize("x", null);
  solver.solve();
  expect(box.currentSize("x")).toBe(1000);
  // Not solved yet, so the width is measured with endless room, which gives 30, and the height in
  // that width: 600 / 30.
  expect(addText(box, { width: 30, area: 600 }).currentSize("y")).toBe(20);
});

test("reads of a text tell the size that it got, until it changes", () => {
  const text = addText(add(undefined, 100, 600), { width: 500, area: 10000 });
  const sizes = () => [text.currentSize("x"), text.currentSize("y")];
  solver.solve();
  expect(sizes()).toEqual([100, 100]);
  Object.assign(text.owner as Text, { width: 50, area: 500 });
  text.contentChanged();
  // The change makes the solved size of 100 stale. Until the next solving the natural size is
  // told, which ignores the parent: 50 wide, and 500 / 50 high.
  expect(sizes()).toEqual([50, 10]);
});

test("what follows a destroyed view stays where it is, whatever is still said about that view", () => {
  const other = place(add(undefined, 100, 100), 300, 300);
  const box = add(undefined, 50, 50);
  box.align("left", other, "right");
  solver.solve();
  other.destroy();
  other.setFixedSize("x", 10);
  // A destroyed box no longer reports changes to the solver.
  expect(solver.dirty).toBe(false);
  box.setInset("left", 5, false);
  solver.solve();
  // 300 + 100 + 5: the right edge is still computed from the last solved width of 100, not from
  // the 10 set after the end.
  expect(box.left).toBe(405);

  // Rules that weren't solved in time no longer count.
  box.setInset("left", 50, false);
  box.destroy();
  solver.solve();
  expect(box.left).toBe(405);
});

test("views that change places take each other's dependencies", () => {
  const anchor = place(add(undefined, 100, 10), 200, 0);
  const [a, b, c] = [add(undefined, 10, 10), add(undefined, 20, 10), place(add(undefined, 30, 10), 7, 0)];
  a.align("left", anchor, "right");
  a.setInset("left", 8, false);
  b.align("left", a, "right");
  // `b` now begins at 300 + 8. `a` would take over a rule that names `a` itself, so it is turned
  // round to follow `b`: 308 + 20 is 328.
  a.swapDependencies(b);
  solver.solve();
  expect([a.left, b.left]).toEqual([328, 308]);
  // `c` follows nothing, but its inset of 7 goes over to `b` all the same, because one of the two
  // has a dependency on that side. `a` still follows `b`, to 7 + 20.
  b.swapDependencies(c);
  solver.solve();
  expect([a.left, b.left, c.left]).toEqual([27, 7, 308]);
});

test("views may follow each other's different edges", () => {
  // A frame around its own content, and rows that name both neighbours.
  const around = place(add(), 10, 10);
  const content = add(around, 50, 70);
  content.align("top", around, "top");
  around.align("bottom", content, "bottom");
  // Negative, so it leads outwards: the frame ends 4 below its content and is 70 + 4 high. The
  // content needs the frame's top and the frame's height needs the content's bottom, which is no
  // circle as long as position and size are solved apart.
  around.setInset("bottom", -4, false);
  const rows = Array.from({ length: 300 }, () => add(undefined, undefined, 10));
  for (const [i, row] of rows.entries()) {
    row.align("top", rows[i - 1] ?? solver.root, i > 0 ? "bottom" : "top");
    if (rows[i + 1]) row.align("bottom", rows[i + 1], "top");
    // Across, each begins 3 further right than the one before, and ends where the next begins.
    row.align("left", rows[i - 1] ?? solver.root, "left");
    row.setInset("left", 3, false);
    if (rows[i + 1]) row.align("right", rows[i + 1], "left");
  }
  solver.solve();
  expect(around.height).toBe(74);
  // The first row begins at 3, so row 298 begins at 299 * 3 = 897 and ends at 900, where the last
  // one begins.
  expect(frame(rows[298])).toEqual([897, 2980, 3, 10]);
  expect(warn).not.toHaveBeenCalled();
});

test("a circle is told of once, and its views stay where they are until it is broken", () => {
  const outer = place(add(undefined, 500, 500), 100, 0);
  const [a, b] = [add(outer, 10, 10), add(outer, 20, 10)];
  a.align("left", b, "right");
  b.align("left", a, "right");
  const [growing, shrinking] = [add(outer), add(outer)];
  growing.align("right", shrinking, "right");
  growing.setInset("right", -100, true);
  shrinking.align("right", growing, "right");
  a.align("top", a, "bottom");
  solver.solve();
  // One for `a` and `b` along x, one for the growing and the shrinking view, and one for `a`,
  // whose top follows its own bottom.
  expect(warn).toHaveBeenCalledTimes(3);
  const frames = [a, b, growing, shrinking].map(frame);
  // Which numbers a circle ends with is left open. They must merely stay bounded, although one
  // edge lies a whole width beyond the edge that follows it.
  for (const number of frames.flat()) expect(Math.abs(number)).toBeLessThan(5000);

  for (const [box, usual] of [
    [outer, 100],
    [b, 0],
    [a, 0],
    [shrinking, 0],
  ] as const) {
    // Moves the box away and back, solving both times. With the usual inset restored the circles
    // must end in the same frames, which needs the solver to start from the same spans again.
    for (const inset of [30, usual]) {
      box.setInset("left", inset, false);
      solver.solve();
    }
    expect([a, b, growing, shrinking].map(frame)).toEqual(frames);
  }
  expect(warn).toHaveBeenCalledTimes(3);
  expect(solver.dirty).toBe(false);

  a.unalign("left");
  solver.solve();
  // Without its dependency `a` falls back to the parent's left edge at 100, and `b` begins behind
  // its 10.
  expect([a.left, b.left]).toEqual([100, 110]);
});

test("thousands of rows may follow each other, also when the last is asked first", () => {
  const rows = Array.from({ length: 20_000 }, () => new Box(solver));
  // From the last to the first, so that the last row is also the first to be noted as changed. Its
  // position waits for all rows before it, deeper than nested calls could be relied on to go.
  for (let i = rows.length - 1; i >= 0; i--) {
    if (i > 0) rows[i].align("top", rows[i - 1], "bottom");
    rows[i].setFixedSize("y", 2);
    rows[i].parent = solver.root;
  }
  solver.solve();
  expect(rows.at(-1)?.top).toBe(2 * 19_999);
  rows[0].setFixedSize("y", 3);
  // The first row grows and the 19,999 others move down by 1. Each is told once.
  expect(solver.solve().length).toBe(20_000);
  expect(rows.at(-1)?.top).toBe(2 * 19_999 + 1);
});

test("solving one change after the other gives the same as solving all at once", () => {
  // A small generator of its own, so that a failure can be repeated.
  let seed = 7;
  const random = (below: number) => {
    // The product stays well below 2 ** 53, so it is exact and the sequence is the same on each
    // run.
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
  type Change = (boxes: Box[]) => void;
  /** Boxes follow earlier ones only, so that no circle arises. */
  const changes: Array<(index: number) => Change> = [
    (i) => {
      const [axis, size] = [random(2) ? "x" : "y", random(3) ? random(300) : null] as const;
      return (boxes) => boxes[i].setFixedSize(axis, size);
    },
    (i) => {
      const [side, inset, percent] = [sides[random(4)], random(40), random(4) === 0];
      return (boxes) => boxes[i].setInset(side, inset, percent);
    },
    (i) => {
      const [axis, offset, percent] = [random(2) ? "x" : "y", random(40), random(2) === 0] as const;
      return (boxes) => boxes[i].setOffset(axis, offset, percent);
    },
    (i) => {
      const [axis, position] = [random(2) ? "x" : "y", random(2) ? random(50) : null] as const;
      return (boxes) => boxes[i].setFixedPosition(axis, position);
    },
    (i) => {
      const [axis, on] = [random(2) ? "x" : "y", random(2) === 0] as const;
      return (boxes) => boxes[i].setMeasured(axis, on);
    },
    (i) => {
      const [side, to, edge] = [random(4), random(i), random(2)];
      // The edge must lie on the side's own axis: sides 0 and 1 go with edges 0 and 1, sides 2 and
      // 3 with 2 and 3. For side 3 and edge 0 the bottom follows a top.
      return (boxes) => boxes[i].align(sides[side], boxes[to], sides[side < 2 ? edge : 2 + edge]);
    },
    (i) => {
      const side = sides[random(4)];
      return (boxes) => boxes[i].unalign(side);
    },
    (i) => {
      const parent = random(i);
      return (boxes) => {
        boxes[i].parent = boxes[parent];
      };
    },
  ];
  const texts = Array.from({ length: 50 }, () => ({ width: random(200), area: random(5000) }));
  // Text `i` becomes box `i + 1`, as the root comes first. `random(i + 1)` gives 0 to `i`, so a
  // parent is already there when its child is built.
  const parents = texts.map((_, i) => random(i + 1));
  const build = (solver: Solver) => {
    const boxes = [solver.root];
    for (const [i, text] of texts.entries()) {
      const box = new Box(solver, text);
      box.parent = boxes[parents[i]];
      boxes.push(box);
    }
    return boxes;
  };

  const boxes = build(solver);
  const done: Change[] = [];
  for (let round = 0; round < 150; round++) {
    for (let count = random(12); count >= 0; count--) {
      // From 1 on: the root is never changed, and there is an earlier box to choose.
      const change = changes[random(changes.length)](1 + random(boxes.length - 1));
      change(boxes);
      done.push(change);
    }
    const before = boxes.map((box) => frame(box).join());
    const moved = solver.solve();
    // As sets, since the order doesn't matter. A box that moved untold fails here, and so does one
    // that is told of without having moved.
    expect(new Set(moved)).toEqual(new Set(boxes.filter((box, i) => frame(box).join() !== before[i])));

    // It gets all changes since the beginning and solves once, so nothing left over from earlier
    // rounds can hide in its frames.
    const fresh = newSolver();
    const anew = build(fresh);
    for (const change of done) change(anew);
    fresh.solve();
    expect(boxes.map(frame)).toEqual(anew.map(frame));
  }
  expect(warn).not.toHaveBeenCalled();
});

test("a change reaches what follows from it, and nothing else", () => {
  const [a, b] = [add(undefined, 100, 100), add(undefined, 100, 100)];
  const inside = add(a);
  const fixed = add(a, 5, 5);
  solver.solve();
  a.setInset("left", 5, false);
  expect(new Set(solver.solve())).toEqual(new Set([a, inside, fixed]));
  // `inside` counts although none of its own rules changed, because it lies in `a`.
  expect([a, inside, b].map((box) => solver.touched(box))).toEqual([true, true, false]);
  a.setFixedSize("x", 120);
  // The filling view grows along. The one of fixed size keeps its frame, as the left edge of `a`
  // stays where it was.
  expect(solver.solve()).toEqual([a, inside]);
  a.setInset("left", 5, false);
  expect(solver.dirty).toBe(false);
});
