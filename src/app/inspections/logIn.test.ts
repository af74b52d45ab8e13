/*
 * Walks through logging in and out against a simulated host, with answers that are late, refused
 * or missing. The flow sends its next request only once the one before is settled, so the tests
 * answer in that order. Results are read from the views on the screen, the actions that a fake
 * pane notes, the error mock and the names of the requests. All of these are shared between tests,
 * so the hook before each test resets them.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { drawer, frontstage, resetPanes } from "../../../test/support/paneHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext } from "../../framework/ui.ts";
import { LoadingView } from "../../OstrelUi/dialogs/LoadingView.ts";
import { dismissOverlays } from "../../OstrelUi/dialogs/overlays.ts";
import { endSession } from "../../OstrelUi/services/session.ts";
import { panes } from "../controls/panes.ts";
import { KtpLoginDialog } from "../KtpLoginDialog.ts";
import * as errors from "./errors.ts";
import { leaveLogIn, OnLoggedIn, OnLoggedOut, ShowLoginDialog } from "./logIn.ts";
import { SendMessage } from "./requests.ts";

const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
const findDialog = () => screen?.GetViews().find((view) => view instanceof KtpLoginDialog);
/** What was asked of the inspection service since the last time. */
const asked = () =>
  takeRequests()
    .map(({ name }) => name)
    .filter((name) => name.startsWith("ZOV."))
    .map((name) => name.slice("ZOV.Message.".length));
const answer = (operation: string, data: unknown = {}) => signal(`ZOV.Message.${operation}`, data);

/** Read at once. */
const showError = vi.spyOn(errors, "ShowError").mockImplementation((_, callback) => void callback?.());
/**
 * Which set of rows the pane was told to show, in order. Tests empty it between steps so that old
 * entries don't count again.
 */
const actions: string[] = [];
beforeEach(async () => {
  resetPanes();
  // What the reset sets off has to end before the notes are cleared, or it would count in the next
  // test.
  await settled();
  actions.length = 0;
  showError.mockClear();
  // The log-in calls just these two methods on the inspections' pane, so a plain container with
  // both is enough.
  const pane = Object.assign(new MobileVylUiContainerView(), {
    ShowDefaultActions: () => actions.push("default"),
    ShowLoginActions: () => actions.push("log in"),
  });
  panes.inspections.replace(() => pane as never);
  asked();
});
afterEach(() => dismissOverlays());

test("each answer completes the oldest request of its type", async () => {
  const heard: unknown[] = [];
  for (const name of ["first", "second"]) {
    SendMessage("ZOV.Message.GetStreets", {}, (message) => heard.push([name, message.GetData()]));
  }
  await answer("GetStreets", 1);
  await answer("GetStreets", 2);
  // Nobody waits for a third answer any more, so it must reach neither listener.
  await answer("GetStreets", 3);
  expect(heard).toEqual([
    ["first", 1],
    ["second", 2],
  ]);
});

test("who has gone to another screen meanwhile isn't asked to log in there", async () => {
  ShowLoginDialog();
  // `ShowLoginDialog` has noted the screen by now. The id differs when the answer comes, so no
  // dialog is made.
  frontstage.id = "settings";
  await answer("GetProjectDetails");
  expect(findDialog()).toBeUndefined();
});

test("two presses open one dialog, also where the first is there already; a late refusal is nobody's after the session", async () => {
  const findDialogs = () => screen?.GetViews().filter((view) => view instanceof KtpLoginDialog).length;
  // Both presses send a request, but the second takes the place of the first, whose answer is then
  // ignored.
  for (let press = 0; press < 2; press++) ShowLoginDialog();
  await answer("GetProjectDetails");
  await answer("GetProjectDetails");
  expect(findDialogs()).toBe(1);
  ShowLoginDialog();
  await answer("GetProjectDetails");
  expect(findDialogs()).toBe(1);
  (findDialog() as KtpLoginDialog).m_resultCallback?.(true, "kim", "wrong");
  // Ending the session forgets the log-in question, so the refusal below neither shows an error
  // nor opens another dialog.
  endSession();
  await answer("Login", { error: { type: "Log-in", description: "Refused", WSErrorId: 1 } });
  expect([findDialogs(), showError.mock.calls]).toEqual([0, []]);
});

