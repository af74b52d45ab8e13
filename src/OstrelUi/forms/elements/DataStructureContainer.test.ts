/*
 * Opens forms with a bound table in a simulated host and checks what the table shows, what it
 * sends and how it takes the answers. Most tests go through open(), which builds a form whose list
 * R holds the given rows and hands back one row view with its cells. That view is set to one
 * record after another, as a list does when it reuses its views, so anything left over from an
 * earlier record comes to light. Requests pile up in the host until a test takes them and lets
 * them succeed or fail, in whatever order it needs.
 */
import { beforeEach, expect, test } from "vitest";
import {
  openForm,
  resetForms,
  settled,
  takePosts,
  takeRequests,
  typeText,
} from "../../../../test/support/formHost.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { MobileVylUiButton, MobileVylUiView } from "../../../framework/ui.ts";
import { OstrelUi } from "../../OstrelUi.ts";
import { restoreRow } from "../data/rows.ts";
import type { DataStructureContainer } from "./DataStructureContainer.ts";
import type { ItemTemplate } from "./ItemTemplate.ts";
import { QuickTextButton } from "./QuickTextButton.ts";
import type { SelectList } from "./SelectList.ts";
import type { TextField } from "./TextField.ts";

beforeEach(resetForms);

const script = { Actions: [{ ScriptAction: { ActionType: "RunClientAction", Expression: "Open" } }] };
const click = { ScriptEvents: [{ ScriptEvent: { Event: "Click" as const, Scripts: [{ Script: script }] } }] };
const columns = [
  { TextBox: { ElementId: "a", Width: 100, Height: 30 } },
  {
    LabeledControl: {
      ElementId: "b",
      Width: 100,
      Height: 50,
      Label: { Label: { DisplayLabel: "Maker" } },
      Control: { TextBox: {} },
    },
  },
  { SelectList: { ElementId: "c", Width: 100, Height: 30, ListItems: "[0,1,2]", IsReadOnly: true } },
  { Button: { ElementId: "go", Width: 50, Height: 30, ...click } },
];
const table = {
  ElementId: "table",
  Width: 400,
  Height: 300,
  AllowsEditing: true,
  AllowsRowAdding: true,
  AllowsRowDeletion: true,
  Header: { Header: null },
  Body: { DataStructureGroup: { ItemTemplate: { ItemTemplate: { Columns: columns } } } },
};
const bindings = { table: "R", a: "R.A", b: "R.B", c: "R.C" };

/**
 * Further table properties in the second argument replace those of the shared definition, such as
 * IsReadOnly.
 */
async function open(rows: object[], more = {}) {
  const { builder, element } = await openForm(
    {
      Controls: [{ Panel: { Children: [{ DataStructureContainer: { ...table, ...more } }] } }],
      DataBindings: Object.entries(bindings).map(([ElementId, Binding]) => ({
        DataBinding: { ElementId, Binding },
      })),
      RelatedObjects: [
        { RelatedObject: { Type: "S:Base" } },
        { RelatedObject: { Type: "S:Row", Alias: "R" } },
      ],
    },
    { R: rows },
  );
  // Canned texts make a button beside each text.
  builder.SetQuickTextStrings(["Seen"]);
  const container = element<DataStructureContainer>("table");
  const list = container.m_body;
  const row = list.CreateItemView() as ItemTemplate;
  // The gaps skip the views around the first text box. The labelled control is a row of its own:
  // caption first, then the text box.
  const [, a, , b, c, go] = row.GetViews() as MobileVylUiView[];
  const inner = (b as unknown as ItemTemplate).GetViews()[1] as TextField;
  const cells = { a: a as TextField, b: inner, c: c as SelectList, go: go as MobileVylUiButton };
  // Shows the record at a place in the one row view and reads the three texts back. A place behind
  // the last record gives empty texts.
  const show = (position: number) => {
    list.ConfigureItemView(row, position, 0, false);
    return [cells.a.GetText(), cells.b.GetText(), cells.c.m_textInput.GetText()];
  };
  // Drops what opening the form has sent, so that the tests see their own requests only.
  takeRequests();
  return { builder, container, list, row, cells, show };
}
/**
 * Takes the requests away, so a test that answers one later must keep it. Those with other names
 * are dropped as well.
 */
const changes = () => takeRequests().filter(({ name }) => name === "DataChanged");
const isShown = (view: MobileVylUiView | null) => view?.m_visible;

