/*
 * Drives the table without a page: a test builds one through create, configures its single row
 * view for a position, then reads the cells or calls their gesture handlers directly. Because that
 * row view is used again and again, whatever one item leaves behind would show up under the next.
 * The tests cover cell values, reported positions, selection colours, filtering, check boxes and
 * sizes. Stubbed host answers and spies are shared by the whole module and are reset after each
 * test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/kitHost.ts";
import { DeviceIdiom } from "../../../framework/bridge/enums.ts";
import { MobileVylUiContext, MobileVylUiTextView } from "../../../framework/ui.ts";
import type { IconButton } from "../../buttons/IconButton.ts";
import { OstrelUi } from "../../OstrelUi.ts";
import { OstrelUiTableView } from "./OstrelUiTableView.ts";
import { TABLE_COLUMN_TYPE, type TableColumn, type TableItem } from "./tableSchemes.ts";

const { TEXT, DATE, BOOLEAN, ICON, BUTTON, LINK } = TABLE_COLUMN_TYPE;
const context = MobileVylUiContext.GetContext();
afterEach(() => {
  vi.restoreAllMocks();
  host.answers = {};
});

const column = (
  key: string,
  type: TABLE_COLUMN_TYPE = TEXT,
  more: Partial<TableColumn> = {},
): TableColumn => ({
  key,
  type,
  title: key,
  width: 100,
  ...more,
});
/**
 * The row comes from CreateItemView and not from the grid, so tests decide which position it shows
 * and when.
 */
function create(columns: TableColumn[], items: TableItem[] = [], enableCellPresses = false) {
  const table = new OstrelUiTableView(columns, null, null, enableCellPresses);
  table.SetItems(items);
  const row = table.CreateItemView();
  /** The row view, used again for that position. */
  const show = (position: number) => {
    table.ConfigureItemView(row, position, 0);
    return row;
  };
  // A cell that isn't a text view gives undefined, which is why callers compare only the leading
  // text cells.
  const texts = (position: number) =>
    show(position).rowCells.map((cell) => (cell instanceof MobileVylUiTextView ? cell.GetText() : undefined));
  return { table, row, show, texts };
}
/**
 * Taps the icon inside the cell, not the cell itself, as a button cell's box is its icon.
 */
const press = (cell: unknown) => (cell as { icon: IconButton }).icon._OnTapGesture(true);
const names = (items: TableItem[] | undefined) => items?.map(({ name }) => name);

test("cells show their item's values, whatever the row showed before", () => {
  // The brackets show which dates went through the host: a valid one arrives with a Z added, while
  // "soon" is shown as it stands.
  host.answers.formatDate = (text) => `<${text}>`;
  // The key "constructor" is one that every plain object inherits; its cell must stay empty, as
  // the items have no such value of their own.
  const columns = [
    column("text"),
    column("date", DATE),
    column("done", BOOLEAN),
    column("constructor"),
    column("locate", ICON, { icon: "locate.png" }),
    column("Synced", ICON),
    column("link", LINK),
  ];
  // No item has a Synced value. That icon shows for this item, which has LocalEdit, and is hidden
  // for the next one, which has the same IdNumber but no LocalEdit.
  const full = {
    text: "A <b>",
    date: "2017-05-04T10:20:30.000",
    done: 1,
    locate: true,
    LocalEdit: true,
    IdNumber: 4,
    link: { Link: "https://example.com", Label: "Plan" },
  };
  const odd = { text: 12, date: "soon", link: { Link: "x", Label: "" }, IdNumber: 4 };
  const { table, show, texts } = create(columns, [
    full,
    { text: null, date: null, link: null, IdNumber: 4 },
    odd,
  ]);
  const links: unknown[] = [];
  table.OnLinkTap = (link) => links.push(link);
  // Like link, this reads the row as it was last configured, so show or texts has to be called for
  // a position first.
  const icons = () =>
    [4, 5].map((index) => (row.rowCells[index] as unknown as { icon: IconButton }).icon.m_visible);
  const link = () => (row.rowCells[6] as IconButton).GetLabelView()?.GetText();

  const row = show(0);
  expect(texts(0).slice(0, 4)).toEqual(["A <b>", "<2017-05-04T10:20:30.000Z>", "Yes", ""]);
  expect([icons(), link(), row.rowCells[6].IsDisablePointerEventsSet()]).toEqual([
    [true, true],
    "Plan",
    false,
  ]);
  row.rowCells[6].OnPressGesture();
  expect(texts(1).slice(0, 4)).toEqual(["", "", "No", ""]);
  expect([icons(), link(), row.rowCells[6].IsDisablePointerEventsSet()]).toEqual([[false, false], "", true]);
  // The second item has no link, so this press adds nothing and the list keeps just the first
  // item's link.
  row.rowCells[6].OnPressGesture();
  expect(links).toEqual([full.link]);
  expect(texts(2).slice(0, 4)).toEqual(["12", "soon", "No", ""]);
  // Gone from the list, which hasn't been told yet.
  expect(texts(3).slice(0, 4)).toEqual(["", "", "No", ""]);
});