test("whoever logs in sees what he can do; a refused log-in asks again", async () => {
  ShowLoginDialog();
  await answer("GetProjectDetails", { url: "https://works.example.com" });
  const dialog = findDialog() as KtpLoginDialog;
  dialog.m_resultCallback?.(true, "kim", "wrong");
  expect(asked()).toEqual(["GetProjectDetails", "Login"]);
  // `WSErrorId` 1 marks a refusal. The mock calls back at once, as if the error had been read, and
  // that asks for the project's details again with the name kept.
  await answer("Login", { error: { type: "Log-in", description: "Refused", WSErrorId: 1 } });
  dismissOverlays();
  await answer("GetProjectDetails");
  const second = findDialog() as KtpLoginDialog;
  second.m_resultCallback?.(true, "kim", "right");
  // The order is fixed: each of these requests is sent only by the answer to the one before.
  for (const operation of ["Login", "InitializeCache", "ResetGraphics"])
    await answer(operation, { error: "" });
  expect(asked()).toEqual([
    "GetProjectDetails",
    "Login",
    "InitializeCache",
    "ResetGraphics",
    "RefreshViewFilters",
  ]);
  expect([actions, showError.mock.calls.length]).toEqual([["default"], 1]);
});

test("who is let in after he has read that nobody answers is in", async () => {
  ShowLoginDialog();
  await answer("GetProjectDetails");
  (findDialog() as KtpLoginDialog).m_resultCallback?.(true, "kim", "right");
  await settled();
  // The wait for the log-in runs out and an error shows. That error is no refusal, so no new
  // dialog replaces the question, and the late answer below still leads on to the rows.
  host.runDelayed();
  await settled();
  expect(showError.mock.calls.length).toBe(1);
  for (const operation of ["Login", "InitializeCache", "ResetGraphics"]) await answer(operation);
  expect([actions, showError.mock.calls.length]).toEqual([["default"], 1]);
});

test("a log-in that has run out ends without a word, and the way in opens", async () => {
  OnLoggedIn();
  await answer("InitializeCache", { error: { type: "", description: "", WSErrorId: 1 } });
  // A failed log-out ends like a successful one: the pane offers the log-in row and the dialog is
  // prepared again.
  await answer("Logout", { error: "whatever" });
  expect(asked()).toEqual(["InitializeCache", "Logout", "GetProjectDetails", "RefreshViewFilters"]);
  expect([actions, showError.mock.calls.length, drawer.isOpen]).toEqual([["log in"], 0, false]);
});

test("the first log-in on a device may fetch for minutes: people can go on meanwhile, and its end counts", async () => {
  const isCovered = () => screen?.GetViews().some((view) => view instanceof LoadingView);
  const fetchLong = async () => {
    OnLoggedIn();
    await settled();
    expect(isCovered()).toBe(true);
    host.runDelayed();
    await settled();
    expect([isCovered(), showError.mock.calls]).toEqual([false, []]);
    expect(actions.splice(0)).toEqual(["default"]);
  };
  await fetchLong();
  // The late answers carry on where the wait gave up, so the default rows are shown a second time
  // at the end.
  for (const operation of ["InitializeCache", "ResetGraphics"]) await answer(operation);
  expect(actions.splice(0)).toEqual(["default"]);
  // Each way of leaving must drop the fetch that is still waiting: its answer then no longer leads
  // to `ResetGraphics`.
  for (const leave of [ShowLoginDialog, OnLoggedOut, endSession]) {
    await fetchLong();
    leave();
    // Drops what leaving itself has asked for, such as the project's details for a new dialog.
    asked();
    await answer("InitializeCache");
    expect(asked()).toEqual([]);
    leaveLogIn();
    actions.length = 0;
  }
});
