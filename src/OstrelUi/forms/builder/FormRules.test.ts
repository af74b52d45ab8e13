/*
 * Drives whole forms through a simulated host to pin down what scripted rules do to values,
 * styles, read-only state and layout. Small helpers write the nested definitions, a form is opened
 * with a record, and text is typed as a user would, which sets off the Change rules. Results are
 * read from the elements, from the builder's data and from what the host recorded. Those records
 * are shared between steps and are consumed when taken, so the order of taking and typing matters.
 */
import { beforeEach, expect, test } from "vitest";
import {
  answerData,
  buildForm,
  openForm,
  resetForms,
  settled,
  takePosts,
  takeRequests,
  typeText,
} from "../../../../test/support/formHost.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { ElementEntry, ScriptAction, ScriptEventName } from "../data/definition.ts";
import type { Button } from "../elements/Button.ts";
import type { DataStructureContainer } from "../elements/DataStructureContainer.ts";
import type { ItemTemplate } from "../elements/ItemTemplate.ts";
import type { Label } from "../elements/Label.ts";
import type { Panel } from "../elements/Panel.ts";
import type { TextField } from "../elements/TextField.ts";
import { FormBuilder } from "./FormBuilder.ts";

beforeEach(resetForms);

/**
 * The condition is split at single spaces into property, operator and value, so "a = '1'" gives a,
 * = and '1'. A value with a space in it would lose its end. With null the list of conditions is
 * empty and the actions run on every such event.
 */
const rule = (
  condition: string | null,
  ...actions: [type: string, expression: string, target?: string][]
) => {
  const [Property, Operator, Value] = condition?.split(" ") ?? [];
  return {
    Script: {
      Conditions: condition ? [{ ScriptCondition: { Property, Operator, Value } }] : [],
      Actions: actions.map(([ActionType, Expression, TargetControlId]): { ScriptAction: ScriptAction } => ({
        ScriptAction: { ActionType, Expression, TargetControlId },
      })),
    },
  };
};
/**
 * The result is spread into a control's definition. Spreading two of them would keep just the
 * later ScriptEvents, so a control with two events has to join the arrays itself.
 */
const on = (Event: ScriptEventName, ...Scripts: ReturnType<typeof rule>[]) => ({
  ScriptEvents: [{ ScriptEvent: { Event, Scripts } }],
});
/**
 * The id doubles as the binding, so a record's key, a rule's operand and a control's name are one
 * and the same word in these tests.
 */
const field = (ElementId: string, events = {}) => ({
  TextBox: { ElementId, Binding: ElementId, Width: 100, Height: 30, ...events },
});
/**
 * Each child needs an ElementId, since the bindings are made from it. The related objects let
 * rules name a second record as R beside the form's own.
 */
async function open(children: ElementEntry[], record: Record<string, unknown> = {}, panel = {}) {
  const ids = children.map((child) => Object.values(child)[0] as { ElementId: string });
  const opened = await openForm(
    {
      Controls: [{ Panel: { Children: children, ...panel } }],
      DataBindings: ids.map(({ ElementId }) => ({ DataBinding: { ElementId, Binding: ElementId } })),
      RelatedObjects: [
        { RelatedObject: { Type: "S:Base" } },
        { RelatedObject: { Type: "S:Row", Alias: "R" } },
      ],
    },
    record,
  );
  // Opening a form makes requests of its own. They are dropped here so that a test sees just what
  // its own steps cause.
  takeRequests();
  takePosts();
  return opened;
}
/**
 * Takes the requests as it reads them, so a second call gives just what came after the first.
 */
const changes = () => takeRequests().map(({ data }) => [data.NonFullBinding, data.Value]);

test("a highlight goes when no rule of the event asks for it any more, also on what had no colour", async () => {
  // The constant is a readonly tuple, which is why each rule gets a copy by spreading: the
  // helper's parameter wants a mutable one.
  const red = ["Style", "BackgroundColor=0xFF0000FF", "label"] as const;
  const { element } = await open([
    field("a", on("Change", rule("a = '1'", [...red]), rule("a = '2'", [...red]))),
    { Label: { ElementId: "label" } },
  ]);
  // "1" and "2" meet different rules that ask for the same colour, so it must survive the change
  // from one to the other. "3" meets neither, and the label falls back to 0. The unsigned shift
  // keeps a colour with its top bit set from comparing as a negative number.
  const colors: number[] = [];
  for (const text of ["1", "2", "3", "1", "3"]) {
    typeText(element("a"), text);
    colors.push(element("label").GetBackgroundColor() >>> 0);
  }
  expect(colors).toEqual([0xff0000ff, 0xff0000ff, 0, 0xff0000ff, 0]);
});

