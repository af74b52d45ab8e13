/**
 * The contract with real hosts: the built `dist/layer.js`, evaluated in an empty context that has nothing but the global
 * functions of a host, and spoken to only through global names. `npm run build` writes the script.
 */
import { readFileSync } from "node:fs";
import { createContext, Script } from "node:vm";
import { beforeEach, expect, test } from "vitest";
import type { EntryPoints } from "../src/framework/bridge/entryPoints.ts";
import { installRecordingHost, type RecordingHost } from "./support/installRecordingHost.ts";

/**
 * Compiled once and run in a new context for each test, so no test sees the state another has left
 * in the layer.
 */
const script = new Script(readFileSync(new URL("../dist/layer.js", import.meta.url), "utf8"), {
  filename: "layer.js",
});
/**
 * The message type under which a host hands in answers to requests; other types go to the handlers
 * added for them.
 */
const reply = "__mobilevyl_response_message";

let host: RecordingHost;
let layer: EntryPoints;
/** Runs a piece of an app's script beside the layer. */
let run: (code: string) => any;

beforeEach(() => {
  const context = createContext({});
  // The host's functions must be in the context before the script runs, since the layer calls them
  // while it starts.
  host = installRecordingHost(context);
  layer = host.layer;
  run = (code) => new Script(code).runInContext(context);
  script.runInContext(context);
  // Names declared with var at the top of a script become globals of the context, so later pieces
  // of code find ui, bus, root and heard.
  run(`
    var ui = quorvel.mobilevyl.ui;
    var bus = quorvel.mobilevyl.MobileVyl.Messages;
    var Message = quorvel.mobilevyl.Message;
    var context = ui.MobileVylUiContext.GetContext();
    var root = context.GetDefaultViewContext().GetContainerView();
    var heard = [];
  `);
});

/** What the app's script has written down since the last time. */
const takeHeard = (): unknown[] => JSON.parse(run("JSON.stringify(heard.splice(0))"));

test("the start leaves what a host has put into the name spaces", () => {
  // Needs a context of its own, because the one from beforeEach already has the layer in it, and
  // here the host's names must come first.
  const context = createContext({});
  installRecordingHost(context);
  const evaluate = (code: string) => new Script(code).runInContext(context);
  evaluate(
    "quorvel = { mobilevyl: { own: 1 } }; Quorvel = { MobileVyl: { own: 2 } }; mobilevyl = { own: 3 }",
  );
  script.runInContext(context);
  expect(evaluate("[quorvel.mobilevyl.own, Quorvel.MobileVyl.own, mobilevyl.own].join()")).toBe("1,2,3");
  // The layer's own members must lie beside the host's in the same objects, not replace them.
  expect(evaluate("[typeof quorvel.mobilevyl.uid, typeof mobilevyl.locationServices].join()")).toBe(
    "function,object",
  );
});

test("the start defines the entry points and puts the root container on the screen", () => {
  // The shorter names get "__getMobileVylScript" in front: "StringObjectInterfaceValueString" is
  // looked up as "__getMobileVylScriptStringObjectInterfaceValueString". Those that start with two
  // underscores stay as they are.
  const functions = [
    "__onMobileVylMessageReceived",
    "__setMobileVylScriptViewLayout",
    "__removeMobileVylScriptView",
    "__onMobileVylScriptPlatformContextPointerEvent",
    "__onMessageForMobileVylScriptUiContext",
    "__setMobileVylScriptPlatformContextDimensions",
    "__registerMobileVylScriptContainerViewScriptFunction",
    ...["StringObjectInterfaceValueString", "StringObjectInterfaceValueInteger"],
    ...["IntegerObjectInterfaceValueString", "IntegerObjectInterfaceValueInteger"],
    ...["IntegerObjectInterfaceValueIntegerInteger", "DoubleObjectInterfaceValueString"],
    ...["DoubleObjectInterfaceValueInteger", "BooleanObjectInterfaceValueString"],
    ...["BooleanObjectInterfaceValueInteger", "PlatformObjectInterfaceValueString"],
    ...["PlatformObjectInterfaceValueInteger", "PlatformObjectInterfaceValueIntegerInteger"],
    "PlatformObjectInterfaceValueIntegerIntegerInteger",
  ].map((name) => (name.startsWith("__") ? name : `__getMobileVylScript${name}`));
  expect(functions.filter((name) => run(`typeof ${name}`) !== "function")).toEqual([]);
  expect(run("typeof plugin.exec + typeof mobilevyl.locationServices")).toBe("functionobject");

  const calls = host.take();
  const names = calls.map(([name]) => name);
  const order = ["getActiveContext", "setTmpValues", "createPortableUiViewContext", "setDefaultViewContext"];
  // Other calls may come between these four, but each of them must occur exactly once and in this
  // order.
  expect(names.filter((name) => order.includes(name))).toEqual(order);
  const contextId = run("context.GetDefaultViewContext().m_id");
  // A recorded call is its name followed by its arguments, so index 2 is the second argument.
  expect(calls.find(([name]) => name === "setTmpValues")?.[2]).toBe(contextId);
  expect(calls).toContainEqual(["View_SetId", "DefaultViewContext"]);
  expect(host.takeLog()).toEqual([]);
});

