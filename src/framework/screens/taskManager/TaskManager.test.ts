/*
 * Runs the task manager against a recorded host whose items, active task and moment of answering
 * each test controls. A test fills `items`, opens a task manager and sends it notifications as the
 * host would; `answer` then replies from `items` to the questions that follow, and `requests`
 * keeps them for counting. Answers come at once unless `waiting` holds a list, in which case they
 * stay there until `answerAll`. The state is shared by the whole module, so `beforeEach` resets it
 * and `afterEach` destroys the container that `openTaskManager` made.
 */
import { afterEach, beforeEach, expect, test } from "vitest";
import { host } from "../../../../test/support/recordingHost.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTextView,
  type MobileVylUiViewContext,
  MobileVylUiViewGroup,
} from "../../ui.ts";
import { TaskManager, TaskManagerButtonsFactory, TaskManagerItemButtonControl } from "../index.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerTask } from "./TaskManagerTask.ts";

type Request = Record<string, any>;

/** The host's items. A flag left out is true, but for `isActive`. */
let items: Record<string, Record<string, any>>;
/**
 * Undefined means that no task is active; "failed" makes the question itself fail.
 */
let activeTaskId: string | undefined;
let requests: Request[];
/** Answers that wait for `answerAll`, while there is a list. */
let waiting: Array<() => void> | null;

const defineItems = (...ids: string[]) => {
  for (const id of ids) items[id] = { id, type: "Tool", label: id };
};
/**
 * The id has to start with "task", since `getTaskIds` is answered by that prefix.
 */
const defineTask = (id: string, itemIds: string[], commonItemIds: string[] = []) => {
  items[id] = { id, type: "Task", _itemIds: itemIds, _commonItemIds: commonItemIds };
};

/**
 * Questions about an item carry an `itemRequestId`, the others only a `requestId`. The `fails`
 * flag is looked at first, so it spoils every question about that item. An id that isn't defined
 * gives a `getItem` answer without an item, which is not a failure.
 */
function answer({ requestId, itemRequestId, itemId, optionId }: Request): object | "failed" {
  const item = items[itemId];
  if (item?.fails) return "failed";
  if (requestId === "getItem") return { item };
  if (requestId === "getTaskIds")
    return { taskIds: Object.keys(items).filter((id) => id.startsWith("task")) };
  if (requestId === "getActiveTaskId")
    return activeTaskId === "failed" ? activeTaskId : { taskId: activeTaskId };
  if (itemRequestId === "isActive") return { isActive: item.isActive ?? false };
  if (itemRequestId === "getOption") return { optionValue: item.options?.[optionId] };
  if (itemRequestId === "getFirstItemId") return { firstItemId: item._itemIds[0] };
  return { [itemRequestId]: item[itemRequestId] ?? true };
}

function answerAll() {
  const answers = waiting ?? [];
  // Cleared before the answers go out, so that questions which they lead to are answered at once
  // and not queued.
  waiting = null;
  // The last one first: nobody may count on an order.
  for (const answerNow of answers.reverse()) answerNow();
}

beforeEach(() => {
  items = {};
  activeTaskId = undefined;
  requests = [];
  waiting = null;
  host.answers = {
    executeMobileVylPluginAction: (action, text, callbackId) => {
      if (action !== "handleUiControlRequest") return '{"responseType":1}';
      const request = JSON.parse(text);
      requests.push(request);
      // The result is worked out when the question is asked; only its delivery can wait. A change
      // to `items` or `activeTaskId` made meanwhile doesn't alter an answer in the queue. Failures
      // are never queued.
      const result = answer(request);
      if (result === "failed") return '{"responseType":-1}';
      if (!waiting) return JSON.stringify({ responseType: 1, ...result });
      const data = JSON.stringify({ ...result, callbackId });
      waiting.push(() => host.layer.__onMobileVylMessageReceived("MobileVyl.Plugin.ResponseSuccess", data));
      return '{"responseType":2}';
    },
  };
});

