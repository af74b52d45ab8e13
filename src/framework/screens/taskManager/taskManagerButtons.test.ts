/*
 * Plays the host for the task manager and checks what comes back: commands, shown panels, and the
 * looks and sizes of buttons. `beforeEach` lays out the items and has `answer` reply from them,
 * and `open` brings up a frontstage through the host's messages. A start or end is recorded in
 * `commands` at once, while its effect waits in `reports` until `settle` passes it on. The
 * manager, `stage` and `run` live on between tests, so `open` first closes a frontstage that is
 * still there.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/recordingHost.ts";
import { type MobileVylUiButton, type MobileVylUiView, MobileVylUiViewContext } from "../../ui.ts";
import { ConfigurableUiManager } from "../index.ts";
import { CloseGridPanelButtonControl } from "./CloseGridPanelButtonControl.ts";
import type { GroupPanel } from "./GroupPanel.ts";
import type { TaskManager } from "./TaskManager.ts";
import type { TaskManagerGroupButtonControl } from "./TaskManagerGroupButtonControl.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { TaskManagerGroupButtonState } from "./taskManagerSchemes.ts";

const { Normal, Active, Pressed, Disabled, Expanded } = TaskManagerGroupButtonState;
const manager = ConfigurableUiManager.GetManager();

/**
 * Flags left out count as inactive, enabled and visible, as `answer` fills them in. Further
 * members, such as `_itemIds` or `iconPath`, reach the layer unchanged in the reply to `getItem`.
 */
interface Item {
  type: string;
  isActive?: boolean;
  isEnabled?: boolean;
  isVisible?: boolean;
  highlight?: boolean;
  [member: string]: unknown;
}

/** The host's items. `start` and `end` set whether they are active, and `settle` tells the layer. */
let items: Record<string, Item>;
/** What the layer asked the host to do since the last look. */
let commands: string[];
let reports: Array<() => void>;
/**
 * View contexts caught by the replaced `Add`. They wait here until `open` tells them that their
 * platform view exists.
 */
let contexts: MobileVylUiViewContext[];
let stage = "";
let run = 0;

/**
 * Empties the same array and returns what it held, so each look sees just the commands since the
 * one before.
 */
const take = () => commands.splice(0);

function tell(message: string, uniqueId: string, content: object): void {
  const text = JSON.stringify({ message, uniqueId, ...content });
  host.layer.__onMobileVylMessageReceived("MobileVyl.Message.IConfigurable", text);
}
const notify = (uniqueId: string, notification: string, notificationArgs?: unknown) =>
  tell("notification", uniqueId, { notification, notificationArgs });
/**
 * Speaks to the task manager of the frontstage opened last, since `stage` names that one.
 */
const notifyTools = (notification: string, argument: unknown) =>
  notify(`${stage}/tools`, notification, argument);

/**
 * Looks at the queue again after each report, so what a report itself sets off is delivered too.
 */
function settle(): void {
  while (reports.length > 0) reports.shift()?.();
}

function answer(request: Record<string, any>): object {
  const { requestId, itemRequestId, itemId: id, path } = request;
  const item = items[id];
  if (requestId === "getItem") return { item: item && { id, label: id, ...item } };
  if (requestId === "getActiveTaskId") return { taskId: "task" };
  switch (itemRequestId) {
    case "getOption":
      return { optionValue: item.highlight };
    case "getFirstItemId":
      return { firstItemId: (item._itemIds as string[])[0] };
    case "isActive":
    case "isEnabled":
    case "isVisible":
      // `!==` binds tighter than `??`: a flag that isn't set becomes false for `isActive` and true
      // for the other two.
      return { [itemRequestId]: item[itemRequestId] ?? itemRequestId !== "isActive" };
    case "start":
    case "end": {
      const isStart = itemRequestId === "start";
      commands.push([itemRequestId, id, ...(isStart ? [path.join("/")] : [])].join(" "));
      // The item changes only when this runs, so a test can see the button between its release and
      // the host's report. An item already in the wanted state reports nothing.
      reports.push(() => {
        if (Boolean(item.isActive) === isStart) return;
        item.isActive = isStart;
        notifyTools(isStart ? "itemStarted" : "itemEnded", id);
      });
      return {};
    }
  }
  // Requests not handled above, such as `minimize`, `restore` or `close`, are recorded by their
  // bare name and get an empty reply.
  commands.push(requestId);
  return {};
}

