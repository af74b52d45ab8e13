/** Imports files with a class of the host's. What becomes of a request, only its callbacks hear. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";

/**
 * The methods keep nothing between calls: one request name, one payload and the caller's
 * callbacks, passed on in the order given. What `_Request` gives back is dropped, unlike in
 * `FileImportHandler`, so there is nothing to chain on.
 */
export class CustomFileImportHandler extends BaseHandler {
  /**
   * Files and class information are typed `unknown` and go out as they are. Their shape isn't
   * checked here, so the caller must already have it in the form the host reads.
   */
  ImportFilesWithHostClass(
    parentId: string,
    newFiles: readonly unknown[],
    hostClassInfo: unknown,
    ...callbacks: CallbacksWithCompletion
  ): void {
    this._Request(
      "MU.CustomFileImportHandler.ImportFilesWithHostClass",
      { ItemId: parentId, FilesToImport: newFiles, HostClassInfo: hostClassInfo },
      ...callbacks,
    );
  }
  SyncImportedFile(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request("MU.CustomFileImportHandler.SyncImportedFile", { ItemId: itemId }, ...callbacks);
  }
  /**
   * An item id is needed here too, although no single file is meant.
   */
  SyncAllImportedFiles(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request("MU.CustomFileImportHandler.SyncAllImportedFiles", { ItemId: itemId }, ...callbacks);
  }
  SyncLinkedObjects(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request("MU.CustomFileImportHandler.SyncLinkedObjects", { ItemId: itemId }, ...callbacks);
  }
  DeleteCacheFile(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request("MU.CustomFileImportHandler.DeleteCacheFile", { ItemId: itemId }, ...callbacks);
  }
  /**
   * Takes the `Callbacks` tuple, as the next method does, where the ones above take
   * `CallbacksWithCompletion`.
   */
  GetAttachedFiles(itemId: string, ...callbacks: Callbacks): void {
    this._Request("MU.CustomFileImportHandler.GetAttachedFiles", { ItemId: itemId }, ...callbacks);
  }
  GetAttachmentHostClass(itemId: string, ...callbacks: Callbacks): void {
    this._Request("MU.CustomFileImportHandler.GetAttachmentHostClass", { ItemId: itemId }, ...callbacks);
  }
}
