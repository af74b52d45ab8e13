/*
 * Drives the menu against a simulated host and checks its buttons, its requests and the moves of
 * the drawer. `menu` is what the host knows; `beforeEach` resets it and installs the handler that
 * notes each request in `asked` and answers it at once, later or with a failure. `create` makes
 * the backstage through the same message entry that notifications use, so a test changes `menu`,
 * calls `notify` and compares `shown` with `takeAsked`. The manager lives through all the tests,
 * so what a test leaves there can reach the next one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/recordingHost.ts";
import { FontWeight } from "../../bridge/enums.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
import { EventSource } from "../EventSource.ts";
import type { Backstage } from "./Backstage.ts";
import type { BackstageCommand } from "./BackstageCommand.ts";
import type { BackstageItemControl } from "./BackstageItemControl.ts";
import type { BackstageTabControl } from "./BackstageTabControl.ts";
import { ColorScheme } from "./backstageSchemes.ts";

const manager = ConfigurableUiManager.GetManager();

interface Item {
  id: string;
  type?: string;
  isVisible?: boolean;
  isEnabled?: boolean;
  [field: string]: unknown;
}

/** The host's menu. `isLate` has it answer when `answerAll` is called, which goes on until nothing is asked any more. */
let menu: { items: Item[]; separators: number[]; isLate: boolean; fails: boolean };
/**
 * One line of text for each request, in the order of asking, such as "getItem b" or
 * "openFrontstage aPage true".
 */
let asked: string[];
/**
 * The answer is worked out when it is sent, so it tells of the menu as it is by then, not as it
 * was when asked.
 */
let unanswered: Array<{ callbackId: string; answer: () => object }>;
/**
 * Goes on counting through all the tests, so each backstage has its own uniqueId and notifications
 * reach the right one.
 */
let lastMenu = 0;

const send = (type: string, data: object) =>
  (globalThis as any).__onMobileVylMessageReceived(type, JSON.stringify(data));

/**
 * Visibility and enabled state are told only in the list, so a single item comes without them. An
 * unknown id gives an undefined item, which JSON leaves out.
 */
function answer({ requestId, id }: { requestId: string; id?: string }): object {
  const records = menu.items.map(({ isVisible, isEnabled, ...record }) => ({ type: "Tab", ...record }));
  if (requestId === "getItem") return { item: records.find((record) => record.id === id) };
  if (requestId !== "getItemsList") return {};
  const items = menu.items.map((item) => ({ isVisible: true, isEnabled: true, ...item }));
  return { items, separators: menu.separators };
}
function answerAll(): void {
  // Takes from the front until the queue is empty, because an answer may cause new requests that
  // join the same queue.
  for (let next = unanswered.shift(); next; next = unanswered.shift()) {
    send("MobileVyl.Plugin.ResponseSuccess", { callbackId: next.callbackId, ...next.answer() });
  }
}

beforeEach(() => {
  asked = [];
  unanswered = [];
  menu = { items: [], separators: [], isLate: false, fails: false };
  host.answers.executeMobileVylPluginAction = (_action: string, text: string, callbackId: string) => {
    const request = JSON.parse(text);
    const details = [request.id ?? request.frontstageId, request.closeBackstage];
    // Only undefined is dropped, so a closeBackstage of false still shows, as in "openFrontstage
    // bPage false".
    asked.push([request.requestId, ...details.filter((detail) => detail !== undefined)].join(" "));
    if (menu.fails) return JSON.stringify({ responseType: -1 });
    if (!menu.isLate) return JSON.stringify({ responseType: 1, ...answer(request) });
    unanswered.push({ callbackId, answer: () => answer(request) });
    return JSON.stringify({ responseType: 2 });
  };
});

const takeAsked = () => asked.splice(0);

