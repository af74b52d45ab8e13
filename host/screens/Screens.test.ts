/*
 * Drives Screens with the shipped layouts against a pretend layer and compares, as plain lines of
 * text, what that layer hears. Messages and delayed calls wait in one queue and nothing is
 * delivered until a test calls hear(), so a test can pile up requests first and then look at the
 * order that comes out. Requests go the other way at once and return their answer directly.
 * Objects are addressed by layout name, which works only after the layer has heard of them.
 */
import { expect, test } from "vitest";
import { runningToolKey } from "../bridge/stateKeys.ts";
import { layoutFiles } from "./files.ts";
import { Screens } from "./Screens.ts";

/** The shipped screens, and a layer that writes down what it hears. Objects go by their names in the layout. */
function start() {
  // Sent messages and later() calls share this queue. Frontstages counts on that: a call put in
  // line after a command's messages must run after them.
  const line: (() => void)[] = [];
  const heard: string[] = [];
  // Holds the latest id under each name. A control that is made anew gets a new number in its id
  // and replaces the old entry, so comparing ids tells a kept control from a fresh one.
  const uniqueIds = new Map<string, string>();
  const options = new Map<string, any>();
  const values = new Map<string, unknown>();
  const listeners: ((key: string) => void)[] = [];

  const nameOf = (uniqueId: string) => [...uniqueIds].find(([, id]) => id === uniqueId)?.[0] ?? "nobody";

  function hear(type: string, text: string | undefined): void {
    const data = text && JSON.parse(text);
    // A message without data has an undefined text, which join turns into nothing, so its line
    // ends in a blank: "Orvendel.Message.MarkupUndo ". Notifications are trimmed below, these are
    // not.
    if (type !== "MobileVyl.Message.IConfigurable") heard.push([type, text].join(" "));
    else if (data.message === "notification") {
      const name = nameOf(data.uniqueId);
      heard.push([name, data.notification, JSON.stringify(data.notificationArgs)].join(" ").trimEnd());
      // The layer asks for a container, and hears later that it is there.
      if (data.notification === "opening") line.push(() => heard.push(`${name} container`));
    } else {
      // A control brings its id itself, a frontstage has it among its options, and the menu goes
      // by its class. The same branch takes "initialized" and "opened", so a kept control is also
      // written down as "new" when its frontstage opens again.
      const name = data.id ?? data.options.id ?? data.classId;
      uniqueIds.set(name, data.uniqueId);
      options.set(name, data.options);
      heard.push(`new ${name}`);
    }
  }

  const state = {
    get: (key: string) => values.get(key),
    set(key: string, value: unknown) {
      // The value is stored before the listeners run, since they read it back through get. They
      // run within set, also when the value is the same as before.
      values.set(key, value);
      for (const listener of listeners) listener(key);
    },
    onChange: (listener: (key: string) => void) => listeners.push(listener),
  };
  const screens = new Screens({
    files: layoutFiles,
    send(type, data) {
      // Made into text at the time of sending, so a later change to the object can't alter what is
      // heard. Undefined members drop out here, too.
      const text = JSON.stringify(data);
      line.push(() => hear(type, text));
    },
    later: (call) => line.push(call),
    state,
    // Labels come out as the names of their texts, so the expectations don't depend on a language.
    text: (_, name) => name,
    platform: "Android",
    endMenuMovement() {},
  });

  return {
    state,
    options,
    uniqueIds,
    // The members come first, so they can't replace the request's own id or the object's. A name
    // not heard of yet gives an undefined uniqueId, and the request then counts as one from the
    // manager, not from an object.
    ask: (name: string, requestId: string, members: object = {}): any =>
      screens.handleUiControlRequest({ ...members, requestId, uniqueId: uniqueIds.get(name) }),
    open: (frontstageId: string, members: object = {}) =>
      screens.handleUiControlRequest({ requestId: "openFrontstage", frontstageId, ...members }),
    /** All that the layer hears until nothing waits any more. */
    hear() {
      // Hearing can put more in line, such as a container's report or the next command, so the
      // length is looked at again each time.
      while (line.length > 0) line.shift()?.();
      // Empties the list as it returns it: each call gives only what came since the last one.
      return heard.splice(0);
    },
  };
}

/** A layer with the model viewer open and its tools at hand. */
function startTools() {
  const layer = start();
  layer.open("modelViewer");
  // Needed before any request: only now is the task manager's id known, and the lines of the
  // opening don't get into the test's own.
  layer.hear();
  const request = (itemId: string, itemRequestId: string, members: object = {}) =>
    layer.ask("taskManager", "handleItemRequest", { itemId, itemRequestId, ...members });
  return { ...layer, request };
}

