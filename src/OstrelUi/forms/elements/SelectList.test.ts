/*
 * Checks how a select list turns choices, typed text and options that come late into values of the
 * record. Each test builds a form around one list, acts on it as a user, a script or the server
 * would, and compares the text in sight with the requests that the form has sent. Taking requests
 * empties their queue, so an expectation covers just what has happened since the last one. Work
 * that the list puts off, as after typing, runs when a test calls host.runDelayed().
 */
import { beforeEach, expect, test } from "vitest";
import {
  answerData,
  buildForm,
  openForm,
  resetForms,
  settled,
  takePosts,
  takeRequest,
  takeRequests,
  typeText,
} from "../../../../test/support/formHost.ts";
import { signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import type { SelectList } from "./SelectList.ts";

beforeEach(resetForms);

/**
 * ListItems is either the options as JSON or a query that the form has to send. What is in more
 * goes to the list itself and comes last, so it can also replace the defaults. The type S:Base is
 * where "S:Base.P" and the class name "Base" in later tests come from.
 */
const formOf = (ListItems: string, more = {}) => ({
  Controls: [
    {
      Panel: {
        Children: [{ SelectList: { ElementId: "list", Width: 100, Height: 30, ListItems, ...more } }],
      },
    },
  ],
  DataBindings: [{ DataBinding: { ElementId: "list", Binding: "P" } }],
  RelatedObjects: [{ RelatedObject: { Type: "S:Base" } }],
});
/**
 * The options are in the form's description, so they are there from the start. The requests made
 * while opening are dropped, so that changes() begins with none.
 */
async function open(options: unknown[], record = {}, more = {}) {
  const { element, builder } = await openForm(formOf(JSON.stringify(options), more), record);
  takeRequests();
  return { builder, list: element<SelectList>("list") };
}
/**
 * It takes the other requests off the queue too, so a test that needs one of those has to take it
 * first.
 */
const changes = () =>
  takeRequests()
    .filter(({ name }) => name === "DataChanged")
    .map(({ data }) => [data.NonFullBinding, data.Value]);

test("a list shows the record's value and reports what is chosen, as the option has it", async () => {
  const { list, builder } = await open(
    [1, { Value: 2, DisplayLabel: "Two" }, "c", { Value: 2, DisplayLabel: "II" }],
    {
      P: "2",
    },
  );
  // The stored text "2" finds the number 2, and of the two options with that value the later one
  // gives the label.
  expect(list.m_textInput.GetText()).toBe("II");
  expect(changes()).toEqual([]);
  list.SelectOption(1);
  list.SelectOption(2);
  // The first choice is reported as the number 2, the type that the option has, not as the text
  // that the record had.
  expect(changes()).toEqual([
    ["P", 2],
    ["P", "c"],
  ]);
  expect(builder.m_fullData.P).toBe("c");
});

test("a stored value without an option survives when the list is opened, typed into and left", async () => {
  const options = Array.from({ length: 20 }, (_, index) => `Pump ${index}`);
  // No option has the value "gone", so the text is empty from the start. Typing "Pump" and
  // deleting it again must not be taken for clearing the value.
  const { list } = await open(options, { P: "gone" });
  list.OpenOptions();
  list._OnFocus();
  typeText(list.m_textInput, "Pump");
  host.runDelayed();
  typeText(list.m_textInput, "");
  host.runDelayed();
  list._OnBlur();
  expect([changes(), list.m_textInput.GetText()]).toEqual([[], ""]);
});

test("typing takes a choice back once, and a screen can do so too", async () => {
  const options = Array.from({ length: 20 }, (_, index) => `Pump ${index}`);
  const { list } = await open(options, { P: "Pump 7" });
  list._OnFocus();
  // Already "Pump " no longer names Pump 7 and takes the choice back; "Pum" finds nothing left to
  // take back, so null is reported once.
  for (const text of ["Pump ", "Pum"]) {
    typeText(list.m_textInput, text);
    host.runDelayed();
  }
  expect(changes()).toEqual([["P", null]]);
  list._OnBlur();
  expect(list.m_textInput.GetText()).toBe("");
  list.SetSelection("Pump 3");
  // The position -1 stands for no choice and reports null in a list with a single choice.
  list.SelectOption(-1);
  expect([changes(), list.m_textInput.GetText()]).toEqual([
    [
      ["P", "Pump 3"],
      ["P", null],
    ],
    "",
  ]);
});

test("who types a whole label and goes on at once has chosen it; half a label changes nothing", async () => {
  const options = Array.from({ length: 20 }, (_, index) => `Pump ${index}`);
  const { list } = await open(options, { P: "Pump 7" });
  // Here the list is left before the delayed work runs. "pump 3" is a whole label but for its case
  // and is chosen; "pum" is none, so Pump 3 comes back. In the test before, the delayed work ran
  // first and took the choice away.
  for (const text of ["pump 3", "pum"]) {
    list._OnFocus();
    typeText(list.m_textInput, text);
    list._OnBlur();
    host.runDelayed();
  }
  expect([changes(), list.m_textInput.GetText()]).toEqual([[["P", "Pump 3"]], "Pump 3"]);
});

test("a list that is bound to nothing, as a survey's, has its choice until another is made", async () => {
  const { list } = await open(Array.from({ length: 20 }, (_, index) => `Pump ${index}`));
  // Without a binding there is no record to restore the choice from, so the list has to keep it
  // itself: "pum" doesn't clear it, though the same typing clears a bound list.
  list.Binding = null;
  list.SelectOption(7);
  list._OnFocus();
  typeText(list.m_textInput, "pum");
  host.runDelayed();
  list._OnBlur();
  expect(list.m_textInput.GetText()).toBe("Pump 7");
});

test("a script chooses from all options, also while the user has a few in sight", async () => {
  const options = Array.from({ length: 20 }, (_, index) => `Pump ${index}`);
  const { list } = await open(options);
  list._OnFocus();
  // Only labels with a 1 stay in sight, and Pump 2 isn't among them. SetSelection has to search
  // the full list, not the filtered one.
  typeText(list.m_textInput, "1");
  host.runDelayed();
  list.SetSelection("Pump 2");
  expect(changes()).toEqual([["P", "Pump 2"]]);
});

// In a list with several choices SelectOption switches an option on or off. Positions are ordered
// as text, so "10" comes before "2". The text in sight has a blank after the comma, the reported
// value has none, and no choice at all is "" rather than null.
test("several choices are reported together, 10 before 2, and the last one off leaves an empty text", async () => {
  const options = Array.from({ length: 12 }, (_, index) => ({
    Value: `v${index}`,
    DisplayLabel: `Pump ${index}`,
  }));
  const { list } = await open(options, { P: "v2" }, { IsSingleSelect: false });
  list.SelectOption(10);
  expect(list.m_textInput.GetText()).toBe("v10, v2");
  list.SelectOption(10);
  list.SelectOption(2);
  list.OpenOptions();
  expect(changes()).toEqual([
    ["P", "v10,v2"],
    ["P", "v2"],
    ["P", ""],
  ]);
});

test("values that aren't on offer any more stay, behind the others, and names may have commas", async () => {
  const { list } = await open(["Lund, Ada", "Bo", "Cem"], { P: "gone,Bo,old" }, { IsSingleSelect: false });
  expect(list.m_textInput.GetText()).toBe("gone, Bo, old");
  // Position 0 is put on, 1 is taken off and 0 is taken off again. The last step shows that
  // "Lund,Ada" is read back as one option: were it two unknown values, they would stay behind like
  // "gone" and "old".
  for (const position of [0, 1, 0]) list.SelectOption(position);
  expect(changes()).toEqual([
    ["P", "Lund,Ada,Bo,gone,old"],
    ["P", "Lund,Ada,gone,old"],
    ["P", "gone,old"],
  ]);
  // Records may have the blanks, too.
  list.SelectOptions(["Lund, Ada", "Bo"]);
  expect([list.m_selectedOptions, list.m_textInput.GetText()]).toEqual([[0, 1], "Lund, Ada, Bo"]);
});

test("who chooses a name with a comma hasn't chosen those that are a part of it", async () => {
  const options = ["A", "Steel, coated", "Steel", "B", "Wood", "coated", "A, B"];
  const { list } = await open(options, {}, { IsSingleSelect: false });
  // After the first choice the value is "Steel,coated", which could also be read as options 2 and
  // 5. The longer label has to win, so that choosing 5 adds a second "coated" and choosing 1 again
  // takes only its own two parts away.
  for (const position of [1, 4, 5, 1]) list.SelectOption(position);
  expect(changes().map(([, value]) => value)).toEqual([
    "Steel,coated",
    "Steel,coated,Wood",
    "Steel,coated,Wood,coated",
    "Wood,coated",
  ]);
  // Between its neighbours.
  list.SelectOptions(["A", "Steel, coated", "B"]);
  expect(list.m_selectedOptions).toEqual([0, 1, 3]);
});

test("several members have the id of whoever was added last, or of somebody who is left", async () => {
  const members = ["Ada", "Bo"].map((Value, index) => ({ Value, UserId: index + 1 }));
  const { list } = await open(members, {}, { IsSingleSelect: false });
  // Ada and Bo are added, then Bo and Ada taken off. The id follows: 1, then 2 for Bo as the last
  // one added, then 1 for Ada who is left, then null for nobody.
  for (const position of [0, 1, 1, 0]) list.SelectOption(position);
  const ids = changes().filter(([binding]) => binding === "PId");
  expect(ids.map(([, id]) => id)).toEqual([1, 2, 1, null]);
  list.SetListItems([...members, { Value: "Ada", UserId: 3 }]);
  // The second Ada has another id but the same value, so choosing her takes the first one off, and
  // only Bo is left.
  for (const position of [0, 1, 2]) list.SelectOption(position);
  expect(changes().filter(([binding]) => binding === "P")).toEqual([
    ["P", "Ada"],
    ["P", "Ada,Bo"],
    ["P", "Bo"],
  ]);
});

test("a label typed in full is one of several choices when people say so, and isn't taken away", async () => {
  const options = Array.from({ length: 20 }, (_, index) => `Valve ${index + 1}`);
  const { list } = await open(options.slice(0, 19), {}, { IsSingleSelect: false });
  // With 19 options nobody can type into the list, with 20 they can. That is why the tests that
  // type make 20.
  expect(list.m_textInput.m_isEditable).toBe(false);
  list.SetListItems(options);
  list._OnFocus();
  // "valve 2" is a whole label, but also how "valve 20" begins. So typing alone chooses nothing,
  // even after the delayed work, and the list stays open until the return key.
  for (const text of ["valve 2", "valve 20"]) {
    typeText(list.m_textInput, text);
    host.runDelayed();
  }
  expect([changes(), list.m_isOpen]).toEqual([[], true]);
  list.m_textInput.OnReturnKeyPress();
  expect([changes(), list.m_textInput.GetText()]).toEqual([[["P", "Valve 20"]], "Valve 20"]);
  // The same label and the return key once more: a press would switch the option off, but typing
  // it must leave it chosen.
  typeText(list.m_textInput, "valve 20");
  list.m_textInput.OnReturnKeyPress();
  list._OnBlur();
  expect([changes(), list.m_textInput.GetText()]).toEqual([[], "Valve 20"]);
});

test("options that come late show the form's own value and none of another record's, and end the loading", async () => {
  const { element, builder } = await buildForm(formOf("S:Pump[Maker=Q]"));
  const list = element<SelectList>("list");
  expect(list.m_textInput.GetText()).toBe("Loading...");
  const requests = takeRequests();
  // The options are asked for at once, together with the record, although the query needs a value
  // that only the record can give.
  expect(requests.map(({ name }) => name)).toEqual(["InitFormData", "InitSelectOptions"]);
  takePosts();
  await requests[0].succeed({
    BoundData: [{ Binding: "S:Base.P", ElementId: "list", Value: 0 }],
    FullData: { P: 0, Q: "O'Hara" },
  });
  // The query names a property, whose value is known only now.
  const again = takeRequest("InitSelectOptions");
  // Q in the query has become the record's value as quoted text, with the apostrophe doubled.
  expect(again.data.Query).toBe("S:Pump[Maker='O''Hara']");
  const ListItems = [
    { Value: 0, DisplayLabel: "None" },
    { Value: 5, DisplayLabel: "Five" },
  ];
  // The answer to the first query comes too late: it was asked without the value of Q, so its
  // options are ignored and the loading goes on.
  await requests[1].succeed({ ElementId: "list", ListItems: [{ Value: 0, DisplayLabel: "Old" }] });
  expect(list.m_textInput.GetText()).toBe("Loading...");
  takePosts();
  await again.succeed({ ElementId: "list", ListItems });
  // The value 0 counts as a value and finds the label "None". The load is reported as complete
  // only now, and once.
  expect([list.m_textInput.GetText(), takePosts()]).toEqual(["None", [["LoadComplete", "{}"]]]);

  takeRequests();
  builder.SendChangeRequest("Q", 7);
  const third = takeRequest("InitSelectOptions");
  // A number goes into the query without quotes. When this request fails, the options from before
  // stay, and so does the text.
  expect(third.data.Query).toBe("S:Pump[Maker=7]");
  await third.fail();
  expect([list.m_textInput.GetText(), list.ListItems?.length]).toEqual(["None", 2]);
});

test("a list that gets no options says so, and a press asks again, also where nothing can be changed", async () => {
  const { element } = await buildForm(formOf("@userlist", { IsReadOnly: true }));
  const list = element<SelectList>("list");
  const request = takeRequest("InitSelectOptions");
  expect(request.data.Query).toBe("ProjectMembers");
  // Gathered at three moments: while the options are on their way, after the failure, and once
  // they are there. Only after the failure does the list take presses although it is read-only, so
  // that people can ask again.
  const isOut = [list.IsDisablePointerEventsSet()];
  await request.fail();
  isOut.push(list.IsDisablePointerEventsSet());
  expect(list.m_textInput.GetText()).toBe("");
  list.OnPressGesture();
  const members = [{ Value: "Ada", UserId: 12 }];
  await takeRequest("InitSelectOptions").succeed({ ElementId: "list", ListItems: members });
  expect([...isOut, list.IsDisablePointerEventsSet()]).toEqual([true, false, true]);
  // No record has been answered in this test, so changes are still held back and have to be let
  // through before a choice is reported.
  list.UnfreezeChanges();
  list.SelectOption(0);
  expect(changes()).toEqual([
    ["PId", 12],
    ["P", "Ada"],
  ]);
});

test("options that come after the values set off the rules and send nothing, unless a rule has given another value", async () => {
  const telling = [{ ScriptAction: { ActionType: "RunClientAction", Expression: "Changed" } }];
  const ScriptEvents = [{ ScriptEvent: { Event: "Change", Scripts: [{ Script: { Actions: telling } }] } }];
  const { element, builder } = await openForm(formOf("@userlist", { ScriptEvents }), { P: "Ada", PId: 7 });
  const list = element<SelectList>("list");
  takePosts();
  // Two members are called Ada. The stored id 7 belongs to the first, and as value and id both
  // fit, nothing needs to be sent.
  const namesakes = [{ Value: "Ada", UserId: 7 }, { Value: "Ada", UserId: 12 }, "Bo"];
  builder.ReturnSelectOptions({ ElementId: "list", ListItems: namesakes });
  expect([list.m_textInput.GetText(), changes()]).toEqual(["Ada", []]);
  expect(takePosts().map(([type]) => type)).toContain("Changed");
  // Neither value is on offer, so the text stays and nothing is sent. The last one, "Cem", is
  // remembered and chosen when an option for it comes.
  for (const value of ["gone", "Cem"]) list._ChangeValue(value);
  expect([list.m_textInput.GetText(), changes()]).toEqual(["Ada", []]);
  // While changes are frozen the new choice is made but not reported; both the id and the value go
  // out on UnfreezeChanges.
  list.FreezeChanges();
  list.SetListItems([...namesakes, { Value: "Cem", UserId: 3 }]);
  expect(changes()).toEqual([]);
  list.UnfreezeChanges();
  expect([list.m_textInput.GetText(), changes()]).toEqual([
    "Cem",
    [
      ["PId", 3],
      ["P", "Cem"],
    ],
  ]);
  list.SelectOption(-1);
  expect(changes()).toEqual([
    ["PId", null],
    ["P", null],
  ]);
});

test("options that come late change no value by their rules; a choice does, and has them asked for once more", async () => {
  const change = [
    { ScriptAction: { ActionType: "ChangeValue", Expression: "'9'", TargetControlId: "line" } },
  ];
  const ScriptEvents = [{ ScriptEvent: { Event: "Change", Scripts: [{ Script: { Actions: change } }] } }];
  const form = formOf("Parts[Line=Line]", { ScriptEvents });
  form.Controls.push({ TextBox: { ElementId: "line" } } as never);
  form.DataBindings.push({ DataBinding: { ElementId: "line", Binding: "Line" } });
  const { element, builder } = await openForm(form, { P: "Seal", Line: "1" });
  // Takes the query first and then drops whatever else is waiting, so the last part of the result
  // holds just what the options themselves have set off.
  const answer = async () => {
    const request = takeRequest("InitSelectOptions");
    takeRequests();
    await request.succeed({ ElementId: "list", ListItems: ["Seal"] });
    return [request.data.Query, builder.m_fullData.Line, takeRequests()];
  };
  expect(await answer()).toEqual(["Parts[Line=1]", "1", []]);
  // Seal is the value already, yet choosing it runs the rule. Line becomes 9, the query depends on
  // Line, and so the options are asked for anew.
  element<SelectList>("list").SelectOption(0);
  expect(await answer()).toEqual(["Parts[Line=9]", "9", []]);
});

test("a choice that a change elsewhere takes off the list leaves the record, and comes back with its option", async () => {
  const { element, builder } = await buildForm(formOf("Parts[Line=Line]"));
  await answerData({ P: "Seal", Line: "1" });
  const list = element<SelectList>("list");
  const answer = async (ListItems: string[]) => {
    await takeRequest("InitSelectOptions").succeed({ ElementId: "list", ListItems });
    return [list.m_textInput.GetText(), builder.m_fullData.P];
  };
  // A stored value stays, though the form's own options lack it.
  expect(await answer(["Bolt"])).toEqual(["", "Seal"]);
  builder.SendChangeRequest("Line", "2");
  expect(await answer(["Seal", "Cap"])).toEqual(["Seal", "Seal"]);
  builder.SendChangeRequest("Line", "3");
  // Meanwhile the old ones are there.
  list.SelectOption(1);
  expect(await answer(["Bolt"])).toEqual(["", null]);
  builder.SendChangeRequest("Line", "2");
  expect(await answer(["Seal", "Cap"])).toEqual(["Cap", "Cap"]);
  // As a rule does: once it allows that again, people can choose.
  list.SetReadOnly(true);
  builder.SendChangeRequest("Line", "3");
  expect(await answer(["Bolt"])).toEqual(["", null]);
});

test("a list that is only read keeps a choice that isn't on offer any more", async () => {
  // Here the form's own description makes the list read-only, unlike SetReadOnly in the test
  // before, where the choice was taken away. The record therefore keeps Seal.
  const { builder } = await openForm(formOf("Parts[Line=Line]", { IsReadOnly: true }), {
    P: "Seal",
    Line: "1",
  });
  await takeRequest("InitSelectOptions").succeed({ ElementId: "list", ListItems: ["Seal"] });
  builder.SendChangeRequest("Line", "2");
  await takeRequest("InitSelectOptions").succeed({ ElementId: "list", ListItems: ["Bolt"] });
  expect(builder.m_fullData.P).toBe("Seal");
});

test("what comes back with its option leaves alone what was entered since it was chosen", async () => {
  const note = { ActionType: "ChangeValue", Expression: "'Order one'", TargetControlId: "note" };
  const Scripts = [{ Script: { Actions: [{ ScriptAction: note }] } }];
  const form = formOf("Parts[Line=Line]", { ScriptEvents: [{ ScriptEvent: { Event: "Change", Scripts } }] });
  form.Controls.push({ TextBox: { ElementId: "note" } } as never);
  form.DataBindings.push({ DataBinding: { ElementId: "note", Binding: "Note" } });
  const { element, builder } = await openForm(form, { Line: "1" });
  const offer = (...ListItems: string[]) =>
    takeRequest("InitSelectOptions").succeed({ ElementId: "list", ListItems });
  await offer("Seal");
  element<SelectList>("list").SelectOption(0);
  expect(builder.m_fullData).toMatchObject({ P: "Seal", Note: "Order one" });
  // Choosing Seal has written "Order one" by the rule. If its return set off the rule again, this
  // text would be overwritten.
  typeText(element("note"), "Order two");
  takeRequests();
  builder.SendChangeRequest("Line", "12");
  await offer("Bolt");
  builder.SendChangeRequest("Line", "1");
  await offer("Seal");
  expect(builder.m_fullData).toMatchObject({ P: "Seal", Note: "Order two" });
});

// "open" leaves the request unanswered; null and {} answer it without any options. In each case
// the signal has to bring them and end the loading.
test.each([["open"], [null], [{}]])("options may come by a signal, where the reply is %j", async (reply) => {
  const { element } = await buildForm(formOf("Parts"));
  const [data, options] = takeRequests();
  await data.succeed({ BoundData: [{ ElementId: "list", Binding: "P", Value: "Seal" }], FullData: {} });
  if (reply !== "open") await options.succeed(reply);
  takePosts();
  await signal("ReturnSelectOptions", { ElementId: "list", ListItems: ["Seal"] });
  const list = element<SelectList>("list");
  expect([list.m_textInput.GetText(), takePosts()]).toEqual(["Seal", [["LoadComplete", "{}"]]]);
  // Runs what may have been put off, to show that no retry is left and that the end of the loading
  // isn't told twice.
  host.runDelayed();
  await settled();
  expect([list.m_retry, takePosts()]).toEqual([null, []]);
});

test("options that come while people are looking for one leave the list open, and what was typed", async () => {
  const options = Array.from({ length: 20 }, (_, index) => `Pump ${index}`);
  const { list } = await open(options, { P: "Pump 7" });
  list.OpenOptions();
  list._OnFocus();
  // Nothing has been typed yet, so "Pump 7" is the choice and not a filter, and new options leave
  // it in place.
  list.SetListItems([...options, "Valve"]);
  expect([list.m_isOpen, list.m_textInput.GetText()]).toEqual([true, "Pump 7"]);
  typeText(list.m_textInput, "v");
  host.runDelayed();
  // The filter "v" is applied to the new options as well: of the 22 only the two valves are in
  // sight.
  list.SetListItems([...options, "Valve 1", "Valve 2"]);
  expect([list.m_isOpen, list.m_textInput.GetText(), list.m_optionCount]).toEqual([true, "v", 2]);
});

test("a schema's values are asked for by class and property", async () => {
  await buildForm(formOf("@values"));
  // The class is the related object's type without "S:", and the property is the list's binding.
  // The request has its own name, apart from that of the queries.
  expect(takeRequest("InitSchemaSelectOptions").data).toMatchObject({
    ClassName: "Base",
    PropertyName: "P",
    ElementId: "list",
  });
});

test("a list without a record's values reports nothing while it is frozen", async () => {
  const { element } = await buildForm(formOf('["Y","N"]'));
  // The record hasn't come yet, so "Y" is shown to nobody but the list: it isn't sent, and the
  // record's "N" replaces it.
  element<SelectList>("list").SetSelection("Y");
  await answerData({ P: "N" });
  expect([changes(), element<SelectList>("list").m_textInput.GetText()]).toEqual([[], "N"]);
});
