/*
 * Checks what the form's inputs show and report, against a host that is simulated, without a page.
 * `openForm` gives a form with its record, while `buildForm` is used where no record is needed or
 * the test answers the request for it by hand. Changes go in as typed text, presses or script
 * values, and come out as "DataChanged" requests. Taking calls, requests or log lines also removes
 * them, so each expectation covers just what happened since the last one, and the order of the
 * steps matters.
 */
import { beforeEach, expect, test } from "vitest";
import {
  buildForm,
  openForm,
  resetForms,
  takeRequest,
  takeRequests,
  typeText,
} from "../../../../test/support/formHost.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { ElementEntry } from "../data/definition.ts";
import type { Checkbox } from "./Checkbox.ts";
import type { LabeledControl } from "./LabeledControl.ts";
import type { SelectList } from "./SelectList.ts";
import type { TextField } from "./TextField.ts";

// The expected days depend on it: 23:00 UTC on 21 December is midnight on the 22nd in Berlin, an
// hour ahead in winter.
process.env.TZ = "Europe/Berlin";

beforeEach(resetForms);

const text = (ElementId: string, more = {}): ElementEntry => ({ TextBox: { ElementId, ...more } });
/**
 * Binds each control to the property that has the same name as its id, so a record can be written
 * with the ids as keys.
 */
const bind = (...ids: string[]) => ids.map((id) => ({ DataBinding: { ElementId: id, Binding: id } }));
const sentValues = () => takeRequests().map(({ data }) => data.Value);

test("a date shows the day that it is here, and keeps it when the calendar is only opened", async () => {
  const { element } = await openForm(
    { Controls: [text("d")], DataBindings: bind("d") },
    { d: "2026-12-21T23:00:00.000" },
    { d: "Date" },
  );
  const field = element<TextField>("d");
  expect(field.GetText()).toBe("Tue Dec 22 2026");
  // Nothing was picked yet, so `Date` still holds the record's own text and goes back unaltered,
  // without a "Z".
  field.SubmitChanges();
  expect(sentValues()).toEqual(["2026-12-21T23:00:00.000"]);
  field.DisplayDatePicker();
  host.runDelayed();
  // Day, month and year, with months counted from 0: 11 is December.
  expect(host.take("View_SetCurrentDate")).toEqual([["View_SetCurrentDate", 22, 11, 2026]]);
  field.m_popup?.choose();
  // Choosing reports the start of the day here, which is 23:00 UTC on the day before: the same
  // moment as in the record, now with its "Z".
  expect(sentValues()).toEqual(["2026-12-21T23:00:00.000Z"]);
  expect([field.GetText(), field.m_popup]).toEqual(["Tue Dec 22 2026", null]);

  field.Clear();
  field.OnChange();
  // The sent values are spread in front of the text, so this also proves that there was one
  // report: `Clear` makes none, `OnChange` sends the null.
  expect([...sentValues(), field.GetText()]).toEqual([null, ""]);
  // What a script says is shown and stored alike.
  field._ChangeValue("2027-01-05");
  expect([...sentValues(), field.GetText()]).toEqual(["2027-01-05", "Tue Jan 05 2027"]);
  // A script may enable what was read-only when its date came.
  field.SetReadOnly(true);
  // The gesture stays attached while the field is read-only; `DisplayDatePicker` is what refuses.
  // That is why enabling the field later is enough to make presses work.
  field.OnPressGesture();
  expect(field.m_popup).toBe(null);
  field.SetReadOnly(false);
  field.OnPressGesture();
  expect(field.m_popup).not.toBe(null);
  // Options that come late may have set off the script.
  field.SetReadOnly(true);
  // `SetReadOnly` closes an open calendar, or people could still pick a date in it.
  expect(field.m_popup).toBe(null);
});

