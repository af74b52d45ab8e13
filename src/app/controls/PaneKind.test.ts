/*
 * Checks how panes are placed, shown, renewed and removed in the drawers of several frontstages,
 * and how the drawer is filled when the host's answers come late. The tests share one simulated
 * host: `drawer` gives the panes of the open frontstage, and setting `frontstage.id` switches to
 * another. Panes are plain containers, recorded in the order of their making, so that expectations
 * can name them by number. Everything shared is reset before each test, and answers of the host
 * take effect only once a `signal` has been awaited.
 */
import { beforeEach, expect, test } from "vitest";
import { signal } from "../../../test/support/hostRequests.ts";
import { appState, drawer, frontstage, resetPanes } from "../../../test/support/paneHost.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";
import { FillDrawer, switchedPanes } from "./drawer/FillDrawer.ts";
import { PaneKind } from "./PaneKind.ts";
import { panes } from "./panes.ts";

const made: MobileVylUiView[] = [];
const create = () => {
  const pane = new MobileVylUiContainerView();
  made.push(pane);
  return pane;
};
const scripts = globalThis as Record<string, any>;
/** By the order in which they were made. */
const shown = () =>
  drawer.panes.map((pane) => `${made.indexOf(pane)}${pane === drawer.active ? " shows" : ""}`);

beforeEach(() => {
  resetPanes();
  // Emptied in place, because `create` and `shown` hold on to this very array. The numbers start
  // at 0 again in each test.
  made.length = 0;
});

test("a new pane takes its place among the others, and that of the one before", () => {
  const last = new PaneKind<MobileVylUiContainerView>("Last");
  const second = new PaneKind<MobileVylUiContainerView>("Second", { index: 1 });
  const first = new PaneKind<MobileVylUiContainerView>("First", { index: 0 });
  for (const kind of [last, second, first]) kind.replace(create);
  // "Last" was made first, as number 0, but has no index and so stands behind those with 0 and 1.
  // The pane that was put in last shows.
  expect(shown()).toEqual(["2 shows", "1", "0"]);
  second.replace(create, { isSelected: false });
  expect([shown(), made[1].__destroyed]).toEqual([["2 shows", "3", "0"], true]);
  // `show` finds number 3 and selects it without calling `create`: otherwise a number 4 would turn
  // up here.
  expect([second.show(create), shown()]).toEqual([made[3], ["2", "3 shows", "0"]]);

  // What showed goes on showing; in place of the pane itself it is the first.
  last.remove();
  expect(shown()).toEqual(["2", "3 shows"]);
  // Number 4 comes in at the end and shows. Its removal hands the display to the first pane,
  // number 2, not back to number 3. The second removal finds nothing and changes nothing.
  last.replace(create);
  last.remove();
  last.remove();
  expect(shown()).toEqual(["2 shows", "3"]);
});

test("a drawer whose only pane is renewed stays as it was, unless the new one can't be made", () => {
  const { control } = drawer;
  const one = new PaneKind<MobileVylUiContainerView>("One");
  one.replace(create);
  control.ShowDrawer().Close();
  for (const isOpen of [false, true]) {
    if (isOpen) control.m_drawer._OnHandlePress();
    one.replace(create);
    // What people have opened by hand stays theirs.
    expect([control.m_drawer.m_visible, drawer.isOpen, control.IsInUse()]).toEqual([true, isOpen, isOpen]);
  }
  const fail = () => {
    throw new Error("odd record");
  };
  // The error reaches the caller, and the drawer, left without its only pane, is neither visible
  // nor open.
  expect(() => one.replace(fail)).toThrow();
  expect([control.m_drawer.m_visible, drawer.isOpen]).toEqual([false, false]);
});

test("a pane is taken out of the drawer that holds it, whichever frontstage is open", () => {
  const one = new PaneKind<MobileVylUiContainerView>("One");
  const each = new PaneKind<MobileVylUiContainerView>("Each", { isPerFrontstage: true });
  one.replace(create);
  each.replace(create);
  frontstage.id = "walk";
  // A kind without `isPerFrontstage` has one pane for all frontstages, so number 0 is found from
  // "walk" too. The other kind has one for each, and none here yet.
  expect([one.find(), each.find(), each.find("modelViewer")]).toEqual([made[0], null, made[1]]);
  each.show(create);
  // Number 0 sits in the other drawer, so it can't just be selected: it is destroyed and number 3
  // is made for this one.
  one.show(create);
  expect([shown(), made[0].__destroyed, each.find()]).toEqual([["2", "3 shows"], true, made[2]]);
  each.remove("modelViewer");
  frontstage.id = "modelViewer";
  expect([shown(), one.find()]).toEqual([[], made[3]]);
  one.remove();
  frontstage.id = "walk";
  expect(shown()).toEqual(["2 shows"]);
});

