/*
 * Drives a real project picker against a test host: a test calls the picker as a user or page
 * would, takes the request that this sends, and answers, fails or delays it by hand. Host messages
 * are played in with signal, so answers can arrive late or out of order. What is then checked is
 * the picker's items, its tiles, the dialogs collected in alerts and the calls to OnProjectOpened.
 * The picker and alerts are shared variables that are set anew before each test, and a request has
 * to be sent before it can be taken.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequest, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext, MobileVylUiDialog } from "../../../framework/ui.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { LoadingView } from "../../dialogs/LoadingView.ts";
import { ProjectPickerSortBy, ThumbnailTileMode } from "../../enums.ts";
import type { ModelTile } from "./ModelChangeSetsView.ts";
import { OstrelUiGridListView } from "./OstrelUiGridListView.ts";
import { OstrelUiProjectPicker } from "./OstrelUiProjectPicker.ts";

/**
 * One day in milliseconds. It also serves as a timestamp: counted from the epoch it is 1970-01-02,
 * the date that several expectations name.
 */
const day = 24 * 3600 * 1000;
let alerts: string[];
let picker: OstrelUiProjectPicker;

beforeEach(() => {
  vi.restoreAllMocks();
  // These settings are static and so outlive a picker. Clearing them before the new picker is made
  // keeps one test's sorting or mode out of the next.
  OstrelUiGridListView.LastSettings = {};
  alerts = [];
  // Dialogs arrive as a JSON string. Each is recorded as title, colon, message, so one with an
  // empty title leaves an entry that starts with a colon.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options) => {
    const { title, message } = JSON.parse(options as string);
    alerts.push(`${title}: ${message}`);
  });
  // Cuts the ISO string to its first ten characters, so the expected dates don't depend on the
  // locale of the machine.
  vi.spyOn(MobileVylUiContext.prototype, "FormatLocalizedDate").mockImplementation((date) =>
    date.slice(0, 10),
  );
  // Has to come before the constructor, which sends a request of its own to read stored state.
  host.take();
  picker = new OstrelUiProjectPicker("test");
  picker.OnProjectOpened = vi.fn();
});

async function list(models: ModelRecord[]): Promise<void> {
  picker.ShowItems();
  await takeRequest("GetProjects").succeed({ models });
}
/** As the list has it filled: each position has the view that it is given. */
function fill(position: number, tile = picker.CreateItemView() as ModelTile): ModelTile {
  // A tile that is passed in for reuse keeps the parent it got the first time; a new one gets a
  // container of its own.
  if (!tile.GetParent()) new MobileVylUiContainerView().AddView(tile);
  picker.ConfigureItemView(tile, position);
  return tile;
}
/**
 * Gives undefined while the picker has no list, which the tests tell apart from an empty list.
 */
const names = () => picker.GetItemsBy()?.map(({ name }) => name);

test("of several lists under way the last one shows, whichever comes last; the card goes in any case", async () => {
  picker.ShowItems();
  const first = takeRequest("GetProjects");
  picker.ShowItems();
  const second = takeRequest("GetProjects");
  // The rest of the page can be used.
  expect(picker.GetViews().filter((view) => view instanceof LoadingView).length).toBe(1);
  await second.succeed({ models: [{ name: "new" }] });
  expect([names(), picker.m_loading.isLoading]).toEqual([["new"], false]);
  // The older request is answered after the newer one, so its models must be dropped: the names
  // stay "new".
  await first.succeed({ models: [{ name: "old" }] });
  expect([names(), picker.m_loading.isLoading]).toEqual([["new"], false]);
  picker.ShowItems();
  // A failed list also clears what was shown before, hence undefined and not "new".
  await takeRequest("GetProjects").fail();
  expect([names(), picker.m_loading.isLoading]).toEqual([undefined, false]);
  picker.ShowItems();
  const late = takeRequest("GetProjects");
  // Destroying the picker ends the loading state at once, and the answer that follows must not
  // fill it again.
  picker._OnDestroy();
  expect(picker.m_loading.isLoading).toBe(false);
  await late.succeed({ models: [{ name: "late" }] });
  expect(names()).toBeUndefined();
});