test("the return key leads past what can't be filled in, and ends with a text of several lines", async () => {
  const { element } = await buildForm({
    Controls: [
      text("a"),
      text("locked", { IsReadOnly: true }),
      text("hidden"),
      text("notes", { IsSingleLine: "false" }),
      text("z"),
    ],
    DataBindings: [],
  });
  const [a, hidden, notes, z] = ["a", "hidden", "notes", "z"].map((id) => element<TextField>(id));
  // Visibility is looked up when the key is pressed, not when the form is built, so hiding the
  // field now is early enough.
  hidden.Hide();
  // Drops the calls from building and hiding, which would mix with those of the key.
  host.take();
  a.OnReturnKeyPress();
  // From "a" the way goes past "locked" and "hidden" by `m_following` to "notes", the first that
  // can be filled in.
  expect(host.takeByView("View_RequestKeyboardOpen")).toEqual([[notes.GetId(), "View_RequestKeyboardOpen"]]);
  expect(a.DontResetScroll).toBe(true);
  expect(notes.Next).toBe(undefined);
  // Nothing follows "z", so taking the focus changes the key's label, and pressing it below opens
  // no keyboard for another input.
  z.OnFocus();
  // "Done"
  expect(host.take("View_TextInputViewSetReturnKeyType")).toEqual([
    ["View_TextInputViewSetReturnKeyType", 5],
  ]);
  z.OnReturnKeyPress();
  expect(host.take("View_RequestKeyboardOpen")).toEqual([]);
});

test("a refused change has a red border until another one is taken; then the border is what it was", async () => {
  const { element } = await openForm({ Controls: [text("a")], DataBindings: bind("a") }, { a: "1" });
  const field = element<TextField>("a");
  field.SetBorderColor(0x112233ff);
  field.SetBorderWidth(2, 8);
  // Colours are kept as signed 32-bit numbers, in which 0xee0000ff is -301989633; the shift makes
  // them unsigned for comparing.
  const border = () => [field.m_borderColor >>> 0, field.m_borderWidth, field.m_borderWidthMask];
  // Refused twice on purpose: the second time, `SetValid` must not save the red border as the old
  // one, or the field could never get its own back.
  for (const value of ["12", "123"]) {
    typeText(field, value);
    await takeRequest("DataChanged").fail();
    expect(border()).toEqual([0xee0000ff, 1, 15]);
  }
  typeText(field, "1");
  await takeRequest("DataChanged").succeed();
  expect(border()).toEqual([0x112233ff, 2, 8]);
  // What an older one was told says nothing of what shows now.
  for (const value of ["60", "600"]) typeText(field, value);
  // The answers come in the wrong order: "600" is refused first, then "60" is accepted. Only the
  // newest request may decide about the border.
  const [older, newer] = takeRequests();
  await newer.fail();
  await older.succeed();
  expect(border()).toEqual([0xee0000ff, 1, 15]);
});

test("a number is no binding, and only numbered properties are custom attributes", async () => {
  const { element, builder } = await openForm(
    {
      Controls: [
        text("a", { Binding: 12 }),
        text("b", { Binding: "12" }),
        text("c"),
        text("d"),
        { SelectList: { ElementId: "e", ListItems: '["Red","Blue"]' } },
      ],
      DataBindings: [
        { DataBinding: { ElementId: "a", Binding: "A" } },
        { DataBinding: { ElementId: "c", Binding: "customer_name" } },
        { DataBinding: { ElementId: "d", Binding: "custom_3" } },
        { DataBinding: { ElementId: "e", Binding: "custom_3" } },
      ],
    },
    { A: "1", customer_name: "Lund", custom_3: "", adHocCustomAttributesSection: { 3: { value: "Blue" } } },
  );
  const [a, b, c, d] = ["a", "b", "c", "d"].map((id) => element<TextField>(id));
  const list = element<SelectList>("e").m_textInput;
  // "customer_name" starts like a custom attribute but is read from the record itself. "custom_3"
  // takes "Blue" from entry 3 of the section, although the record has an empty text under that
  // name, and both controls bound to it show it.
  expect([a, c, d, list].map((field) => field.GetText())).toEqual(["1", "Lund", "Blue", "Blue"]);
  for (const field of [a, b]) typeText(field, "2");
  // "a" ignores its number and uses the form's binding; "b" has nothing else to go by, so typing
  // into it sends no request.
  expect(takeRequests().map(({ data }) => data.NonFullBinding)).toEqual(["A"]);
  expect(builder.m_fullData.A).toBe("2");
});

