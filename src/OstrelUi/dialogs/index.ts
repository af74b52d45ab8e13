/** What comes over a screen and goes again: dialogs, alerts, progress and loading cards. */
export { LoadingView } from "./LoadingView.ts";
export { Alert, Confirm } from "./messages.ts";
export { ProgressView } from "./ProgressView.ts";