function create(items: Item[], rest: Partial<typeof menu> = {}) {
  Object.assign(menu, { items }, rest);
  lastMenu += 1;
  const uniqueId = `menu${lastMenu}`;
  // No items are handed over, so the backstage has to ask for each of them.
  const options = { items: [] };
  const content = { classId: "Backstage", isFrontstageControl: false, uniqueId, options };
  // Unless the host is late, the first pass is over when this returns, and the buttons are there.
  send("MobileVyl.Message.IConfigurable", { message: "initialized", ...content });
  const backstage = manager.Backstage() as unknown as Backstage;
  return {
    backstage,
    notify: (notification: string, notificationArgs?: unknown) =>
      send("MobileVyl.Message.IConfigurable", {
        message: "notification",
        uniqueId,
        notification,
        notificationArgs,
      }),
    /** What the buttons say, from top to bottom, with a line for each band. */
    shown: () =>
      backstage.m_items.flatMap((button) => [
        button.GetLabelView()?.GetText(),
        ...(button.m_separator ? ["--"] : []),
      ]),
    button: (id: string) =>
      backstage.m_items.find((button) => button.GetItem().id === id) as BackstageItemControl,
  };
}
const named = (...ids: string[]): Item[] => ids.map((id) => ({ id, label: id, frontstageId: `${id}Page` }));

test("the buttons stand in the host's order, whichever item comes first", () => {
  const { backstage, shown, notify } = create(named("a", "b", "c"), { isLate: true });
  expect(shown()).toEqual([]);
  // The list, then the items from the last to the first.
  const [list] = unanswered.splice(0);
  send("MobileVyl.Plugin.ResponseSuccess", { callbackId: list.callbackId, ...list.answer() });
  // The items now arrive as c, b, a; the buttons have to be sorted by position, not by arrival.
  unanswered.reverse();
  answerAll();
  expect(shown()).toEqual(["a", "b", "c"]);

  menu.items[1].isVisible = false;
  notify("itemsListChanged");
  answerAll();
  expect(shown()).toEqual(["a", "c"]);
  menu.items[1] = { ...menu.items[1], isVisible: true, isEnabled: false, label: "B" };
  takeAsked();
  notify("itemsListChanged");
  answerAll();
  // An item that was hidden may have changed meanwhile.
  expect([takeAsked(), shown()]).toEqual([
    ["getItemsList", "getItem b"],
    ["a", "B", "c"],
  ]);
  expect(backstage.m_items.map((button) => button.IsEnabled())).toEqual([true, false, true]);

  // A copy, because clearing the menu empties the array itself.
  const buttons = [...backstage.m_items];
  menu.items = [];
  notify("itemsListChanged");
  answerAll();
  expect([shown(), buttons.every((button) => button.__destroyed)]).toEqual([[], true]);
});

test("what is asked for during a pass takes one more pass, and one request an item", () => {
  const { backstage } = create(named("a"), { isLate: true });
  // The first pass still waits for its list, so these three calls together ask for one more pass.
  for (let i = 0; i < 3; i++) backstage.Update();
  const heard = vi.fn();
  backstage.GetItem("a", heard);
  backstage.GetItem("a", heard);
  backstage.GetItem("unknown", heard);
  answerAll();
  // The list's answer needs "a" too, but that request is under way and the pass only joins those
  // who wait. The second pass finds "a" known and asks for the list alone.
  expect(takeAsked()).toEqual(["getItemsList", "getItem a", "getItem unknown", "getItemsList"]);
  const [[first], [second], [unknown]] = heard.mock.calls;
  expect([first.id, second === first, unknown]).toEqual(["a", true, null]);

  // A known item is handed over during the call, without a request.
  backstage.GetItem("a", heard);
  expect([takeAsked(), heard.mock.lastCall]).toEqual([[], [first]]);
  // The host's answer that there is none isn't kept, so the same id is asked for again.
  backstage.GetItem("unknown", heard);
  expect(takeAsked()).toEqual(["getItem unknown"]);
});

test("a changed item keeps its object, and its button says so", () => {
  const { notify, shown, button } = create(named("a", "b"));
  const before = [button("a"), button("a").GetItem()];
  menu.items[0].label = "A";
  notify("itemChanged", "a");
  // The host hasn't told of this change, so b's button keeps the old label until the full update.
  menu.items[1].label = "B";
  expect(shown()).toEqual(["A", "b"]);
  notify("itemsListChanged", { action: "fullUpdate" });
  expect(shown()).toEqual(["A", "B"]);
  expect([button("a"), button("a").GetItem()]).toEqual(before);
});