test("scripts beside the layer find what they share with it by its name", () => {
  run("onDeviceReady()");
  const names = [
    "g_progressManager.RegisterCallbacks",
    "eula_text.en",
    "About.LANGUAGE",
    "OstrelUi.ZendrySignOnDialog",
    "OstrelUi.ZendrySignOnScreen",
    "OstrelUiZendrySignOn.names",
  ];
  // Only the names that lead to nothing are left over, so a failure says which ones they are.
  expect(names.filter((name) => !run(name))).toEqual([]);
});

test("a screen is made, laid out, pressed, and taken away by the host", () => {
  // The layer already knows views from its start. The count is kept to tell later whether this
  // screen's have all gone.
  run("var known = quorvel.mobilevyl.s_views.size");
  // Drops the calls recorded during the start, so that those taken below belong to this screen
  // alone.
  host.take();
  const [row, title] = run(`
    var row = new ui.MobileVylUiContainerView();
    var title = new ui.MobileVylUiTextView();
    row.AddView(title);
    root.AddView(row);
    title.SetText("Pump 7");
    title.AlignLeftToLeft(row, 12);
    title.RequestLayoutChangedCallback();
    title.OnLayoutChanged = (...frame) => heard.push(frame);
    row.OnPointerUp = () => void heard.push("pressed");
    row.OnDestroy = () => heard.push("row gone");
    title.OnDestroy = () => heard.push("title gone");
    [row.GetId(), title.GetId()]
  `);
  const calls = host.takeByView();
  expect(calls).toContainEqual([title, "View_LayoutSetLeftInset", 12, false]);
  expect(calls).toContainEqual([title, "View_LayoutRequestLayoutChangedCallback"]);
  // The title comes first because it is added to the row before the row is added to the root.
  expect(calls.filter(([, name]) => name === "View_AddToParent").map(([id]) => id)).toEqual([title, row]);

  host.place(title, 12, 0, 100, 20);
  const touch = (type: number) =>
    layer.__onMobileVylScriptPlatformContextPointerEvent(type, 5, 5, 0, title, 1, 17, 5);
  // Types 0 and 2 together make a press. The title has no handler of its own, so the press on it
  // is heard by the row around it.
  expect([touch(0), touch(2)]).toEqual([1, 1]);
  expect(takeHeard()).toEqual([[12, 0, 100, 20], "pressed"]);

  host.takeReleased();
  layer.__removeMobileVylScriptView(row);
  // The second removal of the same view must do nothing: "row gone" is heard once below.
  layer.__removeMobileVylScriptView(row);
  // A late layout or touch for a view that went with its parent must not reach its hooks either.
  host.place(title, 0, 0, 1, 1);
  expect(touch(0)).toBeUndefined();
  expect(takeHeard()).toEqual(["row gone", "title gone"]);
  expect(run("quorvel.mobilevyl.s_views.size - known")).toBe(0);
  const released = host.takeReleased();
  expect(released.length).toBeGreaterThan(0);
  // A set drops duplicates, so equal sizes mean that nothing was released twice.
  expect(new Set(released).size).toBe(released.length);
});

