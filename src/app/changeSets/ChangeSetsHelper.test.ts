/*
 * Plays the host for `ChangeSetsHelper`, with a real picker and two real buttons. Checking a model
 * takes two rounds, first whether it has change set properties and then how many change sets there
 * are, and a download ends with a signal of its own. `create` has to come first in a test. Taking
 * requests empties the list, so an empty one means that nothing was sent since it was last taken,
 * and a test must take requests in the order in which it needs them.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests as takeAllRequests } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiButton, MobileVylUiContext, MobileVylUiDialog } from "../../framework/ui.ts";
import type { ModelRecord } from "../../MobileUtils/records.ts";
import { endSession } from "../../OstrelUi/services/session.ts";
import type { ThumbnailTile } from "../../OstrelUi/tiles/ThumbnailTile.ts";
import { OstrelUiProjectPicker } from "../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { KtpLoginDialog } from "../KtpLoginDialog.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { InitZendrySignInHandler } from "../start/signIn.ts";
import { ChangeSetsHelper } from "./ChangeSetsHelper.ts";

const model = (srcPath: string): ModelRecord => ({ name: srcPath, srcPath });
const server = { ChangeSetsFullyQualifiedServerName: "Srv", ChangeSetsRepository: "Plant" };

const takeRequests = () => takeAllRequests().filter(({ name }) => !name.endsWith("TrackFeature"));

let picker: OstrelUiProjectPicker;
let updateAll: MobileVylUiButton;
let refresh: MobileVylUiButton;
let helper: ChangeSetsHelper;
let alerts: string[];

async function create(models: string[], isEnabled: unknown = true): Promise<void> {
  picker = new OstrelUiProjectPicker("test");
  picker.m_shownOnce = true;
  picker.SetItems(models.map(model));
  picker.UpdateFilteredItems();
  [updateAll, refresh] = [new MobileVylUiButton(), new MobileVylUiButton()];
  // Drops what the picker and the buttons have sent, so that the next requests are the helper's
  // own.
  host.take();
  helper = new ChangeSetsHelper(picker, updateAll, refresh);
  // The helper asks whether change sets are wanted. This is answered before a test starts a pass.
  await takeRequests()
    .find(({ data }) => data?.key === "enabled_changesets")
    ?.succeed(isEnabled);
}

beforeEach(() => {
  vi.restoreAllMocks();
  // Belongs to the global object and would outlast the test: a repository skipped in one would not
  // ask in the next.
  OrvendelUi.SkippedKtpRepositories = {};
  alerts = [];
  // Answers every alert with OK at once and keeps its text.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options, callback) => {
    alerts.push(JSON.parse(options as string).message);
    (callback as (key: string) => void)("OK");
  });
});

// A helper that lived on could react to the signals of the next test.
afterEach(() => helper.WillDelete());

/**
 * Takes all waiting requests and returns those with this name. The others are lost, so asking for
 * downloads also throws away a check that waits to be answered.
 */
const asked = (name: string) => takeRequests().filter((request) => request.name.endsWith(name));
/** The model that is being checked, or downloaded. There is never more than one. */
function takeOne(name: string) {
  const requests = asked(name);
  expect(requests.length).toBeLessThan(2);
  return requests[0];
}
/** The host's answers to the next check. Gives the model's path. */
async function check(changeSets: number | object): Promise<string | undefined> {
  const request = takeOne("ChangeSetsHasProperties");
  // Nothing is being checked. Tests use this undefined to show that a pass has ended.
  if (!request) return undefined;
  const { iteration, model: modelInfo } = request.data;
  // The request calls the record `model`, the answer calls it `modelInfo`.
  await signal("MVC.Response.ChangeSetsHasProperties", { iteration, modelInfo, properties: server });
  const { data } = takeOne("ChangeSetsCounter") ?? {};
  // A number is short for a plain count: 2 becomes `{ changeSets: 2 }`. An object stands for a
  // refusal or an error.
  const result = typeof changeSets === "object" ? changeSets : { changeSets };
  await signal("MVC.Response.ChangeSetsCounter", { ...data, ...result });
  return modelInfo.srcPath;
}
/**
 * No failed items means success. Without `failedItems` the download counts as failed.
 */
const endDownload = (srcPath: string, more: object = { failedItems: 0 }) =>
  signal("MVC.Response.ChangeSetsDownload", { srcPath, ...more });
const message = (path: string) => picker.m_changeSetsOperations.get(path)?.message;

