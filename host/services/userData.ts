/** What the device keeps of the user goes when he signs out, so that the next one doesn't see it. */
import { forgetDownloads } from "./files.ts";
import type { Service } from "./service.ts";

export const userDataService: Service = {
  "Orvendel.Message.DeleteUserData"(_, context) {
    context.store.clear("user.");
    forgetDownloads(context);
  },
};
