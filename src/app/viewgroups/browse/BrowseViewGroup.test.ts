/*
 * Runs the Browse page against a host that the tests play themselves. A test loads the page, takes
 * the requests that it sends by name and answers them when it likes, late, failed or out of order,
 * and then checks the path, the list, the errors and the pages that were loaded. `waiting` ties
 * the helpers together: a request stays there until a test asks for it. The page goes on from one
 * request to the next as replies come, so the order of the replies in a test is the order of the
 * steps that it follows. What waits for time to pass goes on with `host.runDelayed()`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type HostRequest, settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVylUiButton, MobileVylUiContainerView, MobileVylUiDialog } from "../../../framework/ui.ts";
import { MobileVylUiViewGroup } from "../../../framework/views/MobileVylUiViewGroup.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { startProgressManager } from "../../../MobileUtils/ProgressManager.ts";
import type { NavigationItem } from "../../../MobileUtils/records.ts";
import { LoadingView } from "../../../OstrelUi/dialogs/LoadingView.ts";
import { ProgressView } from "../../../OstrelUi/dialogs/ProgressView.ts";
import type { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import type { FavoriteTile } from "./BrowseFavorites.ts";
import { type BrowseParameters, BrowseViewGroup } from "./BrowseViewGroup.ts";
import type { MultipleVornixsForDocDialog } from "./MultipleVornixsForDocDialog.ts";

const projectInfo = { $RemoteId: "A", Id: "P1", Number: "1", Name: "Harbour" };
const step = (Id: string) => ({ Id, Label: `${Id}!` });
/**
 * Without further arguments this is a model, the kind that the list shows and opens. The id serves
 * as label too, so that expectations can be written with ids alone.
 */
const item = (Id: string, IconType = "vornix", FlurryDataType = "FILE"): NavigationItem => ({
  Id,
  Label: Id,
  IconType,
  FlurryDataType,
});
const folder = (Id: string) => item(Id, "Folder", "FOLDER");

let page: BrowseViewGroup;
let waiting: HostRequest[];
let errors: unknown[];
/** The pages that were loaded in this one's place. */
let loaded: unknown[];

/** The oldest request of that name that has no answer yet. */
function ask(name: string): HostRequest | undefined {
  // New requests join those that were passed over before, so a test may ask for names in another
  // order than the page sent them. The name has to match at its end: "RemoveFavorite" doesn't find
  // a "RemoveFavoriteFolder". What is found leaves `waiting`, and asking again gives the next one
  // of that name.
  waiting.push(...takeRequests());
  const index = waiting.findIndex((request) => request.name.endsWith(name));
  return index < 0 ? undefined : waiting.splice(index, 1)[0];
}
/**
 * The reply is a signal with the request's own name and id, by which two open requests of the same
 * name are told apart. An `Error` as data becomes a failed reply. What the request had asked for
 * is returned, so that a test can check it in the same step. If no such request waits, taking
 * `undefined` apart throws, and the test ends here.
 */
async function reply(request: HostRequest | string, Data: unknown): Promise<any> {
  const { name, data } = (typeof request === "string" ? ask(request) : request) as HostRequest;
  await signal(name, {
    Id: data.Id,
    ...(Data instanceof Error ? { Error: { Message: Data.message } } : { Data }),
  });
  return data.Data;
}
const fail = (request: HostRequest | string, message = "no") => reply(request, new Error(message));

async function load(parameters?: BrowseParameters): Promise<void> {
  page = MobileVylUiViewGroup.Load(BrowseViewGroup, new MobileVylUiContainerView(), parameters);
  await settled();
}
const inRepository = (...ids: string[]): BrowseParameters => ({
  projectInfo,
  ktpRepositoryType: "User",
  ktpShortcutPath: ids.map(step),
});
/** Up to the first list. */
async function browse(ids: string[], ...groups: NavigationItem[][]): Promise<void> {
  // The replies come in the order in which the page asks. Requests for the sizes of the listed
  // items follow and are left open, for a test to answer if it is about them.
  await load(inRepository(...ids));
  await reply("GetFavorites", { favorites: [] });
  await reply("GetActiveProject", {});
  await reply("GetNavigation", groups);
}
/**
 * Stands in for a tile that was pressed: the selection needs no more of it than its record. An id
 * that isn't listed gives a tile without one.
 */