test("a tile tells date, size and expiry, and forgets what it said of another model", async () => {
  const soon = Date.now() + day;
  await list([
    { name: "a", srcPath: "a", creationDate: day, fileSize: 2048, expirationDate: soon },
    { name: "b", srcPath: "b", creationDate: 0, expirationDate: day },
    { name: "c", srcPath: "c", fileSizeString: "7 files" },
  ]);
  const texts = ({ m_extraInfoLabels: labels }: ModelTile) => labels.map((label) => label.GetText());
  const expires = `Expires ${new Date(soon).toISOString().slice(0, 10)}`;
  const tile = fill(0);
  expect(texts(tile)).toEqual(["1970-01-02", expires]);
  // The same tile goes from model a to model b, as in a scrolling list. A creation date of 0
  // counts as none, so both labels must become empty, and b's past expiry shows on the cover
  // instead.
  fill(1, tile);
  expect([texts(tile), tile.m_cover?.IsVisible()]).toEqual([["", ""], true]);
  expect(tile.m_coverTextView?.GetText()).toBe("Expired 1970-01-02");
  picker.SetSortBy(ProjectPickerSortBy.Size);
  picker.SetSortByField("fileSize");
  expect(picker.GetItemsBy("name")?.length).toBe(3);
  picker.SetMode(ThumbnailTileMode.List);
  // Sorting by name puts a, b and c at positions 0, 1 and 2. List rows have a third label for the
  // size: 2048 bytes read "2 KB", an unknown size "? MB", and a fileSizeString is shown as it is.
  picker.SetSortByField("name");
  const rows = [0, 1, 2].map((position) => fill(position));
  expect(rows.map(texts)).toEqual([
    ["1970-01-02", "2 KB", expires],
    ["", "? MB", ""],
    ["", "7 files", ""],
  ]);
  expect(rows[2].m_cover?.IsVisible()).toBe(false);
});

test("by expiry, the models that expire come first, the soonest before all; the others by age", async () => {
  // The input mixes both groups, so only real sorting gives the result: expiry 10 before 20, then
  // creation 1 before 2.
  await list([
    { name: "newer", creationDate: 2 },
    { name: "later", expirationDate: 20 },
    { name: "older", creationDate: 1 },
    { name: "soon", expirationDate: 10 },
  ]);
  picker.SetSortByField("expirationDate");
  expect([names(), picker.GetSortBy()]).toEqual([
    ["soon", "later", "older", "newer"],
    ProjectPickerSortBy.ExpirationDate,
  ]);
});

test("a model is extracted, with its progress, and then opened", async () => {
  const model = { name: "a", srcPath: "a", favorite: true };
  picker.OnProjectSelected(model);
  const extraction = takeRequest("ExtractProjectInBackground");
  picker.OnProjectSelected(model);
  await extraction.succeed();
  // Messages name their model by srcPath. The 0.9 for b must not touch the view for a, whose 0.125
  // is 12.5 percent and shows as 13.
  await signal("VornixCache.Message.ExtractProgress", { srcPath: "b", progress: 0.9 });
  await signal("VornixCache.Message.ExtractProgress", { srcPath: "a", progress: 0.125 });
  expect(picker.m_extractingView?.progressBar.GetProgress()).toBe(13);
  await signal("VornixCache.Message.FileExtracted", { cacheFileInfo: { srcPath: "b", cachePath: "/b" } });
  await signal("VornixCache.Message.FileExtracted", { cacheFileInfo: { srcPath: "a", cachePath: "/a" } });
  expect(picker.m_extractingView).toBeNull();
  const opening = takeRequest("OpenProject");
  // The cachePath from the FileExtracted message becomes the fileName to open. The picker then
  // hands on the model with cachePath and the projectInfoDir of the answer added.
  expect(opening.data).toMatchObject({ fileName: "/a", srcPath: "a" });
  await opening.succeed({ fileInfo: { projectInfoDir: "/info" } });
  expect(picker.OnProjectOpened).toHaveBeenCalledExactlyOnceWith({
    ...model,
    cachePath: "/a",
    projectInfoDir: "/info",
  });
  expect([picker.m_openingViews.size, alerts]).toEqual([0, []]);
});

