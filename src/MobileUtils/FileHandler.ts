/** Files of a repository, on their way to the device. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";
import type { FileInfo } from "./records.ts";

export class FileHandler extends BaseHandler {
  GetFileInfo(itemId: string, ...callbacks: Callbacks<FileInfo>) {
    return this._Request("MU.FileHandler.GetFileInfo", { ItemId: itemId }, ...callbacks);
  }
  GetTrackableFileName(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FileHandler.GetTrackableFileName", { ItemId: itemId }, ...callbacks);
  }
  FindInstanceByTrackableFileName(filePath: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.FileHandler.FindInstanceByTrackableFileName",
      { FilePath: filePath },
      ...callbacks,
    );
  }
  GetWorkingDirectory(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FileHandler.GetWorkingDirectory", { ItemId: itemId }, ...callbacks);
  }
  /** Brings the file into the host's cache, and copies it to the directory when there is one. Answers with its local path; `g_progressManager` tells how far it is. */
  RetrieveFile(itemId: string, destinationDir: string | null, ...callbacks: Callbacks<string>) {
    return this._Request(
      "MU.FileHandler.RetrieveFile",
      { ItemId: itemId, TargetPath: destinationDir },
      ...callbacks,
    );
  }
  CancelRetrieveFile(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.FileHandler.CancelRetrieveFile", { ItemId: itemId }, ...callbacks);
  }
  CancelCurrentRetrieveFile(...callbacks: Callbacks) {
    return this._Request("MU.FileHandler.CancelCurrentRetrieveFile", {}, ...callbacks);
  }
}