const tile = (id: string) =>
  ({ modelInfo: page.m_ktpRecords.find((record) => record.id === id) }) as FavoriteTile;
const path = () => page.m_ktpShortcutPath.map(({ Id }) => Id).join("/");
const listed = () => page.m_ktpRecords.map(({ id }) => id).join();
const isLoading = () => page.m_picker?.m_loading.isLoading;
const emptyText = () => page.m_picker?.m_emptyDescriptionView?.GetText();

beforeEach(() => {
  vi.restoreAllMocks();
  startProgressManager();
  host.take();
  [waiting, errors, loaded] = [[], [], []];
  // Errors for the default handler and the texts of dialogs end up in the same array, in the order
  // in which they come. A test can so check that people are told something once, whichever way it
  // takes.
  vi.spyOn(Messenger.global, "DefaultErrorHandler").mockImplementation((error) => {
    errors.push(error?.Message);
  });
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options) => {
    errors.push(JSON.parse(options as string).message);
  });
  // Keeps the name and the parameters of the page that would open. Nothing is loaded in truth, so
  // `page` stays usable after a model has opened.
  vi.spyOn(MobileVylUiViewGroup, "LoadByName").mockImplementation((...values) => {
    loaded.push([values[0], values[2]]);
    return undefined;
  });
});
// Ends the page's listeners, which would otherwise hear the signals of the next test.
afterEach(() => page.Unload());

test("people go down into folders, and up again by the path", async () => {
  // The pdf isn't listed, and the two groups become one list: "a,m".
  await browse(["R"], [folder("a"), item("Plan.pdf", "pdf")], [item("m")]);
  expect([path(), listed(), page.m_currentItemId]).toEqual(["R", "a,m", "R"]);
  page.HandleNavigationItemSelection(tile("a"));
  await reply("GetMainAction", { ItemAction: "Navigate", ItemId: "a" });
  await reply("GetNavigation", [[folder("b")]]);
  page.NavigateToKtpShortcut("b", "B");
  // A reply of `null` counts as an empty folder, not as a failure: the path still goes down to
  // "b".
  await reply("GetNavigation", null);
  expect([path(), listed(), page.m_currentItemId]).toEqual(["R/a/b", "", "b"]);
  // In R/a/b the index 2 is the folder that is open already, so nothing is asked. Index 0 cuts the
  // path to "R" at once, before the list is there.
  page.OnShortcutPathPaneItemPressed(2);
  expect(ask("GetNavigation")).toBeUndefined();
  page.OnShortcutPathPaneItemPressed(0);
  expect(path()).toBe("R");
  await reply("GetNavigation", [[folder("a")]]);
  expect([path(), listed(), page.m_currentItemId, isLoading()]).toEqual(["R", "a", "R", false]);
});

test("a folder comes without the search that led to it, but with what is typed while it loads", async () => {
  await browse(["R"], [folder("a")]);
  const box = page.m_searchBox as OstrelUiSearchBox;
  const open = async (before: string, meanwhile: string) => {
    const empty = vi.spyOn(box, "SetSearchValue").mockReset();
    // The box is read when the folder is asked for, and again when its list comes. The same text
    // both times, "x" and "x", is the old search and is emptied. If it has changed, from "" to "a"
    // or from "x" to "xa", people have typed meanwhile, and their text stays.
    vi.spyOn(box.m_box, "GetText").mockReset().mockReturnValueOnce(before).mockReturnValueOnce(meanwhile);
    page.NavigateToKtpShortcut("R", "R!");
    await reply("GetNavigation", [[folder("a")]]);
    return empty.mock.calls;
  };
  expect([await open("x", "x"), await open("", "a"), await open("x", "xa")]).toEqual([[[""]], [], []]);
});

