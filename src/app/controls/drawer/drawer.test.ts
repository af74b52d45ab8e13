/*
 * Drives a real ConfigurableDrawer against a simulated host and compares its panes, tabs, inset,
 * width and outgoing messages. `create` builds a screen with a control, lays both out, runs the
 * delayed work and empties the message queue, so that a test sees just what it causes itself. The
 * helpers read the module's `screen` and `control` whenever they are called, and so follow a
 * second `create` within a test. Nothing lays out by itself: a changed inset reaches the drawer's
 * reported position when `layOut` is called.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiContext, MobileVylUiView } from "../../../framework/ui.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ConfigurableDrawer } from "./ConfigurableDrawer.ts";
import type { DrawerPane } from "./MobileVylUiDrawer.ts";

const context = MobileVylUiContext.GetContext();
let screen: MobileVylUiContainerView;
let control: ConfigurableDrawer;

/**
 * A function and not a constant, because `create` replaces the control.
 */
const drawer = () => control.m_drawer;
const options = {
  position: "right",
  minSize: 320,
  maxSize: 600,
  stretching: true,
  alwaysShowSelectorPane: true,
} as const;

/**
 * The mocked view context hands out the screen that was built just before. The last two calls run
 * what the start has delayed and drop its messages, which would otherwise turn up in the first
 * assertion.
 */
function create(layout: object = options, width = 1024, height = 768): void {
  screen = new MobileVylUiContainerView();
  vi.spyOn(context, "GetDefaultViewContext").mockReturnValue({
    GetContainerView: () => screen,
    IsVisible: () => true,
  } as never);
  host.place(screen.GetId(), 0, 0, width, height);
  const info = { id: "drawer", classId: "ConfigurableDrawer", uniqueId: "1", viewContext: null as never };
  control = new ConfigurableDrawer(info, screen, layout);
  screen.AddView(control);
  layOut(height);
  host.runDelayed();
  sent();
}
/** As the host reports it after the screen has changed. */
function layOut(height: number, width = screen.GetWidth()): void {
  host.place(screen.GetId(), 0, 0, width, height);
  // The inset is negative by as much as the drawer reaches into the screen: at -368 on a screen of
  // 1024 its left edge is placed at 656.
  const inset = drawer()._GetDrawerInset();
  host.place(drawer().GetId(), width + inset, 0, drawer().m_width, height);
}
/**
 * Takes the messages out of the queue, so a second call returns just the newer ones. They are
 * shortened to their endings, such as "Close" and "Open".
 */
const sent = () =>
  host
    .take("__sendMobileVylMessageToUiThread")
    .map(([, type]) => String(type).replace("Orvendel.Message.Drawer", ""));

/**
 * The priority is set before the pane is added, so that it can decide the place. Without one the
 * pane keeps its default.
 */
function addPane(name: string, priority?: number): DrawerPane {
  const pane: DrawerPane = new MobileVylUiView();
  pane.SetPlatformTargetId(name);
  if (priority !== undefined) pane.SetDrawerPriority(priority);
  control.AddDrawerItem(pane);
  return pane;
}
const names = () => drawer().m_items.map((item) => item.GetPlatformTargetId());
const shown = () =>
  drawer()
    .m_items.filter((item) => item.m_visible)
    .map((item) => item.GetPlatformTargetId());
/**
 * The names of the panes whose tabs are active. Compared with `shown`, it tells whether strip and
 * content agree.
 */
const marked = () =>
  drawer()
    .m_selectorItems.filter((tab) => tab.IsActive())
    .map((tab) => tab.item?.GetPlatformTargetId());

