/*
 * Plays the host against the shared manager: JSON messages create, open, close and minimize
 * frontstages, and the tests compare the resulting order of events. View context calls are mocked,
 * so a new context has no container until makeContainers reports one. That gap lets a test switch
 * screens while an earlier one is still being built. Tests mostly call go, then makeContainers,
 * then take, which hands over the events recorded since the last take.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiViewContext, MobileVylUiViewGroup } from "../ui.ts";
import {
  ConfigurableUiControl,
  ConfigurableUiEvent,
  ConfigurableUiManager,
  type Frontstage,
} from "./index.ts";

const manager = ConfigurableUiManager.GetManager();

/** What happened since the last look, in order. */
let events: string[];
/** Contexts whose containers the host has yet to make. */
let waiting: MobileVylUiViewContext[];
/**
 * Maps a view context to the frontstage that was opening when it was added, so that a recorded
 * call reads "Hide A".
 */
const names = new Map<unknown, string>();
/**
 * Must be set before the "opening" notification goes out, since a new context is added while that
 * is handled.
 */
let opening: string;
/** Frontstage ids of their own for each test: the manager never forgets one. */
let run = 0;

class TestControl extends ConfigurableUiControl {
  constructor(...values: ConstructorParameters<typeof ConfigurableUiControl>) {
    super(...values);
    // Throws after the base constructor has set m_cid but before the event is recorded, so a
    // broken control leaves no trace in the events.
    if (this.m_cid === "broken") throw new Error("no");
    events.push(`control ${this.m_cid}`);
    // The control is both the container for pages and the owner whose frontstage decides whether
    // the place is open.
    if (this.m_cid === "browser") manager.m_pagePlaces.Enter(this, this);
  }
}
manager.RegisterControl("Test", TestControl);

const take = () => events.splice(0);
const idOf = (name: string) => `${name}${run}`;
const stage = (name: string) => manager.Frontstage(idOf(name)) as Frontstage;

function tell(message: string, uniqueId: string, content: object): void {
  // Fields that are undefined drop out of the JSON, so a frontstage created with keepAlive
  // undefined arrives without that option.
  const text = JSON.stringify({ message, uniqueId, ...content });
  host.layer.__onMobileVylMessageReceived("MobileVyl.Message.IConfigurable", text);
}
function notify(name: string, notification: string, notificationArgs?: unknown): void {
  tell("notification", idOf(name), { notification, notificationArgs });
}
function create(name: string, options: object = {}): void {
  const id = idOf(name);
  tell("initialized", id, { classId: "Frontstage", isFrontstageControl: false, options: { id, ...options } });
}

/** As the host does it: closes the open frontstage, then opens the other with its controls. */
function go(to: string, controls: string[] = ["drawer"], replaceMode = "replace"): void {
  const last = manager.Frontstage();
  const replacedByFrontstage = { id: idOf(to), controls };
  // The id already ends in the run number and notify appends it again, so the digits come off
  // first: in run 3, "A3" becomes "A" and is sent as "A3".
  if (last)
    notify(last.GetFrontstageId().replace(/\d+$/, ""), "closed", { replacedByFrontstage, replaceMode });
  opening = to;
  notify(to, "opening", { from: "test" });
  for (const id of controls) tell("opened", `${idOf(to)}/${id}`, { classId: "Test", id, options: {} });
  notify(to, "opened");
}
function makeContainers(): void {
  // Also reports contexts whose frontstage has closed meanwhile. The manager ignores those, as
  // they are no longer the current context.
  for (const context of waiting.splice(0)) context._OnPlatformContainerViewCreated();
}

beforeEach(() => {
  run += 1;
  events = [];
  waiting = [];
  const context = MobileVylUiViewContext.prototype;
  // Mocked on the prototype because the manager makes the contexts itself; a plain function is
  // needed to receive the context as this.
  vi.spyOn(context, "Add").mockImplementation(function (this: MobileVylUiViewContext) {
    names.set(this, opening);
    waiting.push(this);
  });
  for (const name of ["Show", "Hide", "Remove"] as const) {
    vi.spyOn(context, name).mockImplementation(function (this: MobileVylUiViewContext) {
      events.push(`${name} ${names.get(this)}`);
    });
  }
  for (const name of ["A", "B", "C"]) create(name, name === "A" ? { keepAlive: "always" } : {});
});
// The manager outlives the test, so a frontstage left open would be closed by the next test's
// first go. Closing comes before the mocks are restored, because it hides or removes the context.
afterEach(() => {
  const last = manager.Frontstage();
  if (last) notify(last.GetFrontstageId().replace(/\d+$/, ""), "closed", {});
  vi.restoreAllMocks();
});

