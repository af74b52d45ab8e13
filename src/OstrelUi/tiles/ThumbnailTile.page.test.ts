/*
 * Runs real tiles in a browser, in one app that the tests share and on a page made anew for each
 * of them. A test calls the tile as its owner would, lets the app settle so that layout and
 * loading are through, and then reads sizes, visible views or the texts on the screen. Where a
 * hold is measured the clock is faked and the pointer events are sent by hand; the delay of a
 * message is not waited for, its callback is called directly.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { page as browserPage } from "vitest/browser";
import { storePicture } from "../../../host/images/load.ts";
import { startApp } from "../../../test/support/app.ts";
import { MobileVylUiContainerView, MobileVylUiContext, MobileVylUiGridView } from "../../framework/ui.ts";
import { ThumbnailTileMode } from "../enums.ts";
import { l10n } from "../text/l10n.ts";
import { hideDeleteButtons } from "./DeletableTile.ts";
import { ThumbnailTile } from "./ThumbnailTile.ts";

const app = await startApp();
const { Tile, List } = ThumbnailTileMode;
let page: MobileVylUiContainerView;
// The app outlives the single test, so what the one before has put on the screen must go first.
beforeEach(() => {
  app.root.RemoveAllViews();
  page = new MobileVylUiContainerView();
  page.FitInView(app.root);
});

/**
 * The size is set before the tile joins the page, and the wait comes last: whoever gets the tile
 * back can read its positions at once.
 */
async function show(tile: ThumbnailTile, width = 300, height = 225): Promise<ThumbnailTile> {
  tile.SetDimensions(width, height);
  page.AddView(tile);
  tile.SetPlatformTargetId("tile");
  await app.settle();
  return tile;
}
/**
 * Gives names, not a yes or no, so that one comparison also fails when two of the views show at
 * the same time.
 */
const visible = (tile: ThumbnailTile) =>
  (["m_thumbnail", "m_icon", "m_placeholderIcon"] as const).filter((name) => tile[name].IsVisible());

test("a picture fills the tile, and is a square at the left of a row", async () => {
  const tile = await show(new ThumbnailTile(false, Tile));
  // The picture is 298 high in a tile of 225: it keeps its square shape and goes beyond the tile.
  expect([tile.m_thumbnail.GetWidth(), tile.m_thumbnail.GetHeight()]).toEqual([298, 298]);
  page.RemoveView(tile);
  const row = await show(new ThumbnailTile(false, List), 500, 120);
  const clipper = row.m_thumbnailClipper;
  // In the row the clipper is 2 wider than the picture, which is its border on both sides. The
  // icon set below has no border and takes the whole 104.
  expect([clipper.GetWidth(), clipper.GetHeight(), row.m_thumbnail.GetWidth()]).toEqual([104, 104, 102]);
  expect(row.m_infoView.GetLeftPosition()).toBe(112);
  row.SetIconPath("documentpdf_128.png", false, -1, false, true);
  expect([row.m_thumbnail.m_width, clipper.m_borderWidth]).toEqual([104, 0]);
});

test("a placeholder shows until the file has loaded; a late picture of the item before never does", async () => {
  const tile = await show(new ThumbnailTile());
  storePicture("/device/one.png", { url: "data:image/gif;base64,R0lGODlhAQABAAAAACw=", width: 1, height: 1 });
  tile.SetPlaceholderIconPath("documentvornix_128.png", 128);
  tile.SetIconPath("/device/one.png");
  // Read before the app settles, while the picture is still on its way.
  expect(visible(tile)).toEqual(["m_placeholderIcon"]);
  await app.settle();
  expect(visible(tile)).toEqual(["m_thumbnail"]);
  // Nothing is stored under this path, so loading fails and the placeholder has to come back.
  tile.SetIconPath("/device/none.png");
  await app.settle();
  expect(visible(tile)).toEqual(["m_placeholderIcon"]);
  // Each of these alone must make the tile drop the picture that is still loading, even a new
  // placeholder without a new icon.
  for (const reuse of [
    () => tile.SetPlaceholderIconPath("documentpdf_64.png", 64),
    () => tile.SetIconPath("download_light_32.png", true),
    () => tile.SetIconPath(null),
  ]) {
    tile.SetPlaceholderIconPath();
    tile.SetIconPath("/device/one.png");
    // There is no wait between the two calls, so the picture of the first arrives after the tile
    // has been given something else.
    reuse();
    await app.settle();
    expect(visible(tile)).not.toContain("m_thumbnail");
  }
});

