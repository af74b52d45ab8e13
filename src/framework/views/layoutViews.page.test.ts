/*
 * Puts grids, rows and columns into a running app and compares the frames of their children with
 * places worked out by hand. The app is started once and its root emptied before each test. A test
 * sets up a layout, fills it with plain views and awaits `settle` before it reads the children's
 * frames. The layouts' own size along the direction in which they grow is checked too, in part
 * right after a change without waiting. Rows and columns share one test through a table of
 * functions that hides which way they run.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import {
  MobileVylUiColumnLayoutView,
  type MobileVylUiContainerView,
  MobileVylUiHorizontalFlowGridLayoutView,
  MobileVylUiRowLayoutView,
  MobileVylUiVerticalFlowGridLayoutView,
  MobileVylUiView,
} from "../ui.ts";

const app = await startApp();
beforeEach(() => app.root.RemoveAllViews());

/**
 * The views get no size of their own here, so the sizes that are found later come from the
 * layout's settings.
 */
function fill(layout: MobileVylUiContainerView, count: number): void {
  for (let i = 0; i < count; i++) layout.AddView(new MobileVylUiView());
}

/** Where the children are inside the layout. */
function frames(layout: MobileVylUiContainerView) {
  // Left, top, width and height, in the order of the children. The layout's own place is
  // subtracted, so the expected numbers don't depend on where the app puts it.
  return layout
    .GetViews()
    .map((child) => [
      child.GetLeftPosition() - layout.GetLeftPosition(),
      child.GetTopPosition() - layout.GetTopPosition(),
      child.GetWidth(),
      child.GetHeight(),
    ]);
}

test("a horizontal grid fills rows and follows with its height", async () => {
  const grid = new MobileVylUiHorizontalFlowGridLayoutView();
  app.root.AddView(grid);
  grid.SetWidth(329);
  grid.SetRowHeight(40);
  grid.SetColumnWidth(100);
  grid.SetMinimumHorizontalSpacing(10);
  grid.SetVerticalSpacing(8);
  fill(grid, 7);
  await app.settle();
  // Three columns fit: 339 / 110, rounded down. The 29 left over widen the two gaps to 14.5, so
  // columns begin at 0, 114.5 and 229 and the last ends at 329. Rows are 40 + 8 = 48 apart. There
  // are nine slots, more than the first seven children need.
  const slots = [0, 48, 96].flatMap((top) => [0, 114.5, 229].map((left) => [left, top, 100, 40]));
  expect(frames(grid)).toEqual(slots.slice(0, 7));
  // Seven children take three rows: 3 * 40 + 2 * 8 = 136, with no spacing after the last.
  expect(grid.GetHeight()).toBe(136);

  // The others move up by one slot, and the third row falls away: 2 * 40 + 8 = 88.
  grid.RemoveFirstView();
  await app.settle();
  expect(frames(grid)).toEqual(slots.slice(0, 6));
  expect(grid.GetHeight()).toBe(88);

  // A child with an index of its own goes there, and the others don't make room for it.
  const indexed = new MobileVylUiView();
  grid.AddView(indexed);
  indexed._SetIndex(4);
  fill(grid, 1);
  await app.settle();
  // The indexed view shares slot 4 with the child that was there. The view after it is the eighth
  // child and gets slot 7, so the indexed one still counts in the numbering of those behind it.
  expect(frames(grid).slice(-2)).toEqual([slots[4], slots[7]]);

  // From here on the grid's height is no longer derived from its children: it stays even when they
  // are all removed.
  grid.SuppressAutomaticHeight();
  const height = grid.GetHeight();
  grid.RemoveAllViews();
  expect(grid.GetHeight()).toBe(height);
});

test("a vertical grid fills columns and follows with its width", async () => {
  const grid = new MobileVylUiVerticalFlowGridLayoutView();
  app.root.AddView(grid);
  grid.SetHeight(202);
  grid.SetRowHeight(40);
  grid.SetColumnWidth(90);
  grid.SetMinimumVerticalSpacing(10);
  grid.SetHorizontalSpacing(6);
  fill(grid, 6);
  await app.settle();
  // Four rows fit into 202: 212 / 50, rounded down. 202 - 160 leaves 42 for three gaps of 14, so
  // rows are 54 apart and the last ends at 202. Columns are 90 + 6 = 96 apart.
  const slots = [0, 96].flatMap((left) => [0, 54, 108, 162].map((top) => [left, top, 90, 40]));
  expect(frames(grid)).toEqual(slots.slice(0, 6));
  // Six children need two columns: 2 * 90 + 6 = 186. The five left after the removal still need
  // both, and close up from the front.
  expect(grid.GetWidth()).toBe(186);
  grid.RemoveView(grid.GetViews()[0]);
  await app.settle();
  expect(frames(grid)).toEqual(slots.slice(0, 5));
});

/** Rows and columns are the same, turned by a quarter. */
const layouts = {
  rows: {
    make: () => new MobileVylUiRowLayoutView(),
    setAcross: (layout: MobileVylUiContainerView, size: number) => layout.SetWidth(size),
    // Takes the general container type so that both entries have the same signatures and the test
    // can call them without knowing the kind. The cast holds because the layout comes from `make`
    // of the same entry.
    setItemSize: (layout: MobileVylUiContainerView, size: number) =>
      (layout as MobileVylUiRowLayoutView).SetRowHeight(size),
    setGap: (layout: MobileVylUiContainerView, gap: number) =>
      (layout as MobileVylUiRowLayoutView).SetVerticalSpacing(gap),
    // Turns a place along the layout into left, top, width and height. For the second of three
    // items, 48 along, 192 across and 48 in size, rows give 0, 48, 192, 48.
    frame: (along: number, across: number, size: number) => [0, along, across, size],
    length: (layout: MobileVylUiContainerView) => layout.GetHeight(),
  },
  columns: {
    make: () => new MobileVylUiColumnLayoutView(),
    setAcross: (layout: MobileVylUiContainerView, size: number) => layout.SetHeight(size),
    setItemSize: (layout: MobileVylUiContainerView, size: number) =>
      (layout as MobileVylUiColumnLayoutView).SetColumnWidth(size),
    setGap: (layout: MobileVylUiContainerView, gap: number) =>
      (layout as MobileVylUiColumnLayoutView).SetHorizontalSpacing(gap),
    // The same item in columns gives 48, 0, 48, 192: position and size change places with those of
    // the rows.
    frame: (along: number, across: number, size: number) => [along, 0, size, across],
    length: (layout: MobileVylUiContainerView) => layout.GetWidth(),
  },
};

test.each(["rows", "columns"] as const)(
  "%s fill the layout's other dimension, whenever it was set",
  async (kind) => {
    const { make, setAcross, setItemSize, setGap, frame, length } = layouts[kind];
    const layout = make();
    app.root.AddView(layout);
    setAcross(layout, 192);
    setItemSize(layout, 48);
    fill(layout, 3);
    await app.settle();
    expect(frames(layout)).toEqual([0, 48, 96].map((along) => frame(along, 192, 48)));
    // Three items of 48 without a gap: 144.
    expect(length(layout)).toBe(144);

    // The setting after the new size already sees it; the children follow all the same.
    setAcross(layout, 400);
    setGap(layout, 2);
    await app.settle();
    // With the gap of 2 items begin 50 apart, and each now stretches over 400.
    expect(frames(layout)).toEqual([0, 50, 100].map((along) => frame(along, 400, 48)));
    layout.RemoveAllViews();
    // An empty layout doesn't shrink to nothing here: it keeps the length of one item, 48, and has
    // it without waiting.
    expect(length(layout)).toBe(48);
  },
);
