/*
 * Runs the real form and its controller against a host that is played by spies: queries are
 * recorded in `sent` and answered from `replies`, while the comment and attachment lists arrive as
 * messages through `answer`. Most cases open a form, settle so that ReadyForm is through, enter
 * something and then leave in one of several ways. What counts is whether a save went out, with
 * which data, and whether the form is still open. Forms share the module's screen, drawer and
 * spies, so beforeEach has to clear what an earlier case left.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import { MobileVylUiContainerView, MobileVylUiDialog } from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { dismissOverlays } from "../dialogs/overlays.ts";
import type { NamedTarget } from "../widgets/NamedTarget.ts";
import { ClashForm, type ClashFormData } from "./ClashForm.ts";
import { ClashIssuesController } from "./ClashIssuesController.ts";
import type { ResultsView, TorviskUiGlobal } from "./hostApp.ts";

const screen = new MobileVylUiContainerView();
const drawer = Object.assign(new MobileVylUiContainerView(), { Open: vi.fn() });
screen.AddView(drawer);
const TorviskUi: TorviskUiGlobal = {
  BottomDrawer: () => drawer,
  IsMobile: () => true,
  markupMode: "",
  contentBackgroundColor: 0xffffffff,
};
Object.assign(globalThis, { TorviskUi });

/** By query: how the next one settles. Others succeed. */
const replies = new Map<string, Promise<unknown>>();
/**
 * Names are kept here without their prefix, so sentOf takes "SaveFormData", while `replies` is
 * keyed by the full "ClashIssues.Message.SaveFormData".
 */
const sent: [name: string, data: unknown][] = [];
// A reply stays in the map after use: the same promise answers later queries of that name until it
// is replaced or cleared.
vi.spyOn(MobileVyl.Project, "RequestApplicationQuery").mockImplementation((name, data) => {
  sent.push([name.replace("ClashIssues.Message.", ""), data]);
  return replies.get(name) ?? Promise.Resolve({});
});
const posts = vi.spyOn(MobileVyl.Messages, "SendToUiThread").mockImplementation(() => {});
const requests = vi.spyOn(MobileVyl.Messages, "Send").mockImplementation(() => Promise.Resolve());
const showError = vi.spyOn(Messenger.global, "DefaultErrorHandler").mockImplementation(() => {});
const answer = (name: string, data: object) =>
  MobileVyl.Messages._OnMessageReceived(`ClashIssues.Message.${name}`, JSON.stringify(data));
/**
 * The imported Promise hides the native one, hence globalThis. Waiting for a timer lets promise
 * callbacks that are already queued run first.
 */
const settle = () => new globalThis.Promise((resolve) => setTimeout(resolve));
const sentOf = (name: string) => sent.filter(([type]) => type === name).map(([, data]) => data);

let results: ResultsView;
beforeEach(() => {
  // Forms that are gone have left requests behind.
  for (let count = 0; count < 9; count++)
    for (const list of ["Comments", "Attachments"]) answer(`GetIssue${list}`, {});
  // Emptied after the late answers above, so that whatever they set off isn't counted in the next
  // case.
  sent.length = 0;
  replies.clear();
  // Clears the recorded calls but keeps the mock implementations given above.
  vi.clearAllMocks();
  results = { uiManager: {}, clashIssuesController: new ClashIssuesController(), Reload: vi.fn() };
});
/**
 * The constructor already asks for the form and both lists, so a test that needs another reply to
 * ReadyForm must set it before this call. The 30 is the gap above the form, which its height takes
 * into account.
 */
const open = (data: ClashFormData = { $JxClassKey: "Clash", $JxInstanceId: "1", IdNumber: "C-1" }) => {
  const form = new ClashForm(results, data);
  form.PresentCentered(screen, 30, true);
  // As a real host's field.
  let text = "";
  const SetText = (next: string) => {
    text = next;
  };
  Object.assign(form.commentsPanel.newCommentTextbox, { GetText: () => text, SetText });
  return form;
};
const titleOf = (form: ClashForm) => form.toolbar.titleLabel.GetText();
const files = (form: ClashForm) => form.imagePaths.map(({ FileName }) => FileName);
const texts = (form: ClashForm) => form.commentsPanel.commentsListItems.map(({ Text }) => Text);
const picture = (path: string) => new Message("picture", path as never);

