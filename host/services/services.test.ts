/*
 * Sends requests to the host's services through `answer` and checks replies, signals and what is
 * stored. `stored` holds what lasts, `signals` gathers what the services send unasked, and
 * `reload` replaces `context` by a new one over the same `stored`. Calling `reload` in the middle
 * of a test therefore separates what is kept from what is only remembered. The modules aren't
 * loaded anew, so their own variables outlive a reload here. `ask` unwraps the reply to a utility
 * request, so a test compares a result or an error record directly.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { memoryStore } from "../../test/support/memoryStore.ts";
import { accounts, samplePassword } from "../sample/services/account.ts";
import { changeSets, guarded } from "../sample/services/changeSets.ts";
import { projects, sampleProject } from "../sample/services/projects.ts";
import { begin, setSession } from "./account/account.ts";
import { answer, beSignedIn, contextOfRequest, endSession, loadServices, restoreAccount } from "./index.ts";
import type { ServiceContext } from "./service.ts";

/**
 * Hoisted because the mock's factory needs it before the imports run. The rest of the records
 * module stays real; only this function is replaced, so that a test can see whether it was called.
 */
const leaveRecords = vi.hoisted(() => vi.fn());
vi.mock("../bridge/records.ts", async (load) => ({ ...(await load<object>()), leaveRecords }));

let stored: Map<string, string>;
let context: ServiceContext;
let signals: [type: string, data: any][];

/** The host after a reload: what was stored is there, the application state is not. */
function reload(fail: string[] = []): void {
  // A new object also means new memories: what services keep through `memory` belongs to one
  // context and is gone after this.
  context = {
    store: memoryStore(stored),
    state: memoryStore(),
    // The data is recorded as it is, not copied. The variable is read at each push, so a test that
    // assigns a new list starts counting from there; `reload` itself leaves the list alone.
    signal: (type, data) => signals.push([type, data]),
    // Each wait ends in a later timer turn, however long it was meant to be. Steps of progress
    // cost no time, but a signed-in session also runs out at once.
    delay: () => new Promise((resolve) => setTimeout(resolve)),
    fail: new Set(fail),
  };
}

// They come with much that takes its time.
beforeAll(loadServices);
beforeEach(() => {
  // Must come before `reload`, which builds the store on this map.
  stored = new Map();
  signals = [];
  reload();
});

/** Asks a utility service; gives the result, or the error record. */
async function ask(operation: string, data: object = {}): Promise<any> {
  // A utility request that fails is still answered with "success": its failure is in the message,
  // under `Error`. The `Id` comes back so that the asker can match the reply.
  const answered = await answer(`MU.${operation}`, { Id: "7", Data: data }, context);
  expect(answered).toMatchObject({ status: "success", message: { Id: "7" } });
  const { Data, Error }: any = answered?.message ?? {};
  return Error ?? Data;
}

const labels = (items: any[]) => items.map(({ Label }) => Label);
const progress = () =>
  signals.filter(([type]) => type.endsWith(".Progress")).map(([, { Data }]) => Data.Progress);

const [pumps, tanks] = projects;
/**
 * Finds a model whose change sets lie in the repository that asks for credentials. The fallback
 * only satisfies the types when there is none.
 */
const [guardedModel] = Object.entries(changeSets).find(
  ([, { repository }]) => repository === guarded.repository,
) ?? [""];
const inProject = { "Project Info": pumps };

test("projects: search, favourites, recent ones and the active one, which last", async () => {
  const { $RemoteId } = tanks;
  // Nothing is stored yet, so the first project counts as the active one.
  expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(pumps);
  // Upper case on purpose: the search must not depend on it.
  expect(await ask("ProjectHandler.GetProjects", { SearchTerm: "TANK" })).toEqual([
    { ...tanks, Favorite: false },
  ]);
  await ask("ProjectHandler.SetActiveProject", { $RemoteId });
  await ask("ProjectHandler.FavoriteProject", { $RemoteId });
  reload();
  const favorite = { ...tanks, Favorite: true };
  expect(await ask("ProjectHandler.GetActiveProject")).toEqual(favorite);
  expect(await ask("ProjectHandler.GetFavorites")).toContainEqual(favorite);
  expect((await ask("ProjectHandler.GetRecents")).slice(0, 2)).toMatchObject([tanks, pumps]);
  await ask("ProjectHandler.UnfavoriteProject", { $RemoteId });
  const left = await ask("ProjectHandler.GetFavorites");
  expect(left.map((project: any) => project.$RemoteId)).not.toContain($RemoteId);

  // Not awaited, so that the cancel arrives while the search is still running. The search then
  // fails with a record that says so.
  const search = ask("ProjectHandler.GetProjects");
  await ask("ProjectHandler.CancelSearchProjects");
  expect(await search).toMatchObject({ WasCanceled: true });
  // An unknown project is refused, and the favourites compared below must be the same as before
  // the attempt.
  for (const operation of ["SetActiveProject", "FavoriteProject"]) {
    expect(await ask(`ProjectHandler.${operation}`, { $RemoteId: "?" })).toMatchObject({ NotFound: true });
  }
  expect(await ask("ProjectHandler.GetFavorites")).toEqual(left);
  // A null term is no term: all projects come back.
  expect(await ask("ProjectHandler.GetProjects", { SearchTerm: null })).toHaveLength(projects.length);
});