// Columns: data type, the record's value, whether the box is ticked, and what a press then
// reports. The report follows the data type: true or false for Boolean, 1 or 0 for Integer.
test.each([
  ["Boolean", "True", true, false],
  ["Boolean", "yes", false, true],
  ["Integer", "1", true, 0],
  ["Integer", 0, false, 1],
])(
  "a box for a %s that is %s is checked: %s; a press reports %s",
  async (dataType, value, isChecked, report) => {
    const { element } = await openForm(
      { Controls: [{ Checkbox: { ElementId: "c" } }], DataBindings: bind("c") },
      { c: value },
      { c: dataType },
    );
    const box = element<Checkbox>("c");
    expect(box.m_isSelected).toBe(isChecked);
    box.OnToggleState();
    expect(sentValues()).toEqual([report]);
    // A script's value is reported as 1 for both data types, and even where the press has just
    // ticked the box, as in the second and fourth rows.
    box._ChangeValue(true);
    expect(sentValues()).toEqual([1]);
  },
);

test("a control in a labelled one has its binding, and is read-only with it; the record may say otherwise", async () => {
  const { element } = await buildForm(
    {
      Controls: [
        {
          LabeledControl: {
            ElementId: "l",
            IsReadOnly: true,
            Label: { Label: { DisplayLabel: "Hours" } },
            Control: text("a"),
          },
        },
      ],
      DataBindings: bind("l"),
    },
    { IsReadOnly: true },
  );
  // The binding names only "l", the outer control, and so does the read-only flag: the field
  // inside gets both from it.
  const field = element<TextField>("a");
  expect(element<LabeledControl>("l").GetControl()).toBe(field);
  expect([field.Binding, field.isReadOnly]).toEqual(["l", true]);
  // The value 0 has to show as "0", not as an empty field, and this `IsReadOnly` outweighs the one
  // in the definition.
  const BoundData = [{ Binding: "l", ElementId: "l", Value: 0, DataType: "Integer", IsReadOnly: false }];
  await takeRequest("InitFormData").succeed({ BoundData, FullData: { l: 0 } });
  expect([field.GetText(), field.isReadOnly]).toEqual(["0", false]);
});

test.each([
  [true, [true, "true", "True", 1, "1"]],
  [false, [false, "false", "False", 0, "0", "", null]],
])("flags come in many ways: read-only is %s", async (isReadOnly, flags) => {
  const { builder } = await buildForm({
    Controls: flags.map((IsReadOnly, index) => text(String(index), { IsReadOnly })),
    DataBindings: [],
  });
  const states = Object.values(builder.m_elementDic).map((field) => (field as TextField).isReadOnly);
  // Mapping over the flags compares the count too, so a control that wasn't built would fail the
  // test.
  expect(states).toEqual(flags.map(() => isReadOnly));
});

test("a text that the host gives back with other line ends is no change", async () => {
  const { element } = await openForm(
    { Controls: [text("a", { IsSingleLine: false })], DataBindings: bind("a") },
    { a: "dry\r\nclean" },
  );
  typeText(element("a"), "dry\nclean");
  // The record has "\r\n" and the typed text "\n"; they count as equal, so nothing is sent. The
  // line end added below is a real change.
  expect(takeRequests()).toEqual([]);
  typeText(element("a"), "dry\nclean\n");
  expect(sentValues()).toEqual(["dry\nclean\n"]);
});

test("kinds that there aren't are left out, and logged", async () => {
  const { builder } = await buildForm({
    Controls: [
      { label: {} },
      { GenericControl: {} },
      { GenericControl: { KeyType: "Button" } },
      { Survey: {} },
      { constructor: {} },
      { Textbox: { ElementId: "t" } },
    ],
    DataBindings: [],
  });
  // "Textbox" is accepted despite its small b, whereas "label" is not: other spellings don't work
  // in general.
  expect(Object.keys(builder.m_elementDic)).toEqual(["t"]);
  // Six messages for five entries, as the `GenericControl` without a `KeyType` gives two.
  // "constructor" is there because every plain object inherits a property of that name, which must
  // not pass for a kind of control.
  expect(host.takeLog()).toEqual([
    "Element type not supported: label",
    "Found GenericControl without a KeyType.",
    "Element type not supported: GenericControl",
    "Element type not supported: GenericControl",
    "Element type not supported: Survey",
    "Element type not supported: constructor",
  ]);
});
