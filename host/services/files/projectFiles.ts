/** What the host remembers for each project: favourite and recent models and folders. */
import type { ModelRecord, ShortcutStep } from "../../../src/MobileUtils/records.ts";
import { deviceModels, modelFolder } from "../../sample/services/models.ts";
import { projects, sampleProject } from "../../sample/services/projects.ts";
import { plantFolder } from "../../sample/services/repositories.ts";
import type { Handler, ServiceContext, UtilityService } from "../service.ts";
import { listModels } from "./modelCache.ts";

/**
 * Stored as one record for each project. An added entry goes to the front of its list, so the
 * newest comes first.
 */
interface Remembered {
  favoriteModels: ModelRecord[];
  recentModels: ModelRecord[];
  /** Each a folder on the device, or the JSON text of the steps to one in a repository. */
  favoriteFolders: string[];
  /**
   * Takes the same two forms as `favoriteFolders`; `stepsOf` tells them apart by the leading
   * bracket.
   */
  recentFolders: string[];
}

type FolderList = "favoriteFolders" | "recentFolders";

/**
 * Any other `Mode` gets the recent models.
 */
const favoriteMode = 0;
/**
 * Limits the recent models and the recent folders, each by itself. Favourites have no limit.
 */
const longestRecentList = 20;

/**
 * Shared by the projects without a record, as `sample` is by its two. The edits below build new
 * arrays; changing one of these in place would change what other projects start with.
 */
const nothing: Remembered = { favoriteModels: [], recentModels: [], favoriteFolders: [], recentFolders: [] };

/** What a fresh start finds in the first project, and in the sample one. The others begin empty. */
const sample: Remembered = {
  favoriteModels: [deviceModels[0], deviceModels[2], deviceModels[5]],
  recentModels: deviceModels,
  favoriteFolders: [JSON.stringify(plantFolder)],
  recentFolders: [modelFolder, JSON.stringify(plantFolder)],
};

const keyOf = (projectId: string) => `user.projectFiles.${projectId}`;

/**
 * The defaults count only until the first write. From then on the stored record is used, even if
 * its lists have been emptied.
 */
function remembered(projectId: string, { store }: ServiceContext): Remembered {
  const hasSamples = projectId === projects[0].$RemoteId || projectId === sampleProject.$RemoteId;
  return store.get(keyOf(projectId)) ?? (hasSamples ? sample : nothing);
}

/** Answers from what is remembered for the project in view. */
function read(answer: (files: Remembered, data: any, context: ServiceContext) => unknown): Handler {
  return (data, context) => answer(remembered(data["Project Info"].$RemoteId, context), data, context);
}

/** Replaces the lists that `change` returns. */
function write(change: (files: Remembered, data: any) => Partial<Remembered>): Handler {
  return (data, context) => {
    // Some requests carry the project's id themselves, others within the project info; the id of
    // the request itself comes first.
    const projectId = data.$RemoteId ?? data["Project Info"].$RemoteId;
    const files = remembered(projectId, context);
    // Lists that `change` doesn't return keep their content, so an edit names only what it
    // touches.
    context.store.set(keyOf(projectId), { ...files, ...change(files, data) });
  };
}

/**
 * A path on the device has no steps and gives an empty list, which lets the callers below treat
 * both forms alike.
 */
const stepsOf = (folder: string): ShortcutStep[] => (folder.startsWith("[") ? JSON.parse(folder) : []);

function asFolder(devicePath?: string | null, steps?: ShortcutStep[] | null): string {
  // A device path wins; null or an empty one leads to the steps. These are cut down to `Id` and
  // `Label`, so nothing else that a request has in them gets stored.
  return devicePath || JSON.stringify((steps ?? []).map(({ Id, Label }) => ({ Id, Label })));
}

/** A folder in a repository is known by its last step, since labels change. */
const folderId = (folder: string) => stepsOf(folder).at(-1)?.Id ?? folder;
const modelId = (model: ModelRecord) => model.srcPath;

/**
 * Compares by `idOf` and not by the entries themselves, so a model or folder is found even if its
 * other details have changed since.
 */
const without = <T>(list: T[], item: T, idOf: (item: T) => unknown): T[] =>
  list.filter((other) => idOf(other) !== idOf(item));

/**
 * An entry that is there already moves to the front instead of appearing twice: adding c to a, b,
 * c gives c, a, b.
 */