test("what one user has begun, and signed on with, is none of the next one's", async () => {
  const signIn = (Username: string) =>
    ask("ZendrySignInHandler.SignInWithCredentials", {
      Username,
      Password: samplePassword,
      IgnoreLastUser: true,
    });
  const model = { srcPath: guardedModel };
  const isRefused = async () => {
    // Emptied first, or the answer to an earlier question would be taken for this one's.
    signals = [];
    await answer("MVC.Request.ChangeSetsCounter", { modelInfo: model }, context);
    const answered = () => signals.find(([type]) => type === "MVC.Response.ChangeSetsCounter");
    // The reply to the request doesn't hold the result. It comes later as a signal, so this waits
    // one turn at a time until it is there.
    while (!answered()) await context.delay(0);
    return answered()?.[1].isError;
  };
  const [first, next] = accounts;
  // Nobody's session ends meanwhile.
  const { delay } = context;
  // Waits of more than ten seconds never end here, which keeps the session alive; shorter ones
  // still end in the next turn.
  context.delay = (ms) => (ms > 10_000 ? new Promise(() => {}) : delay(ms));
  await signIn(first.userName);
  await ask("ZendrySignInHandler.AcceptEula");
  expect(await isRefused()).toBe(true);
  await answer("Orvendel.Message.SaveKtpRepositoryCredentials", guarded.user, context);
  expect(await isRefused()).toBe(false);
  // Stands for a request that takes its time: its context belongs to the session of the first user
  // and is kept until the next one is in.
  const slow = contextOfRequest(context);
  const { $RemoteId } = tanks;
  const change = (of: ServiceContext) =>
    answer("MU.ProjectHandler.SetActiveProject", { Id: "8", Data: { $RemoteId } }, of);
  // While that session lasts, a change made through its context counts. This shows that the later
  // refusal comes from the change of user.
  await change(slow);
  expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(tanks);

  // His session has run out, without a sign-out.
  await signIn(next.userName);
  await ask("ZendrySignInHandler.AcceptEula");
  await change(slow);
  // The late change hasn't reached the new user, who has the default project, and the credentials
  // the first user saved don't open the repository for the new one.
  expect([await ask("ProjectHandler.GetActiveProject"), await isRefused()]).toMatchObject([pumps, true]);
  // The same change goes through with a context made now.
  await change(contextOfRequest(context));
  expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(tanks);
});

test("models and folders are remembered for each project", async () => {
  const files = (operation: string, more?: object) =>
    ask(`VylProjectFileHandler.${operation}`, { ...inProject, ...more });
  const steps = [
    { Id: "R2", Label: "Plant" },
    { Id: "R2.1", Label: "Area 200" },
  ];
  const model = { name: "a", srcPath: "/device/Other/a.vornix" };
  const { favorites } = await files("GetFavorites");

  await files("SetFavorite", { "Model Info": model, Clear: false });
  // Clears the favourites that were there from the start, so that only the one added above is left
  // to compare.
  for (const { path: srcPath } of favorites) {
    await files("SetFavorite", { "Model Info": { srcPath }, Clear: true });
  }
  // A model with a `cacheItemId`: its folder must not turn up among the recent ones, as the last
  // check on them shows.
  await files("AddRecent", { "Model Info": { srcPath: "/device/cache/c.vornix", cacheItemId: "c" } });
  await files("AddRecent", { "Model Info": model });
  // A model reached through a repository counts with its path of steps, not with the folder of its
  // `srcPath`.
  await files("AddRecent", { "Model Info": { ...model, srcPath: "/b", ktpShortcutPath: steps } });
  // One of the two paths is set and the other null, which tells a folder on the device from one in
  // a repository.
  await files("AddFavoriteFolder", { "Desktop Folder Path": null, "Ktp Shortcut Path": steps });
  await files("AddFavoriteFolder", { "Desktop Folder Path": "/device/Other", "Ktp Shortcut Path": null });
  reload();
  expect((await files("GetFavorites")).favorites).toEqual([{ path: model.srcPath }]);
  // Mode 0 gives the favourites and mode 1 the recent ones, the newest first.
  expect((await files("GetModels", { Mode: 0 })).models).toEqual([model]);
  const { models } = await files("GetModels", { Mode: 1 });
  expect(models.slice(0, 2)).toMatchObject([{ srcPath: "/b" }, model]);
  const { folderPaths } = await files("GetRecentFolders");
  // Both kinds of folder share one list of strings: a repository's path is the JSON text of its
  // steps, a device's folder its plain path.
  expect(folderPaths.slice(0, 2)).toEqual([JSON.stringify(steps), "/device/Other"]);
  expect(folderPaths).not.toContain("/device/cache");

  const repository = { $RemoteId: pumps.$RemoteId, Id: "R2" };
  // The new name belongs to one step, found by its id. In the path ["Plant", "Area 200"] only the
  // first label changes.
  await ask("VylProjectFileHandler.UpdateFavoriteFolders", { ...repository, "New Name": "Renamed" });
  const renamed = JSON.stringify([{ Id: "R2", Label: "Renamed" }, steps[1]]);
  expect((await files("GetFavoriteFolders")).folderPaths.slice(0, 2)).toEqual(["/device/Other", renamed]);
  // The steps still carry the old label, yet the renamed folder goes: labels can't be what a
  // folder is recognised by.
  await files("RemoveFavoriteFolder", { "Desktop Folder Path": null, "Ktp Shortcut Path": steps });
  expect((await files("GetFavoriteFolders")).folderPaths).not.toContain(renamed);
  await ask("VylProjectFileHandler.DeleteFavoriteFolders", repository);
  expect((await files("GetFavoriteFolders")).folderPaths).toEqual(["/device/Other"]);
  await ask("VylProjectFileHandler.DeleteAllFolders", { $RemoteId: pumps.$RemoteId });
  expect((await files("GetRecentFolders")).folderPaths).toEqual([]);
});