test("models are checked strictly in turn; those with change sets show it, and bring up Update All", async () => {
  await create(["a", "b", "c", "d"]);
  helper.StartOperation();
  expect(await check(0)).toBe("a");
  expect(helper.IsUpdateAllButtonShown()).toBe(false);
  expect(await check(2)).toBe("b");
  expect(helper.IsUpdateAllButtonShown()).toBe(true);
  const [{ data }] = asked("ChangeSetsHasProperties");
  // An answer from an earlier iteration must be ignored: it neither ends the check of "c" nor
  // starts that of "d".
  await signal("MVC.Response.ChangeSetsHasProperties", { ...data, iteration: data.iteration - 1 });
  expect(takeRequests()).toEqual([]);
  await signal("MVC.Response.ChangeSetsHasProperties", { ...data, modelInfo: data.model, properties: null });
  expect(await check(1)).toBe("d");
  // "a" was counted and has none, hence 0. "c" has no properties, was never counted and stays
  // undefined.
  expect(["a", "b", "c", "d"].map((path) => picker.GetChangeSetsCount(path))).toEqual([0, 2, undefined, 1]);
  expect(takeRequests()).toEqual([]);
});

test("a request that is refused keeps nobody waiting", async () => {
  await create(["a", "b"]);
  helper.StartOperation();
  // The refusal for "a" must bring on the check of "b", which the next line takes.
  await asked("ChangeSetsHasProperties")[0].fail();
  const [{ data }] = asked("ChangeSetsHasProperties");
  await signal("MVC.Response.ChangeSetsHasProperties", {
    ...data,
    modelInfo: data.model,
    properties: server,
  });
  await asked("ChangeSetsCounter")[0].fail({ Message: "No", MessageTitle: "" });
  expect(picker.m_changeSetsWithErrors.get("b")).toMatchObject({ isError: true, error: { Message: "No" } });
  picker.SetChangeSetsCount("a", 2);
  picker.OnChangeSetsTrigger(model("a"));
  picker.OnChangeSetsTrigger(model("b"));
  await asked("ChangeSetsDownload")[0].fail();
  // The count stays after the failure, so the updates can still be asked for. The download of "b",
  // which had waited, follows below.
  expect([message("a"), picker.GetChangeSetsCount("a")]).toEqual(["Failure downloading updates", 2]);
  expect(asked("ChangeSetsDownload")).toHaveLength(1);
});

test("a host that falls silent about one model keeps none of the others waiting", async () => {
  await create(["a", "b"]);
  helper.StartOperation();
  asked("ChangeSetsHasProperties");
  // Runs the delayed calls at once, which ends the wait for the answer that was taken above and
  // never given.
  host.runDelayed();
  await settled();
  expect(await check({ isError: true, error: "raw" })).toBe("b");
  // An error that is bare text is replaced by the general message about the connection.
  expect(picker.m_changeSetsWithErrors.get("b")?.error?.Message).toMatch(/^Could not connect/);

  picker.SetChangeSetsCount("a", 2);
  picker.OnChangeSetsTrigger(model("a"));
  picker.OnChangeSetsTrigger(model("b"));
  asked("ChangeSetsDownload");
  host.runDelayed();
  expect([message("a"), picker.GetChangeSetsCount("a")]).toEqual(["Failure downloading updates", 2]);
  expect(takeOne("ChangeSetsDownload").data.srcPath).toBe("b");
  await endDownload("b", {});
  expect(message("b")).toBe("Failure downloading updates");
});

test("Update All takes what the pass finds later, the last model included, and ends with it", async () => {
  await create(["a", "b", "c"]);
  helper.StartOperation();
  await check(1);
  helper._OnUpdateAll();
  // This also takes the check of "b", so `found` has to answer without a request from here on.
  const sent = takeRequests();
  expect(
    sent.filter(({ name }) => name.endsWith("ChangeSetsDownload")).map(({ data }) => data.srcPath),
  ).toEqual(["a"]);
  // The check of "b" was sent before.
  const iteration = ChangeSetsHelper.s_iteration;
  const found = async (path: string, changeSets: number) => {
    const answer = { iteration, modelInfo: model(path), properties: server };
    await signal("MVC.Response.ChangeSetsHasProperties", answer);
    await signal("MVC.Response.ChangeSetsCounter", { ...answer, changeSets });
  };
  // "b" turns up while "a" is downloading. It has to wait its turn, and is then downloaded once.
  await found("b", 1);
  await endDownload("a");
  await endDownload("b");
  expect(
    takeRequests()
      .filter(({ name }) => name.endsWith("Download"))
      .map(({ data }) => data.srcPath),
  ).toEqual(["b"]);
  // No download is running by now, but the pass isn't over, so Update All still takes "c" at once.
  await found("c", 4);
  expect(takeOne("ChangeSetsDownload").data.srcPath).toBe("c");
  await signal("MVC.Progress.ChangeSetsDownload", { srcPath: "c", progress: 25, item: 1, total: 4 });
  expect(message("c")).toBe("Downloading updates (1 of 4)");
  await endDownload("c");
  expect([message("c"), helper.IsUpdateAllButtonShown()]).toEqual(["Successfully downloaded updates", false]);

  helper.StartOperation();
  await check(1);
  // Update All has ended with its own pass. What a new one finds waits for another press.
  expect(asked("ChangeSetsDownload")).toEqual([]);
});

