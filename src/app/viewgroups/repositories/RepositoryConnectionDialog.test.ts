/*
 * Drives the connection dialog through its own fields and handlers, with a fake page in place of
 * the real one. Calls that the dialog makes to the repository handler land in `requests` in the
 * order they were made, and a test answers them by index, at once, late or not at all. Error
 * messages and alert titles end up together in `errors`, and the loading cards in `loading`.
 * `open` has to come first in a test of the dialog, since the helpers work on the shared `dialog`.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../../test/support/kitHost.ts";
import { Promise as HostPromise } from "../../../framework/bridge/Promise.ts";
import { MobileVylUiContainerView, MobileVylUiDialog, MobileVylUiTextField } from "../../../framework/ui.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { RepositoryRecord } from "../../../MobileUtils/records.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { RepositoryConnectionDialog } from "./RepositoryConnectionDialog.ts";

/**
 * One call to the repository handler, which stays open until the test settles it.
 */
interface Request {
  name: string;
  values: any[];
  /**
   * Both wait one timer turn after settling, so what the dialog does with the answer has happened
   * when the await is over.
   */
  succeed(data?: unknown): Promise<void>;
  fail(): Promise<void>;
}

/**
 * The second has an address at another server, so a test that picks it can tell which address is
 * sent.
 */
const offered = [
  { Label: "Plant", Description: "Models", RemoteId: "1" },
  { Label: "Archive", Description: "Old ones", RemoteId: "2", ServerUrl: "https://elsewhere/ws" },
];

let requests: Request[];
let loading: LoadingCount;
let errors: string[];
let dialog: RepositoryConnectionDialog;
const onCompleted = vi.fn();

/**
 * A timer fires only after the microtasks that are already queued, so pending promise callbacks
 * have run by then.
 */
const settled = () => new Promise<void>((resolve) => setTimeout(resolve));
/**
 * The outer call fixes the name under which a request is recorded; the inner one is the handler's
 * method itself.
 */
const ask =
  (name: string) =>
  (...values: any[]) =>
    new HostPromise((resolve, reject) => {
      const then = (settle: (value: any) => void) => async (value?: unknown) => {
        settle(value);
        await settled();
      };
      // A failure carries the request's name as its message, so "create" or "list" in `errors`
      // tells which call failed.
      requests.push({ name, values, succeed: then(resolve), fail: () => then(reject)({ Message: name }) });
    });

function open(repository?: RepositoryRecord): void {
  const page = {
    m_repositoryShortcutHandler: {
      GetRemoteRepositories: ask("list"),
      CreateRepository: ask("create"),
      UpdateRepository: ask("update"),
    } as any,
    m_project: { Id: "P1", $RemoteId: "", Number: "", Name: "" },
    // The patience is passed on, so a card can also end without an answer.
    ShowLoadingUntil: (answer: HostPromise, patience?: number) =>
      loading.until(answer, new MobileVylUiContainerView(), patience),
  };
  dialog = new RepositoryConnectionDialog(page, repository, onCompleted);
  dialog.PresentCentered(new MobileVylUiContainerView(), 80, true);
}
/**
 * The replaced SetText only stores the text, so the change has to be reported by hand.
 */
function type(field: MobileVylUiTextField, text: string): void {
  field.SetText(text);
  field.OnChange();
}
/**
 * Leaving the field is what completes the address and asks the server.
 */
const leaveServer = (text: string) => {
  type(dialog.m_server, text);
  dialog.m_server.OnBlur();
};
const isDone = () => dialog.m_doneButton.IsEnabled();
/**
 * Needs a dialog that has just been opened for a new connection: the list request must be number
 * 0. Picking option 1 fills in the name "Archive", so only the user name and the password are
 * typed.
 */
async function fillIn(): Promise<void> {
  leaveServer("srv");
  await requests[0].succeed(offered);
  dialog.m_picker.SelectOption(1);
  type(dialog.m_username, "John Smith");
  // The blanks are there on purpose: they must arrive with the password.
  type(dialog.m_password, " secret ");
}

/** A field's text is its host's. */
const shownTexts = new WeakMap<object, string>();
// Has to be a `function`, because `this` is the field under which the text is kept.
vi.spyOn(MobileVylUiTextField.prototype, "SetText").mockImplementation(function (this: object, text) {
  shownTexts.set(this, text ?? "");
});
for (const name of ["GetText", "GetUserInputText"] as const) {
  vi.spyOn(MobileVylUiTextField.prototype, name).mockImplementation(function (this: object) {
    return shownTexts.get(this) ?? "";
  });
}

beforeEach(() => {
  requests = [];
  loading = new LoadingCount();
  errors = [];
  onCompleted.mockClear();
  // Failures and alerts share one list, so a test sees their order and also that nothing was
  // shown.
  vi.spyOn(Messenger.global, "DefaultErrorHandler").mockImplementation((error) => {
    errors.push(error?.Message ?? "");
  });
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options) => {
    errors.push(JSON.parse(options as string).title);
  });
});

test.each([
  ["srv", "https://srv/ws"],
  ["http://srv", "https://srv/ws"],
  ["srv\\ws", "https://srv/ws"],
  ["srv/path/sub", "https://srv/path/sub"],
  ["https://srv/", "https://srv/"],
])("completes the address %s", (typed, url) => {
  expect(RepositoryConnectionDialog.FormatServerUrl(typed)).toBe(url);
});

