/*
 * Drives the page against a simulated host: a test loads it, takes the requests it has sent,
 * answers them by hand and checks what is listed, opened or alerted. The model viewer and the
 * dialogs are replaced by fakes that write into the shared arrays opened and alerts, which are
 * emptied before each test. Requests come in rounds, because the answer to one can lead to the
 * next, so loading and answering are separate steps. That separation lets tests answer late, fail
 * a request or unload the page in between.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDialog,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { LoadingView } from "../../../OstrelUi/dialogs/LoadingView.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { VornixIndexViewGroup } from "./VornixIndexViewGroup.ts";

const projectInfo = { $RemoteId: "A", Id: "P1", Number: "1", Name: "Harbour" };
/**
 * Gives Piping 201, From Outside 202 and Inside 203. The order differs from the one by name, so a
 * test can tell the host's order from the listed one.
 */
const views = ["Piping", "From Outside", "Inside"].map((name, index) => ({ id: String(201 + index), name }));

let page: VornixIndexViewGroup;
let modelInfo: ModelRecord;
/** What the model viewer was asked for, in order. */
let opened: unknown[];
let alerts: string[];
/**
 * Presses OK in the dialog shown last; each new dialog replaces it.
 */
let pressOk: () => void;

beforeEach(() => {
  vi.restoreAllMocks();
  host.take();
  modelInfo = {
    name: "Pump House.vornix",
    srcPath: "/a",
    projectInfoDir: "/device/info",
    fileSize: 4_404_019,
  };
  opened = [];
  alerts = [];
  // Keeps only the message of each dialog and holds its callback back, so that a test decides when
  // OK is pressed.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options, callback) => {
    alerts.push(JSON.parse(options as string).message);
    pressOk = () => (callback as (key: string) => void)("OK");
  });
  const manager = ConfigurableUiManager.GetManager();
  // Stands in for the model viewer's screen. Its Open calls back at once, so closing the old view,
  // opening the new one and filling the drawer all land in opened without waiting.
  const frontstage = {
    GetControl: () => ({
      GetParent: () => null,
      CloseView: () => opened.push("close"),
      OpenView: (id: string) => opened.push(id),
    }),
    Open: (_parameters: unknown, _closeBackstage: boolean, onOpened: () => void) => onOpened(),
  };
  vi.spyOn(manager, "Frontstage").mockImplementation(((id?: string) => (id ? frontstage : null)) as any);
  OrvendelUi.FillDrawer = (model) => opened.push(model);
});
afterEach(() => {
  page.Unload();
});

/**
 * Without parameters the page takes the way back and reuses those of the load before, so a test of
 * that way has to load with parameters first.
 */
const load = async (parameters?: object | null) => {
  const container = new MobileVylUiContainerView();
  page = MobileVylUiViewGroup.Load(VornixIndexViewGroup, container, parameters);
  await settled();
};
const open = () => load({ modelInfo, projectInfo, lastPageName: "Open" });

/** Answers all that is asked, one round after the other. */
async function answer(viewList: object[] | null, isDirect: unknown = null): Promise<void> {
  // Answering the view list makes the page read the setting for direct opening, which only the
  // next round can answer. Requests with other names are taken and left without an answer.
  for (let requests = takeRequests(); requests.length > 0; requests = takeRequests()) {
    for (const { name, succeed, fail } of requests) {
      if (name.endsWith("RequestViewList")) await (viewList ? succeed({ viewList }) : fail({ reason: "x" }));
      else if (name.endsWith("LocalState.GetValue")) {
        // An Error stands for a read that fails; anything else is the stored value.
        if (isDirect instanceof Error) await fail();
        else await succeed(isDirect);
      }
    }
  }
}
const listed = () => page.m_picker?.GetItemsBy()?.map(({ name }) => name);
const emptyTitle = () => page.m_picker?.m_emptyTitleView?.GetText();

test("lists a model's views by name, and finds them whatever the case", async () => {
  await open();
  await answer(views);
  expect([listed(), page.m_viewsField?.GetText()]).toEqual([["From Outside", "Inside", "Piping"], "3 Views"]);
  // Matches "From Outside" and "Inside" in spite of the capitals, but not "Piping".
  page.OnSearch("SIDE");
  expect(listed()).toEqual(["From Outside", "Inside"]);
  page.OnSearch("none");
  expect([listed(), emptyTitle(), opened]).toEqual([[], "No items match your search", []]);
});

test("one view opens by itself; of a model without any the page says so", async () => {
  await open();
  await answer([]);
  expect([emptyTitle(), page.m_viewsField?.GetText(), opened]).toEqual(["No Views Found", "0 Views", []]);
  await open();
  // The model's only view opens without a tap: the old view is closed, 201 is opened and then the
  // drawer is filled.
  await answer([views[0]]);
  expect(opened).toEqual(["close", "201", { projectInfoDir: "/device/info", projectInfo }]);
});

