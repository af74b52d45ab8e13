/*
 * Presents popups in a running app and checks where they and their arrows are seen, what takes
 * them away, and who gets the back key. All tests share one app and its root; before each of them
 * the root is emptied and gets a new page with one button. Places are read relative to the screen
 * after app.settle(), because the layout has to be through before they count. Overlays are driven
 * through giveBackKeyToOverlays and dismissOverlays, as well as by taps and by removing views.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { ConfigurableUiEvent, ConfigurableUiManager } from "../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { dismissOverlays, giveBackKeyToOverlays } from "./overlays.ts";

const app = await startApp();
const { PresentForContextPosition } = MobileVylUiView;
const position = PresentForContextPosition;

/** A popup of 100 by 60 that records its hooks. */
function popup(hooks: string[] = []): MobileVylUiView {
  const view = new MobileVylUiView();
  view.Configure({ id: "popup", width: 100, height: 60, background: 0xffffffff });
  // Records whether the hook was handed the very view that goes.
  view.WillDismiss = (dismissed) => hooks.push(`will ${dismissed === view}`);
  view.DidDismiss = () => hooks.push("did");
  return view;
}
const corner = (view: MobileVylUiView | null | undefined) => [
  view?.GetLeftPositionRelativeToScreen(),
  view?.GetTopPositionRelativeToScreen(),
];
/**
 * The page is always in the root, so a second view there means that something presented, or a part
 * of it, is still around.
 */
const isSeen = () => app.root.GetViews().length > 1;

let page: MobileVylUiContainerView;
let button: MobileVylUiView;
beforeEach(async () => {
  app.root.RemoveAllViews();
  page = new MobileVylUiContainerView();
  // The page's corner is at 200, 100 on the screen, which puts the button's at 500, 300.
  page.FitInView(app.root, 200, 100, 24, 68);
  button = new MobileVylUiView();
  button.Configure({ width: 40, height: 20 });
  button.SetLeftInset(300);
  button.SetTopInset(200);
  page.AddView(button);
  await app.settle();
});

test("a view beside another one: its arrow points there from the offset, and it hangs to one side at a corner", async () => {
  // The button lies from 500, 300 to 540, 320. Places of the popup and of its arrow:
  const expected = [
    [position.Left, [387, 280], [487, 302]],
    [position.Top, [470, 227], [512, 287]],
    [position.Right, [553, 280], [545, 302]],
    [position.Bottom, [470, 333], [512, 325]],
    [position.TopLeft, [438, 227], [512, 287]],
    [position.TopRight, [502, 227], [512, 287]],
    [position.BottomLeft, [438, 333], [512, 325]],
    [position.BottomRight, [502, 333], [512, 325]],
  ] as const;
  // At the left, the arrow of 8 by 16 ends 5 before the button: 500 - 5 - 8 = 487, and the popup
  // begins at 487 - 100 = 387. At the corners the arrow stays at the button's middle, from 512 to
  // 528, and the popup reaches 10 past it: to 538 for TopLeft, from 502 for TopRight.
  for (const [place, atPopup, atArrow] of expected) {
    const view = popup();
    view.PresentForContext(button, place, 5, 0xff0000ff);
    await app.settle();
    expect([place, corner(view), corner(view.m_contextArrow)]).toEqual([place, atPopup, atArrow]);
    // Nobody asked for a modal view here, so there must be no backing.
    expect(view.m_modalPresentationBackingView).toBeFalsy();
    view.Dismiss();
    expect(isSeen()).toBe(false);
  }
});

test("a view beside a point of a map goes where it fits", async () => {
  const present = async (x: number, y: number, height = 300) => {
    const view = new MobileVylUiView();
    view.SetDimensions(300, height);
    view.PresentForMapContext(x, y, 0, 1000, 0, 800, height, 300);
    await app.settle();
    const place = corner(view);
    view.Dismiss();
    return place;
  };
  // The view keeps 8 from the point sideways: 200 + 8 = 208 to its right, 800 - 8 - 300 = 492 and
  // 600 - 8 - 300 = 292 to its left.
  expect(await present(200, 100)).toEqual([208, 92]);
  expect(await present(800, 500)).toEqual([492, 350]);
  expect(await present(600, 700)).toEqual([292, 408]);
  // Higher than the screen: it is seen from its top.
  expect(await present(500, 100, 900)).toEqual([508, 0]);
  expect(() => popup().PresentForContextAtXY(9, 9, position.TopLeft, 0, true)).toThrow("not supported");
  // The refused call must not leave a view behind in the root.
  expect(isSeen()).toBe(false);
});

