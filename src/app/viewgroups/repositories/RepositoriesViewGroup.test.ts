/*
 * Drives the repositories page through a host that answers by hand: each test takes the requests
 * that the page has sent and replies in the order it wants. Dialogs and frontstages are replaced
 * by recorders, so alerts and opened hold what people would have read and where they would have
 * been led. Taking requests empties the queue, so whatever a lookup passes over is gone for the
 * next one. That is why the lists of sent requests hold just what came after the last answer.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDialog,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import type { ShortcutRecord } from "../../../MobileUtils/records.ts";
import { LoadingView } from "../../../OstrelUi/dialogs/LoadingView.ts";
import { RepositoriesViewGroup } from "./RepositoriesViewGroup.ts";
import { RepositoryConnectionDialog } from "./RepositoryConnectionDialog.ts";

const projectInfo = { $RemoteId: "A", Id: "P1", Number: "1", Name: "Harbour" };
const repositories = [
  { Id: "R1", Label: "Project Files", Type: "Folvane", IconType: "QuorvelZendry" },
  { Id: "R2", Label: "Plant", Type: "User", IconType: "Moltrane" },
  { Id: "R3", Label: "Own Files", Type: "Prevane", IconType: "QuorvelZendry" },
];

let page: RepositoriesViewGroup;
let opened: unknown[];
let alerts: string[];
/** The answer to the next question. */
let isAgreed: boolean;

beforeEach(() => {
  vi.restoreAllMocks();
  host.take();
  host.answers = { getEditTextValue: () => "" };
  opened = [];
  alerts = [];
  isAgreed = true;
  // The question is answered within the call itself, so a test sets isAgreed before it starts the
  // action.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options, onPicked) => {
    alerts.push(JSON.parse(options as string).message);
    onPicked?.(isAgreed ? "OK" : "Cancel");
  });
  const manager = ConfigurableUiManager.GetManager();
  const frontstage = (id?: string) => ({ Open: () => opened.push(id) });
  vi.spyOn(manager, "Frontstage").mockImplementation(frontstage as any);
});
afterEach(() => page.Unload());

/**
 * Without parameters the page falls back on those of the load before, as on the way back. An empty
 * object replaces them, and so leaves the page without a project.
 */
async function load(parameters?: object | null): Promise<void> {
  page = MobileVylUiViewGroup.Load(RepositoriesViewGroup, new MobileVylUiContainerView(), parameters);
  await settled();
}
/** Answers the utility request of that name, and gives what it asked. */
async function answer(name: string, reply: object | null): Promise<any> {
  const request = takeRequests().find((candidate) => candidate.name.endsWith(name));
  if (!request) throw new Error(`Nobody asked for ${name}`);
  const { Id, Data } = request.data;
  // The reply goes out under the request's own name and Id. A null reply becomes an error whose
  // text, such as "No GetShortcuts", can be found in alerts afterwards.
  await signal(request.name, { Id, ...(reply ? { Data: reply } : { Error: { Message: `No ${name}` } }) });
  return Data;
}
const open = async (parameters?: object) => {
  await load({ projectInfo, lastPageName: "Open", ...parameters });
  await answer("GetShortcuts", { Repositories: repositories, Shortcuts: [] });
};
const listed = () => page.m_list?.GetItemsBy()?.map(({ Label }) => Label);
/**
 * Names are cut down to what follows their last dot, and requests that don't begin with "MU." are
 * left out.
 */
const sent = () =>
  takeRequests()
    .filter(({ name }) => name.startsWith("MU."))
    .map(({ name, data }) => [name.replace(/^.*\./, ""), data.Data]);

test("lists the device and the project's repositories; without an answer the device can be opened all the same", async () => {
  await open();
  // "Own Files" is missing because its type is the one that the page filters out.
  expect(listed()).toEqual(["On Device", "Project Files", "Plant"]);
  await load();
  expect(await answer("GetShortcuts", null)).toEqual({ ItemId: "P1" });
  expect([listed(), alerts]).toEqual([["On Device"], ["No GetShortcuts"]]);
  expect([page.m_loading.isLoading, opened]).toEqual([false, []]);
  // Some have no project.
  await load({});
  // With no project given the page first asks which one is active. Null is a valid answer: the
  // shortcuts are asked for all the same.
  const [{ name, data }] = takeRequests().filter((request) => request.name.endsWith("GetActiveProject"));
  await signal(name, { Id: data.Id, Data: null });
  await answer("GetShortcuts", { Repositories: [] });
  expect(listed()).toEqual(["On Device"]);
});

test("who uploads sees the repositories alone, also on the way back, and returns to where he came from", async () => {
  await open({ uploadMarkup: true });
  expect(listed()).toEqual(["Project Files", "Plant"]);
  const browse = vi.spyOn(MobileVylUiViewGroup, "LoadByName").mockReturnValue(undefined);
  // Position 1 is "Plant" here, since the list of those who upload doesn't begin with the device.
  page.OnSelectItem(1);
  expect(browse.mock.calls).toMatchObject([
    ["Browse", null, { projectInfo, ktpShortcutPath: [{ Id: "R2", Label: "Plant" }], uploadMarkup: true }],
  ]);
  await load();
  // Null in place of a list counts as no repositories, not as an error.
  await answer("GetShortcuts", { Repositories: null });
  expect(listed()).toEqual([]);
  const press = () => {
    const back = page.m_toolbar?.leftItemsPane?.GetViews()[0] as any;
    back._OnPressed(back);
  };
  press();
  await open({ uploadMarkup: true, uploadOrigin: "redlineViewer" });
  press();
  expect(opened).toEqual(["modelViewer", "redlineViewer"]);
});

