/*
 * Plays the host to the two inspection panes and checks what they send, show and leave behind.
 * Each test opens a pane, feeds it messages through `signal` or `answer`, and compares the pane's
 * state with the requests collected by `sent`. The simulated host, drawer and dialogs are shared
 * by all tests, so `beforeEach` clears them first. Order matters throughout: reading the requests
 * also empties them, and answers go to the questions in the order in which these were sent.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { drawer, frontstage, resetPanes } from "../../../../test/support/paneHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext } from "../../../framework/ui.ts";
import * as alerts from "../../../OstrelUi/dialogs/alerts.ts";
import { dismissOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import { endSession } from "../../../OstrelUi/services/session.ts";
import { ToolbarDialog } from "../../../OstrelUi/toolbars/ToolbarDialog.ts";
import { panes } from "../../controls/panes.ts";
import { createInspection } from "../create/createInspection.ts";
import { ZOVCreateInspectionDialog } from "../create/ZOVCreateInspectionDialog.ts";
import * as errors from "../errors.ts";
import { ZOVContainer } from "./ZOVContainer.ts";

/**
 * Error dialogs are replaced by a spy that does nothing, so that tests can count them and see the
 * record they were given.
 */
const showError = vi.spyOn(errors, "ShowError").mockImplementation(() => {});
/**
 * Takes the requests since the last call and keeps the inspection service's, without their prefix:
 * "ZOV.Message.PullServerData" becomes "PullServerData". A call whose result is ignored just
 * empties the list.
 */
const sent = () =>
  takeRequests()
    .map(({ name }) => name)
    .filter((name) => name.startsWith("ZOV."))
    .map((name) => name.slice("ZOV.Message.".length));
/**
 * Serves for answers and for the host's own signals alike, since an answer has the same message
 * type as its request.
 */
const answer = (operation: string, data: unknown = {}) => signal(`ZOV.Message.${operation}`, data);

// Closing things may itself send requests, so the records are cleared last, after everything has
// settled.
beforeEach(async () => {
  dismissOverlays();
  resetPanes();
  await settled();
  showError.mockClear();
  sent();
});

/**
 * Answers the questions that a new pane asks at its start, one after the other, until a logged-in
 * user could work with it. The requests made on the way are dropped, so a test sees only its own.
 */
async function openPane(): Promise<ZOVContainer> {
  const pane = panes.inspections.replace(() => new ZOVContainer()) as ZOVContainer;
  await answer("IsZOVProject", { IsZOVProject: true });
  await answer("IsLoggedIn", { loggedIn: true });
  await answer("InitializeCache");
  await answer("ResetGraphics");
  sent();
  return pane;
}
const select = (NSG_REFERENCE?: unknown) =>
  signal("MVC.Command.ShowInstanceInfo", { instance: { Data: { NSG_REFERENCE } } });

test("inspections of a street can be made while the host confirms that it is selected", async () => {
  const pane = await openPane();
  const isEnabled = () => pane.m_streetRows.map(({ button }) => button.IsEnabled());
  // The reference comes as text here, while the street's own number is numeric; the buttons stay
  // off.
  await select("123");
  await answer("GetSelectedStreet", { street: { STR_USRN: 123 } });
  expect(isEnabled()).toEqual([false, false]);
  await select(123);
  await select(124);
  // This answer is about 123, but 124 is selected by now, so it must not enable anything. Only the
  // next one, for 124, does.
  await answer("GetSelectedStreet", { street: { STR_USRN: 123 } });
  expect(isEnabled()).toEqual([false, false]);
  await answer("GetSelectedStreet", { street: { STR_USRN: 124 } });
  expect(isEnabled()).toEqual([true, true]);

  // What was chosen counts, whatever is selected when the place is picked.
  const pick = vi.spyOn(pane, "SelectCoordinates").mockImplementation(() => {});
  // Picking a place on the map is replaced by a spy; its first argument is the prompt that the
  // user sees.
  pane.OnUnattributableTap();
  expect(pick.mock.calls[0][0]).toBe("Unattributable - Select Location");
  // Emptying the selection reaches the pane through `deselectStreet`.
  await signal("MVC.Command.HidePropertiesDialog", {});
  expect(isEnabled()).toEqual([false, false]);
});

