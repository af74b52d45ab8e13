/** Getting files from the repositories. */
import type { ModelRecord } from "../../../src/MobileUtils/records.ts";
import { work } from "../progress.ts";
import { memory, type ServiceContext, type UtilityService } from "../service.ts";
import { asFileInfo, findItem } from "./repositoryItems.ts";

interface Download {
  stop: AbortController;
  done: Promise<void>;
}

/** Servers tell it of no file. */
const published = Date.parse("2024-02-05");
const downloadFolder = "/device/Downloads";
const sizeUnits: Record<string, number> = { KB: 1024, MB: 1024 ** 2 };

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
    .then(() => {
      cache.add(itemId);
      context.signal("VornixCache.Message.DocsDirChanged");
    })
    .finally(() => running.delete(itemId));
  running.set(itemId, { stop, done });
  return done;
}

/** What is known of a model that was fetched, by its path. Other files have no such record. */
export function fetchedModel(srcPath: string, context: ServiceContext): ModelRecord | undefined {
  const id = new RegExp(`^${downloadFolder}/([^/]+)/.*\\.vornix$`).exec(srcPath)?.[1];
  if (!id) return undefined;
  const { name, size = "" } = findItem(id, context);
  const [number, unit] = size.split(" ");
  const fileSize = Math.floor(Number(number) * (sizeUnits[unit] ?? 0));
  return {
    name,
    srcPath,
    cachePath: srcPath,
    fileSize,
    creationDate: published,
    expirationDate: 0,
    sample: false,
  };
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
