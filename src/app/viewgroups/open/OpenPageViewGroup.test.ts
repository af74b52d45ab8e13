/*
 * Runs the whole Open page against a simulated host and checks what it shows, asks for and opens.
 * Each test sets `answers`, loads the page with `open`, and lets `answer` serve the requests until
 * no more come; what has no entry goes to `waiting`, from where `take` and `reply` answer it late
 * or in another order. `sent`, `alerts`, `opened` and `state` record the effects. They are shared
 * by all tests, so `beforeEach` has to fill them anew before a page is loaded.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { type HostRequest, settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { Promise as LayerPromise } from "../../../framework/bridge/Promise.ts";
import {
  type MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDialog,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import type { ModelRecord, ProjectRecord } from "../../../MobileUtils/records.ts";
import { OstrelUi } from "../../../OstrelUi/OstrelUi.ts";
import { OstrelUiGridListView } from "../../../OstrelUi/widgets/browser/OstrelUiGridListView.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import type { LeftButton } from "./LeftButton.ts";
import { favoriteMode } from "./OpenPageFolders.ts";
import { OpenPageViewGroup } from "./OpenPageViewGroup.ts";

/**
 * The two ids differ, so a test can tell which one was sent: project A has the remote id A and the
 * Id PA.
 */
const project = (id: string): ProjectRecord => ({
  $RemoteId: id,
  Id: `P${id}`,
  Number: "",
  Name: `Project ${id}`,
});
/**
 * Name and path are the same text, so a favourite with the path "b" is the model shown as "b".
 */
const model = (name: string, more?: ModelRecord): ModelRecord => ({
  name,
  srcPath: name,
  cachePath: name,
  ...more,
});

/** What the host answers, by the last part of the request's name. An error fails the request; without an entry it waits. */
type Answers = Record<string, unknown>;
/**
 * Null is an answer, undefined is none: setting an entry to undefined in the middle of a test
 * makes the requests wait from then on.
 */
let answers: Answers;
let waiting: HostRequest[];
/** Names and data of all requests, in order. */
let sent: [string, any][];
let page: OpenPageViewGroup;
let alerts: string[];
/** The pages that were opened, with their parameters. */
let opened: [string, any][];
let state: Record<string, unknown>;

/**
 * The pattern takes all up to the last dot: "VornixCache.Query.GetModelInfo" becomes
 * "GetModelInfo".
 */
const shortName = ({ name }: HostRequest) => name.replace(/^.*\./, "");

/**
 * The host has two ways to answer. Most requests succeed or fail directly; those starting with
 * "MU." get their result by a message of the same name, matched by its Id.
 */
async function reply(request: HostRequest, answer: unknown): Promise<void> {
  const isFailure = answer instanceof Error;
  if (!request.name.startsWith("MU.")) {
    await (isFailure ? request.fail() : request.succeed(answer));
    return;
  }
  const result = isFailure ? { Error: { Message: answer.message } } : { Data: answer };
  await signal(request.name, { Id: request.data.Id, ...result });
  // The request itself succeeds even when the answer is an error, for the error has already gone
  // out in the message.
  await request.succeed();
}
/** Answers what is asked until nothing more is. */
async function answer(): Promise<void> {
  // An answer can lead to new requests, so they are taken again after each round. Those put into
  // `waiting` have already been taken and don't keep the loop going.
  for (let requests = takeRequests(); requests.length > 0; requests = takeRequests()) {
    for (const request of requests) {
      const name = shortName(request);
      // An "MU." request wraps its data together with the Id; `sent` keeps the inner part, so that
      // tests compare both kinds alike.
      const data = request.name.startsWith("MU.") ? request.data.Data : request.data;
      sent.push([name, data]);
      const given = answers[name];
      if (given === undefined) waiting.push(request);
      else await reply(request, typeof given === "function" ? given(data) : given);
    }
  }
}
/** The requests of that name that nobody has answered. */
function take(name: string): HostRequest[] {
  // In the order in which they were asked, which the tests rely on when they take the answers
  // apart as first, second and third. What is taken no longer waits.
  const taken = waiting.filter((request) => shortName(request) === name);
  waiting = waiting.filter((request) => !taken.includes(request));
  return taken;
}
const sentAs = (name: string) => sent.filter(([other]) => other === name).map(([, data]) => data);

