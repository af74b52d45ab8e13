import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { ConfigurableUiEvent, ConfigurableUiManager } from "../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiSectionListView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { giveBackKeyToOverlays } from "../dialogs/overlays.ts";
import { ThumbnailTileMode } from "../enums.ts";
import { SortButton } from "./SortButton.ts";
import type { SortOptionsView } from "./SortOptionsView.ts";

const app = await startApp();
let bar: MobileVylUiContainerView;
let calls: unknown[];
// The browser's functions look up `calls` when they run, so they write to the array of the current
// test.
beforeEach(() => {
  app.root.RemoveAllViews();
  bar = new MobileVylUiContainerView();
  bar.FitInView(app.root);
  calls = [];
});

/**
 * The five items matter to the test of the list mode, which checks that the count comes back after
 * the list was emptied.
 */
function createBrowser(mode: ThumbnailTileMode = ThumbnailTileMode.Tile) {
  const list = new MobileVylUiSectionListView();
  list.CreateItemView = () => new MobileVylUiView();
  list.SetItemCount(5);
  return {
    m_listView: list,
    GetMode: () => mode,
    SetSortDescending: (descending: boolean) => calls.push({ descending }),
    SetSortByField: (field: string) => calls.push({ field }),
    ScrollToVerticalOffset: (offset: number) => calls.push({ offset }),
    Refresh: () => calls.push("refresh"),
  };
}
/**
 * These two run in parallel: index 1 is "Date" for people and "creationDate" for the browser.
 */
const fields = ["Name", "Date", "Expires", "Size"];
const names = ["name", "creationDate", "expirationDate", "fileSize"];

/** With its left top corner there. */
async function place(button: SortButton, left: number, top: number): Promise<SortButton> {
  button.SetPlatformTargetId("sort");
  button.AlignLeftToLeft(bar, left);
  button.AlignTopToTop(bar, top);
  // A test may place the same button again to move it; then it already has a parent and must not
  // be added twice.
  if (!button.GetParent()) bar.AddView(button);
  await app.settle();
  return button;
}
/**
 * Gives left, top and height, or the empty value itself while no panel has been made.
 */
const panelOf = ({ optionsView: panel }: SortButton) =>
  panel && [panel.GetLeftPosition(), panel.GetTopPosition(), panel.GetHeight()];

test("screen readers hear which order and which field are chosen", async () => {
  await place(new SortButton(createBrowser(), null, fields, names), 100, 0);
  await app.tap("sort");
  // Reads the page's elements as a screen reader would find them. They come in document order, so
  // the order's row stands before the field's.
  const chosen = () =>
    [...document.querySelectorAll("[role=button][aria-pressed=true]")].map(({ textContent }) => textContent);
  await expect.poll(chosen).toEqual(["Ascending", "Name"]);
  await app.tap("Date");
  await expect.poll(chosen).toEqual(["Ascending", "Date"]);
});

test("a choice sorts the browser from its top, then the owner hears of it; the same choice again does nothing", async () => {
  const button = new SortButton(createBrowser(), null, fields, names, 1, true);
  // Asks the button instead of taking arguments, which proves that it already holds the new choice
  // when its owner hears of it.
  button.OnSortOrderChanged = () =>
    calls.push([button.GetSortDescending(), names[button.GetSelectedSortField()]]);
  // The constructor has already sorted the browser. `splice(0)` checks those calls and empties the
  // log for the steps that follow.
  expect(calls.splice(0)).toEqual([{ descending: true }, { field: "creationDate" }]);
  await place(button, 100, 0);
  await app.tap("sort");
  // Section 0 is the order and section 1 the field.
  const choose = (row: number, section: number) => button.optionsView?._OnItemSelect(row, section);
  // Row 1 is "Descending" here and "Date" in the next call, both chosen since the constructor, so
  // nothing may be logged.
  choose(1, 0);
  choose(1, 1);
  expect(calls).toEqual([]);
  // Ascending, then "Size" at index 3. Each choice tells the browser just the part that changed.
  choose(0, 0);
  choose(3, 1);
  expect(calls).toEqual([
    { offset: 0 },
    { descending: false },
    "refresh",
    [false, "creationDate"],
    { offset: 0 },
    { field: "fileSize" },
    "refresh",
    [false, "fileSize"],
  ]);
});

test("a browser's list begins at its top without a glide", async () => {
  const browser = createBrowser(ThumbnailTileMode.List);
  const counts: number[] = [];
  // Notes how many items the list has at the moment of the refresh.
  browser.Refresh = () => counts.push(browser.m_listView.GetItemCount());
  await place(new SortButton(browser), 100, 0);
  await app.tap("sort");
  await app.tap("Descending");
  // The count is put back by a deferred call, so the test has to let some time pass.
  await new Promise((resolve) => setTimeout(resolve, 20));
  // The list was empty when the browser refreshed, and has its five items again afterwards.
  expect([counts, browser.m_listView.GetItemCount()]).toEqual([[0], 5]);
});