test("a switch tells everything in order", () => {
  const { open, ask, hear, uniqueIds } = start();
  open("modelViewer", { params: { view: 1 } });
  expect(hear()).toEqual([
    "new modelViewer",
    'modelViewer opening {"view":1}',
    "new drawer",
    "new manualEntryDialog",
    "new vylView",
    "new toast",
    "new taskManager",
    'taskManager itemStarted "Orvendel.Task.Navigate"',
    "modelViewer opened",
    "modelViewer container",
  ]);
  // Remembered to find out below whether the frontstage kept its controls while another was open.
  const vylView = uniqueIds.get("vylView");

  open("about");
  expect(hear()).toEqual([
    "new about",
    'modelViewer closed {"replacedByFrontstage":{"id":"about","controls":["browser"]},"replaceMode":"replace"}',
    "about opening",
    "new browser",
    "about opened",
    "about container",
  ]);

  // Kept, so its controls are still the same.
  ask("modelViewer", "open");
  // The first line is already the closing, as a frontstage that the layer has is not initialized a
  // second time.
  expect(hear()[0]).toMatch("about closed");
  expect(uniqueIds.get("vylView")).toBe(vylView);
  // The id is looked up before the command is put in line, so the error reaches the caller at
  // once.
  expect(() => open("nowhere")).toThrow("There is no frontstage nowhere");
});

test("the next switch waits until the screen of the last one stands", () => {
  const { open, ask, hear } = start();
  const steps = () => hear().filter((step) => /opening|container/.test(step));
  // The second round starts with another frontstage than the one the first round left open,
  // because opening the open one would tell nothing.
  for (const ids of [
    ["about", "settings", "about"],
    ["settings", "about", "qsg"],
  ]) {
    // The first runs at once, the other two wait. Were they not held back, all three openings
    // would come before the first container.
    for (const id of ids) open(id);
    expect(steps()).toEqual(ids.flatMap((id) => [`${id} opening`, `${id} container`]));
  }

  // One that is open or opening stays as it is.
  open("community");
  ask("community", "open");
  expect(steps()).toEqual(["community opening", "community container"]);
  open("community");
  expect(hear()).toEqual([]);

  // Closed without another, and opened again.
  ask("community", "close");
  // This is already waiting when the closing is done, and waiting commands go before the automatic
  // return, so there is a single opening.
  ask("community", "open");
  expect(hear().filter((step) => /closed|opening/.test(step))).toEqual([
    "community closed {}",
    "community opening",
  ]);

  // Some screen must show.
  ask("community", "close");
  // Now no command waits, so the frontstage closed last is visited again. With nothing in its
  // place at the closing, the argument is an empty object.
  expect(hear().slice(0, 2)).toEqual(["community closed {}", "community opening"]);
});

test("a modal frontstage leads back to what it covers", () => {
  const { open, ask, hear, uniqueIds } = start();
  const openPage = () => {
    open("zov_page_presenter", { params: { page: "x" } });
    hear();
    return uniqueIds.get("browser");
  };
  const page = openPage();
  open("zov_select_coords");
  expect(hear()[1]).toMatch('"replaceMode":"push"');
  ask("zov_select_coords", "close");
  // The parameters of the first opening come again, because the visit is kept with them while it
  // is covered.
  expect(hear().slice(0, 2)).toEqual([
    "zov_select_coords closed " +
      '{"replacedByFrontstage":{"id":"zov_page_presenter","controls":["browser"]},"replaceMode":"return"}',
    'zov_page_presenter opening {"page":"x"}',
  ]);
  expect(uniqueIds.get("browser")).toBe(page);

  // Anything but a modal one takes the place of all.
  open("zov_select_coords");
  hear();
  open("about");
  // The page was told "closed" when it was covered, and is told again now that nothing leads back
  // to it. This second time its controls are let go.
  expect(hear().slice(1, 4)).toEqual([
    expect.stringContaining("zov_select_coords closed"),
    "zov_page_presenter closed {}",
    "about opening",
  ]);
  expect(openPage()).not.toBe(page);

  open("modelViewer");
  open("redlineViewer");
  open("formViewer");
  // Already among the covered ones, so the stack is cut back to it: from modelViewer,
  // redlineViewer, formViewer to modelViewer, redlineViewer. Closing it therefore leads to
  // modelViewer and not to formViewer.
  open("redlineViewer");
  hear();
  ask("redlineViewer", "close");
  expect(hear()[1]).toBe("modelViewer opening");
  // It is no longer open, so this and the next request are dropped when their turn comes.
  ask("redlineViewer", "close");
  ask("redlineViewer", "minimize");
  ask("modelViewer", "minimize");
  ask("modelViewer", "restore");
  expect(hear()).toEqual(["modelViewer minimized", "modelViewer restored"]);
});