beforeEach(() => {
  // Has to come before the spies below, which it would otherwise remove.
  vi.restoreAllMocks();
  // Throws away what an earlier test has left with the host, so it isn't counted among this test's
  // requests.
  host.take();
  // Static, so a list's settings would otherwise pass from one test to the next.
  OstrelUiGridListView.LastSettings = {};
  [waiting, sent, alerts, opened, state] = [[], [], [], [], {}];
  // The usual case: project A with three models, of which b is a favourite. The models come in the
  // order b, a, c, so that the host's order and the order by name can be told apart.
  answers = {
    GetOpenScreenSettings: {},
    GetActiveProject: project("A"),
    SetActiveProject: null,
    SetZendryProjectId: null,
    GetFavorites: { favorites: [{ path: "b" }] },
    GetModels: { models: [model("b"), model("a"), model("c")] },
    GetFavoriteFolders: { folderPaths: [] },
    GetRecentFolders: { folderPaths: [] },
    GetValue: null,
    OpenProject: { fileInfo: { projectInfoDir: "/info" } },
  };
  // People press OK at once: the message is noted and the callback runs within the same call.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options, callback) => {
    alerts.push(JSON.parse(options as string).message);
    (callback as ((key: string) => void) | undefined)?.("OK");
  });
  // No other page is really loaded; its name and parameters are noted.
  vi.spyOn(MobileVylUiViewGroup, "LoadByName").mockImplementation((name, _container, parameters) => {
    opened.push([name, parameters]);
    return page;
  });
  // Missing and null values give way to the default; an empty text, as a forgotten path leaves it,
  // counts as a value.
  vi.spyOn(MobileVyl.AbstractUiState, "GetValue").mockImplementation((key: string, otherwise: unknown) =>
    LayerPromise.Resolve(state[key] ?? otherwise),
  );
  vi.spyOn(MobileVyl.AbstractUiState, "SetValue").mockImplementation((key: string, value: unknown) => {
    state[key] = value;
    return LayerPromise.Resolve(value);
  });
});
afterEach(() => {
  // Static as well: a phone set by one test would change the layouts of the next.
  OstrelUi._DeviceIsPhoneValue = undefined;
  // Some tests have unloaded the page themselves, so Unload has to bear a second call.
  page.Unload();
});

async function open(): Promise<void> {
  // Assigned before the requests are answered, since the spy on LoadByName returns the current
  // page.
  page = MobileVylUiViewGroup.Load(OpenPageViewGroup, new MobileVylUiContainerView());
  await answer();
  // The texts have no host here, and come in English.
  await settled();
  await answer();
  // The field's text is the host's.
  const field = page.m_searchBox?.m_box;
  // The field would ask the host for its text. A variable in its place lets tests read at once
  // what the page has written.
  let text = "";
  if (!field) return;
  field.GetText = () => text;
  field.SetText = (value) => {
    text = value ?? "";
  };
}
/**
 * Counts the filtered models and reads them by position, so both the search and the order show in
 * the names.
 */
const listed = () => {
  const count = page.m_picker?.m_items?.filtered.length ?? 0;
  return Array.from({ length: count }, (_, index) => page.m_picker?.GetItem(index).name);
};
/**
 * CreateFolderView adds the folder's button first and the star second, so each row reads as a pair
 * of these.
 */
const rowsOf = (list: MobileVylUiContainerView | null) =>
  (list?.GetViews() ?? []).map((row) => (row as MobileVylUiContainerView).GetViews() as MobileVylUiButton[]);
const titles = (list: MobileVylUiContainerView | null) =>
  rowsOf(list).map(([button]) => (button as LeftButton).m_title.GetText());