test("a model is extracted once, then opened; damaged and expired ones aren't", async () => {
  const query = (name: string, data: object) =>
    answer(
      "MobileVyl.Message.ProjectConnection.RequestApplicationQuery",
      { requestType: `VornixCache.Query.${name}`, ...data },
      context,
    ) as Promise<any>;
  // Asks anew each time, so that `cachePath` shows the present state and not that of an earlier
  // answer.
  const find = async (name: string) => {
    const { data } = await query("GetProjects", { includeSamples: true });
    return data.models.find((model: any) => model.name.startsWith(name));
  };
  const ends = async () => {
    // The extraction goes on after the reply, so this waits until the last signal is one of the
    // two that end it.
    while (!/FileExtracted|ExtractFailed/.test(signals.at(-1)?.[0] ?? "")) await context.delay(0);
    // Taking all signals out empties the list, so the next call can't stop at the end of an
    // earlier extraction.
    return signals.splice(0).at(-1);
  };
  const { srcPath, cachePath } = await find("Tank 7");
  // An empty `cachePath` means not yet extracted; afterwards it equals the `srcPath`, also after a
  // reload.
  expect(cachePath).toBe("");
  await query("ExtractProjectInBackground", { srcPath });
  expect(await ends()).toEqual([
    "VornixCache.Message.FileExtracted",
    { cacheFileInfo: { srcPath, cachePath: srcPath } },
  ]);
  reload();
  expect((await find("Tank 7")).cachePath).toBe(srcPath);
  const damaged = await find("Interrupted");
  await query("ExtractProjectInBackground", damaged);
  expect((await ends())?.[0]).toBe("VornixCache.Message.ExtractFailed");
  // This refusal has a record of its own kind, with `responseInfo` in place of a message, so the
  // caller can tell which model has expired.
  expect(await query("OpenProject", await find("Quay"))).toMatchObject({
    status: "error",
    data: { responseInfo: { expired: true, modelInfo: { name: "Quay Wall.vornix" } } },
  });
  await query("DeleteProject", { srcPath });
  reload();
  expect(await find("Tank 7")).toBeUndefined();
});

test("a repository is browsed down to a document's files", async () => {
  const { Repositories } = await ask("RepositoryShortcutHandler.GetShortcuts", { ItemId: pumps.Id });
  expect(Repositories.map(({ Type }: any) => Type)).toEqual(["Folvane", "User"]);
  // Navigation comes as lists within a list; `flat` makes one list of them to search by label.
  let items = (await ask("NavigationHandler.GetNavigation", { ItemId: Repositories[1].Id })).flat();
  // Goes down one level with each label: the items found in one round are searched in the next, so
  // the order of the labels is the path.
  for (const label of ["Area 100", "Piping"]) {
    const { Id: ItemId } = items.find(({ Label }: any) => Label === label);
    expect(await ask("NavigationHandler.GetMainAction", { ItemId })).toEqual({
      ItemAction: "Navigate",
      ItemId,
    });
    items = (await ask("NavigationHandler.GetNavigation", { ItemId })).flat();
  }
  const [document, file] = items;
  expect(await ask("NavigationHandler.GetMainAction", { ItemId: file.Id })).toMatchObject({
    ItemAction: "OpenFile",
  });
  expect(file).toMatchObject({ IconType: "vornix", FlurryDataType: "FILE" });
  expect(document).toMatchObject({ IconType: "Document", FlurryDataType: "DOCUMENT" });
  // The part after the colon names the tab whose contents are wanted; the part before it is the
  // document's own id.
  const [files] = await ask("NavigationHandler.GetDetailsTabData", { ItemId: `${document.Id}:Files` });
  expect(labels(files)).toEqual(["Loop East.vornix", "Loop West.vornix"]);
  expect(await ask("FileHandler.GetFileInfo", { ItemId: files[0].Id })).toMatchObject({ Size: "3.420 MB" });
  expect(await ask("RepositoryShortcutHandler.GetRepositoryInfo", { ItemId: files[0].Id })).toMatchObject({
    Type: "User",
  });
  // Each of the three, null included, must give a record and not a crash.
  for (const ItemId of ["R2.9", "R9", null]) {
    expect(await ask("NavigationHandler.GetNavigation", { ItemId })).toMatchObject({ NotFound: true });
  }
});

