/**
 * How people walk through a repository on the Browse page: down by its folders, up by the path over the list, to the models in
 * between. The page's picker shows the items; what it does of itself for the device's models is replaced here.
 *
 * Of all that people choose, the last one counts. What the path shows belongs to the list below it again as soon as a choice
 * has failed.
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import type { Wait } from "../../../framework/bridge/ListeningCarrier.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { type MobileVylUiHorizontalScrollView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { NavigationHandler } from "../../../MobileUtils/NavigationHandler.ts";
import { ProjectHandler } from "../../../MobileUtils/ProjectHandler.ts";
import { RefreshHandler } from "../../../MobileUtils/RefreshHandler.ts";
import type {
  ErrorRecord,
  FileInfo,
  ModelRecord,
  NavigationItem,
  ShortcutStep,
} from "../../../MobileUtils/records.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { tellNoAnswer } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { OstrelUiProjectPicker } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import type { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { BrowseDownloads } from "./BrowseDownloads.ts";
import type { FavoriteTile } from "./BrowseFavorites.ts";
import { MultipleVornixsForDocDialog } from "./MultipleVornixsForDocDialog.ts";
import {
  BytesFromSizeString,
  FlattenNavigation,
  IsKtpNavigationItemDocument,
  IsKtpNavigationItemFileType,
  IsKtpNavigationItemNavigable,
} from "./navigationItems.ts";
import { texts } from "./texts.ts";

/** What the picker lists. */
export interface KtpRecord extends ModelRecord {
  id: string;
  name: string;
  ktpNavigationItem: NavigationItem;
}

const dialogTop = 140;
const white = 0xffffffff;
const folderIcons = new Map([
  ["Folder", "foldernavigation_64.png"],
  ["Project", "project_64.png"],
]);

/** The question what is in the item. */
const listOf = (id: string) => `list of ${id}`;

const picker = OstrelUiProjectPicker.prototype;

export abstract class BrowseNavigation extends BrowseDownloads {
  readonly m_projectHandler = new ProjectHandler(Messenger.global);
  readonly m_navigationHandler = new NavigationHandler(Messenger.global);
  readonly m_refreshHandler = new RefreshHandler(Messenger.global);

  /** From the repository to the folder. It stays the same list, which the way back to this page finds as it was left. */
  m_ktpShortcutPath: ShortcutStep[] = [];
  /** The way to the folder whose items are on the screen. */
  m_listedPath: ShortcutStep[] = [];
  m_ktpRecords: KtpRecord[] = [];
  m_searchText = "";
  m_searchBox: OstrelUiSearchBox | null = null;
  m_ktpShortcutPathPane: MobileVylUiHorizontalScrollView | null = null;

  /** The error of a request that had the picker's loading card up. */
  KtpErrorHandler(error?: ErrorRecord | null): void {
    this.m_picker?.DismissLoadingView();
    this._TellOfFailure(error);
  }
  private _TellOfFailure(error?: ErrorRecord | null): void {
    this.m_picker?.ShowUnavailable();
    Messenger.global.DefaultErrorHandler(error);
  }
  /**
   * Shows the card for the answer, over the list alone: people can go back. Without one in time the path is that of the list again, but
   * a late one still counts.
   */
  private _AwaitChoice<Answer>(
    answer: Promise<Answer>,
    onAnswer: (answer: Answer) => unknown,
    onFailure = (error: ErrorRecord): unknown => this._TellOfFailure(error),
    wait: Wait = {
      patience: patience.answer,
      onLate: () => {
        this._SetPath(this.m_listedPath);
        if (this.m_picker?.m_items) tellNoAnswer();
        else this.m_picker?.ShowUnavailable();
      },
    },
  ): void {
    this.m_picker?.CoverListUntil(answer, wait.patience);
    const fail = (error: ErrorRecord) => {
      this._SetPath(this.m_listedPath);
      onFailure(error);
    };
    this._TakeLatest("choice", answer, onAnswer, fail, wait);
  }

  // Listing.

  FetchKtpItems(): void {
    const list = () => this._ListAgain();
    // Nothing in the answer counts: without one the list comes later, but it comes.
    this._AwaitChoice(
      this.m_projectHandler.GetActiveProject(null, () => {}),
      list,
      undefined,
      { onLate: list },
    );
  }
  FetchEmptyItems(): void {
    this.m_picker?._ListModels([]);
  }
  private _ListAgain(): void {
    const folder = this.CurrentKtpShortcut();
    if (folder) this.NavigateToKtpShortcut(folder.Id, folder.Label);
  }

