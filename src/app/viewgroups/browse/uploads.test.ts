/*
 * Drives the upload logic of a Browse page and its two dialogs against a simulated host. Signals
 * play the host's messages to the page, and the page's requests are collected so that a test can
 * answer or refuse them when it likes. Spies record the alerts, dialogs and frontstages that
 * result. All of this is set up anew before each test, with a freshly loaded page. Most steps are
 * asynchronous, so tests await a signal or let things settle before they look.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiDialog,
  MobileVylUiTextField,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { startProgressManager } from "../../../MobileUtils/ProgressManager.ts";
import type { ImportIssue } from "../../../MobileUtils/records.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { BrowseUploads } from "./BrowseUploads.ts";
import { ConflictDialog } from "./ConflictDialog.ts";
import { UploadDialog } from "./UploadDialog.ts";

/**
 * The smallest page that can upload. "R1.1" turns up as the ItemId of import requests, and
 * "redlineViewer" is the frontstage expected to open after a successful upload.
 */
class Page extends BrowseUploads {
  override m_currentItemId = "R1.1";
  override m_uploadOrigin = "redlineViewer";
  override GetName(): string {
    return "Browse";
  }
  override OnLoad(): void {
    this._StartUploads();
  }
}

const file = { Path: "/device/Exports/Bridge.vornix.markupdb", CopyFile: true, fileSize: "3 KB" };
/**
 * A plain failure without possible actions. Tests spread it and override single fields to get the
 * other cases.
 */
const issue: ImportIssue = {
  FileId: null,
  FileName: "Bridge.vornix.markupdb",
  FilePath: file.Path,
  ParentId: "R1.1",
  IssueType: "Error",
  Error: "Full",
  PossibleActions: [],
};

let page: Page;
let opened: unknown[];
let alerts: string[];
/** What is open over the page. */
let dialogs: (UploadDialog | ConflictDialog)[];
let modelName: string;

/**
 * Stands in for the text that the mocked SetText and GetText no longer pass to the host. Keyed by
 * field, so that two dialogs don't share a text.
 */
const fieldTexts = new WeakMap<object, string>();

beforeEach(() => {
  // Has to come before the spies below: otherwise the PresentCentered picked up there would be an
  // earlier test's spy instead of the real method.
  vi.restoreAllMocks();
  startProgressManager();
  host.take();
  opened = [];
  alerts = [];
  dialogs = [];
  modelName = "Bridge.vornix";
  host.answers = {
    executeMobileVylPluginAction: (_action, text) => {
      // Only the model's name gets a real value; other keys read as null. modelName is looked up
      // at the time of the request, so a test can change it before opening the dialog.
      const isName = JSON.parse(text).arg?.key === "VylMapsApp.UiState.ModelName";
      return JSON.stringify({ responseType: 1, value: isName ? modelName : null });
    },
    // Loops messages for the UI thread back as signals. That is how the choice made in a dialog
    // reaches the page.
    __sendMobileVylMessageToUiThread: (type, text) => void signal(type, JSON.parse(text)),
  };
  vi.spyOn(MobileVylUiTextField.prototype, "SetText").mockImplementation(function (this: object, text) {
    fieldTexts.set(this, text ?? "");
  });
  vi.spyOn(MobileVylUiTextField.prototype, "GetText").mockImplementation(function (this: object) {
    return fieldTexts.get(this) ?? "";
  });
  // Notes the title, or the message if there is no title, and presses OK at once, so no alert
  // stays open.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options, onPicked) => {
    const { title, message } = JSON.parse(options as string);
    alerts.push(title || message);
    onPicked?.("OK");
  });
  for (const { prototype } of [UploadDialog, ConflictDialog]) {
    const present = prototype.PresentCentered;
    // Records the dialog and still runs the real method, so the dialog is truly presented.
    vi.spyOn(prototype, "PresentCentered").mockImplementation(function (this: UploadDialog, ...values) {
      dialogs.push(this);
      present.apply(this, values);
    });
  }
  const frontstage = (id?: string) => ({ Open: () => opened.push(id) });
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockImplementation(frontstage as any);
  page = MobileVylUiViewGroup.Load(Page, new MobileVylUiContainerView());
});
// Some tests have already unloaded the page, so this can be a second call.
afterEach(() => page.Unload());

const handler = "MU.FileImportHandler.";
/**
 * Sends a copy, so that changes to the received record can't leak into the shared fixtures.
 */
const upload = (record: object = file) => signal("Orvendel.Message.UploadToKtp", { ...record });
const tellIssues = (...issues: object[]) => signal(`${handler}ResolveIssues`, { Data: issues });
const passed = (step: "Import" | "Sync") => signal(`${handler}No${step}Issues`);
/** The requests for uploads since the last time, each with its answer. */
const sent = () =>
  takeRequests()
    .filter(({ name }) => name.startsWith(handler) || name.endsWith("RenameMarkupAndUpload"))
    .map(({ name, data, fail }) => ({
      name: name.replace(/^.*\./, ""),
      data: data.Data ?? data,
      refuse: () => fail({}),
      // The reply repeats the request's Id, which ties it to that one request.
      answer: (reply: object) => signal(name, { Id: data.Id, ...reply }),
    }));