test("requests are answered in any order; a handler that fails harms nobody else", async () => {
  const unhandled: unknown[] = [];
  const note = (reason: unknown) => unhandled.push(reason);
  // Rejections that nobody handles surface on the process, not in the context, so this is where
  // they have to be caught.
  process.on("unhandledRejection", note);
  run(`
    bus.Send(new Message("First", { x: 1 })).Then(() => { throw new Error("in a handler") });
    bus.Send(new Message("Refused"));
    (async () => heard.push(await bus.Send(new Message("Second"))))();
  `);
  const requests = host.take("__sendMobileVylMessageToWorkThread").map(([, type, text]) => ({
    type,
    content: JSON.parse(text as string),
  }));
  expect(requests.map(({ type }) => type)).toEqual(["First", "Refused", "Second"]);
  // Looked at before the loop, because reverse turns the array itself round and "Second" would
  // then stand first.
  expect(requests[0].content.__mobilevyl_message_data).toEqual({ x: 1 });
  // Answers go out as Second, Refused, First. Each finds its request by the id alone, so the order
  // of sending doesn't matter.
  for (const { type, content } of requests.reverse()) {
    const status = type === "Refused" ? "error" : "success";
    const answer = { __mobilevyl_message_response_status: status, __mobilevyl_message_data: [type] };
    layer.__onMobileVylMessageReceived(
      reply,
      JSON.stringify({ __mobilevyl_message_id: content.__mobilevyl_message_id, ...answer }),
    );
  }
  // A timer runs after the pending promise callbacks, so by then handlers have run and stray
  // rejections have been reported.
  await new Promise((resolve) => setTimeout(resolve));
  process.off("unhandledRejection", note);
  // Only the awaited request writes something down: the first one's handler throws, and the
  // refused one has none.
  expect(takeHeard()).toEqual([["Second"]]);
  expect(unhandled).toEqual([]);
});

test("a failing signal handler or hook is the host's to catch; the next call finds all in order", () => {
  const id = run(`
    var fails = true;
    var work = (name) => { if (fails) throw new Error(name); heard.push(name); };
    bus.AddHandlerFunction("Changed", () => work("signal"));
    context.OnResume = () => work("resume");
    var view = new ui.MobileVylUiContainerView();
    view.OnPointerUp = () => work("press");
    root.AddView(view);
    view.GetId()
  `);
  const calls = [
    () => layer.__onMobileVylMessageReceived("Changed", "1"),
    () => layer.__onMessageForMobileVylScriptUiContext(-5, 0, null, null, -1),
    () => {
      // Type 0 goes down and type 2 comes up; the hook belongs to the second, so the pair is one
      // call in this list.
      layer.__onMobileVylScriptPlatformContextPointerEvent(0, 5, 5, 0, id, 1, 5, 5);
      layer.__onMobileVylScriptPlatformContextPointerEvent(2, 5, 5, 0, id, 1, 5, 5);
    },
  ];
  // Unlike a handler of an answer, these errors pass through the layer to whoever called it.
  for (const call of calls) expect(call).toThrow();
  run("fails = false");
  // The same calls in the same order now succeed, which shows that the failures left no
  // half-finished state, such as a press still held down.
  for (const call of calls) call();
  expect(takeHeard()).toEqual(["signal", "resume", "press"]);
});

/** Calls of every kind that name nothing, or carry what nobody can read. */
function callAtRandom(): void {
  // Broken JSON, good JSON of the wrong shape, an answer to an id that no request has, and no text
  // at all. The list is fixed, so a failure can be repeated.
  const texts = ["", "{", "null", "[]", "7", "{}", '{"__mobilevyl_message_id":"js_999"}', null, undefined];
  for (const text of texts) {
    layer.__onMobileVylMessageReceived(reply, text);
    layer.__onMobileVylMessageReceived("Nobody", text);
  }
  for (const id of [-99, 0, 99999]) {
    layer.__setMobileVylScriptViewLayout(id, 0, 0, 1, 1);
    layer.__removeMobileVylScriptView(id);
    // Goes from -1 to 23, so numbers that are no event type are tried along with real ones.
    for (let type = -1; type < 24; type++) {
      layer.__onMobileVylScriptPlatformContextPointerEvent(type, 0, 0, 0, id, 1, 0, 0);
    }
    layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(id, 1);
    layer.__onMessageForMobileVylScriptUiContext(-13, 1, "", "", Math.abs(id));
  }
  for (const text of ["", "7", "99999 OnPressed", " "]) {
    layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-4, text);
  }
}