test("a download reports its progress, can be cancelled, and is there at once the next time", async () => {
  const download = () => ask("FileHandler.RetrieveFile", { ItemId: "R1.2", TargetPath: null });
  const first = download();
  // Sent while the download runs. Once it had ended there would be nothing left to cancel.
  await ask("FileHandler.CancelRetrieveFile", { ItemId: "R1.2" });
  expect(await first).toMatchObject({ WasCanceled: true });
  // The closing word comes also after a cancel, so that whoever shows the progress can take it
  // away.
  expect(progress().at(-1)).toBe("Finalize");

  signals = [];
  expect(await download()).toMatch(/\/Pump House\.vornix$/);
  // Eleven numbers from 0 to 1 in tenths, then the closing word: twelve reports make one whole
  // download, the count used further on.
  expect(progress()).toEqual([0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1, "Finalize"]);
  signals = [];
  await download();
  // No progress at all: the file is there already. After a reload it is fetched again, with all
  // twelve reports.
  expect(signals).toEqual([]);
  reload();
  await download();
  expect(progress()).toHaveLength(12);
});

test("several downloads: one for each item, and files of one name don't meet", async () => {
  const download = (ItemId: string) => ask("FileHandler.RetrieveFile", { ItemId, TargetPath: null });
  // The first two ask for the same item at the same time and must share one download.
  const [path, same, other] = await Promise.all(["R2.0.0.1", "R2.0.0.1", "R1.2"].map(download));
  // The item's id is part of the path, which keeps files of the same name in different folders
  // apart.
  expect([path, same]).toEqual(Array(2).fill("/device/Downloads/R2.0.0.1/Pipe Rack.vornix"));
  expect(other).not.toBe(path);
  // Twelve reports and not 24: the item was fetched once for both askers.
  expect(signals.filter(([, report]) => report?.Data.Id === "R2.0.0.1")).toHaveLength(12);

  reload();
  signals = [];
  const started = ["R1.2", "R2.1.0"].map(download);
  // Names no item: of the two that are running, the one begun last is cancelled.
  await ask("FileHandler.CancelCurrentRetrieveFile");
  // A new one begins after the last word of the one that was cancelled.
  started.push(download("R2.1.0"));
  const outcomes = await Promise.all(started);
  expect(outcomes.map((outcome) => outcome.WasCanceled ?? false)).toEqual([false, true, false]);
  const reports = signals
    .filter(([, report]) => report?.Data.Id === "R2.1.0")
    .map(([, { Data }]) => Data.Progress);
  // The first 0 and "Finalize" belong to the cancelled download, the next 0 and 0.1 to the new
  // one. Were they mixed, the pane would close the progress of a download that still runs.
  expect(reports.slice(0, 4)).toEqual([0, "Finalize", 0, 0.1]);
});

test("an upload ends in the folder, or in an issue that can be resolved", async () => {
  const upload = async (operation: string, data: object) => {
    signals = [];
    // The reply comes without a result. What became of the files is told by signals, and an
    // issue's must not be there yet at this point.
    expect(await ask(`FileImportHandler.${operation}`, data)).toBeNull();
    // An issue's signal follows the reply.
    expect(signals.filter(([type]) => type.endsWith("ResolveIssues"))).toEqual([]);
    // Gives the signals that follow the reply time to arrive.
    await new Promise((resolve) => setTimeout(resolve, 5));
    return signals.filter(([type]) => !type.endsWith(".Progress"));
  };
  const importFile = () =>
    upload("ImportAndSyncOnlyFiles", {
      ItemId: "R1.1",
      FilesToImport: [{ Path: "/device/a.markupdb", Name: "" }],
    });
  const wentThrough = [
    ["MU.FileImportHandler.NoImportIssues", undefined],
    ["MU.FileImportHandler.NoSyncIssues", undefined],
  ];
  const list = async () => labels((await ask("NavigationHandler.GetNavigation", { ItemId: "R1.1" })).flat());

  expect(await importFile()).toEqual(wentThrough);
  expect(signals.find(([type]) => type.endsWith(".Progress"))?.[1].Data.Id).toBe("R0.-1.-1");
  // The same file a second time: its name is taken in the folder now, so an issue comes in place
  // of the two signals that all went well.
  const [[type, { Data: issues }]] = await importFile();
  expect(type).toBe("MU.FileImportHandler.ResolveIssues");
  expect(issues).toMatchObject([
    { IssueType: "Duplicate", FileName: "a.markupdb", PossibleActions: ["Rename", "AddVersion"] },
  ]);
  // An issue is answered by sending it back with an `Action`, and with a new `FileName` where it
  // is to be renamed.
  const resolve = (change: object) =>
    upload("ResolveIssues", { FileImportIssues: [{ ...issues[0], ...change }] });
  expect(await resolve({ Action: "AddVersion" })).toEqual(wentThrough);
  expect(await resolve({ Action: "Rename", FileName: "b.markupdb" })).toEqual(wentThrough);
  // Giving the file up leaves nothing to send, so not even the signals of success follow.
  expect(await resolve({ Action: "Delete" })).toEqual([]);
  // A new version adds no entry, a renamed file does: two names are left after all these uploads.
  expect(await list()).toEqual(["a.markupdb", "b.markupdb"]);
  // Both are duplicates: one signal tells of both, after the reply.
  const again = ["a.markupdb", "b.markupdb"].map((FileName) => ({
    ...issues[0],
    FileName,
    Action: "Rename",
  }));
  // Whatever follows the first signal lands in `others`, which must be empty: both files share one
  // signal.
  const [[, { Data: both }], ...others] = await upload("ResolveIssues", { FileImportIssues: again });
  expect([both.map(({ FileName }: any) => FileName), others]).toEqual([["a.markupdb", "b.markupdb"], []]);

  // Makes the signal that ends a good upload fail. The import still succeeds, so the first signal
  // is skipped below and the second carries the error.
  reload(["MU.FileImportHandler.NoSyncIssues"]);
  const [, [, { Data: failed }]] = await resolve({ Action: "Rename", FileName: "c.markupdb" });
  expect(failed).toMatchObject([{ IssueType: "Error", FileName: "c.markupdb" }]);
  reload();
  // What failed can be handed back as it came to try again. Only the second half is repeated, so
  // only its signal follows.
  expect(await upload("SyncFiles", { FileIdsToSync: failed })).toEqual([wentThrough[1]]);
  // Plain ids are accepted as well as whole records.
  expect(await upload("SyncFiles", { FileIdsToSync: ["R1.1.0"] })).toEqual([wentThrough[1]]);
  expect(await list()).toEqual(["a.markupdb", "b.markupdb", "c.markupdb"]);

  signals = [];
  const rename = (fileName: string) =>
    answer("Orvendel.Message.RenameMarkupAndUpload", { fileName }, context);
  for (const name of ["../a", "a\\b", "a,b", "a\n", ""]) {
    // The name is compared along with the status, so that a failure shows which of the names it
    // was.
    expect([name, (await rename(name))?.status]).toEqual([name, "error"]);
  }
  // A refused name must not start an upload.
  expect(signals).toEqual([]);
  expect(await rename("Pump House.vornix")).toMatchObject({ status: "success" });
  // The ending is added to the whole name, so "Pump House.vornix" keeps its own ending in front of
  // it.
  expect(signals).toMatchObject([
    ["Orvendel.Message.UploadToKtp", { Path: expect.stringMatching(/\/Pump House\.vornix\.markupdb$/) }],
  ]);
});