/** Follows a finger that takes hold of the first tab and drags the drawer's inner edge to that depth. */
function dragTo(depth: number, isReleased = true): number {
  const tab = drawer().m_selectorItems[0];
  const width = screen.GetWidth();
  // From the screen to the drawer's own coordinates. It has to be worked out anew for each move,
  // since the drawer's left edge travels with the finger.
  const x = (place: number) => place - drawer().GetLeftPosition();
  const start = width + drawer()._GetDrawerInset();
  tab.OnPointerDown(0, 20, 7, true);
  // Negative when the drawer is pulled out. From closed, at 47 on a screen of 1024, `start` is
  // 977, and a depth of 500 gives 1024 - 500 - 977 = -453.
  const way = width - depth - start;
  // Two steps with a layout between them, so that a drawer that reckons from an outdated position
  // misses the goal.
  for (const part of [0.5, 1]) {
    tab.OnPointerMove(x(start + way * part), 20, 7, true);
    layOut(drawer().GetHeight());
  }
  // Another finger.
  tab.OnPointerMove(300, 20, 8, true);
  // Read before the finger is lifted, because the release may snap the drawer to another place.
  const reached = -drawer()._GetDrawerInset();
  if (isReleased) tab.OnPointerUp(0, 20, 7, true);
  layOut(drawer().GetHeight());
  return reached;
}
/**
 * How far the drawer reaches into the screen, and its width. Closed it is [47, 368], where 368 is
 * the `minSize` of 320 plus a tab's 48.
 */
const state = () => [-drawer()._GetDrawerInset(), drawer().m_width];

// The mocks are restored first, since `create` sets one again. `DrawerClosesToSkip` is static and
// would carry its count from one test into the next.
beforeEach(() => {
  vi.restoreAllMocks();
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockReturnValue(null as never);
  OrvendelUi.DrawerClosesToSkip = 0;
  create();
});

test("panes stand in the order of their priorities, and the last to come shows", () => {
  // Index 1 comes last and therefore shows. Later "0 again" lands behind the pane that already has
  // priority 0, and "last", without a priority, goes to the end.
  for (const index of [3, 0, 2, 1]) {
    const pane = new MobileVylUiView();
    pane.SetPlatformTargetId(String(index));
    control.InsertDrawerItemAtIndex(pane, index);
  }
  expect([names(), shown(), marked()]).toEqual([["0", "1", "2", "3"], ["1"], ["1"]]);
  addPane("last");
  addPane("0 again", 0);
  expect(names()).toEqual(["0", "0 again", "1", "2", "3", "last"]);
  // The tabs are new ones: the shown pane's is marked again.
  control.AddDrawerItem(new MobileVylUiView(), false);
  expect([shown(), marked()]).toEqual([["0 again"], ["0 again"]]);
});

test("what takes a removed pane's place shows; without panes the drawer closes and hides", () => {
  const panes = ["a", "b", "c"].map((name) => addPane(name));
  control.ShowDrawer();
  expect(control.IsDrawerItemSelected(panes[2])).toBe(true);
  // "c" was showing, yet the removal of "a" at index 0 brings up "b", which moves to that index.
  // Removing "c" afterwards changes nothing in view.
  control.RemoveDrawerItem(panes[0], false);
  expect([shown(), panes[0].__destroyed, control.GetActiveDrawerItem()]).toEqual([["b"], true, panes[1]]);
  control.RemoveDrawerItem(panes[2]);
  expect(shown()).toEqual(["b"]);
  control.Open();
  sent();
  control.RemoveAllDrawerItems();
  expect([sent(), drawer().m_visible, drawer().m_selectorItems]).toEqual([["Close"], false, []]);
  control.ShowDrawer();
  expect(drawer().m_visible).toBe(false);
});

test("the strip's frame shows with the tabs only; a pane that was added twice shows all the same", () => {
  create({ ...options, alwaysShowSelectorPane: false });
  const frame = () => [drawer().m_handleStartCap, drawer().m_tabBorder, drawer().m_activeBackground];
  const isFrameShown = () => frame().map(({ m_visible }) => m_visible);
  const pane = addPane("a");
  // A single pane has no tab under these options; the second one brings the tabs and, with them,
  // the frame.
  control.ShowDrawer();
  expect([drawer().m_selectorItems, isFrameShown()]).toEqual([[], [false, false, false]]);
  control.Open();
  addPane("b");
  expect(isFrameShown()).toEqual([true, true, true]);
  control.AddDrawerItem(pane);
  expect(shown()).toEqual(["a", "a"]);
});

test("a released drawer snaps open or closed, and keeps a width beyond its smallest", () => {
  addPane("a");
  control.ShowDrawer();
  // Each row starts where the one before has ended. 120 closes and 130 opens; 500 sends nothing
  // because the drawer is open already; 980 ends at 955; closing brings the width back to 368.
  for (const [depth, after, message] of [
    [120, [47, 368], "Close"],
    [130, [368, 368], "Open"],
    [500, [500, 500], undefined],
    [955, [955, 955], undefined],
    [980, [955, 955], undefined],
    [10, [47, 368], "Close"],
  ] as const) {
    sent();
    dragTo(depth);
    expect([depth, state(), sent()]).toEqual([depth, after, message ? [message] : []]);
  }
});

