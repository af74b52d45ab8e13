/*
 * Drives a `RedlineContainer` against a simulated host and checks what people see: whether the
 * spinner is up, what has reached the error handler and what was sent. A test presses a button or
 * starts an upload, then takes the requests from the host's queue and refuses them, signals an
 * answer, or lets the delayed calls run, which stands for a host that stays silent. Taking empties
 * the queue, so each look shows only what was sent since the last one, and the order of takes and
 * signals matters. `told` grows within a test, so its length is compared with the total so far.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { panes } from "../../controls/panes.ts";
import { KtpLoginDialog } from "../../KtpLoginDialog.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { RedlineContainer } from "../list/RedlineContainer.ts";
import { RedlinePropertiesContainer } from "../properties/RedlinePropertiesContainer.ts";
import { InvalidTitleDialog } from "./InvalidTitleDialog.ts";

const message = (name: string) => `Orvendel.Message.${name}`;
/**
 * Ids count from 1 and positions from 0: `redlines[1]` is the redline with id 2.
 */
const redlines = [1, 2, 3].map((id) => ({ id, name: `r${id}`, title: `Pump ${id}` }));

let pane: RedlineContainer;
let told: unknown[];
/**
 * Read from the shared `OrvendelUi`, so a spinner that one test leaves up would be seen by the
 * next.
 */
const isWaiting = () => OrvendelUi.s_spinnerViews.Default !== undefined;
/** By type, what is sent to the host with a date left out. */
const sent = () =>
  takeSent().map(([name, data]) => (data?.property === "User2" ? `${data.redlineModelId} is shared` : name));

// Spies of the test before go first, then the panes are made anew. The error handler is replaced
// by one that only collects messages. The last step drops the requests that making the pane and
// ticking a redline have caused, so that a test finds only its own.
beforeEach(async () => {
  vi.restoreAllMocks();
  resetPanes();
  told = [];
  vi.spyOn(Messenger.global, "DefaultErrorHandler").mockImplementation((error) => told.push(error?.Message));
  pane = panes.redlines.replace(() => new RedlineContainer()) as RedlineContainer;
  pane.m_redlines = redlines;
  pane.OnCheckboxClicked(redlines[1]);
  takeRequests();
});

test("a mail takes what is ticked; when the host refuses or says nothing, people are told and can try again", async () => {
  pane.OnEmailButtonPress(false);
  expect(isWaiting()).toBe(true);
  // Two requests match: the first sets the date on the ticked redline, the second asks for the
  // file. Only id 2 is ticked, so 1 and 3 are listed as unused.
  const [date, request] = takeRequests().filter(({ name }) => /Markup/.test(name));
  expect([date.data.property, request.data]).toEqual(["User2", { unusedRedlines: [1, 3], showAll: false }]);
  // The host may end the waiting first.
  await signal(message("StopTextSpinner"));
  // A refusal that comes after the host has ended the waiting must still be told.
  await request.fail({ Message: "Disk full" });
  expect([isWaiting(), told]).toEqual([false, ["Disk full"]]);

  pane.OnEmailButtonPress(true);
  await settled();
  // Runs the waiting clock out without an answer: the count goes from one message to two.
  host.runDelayed();
  expect([isWaiting(), told.length]).toEqual([false, 2]);

  pane.OnEmailButtonPress(true);
  // Empties the queue, so that the mail is the first thing found below. Its text has "site" from
  // the path, without folder or extension, and `messageData` comes back unchanged.
  host.take();
  await signal(message("TempRedlineFileCreated"), { filePath: "C:\\tmp\\site.markupdb", messageData: 7 });
  const [[, , mail]] = host.take("__sendMobileVylMessageToUiThread");
  expect(JSON.parse(String(mail))).toMatchObject({
    messageData: 7,
    bodyText: "The attached markupdb contains selected redlines from site.",
  });
  await signal(message("StopTextSpinner"));
  // Nothing may be left on the clock after a mail that went well: the count stays at two.
  host.runDelayed();
  expect([isWaiting(), told.length]).toEqual([false, 2]);

  // The file is there, and the host forgets to end the waiting.
  pane.OnEmailButtonPress(true);
  await signal(message("TempRedlineFileCreated"), { filePath: "/tmp/site.markupdb" });
  expect(isWaiting()).toBe(true);
  // The pane goes while its work still waits. Neither a spinner nor a late message may outlive it.
  panes.redlines.remove();
  host.runDelayed();
  expect([isWaiting(), told.length]).toEqual([false, 2]);
});