test("an extraction that fails says so, whether it began or not, and opens nothing later", async () => {
  const failed = "Error: Unable to open file";
  picker.OnProjectSelected({ srcPath: "a" });
  await takeRequest("ExtractProjectInBackground").fail();
  expect([alerts, picker.m_extractingView]).toEqual([[failed], null]);
  // The request has already failed, so a FileExtracted for the same model must lead to no
  // OpenProject. The check at the end covers both failures.
  await signal("VornixCache.Message.FileExtracted", { cacheFileInfo: { srcPath: "a", cachePath: "/a" } });
  picker.OnProjectSelected({ srcPath: "a" });
  await signal("VornixCache.Message.ExtractFailed", { cacheFileInfo: { srcPath: "a" } });
  expect(alerts).toEqual([failed, failed]);
  expect(takeRequests().some(({ name }) => name.endsWith("OpenProject"))).toBe(false);
});

/** Nothing has been heard for long. */
async function waitInVain(): Promise<void> {
  await settled();
  host.runDelayed();
  await settled();
}
const goOn = ": This is taking longer than usual. You can carry on working in the meantime.";

test("a list that is asked for once more shows with the first answer, and nobody waits for the other", async () => {
  picker.ShowItems();
  const first = takeRequest("GetProjects");
  await waitInVain();
  expect(picker.m_unavailable?.m_message.GetText()).toContain("can't be listed");
  picker.m_unavailable?.Retry();
  // The answer to the first request is enough, although the retry's request is still open: the
  // notice goes and loading ends. An older answer is dropped only once a newer one has been shown.
  await first.succeed({ models: [{ name: "a" }] });
  expect([names(), picker.m_unavailable?.IsVisible(), picker.m_loading.isLoading]).toEqual([
    ["a"],
    false,
    false,
  ]);
});

test("a model may take its time: people can go on, and it opens when it is ready", async () => {
  const model = { name: "a", srcPath: "a" };
  picker.OnProjectSelected(model);
  await signal("VornixCache.Message.ExtractProgress", { srcPath: "a", progress: 0.5 });
  await waitInVain();
  expect([picker.m_extractingView, alerts]).toEqual([null, [goOn]]);
  // People have gone on: nothing covers them once more.
  await signal("VornixCache.Message.ExtractProgress", { srcPath: "a", progress: 0.6 });
  expect(picker.m_extractingView).toBeNull();
  await signal("VornixCache.Message.FileExtracted", { cacheFileInfo: { srcPath: "a", cachePath: "/a" } });
  const first = takeRequest("OpenProject");
  await waitInVain();
  expect([picker.m_openingViews.size, alerts]).toEqual([0, [goOn, goOn]]);
  // Who taps once more asks the host again: it may have lost the first request.
  picker.OnProjectSelected({ ...model, cachePath: "/a" });
  // After the wait has run out, another tap sends a second request, unlike a quick double tap.
  // Both are answered here, yet the model opens once and no third alert appears.
  const second = takeRequest("OpenProject");
  expect(picker.m_openingViews.size).toBe(1);
  await first.succeed();
  await second.succeed();
  expect(picker.OnProjectOpened).toHaveBeenCalledOnce();
  expect([picker.m_openingViews.size, alerts.length]).toEqual([0, 2]);
});

// Each choice is tried against a late opening and a late extraction, since both could still lead
// to OnProjectOpened. The requests for b are left unanswered, so no call at all is expected.
test("a late model opens no more when people have chosen something else", async () => {
  const choices = [
    () => picker.ForgetModel(),
    () => picker.OnProjectSelected({ srcPath: "b", cachePath: "/b" }),
  ];
  for (const choose of choices) {
    picker.OnProjectSelected({ srcPath: "a", cachePath: "/a" });
    const opening = takeRequest("OpenProject");
    await waitInVain();
    choose();
    await opening.succeed();
    picker.OnProjectSelected({ srcPath: "c" });
    await waitInVain();
    choose();
    await signal("VornixCache.Message.FileExtracted", { cacheFileInfo: { srcPath: "c", cachePath: "/c" } });
    // The extraction request also names c, so the filter looks for a fileName, which an
    // OpenProject request carries.
    expect(takeRequests().filter(({ data }) => data?.srcPath === "c" && data.fileName)).toEqual([]);
  }
  expect(picker.OnProjectOpened).not.toHaveBeenCalled();
});

