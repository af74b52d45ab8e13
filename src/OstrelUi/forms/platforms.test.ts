/** What forms do on other platforms than the stand-in's, and on a page that only some hosts have. */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { openForm, resetForms, takeRequests } from "../../../test/support/formHost.ts";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext, MobileVylUiViewGroup } from "../../framework/ui.ts";
import { FormBuilder } from "./builder/FormBuilder.ts";
import type { Label } from "./elements/Label.ts";
import type { TextField } from "./elements/TextField.ts";

beforeEach(resetForms);
// The platform spies sit on the prototype that all contexts share, so without this a later test
// would still run as a desktop.
afterEach(() => vi.restoreAllMocks());

const context = MobileVylUiContext.prototype;
/**
 * One binding, in which the control's id is also the name of the record's property.
 */
const bind = (id: string) => [{ DataBinding: { ElementId: id, Binding: id } }];

test("on desktops a date field has the platform's own over it", async () => {
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
  vi.spyOn(context, "IsAndroidPlatform").mockReturnValue(false);
  const record = { d: "2026-12-21" };
  const { element } = await openForm(
    { Controls: { TextBox: { ElementId: "d" } }, DataBindings: bind("d") },
    record,
    {
      d: "Date",
    },
  );
  const field = element<TextField>("d");
  const picker = field.DatePicker;
  // Months count from 0 in `Date`, so 11 is December. The date is midnight in local time, not in
  // UTC.
  expect([field.IsVisible(), picker?.m_date]).toEqual([false, new Date(2026, 11, 21)]);
  takeRequests();
  // Some hosts tell of what the form has set itself.
  picker?._OnDateSelected('{"year":2026,"month":11,"day":21}');
  // The month in the host's answer counts from 0 too: 11 and 21 are the day that the field already
  // has, so nothing may go out.
  expect(takeRequests()).toEqual([]);
  picker?._OnDateSelected('{"year":2027,"month":0,"day":5}');
  // The expected text is made from a local date in the same way, so the test passes in whatever
  // time zone it runs.
  expect(takeRequests().map(({ data }) => data.Value)).toEqual([new Date(2027, 0, 5).toJSON()]);
  // The host refuses it.
  field.SetValid(false);
  field.SetReadOnly(true);
  field._ShowValue("2027-03-04", "Date");
  // `picker` is still the object from the start: what is set on the field has to reach it.
  expect([picker?.m_valid, picker?.isReadOnly, picker?.m_date]).toEqual([false, true, new Date(2027, 2, 4)]);
  field.SetReadOnly(false);
  // As a table's row that shows another record.
  field._ShowValue("2028-02-03", "Date");
  expect(field.DatePicker).toBe(picker);
  field._ShowValue("", "Date");
  // `toBe(null)` fails on undefined, so the field must still have a picker, now without a date,
  // while the one used so far is destroyed.
  expect(field.DatePicker?.m_date).toBe(null);
  expect(picker?.__destroyed).toBe(true);
});

test("on desktops a date keeps its row when a rule hides another control", async () => {
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
  vi.spyOn(context, "IsAndroidPlatform").mockReturnValue(false);
  const Children = ["first", "d", "below", "hidden"].map((ElementId) => ({
    TextBox: { ElementId, Width: 80, Height: 20 },
  }));
  const { builder, element } = await openForm(
    {
      Controls: { Panel: { LayoutType: 1, Width: 100, Height: 300, Children } },
      DataBindings: bind("d"),
    },
    { d: "2026-12-21" },
    { d: "Date" },
  );
  // Spied on only after the form was built, so that the calls of the first layout don't count.
  const below = vi.spyOn(element<TextField>("below"), "AlignTopToBottom");
  builder.ExecuteStyleAction({ ActionType: "Style", Expression: "Hide", TargetControlId: "hidden" });
  // One call, with the date field itself: "below" stays under "d" and isn't moved up to "first",
  // though the platform's picker stands in for the field.
  expect(below.mock.calls.map(([above]) => (above as TextField).id)).toEqual(["d"]);
});

test("a keyboard that covers the field pushes the form up, and lets it back", async () => {
  const { builder, element } = await openForm({
    Controls: { Panel: { Children: { TextBox: { ElementId: "low", TopPosition: 600, Height: 40 } } } },
    DataBindings: [],
  });
  host.answers.getDeviceScreenHeight = () => 800;
  host.answers.getScrollY = () => 20;
  // As in a labelled control, its place on the screen is another one.
  host.answers.getTopPositionNoLayout = () => 10;
  const field = element<TextField>("low");
  const scrolls = () => host.take("View_ScrollScrollViewToVerticalOffset").map(([, offset]) => offset);
  const showKeyboard = () => {
    builder.OnKeyboardShow(400, 300);
    // The scrolls are read only after the delayed calls have run, else an empty list would prove
    // nothing.
    host.runDelayed();
    return scrolls();
  };
  expect(showKeyboard()).toEqual([]);
  expect(host.takeLog()).toEqual(["no selected input"]);
  host.place(field.GetId(), 0, 400, 100, 40);
  field.OnFocus();
  // The field ends at 400 + 40 = 440. A keyboard of 300 on a screen of 800 begins at 500, so
  // nothing is covered.
  expect(showKeyboard()).toEqual([]);
  host.place(field.GetId(), 0, 600, 100, 40);
  // Now the field ends at 640, which is 140 below the keyboard's top at 500. With the 20 that the
  // view had already scrolled, the new offset is 160.
  expect(showKeyboard()).toEqual([160]);
  field.DontResetScroll = true;
  builder.OnKeyboardHide();
  // With the flag set, hiding the keyboard leaves the form where it is. The earlier offset must
  // not be forgotten here, as the next hiding goes back to it.
  expect(scrolls()).toEqual([]);
  field.DontResetScroll = false;
  builder.OnKeyboardHide();
  expect(scrolls()).toEqual([20]);
});

test("on a page of properties, a label says when a value is empty", async () => {
  class PropertiesPage extends MobileVylUiViewGroup {
    override GetName = () => "PropertiesPage";
  }
  const page = MobileVylUiViewGroup.Load(PropertiesPage, new MobileVylUiContainerView());
  const builder = page.PresentViewGroup(FormBuilder, new MobileVylUiContainerView());
  builder.BuildForm(
    [{ LabeledControl: { Label: { Label: {} }, Control: { Label: { ElementId: "value" } } } }],
    builder.m_formView as MobileVylUiContainerView,
  );
  const label = builder.m_elementDic.value as Label;
  builder.SetDataOnElement(label, null);
  // The page's class isn't registered under its name yet, so null shows as an empty text. The same
  // call after the registration gives "Empty", and nothing else has changed in between.
  expect(label.GetText()).toBe("");
  MobileVylUiViewGroup.RegisterViewGroupConstructor(PropertiesPage, "PropertiesPage");
  builder.SetDataOnElement(label, null);
  expect(label.GetText()).toBe("Empty");
  builder.SetDataOnElement(label, "Ductile iron");
  expect(label.GetText()).toBe("Ductile iron");
  // Restoring the mocks doesn't undo a registration, so the test takes back its own.
  MobileVylUiViewGroup.UnregisterViewGroupConstructor("PropertiesPage");
});