test("what names nothing changes nothing, and the next good call works", () => {
  run('bus.AddHandlerFunction("Good", (message) => heard.push(message.GetData()))');
  // Takes away what adding the handler may have caused, so the empty list below speaks for the bad
  // calls alone.
  host.take();
  callAtRandom();
  expect(host.take()).toEqual([]);
  layer.__onMobileVylMessageReceived("Good", '{"a":[1]}');
  expect(takeHeard()).toEqual([{ a: [1] }]);
});

test("an operation of a view is bound by its name, called, and freed", () => {
  const id = run(`
    var view = new ui.MobileVylUiContainerView();
    view.Add = function (a, b) { return this === view ? a + b : -1; };
    view.GetId()
  `);
  // Id and name go in as one text, and a number comes back that stands for the pair until it is
  // freed.
  const bound = layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-2, `${id} Add`);
  const add = () => layer.__getMobileVylScriptIntegerObjectInterfaceValueIntegerInteger(bound, 2, 3);
  // The operation answers -1 when this isn't the view, so 5 from 2 and 3 shows that both the
  // receiver and the values arrive.
  expect(add()).toBe(5);
  layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(-6, bound);
  // A freed number calls nothing and gives undefined; it doesn't throw.
  expect(add()).toBeUndefined();
  // An operation the view doesn't have gets no number, so a host can tell before it calls.
  expect(layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-2, `${id} Missing`)).toBeUndefined();
});

test("after the destroy code the layer stays still, whatever the host calls", () => {
  // Sets up one of each thing that could still speak after the end: hooks, a delayed callback, a
  // press, a bound operation and a signal handler. The destroy hook throws, to show that the layer
  // shuts down all the same.
  const id = run(`
    context.OnDestroy = () => {
      heard.push("destroyed");
      throw new Error("in the hook");
    };
    context.OnStart = () => heard.push("started");
    context.RequestDelayedCallback(() => heard.push("late"));
    var view = new ui.MobileVylUiContainerView();
    root.AddView(view);
    view.OnPointerUp = () => void heard.push("pressed");
    view.Say = () => heard.push("said");
    bus.AddHandlerFunction("Signal", () => heard.push("signal"));
    view.GetId()
  `);
  // Bound while the layer is still alive, so that the call below tests an old binding and not the
  // making of a new one.
  const bound = layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-2, `${id} Say`);
  const lifecycle = (code: number) => layer.__onMessageForMobileVylScriptUiContext(code, 0, null, null, -1);
  // The hook's error doesn't get out here: the host receives 0, whereas a failing resume hook
  // throws to it.
  expect(lifecycle(-7)).toBe(0);
  // What the layer tells the host while it shuts down is allowed; only calls after this point
  // count.
  host.take();

  host.runDelayed();
  layer.__getMobileVylScriptIntegerObjectInterfaceValueInteger(bound, 0);
  layer.__onMobileVylMessageReceived("Signal", "1");
  // The destroy code comes once more at the end, and its hook must not run again.
  for (const code of [-3, -4, -5, -6, -8, -15, -7]) lifecycle(code);
  for (const type of [0, 2]) layer.__onMobileVylScriptPlatformContextPointerEvent(type, 5, 5, 0, id, 1, 5, 5);
  callAtRandom();
  // One entry, from the first destroy code. Anything else here would mean that a late call had
  // reached the app's script.
  expect(takeHeard()).toEqual(["destroyed"]);
  expect(host.take()).toEqual([]);
});
