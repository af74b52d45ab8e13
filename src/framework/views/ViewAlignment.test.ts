/*
 * Aligns points of two views and compares the recorded host calls with an expectation built from
 * letter strings, one letter per selector and axis. Every own point is tried against every point
 * of the other view. Further tests cover missing selections and what an alignment leaves behind in
 * the view's stored insets and offsets.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";

const selectors = [
  "LeftEdge",
  "RightEdge",
  "TopEdge",
  "BottomEdge",
  "HorizontalAxisCenterline",
  "VerticalAxisCenterline",
  "LeftTopCorner",
  "LeftBottomCorner",
  "RightTopCorner",
  "RightBottomCorner",
  "TopEdgeMidpoint",
  "BottomEdgeMidpoint",
  "LeftEdgeMidpoint",
  "RightEdgeMidpoint",
  "Midpoint",
] as const;
// One letter a selector: what it names along the axis, an edge by its initial, the centre, or nothing.
const own = { horizontal: "LR--C-LLRRCCLRC", vertical: "--TB-CTBTBTBCCC" };
const names: Record<string, string> = { L: "Left", R: "Right", T: "Top", B: "Bottom" };

let view: MobileVylUiView;
let dependency: MobileVylUiView;
beforeEach(() => {
  view = new MobileVylUiView();
  dependency = new MobileVylUiView();
  host.take();
});

/** What the host hears when the own part meets the other's. `first` is the axis's first edge. */
function calls(first: "L" | "T", part: string, other: string, inset: number, calculate: boolean): unknown[] {
  if (part === "-" || other === "-") return [];
  // A centred part is placed by its first edge, which the -50 offset then shifts back by half the
  // view's own size.
  const side = part === "C" ? first : part;
  const edge = other === "C" ? first : other;
  // Against a centre the caller's inset is dropped: the distance is half the other view's extent,
  // negative when measured from the second edge.
  const distance = other === "C" ? [side === first ? 50 : -50, true] : [inset, calculate];
  const follow = [
    [`View_LayoutAlign${names[side]}To${names[edge]}`, dependency.GetPlatformViewProxy()],
    [`View_LayoutSet${names[side]}Inset`, ...distance],
  ];
  return part === "C" ? [[`View_LayoutSet${names[first]}Offset`, -50, true], ...follow] : follow;
}

test.each(selectors)("%s aligns to each point of another view", (selector) => {
  const handle = selectors.indexOf(selector);
  const isOnSide = /^(Left|Right)EdgeMid/.test(selector);
  const isOnTopOrBottom = /^(Top|Bottom)EdgeMid/.test(selector);
  // What the other point offers depends on the own one. Midpoint against LeftEdgeMidpoint reads C
  // and L horizontally, so the left edge follows with inset 8, but C and - vertically, so nothing
  // is sent there.
  const horizontals = isOnTopOrBottom ? "LR--C-LLRRCC--C" : "LR--C-LLRR--LRC";
  const verticals = isOnSide ? "--TB-CTBTB--CCC" : "--TB-CTBTBTB--C";
  for (const [i, other] of selectors.entries()) {
    const horizontal = calls("L", own.horizontal[handle], horizontals[i], 8, false);
    const vertical = calls("T", own.vertical[handle], verticals[i], 9, true);
    view[selector]().Align(dependency[other](), 8, false, 9, true);
    // Order matters in the comparison: left and right midpoints join the vertical axis first.
    const expected = isOnSide ? [...vertical, ...horizontal] : [...horizontal, ...vertical];
    expect(host.take(), other).toEqual(expected);
    expect([view.m_activeHandle, dependency.m_activeHandle]).toEqual([-1, -1]);
  }
});

test("without a selected point nothing is aligned, and the other's selection is gone", () => {
  // Nothing is selected on the view here; in the next line it is the dependency that lacks a
  // point.
  view.Align(dependency.LeftEdge());
  view.LeftEdge().Align(dependency);
  expect([host.take(), view.m_activeHandle, dependency.m_activeHandle]).toEqual([[], -1, -1]);
});

test("following an edge leaves the record of insets, centring stays until the offset is unset", () => {
  view.SetLeftInset(3);
  view.AlignLeftToLeft(dependency, 12);
  view.HorizontalAxisCenterline().Align(dependency.LeftEdge());
  // Joining edges sends no offset, so the -50 from centring survives; likewise the inset 12 went
  // only to the host and the record keeps 3.
  view.LeftEdge().Align(dependency.LeftEdge());
  expect([view.GetLeftInset(), view.GetLeftOffset()]).toEqual([3, -50]);
  view.UnsetLeftOffset();
  expect([view.GetLeftOffset(), view.IsLeftOffsetSet()]).toEqual([0, false]);
});
