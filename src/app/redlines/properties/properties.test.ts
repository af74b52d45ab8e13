/*
 * Plays the host's part for the editor's drawer: messages go in through `signal`, and the tests
 * read the drawer, the registered panes and the requests that come out. Opening a redline fills
 * the drawer, and an update puts a new pane in place of the old one, so the tests compare the
 * drawer with what is registered at that moment. Before each test the panes are reset and the
 * redline viewer is the open frontstage.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { drawer, frontstage, resetPanes } from "../../../../test/support/paneHost.ts";
import { MobileVylUiTextView, type MobileVylUiView } from "../../../framework/ui.ts";
import { panes } from "../../controls/panes.ts";
import { RedlineFavoritesContainer } from "../favourites/RedlineFavoritesContainer.ts";
import { RedlineContainer } from "../list/RedlineContainer.ts";
import type { RedlineRecord } from "../records.ts";
import { RedlinePropertiesContainer } from "./RedlinePropertiesContainer.ts";

const redline: RedlineRecord = { id: 1, name: "r1", title: "Pump", submissionDate: "" };
const open = (redlineProperties: RedlineRecord, extraData?: object) =>
  signal("Orvendel.Message.OpenRedlinePropertiesDrawer", { redlineProperties, extraData });
/**
 * Looked up at each call, because opening and updating replace the pane; a kept reference would be
 * to the old one.
 */
const shown = () => panes.redlineProperties.find() as RedlinePropertiesContainer;
/**
 * Goes depth first and keeps the order of the children. A view that is neither a text nor has
 * `GetViews` adds nothing.
 */
const textsOf = (view: MobileVylUiView): string[] => {
  if (view instanceof MobileVylUiTextView) return [view.GetText()];
  const { GetViews } = view as { GetViews?: () => Iterable<MobileVylUiView> };
  return GetViews ? [...GetViews.call(view)].flatMap(textsOf) : [];
};

beforeEach(() => {
  resetPanes();
  frontstage.id = "redlineViewer";
});

test("the editor's drawer has the redline's pane and the favourites; a change renews the pane alone", async () => {
  await open(redline);
  // No list of redlines exists yet, so there are no favourites to show, and without
  // `showFavorites` the drawer is closed after it is filled.
  expect([drawer.panes.length, drawer.isOpen]).toEqual([1, false]);
  const list = panes.redlines.replace(() => new RedlineContainer(), { frontstage: "modelViewer" });
  // They come late.
  list?.OnLoadFavorites({ favoriteData: { favorites: [{ name: "Gas line" }] } });
  // The favourites' pane is added with `isSelected: false`, so the redline's pane stays in front.
  expect([drawer.panes.length, drawer.active === shown()]).toEqual([2, true]);
  // Filling the drawer removes the favourites and makes them again from the data that the list's
  // pane holds.
  await open(redline, { showFavorites: true, startTool: false });
  expect(drawer.panes).toEqual([shown(), panes.redlineFavorites.find()]);
  expect([drawer.active instanceof RedlineFavoritesContainer, drawer.isOpen]).toEqual([true, true]);

  shown().SetOverrideBackButton(true);
  const photo = { fileName: "/a.jpg", mediaType: "photo", arrayIndex: 0 };
  await signal("Orvendel.Message.UpdateRedlinePropertiesDrawer", {
    ...redline,
    redlineImageFilePaths: [photo],
  });
  // The update closes the drawer and leaves its opening to a delayed call; before that runs,
  // `isOpen` would be false.
  host.runDelayed();
  expect(drawer.panes).toEqual([shown(), panes.redlineFavorites.find()]);
  expect([shown().m_attachments.length, shown().GetOverrideBackButton(), drawer.isOpen]).toEqual([
    1,
    true,
    true,
  ]);
});

test("further fields keep their order, and odd ones cost nothing", () => {
  const fieldsOf = (visible: unknown) => {
    const section = new RedlinePropertiesContainer({
      extraData: { visible },
    } as RedlineRecord).SetupExtraDataSection();
    return section && textsOf(section.m_interiorContainer);
  };
  // Names and values alternate. A null value still shows its name with an empty text, while a null
  // entry in the list leaves no trace.
  expect(fieldsOf([{ B: 1 }, { A: null }, null])).toEqual(["B", "1", "A", ""]);
  expect([fieldsOf({}), fieldsOf([]), fieldsOf(null)]).toEqual([null, null, null]);
});

test("a photo belongs to the redline that it was taken for, or to none", async () => {
  await open(redline);
  const first = shown();
  const openPage = vi
    .spyOn(RedlinePropertiesContainer.prototype, "OnPhotoSelected")
    .mockReturnValue(undefined);
  // Splits taking a photo in two: the press happens now, the returned function delivers the file
  // later, so that another redline can be opened in between.
  const take = async () => {
    first.OnAddCameraPhotoButtonPress();
    return () => signal("Orvendel.Message.MediaCaptured", { filePath: "/b.jpg" });
  };
  const arrive = await take();
  // A copy with the same id gets a new pane, and the photo has to reach that one instead of
  // `first`.
  await open({ ...redline });
  await arrive();
  await settled();
  expect(openPage.mock.contexts).toEqual([shown()]);
  const arriveLate = await take();
  // Now id 2 is open while the photo was taken for id 1: no page opens, the count stays at 1, and
  // a dialog tells people.
  await open({ id: 2, name: "r2" });
  host.take();
  await arriveLate();
  expect(openPage).toHaveBeenCalledTimes(1);
  expect(String(host.take("createSpecialDialog"))).toContain("was not added");
  openPage.mockRestore();
  takeRequests();
  const film = { fileName: "/c.jpg", mediaType: "video", imageTitle: "c.jpg", description: "leaks" };
  shown().OnImagePageSavePressed(film, -1);
  const [request] = takeRequests();
  expect(request).toMatchObject({
    name: "Orvendel.Message.AddMarkupAttachment",
    data: { filePath: "/c.jpg", attachmentType: "video" },
  });
  // What the host refuses is there again, with what was entered.
  await request.fail({ Message: "No room" });
  expect(shown().m_editImagePage?.m_descTextbox.GetText()).toBe("leaks");
});
