/**
 * What the device keeps of the user goes when another one signs in, so that nobody else sees it. A session that has run out only hides
 * it, until he signs in again. Who signs out finds his work again as well, which may not have been sent; the rest goes at once.
 */
import { areUserRecordsHidden, hideUserRecords, records, showUserRecords } from "../../bridge/records.ts";
import { forms } from "../../forms/index.ts";
import { inspectionKey } from "../../inspections/Inspections.ts";
import { inspections } from "../../inspections/index.ts";
import { markup } from "../../markup/index.ts";
import { userMedia } from "../../native/media/userMedia.ts";
import { forgetDownloads } from "../files/files.ts";
import { logInsOf } from "../files/repositoryLogIns.ts";
import { noteLetGo } from "../letGo.ts";
import type { Service, ServiceContext } from "../service.ts";

/** What is in memory of them. */
function letGo(context: ServiceContext): void {
  noteLetGo();
  markup.close();
  forms.end();
  inspections.forget();
  userMedia.forget();
  logInsOf(context).credentials = null;
}

/** From what is there now. */
function bringBack(): void {
  markup.reload();
  userMedia.restore().catch(() => {});
}

/** Another user signs in. */
export function deleteUserData(context: ServiceContext): void {
  context.store.clear("user.");
  letGo(context);
  Promise.all([showUserRecords(), records.clear("user.")]).catch(() =>
    console.warn("The user's records can't be deleted"),
  );
  bringBack();
  forgetDownloads(context);
}

/** Once he has left his last screen, which saves what he was at. */
export function hideUserData(context: ServiceContext): void {
  if (areUserRecordsHidden()) return;
  letGo(context);
  hideUserRecords();
  bringBack();
}

/** The user whose session had run out is back. */
export function showUserData(context: ServiceContext): void {
  if (!areUserRecordsHidden()) return;
  letGo(context);
  // Only an inspector saves inspections. One that has come meanwhile is what he was at when his session ended.
  showUserRecords((key) => key.startsWith(inspectionKey)).catch(() =>
    console.warn("What was entered meanwhile can't be kept"),
  );
  bringBack();
}

export const userDataService: Service = {
  "Orvendel.Message.DeleteUserData": (_, context) => {
    context.store.clear("user.");
    hideUserData(context);
    forgetDownloads(context);
  },
};