test("one exchange with the server at a time; fetched data is there when the host says so", async () => {
  const pane = await openPane();
  pane.OnUpdateDataTap();
  // The pull is still running, so this second tap must send nothing.
  pane.OnBatchUploadTap();
  expect(sent()).toEqual(["PullServerData"]);
  // The reply alone doesn't end the update. That takes the signal that the data has been pulled,
  // after which the graphics are reset and the filters refreshed.
  await answer("PullServerData");
  expect(pane.m_isUpdating).toBe(true);
  await answer("Signal.ServerDataPulled");
  await answer("ResetGraphics");
  expect([sent(), pane.m_isUpdating]).toEqual([["ResetGraphics", "RefreshViewFilters"], false]);
  pane.OnBatchUploadTap();
  await answer("BatchUpload", { error: { type: "Error", description: "Lost" } });
  expect([pane.m_isUpdating, showError.mock.calls.length]).toEqual([false, 1]);
  panes.inspections.remove();
  await answer("Signal.ServerDataPulled");
  // The one "BatchUpload" is from the tap before the pane was removed. The signal that came after
  // it caused no request and brought no pane back.
  expect([sent(), panes.inspections.find()]).toEqual([["BatchUpload"], null]);
});

test("an exchange may take long: a signal ends it also where nobody answers, and a late refusal is told", async () => {
  const notices = () => host.take("createSpecialDialog").length;
  const pane = await openPane();
  pane.OnUpdateDataTap();
  await answer("Signal.ServerDataPulled");
  await answer("ResetGraphics");
  // Lets delayed calls run now. The signal has already ended the pull, so no notice about a
  // missing answer may appear, though PullServerData itself was never answered.
  host.runDelayed();
  await settled();
  expect([pane.m_isUpdating, notices()]).toEqual([false, 0]);
  pane.OnBatchUploadTap();
  await settled();
  host.runDelayed();
  await settled();
  // With no answer in time the pane is free again and the user gets one notice, which isn't an
  // error of the service.
  expect([pane.m_isUpdating, notices(), showError.mock.calls]).toEqual([false, 1, []]);
  const error = { type: "HP1", description: "The outcome is missing." };
  // The answer comes after the waiting has ended, and its error must still be shown, with the same
  // record.
  await answer("BatchUpload", { error });
  expect(showError.mock.calls).toEqual([[error]]);
});

// Both cases wait until the time has run out, then leave the pane in different ways before the
// refusal arrives.
test("a late refusal reaches who has opened another model meanwhile, and nobody who signs in later", async () => {
  const refuseAfter = async (leave: () => unknown) => {
    const pane = await openPane();
    pane.OnBatchUploadTap();
    await settled();
    host.runDelayed();
    await settled();
    leave();
    await answer("BatchUpload", { error: { type: "HP1", description: "The outcome is missing." } });
    return [pane.__destroyed, showError.mock.calls.length];
  };
  // The spy isn't cleared between the two runs, so the counts add up. The first refusal is told
  // and gives 1; the second must stay at 1, as a 2 would mean that it was told after the session
  // had ended.
  expect([await refuseAfter(() => panes.inspections.remove()), await refuseAfter(endSession)]).toEqual([
    [true, 1],
    [true, 1],
  ]);
});

test("whose log-in has run out finds the way in by Log Out", async () => {
  const pane = await openPane();
  const showLogIn = vi.spyOn(pane, "ShowLoginActions");
  pane.OnLogOutTap();
  // The host says that nobody is logged in, so the tap on Log Out leads to the log-in instead and
  // no log-out is sent.
  await answer("IsLoggedIn", { loggedIn: false });
  expect([showLogIn.mock.calls.length, sent()]).toEqual([
    1,
    ["IsLoggedIn", "GetProjectDetails", "RefreshViewFilters"],
  ]);
  // Answers the question that is still open, so that it isn't left waiting when the next test
  // starts.
  await answer("GetProjectDetails");
});

test("an inspection that couldn't be made can be asked for again, with all that was chosen", async () => {
  const pane = await openPane();
  // Says yes at once and returns an empty function in place of the one that closes the dialog.
  const confirm = vi.spyOn(alerts, "Confirm").mockImplementation((_message, callback) => {
    callback?.(true);
    return () => {};
  });
  // For one call, acts as if the user had closed the error dialog, which leads on to the question
  // whether to try again.
  showError.mockImplementationOnce((_error, callback) => callback?.());
  createInspection(pane, "CreateOtherInspection", { usrn: 123 });
  await answer("CreateOtherInspection", { error: { type: "Error", description: "Lost" } });
  // One confirmation and two equal requests: the one that failed and its repetition.
  expect([confirm.mock.calls.length, sent()]).toEqual([
    1,
    ["CreateOtherInspection", "CreateOtherInspection"],
  ]);
  confirm.mockRestore();
});

