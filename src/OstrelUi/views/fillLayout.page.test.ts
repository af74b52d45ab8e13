/*
 * Lays out real views in a running app and compares their frames with expected numbers. A case
 * goes through `fill`, which stacks its items in a container of 300 by 200, waits until the layout
 * has settled and measures each child as left, top, width and height. All tests share one app, so
 * the root is emptied before each test and after each case.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import type { Sides } from "./configure.ts";
import type { FillItem } from "./fillLayout.ts";

const app = await startApp();
beforeEach(() => app.root.RemoveAllViews());

/**
 * Margins run left, top, right, bottom. A size left undefined comes from the edges the view is
 * aligned to.
 */
function view(width?: number, height?: number, margin?: Sides): MobileVylUiView {
  const made = new MobileVylUiView();
  made.Configure({ width, height, margin });
  return made;
}

type Insets = Parameters<MobileVylUiContainerView["FillV"]> extends [unknown, ...infer Rest] ? Rest : never;
interface Case {
  what: string;
  items: FillItem[];
  insets: Insets;
  frames: number[][];
}

/** Fills a container of 300 by 200, and gives the views' frames in it. */
async function fill(operation: "FillV" | "FillH", { items, insets }: Case) {
  const container = new MobileVylUiContainerView();
  container.SetDimensions(300, 200);
  app.root.AddView(container);
  expect(container[operation](items, ...insets)).toBe(container);
  await app.settle();
  // Views are added in list order even when stacked from the far edge, so the frames follow the
  // list.
  const frames = container
    .GetViews()
    .map((child) => [
      child.GetLeftPosition() - container.GetLeftPosition(),
      child.GetTopPosition() - container.GetTopPosition(),
      child.GetWidth(),
      child.GetHeight(),
    ]);
  app.root.RemoveAllViews();
  return frames;
}

test("a column goes down from the top, or up from the bottom", async () => {
  // In the first case the view ends at 6 + 40 = 46, and its bottom margin 12 beats the gap 8: the
  // next starts at 58 and gets 200 - 58 = 142. In the second, 8 + 20 + 9 = 37. From the bottom up,
  // margin 15 beats inset 10: 200 - 15 - 30 = 155.
  const cases: Case[] = [
    {
      what: "all edges used: the last view reaches the bottom, margins count against insets",
      items: [view(undefined, 40, [5, 6, 7, 12]), 8, view()],
      insets: [],
      frames: [
        [5, 6, 288, 40],
        [0, 58, 300, 142],
      ],
    },
    {
      what: "two gaps count as the larger, and a number at the end leaves the bottom free",
      items: [10, view(50, 20), 4, 9, null, view(50, 20, [0, 3, 0, 0]), 30],
      insets: [8, 8, null, 8],
      frames: [
        [8, 8, 50, 20],
        [8, 37, 50, 20],
      ],
    },
    {
      what: "centred across, from the bottom up",
      items: [view(100, 20), 5, view(50, 30, [0, 0, 0, 15])],
      insets: [null, null, null, 10],
      frames: [
        [100, 130, 100, 20],
        [125, 155, 50, 30],
      ],
    },
    {
      what: "an inset of 0 leaves a negative margin, a negative gap leaves none",
      items: [view(50, 20, [-4, -2, 0, 0]), -6, view(50, 20)],
      insets: [0, 0, null, null],
      frames: [
        [-4, -2, 50, 20],
        [0, 18, 50, 20],
      ],
    },
  ];
  for (const each of cases) expect(await fill("FillV", each), each.what).toEqual(each.frames);
});

test("a row goes right from the left edge, or left from the right one", async () => {
  // From the right, the last view starts at 300 - 10 - 30 = 260. Its left margin 7 beats the gap
  // 5, so the other starts at 260 - 7 - 20 = 233.
  const cases: Case[] = [
    {
      what: "all edges used",
      items: [view(40), 8, view()],
      insets: [1, 2, 3, 4],
      frames: [
        [1, 2, 40, 194],
        [49, 2, 248, 194],
      ],
    },
    {
      what: "centred across, from the right",
      items: [view(20, 40), 5, view(30, 40, [7, 0, 0, 0])],
      insets: [null, null, 10, null],
      frames: [
        [233, 80, 20, 40],
        [260, 80, 30, 40],
      ],
    },
  ];
  for (const each of cases) expect(await fill("FillH", each), each.what).toEqual(each.frames);
});

test("a view fits a container; nothing is done along an axis without edges", async () => {
  const container = new MobileVylUiContainerView();
  container.SetDimensions(300, 200);
  app.root.AddView(container);
  const child = view();
  child.FitInView(container, 10, 20, 30);
  // Without a container the call returns early, so the view keeps its parent and edges.
  child.FitInView(null);
  await app.settle();
  expect([child.GetWidth(), child.GetHeight(), child.GetParent()]).toEqual([260, 180, container]);

  const idle = view();
  expect(container.FillV([idle], 0, null, 0, null)).toBeUndefined();
  expect(MobileVylUiContainerView.FillH([idle], null, 0, null, 0)).toBeUndefined();
  expect(idle.GetParent()).toBeNull();
  expect(MobileVylUiContainerView.FillH([idle])?.GetViews()).toEqual([idle]);
});
