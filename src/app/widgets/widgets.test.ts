import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { ButtonState } from "../../framework/bridge/enums.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { type MobileVylUiButton, MobileVylUiContainerView, MobileVylUiContext } from "../../framework/ui.ts";
import { ColorScheme } from "../schemes.ts";
import { ApplicationBar } from "./ApplicationBar.ts";
import { ListViewItem } from "./ListViewItem.ts";
import { PageButtonControl } from "./PageButtonControl.ts";
import { ThreeStateCheckbox } from "./ThreeStateCheckbox.ts";
import { WaitIndicator } from "./WaitIndicator.ts";

const colors = ColorScheme.current;
const { Active, MouseOver, Pressed, Disabled } = ButtonState;

beforeEach(() => {
  host.take();
});
afterEach(() => {
  vi.restoreAllMocks();
});

test("the bar's button leads to the page before, else into the menu, unless the page has its own way", () => {
  const manager = ConfigurableUiManager.GetManager();
  const GoBack = vi.fn(() => true);
  const Open = vi.fn();
  vi.spyOn(manager, "Frontstage").mockReturnValue({ GetControl: () => ({ GoBack }) } as never);
  vi.spyOn(manager, "Backstage").mockReturnValue({ Open } as never);
  const bar = new ApplicationBar(new MobileVylUiContainerView(), true);
  // The first number adds up over the whole test, as the spy keeps its calls; the second counts
  // only this press, because take also removes what it returns.
  const press = () => {
    bar.m_backButton._OnPressed(bar.m_backButton);
    return [Open.mock.calls.length, host.take("forceCloseSoftKeyboard").length];
  };
  // GoBack returned true, so the press is dealt with and the menu stays closed.
  expect(press()).toEqual([0, 0]);
  GoBack.mockReturnValue(false);
  expect(press()).toEqual([1, 1]);
  // Without a frontstage there is nothing to go back in, so the menu opens a second time.
  vi.spyOn(manager, "Frontstage").mockReturnValue(null as never);
  expect(press()).toEqual([2, 1]);
  const leave = vi.fn();
  // The page's own handler replaces both ways: Open stays at 2, no keyboard call is made, and
  // leave is called once.
  bar.SetIconPressHandler(leave);
  expect([press(), leave.mock.calls.length]).toEqual([[2, 0], 1]);

  bar.SetLabel("Settings");
  const label = bar.m_label;
  bar.SetLabel("About");
  // The second SetLabel must reuse the label view rather than put another one on the bar.
  expect([bar.m_label === label, label?.GetText()]).toEqual([true, "About"]);
  expect(bar.m_statusSpacer).toBeUndefined();
  vi.spyOn(MobileVylUiContext.GetContext(), "IsIosPlatform").mockReturnValue(true);
  expect(new ApplicationBar().m_statusSpacer?.m_height).toBe(20);
});

/** The colour after each change of states. */
function colorsOf(
  button: MobileVylUiButton,
  changes: [change: "_AddState" | "_RemoveState", state: number][],
) {
  // The states pile up on the same button, so each colour depends on the changes before it as
  // well.
  return changes.map(([change, state]) => {
    button[change](state as ButtonState);
    return button.GetBackgroundColor();
  });
}

// The two widgets rank their states differently: in a row the pointer's colour wins over the
// active one, in a page button the active colour wins over the pointer's.
test("a row under the pointer shows that, active or not; a page button stays active", () => {
  const row = new ListViewItem();
  expect(row.GetBackgroundColor()).toBe(colors.ListViewItem);
  expect(
    colorsOf(row, [
      ["_AddState", Active],
      ["_AddState", MouseOver],
      ["_RemoveState", MouseOver],
    ]),
  ).toEqual([colors.ListViewItem_Active, colors.ListViewItem_MouseOver, colors.ListViewItem_Active]);

  const page = new PageButtonControl("a.png", true, "Doors", "12 of 40", true, true);
  // The first entry is the decoration before any change; it shows only while the button is active
  // and not disabled.
  const shown: unknown[] = [page._decoration?.m_visible];
  for (const change of [
    ["_AddState", MouseOver],
    ["_AddState", Active],
    ["_AddState", Pressed],
    ["_RemoveState", Pressed],
    ["_AddState", Disabled],
  ] as const) {
    // MouseOver is never removed, which is why Pressed brings its colour back in the third step
    // and its removal returns to the active one.
    shown.push([...colorsOf(page, [[...change]]), page._decoration?.m_visible]);
  }
  const { PageButtonColor, PageButtonColor_Active, PageButtonColor_MouseOver } = colors;
  expect(shown).toEqual([
    false,
    [PageButtonColor_MouseOver, false],
    [PageButtonColor_Active, true],
    [PageButtonColor_MouseOver, true],
    [PageButtonColor_Active, true],
    [PageButtonColor, false],
  ]);
});

test("a page button's icon can be changed and taken away; without a label there is nothing on it", () => {
  const page = new PageButtonControl("/photos/a.jpg", false, "Doors", null);
  const count = page.m_views.length;
  page.SetIconPath("a.png", true);
  // An unchanged count proves that the new icon took the place of the old one.
  expect(page.m_views).toHaveLength(count);
  page.SetIconPath("");
  expect([page.m_views.length, page._icon]).toEqual([count - 1, null]);
  // With an empty label even the icon that was passed is left out.
  expect(new PageButtonControl("a.png", true, "").m_views).toEqual([]);
});

test("a tap makes a check box on or off, whatever it stood for, and tells the latest listener", () => {
  const box = new ThreeStateCheckbox();
  const heard: unknown[] = [];
  const tap = () => {
    box.OnPressGesture();
    return box.GetState();
  };
  expect(box.GetState()).toBeNull();
  // The listener reads the box itself, so what it hears proves that the state changes before the
  // call.
  box.SetState(null, () => heard.push(box.GetState()));
  expect([box.GetState(), tap(), tap(), tap()]).toEqual([null, true, false, true]);
  expect(heard).toEqual([true, false, true]);
  // Leaving out the listener drops the earlier one: the tap still turns the box on, but heard
  // keeps its 3 entries.
  box.SetState(undefined);
  expect([box.GetState(), tap(), heard.length]).toEqual([false, true, 3]);
});

test("a wait joins its parent once, and shows the latest text", () => {
  const parent = new MobileVylUiContainerView();
  const wait = new WaitIndicator(parent);
  // Hiding before the first showing must do no harm, and must not keep the view hidden afterwards.
  wait.RemoveAndHide();
  for (const text of ["Opening", "Loading"]) wait.AddAndShow(text);
  expect([parent.m_views, wait.m_visible, wait.statusView.GetText()]).toEqual([[wait], true, "Loading"]);
  wait.RemoveAndHide();
  expect([parent.m_views, wait.m_visible]).toEqual([[wait], false]);
  // Destroying the parent reaches the indicator inside it, which then lets go of its reference.
  parent._OnDestroy();
  expect(wait.parentView).toBeNull();
});