test("the path belongs to the list: it comes back after a failure, and only the latest step counts", async () => {
  await browse(["R", "a", "b"], [folder("c")]);
  page.OnShortcutPathPaneItemPressed(0);
  await fail("GetNavigation");
  // The press had cut the path to "R" already. After the failure the path has to fit the list that
  // still shows, or the next step down would start from the wrong folder.
  expect([path(), page.m_currentItemId, listed(), errors, isLoading()]).toEqual([
    "R/a/b",
    "b",
    "c",
    ["no"],
    false,
  ]);

  // Two steps are under way at once, up to "R" and down to "c". The step down starts from R/a/b,
  // whose list shows, and not from the "R" that hasn't come: hence R/a/b/c. The reply to the step
  // up comes last and changes nothing, since a later step has taken its place.
  page.OnShortcutPathPaneItemPressed(0);
  const up = ask("GetNavigation") as HostRequest;
  page.NavigateToKtpShortcut("c", "C");
  const down = ask("GetNavigation") as HostRequest;
  await reply(down, [[folder("d")]]);
  expect([path(), listed(), isLoading()]).toEqual(["R/a/b/c", "d", false]);
  await reply(up, [[folder("a")]]);
  expect([path(), listed(), page.m_currentItemId, isLoading()]).toEqual(["R/a/b/c", "d", "c", false]);
});

test("who tries a slow folder again gets whichever list is first, and none that is older than the last one", async () => {
  await browse(["R"], [folder("a")]);
  const go = () => {
    page.NavigateToKtpShortcut("a", "A");
    return ask("GetNavigation") as HostRequest;
  };
  // Both requests are for the same folder, so the first reply is welcome although a second request
  // is out. Once "b" shows and a third has been sent, the second reply is too old and is dropped.
  const [first, second] = [go(), go()];
  await reply(first, [[folder("b")]]);
  expect([path(), listed(), isLoading()]).toEqual(["R/a", "b", false]);
  const third = go();
  await reply(second, [[folder("old")]]);
  expect(listed()).toBe("b");
  await reply(third, [[folder("c")]]);
  expect(listed()).toBe("c");
  // This request left before the refresh, so its list may hold what the refresh is meant to
  // replace. It is dropped, though the folder is the same.
  const beforeRefresh = go();
  page.RefreshKTPNavigationItems();
  await reply("RefreshViewCache", {});
  await reply(beforeRefresh, [[folder("old")]]);
  expect(listed()).toBe("c");
});

test("a slow folder keeps nobody on the page, and an upload goes to the one that shows", async () => {
  await load({ ...inRepository("R"), uploadMarkup: true });
  await reply("GetFavorites", {});
  await reply("GetActiveProject", {});
  // Drawing the list before the first reply must not call the folder empty: there is no text yet,
  // and the loading view stays on top.
  page.m_picker?.UpdateFilteredItems();
  expect([emptyText(), page.m_picker?.GetViews().at(-1)]).toEqual([undefined, expect.any(LoadingView)]);
  await reply("GetNavigation", [[folder("a")]]);

  page.NavigateToKtpShortcut("a", "A");
  const late = ask("GetNavigation") as HostRequest;
  const openDialog = vi.spyOn(page, "_OpenUploadDialog");
  // While "a" loads, it isn't settled which folder an upload would go to, so the dialog stays
  // shut. When the wait has run out, "R" still shows and uploads go there. The late list of "a"
  // must then not change `m_currentItemId`, which is the target of the import.
  page.OnUploadtoKtpPressed();
  expect(openDialog).not.toHaveBeenCalled();
  await settled();
  host.runDelayed();
  await settled();
  page.OnUploadtoKtpPressed();
  expect(openDialog).toHaveBeenCalledOnce();
  await reply(late, [[folder("b")]]);
  expect([path(), page.m_currentItemId]).toEqual(["R", "R"]);
});

