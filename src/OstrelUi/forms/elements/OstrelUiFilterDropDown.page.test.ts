/*
 * Drives the filter drop-down in a running app by keys and taps, and checks which places it
 * reports, which options are left and whether its list is open. Each test starts with `show`,
 * which replaces the shared drop-down and empties the shared reports. The `type` helper outlasts
 * the typing delay, while `app.type` is for tests in which the time before the search matters.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../../test/support/app.ts";
import { OstrelUiFilterDropDown } from "./OstrelUiFilterDropDown.ts";

const app = await startApp();
let dropDown: OstrelUiFilterDropDown;
let reported: number[];

async function show(...labels: string[]) {
  await app.unload();
  dropDown = new OstrelUiFilterDropDown();
  dropDown.SetPlatformTargetId("box");
  dropDown.m_textInput.SetPlatformTargetId("field");
  dropDown.GetOptionsContainer().SetPlatformTargetId("frame");
  dropDown.Configure({ borderWidth: 1, highlightedBorderWidth: 3 });
  dropDown.SetWidth(200);
  dropDown.SetLeftInset(20);
  dropDown.SetTopInset(100);
  dropDown.options = labels.map((DisplayLabel) => ({ DisplayLabel }));
  dropDown.ResetFilter();
  dropDown.OnFilterOptionSelected = (index) => {
    reported.push(index);
    // Plays the client, which writes the chosen label. At -1 the typed text has to stay.
    if (index >= 0) dropDown.SetOptionText(labels[index]);
  };
  app.root.AddView(dropDown);
  // A search without focus is dropped, so typing would do nothing.
  dropDown.m_textInput.SetFocus();
  await app.settle();
  reported = [];
}
async function pause() {
  // Longer than the 250 milliseconds from the last key to the search.
  await new Promise((resolve) => setTimeout(resolve, 300));
  await app.settle();
}
/** And waits for the list to follow. */
async function type(keys: string) {
  await app.type(keys);
  await pause();
}
const shown = () => dropDown.filteredOptions.map((option) => option.DisplayLabel);

// Each row has the options, the keys, the labels left, the reports and whether the list is open.
// "abc" fits both ABC and ABCD but equals only the first, so 0 is reported and the list stays
// open.
test.each([
  ["narrows the list", ["Abc", "xab", "Cd"], "ab", ["Abc", "xab"], [-1], true],
  ["chooses a label and leaves longer ones to choose", ["ABC", "ABCD"], "abc", ["ABC", "ABCD"], [0], true],
  ["chooses the one that is left", ["ABC", "xyz"], "abc", ["ABC"], [0], false],
  ["leaves the choice between equal labels", ["abc", "ABC"], "ABC", ["abc", "ABC"], [-1], true],
  ["closes the list when nothing fits", ["abc"], "x", [], [-1], false],
])("typing %s", async (_what, labels, keys, left, reports, isOpen) => {
  await show(...labels);
  await type(keys);
  expect([shown(), reported, dropDown.m_isOpen]).toEqual([left, reports, isOpen]);
  // The wide border marks an empty choice, and only after something was typed.
  expect(dropDown.m_borderWidth).toBe(reports[0] === -1 ? 3 : 1);
});

test("a choice in a narrowed list is the option's place in the whole one, and stays chosen when that opens", async () => {
  await show("Concrete", "Steel", "Timber", "Steel plate");
  await type("ste");
  await app.tap("Steel plate");
  // "ste" equals no label, hence the -1. It leaves Steel and Steel plate, so the tap is on place 1
  // of the narrowed list, which is place 3 of the whole one.
  expect([reported, dropDown.m_textInput.GetText()]).toEqual([[-1, 3], "Steel plate"]);
  dropDown.OpenOptions();
  expect([dropDown.m_selectedOptionIndex, shown().length, reported]).toEqual([3, 4, [-1, 3]]);
});

test("whoever changes or deletes the label of his choice has none, whatever the filter was before", async () => {
  await show("Concrete", "Steel");
  dropDown.OpenOptions();
  await app.tap("Steel");
  reported = [];
  dropDown.m_textInput.SetFocus();
  // Opening had emptied the filter, and the deleted text equals it. Only the comparison with the
  // chosen label makes the search run.
  await type("{End}{Backspace}{Backspace}{Backspace}{Backspace}{Backspace}");
  expect([reported, shown()]).toEqual([[-1], ["Concrete", "Steel"]]);
});

test("an open list is as high as it has options, up to its limit", async () => {
  await show(...Array.from({ length: 10 }, (_, index) => `Pump ${index}`), "Valve 1", "Valve 2", "Valve 3");
  dropDown.SetMaxVisibleOptions(4);
  await type("p");
  // Ten pumps fit, but the limit is four rows of 30. Below, three valves make 90.
  expect(app.frame("frame").height).toBe(120);
  await type("{Backspace}v");
  expect(app.frame("frame").height).toBe(90);
});

test("the return key applies what is typed at once, and a field that is left applies nothing", async () => {
  await show("Abc", "Abd");
  await app.type("Abc{Enter}");
  expect(reported).toEqual([0]);
  // The delayed search still comes, but finds the same filter and an unchanged label, and reports
  // nothing.
  await pause();
  expect(reported).toEqual([0]);
  await app.type("{Backspace}");
  // The search is still waiting here, and finds the field without focus when it runs.
  dropDown._OnBlur();
  await pause();
  expect(reported).toEqual([0]);
});

test("a host's report of a text that the program wrote isn't typing", async () => {
  await show("Abc", "Abd");
  dropDown.SetOptionText("Abd");
  dropDown.m_textInput._OnChange();
  await pause();
  expect(reported).toEqual([]);
});
