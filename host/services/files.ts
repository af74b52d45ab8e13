/** Getting files from the repositories. */
import { work } from "./progress.ts";
import { asFileInfo, findItem } from "./repositoryItems.ts";
import { memory, type ServiceContext, type UtilityService } from "./service.ts";

interface Download {
  stop: AbortController;
  done: Promise<void>;
}

const downloadFolder = "/device/Downloads";

const memoryOf = memory(() => ({
  /** By item, the newest last. */
  running: new Map<string, Download>(),
  /** The items that have been downloaded: they are there at once the next time. */
  cache: new Set<string>(),
}));

/** Whoever wants an item that is on its way waits for the same download: each tells of its progress under the item's id. */
async function download(itemId: string, context: ServiceContext): Promise<void> {
  const { running, cache } = memoryOf(context);
  if (cache.has(itemId)) return;
  const earlier = running.get(itemId);
  if (earlier?.stop.signal.aborted) {
    // Its last report would pass for one of the next.
    await earlier.done.catch(() => {});
    return download(itemId, context);
  }
  if (earlier) return earlier.done;

  const stop = new AbortController();
  const done = work(itemId, "Retrieve", context, () => stop.signal.aborted)
    .then(() => void cache.add(itemId))
    .finally(() => running.delete(itemId));
  running.set(itemId, { stop, done });
  return done;
}

/** All of them will have to be fetched again. */
export function forgetDownloads(context: ServiceContext): void {
  const { running, cache } = memoryOf(context);
  for (const { stop } of running.values()) stop.abort();
  cache.clear();
}

export const fileService: UtilityService = {
  "MU.FileHandler.GetFileInfo": ({ ItemId }, context) => asFileInfo(findItem(ItemId, context)),

  /** The path stands for the model everywhere, so that files of one name lie in folders of their own. */
  "MU.FileHandler.RetrieveFile": async ({ ItemId, TargetPath }, context) => {
    const { name } = findItem(ItemId, context);
    await download(ItemId, context);
    return `${TargetPath ?? `${downloadFolder}/${ItemId}`}/${name}`;
  },
  "MU.FileHandler.CancelRetrieveFile": ({ ItemId }, context) =>
    memoryOf(context).running.get(ItemId)?.stop.abort(),
  "MU.FileHandler.CancelCurrentRetrieveFile": (_, context) =>
    [...memoryOf(context).running.values()].findLast(({ stop }) => !stop.signal.aborted)?.stop.abort(),
};