const sentData = () => sent().map(({ name, data }) => [name, data]);
const isWaiting = () => page.m_fileInfoReceived;
async function openUploadDialog(): Promise<UploadDialog> {
  page.OnUploadtoKtpPressed();
  // Lets the model's name arrive in the field before a test reads or changes it.
  await settled();
  return dialogs.at(-1) as UploadDialog;
}
const conflict = () => dialogs.at(-1) as ConflictDialog;

test.each([
  ["Bridge.vornix", "Bridge", ".vornix"],
  ["Site.ivyldb", "Site", ".ivyldb"],
  ["Plan", "Plan", ".vornix"],
  ["Bridge.VORNIX", "Bridge.VORNIX", ".vornix"],
])("the markup of %s is to be called %s, and %s stays", async (name, proposal, extension) => {
  modelName = name;
  const dialog = await openUploadDialog();
  expect([dialog.m_nameField.GetText(), dialog.m_extensionLabel.GetText()]).toEqual([
    proposal,
    `${extension}.markupdb`,
  ]);
  dialog.m_nameField.OnReturnKeyPress();
  // The field may still lose focus after the return key has closed the dialog. The single request
  // expected below shows that this doesn't upload twice.
  dialog.m_nameField.OnBlur();
  expect(sentData()).toEqual([["RenameMarkupAndUpload", { fileName: proposal + extension }]]);
  expect(dialog.__destroyed).toBe(true);
});

test("a name that can't be is told of; who cancels sends nothing", async () => {
  const dialog = await openUploadDialog();
  for (const [name, warning] of [
    ["A,B", "Error: Illegal characters found!"],
    ["../a", "Error: Illegal characters found!"],
    ["a\\b", "Error: Illegal characters found!"],
    ["a\nb", "Error: Illegal characters found!"],
    ["", "Error: Name required!"],
    [" ", "Error: Name required!"],
  ]) {
    dialog.m_nameField.SetText(name);
    dialog.OnDone();
    expect([name, dialog.m_warning?.GetText()]).toEqual([name, warning]);
  }
  dialog.m_nameField.OnBlur();
  dialog.OnCancel();
  expect([sentData(), dialog.__destroyed]).toEqual([[], true]);
  (await openUploadDialog()).OnDone();
  // The name proposed for the open model is accepted without a warning, so here it is the host's
  // refusal that raises the alert.
  await sent()[0].refuse();
  expect(alerts).toEqual(["Upload Failed"]);
});

test("once the file is there, nobody waits for the word that it has its name", async () => {
  (await openUploadDialog()).OnDone();
  expect(page.m_renaming.isLoading).toBe(true);
  const [rename] = sent();
  // The file arrives before the rename request is answered, which ends the waiting. The refusal
  // that follows comes too late to raise an alert.
  await upload();
  expect(page.m_renaming.isLoading).toBe(false);
  await rename.refuse();
  expect(alerts).toEqual([]);
});

test("nobody reads any more that an upload has failed when it goes on after all, nor on the next page", async () => {
  const close = vi.fn();
  // Replaces the mock that presses OK at once: here the alert stays open, and close is what the
  // page must call to take it away.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockReturnValue(close);
  for (const goOn of [upload, () => page.Unload()]) {
    (await openUploadDialog()).OnDone();
    // In the second round the list also holds the import request that the first round's upload
    // caused, so the rename is the last one.
    await sent().at(-1)?.refuse();
    expect(MobileVylUiDialog.CustomDialog).toHaveBeenCalled();
    expect(close).not.toHaveBeenCalled();
    await goOn();
    expect(close).toHaveBeenCalledOnce();
    // Resets the call counts but keeps the mocked results, so the second round counts from zero.
    vi.clearAllMocks();
  }
});

test("what is told of an upload that began on another page leads nobody away", async () => {
  await passed("Import");
  await passed("Sync");
  expect(opened).toEqual([]);
});

test("one upload at a time; when the server has the file, people are back where they came from", async () => {
  const track = vi.spyOn(Analytics, "trackFeature");
  await upload();
  // Arrives while the first upload is still waiting: it is tracked as well but sends no second
  // request.
  await upload();
  expect(sentData()).toEqual([["ImportAndSyncOnlyFiles", { ItemId: "R1.1", FilesToImport: [file] }]]);
  expect(track).toHaveBeenCalledTimes(2);
  // Passing the import alone opens nothing; only the sync that follows ends the wait and leads
  // back.
  await passed("Import");
  expect(opened).toEqual([]);
  await passed("Sync");
  expect([opened, isWaiting()]).toEqual([["redlineViewer"], false]);
  page.Unload();
  await upload();
  await tellIssues(issue);
  expect([sentData(), dialogs]).toEqual([[], []]);
});