test("without a network nothing is called sent or downloaded", async () => {
  vi.stubGlobal("navigator", { onLine: false });
  const folder = { ItemId: "R1.1" };
  await ask("FileImportHandler.ImportAndSyncOnlyFiles", {
    ...folder,
    FilesToImport: [{ Path: "/device/offline.markupdb", Name: "" }],
  });
  // Takes a model for which change sets are waiting; with none, the count of failed items could
  // not rise above 0.
  const [srcPath] = Object.entries(changeSets).find(([, { waiting }]) => waiting > 0) as [string, unknown];
  await answer("MVC.Request.ChangeSetsDownload", { srcPath }, context);
  await answer("MVC.Request.ChangeSetsCounter", { modelInfo: { srcPath: guardedModel } }, context);
  const told = (name: string) => signals.find(([type]) => type === name)?.[1];
  // Change sets are answered by signals after the reply, so these checks are repeated until they
  // hold.
  await vi.waitFor(() => expect(told("MVC.Response.ChangeSetsDownload")).toBeDefined());
  // Having no network isn't an error for the counter: it says 0 and doesn't ask for credentials,
  // even for the guarded model.
  await vi.waitFor(() =>
    expect(told("MVC.Response.ChangeSetsCounter")).toMatchObject({ changeSets: 0, isError: false }),
  );
  // Only after both answers are in. Work still running would otherwise find a network halfway.
  vi.unstubAllGlobals();
  expect(told("MU.FileImportHandler.ResolveIssues")).toMatchObject({
    Data: [{ Error: "There is no network." }],
  });
  expect(labels((await ask("NavigationHandler.GetNavigation", folder)).flat())).not.toContain(
    "offline.markupdb",
  );
  expect(told("MVC.Response.ChangeSetsDownload").failedItems).toBeGreaterThan(0);
});

const [robin, kim, sam] = accounts;
/**
 * Reads the shared state, not the store: this is what the layer would see of the user.
 */
const account = () => ["SignedIn", "UserName"].map((name) => context.state.get(`QuorvelZendry_${name}`));
const signIn = ({ userName }: { userName: string }, IgnoreLastUser = false) => {
  // The name inside the token decides who signs in; no password goes with it.
  const Token = `<saml:Assertion ID="1"><saml:NameID>${userName}</saml:NameID></saml:Assertion>`;
  return ask("ZendrySignInHandler.SignInWithToken", { Token, IgnoreLastUser });
};