test("the menu follows who is signed in", () => {
  const { open, ask, hear, state, options } = start();
  // No object has the empty name, so the request goes out without a uniqueId, as the manager's.
  const initialize = () => ask("", "initializeBackstage");
  const visible = () => {
    const { items, separators } = ask("Backstage", "getItemsList");
    expect(separators).toEqual([2]);
    return items.filter((item: any) => item.isVisible && item.isEnabled).map((item: any) => item.id);
  };
  initialize();
  initialize();
  expect(hear()).toEqual(["new Backstage"]);
  expect(options.get("Backstage").items[0]).toEqual({
    id: "signin",
    type: "Tab",
    label: "action_sign_in",
    imagePath: "useravatar_dark_48.png",
    size: "large",
    frontstageId: "signin",
  });
  expect(visible()).toEqual(["signin", "open", "settings", "qsg", "community", "about"]);

  state.set("QuorvelZendry_UserName", "Ann");
  state.set("QuorvelZendry_SignedIn", true);
  state.set("Joystick", 0.5);
  // Three values changed, and none of the lines is for Joystick. Screens refreshes only for keys
  // that an expression has read.
  expect(hear()).toEqual(['Backstage itemChanged "profile"', "Backstage itemsListChanged"]);
  expect(visible()).toEqual(["profile", "open", "settings", "qsg", "community", "about"]);
  expect(ask("Backstage", "getItem", { id: "profile" }).item.label).toBe("Ann");
  expect(ask("Backstage", "isVisible", { id: "signin" })).toEqual({ isVisible: false });
  expect(ask("Backstage", "getItem", { id: "nothing" })).toEqual({});

  ask("Backstage", "open");
  open("about", { closeBackstage: true });
  // The frontstage is open by now, but the menu is closed all the same: that part of the command
  // doesn't depend on the visit.
  open("about", { closeBackstage: true });
  const heard = hear().filter((step) => step.startsWith("Backstage"));
  expect(heard).toEqual(["Backstage open", "Backstage close", "Backstage close"]);
});

test("the tool bars know their items before the layer asks", () => {
  const { options, ask, request } = startTools();
  // These options came with the message that made the control, so no request was needed to get
  // them.
  const { activeTaskId, items } = options.get("taskManager");
  expect(activeTaskId).toBe("Orvendel.Task.Navigate");
  expect(items["Ostrel.Tool.MeasureOptions"]).toEqual({
    id: "Ostrel.Tool.MeasureOptions",
    type: "Group",
    label: "GROUP_NAME_MeasureOptions",
    tooltip: "GROUP_NAME_MeasureOptions",
    iconPath: "measure_light_32.png",
    displayStyle: "list",
    _itemIds: ["Ostrel.Tool.MeasureDistance2d", "Ostrel.Tool.MeasureArea2d"],
    isVisible: true,
    isEnabled: true,
    isActive: false,
    options: { highlight: false },
  });
  expect(items["Orvendel.Tool.Default"].isActive).toBe(true);
  expect(items["VylPlatform.Tool.View.Pan"].isVisible).toBe(false);

  expect(ask("taskManager", "getTaskIds").taskIds).toHaveLength(2);
  expect(ask("taskManager", "getItem", { itemId: "SomePage" })).toEqual({});
  expect(request("SomePage", "isActive")).toEqual({});
  expect(request("OstrelUiCompass", "getOption", { optionId: "alwaysVisible" })).toEqual({
    optionValue: false,
  });
});

test("a task starts in the place of another", () => {
  const { ask, hear, request, state } = startTools();
  request("Orvendel.Task.Navigate3d", "start", { path: [] });
  expect(hear()).toEqual([
    'taskManager itemEnded "Orvendel.Task.Navigate"',
    'taskManager itemStarted "Orvendel.Task.Navigate3d"',
  ]);
  // Starting the task that is already active tells nothing, neither an end nor a start.
  request("Orvendel.Task.Navigate3d", "start", { path: [] });
  expect(hear()).toEqual([]);
  expect(ask("taskManager", "getActiveTaskId")).toEqual({ taskId: "Orvendel.Task.Navigate3d" });

  state.set("MobileVyl.isAnyViewportOpen", true);
  expect(hear()).toEqual([
    "taskManager suspended true",
    'taskManager itemChanged "Orvendel.Task.Navigate"',
    'taskManager itemChanged "Orvendel.Task.Navigate3d"',
    "taskManager suspended false",
  ]);
});

