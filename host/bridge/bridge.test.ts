/*
 * Checks the host's side of the bridge: how calls are queued, how host functions, plugin actions
 * and requests are answered, and how state, assets and stored values are kept. Whatever the host
 * sends to the layer ends in `received`, through a stubbed global function that is set up anew
 * before each test. The queue works in later tasks, so a test waits for `idle` before it looks at
 * what was sent. Actions, classes, state and faults belong to their modules and outlast a test,
 * which is why tests that set faults clear them again.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { appState } from "./appState.ts";
import { defineHostClass, findHostClass, findHostFunction, HostObject } from "./classes.ts";
import { faults } from "./faults.ts";
import { defineAssets, executeScript, isFile, isFolder, listFolder, readAsset } from "./files.ts";
import { createRequestReceiver, delay, receivePost } from "./messages.ts";
import {
  answeredLater,
  answerPluginAction,
  definePluginAction,
  executePluginAction,
} from "./pluginActions.ts";
import { queue } from "./queue.ts";
import { createStore } from "./store.ts";
import "./strings.ts";

/** What the layer got, as [type, parsed text]. */
let received: Array<[string, any]>;

beforeEach(() => {
  received = [];
  // A message without text stays `undefined` instead of being parsed, which is how the post "Bare"
  // is told from one with content.
  vi.stubGlobal("__onMobileVylMessageReceived", (type: string, text?: string) =>
    received.push([type, text && JSON.parse(text)]),
  );
});

const idle = () => vi.waitUntil(() => !queue.busy);

test("calls run in order, one task each, and one that fails ends alone", async () => {
  const error = vi.spyOn(console, "error").mockImplementation(() => {});
  const log: string[] = [];
  queue.add("first", () => {
    log.push("first");
    // "second" is in the queue by the time this runs, so "third" comes after it. The promise's
    // handler still runs before "second", because each call has a task of its own.
    queue.add("third", () => log.push("third"));
    // Entered while a call is running, this waits for its turn like the others and does not
    // interrupt.
    queue.enter("from inside", () => log.push("from inside"));
    Promise.resolve().then(() => log.push("handler of the first"));
  });
  queue.add("second", () => {
    log.push("second");
    throw new Error("secret");
  });
  await idle();
  expect(log).toEqual(["first", "handler of the first", "second", "third", "from inside"]);
  expect(error.mock.lastCall?.join()).toContain("second failed: Error");
  // The log names the call and the kind of error, but leaves out the message, which may hold a
  // user's data.
  expect(error.mock.lastCall?.join()).not.toContain("secret");
});

test("an instance function is found on the object it runs on, a static one on its class", () => {
  class View extends HostObject {
    /**
     * A field and not a method: it exists on the object alone, so a search on the class or its
     * prototype would not find it.
     */
    SetSize = (...values: number[]) => values;
  }
  defineHostClass("com.host.View", { create: () => new View() });
  // Defined with dots and found with slashes: both spellings mean the same class.
  const hostClass = findHostClass("com/host/View");
  const view = findHostFunction(hostClass, "create", true).Call();
  // For an instance function the first argument is the object; the rest, here six, are passed on.
  // A static function such as `create` gets no object.
  expect(findHostFunction(hostClass, "SetSize", false).Call(view, 3, 4, 5, 6, 7, 8)).toEqual([
    ...[3, 4, 5, 6, 7, 8],
  ]);

  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const unknown = findHostFunction(findHostClass("no/Such"), "Fly", false);
  expect(unknown.Call(view)).toBeUndefined();
  // The second call of the same missing function stays silent, so a call made in every frame does
  // not flood the console.
  unknown.Call(view);
  expect(warn).toHaveBeenCalledOnce();

  // What was found before the class existed works once it is defined, so the function is looked up
  // at the call. The count of 2 is one warning for "Fly" and one for "come".
  const late = findHostFunction(findHostClass("com/host/Late"), "come", true);
  expect([late.Call(), warn.mock.calls.length]).toEqual([undefined, 2]);
  defineHostClass("com.host.Late", { come: (name: string) => `${name} is here` });
  expect(late.Call("It")).toBe("It is here");
});

