/** The way into the inspection server and out of it. The host keeps the log-in; people see it by the rows of the inspections' pane. */
import { inTime, patience } from "../../framework/bridge/inTime.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { LoadingCount } from "../../OstrelUi/dialogs/LoadingCount.ts";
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

/** An answer that never comes counts as a failure. */
const askInTime = <Answer = any>(operation: string, data?: unknown): Promise<Answer> =>
  inTime(ask<Answer>(operation, data), patience.work);

/** With a name, only the password is left to enter. */
export function ShowLoginDialog(initialUsername?: string | null): void {
  askInTime<{ url?: string; repository?: string }>("GetProjectDetails").Then(({ url, repository }) => {
    // On another screen nobody expects it. The pane has a row for it.
    if (openFrontstageId() !== "modelViewer") return;
    const dialog = new KtpLoginDialog({
      promptText: sprintf("Log in to ZOV Server %1$s on repository %2$s.", url || "N/A", repository || "N/A"),
      username: initialUsername,
      resultCallback: (isOk, username = "", password = "") => isOk && logIn(username, password),
    });
    dialog.m_username.SetFocus();
    if (initialUsername) dialog.m_username.SetTextSelectionIndices(0, initialUsername.length);
  }, ShowError);
}

function logIn(username: string, password: string): void {
  ShowLoadingSpinner();
  askInTime("Login", { username, password }).Then(
    () => {
      HideLoadingSpinner();
      OnLoggedIn();
    },
    (error) => {
      HideLoadingSpinner();
      ShowError(error, () => isLogInRefused(error) && ShowLoginDialog(username));
    },
  );
}

/** Also when the user is found logged in already. */
export function OnLoggedIn(): void {
  const card = new LoadingCount();
  card.begin();
  const showActions = () => {
    card.clear();
    panes.inspections.find()?.ShowDefaultActions();
    tell("RefreshViewFilters");
  };
  const logOut = () => {
    card.clear();
    OnLoggedOut();
  };
  askInTime("InitializeCache").Then(
    () => askInTime("ResetGraphics").Then(showActions, showActions),
    (error) => {
      if (isLogInRefused(error)) {
        askInTime("Logout").Then(logOut, logOut);
      } else {
        card.clear();
        ShowError(error);
      }
    },
  );
}

export function OnLoggedOut(): void {
  CloseDrawer();
  panes.inspections.find()?.ShowLoginActions();
  ShowLoginDialog();
  tell("RefreshViewFilters");
}