test("a group is highlighted while one of its tools runs", () => {
  const { hear, request, state } = startTools();
  const group = "Ostrel.Tool.MeasureOptions";
  const [distance, area] = ["Ostrel.Tool.MeasureDistance2d", "Ostrel.Tool.MeasureArea2d"];
  const path = ["Orvendel.Task.Navigate", group];
  // The notification's argument is itself a JSON text, and the layer here writes arguments down as
  // JSON once more, hence the two conversions.
  const highlight = (optionValue: boolean) => {
    const change = JSON.stringify({ itemId: group, optionId: "highlight", optionValue });
    return `taskManager itemOptionChanged ${JSON.stringify(change)}`;
  };
  expect(request(group, "getFirstItemId")).toEqual({ firstItemId: distance });

  request(group, "start", { path });
  expect(hear()).toEqual([`taskManager itemStarted "${group}"`]);
  // Its list closes with the choice.
  request(area, "start", { path: [...path, area] });
  expect(state.get(runningToolKey)).toBe(area);
  expect(hear()).toEqual([
    `taskManager itemEnded "${group}"`,
    'taskManager itemEnded "Orvendel.Tool.Default"',
    highlight(true),
    `taskManager itemStarted "${area}"`,
  ]);
  // The group now offers the tool chosen last; before any choice it was the first of its list.
  expect(request(group, "getFirstItemId")).toEqual({ firstItemId: area });

  // Whoever ends the tool, the open list goes with the highlight.
  request(group, "start", { path });
  hear();
  // Set from outside the tool bars, which learn of it through the state's listener and the refresh
  // that follows.
  state.set(runningToolKey, undefined);
  expect(hear()).toEqual([
    `taskManager itemEnded "${group}"`,
    `taskManager itemEnded "${area}"`,
    highlight(false),
    'taskManager itemStarted "Orvendel.Tool.Default"',
  ]);
  request(distance, "start", { path });
  request(distance, "end");
  expect(request("Orvendel.Tool.Default", "isActive")).toEqual({ isActive: true });
});

test("a screen whose bars lack the running tool begins with the default one", () => {
  const { open, hear, state, request } = startTools();
  // The tool is set before the opening, because a frontstage checks for a missing tool only while
  // it opens. Each visit below goes to another frontstage than the one before, or that check would
  // not run.
  const visit = (frontstage: string, tool: string) => {
    state.set(runningToolKey, tool);
    open(frontstage);
    hear();
    return state.get(runningToolKey);
  };
  const walk = "VylPlatform.Tool.View.WalkMobile";
  // The walk's bars have no tools at all, and its own goes on.
  expect(visit("walk", walk)).toBe(walk);
  expect(visit("modelViewer", walk)).toBeUndefined();
  expect(visit("redlineViewer", "Ostrel.Tool.MeasureArea2d")).toBeUndefined();
  expect(visit("modelViewer", "Orvendel.Tool.Redline")).toBeUndefined();
  expect(request("Orvendel.Tool.Default", "isActive")).toEqual({ isActive: true });
  expect(visit("walk", "Ostrel.Tool.MeasureDistance")).toBe("Ostrel.Tool.MeasureDistance");
  expect(visit("modelViewer", "Ostrel.Tool.MeasureDistance")).toBe("Ostrel.Tool.MeasureDistance");
});

test("an item with a message sends it, and once more to turn off what it turned on", () => {
  const { open, hear, request, state } = startTools();
  const camera = "Orvendel.Group.CameraOrientation";
  request(camera, "start", { path: [camera] });
  request("Orvendel.Message.Camera.Top", "start", { path: [camera, "Orvendel.Message.Camera.Top"] });
  request("Orvendel.Message.Camera.Top", "end");
  // Start and end together give one message, and the group's list isn't ended by the choice,
  // unlike with a tool.
  expect(hear()).toEqual([`taskManager itemStarted "${camera}"`, "Orvendel.Message.Camera.Top {}"]);

  open("redlineViewer");
  // From here on the name "taskManager" stands for the bars of redlineViewer. Without hearing this
  // first, the requests below would go to those of modelViewer.
  hear();
  request("Orvendel.Message.MarkupUndo", "start");
  // The state, not a request, says that the pencil is on. The item is told as started for that
  // reason, and ending it then sends its message.
  state.set("Orvendel.Message.Pencil.IsActive", true);
  request("Orvendel.Message.Pencil", "end");
  request("Orvendel.Message.Shape", "setOption", {
    optionId: "shapeIconPath",
    value: "shapeline_dark_32.png",
  });
  expect(hear()).toEqual([
    "Orvendel.Message.MarkupUndo ",
    'taskManager itemStarted "Orvendel.Message.Pencil"',
    "Orvendel.Message.Pencil {}",
    "taskManager suspended true",
    'taskManager itemChanged "Orvendel.Message.Shape"',
    "taskManager suspended false",
    expect.stringContaining("itemOptionChanged"),
  ]);
});
