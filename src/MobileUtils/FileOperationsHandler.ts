/** What people do with the documents of a repository: folders, versions, check-out and check-in, copies. */
import {
  BaseHandler,
  type Callbacks,
  type CallbacksWithCompletion,
  type OnCompleted,
  type OnError,
  type OnSuccess,
} from "./BaseHandler.ts";
import type { RetrieveMode } from "./records.ts";
import type { Payload } from "./vocabulary.ts";

/**
 * Most methods address one item through `ItemId` and return what `_Request` gives. Nothing is
 * remembered between calls, so the state of a document, such as being checked out, has to be asked
 * of the host.
 */
export class FileOperationsHandler extends BaseHandler {
  /**
   * The version is free text here. It is neither parsed nor checked for being empty.
   */
  CreateVersion(itemId: string, version: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.FileOperationsHandler.CreateVersion",
      { ItemId: itemId, Version: version },
      ...callbacks,
    );
  }
  /**
   * The name travels as `Label`, not as `Name`.
   */
  NewFolder(itemId: string, name: string, description: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.FileOperationsHandler.NewFolder",
      { ItemId: itemId, Label: name, Description: description },
      ...callbacks,
    );
  }
  CheckOut(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.CheckOut", { ItemId: itemId }, ...callbacks);
  }
  /**
   * The comment stands before the callbacks. A caller without one must still pass `undefined`, or
   * its first callback would be taken for the comment.
   */
  CheckIn(itemId: string, comment?: string, ...callbacks: CallbacksWithCompletion) {
    // An empty comment becomes `undefined`, and JSON leaves out such a key. `CheckIn("7", "")` and
    // `CheckIn("7")` therefore both amount to `{ ItemId: "7" }`.
    return this._Request(
      "MU.FileOperationsHandler.CheckIn",
      { ItemId: itemId, Comment: comment || undefined },
      ...callbacks,
    );
  }
  GetCheckInSettings(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.GetCheckInSettings", { ItemId: itemId }, ...callbacks);
  }
  UpdateServerCopy(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.UpdateServerCopy", { ItemId: itemId }, ...callbacks);
  }
  /** Gives a checked-out document back as it was. */
  Free(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.Free", { ItemId: itemId }, ...callbacks);
  }
  /** The retrieve mode comes last. */
  GetCheckedOutList(
    viewId: string,
    onSuccess?: OnSuccess<unknown>,
    onError?: OnError,
    onCompleted?: OnCompleted,
    retrieveMode?: RetrieveMode,
  ) {
    // Unlike in `GetFavorites`, no default is filled in: an omitted mode stays `undefined`.
    return this._Request(
      "MU.FileOperationsHandler.GetCheckedOutList",
      { ItemId: viewId, RetrieveMode: retrieveMode },
      onSuccess,
      onError,
      onCompleted,
    );
  }
  GetCurrentlyUploadingList(viewId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.FileOperationsHandler.GetCurrentlyUploadingList",
      { ItemId: viewId },
      ...callbacks,
    );
  }
  /**
   * The request goes out at once. Any question to the user has to come before this call.
   */
  Delete(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.Delete", { ItemId: itemId }, ...callbacks);
  }
  Copy(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.Copy", { ItemId: itemId }, ...callbacks);
  }
  /**
   * Sends just its own item id, not that of the copied item, and this class doesn't hold on to
   * what `Copy` was given.
   */
  Paste(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.FileOperationsHandler.Paste", { ItemId: itemId }, ...callbacks);
  }
  /**
   * Only the path is sent, not the content of the file.
   */
  UpdateCheckedOutFile(itemId: string, filePath: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.FileOperationsHandler.UpdateCheckedOutFile",
      { ItemId: itemId, FilePath: filePath },
      ...callbacks,
    );
  }
  GetRenameFields(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FileOperationsHandler.GetRenameFields", { ItemId: itemId }, ...callbacks);
  }
  /** The caller's record goes to the host, and holds the item's id afterwards. */
  Rename(itemId: string, renameFields: Payload, ...callbacks: CallbacksWithCompletion) {
    // `Object.assign` writes into the caller's record and returns that same object. An `ItemId`
    // already in it is replaced: `{ ItemId: "1", Label: "a" }` renamed with id "7" goes out as `{
    // ItemId: "7", Label: "a" }`. A frozen record would throw before anything is sent.
    return this._Request(
      "MU.FileOperationsHandler.Rename",
      Object.assign(renameFields, { ItemId: itemId }),
      ...callbacks,
    );
  }
}