test("scripts find the pane until it ends; one that is remembered, until the next one comes", () => {
  const one = new PaneKind<MobileVylUiContainerView>("OneInstance");
  const inNameSpace = new PaneKind<MobileVylUiContainerView>("Panes.Instance");
  const remembered = new PaneKind<MobileVylUiContainerView>("Instances", {
    isPerFrontstage: true,
    isRemembered: true,
  });
  const kinds = [one, inNameSpace, remembered];
  for (const kind of kinds) kind.publish();
  const found = () => [scripts.OneInstance, scripts.Panes.Instance, scripts.Instances.modelViewer];
  // Published names exist before their panes do, and give null, also for a frontstage that never
  // had one.
  expect([found(), scripts.Instances.walk]).toEqual([[null, null, null], null]);
  for (const kind of kinds) kind.replace(create);
  expect(found()).toEqual(made);
  drawer.control.RemoveAllDrawerItems();
  // Emptying the drawer ends all three panes. Only the remembered one stays within reach, by
  // `last` and by its published name, while `find` no longer gives it.
  expect([found(), remembered.find(), remembered.last()]).toEqual([[null, null, made[2]], null, made[2]]);
  // The published name works both ways: what a script assigns becomes the pane of the kind.
  scripts.OneInstance = create();
  expect(one.find()).toBe(made[3]);
});

test("the panes that show one picked thing share a place in each drawer", () => {
  const { elementInfo, markupElement, worksInfo } = panes;
  worksInfo.replace(create as never);
  markupElement.replace(create as never);
  // Number 1 has taken the place of number 0, though the two are of different kinds.
  expect(shown()).toEqual(["1 shows"]);
  frontstage.id = "redlineViewer";
  elementInfo.replace(create as never);
  expect([shown(), markupElement.find("modelViewer")]).toEqual([["2 shows"], made[1]]);
  frontstage.id = "modelViewer";
  worksInfo.show(create as never);
  expect(shown()).toEqual(["3 shows"]);
});

test("what fails in one pane keeps the host's message from no other", async () => {
  const failing = panes.elementInfo.replace(create as never);
  Object.assign(failing as object, {
    UpdatePanelGroupData() {
      throw new Error("no groups");
    },
  });
  const heard: unknown[] = [];
  MobileVyl.Messages.AddHandlerFunction("Orvendel.Message.UpdateAttributeGroupForTab", (message) =>
    heard.push(message.GetData().count),
  );
  await signal("Orvendel.Message.UpdateAttributeGroupForTab", { hilites: [{ label: "A" }], count: 1 });
  // One pane was there before the message and two are after it, so the error stopped neither the
  // other pane nor this handler.
  expect([drawer.panes.length, heard]).toEqual([2, [1]]);
});

test("a pane that the host lets in joins the others, but not those of the next model", async () => {
  const added: unknown[] = [];
  // The list is shared by the module, so it is emptied in place and put back in `finally`, even if
  // an expectation fails.
  const usual = switchedPanes.splice(0);
  switchedPanes.push(
    { key: "isThere", value: true, add: ({ projectInfoDir }) => added.push(projectInfoDir) },
    { key: "isDisabled", value: false, add: () => added.push("always") },
  );
  try {
    FillDrawer({ projectInfoDir: "a" });
    const others = drawer.panes.length;
    appState.isThere = true;
    // The second filling starts before the answers to the first are in. Those then count for
    // nothing: "a" is missing, and "always" comes once, not twice.
    FillDrawer({ projectInfoDir: "b" });
    await signal("none");
    expect([added, drawer.panes.length]).toEqual([["b", "always"], others]);
  } finally {
    switchedPanes.splice(0, Number.POSITIVE_INFINITY, ...usual);
  }
});

test("a pane that comes late shows when the drawer opens, but never in place of the one that people are at", async () => {
  const { control } = drawer;
  for (const isOpen of [false, true]) {
    FillDrawer({});
    const others = drawer.panes.length;
    if (isOpen) control.Open();
    await signal("none");
    // Both rounds gain one late pane. With the drawer closed, redlines is selected; with it open,
    // search stays.
    const expected = isOpen ? panes.search.find() : panes.redlines.find();
    expect([drawer.panes.length, drawer.active === expected]).toEqual([others + 1, true]);
  }
});