test("in a page that was scrolled, a view stands beside the button that people see, also when it grows", async () => {
  const scroll = new MobileVylUiVerticalScrollView();
  scroll.FitInView(page);
  const inner = new MobileVylUiView();
  inner.Configure({ width: 40, height: 20 });
  const [above, below] = [new MobileVylUiView(), new MobileVylUiView()];
  for (const filler of [above, below]) filler.SetHeight(1000);
  // The filler above is 1000 high, so after scrolling by 800 the button is seen at 100 + 1000 -
  // 800 = 300, and at 200 + 100 = 300 from the left.
  scroll.FillV([above, inner, below], 100, 0, null, null);
  await app.settle();
  scroll.ScrollToVerticalOffset(800);
  await app.settle();

  // The button is seen from 300, 300 to 340, 320.
  expect(corner(inner)).toEqual([300, 300]);
  const view = popup();
  view.PresentForContext(inner, position.BottomLeft, 0, 0, true);
  // Its owner puts it elsewhere.
  view.AlignRightToRight(inner);
  await app.settle();
  // With right edges aligned the popup begins at 340 - 100 = 240. Its top is 320 + 8 = 328, below
  // the arrow, which stays at the button's middle.
  expect([corner(view), corner(view.m_contextArrow)]).toEqual([
    [240, 328],
    [312, 320],
  ]);
  // From 328 this height ends 12 above the bottom of the screen, so the popup has no reason to
  // move.
  view.SetHeight(app.root.GetHeight() - 340);
  await app.settle();
  expect(corner(view)).toEqual([240, 328]);
  // Now it no longer fits below. Which side it takes is left open; it only has to be wholly on the
  // screen.
  view.SetDimensions(320, app.root.GetHeight() - 100);
  await app.settle();
  const [left, top] = corner(view) as number[];
  expect([left >= 0, top, top + view.GetHeight() <= app.root.GetHeight()]).toEqual([
    true,
    expect.any(Number),
    true,
  ]);
  // The tap must hit the popup where it is seen. If it fell on the backing, the popup would be
  // dismissed.
  await app.tap({ x: left + 5, y: top + 50 });
  expect(view.__destroyed).toBe(false);
});

test("a view goes with the one that it stands beside, unless its owner can do without", async () => {
  const hooks: string[] = [];
  const [going, staying, elsewhere] = [popup(hooks), popup(), popup()];
  // An owner with this hook is told that the button has ended, in place of having its view
  // dismissed.
  staying.OnContextEnded = () => hooks.push("context");
  elsewhere.PresentCentered(null, null, true);
  for (const view of [going, staying]) view.PresentForContext(button, position.Right, 0, 0, true);
  await app.settle();
  const place = corner(staying);
  page.RemoveView(button);
  await app.settle();
  expect(hooks).toEqual(["will true", "did", "context"]);
  // The view that stays must not jump, although there is nothing left to measure its place
  // against.
  expect([going.__destroyed, staying.__destroyed, corner(staying)]).toEqual([true, false, place]);

  // A screen that closes may be kept, with all its views.
  const leaving = popup();
  leaving.PresentForContext(page, position.Right);
  const closing = (frontstage: unknown) =>
    ConfigurableUiManager.GetManager().BroadcastMessage(ConfigurableUiEvent.FrontstageClosing, [frontstage]);
  // Another screen's closing is told to everybody, and only the view context tells whose it is.
  closing({ GetViewContext: () => null });
  expect(leaving.__destroyed).toBe(false);
  closing({ GetViewContext: () => page.GetViewContext() });
  // The centred popup stands beside nothing, so the closing of the page's screen doesn't concern
  // it.
  expect([leaving.__destroyed, elsewhere.__destroyed]).toEqual([true, false]);

  dismissOverlays();
  expect([staying.__destroyed, elsewhere.__destroyed, isSeen()]).toEqual([true, true, false]);
});