test("one form opens for the chosen issue, over the list", async () => {
  replies.set(
    "ClashIssues.Message.LoadFormDataForResult",
    Promise.Resolve({ formData: { $JxInstanceId: "7", IdNumber: "" } }),
  );
  // People have gone to another screen, whose page the form would end.
  screen.Hide();
  // With the screen hidden no form is made, so the property stays undefined. Once a form has
  // existed and ended, it is null instead.
  results.clashIssuesController.DisplayForm(results, { row: 1 });
  await settle();
  expect(results.clashIssuesForm).toBeUndefined();
  screen.Show();

  // Two choices in a row must give one form and one ReadyForm. The empty IdNumber makes the title
  // fall back to "Edit Issue".
  results.clashIssuesController.DisplayForm(results, { row: 1 });
  results.clashIssuesController.DisplayForm(results, { row: 2 });
  await settle();
  const form = results.uiManager.clashIssuesForm as ClashForm;
  expect([form.GetParent(), titleOf(form), sentOf("ReadyForm").length]).toEqual([screen, "Edit Issue", 1]);
  // However it ends.
  form.Dismiss();
  expect([results.clashIssuesForm, results.uiManager.clashIssuesForm]).toEqual([null, null]);
});

test("the form ends with the screen, at once when a keyboard takes its room", () => {
  const form = open();
  // The height is read without settling, as the form must follow its parent in the same turn. A
  // room of 400 less the gap of 30 gives 370; 768 would give 738, which is capped at 700.
  const heightIn = (room: number) => {
    host.place(screen.GetId(), 0, 0, 1024, room);
    return form.m_height;
  };
  expect([heightIn(400), heightIn(768)]).toEqual([370, 700]);
  form.Dismiss();
});

test("what people have added stays when the host's lists come, which show the newest first", () => {
  const form = open();
  form.AddImage(picture("mine"));
  // Without a message there is no path, so this adds nothing.
  form.AddImage();
  form.commentsPanel.newCommentTextbox.SetText("First");
  form.commentsPanel.OnAddCommentButtonTap();
  answer("GetIssueAttachments", {
    attachments: ["a", "b"].map((FileName) => ({ FileName, $JxInstanceId: FileName })),
  });
  answer("GetIssueComments", {
    comments: [{ Text: "old", $JxInstanceId: "c" }, null, { Text: "new", $JxInstanceId: "d" }],
  });
  // Host lists are reversed and the null entry is dropped. Own pictures go behind the host's, but
  // an own comment goes in front.
  expect([files(form), texts(form)]).toEqual([
    ["b", "a", "mine"],
    ["First", "new", "old"],
  ]);
  expect(form.commentsPanel.GetNewComments().map(({ Text }) => Text)).toEqual(["First"]);

  // Cancelling hands over all three paths, those that came from the host as well as the new one.
  form.OnCancelButtonPress();
  const [[message]] = requests.mock.calls;
  expect([message.GetType(), message.GetData().redlineImagePaths.length]).toEqual([
    "Torvisk.Method.RemoveTemporaryRedlineImages",
    3,
  ]);
  expect(drawer.Open).toHaveBeenCalledTimes(1);
});

test("an issue that opens while answers to the one before are late shows its own comments", () => {
  open().OnCancelButtonPress();
  const second = open({ $JxInstanceId: "2" });
  // Answers don't name their issue and are taken in the order of the requests. The first one goes
  // to the cancelled form, which drops it because it is destroyed.
  answer("GetIssueComments", { comments: [{ Text: "of the first" }] });
  answer("GetIssueComments", { comments: [{ Text: "of the second" }] });
  expect(texts(second)).toEqual(["of the second"]);
  second.Dismiss();
});

test("the form stays open until the issue is saved, with all that was entered", async () => {
  const form = open();
  // Lets ReadyForm finish first, since a save waits for it.
  await settle();
  form.AddImage(picture("mine"));
  form.commentsPanel.newCommentTextbox.SetText("Not added yet");
  replies.set("ClashIssues.Message.SaveFormData", Promise.Reject({ Message: "No room" }));
  form.OnSaveButtonPress();
  // The second press comes while the first save is under way and is ignored; the one-element array
  // below checks that.
  form.OnSaveButtonPress();
  await settle();
  expect(sentOf("SaveFormData")).toMatchObject([
    { comments: [{ Text: "Not added yet" }], attachments: [{ FileName: "mine" }] },
  ]);
  expect(showError).toHaveBeenCalledWith({ Message: "No room" });
  expect([form.__destroyed, results.Reload]).toEqual([
    false,
    expect.toSatisfy((call) => call.mock.calls.length === 0),
  ]);

  // Saves succeed again. The failure has ended the saving state, so Done works once more, and the
  // count of 2 includes the failed try.
  replies.clear();
  form.OnSaveButtonPress();
  await settle();
  expect(sentOf("SaveFormData")).toHaveLength(2);
  expect([form.__destroyed, results.clashIssuesForm]).toEqual([true, null]);
  expect(results.Reload).toHaveBeenCalledTimes(1);
});

