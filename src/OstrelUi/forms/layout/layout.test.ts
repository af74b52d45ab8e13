/*
 * Checks where controls land and how they look, by building forms from small definitions against a
 * host whose measures the tests set themselves. A typical test opens a form, gives a view another
 * size through the host, calls ResetFlow and reads rows or widths again. The new size has to be
 * told before ResetFlow, which works the layout out from it. Host and forms are shared state, so
 * they are reset before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { buildForm, openForm, resetForms } from "../../../../test/support/formHost.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { ElementEntry, StyleGroup } from "../data/definition.ts";
import type { Label } from "../elements/Label.ts";
import type { Panel } from "../elements/Panel.ts";
import { convertHtmlColorCodeToHexadecimal, toColor } from "./styles.ts";

// Without it, elements and log entries of one test would reach into the next.
beforeEach(resetForms);

const label = (ElementId: string, Width: number, more = {}): ElementEntry => ({
  Label: { ElementId, Width, Height: 20, ...more },
});

/**
 * Width 0 stands for a panel that fills what it is in, unless `more` says otherwise.
 */
const flow = (ElementId: string, Children: ElementEntry[], more = {}): ElementEntry => ({
  Panel: { ElementId, LayoutType: 1, Width: 0, Height: 200, Children, ...more },
});

/** Which elements begin a row: those at the panel's left edge. */
function findRows(panel: Panel): string[][] {
  const rows: string[][] = [];
  for (const view of panel.GetViews() as Label[]) {
    // placeInFlow leaves elementToLeft null for the first in a row. The first view has to be such
    // a one, or there would be no row to push into.
    if (!view.elementToLeft) rows.push([]);
    rows[rows.length - 1].push(view.id);
  }
  return rows;
}

test("what has no room in a row begins the next, also after the form has changed its width", async () => {
  // The widths of a, b and c add up to exactly 300, yet c moves on: not the whole width is free
  // for controls.
  const Children = [label("a", 140), label("b", 140), label("c", 20), label("d", 50, { IsPercent: true })];
  const { builder, element } = await openForm({
    Controls: { Panel: { ElementId: "panel", LayoutType: 1, Width: 300, Height: 200, Children } },
    DataBindings: [],
  });
  const panel = element<Panel>("panel");
  expect(findRows(panel)).toEqual([
    ["a", "b"],
    ["c", "d"],
  ]);
  // In 170, a and b no longer fit together, as they need 280. c and d still do, with 20 and 75.
  host.place(panel.GetId(), 0, 0, 170, 200);
  builder.ResetFlow();
  expect(element<Label>("d").absoluteWidth).toBe(75);
  expect(findRows(panel)).toEqual([["a"], ["b"], ["c", "d"]]);
});

test("rows of a panel inside another follow the width as well, and a panel that fills it has its own", async () => {
  const inner = flow("inner", [label("a", 100), flow("filling", []), label("b", 140), label("c", 140)]);
  const outer = flow("outer", [inner], { Width: 400 });
  const { builder, element } = await openForm({ Controls: outer, DataBindings: [] });
  const rowsIn = (width: number) => {
    // The host doesn't work out the sizes of inner panels here, so the three are given the new
    // width one by one.
    for (const id of ["outer", "inner", "filling"]) host.place(element(id).GetId(), 0, 0, width, 200);
    builder.ResetFlow();
    return findRows(element<Panel>("inner"));
  };
  // b and c need 280 together: too much for 200, but not for 900. The filling panel keeps a row to
  // itself in both widths.
  expect(rowsIn(200)).toEqual([["a"], ["filling"], ["b"], ["c"]]);
  expect(rowsIn(900)).toEqual([["a"], ["filling"], ["b", "c"]]);
});

test("a panel that leaves room at its sides shares its row with others in each width", async () => {
  const panels = [label("a", 100), flow("narrow", [], { LeftPosition: 100 })];
  const outer = flow("outer", panels, { Width: 700 });
  const { builder, element } = await openForm({ Controls: outer, DataBindings: [] });
  // Goes narrower and then wider than at first, so a width kept from an earlier pass would show.
  for (const width of [700, 400, 900]) {
    host.place(element("outer").GetId(), 0, 0, width, 200);
    builder.ResetFlow();
    expect(findRows(element<Panel>("outer"))).toEqual([["a", "narrow"]]);
  }
});