const isOn = (star: MobileVylUiButton) => star.GetImageView() !== null;

// The rows lie close to the limits. At 579 wide the folders take the whole width, at 580 they take
// 200 beside the models; from 739 to 740 their width goes from 290 to 340 and the button for
// refreshing appears.
test.each([
  // Width, height; the folders' width, whether there is room for updating all and for refreshing, the least column; rows of bars.
  [579, 900, 579, true, true, 289, 2],
  [390, 844, 390, false, false, 224, 2],
  [580, 900, 200, false, false, 224, 2],
  [600, 900, 220, false, false, 224, 2],
  [700, 460, 290, false, false, 224, 2],
  [739, 500, 290, true, false, 224, 2],
  [740, 500, 340, true, true, 300, 2],
  [844, 390, 340, true, true, 224, 2, true],
  // A tablet's keyboard takes height, and leaves the columns.
  [1024, 400, 340, true, true, 300, 1],
  [768, 1024, 290, true, true, 239, 2],
  [800, 1280, 290, true, true, 255, 2],
  [1024, 768, 340, true, true, 300, 1],
])(
  "fits a screen of %d by %d",
  async (width, height, folders, hasUpdateAll, hasRefresh, column, bars, isPhone = false) => {
    // Set before the page loads. A phone of 844 by 390 and a tablet of 1024 by 400 are both low
    // and wide, but the phone gets columns of 224 and the tablet 300.
    OstrelUi._DeviceIsPhoneValue = isPhone;
    await open();
    page._OnLayoutChanged(0, 0, width, height);
    const { m_changeSetsHelper: helper, m_places: places } = page;
    expect([
      places.foldersWidth,
      !helper?.m_noUpdateAllButton,
      !helper?.m_noRefreshButton,
      page.m_picker?.GetMinColumnWidth(),
      places.hasSearchRow ? 2 : 1,
    ]).toEqual([folders, hasUpdateAll, hasRefresh, column, bars]);
  },
);

test("each list has its own order and search; the one that was asked for last shows", async () => {
  // The saved order is descending by field 3, yet the recent models show as b, a, c: this mode
  // keeps the host's order and hides the sort button.
  answers.GetOpenScreenSettings = {
    open_screen_file_mode: 1,
    open_screen_sort_descending: true,
    open_screen_sort_field: 3,
  };
  await open();
  expect([listed(), page.m_projectListSortButton?.IsVisible()]).toEqual([["b", "a", "c"], false]);
  // Checked without waiting for the host: a search narrows the models that are already there.
  page.OnSearch("a");
  expect(listed()).toEqual(["a"]);

  // From here the models wait. The three changes of mode ask three times, and the answers come in
  // reverse: the last request first, then the overtaken ones, of which one even fails.
  answers.GetModels = undefined;
  page.m_fileModePicker?.SelectChoice(0);
  page.m_fileModePicker?.SelectChoice(1);
  page.m_fileModePicker?.SelectChoice(0);
  await answer();
  const [first, second, third] = take("GetModels");
  await reply(third, { models: [model("x"), model("y")] });
  await reply(second, { models: [model("a")] });
  await reply(first, new Error("Offline"));
  // y before x, since the saved descending order holds for favourites. The search is empty, as "a"
  // was typed in the other mode.
  expect([listed(), page.m_searchBox?.m_box.GetText()]).toEqual([["y", "x"], ""]);
  // By name, and the button says so.
  expect(page.m_projectListSortButton?.GetSelectedSortField()).toBe(0);
  expect(page.m_picker?.m_loading.isLoading).toBe(false);
  // One entry for each change of mode. The mode that came from the settings isn't saved again.
  expect(sentAs("SaveValue").map(({ key, value }) => [key, value])).toEqual(
    [0, 1, 0].map((mode) => ["open_screen_file_mode", mode]),
  );

  // A failure in the same mode and project keeps the models shown. After the change of mode the
  // next failure leaves an empty list with a message, since the old models belong to the other
  // mode.
  answers.GetModels = new Error("Offline");
  page.m_picker?.ShowItems();
  await answer();
  expect(listed()).toEqual(["y", "x"]);
  page.m_fileModePicker?.SelectChoice(1);
  await answer();
  expect([listed(), page.m_searchBox?.m_box.GetText()]).toEqual([[], "a"]);
  expect(page.m_picker?.m_unavailable?.m_message.GetText()).toContain("can't be listed");
  expect(alerts).toContain("Offline");
});