test("a frontstage takes another's place without a gap", () => {
  const listeners = Object.values(ConfigurableUiEvent).map((name) => {
    const listener = (frontstage: any, next?: any, commonIds?: string[]) => {
      events.push(
        [name, frontstage.GetFrontstageId(), next?.GetFrontstageId(), commonIds].flat().join(" ").trim(),
      );
    };
    manager.RegisterMessageListener(name, listener);
    return listener;
  });
  go("A", ["drawer", "dialog", "view"]);
  expect(stage("A").IsOpen()).toBe(true);
  // The "opened" notification has merely queued the placing of the controls, which waits for the
  // container.
  expect(take()).toEqual([]);
  makeContainers();
  const controls = [...stage("A").GetControls().values()];
  expect(take()).toEqual([
    "control drawer",
    "control dialog",
    "control view",
    `frontstage_opened ${idOf("A")}`,
  ]);
  expect(stage("A").GetContainerView()?.GetViews()).toEqual(controls);

  // This callback is queued before A closes and queues its own hiding, hence "callback" ahead of
  // "Hide A" below.
  stage("B").Open(null, true, () => events.push("callback"));
  go("B", ["view", "other", "drawer"]);
  expect(stage("B").GetOpenParameters()).toEqual({ from: "test" });
  expect(stage("A").GetOpenParameters()).toBeNull();
  makeContainers();
  // Common ids follow the order of the closing frontstage: A has drawer, dialog, view and B has
  // view, other, drawer, which gives "drawer view".
  const change = `${idOf("A")} ${idOf("B")} drawer view`;
  expect(take()).toEqual([
    `frontstage_closing ${change}`,
    `frontstage_closed ${change}`,
    ...["control view", "control other", "control drawer"],
    "callback",
    "Hide A",
    `frontstage_opened ${idOf("B")}`,
  ]);

  // Kept with its controls.
  go("A", ["drawer", "dialog", "view"]);
  // The slice skips B's closing and closed events. A's context is already there, so it shows
  // without makeContainers and no control is built again.
  expect(take().slice(2)).toEqual(["Show A", "Remove B", `frontstage_opened ${idOf("A")}`]);
  expect([...stage("A").GetControls().values()]).toEqual(controls);
  expect(stage("B").GetControls().size).toBe(0);
  for (const listener of listeners) manager.UnregisterMessageListener(null, listener);
});

test.each([
  { keepAlive: "always", isModal: false, mode: "replace", kept: true },
  { keepAlive: "modal", isModal: true, mode: "push", kept: true },
  { keepAlive: "modal", isModal: true, mode: "replace", kept: false },
  { keepAlive: "modal", isModal: false, mode: "push", kept: false },
  { keepAlive: undefined, isModal: true, mode: "push", kept: false },
])("$keepAlive: kept when one with isModal $isModal comes by $mode? $kept", (rule) => {
  create("Old", { keepAlive: rule.keepAlive });
  create("New", { isModal: rule.isModal });
  go("Old");
  // Without this the old controls would never be placed, and no rule would keep the frontstage.
  makeContainers();
  go("New", [], rule.mode);
  // A frontstage that is not kept gives up its context on closing, while the screen itself is
  // removed once the new one has opened.
  expect(stage("Old").GetViewContext() !== null).toBe(rule.kept);
  makeContainers();
  expect(take().at(-1)).toBe(rule.kept ? "Hide Old" : "Remove Old");
});