  /** Lists what is in the item. Unless the path has it already, it becomes the last step. */
  NavigateToKtpShortcut(id: string, label: string): void {
    // Where people go down, they do so from what they see.
    const path = this.IsShortcutInKtpShortcutPath(id) ? [...this.m_ktpShortcutPath] : this.m_listedPath;
    const request = this.m_navigationHandler.GetNavigation(id, "auto", null, () => {});
    // Who tries again gets whichever answer is first, whatever he has chosen in between.
    const answer = this._OrEarlier(listOf(id), request);
    const readSearch = () => this.m_searchBox?.m_box.GetText() ?? "";
    const searched = readSearch();
    this._TakeLatest(listOf(id), answer, () => {});
    this._AwaitChoice(answer, (groups) => {
      this.m_currentItemId = id;
      this._SetPath(path);
      if (!this.IsShortcutInKtpShortcutPath(id)) this.PushKtpShortcut(id, label);
      this.m_listedPath = [...this.m_ktpShortcutPath];
      this.m_picker?.ScrollToVerticalOffset(0);
      // What people have typed since then is for the new list.
      if (searched && readSearch() === searched) this.m_searchBox?.SetSearchValue("");
      this.m_picker?._ListModels(FlattenNavigation(groups) as unknown[] as ModelRecord[]);
    });
  }

  /** The file goes to the folder that people see, whatever comes late. */
  override OnUploadtoKtpPressed(): void {
    if (this.m_picker?.m_loading.isLoading) return;
    if (this.m_currentItemId !== null) this._ForgetQuestion("choice");
    super.OnUploadtoKtpPressed();
  }

  IsKtpNavigationItemAllowedFile(item: NavigationItem): boolean {
    return IsKtpNavigationItemFileType(item, this.m_uploadMarkup ? "markupdb" : "vornix");
  }
  /** The picker may set its own records again. */
  SetKtpItems(items: (NavigationItem | KtpRecord)[]): void {
    const isListed = (item: NavigationItem) =>
      IsKtpNavigationItemNavigable(item) ||
      IsKtpNavigationItemDocument(item) ||
      this.IsKtpNavigationItemAllowedFile(item);
    this.m_ktpRecords = items
      .map((item) => ("ktpNavigationItem" in item ? (item as KtpRecord).ktpNavigationItem : item))
      .filter((item): item is NavigationItem => isListed(item as NavigationItem))
      .map((item) => ({
        name: item.Label,
        id: item.Id,
        fileSize: 0,
        creationDate: 0,
        expirationDate: 0,
        showIcon: true,
        ktpNavigationItem: item,
      }));
    if (this.m_picker) picker.SetItems.call(this.m_picker, this.m_ktpRecords);
    this._AskForSize(0);
  }

  // Sizes are known to the host one by one. A new list has its own.

  private _AskForSize(index: number): void {
    const records = this.m_ktpRecords;
    if (index >= records.length) return;
    this.m_fileHandler.GetFileInfo(records[index].id, (info) => {
      if (records === this.m_ktpRecords) this.OnKtpFileInfo(index, info);
    });
  }
  OnKtpFileInfo(index: number, info?: FileInfo | null): void {
    const record = this.m_ktpRecords[index];
    record.fileSizeString = info?.Size;
    record.fileSize = BytesFromSizeString(info?.Size);
    if (index + 1 < this.m_ktpRecords.length) this._AskForSize(index + 1);
    else this.m_picker?.UpdateFilteredItems();
  }

  // Tiles.

  CreateKtpItemView(): FavoriteTile {
    const tile = this._CreateTile(DeviceIsPhone() ? 36 : 48);
    tile.SetThumbnailBackgroundColor(white);
    return tile;
  }
  ConfigureKtpItemView(tile: FavoriteTile, position: number): void {
    const record: KtpRecord | null = this.m_picker?.GetItem(position);
    if (!this.m_picker || !record) return;
    picker.ConfigureItemView.call(this.m_picker, tile, position);
    const { id, name, ktpNavigationItem: item } = record;
    const size = item.SubLabel1?.Value;
    const hasSize = this.IsKtpNavigationItemAllowedFile(item) && !IsKtpNavigationItemDocument(item);
    tile.SetExtraText(0, hasSize && BytesFromSizeString(size) > 0 ? size : "");
    tile.SetExtraText(1, "");
    const star = tile.m_favoriteButton;
    if (IsKtpNavigationItemNavigable(item)) {
      this.UpdateFavoriteFolderButtonImage(id, star);
      // However deep it lies, its favourite leads there from the repository at once.
      const path = [...this.m_listedPath.slice(0, 1), { Id: id, Label: name }];
      star.OnPressed(() => this.ToggleKtpFolderFavorite(path, star));
    } else {
      this.UpdateFavoriteButtonImage(position, star);
      star.OnPressed(() => this.OnKtpFavorite(position, star, record));
    }
    tile.OnPressed(() => this.HandleNavigationItemSelection(tile));
  }
  GetIconForKtpItem(record: ModelRecord): string {
    const { IconType } = (record as KtpRecord).ktpNavigationItem;
    return folderIcons.get(IconType) ?? picker.GetIconForItem.call(this.m_picker, record);
  }