test("plugin actions answer at once, later or with a failure, and never throw", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "warn").mockImplementation(() => {});
  definePluginAction("double", ({ n }) => ({ n: n * 2 }));
  definePluginAction("done", () => {});
  definePluginAction("later", (_parameters, id) => {
    // Answers even before the action has returned. The layer still hears it afterwards, as a
    // message from the queue, with the id of the call as `callbackId`.
    answerPluginAction(id as string, { point: 1 });
    return answeredLater;
  });
  const run = (name: string, text = "{}") => JSON.parse(executePluginAction(name, text, "7"));
  // The reply's type tells the outcome: 1 with data, 0 without, 2 when the answer follows, -1 for
  // a failure. Text that is no JSON and an unknown action fail the same way, without throwing.
  expect(run("double", '{"n":4}')).toEqual({ responseType: 1, n: 8 });
  expect(run("done")).toEqual({ responseType: 0 });
  expect(run("later")).toEqual({ responseType: 2 });
  expect(run("double", "no json")).toEqual({ responseType: -1 });
  expect(run("unknown")).toEqual({ responseType: -1 });
  faults.fail.add("double");
  // `fail` goes by the action's name, `unanswered` here by the key in its parameters. The second
  // "later" gives 0 and sends nothing, so `received` ends up with the first answer alone.
  faults.unanswered.add("Pump 7");
  expect(run("double", '{"n":4}')).toEqual({ responseType: -1 });
  expect(run("later", '{"arg":{"key":"Pump 7"}}')).toEqual({ responseType: 0 });
  faults.fail.clear();
  faults.unanswered.clear();
  await idle();
  expect(received).toEqual([["MobileVyl.Plugin.ResponseSuccess", { point: 1, callbackId: "7" }]]);
});

test("the application's state and texts are read and changed through actions", () => {
  const state = (requestId: string, arg: object) =>
    JSON.parse(executePluginAction("handleAbstractUiStateRequest", JSON.stringify({ requestId, arg }), null))
      .value;
  const heard: unknown[] = [];
  const stop = appState.onChange((key, value) => heard.push([key, value]));
  expect(state("GetValue", { key: "signedIn", defaultValue: 5 })).toBe(5);
  state("SetValue", { key: "signedIn", value: false });
  // A stored `false` is a value: the default counts just for a key that has none.
  expect(state("GetValue", { key: "signedIn", defaultValue: 5 })).toBe(false);
  expect(state("ToggleValue", { key: "signedIn" })).toBe(true);
  stop();
  // Changes the value after `stop`, so a third entry in `heard` would mean that the listener is
  // still called.
  state("SetValue", { key: "signedIn", value: false });
  expect(heard).toEqual([
    ["signedIn", false],
    ["signedIn", true],
  ]);

  // "toString" is no text of the host but exists on every plain object. It must not appear in the
  // reply.
  const request = JSON.stringify({ nameSpace: "Tools", names: ["TOOL_TOOLTIP_Walk", "toString"] });
  expect(JSON.parse(executePluginAction("getLocalizedStringsRequest", request, null))).toEqual({
    responseType: 1,
    TOOL_TOOLTIP_Walk: "Walk",
  });
});

test("what can go back at once does so in its order; a slow answer holds back only those of its name", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const context = {} as Parameters<typeof createRequestReceiver>[1];
  let finishSlow = () => {};
  const slow = new Promise<void>((resolve) => {
    finishSlow = resolve;
  });
  // The handler stands for three cases: `null` for a type nobody knows, an answer with a message
  // to be sent before the reply, and an answer without one.
  const send = createRequestReceiver((type, data) => {
    if (type === "Unknown") return null;
    const message = type === "MU.X" ? { Id: 1 } : type === "Named" ? { given: data } : undefined;
    const answered = async () => {
      if (data === "slow") await slow;
      // Nine turns of the microtask queue, yet no new task. Such an answer still counts as given
      // at once and keeps its place before "Post".
      if (data === "given") for (let i = 0; i < 9; i++) await null;
      return { status: "success" as const, data, message };
    };
    return answered();
  }, context);
  const request = (id: string, data?: unknown) =>
    JSON.stringify({ __mobilevyl_message_data: data, __mobilevyl_message_id: id });
  send("MU.X", request("js_1", "given"));
  receivePost("Post", "[1]");
  send("Unknown", request("js_2"));
  send("Slow", request("js_3", "slow"));
  send("Named", request("js_4", "slow"));
  send("Named", request("js_5", "fast"));
  send("Fast", request("js_6"));
  receivePost("Bare");
  await idle();
  const reply = (id: string, status: string, data: unknown) => [
    "__mobilevyl_response_message",
    {
      __mobilevyl_message_id: id,
      __mobilevyl_message_response_status: status,
      __mobilevyl_message_data: data,
    },
  ];
  // "js_3" and "js_4" wait for `slow`. "js_5" has its answer but stays behind "js_4", which has
  // the same name, while "js_6" and "Bare" pass them all. An unknown type gets an error instead of
  // silence, and missing data arrives as `null`.
  expect(received).toEqual([
    ["MU.X", { Id: 1 }],
    reply("js_1", "success", "given"),
    ["Post", [1]],
    reply("js_2", "error", null),
    reply("js_6", "success", null),
    ["Bare", undefined],
  ]);
  received = [];
  finishSlow();
  // Three replies and the two messages of "Named". Each message goes directly before its own
  // reply, not as soon as it is known.
  await vi.waitUntil(() => received.length === 5);
  expect(received).toEqual([
    reply("js_3", "success", "slow"),
    ["Named", { given: "slow" }],
    reply("js_4", "success", "slow"),
    ["Named", { given: "fast" }],
    reply("js_5", "success", "fast"),
  ]);
});