test("a form that comes before the host has laid its area out has the container's width", async () => {
  const { builder, element } = await buildForm({});
  // NaN is what the area measures before its layout. The definition comes after that, so the
  // builder has to fall back on the container.
  host.place(builder.m_formView?.GetId() ?? -1, 0, 0, Number.NaN, 0);
  builder.ReturnFormDef({
    Form: { Controls: { Panel: { ElementId: "panel", LeftPosition: 10, Width: 0 } } },
  });
  // 600 less the 10 on the left and the same on the right.
  expect(element<Panel>("panel").absoluteWidth).toBe(580);
});

test("what a rule hides leaves no hole, and comes back to its place; the others keep theirs meanwhile", async () => {
  const { builder, element } = await openForm({
    Controls: {
      Panel: {
        ElementId: "panel",
        LayoutType: 1,
        Width: 100,
        Height: 200,
        Children: ["a", "b", "c"].map((id) => label(id, 80)),
      },
    },
    DataBindings: [],
  });
  // Watched only once the form is open, so the first placing of c isn't counted.
  const below = vi.spyOn(element<Label>("c"), "AlignTopToBottom");
  // Most keys change nothing.
  for (const Expression of ["Hide", "Hide", "Show", "Show"]) {
    builder.ExecuteStyleAction({ ActionType: "Style", Expression, TargetControlId: "b" });
  }
  // Four actions move c twice: below a when b goes, and below b when it returns. The repeated Hide
  // and Show cause no placing.
  expect(below.mock.calls.map(([above]) => (above as Label).id)).toEqual(["a", "b"]);
});

test("panels share a row like other controls, and a text's button stays out of the rows", async () => {
  // Two shares of 45 make 90 percent and fit in one row; a third control of full width or 90
  // percent doesn't.
  const share = { IsPercent: true, Width: 45 };
  const Children: ElementEntry[] = [
    { Panel: { ElementId: "a", ...share } },
    { Panel: { ElementId: "b", ...share } },
    { Panel: { ElementId: "whole" } },
    { TextBox: { ElementId: "text", IsPercent: true, Width: 90 } },
  ];
  const form = {
    Controls: { Panel: { ElementId: "panel", LayoutType: 1, Width: 300, Height: 200, Children } },
    DataBindings: [],
  };
  const { builder, element } = await openForm(form);
  builder.SetQuickTextStrings(["Seen"]);
  // Builds the form again, now that there are texts to offer, so the text box gets its button.
  builder.ReturnFormDef({ Form: form });
  const panel = element<Panel>("panel");
  // Rows are counted from that of a, so the number the count starts with doesn't matter.
  const rows = () => ["a", "b", "whole", "text"].map((id) => element(id).rowNumber - element("a").rowNumber);
  expect(rows()).toEqual([0, 0, 1, 2]);
  host.place(panel.GetId(), 0, 0, 900, 200);
  builder.ResetFlow();
  expect(rows()).toEqual([0, 0, 1, 2]);
  const button = panel.GetViews().at(-1) as Label;
  // Row 0 marks a view that takes no part in the flow.
  expect([button.formControlType, button.rowNumber]).toEqual(["QuickTextButton", 0]);
  // A rule may enable what another one has hidden.
  element("text").Hide();
  // SetReadOnly(false) asks the builder to show the button, which must not appear beside a hidden
  // field.
  element("text").SetReadOnly(false);
  expect(button.IsVisible()).toBe(false);
});

test("a panel reaches to the last of its children, and fills what it stands in", async () => {
  const Children = [label("far", 120, { LeftPosition: 600 })];
  const { builder, element } = await buildForm({
    Controls: [
      { Panel: { ElementId: "root", Children } },
      { Panel: { ElementId: "inset", LeftPosition: 10 } },
    ],
    DataBindings: [],
  });
  const root = element<Panel>("root");
  // The child starts at 600 and is 120 wide, which reaches beyond the area of 600.
  expect(root.m_width).toBe(720);
  expect(element<Panel>("inset").absoluteWidth).toBe(580);
  host.place(builder.m_formView?.GetId() ?? -1, 0, 0, 1000, 700);
  builder.ResetFlow();
  // With 1000 the area has more room than the 720 needed, so the panel follows it instead of
  // keeping a width.
  expect(root.IsWidthFixed()).toBe(false);
});