test("without settings, project and favourites there is the sample project, with its models", async () => {
  // Three failures at once: the page must still come up with its defaults, here the models by name
  // in ascending order.
  answers.GetOpenScreenSettings = new Error("No settings");
  answers.GetFavorites = new Error("No favorites");
  answers.GetActiveProject = new Error("No project");
  await open();
  expect([listed(), page.m_toolbar?.titleLabel.GetText()]).toEqual([["a", "b", "c"], "Sample Project"]);
  expect(sentAs("SetZendryProjectId")).toEqual([{ projectId: OrvendelUi.SampleProjectId, isSample: true }]);
  // For the sample project the files open directly with samplesOnly; no shares are asked for.
  page.OnBrowseProject();
  expect(opened).toEqual([
    ["Browse", expect.objectContaining({ title: "Sample Project", samplesOnly: true })],
  ]);
});

test("a double press on a favourite's star leaves the next one alone, which has come to its place", async () => {
  await open();
  page.m_selectedFileMode = favoriteMode;
  const tile = page.CreateItemView() as any;
  // By name the order is a, b, c, so position 1 is b, the one favourite.
  page.ConfigureItemView(tile, 1);
  const id = tile.favButton.GetId();
  host.place(id, 0, 0, 40, 40);
  // Two presses of two pointer events each on the same star. OnFavoriteFile notes the change after
  // the first, so the second must not count.
  for (const eventId of [1, 2]) {
    for (const type of [0, 2]) {
      host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 5, 5, 0, id, eventId, 5, 5);
    }
  }
  await answer();
  // The expected list has one entry, so a second SetFavorite, which would make b a favourite
  // again, fails the test.
  expect(sentAs("SetFavorite")).toMatchObject([{ Clear: true }]);
});

test("a press on a star counts at once; without any favourite left the host is asked for them again", async () => {
  await open();
  const star = page.CreateItemView() as any;
  page.ConfigureItemView(star, 1);
  expect(isOn(star.favButton)).toBe(true);
  // What the host says when it is asked again: c is a favourite now, though nobody has pressed its
  // star here.
  answers.GetFavorites = { favorites: [{ path: "c" }] };
  answers.SetFavorite = null;
  // The other mode's order holds already, while the tile still shows its model.
  const order = vi.spyOn(page.m_picker as OstrelUiGridListView, "GetItem").mockReturnValue(model("other"));
  star.favButton._OnPressed(star.favButton);
  order.mockRestore();
  expect(isOn(star.favButton)).toBe(false);
  // The press has made its requests already, but `answer` is what logs them, so clearing the log
  // here loses none of them.
  sent = [];
  await answer();
  // The removal goes out before the question, so the host's new answer can't contain b because of
  // the order. With one favourite left over, GetFavorites would be missing here.
  expect(sent.map(([name]) => name).filter((name) => /Favorite|GetModels/.test(name))).toEqual([
    "SetFavorite",
    "GetFavorites",
    "GetModels",
  ]);
  expect(sentAs("SetFavorite")[0]).toMatchObject({
    Clear: true,
    "Model Info": { srcPath: "b", favorite: false },
  });
  // `raw` is in the host's order b, a, c, so the mark on the third is that of c.
  expect(page.m_picker?.m_items?.raw.map(({ favorite }) => favorite)).toEqual([false, false, true]);
});