/** Opens a frontstage with tool bars for the items that the task lists, in place of the last one. */
function open(options: object = {}): TaskManager {
  if (manager.Frontstage()) notify(stage, "closed", {});
  // A new id each time keeps messages for this frontstage apart from those for one that was kept
  // alive.
  run += 1;
  stage = `tools${run}`;
  const frontstage = {
    classId: "Frontstage",
    isFrontstageControl: false,
    options: { id: stage, ...options },
  };
  tell("initialized", stage, frontstage);
  notify(stage, "opening");
  tell("opened", `${stage}/tools`, { classId: "TaskManager", id: "taskManager" });
  notify(stage, "opened");
  // The list is emptied before the loop, so a context added meanwhile would wait for the next
  // `open`.
  for (const context of contexts.splice(0)) context._OnPlatformContainerViewCreated();
  const taskManager = manager.Frontstage()?.GetControl<TaskManager>("taskManager") as TaskManager;
  // Names the active task, whose `_itemIds` then fill the vertical bar. What all this asked of the
  // host is dropped, so tests start with no commands.
  notifyTools("itemStarted", "task");
  take();
  return taskManager;
}

beforeEach(() => {
  // Paths follow this tree: `e` is reached by task/group/inner/e. Tests change these objects in
  // place, so they are built anew each time.
  items = {
    task: { type: "Task", _itemIds: ["group", "tool"] },
    group: { type: "Group", displayStyle: "grid", _itemIds: ["a", "inner", "b", "c"] },
    inner: { type: "Group", displayStyle: "grid", _itemIds: ["d", "e"] },
    ...Object.fromEntries(["tool", "a", "b", "c", "d", "e"].map((id) => [id, { type: "Tool" }])),
  };
  commands = [];
  reports = [];
  contexts = [];
  // Replaced on the prototype, so it catches contexts that the framework makes by itself. `this`
  // is the context, hence no arrow function.
  vi.spyOn(MobileVylUiViewContext.prototype, "Add").mockImplementation(function (
    this: MobileVylUiViewContext,
  ) {
    contexts.push(this);
  });
  host.answers = {
    getWidthNoLayout: () => 72,
    getHeightNoLayout: () => 72,
    executeMobileVylPluginAction: (action, text) => {
      const result = action === "handleUiControlRequest" ? answer(JSON.parse(text)) : {};
      return JSON.stringify({ responseType: 1, ...result });
    },
  };
});

afterEach(() => void vi.restoreAllMocks());

/**
 * Press and release at one place, with the host's report after the release. The order shows in the
 * recorded styles.
 */
function tap(button: MobileVylUiButton): void {
  button._OnPointerDown(10, 10, 0, false, true);
  button._OnPointerUp(10, 10, 0, false, true);
  settle();
}
/**
 * The gesture comes while the finger is still down, and the release follows. That release must not
 * count as a tap too.
 */
function longPress(button: MobileVylUiButton): void {
  button._OnPointerDown(10, 10, 0, false, true);
  button._OnLongPressGesture();
  button._OnPointerUp(10, 10, 0, false, true);
  settle();
}
/**
 * `GetItem` is called only where it exists, because panels also hold views without an item.
 */
const buttonIn = <T = TaskManagerItemButtonControl>(views: MobileVylUiView[], id: string) =>
  views.find((view) => (view as TaskManagerItemButtonControl).GetItem?.()?.id === id) as T;
const barButton = <T = TaskManagerItemButtonControl>(taskManager: TaskManager, id: string) =>
  buttonIn<T>(taskManager._GetVerticalPanel().GetViews(), id);
const groupButton = (taskManager: TaskManager) =>
  barButton<TaskManagerGroupButtonControl>(taskManager, "group");
/**
 * Hidden panels count as well, such as an outer grid covered by an inner one.
 */
const panelsOf = (taskManager: TaskManager) =>
  taskManager.GetViews().filter((view) => "m_groupButton" in view) as GroupPanel[];
/** Of the panels that show. */
const shownGroups = (taskManager: TaskManager) =>
  panelsOf(taskManager)
    .filter((panel) => panel.m_visible)
    .map((panel) => panel.m_groupButton.GetItem()?.id);

