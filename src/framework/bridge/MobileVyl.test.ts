/*
 * Checks what the service singleton and its managers hand to the host, and what they make of its
 * answers. One replaced host function records requests to the work thread; the other records
 * plugin actions and returns the current answer as text at once, so a test sets the answer before
 * it calls. The singleton serves the whole file: the records are emptied before each test, but
 * handlers added to its bus stay.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { LocationServicesManager } from "./LocationServicesManager.ts";
import { MobileVyl } from "./MobileVyl.ts";
import { plugin, s_mobileVylPluginResponseHandler } from "./pluginActions.ts";

const toWorkThread: Array<{ type: string; data: unknown }> = [];
let actions: Array<{ action: string; parameters: any; callbackId: string | null }>;
let answer: object;

beforeEach(() => {
  toWorkThread.length = 0;
  actions = [];
  answer = { responseType: 0 };
  Object.assign(globalThis, {
    // Keeps the type and the data but not the message id, so that whole entries can be compared.
    __sendMobileVylMessageToWorkThread: (type: string, text: string) =>
      toWorkThread.push({ type, data: JSON.parse(text).__mobilevyl_message_data }),
    executeMobileVylPluginAction: (action: string, text: string, callbackId: string | null) => {
      actions.push({ action, parameters: JSON.parse(text), callbackId });
      return JSON.stringify(answer);
    },
  });
});

test("the typed connections add the keys of their family, over what the caller gave", () => {
  const { Project, Markup, LocalState } = MobileVyl;
  const options = { idFormat: "number", a: 1 };
  const family = "MobileVyl.Message.";
  // Each row holds a call, the message type it must send and the data expected with it; undefined
  // means that the text has no data key.
  const cases: Array<[() => unknown, string, unknown]> = [
    [
      () => Project.RequestViewList(options),
      `${family}ProjectConnection.RequestViewList`,
      { idFormat: "string", a: 1, pathFormat: "uri" },
    ],
    [
      () => Project.RequestApplicationQuery("InitFormData"),
      `${family}ProjectConnection.RequestApplicationQuery`,
      { requestType: "InitFormData", idFormat: "string" },
    ],
    [() => Project.RequestViewThumbnail(), `${family}ProjectConnection.RequestViewThumbnail`, {}],
    [() => Project.OpenMarkup(), `${family}ProjectConnection.OpenMarkup`, undefined],
    [() => Project.ExportFile(), "exportFile", { connectionId: "*" }],
    [
      () => Project.QueryFile({ path: "p" }),
      `${family}JxDbConnection.QueryFile`,
      { path: "p", connectionId: "*", idFormat: "string" },
    ],
    [() => Markup.Close(), `${family}MarkupConnection.CloseMarkup`, undefined],
    [
      () => Markup.RequestRedlineList(),
      `${family}MarkupConnection.RequestRedlineList`,
      { idFormat: "string" },
    ],
    [() => LocalState.GetValue("n", "k"), `${family}LocalState.GetValue`, { namespace: "n", key: "k" }],
    [
      () => LocalState.SaveValue("n", "k", null),
      `${family}LocalState.SaveValue`,
      { namespace: "n", key: "k", value: null },
    ],
    [() => MobileVyl.GetAppInfo(), `${family}GetAppInfo`, { pathFormat: "uri" }],
    [() => MobileVyl.StartTool({ toolId: "t" }), `${family}StartTool`, { toolId: "t" }],
  ];
  for (const [call] of cases) call();
  // Compared by position: a call that sent nothing, or sent twice, would shift the rows after it.
  expect(toWorkThread).toEqual(cases.map(([, type, data]) => ({ type, data })));
  // The family's keys are written into the caller's own object, not into a copy, so "number" is
  // gone after the first call.
  expect(options.idFormat).toBe("string");
});

test("application state settles with the host's value, at once or never", async () => {
  const state = MobileVyl.AbstractUiState;
  answer = { responseType: 1, value: true };
  expect(await state.GetValue("k")).toBe(true);
  await state.SetValue("k");
  // The value left out of SetValue arrives as null; an undefined one would vanish from the JSON
  // text.
  expect(actions.map((call) => call.parameters)).toEqual([
    { requestId: "GetValue", arg: { key: "k" } },
    { requestId: "SetValue", arg: { key: "k", value: null } },
  ]);
  // The sign decides: 1 resolved with the value above, -1 rejects with it, and 2 below leaves the
  // promise open.
  answer = { responseType: -1, value: "why" };
  expect(await state.ToggleValue("k").Catch((reason) => `rejected: ${reason}`)).toBe("rejected: why");

  const settled = vi.fn();
  answer = { responseType: 2 };
  state.GetValue("k").Then(settled, settled);
  // Without this wait the check would pass even for a promise that calls back a moment later.
  await new Promise((resolve) => setTimeout(resolve, 2));
  expect(settled).not.toHaveBeenCalled();

  // An answer that can't be parsed must reject the promise, not throw at the caller. The next test
  // gets the recording function back from the setup.
  Object.assign(globalThis, { executeMobileVylPluginAction: () => "no JSON" });
  expect(await state.GetValue("k").Catch(() => "failed")).toBe("failed");
});

test("localized strings come as the whole answer", async () => {
  answer = { responseType: 1, OK: "Ok" };
  // The responseType stays in the result here, whereas plugin.exec takes it out before it calls
  // back.
  expect(await MobileVyl.GetLocalizedStrings({ nameSpace: "n", names: ["OK"] })).toEqual(answer);
});

test("a plugin call hears its answer at once, or once from a later signal", () => {
  const onSuccess = vi.fn();
  const onError = vi.fn();
  const exec = () => plugin.exec(onSuccess, onError, "MobileVylPlugin", "executeAction", ["a", {}]);
  const signal = (kind: string, data: unknown) =>
    MobileVyl.Messages._OnMessageReceived(`MobileVyl.Plugin.Response${kind}`, JSON.stringify(data));
  // The later signals reach the callbacks of plugin.exec through this handler, so it must be on
  // the bus before they are sent.
  MobileVyl.Messages.AddHandler(s_mobileVylPluginResponseHandler);

  answer = { responseType: 1, x: 1 };
  exec();
  expect(onSuccess.mock.calls).toEqual([[{ x: 1 }]]);
  answer = { responseType: -1, x: 1 };
  exec();
  // One call with no arguments: the x of a failed answer is not passed on.
  expect(onError.mock.calls).toEqual([[]]);

  answer = { responseType: 2 };
  exec();
  // The signals carry the id as a number, so the recorded one is converted first.
  const id = Number(actions.at(-1)?.callbackId);
  signal("Success", { callbackId: id, y: 2 });
  // The first signal used the callback up, so y: 3 is heard by nobody. The two errors after it
  // name no id and are ignored, which leaves onError at its one earlier call.
  signal("Success", { callbackId: id, y: 3 });
  signal("Error", null);
  signal("Error", {});
  expect(onSuccess.mock.calls.slice(1)).toEqual([[{ y: 2 }]]);
  expect(onError).toHaveBeenCalledTimes(1);

  // Under another service name, and without parameters, nothing reaches the host: the count stays
  // at the three calls of exec.
  plugin.exec(onSuccess, onError, "Another", "executeAction", ["a"]);
  expect(actions).toHaveLength(3);
});

test("location requests are plugin actions", () => {
  const heard = vi.fn();
  answer = { responseType: 1, latitude: 1 };
  const location = new LocationServicesManager();
  location.beginTracking({ accuracy: 1 });
  location.getLastPoint(heard);
  // The answer comes at once here too, so a call without a callback has to cope with it.
  location.getServicesEnabled();
  location.endTracking();
  expect(actions.map(({ action, parameters }) => [action, parameters])).toEqual([
    ["beginTracking", { accuracy: 1 }],
    ["getLastPoint", {}],
    ["getServicesEnabled", {}],
    ["endTracking", {}],
  ]);
  expect(heard).toHaveBeenCalledWith({ latitude: 1 });
});
