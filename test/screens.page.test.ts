/** The app's own screens, from its layout files: the menu, the tool bars, and what is left after many quick switches. */
import { beforeAll, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { layer } from "../host/bridge/layer.ts";
import { pressBack } from "../host/native/device/lifecycle.ts";
import { layoutPass } from "../host/native/layout/layoutPass.ts";
import type { mobilevyl } from "../src/framework/bridge/nameSpace.ts";
import type { ConfigurableUiManager } from "../src/framework/screens/ConfigurableUiManager.ts";
import { startApp } from "./support/app.ts";

/**
 * One app serves all tests in this file, so what a test leaves open is where the next one begins.
 * They hand over with modelViewer open and the menu closed.
 */
let app: Awaited<ReturnType<typeof startApp>>;
let manager: ConfigurableUiManager;

const openId = () => manager.Frontstage()?.GetFrontstageId();
const mainButton = "taskManager_MainButton";
const menuTexts = ["Sign In", "Open", "Settings", "Help", "Community", "About"];
/**
 * Counts an element as hidden by its visibility style too, not just when it takes no room.
 */
const isSeen = (element: Element) => element.checkVisibility({ visibilityProperty: true });
/** Waits until the drawer has stopped. */
const menuIs = (isOpen: boolean) =>
  expect
    .poll(() => {
      // The drawer is fully open when its left side is at 0. While it slides away that is no
      // longer so, and the other two values must tell that closing is over.
      const isThere = app.frame("Backstage").left === 0;
      return [manager.Backstage().IsOpen(), isSeen(app.view("Backstage")), isThere];
    })
    .toEqual([isOpen, isOpen, isOpen]);

async function open(id: string): Promise<void> {
  manager.Frontstage(id).Open();
  await app.settle();
}

beforeAll(async () => {
  app = await startApp({ frontstage: "modelViewer" });
  manager = app.ui.configurableui.ConfigurableUiManager.GetManager();
});

test("the menu opens from the main button and by a swipe, and leads to a page", async () => {
  const finger = app.finger();
  await app.tap(mainButton);
  await menuIs(true);
  expect(app.texts()).toEqual(menuTexts);

  // A tap beside the drawer closes it. The viewer shows no text of its own, so the list is empty
  // then.
  await app.tap({ x: 600, y: 300 });
  await menuIs(false);
  expect(app.texts()).toEqual([]);

  // The swipe starts 4 pixels from the left side and goes mostly sideways.
  await finger.down({ x: 4, y: 400 });
  await finger.move(100, 410);
  await finger.up();
  await menuIs(true);
  pressBack();
  await menuIs(false);

  await app.tap(mainButton);
  await menuIs(true);
  await app.tap("About");
  await menuIs(false);
  expect(openId()).toBe("about");
  await open("modelViewer");
});

test("the menu closes an open tool panel, and goes with the choice of a page, however fast", async () => {
  const finger = app.finger();
  const swipe = async () => {
    await finger.down({ x: 4, y: 700 });
    await finger.move(300, 710);
    await finger.up();
  };
  // The finger stays down until the two texts of the panel show; lifted at once, it would be a
  // plain tap on the tool.
  await finger.down("taskManager_Item_Ostrel.Tool.MeasureOptions");
  await vi.waitFor(() => expect(app.texts()).toHaveLength(2));
  await finger.up();
  await swipe();
  await menuIs(true);
  // The whole list is compared, so a text left over from the panel would fail here.
  await vi.waitFor(() => expect(app.texts()).toEqual(menuTexts));
  await app.tap({ x: 600, y: 300 });
  await menuIs(false);

  // Here nothing waits for the drawer to stop between the swipe and the tap, unlike above.
  await swipe();
  await app.tap("About");
  await menuIs(false);
  expect(openId()).toBe("about");
  await open("modelViewer");
});

test("the menu follows the finger, and stays closed when it is pulled back", async () => {
  const finger = app.finger();
  // The right side of the drawer, which is the one that follows the finger.
  const edge = () => {
    const { left, width } = app.frame("Backstage");
    return left + width;
  };
  await finger.down({ x: 4, y: 700 });
  // The drawer's side stays 20 pixels behind the finger: 40, 130, then 80. The last step goes
  // back, and so letting go closes the menu though it was well on its way.
  for (const x of [60, 150, 100]) {
    await finger.move(x, 700);
    await expect.poll(edge).toBeCloseTo(x - 20);
  }
  await finger.up();
  await menuIs(false);
});

test("who opens the menu by keys is in it, finds nothing else, and comes back", async () => {
  const focused = () => (document.activeElement as HTMLElement).dataset.id;
  app.view(mainButton).focus();
  await app.type("{Enter}");
  await menuIs(true);
  expect(focused()).toBe("Backstage_Item_signin");
  // The button lies within an inert part of the page, so neither keys nor a screen reader get to
  // it while the menu is open.
  expect(app.view(mainButton).closest("[inert]")).not.toBeNull();
  await app.type("{Escape}");
  await menuIs(false);
  expect(focused()).toBe(mainButton);
});

test("Back closes the menu, whoever has opened it; only another one at once leaves the app", async () => {
  const context = app.ui.MobileVylUiContext.GetContext();
  // Returns true when it has used the press. With the menu already open it returns false, which
  // leaves the press to the menu, and that closes.
  const openMenu = () => {
    if (manager.Backstage().IsOpen()) return false;
    manager.Backstage().Open();
    return true;
  };
  const leave = vi.fn();
  context.RegisterBackButtonPressedAndroidMessageListener(openMenu);
  try {
    await app.tap(mainButton);
    await menuIs(true);
    pressBack(leave);
    await menuIs(false);
    // Whoever does something else stays.
    await app.type("a");
    // Without the key typed before, this press would follow the closing one at once and leave the
    // app. Now the listener gets it and opens the menu.
    pressBack(leave);
    await menuIs(true);
    // The Escape key leaves nothing.
    pressBack();
    await menuIs(false);
    pressBack();
    await menuIs(true);
    pressBack(leave);
    await menuIs(false);
    expect(leave).not.toHaveBeenCalled();
    // Nothing has come between this press and the one that closed the menu, so it leaves, although
    // the listener could open the menu again.
    pressBack(leave);
    expect(leave).toHaveBeenCalledOnce();
  } finally {
    // The app is shared, so a listener left behind would go on answering Back after this test,
    // even after a failed one.
    context.UnregisterBackButtonPressedAndroidMessageListener(openMenu);
  }
});

test("a page that isn't there leads to the menu, or back to the page before", async () => {
  const { MobileVylUiViewGroup } = app.ui;
  // From here on Settings can't be built, and a page with a button stands in for it. Neither this
  // nor the new About is undone, so both hold for the tests below.
  MobileVylUiViewGroup.UnregisterViewGroupConstructor("Settings");
  await open("settings");
  await app.tap("Open the menu");
  await menuIs(true);
  class About extends MobileVylUiViewGroup {
    override GetName = () => "About";
  }
  MobileVylUiViewGroup.RegisterViewGroupConstructor(About, "About");
  await app.tap("About");
  await menuIs(false);
  // This time a page was open before, so the button offers to go back instead of opening the menu.
  MobileVylUiViewGroup.LoadByName("Settings");
  await app.settle();
  await app.tap("Go back");
  expect(MobileVylUiViewGroup.GetLoadedViewGroup()).toBeInstanceOf(About);
  await open("modelViewer");
});

test("a modal screen leads back to the one below", async () => {
  await open("redlineViewer");
  await open("formViewer");
  // On a modal screen the main button closes that screen and not the menu's drawer: first the
  // form, then the redlines.
  await app.tap(mainButton);
  expect(openId()).toBe("redlineViewer");
  await app.tap(mainButton);
  expect(openId()).toBe("modelViewer");
});

test("on a low window the tool bar scrolls, and its panels stay within reach", async () => {
  // Kept so that the window can get its size back at the end, for the tests that follow.
  const { innerWidth, innerHeight } = window;
  const tool = "taskManager_Item_Orvendel.Tool.UndoRedo";
  const finger = app.finger();
  const bottomOf = (id: string) => app.frame(id).top + app.frame(id).height;
  await open("redlineViewer");
  await page.viewport(568, 320);
  await vi.waitFor(() => expect(bottomOf("taskManager")).toBe(320));
  // Moves in three parts, as a finger does: for -150 it goes from 200 to 155, 110 and 50.
  const scroll = async (distance: number) => {
    await finger.down({ x: 32, y: 200 });
    for (const part of [0.3, 0.6, 1]) await finger.move(32, 200 + part * distance);
    await finger.up();
  };
  // The tool must begin out of sight, or the scrolling below would prove nothing.
  expect(bottomOf(tool)).toBeGreaterThan(320);
  await scroll(-150);
  await vi.waitFor(() => expect(bottomOf(tool)).toBeLessThanOrEqual(320));

  await finger.down(tool);
  await vi.waitFor(() => expect(app.texts()).toEqual(["Undo", "Redo"]));
  await finger.up();
  await vi.waitFor(() => expect(bottomOf("taskManager_Item_Orvendel.Message.MarkupRedo")).toBeLessThan(320));
  // Scrolling the bar also closes the panel that belongs to one of its tools.
  await scroll(100);
  await vi.waitFor(() => expect(app.texts()).toEqual([]));
  await page.viewport(innerWidth, innerHeight);
  await open("modelViewer");
});

test("hosts may report every layout: frames that stay as they are change no rule", async () => {
  // The spy still calls the real function, so the layer works as usual while the reports are
  // collected.
  const reports = vi.spyOn(layer, "__setMobileVylScriptViewLayout");
  for (const id of ["settings", "redlineViewer", "modelViewer"]) {
    await open(id);
    // A later report of the same view replaces the earlier one. The calls add up over the three
    // screens, so the map may also hold views of those before.
    const latest = new Map(reports.mock.calls.map((frame) => [frame[0], frame]));
    for (const frame of latest.values()) layer.__setMobileVylScriptViewLayout(...frame);
    // The id is part of the comparison to name the screen in a failure, and the size makes sure
    // that there was something to report again.
    expect([id, latest.size > 0, layoutPass.needed]).toEqual([id, true, false]);
  }
  reports.mockRestore();
});

test("after fifty quick changes one screen shows, and nothing is left behind", async () => {
  const pages = ["about", "settings", "modelViewer", "redlineViewer", "formViewer", "walk"];
  // Thirteen changes: six pages, five calls on the open page or the menu, and two ways of waiting.
  // The rest follow each other without a pause, which is where leftovers would come from.
  const changes = [
    ...pages.map((id) => () => manager.Frontstage(id).Open()),
    () => manager.Frontstage()?.Close(),
    () => manager.Frontstage()?.Minimize(),
    () => manager.Frontstage()?.Restore(),
    () => manager.Backstage().Open(),
    () => manager.Backstage().Close(),
    () => new Promise((resolve) => setTimeout(resolve)),
    () => app.settle(),
  ];
  const container = app.view("ConfigurableUiLayoutView_ContentContainer");
  /** The model lies behind the screens that show it. */
  const shown = () => [...container.children].filter((child) => isSeen(child) && !child.matches(".viewport"));
  const { s_views } = (globalThis as unknown as { quorvel: { mobilevyl: typeof mobilevyl } }).quorvel
    .mobilevyl;
  /** Of the host and of the layer. */
  const counts = () => [container.querySelectorAll("*").length, s_views.size];

  // Once each: frontstages stay known, and some keep their views, with what minimizing adds.
  for (const id of pages) {
    await open(id);
    manager.Frontstage()?.Minimize();
    manager.Frontstage()?.Restore();
    await app.settle();
  }
  await open("about");
  // Taken on the about page after each page was open once, and compared on the same page at the
  // end. Taken earlier, views that are rightly kept would count as left behind.
  const before = counts();
  // Always the same chance, so that a failure comes again.
  let seed = 7;
  for (let i = 0; i < 50; i++) {
    // The product stays far below 2 to the power of 53, so it is exact. The first seed is 7 *
    // 48271 = 337897, whose remainder by 13 is 1: settings opens first.
    seed = (seed * 48271) % 0x7fffffff;
    await changes[seed % changes.length]();
  }
  await open("modelViewer");
  expect(openId()).toBe("modelViewer");
  expect(shown()).toHaveLength(1);
  expect(shown()[0].contains(app.view("taskManager_Item_Ostrel.Tool.MeasureOptions"))).toBe(true);
  await open("about");
  expect(shown()).toHaveLength(1);
  expect(counts()).toEqual(before);
});