  // What a tap does, the host says.

  HandleNavigationItemSelection(tile: FavoriteTile): void {
    const { id, name } = tile.modelInfo as KtpRecord;
    this._SetPath(this.m_listedPath);
    this._ForgetOpening(id);
    this._AwaitChoice(
      this.m_navigationHandler.GetMainAction(id, null, () => {}),
      (action) => {
        const { ItemAction, ItemId } = action ?? {};
        if (ItemAction === "Navigate") this.NavigateToKtpShortcut(ItemId, name);
        else if (ItemAction === "ShowFullProperties") this.GetFilesForDocument(id, name);
        else if (ItemAction === "OpenFile") this._OpenKtpModel(ItemId);
      },
    );
  }
  /** The only model of a document opens at once. */
  GetFilesForDocument(id: string, name: string): void {
    const answer = this.m_navigationHandler.GetDetailsTabData(`${id}:Files`, null, () => {}, "auto");
    this._AwaitChoice(answer, (groups) => {
      const files = groups?.[0] ?? [];
      if (!files.some(({ IconType }) => IconType === "vornix")) {
        Alert(texts.LABEL_NoVornixsInDocument, null, texts.LABEL_NoVornixs);
      } else if (files.length === 1) this._OpenKtpModel(files[0].Id);
      else {
        const dialog = new MultipleVornixsForDocDialog(name, files, ({ Id }) => this._OpenKtpModel(Id, Id));
        dialog.PresentCentered(this.GetContainerView(), dialogTop, true);
      }
    });
  }

  // The path.

  CurrentKtpShortcut(): ShortcutStep | null {
    return this.m_ktpShortcutPath.at(-1) ?? null;
  }
  IsShortcutInKtpShortcutPath(id: string): boolean {
    return this.m_ktpShortcutPath.some(({ Id }) => Id === id);
  }
  PushKtpShortcut(id: string, label: string): void {
    this._SetPath([...this.m_ktpShortcutPath, { Id: id, Label: label }]);
  }
  private _SetPath(path: ShortcutStep[]): void {
    const shown = this.m_ktpShortcutPath;
    if (path.length === shown.length && path.every(({ Id }, index) => Id === shown[index].Id)) return;
    shown.splice(0, shown.length, ...path);
    this.UpdateKtpShortcutPathPane();
  }
  UpdateKtpShortcutPathPane(): void {
    const pane = this.m_ktpShortcutPathPane;
    if (!pane) return;
    pane.RemoveAllViews();
    const path = this.m_ktpShortcutPath;
    if (path.length < 2) return;
    const views = path.flatMap(({ Label }, index) => {
      const go = () => this.OnShortcutPathPaneItemPressed(index);
      const button = new TorviskTextToolButton(go, Label, null, true);
      return index === 0 ? [button] : [this._CreatePathSeparator(), button];
    });
    pane.FillH(views, 0, null, null, null);
    // Once it is known how long the names are.
    const last = views[views.length - 1];
    last.OnLayoutChanged = () => pane.ScrollToRight();
    last.RequestLayoutChangedCallback();
  }
  private _CreatePathSeparator(): MobileVylUiTextView {
    const separator = new MobileVylUiTextView();
    separator.Configure({ text: { text: ">", size: 16, color: white } });
    separator.GetWidthFromPlatformTarget();
    separator.GetHeightFromPlatformTarget();
    return separator;
  }
  OnShortcutPathPaneItemPressed(index: number): void {
    const step = this.m_ktpShortcutPath[index];
    if (!step || index === this.m_ktpShortcutPath.length - 1) return;
    this._ForgetOpening();
    this._SetPath(this.m_ktpShortcutPath.slice(0, index + 1));
    this.NavigateToKtpShortcut(step.Id, step.Label);
  }

  /** Has the host look at the server again. What it can't get anew is listed as it was. */
  RefreshKTPNavigationItems(): void {
    const folder = this.CurrentKtpShortcut();
    if (!folder) return;
    this._ForgetOpening();
    this._AwaitChoice(
      this.m_refreshHandler.RefreshViewCache(folder.Id, null, () => {}),
      () => {
        // A list that is still to come is older.
        this._ForgetQuestion(listOf(folder.Id));
        this._ListAgain();
      },
      (error) => {
        this._ListAgain();
        Messenger.global.DefaultErrorHandler(error);
      },
    );
  }

  /** The picker's own, with room for a star. */
  protected _CreateTile(starSize: number): FavoriteTile {
    const tile = picker.CreateItemView.call(this.m_picker) as FavoriteTile;
    return this._AddFavoriteButton(tile, starSize);
  }

  override OnUnload(): void {
    super.OnUnload();
    for (const handler of [this.m_projectHandler, this.m_navigationHandler, this.m_refreshHandler]) {
      handler.Detach();
    }
  }
}
