/*
 * Drives a form in a page with real key presses and taps, then compares what is open and what the
 * builder's `m_fullData` holds. One app serves all the tests, while the form and its record are
 * built anew before each, so no test depends on the choices of another. A change goes from the
 * control to the builder and on to the mocked `RequestApplicationQuery`, which answers
 * "DataChanged" and leaves other queries pending. Page and host work takes time, so steps are
 * followed by a pause, a settle or a poll before the next one relies on them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { kit } from "../../../../host/workbench/ui.ts";
import { startApp } from "../../../../test/support/app.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { ElementEntry } from "../data/definition.ts";
import type { DataStructureContainer } from "./DataStructureContainer.ts";
import type { SelectList } from "./SelectList.ts";

const app = await startApp();
let builder: FormBuilder;

/** This host takes each change, and has no form of its own to show. */
vi.spyOn(MobileVyl.Project, "RequestApplicationQuery").mockImplementation(
  (name) => new Promise((resolve) => name === "DataChanged" && resolve({})),
);

/**
 * Gives a control's place with defaults; `more` comes last, so it can override them, as the table
 * does with a height of 200.
 */
const place = (ElementId: string, TopPosition: number, more = {}) => ({
  ElementId,
  TopPosition,
  LeftPosition: 10,
  Width: 300,
  Height: 36,
  ...more,
});
const valves = Array.from({ length: 30 }, (_, number) => `Valve ${number}`);
/**
 * The imported `Promise` takes the built-in one's name here, hence `globalThis`.
 */
const pause = (time = 100) => new globalThis.Promise((resolve) => setTimeout(resolve, time));

/** A text, a list, one of several choices, a table, a long list and a check box. */
beforeEach(async () => {
  // Has to come before the new container is added, or the previous test's form would still be in
  // the page and its texts and inputs could be found first.
  await app.unload();
  const container = new app.ui.MobileVylUiContainerView();
  app.root.AddView(container);
  builder = app.ui.MobileVylUiViewGroup.Load(kit().FormBuilder, container);
  const Columns = [{ TextBox: place("part", 0) }];
  const children: ElementEntry[] = [
    { TextBox: place("text", 10) },
    { SelectList: place("one", 60, { ListItems: '["Good","Worn","Broken"]' }) },
    { SelectList: place("some", 110, { ListItems: '["A","B","C"]', IsSingleSelect: false }) },
    {
      DataStructureContainer: place("table", 160, {
        Height: 200,
        AllowsEditing: true,
        AllowsRowDeletion: true,
        Body: { DataStructureGroup: { ItemTemplate: { ItemTemplate: { Columns } } } },
      }),
    },
    { SelectList: place("valve", 370, { ListItems: JSON.stringify(valves) }) },
    { Checkbox: place("open", 420, { DisplayLabel: "Open" }) },
  ];
  // From element id to property of the record. "open" isn't among them, so the form gives the
  // check box no binding.
  const bindings = { text: "Text", one: "One", some: "Some", table: "Rows", part: "Part", valve: "Valve" };
  builder.ReturnFormDef({
    Form: {
      Controls: [{ Panel: { Children: children } }],
      DataBindings: Object.entries(bindings).map(([ElementId, Binding]) => ({
        DataBinding: { ElementId, Binding },
      })),
    },
  });
  // Only the table has values to begin with: the other properties are absent until a test makes a
  // choice.
  const FullData = { Rows: ["Seal", "Shaft", "Wheel"].map((Part) => ({ Part })) };
  builder.ReturnFormData({
    FullData,
    BoundData: [{ Binding: "Rows", ElementId: "table", Value: FullData.Rows }],
  });
  // A press counts once people can have seen what it is about.
  await pause(400);
});

test("the return key leads into a list, and keys choose and go on from there", async () => {
  const one = builder.m_elementDic.one as SelectList;
  (document.querySelector("input") as HTMLInputElement).focus();
  // Enter leaves the text for the list and opens it. The first arrow then reaches "Good", the
  // second "Worn", and the last Enter takes that and closes the options.
  for (const keys of ["x{Enter}", "{ArrowDown}{ArrowDown}", "{Enter}"]) {
    await app.type(keys);
    await pause();
  }
  expect([one.m_isOpen, builder.m_fullData.One]).toEqual([false, "Worn"]);
  // The focus is still on the closed list, so one more Enter opens it again.
  await app.type("{Enter}");
  await pause();
  expect(one.m_isOpen).toBe(true);
});

