/** Redlines that carry the folder they belong to: they go there by themselves, one after the other. */

import { isOffline } from "../../bridge/network.ts";
import { hostText } from "../../bridge/strings.ts";
import type { Redline } from "../../markup/description.ts";
import { markup } from "../../markup/index.ts";
import { guarded, server } from "../../sample/services/changeSets.ts";
import { memory, type Service, type ServiceContext, ServiceError } from "../service.ts";
import { addUpload, childrenOf, findItem } from "./repositoryItems.ts";
import { logInsOf } from "./repositoryLogIns.ts";

/**
 * The loop in `uploadOne` runs from 0 up to and including this number, so a redline gets six
 * reports, at 0, 20, 40, 60, 80 and 100, each followed by a wait of `stepTime`.
 */
const steps = 5;
const stepTime = 150;

/**
 * The cancel request sets this flag and the running upload reads it; nothing else passes between
 * the two.
 */
const memoryOf = memory(() => ({ isCancelled: false }));

/** Null for one that goes nowhere by itself. */
function folderOf({ extraData }: Redline): string | null {
  // `hidden` may be a single entry or a list of them. The first entry with a folder that isn't
  // empty decides, so `[{}, { AutoUploadFolder: "A" }]` gives "A".
  const hidden: any = extraData?.hidden;
  const folders = (Array.isArray(hidden) ? hidden : [hidden]).map((part) => part?.AutoUploadFolder);
  return folders.find(Boolean) ?? null;
}

/** The server wants a name and a password. */
function refusal(context: ServiceContext): object | null {
  // Null means that the upload may go on. Otherwise the result is spread over the answer in
  // `upload`, where its `loginFailed` replaces the default. The name is handed back, the password
  // isn't.
  const { credentials } = logInsOf(context);
  const { username, password } = guarded.user;
  if (credentials?.username === username && credentials.password === password) return null;
  return {
    loginFailed: true,
    properties: {
      ChangeSetsFullyQualifiedServerName: server,
      ChangeSetsRepository: guarded.repository,
    },
    credentials: { username: credentials?.username ?? "" },
  };
}

/**
 * A cancelled upload returns without an error, just as a finished one does, so the caller has to
 * look at the flag before it counts the redline as uploaded.
 */
async function uploadOne(redline: Redline, tell: (progress: number) => void, context: ServiceContext) {
  for (let step = 0; step <= steps; step++) {
    tell((step / steps) * 100);
    await context.delay(stepTime);
    // Read after each wait, the one after 100 included: until then a cancellation still keeps the
    // item from being added.
    if (memoryOf(context).isCancelled) return;
  }
  // Asked only after the last step, so a network lost on the way fails the upload too.
  if (isOffline()) throw new ServiceError({ Message: hostText("noNetwork") });
  const folderId = folderOf(redline);
  if (!folderId || context.fail?.has("MU.FileImportHandler.NoSyncIssues"))
    throw new ServiceError({ Message: hostText("fileRefused"), Description: redline.title });
  const name = `${redline.title}.markupdb`;
  // A newer version takes the place of the one before.
  const isThere = childrenOf(findItem(folderId, context), context).some((item) => item.name === name);
  if (!isThere) addUpload(folderId, name, context);
}

async function upload(ids: readonly string[], context: ServiceContext): Promise<void> {
  const memory = memoryOf(context);
  // Reset before the first wait: a cancellation left from an earlier run would stop this one,
  // while one that comes during the log-in check still counts.
  memory.isCancelled = false;
  const successfulIds: string[] = [];
  // The fields of `outcome` win over the defaults. `successfulIds` is the array that the loop
  // fills, so an answer about a failure also names the redlines that got through before it.
  const answer = (outcome: object) =>
    context.signal("Orvendel.Message.AutoUploadRedlinesResponse", {
      successfulIds,
      isError: false,
      wasCanceled: false,
      loginFailed: false,
      ...outcome,
    });
  // First of all, since the progress is shown where this has made room for it.
  context.signal("Orvendel.Message.ShowAutoUploadProgress");
  await context.delay(stepTime);
  const refused = refusal(context);
  if (refused) return answer({ isError: true, ...refused });
  // The first failure or cancellation answers and ends the run; the redlines after it aren't
  // tried.
  for (const [fileIndex, id] of ids.entries()) {
    const redline = markup.redline(String(id));
    const tell = (progress: number) =>
      context.signal("Orvendel.Message.AutoUploadRedlinesProgress", {
        progress,
        baseName: redline?.title,
        fileIndex,
        numFiles: ids.length,
      });
    try {
      if (!redline) throw new ServiceError({ Message: hostText("noSuchRedline") });
      await uploadOne(redline, tell, context);
    } catch (error) {
      const { record } =
        error instanceof ServiceError ? error : new ServiceError({ Message: hostText("uploadFailed") });
      return answer({ isError: true, error: record });
    }
    if (memory.isCancelled) return answer({ isError: true, wasCanceled: true });
    successfulIds.push(id);
  }
  answer({});
}

export const autoUploadService: Service = {
  /** Answered when it has begun. */
  "Orvendel.Message.AutoUploadRedlines": ({ ids = [] }, context) => {
    // Not awaited, so the request returns while the upload goes on; the outcome comes with the
    // response signal.
    upload(ids, context);
  },
  "Orvendel.Message.AutoUploadRedlinesCancel": (_, context) => {
    memoryOf(context).isCancelled = true;
  },
};