test("a button starts and ends its item, and looks as the host reports it", () => {
  items.tool.isEnabled = false;
  const taskManager = open();
  const button = barButton(taskManager, "tool");
  const styles: number[] = [];
  // Set on this one button, so other buttons' looks stay out of `styles`.
  button._OnApplyStyle = (state) => styles.push(state);
  tap(button);
  expect([take(), styles.splice(0)]).toEqual([[], [Disabled, Disabled]]);

  items.tool.isEnabled = true;
  items.tool.iconPath = "new.png";
  notifyTools("itemChanged", "tool");
  expect(button.GetIconView()?.GetPathObject()?.GetPath()).toBe("new.png");
  styles.length = 0;
  tap(button);
  // The release brings back Normal, and Active follows only with the host's report. Ending runs
  // the same way round.
  expect([take(), styles.splice(0)]).toEqual([["start tool task/tool"], [Pressed, Normal, Active]]);
  tap(button);
  expect([take(), styles.splice(0)]).toEqual([["end tool"], [Pressed, Active, Normal]]);
});

test("in a bar a tap is for the group's first tool, and a long press opens its panel", () => {
  const taskManager = open();
  const button = groupButton(taskManager);
  tap(button);
  expect([take(), shownGroups(taskManager)]).toEqual([["start a task/group"], []]);
  // The stored option changes along with the message, so asking the host again gives the same
  // value. The message's argument is JSON within JSON.
  const highlight = (value: boolean) => {
    items.group.highlight = value;
    const change = { itemId: "group", optionId: "highlight", optionValue: value };
    notifyTools("itemOptionChanged", JSON.stringify(change));
  };
  highlight(true);
  expect([button.IsActive(), shownGroups(taskManager)]).toEqual([true, []]);
  tap(button);
  expect(take()).toEqual(["end a"]);

  longPress(button);
  expect([take(), shownGroups(taskManager)]).toEqual([["start group task/group"], ["group"]]);
  expect(button._HasState(Expanded)).toBe(true);
  // With the panel open a tap ends the group instead of starting `a`. The button stays active
  // afterwards, because the highlight is still on.
  tap(button);
  expect([take(), shownGroups(taskManager)]).toEqual([["end group"], []]);
  expect([button._HasState(Expanded), button.IsActive()]).toEqual([false, true]);
  highlight(false);
  expect(button.IsActive()).toBe(false);
});

test("a grid in a grid covers it and leads back to it", () => {
  const taskManager = open();
  longPress(groupButton(taskManager));
  const [outer] = panelsOf(taskManager);
  // Three buttons of 48 and a border of 1 on both sides make 146, and two rows make 2 * 48 + 2 =
  // 98. The four items stand among six views.
  expect([outer.GetViews().length, outer.m_width, outer.m_height]).toEqual([6, 146, 98]);
  tap(buttonIn(outer.GetViews(), "inner"));
  expect([take()[1], shownGroups(taskManager)]).toEqual(["start inner task/group/inner", ["inner"]]);

  const inner = panelsOf(taskManager)[1];
  // Filling the panel again must keep the way back, once and in first place.
  inner.Update();
  const isBack = inner.GetViews().map((cell) => cell instanceof CloseGridPanelButtonControl);
  expect(isBack).toEqual([true, false, false]);
  tap(buttonIn(inner.GetViews(), "e"));
  expect(take()).toEqual(["start e task/group/inner/e"]);
  tap(inner.GetViews()[0] as MobileVylUiButton);
  expect([take(), shownGroups(taskManager)]).toEqual([["end inner"], ["group"]]);
});

test("a covered grid that closes first, or is filled again, leaves no dead panel behind", () => {
  const taskManager = open();
  longPress(groupButton(taskManager));
  tap(buttonIn(panelsOf(taskManager)[0].GetViews(), "inner"));
  // The bars are built again, and with them the open panels.
  items.c.isVisible = false;
  notifyTools("itemChanged", "c");
  expect(shownGroups(taskManager)).toEqual(["inner"]);
  expect(panelsOf(taskManager)).toHaveLength(2);

  // The host ends the outer group while the inner grid covers it, and both panels must go, though
  // nothing ended `inner`.
  notifyTools("itemEnded", "group");
  expect(panelsOf(taskManager)).toEqual([]);
});

test("grids of other frontstages stay out of it", () => {
  const first = open({ keepAlive: "always" });
  longPress(groupButton(first));
  // Both frontstages share these items. Were the group still active, starting it for the second
  // would bring no report.
  items.group.isActive = false;
  const second = open();
  longPress(groupButton(second));
  expect([shownGroups(first), shownGroups(second)]).toEqual([["group"], ["group"]]);
  expect(panelsOf(second)[0].GetViews()[0]).not.toBeInstanceOf(CloseGridPanelButtonControl);
});