test("the drawer keeps to the finger also where the host lays out at once", () => {
  addPane("a");
  // Kept before the spy replaces it, and called with the drawer as `this`, so the real method runs
  // and the layout follows within the same pointer move.
  const set = drawer()._SetDrawerInset;
  vi.spyOn(drawer(), "_SetDrawerInset").mockImplementation((inset) => {
    set.call(drawer(), inset);
    layOut(768);
  });
  expect(dragTo(500)).toBe(500);
});

test("a drag that the system takes over ends as if the finger was lifted", () => {
  addPane("a");
  control.ShowDrawer();
  dragTo(300, false);
  // At 300 the drawer is beyond the depth at which it opens, so the cancel takes it to 368, like a
  // release.
  drawer().m_selectorItems[0]._OnPointerCancel(0, 0, 7, false, true);
  expect(state()).toEqual([368, 368]);
});

test("panes that come and go under a finger neither stop the drag nor leave the drawer half open", () => {
  const pane = addPane("a", 1);
  control.ShowDrawer();
  dragTo(150, false);
  const [held] = drawer().m_selectorItems;
  // Priority 0 puts "b" in front. The held tab must be the same object at index 1, or the drag
  // would lose its target.
  addPane("b", 0);
  expect([drawer().m_selectorItems[1], marked()]).toEqual([held, ["b"]]);
  // The drawer's left edge is at 1024 - 150 = 874. A finger 60 to the left of it asks for a depth
  // of 210.
  held.OnPointerMove(-60, 20, 7, true);
  expect(state()).toEqual([210, 368]);
  held._OnPointerDown(0, 20, 7, false, true);
  control.RemoveDrawerItem(pane);
  expect([state(), held.__destroyed]).toEqual([[368, 368], true]);
});

test("the drawer is in use from when somebody opens it, however he does that, until it closes", () => {
  const press = (button: MobileVylUiView | null) => button?.OnPressGesture();
  addPane("a");
  control.ShowDrawer();
  const ways = [
    () => press(drawer().m_handle),
    () => press(drawer().m_selectorItems[0]),
    () => dragTo(300),
    () => dragTo(300, false),
  ];
  for (const open of ways) {
    control.Close();
    // `Open` called by code doesn't count as use. The ways below stand for the user: the handle, a
    // tab, a finished drag and one still under way.
    expect([control.Open().IsInUse(), control.Close().IsInUse()]).toEqual([false, false]);
    layOut(768);
    open();
    expect([control.IsOpen(), control.IsInUse()]).toEqual([true, true]);
    // Ends the drag that the last way leaves unfinished.
    drawer()._OnSelectorPanePointerUp(drawer(), 0, 0, 7, true);
  }
  press(drawer().m_handle);
  expect([control.IsOpen(), control.IsInUse()]).toEqual([false, false]);
});

test("on an upright phone a drag never makes the open drawer jump; a narrower screen holds all of it", () => {
  create(options, 390, 844);
  addPane("a");
  control.Open();
  layOut(844);
  // The finger goes to 380, but the drawer stops at its width of 368. On a screen of 360 it is
  // made 360 wide instead.
  expect([dragTo(380), state()]).toEqual([368, [368, 368]]);
  create(options, 360, 640);
  control.Open();
  expect(state()).toEqual([360, 360]);
});

test("when the keyboard comes, a closed drawer stays closed and leaves it alone, and an open one keeps its width", () => {
  addPane("a");
  control.ShowDrawer();
  sent();
  // The height shrinks while the width stays. Nothing is sent at once; the delayed work sends one
  // "Close" and raises the count of closes to skip by one.
  layOut(400);
  expect([state(), sent()]).toEqual([[47, 368], []]);
  const skipped = OrvendelUi.DrawerClosesToSkip;
  host.runDelayed();
  expect([state(), sent(), OrvendelUi.DrawerClosesToSkip - skipped]).toEqual([[47, 368], ["Close"], 1]);
  dragTo(500);
  layOut(768);
  host.runDelayed();
  expect(state()).toEqual([500, 500]);
  // The screen turns. The drawer isn't painted wider than it.
  dragTo(900);
  // Now the width changes too, to 768. The 900 no longer fits, and the drawer falls back to 368
  // with a largest size of 388.
  layOut(1024, 768);
  expect([state(), drawer().m_maxSize]).toEqual([[368, 368], 388]);
  control.Close();
  expect(OrvendelUi.DrawerClosesToSkip - skipped).toBe(1);
});

