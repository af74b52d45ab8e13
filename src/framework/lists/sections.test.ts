/*
 * Checks how section lists and expandable lists turn their sections into rows, with the tests
 * playing the host. They send the messages a host would send, then compare the answers, the
 * recorded calls and the hooks that fired. `createList` gives a section list with a size,
 * `createGroups` an expandable list whose hooks write to a log. The recording host is shared, so
 * its answers and calls are cleared before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiExpandableListView,
  MobileVylUiSectionListView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../ui.ts";

beforeEach(() => {
  host.answers = {};
  host.take();
});

/**
 * The view's height of 160 over rows of 40 makes the page of four rows that the moves below count
 * on. With a height of 0, headers and footers get no rows.
 */
function createList(counts: number[], headerHeight = 0, footerHeight = 0) {
  const list = new MobileVylUiSectionListView();
  list.SetSectionHeaderHeight(headerHeight);
  list.SetSectionFooterHeight(footerHeight);
  list.SetSectionCount(counts.length);
  counts.forEach((count, section) => void list.SetItemCount(count, section));
  list.SetRowHeight(40);
  host.place(list.GetId(), 0, 0, 300, 160);
  return list;
}

/**
 * Asks as the host does. `id` carries a row's position; `content` is the id of a row view to use
 * again, and 0 has a new one made.
 */
const ask = (list: MobileVylUiView, type: number, id = 0, content: unknown = 0) =>
  host.layer.__onMessageForMobileVylScriptUiContext(type, id, content, 0, list.GetId());
const kindsOf = (list: MobileVylUiView) =>
  Array.from({ length: ask(list, -1) as number }, (_, position) => ask(list, -12, position)).join("");

test("to the host, sections are one run of rows of three kinds", () => {
  // One digit a row: 1 is a header, 0 an item, 2 a footer. The empty section still has its header,
  // hence 100, 1, 1000.
  expect(kindsOf(createList([2, 0, 3], 30))).toBe("10011000");
  expect(kindsOf(createList([2, 3], 30, 20))).toBe("100210002");
  expect(kindsOf(createList([0, 2]))).toBe("00");
  const list = createList([2, 3], 30, 20);
  host.take();
  // Section 0 fills rows 0 to 3 with header, two items and footer. So the header of section 1 is
  // row 4 and its item 1 is row 6.
  list.ScrollItemIntoView(1, 1);
  list.ScrollItemIntoView(-1, 1);
  expect(host.take("View_ScrollToPosition").map(([, position]) => position)).toEqual([6, 4]);
});

test("each kind of row has its hooks and height, and a used item view takes the new row's height", () => {
  const list = createList([2, 3], 30, 20);
  const filled: string[] = [];
  list.CreateItemView =
    list.CreateSectionHeaderView =
    list.CreateSectionFooterView =
      () => new MobileVylUiTextView();
  list.ConfigureItemView = (_view, index, section) => filled.push(`item ${section}.${index}`);
  list.ConfigureSectionHeaderView = (_view, section, isSelected) =>
    filled.push(`header ${section} ${isSelected}`);
  list.ConfigureSectionFooterView = (_view, section) => filled.push(`footer ${section}`);
  list.SetCustomRowHeight(6, 70);
  list.SelectItem(-1, 1);
  for (const position of [1, 3, 4]) ask(list, -2, position);
  const heights = () => list.m_views.map((row) => row.m_height);
  expect(heights()).toEqual([40, 20, 30]);
  // Gives the view of row 1 back for row 6, which has the custom height: its 40 must become 70,
  // and no fourth view may appear.
  ask(list, -2, 6, list.m_views[0].GetId());
  expect(filled).toEqual(["item 0.0", "footer 0", "header 1 true", "item 1.1"]);
  expect(heights()).toEqual([70, 20, 30]);
});

type Place = [index: number, section: number];
type Move = "SelectNextItem" | "SelectPreviousItem" | "SelectNextItemByPage" | "SelectPreviousItemByPage";
/**
 * Compared by identity in the test: only this very array skips the selection, while a new `[-1,
 * -1]` would go to `SelectItem`.
 */
