/*
 * Plays the host's side of a synchronisation and checks what the two issue controllers make of it.
 * The spy on RequestApplicationQuery notes the queries and settles them, while `signal` delivers
 * the messages that carry the real answers. `startSync` gathers what a synchronisation reports in
 * one list, in the order it comes. Tests have to signal the steps in the order in which the
 * controller waits for them. The notes and the refusals are shared by the tests and emptied before
 * each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import { ClashIssuesController } from "./ClashIssuesController.ts";
import { PunchListController } from "./PunchListController.ts";

/** The queries that were sent, without their family. */
let sent: string[] = [];
/**
 * Holds full names such as "Issues.Message.RetrieveFormDefinitions", unlike `sent`, whose entries
 * have lost everything up to "Message.".
 */
const refused = new Set<string>();
const ask = vi.spyOn(MobileVyl.Project, "RequestApplicationQuery");
beforeEach(() => {
  sent = [];
  refused.clear();
  ask.mockImplementation((name) => {
    sent.push(name.replace(/^.*Message\./, ""));
    return refused.has(name)
      ? Promise.Reject("refused")
      : Promise.Resolve({ "AppSettings.Issues.SyncOnStartup": false });
  });
});
/**
 * The data travels as JSON text, so undefined fields are lost on the way. Without data the
 * controller gets an empty object.
 */
const signal = (name: string, data: unknown = {}) =>
  MobileVyl.Messages._OnMessageReceived(name, JSON.stringify(data));
/**
 * The imported Promise hides the built-in one in this module, hence globalThis. The timer fires
 * after promise callbacks that are already waiting.
 */
const settle = () => new globalThis.Promise((resolve) => setTimeout(resolve));

function startSync(controller: PunchListController | ClashIssuesController, autoSync: boolean) {
  const heard: unknown[] = [];
  controller.Sync(
    autoSync,
    (forms) => heard.push(forms),
    (issues) => heard.push(issues),
    (isDone) => heard.push(["done", isDone]),
  );
  // The list is returned while it is still empty and fills as messages arrive, so a test can look
  // at it again after later signals.
  return heard;
}

test("a punch list brings forms, the server's issues and then the issues, one synchronisation at a time", () => {
  const list = new PunchListController();
  const heard = startSync(list, false);
  // The first synchronisation is still running, so this one is turned away: it hears nothing, and
  // the list of queries at the end has no second set.
  expect(startSync(list, false)).toEqual([]);
  signal("Issues.Message.RetrieveFormDefinitions");
  signal("Issues.Message.GetFormDefinitions", { formDefinitions: ["form"] });
  signal("Issues.Message.SyncIssues");
  expect(list.IsSyncInAction()).toBe(true);
  signal("Issues.Message.GetIssues", { issues: ["issue"] });
  expect(heard).toEqual([["form"], ["issue"], ["done", true]]);
  expect(list.IsSyncInAction()).toBe(false);
  // The first query isn't one of the four steps, so it is left out of the comparison.
  expect(sent.slice(1)).toEqual(["RetrieveFormDefinitions", "GetFormDefinitions", "SyncIssues", "GetIssues"]);
});

test("without a network, after a refusal or an error another synchronisation can begin, and hears only its own answers", async () => {
  const list = new PunchListController();
  const offline = startSync(list, true);
  signal("Issues.Message.RetrieveFormDefinitions", { withNetworkError: true });
  expect([offline, list.IsSyncInAction()]).toEqual([[["done", false]], false]);

  refused.add("Issues.Message.RetrieveFormDefinitions");
  const failed = startSync(list, true);
  // A refusal comes back through a promise and not as a message, so waiting callbacks and delayed
  // calls have to run before the outcome can be read.
  await settle();
  host.runDelayed();
  expect([failed, list.IsSyncInAction()]).toEqual([[["done", false]], false]);
  refused.clear();

  // An error is all that the host says of a step that has failed.
  const first = startSync(list, true);
  signal("Issues.Message.OnError");
  // The error has ended the first synchronisation without calling any of its hooks. The answers
  // below therefore reach the second alone, which goes from the forms straight to the issues
  // because autoSync is true.
  const second = startSync(list, true);
  signal("Issues.Message.RetrieveFormDefinitions");
  signal("Issues.Message.GetFormDefinitions", { formDefinitions: [] });
  signal("Issues.Message.GetIssues", { issues: [] });
  expect([first, second]).toEqual([[], [[], [], ["done", true]]]);

  const clashes = new ClashIssuesController();
  // Null is accepted as a handler, and an error must still free the way for the next
  // synchronisation.
  clashes.SetErrorHandler(null);
  const heard = [startSync(clashes, false)];
  signal("ClashIssues.Message.OnError");
  heard.push(startSync(clashes, false));
  signal("ClashIssues.Message.SyncIssues");
  expect(heard).toEqual([[], [["done", undefined]]]);
  clashes.Destroy();
});

