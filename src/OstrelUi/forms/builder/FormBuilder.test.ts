/*
 * Runs a form builder against a simulated host and checks what passes between them. buildForm()
 * loads a definition; the requests and posts this causes pile up until a test takes them with
 * takeRequest(), takeRequests() or takePosts(). The test then lets a request succeed or fail, or
 * sends a signal, and looks at the record, the elements and the next messages. Taking empties the
 * pile, so the order of the takes matters, and an empty list proves that nothing was sent since
 * the last one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import {
  answerData,
  buildForm,
  resetForms,
  settled,
  takePosts,
  takeRequest,
  takeRequests,
  typeText,
} from "../../../../test/support/formHost.ts";
import { signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiDialog } from "../../../framework/ui.ts";
import type { TextField } from "../elements/TextField.ts";

beforeEach(resetForms);

/**
 * Wraps a binding the way a definition lists it: the element's id and the field of the record it
 * shows.
 */
const bound = (ElementId: string, Binding: string) => ({ DataBinding: { ElementId, Binding } });
/**
 * The smallest form with a record, shared by most tests. The type of its related object comes back
 * as the prefix in "S:Pump.Serial".
 */
const form = {
  Controls: [{ Panel: { Children: [{ TextBox: { ElementId: "serial", Width: 100, Height: 40 } }] } }],
  DataBindings: [bound("serial", "Serial")],
  RelatedObjects: [{ RelatedObject: { Type: "S:Pump" } }],
};

test("a form shows its record, and each change goes to the host and into the record", async () => {
  const { builder, element } = await buildForm(form);
  // The form is already reported complete once before its values are there, and a second time
  // after they have come.
  expect(takePosts()).toEqual([["LoadComplete", "{}"]]);
  await answerData({ Serial: "12" });
  expect(takePosts()).toEqual([["LoadComplete", "{}"]]);
  const serial = element<TextField>("serial");
  expect(serial.GetText()).toBe("12");
  // Typing the value that is already there is no change and must send nothing.
  typeText(serial, "12");
  expect(takeRequests()).toEqual([]);
  typeText(serial, "123");
  const request = takeRequest("DataChanged");
  expect(request.data).toMatchObject({
    Binding: "S:Pump.Serial",
    NonFullBinding: "Serial",
    Value: "123",
    RelatedData: { __base__: "S:Pump" },
  });
  // The record has the new value before the host has answered.
  expect(builder.m_fullData).toEqual({ Serial: "123" });
  // A refused change marks the field as invalid; the next one that succeeds makes it valid again.
  await request.fail();
  expect(serial.m_valid).toBe(false);
  typeText(serial, "12");
  await takeRequest("DataChanged").succeed();
  expect(serial.m_valid).toBe(true);
});

test("controls ask for their values themselves when the form names no bindings", async () => {
  const { builder } = await buildForm({ Controls: { TextBox: { Binding: "P", ElementId: "p" } } });
  expect(takePosts()).toEqual([]);
  expect(takeRequest("InitFormData").data.requests).toEqual([{ Binding: "P", ElementId: "p" }]);
  expect(builder.m_usesFormLevelBindings).toBe(false);
  // What a table's rows have asked for since is not the next form's.
  builder.SubmitRequest({ Binding: "R.P", ElementId: "cell" });
  // The second form has no bindings at all. If the waiting request of "cell" were carried over, it
  // would show up here as a request.
  builder.ReturnFormDef({ Form: { Controls: { TextBox: { ElementId: "free" } } } });
  expect(takeRequests()).toEqual([]);
});

const loadComplete = ["LoadComplete", "{}"];

test("what comes after the values makes the form complete once more, whether it has come or failed", async () => {
  const images = ["one", "two", "three"].map((FileId) => ({ Image: { ElementId: FileId, FileId } }));
  await buildForm({ ...form, Controls: [...form.Controls, ...images] });
  // Four requests are out: the values and three images. The third image's request is left unnamed
  // because it is never answered.
  const [data, one, two] = takeRequests();
  takePosts();
  await one.succeed({ ElementId: "one", FilePath: "/one.png" });
  // An image that comes before the values reports nothing by itself.
  expect(takePosts()).toEqual([]);
  await data.succeed({ BoundData: [], FullData: {} });
  expect(takePosts()).toEqual([loadComplete]);
  await two.fail();
  // Image three is still missing, so the failure of two doesn't complete the form yet.
  expect(takePosts()).toEqual([]);
  // The question stays open.
  await signal("DisplayImage", { ElementId: "three", FilePath: "/three.png" });
  expect(takePosts()).toEqual([loadComplete]);
});