test("the way to a repository opens once for each file that the host has saved", async () => {
  // Keeps the repository page from loading and records the calls instead.
  const load = vi.spyOn(MobileVylUiViewGroup, "LoadByName").mockReturnValue(undefined);
  const exportFile = () =>
    pane.OnExportButtonPress("Orvendel.Message.OpenKtpUploadMenu", () => pane.OpenKtpUploadMenu());
  exportFile();
  await settled();
  host.runDelayed();
  expect([isWaiting(), told.length]).toEqual([false, 1]);
  exportFile();
  // The host has said by itself what is wrong, or its file comes a little later.
  await signal(message("StopTextSpinner"));
  // The host's own end of the waiting stops the clock, so no second message appears, yet the
  // file's signal must still be heard afterwards.
  host.runDelayed();
  expect(told.length).toBe(1);
  await signal(message("OpenKtpUploadMenu"));
  // Two exports were begun and two signals come, but the page loads once: the export that timed
  // out no longer listens, and the second signal finds nobody.
  await signal(message("OpenKtpUploadMenu"));
  await settled();
  expect(load.mock.calls.map(([name, , parameters]) => [name, parameters])).toEqual([
    ["Repositories", expect.objectContaining({ uploadMarkup: true, uploadOrigin: "modelViewer" })],
  ]);
});

test("uploads run one after the other; a refused log-in asks, and begins the same one again", async () => {
  const ids = () =>
    takeRequests()
      .filter(({ name }) => name.endsWith("AutoUploadRedlines"))
      .map(({ data }) => data.ids);
  const answer = (response: object) => signal(message("AutoUploadRedlinesResponse"), response);
  pane.StartAutoUploads([1, 3]);
  pane.StartAutoUploads([2]);
  await signal(message("ShowAutoUploadProgress"));
  // Only the first batch has gone out; [2] waits for its end. The progress dialog has taken the
  // spinner's place.
  expect([ids(), isWaiting(), pane.m_autoUploadProgressDialog?.m_fileNumber.GetText()]).toEqual([
    [[1, 3]],
    false,
    "File 1 of 2",
  ]);
  let logIn: any;
  // A plain function, since an arrow function would have no `this` of its own: the dialog is
  // caught here instead of being shown.
  vi.spyOn(KtpLoginDialog.prototype, "PresentCentered").mockImplementation(function (this: KtpLoginDialog) {
    logIn = this;
  });
  // A partial success: 3 is marked as shared although the log-in failed, and 1 is not.
  await answer({ isError: true, loginFailed: true, properties: {}, successfulIds: [3] });
  expect([sent(), pane.m_autoUploadProgressDialog]).toEqual([["3 is shared"], null]);
  logIn.m_resultCallback(true, "kim", "secret");
  // The whole batch goes out again, with 3 in it, before [2] gets its turn.
  expect(ids()).toEqual([[1, 3]]);
  // This time the answer carries an error. It is told, and the queue moves on to [2].
  await answer({ isError: true, loginFailed: true, error: { Message: "No server" } });
  expect([told, ids()]).toEqual([["No server"], [[2]]]);
  // Cancelling is no failure to report: `told` keeps its single message, and no upload is left.
  await answer({ isError: true, wasCanceled: true, error: { Message: "Cancelled" } });
  expect([told.length, ids(), isWaiting()]).toEqual([1, [], false]);
});

test("redlines that arrive after people have been told of a failure count as shared", async () => {
  pane.StartAutoUploads([1, 3]);
  await settled();
  host.runDelayed();
  expect([told.length, isWaiting()]).toEqual([1, false]);
  takeSent();
  await signal(message("AutoUploadRedlinesResponse"), { successfulIds: [3] });
  // Only the first late answer counts. The one for 1 comes after it and marks nothing.
  await signal(message("AutoUploadRedlinesResponse"), { successfulIds: [1] });
  expect(sent()).toEqual(["3 is shared"]);
});

test("a title that the host has changed shows in its own redline's pane alone", async () => {
  const open = panes.redlineProperties.replace(
    () => new RedlinePropertiesContainer(redlines[0]),
  ) as RedlinePropertiesContainer;
  const show = vi.spyOn(open, "TitleChanged");
  const refuse = (id: number) =>
    signal(message("InvalidRedlineTitle"), {
      id,
      isValidTitle: true,
      autoTitle: `Auto ${id}`,
      userTitle: "x",
    });
  // The open pane belongs to redline 1, so the changed title of redline 2 must not reach it.
  await refuse(2);
  expect(show).not.toHaveBeenCalled();
  await refuse(1);
  expect(show.mock.calls).toEqual([["Auto 1"]]);
  // This signal carries no id, and the open pane must not take the title for its own.
  await signal(message("RedlineTitleFixed"), { title: "Of redline 2" });
  expect(show).toHaveBeenCalledTimes(1);
  await signal("MVC.Command.ShowRedlineList", [redlines[1]]);
  // The refusal for redline 2 was kept until the list is shown with that redline; for redline 1 no
  // dialog is up.
  expect(InvalidTitleDialog.shown?.m_info.id).toBe(2);
  await signal("MVC.Command.ShowRedlineList", [redlines[0]]);
  expect(InvalidTitleDialog.shown).toBeNull();
});