test("a double tap opens once; of two models the last one leads on", async () => {
  const [a, b] = ["a", "b"].map((name) => ({ name, srcPath: name, cachePath: name }));
  picker.OnProjectSelected(a);
  picker.OnProjectSelected(a);
  picker.OnProjectSelected(b);
  const requests = takeRequests().filter(({ name }) => name.endsWith("OpenProject"));
  expect(requests.map(({ data }) => data.srcPath)).toEqual(["a", "b"]);
  // The answers come in reverse order: b opens, and the later answer for a must neither open it
  // nor leave its opening view behind.
  await requests[1].succeed();
  await requests[0].succeed();
  expect(picker.OnProjectOpened).toHaveBeenCalledExactlyOnceWith(b);
  expect(picker.m_openingViews.size).toBe(0);
});

test("a model that the host refuses says why", async () => {
  // From the most to the least specific: an expired model is named as the host names it, then
  // comes the host's own message, then the status in hex, where 255 gives 0xFF. No answer at all
  // counts as status 0.
  const refusals = [
    { responseInfo: { expired: true, modelInfo: { name: "Old", expirationDate: day } } },
    { responseInfo: { errorMessage: "Locked" } },
    { responseInfo: { status: 255 } },
    null,
  ];
  for (const refusal of refusals) {
    picker.OnProjectSelected({ name: "a", srcPath: "a", cachePath: "a" });
    await takeRequest("OpenProject").fail(refusal);
  }
  expect(alerts).toEqual([
    'Expired File: The model "Old" expired on 1970-01-02.',
    ": Locked",
    ": File not opened: unknown error (0xFF)",
    ": File not opened: unknown error (0x0)",
  ]);
});

test("deleting removes the model whose tile was held, and hides a sample for good", async () => {
  picker.SetDeleteEnabled(true);
  await list([
    { name: "a", srcPath: "a" },
    { name: "b", srcPath: "b", sample: true },
  ]);
  const tile = fill(0);
  tile.ShowDeleteUI(true);
  expect(tile.m_deleteButton?.IsVisible()).toBe(true);
  // Reusing the tile for b must hide the delete button that a had brought up. As a sample, b can't
  // be deleted until SetSampleDeleteEnabled is called.
  fill(1, tile);
  expect([tile.m_deleteButton?.IsVisible(), tile.GetDeleteEnabled()]).toEqual([false, false]);
  fill(0, tile)._OnDeletePressed(tile.m_button);
  const deletion = takeRequest("DeleteProject");
  expect(deletion.data.srcPath).toBe("a");
  await deletion.succeed();
  expect(takeRequests().map(({ name }) => name.replace(/.*\./, ""))).toEqual([
    "GetProjects",
    "DeleteProjectSucceeded",
  ]);

  picker.SetSampleDeleteEnabled(true);
  await list([{ name: "b", srcPath: "b", sample: true }]);
  const sample = fill(0);
  sample._OnDeletePressed(sample.m_button);
  // A sample isn't deleted on the host: its key is stored in local state and the list is fetched
  // again. The host still returns the sample, so the picker has to leave it out itself.
  const [stored, fetch] = takeRequests();
  expect(stored.data).toEqual({
    namespace: "OstrelUiProjectPicker",
    key: "DeletedSamples",
    value: '{"b":true}',
  });
  await fetch.succeed({ models: [{ name: "b", srcPath: "b", sample: true }] });
  expect(names()).toEqual([]);
});

test("what was deleted is known again later, also when that comes after the list, or can't be read", async () => {
  for (const [stored, left] of [
    ['{"b":true}', ["a"]],
    ["{", ["a", "b"]],
    [null, ["a", "b"]],
  ] as const) {
    // Drops the requests of the picker made before the test, so the reading taken below belongs to
    // the new one.
    host.take();
    picker = new OstrelUiProjectPicker("test");
    const reading = takeRequest("LocalState.GetValue");
    picker.SetSampleDeleteEnabled(true);
    await list([{ name: "a" }, { name: "b", sample: true }]);
    // The stored value arrives after the list is shown, so the list has to be filtered afterwards.
    // Broken JSON and null both count as nothing deleted, and a and b stay.
    await reading.succeed(stored);
    expect(names()).toEqual(left);
  }
});