test("a form of fixed places is as wide as its own panel says, and no narrower than where it stands", async () => {
  const { builder, element } = await buildForm({
    Controls: {
      Panel: { ElementId: "root", Width: 400, Children: [{ Panel: { ElementId: "inner", Width: 200 } }] },
    },
    DataBindings: [],
  });
  const widths = () => ["root", "inner"].map((id) => element(id).m_width);
  expect(widths()).toEqual([600, 200]);
  // The outer panel takes the larger of the area and its own 400: 300 gives 400, 900 gives 900.
  // The inner one stays at 200.
  for (const [area, width] of [
    [300, 400],
    [900, 900],
  ]) {
    host.place(builder.m_formView?.GetId() ?? -1, 0, 0, area, 700);
    builder.ResetFlow();
    expect(widths()).toEqual([width, 200]);
  }
});

test("a labelled control is higher than its definition says, however often it is built", async () => {
  const { builder, element } = await buildForm({ Controls: [], DataBindings: [] });
  // The same object is built twice. If the 5 added to the height were written back into it, the
  // second control would come out at 74.
  const entry = { LabeledControl: { ElementId: "l", Height: "64" } };
  builder.BuildForm([entry], builder.m_formView as Panel);
  builder.BuildForm([entry], builder.m_formView as Panel);
  // The id is taken the second time, so that control is found as l1.
  expect([element("l").m_height, element("l1").m_height]).toEqual([69, 69]);
});

test("a control has its panel's style, but for what its own says", async () => {
  const style = (Name: string, settings: StyleGroup) => ({ StyleGroup: { Name, ...settings } });
  const { element } = await buildForm({
    StyleGroups: [
      style("Sheet", { BackgroundColor: "#102030", BorderWidth: 1, IsBold: true }),
      style("Line", { BorderWidth: 2, BorderSide: 8, IsBold: false, FontColor: "0xff0000" }),
      style("SubSectionEnd", { BorderColor: "#00ff00" }),
    ],
    Controls: {
      Panel: {
        StyleGroup: "Sheet",
        Children: [
          label("plain", 10),
          label("line", 10, { StyleGroup: "Line" }),
          label("unknown", 10, { StyleGroup: "Nothing" }),
          label("end", 10, { StyleGroup: "SubSectionEnd" }),
        ],
      },
    },
    DataBindings: [],
  });
  const look = (id: string) => {
    const view = element<Label>(id);
    // The shift by 0 makes the packed colour unsigned; one with its top bit set would otherwise
    // compare as negative.
    return [view.m_backgroundColor >>> 0, view.m_borderWidth, view.m_borderWidthMask, view.GetTextWeight()];
  };
  expect(look("plain")).toEqual([0x102030ff, 1, 15, 2]);
  // Line changes the border and the weight but names no background, so that of Sheet stays.
  expect(look("line")).toEqual([0x102030ff, 2, 8, 0]);
  expect(look("unknown")).toEqual(look("plain"));
  expect(element<Label>("line").GetTextColor() >>> 0).toBe(0xff0000ff);
  const end = element<Label>("end");
  // This style turns the control into a line: its border colour fills a height of 1, moved down by
  // the label's 20.
  expect([end.m_backgroundColor >>> 0, end.m_height, end.m_topOffset]).toEqual([0x00ff00ff, 1, 20]);
  // An unknown style is logged once and the panel's style is used; the other controls log nothing.
  expect(host.takeLog()).toEqual(["Control asked for Nothing but it isn't defined"]);
});

// Six digits get ff for full opacity, eight keep their own last two, and a number passes as it is.
// Decimal text is read as the packed value, so 16711935 becomes 0x00ff00ff with nothing added. A
// colour name isn't understood: the text comes back unchanged and toColor gives undefined.
test.each([
  ["#102030", "0x102030ff", 0x102030ff],
  ["#10203040", "0x10203040", 0x10203040],
  ["0x102030", "0x102030ff", 0x102030ff],
  [0x10203040, 0x10203040, 0x10203040],
  ["16711935", "16711935", 0x00ff00ff],
  ["red", "red", undefined],
])("the colour %s", (color, code, packed) => {
  expect(convertHtmlColorCodeToHexadecimal(color)).toBe(code);
  expect(toColor(color)).toBe(packed);
});