test("rules enable and disable, and the latest of them counts", async () => {
  const { element } = await open([
    field(
      "a",
      on("Change", rule(null, ["Style", "Disable", "b"]), rule("a = 'on'", ["Style", "Enable", "b"])),
    ),
    field("b"),
  ]);
  const b = element<TextField>("b");
  const states: boolean[] = [];
  // "off" meets just the rule without a condition, which disables. "on" meets both, and the later
  // one enables. The state is read after delayed calls have run and promises have settled, as it
  // need not be there at once.
  for (const text of ["off", "on"]) {
    typeText(element("a"), text);
    host.runDelayed();
    await settled();
    states.push(b.isReadOnly);
  }
  expect(states).toEqual([true, false]);
});

test("values and results of sums are shown, reported and there for the next rule", async () => {
  const { element, builder } = await open([
    field(
      "a",
      on(
        "Change",
        rule(null, ["Math", "Sum(a,b)", "c"]),
        rule("c = '3.5'", ["ChangeValue", "c", "d"], ["ChangeValue", "'12:30'", "b"]),
      ),
    ),
    field("b"),
    field("c"),
    field("d"),
  ]);
  typeText(element("b"), "2.5");
  // The sum 1 + 2.5 puts 3.5 into c, and the second rule's condition already reads that. An
  // operand without quotes names a field, so d gets c's value, while '12:30' in quotes is plain
  // text despite its colon. Field b has no rule, so its new value doesn't start another sum.
  typeText(element("a"), "1");
  expect(changes()).toEqual([
    ["b", "2.5"],
    ["a", "1"],
    ["c", "3.5"],
    ["d", "3.5"],
    ["b", "12:30"],
  ]);
  expect(builder.m_fullData).toMatchObject({ d: "3.5" });
  expect(element<TextField>("d").GetText()).toBe("3.5");
});

test("a form that is only read stays as it is, whatever its rules do", async () => {
  const { element, builder } = await buildForm(
    {
      Controls: {
        Panel: {
          Children: [
            field("a", on("Blur", rule(null, ["ChangeValue", "'left'", "a"]))),
            { Label: { ElementId: "caption" } },
          ],
          ...on(
            "Load",
            rule(
              null,
              ["ChangeValue", "'new'", "a"],
              ["Style", "Enable", "a"],
              ["ChangeValue", "a", "caption"],
            ),
          ),
        },
      },
      DataBindings: [{ DataBinding: { ElementId: "a", Binding: "a" } }],
    },
    { IsReadOnly: true },
  );
  await answerData({ a: "signed" });
  // By keys.
  element<TextField>("a")._OnFocus();
  // The focus methods are called directly, as moving by keys would. The Blur rule then tries to
  // write 'left', but the value stays and no change is reported. The caption may still be filled,
  // as it only displays the value.
  element<TextField>("a")._OnBlur();
  expect([builder.m_fullData.a, element<TextField>("a").isReadOnly, changes()]).toEqual(["signed", true, []]);
  expect(element<Label>("caption").GetText()).toBe("signed");
});

test("a button asks something of the screen, with its row when it has one", async () => {
  const { element } = await open([
    { Button: { ElementId: "go", ...on("Click", rule(null, ["RunClientAction", "App.Message.Go"])) } },
  ]);
  const button = element<Button>("go");
  button.OnButtonClicked();
  // Without a position the message carries an empty object; with one, the position is added to the
  // data.
  button.DataStructureGroupPosition = 3;
  button.OnButtonClicked();
  expect(takePosts()).toEqual([
    ["App.Message.Go", "{}"],
    ["App.Message.Go", '{"position":3}'],
  ]);
});

test("conditions read related records", async () => {
  const seven = rule("R.P = '7'", ["ChangeValue", "'yes'", "b"]);
  // On the right stands the form's own one.
  const same = rule("R.P = P", ["ChangeValue", "'same'", "b"]);
  // R.P is 7 and the form's P is 8, so the first rule writes 'yes' and the second doesn't match.
  // If the right side were read from R too, 7 would equal 7 and b would end as 'same'.
  const { element } = await open([field("a", on("Change", seven, same)), field("b")], { R: { P: 7 }, P: 8 });
  typeText(element("a"), "x");
  expect(element<TextField>("b").GetText()).toBe("yes");
});

test("rules know what was entered by its property, also where controls name it with its class", async () => {
  const seen = rule("P = '1'", ["ChangeValue", "'yes'", "b"]);
  const { element } = await buildForm({
    Controls: [
      { TextBox: { ElementId: "a", Binding: "S:Base.P", ...on("Change", seen) } },
      { TextBox: { ElementId: "b" } },
    ],
  });
  await answerData({ P: "0" });
  // The loaded record holds "0", so the rule matches only if the typed "1" is found under P
  // although the control is bound as S:Base.P.
  typeText(element("a"), "1");
  expect(element<TextField>("b").GetText()).toBe("yes");
});

