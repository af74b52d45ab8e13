/**
 * Uploads into a repository. The outcome comes as signals: first that the import went through, then that the server has
 * the file; or else the issue that stands in the way, which can be seen by making one of the first two fail.
 */
import type { FileToImport, ImportIssue } from "../../src/MobileUtils/records.ts";
import { work } from "./progress.ts";
import { addUpload, childrenOf, findItem } from "./repositoryItems.ts";
import type { ServiceContext, UtilityService } from "./service.ts";

/** Progress is reported under it: the file has no id of its own until it is there. */
const uploadId = "R0.-1.-1";

type Upload = Pick<ImportIssue, "FileId" | "FileName" | "FilePath" | "ParentId">;

/** Sent once the reply is on its way: the signal bears the name of a request, and would pass for its reply. */
async function reportIssue(
  upload: Upload,
  issue: Partial<ImportIssue>,
  context: ServiceContext,
): Promise<void> {
  await context.delay(0);
  context.signal("MU.FileImportHandler.ResolveIssues", { Data: [{ ...upload, ...issue }] });
}

/** Tells that a step went through. When it is to fail, reports an issue instead and answers false. */
function passes(step: string, upload: Upload, context: ServiceContext): boolean {
  if (context.fail?.has(step)) {
    const issue = { IssueType: "Error", Error: "The server refused the file.", PossibleActions: [] };
    reportIssue(upload, issue, context);
    return false;
  }
  context.signal(step);
  return true;
}

function exists({ ParentId, FileName }: Upload, context: ServiceContext): boolean {
  return childrenOf(findItem(ParentId, context), context).some(({ name }) => name === FileName);
}

async function synchronise(upload: Upload, context: ServiceContext): Promise<void> {
  await work(uploadId, "Sync", context);
  if (!passes("MU.FileImportHandler.NoSyncIssues", upload, context)) return;
  if (!exists(upload, context)) addUpload(upload.ParentId, upload.FileName, context);
}

async function importFile(upload: Upload, isNewVersion: boolean, context: ServiceContext): Promise<void> {
  if (!isNewVersion && exists(upload, context)) {
    const issue = { IssueType: "Duplicate", Error: "", PossibleActions: ["Rename", "AddVersion"] };
    reportIssue(upload, issue, context);
  } else if (passes("MU.FileImportHandler.NoImportIssues", upload, context)) {
    await synchronise(upload, context);
  }
}

/** What lies on the server already is named by its id. */
function uploadOf(id: string, context: ServiceContext): Upload {
  const ParentId = id.slice(0, id.lastIndexOf("."));
  return { FileId: id, FileName: findItem(id, context).name, FilePath: "", ParentId };
}

export const uploadService: UtilityService = {
  "MU.FileImportHandler.ImportAndSyncOnlyFiles": async ({ ItemId, FilesToImport }, context) => {
    for (const { Path, Name, AddNewVersion = false } of FilesToImport as FileToImport[]) {
      const FileName = Name || Path.replace(/^.*[\\/]/, "");
      await importFile({ FileId: null, FileName, FilePath: Path, ParentId: ItemId }, AddNewVersion, context);
    }
  },
  "MU.FileImportHandler.ResolveIssues": async ({ FileImportIssues }, context) => {
    for (const { Action, ...upload } of FileImportIssues as ImportIssue[]) {
      if (Action !== "Delete") await importFile(upload, Action === "AddVersion", context);
    }
  },
  /** Takes whole issues as well as ids. */
  "MU.FileImportHandler.SyncFiles": async ({ FileIdsToSync }, context) => {
    for (const file of FileIdsToSync as (string | Upload)[]) {
      await synchronise(typeof file === "string" ? uploadOf(file, context) : file, context);
    }
  },
};