test.each([
  ["https://SRV:443/ws/plant/2", true],
  ["http://srv/ws/2", false],
  ["https://srv.evil.example/ws", false],
  ["https://srv@evil.example/ws", false],
  ["https://srv\\@evil.example/ws", false],
])("a repository's own address %s counts at the server that shows: %s", async (ServerUrl, isKept) => {
  open();
  leaveServer("srv");
  await requests[0].succeed([{ ...offered[0], ServerUrl }]);
  dialog.m_picker.SelectOption(0);
  // Called directly, because without a user name and a password the Done button would be off.
  dialog.OnDoneCreate();
  expect(requests[1].values[1].ServerUrl).toBe(isKept ? ServerUrl : "https://srv/ws");
});

test("connects the picked repository under the name that was typed, at the server that shows", async () => {
  open();
  await fillIn();
  expect([dialog.m_name.GetText(), dialog.m_username.GetText(), isDone()]).toEqual([
    "Archive",
    "John Smith",
    true,
  ]);
  type(dialog.m_name, "Mine");
  dialog.OnDoneCreate();
  // The save is under way, so Done is off until it has failed.
  expect(isDone()).toBe(false);
  await requests[1].fail();
  expect([errors, isDone(), dialog.m_password.GetText()]).toEqual([["create"], true, " secret "]);
  dialog.OnDoneCreate();
  expect(requests[2].values.slice(0, 2)).toEqual([
    "P1",
    {
      ...offered[1],
      ServerUrl: "https://srv/ws",
      Label: "Mine",
      Username: "John Smith",
      Password: " secret ",
    },
  ]);
  // The password went out in a copy; the listed records stay without it.
  expect(JSON.stringify(dialog.m_remoteRepositories)).not.toContain("secret");
  await requests[2].succeed();
  expect([onCompleted.mock.calls.length, dialog.__destroyed, loading.isLoading]).toEqual([1, true, false]);
});

test("a save that is never answered can be done again, and closes the dialog once", async () => {
  open();
  await fillIn();
  dialog.OnDoneCreate();
  await settled();
  expect(isDone()).toBe(false);
  // Runs the delayed calls, and with them the end of the patience, without waiting for it.
  host.runDelayed();
  await settled();
  expect([isDone(), loading.isLoading]).toEqual([true, false]);
  dialog.OnDoneCreate();
  // The second save is answered before the first, whose answer must then not complete the dialog
  // again.
  await requests[2].succeed();
  await requests[1].succeed();
  expect([onCompleted.mock.calls.length, dialog.__destroyed]).toEqual([1, true]);
});

test("the password can't go to another server than the one that shows", async () => {
  open();
  await fillIn();
  type(dialog.m_server, "srv");
  expect(isDone()).toBe(false);
  dialog.m_server.OnBlur();
  expect([isDone(), requests.length]).toEqual([true, 1]);

  leaveServer("one");
  leaveServer("two");
  // The same server is still being asked, so this adds no request.
  leaveServer("two");
  expect(requests.slice(1).map(({ values }) => values[0])).toEqual(["https://one/ws", "https://two/ws"]);
  expect(isDone()).toBe(false);
  await requests[2].succeed(offered);
  expect([dialog.m_serverUrl, isDone(), loading.isLoading]).toEqual(["https://two/ws", false, true]);
  // The answer for "one" comes after the field has moved on to "two": its failure is not shown and
  // the list of two stays. Only its card was still open.
  await requests[1].fail();
  expect([dialog.m_remoteRepositories.length, errors, loading.isLoading]).toEqual([2, [], false]);
  dialog.m_picker.SelectOption(0);
  expect(isDone()).toBe(true);

  leaveServer("empty");
  await requests[3].succeed([]);
  expect([isDone(), errors, dialog.m_picker.m_optionCount]).toEqual([false, ["No Repositories"], 0]);
  leaveServer("broken");
  await requests[4].fail();
  // The message takes the focus from the field.
  dialog.m_server.OnBlur();
  expect([errors.at(-1), requests.length]).toEqual(["list", 5]);
  // The return key asks the same server again, which losing the focus did not.
  dialog.m_server.OnReturnKeyPress();
  expect(requests.length).toBe(6);
});

test("of a connection the name, the description and the password change", async () => {
  const repository = { ...offered[0], Id: "R2", ServerUrl: "https://srv/ws", Username: "kim" };
  open(repository);
  expect([dialog.m_server.GetText(), dialog.m_name.GetText(), isDone()]).toEqual([
    "https://srv/ws",
    "Plant",
    false,
  ]);
  // A connection opens without its password, so Done is off until one is typed.
  type(dialog.m_password, "new");
  type(dialog.m_description, "");
  dialog.m_description.OnReturnKeyPress();
  expect(requests.map(({ name, values }) => [name, values[0]])).toEqual([
    ["update", { ...repository, Description: "", Password: "new" }],
  ]);
  // The save has been sent already; its answer after the cancelling no longer calls `onCompleted`.
  dialog.OnCancel();
  await requests[0].succeed();
  expect([onCompleted.mock.calls.length, loading.isLoading]).toEqual([0, false]);
});
