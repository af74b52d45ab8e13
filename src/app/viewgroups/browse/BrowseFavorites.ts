/**
 * The stars of the Browse page: for models, known by their paths on the device or by their ids on a server, and for the folders
 * of repositories. A star changes at once, and the host is told.
 */
import type { MobileVylUiButton } from "../../../framework/ui.ts";
import { FTI_FAVORITES_FILE_ADD, FTI_FAVORITES_FILE_REMOVE } from "../../../gen/features.ts";
import { FavoritesHandler } from "../../../MobileUtils/FavoritesHandler.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ModelRecord, ProjectRecord, ShortcutStep } from "../../../MobileUtils/records.ts";
import { VylProjectFileHandler } from "../../../MobileUtils/VylProjectFileHandler.ts";
import { ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import type { ThumbnailTile } from "../../../OstrelUi/tiles/ThumbnailTile.ts";
import type { ModelTile } from "../../../OstrelUi/widgets/browser/ModelChangeSetsView.ts";
import type { OstrelUiProjectPicker } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { createStar, showStar } from "../star.ts";
import { keysOfFolders } from "../storedFolders.ts";
import { BrowseUploads } from "./BrowseUploads.ts";
import { texts } from "./texts.ts";

/**
 * A tile together with its star, so that the star can be redrawn later without searching the
 * tile's views.
 */
export type FavoriteTile = ModelTile & { m_favoriteButton: MobileVylUiButton };

const white = 0xffffffff;
const dark = 0x292f34ff;

export abstract class BrowseFavorites extends BrowseUploads {
  /**
   * Both handlers are bound to this page and let go in OnUnload.
   */
  readonly m_vylProjectFileHandler = new VylProjectFileHandler(Messenger.global);
  readonly m_favoritesHandler = new FavoritesHandler(Messenger.global);

  /**
   * Without a project, stars still change on the screen, but this class stores nothing at the
   * host.
   */
  m_projectInfo: ProjectRecord | null = null;
  /** Null where no repository is browsed. */
  m_ktpRepositoryType: string | null = null;
  m_picker: OstrelUiProjectPicker | null = null;
  /**
   * Holds keys as _KeyOf makes them. Tiles are drawn from this set, not from the flag on the
   * record.
   */
  readonly m_modelFavorites = new Set<string>();
  readonly m_folderFavorites = new Set<string>();

  IsBrowsingKtpProject(): boolean {
    return this.m_ktpRepositoryType !== null;
  }

  // Models.

  /** Lists the models once it is known which have a star. A host that can't tell delays the list, but doesn't keep it back. */
  LoadFavorites(keyName: "path" | "cacheItemId"): void {
    // Used for success, for failure and where there is no project, so the list comes in each case.
    const list = () => this.m_picker?.Refresh();
    if (!this.m_projectInfo) {
      list();
      return;
    }
    this._TakeLatest(
      "favorites",
      this.m_vylProjectFileHandler.GetFavorites({ projectInfo: this.m_projectInfo }),
      (data) => {
        // The caller chooses the field: with "path" the entry's path becomes the key, with
        // "cacheItemId" its id on the server. It has to fit what _KeyOf gives for the listed
        // models. Entries without that field are skipped.
        for (const { [keyName]: key } of data?.favorites ?? []) if (key) this._OnFavoriteRead(key);
        list();
      },
      list,
      {},
    );
  }
  /**
   * A step of its own so that a subclass can note more: BrowseDownloads also keeps the key as one
   * that the host has stored.
   */
  protected _OnFavoriteRead(key: string): void {
    this.m_modelFavorites.add(key);
  }

  /** By what a listed model has its star. */
  protected _KeyOf({ id, srcPath }: ModelRecord): string {
    // A model with id "7" and srcPath "/a/b" has the key "7" in a repository and "/a/b" elsewhere.
    // If the field is missing, the key is the empty string.
    return String((this.IsBrowsingKtpProject() ? id : srcPath) ?? "");
  }
  /**
   * Changes the set and the record's flag together, and tells nobody. BrowseDownloads uses it too,
   * to take a star back after a failed download.
   */
  protected _SetModelFavorite(model: ModelRecord, isFavorite: boolean): void {
    if (isFavorite) this.m_modelFavorites.add(this._KeyOf(model));
    else this.m_modelFavorites.delete(this._KeyOf(model));
    model.favorite = isFavorite;
  }
  /** The tile's model: positions may be those of another order. */
  OnFavorite(
    position: number,
    button: MobileVylUiButton,
    model: ModelRecord | null | undefined = this.m_picker?.GetItem(position),
  ): void {
    // Only a model left out is looked up by position; null stays null and ends here.
    if (!model) return;
    // Read before the set changes, since this is the state that the press leads to.
    const isFavorite = !this.m_modelFavorites.has(this._KeyOf(model));
    Analytics.trackFeature(isFavorite ? FTI_FAVORITES_FILE_ADD : FTI_FAVORITES_FILE_REMOVE);
    this._SetModelFavorite(model, isFavorite);
    this._ShowFavorite(button, isFavorite);
    this._StoreFavorite(model, isFavorite);
  }
  protected _StoreFavorite(modelInfo: ModelRecord, isFavorite: boolean): void {
    const { m_projectInfo: projectInfo } = this;
    // The host is told the opposite: a new star is sent with clear false, a removed one with clear
    // true.
    if (projectInfo) this.m_vylProjectFileHandler.SetFavorite({ projectInfo, modelInfo, clear: !isFavorite });
  }

  // Folders of repositories.

  InitializeFavoriteFolders(): void {
    // Emptied before the question is asked, so the folders of an earlier project don't keep their
    // stars while the answer is on its way.
    this.m_folderFavorites.clear();
    if (!this.m_projectInfo) return;
    this.m_vylProjectFileHandler.GetFavoriteFolders({ projectInfo: this.m_projectInfo }, (data) => {
      for (const key of keysOfFolders(data?.folderPaths)) this.m_folderFavorites.add(key);
    });
  }
  ToggleKtpFolderFavorite(shortcutPath: ShortcutStep[], button: MobileVylUiButton): void {
    // The last step is the folder itself: a path with the Ids "r" and "f" toggles "f". An empty
    // path, or a last step without an Id, changes nothing.
    const key = shortcutPath.at(-1)?.Id;
    if (!key) return;
    if (this.m_folderFavorites.has(key)) this.KtpFolderUnFavorite(shortcutPath);
    else this.KtpFolderFavorite(shortcutPath);
    // Has to follow the change, because the picture is chosen by what the set holds now.
    this.UpdateFavoriteFolderButtonImage(key, button);
  }
  KtpFolderFavorite(ktpShortcutPath: ShortcutStep[]): void {
    const { m_projectInfo: projectInfo } = this;
    // The set changes even without a project; only the message to the host needs one.
    this.m_folderFavorites.add(ktpShortcutPath.at(-1)?.Id ?? "");
    if (!projectInfo) return;
    // The host gets the whole path, not just the key, so the favorite also holds the way to the
    // folder.
    this.m_vylProjectFileHandler.AddFavoriteFolder({ projectInfo, desktopFolderPath: null, ktpShortcutPath });
  }
  KtpFolderUnFavorite(ktpShortcutPath: ShortcutStep[]): void {
    const { m_projectInfo: projectInfo } = this;
    this.m_folderFavorites.delete(ktpShortcutPath.at(-1)?.Id ?? "");
    if (!projectInfo) return;
    this.m_vylProjectFileHandler.RemoveFavoriteFolder({
      projectInfo,
      desktopFolderPath: null,
      ktpShortcutPath,
    });
  }

  // The buttons on the tiles.

  protected _AddFavoriteButton(tile: ThumbnailTile, size: number): FavoriteTile {
    // The star sits on the tile but is aligned to its info view: at the bottom right in a list, at
    // the top right otherwise.
    const button = createStar(texts.LABEL_Favorites, size);
    const info = tile.GetInfoView();
    if (this._IsList()) {
      // Above it is the button for updates.
      button.SetHeight(Math.min(size, 40));
      button.RightBottomCorner().Align(info.RightBottomCorner());
    } else button.RightTopCorner().Align(info.RightTopCorner());
    tile.SetNameInset(size);
    tile.AddView(button);
    button.BringToFront();
    // Returns the same tile, not a copy, now with its button as a property.
    return Object.assign(tile, { m_favoriteButton: button });
  }
  private _IsList(): boolean {
    return this.m_picker?.GetMode() === ThumbnailTileMode.List;
  }
  UpdateFavoriteButtonImage(position: number, button: MobileVylUiButton): void {
    const model: ModelRecord | null = this.m_picker?.GetItem(position);
    this._ShowFavorite(button, model !== null && this.m_modelFavorites.has(this._KeyOf(model)));
  }
  /**
   * Draws only; the set has to be up to date before.
   */
  UpdateFavoriteFolderButtonImage(folderKey: string, button: MobileVylUiButton): void {
    this._ShowFavorite(button, this.m_folderFavorites.has(folderKey));
  }
  protected _ShowFavorite(button: MobileVylUiButton, isFavorite: boolean): void {
    // The colour depends on the picker's mode at this moment, so a star drawn before a change of
    // mode needs drawing again.
    showStar(button, isFavorite, this._IsList() ? dark : white);
  }

  override OnUnload(): void {
    // The parent's unloading comes first, then this class lets go of its own two handlers.
    super.OnUnload();
    this.m_vylProjectFileHandler.Detach();
    this.m_favoritesHandler.Detach();
  }
}