/**
 * The zero and the null are deliberate edge cases: "Phase#" must show the 0, and the missing date
 * must not break the rows.
 */
const works = { WORKS_ID: 4, WORKS_REF: "W4", PHASE_NO: 0, START_DATE: null, X_COORD: 1, Y_COORD: 2 };
/**
 * Both zeros make a row disappear: site number 0 drops "Site #", and Y 0 drops "Coordinates"
 * although X is 5.
 */
const site = {
  site: { INSP_SITE_NO: 0 },
  inspectionInfo: { Inspection: { INSPECTOR_NAME: "Ada" }, Works: { X_COORD: 5, Y_COORD: 0 } },
};
const show = (data: unknown) => signal("MVC.Command.ZOV.ShowInfoPane", data);

test("what is tapped on the map shows in the open screen's drawer, and follows what is saved", async () => {
  // Another pane is in the drawer beforehand, so the check below proves that the tapped works come
  // to the front.
  drawer.AddDrawerItem(new MobileVylUiContainerView());
  await show({ works });
  const pane = panes.worksInfo.find();
  expect([drawer.active, drawer.isOpen, pane?.m_infoRows[3]]).toEqual([pane, true, ["Phase#", 0]]);
  // Makes the pane ask for fresh data about the works. The site is shown before the answer comes,
  // so that answer must be ignored.
  await answer("SaveInspectionFormCollection");
  await show(site);
  expect(panes.worksInfo.find()).toBe(pane);
  expect(pane?.m_infoRows.map(([label]) => label)).toEqual(
    expect.not.arrayContaining(["Site #", "Coordinates"]),
  );
  // It is about the works that were shown before.
  await answer("GetUpdatedInfo", { works });
  await answer("SaveInspectionFormCollection");
  await answer("GetUpdatedInfo", { error: { type: "Error", description: "Lost" } });
  // Still the site's first row: neither the outdated answer nor the failed one has changed
  // anything.
  expect(pane?.m_infoRows[0]).toEqual(["Inspector", "Ada"]);

  // Stands for a change of screen. The pane belongs to the old screen's drawer, so it is destroyed
  // and a new one appears in the new drawer.
  frontstage.id = "walk";
  await show({ works });
  expect([pane?.__destroyed, drawer.active]).toEqual([true, panes.worksInfo.find()]);
  await signal("MVC.Command.HidePropertiesDialog", {});
  expect([drawer.panes, panes.worksInfo.find()]).toEqual([[], null]);
});

test("a new inspection of works opens also when they aren't selected any more", async () => {
  await openPane();
  await show({ works });
  const confirm = vi.spyOn(ZOVCreateInspectionDialog.prototype, "ShowAdHocInspection");
  // Confirms at once, and only this time; the dialog itself never opens.
  confirm.mockImplementationOnce((_labels, onOk) => void onOk?.());
  panes.worksInfo.find()?.OnAddFormButtonPressed();
  // The works pane goes before the answer comes. The form still opens, because the request was
  // made on behalf of the inspections pane.
  await signal("MVC.Command.HidePropertiesDialog", {});
  await answer("CreateAdhocInspection", { inspection: {} });
  expect(frontstage.id).toBe("zov_page_presenter");
});

test("what is asked about a model goes when another one takes its place", async () => {
  const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
  // Counts the dialogs that lie directly on the screen.
  const dialogs = () => screen?.GetViews().filter((view) => view instanceof ToolbarDialog).length;
  await show({ works });
  panes.worksInfo.find()?.OnAddFormButtonPressed();
  // The dialog appears once the inspection types have arrived.
  await answer("GetInspectionTypes", { inspectionTypes: [{ INSP_TYPE: 1, INSP_TYPE_NAME: "Sample" }] });
  expect(dialogs()).toBe(1);
  panes.worksInfo.remove();
  expect(dialogs()).toBe(0);

  const pane = await openPane();
  pane.OnLogInTap();
  await answer("IsLoggedIn");
  await answer("GetProjectDetails");
  expect(dialogs()).toBe(1);
  panes.inspections.remove();
  // The log-in dialog closes with its pane, and closing it must not send a log-in.
  expect([dialogs(), sent()]).toEqual([0, expect.not.arrayContaining(["Login"])]);
});