let container: MobileVylUiContainerView;
// Relies on each test having called `openTaskManager`, which sets `container`.
afterEach(() => container._OnDestroy());

function openTaskManager(options?: object) {
  container = new MobileVylUiContainerView();
  const viewContext = container.GetViewContext() as MobileVylUiViewContext;
  const info = { classId: "TaskManager", uniqueId: "7", id: "taskManager", viewContext };
  const taskManager: TaskManager = new TaskManager(info, container, options);
  container.AddView(taskManager);
  const notify = (notification: string, argument: unknown) =>
    taskManager.BroadcastMessage(notification, [argument]);
  return { taskManager, notify };
}

/**
 * The spread takes a copy, so a list read earlier still holds the old buttons after the panel has
 * changed.
 */
const buttonsOf = (panel: MobileVylUiContainerView) =>
  [...panel.GetViews()] as TaskManagerItemButtonControl[];
const idsOf = (found: TaskManagerItem[]) => found.map(({ id }) => id);
const itemOf = (button?: TaskManagerItemButtonControl) => button?.GetItem() as TaskManagerItem;
const shownIn = (panel: MobileVylUiContainerView) => idsOf(buttonsOf(panel).map(itemOf));
/**
 * Item questions are found by their `itemRequestId`, such as "isVisible", the rest by their
 * `requestId`, such as "getItem".
 */
const requested = (id: string) =>
  requests.filter(({ requestId, itemRequestId }) => (itemRequestId ?? requestId) === id);

// Of the 13 ids, tool5 fails and "unknown" has no item, which leaves 11; the list without the
// hidden tool3 has 10. Both must keep the task's order although the answers arrive backwards.
test("a list of items comes in its order and complete, whatever answers when", () => {
  const ids = Array.from({ length: 12 }, (_, i) => `tool${i}`);
  defineItems(...ids);
  items.tool3.isVisible = false;
  items.tool5.fails = true;
  defineTask("task", [...ids, "unknown"]);
  const { taskManager } = openTaskManager();
  const heard: string[][] = [];
  taskManager.GetItem("task", (item) => {
    const task = item as TaskManagerTask;
    // Set only now that the task itself has come, so that just the questions about its items wait.
    waiting = [];
    task.GetItems((found) => heard.push(idsOf(found)));
    task.GetItems((found) => heard.push(idsOf(found)), true);
    task.GetCommonItems((found) => heard.push(idsOf(found)));
  });
  // The task has no common items, so that list is complete without an answer from the host.
  expect(heard).toEqual([[]]);
  answerAll();
  const known = ids.filter((id) => id !== "tool5");
  expect(heard).toHaveLength(3);
  expect(heard).toContainEqual(known);
  expect(heard).toContainEqual(known.filter((id) => id !== "tool3"));
  // Both lists asked for each item, and the host was asked once.
  expect(requested("getItem").filter(({ itemId }) => itemId === "tool0")).toHaveLength(1);
});

test("the tool bars are first built from what the control was opened with, without a question", () => {
  defineItems("a", "b", "c");
  defineTask("task1", ["a", "b"], ["c"]);
  // The states go into the snapshot along with the items; if one were left out, it would have to
  // be asked for and `requests` would not stay empty.
  const state = { isEnabled: true, isVisible: true, isActive: false, options: {} };
  const snapshot = Object.fromEntries(Object.values(items).map((item) => [item.id, { ...item, ...state }]));
  const { taskManager, notify } = openTaskManager({ activeTaskId: "task1", items: snapshot });
  notify("itemStarted", "task1");
  expect(shownIn(taskManager._GetVerticalPanel())).toEqual(["a", "b"]);
  expect(shownIn(taskManager._GetHorizontalPanel())).toEqual(["c"]);
  expect(requests).toEqual([]);
  // A change marks the cached item as invalid, so the snapshot no longer serves for it and the
  // host is asked.
  notify("itemChanged", "a");
  expect(requested("getItem")).toHaveLength(1);
});