test("what was entered is saved when a session ends over it, but not what was cancelled", async () => {
  const write = async () => {
    const form = open();
    await settle();
    form.commentsPanel.newCommentTextbox.SetText("Blocked");
    return form;
  };
  (await write()).OnCancelButtonPress();
  // A form without entries has nothing to save.
  open().Dismiss();
  expect(sentOf("SaveFormData")).toEqual([]);
  await write();
  // The entries are collected before the form is destroyed, and this way of saving goes on without
  // it. The single element expected below also shows that the two forms above sent nothing late.
  dismissOverlays();
  await settle();
  expect(sentOf("SaveFormData")).toMatchObject([{ comments: [{ Text: "Blocked" }] }]);
});

test("who leaves while the host still stores the issue doesn't have its new pictures removed", async () => {
  const form = open();
  await settle();
  form.AddImage(picture("mine"));
  // A promise that doesn't settle keeps the form in its saving state.
  replies.set("ClashIssues.Message.SaveFormData", new Promise(() => {}));
  form.OnSaveButtonPress();
  await settle();
  expect(sentOf("SaveFormData")).toHaveLength(1);
  form.OnCancelButtonPress();
  expect(requests).not.toHaveBeenCalled();
});

test("nothing is saved before the host knows the issue: it would go to the one before", async () => {
  replies.set("ClashIssues.Message.ReadyForm", Promise.Reject({ Message: "Unknown issue" }));
  const form = open();
  await settle();
  form.OnSaveButtonPress();
  await settle();
  // Two errors are told: one for the failed ReadyForm and one for the save that depended on it.
  // The form stays open.
  expect([sentOf("SaveFormData"), showError.mock.calls.length, form.__destroyed]).toEqual([[], 2, false]);
  form.Dismiss();
});

test("a picture shows large when it is tapped first, and not again", () => {
  const form = open();
  form.AddImage(picture("one"));
  form.AddImage(picture("two"));
  const { attachmentsPanel: page } = form;
  const tiles = [0, 1].map((position) => {
    const tile = page.CreateItemView();
    page.ConfigureItemView(tile as never, position, 0);
    return tile;
  });
  // For screen readers.
  expect(tiles.map((tile) => (tile as NamedTarget).GetTooltip())).toEqual(["one", "two"]);
  // The second tap on tile 0 sends nothing, so three taps give two messages.
  for (const index of [0, 0, 1]) tiles[index].OnPressGesture();
  expect(posts.mock.calls.map(([message]) => message.GetData())).toEqual([{ path: "one" }, { path: "two" }]);
  page.OnAddScreenshotButtonPress();
  expect(TorviskUi.markupMode).toBe("Screenshot");
  form.Dismiss();
});

test("the back key asks before it drops what was entered", async () => {
  const ask = vi.spyOn(MobileVylUiDialog, "CustomDialog");
  const answers: ((key: string) => void)[] = [];
  // Keeps each dialog's callback, so that answers[n] is the reply to the dialog opened as number
  // n, counted from 0.
  ask.mockImplementation((_options, callback) => answers.push(callback as (key: string) => void));
  // Nothing was entered, so the form closes without asking.
  open().OnBackKey();
  expect(answers).toHaveLength(0);
  const form = open();
  form.commentsPanel.newCommentTextbox.SetText("Pipe is in the way");
  form.OnBackKey();
  // Asking doesn't turn the text into a comment yet, so after Cancel it is still in its field.
  answers[0]("Cancel");
  expect([form.__destroyed, form.commentsPanel.newCommentTextbox.GetText()]).toEqual([
    false,
    "Pipe is in the way",
  ]);
  form.OnBackKey();
  answers[1]("Yes");
  await settle();
  expect([form.__destroyed, sentOf("SaveFormData")]).toEqual([
    true,
    [expect.objectContaining({ comments: [expect.objectContaining({ Text: "Pipe is in the way" })] })],
  ]);
  const other = open();
  // Set directly, as a changed form field would do it.
  other.m_isChanged = true;
  other.OnBackKey();
  answers[2]("No");
  await settle();
  // The count is still 1, from the save after "Yes": "No" closes the form without another.
  expect([other.__destroyed, sentOf("SaveFormData").length]).toEqual([true, 1]);
});