test("a user is signed in once the licence is accepted, stays so, and leaves his name to one question only", async () => {
  expect((await signIn(robin)).Eula).toMatch(/agreement/);
  // A reload before the agreement is accepted: the sign-in wasn't finished, so nothing of it may
  // come back.
  reload();
  restoreAccount(context);
  expect(account()).toEqual([false, undefined]);
  await signIn(robin);
  await ask("ZendrySignInHandler.AcceptEula");
  expect(account()).toEqual([true, robin.userName]);
  reload();
  restoreAccount(context);
  expect(account()).toEqual([true, robin.userName]);

  // After a sign-out nobody is signed in, but the last name is still known for the question that
  // follows.
  await ask("ZendrySignInHandler.SignOut");
  reload();
  restoreAccount(context);
  expect(account()).toEqual([false, undefined]);
  const credentials = { Username: kim.userName, Password: samplePassword };
  // Both ways of signing in must ask whether another user may take over, and name the one before.
  for (const answer of [
    await signIn(kim),
    await ask("ZendrySignInHandler.SignInWithCredentials", credentials),
  ]) {
    expect(answer).toMatchObject({ AnotherUser: true, AnotherUserName: robin.userName });
  }
  // Whose agreement it is: robin's says nothing about the next user.
  expect((await signIn(kim, true)).Eula).toMatch(/agreement/);
  // An empty answer means nothing is left to agree to: robin accepted before, and his acceptance
  // outlasts his sign-out.
  expect(await signIn(robin)).toEqual({});
  for (const answer of [await signIn(sam, true), await signIn({ userName: "?" })]) {
    expect(answer).toMatchObject({ MessageTitle: "Sign in" });
  }
});

test("a session that runs out keeps what belongs to the user, a sign-out removes it", async () => {
  await signIn(kim);
  await ask("ZendrySignInHandler.AcceptEula");
  await ask("ProjectHandler.SetActiveProject", { $RemoteId: tanks.$RemoteId });
  // One turn is enough for the session to run out, since the waits here ignore their length.
  await context.delay(0);
  // The name stays although the session is over, so that the same user can come back to what is
  // stored.
  expect(account()).toEqual([false, kim.userName]);
  expect(signals).toEqual([["MU.ZendrySignInHandler.TokenExpired", undefined]]);
  reload();
  restoreAccount(context);
  expect(account()).toEqual([false, kim.userName]);
  // Signs in the user who is still remembered, which is why kim's project is there again.
  beSignedIn(context);
  expect(account()).toEqual([true, kim.userName]);
  expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(tanks);

  await ask("ZendrySignInHandler.SignOut");
  // Removing the stored data is a request of its own after the sign-out; then the default project
  // is back.
  expect(await answer("Orvendel.Message.DeleteUserData", {}, context)).toMatchObject({ status: "success" });
  expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(pumps);
});

// Each row holds how the session is stored by the other tab, and what this page, where robin is
// signed in, must do: nothing, tell of the end, or start anew.
test.each([
  ["goes on", { userName: robin.userName, isSignedIn: true }, []],
  ["has run out", { userName: robin.userName, isSignedIn: false }, ["MU.ZendrySignInHandler.TokenExpired"]],
  ["has ended", undefined, ["start anew"]],
  ["is another user's", { userName: kim.userName, isSignedIn: true }, ["start anew"]],
  ["was another user's", { userName: kim.userName, isSignedIn: false }, ["start anew"]],
])("when the session %s in another tab, people here read so or start anew", (_, session, expected) => {
  // A real event target, so that the listeners registered by the host can be set off from the
  // test.
  const page = new EventTarget();
  vi.stubGlobal("addEventListener", page.addEventListener.bind(page));
  const done: string[] = [];
  context.signal = (type) => done.push(type);
  beSignedIn(context);
  restoreAccount(context, () => done.push("start anew"));
  // The other tab shares the store but has a state of its own, so this page can learn of the
  // change only through what is stored.
  setSession(session, { ...context, state: memoryStore() });
  // Once for each thing that the other tab has stored.
  for (let stored = 0; stored < 2; stored++) page.dispatchEvent(new Event("storage"));
  // Two storage events were sent, but the list holds one entry at most: a second event must not
  // repeat what was done.
  expect(done).toEqual(expected);
  vi.unstubAllGlobals();
});

test("once another user has begun in another tab, nothing of this one's gets among what is his", async () => {
  const listeners = new Map<string, () => void>();
  // Keeps the listeners by type, so that the test can choose which event comes first.
  vi.stubGlobal("addEventListener", (type: string, listener: () => void) => listeners.set(type, listener));
  beSignedIn(context);
  restoreAccount(context);
  begin(kim, { ...context, state: memoryStore() });
  // The store already holds kim's session, but no event has told this page, so nothing has
  // happened yet.
  expect(leaveRecords).not.toHaveBeenCalled();
  // Whoever comes back to a tab that has slept is there before it hears of the storage.
  listeners.get("visibilitychange")?.();
  expect(leaveRecords).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
});

