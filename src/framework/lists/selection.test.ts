/*
 * Checks selection, the reuse of row views, item counts and scrolling in list and grid views
 * against a recording host. `listen` logs the selection hooks as short strings, so one comparison
 * covers both which hooks fired and their order. Each test starts with a new list of 20 items in
 * one section, after the calls of its setup are dropped. Tests that depend on pages or offsets
 * first give the view a size through `host.place`.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import {
  MobileVylUiGridView,
  MobileVylUiListView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../ui.ts";

let list: MobileVylUiListView;
let heard: string[];
beforeEach(() => {
  host.answers = {};
  list = new MobileVylUiListView();
  listen(list);
  list.SetItemCount(20);
  host.take();
});

/**
 * Starts a new log, so a test that listens to a second view hears nothing of the first. The entry
 * for a cancelled selection also notes whether the item still counts as selected during the call.
 */
function listen(view: MobileVylUiListView | MobileVylUiGridView) {
  heard = [];
  view.OnItemSelected = (index) => heard.push(`+${index}`);
  view.OnItemDeselected = (index) => heard.push(`-${index}`);
  view.OnSelectionRejected = (index) => heard.push(`no ${index}`);
  view.OnSelectionCancelled = (index) => heard.push(`end ${index} ${view.IsItemSelected(index, 0)}`);
  view.CreateItemView = () => new MobileVylUiTextView();
}

/** As a host does: gives the list a wrapper to use again, by its id. */
const ask = (view: MobileVylUiView, type: number, id = 0, content: unknown = 0, group = 0) =>
  host.layer.__onMessageForMobileVylScriptUiContext(type, id, content, group, view.GetId());
const tap = (view: MobileVylUiView) =>
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(7, 0, 0, 0, view.GetId(), 1, 0, 0);

test("a selection keeps to its limit, and a reset makes room", () => {
  list.SelectItem(3, 0);
  list.SelectItem(1, 0);
  // With room for one item, the plain call for 1 was rejected. The third argument makes room
  // instead: 3 is dropped and 1 taken. Repeating it changes nothing and fires no hook.
  list.SelectItem(1, 0, true);
  list.SelectItem(1, 0, true);
  list.SelectionLimit = null;
  list.SelectItem(5, 0);
  list.SelectItem(2, 0);
  expect(list.GetSelectedItems().map(({ index }) => index)).toEqual([2, 5, 1]);
  expect(list.GetLastSelectedItem()).toEqual({ index: 2, sectionIndex: 0 });
  // A reset fires the cancel hook and not the deselect hook, newest item first, while the items
  // are still selected.
  list.ResetSelection();
  expect(heard.join()).toBe("+3,no 1,-3,+1,+5,+2,end 2 true,end 5 true,end 1 true");
  expect(list.GetSelectedItemCount()).toBe(0);
});

test("a view that is used again shows and selects the row that it has now", () => {
  const filled: string[] = [];
  list.SelectItemsOnViewPressGesture = true;
  list.ConfigureItemView = (view, position, _section, isSelected) =>
    filled.push(`${list.m_views.indexOf(view.GetParent() as MobileVylUiView)} ${position} ${isSelected}`);
  const first = ask(list, -2, 0);
  expect(first).toBe(list.m_views[0].GetPlatformTarget());
  const content = list.m_views[0].m_views[0];
  tap(content);
  expect(ask(list, -2, 9, list.m_views[0].GetId())).toBe(first);
  tap(content);
  // No view has this id, so the list makes a second one instead of failing, and the log names it
  // as view 1.
  ask(list, -2, 0, 4711);
  expect(filled).toEqual(["0 0 false", "0 9 false", "1 0 false"]);
  expect(heard).toEqual(["+0", "-0", "+9"]);

  // The host tells which view shows a row: a change of its selection goes there.
  host.answers.getListViewItemViewId = (_list, position) => (position === 9 ? list.m_views[0].GetId() : -1);
  // The row is filled again only now, because the host can name its view; the earlier taps changed
  // the selection without a refill.
  list.DeselectItem(9, 0);
  expect(filled.at(-1)).toBe("0 9 false");
  expect(list.GetItemView(9)).toBe(content);
  expect(list.GetItemView(20)).toBe(undefined);
});

test("counts belong to sections, and the host hears of each change unless told otherwise", () => {
  list.SetItemCount(4, 3, true);
  expect([list.GetSectionCount(), list.m_totalItemCount, ask(list, -1, 0, 0, 3)]).toEqual([1, 24, 4]);
  // From data that lacks the count.
  list.SetItemCount(Number.NaN, 2, true);
  expect(list.m_totalItemCount).toBe(24);
  // The section count was 1 all along, yet setting it drops the 4 items kept for section 3.
  list.SetSectionCount(1, true);
  expect([list.m_totalItemCount, host.take("requestListViewUpdate").length]).toEqual([20, 0]);
  list.SetItemCount(0);
  expect(host.take("requestListViewUpdate").length).toBe(1);
  expect(() => ask(list, -10)).toThrow("UnimplementedPureVirtualFunction");
});