test("buttons of items that stay are kept, and a task that shows already is left alone", () => {
  defineItems("a", "b", "c", "d", "e");
  defineTask("task1", ["a", "b", "c"]);
  defineTask("task2", ["d", "c", "a", "e"]);
  activeTaskId = "task1";
  // Options as they stand in a layout file tell no states: those are asked for.
  const { taskManager, notify } = openTaskManager({ items: [{ taskId: "task1" }], defaultTask: "task1" });
  const panel = taskManager._GetVerticalPanel();
  notify("itemStarted", "task1");
  const [a, b, c] = buttonsOf(panel);

  // The second start of task1 ends early in _UpdateItemPanels because m_currentTask already has
  // that id. Questions about the task itself are let through by the filter, those about its items
  // are not.
  const asked = requests.length;
  notify("itemStarted", "task1");
  expect(requests.slice(asked).filter(({ itemId }) => itemId !== "task1" && itemId)).toEqual([]);

  activeTaskId = "task2";
  // Throws away the calls recorded so far, leaving only the alignments made by the change to
  // task2.
  host.take();
  notify("itemStarted", "task2");
  const nameOf = (viewId: number) => itemOf(buttonsOf(panel).find(({ m_id }) => m_id === viewId))?.id;
  // The order on the screen follows from which button is aligned below which, so it is read from
  // these calls as pairs of upper and lower. The order of the panel's views isn't relied on, hence
  // the sorting further down.
  const below = host.takeByView("View_LayoutAlignTopToBottom");
  const chain = below.map(([lower, , upper]) => [
    nameOf((upper as { proxyOf: number }).proxyOf),
    nameOf(lower),
  ]);
  expect(chain).toEqual([
    ["d", "c"],
    ["c", "a"],
    ["a", "e"],
  ]);
  expect(shownIn(panel).sort()).toEqual(["a", "c", "d", "e"]);
  expect(buttonsOf(panel)).toEqual(expect.arrayContaining([a, c]));
  expect(b.__destroyed).toBe(true);

  // With no active task the bars are emptied and m_currentTask becomes null. Without that, the
  // next start of task2 would count as showing already and the bars would stay empty.
  activeTaskId = undefined;
  notify("suspended", false);
  expect(shownIn(panel)).toEqual([]);
  activeTaskId = "task2";
  notify("itemStarted", "task2");
  expect(shownIn(panel)).toEqual(["d", "c", "a", "e"]);
});

test("updates asked for while one runs make one more, for the task that is active then", () => {
  defineItems("a", "b");
  defineTask("task1", ["a"]);
  defineTask("task2", ["b"]);
  activeTaskId = "task1";
  const { taskManager, notify } = openTaskManager();
  // Fetched while answers still come at once, so that task2 is known before they are held back.
  taskManager.GetItem("task2", () => {});
  waiting = [];
  // This update asks for the active task and is answered with task1, though delivery waits. The
  // three notifications after it find an update running and merely set
  // m_itemPanelsUpdateInterrupted, so one further update follows, and it asks again and gets
  // task2.
  notify("suspended", false);
  activeTaskId = "task2";
  notify("suspended", false);
  notify("suspended", false);
  notify("itemStarted", "task2");
  answerAll();
  expect(shownIn(taskManager._GetVerticalPanel())).toEqual(["b"]);
  // A second extra update would have asked for the visibility of b again.
  expect(requested("isVisible").filter(({ itemId }) => itemId === "b")).toHaveLength(1);
});

