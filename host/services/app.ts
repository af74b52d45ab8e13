/** What the app's shell asks of its host, whichever page is open. */
import type { Handler, Service } from "./service.ts";

/** Heard, but there is nothing to do about it here. */
const nothing: Handler = () => {};
const heard = [
  "Orvendel.Message.ScriptUiStarted",
  "Orvendel.Message.OskanSignedIn",
  "Orvendel.Message.VELK.ChangesetDemo",
  "Orvendel.Method.SetZendryProjectId",
  // Before anybody has searched.
  "Orvendel.Message.CancelSearch",
  "Ostrel.Message.OnProjectSelected",
  "Ostrel.Message.DeleteProjectSucceeded",
];

export const appService: Service = {
  ...Object.fromEntries(heard.map((type) => [type, nothing])),
};