test("a screen's hook that fails costs neither the others nor the next synchronisation", () => {
  const list = new PunchListController();
  const done = vi.fn();
  const fail = () => {
    throw new Error("The list has gone");
  };
  // The forms hook may be null. The issues hook throws, yet done must still be called with true
  // and the controller must be free again.
  list.Sync(true, null, fail, done);
  signal("Issues.Message.RetrieveFormDefinitions");
  signal("Issues.Message.GetFormDefinitions");
  signal("Issues.Message.GetIssues", { issues: [] });
  expect([done.mock.calls, list.IsSyncInAction()]).toEqual([[[true]], false]);
});

test("a synchronisation that is cut short frees the way; issues on their way still end it", () => {
  const list = new PunchListController();
  const heard = startSync(list, false);
  const removed = vi.fn();
  list.AddOnSyncRemoveFunction(removed);
  list.RemoveSyncHandler();
  // The second call finds nothing left to cut short, so the remove function has run once. The
  // answer that follows is ignored.
  list.RemoveSyncHandler();
  signal("Issues.Message.RetrieveFormDefinitions");
  expect([removed.mock.calls.length, heard, list.IsSyncInAction()]).toEqual([1, [], false]);

  const late = startSync(list, true);
  signal("Issues.Message.RetrieveFormDefinitions");
  signal("Issues.Message.GetFormDefinitions");
  // The forms have come and the issues are on their way, so this call doesn't stop the
  // synchronisation.
  list.RemoveSyncHandler();
  expect(list.IsSyncInAction()).toBe(true);
  signal("Issues.Message.GetIssues", { issues: [1] });
  // The first entry is what the forms hook got from a message without definitions, which is of no
  // interest here.
  expect(late.slice(1)).toEqual([[1], ["done", true]]);
});

test("what an earlier synchronisation waited for doesn't keep the next one from being cut short", () => {
  const list = new PunchListController();
  startSync(list, true);
  signal("Issues.Message.RetrieveFormDefinitions");
  signal("Issues.Message.GetFormDefinitions");
  // The error strikes while issues are awaited. If that state outlived it, RemoveSyncHandler would
  // leave the next synchronisation running.
  signal("Issues.Message.OnError");
  startSync(list, true);
  list.RemoveSyncHandler();
  expect(list.IsSyncInAction()).toBe(false);
});

test("clash issues synchronise when people ask for it; answers go to the oldest request of their name", () => {
  const clashes = new ClashIssuesController();
  // With autoSync true this controller does nothing at all: no hook is called and no query is
  // sent.
  expect([startSync(clashes, true), clashes.IsSyncInAction(), sent]).toEqual([[], false, []]);
  const heard = startSync(clashes, false);
  signal("ClashIssues.Message.SyncIssues");
  expect(heard).toEqual([["done", undefined]]);

  const comments: unknown[] = [];
  clashes.GetIssueComments({ $JxInstanceId: "1" }, (list) => comments.push(["first", list]));
  clashes.GetIssueComments({ $JxInstanceId: "2" }, (list) => comments.push(["second", list]));
  // The answer doesn't say which issue it belongs to, so order decides: "a" goes to the request
  // for "1" and "b" to the one for "2".
  signal("ClashIssues.Message.GetIssueComments", { comments: ["a"] });
  signal("ClashIssues.Message.GetIssueComments", { comments: ["b"] });
  expect(comments).toEqual([
    ["first", ["a"]],
    ["second", ["b"]],
  ]);

  const errors = vi.fn();
  clashes.SetErrorHandler(errors);
  signal("ClashIssues.Message.OnError");
  clashes.Destroy();
  // After Destroy an error no longer reaches the handler, so the count stays at one.
  signal("ClashIssues.Message.OnError");
  expect(errors).toHaveBeenCalledTimes(1);
});