test("switches that overtake the host end on the right screen, with its own controls", () => {
  go("A", ["a"]);
  makeContainers();
  go("B", ["b"]);
  go("A", ["a"]);
  makeContainers();
  // B never stood; A stayed as it was.
  expect(take()).toEqual(["control a", "Show A", "Remove B"]);

  go("B", ["b"]);
  go("C", ["c"]);
  makeContainers();
  // Both contexts are reported here, but B's is stale, so "control b" never appears; both old
  // screens leave once C stands.
  expect(take()).toEqual(["control c", "Hide A", "Remove B"]);
  expect([...stage("C").GetControls().keys()]).toEqual(["c"]);

  // One that was left before its controls stood is built anew.
  create("Kept", { keepAlive: "always" });
  go("Kept", ["k"]);
  go("C", ["c"]);
  go("Kept", ["k"]);
  makeContainers();
  expect(stage("Kept").GetContainerView()?.GetViews()).toEqual([stage("Kept").GetControl("k")]);
});

test("a control that fails leaves its place empty; a callback or a listener that fails keeps no old screen", () => {
  const failure = "Failed in a step of opening the frontstage: Error: no";
  host.takeLog();
  go("A", ["a", "broken", "b"]);
  makeContainers();
  // The failed step is caught on its own, so the controls around it are still created and keep
  // their order.
  expect(stage("A").GetContainerView()?.GetViews()).toEqual([
    stage("A").GetControl("a"),
    stage("A").GetControl("b"),
  ]);
  expect(host.takeLog()).toEqual([failure]);

  stage("B").Open(null, false, () => {
    throw new Error("no");
  });
  take();
  go("B", []);
  makeContainers();
  // The throwing callback ran before the step that hides A, and that step still ran.
  expect([take(), host.takeLog()]).toEqual([["Hide A"], [failure]]);

  const fail = () => {
    throw new Error("no");
  };
  manager.RegisterMessageListener(ConfigurableUiEvent.FrontstageClosing, fail);
  go("C", []);
  manager.UnregisterMessageListener(ConfigurableUiEvent.FrontstageClosing, fail);
  makeContainers();
  expect([take(), stage("B").IsOpen(), stage("C").IsOpen()]).toEqual([["Remove B"], false, true]);
});

test("pages load on the open frontstage, and over it where no control has a place for them", () => {
  class Page extends MobileVylUiViewGroup {
    override GetName = () => "page";
  }
  const load = () => MobileVylUiViewGroup.Load(Page).GetContainerView();
  const screens = manager._GetFrontstageContainer();
  go("A", ["browser"]);
  makeContainers();
  const browser = stage("A").GetControl("browser");
  expect(load()).toBe(browser);

  // The browser is kept, off the screen.
  go("B", []);
  makeContainers();
  const page = load();
  expect(screens.GetViews()).toEqual([page]);
  // A second page gets a new container, and the first one's goes with its page, so one view
  // remains.
  expect(load()).not.toBe(page);
  expect(screens.GetViews()).toHaveLength(1);
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  expect(screens.GetViews()).toEqual([]);

  // What lay over the last frontstage goes with it; what the caller of the next one loads stays.
  load();
  // The page over B is unloaded before the opened callbacks run, so the one loaded by this
  // callback survives.
  stage("C").Open(null, false, load);
  go("C", []);
  makeContainers();
  expect(screens.GetViews()).toHaveLength(1);
  stage("A").Open(null, false, () => expect(load()).toBe(browser));
  // A is kept, so it opens at once; its browser is the default container again from "opening" on.
  go("A", ["browser"]);
  expect(screens.GetViews()).toEqual([]);
  expect(manager.m_layout?.__destroyed).toBe(false);
});

test("minimizing hides the controls that show, and restoring brings those back", () => {
  go("A", ["shown", "hidden", "fixed"]);
  makeContainers();
  const [shown, hidden, fixed] = stage("A").GetControls().values();
  // Hidden before minimizing, so restoring must not bring it back.
  hidden.Hide();
  // Replaced on this one control, which both minimizing and restoring then pass over.
  fixed.DoesMinimize = () => false;
  const visible = () => [shown, hidden, fixed].map((control) => control.IsVisible());
  notify("A", "minimized");
  expect(visible()).toEqual([false, false, true]);
  notify("A", "restored");
  expect(visible()).toEqual([true, false, true]);
});