test("each control of a row shows its own property, and a change reaches that row's record only", async () => {
  const rows = [{ A: "a0", B: "b0", C: 0 }, { A: "a1", C: 2 }, { B: "b2" }];
  const { builder, cells, show } = await open(rows);
  expect([show(0), show(1), show(2), show(3)]).toEqual([
    ["a0", "b0", "0"],
    ["a1", "", "2"],
    ["", "b2", ""],
    ["", "", ""],
  ]);
  // Filling the controls from a record must not count as a change by the user.
  expect(changes()).toEqual([]);
  show(2);
  typeText(cells.b, "new");
  cells.c.SelectOption(1);
  const sent = changes();
  expect(sent.map(({ data }) => [data.Binding, data.NonFullBinding, data.Value])).toEqual([
    ["S:Row[arrayPosition=2];S:Row.B", "R.B", "new"],
    ["S:Row[arrayPosition=2];S:Row.C", "R.C", 1],
  ]);
  // Showing a row has given its record the text properties that it lacked, as empty strings: B in
  // the second, A in the third. No request was sent for them.
  expect(builder.m_fullData.R).toEqual([rows[0], { A: "a1", B: "", C: 2 }, { A: "", B: "new", C: 1 }]);
  // The answer comes when the row shows another record.
  show(0);
  // The view shows the first record by now, yet the refusal belongs to B of the third. Of the
  // places 0, 2, 3 and 2 only the 2s may be marked, so the mark can't be kept in the view alone.
  await sent[0].fail();
  // show() returns a list, which counts as true, so the result is the mark after showing.
  const marks = [0, 2, 3, 2].map((place) => show(place) && cells.b.m_valid);
  expect(marks).toEqual([true, false, true, false]);
  typeText(cells.b, "better");
  await changes()[0].succeed({});
  expect(cells.b.m_valid).toBe(true);
  builder.SetBoundQuickTextStrings("S:Row.B", ["Worn out"]);
  expect(builder.GetBoundQuickTextStrings(cells.b.Binding, cells.b.id)).toEqual(["Worn out"]);
  const [caption] = (cells.b.m_parent as unknown as ItemTemplate).GetViews();
  expect((caption as TextField).GetText()).toBe("Maker");
});

test("a choice that is no longer on offer stays in every row, on screen or not", async () => {
  const rows = [{ C: 0 }];
  const { cells, show } = await open(rows);
  show(0);
  cells.c.OnDependentDataChange();
  // The new choices hold 1 only, while the record has 0. The record must keep it, and nothing may
  // be sent.
  cells.c.SetListItems([1]);
  expect([rows, changes()]).toEqual([[{ C: 0 }], []]);
});

test("what hangs at a row's controls closes when the row shows another record", async () => {
  const { cells, row, show } = await open([{ A: "2026-12-21" }, { A: "2026-12-22" }]);
  show(0);
  const [canned] = row.GetViews().filter((view) => view instanceof QuickTextButton);
  const state = () => [cells.a.m_popup !== null, cells.c.m_isOpen, canned._popUpVisible];
  cells.a._ShowValue("2026-12-21", "Date");
  cells.a.DisplayDatePicker();
  cells.c.OpenOptions();
  canned._OnPressed();
  // Showing the same record again, as any update of the list does, must leave open what the user
  // has opened.
  show(0);
  expect(state()).toEqual([true, true, true]);
  // With another record, a date picked now would land in the wrong row, so all three close.
  show(1);
  expect(state()).toEqual([false, false, false]);
  expect(changes()).toEqual([]);
});

test("a cell whose row has gone writes nothing, and its latest change says whether it is refused", async () => {
  const { builder, cells, show } = await open([{ B: "60" }]);
  show(0);
  for (const text of ["6", "600"]) typeText(cells.b, text);
  // The answers come in reverse order. The late success of "6" must not clear the mark that the
  // refusal of "600" has set.
  const [older, newer] = changes();
  await newer.fail();
  await older.succeed({});
  expect(cells.b.m_valid).toBe(false);
  show(0);
  expect(cells.b.m_valid).toBe(false);

  const rows: unknown[] = [];
  // The list is replaced by an empty one while the cell still has the address of place 0. Typing
  // must create neither a record nor a stray property, in the list or beside it.
  builder.m_fullData.R = rows;
  typeText(cells.b, "late");
  expect([Object.keys(rows), Object.keys(builder.m_fullData)]).toEqual([[], ["R"]]);
});

test("a button tells its row's place", async () => {
  const { cells, show } = await open([{}, {}, {}, {}]);
  show(3);
  takePosts();
  cells.go._OnPressed(cells.go);
  // Places count from 0, so the fourth row reports 3.
  expect(takePosts()).toEqual([["Open", '{"position":3}']]);
});

test("rows are deleted from the last to the first, and those that the host keeps come back", async () => {
  const { builder, container, list } = await open([0, 1, 2, 3, 4].map((A) => ({ A })));
  const left = () => (builder.m_fullData.R as { A: number }[]).map(({ A }) => A);
  container.EditPressed();
  expect([container.m_addButton, container.m_deleteButton].map(isShown)).toEqual([false, true]);
  // Chosen in rising order, yet the request for place 3 comes first. Were 1 deleted before, the
  // record at 3 would have moved to 2.
  for (const place of [1, 3]) list.SelectItem(place, 0);
  container.DeletePressed();
  const [third, first] = changes();
  expect([third.data, first.data]).toMatchObject([
    { Binding: "S:Row", NonFullBinding: "R", RemoveIndex: 3 },
    { RemoveIndex: 1 },
  ]);
  // The rows go at once, before the host has answered.
  expect([left(), list.GetItemCount()]).toEqual([[0, 2, 4], 3]);
  container.EditPressed();
  // Place 2 holds record 4 here. When record 3 comes back in front of it, 4 moves to place 3 and
  // the choice must move along: the second deletion takes 4, not 3.
  list.SelectItem(2, 0);
  await third.fail();
  expect([left(), list.GetItemCount()]).toEqual([[0, 2, 3, 4], 4]);
  // What was chosen meanwhile stays chosen.
  container.DeletePressed();
  expect(left()).toEqual([0, 2, 3]);
});