test("the way back finds the folder that people had left; a repository without any says so at once", async () => {
  await browse(["R"], [folder("a")]);
  page.NavigateToKtpShortcut("a", "A");
  await reply("GetNavigation", []);
  page.Unload();
  // Without parameters the page takes up the path that the former one had when it was unloaded: it
  // asks for "a" under R/a. Favorites that fail are reported but don't hold up the list.
  await load();
  await fail("GetFavorites", "no stars");
  await reply("GetActiveProject", {});
  expect([(await reply("GetNavigation", [])).ItemId, path(), errors]).toEqual(["a", "R/a", ["no stars"]]);

  // No path comes with this repository, so there is no folder to ask for. The page says so without
  // sending "GetActiveProject".
  await load({ projectInfo, ktpRepositoryType: "ProjectContent" });
  await reply("GetFavorites", {});
  expect([ask("GetActiveProject"), emptyText()]).toEqual([undefined, expect.stringMatching("synced")]);
});

test("sizes come one by one, and not for a list that has gone", async () => {
  await browse(["R"], [folder("a"), folder("b")]);
  const redraw = vi.spyOn(page.m_picker as any, "UpdateFilteredItems");
  // "1 KB" is kept as 1024 bytes, and then the size of "b" is asked for. The list isn't drawn
  // again while sizes are still to come.
  await reply("GetFileInfo", { Size: "1 KB" });
  expect([ask("GetFileInfo")?.data.Data.ItemId, page.m_ktpRecords[0].fileSize]).toEqual(["b", 1024]);
  expect(redraw).not.toHaveBeenCalled();

  page.NavigateToKtpShortcut("a", "A");
  await reply("GetNavigation", [[item("m"), item("n")]]);
  // The size of "m" is answered when its list has gone. It must not land on "a", which now has the
  // same index, nor lead to a request for "n". The one size of the new list then comes without a
  // value, which still ends the round with a single redraw.
  const late = ask("GetFileInfo") as HostRequest;
  page.NavigateToKtpShortcut("R", "R");
  await reply("GetNavigation", [[folder("a")]]);
  await reply(late, { Size: "9 KB" });
  expect(page.m_ktpRecords[0].fileSize).toBe(0);
  redraw.mockClear();
  await reply("GetFileInfo", {});
  expect([ask("GetFileInfo"), redraw.mock.calls.length]).toEqual([undefined, 1]);
});

test("a document opens its only model, asks which of several, and says when it has none", async () => {
  await browse(["R"], [item("doc", "Document", "DOCUMENT")]);
  const open = async (...files: NavigationItem[]) => {
    page.HandleNavigationItemSelection(tile("doc"));
    // The main action names another item on purpose: the files are asked for by the id of the
    // pressed tile, "doc:Files".
    await reply("GetMainAction", { ItemAction: "ShowFullProperties", ItemId: "other" });
    expect((await reply("GetDetailsTabData", files.length > 0 ? [files] : [])).ItemId).toBe("doc:Files");
    return ask("RetrieveFile")?.data.Data.ItemId;
  };
  expect([await open(), await open(item("p", "pdf"))]).toEqual([undefined, undefined]);
  expect(errors).toEqual(Array(2).fill("This document does not contain any Vornixs."));
  expect(await open(item("m"))).toBe("m");
  // With a pdf beside the model there are two files to choose from, so nothing is fetched until
  // people have chosen. The index counts both files: 1 is "m".
  expect(await open(item("p", "pdf"), item("m"))).toBeUndefined();
  const dialog = page.GetContainerView().GetViews().at(-1) as MultipleVornixsForDocDialog;
  dialog._OnFileSelected(1);
  expect([dialog.__destroyed, ask("RetrieveFile")?.data.Data.ItemId]).toEqual([true, "m"]);
});