test("a form without a record can be used at once, and runs its scripts", async () => {
  const action = { ActionType: "RunClientAction", Expression: "Loaded" };
  const ScriptEvents = [
    {
      ScriptEvent: { Event: "Load" as const, Scripts: [{ Script: { Actions: [{ ScriptAction: action }] } }] },
    },
  ];
  const { element } = await buildForm({
    Controls: { Panel: { ScriptEvents, Children: { TextBox: { ElementId: "free" } } } },
  });
  expect(takeRequests()).toEqual([]);
  // The load script runs before the form is reported complete. No answer of the host is needed for
  // either.
  expect(takePosts()).toEqual([["Loaded", "{}"], loadComplete]);
  expect(element<TextField>("free").m_changesFrozen).toBe(false);
});

test("nobody can enter anything before the values are there; who gets none can ask again", async () => {
  const { builder } = await buildForm(form);
  expect(builder.m_cover?.IsVisible()).toBe(true);
  takePosts();
  // The dialog is replaced by a spy. Its second argument is the handler of the buttons, which the
  // test calls to press "OK"; what it returns is the function that closes the dialog.
  const ask = vi.spyOn(MobileVylUiDialog, "CustomDialog").mockReturnValue(() => {});
  await takeRequest("InitFormData").fail();
  expect(takePosts()).toEqual([loadComplete]);
  expect(builder.m_cover?.IsVisible()).toBe(true);
  // Of several answers the first one counts. The question whether to try again goes when the form comes all the same.
  const close = vi.fn();
  // Only questions asked from here on can be closed through this spy; the first one is already
  // open.
  ask.mockReturnValue(close);
  // Presses "OK" in the latest question, takes the request that this sends, and lets the delay run
  // out without an answer, which brings up the next question.
  const wait = async () => {
    ask.mock.lastCall?.[1]?.("OK");
    const request = takeRequest("InitFormData");
    await settled();
    host.runDelayed();
    await settled();
    return request;
  };
  const late = await wait();
  await wait();
  // One question after the failure and one after each of the two waits make three. None was closed
  // by the builder, as the first two were answered by a press.
  expect([ask.mock.calls.length, close.mock.calls.length]).toEqual([3, 0]);
  // The answer belongs to the older of the two open requests, yet it fills the form and closes the
  // third question.
  await late.succeed({ BoundData: [], FullData: { Serial: "12" } });
  expect(close).toHaveBeenCalledOnce();
  expect(builder.m_cover?.IsVisible()).toBe(false);
  expect(builder.m_fullData).toEqual({ Serial: "12" });
  // The spy sits on a class that other tests use too.
  ask.mockRestore();
});

test("a builder that has gone hears nothing, and leaves nothing in its container", async () => {
  const handlers = MobileVyl.Messages.m_specificMessageHandlerFunctions;
  // Handlers are kept as lists by message, so the lists are flattened to count the handlers
  // themselves.
  const count = () => [...handlers.values()].flat().length;
  const before = count();
  const { builder, container } = await buildForm(form);
  // Two more definitions arrive while the first form still waits, so requests of replaced forms
  // are open as well when the builder goes.
  await signal("FormDefResponse", { Form: form });
  await signal("FormDefResponse", { Form: form });
  const late = takeRequests();
  builder.Unload();
  expect(count()).toBe(before);
  expect(container.GetViews()).toEqual([]);
  // Answers that come after Unload() must run through without a word in the log.
  for (const request of late) await request.succeed({ BoundData: [], FullData: {} });
  expect(host.takeLog()).toEqual([]);
});

test("missing bindings are told at once, unless the screen bears them", async () => {
  const missing = {
    BoundData: ["A", "B"].map((Binding) => ({ Binding, ElementId: "", DataType: "None" })),
    FullData: {},
  };
  const log = "Cannot load form. The following bindings are missing or incorrect in FormDefinition: A,B";
  await buildForm(form);
  await takeRequest("InitFormData").succeed(missing);
  // Both bindings are told in one line, not one line for each.
  expect(host.takeLog()).toEqual([log]);
  const { builder } = await buildForm(form);
  // Set after the form is built but before the values come, so it is enough that the setting is
  // there when the answer is read.
  builder.m_configureArgs = { generalArgs: { ignoreMissingBindings: true } };
  await takeRequest("InitFormData").succeed(missing);
  expect(host.takeLog()).toEqual([]);
});