test("of several changes of project the last one counts: host and page are in it, with its favourites", async () => {
  await open();
  // Both changes wait, so the test can answer the later one, to C, before the earlier one, to B.
  answers.SetActiveProject = undefined;
  page.SetProject(project("B"));
  page.SetProject(project("C"));
  await answer();
  const [toB, toC] = take("SetActiveProject");
  // The page can't read the project back from the host and has to go on with the record that
  // SetProject was given.
  answers.GetActiveProject = new Error("Only the project's record is missing");
  answers.GetFavorites = { favorites: [{ path: "c" }] };
  answers.GetFavoriteFolders = { folderPaths: ["/c"] };
  answers.GetRecentFolders = { folderPaths: ["/a", "/c"] };
  await reply(toC, null);
  await answer();
  // The refusal of B comes when C already holds. It must neither change the page nor send the host
  // back.
  await reply(toB, new Error("Refused"));
  await answer();
  expect([page.m_project?.Name, page.m_toolbar?.titleLabel.GetText()]).toEqual(["Project C", "Project C"]);
  expect(sentAs("SetZendryProjectId").at(-1)).toEqual({ projectId: "C", isSample: false });
  expect(page.m_picker?.m_items?.raw.map(({ favorite }) => favorite)).toEqual([false, false, true]);
  // The folder /c is in both lists, so its star is on among the recent ones, while that of /a is
  // off.
  expect(rowsOf(page.m_recentFolderView).map(([, star]) => isOn(star))).toEqual([false, true]);
  expect(page.m_picker?.m_loading.isLoading).toBe(false);

  // Refuses D alone. The page stays with C and tells the host so again, as the last
  // SetActiveProject shows.
  answers.SetActiveProject = ({ $RemoteId }: ProjectRecord) =>
    $RemoteId === "D" ? new Error("Refused") : null;
  page.SetProject(project("D"));
  await answer();
  expect([page.m_project?.Name, alerts.at(-1)]).toEqual(["Project C", "Refused"]);
  expect(sentAs("SetZendryProjectId").at(-1)).toEqual({ projectId: "C", isSample: false });
  expect(sentAs("SetActiveProject").at(-1)).toEqual({ $RemoteId: "C" });
  sent = [];
  // Choosing the project that is already open asks the host for nothing.
  page.SetProject(project("C"));
  await answer();
  expect(sent).toEqual([]);
});

/**
 * The stored form of a folder in a repository: a JSON text with the steps from the top down.
 */
const steps = (...labels: string[]) => JSON.stringify(labels.map((Label) => ({ Id: `id ${Label}`, Label })));

test("folders have names, whatever they are stored as, and open as what they are", async () => {
  answers.GetRepositoryInfo = { Type: "User" };
  // Six entries give three rows: a broken text, an empty list of steps and a number are passed
  // over without stopping the others.
  answers.GetFavoriteFolders = {
    folderPaths: ["/device/Models", "C:\\Plans", "[broken", "[]", 7, steps("Server", "Docs", "Site")],
  };
  // The path has a separator at its end here and none among the favourites, yet the star is on:
  // both count as the same folder. The entry that begins with Prevane gets no row.
  answers.GetRecentFolders = {
    folderPaths: ["C:\\Plans\\", steps("Prevane", "Mine"), steps("Server", "Docs")],
  };
  await open();
  expect([titles(page.m_favoriteFoldersView), titles(page.m_recentFolderView)]).toEqual([
    ["Models", "Plans", "Site"],
    ["Plans", "Docs"],
  ]);
  const favorites = rowsOf(page.m_favoriteFoldersView);
  const recents = rowsOf(page.m_recentFolderView);
  expect(favorites[2][0].GetTooltip()).toBe("Server > Docs > Site");
  expect(recents.map(([, star]) => isOn(star))).toEqual([true, false]);
  // Presses the folders one after the other and answers each before the next, since a later choice
  // would otherwise replace one that still waits for its repository.
  for (const [button] of [...favorites, ...recents]) {
    button._OnPressed(button);
    await answer();
  }
  // Reduced to what tells the two kinds apart: the path on the device, or the number of steps with
  // the repository's type.
  const shown = opened.map(([name, { desktopFolderPath, ktpShortcutPath, ktpRepositoryType }]) => [
    name,
    desktopFolderPath ?? `${ktpShortcutPath.length} steps, ${ktpRepositoryType}`,
  ]);
  // A favourite's path opens with a separator at its end, of the kind the path itself uses; a
  // recent path opens as it was stored.
  expect(shown).toEqual([
    ["Browse", "/device/Models/"],
    ["Browse", "C:\\Plans\\"],
    ["Browse", "3 steps, User"],
    ["Browse", "C:\\Plans\\"],
    ["Browse", "2 steps, User"],
  ]);
});