test("options open at their list when the return key leads far down to it, and when it is opened by other keys", async () => {
  // Stands 1000 below the list, so that the form goes on well past it.
  const rest = { TextBox: place("rest", 2500) };
  const far = { SelectList: place("far", 1500, { ListItems: '["Good","Worn"]' }) };
  builder.ReturnFormDef({
    Form: { Controls: [{ Panel: { Children: [{ TextBox: place("first", 10) }, far, rest] } }] },
  });
  const list = builder.m_elementDic.far as SelectList;
  list.SetPlatformTargetId("far");
  list.GetOptionsContainer().SetPlatformTargetId("options");
  await app.settle();
  (document.querySelector("input") as HTMLInputElement).focus();
  // Enter comes from the text above. `CloseOptions` at the end of each round leaves the focus on
  // the list, so the space and the arrow are pressed there.
  for (const key of ["{Enter}", " ", "{ArrowDown}"]) {
    await app.type(key);
    await expect.poll(() => list.m_isOpen).toBe(true);
    // Keys that can scroll a page: the options still have to be at their field afterwards.
    await app.type("{PageDown}{Home}");
    await pause();
    const [field, options] = [app.frame("far"), app.frame("options")];
    expect(field.top).toBeGreaterThan(0);
    // Options may open on either side of the field, overlapping it by 2 below or by 1 above. For a
    // field at 200 that is 36 high, and options that are 80 high, the top is 234 or 121.
    expect([field.top + field.height - 2, field.top - options.height + 1]).toContain(options.top);
    list.CloseOptions();
    await app.settle();
  }
});

test("a list of several choices stays open while fingers make them", async () => {
  const some = builder.m_elementDic.some as SelectList;
  some.SetPlatformTargetId("some");
  await app.settle();
  await app.tap("some");
  await pause();
  for (const choice of ["C", "A"]) {
    await app.tap(choice);
    await pause();
  }
  // C was tapped first, yet the value is "A,C": it follows the order of the list, not that of the
  // choices.
  expect([some.m_isOpen, builder.m_fullData.Some]).toEqual([true, "A,C"]);
});

test("keys make several choices, one after another", async () => {
  const some = builder.m_elementDic.some as SelectList;
  some.m_textInput.SetFocus();
  await app.settle();
  // Enter opens the list, one arrow reaches A and Enter ticks it; two more arrows pass B to C. Had
  // the first choice closed the options or lost the place in them, the later keys would end
  // elsewhere.
  for (const keys of ["{Enter}", "{ArrowDown}", "{Enter}", "{ArrowDown}{ArrowDown}", "{Enter}"]) {
    await app.type(keys);
    await pause();
  }
  expect([some.m_isOpen, builder.m_fullData.Some]).toEqual([true, "A,C"]);
});

test("fingers choose rows and delete them, and write into those that are left", async () => {
  const table = builder.m_elementDic.table as DataStructureContainer;
  await app.tap("Edit");
  const row = table.m_body.GetItemView(1);
  row?.SetPlatformTargetId("second row");
  await app.settle();
  await app.tap("second row");
  await app.tap("Delete");
  expect(builder.m_fullData.Rows).toEqual([{ Part: "Seal" }, { Part: "Wheel" }]);
  // With Shaft gone, index 1 is the Wheel row, so the view is asked for again and gets a name of
  // its own to be tapped by.
  table.m_body.GetItemView(1)?.SetPlatformTargetId("last row");
  await app.settle();
  await app.tap("last row");
  // End puts the caret behind "Wheel", wherever the tap had set it, so that the letter is
  // appended.
  await app.type("{End}s");
  expect(builder.m_fullData.Rows).toEqual([{ Part: "Seal" }, { Part: "Wheels" }]);
});

test("keys choose rows, which go by what they show, and don't reach what is in them", async () => {
  await app.tap("Edit");
  // A function, since the row is looked up again for every poll and may not be there at first.
  const row = () => document.querySelector<HTMLElement>("[role=button][aria-label=Shaft]");
  await expect.poll(row).toBeTruthy();
  // One input for each of the three rows: while rows are being chosen, none of them can take the
  // focus.
  expect(document.querySelectorAll("[inert] input")).toHaveLength(3);
  row()?.focus();
  await app.type(" ");
  await expect.poll(() => row()?.ariaPressed).toBe("true");
  await app.tap("Delete");
  expect(builder.m_fullData.Rows).toEqual([{ Part: "Seal" }, { Part: "Wheel" }]);
});

test("keys in a long list begin a new search, whatever was chosen", async () => {
  const valve = builder.m_elementDic.valve as SelectList;
  // A choice made beforehand: if typing added to its text, the search would be for "Valve 7valve
  // 29" and find nothing. The lower-case letters show that case doesn't matter.
  valve.SetSelection("Valve 7");
  valve.Focus();
  await pause();
  await app.type("valve 29");
  await expect.poll(() => builder.m_fullData.Valve).toBe("Valve 29");
});

test("a check box says whether it is ticked", async () => {
  // Of the form's controls, the check box alone is expected to match here. It starts unticked, so
  // the first tap gives "true".
  const box = () => document.querySelector("[role=button][aria-pressed]");
  for (const isTicked of ["true", "false"]) {
    await app.tap("Open");
    await expect.poll(() => box()?.ariaPressed).toBe(isTicked);
  }
});
