/** The way into the inspection server and out of it. The host keeps the log-in; people see it by the rows of the inspections' pane. */
import { inTime, patience } from "../../framework/bridge/inTime.ts";
import { ListeningCarrier } from "../../framework/bridge/ListeningCarrier.ts";
import { LoadingCount } from "../../OstrelUi/dialogs/LoadingCount.ts";
import { tellOfDelay } from "../../OstrelUi/dialogs/noAnswer.ts";
import { whenSessionEnds } from "../../OstrelUi/services/session.ts";
import { sprintf } from "../../OstrelUi/text/sprintf.ts";
import { findDrawer, openFrontstageId } from "../controls/drawers.ts";
import { panes } from "../controls/panes.ts";
import { KtpLoginDialog } from "../KtpLoginDialog.ts";
import { HideLoadingSpinner, ShowLoadingSpinner } from "../spinners.ts";
import { ShowError } from "./errors.ts";
import { ask, type SingleError, tell } from "./requests.ts";

export const GetDrawer = () => findDrawer("modelViewer");
export function OpenDrawer(): void {
  GetDrawer()?.ShowDrawer().Open();
}
export function CloseDrawer(): void {
  GetDrawer()?.Close();
}

const isLogInRefused = (error: unknown) => (error as SingleError | null)?.WSErrorId === 1;

/** People are on one way in at a time: a newer one takes the place of the older, and none outlasts the session. */
const way = new ListeningCarrier();
const card = new LoadingCount();
let dialog: KtpLoginDialog | null = null;

export function leaveLogIn(): void {
  way._ForgetQuestion("log-in");
  card.clear();
  if (dialog && !dialog.__destroyed) dialog.Dismiss();
  dialog = null;
}
function beginLogIn(): void {
  leaveLogIn();
  whenSessionEnds(leaveLogIn);
}
function fail(error: unknown): void {
  card.clear();
  ShowError(error);
}
/** An answer that never comes counts as a failure. */
function askNext<Answer = any>(
  operation: string,
  onAnswer: (answer: Answer) => unknown,
  onFailure: (error: unknown) => unknown = fail,
): void {
  way._TakeLatest("log-in", inTime(ask<Answer>(operation), patience.work), onAnswer, onFailure);
}

/** With a name, only the password is left to enter. */
export function ShowLoginDialog(initialUsername?: string | null): void {
  beginLogIn();
  card.begin();
  const screen = openFrontstageId();
  askNext<{ url?: string; repository?: string }>("GetProjectDetails", ({ url, repository }) => {
    card.clear();
    // On another screen nobody expects it. The pane has a row for it.
    if (openFrontstageId() !== screen) return;
    dialog = new KtpLoginDialog({
      promptText: sprintf("Log in to ZOV Server %1$s on repository %2$s.", url || "N/A", repository || "N/A"),
      username: initialUsername,
      resultCallback: (isOk, username = "", password = "") => isOk && logIn(username, password),
    });
    dialog.m_username.SetFocus();
    if (initialUsername) dialog.m_username.SetTextSelectionIndices(0, initialUsername.length);
  });
}

function logIn(username: string, password: string): void {
  ShowLoadingSpinner();
  const askAgain = (error: unknown) =>
    ShowError(error, () => isLogInRefused(error) && ShowLoginDialog(username));
  const answer = ask("Login", { username, password });
  // Whoever has been let in late is in.
  way._TakeLatest("log-in", answer, OnLoggedIn, askAgain, { patience: patience.work });
  inTime(answer, patience.work).Then(HideLoadingSpinner, HideLoadingSpinner);
}

/** Also when the user is found logged in already. */
export function OnLoggedIn(): void {
  beginLogIn();
  card.begin();
  const showActions = () => {
    card.clear();
    panes.inspections.find()?.ShowDefaultActions();
    tell("RefreshViewFilters");
  };
  const fetched = () => askNext("ResetGraphics", showActions, showActions);
  const refuse = (error: unknown) => {
    if (isLogInRefused(error)) askNext("Logout", OnLoggedOut, OnLoggedOut);
    else fail(error);
  };
  // The first time, all inspections, works and streets come from the server: that may take minutes.
  const onLate = () => {
    card.clear();
    // People are in. With the row for it they would log in once more, and the host would begin anew.
    panes.inspections.find()?.ShowDefaultActions();
    tellOfDelay();
  };
  way._TakeLatest("log-in", ask("InitializeCache"), fetched, refuse, { patience: patience.work, onLate });
}

export function OnLoggedOut(): void {
  CloseDrawer();
  panes.inspections.find()?.ShowLoginActions();
  ShowLoginDialog();
  tell("RefreshViewFilters");
}