test("presses report the item's place in the whole list, also under a filter", () => {
  const items = ["Station Road", "Town Hall", "West Lane"].map((name) => ({ name }));
  const cells = create([column("name"), column("b")], items, true);
  const reports: unknown[] = [];
  cells.table.OnCellPressGesture = (...report) => reports.push(report);
  // Case is ignored: "ST" is found in "Station" and in "West". West Lane is then second of the
  // shown rows but third in the whole list, so its report says 2, followed by column 1.
  cells.table.ApplyFilter("ST");
  expect(names(cells.table.filteredItems)).toEqual(["Station Road", "West Lane"]);
  cells.show(1).rowCells[1].OnPressGesture();
  // Created without cell presses, so here the row itself is pressed. Town Hall is shown at 0 and
  // reported at 1.
  const rows = create([column("name")], items);
  rows.table.OnRowTap = (item, _view, position, section) => reports.push([item, position, section]);
  rows.table.ApplyFilter("hall");
  rows.show(0).OnPressGesture();
  expect(reports).toEqual([
    [items[2], 2, 1],
    [items[1], 1, 0],
  ]);
});

test("the selected row stays readable when a finger only scrolls on it; a pressed one doesn't stay coloured", () => {
  const items = [{ name: "a" }, { name: "b" }];
  const { table, show } = create([column("name"), column("link", LINK)], items);
  const look = (position: number) => {
    const row = show(position);
    const label = (row.rowCells[1] as IconButton).GetLabelView();
    return [
      row.GetBackgroundColor(),
      (row.rowCells[0] as MobileVylUiTextView).GetTextColor(),
      label?.GetTextColor(),
    ];
  };
  // The link's label has its own idle colour, but takes the same light one as the text when the
  // row is selected.
  const { TableRowSelectedCellColor: blue, TableRowCellColor: grey } = table.colorScheme;
  const selected = [blue, 0xe5f3ffff, 0xe5f3ffff];
  const idle = [grey, 0x000000ff, 0x008be1ff];
  table.SelectItem(items[1]);
  expect([table.GetSelectedItem(), look(1), look(0)]).toEqual([items[1], selected, idle]);
  const row = show(1);
  // The three ways a press can end; none may take the selected row's colour away.
  for (const end of ["_OnPointerCancel", "_OnPointerUp", "_OnPressLost"] as const) {
    row._OnPointerDown(1, 1, 0, false, true);
    row[end](1, 1, 0, false, true);
    expect(row.GetBackgroundColor()).toBe(blue);
  }
  // The same row view now shows the unselected item, so it is blue only while pressed and goes
  // back to grey on release.
  show(0)._OnPointerDown(1, 1, 0, false, true);
  expect(row.GetBackgroundColor()).toBe(blue);
  row._OnPointerUp(1, 1, 0, false, true);
  expect(row.GetBackgroundColor()).toBe(grey);

  // Only the look is switched off; the selection itself stays at index 1.
  table.SetSelectionHighlightEnabled(false);
  expect([look(1), table.GetSelectedItemIndex()]).toEqual([idle, 1]);
  table.DeselectSelectedItem();
  // There are two items, so index 2 is past the end and selects nothing.
  table.SelectItemAt(2);
  expect(table.GetSelectedItem()).toBeNull();
});

test("a filter looks through all columns of texts, and goes on with new items", () => {
  const columns = [column("note"), column("name"), column("date", DATE)];
  const items: TableItem[] = [
    { note: null, name: "Abc 1", date: "x" },
    { name: "other", date: "abc" },
    { note: "xxABCxx", name: null },
  ];
  const { table } = create(columns, items);
  const reload = vi.spyOn(table, "ReloadTable");
  // Neither a blank filter when none is set nor the same filter again reloads the table, so three
  // calls make one reload.
  table.ApplyFilter("  ");
  table.ApplyFilter("abc");
  table.ApplyFilter("abc");
  // The second item has "abc" only in its date column, which isn't searched. The third matches by
  // its note, hence the null name.
  expect([names(table.filteredItems), reload.mock.calls.length]).toEqual([["Abc 1", null], 1]);
  table.SelectItem(items[2]);
  table.AddItem({ name: "no" });
  table.AddItemToFront({ name: "ABC 0" });
  expect(names(table.filteredItems)).toEqual(["ABC 0", "Abc 1", null]);
  // The selection follows the item, which the new one in front has moved from index 2 to 3.
  expect(table.GetSelectedItem()?.note).toBe("xxABCxx");
  // Replacing an item drops the selection, even though another item was selected.
  table.ReplaceItemAt(1, { name: "gone" });
  expect([names(table.filteredItems), table.GetSelectedItem()]).toEqual([["ABC 0", null], null]);
  table.ApplyFilter(" ");
  // The added and replaced items are in `items` too: the table works on the array it was given.
  expect([table.filteredItems, table.m_filterText, table.GetItems()]).toEqual([undefined, null, items]);
});