test("a touch outside, the back key and the view's own end take away all that came with it", async () => {
  const hooks: string[] = [];
  const view = popup(hooks);
  view.PresentForContext(button, position.Right, 0, 0, true);
  await app.settle();
  await app.tap({ x: 20, y: 20 });
  expect([hooks, isSeen()]).toEqual([["will true", "did"], false]);
  view.Dismiss();
  // Dismissing it once more runs both hooks again, so hooks have to bear a second call.
  expect(hooks).toHaveLength(4);

  const second = popup();
  second.PresentCentered(page, 30, true, null, true);
  second.PresentCentered(page, 30, true, null, true);
  // Button, backing and popup: presenting the same view twice must not add a second backing.
  expect(page.GetViews()).toHaveLength(3);
  // The page removes the view without Dismiss, and the backing still has to go with it.
  page.RemoveView(second);
  expect(page.GetViews()).toEqual([button]);

  const broken = popup();
  // A hook that throws must not keep the view, its backing or its claim to the back key. The last
  // expectation would find any of them.
  broken.WillDismiss = () => {
    throw new Error("The owner has gone");
  };
  broken.PresentCascaded(page, null, null, null, true);
  await app.settle();
  // The page's corner at 200, 100, and 40 further both ways.
  expect(corner(broken)).toEqual([240, 140]);
  expect(giveBackKeyToOverlays()).toBe(true);
  expect([page.GetViews(), isSeen(), giveBackKeyToOverlays()]).toEqual([[button], false, false]);
});

test("a modal view that stays keeps the back key, but only while people can see it", async () => {
  const below = popup();
  below.PresentForContext(button, position.Right, 0, 0, true);
  const prompt = popup();
  prompt.Hide();
  prompt.PresentCentered(null, null, true, 0, false, true);
  // A popup that isn't modal comes last and still doesn't take the key from the prompt.
  popup().PresentCentered();
  prompt.Show();
  prompt.ShowModalBackingView();
  // The prompt takes the key without being dismissed, and what lies beneath it doesn't hear of it.
  expect([giveBackKeyToOverlays(), below.__destroyed]).toEqual([true, false]);
  prompt.Hide();
  prompt.HideModalBackingView();
  // A hidden prompt is still among the overlays but is passed over, so the key gets to the popup
  // below.
  expect([giveBackKeyToOverlays(), below.__destroyed]).toEqual([true, true]);
  expect(giveBackKeyToOverlays()).toBe(false);

  const dialog = popup();
  const cancel = vi.fn();
  // With this hook the key calls it, and the dialog stays until its owner dismisses it.
  dialog.OnBackKey = cancel;
  dialog.PresentCentered(null, 10, true);
  expect([giveBackKeyToOverlays(), dialog.__destroyed, cancel.mock.calls.length]).toEqual([true, false, 1]);
  dialog.Dismiss();

  // Who waits for a list can leave its page.
  const list = new MobileVylUiContainerView();
  // A container that counts as part of the page leaves the key to the page, even under a modal
  // popup.
  list.IsPartOfPage = () => true;
  app.root.AddView(list);
  popup().PresentCentered(list, null, true);
  expect(giveBackKeyToOverlays()).toBe(false);

  const screen = new MobileVylUiContainerView();
  app.root.AddView(screen);
  app.root.RemoveView(screen);
  const late = popup();
  late.PresentCentered(screen, null, true);
  // A container that was removed has ended, so presenting in it does nothing: no backing is made,
  // and the view gets no parent.
  expect([late.m_modalPresentationBackingView, late.GetParent()]).toEqual([undefined, null]);
});

test("an open menu has the back key before what stands on the page beneath it, but not before what covers the screen", () => {
  const onPage = popup();
  onPage.PresentCentered(page, null, true);
  const manager = ConfigurableUiManager.GetManager();
  const { m_backstage: backstage } = manager;
  let isOpen = true;
  manager.m_backstage = { IsOpen: () => isOpen } as typeof backstage;
  try {
    // The popup's parent is the page and not the screen's container, so the open menu comes before
    // it.
    expect(giveBackKeyToOverlays()).toBe(false);
    const onScreen = popup();
    onScreen.PresentCentered(null, null, true);
    expect(giveBackKeyToOverlays()).toBe(true);
    onScreen.Dismiss();
    isOpen = false;
    expect(giveBackKeyToOverlays()).toBe(true);
  } finally {
    // The manager is shared with other tests, so its own menu has to come back even when an
    // expectation fails.
    manager.m_backstage = backstage;
  }
});