test("rows come once, whichever answer is first; the user's own share is forgotten once", async () => {
  // Callbacks without a delay run soon, as the forgetting of a folder needs. Those with a delay
  // are dropped, so no time limit interferes.
  vi.spyOn(MobileVylUiContext.prototype, "RequestDelayedCallback").mockImplementation((callback, delay) => {
    if (!delay) setTimeout(callback);
    return 1;
  });
  answers.RemoveFavoriteFolder = null;
  answers.GetFavoriteFolders = { folderPaths: [steps("Prevane"), "/a"] };
  await open();
  await settled();
  await answer();
  // The host goes on listing the share, also in the refresh that follows its removal. The removal
  // is still asked for once, because the page remembers what it has asked to forget.
  expect([titles(page.m_favoriteFoldersView), sentAs("RemoveFavoriteFolder").length]).toEqual([["a"], 1]);
  answers.GetFavoriteFolders = undefined;
  // Each refresh empties the list and asks. If the older answer were still taken, its rows would
  // be added below b.
  page.RefreshFavoriteFoldersView();
  page.RefreshFavoriteFoldersView();
  await answer();
  const [old, latest] = take("GetFavoriteFolders");
  await reply(latest, { folderPaths: ["/b"] });
  await reply(old, { folderPaths: ["/a", "/b"] });
  expect(titles(page.m_favoriteFoldersView)).toEqual(["b"]);
});

test("the project's files open by its first share; late answers open nothing", async () => {
  await open();
  // Two shares have the type Folvane; the one with the Id 2 comes first and is expected below, not
  // simply the first repository.
  answers.GetShortcuts = {
    Repositories: [
      { Id: "1", Label: "Docs", Type: "User" },
      { Id: "2", Label: "Files", Type: "Folvane" },
      { Id: "3", Label: "More", Type: "Folvane" },
    ],
  };
  page.OnBrowseProject();
  await answer();
  // The second request for the shares stays open while another page is chosen and this one is
  // unloaded. Its answer must add nothing to `opened`.
  answers.GetShortcuts = undefined;
  page.OnBrowseProject();
  await answer();
  page.OnDevice();
  page.Unload();
  for (const request of take("GetShortcuts")) await reply(request, { Repositories: [] });
  const common = { projectInfo: project("A"), lastPageName: "Open" };
  expect(opened).toEqual([
    [
      "Browse",
      {
        title: "Project A",
        ...common,
        ktpShortcutPath: [{ Id: "2", Label: "Files" }],
        ktpRepositoryType: "ProjectContent",
      },
    ],
    ["Browse", { title: "On Device", ...common, deleteEnabled: true }],
  ]);
});

const handedOver = "VylMapsApp.UiState.OpenInPath";

test("a file from another app opens once, also when the models can't be listed", async () => {
  state[handedOver] = "/inbox/Site.vornix";
  // The failed list must not keep the file back: FetchModels looks for it on failure as well.
  answers.GetModels = new Error("Offline");
  answers.GetModelInfo = ({ srcPath }: ModelRecord) => ({ modelInfo: model(srcPath as string) });
  await open();
  expect([opened.map(([name, { modelInfo }]) => [name, modelInfo.srcPath]), state[handedOver]]).toEqual([
    [["VornixIndex", "/inbox/Site.vornix"]],
    "",
  ]);
  // A new path and another fetch on the same page lead nowhere, since the page has already looked
  // once.
  state[handedOver] = "/inbox/Other.vornix";
  page.m_picker?.ShowItems();
  await answer();
  expect(opened.length).toBe(1);
  page.Unload();

  // A new page looks again and finds the path left in `state`. The request fails, so people get an
  // alert, no page opens, and the path is forgotten.
  answers.GetModelInfo = new Error("No such file");
  alerts = [];
  await open();
  expect([opened.length, alerts.at(-1), state[handedOver]]).toEqual([1, "Unable to open file", ""]);
});