test("Update All fetches each model's updates once, however often the list comes anew meanwhile", async () => {
  await create(["a", "b"]);
  // Starts a new pass that finds one change set for each of the two models again.
  const findAll = async () => {
    helper.StartOperation();
    for (let count = 0; count < 2; count++) await check(1);
  };
  await findAll();
  helper._OnUpdateAll();
  for (const path of ["a", "b"]) {
    expect(takeOne("ChangeSetsDownload").data.srcPath).toBe(path);
    await findAll();
    await endDownload(path, { failedItems: 1 });
  }
  // Both downloads failed and each later pass found the models again, yet neither is fetched a
  // second time. Otherwise a download that keeps failing would be repeated without end.
  expect(asked("ChangeSetsDownload")).toEqual([]);
  // Who presses once more tries again; the button is there, whichever ends first.
  helper._OnUpdateAll();
  for (const path of ["a", "b"]) {
    expect(takeOne("ChangeSetsDownload").data.srcPath).toBe(path);
    // Starts a pass that outlasts the last download, so the other order of endings is covered as
    // well.
    if (path === "b") helper.StartOperation();
    await endDownload(path, { failedItems: 1 });
  }
  for (let count = 0; count < 2; count++) await check(1);
  expect([asked("ChangeSetsDownload"), helper.IsUpdateAllButtonShown()]).toEqual([[], true]);
});

test("answers that don't name their model belong to the one that is being checked", async () => {
  await create(["a", "b", "c"]);
  helper.StartOperation();
  const [{ data: first }] = asked("ChangeSetsHasProperties");
  // Has `model` from the request but no `modelInfo`, so the helper has to go by the model in hand,
  // "a".
  await signal("MVC.Response.ChangeSetsHasProperties", { ...first, properties: server });
  const counter = { iteration: first.iteration, properties: server, changeSets: 3 };
  host.runDelayed();
  // It comes after all, while the next one is being checked.
  await signal("MVC.Response.ChangeSetsCounter", counter);
  const { iteration } = asked("ChangeSetsHasProperties")[0].data;
  await signal("MVC.Response.ChangeSetsHasProperties", { iteration, properties: server });
  const refused = { iteration, properties: server, isError: true, loginFailed: true };
  await signal("MVC.Response.ChangeSetsCounter", refused);
  dialogs()[0]._OnCancel();
  expect(["a", "b"].map((path) => picker.GetChangeSetsCount(path))).toEqual([undefined, 0]);
  expect([picker.m_changeSetsWithErrors.get("b")?.isSignOnError, await check(1)]).toEqual([true, "c"]);
});

test("cancelling ends all that waits, and the next pass downloads nothing by itself", async () => {
  await create(["a", "b"]);
  helper.StartOperation();
  await check(1);
  await check(1);
  helper._OnUpdateAll();
  expect(takeOne("ChangeSetsDownload").data.srcPath).toBe("a");
  // "b" was only waiting and is told at once. "a" is running, so the host is asked to cancel it,
  // and its message comes with the host's answer.
  picker.OnChangeSetsCancelTrigger();
  expect(message("b")).toBe("Updates downloading was canceled");
  expect(asked("ChangeSetsCancel")).toHaveLength(1);
  // One item failed, but `wasCanceled` decides the message.
  await endDownload("a", { failedItems: 1, wasCanceled: true });
  expect([message("a"), helper.IsUpdateAllButtonShown()]).toEqual(["Updates downloading was canceled", true]);
  helper._OnRefresh();
  await check(1);
  await check(1);
  expect(asked("ChangeSetsDownload")).toEqual([]);
});

/**
 * The dialogs on screen now. It stands below a test that calls it, which works because test bodies
 * run after the whole module has been evaluated.
 */
const dialogs = () =>
  (MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView()?.GetViews() ?? []).filter(
    (view) => view instanceof KtpLoginDialog,
  );

