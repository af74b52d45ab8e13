/** What lies in the repositories. An item's id is its parent's with its place behind it: "R2.0.1". */
import type { FileInfo, NavigationItem } from "../../../src/MobileUtils/records.ts";
import { hostText } from "../../bridge/strings.ts";
import { contents, type Entry } from "../../sample/services/repositories.ts";
import { type ServiceContext, ServiceError } from "../service.ts";
import { repositoryOf } from "./repositories.ts";

/**
 * Holds the ids as one list, the one marked last at its end.
 */
const favoritesKey = "user.repositories.favorites";
/**
 * Each folder has a list of its own. The entries are stored without ids, since childrenOf works
 * these out from their places.
 */
const uploadsKey = (folderId: string) => `repositories.uploads.${folderId}`;

export type Item = Entry & { id: string };

/** The items of a folder with those uploaded to it behind them, or the files of a document. */
export function childrenOf({ id, items, files = [] }: Item, { store }: ServiceContext): Item[] {
  // Uploads go behind the items, so that the ids of those already there don't shift: in folder
  // "R2.0" with three items, the first upload becomes "R2.0.3". An item with neither items nor
  // files has no children.
  const entries: Entry[] = items ? [...items, ...(store.get(uploadsKey(id)) ?? [])] : files;
  return entries.map((entry, place) => ({ ...entry, id: `${id}.${place}` }));
}

/** Pages ask for null before they have listed anything. */
export function findItem(id: string | null, context: ServiceContext): Item {
  if (!id) throw new ServiceError({ Message: hostText("noSuchFolder"), NotFound: true });
  const { Id, Label, RemoteId = "" } = repositoryOf(id, context);
  // A repository without contents is an empty folder, not a missing one, so files can still be
  // uploaded to it.
  let item: Item | undefined = { id: Id, name: Label, items: contents[RemoteId] ?? [] };
  // "R2.0.1" takes child 0 of the repository, then child 1 of that. A place that doesn't exist
  // gives undefined, which the remaining rounds pass on to the check below.
  for (const place of id.split(".").slice(1)) item = item && childrenOf(item, context)[Number(place)];
  if (!item) throw new ServiceError({ Message: hostText("itemGone"), NotFound: true });
  return item;
}

export function addUpload(folderId: string, name: string, { store }: ServiceContext): void {
  store.set(uploadsKey(folderId), [...(store.get(uploadsKey(folderId)) ?? []), { name }]);
}

const favorites = ({ store }: ServiceContext): string[] => store.get(favoritesKey) ?? [];

export function setFavorite(id: string, isFavorite: boolean, context: ServiceContext): void {
  // Taken out first in either case, so that an id marked twice is in the list once.
  const others = favorites(context).filter((other) => other !== id);
  context.store.set(favoritesKey, isFavorite ? [...others, id] : others);
}

const kinds = {
  folder: { IconType: "Folder", FlurryDataType: "FOLDER", action: "Navigate" },
  document: { IconType: "Document", FlurryDataType: "DOCUMENT", action: "ShowFullProperties" },
  file: { IconType: "", FlurryDataType: "FILE", action: "OpenFile" },
  /** Belongs to a model, and opens with it alone. */
  markup: { IconType: "", FlurryDataType: "FILE", action: "" },
};

function kindOf({ name, items, files }: Item) {
  // An empty array counts too: a folder without items stays a folder.
  if (items) return kinds.folder;
  if (files) return kinds.document;
  return name.endsWith(".markupdb") ? kinds.markup : kinds.file;
}

export const mainActionOf = (item: Item): string => kindOf(item).action;

/**
 * Files have no icon of their own and take what follows the last dot: "plan.pdf" gives "pdf", and
 * a name without a dot gives itself.
 */
const iconOf = (item: Item): string => kindOf(item).IconType || item.name.split(".").at(-1) || "";

export function asNavigationItem(item: Item, context: ServiceContext): NavigationItem {
  return {
    Id: item.id,
    Label: item.name,
    IconType: iconOf(item),
    FlurryDataType: kindOf(item).FlurryDataType,
    IsFavorite: favorites(context).includes(item.id),
    ...(item.size && { SubLabel1: { Label: "Size", Value: item.size } }),
  };
}

export function asFileInfo(item: Item): Partial<FileInfo> {
  return { Id: item.id, Label: item.name, Size: item.size, IconType: iconOf(item) };
}
