/** Uploads of local files into a repository. The outcome comes as signals. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";
import type { FileToImport, ImportIssue } from "./records.ts";

/**
 * Importing and resolving come in two variants each. The import variants have separate request
 * names, while the resolving ones share a name and differ in a flag.
 */
export class FileImportHandler extends BaseHandler {
  ImportFiles(parentId: string, newFiles: FileToImport[], ...callbacks: Callbacks) {
    // The request name is singular although a whole array is sent. It is a key agreed with the
    // host and must not be adapted to the method's name.
    return this._Request(
      "MU.FileImportHandler.ImportFile",
      { ItemId: parentId, FilesToImport: newFiles },
      ...callbacks,
    );
  }
  /** Then synchronises all files. */
  ResolveIssues(resolvedIssues: ImportIssue[], ...callbacks: Callbacks) {
    return this._Request(
      "MU.FileImportHandler.ResolveIssues",
      { FileImportIssues: resolvedIssues, SyncAllFiles: true },
      ...callbacks,
    );
  }
  /** Synchronises no other files. */
  ImportAndSyncOnlyFiles(parentId: string, newFiles: FileToImport[], ...callbacks: Callbacks) {
    return this._Request(
      "MU.FileImportHandler.ImportAndSyncOnlyFiles",
      { ItemId: parentId, FilesToImport: newFiles },
      ...callbacks,
    );
  }
  /** Then synchronises only the files of the issues. */
  ResolveAndSyncOnlyIssues(resolvedIssues: ImportIssue[], ...callbacks: Callbacks) {
    // The same request as in `ResolveIssues`. Only the explicit `false` tells the two apart.
    return this._Request(
      "MU.FileImportHandler.ResolveIssues",
      { FileImportIssues: resolvedIssues, SyncAllFiles: false },
      ...callbacks,
    );
  }
  /**
   * Sends no parent: the ids alone say what is meant.
   */
  SyncFiles(fileIdsToSync: unknown[], ...callbacks: Callbacks) {
    return this._Request("MU.FileImportHandler.SyncFiles", { FileIdsToSync: fileIdsToSync }, ...callbacks);
  }
}