test("without a network a session goes on, also after a reload, and ends when there is one", async () => {
  vi.stubGlobal("navigator", { onLine: false });
  const listeners: (() => void)[] = [];
  vi.stubGlobal("addEventListener", (_type: string, listener: () => void) => listeners.push(listener));
  await signIn(kim);
  await ask("ZendrySignInHandler.AcceptEula");
  // Moves only the clock, by a little over a minute; the timers stay real. Whoever compares times
  // now finds the session's end behind them.
  vi.setSystemTime(Date.now() + 61_000);
  await context.delay(0);
  reload();
  restoreAccount(context);
  await context.delay(0);
  // Though its time is past, the session is still there and no signal has come: without a network
  // nobody could sign in again.
  expect([account(), signals]).toEqual([[true, kim.userName], []]);
  vi.stubGlobal("navigator", { onLine: true });
  // Calls the listener registered last, which belongs to the context made after the reload.
  listeners.at(-1)?.();
  await context.delay(0);
  // With the network back, the end that was put off takes effect: the name stays and the signal
  // comes once.
  expect([account(), signals]).toEqual([
    [false, kim.userName],
    [["MU.ZendrySignInHandler.TokenExpired", undefined]],
  ]);
  // Puts the clock back too; otherwise later tests would go on with the shifted time.
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("what was asked before the user signed out is over, whoever comes next", async () => {
  beSignedIn(context);
  // Made while the session lasts and checked after it: a request's context is tied to the session
  // in which it was made.
  const own = contextOfRequest(context);
  expect(own.isOver?.()).toBe(false);
  await ask("ZendrySignInHandler.SignOut");
  await answer("Orvendel.Message.DeleteUserData", {}, context);
  // The old context stays over for good, while one made after the sign-out isn't, although nobody
  // is signed in.
  expect([own, contextOfRequest(context)].map(({ isOver }) => isOver?.())).toEqual([true, false]);
});

test("whoever signs in after another user's session has run out sees nothing of him", async () => {
  beSignedIn(context);
  await ask("ProjectHandler.SetActiveProject", { $RemoteId: tanks.$RemoteId });
  endSession(context);
  await ask("ZendrySignInHandler.CheckIfTokenExpired");
  const expectNothing = async () => {
    const own = contextOfRequest(context);
    // Checks four things for a request that comes now: it reads nothing of the earlier user's, may
    // write, gets the sample project and no recent ones, and leaves the earlier user's active
    // project untouched.
    expect(own.store.get("user.projects.active")).toBeUndefined();
    own.store.set("user.projects.active", "his");
    const replies = ["GetActiveProject", "GetRecents"].map((name) =>
      answer(`MU.ProjectHandler.${name}`, { Id: "8" }, own),
    );
    const data = (await Promise.all(replies)).map((reply) => reply?.message?.Data);
    expect(data).toEqual([sampleProject, []]);
    // Asks with the context of the whole run, which still reaches the stored value: it is hidden
    // from the newcomer, not deleted.
    expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(tanks);
  };
  // Who only looks at the agreement isn't in yet; nor is he when he has declined it.
  await signIn(kim, true);
  await expectNothing();
  await ask("ZendrySignInHandler.SignOut");
  await expectNothing();
  await signIn(kim, true);
  await ask("ZendrySignInHandler.AcceptEula");
  expect(account()[1]).toBe(kim.userName);
  // Accepting the agreement is the step that makes kim the user; only now does the earlier user's
  // choice give way to the default.
  expect(await ask("ProjectHandler.GetActiveProject")).toMatchObject(pumps);
});

test("secrets are neither stored nor given back", async () => {
  const secret = samplePassword;
  // The replies are collected to be searched for the secret at the end, the one to a token that is
  // no token among them.
  const replies = [
    await ask("ZendrySignInHandler.SignInWithCredentials", { Username: robin.userName, Password: secret }),
    await ask("ZendrySignInHandler.AcceptEula"),
    await ask("ZendrySignInHandler.SignInWithToken", { Token: secret, IgnoreLastUser: true }),
  ];

  const remote = await ask("RepositoryShortcutHandler.GetRemoteRepositories", {
    ServerUrl: "https://d.example",
  });
  const record = { ...remote[1], Label: "Mine", Username: "kim", Password: secret, ItemId: tanks.Id };
  await ask("RepositoryShortcutHandler.CreateRepository", record);
  const { Repositories } = await ask("RepositoryShortcutHandler.GetShortcuts", { ItemId: tanks.Id });
  // The repository just created is the second in the list.
  const { Id } = Repositories[1];
  await ask("RepositoryShortcutHandler.UpdateRepository", {
    Id,
    ItemId: Id,
    Label: "Ours",
    Password: secret,
  });
  const repository = await ask("RepositoryShortcutHandler.GetRepository", { ItemId: Id });
  // The update left out the user's name and the server, and both are kept.
  expect(repository).toMatchObject({ Label: "Ours", Username: "kim", ServerUrl: "https://d.example" });

  const proxy = { proxy_mode: 3, proxy_server: "p", proxy_port: 1, proxy_credentials_enabled: true };
  const credentials = { username: "kim", password: secret };
  await ask("ProxySettingsHandler.SaveSettings", { proxy_settings: { ...proxy, credentials } });
  reload();
  const { proxy_settings } = await ask("ProxySettingsHandler.LoadSettings");
  // The password comes back as asterisks: the layer can see that there is one, but not which.
  expect(proxy_settings).toEqual({ ...proxy, credentials: { username: "kim", password: "********" } });

  // Searches the replies, the signals and the raw stored texts at once. It must come before the
  // deletion, while the repository's record is still stored.
  expect(JSON.stringify([replies, repository, proxy_settings, signals, ...stored])).not.toContain(secret);
  await ask("RepositoryShortcutHandler.DeleteRepository", { ItemId: Id });
  expect(await ask("RepositoryShortcutHandler.GetRepository", { ItemId: Id })).toMatchObject({
    NotFound: true,
  });
});

test("other requests: the framework's own, those made to fail, and unknown ones", async () => {
  const name = { namespace: "Orvendel", key: "k" };
  const local = (operation: string, data: object) =>
    answer(`MobileVyl.Message.LocalState.${operation}`, data, context);
  // A value never saved is a success without data, not an error.
  expect(await local("GetValue", name)).toEqual({ status: "success", data: undefined });
  await local("SaveValue", { ...name, value: { a: [1] } });
  reload(["MU.FileHandler.RetrieveFile", "MobileVyl.Message.GetAppInfo"]);
  expect(await local("GetValue", name)).toEqual({ status: "success", data: { a: [1] } });
  // A request on the bus fails by its status; the utility request below has its error inside the
  // message.
  expect(await answer("MobileVyl.Message.GetAppInfo", {}, context)).toMatchObject({ status: "error" });
  expect((await ask("FileHandler.RetrieveFile", { ItemId: "R1.2" })).Message).toMatch(/made to fail/);
  expect((await ask("FileHandler.Unheard")).Message).toMatch(/doesn't offer/);
  // The project is left out on purpose: a handler that breaks over it must still give an error
  // record, marked as internal.
  expect(await ask("VylProjectFileHandler.GetModels")).toMatchObject({ Internal: true });
  // Not awaited: for a name that nobody answers, null comes at once in place of a promise.
  expect(answer("Unheard", {}, context)).toBeNull();
  const news = await answer("GetRSSData", { Id: "8", Data: { dataSource: "site" } }, context);
  expect(news?.message).toMatchObject({ Id: "8", Data: { articles: [{ title: expect.any(String) }, {}] } });
});

test("settings: the defaults, until the layer has stored others; the proxy's password stays a secret", async () => {
  const query = "MobileVyl.Message.ProjectConnection.RequestApplicationQuery";
  const load = async (): Promise<any> =>
    (await answer(query, { requestType: "Orvendel.Query.LoadAppSettings" }, context))?.data;
  const first = await load();
  expect(first.display).toMatchObject({ lang_preference: "", precision_preference: 9 });
  expect(first.misc).toMatchObject({ favorite_drawer_autoclose: true, dynamic_stop_interval: 30 });
  expect(first).toMatchObject({ pip: { enabled_analytics: false }, proxy: { proxy_mode: 0 } });

  const save = (key: string, value: unknown) =>
    answer("MobileVyl.Message.LocalState.SaveValue", { namespace: "Orvendel", key, value }, context);
  await save("precision_preference", 2);
  // A stored null is a value of its own. The check after the reload expects it back and not the
  // default.
  await save("detailed_logging_enabled_date", null);
  const credentials = { username: "robin", password: "secret" };
  await ask("ProxySettingsHandler.SaveSettings", { proxy_settings: { ...first.proxy, credentials } });
  reload();
  const next = await load();
  // Settings saved one by one under their own keys are gathered into the groups of the whole
  // answer.
  expect([next.display.precision_preference, next.logging.detailed_logging_enabled_date]).toEqual([2, null]);
  expect(next.proxy.credentials).toEqual({ username: "robin", password: "********" });
});

test("a message of the sign-in dialogs that has an id is a utility request; issues' queries are answered twice", async () => {
  const send = (type: string, Data: object) => answer(type, { Id: "7", Data }, context);
  const username = accounts[0].userName;
  expect(await send("Ostrel.Message.Zendry.SignIn", { username, password: "wrong" })).toMatchObject({
    message: { Id: "7", Error: { Message: "The user name or the password is wrong." } },
  });
  // A utility request whose handler gives no result is answered with null as its data.
  const signedIn = { status: "success", message: { Id: "7", Data: null } };
  expect(await send("Ostrel.Message.Zendry.SignIn", { username, password: samplePassword })).toMatchObject(
    signedIn,
  );
  expect(await send("ZENDRY.Message.Setup", {})).toEqual(signedIn);
  // The reply itself tells that the sign-in succeeded, so no signal may tell it a second time.
  expect([
    context.state.get("QuorvelZendry_UserName"),
    signals.filter(([type]) => /Zendry.Sign/.test(type)),
  ]).toEqual([username, []]);

  const query = "MobileVyl.Message.ProjectConnection.RequestApplicationQuery";
  const formDefinitions = expect.arrayContaining([expect.objectContaining({ Name: "Defect" })]);
  // The same definitions come twice, as `data` and as `message`, so an asker that reads either of
  // them is served.
  expect(await answer(query, { requestType: "Issues.Message.GetFormDefinitions" }, context)).toEqual({
    status: "success",
    data: { formDefinitions },
    message: { formDefinitions },
  });
  // An issue that doesn't exist is refused on the bus with an error status and a message that can
  // be shown.
  const unknown = { requestType: "ClashIssues.Message.LoadFormDataForResult", $JxInstanceId: "none" };
  expect(await answer(query, unknown, context)).toMatchObject({
    status: "error",
    data: { Message: "The issue isn't on this device." },
  });
});