test("nobody who uploads reads that there are no repositories while the host still looks for them", async () => {
  await load({ projectInfo, uploadMarkup: true });
  // The way back isn't covered.
  expect(page.m_list?.GetViews().some((view) => view instanceof LoadingView)).toBe(true);
  // Lets the time run out that the page gives the host for an answer.
  host.runDelayed();
  await settled();
  const { m_unavailable: unavailable, m_emptyTitleView: none } = page.m_list ?? {};
  expect([unavailable?.IsVisible(), none, page.m_loading.isLoading]).toEqual([true, null, false]);
  const [first] = takeRequests().filter(({ name }) => name.endsWith("GetShortcuts"));
  // The new attempt is under way when the first request gets its answer, and that answer must
  // still fill the list.
  unavailable?.Retry();
  await signal(first.name, { Id: first.data.Id, Data: { Repositories: repositories } });
  expect([unavailable?.IsVisible(), listed()]).toEqual([false, ["Project Files", "Plant"]]);
});

test("a repository takes the folders that were kept of it along when it goes, or gets another name", async () => {
  await open();
  const plant = repositories[1] as ShortcutRecord;
  isAgreed = false;
  page.OnDeleteItem(plant);
  expect(sent()).toEqual([]);
  isAgreed = true;
  page.OnDeleteItem(plant);
  await answer("DeleteRepository", null);
  // After a failure neither the list is fetched again nor a kept folder deleted.
  expect([sent(), alerts.at(-1)]).toEqual([[], "No DeleteRepository"]);
  page.OnDeleteItem(plant);
  expect(await answer("DeleteRepository", {})).toEqual({ ItemId: "R2" });
  const kept = { $RemoteId: "A", Id: "R2" };
  // The list is refreshed first; the folders go after it, by the project's remote id and the
  // repository's id.
  expect(sent()).toEqual([
    ["GetShortcuts", { ItemId: "P1" }],
    ["DeleteRecentFolders", kept],
    ["DeleteFavoriteFolders", kept],
  ]);

  // The spy lets the real method run. Its contexts give the dialog on which it was called.
  const present = vi.spyOn(RepositoryConnectionDialog.prototype, "PresentCentered");
  // The same name leads to no update, another one to an update of the recent and of the favourite
  // folders.
  for (const [label, updates] of [
    ["Plant", []],
    ["Works", ["UpdateRecentFolders", "UpdateFavoriteFolders"]],
  ] as const) {
    page.OnEditItem(plant);
    await answer("GetRepository", { ...plant, ServerUrl: "https://srv/ws" });
    const dialog = present.mock.contexts.at(-1) as RepositoryConnectionDialog;
    // Plays a finished dialog: it is closed, and then the page is told.
    dialog.Dismiss();
    dialog.m_onCompleted?.();
    // This is the page's second question, which it asks to learn the new name. Taking it also
    // takes the refresh of the list out of the queue.
    await answer("GetRepository", { ...plant, Label: label });
    const renamed = { ...kept, "New Name": label };
    expect(sent()).toEqual(updates.map((name) => [name, renamed]));
  }
});

test("a model chosen on the computer shows its page, and once more when it is open, unless people have gone on", async () => {
  vi.spyOn(MobileVylUiContext.prototype, "IsWpfPlatform").mockReturnValue(true);
  await open();
  expect(listed()).toEqual(["Computer", "Project Files", "Plant"]);
  const container = page.GetContainerView();
  // Notes the folder at the moment of loading, so opened grows by one entry each time the page is
  // shown.
  class Index extends MobileVylUiViewGroup {
    override GetName = () => "VornixIndex";
    override OnLoad(parameters: any): void {
      opened.push(parameters.modelInfo.projectInfoDir);
    }
  }
  vi.spyOn(MobileVylUiViewGroup, "LoadByName").mockImplementation((_name, _container, parameters) =>
    MobileVylUiViewGroup.Load(Index, container, parameters),
  );
  for (const hasGoneOn of [false, true]) {
    if (hasGoneOn) await open();
    opened = [];
    await signal("Orvendel.Message.ProjectSelected", "C:\\a.vornix");
    const query = takeRequests().find(({ name }) => name.endsWith("GetModelInfo"));
    expect(query?.data.srcPath).toBe("C:\\a.vornix");
    await query?.succeed({ modelInfo: { srcPath: "C:\\a.vornix", cachePath: "/cache/a" } });
    const first = takeRequests().find(({ name }) => name.endsWith("OpenProject"));
    await first?.succeed({ fileInfo: { projectInfoDir: "/info/1" } });
    expect([opened, page.__destroyed]).toEqual([["/info/1"], true]);
    const second = takeRequests().find(({ name }) => name.endsWith("OpenProject"));
    expect(second?.data.readWrite).toBe(false);
    // Plays people who leave the model's page before the host has opened the model; the late
    // answer must not bring it back.
    if (hasGoneOn) MobileVylUiViewGroup.GetLoadedViewGroup()?.Unload();
    await second?.succeed({ fileInfo: { projectInfoDir: "/info/2" } });
    expect(opened).toEqual(hasGoneOn ? ["/info/1"] : ["/info/1", "/info/2"]);
  }
});