test("a repository that refuses asks once; signing on later checks all its models again", async () => {
  await create(["a", "b", "c"]);
  const refused = { isError: true, loginFailed: true, error: { Message: "No", MessageTitle: "" } };
  helper.StartOperation();
  await check(refused);
  // The pass stands still while the dialog is open: "b" isn't checked yet. No alert comes, since
  // the refusal names no credentials that could be wrong.
  expect([dialogs().length, takeRequests(), alerts]).toEqual([1, [], []]);
  dialogs()[0]._OnCancel();
  // "b" is in the repository that was just skipped. It is refused without a dialog, and without an
  // alert although credentials are named.
  expect(await check({ ...refused, credentials: { username: "kim" } })).toBe("b");
  expect([dialogs().length, alerts]).toEqual([0, []]);
  // While "c" is being checked: that goes on first.
  picker.m_changeSetsWithErrors.get("a")?.OnSignOn?.();
  const [dialog] = dialogs();
  vi.spyOn(dialog.m_username, "GetText").mockReturnValue("kim");
  vi.spyOn(dialog.m_password, "GetUserInputText").mockReturnValue("secret");
  dialog._OnOK();
  // The check of "c" was sent before the sign-on. After it comes only the saving of the
  // credentials, so "a" and "b" must wait until "c" is done.
  const [check1, save, ...others] = takeRequests();
  expect([check1.data.model.srcPath, others]).toEqual(["c", []]);
  expect(save.data).toMatchObject({
    server: "Srv",
    repository: "Plant",
    username: "kim",
    password: "secret",
  });
  const { iteration } = check1.data;
  await signal("MVC.Response.ChangeSetsHasProperties", {
    iteration,
    modelInfo: model("c"),
    properties: null,
  });
  // Both models of the repository are checked again, then the pass ends. The list of skipped
  // repositories is empty as well, so a new refusal would ask again.
  expect([await check(0), await check(0), await check(0)]).toEqual(["a", "b", undefined]);
  expect(OrvendelUi.SkippedKtpRepositories).toEqual({});
});

test("a password that is refused is said to be wrong before it is asked for again", async () => {
  await create(["a"]);
  helper.StartOperation();
  // Here the refusal names the credentials that were tried, which brings the alert before the
  // dialog.
  await check({ isError: true, loginFailed: true, credentials: { username: "kim" } });
  expect(alerts).toEqual(["The username or password you entered are incorrect."]);
  dialogs()[0]._OnCancel();
});

test("nothing is sent once the page has gone, or where people don't want change sets", async () => {
  await create(["a", "b"]);
  helper.StartOperation();
  const [{ data }] = asked("ChangeSetsHasProperties");
  helper.WillDelete();
  // Drops whatever the end itself has sent, so that the check below sees only what the late answer
  // causes.
  takeRequests();
  await signal("MVC.Response.ChangeSetsHasProperties", { ...data, modelInfo: data.model, properties: null });
  // Ending twice must do no harm, and here too nothing may be sent.
  helper.WillDelete();
  expect(takeRequests()).toEqual([]);

  await create(["a"], false);
  helper.StartOperation();
  await settled();
  expect([takeRequests(), refresh.IsVisible(), updateAll.IsVisible()]).toEqual([[], false, false]);
});

test("a tile that comes to show the model tells what is known of it, and so again after a download that failed", async () => {
  await create(["a"]);
  helper.StartOperation();
  await check(3);
  const tile = picker.CreateItemView() as ThumbnailTile;
  picker.ConfigureItemView(tile, 0);
  expect(tile.m_changeSetsCountLabel?.GetText()).toBe("3");
  // The tile has to be among the picker's views before the download starts, as the changes below
  // are expected to reach it there.
  picker.AddView(tile);
  picker.OnChangeSetsTrigger(model("a"));
  expect(tile.m_changeSetsButton?.m_visible).toBe(false);
  await takeOne("ChangeSetsDownload").fail();
  expect(tile.m_changeSetsButton?.m_visible).toBe(true);
});

test("a log-in dialog that the session's end closes isn't declined by the next user", async () => {
  await create(["a"]);
  InitZendrySignInHandler();
  helper.StartOperation();
  await check({ isError: true, loginFailed: true });
  expect(dialogs()).toHaveLength(1);
  endSession();
  // Closing a dialog otherwise counts as cancelling, which would list the repository as skipped.
  // The next user would then not be asked to sign on.
  expect([dialogs(), OrvendelUi.SkippedKtpRepositories]).toEqual([[], {}]);
});