test("however an upload fails, people learn why, and the next one goes through", async () => {
  // Each record takes another route: a new file is imported, one with an Action goes to
  // ResolveIssues and one with SyncOnly to SyncFiles. The error carries the request's name, so the
  // alert shows which route failed.
  for (const record of [file, { ...issue, Action: "AddVersion" }, { ...issue, SyncOnly: true }]) {
    await upload(record);
    const [request] = sent();
    expect(isWaiting()).toBe(true);
    alerts = [];
    await request.answer({ Error: { Message: request.name } });
    expect([alerts, isWaiting()]).toEqual([[request.name], false]);
  }
  await upload({ ...issue, Action: "Delete" });
  await sent()[0].answer({ Data: null });
  expect(isWaiting()).toBe(false);
  await upload();
  // Without a passed import before it, this ends the waiting but opens no frontstage.
  await passed("Sync");
  expect([isWaiting(), opened]).toEqual([false, []]);
  await upload();
  // Runs the delayed calls, as if the host had stayed silent for too long.
  host.runDelayed();
  expect([isWaiting(), alerts.at(-1)]).toEqual([false, "Upload Failed"]);
});

test("of a name that is taken people make another one, or a new version", async () => {
  const duplicate = { ...issue, IssueType: "Duplicate", PossibleActions: ["AddVersion", "Delete", "Rename"] };
  await upload();
  await tellIssues(duplicate, issue);
  const buttons = conflict().contentView.GetViews() as any[];
  // "Delete" is among the possible actions too, yet it gets no button of its own.
  expect(buttons.map((view) => view.GetLabelView?.()?.GetText()).filter(Boolean)).toEqual([
    "Add New Version",
    "Rename",
  ]);
  // Drops the requests made so far, so that the next check sees only what the choice in the dialog
  // causes.
  sent();
  conflict().OnAddNewVersion();
  await settled();
  const resolved = { ...duplicate, CopyFile: true, SyncOnly: false };
  const resolve = (record: object) => ["ResolveIssues", { FileImportIssues: [record], SyncAllFiles: false }];
  expect(sentData()).toEqual([resolve({ ...resolved, Action: "AddVersion" })]);

  await tellIssues(duplicate);
  conflict().OnRename();
  const dialog = dialogs.at(-1) as UploadDialog;
  // While people think of another name, the page no longer counts as waiting. Done then sends the
  // changed record through the looped-back message.
  expect([dialog.m_nameField.GetText(), isWaiting()]).toEqual(["Bridge", false]);
  dialog.m_nameField.SetText("Bridge2");
  dialog.OnDone();
  await settled();
  expect(sentData()).toEqual([
    resolve({ ...resolved, Action: "Rename", FileName: "Bridge2.vornix.markupdb" }),
  ]);
});

test("a file that the server lacks is sent again, or goes from the device as well", async () => {
  await upload();
  await tellIssues(issue);
  sent();
  conflict().OnReImport();
  await settled();
  // The new request is built from the issue: its FilePath becomes Path. The issue has no size, so
  // the "3 KB" checked below is left from the first upload.
  const again = { Path: file.Path, Name: "", AddNewVersion: false, CopyFile: true, SyncOnly: false };
  expect(sentData()).toEqual([["ImportAndSyncOnlyFiles", { ItemId: "R1.1", FilesToImport: [again] }]]);
  expect(page.m_fileSize).toBe("3 KB");

  await passed("Import");
  // After a retry that only syncs, both ways of leaving also request the file's deletion. They
  // differ in the end: cancelling stays on the page, the other goes back to the viewer.
  for (const leave of ["OnCancel", "OnBackToModel"] as const) {
    await tellIssues(issue);
    conflict().OnReUpload();
    await settled();
    const [retry] = sent();
    expect([retry.name, retry.data.FileIdsToSync[0].SyncOnly]).toEqual(["SyncFiles", true]);
    // Hosts may give the record back as they got it.
    await tellIssues(retry.data.FileIdsToSync[0]);
    conflict()[leave]();
    await settled();
    const [removal] = sent();
    expect([removal.name, removal.data.FileImportIssues[0].Action]).toEqual(["ResolveIssues", "Delete"]);
    await passed("Import");
    await passed("Sync");
    await removal.answer({ Data: null });
    expect([isWaiting(), opened]).toEqual([false, leave === "OnCancel" ? [] : ["redlineViewer"]]);
  }
  // Here no retry came before, so cancelling sends nothing at all.
  await upload();
  await tellIssues(issue);
  sent();
  conflict().OnCancel();
  await settled();
  expect([sentData(), isWaiting()]).toEqual([[], false]);
});