test("the panel lies where the screen has room for it, also when the button has moved", async () => {
  const { width, height } = { width: app.root.GetWidth(), height: app.root.GetHeight() };
  const button = await place(new SortButton(createBrowser(), null, fields, names), 100, 0);
  await app.tap("sort");
  // The top is the button's height less the shared edge, 48 - 1 = 47. The height is that of two
  // headers, six rows and the insets: 56 + 288 + 10 = 354.
  expect(panelOf(button)).toEqual([100, 47, 354]);
  await app.tap("sort");
  await place(button, width - 60, height - 60);
  await app.tap("sort");
  // In the corner the right edges meet, at `width - 60 + 48`, and the panel, 240 wide, reaches
  // left from there. It opens upwards and overlaps the button by 1.
  expect(panelOf(button)).toEqual([width - 60 + 48 - 240, height - 60 - 354 + 1, 354]);
  await app.tap("sort");
  // Above the button there is more room than below, but too little.
  await place(button, 100, height / 2 + 1);
  await app.tap("sort");
  const [, top, panelHeight] = panelOf(button) as number[];
  expect(top).toBeGreaterThanOrEqual(0);
  // The bottom edge is the button's top, `height / 2 + 1`, plus the overlap of 1. Since the panel
  // was made lower to fit, the check above wants its top still on the screen.
  expect(top + panelHeight).toBe(height / 2 + 2);
});

test("in a pane that was scrolled, the panel hangs at the button that people see", async () => {
  const pane = new MobileVylUiVerticalScrollView();
  pane.FitInView(bar);
  const button = new SortButton(createBrowser());
  button.SetPlatformTargetId("sort");
  const [above, below] = [new MobileVylUiView(), new MobileVylUiView()];
  for (const filler of [above, below]) filler.SetHeight(1000);
  pane.FillV([above, button, below], 100, 0, null, null);
  await app.settle();
  pane.ScrollToVerticalOffset(900);
  await app.settle();
  await app.tap("sort");
  const panel = button.optionsView as SortOptionsView;
  const isOpen = () => panel.IsVisible();
  // The button lies at 1000 in the pane and shows at 1000 - 900 = 100; its height less the overlap
  // puts the panel at 147.
  expect([panel.GetLeftPositionRelativeToScreen(), panel.GetTopPositionRelativeToScreen()]).toEqual([
    100, 147,
  ]);
  // The copy above the layer.
  await app.tap({ x: 110, y: 110 });
  expect(isOpen()).toBe(false);
});

test("the button above the layer, a press outside and the back key hide the panel; it ends with its button", async () => {
  const button = await place(new SortButton(createBrowser()), 100, 0);
  // Before the first press there is no layer, which counts as closed.
  const isOpen = () => button.m_sortOptionsScreen?.IsVisible() ?? false;
  const ways = [() => app.tap("sort"), () => app.tap({ x: 500, y: 500 }), () => giveBackKeyToOverlays()];
  for (const close of ways) {
    await app.tap("sort");
    expect(isOpen()).toBe(true);
    // A press on a section's header is inside the panel, so it must not close it as one outside
    // does.
    await app.tap("Sort Order");
    expect(isOpen()).toBe(true);
    await close();
    expect(isOpen()).toBe(false);
  }
  // Without fields there is just the order: 10 for insets and borders, 28 for the header and 2 *
  // 48 for the rows.
  expect(panelOf(button)).toEqual([100, 47, 134]);
  const frontstage = { GetViewContext: () => bar.GetViewContext() };
  // People leave a page that is kept more than once.
  for (let visit = 0; visit < 2; visit++) {
    await app.tap("sort");
    ConfigurableUiManager.GetManager().BroadcastMessage(ConfigurableUiEvent.FrontstageClosing, [frontstage]);
    expect(isOpen()).toBe(false);
  }
  await app.tap("sort");
  bar.RemoveView(button);
  // The button was removed while its panel was open, so the layer must have left the root too and,
  // as the next check shows, must no longer claim the back key.
  expect(app.root.GetViews()).toEqual([bar]);
  expect(giveBackKeyToOverlays()).toBe(false);
});

test("the panel is as light or dark as the bar that the icon's colour is for", async () => {
  // Each pair is an icon colour and the panel colour expected for it. Without a colour the button
  // takes its dark default, which calls for a white panel.
  for (const [color, background] of [
    [0xffffffff, 0x2a2f34ff],
    [0xc0c0c0ff, 0x2a2f34ff],
    [null, 0xffffffff],
  ] as const) {
    const button = await place(new SortButton(null, color), 0, 0);
    button._OnShowHideSortOptions();
    // The shift by 0 makes the colour unsigned: white held as a signed number is -1 and would not
    // equal 0xffffffff.
    expect((button.optionsView?.GetBackgroundColor() ?? 0) >>> 0).toBe(background);
    bar.RemoveView(button);
  }
});