const withFirst = <T>(list: T[], item: T, idOf: (item: T) => unknown): T[] => [
  item,
  ...without(list, item, idOf),
];

/**
 * The steps in a repository go before the place on the device, hence the null for the path.
 * Otherwise the last part is cut off, with either kind of slash: "/device/Models/a" becomes
 * "/device/Models".
 */
function folderOf({ srcPath = "", ktpShortcutPath }: ModelRecord): string {
  return asFolder(
    ktpShortcutPath ? null : srcPath.replace(/[\\/][^\\/]*$/, ""),
    ktpShortcutPath as ShortcutStep[],
  );
}

/**
 * `edit` is `withFirst` to add and `without` to remove; both find the folder by `folderId`, so a
 * renamed folder in a repository is still the same one.
 */
const setFavoriteFolder = (edit: typeof without<string>): Handler =>
  write(({ favoriteFolders }, data) => {
    const folder = asFolder(data["Desktop Folder Path"], data["Ktp Shortcut Path"]);
    return { favoriteFolders: edit(favoriteFolders, folder, folderId) };
  });

/**
 * The first step of a folder is its repository, so everything below that one goes too. Folders on
 * the device have no first step and stay.
 */
const forgetRepository = (list: FolderList): Handler =>
  write((files, { Id }) => ({ [list]: files[list].filter((folder) => stepsOf(folder)[0]?.Id !== Id) }));

const renameRepository = (list: FolderList): Handler =>
  write((files, { Id, "New Name": Label }) => ({
    [list]: files[list].map((folder) => {
      // Only the label of the first step is replaced; the steps below it and the folder's place in
      // the list stay as they were.
      const [root, ...steps] = stepsOf(folder);
      return root?.Id === Id ? JSON.stringify([{ Id, Label }, ...steps]) : folder;
    }),
  }));

export const projectFileService: UtilityService = {
  "MU.VylProjectFileHandler.GetModels": read(({ favoriteModels, recentModels }, { Mode }, context) => ({
    models: listModels(Mode === favoriteMode ? favoriteModels : recentModels, context),
  })),
  "MU.VylProjectFileHandler.GetFavorites": read(({ favoriteModels }) => ({
    favorites: favoriteModels.map(({ srcPath, cacheItemId }) => ({ path: srcPath, cacheItemId })),
  })),
  "MU.VylProjectFileHandler.SetFavorite": write(({ favoriteModels }, { "Model Info": model, Clear }) => ({
    favoriteModels: (Clear ? without : withFirst)(favoriteModels, model, modelId),
  })),
  "MU.VylProjectFileHandler.AddRecent": write(({ recentModels, recentFolders }, { "Model Info": model }) => {
    // Where a server's model lies on the device is nobody's folder.
    const hasFolder = model.ktpShortcutPath || !model.cacheItemId;
    const folders = hasFolder ? withFirst(recentFolders, folderOf(model), folderId) : recentFolders;
    // Cut after the new entry is in front, so with 20 remembered and a new one added the oldest
    // drops out.
    return {
      recentModels: withFirst(recentModels, model, modelId).slice(0, longestRecentList),
      recentFolders: folders.slice(0, longestRecentList),
    };
  }),

  "MU.VylProjectFileHandler.GetRecentFolders": read(({ recentFolders }) => ({ folderPaths: recentFolders })),
  "MU.VylProjectFileHandler.GetFavoriteFolders": read(({ favoriteFolders }) => ({
    folderPaths: favoriteFolders,
  })),
  "MU.VylProjectFileHandler.AddFavoriteFolder": setFavoriteFolder(withFirst),
  "MU.VylProjectFileHandler.RemoveFavoriteFolder": setFavoriteFolder(without),
  "MU.VylProjectFileHandler.UpdateRecentFolders": renameRepository("recentFolders"),
  "MU.VylProjectFileHandler.UpdateFavoriteFolders": renameRepository("favoriteFolders"),
  "MU.VylProjectFileHandler.DeleteRecentFolders": forgetRepository("recentFolders"),
  "MU.VylProjectFileHandler.DeleteFavoriteFolders": forgetRepository("favoriteFolders"),
  "MU.VylProjectFileHandler.DeleteAllFolders": write(() => ({ recentFolders: [], favoriteFolders: [] })),
};