test("an item's picture changes in place", () => {
  const { notify, button } = create([{ id: "a", iconPath: "one.png" }]);
  const pictures = () => {
    const { m_iconView: icon, m_itemImageView: image } = button("a");
    return [icon, image].map((view) => view?.GetPathObject()?.GetPath() ?? null);
  };
  // The number of child views has to stay the same, which shows that a replaced picture leaves no
  // view behind.
  const children = button("a").GetViews().length;
  for (const [record, expected] of [
    [{ iconPath: "two.png" }, ["two.png", null]],
    [{ iconPath: "", imagePath: "three.png" }, [null, "three.png"]],
    [{ imagePath: "four.png" }, [null, "four.png"]],
  ] as const) {
    // Fields that a step leaves out keep their value, so iconPath is still empty in the third
    // step.
    Object.assign(menu.items[0], record);
    notify("itemChanged", "a");
    expect([pictures(), button("a").GetViews().length]).toEqual([expected, children]);
  }
});

test("a line is drawn once, under the last button above it", () => {
  const hidden = (id: string) => ({ id, isVisible: false });
  // The buttons are at positions 2 and 5. Separator 1 has no button above it and draws nothing; 3
  // and 4 both fall under "2", which gets one line.
  const items = [hidden("0"), hidden("1"), ...named("2"), hidden("3"), hidden("4"), ...named("5")];
  const { notify, shown } = create(items, { separators: [1, 3, 4] });
  expect(shown()).toEqual(["2", "--", "5"]);
  notify("itemsListChanged");
  expect(shown()).toEqual(["2", "--", "5"]);
  menu.separators = [6];
  // The button of "2" goes at once, but the host still lists it, so the pass that follows makes it
  // anew. Separator 6 lies below both buttons and comes under "5".
  notify("itemsListChanged", { action: "removed", itemId: "2" });
  expect(shown()).toEqual(["2", "5", "--"]);
});

test("a failed answer leaves the menu as it is, and able to go on", () => {
  const { backstage, shown } = create(named("a"));
  menu.fails = true;
  const done = vi.fn();
  backstage.Update(done);
  backstage.GetItem("b", done);
  // The update calls back without arguments, the item with null, and the button of "a" stays.
  expect([shown(), done.mock.calls]).toEqual([["a"], [[], [null]]]);
  menu.fails = false;
  menu.items = named("a", "b");
  // A failure has to end the pass, or this call would only wait for one that never finishes.
  backstage.Update();
  expect(shown()).toEqual(["a", "b"]);
});

test("a pressed tab opens its frontstage, or closes the menu when that is open", () => {
  const { backstage, button } = create(named("a", "b"));
  const active = () => backstage.m_items.filter((tab) => tab.IsActive()).map((tab) => tab.GetItem().id);
  takeAsked();
  // A press asks the host to close the menu as well, while ActivateItem leaves it open.
  button("a")._OnPressed(button("a"));
  expect([takeAsked(), active()]).toEqual([["openFrontstage aPage true"], ["a"]]);
  backstage.ActivateItem("b");
  expect([takeAsked(), active()]).toEqual([["openFrontstage bPage false"], ["b"]]);

  const frontstage = { GetFrontstageId: () => "aPage", IsOpen: () => true };
  // Makes the frontstage known as open under its id, so that pressing the tab closes the menu
  // instead of opening the page again.
  manager._FrontstageManager().m_frontstages.set("aPage", frontstage as any);
  manager.BroadcastMessage("frontstage_opened", [frontstage]);
  expect([takeAsked(), active()]).toEqual([[], ["a"]]);
  button("a")._OnPressed(button("a"));
  expect(takeAsked()).toEqual(["close"]);
  manager.BroadcastMessage("frontstage_closed", [frontstage]);
  expect(active()).toEqual([]);
  // The manager is shared, so the entry must not stay for the tests that follow.
  manager._FrontstageManager().m_frontstages.delete("aPage");
});