test("of a document's models the one that was chosen last opens, also when the other one is slow", async () => {
  await browse(["R"], [item("doc", "Document", "DOCUMENT")]);
  const choose = async (index: number) => {
    page.HandleNavigationItemSelection(tile("doc"));
    await reply("GetMainAction", { ItemAction: "ShowFullProperties", ItemId: "doc" });
    await reply("GetDetailsTabData", [[item("m"), item("n")]]);
    (page.GetContainerView().GetViews().at(-1) as MultipleVornixsForDocDialog)._OnFileSelected(index);
  };
  await choose(0);
  await reply("RetrieveFile", "/d/m");
  await ask("GetModelInfo")?.succeed({ modelInfo: { srcPath: "/d/m", cachePath: "/c" } });
  // The first model has got as far as being opened when the second is chosen. Its success then
  // leads nowhere, so that people aren't taken to "m" while "n" is being fetched.
  const opening = ask("OpenProject") as HostRequest;
  await choose(1);
  await opening.succeed({});
  expect([ask("RetrieveFile")?.data.Data.ItemId, loaded]).toEqual(["n", []]);
});

test("a model is fetched, opened and leads to its views, unless people have gone back or the app is away", async () => {
  await load(inRepository("R"));
  // Favorites come by path or by the id of the item. The second kind is what marks "m" as a
  // favorite in the parameters checked below.
  await reply("GetFavorites", { favorites: [{ path: "/x" }, { cacheItemId: "m" }] });
  await reply("GetActiveProject", {});
  await reply("GetNavigation", [[item("m")]]);
  // Goes as far as the question about the model's data, so that a test can change something before
  // the model opens. `open` takes the remaining two steps.
  const fetch = async () => {
    page.HandleNavigationItemSelection(tile("m"));
    await reply("GetMainAction", { ItemAction: "OpenFile", ItemId: "m" });
    await reply("RetrieveFile", "/d/m");
    return ask("GetModelInfo") as HostRequest;
  };
  const open = async () => {
    await (await fetch()).succeed({ modelInfo: { name: "M", srcPath: "/d/m", cachePath: "/c" } });
    await ask("OpenProject")?.succeed({ fileInfo: {} });
  };
  // A model that gets ready while the app is stopped isn't shown, nor made up for on the return:
  // after the start exactly one page has been loaded, by the second opening.
  await signal("Orvendel.Message.BackStageActivityOnStop");
  await open();
  expect(loaded).toEqual([]);
  await signal("Orvendel.Message.BackStageActivityOnStart");
  await open();
  const modelInfo = { cacheItemId: "m", favorite: true, ktpShortcutPath: [step("R")] };
  expect(loaded).toMatchObject([["VornixIndex", { modelInfo, projectInfo, lastPageName: "Browse" }]]);

  // Pressed twice, it opens once.
  const isAsked: boolean[] = [];
  // The first press leaves "OpenProject" unanswered. The second gets through the download and the
  // model's data, but doesn't ask to open the same model again.
  for (const _press of [1, 2]) {
    await (await fetch()).succeed({ modelInfo: { name: "M", srcPath: "/d/m", cachePath: "/c" } });
    isAsked.push(Boolean(ask("OpenProject")));
  }
  expect(isAsked).toEqual([true, false]);
  // Nor do people wait for it once they have chosen something else.
  page.RefreshKTPNavigationItems();
  expect(page.m_picker?.m_openingViews.size).toBe(0);

  const late = await fetch();
  page.Unload();
  await late.succeed({ modelInfo: { cachePath: "/c" } });
  expect([ask("OpenProject"), loaded.length]).toEqual([undefined, 1]);
});

