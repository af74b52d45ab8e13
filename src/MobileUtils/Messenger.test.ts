/*
 * Tests the messenger against a faked host. Outgoing requests are collected in `requests` and
 * dialogs in `dialogs`; a test plays the host by calling `receive` and the user by calling `pick`.
 * The message bus and the button texts are shared by all messengers, so they are reset before each
 * test. Dialogs open a little later than the call that causes them, which is why tests await
 * `settled` before looking.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { mobilevyl } from "../framework/bridge/nameSpace.ts";
import { _Messenger } from "./Messenger.ts";
import type { ErrorRecord } from "./records.ts";

interface Dialog {
  title?: string;
  message?: string;
  buttons: { key: string; text: string }[];
  pick(key: string): void;
}

let messenger: _Messenger;
let requests: { type: string; Id: string; Data: unknown }[];
let dialogs: Dialog[];
let buttonTexts: object;

/**
 * Copied before any test runs, because showing an error replaces the static texts with the host's.
 */
const english = { ..._Messenger.L10N };

beforeEach(() => {
  requests = [];
  dialogs = [];
  buttonTexts = { responseType: 1, BUTTON_OK: "Gut", BUTTON_Details: "Mehr" };
  Object.assign(globalThis, {
    // Unwraps the envelope, so that tests can compare `Id` and `Data` directly.
    __sendMobileVylMessageToWorkThread: (type: string, text: string) =>
      requests.push({ type, ...JSON.parse(text).__mobilevyl_message_data }),
    // Reads `buttonTexts` at the time of the call, so a test can change the host's answer midway.
    executeMobileVylPluginAction: () => JSON.stringify(buttonTexts),
  });
  Object.assign(mobilevyl.ui, {
    MobileVylUiDialog: {
      // Keeps the callback instead of calling it: a dialog stays open until the test picks a
      // button.
      CustomDialog: (options: string, pick: Dialog["pick"]) => dialogs.push({ ...JSON.parse(options), pick }),
    },
  });
  // Earlier messengers still listen for global errors on the shared bus and would show them as
  // well. This must come before the new messenger, whose constructor adds its own listener.
  MobileVyl.Messages.m_specificMessageHandlerFunctions.clear();
  _Messenger.L10N = english;
  messenger = new _Messenger();
});

const receive = (type: string, data?: unknown) =>
  MobileVyl.Messages._OnMessageReceived(type, JSON.stringify(data));