// An error that escaped while the items are shown would leave m_updatingItemPanels true, and every
// later update would only be noted and not run. Showing task2 at the end proves that this doesn't
// happen.
test("a button that fails leaves its place empty, and the bars go on changing", () => {
  class Failing extends TaskManagerItemButtonControl {
    override ShowIcon() {
      throw new Error("no");
    }
  }
  TaskManagerButtonsFactory.GetInstance().Register("Failing", Failing);
  defineItems("a", "b", "c");
  items.b.type = "Failing";
  items.group = { id: "group", type: "Group", displayStyle: "list", isActive: true, _itemIds: ["b", "c"] };
  defineTask("task1", ["a", "b", "group"]);
  defineTask("task2", ["c"]);
  const { taskManager, notify } = openTaskManager();
  notify("itemStarted", "task1");
  expect(shownIn(taskManager._GetVerticalPanel())).toEqual(["a", "group"]);
  // The active group has opened its panel, which is the view added last. In it, too, b is missing
  // and c has moved up.
  expect(shownIn(taskManager.GetViews().at(-1) as MobileVylUiContainerView)).toEqual(["c"]);
  notify("itemStarted", "task2");
  expect(shownIn(taskManager._GetVerticalPanel())).toEqual(["c"]);
  host.takeLog();
});

// A failed question differs from the answer that no task is active: the latter empties the bars,
// while the former ends the update and leaves them as they are.
test("a host that fails to tell of the active task takes no tools away", () => {
  defineItems("a");
  defineTask("task1", ["a"]);
  activeTaskId = "task1";
  const { taskManager, notify } = openTaskManager();
  notify("itemStarted", "task1");
  items.task1.fails = true;
  notify("itemStarted", "task1");
  activeTaskId = "failed";
  notify("itemStarted", "task1");
  notify("suspended", false);
  expect([taskManager.IsVisible(), shownIn(taskManager._GetVerticalPanel())]).toEqual([true, ["a"]]);
});

test("items of a type without a button class of its own are told of once", () => {
  defineItems("a", "b", "c", "d");
  items.a.type = "Unknown";
  items.b.type = "Unknown";
  items.c.type = "Message";
  defineTask("task1", ["a", "b", "c", "d"]);
  const { taskManager, notify } = openTaskManager();
  // Drops what opening has logged, so that the comparison below sees only the messages from
  // filling the bars.
  host.takeLog();
  notify("itemStarted", "task1");
  expect(shownIn(taskManager._GetVerticalPanel())).toEqual(["a", "b", "c", "d"]);
  // Two items share the type "Unknown" but give one message, and "Message" gives none. All four
  // still get a button.
  expect(host.takeLog()).toEqual(["No button class is registered for items of type 'Unknown'"]);
});

test("changes wait while the control is suspended", () => {
  defineItems("a");
  defineTask("task1", ["a"]);
  activeTaskId = "task1";
  const { taskManager, notify } = openTaskManager();
  notify("itemStarted", "task1");
  const item = itemOf(buttonsOf(taskManager._GetVerticalPanel())[0]);
  const heard: unknown[] = [];
  // `push` returns the new length, so the comparison is false, which is also what the task
  // manager's own listeners return.
  item.RegisterMessageListener("Changed", () => heard.push(item.label) < 0);
  item.RegisterMessageListener("OptionChanged", (option) => heard.push(option) < 0);

  notify("suspended", true);
  items.a.label = "new";
  const asked = requests.length;
  notify("itemChanged", "a");
  // While suspended, the change only marks the item as invalid: no listener is called and no
  // question is asked.
  expect([heard, requests.length]).toEqual([[], asked]);
  notify("suspended", false);
  // The update after the suspension fetches the item again into the same object. It sends no
  // "Changed", which is why "new" is absent from what was heard at the end.
  expect(item.label).toBe("new");
  items.a.label = "newer";
  notify("itemChanged", "a");
  notify("itemOptionChanged", '{"itemId":"a","optionId":"highlight","optionValue":true}');
  expect(heard).toEqual(["newer", { id: "highlight", value: true }]);
});

test("a button is disabled until the host has answered", () => {
  defineItems("a");
  const { taskManager } = openTaskManager();
  taskManager.GetItem("a", (item) => {
    // Held back only once the item is there, so that what waits is what the button asks about its
    // state.
    waiting = [];
    const button = new TaskManagerItemButtonControl(taskManager, item as TaskManagerItem);
    container.AddView(button);
    expect(button.IsEnabled()).toBe(false);
    answerAll();
    expect(button.IsEnabled()).toBe(true);
  });
  // Without this the test would pass even if the callback never ran.
  expect.assertions(2);
});