test("boxes, the box for all and the count agree, whatever is shown", () => {
  const items: TableItem[] = Array.from({ length: 10 }, (_, index) => ({ name: index < 3 ? "a" : "b" }));
  const { table, show } = create([column("", BUTTON), column("name")], items);
  const toggled: unknown[] = [];
  table.OnItemButtonToggled = (_item, ...state) => toggled.push(state);
  table.OnColumnButtonToggled = (...state) => toggled.push(state);
  const state = () => [table.CheckedItemsCount, table.AllItemsChecked, table.GetCheckedItems().length];
  const checkAll = table.CheckAllButton as IconButton;

  table.ApplyFilter("a");
  // With the filter on, the box for all reaches just the three shown items. The count also covers
  // what is shown: 3 under "a", 0 under "b", and 3 of 10 without a filter.
  checkAll._OnTapGesture(true);
  expect([state(), checkAll.m_image]).toEqual([[3, true, 3], "checkbox_on_32.png"]);
  table.ApplyFilter("b");
  expect([state(), checkAll.m_image]).toEqual([[0, false, 0], "checkbox_off_32.png"]);
  table.ClearFilter();
  expect(state()).toEqual([3, false, 3]);

  checkAll._OnTapGesture(true);
  press(show(9).rowCells[0]);
  expect([state(), items[9].IsChecked]).toEqual([[9, false, 9], false]);
  press(show(9).rowCells[0]);
  expect(state()).toEqual([10, true, 10]);
  // A new item comes unchecked, so 10 of 11 are checked and the box for all no longer applies.
  table.AddItem({ name: "c" });
  expect(state()).toEqual([10, false, 10]);
  // The box for all reports its column, 0, and the new state. An item's box reports its new state
  // and the count after it: 9, then 10.
  expect(toggled).toEqual([
    [0, true],
    [0, true],
    [false, 9],
    [true, 10],
  ]);

  // An empty list never counts as all checked, and tapping its box reports nothing.
  table.SetItems([]);
  checkAll._OnTapGesture(true);
  expect([state(), toggled.length]).toEqual([[0, false, 0], 4]);
});

test("a list that its owner has changed is counted anew; a hole in it costs its own row", () => {
  interface Valve {
    name: string;
    IsChecked?: boolean;
  }
  const items = ["a", "b", "c", "d"].map((name): Valve => ({ name }));
  const columns = [{ ...column("", BUTTON), sortDirection: 1 }, column("name")];
  const table = new OstrelUiTableView<Valve, TableColumn & { sortDirection?: number }>(columns);
  const row = table.CreateItemView();
  const tapped: Valve[] = [];
  table.OnRowTap = (valve) => tapped.push(valve);
  // The spread makes a new array, so `items` keeps all four valves when the table's list is cut
  // below. The null is left out of the counting: four checked valves are all.
  table.SetItems([...items, null as unknown as Valve]);
  table.OnAllItemsToggled(true);
  expect([table.AllItemsChecked, table.GetCheckedItems()]).toEqual([true, items]);
  table.GetItems().splice(0, 1);
  // The splice goes past the table, so the count is right only after this reload: three valves are
  // left, all checked.
  table.ReloadTable();
  expect([table.CheckedItemsCount, table.AllItemsChecked]).toEqual([3, true]);
  // The list is now b, c, d and the hole, so position 3 is the hole and its press reports nothing;
  // position 0 is b.
  table.ConfigureItemView(row, 3, 0);
  row.OnPressGesture();
  table.ConfigureItemView(row, 0, 0);
  row.OnPressGesture();
  expect(tapped).toEqual([items[1]]);
  table.ApplyFilter("c");
  expect(table.filteredItems).toEqual([items[2]]);
  // Emptied in place while a filter is on; clearing the filter counts again and disables the box
  // for all.
  table.GetItems().length = 0;
  table.ClearFilter();
  expect([table.AllItemsChecked, table.CheckAllButton?.IsEnabled()]).toEqual([false, false]);
});

test("sizes follow the device; the desktop draws whole lines", () => {
  vi.spyOn(context, "GetDeviceIdiom").mockReturnValue(DeviceIdiom.Phone);
  // The device answer is kept in this static value, so it must be cleared for the mocked idiom to
  // be asked.
  OstrelUi._DeviceIsPhoneValue = undefined;
  const phone = new OstrelUiTableView([]);
  OstrelUi._DeviceIsPhoneValue = undefined;
  expect([phone.grid.GetRowHeight(), phone.header.m_height, phone.m_visible]).toEqual([40, 40, false]);
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
  // No border stays none, 0.5 becomes a whole 1, and 2.4 becomes 2.
  const widths = [0, 0.5, 2.4].map(
    (TableBorderWidth) =>
      new OstrelUiTableView([], null, { ...phone.layoutScheme, TableBorderWidth }).layoutScheme
        .TableBorderWidth,
  );
  expect(widths).toEqual([0, 1, 2]);
});