/**
 * Waits for a timer, by which time the promise callbacks that open dialogs have run.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

const error = (Message: string, more?: Partial<ErrorRecord>): ErrorRecord => ({
  MessageTitle: "Title",
  Message,
  ...more,
});

test("replies find their requests", async () => {
  const first = messenger.SendMessage("MU.A");
  // Both a missing and a null payload are sent as `{}`.
  const second = messenger.SendMessage("MU.A", null);
  const third = messenger.SendMessage("MU.B", { x: 1 });
  expect(requests).toEqual([
    { type: "MU.A", Id: "1", Data: {} },
    { type: "MU.A", Id: "2", Data: {} },
    { type: "MU.B", Id: "3", Data: { x: 1 } },
  ]);

  const waiting = vi.fn();
  first.Then(waiting);
  // The second request is answered first, so the order of sending can't be what matches them.
  receive("MU.A", { Id: "2", Data: "second" });
  // None of these may settle the first request: two aren't objects, a null id counts as 0 while
  // ids start at 1, and 3 belongs to the request named `MU.B`.
  for (const stray of [undefined, 7, { Id: null, Data: "stray" }, { Id: 3, Data: "stray" }]) {
    receive("MU.A", stray);
  }
  expect(await second).toBe("second");
  expect(waiting).not.toHaveBeenCalled();

  // The id was sent as "1" but matches as a number too. `Data` is looked for by key, so a null
  // value still wins over the error beside it.
  receive("MU.A", { Id: 1, Data: null, Error: error("ignored") });
  // The first reply has removed the listener, so this one changes nothing.
  receive("MU.A", { Id: 1, Data: "too late" });
  expect(await first).toBeNull();
  // An empty id is treated like a missing one.
  receive("MU.B", { Id: "", Error: error("no") });
  expect(await third.Catch((reason) => reason)).toEqual(error("no"));
});

test("a reply without an id answers every waiting request of its name", async () => {
  const both = [messenger.SendMessage("MU.A"), messenger.SendMessage("MU.A")];
  receive("MU.A", { Data: 5 });
  expect(await Promise.all(both)).toEqual([5, 5]);
});

test("callbacks run before the promise settles; a reply with neither key only completes", async () => {
  const order: unknown[] = [];
  const send = () =>
    messenger
      .SendMessage(
        "MU.A",
        {},
        (data) => order.push(["success", data]),
        (reason) => order.push(["error", reason.Message]),
        null,
        () => order.push("completed"),
      )
      .Then(
        () => order.push("fulfilled"),
        () => order.push("rejected"),
      );
  // The last reply has neither key: the request is over, but its promise stays open.
  for (const reply of [{ Data: 1 }, { Error: error("no") }, {}]) {
    send();
    receive("MU.A", reply);
    await settled();
  }
  // `flat` removes one level only, so the pairs with their data or message stay together.
  expect(order).toEqual(
    [
      ["completed", ["success", 1], "fulfilled"],
      ["completed", ["error", "no"], "rejected"],
      ["completed"],
    ].flat(),
  );
  // The errors had an `onError`, so no dialog may appear.
  expect(dialogs).toEqual([]);
});

test("after a handler was detached its replies only complete", async () => {
  const called = vi.fn();
  const completed = vi.fn();
  const handler = { IsAttached: () => false };
  messenger.SendMessage("MU.A", {}, called, null, handler, completed).Then(called, called);
  // This reply uses up the request, and the next finds no listener. Completion is therefore
  // counted once.
  receive("MU.A", { Error: error("no") });
  receive("MU.A", { Data: 1 });
  await settled();
  expect(completed).toHaveBeenCalledOnce();
  expect(called).not.toHaveBeenCalled();
  expect(dialogs).toEqual([]);
});

test("errors are shown one at a time, repeats and cancelled ones not at all", async () => {
  const shown = async () => {
    await settled();
    return dialogs.map((dialog) => dialog.message);
  };
  const ok = () => dialogs.at(-1)?.pick("OK");

  messenger.SendMessage("MU.A");
  receive("MU.A", { Error: error("A") });
  // "A" is dropped because it reads like the error on screen; `Internal` isn't among the compared
  // texts. Both "B"s are queued, since new errors are compared with the current one and not with
  // those waiting.
  for (const message of ["B", "A", "C", "B"])
    messenger.DefaultErrorHandler(error(message, { Internal: true }));
  messenger.DefaultErrorHandler(error("D", { WasCanceled: true }));
  receive("MU.GlobalError", { Error: error("E") });
  // Signals without an error, or without any data, are ignored.
  receive("MU.GlobalError", {});
  receive("MU.GlobalError");
  expect(await shown()).toEqual(["A"]);
  for (const expected of ["B", "C", "B", "E"]) {
    ok();
    expect((await shown()).at(-1)).toBe(expected);
  }
  ok();
  // Five dialogs in all: A, B, C, B and E. The last dismissal opens no other.
  expect(await shown()).toHaveLength(5);
  expect(messenger.IsErrorBeingShown()).toBe(false);

  messenger.SetUIErrorsEnabled(false);
  messenger.DefaultErrorHandler(error("F"));
  expect(await shown()).toHaveLength(5);
});

test("an error with a description offers details, and stays current while they are read", async () => {
  messenger.DefaultErrorHandler(error("A", { Description: "why", DescriptionTitle: "Details of A" }));
  // An empty description counts as none, so this error gets a single button.
  messenger.DefaultErrorHandler(error("B", { Description: "" }));
  await settled();
  expect(dialogs[0]).toMatchObject({
    title: "Title",
    message: "A",
    buttons: [
      { key: "OK", text: "Gut", isCancel: true },
      { key: "DETAILS", text: "Mehr" },
    ],
  });
  dialogs[0].pick("DETAILS");
  await settled();
  expect(dialogs[1]).toMatchObject({ title: "Details of A", message: "why" });
  // "B" is still waiting: opening the details has not cleared "A".
  expect(dialogs).toHaveLength(2);
  dialogs[1].pick("OK");
  await settled();
  expect(dialogs[2]).toMatchObject({ message: "B", buttons: [{ key: "OK", text: "Gut" }] });
});

test("errors appear in English when the host has no button texts, whatever it answers", async () => {
  for (const responseType of [-1, 0, 1, 2]) {
    // An empty text is no translation, so the English one stays.
    buttonTexts = { responseType, BUTTON_OK: "" };
    messenger.DefaultErrorHandler(error(`A${responseType}`));
    await settled();
    expect(dialogs.at(-1)).toMatchObject({
      message: `A${responseType}`,
      buttons: [{ key: "OK", text: "OK" }],
    });
    // Without this the next round's error would be queued instead of shown.
    dialogs.at(-1)?.pick("OK");
  }
});

test("a request that can't be written as text fails and is logged", async () => {
  const logged = vi.fn();
  Object.assign(globalThis, { __loge: logged });
  const payload: Record<string, unknown> = {};
  // An object that contains itself makes `JSON.stringify` throw, so the request never leaves.
  payload.itself = payload;
  const failed = vi.fn();
  messenger.SendMessage("MU.A", payload).Catch(failed);
  await settled();
  expect(failed).toHaveBeenCalledOnce();
  // Exactly one line is logged, and it names the request. The first argument is left open.
  expect(logged.mock.calls).toEqual([[expect.anything(), expect.stringMatching(/^MU\.A could not be sent/)]]);
});