test("who has read that bindings are missing is led on, but not from where he has gone himself", async () => {
  // The null among the bindings must not keep the rest from being read.
  const missing = { BoundData: [{ Binding: "A", ElementId: "", DataType: "None" }, null], FullData: {} };
  const tell = vi.spyOn(MobileVylUiDialog, "CustomDialog").mockReturnValue(() => {});
  const left: string[] = [];
  for (const name of ["stays", "goes"]) {
    const { builder } = await buildForm(form);
    builder.OnRefused = () => left.push(name);
    await takeRequest("InitFormData").succeed(missing);
    // Unloading comes before the press on "OK", so the dialog outlives its builder, and OnRefused
    // must then stay silent.
    if (name === "goes") builder.Unload();
    tell.mock.lastCall?.[1]?.("OK");
  }
  expect(left).toEqual(["stays"]);
  host.takeLog();
  tell.mockRestore();
});

test("what can't be read of a definition costs the form nothing else", async () => {
  // The first three yield no element. The last one does, although its script event can't be read.
  const odd = [null, {}, { TextBox: null }, { TextBox: { ElementId: "odd", ScriptEvents: [null] } }];
  const { builder } = await buildForm({
    Controls: [...odd, { SelectList: { ElementId: "parts", ListItems: "S:Part" } }],
    StyleGroups: [null, {}],
    DataBindings: [null, { DataBinding: { ElementId: "odd" } }, bound("parts", "Part")],
  } as never);
  expect(Object.keys(builder.m_elementDic)).toEqual(["odd", "parts"]);
  // The values are asked for first, then the options of the list. The last value asked for is that
  // of "parts", which shows that the broken bindings before it did no harm.
  const [values, options] = takeRequests();
  expect(values.data.requests.at(-1)).toEqual({ Binding: "Part", ElementId: "parts" });
  expect(options.data.Query).toBe("S:Part");
  host.takeLog();
});

/**
 * The plugin's first reply carries this as its responseType; the point itself follows later as a
 * signal.
 */
const answeredLater = 2;
const gps = { GpsBindingType: "latLong", GpsFirstBinding: "Lat", GpsSecondBinding: "Long" };
// Each row gives the form's position keys, the record as loaded, what is entered before the point
// comes, and the changes expected. One value entered is enough to keep the whole point out, so
// that halves of two positions never mix.
test.each([
  ["missing", gps, { Lat: null, Long: null }, null, ["Lat 52.5", "Long 13.4"]],
  [
    "missing, as one text",
    { ...gps, GpsBindingType: "storeAsString" },
    { Lat: null },
    null,
    ["Lat <52.5, 13.4>"],
  ],
  ["there", gps, { Lat: 1, Long: 2 }, null, []],
  ["entered before the point comes", gps, { Lat: null, Long: null }, { Lat: 3, Long: 4 }, []],
  ["entered by half", gps, { Lat: null, Long: null }, { Long: 4 }, []],
])("a position that is %s", async (_state, keys, record, entered, sent) => {
  let callbackId: unknown;
  // Keeps the id under which the builder waits for the point, since the signal below has to name
  // the same one.
  host.answers.executeMobileVylPluginAction = (action, _text, id) => {
    if (action === "getLastPoint") callbackId = id;
    return JSON.stringify({ responseType: answeredLater });
  };
  const { builder } = await buildForm({ ...form, ...keys });
  // The record is copied, so that changes to it can't reach the table above.
  await takeRequest("InitFormData").succeed({ BoundData: [], FullData: { ...record } });
  // Written straight into the record and not typed, so every request taken at the end comes from
  // the position alone.
  if (entered) Object.assign(builder.m_fullData, entered);
  await signal("MobileVyl.Plugin.ResponseSuccess", { callbackId, latitude: 52.5, longitude: 13.4 });
  expect(takeRequests().map(({ data }) => `${data.NonFullBinding} ${data.Value}`)).toEqual(sent);
});