test("a tap opens, a hold brings up Delete; any touch elsewhere takes it away and does nothing else", async () => {
  const grid = new MobileVylUiGridView();
  const calls: string[] = [];
  const tiles: ThumbnailTile[] = [];
  grid.Configure({ columnWidth: 300, rowHeight: 225 });
  grid.CreateItemView = () => new ThumbnailTile();
  grid.ConfigureItemView = (view, position) => {
    const tile = view as ThumbnailTile;
    tiles[position] = tile;
    tile.SetName(`Model ${position}`);
    // The first tile stays without Delete, to show what a hold does there.
    tile.SetDeleteEnabled(position > 0);
    tile.OnDeletePressed = () => calls.push(`delete ${position}`);
    tile.OnPressed(() => calls.push(`open ${position}`));
  };
  grid.FitInView(page);
  grid.SetItemCount(3);
  await app.settle();
  const now = vi.spyOn(Date, "now");
  // Sends a whole press to the button of a tile. The tile measures a hold with `Date.now`, so
  // setting the clock on by `ms` stands for waiting. The finger moves by `move` and is back at its
  // start when it lifts.
  const press = async (position: number, ms: number, move = 0) => {
    const { m_button } = tiles[position];
    now.mockReturnValue(1000);
    m_button._OnPointerDown(10, 10, 0, false, true);
    m_button._OnPointerMove(10 + move, 10, 0, false, true);
    now.mockReturnValue(1000 + ms);
    m_button._OnPointerUp(10, 10, 0, false, true);
    await app.settle();
  };
  const isShown = () => app.texts().includes("Delete");
  // On the limits: 600 ms is not yet a hold and 5 not yet a scroll, so this opens. The next press
  // moves by 6 and does nothing, although it ends where it began. The third is long enough for a
  // hold, but without Delete it opens as a tap does.
  await press(1, 600, 5);
  await press(1, 100, 6);
  await press(0, 601);
  expect(calls.splice(0)).toEqual(["open 1", "open 0"]);
  expect(isShown()).toBe(false);

  await press(1, 601);
  // The taps that follow are real ones and need the real clock.
  now.mockRestore();
  expect(isShown()).toBe(true);
  await app.tap({ x: 700, y: 100 });
  // The empty `calls` is the point here: the cover has taken the touch, and no tile beneath it was
  // opened.
  expect([isShown(), calls]).toEqual([false, []]);
  tiles[1].ShowDeleteUI();
  await app.settle();
  await app.tap("Delete");
  expect([isShown(), calls.splice(0)]).toEqual([false, ["delete 1"]]);

  // The screen turns: another tile may stand there now.
  const turn = () => grid.AlignRightToRight(page, 100);
  // Switching Delete off has to come last, since after it `ShowDeleteUI` refuses, as is checked
  // below the loop.
  for (const hide of [turn, hideDeleteButtons, () => tiles[1].SetDeleteEnabled(false)]) {
    expect(tiles[1].ShowDeleteUI()).toBe(true);
    hide();
    // `hideDeleteButtons` only posts a message, so the button is gone after the wait and not
    // before.
    await app.settle();
    expect(isShown()).toBe(false);
  }
  expect(tiles[1].ShowDeleteUI()).toBe(false);
  // One tile goes and one comes back; each name must still be there exactly once. The names are
  // sorted because the order of the elements does not matter.
  grid.SetItemCount(2);
  grid.SetItemCount(3);
  await app.settle();
  const names = [...document.querySelectorAll("[role=button]")].map(({ ariaLabel }) => ariaLabel);
  expect(names.filter(Boolean).sort()).toEqual(["Model 0", "Model 1", "Model 2"]);
  await press(1, 601);
  expect(calls).toEqual(["open 1"]);
});

test("the delete button shows a long word whole, and large enough to read", async () => {
  const english = l10n.LABEL_Delete;
  l10n.LABEL_Delete = "Verwijderen";
  const tile = await show(new ThumbnailTile());
  tile.SetDeleteEnabled(true);
  // The tile made its own button, with the long word, when Delete was enabled, so the English word
  // can return already. `ShowDeleteUI(true)` shows that very button; without `true` a second one
  // would be made, with the English word.
  l10n.LABEL_Delete = english;
  tile.ShowDeleteUI(true);
  await app.settle();
  const label = browserPage.getByText("Verwijderen").element();
  // Text that is cut off would make `scrollWidth` the larger one. The second check keeps the word
  // from being shrunk until it fits but can't be read.
  expect(label.scrollWidth).toBeLessThanOrEqual(label.clientWidth);
  expect(Number.parseFloat(getComputedStyle(label).fontSize)).toBeGreaterThanOrEqual(11);
});