const none: Place = [-1, -1];
// A page is four rows.
const moves: Array<[counts: number[], headers: number, from: Place, move: Move, to: Place]> = [
  [[3, 0, 5], 0, [2, 0], "SelectNextItemByPage", [3, 2]],
  [[3, 5], 0, [3, 1], "SelectNextItemByPage", [4, 1]],
  [[10, 10, 10], 0, [2, 2], "SelectPreviousItemByPage", [8, 1]],
  [[2, 2], 0, [1, 1], "SelectPreviousItemByPage", [0, 0]],
  [[10], 0, none, "SelectNextItemByPage", [4, 0]],
  [[10], 0, none, "SelectPreviousItemByPage", [0, 0]],
  [[10], 0, none, "SelectNextItem", [0, 0]],
  [[10], 0, none, "SelectPreviousItem", [0, 0]],
  [[10], 30, none, "SelectPreviousItem", [-1, 0]],
  [[1, 4, 1], 0, [0, 2], "SelectPreviousItem", [3, 1]],
  [[1, 0, 1], 0, [0, 0], "SelectNextItem", [0, 2]],
  [[1, 0, 1], 0, [0, 2], "SelectPreviousItem", [0, 0]],
  [[1, 0, 1], 30, [0, 2], "SelectPreviousItem", [-1, 1]],
  // The selected item, or its section, is gone.
  [[2, 3], 0, [4, 0], "SelectPreviousItem", [1, 0]],
  [[2, 3], 0, [4, 0], "SelectNextItem", [1, 0]],
  [[2, 3], 0, [4, 0], "SelectNextItemByPage", [2, 1]],
  [[2, 3], 0, [0, 7], "SelectPreviousItem", [2, 1]],
  [[0, 0], 0, none, "SelectNextItem", none],
  [[0, 0], 0, none, "SelectPreviousItem", none],
  [[0, 0], 0, none, "SelectNextItemByPage", none],
];

// Pages run through the sections as one row of items. With counts 3, 0, 5, item 2 of section 0 is
// row 2; four further is row 6, and less the 3 rows before section 2 that is item 3.
test.each(moves)(
  "sections of %j, headers %i high: from %j %s leads to %j",
  (counts, headers, from, move, to) => {
    const list = createList(counts, headers);
    if (from !== none) list.SelectItem(...from);
    list[move]();
    const { index, sectionIndex } = list.GetLastSelectedItem();
    expect([index, sectionIndex]).toEqual(to);
  },
);

function createGroups(count: number) {
  const groups = new MobileVylUiExpandableListView();
  const heard: string[] = [];
  groups.CreateSectionHeaderView = () => new MobileVylUiContainerView();
  groups.OnSectionExpanded = (_view, section) => heard.push(`${section} open`);
  groups.OnSectionCollapsed = (_view, section) => heard.push(`${section} closed`);
  groups.SetSectionHeaderHeight(30);
  for (let section = 0; section < count; section++) groups.SetItemCount(5, section);
  groups.SetSectionCount(count);
  return { groups, list: groups.m_listView, heard: () => heard.splice(0) };
}

test("a group that opens before it has a header tells so with its first one, a closed one has no rows", () => {
  const { groups, list, heard } = createGroups(3);
  groups.ExpandSection(1);
  expect([groups.GetItemCount(0), groups.GetItemCount(1), kindsOf(list)]).toEqual([0, 5, "11000001"]);
  expect(heard()).toEqual([]);
  // Row 1 is the header of group 1, since group 0 is closed. Making this view releases the call
  // that `ExpandSection` could not make yet.
  ask(list, -2, 1);
  expect(heard()).toEqual(["1 open"]);
  host.take();
  groups.ExpandSection(1);
  expect(host.take("requestListViewUpdate")).toEqual([]);
  groups.CollapseSection(1);
  expect(heard()).toEqual(["1 closed"]);

  // Cutting the list to one section forgets the item counts of the others, so group 1 comes back
  // without its 5 items.
  groups.SetSectionCount(1);
  groups.SetSectionCount(3);
  groups.ExpandSection(1);
  expect([groups.GetItemCount(1), heard()]).toEqual([0, []]);
});

test("a press on a header opens the group it shows now, and a closed group never looks like an open one", () => {
  const { groups, list, heard } = createGroups(30);
  const tap = (view: MobileVylUiView) =>
    host.layer.__onMobileVylScriptPlatformContextPointerEvent(7, 0, 0, 0, view.GetId(), 1, 0, 0);
  ask(list, -2, 0);
  const header = list.m_views[0];
  tap(header);
  expect([groups.IsSectionExpanded(0), heard()]).toEqual([true, ["0 open"]]);

  // The view goes on to a group that nobody has touched.
  ask(list, -2, 20, header.GetId());
  // Group 0 is open with items in rows 1 to 5, so row 20 is the header of group 15. The view last
  // showed an open group and must be told to look closed.
  expect(heard()).toEqual(["15 closed"]);
  // Row 21 is group 16. The view looks closed already, so no hook fires.
  ask(list, -2, 21, header.GetId());
  expect(heard()).toEqual([]);
  tap(header);
  expect([groups.IsSectionExpanded(16), groups.IsSectionExpanded(0)]).toEqual([true, true]);
});
