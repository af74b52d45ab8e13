/** What the device keeps of the user goes when he signs out, or another one signs in, so that nobody else sees it. */
import { forgetDownloads } from "./files.ts";
import type { Service, ServiceContext } from "./service.ts";

export function deleteUserData(context: ServiceContext): void {
  context.store.clear("user.");
  forgetDownloads(context);
}

export const userDataService: Service = {
  "Orvendel.Message.DeleteUserData": (_, context) => deleteUserData(context),
};