test("panels that show and hide each other end, and later events run", async () => {
  const { element } = await open([
    field("a", on("Change", rule(null, ["Style", "Hide", "p"]), rule(null, ["ChangeValue", "a", "b"]))),
    field("b"),
    {
      Panel: {
        ElementId: "p",
        ScriptEvents: [
          ...on("Unload", rule(null, ["Style", "Show", "p"])).ScriptEvents,
          ...on("Load", rule(null, ["Style", "Hide", "p"])).ScriptEvents,
        ],
      },
    },
  ]);
  // Hiding p runs its Unload rule, which shows it, which runs its Load rule, which hides it again.
  // The chain has to be cut off and logged instead of running forever.
  typeText(element("a"), "1");
  expect(host.takeLog().join()).toContain("without end");
  host.takeLog();
  element("p").Hide();
  typeText(element("a"), "2");
  expect(host.takeLog().join()).toContain("without end");
});

test("the rules of a table's row are about that row, until it shows another record", async () => {
  const marked = rule(
    "R.P = '1'",
    ["Style", "BackgroundColor=0xFF0000FF", "q"],
    ["Style", "Disable", "p"],
    ["ChangeValue", "'seen'", "q"],
  );
  const Columns = [
    { TextBox: { ElementId: "p", Binding: "R.P", ...on("Change", marked) } },
    { TextBox: { ElementId: "q", Binding: "R.Q" } },
  ];
  const Body = { DataStructureGroup: { ItemTemplate: { ItemTemplate: { Columns } } } };
  const rows = [{ P: "a" }, { P: "b" }, { P: "c" }];
  const { builder, element } = await open(
    [{ DataStructureContainer: { ElementId: "R", Width: 300, Height: 200, Body } }],
    { R: rows },
  );
  const list = element<DataStructureContainer>("R").m_body;
  const cells = rows.map((_, position) => {
    // One view can be given another position later, as a table does when it reuses its rows. The
    // row's first view isn't a column, so the cells start at the second.
    const row = list.CreateItemView();
    const show = (at: number) => list.ConfigureItemView(row, at, 0, false);
    show(position);
    const [p, q] = (row as ItemTemplate).GetViews().slice(1) as TextField[];
    return { p, q, show };
  });
  const looks = () => cells.map(({ p, q }) => [q.GetText(), q.GetBackgroundColor() >>> 0, p.isReadOnly]);
  const plain = ["", 0xffffffff, false];
  typeText(cells[1].p, "1");
  host.runDelayed();
  await settled();
  expect(looks()).toEqual([plain, ["seen", 0xff0000ff, true], plain]);
  expect(builder.m_fullData.R).toMatchObject([{ Q: "" }, { P: "1", Q: "seen" }, { Q: "" }]);
  // The second view now shows the third record, whose P is "c". Text, colour and the disabled
  // state that the rule left on the view must all go.
  cells[1].show(2);
  expect(looks()[1]).toEqual(plain);
});

test("what a rule has hidden in a table's row has its place again when the row shows another record", async () => {
  const hiding = on("Change", rule(null, ["Style", "Hide", "q"]));
  const Children = [{ TextBox: { ElementId: "p", Binding: "R.P", ...hiding } }, field("q"), field("r")];
  // Panel and fields are both 100 wide, so each field takes a row of its own. Hiding q brings r
  // from two rows below p to one, and the next record restores the two. Differences are compared
  // because the builder's row counter runs on across panels.
  const Columns = [{ Panel: { ElementId: "flow", LayoutType: 1, Width: 100, Height: 90, Children } }];
  const Body = { DataStructureGroup: { ItemTemplate: { ItemTemplate: { Columns } } } };
  const { element } = await open(
    [{ DataStructureContainer: { ElementId: "R", Width: 300, Height: 200, Body } }],
    { R: [{ P: "a" }, { P: "b" }] },
  );
  const list = element<DataStructureContainer>("R").m_body;
  const row = list.CreateItemView() as ItemTemplate;
  list.ConfigureItemView(row, 0, 0, false);
  const [p, , r] = (row.GetViews()[1] as Panel).GetViews() as TextField[];
  typeText(p, "1");
  expect(r.rowNumber - p.rowNumber).toBe(1);
  list.ConfigureItemView(row, 1, 0, false);
  expect(r.rowNumber - p.rowNumber).toBe(2);
});

test("a rule that can't be read costs the event's others nothing", async () => {
  // The condition lacks its property, operator and value, and the script has no actions. It stands
  // first, so the rule after it runs only if the failure is contained.
  const broken = { Script: { Conditions: [{ ScriptCondition: {} }] } } as never;
  const { element } = await open([
    field("a", on("Change", broken, rule(null, ["ChangeValue", "'yes'", "b"]))),
    field("b"),
  ]);
  typeText(element("a"), "x");
  expect(element<TextField>("b").GetText()).toBe("yes");
  host.takeLog();
});

test("scripts reach the equality of rules", () => {
  // Numbers and their text count as equal, but null and an empty string don't.
  expect([FormBuilder.CheckEqual(2, "2"), FormBuilder.CheckEqual(null, "")]).toEqual([true, false]);
});