test("a row that the host refuses goes again; a table without rows says so", async () => {
  const { builder, container, list } = await open([]);
  const state = () => [list, container.m_emptyMessage, container.m_editButton].map(isShown);
  expect([state(), container.m_emptyMessage.m_text]).toEqual([
    [false, true, false],
    "No items exist. Click Add to add a new item.",
  ]);
  container.AddPressed();
  // The empty record is in the list before the host answers; the refusal below takes it out again.
  expect([state(), builder.m_fullData.R]).toEqual([[true, false, true], [{}]]);
  const [added] = changes();
  expect(added.data).toMatchObject({ Binding: "S:Row", Add: 1 });
  await added.fail();
  await settled();
  expect([state(), builder.m_fullData.R]).toEqual([[false, true, false], []]);
});

test("a single record is no list, and stays where it is", async () => {
  const single = { A: "1" };
  const { builder, container } = await open(single as never);
  // The object is logged and left in the record, while the table itself shows no rows.
  expect([builder.m_fullData.R, host.takeLog()]).toEqual([
    single,
    ["DataStructureContainer supplied with nonarray data"],
  ]);
  container.AddPressed();
  // Adding has to put a real list in the object's place. When the host refuses and that list is
  // empty again, the object returns.
  expect(builder.m_fullData.R).toEqual([{}]);
  await changes()[0].fail();
  expect(builder.m_fullData.R).toEqual(single);
});

test("a table that can't be edited has no bar; one that is read-only has, with read-only rows", async () => {
  const plain = await open([{}], { AllowsEditing: false });
  expect([plain.container.m_addButton, plain.container.m_editFooter.m_height]).toEqual([null, 0]);
  resetForms();
  const readOnly = await open([{}], { IsReadOnly: true });
  // Read-only concerns the values in the rows: the button for adding stays.
  expect([isShown(readOnly.container.m_addButton), readOnly.cells.a.isReadOnly]).toEqual([true, true]);
  resetForms();
  const editable = await open([{}]);
  // The column itself says read-only, but the table's setting is passed on to the row's controls
  // and wins.
  expect(editable.cells.c.isReadOnly).toBe(false);
  host.takeLog();
});

// In the last case a and b, which stood before c, are both gone, so c goes to the front, ahead of
// the unknown "new".
test("a record comes back behind those that it followed", () => {
  const before = ["a", "b", "c", "d"];
  for (const [rows, row, expected] of [
    [["b", "d"], "a", "abd"],
    [["a", "d"], "c", "acd"],
    [["d", "new"], "c", "cdnew"],
  ] as const) {
    const list: string[] = [...rows];
    restoreRow(list, before, row);
    expect(list.join("")).toBe(expected);
  }
});

test("on a phone a table is wider than its place where values share a line, and not where each has its own", async () => {
  // Forces the answer to the question whether this is a phone. It is cleared in the end even if a
  // check fails, or later tests would run as on a phone.
  OstrelUi._DeviceIsPhoneValue = true;
  try {
    const tableWith = async (shares: number[], width = 200) => {
      const Columns = shares.map((Width) => ({ Label: { IsPercent: true, Width, Height: 20 } }));
      const Body = { DataStructureGroup: { ItemTemplate: { ItemTemplate: { Columns } } } };
      const { element } = await openForm({
        Controls: [{ DataStructureContainer: { ElementId: "table", Width: width, Height: 300, Body } }],
        DataBindings: [],
      });
      return element<DataStructureContainer>("table");
    };
    // 30 and 70 make one line of two columns: 2 times 140 is 280, more than the 200 there are. 20,
    // 80 and 100 make 200 percent, so several lines, and the table keeps its 200.
    const tables = [await tableWith([30, 70]), await tableWith([20, 80, 100])];
    expect(tables.map(({ m_header }) => m_header.absoluteWidth)).toEqual([280, 200]);
    // The phone was on its side, and is turned.
    const turned = await tableWith([30, 70], 600);
    // Built at 600 there was room enough. At 200 the least width of 280 has to take over.
    host.place(turned.m_scrollView.GetId(), 0, 0, 200, 300);
    expect([turned.m_header.m_width, turned.m_body.m_width]).toEqual([280, 280]);
  } finally {
    OstrelUi._DeviceIsPhoneValue = undefined;
  }
});