test("on a phone on its side all tabs can be reached", () => {
  create(options, 780, 360);
  for (const name of ["a", "b", "c", "d", "e"]) addPane(name);
  const end = () => {
    const tabs = drawer().m_selectorItems;
    // Without the first tab, whose inset isn't a gap between two tabs.
    const gaps = tabs.slice(1).reduce((sum, tab) => sum + tab.GetTopInset(), 0);
    const sizes = tabs.reduce((sum, tab) => sum + tab.m_height, 0);
    return (drawer().m_handle?.GetTopInset() ?? 0) + 48 + 16 - 7 + sizes + gaps;
  };
  expect(end()).toBeLessThanOrEqual(360);
  expect(drawer().m_selectorItems[0].m_height).toBe(48);
  layOut(300);
  expect(end()).toBeLessThanOrEqual(300);
  layOut(700);
  expect(drawer().m_handle?.GetTopInset()).toBe(100);
});

test("minimizing closes and hides the drawer; what the layout file leaves out is off", () => {
  addPane("a");
  control.Open().Show();
  control._OnMinimize();
  expect([drawer().m_visible, state()]).toEqual([false, [47, 368]]);
  // Restoring shows the drawer but doesn't open it again, though it was open before.
  control._OnRestore();
  expect([drawer().m_visible, state()]).toEqual([true, [47, 368]]);
  // The text "yes" doesn't count as true, and a `minSize` that is left out becomes 300.
  create({ position: "right", draggable: false, swipeClose: "yes" });
  const { m_drawerStretching, m_draggable, m_alwaysShowSelectorPane, m_swipeClose, m_minSize } = drawer();
  expect([m_drawerStretching, m_draggable, m_alwaysShowSelectorPane, m_swipeClose, m_minSize]).toEqual([
    false,
    false,
    false,
    false,
    300,
  ]);
});

test("shows how far a download of change sets is, and hears of none once it is gone", () => {
  const bar = control.m_progressBar;
  const tell = (type: string, data?: object) =>
    host.layer.__onMobileVylMessageReceived(`MVC.${type}.ChangeSetsDownload`, JSON.stringify(data ?? {}));
  const seen = () => [
    bar.GetParent() === screen,
    bar.m_visible,
    bar.statusView.GetText(),
    bar.progressBar.GetProgress(),
  ];
  tell("Progress", { message: "1 of 2", progress: 100 });
  expect(seen()).toEqual([true, true, "1 of 2", 100]);
  tell("Response");
  expect(bar.m_visible).toBe(false);
  // An empty message and a progress of 0 bring the bar back with the text and the value it had
  // before.
  tell("Progress", { message: "", progress: 0 });
  expect(seen()).toEqual([true, true, "1 of 2", 100]);
  // The host says no more.
  host.runDelayed();
  expect(bar.m_visible).toBe(false);
  tell("Progress");
  // After this the "Response" that would hide the bar has no effect. That it still counts as
  // visible proves that it has stopped listening.
  screen._OnDestroy();
  tell("Response");
  expect(bar.m_visible).toBe(true);
});

test("tabs and the handle have names for those who can't see their icons, in the language of the moment", () => {
  const pane = addPane("search");
  // Set after the pane was added, so the tab has no name yet. `OnLanguageChanged` has the pane set
  // its text anew and the tabs take it over.
  pane.SetDrawerTooltip("Search");
  pane.SetLocalizedText = () => pane.SetDrawerTooltip("Suche");
  const named = addPane("layers");
  const names = () => [drawer().m_handle, ...drawer().m_selectorItems].map((button) => button?.GetTooltip());
  expect(names()).toEqual(["Open", "", ""]);
  named.SetDrawerTooltip("Layers");
  control.Open().OnLanguageChanged();
  expect(names()).toEqual(["Close", "Suche", "Layers"]);
});