test("the badge goes through the states of a download, and its message stays three seconds", async () => {
  const tile = await show(new ThumbnailTile(false, Tile, true));
  tile.SetDeleteEnabled(true);
  const badges = () =>
    (
      [
        "m_changeSetsSpinnerBox",
        "m_changeSetsButton",
        "m_changeSetsMessageBox",
        "m_changeSetsError",
        "m_changeSetsShowError",
      ] as const
    ).filter((name) => tile[name]?.IsVisible());
  // The two places of the delete button are 8, the margin, and 64, which is the badge of 48 with a
  // margin above and below it.
  const deleteTop = async () => {
    await app.settle();
    return tile.m_deleteButton?.GetTopPosition();
  };
  expect([badges(), await deleteTop()]).toEqual([[], 8]);
  tile.StartChangeSetsSpinner();
  expect([badges(), await deleteTop()]).toEqual([["m_changeSetsSpinnerBox"], 64]);
  tile.SetChangeSetsCount(12);
  await app.settle();
  expect(badges()).toEqual(["m_changeSetsButton"]);
  await expect
    .element(browserPage.getByRole("button", { name: "12" }))
    .toHaveAccessibleDescription("Download updates");
  expect(tile.m_changeSetsButton?.GetWidth()).toBe(46 + (tile.m_changeSetsCountLabel?.GetWidth() ?? 0));
  tile.StartChangeSetsOperation();
  tile.UpdateChangeSetsStatus(30, "Downloading");
  // No message comes with this progress, so "Downloading" must stay.
  tile.UpdateChangeSetsStatus(40);
  expect(badges()).toEqual(["m_changeSetsMessageBox"]);
  expect(app.texts()).toContain("Downloading");
  tile.UpdateChangeSetsStatus(null, "Done");
  // The count may be a text, and "0" hides the badge just as 0 does.
  tile.SetChangeSetsCount("0");
  await app.settle();
  expect([tile.m_changeSetsMessageBox?.GetHeight(), await deleteTop()]).toEqual([32, 8]);
  // The spy still lets the call through. It is there to read the delay and to get hold of the
  // callback.
  const later = vi.spyOn(MobileVylUiContext.GetContext(), "RequestDelayedCallback");
  tile.HideChangeSetsMessage();
  expect([badges(), later.mock.lastCall?.[1]]).toEqual([["m_changeSetsMessageBox"], 3000]);
  later.mock.lastCall?.[0]();
  expect(badges()).toEqual([]);
  later.mockRestore();
  tile.StartChangeSetsOperation();

  const onSignOn = vi.fn();
  tile.SetChangeSetsError({ Message: "No access", MessageTitle: "Error" }, true, onSignOn);
  await app.tap("Sign On");
  expect(onSignOn).toHaveBeenCalledOnce();
  // The count comes first because it clears the earlier error; the error without details then
  // shows the narrow badge alone.
  tile.SetChangeSetsCount(0);
  tile.SetChangeSetsError();
  expect(badges()).toEqual(["m_changeSetsMessageBox", "m_changeSetsError"]);
  tile.ForgetItem();
  expect(badges()).toEqual(["m_changeSetsError"]);

  // A tile made without change sets has none of these views. The calls must neither throw nor
  // leave a delayed callback behind.
  const plain = new ThumbnailTile();
  plain.StartChangeSetsSpinner();
  plain.SetChangeSetsCount(3);
  plain.StartChangeSetsOperation();
  plain.HideChangeSetsMessage();
  expect(plain.m_cancelDelayedChangeSetsMessageId).toBeNull();
});

test("in a list a long name ends before the badge, or before what its owner has put there", async () => {
  const tile = await show(new ThumbnailTile(false, List, true), 374, 96);
  tile.SetName("Intake structure of the northern cooling water line");
  // The room to the right of the name. It waits first, because the badge gets its final width only
  // after its count has been measured.
  const nameEnd = async () => {
    await app.settle();
    const { m_nameLabel: name } = tile;
    return tile.GetWidth() - name.GetLeftPosition() - name.GetWidth();
  };
  expect(await nameEnd()).toBe(8);
  tile.SetNameInset(32);
  tile.SetChangeSetsCount(1234);
  // The room for the badge is its width and two margins of 8. The 32 of the owner are not added to
  // it.
  expect(await nameEnd()).toBe((tile.m_changeSetsButton?.GetWidth() ?? 0) + 16);
  tile.SetChangeSetsError({ Message: "No access", MessageTitle: "Error" });
  // Count and error are both visible now, and the wider one, of 128, decides.
  expect(await nameEnd()).toBe(128 + 16);
  tile.SetChangeSetsCount(0);
  // With the badges gone, what the owner has asked for counts again.
  expect(await nameEnd()).toBe(32);
});
