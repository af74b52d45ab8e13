/*
 * Runs browsers of pages against a recording host and checks which page is shown, which names wait
 * on the way back and which container new pages load into. `create` builds a browser in the shared
 * root container, and its first page loads during construction. The `open` and `close` it returns
 * broadcast the frontstage's events, and a browser notes the pages that are left only between the
 * two. The manager and the page registry are shared by the tests, so each test destroys its
 * browsers.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../ui.ts";
import { ConfigurableUiManager } from "./ConfigurableUiManager.ts";
import type { Frontstage } from "./Frontstage.ts";
import { ViewGroupBrowser } from "./ViewGroupBrowser.ts";

const manager = ConfigurableUiManager.GetManager();

function register(name: string): void {
  class Page extends MobileVylUiViewGroup {
    override GetName = () => name;
  }
  MobileVylUiViewGroup.RegisterViewGroupConstructor(Page, name);
}
for (const name of ["A", "B", "C"]) register(name);

const go = (name: string) => MobileVylUiViewGroup.LoadByName(name);
const shown = () => MobileVylUiViewGroup.GetLoadedViewGroup()?.GetName();
const root = new MobileVylUiContainerView();

beforeEach(() => {
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  MobileVylUiViewGroup.SetDefaultContainerView(root);
});

function create(initialViewGroupName: string, initialViewGroupSourceFile?: string) {
  const viewContext = mobilevyl.s_context?.GetDefaultViewContext() as any;
  const info = { classId: "ViewGroupBrowser", uniqueId: "1", id: "browser", viewContext };
  const browser = new ViewGroupBrowser(info, root, { initialViewGroupName, initialViewGroupSourceFile });
  // The browser compares frontstages by identity and calls nothing on them here, so an empty
  // object will do.
  const frontstage = {} as Frontstage;
  browser._SetFrontstage(frontstage);
  return {
    browser,
    open: () => manager.BroadcastMessage("frontstage_opened", [frontstage]),
    close: () => manager.BroadcastMessage("frontstage_closing", [frontstage]),
  };
}

test("the way back is the way that was gone while the frontstage was open", () => {
  const { browser, open, close } = create("A");
  open();
  go("B");
  // Loading B again unloads it first, which puts "B" on the stack; the load that follows takes it
  // off, so only "A" stays.
  go("B");
  go("C");
  // Another frontstage is closing, so the browser goes on following and C still puts "B" on the
  // stack.
  manager.BroadcastMessage("frontstage_closing", [{}]);
  expect(browser.m_viewgroupStack).toEqual(["A", "B"]);
  close();
  go("A");
  go("C");
  open();
  const back = () => [browser.GoBack(), shown()];
  expect([back(), back(), back()]).toEqual([
    [true, "B"],
    [true, "A"],
    [false, "A"],
  ]);
  // The failed GoBack has to leave the browser remembering again, or "A" would be missing here.
  go("C");
  expect(browser.m_viewgroupStack).toEqual(["A"]);
  browser._OnDestroy();
});

test("pages that are gone are passed over on the way back", () => {
  const { browser, open } = create("A");
  open();
  register("D");
  for (const name of ["B", "D", "C"]) go(name);
  MobileVylUiViewGroup.UnregisterViewGroupConstructor("D");
  // "D" is taken from the stack and can't be loaded, so the same call goes on to "B".
  expect([browser.GoBack(), shown()]).toEqual([true, "B"]);
  register("D");
  for (const name of ["A", "D", "C"]) go(name);
  // With "D" as the only name the stack runs empty, and C stays loaded because nothing took its
  // place.
  browser.m_viewgroupStack = ["D"];
  MobileVylUiViewGroup.UnregisterViewGroupConstructor("D");
  expect([browser.GoBack(), shown()]).toEqual([false, "C"]);
  go("A");
  expect(browser.m_viewgroupStack).toEqual(["C"]);
  MobileVylUiViewGroup.GetLoadedViewGroup()?.PresentViewGroup(MobileVylUiViewGroup).Unload();
  expect([browser.GoBack(), shown()]).toEqual([true, "C"]);
  browser._OnDestroy();
});

test("the first page comes from its script when nobody has registered it", () => {
  host.answers.executeScriptFromFile = () => register("E");
  const { browser } = create("E", "scripts/E");
  // The frontstage never opened, so the browser hasn't noted E as its page and must know it by its
  // container.
  expect([shown(), host.take("executeScriptFromFile").length]).toEqual(["E", 1]);
  // Its frontstage may close before it has opened.
  browser._OnDestroy();
  expect(shown()).toBeUndefined();
});

test("a first page that fails leaves the browser standing", () => {
  create("A").browser._OnDestroy();
  host.answers.executeScriptFromFile = () => {
    throw new Error("no such file");
  };
  host.takeLog();
  const { browser, open } = create("F", "scripts/F");
  expect(host.takeLog()).toEqual(["Failed to load the first view group 'F': Error: no such file"]);
  open();
  go("B");
  expect([shown(), MobileVylUiViewGroup.GetLoadedViewGroup()?.GetContainerView()]).toEqual(["B", browser]);
  browser._OnDestroy();
});

test("pages load into the newest browser that lives", () => {
  const target = () => MobileVylUiViewGroup.GetDefaultContainerView();
  const first = create("A");
  const second = create("B");
  expect(target()).toBe(second.browser);
  // The loaded page lies in the second browser, so the end of the first must not unload it.
  first.browser._OnDestroy();
  expect([target(), shown()]).toEqual([second.browser, "B"]);
  const third = create("C");
  third.browser._OnDestroy();
  expect(target()).toBe(second.browser);
  second.browser._OnDestroy();
  // C went with the third browser, so nothing is loaded any more, and the root is the default
  // again.
  expect([target(), shown()]).toEqual([root, undefined]);
});