test("a view that is picked opens once the page has gone; the model counts as recent", async () => {
  await open();
  await answer(views);
  // Position 0 counts in the list sorted by name, so it is From Outside with id 202, not the
  // host's first view, 201.
  page.SelectItem(new MobileVylUiContainerView(), 0);
  expect([page.__destroyed, opened.slice(0, 2)]).toEqual([true, ["close", "202"]]);
  const sent = takeRequests().map(({ name }) => name.replace(/^.*\./, ""));
  expect(sent).toContain("AddRecent");
});

test("a model viewer that doesn't open keeps nobody under the spinner", async () => {
  await open();
  await answer(views);
  const goBack = vi.fn(() => true);
  // This screen's Open never calls back, which leaves the spinner up until the delayed callback
  // gives up.
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockReturnValue({
    GetControl: () => ({ GetParent: () => null, GoBack: goBack }),
    Open: () => {},
  } as any);
  const delayed = vi.spyOn(MobileVylUiContext.GetContext(), "RequestDelayedCallback");
  page.SelectItem(new MobileVylUiContainerView(), 0);
  expect(OrvendelUi.loadingView).not.toBeNull();
  // Picks the 15 second callback out of all that were requested and runs it by hand, so the test
  // doesn't wait.
  const [giveUp] = delayed.mock.calls.find(([, delay]) => delay === 15_000) ?? [];
  giveUp?.();
  // The spinner goes and the alert comes at once, while going back waits for OK.
  expect([OrvendelUi.loadingView, alerts, goBack.mock.calls]).toEqual([null, ["Unable to open file"], []]);
  pressOk();
  expect(goBack).toHaveBeenCalled();
});

test("the desktop may have the first view opened at once", async () => {
  await open();
  await answer(views, true);
  // Direct opening takes the first view in the host's order, 201, although 202 would stand first
  // in the list.
  expect(opened.slice(0, 2)).toEqual(["close", "201"]);
  opened = [];
  await open();
  await answer([], true);
  expect([emptyTitle(), opened]).toEqual(["No Views Found", []]);
  await open();
  // A setting that can't be read counts as not set: the three views are listed.
  await answer(views, new Error());
  expect([listed()?.length, opened]).toEqual([3, []]);
  // On the way back everything is listed.
  await load();
  await answer(views, true);
  expect([listed()?.length, opened]).toEqual([3, []]);
});

test("views that come after the page has gone open nothing; without an answer people read why", async () => {
  await open();
  const late = takeRequests().find(({ name }) => name.endsWith("RequestViewList"));
  page.Unload();
  // The answer holds a single view, which would open by itself if the page were still there.
  await late?.succeed({ viewList: [views[0]] });
  await answer(views);
  expect(opened).toEqual([]);
  await open();
  await answer(null);
  expect([alerts, page.m_loading.isLoading]).toEqual([["Unable to open file"], false]);
});

test("views that take long are listed when they come, also when people have asked for them once more", async () => {
  // What other tests wait for.
  host.runDelayed();
  for (const isAskedAgain of [false, true]) {
    alerts = [];
    await open();
    const late = takeRequests().find(({ name }) => name.endsWith("RequestViewList"));
    // The way back isn't covered.
    expect(page.m_picker?.GetViews().some((view) => view instanceof LoadingView)).toBe(true);
    // Lets the patience run out while the request is still open. That shows the unavailable view
    // and ends the spinner, but raises no alert.
    host.runDelayed();
    await settled();
    const unavailable = page.m_picker?.m_unavailable;
    expect([unavailable?.IsVisible(), page.m_loading.isLoading, alerts]).toEqual([true, false, []]);
    if (isAskedAgain) unavailable?.Retry();
    await late?.succeed({ viewList: views });
    // Fails whatever requests for views are left, also after a retry. The list from the late
    // answer has to stay, without an alert.
    await answer(null);
    expect([listed()?.length, page.m_loading.isLoading, alerts]).toEqual([3, false, []]);
  }
});

test("the star goes on and off, for the model's file on the server as well", async () => {
  // Without this id the page would send only SetFavorite, and the second message of each pair
  // would be absent.
  modelInfo.cacheItemId = "R1.2";
  await open();
  await answer(views);
  const button = new MobileVylUiButton();
  const press = () => {
    page.OnFavorite(button);
    return takeRequests()
      .filter(({ name }) => name.startsWith("MU."))
      .map(({ name, data }) => [name.replace(/^.*\./, ""), { ...data, ...data.Data }])
      .map(([name, data]) => [name, data.Clear ?? data.ItemId]);
  };
  // The second value is Clear where the message has one, otherwise the item's id. A Clear of false
  // survives the ?? and means that the star is being set.
  expect([press(), modelInfo.favorite, button.IsActive()]).toEqual([
    [
      ["SetFavorite", false],
      ["AddFavorite", "R1.2"],
    ],
    true,
    true,
  ]);
  expect([press(), modelInfo.favorite]).toEqual([
    [
      ["SetFavorite", true],
      ["RemoveFavorite", "R1.2"],
    ],
    false,
  ]);
});