test("a list is as large as its buttons, whose labels line up", () => {
  // A list unless it says otherwise.
  delete items.group.displayStyle;
  const taskManager = open();
  const sizeWith = (_itemIds: string[]) => {
    items.group._itemIds = _itemIds;
    notifyTools("itemChanged", "group");
    longPress(groupButton(taskManager));
    const [panel] = panelsOf(taskManager);
    const offsets = panel.GetViews().map((view) => {
      const button = view as TaskManagerItemButtonControl;
      return [button.GetTopOffset(), button.GetLabelView()?.GetLeftOffset()];
    });
    // Closes the panel, so that the next case finds its own as the first one.
    tap(groupButton(taskManager));
    return [panel.m_width, panel.m_height, offsets];
  };
  items.a.iconPath = "a.png";
  items.b.imagePath = "b.png";
  // The width is 5 * 48 + 2 = 242, and a picture adds its size and a margin, 32 + 8, for 282. The
  // height is 48 for each button plus 2. Without a picture, `c` has its label moved by 40 to stand
  // under the others.
  const cases: Array<[string[], unknown[]]> = [
    [[], [242, 2, []]],
    [["c"], [242, 50, [[1, 0]]]],
    [
      ["a", "c", "b"],
      [
        282,
        146,
        [
          [1, 0],
          [49, 40],
          [97, 0],
        ],
      ],
    ],
  ];
  for (const [ids, expected] of cases) expect(sizeWith(ids)).toEqual(expected);
});

test("the main button opens the menu, leads back, or is pulled aside", () => {
  const taskManager = open();
  const button = taskManager._GetMainButton();
  // Returns shift and opacity while held, both again after the end, and the commands sent.
  const pull = (distance: number, end: "up" | "cancel" = "up") => {
    button._OnPointerDown(40, 40, 0, false, true);
    // The host gives places in the button, which moves along.
    button._OnPointerMove(40 + distance, 40, 0, false, true);
    const moved = button.GetXTranslation();
    const opacity = taskManager.m_opacity;
    // The place is relative to the moved button: after a pull of -30 the finger is at 40 - 30 + 30
    // = 40 in it.
    if (end === "up") button._OnPointerUp(40 + distance - moved, 40, 0, false, true);
    else button._OnPointerCancel(40, 40, 0, false, true);
    return [moved, opacity, button.GetXTranslation(), taskManager.m_opacity, take()];
  };
  const openMenu = vi.fn();
  const backstage = vi.spyOn(manager, "Backstage").mockReturnValue({ Open: openMenu } as any);
  // Opacity falls with the distance over 36, half the button's 72. A pull of 15 still counts as a
  // tap, 20 just springs back, and to the right nothing moves.
  expect(pull(-15)).toEqual([-15, 1 - 15 / 36, 0, 1, []]);
  expect(openMenu).toHaveBeenCalledTimes(1);
  expect(pull(-20)).toEqual([-20, 1 - 20 / 36, 0, 1, []]);
  expect(pull(20)).toEqual([0, 1, 0, 1, []]);
  expect(pull(-30, "cancel")).toEqual([-30, 1 - 30 / 36, 0, 1, []]);
  expect(openMenu).toHaveBeenCalledTimes(1);
  backstage.mockRestore();

  expect(pull(-30).at(-1)).toEqual(["minimize"]);
  notify(stage, "minimized");
  // Minimizing hides the task manager and sends an end for the group, though it was never started
  // here.
  expect([taskManager.IsVisible(), take()]).toEqual([false, ["end group"]]);
  button._OnPressed(button);
  expect([taskManager.m_opacity, take()]).toEqual([1, ["restore"]]);

  const modal = open({ isModal: true });
  tap(modal._GetMainButton());
  expect(take()).toEqual(["close"]);
});

test("the main button of a kept frontstage doesn't follow another that is minimized", () => {
  const kept = open({ keepAlive: "always" });
  const other = open();
  notify(stage, "minimized");
  // `stage` is the second frontstage's, so only that button may change its state.
  const states = [kept, other].map((taskManager) => taskManager._GetMainButton().m_taskManagerState);
  expect(states).toEqual(["open", "closed"]);
});
