/**
 * The models that the host knows, by their source paths: which there are, which it has extracted, which of them it opens. A model
 * that isn't extracted can't be opened.
 */
import type { ModelRecord } from "../../../src/MobileUtils/records.ts";
import { hostText } from "../../bridge/strings.ts";
import { modelOfFile } from "../../model/models.ts";
import { session } from "../../model/session.ts";
import { announceThumbnails, pictureOf } from "../../model/thumbnails.ts";
import { abbreviatedModel, damagedModel, deviceModels } from "../../sample/services/models.ts";
import { loadRedlines } from "../markup/redlineRecords.ts";
import { type Handler, memory, type ServiceContext, ServiceError } from "../service.ts";
import { fetchedModel } from "./files.ts";

const deletedKey = "user.models.deleted";
const extractedKey = "user.models.extracted";

const memoryOf = memory(() => ({ extracting: new Set<string>(), openedFile: "" }));

/** The file of the model that was opened last. */
export const openedFile = (context: ServiceContext): string => memoryOf(context).openedFile;

const deleted = ({ store }: ServiceContext): string[] => store.get(deletedKey) ?? [];
const extracted = ({ store }: ServiceContext): string[] => store.get(extractedKey) ?? [];

const folderOf = (path: string) => path.replace(/[\\/][^\\/]*$/, "");

/** Where the pictures of a model's views lie. */
export const infoFolderOf = (modelId: string): string => `/device/ProjectInfo/${modelId}`;

/** What the cache knows by now of a model that somebody remembers. */
function presentRecord(remembered: ModelRecord, context: ServiceContext): ModelRecord {
  const { srcPath = "" } = remembered;
  const record = deviceModels.find((model) => model.srcPath === srcPath) ?? remembered;
  const isExtracted = extracted(context).includes(srcPath);
  const thumbnailPath = pictureOf(srcPath);
  return { ...record, ...(isExtracted && { cachePath: srcPath }), ...(thumbnailPath && { thumbnailPath }) };
}

function find(srcPath: string, context: ServiceContext): ModelRecord {
  const model = deviceModels.find((known) => known.srcPath === srcPath) ?? fetchedModel(srcPath, context);
  if (!model || deleted(context).includes(srcPath))
    throw new ServiceError({ Message: hostText("noSuchModel"), NotFound: true });
  return presentRecord(model, context);
}

/** As a list has them: it says less of some, and the layer asks for the rest when it shows them. Their pictures follow. */
export function listModels(models: readonly ModelRecord[], context: ServiceContext): ModelRecord[] {
  const present = models
    .filter(({ srcPath = "" }) => !deleted(context).includes(srcPath))
    .map((model) => presentRecord(model, context));
  announceThumbnails(present, (projectThumbnailInfo) =>
    context.signal("VornixCache.Message.ProjectThumbnailExportSucceded", { projectThumbnailInfo }),
  );
  return present.map((model) => {
    if (model.srcPath !== abbreviatedModel) return model;
    const { creationDate, expirationDate, fileSize, ...rest } = model;
    return { ...rest, abbreviated: true };
  });
}

async function extract(srcPath: string, context: ServiceContext): Promise<void> {
  const { extracting } = memoryOf(context);
  if (extracting.has(srcPath)) return;
  extracting.add(srcPath);
  const steps = 8;
  for (let step = 1; step <= steps; step++) {
    await context.delay(150);
    if (srcPath === damagedModel && step > steps / 2) break;
    context.signal("VornixCache.Message.ExtractProgress", { srcPath, progress: step / steps });
  }
  extracting.delete(srcPath);
  if (srcPath === damagedModel) {
    context.signal("VornixCache.Message.ExtractFailed", { cacheFileInfo: { srcPath } });
    return;
  }
  context.store.set(extractedKey, [...new Set([...extracted(context), srcPath])]);
  context.signal("VornixCache.Message.FileExtracted", { cacheFileInfo: { srcPath, cachePath: srcPath } });
}

/** Opens the model that is in the file. */
export async function openFile(file: string, context: ServiceContext) {
  const modelId = modelOfFile(file);
  await session.open(modelId);
  memoryOf(context).openedFile = file;
  loadRedlines(file);
  return { fileInfo: { projectInfoDir: infoFolderOf(modelId) } };
}

/** What a model isn't opened for. */
const refusal = (responseInfo: object) => new ServiceError({ responseInfo });

export const modelQueries: Record<string, Handler> = {
  "VornixCache.Query.GetProjects": ({ includeSamples, srcDir }, context) => ({
    models: listModels(
      deviceModels
        .filter(({ sample }) => includeSamples || !sample)
        .filter(({ srcPath = "" }) => !srcDir || folderOf(srcPath) === srcDir.replace(/[\\/]$/, "")),
      context,
    ),
  }),
  "VornixCache.Query.GetModelInfo": ({ srcPath }, context) => ({ modelInfo: find(srcPath, context) }),
  "VornixCache.Query.DeleteProject"({ srcPath }, context) {
    find(srcPath, context);
    context.store.set(deletedKey, [...deleted(context), srcPath]);
  },
  /** Answered when it has begun. */
  "VornixCache.Query.ExtractProjectInBackground"({ srcPath }, context) {
    extract(srcPath, context);
  },
  "VornixCache.Query.OpenProject"({ srcPath, fileName }, context) {
    const modelInfo = presentRecord({ srcPath }, context);
    if (modelInfo.expirationDate && modelInfo.expirationDate < Date.now()) {
      throw refusal({ expired: true, modelInfo });
    }
    return openFile(srcPath ?? fileName, context);
  },
};
