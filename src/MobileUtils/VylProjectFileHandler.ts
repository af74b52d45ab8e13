/** What the host remembers for each project about model files and folders: favourites and recent ones. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";
import type { ModelRecord, ProjectRecord, ShortcutStep } from "./records.ts";

interface InProject {
  projectInfo: ProjectRecord;
}

interface InRepository {
  projectRemoteId: string;
  /** Also the id of the repository. */
  repositoryShortcutId: string;
}

interface RenamedRepository extends InRepository {
  newRepositoryName: string;
}

/** A folder on the device or in a repository: the other path is null. */
interface Folder extends InProject {
  desktopFolderPath: string | null;
  ktpShortcutPath: ShortcutStep[] | null;
}

/** Each a folder on the device, or the JSON text of a path of `ShortcutStep`. */
interface Folders {
  folderPaths: string[];
}

/** By its path, or by the id of the server's file from which it came. */
interface FavoriteModel {
  path?: string;
  cacheItemId?: string;
}

export class VylProjectFileHandler extends BaseHandler {
  GetModels(options: InProject & { mode: number }, ...callbacks: Callbacks<{ models: ModelRecord[] }>) {
    return this._Request(
      "MU.VylProjectFileHandler.GetModels",
      { Mode: options.mode, "Project Info": options.projectInfo },
      ...callbacks,
    );
  }
  GetFavorites(info: InProject, ...callbacks: Callbacks<{ favorites: FavoriteModel[] }>) {
    return this._Request(
      "MU.VylProjectFileHandler.GetFavorites",
      { "Project Info": info.projectInfo },
      ...callbacks,
    );
  }
  GetRecentFolders(info: InProject, ...callbacks: Callbacks<Folders>) {
    return this._Request(
      "MU.VylProjectFileHandler.GetRecentFolders",
      { "Project Info": info.projectInfo },
      ...callbacks,
    );
  }
  GetFavoriteFolders(info: InProject, ...callbacks: Callbacks<Folders>) {
    return this._Request(
      "MU.VylProjectFileHandler.GetFavoriteFolders",
      { "Project Info": info.projectInfo },
      ...callbacks,
    );
  }
  /** `clear` takes the mark away. */
  SetFavorite(options: InProject & { modelInfo: ModelRecord; clear: boolean }, ...callbacks: Callbacks) {
    return this._Request(
      "MU.VylProjectFileHandler.SetFavorite",
      { "Project Info": options.projectInfo, "Model Info": options.modelInfo, Clear: options.clear },
      ...callbacks,
    );
  }
  AddRecent(info: InProject & { modelInfo: ModelRecord }, ...callbacks: Callbacks) {
    return this._Request(
      "MU.VylProjectFileHandler.AddRecent",
      { "Project Info": info.projectInfo, "Model Info": info.modelInfo },
      ...callbacks,
    );
  }
  UpdateRecentFolders(info: RenamedRepository, ...callbacks: Callbacks) {
    return this._Request("MU.VylProjectFileHandler.UpdateRecentFolders", renamed(info), ...callbacks);
  }
  DeleteRecentFolders(info: InRepository, ...callbacks: Callbacks) {
    return this._Request("MU.VylProjectFileHandler.DeleteRecentFolders", inRepository(info), ...callbacks);
  }
  DeleteAllFolders(info: { projectRemoteId: string }, ...callbacks: Callbacks) {
    return this._Request(
      "MU.VylProjectFileHandler.DeleteAllFolders",
      { $RemoteId: info.projectRemoteId },
      ...callbacks,
    );
  }
  UpdateFavoriteFolders(info: RenamedRepository, ...callbacks: Callbacks) {
    return this._Request("MU.VylProjectFileHandler.UpdateFavoriteFolders", renamed(info), ...callbacks);
  }
  DeleteFavoriteFolders(info: InRepository, ...callbacks: Callbacks) {
    return this._Request("MU.VylProjectFileHandler.DeleteFavoriteFolders", inRepository(info), ...callbacks);
  }
  AddFavoriteFolder(data: Folder, ...callbacks: Callbacks) {
    return this._Request("MU.VylProjectFileHandler.AddFavoriteFolder", folder(data), ...callbacks);
  }
  RemoveFavoriteFolder(data: Folder, ...callbacks: Callbacks) {
    return this._Request("MU.VylProjectFileHandler.RemoveFavoriteFolder", folder(data), ...callbacks);
  }
}

function inRepository(info: InRepository) {
  return { $RemoteId: info.projectRemoteId, Id: info.repositoryShortcutId };
}

function renamed(info: RenamedRepository) {
  return { ...inRepository(info), "New Name": info.newRepositoryName };
}

function folder(data: Folder) {
  return {
    "Project Info": data.projectInfo,
    "Desktop Folder Path": data.desktopFolderPath,
    "Ktp Shortcut Path": data.ktpShortcutPath,
  };
}
