/*
 * Checks the vertical and horizontal scroll views against a recording host, which answers offset
 * reads and logs the calls the views make. A key test seeds an offset, presses the key, and
 * compares the logged call with the offset the view should have worked out. The other tests cover
 * the offsets themselves and adding a view that already has a parent.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiHorizontalScrollView } from "./MobileVylUiHorizontalScrollView.ts";
import { MobileVylUiVerticalScrollView } from "./MobileVylUiVerticalScrollView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";

beforeEach(() => {
  mobilevyl.s_displayDensity = 2;
  // Pixels: at density 2 both read as offset 100, from which the table's targets start.
  host.answers = { getScrollX: () => 200, getScrollY: () => 200 };
  return () => {
    mobilevyl.s_displayDensity = 1;
    host.answers = {};
  };
});

const to = {
  vertical: "View_ScrollScrollViewToVerticalOffset",
  horizontal: "View_ScrollToHorizontalOffset",
};

// At offset 100, in a view 400 wide and 300 high.
test.each([
  ["Home", ["View_ScrollToTop"], ["View_ScrollToLeft"]],
  ["End", ["View_ScrollToBottom"], ["View_ScrollToRight"]],
  ["PageUp", [to.vertical, -200], [to.horizontal, -300]],
  ["PageDown", [to.vertical, 400], [to.horizontal, 500]],
  ["Up", [to.vertical, 52], [to.horizontal, 52]],
  ["Down", [to.vertical, 148], [to.horizontal, 148]],
  ["Left", null, [to.horizontal, 52]],
  ["Right", null, [to.horizontal, 148]],
] as const)("the %s key scrolls, unless the view's hook takes it", (key, ...calls) => {
  const classes = [MobileVylUiVerticalScrollView, MobileVylUiHorizontalScrollView];
  // The first call is the vertical view's, the second the horizontal one's. A page is the extent
  // along the axis, so PageUp gives 100 - 300 = -200 and 100 - 400 = -300: targets go to the host
  // unclamped.
  for (const [i, call] of calls.entries()) {
    const view = new classes[i]();
    host.place(view.GetId(), 0, 0, 400, 300);
    host.take();
    expect(view[`_On${key}KeyDown`]()).toBe(call !== null);
    expect(host.takeByView()).toEqual(call ? [[view.GetId(), ...call]] : []);
    // The hook returns true, so the key still counts as handled but no scroll call may follow.
    view[`On${key}KeyDown`] = () => true;
    expect([view[`_On${key}KeyDown`](), host.takeByView()]).toEqual([true, []]);
  }
});

test("each scroll view answers for its own axis, in layout units", () => {
  const vertical = new MobileVylUiVerticalScrollView();
  const horizontal = new MobileVylUiHorizontalScrollView();
  const offsets = (view: MobileVylUiView) => [
    view.GetHorizontalScrollOffset(),
    view.GetVerticalScrollOffset(),
  ];
  expect([offsets(vertical), offsets(horizontal)]).toEqual([
    [0, 100],
    [100, 0],
  ]);
  // The host would still answer 200, but without a native view the offset is 0.
  vertical._OnDestroy();
  expect(vertical.GetScrollOffset()).toBe(0);
});

test("a view that has a parent already stays there, and comes back all the same", () => {
  const child = new MobileVylUiView();
  const parent = new MobileVylUiContainerView();
  parent.AddView(child);
  // The flag is set whether or not the child moved, hence true under a plain parent.
  expect(new MobileVylUiVerticalScrollView().AddView(child)).toBe(child);
  expect([child.GetParent(), child._IsInScrollView()]).toEqual([parent, true]);
});