test("an active tab looks so under the mouse, and no longer than it is active", () => {
  const { backstage, button } = create(named("a", "b"));
  backstage.ActivateItem("a");
  const tab = button("a") as BackstageTabControl;
  const isMarked = () => [tab.GetLabelView()?.GetTextWeight(), tab.m_decoration?.GetBackgroundColor()];
  const marked = [FontWeight.Bold, ColorScheme.current.TabButtonDecoration_Active];
  expect(isMarked()).toEqual(marked);
  tab.OnPointerEnter();
  // The pointer must not replace the look of the active tab with that of a plain one.
  expect(isMarked()).toEqual(marked);
  backstage.ActivateItem("b");
  expect(isMarked()).toEqual([FontWeight.Normal, ColorScheme.current.TabButtonDecoration]);
});

test("a command runs its handler", () => {
  const { backstage, button } = create([
    { id: "a", type: "Command" },
    { id: "b", type: "Other" },
  ]);
  // The item of type "Other" gets no button, yet it counts as answered, so the pass still ends.
  expect(backstage.m_items).toHaveLength(1);
  // Drops what was logged so far, so that only the command's own line is compared.
  host.takeLog();
  button("a")._OnActivated(EventSource.User);
  expect(host.takeLog()).toEqual(["Command handler for backstage command 'a' is not set."]);
  const run = vi.fn();
  (button("a").GetItem() as BackstageCommand).OnExecuted(run);
  backstage.ActivateItem("a");
  expect(run.mock.calls).toEqual([[]]);
});

test("the drawer moves when the host says so", () => {
  const { backstage, notify } = create([]);
  const events: string[] = [];
  for (const event of ["backstage_opening", "backstage_opened", "backstage_closed"]) {
    manager.RegisterMessageListener(event, (menu) => {
      // These listeners stay registered on the shared manager, so the menus of later tests have to
      // be kept out of the list.
      if (menu === backstage) events.push(event);
    });
  }
  const moves = () => host.take("View_OpenDrawer", "View_CloseDrawer").map(([name]) => name);
  const opened = () => events.push("callback");
  takeAsked();
  backstage.Open(opened);
  backstage.Open(opened);
  // Opening only asks the host; the drawer doesn't move before the notification.
  expect([takeAsked(), moves()]).toEqual([["open", "open"], []]);
  notify("open");
  notify("open");
  // The second notification finds the drawer opening already and moves nothing. It counts as open
  // only once the layout reports it.
  expect([moves(), backstage.IsOpen()]).toEqual([["View_OpenDrawer"], false]);
  manager.m_layout?._OnDrawerOpened();
  expect([events.splice(0), backstage.IsOpen()]).toEqual([
    ["backstage_opening", "callback", "callback", "backstage_opened"],
    true,
  ]);
  notify("close");
  notify("close");
  // The menu is no longer open as soon as it starts to close, but the event waits for the drawer.
  expect([moves(), backstage.IsOpen(), events]).toEqual([["View_CloseDrawer"], false, []]);
  manager.m_layout?._OnDrawerClosed();
  expect(events).toEqual(["backstage_closed"]);
});

test("callers and listeners that fail keep the menu neither from being made nor from telling that it is open", () => {
  const fail = () => {
    throw new Error("no");
  };
  // Serves both as a callback, called without arguments, and as a listener, called with the
  // backstage.
  const opened = vi.fn(() => false);
  manager.RegisterMessageListener("backstage_initialized", fail);
  manager.RegisterMessageListener("backstage_opened", opened);
  manager.m_backstageCreatedCallbacks.push(fail);
  const { backstage, notify } = create(named("a"));
  backstage.Open(fail);
  backstage.Open(opened);
  manager.m_layout?._OnDrawerOpened();
  // The button goes and its item has to be read again, so a last request "getItem a" shows that
  // the menu still hears the host.
  notify("itemsListChanged", { action: "removed", itemId: "a" });
  expect([opened.mock.calls, takeAsked().at(-1)]).toEqual([[[], [backstage]], "getItem a"]);
  manager.UnregisterMessageListener(null, fail);
  manager.UnregisterMessageListener(null, opened);
  host.takeLog();
});

test("answers that come after the end change nothing", () => {
  const { backstage } = create(named("a"), { isLate: true });
  const heard = vi.fn();
  backstage.GetItem("a", heard);
  backstage._OnDestroy();
  answerAll();
  // The late list starts no pass over the items, and the late item reaches no callback.
  expect([takeAsked(), heard.mock.calls, backstage.m_items]).toEqual([["getItemsList", "getItem a"], [], []]);
});