test("a model that is still on its way opens no more when people have gone on to a folder", async () => {
  await browse(["R"], [item("m"), folder("a")]);
  // `next` is the item about which the page asks the host after people have gone on: the folder
  // that they pressed, or nothing for a refresh.
  for (const [next, goOn] of [
    ["a", () => page.HandleNavigationItemSelection(tile("a"))],
    [undefined, () => page.RefreshKTPNavigationItems()],
  ] as const) {
    page.HandleNavigationItemSelection(tile("m"));
    await reply("GetMainAction", { ItemAction: "OpenFile", ItemId: "m" });
    const download = ask("RetrieveFile") as HostRequest;
    expect(isLoading()).toBe(true);
    goOn();
    // The opening is given up with the step itself, not when the download ends. Its reply then
    // finds nobody waiting, and "GetModelInfo" isn't sent.
    expect(page.m_forgetOpening).toBeNull();
    await reply(download, "/d/m");
    expect([ask("GetModelInfo"), ask("GetMainAction")?.data.Data.ItemId]).toEqual([undefined, next]);
  }
});

test("a download of which nothing more is heard lets people go on, and counts when the file comes", async () => {
  const cards: ProgressView[] = [];
  const present = ProgressView.prototype.PresentCentered;
  // Collects the cards but still presents them, so that they can be destroyed as usual. It has to
  // be a `function`, since the card is its `this`.
  vi.spyOn(ProgressView.prototype, "PresentCentered").mockImplementation(function (
    this: ProgressView,
    ...to
  ) {
    cards.push(this);
    present.apply(this, to);
  });
  await browse(["R"], [item("m"), folder("z")]);
  page.OnKtpFavorite(0, new MobileVylUiButton());
  await signal("MU.ProgressHandler.Progress", { Data: { Id: "m", Action: "Retrieve", Progress: 0.1 } });
  expect(cards.map(({ __destroyed }) => __destroyed)).toEqual([false]);
  // With the silence the card goes and people are told, but the request isn't forgotten. When the
  // file comes after all, the star is still set with the host.
  host.runDelayed();
  const told = [expect.stringContaining("taking longer")];
  expect([cards.map(({ __destroyed }) => __destroyed), errors]).toEqual([[true], told]);
  await reply("RetrieveFile", "/d/m");
  await ask("GetModelInfo")?.succeed({ modelInfo: { srcPath: "/d/m" } });
  expect(ask("SetFavorite")?.data.Data).toMatchObject({ Clear: false, "Model Info": { cacheItemId: "m" } });

  errors = [];
  page.HandleNavigationItemSelection(tile("m"));
  await reply("GetMainAction", { ItemAction: "OpenFile", ItemId: "m" });
  // The same holds for opening: the loading view goes, and the late file still leads on to
  // "OpenProject". That ends when people choose the folder "z", after which the success loads no
  // page.
  host.runDelayed();
  expect([isLoading(), errors]).toEqual([false, told]);
  await reply("RetrieveFile", "/d/m");
  await ask("GetModelInfo")?.succeed({ modelInfo: { srcPath: "/d/m", cachePath: "/c" } });
  const opening = ask("OpenProject") as HostRequest;
  host.runDelayed();
  await settled();
  // What is still to open doesn't lead out of the folder that people have gone to.
  page.HandleNavigationItemSelection(tile("z"));
  await opening.succeed({});
  expect(loaded).toEqual([]);
});

test("a star goes back when its model can't be had; the host keeps what people chose last", async () => {
  await browse(["R"], [item("m")]);
  const button = new MobileVylUiButton();
  // Another tile may show the model when its download fails.
  const tileOfModel = { m_favoriteButton: new MobileVylUiButton() };
  vi.spyOn(page.m_picker as any, "GetItemView").mockReturnValue(tileOfModel);
  const draw = vi.spyOn(page, "UpdateFavoriteButtonImage");
  const isMarked = () => page.m_modelFavorites.has("m");
  const press = () => {
    page.OnKtpFavorite(0, button);
    return isMarked();
  };
  // The mark is set with the press, before the host has answered. It is taken back if either step
  // fails, the download or the question about the model's data, and people are told each time.
  expect(press()).toBe(true);
  await fail("RetrieveFile");
  expect([isMarked(), errors]).toEqual([false, ["no"]]);
  expect(draw).toHaveBeenLastCalledWith(0, tileOfModel.m_favoriteButton);
  press();
  await reply("RetrieveFile", "/d/m");
  await ask("GetModelInfo")?.fail({});
  expect([isMarked(), errors.length]).toEqual([false, 2]);

  // On, and off again before the model is there.
  expect([press(), press()]).toEqual([true, false]);
  await fail("RetrieveFile");
  await reply("RetrieveFile", "/d/m");
  await ask("GetModelInfo")?.succeed({ modelInfo: { srcPath: "/d/m" } });
  expect(isMarked()).toBe(false);
  expect(ask("SetFavorite")?.data.Data).toMatchObject({ Clear: true, "Model Info": { cacheItemId: "m" } });
  expect(ask("RemoveFavorite")?.data.Data).toEqual({ ItemId: "m" });
});

