/** What comes over a screen and goes again: dialogs, alerts, progress and loading cards. */

export { Alert, AskToSave, Confirm } from "./alerts.ts";
export { LoadingView } from "./LoadingView.ts";
export { ProgressView } from "./ProgressView.ts";