test("a file from another app doesn't wait for a slow list", async () => {
  state[handedOver] = "/inbox/Site.vornix";
  answers.GetModels = undefined;
  answers.GetModelInfo = ({ srcPath }: ModelRecord) => ({ modelInfo: model(srcPath as string) });
  // Noted and not replaced, so the test can pick out the delayed callbacks afterwards and run them
  // without real waiting.
  const later = vi.spyOn(MobileVylUiContext.prototype, "RequestDelayedCallback");
  await open();
  // Runs the callbacks with this delay by hand. The models are never answered in this test, so the
  // file can open only because the page stops waiting for them.
  for (const [callback, delay = 0] of later.mock.calls) if (delay === 3000) callback();
  await settled();
  await answer();
  expect(opened.map(([name]) => name)).toEqual(["VornixIndex"]);
});

test("a slow file from another app opens when it comes, unless people have gone on; the next visit doesn't wait for it", async () => {
  // What people do while the file is late, and whether it opens then: nothing, a model chosen, or
  // a way to another page.
  for (const [goOn, isOpened] of [
    [() => {}, true],
    [() => page.m_picker?.OnProjectSelected(model("a")), false],
    [() => page.OnBrowseProject(), false],
  ] as const) {
    // Each round starts afresh, but on the same `state`, so the path is set again. GetModelInfo
    // has no entry and therefore waits.
    [opened, alerts, answers.OpenProject] = [[], [], {}];
    state[handedOver] = "/inbox/Site.vornix";
    await open();
    const [info] = take("GetModelInfo");
    expect(page.m_picker?.m_loading.isLoading).toBe(true);
    await waitInVain();
    expect([page.m_picker?.m_loading.isLoading, state[handedOver], alerts]).toEqual([
      false,
      "",
      [expect.stringContaining("taking longer")],
    ]);
    // The opening of a model waits from here, so the file's answer arrives while the model chosen
    // by hand is still being opened.
    answers.OpenProject = undefined;
    goOn();
    await info.succeed({ modelInfo: model("Site") });
    await answer();
    // Every opening that was begun is let through. Had the late file been taken up after all, it
    // would show in `opened` now.
    for (const request of take("OpenProject")) await request.succeed({});
    expect(opened.some(([, { modelInfo }]) => modelInfo?.name === "Site")).toBe(isOpened);
    page.Unload();
  }
});

test("while the activity is stopped, an opened model doesn't lead on", async () => {
  await open();
  // The model is still opened by the picker, but _OpenProject returns before it loads the next
  // page.
  await signal("Orvendel.Message.BackStageActivityOnStop");
  page.m_picker?.OnProjectSelected(model("a"));
  await answer();
  expect(opened).toEqual([]);
  await signal("Orvendel.Message.BackStageActivityOnStart");
  page.m_picker?.OnProjectSelected(model("a"));
  await answer();
  // One entry: the model from before the start isn't made up for.
  expect(opened.map(([name]) => name)).toEqual(["VornixIndex"]);
});

/** Nobody has answered in time. */
async function waitInVain(): Promise<void> {
  await settled();
  // The limits on waiting are delayed callbacks, so running them stands for the time that passes.
  // Things settle first, so that the limits have been set.
  host.runDelayed();
  await settled();
  await answer();
}