test("a destroyed list asks nothing of its host and makes no rows", () => {
  list._OnDestroy();
  host.take();
  list.Update();
  list.SetBorderWidth(1);
  expect(host.take("requestListViewUpdate", "setPadding")).toEqual([]);
  expect(ask(list, -2, 0)).toBe(undefined);
});

const moves: Array<[from: number, move: keyof MobileVylUiListView & `Select${string}`, to: number]> = [
  [7, "SelectPreviousItemByPage", 2],
  [2, "SelectPreviousItemByPage", 0],
  [7, "SelectNextItemByPage", 12],
  [17, "SelectNextItemByPage", 19],
  [0, "SelectPreviousItem", 0],
  [19, "SelectNextItem", 19],
  [-1, "SelectPreviousItem", 0],
  [-1, "SelectNextItem", 0],
  [-1, "SelectNextItemByPage", 5],
  [5, "SelectFirstItem", 0],
  [5, "SelectLastItem", 19],
];

test.each(moves)("from %i %s leads to %i", (from, move, to) => {
  host.place(list.GetId(), 0, 0, 300, 200);
  list.SetRowHeight(40);
  if (from >= 0) list.SelectItem(from, 0);
  // The cast is needed because the name type also admits `SelectItem`, which takes arguments, and
  // `SelectItemsOnViewPressGesture`, which is no method.
  (list[move] as () => void)();
  expect(list.GetLastSelectedItem().index).toBe(to);

  list.ResetSelection();
  list.SetItemCount(0);
  (list[move] as () => void)();
  expect(list.GetSelectedItemCount()).toBe(0);
});

test("before the first layout the host brings a row into view, and pages are empty", () => {
  list.SetRowHeight(40);
  list.SelectItem(5, 0);
  // Without a size a page holds no rows, so this stays on 5 and the next step leads to 6.
  list.SelectNextItemByPage();
  list.SelectNextItem();
  expect(list.GetLastSelectedItem().index).toBe(6);
  expect(host.take("View_ScrollToPosition").at(-1)).toEqual(["View_ScrollToPosition", 6]);
});

test("a list scrolls no more than the row needs", () => {
  host.place(list.GetId(), 0, 0, 300, 200);
  list.SetRowHeight(40);
  const scrolled = (first: number, top: number, index: number) => {
    host.answers.getFirstVisiblePosition = () => first;
    host.answers.getTop = () => top;
    list.ScrollItemIntoView(index);
    return host.take("View_ScrollToVerticalOffset").map(([, offset]) => offset);
  };
  // Five rows of 40 fill the height of 200, so row 4 just fits. Row 5 ends at 240, 40 too low, and
  // the expected 60 is that plus half a row. Row 1 lies above the view and goes to its own top,
  // 40.
  expect([scrolled(0, 0, 4), scrolled(0, 0, 5), scrolled(2, -20, 1)]).toEqual([[], [60], [40]]);
});

test("a grid moves by rows and pages, and brings the cell into view", () => {
  const grid = new MobileVylUiGridView();
  listen(grid);
  grid.SetItemCount(10);
  grid.SetRowHeight(100);
  grid.SetColumnWidth(100);
  grid.SetMinimumHorizontalSpacing(10);
  grid.SetVerticalSpacing(10);
  host.place(grid.GetId(), 0, 0, 240, 300);
  const move = (from: number, name: "SelectPreviousItemByColumn" | "SelectNextItemByColumn") => {
    grid.ResetSelection();
    if (from >= 0) grid.SelectItem(from, 0);
    grid[name]();
    return grid.GetLastSelectedItem().index;
  };
  // A width of 240 holds two cells of 100 with 10 between them, so a step is 2: from 5 up to 3 or
  // down to 7. From 1 and 8 there is no row to go to, and the selection stays.
  const up = [5, 1, -1].map((from) => move(from, "SelectPreviousItemByColumn"));
  const down = [5, 8, -1].map((from) => move(from, "SelectNextItemByColumn"));
  expect([up, down]).toEqual([
    [3, 1, 0],
    [7, 8, 0],
  ]);
  // The last move above left 0 selected; a page of three rows with two cells each leads to 6.
  grid.SelectNextItemByPage();
  expect(grid.GetLastSelectedItem().index).toBe(6);

  host.take();
  grid.ScrollItemIntoView(4);
  grid.SetTopPadding(20);
  grid.SetBottomPadding(30);
  grid.ScrollItemIntoView(2);
  // Only one of the two calls scrolls. Cell 4 is in the third row; with spacing, three rows take
  // 330, which is 30 more than the height, and half a row of 110 adds 55.
  expect(host.take("View_ScrollGridToVerticalOffset")).toEqual([["View_ScrollGridToVerticalOffset", 85]]);
});
