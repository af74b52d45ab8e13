/**
 * Uploads of markup into a repository. The outcome comes as signals: first that the import went through, then that the server has
 * the file; or else the issue that stands in the way, which can be seen by making one of the first two fail.
 */
import type { FileToImport, ImportIssue } from "../../../src/MobileUtils/records.ts";
import type { MessageName } from "../../../src/MobileUtils/vocabulary.ts";
import { isOffline } from "../../bridge/network.ts";
import { hostText } from "../../bridge/strings.ts";
import { exportFolder, lastExport } from "../markup/markupExport.ts";
import { work } from "../progress.ts";
import { type Service, type ServiceContext, ServiceError, type UtilityService } from "../service.ts";
import { addUpload, childrenOf, findItem } from "./repositoryItems.ts";

/** Progress is reported under it: the file has no id of its own until it is there. */
const uploadId = "R0.-1.-1";

type Upload = Pick<ImportIssue, "FileId" | "FileName" | "FilePath" | "ParentId">;

/** Names come from the layer: none may lead to another folder, or mean something to a server. */
function checkName(name: unknown): void {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is refused.
  if (typeof name === "string" && name.trim() && !/[<>!@#$%^&*,/\\\u0000-\u001f\u007f]/.test(name)) return;
  throw new ServiceError({ Message: hostText("badFileName"), Description: String(name) });
}

/** Tells that a step went through. When it fails, gives the issue instead. */
function pass(step: MessageName, upload: Upload, context: ServiceContext): ImportIssue | null {
  if (isOffline() || context.fail?.has(step)) {
    const Error = hostText(isOffline() ? "noNetwork" : "fileRefused");
    return { ...upload, IssueType: "Error", Error, PossibleActions: [] };
  }
  context.signal(step);
  return null;
}

function exists({ ParentId, FileName }: Upload, context: ServiceContext): boolean {
  return childrenOf(findItem(ParentId, context), context).some(({ name }) => name === FileName);
}

async function synchronise(upload: Upload, context: ServiceContext): Promise<ImportIssue | null> {
  await work(uploadId, "Sync", context);
  const issue = pass("MU.FileImportHandler.NoSyncIssues", upload, context);
  if (!issue && !exists(upload, context)) addUpload(upload.ParentId, upload.FileName, context);
  return issue;
}

async function importFile(
  upload: Upload,
  isNewVersion: boolean,
  context: ServiceContext,
): Promise<ImportIssue | null> {
  checkName(upload.FileName);
  if (!isNewVersion && exists(upload, context)) {
    return { ...upload, IssueType: "Duplicate", Error: "", PossibleActions: ["Rename", "AddVersion"] };
  }
  return pass("MU.FileImportHandler.NoImportIssues", upload, context) ?? synchronise(upload, context);
}

/** Takes one file after the other, then tells of all issues together. */
async function forEach<T>(
  files: T[],
  upload: (file: T) => Promise<ImportIssue | null>,
  { delay, signal }: ServiceContext,
): Promise<void> {
  const issues: ImportIssue[] = [];
  for (const file of files) {
    const issue = await upload(file);
    if (issue) issues.push(issue);
  }
  if (issues.length === 0) return;
  // Once the reply is on its way: the signal bears the name of a request, and would pass for its reply.
  delay(0).then(() => signal("MU.FileImportHandler.ResolveIssues", { Data: issues }));
}

/** What the layer has written into the issue stays here. */
const uploadOfIssue = ({ FileId, FileName, FilePath, ParentId }: Upload): Upload => ({
  FileId,
  FileName,
  FilePath,
  ParentId,
});

/** What lies on the server already is named by its id. */
function uploadOfId(id: string, context: ServiceContext): Upload {
  const ParentId = id.slice(0, id.lastIndexOf("."));
  return { FileId: id, FileName: findItem(id, context).name, FilePath: "", ParentId };
}

export const uploadService: UtilityService = {
  "MU.FileImportHandler.ImportAndSyncOnlyFiles": ({ ItemId, FilesToImport }, context) =>
    forEach<FileToImport>(
      FilesToImport,
      ({ Path, Name, AddNewVersion = false }) => {
        const FileName = Name || Path.replace(/^.*[\\/]/, "");
        const upload = { FileId: null, FileName, FilePath: Path, ParentId: ItemId };
        return importFile(upload, AddNewVersion, context);
      },
      context,
    ),
  "MU.FileImportHandler.ResolveIssues": ({ FileImportIssues }, context) =>
    forEach<ImportIssue>(
      FileImportIssues.filter(({ Action }: ImportIssue) => Action !== "Delete"),
      (issue) => importFile(uploadOfIssue(issue), issue.Action === "AddVersion", context),
      context,
    ),
  /** Takes whole issues as well as ids. */
  "MU.FileImportHandler.SyncFiles": ({ FileIdsToSync }, context) =>
    forEach<string | Upload>(
      FileIdsToSync,
      (file) =>
        synchronise(typeof file === "string" ? uploadOfId(file, context) : uploadOfIssue(file), context),
      context,
    ),
};

/** For people. */
const sizeOf = ({ size }: File) =>
  size < 1024 ** 2 ? `${(size / 1024).toFixed(1)} KB` : `${(size / 1024 ** 2).toFixed(1)} MB`;

export const markupUploadService: Service = {
  /** The open model's markup was saved before: from now on it has that name. */
  "Orvendel.Message.RenameMarkupAndUpload": ({ fileName }, { signal }) => {
    checkName(fileName);
    const file = lastExport();
    const Path = `${exportFolder}/${fileName}.markupdb`;
    signal("Orvendel.Message.UploadToKtp", { Path, CopyFile: true, fileSize: sizeOf(file) });
  },
};