test("a user without a project works in the sample, until he chooses one, whatever the host tells of it", async () => {
  // An answer of null and not a failure: the host knows of no project.
  answers.GetActiveProject = () => null;
  // The message about the sample is left open, so that the user's choice of B comes before the
  // host has confirmed it.
  answers.SetZendryProjectId = undefined;
  await open();
  expect([page.m_toolbar?.titleLabel.GetText(), listed()]).toEqual(["Sample Project", ["a", "b", "c"]]);
  expect(sentAs("SetZendryProjectId")).toEqual([{ projectId: OrvendelUi.SampleProjectId, isSample: true }]);
  page.SetProject(project("B"));
  // That he works in the sample, the host has heard only now.
  await reply(take("SetZendryProjectId")[0], null);
  await answer();
  // The last thing the host is told has to be B, although the answer about the sample came after
  // the choice.
  expect([page.m_toolbar?.titleLabel.GetText(), sentAs("SetZendryProjectId").at(-1)]).toEqual([
    "Project B",
    { projectId: "B", isSample: false },
  ]);
  expect(sentAs("GetModels").at(-1)).toMatchObject({ "Project Info": project("B") });
});

test("a project that comes late is the user's, and nobody is told of the sample that showed meanwhile", async () => {
  answers.GetActiveProject = undefined;
  await open();
  // Nothing is built while the project is unknown and the time limit hasn't passed.
  expect(page.m_panes).toBeNull();
  await waitInVain();
  // After the limit the sample shows, but the host isn't told, since the user's own project may
  // still come.
  expect([page.m_toolbar?.titleLabel.GetText(), sentAs("SetZendryProjectId")]).toEqual([
    "Sample Project",
    [],
  ]);
  const [late] = take("GetActiveProject");
  const { m_toolbar: toolbar } = page;
  await reply(late, project("A"));
  await answer();
  // The same toolbar object with a new title: the page changes its project in place.
  expect([page.m_toolbar, toolbar?.titleLabel.GetText()]).toEqual([toolbar, "Project A"]);
  expect(sentAs("SetZendryProjectId")).toEqual([{ projectId: "A", isSample: false }]);
  expect(sentAs("GetModels").at(-1)).toMatchObject({ "Project Info": project("A") });
});

test("who waits for another project or a folder in vain is told; a late way counts until he chooses a model", async () => {
  await open();
  answers.SetActiveProject = undefined;
  page.SetProject(project("B"));
  await answer();
  const [toB] = take("SetActiveProject");
  // When the limit passes, the page stays with A and asks the host to go back to it. These
  // requests are collected before B is answered.
  await waitInVain();
  const back = take("SetActiveProject").map(({ data }) => data.Data.$RemoteId);
  // The late success of B comes after the page has given it up, and must not switch the project.
  await reply(toB, null);
  await answer();
  expect([alerts.length, page.m_project?.Name, back]).toEqual([1, "Project A", ["A"]]);

  // The same late answer twice: without another choice it still opens the folder, after a model
  // was chosen it doesn't.
  for (const isModelChosen of [false, true]) {
    page.OnBrowseProject();
    await answer();
    const [way] = take("GetShortcuts");
    await waitInVain();
    if (isModelChosen) page.m_picker?.OnProjectSelected(model("a"));
    // Emptied just before the answer, so what is checked below comes from the late way alone.
    opened = [];
    await reply(way, { Repositories: [] });
    expect(opened.map(([name]) => name)).toEqual(isModelChosen ? [] : ["Browse"]);
  }
});

test("also the first search speaks people's language", async () => {
  // The texts are shared by all tests and may be marked as localised already. Without clearing the
  // mark, the German text might not be asked for.
  for (const { strings } of OstrelUi.LocalizedStrings) strings[OstrelUi.LocalizedTag] = false;
  host.texts = { LABEL_NoSearchResults: "Nichts gefunden" };
  await open();
  page.OnSearch("nothing has this name");
  expect(page.m_picker?.m_emptyTitleView?.GetText()).toBe("Nichts gefunden");
  // Puts the English text back, since the shared texts outlive this page.
  host.texts = { LABEL_NoSearchResults: "No items match your search" };
  await OstrelUi.RelocalizeStrings();
});
