/** What the device keeps of the user goes when he signs out, or another one signs in, so that nobody else sees it. */
import { records } from "../bridge/records.ts";
import { forms } from "../forms/index.ts";
import { inspections } from "../inspections/index.ts";
import { markup } from "../markup/index.ts";
import { userMedia } from "../native/media/userMedia.ts";
import { forgetDownloads } from "./files.ts";
import { logInsOf } from "./repositoryLogIns.ts";
import type { Service, ServiceContext } from "./service.ts";

export function deleteUserData(context: ServiceContext): void {
  context.store.clear("user.");
  markup.unload();
  forms.end();
  inspections.forget();
  userMedia.forget();
  records.clear("user.").catch(() => console.warn("The user's records can't be deleted"));
  forgetDownloads(context);
  logInsOf(context).credentials = null;
}

export const userDataService: Service = {
  "Orvendel.Message.DeleteUserData": (_, context) => deleteUserData(context),
};