// The tap starts a, the first id of the group, and the long press the group itself. Both send the
// same path, which names the task and the group.
test("a tap on a group starts its first tool, a long press the group", () => {
  defineItems("a");
  items.group = { id: "group", type: "Group", displayStyle: "list", _itemIds: ["a"] };
  defineTask("task1", ["group"]);
  activeTaskId = "task1";
  const { taskManager, notify } = openTaskManager();
  notify("itemStarted", "task1");
  const [button] = buttonsOf(taskManager._GetVerticalPanel());
  button._OnPressed(button);
  button._OnLongPressed(button);
  expect(requested("start").map(({ itemId, path }) => [itemId, path])).toEqual([
    ["a", ["task1", "group"]],
    ["group", ["task1", "group"]],
  ]);
});

test("a page opens in the overlay, and tells the host when it comes and goes", () => {
  class Page extends MobileVylUiViewGroup {
    override GetName() {
      return "page";
    }
  }
  MobileVylUiViewGroup.RegisterViewGroupConstructor(Page, "page");
  items.page = { id: "page", type: "Page", isDialog: true };
  defineTask("task1", []);
  activeTaskId = "task1";
  const before = MobileVylUiViewGroup.GetDefaultContainerView();
  const { taskManager, notify } = openTaskManager();
  // The overlay joins the container while the task manager is being constructed, thus before the
  // task manager itself.
  const overlay = container.GetViews()[0];

  notify("itemStarted", "page");
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()?.GetContainerView()).toBe(taskManager.m_pageContainer);
  expect(overlay.IsVisible()).toBe(true);
  const text = new MobileVylUiTextView();
  taskManager.m_pageContainer.AddView(text);
  // Pointer events on a view inside the page must leave it open, whereas the message sent to the
  // overlay below closes it.
  for (const type of [0, 2]) {
    host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 1, 1, 0, text.m_id, 900, 1, 1);
  }
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()).not.toBe(null);
  expect(requested("start")).toMatchObject([{ itemId: "page", path: [], abortUpdate: true }]);
  overlay.BroadcastMessage("EPU", [1, 1, 0, true]);
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()).toBe(null);
  expect(overlay.IsVisible()).toBe(false);
  expect(requested("end")).toHaveLength(1);

  // Showing it twice must not make it forget where screens loaded before.
  container.Show();
  taskManager.OnMinimize();
  expect(MobileVylUiViewGroup.GetDefaultContainerView()).toBe(before);
  // While minimized, screens load where they did before, so neither this load nor the unloading is
  // reported to the host.
  MobileVylUiViewGroup.LoadByName("page");
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  expect(requested("start")).toHaveLength(1);
  taskManager.OnRestore();
  MobileVylUiViewGroup.LoadByName("page");
  // Minimizing while the page is open must not lose its end: the unloading that follows is still
  // reported, as the second "end".
  taskManager.OnMinimize();
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  expect([overlay.m_visible, requested("end").length]).toEqual([false, 2]);
  // The overlay, the task manager and the region for touches. Minimizing twice makes that region
  // only once.
  expect(container.GetViews()).toHaveLength(3);
});

test("a container that has gone doesn't get the screens back", () => {
  const gone = new MobileVylUiContainerView();
  // Made the default before the task manager opens, so it is the one that would be put back when
  // the task manager goes.
  MobileVylUiViewGroup.SetDefaultContainerView(gone);
  defineTask("task1", []);
  activeTaskId = "task1";
  const { taskManager } = openTaskManager();
  gone._OnDestroy();
  container.RemoveView(taskManager);
  expect(MobileVylUiViewGroup.GetDefaultContainerView()).not.toBe(gone);
  taskManager.GetItem("a", (item) => expect(item).toBe(null));
});