test("pictures and details that come later go to the model's tile, or wait for it", async () => {
  const picture = (srcPath: string) =>
    signal("VornixCache.Message.ProjectThumbnailExportSucceded", {
      projectThumbnailInfo: { srcPath, thumbnailPath: `/${srcPath}.png` },
    });
  picker.Refresh();
  const fetch = takeRequest("GetProjects");
  // This picture arrives before the list, so it has to be kept until b is known; the one for a
  // comes later and goes straight to its tile.
  await picture("b");
  await fetch.succeed({
    models: [
      { name: "a", srcPath: "a" },
      { name: "b", srcPath: "b", abbreviated: true },
    ],
  });
  picker.SetSortDescending(true);
  const tiles = [0, 1].map((position) => fill(position));
  // The tiles here are in no real list, so the lookup by position is replaced to let the picker
  // find the tile to update.
  picker.GetItemView = (position) => tiles[position];
  expect(tiles[0].modelInfo).toMatchObject({ name: "b", thumbnailPath: "/b.png" });
  // Filling the tile again while the details of the abbreviated model are on their way must not
  // ask for them twice.
  fill(0, tiles[0]);
  const details = takeRequests().filter(({ name }) => name.endsWith("GetModelInfo"));
  expect(details).toHaveLength(1);
  await details[0].succeed({ modelInfo: { name: "b", srcPath: "b", creationDate: day } });
  expect(tiles[0].m_extraInfoLabels[0].GetText()).toBe("1970-01-02");
  await picture("a");
  expect(tiles[1].modelInfo?.thumbnailPath).toBe("/a.png");
  expect(takeRequests()).toEqual([]);
});

test("a model's change sets are told by whatever tile shows it; the last message stays three seconds", async () => {
  const later = vi.spyOn(MobileVylUiContext.prototype, "RequestDelayedCallback");
  picker.SetChangeSetsEnabled(true);
  await list([
    { name: "a", srcPath: "a" },
    { name: "b", srcPath: "b" },
  ]);
  const tile = fill(0);
  const other = fill(1);
  // Gives the visibility of button, message box and error in that order; the expected triples
  // below read the same way.
  const shows = ({ m_changeSetsButton, m_changeSetsMessageBox, m_changeSetsShowError }: ModelTile) =>
    [m_changeSetsButton, m_changeSetsMessageBox, m_changeSetsShowError].map((view) => view?.IsVisible());
  const error = { Message: "No", MessageTitle: "Error" };
  picker.SetChangeSetsError("a", error, true);
  const onSignOn = vi.fn();
  picker.SetChangeSetsOnSignOn("a", onSignOn);
  // The error and the sign-on callback belong to model a, not to a tile, so a tile that showed b
  // until now gets both once it is filled with a.
  fill(0, other).OnSignOn();
  expect([shows(tile), onSignOn.mock.calls.length]).toEqual([[false, false, true], 1]);
  picker.SetChangeSetsCount("a", 3);
  expect(shows(fill(0, tile))).toEqual([true, false, false]);
  picker.StartChangeSetsOperation("a");
  picker.UpdateChangeSetsStatus("a", 30, "Downloading");
  expect(shows(fill(1, tile))).toEqual([false, false, false]);
  fill(0, other);
  expect([shows(other), other.m_changeSetsMessageBox?.m_message.GetText()]).toEqual([
    [false, true, false],
    "Downloading",
  ]);
  // The operation is over, yet "Done" stays visible although hiding was asked for and the count is
  // now 0.
  picker.UpdateChangeSetsStatus("a", null, "Done");
  picker.HideChangeSetsMessage("a");
  picker.SetChangeSetsCount("a", 0);
  expect(shows(fill(0, tile))).toEqual([false, true, false]);
  // The spy still lets the real method run and only records its calls. The last callback with a
  // delay of 3000 is picked out and run by hand; if there is none, delay is undefined and the next
  // check fails.
  const [hide, delay] = later.mock.calls.findLast(([, time]) => time === 3000) ?? [];
  expect(delay).toBe(3000);
  hide?.();
  expect([shows(tile), shows(fill(0, other))]).toEqual(Array(2).fill([false, false, false]));
});