test("a late answer is told late; what was asked is done in its place", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const done: string[] = [];
  const signal = (type: string) => received.push([type, undefined]);
  const context = { signal } as unknown as Parameters<typeof createRequestReceiver>[1];
  const send = createRequestReceiver(async (_type, data, { signal }) => {
    done.push(data.key);
    // Signals through the context handed to the handler, not the outer one, so that what a late
    // request sets off is held back with its answer.
    delay(0).then(() => signal("Orvendel.Message.Alert"));
    return { status: "success" as const, data: data.key };
  }, context);
  definePluginAction("SetValue", ({ key }) => {
    done.push(key);
    return { key };
  });
  faults.late.add("first");
  for (const key of ["first", "second"]) {
    send("Save", JSON.stringify({ __mobilevyl_message_data: { key }, __mobilevyl_message_id: key }));
    executePluginAction("SetValue", JSON.stringify({ key }), key);
  }
  // Cleared before any answer is due: whether one is late is settled when the request is made.
  faults.late.clear();
  // Being late concerns the answer alone. Otherwise "second" would be carried out before "first",
  // and a later change could be overwritten by an earlier one.
  expect(done).toEqual(["first", "first", "second", "second"]);
  const told = async (time: number) => {
    received = [];
    await vi.advanceTimersByTimeAsync(time);
    await idle();
    // Shortens each message to what identifies it: the request's id for a reply, the key for a
    // plugin action's answer, else the type.
    return received.map(([type, message]) => message?.__mobilevyl_message_id ?? message?.key ?? type);
  };
  const alert = "Orvendel.Message.Alert";
  expect(await told(4000)).toEqual(["second", alert]);
  // The late answers fall between 4,000 and 6,000 milliseconds: one from "Save", one from the
  // action, then the alert. The action's answer for "second" is missing here because it was
  // returned directly.
  expect(await told(2000)).toEqual(["first", "first", alert]);
  vi.useRealTimers();
});

test("assets are read as copies, folders list what lies in them", () => {
  defineAssets({ "std-themes/switch/base.json": { a: [1] }, "std-themes/x.json": {} });
  // Changes the copy that was read, by a path with a doubled slash. The next read must still give
  // `[1]`.
  (readAsset("std-themes//switch/base.json") as { a: number[] }).a.push(2);
  expect(readAsset("std-themes/switch/base.json")).toEqual({ a: [1] });
  expect(readAsset("missing.json")).toBeUndefined();
  // Lists direct children, files and folders alike, and slashes at either end make no difference.
  expect(listFolder("/std-themes/")).toEqual(["switch", "x.json"]);
  expect([isFolder("std-themes/switch"), isFile("std-themes/switch"), isFile("/std-themes/x.json")]).toEqual([
    true,
    false,
    true,
  ]);
  // A missing asset reads as `undefined`, but a missing script throws and names its path.
  expect(() => executeScript("scripts/Missing")).toThrow("scripts/Missing");
});

test("stored values survive a reload; a storage that is full, refused or damaged only loses that", () => {
  const items = new Map<string, string>();
  const storage = {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
    removeItem: (key: string) => items.delete(key),
    // Places are counted anew at each call, as in a browser's storage: when an item is removed,
    // those behind it move up.
    key: (place: number) => [...items.keys()][place],
    get length() {
      return items.size;
    },
  } as unknown as Storage;
  const first = createStore(() => storage, "app.");
  for (const key of ["user.name", "device"]) first.set(key, 1);
  first.clear("user.");
  first.set("user.later", 1);
  // This store never wrote "user.later" itself. Clearing has to go by the keys in the storage, not
  // by what the store remembers, and "device" must survive it.
  createStore(() => storage, "app.").clear("user.");
  expect([...items.keys()]).toEqual(["app.device"]);
  first.set("recent", []);
  // Another tab's counts, too.
  createStore(() => storage, "app.").set("recent", ["a"]);
  expect(first.get("recent")).toEqual(["a"]);
  expect(createStore(() => storage, "other.").get("recent")).toBeUndefined();

  vi.spyOn(console, "warn").mockImplementation(() => {});
  // From here on nothing can be written. The storage still holds `["a"]`, so reading `["b"]` shows
  // that the store keeps what it could not save and prefers it.
  storage.setItem = () => {
    throw new Error("full");
  };
  const full = createStore(() => storage, "app.");
  full.set("recent", ["b"]);
  // A value that was read is a copy, even when it comes from memory.
  full.get("recent").push("a change to what was read");
  expect(full.get("recent")).toEqual(["b"]);

  // The storage is passed as a function because a browser may throw at the mere access to it. The
  // store then works from memory.
  const refused = createStore(() => {
    throw new Error("refused");
  }, "app.");
  expect(refused.get("recent")).toBeUndefined();
  refused.set("recent", ["c"]);
  expect(refused.get("recent")).toEqual(["c"]);
  // Text that cannot be parsed counts as no value.
  items.set("app.recent", "{dam");
  expect(createStore(() => storage, "app.").get("recent")).toBeUndefined();
});
