/*
 * Runs whole forms in a started phone app, with taps, keys and finger moves in a real document.
 * The app is started once and shared, while the tests load their own builders and replace the
 * answers of RequestApplicationQuery. The form's requests are answered from a record of three
 * fields, and what it reports as changed is collected for comparison. Layout and focus change some
 * time after an action, so many expectations poll instead of looking once.
 */
import { expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import type { FormBuilder } from "./builder/FormBuilder.ts";
import type { ElementEntry } from "./data/definition.ts";
import type { TextField } from "./elements/TextField.ts";

const app = await startApp({ device: "phone" });
const { MobileVylUiContainerView, MobileVylUiViewGroup } = app.ui;
/**
 * Taken from the global scope, where the started app has put it; the import above gives just the
 * type.
 */
const builderClass = (globalThis as unknown as { FormBuilder: typeof FormBuilder }).FormBuilder;

/**
 * A number, a date and an empty text. The names serve as element ids and as bindings, so one list
 * of fields builds the controls, the bindings and the data.
 */
const record = { Hours: 7, Checked: "2026-12-21", Notes: "" };
const types: Record<string, string> = { Checked: "Date" };
const fields = Object.keys(record);

/** Gives what the form sends from now on. */
async function openForm(place: (index: number) => object) {
  // Filled by the mock below, so a test sees later changes in the same array.
  const sent: unknown[] = [];
  const controls = fields.map(
    (ElementId, i): ElementEntry => ({ TextBox: { ElementId, Height: 40, ...place(i) } }),
  );
  const BoundData = fields.map((name) => ({
    Binding: name,
    ElementId: name,
    Value: record[name as keyof typeof record],
    DataType: types[name],
  }));
  // Keyed by the type of the request; a type that isn't listed is answered with null.
  const answers: Record<string, unknown> = {
    RequestFormDef: {
      Form: {
        Controls: { Panel: { Children: controls } },
        DataBindings: fields.map((name) => ({ DataBinding: { ElementId: name, Binding: name } })),
      },
    },
    InitFormData: { BoundData, FullData: { ...record } },
  };
  // Has to stand before the builder is loaded, since loading it makes the form ask for its
  // definition and data.
  vi.spyOn(MobileVyl.Project, "RequestApplicationQuery").mockImplementation((type, query) => {
    if (type === "DataChanged") sent.push(query?.Value);
    return Promise.Resolve(answers[type] ?? null);
  });
  const container = new MobileVylUiContainerView();
  container.FitInView(app.root);
  const builder = MobileVylUiViewGroup.Load(builderClass, container);
  await app.settle();
  await app.settle();
  const field = (name: string) => builder.m_elementDic[name] as TextField;
  return { sent, builder, field };
}
/**
 * A function, because the focused element changes between the steps.
 */
const focused = () => document.activeElement as HTMLInputElement;

test("the return key leads on, and into a date's calendar; a press beside that takes the day", async () => {
  // With tops at 0, 60 and 120 and heights of 40, y = 20 hits Hours and y = 80 hits Checked.
  const { sent, field } = await openForm((index) => ({ TopPosition: index * 60, Width: 200 }));
  await app.tap({ x: 50, y: 20 });
  // The keyboard stays: the press was the text's.
  expect([focused().value, focused().inputMode]).toEqual(["7", ""]);
  await app.type("{End}5{Enter}");
  await expect.poll(() => focused().type).toBe("date");
  expect(focused().value).toBe("2026-12-21");
  // Lies below the last field, which ends at 160, and so beside the calendar's field.
  await app.tap({ x: 20, y: 600 });
  // Months count from 0 in Date, so 11 is December.
  expect(sent).toEqual(["75", new Date(2026, 11, 21)]);
  await app.tap({ x: 50, y: 80 });
  await app.tap("Clear");
  // Taking the values out with splice empties the list for what follows.
  expect(sent.splice(0)).toEqual(["75", new Date(2026, 11, 21), null]);
  expect(field("Checked").m_popup).toBe(null);
  await app.tap({ x: 50, y: 20 });
  await app.type("{Enter}");
  await expect.poll(() => focused().type).toBe("date");
  // The date hands the focus on to Notes, an empty text field.
  await app.type("{Enter}");
  await expect.poll(() => [focused().type, focused().value]).toEqual(["text", ""]);
});

test("a collection's list leaves room for the form when the phone is turned", async () => {
  const area = new MobileVylUiContainerView();
  area.AlignTopToTop(app.root);
  area.AlignBottomToBottom(app.root);
  area.AlignLeftToLeft(app.root);
  area.SetWidth(700);
  app.root.AddView(area);
  // Gives the same single form to whatever is asked, in place of the answers of the test before.
  vi.spyOn(MobileVyl.Project, "RequestApplicationQuery").mockImplementation(() =>
    Promise.Resolve({ Forms: [{ FormId: "a", RelationshipDisplayName: "A" }] }),
  );
  const builder = MobileVylUiViewGroup.Load(builderClass, area);
  await expect.poll(() => builder.m_formList?.GetWidth()).toBe(250);
  // The builder isn't loaded again: the list has to follow the area from 250 down to 120 by
  // itself.
  area.SetWidth(300);
  await expect.poll(() => builder.m_formList?.GetWidth()).toBe(120);
});

test("a form that is wider than the phone scrolls sideways", async () => {
  // The fields start at 0, 300 and 600, so the last one ends at 880.
  const { builder } = await openForm((index) => ({ LeftPosition: index * 300, Width: 280 }));
  const finger = app.finger();
  await finger.down({ x: 300, y: 300 });
  // The finger goes 250 to the left in steps; the view has to follow by more than 100.
  for (const x of [250, 150, 50]) await finger.move(x, 300);
  await finger.up();
  await expect
    .poll(() => builder.m_formView?.GetViews()[0].GetLeftPositionRelativeToScreen())
    .toBeLessThan(-100);
});

test("the longest question of a survey is seen as a whole", async () => {
  const { builder } = await openForm(() => ({}));
  const place = { ElementId: "survey", Width: 280, Height: 500 };
  // Adds the survey to the form view that is already built.
  builder.BuildForm([{ GenericControl: { KeyType: "Survey", ...place } }], builder.m_formView as never);
  const question = (Name: string) => ({
    Question: { Name },
    SurveyAnswers: [{ Id: 1, Answer: { Name: "Yes" } }],
  });
  // 85 characters three times, far more than one line of 280 holds.
  const long = "Can everybody reach the emergency stop without stepping over pipes, cables or tools? ".repeat(
    3,
  );
  // The short question comes first, so a height taken from it would cut off the long one.
  const SurveyQuestions = [question("Short?"), question(long)];
  builder.m_surveyControl?.SetSurveyAndInstance({ Sections: [{ Name: "Pump", SurveyQuestions }] }, {});
  const text = () =>
    [...document.querySelectorAll<HTMLElement>(".text")].find((e) => e.textContent?.startsWith("Can every"));
  await expect.poll(text).toBeTruthy();
  await app.settle();
  const lines = text()?.querySelector(".lines") as HTMLElement;
  // Lines that are cut off would make the content higher than the box that shows it.
  expect(lines.scrollHeight).toBeLessThanOrEqual(lines.clientHeight);
});