test("a folder's star leads there from the repository at once", async () => {
  // The star brings people here with what holds for the device's folders as well.
  await load({ ...inRepository("R", "a", "b"), deleteEnabled: true });
  // Nothing can be deleted in a repository, even if the parameters allow it.
  expect(page.m_picker?.GetDeleteEnabled()).toBe(false);
  // A plain path is kept as it is. A JSON array is a path in a repository, known by the id of its
  // last step: R, c gives "c". The empty array has no last step and "[1" can't be parsed, so both
  // are left out without harm to the rest.
  await reply("GetFavoriteFolders", {
    folderPaths: ["/x", "[]", "[1", JSON.stringify([step("R"), step("c")])],
  });
  expect([...page.m_folderFavorites]).toEqual(["/x", "c"]);
  const button = new MobileVylUiButton();
  // "c" is a favorite already, so the first press removes it and the second adds it again. Neither
  // waits for the other's reply.
  page.ToggleKtpFolderFavorite([step("R"), step("c")], button);
  page.ToggleKtpFolderFavorite([step("R"), step("c")], button);
  const sent = { "Desktop Folder Path": null, "Ktp Shortcut Path": [step("R"), step("c")] };
  expect(ask("RemoveFavoriteFolder")?.data.Data).toMatchObject(sent);
  expect(ask("AddFavoriteFolder")?.data.Data).toMatchObject(sent);
});

test("lists the device's models, one of its folders, or the samples", async () => {
  const models = [
    { name: "b", srcPath: "/b", sample: true },
    { name: "a", srcPath: "/a" },
  ];
  const names = async (parameters: BrowseParameters) => {
    await load({ projectInfo, ...parameters });
    await reply("GetFavorites", { favorites: [{ path: "/a" }] });
    const request = ask("GetProjects");
    // The host sends the sample "b" if the request includes samples. For `samplesOnly` it sends
    // both models, and the page itself leaves out "a".
    await request?.succeed({ models: request.data.includeSamples ? models : models.slice(1) });
    return [
      page.m_picker
        ?.GetItemsBy()
        ?.map(({ name }) => name)
        .join(),
      request?.data.srcDir,
    ];
  };
  expect(await names({ samplesOnly: true })).toEqual(["b", undefined]);
  expect(await names({ desktopFolderPath: "/f" })).toEqual(["a", "/f"]);
  expect(await names({})).toEqual(["a", undefined]);
  // Models that can't be had may be there all the same.
  page.m_picker?.ShowItems();
  await ask("GetProjects")?.fail({});
  // A failure has its own text, since an empty list would say that there are no models.
  expect(page.m_picker?.m_unavailable?.m_message.GetText()).toContain("can't be listed");
  page.m_picker?.ShowItems();
  await ask("GetProjects")?.succeed({ models: models.slice(1) });
  // "a" is a favorite by its path "/a", so the press clears it. The model is on the device, and no
  // download comes first.
  page.OnFavorite(0, new MobileVylUiButton());
  expect(ask("SetFavorite")?.data.Data).toMatchObject({ Clear: true, "Model Info": { srcPath: "/a" } });
  page.OnSearch("x");
  expect(page.m_picker?.m_emptyTitleView?.GetText()).toBe("No items match your search");
});
