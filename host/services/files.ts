/** Getting files from the repositories. */
import { work } from "./progress.ts";
import { asFileInfo, findItem } from "./repositoryItems.ts";
import type { UtilityService } from "./service.ts";

interface Download {
  itemId: string;
  isCancelled: boolean;
}

const downloadFolder = "/device/Downloads";

const running = new Set<Download>();
/** By item: what has been downloaded is there at once the next time. */
const cache = new Set<string>();

function cancel(isMeant: (download: Download) => boolean): void {
  for (const download of running) download.isCancelled ||= isMeant(download);
}

export const fileService: UtilityService = {
  "MU.FileHandler.GetFileInfo": ({ ItemId }, context) => asFileInfo(findItem(ItemId, context)),

  "MU.FileHandler.RetrieveFile": async ({ ItemId, TargetPath }, context) => {
    const { name } = findItem(ItemId, context);
    if (!cache.has(ItemId)) {
      const download = { itemId: ItemId, isCancelled: false };
      running.add(download);
      await work(ItemId, "Retrieve", context, () => download.isCancelled).finally(() =>
        running.delete(download),
      );
      cache.add(ItemId);
    }
    return `${TargetPath ?? downloadFolder}/${name}`;
  },
  "MU.FileHandler.CancelRetrieveFile": ({ ItemId }) => cancel(({ itemId }) => itemId === ItemId),
  "MU.FileHandler.CancelCurrentRetrieveFile": () => cancel(() => true),
};
