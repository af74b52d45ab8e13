import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { giveBackKeyToOverlays } from "./overlays.ts";

const app = await startApp();
const { PresentForContextPosition } = MobileVylUiView;
const position = PresentForContextPosition;

/** A popup of 100 by 60 that records its hooks. */
function popup(hooks: string[] = []): MobileVylUiView {
  const view = new MobileVylUiView();
  view.Configure({ id: "popup", width: 100, height: 60, background: 0xffffffff });
  view.WillDismiss = (dismissed) => hooks.push(`will ${dismissed === view}`);
  view.DidDismiss = () => hooks.push("did");
  return view;
}
const corner = (view: MobileVylUiView | null | undefined) => [
  view?.GetLeftPosition(),
  view?.GetTopPosition(),
];
const isSeen = () => app.root.GetViews().length > 1;

let page: MobileVylUiContainerView;
let button: MobileVylUiView;
beforeEach(async () => {
  app.root.RemoveAllViews();
  page = new MobileVylUiContainerView();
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
  for (const [place, atPopup, atArrow] of expected) {
    const view = popup();
    view.PresentForContext(button, place, 5, 0xff0000ff);
    await app.settle();
    expect([place, corner(view), corner(view.m_contextArrow)]).toEqual([place, atPopup, atArrow]);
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
  expect(await present(200, 100)).toEqual([208, 92]);
  expect(await present(800, 500)).toEqual([492, 350]);
  expect(await present(600, 700)).toEqual([292, 408]);
  expect(await present(500, 100, 900)).toEqual([508, -350]);
  expect(() => popup().PresentForContextAtXY(9, 9, position.TopLeft, 0, true)).toThrow("not supported");
  expect(isSeen()).toBe(false);
});

test("a touch outside, the back key and the view's own end take away all that came with it", async () => {
  const hooks: string[] = [];
  const view = popup(hooks);
  view.PresentForContext(button, position.Right, 0, 0, true);
  await app.settle();
  await app.tap({ x: 20, y: 20 });
  expect([hooks, isSeen()]).toEqual([["will true", "did"], false]);
  view.Dismiss();
  expect(hooks).toHaveLength(4);

  const second = popup();
  second.PresentCentered(page, 30, true, null, true);
  second.PresentCentered(page, 30, true, null, true);
  expect(page.GetViews()).toHaveLength(3);
  page.RemoveView(second);
  expect(page.GetViews()).toEqual([button]);

  const broken = popup();
  broken.WillDismiss = () => {
    throw new Error("The owner has gone");
  };
  broken.PresentCascaded(page, null, null, null, true);
  await app.settle();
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
  popup().PresentCentered();
  prompt.Show();
  prompt.ShowModalBackingView();
  expect([giveBackKeyToOverlays(), below.__destroyed]).toEqual([true, false]);
  prompt.Hide();
  prompt.HideModalBackingView();
  expect([giveBackKeyToOverlays(), below.__destroyed]).toEqual([true, true]);
  expect(giveBackKeyToOverlays()).toBe(false);

  const screen = new MobileVylUiContainerView();
  app.root.AddView(screen);
  app.root.RemoveView(screen);
  const late = popup();
  late.PresentCentered(screen, null, true);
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
    expect(giveBackKeyToOverlays()).toBe(false);
    const onScreen = popup();
    onScreen.PresentCentered(null, null, true);
    expect(giveBackKeyToOverlays()).toBe(true);
    onScreen.Dismiss();
    isOpen = false;
    expect(giveBackKeyToOverlays()).toBe(true);
  } finally {
    manager.m_backstage = backstage;
  }
});
