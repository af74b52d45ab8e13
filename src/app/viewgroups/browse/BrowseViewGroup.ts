/**
 * The models of the device, of one of its folders, of the samples or of a repository, for people to open one. With `uploadMarkup`
 * they choose a repository's folder for their markup instead.
 *
 * One class in several files, each extending the one before it: `BrowseUploads`, `BrowseFavorites`, `BrowseDownloads`,
 * `BrowseNavigation`, and the page itself.
 */
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiHorizontalScrollView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import type { ModelRecord, ProjectRecord, ShortcutStep } from "../../../MobileUtils/records.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import { SortButton } from "../../../OstrelUi/pickers/SortButton.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { LayoutScheme } from "../../../OstrelUi/schemes/LayoutScheme.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { TorviskFrontstageBackButton } from "../../../OstrelUi/torvisk/TorviskFrontstageBackButton.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbar } from "../../../OstrelUi/torvisk/TorviskToolbar.ts";
import { TorviskUiTheme } from "../../../OstrelUi/torvisk/TorviskUiTheme.ts";
import { OstrelUiGridListViewModeButton } from "../../../OstrelUi/widgets/browser/OstrelUiGridListViewModeButton.ts";
import {
  OstrelUiProjectPicker,
  phoneModelRowHeight,
} from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { OstrelUiProjectPickerSortButton } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPickerSortButton.ts";
import { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { ChangeSetsHelper } from "../../changeSets/ChangeSetsHelper.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import type { FavoriteTile } from "./BrowseFavorites.ts";
import { BrowseNavigation } from "./BrowseNavigation.ts";
import { texts } from "./texts.ts";

/**
 * OnLoad writes its defaults into the very object it is given, so a caller that keeps it sees the
 * title, the flags and the path filled in.
 */
export interface BrowseParameters {
  title?: string;
  /**
   * Handed on unchanged to the page of a model that is opened.
   */
  projectInfo?: ProjectRecord;
  /** The way into the repository. With `ktpRepositoryType` one is browsed. */
  ktpShortcutPath?: ShortcutStep[];
  ktpRepositoryType?: string | null;
  /** A folder of the device. */
  desktopFolderPath?: string | null;
  samplesOnly?: boolean;
  deleteEnabled?: boolean;
  uploadMarkup?: boolean;
  /** The frontstage to which uploading leads back. */
  uploadOrigin?: string;
  /** Stands beside the arrow that leads back. */
  lastPageName?: string;
}

/**
 * Requested separately from the page's own texts, because the line for a search without results
 * comes from the kit.
 */
const kitTexts = englishTexts("OstrelUi", ["LABEL_NoSearchResults"]);

/**
 * The start of two message names: "OnStart" and "OnStop" are appended to it when _Build begins to
 * listen.
 */
const activity = "Orvendel.Message.BackStageActivity";
const white = 0xffffffff;
/**
 * Shared by the row of tools, the square tool buttons and the band of the path, so that the path
 * fits exactly beside the tools or below them.
 */
const barHeight = 48;
const iconSize = 24;
/** Below it the tools leave no room for the path, which gets a band of its own. */
const leastWidthForPath = 580;

/**
 * Nothing stands until the texts have arrived and _Build has run, so the fields for views start as
 * null. The callbacks set on the picker lead back into this class, and where they still want the
 * picker's own behaviour they call it through the prototype.
 */
export class BrowseViewGroup extends BrowseNavigation {
  static l10n = texts;
  /** For the way back, on which nobody gives any. */
  static lastParams: BrowseParameters = {};
  /**
   * Static, so it can still be read when the page itself is gone: OnLoad clears it and OnUnload
   * sets it.
   */
  static isUnloaded = false;
  /**
   * The path as it stood when the page was last unloaded, not the one it was opened with. It is
   * the same array, not a copy.
   */
  static s_lastKtpShortcutPath: ShortcutStep[] | null = null;

  m_title = "";
  /**
   * Null unless a folder of the device is shown. It goes to the picker as the source folder and
   * also decides the text for an empty list.
   */
  m_desktopFolderPath: string | null = null;
  m_samplesOnly = false;
  m_deleteEnabled = false;
  /** Else a model that has opened leads nowhere. */
  m_isAndroidActivityActive = true;

  m_toolbar: TorviskToolbar | null = null;
  m_bottomPane: MobileVylUiContainerView | null = null;
  /**
   * In a repository a press fetches the list again. Otherwise the button is handed to the change
   * sets helper.
   */
  m_refreshButton: MobileVylUiButton | null = null;
  /**
   * Made in either case, since the change sets helper is not created without it, but laid out
   * among the tools only when no repository is browsed.
   */
  m_updateAllButton: MobileVylUiButton | null = null;
  m_changeSetsHelper: ChangeSetsHelper | null = null;
  /** Puts the path beside the tools or below them. */
  m_placePath: (() => void) | null = null;

  override GetName(): string {
    return "Browse";
  }

  /**
   * Without parameters the last ones are used again, defaults included. An empty title is replaced
   * as well as a missing one, whereas the flags are filled only when null or undefined, so an
   * explicit false stays.
   */
  override OnLoad(given?: BrowseParameters | null): void {
    const parameters = given ?? BrowseViewGroup.lastParams;
    BrowseViewGroup.lastParams = parameters;
    BrowseViewGroup.isUnloaded = false;
    parameters.title ||= OrvendelUi.l10n.LABEL_Browse;
    parameters.deleteEnabled ??= false;
    parameters.uploadMarkup ??= false;
    parameters.ktpShortcutPath ??= [];
    this.m_title = parameters.title;
    this.m_projectInfo = parameters.projectInfo ?? null;
    this.m_ktpShortcutPath = parameters.ktpShortcutPath;
    // A copy, so that moving through the listed folders leaves m_ktpShortcutPath alone, which is
    // the array of the parameters themselves.
    this.m_listedPath = [...this.m_ktpShortcutPath];
    this.m_ktpRepositoryType = parameters.ktpRepositoryType ?? null;
    this.m_desktopFolderPath = parameters.desktopFolderPath ?? null;
    this.m_samplesOnly = parameters.samplesOnly === true;
    this.m_deleteEnabled = parameters.deleteEnabled;
    this.m_uploadMarkup = parameters.uploadMarkup;
    this.m_uploadOrigin = parameters.uploadOrigin || "modelViewer";
    LocalizeStrings("OstrelUi", kitTexts);
    // The page is built only in this callback, which may come after people have left. A destroyed
    // page must not be built, hence the check.
    LocalizeStrings("Orvendel", texts, () => {
      if (!this.__destroyed) this._Build(parameters.lastPageName);
    });
  }
  /**
   * The order matters. The list comes first, because the sort and mode buttons take the picker and
   * the search box starts with its text. The tools come next, because the change sets helper needs
   * the button for updating all.
   */
  private _Build(lastPageName?: string): void {
    const container = this.GetContainerView();
    const cancelUpload = () =>
      new TorviskTextToolButton(() => this.OnCancel(), texts.redline_upload_cancel_upload);
    const rightItems = this.m_uploadMarkup ? [cancelUpload()] : null;
    // Beside the button for uploads a phone has no room for both names.
    const isNameShown = !(this.m_uploadMarkup && DeviceIsPhone());
    const back = new TorviskFrontstageBackButton(isNameShown ? lastPageName : null);
    const toolbar = new TorviskToolbar(this.m_title, [back], rightItems, true, barHeight);
    toolbar.Attach(container);
    this.m_toolbar = toolbar;
    this.CreateBottomPane(container, toolbar);
    this.CreateToolbarBottomPane(container, toolbar);
    this._CreateChangeSetsHelper();
    this.InitializeFavoriteFolders();
    this._StartUploads();
    // While the activity is stopped, _OnProjectOpened ignores models, so these two must stay a
    // pair: a stop without a later start would leave every model unopenable.
    this._ListenToMessages(`${activity}OnStart`, () => this.SetAndroidActivityActive());
    this._ListenToMessages(`${activity}OnStop`, () => this.SetAndroidActivityStopped());
  }

  /**
   * Change sets are cancelled first, while the helper can still be reached. With m_picker null,
   * late calls of ConfigureItemView, _OnProjectSelected and OnSearch no longer touch the list.
   */
  override OnUnload(): void {
    this._CancelChangeSets();
    super.OnUnload();
    this.GetContainerView().RemoveAllViews();
    this.m_picker = this.m_toolbar = this.m_changeSetsHelper = null;
    BrowseViewGroup.s_lastKtpShortcutPath = this.m_ktpShortcutPath;
    BrowseViewGroup.isUnloaded = true;
  }

  SetAndroidActivityActive(): void {
    this.m_isAndroidActivityActive = true;
  }
  SetAndroidActivityStopped(): void {
    this.m_isAndroidActivityActive = false;
  }

  // The list.

  CreateBottomPane(container: MobileVylUiContainerView, toolbar: TorviskToolbar): void {
    // It takes all the room below the toolbar. In a repository m_placePath later ties its top to
    // the path instead.
    const pane = new MobileVylUiContainerView();
    pane.AlignLeftToLeft(container);
    pane.AlignTopToBottom(toolbar);
    pane.AlignRightToRight(container);
    pane.AlignBottomToBottom(container);
    container.AddView(pane);
    this.m_bottomPane = pane;

    const { SmallMargin: margin } = LayoutScheme.current;
    const picker = new OstrelUiProjectPicker(
      "Browse",
      ThumbnailTileMode.Tile,
      [margin, margin, margin, 0],
      0,
    );
    this.m_picker = picker;
    if (DeviceIsPhone()) picker.SetMinColumnWidth(200);
    picker.SetIncludeSamples(this.m_samplesOnly);
    // The device's models, that is: nothing goes from a server.
    picker.SetDeleteEnabled(this.m_deleteEnabled && !this.IsBrowsingKtpProject());
    picker.SetSrcDir(this.m_desktopFolderPath);
    picker.SetEmptyTitle(texts.LABEL_Empty);
    picker.SetEmptyDescription(this._GetEmptyDescription());
    picker.SetEmptySearchTitle(kitTexts.LABEL_NoSearchResults);
    // The picker may already hold a search text. It is kept here so that the search box can show
    // it and OnSearch can tell a real change from a repetition.
    this.m_searchText = picker.GetSearchText();
    picker.OnProjectSelected = (model) => this._OnProjectSelected(model);
    picker.OnProjectOpened = (model) => this._OnProjectOpened(model);
    if (this.IsBrowsingKtpProject()) this._ListRepository(picker);
    else this._ListModels(picker);
    picker.FitInView(pane);
    // The name of the property that identifies a favourite. _OnProjectSelected has to look up by
    // the same identity: cacheItemId in a repository, the path on the device.
    this.LoadFavorites(this.IsBrowsingKtpProject() ? "cacheItemId" : "path");
  }
  /**
   * The first match wins, so a folder of the device comes before everything else. Without a
   * folder, the type "Prevane" gives LABEL_NoVornixsForPrevane, while a repository of a type not
   * named here falls through to the text for folders.
   */
  private _GetEmptyDescription(): string {
    if (this.m_desktopFolderPath !== null) return texts.LABEL_NoVornixsInFolder;
    if (!this.IsBrowsingKtpProject()) return texts.LABEL_NoVornixsOnDevice;
    if (this.m_ktpRepositoryType === "ProjectContent") return texts.LABEL_NoVornixsForProject;
    if (this.m_ktpRepositoryType === "Prevane") return texts.LABEL_NoVornixsForPrevane;
    return texts.LABEL_NoVornixsInFolder;
  }
  /**
   * The picker keeps its own way of fetching here; only the samples filter, the tiles and the end
   * of a fetch are taken over. _ListRepository replaces the fetching too.
   */
  private _ListModels(picker: OstrelUiProjectPicker): void {
    if (DeviceIsPhone()) picker.SetListRowHeight(phoneModelRowHeight);
    if (this.m_samplesOnly) {
      picker.HaveCustomFilter = () => true;
      // Strictly true, so a record without the property is left out as well.
      picker.CustomFilter = ({ sample }) => sample === true;
    }
    picker.CreateItemView = () => this.CreateItemView();
    picker.ConfigureItemView = (tile, position) => this.ConfigureItemView(tile, position);
    picker.OnFetchItemsDone = () => this._PickerOnFetchItemsDone();
  }
  private _ListRepository(picker: OstrelUiProjectPicker): void {
    // Read once, when the list is made: the callback below does not look at the path again,
    // however people move on.
    const isEmpty = this.m_ktpShortcutPath.length === 0;
    picker.FetchItems = () => (isEmpty ? this.FetchEmptyItems() : this.FetchKtpItems());
    // What is on the device changes nothing on the server.
    picker.OnDeviceFilesChanged = () => {};
    // A fetch without a result counts as an empty list, so SetKtpItems can rely on an array.
    picker.SetItems = (items) => this.SetKtpItems((items ?? []) as any[]);
    picker.CreateItemView = () => this.CreateKtpItemView();
    picker.ConfigureItemView = (tile, position) => this.ConfigureKtpItemView(tile as FavoriteTile, position);
    picker.GetIconForItem = (record) => this.GetIconForKtpItem(record);
  }

  CreateItemView(): FavoriteTile {
    return this._CreateTile(48);
  }
  /**
   * The kit's method has to be called through the prototype. The picker's own property of that
   * name leads back here, so calling it would never end. The star comes after, as an addition to
   * the tile that the kit has filled.
   */
  ConfigureItemView(view: MobileVylUiView, position: number): void {
    if (!this.m_picker) return;
    OstrelUiProjectPicker.prototype.ConfigureItemView.call(this.m_picker, view, position);
    const { m_favoriteButton: star } = view as FavoriteTile;
    this.UpdateFavoriteButtonImage(position, star);
    // Position and star are fixed now, but modelInfo is read at the press, so the press takes the
    // record that the tile holds by then.
    star.OnPressed(() => this.OnFavorite(position, star, (view as FavoriteTile).modelInfo));
  }

  /**
   * The flag is set on the record before the kit's handler runs, so that the handler finds it up
   * to date. A model without a key is looked up as an empty string. The prototype is needed for
   * the same reason as in ConfigureItemView.
   */
  private _OnProjectSelected(model: ModelRecord): void {
    if (!this.m_picker) return;
    const key = this.IsBrowsingKtpProject() ? model.cacheItemId : model.srcPath;
    model.favorite = this.m_modelFavorites.has(key ?? "");
    OstrelUiProjectPicker.prototype.OnProjectSelected.call(this.m_picker, model);
  }
  private _OnProjectOpened(modelInfo: ModelRecord): void {
    if (!this.m_isAndroidActivityActive) return;
    // The model carries a copy of the path where it was listed, so later navigation cannot change
    // it. Models listed without a path get none.
    if (this.m_listedPath.length > 0) modelInfo.ktpShortcutPath = [...this.m_listedPath];
    OstrelUiProjectPicker.ClearThumbnailCache();
    // Ends work on change sets before another page takes over.
    this._CancelChangeSets();
    const { m_projectInfo: projectInfo, m_title: lastPageName } = this;
    // This page's title becomes the next page's lastPageName.
    MobileVylUiViewGroup.LoadByName("VornixIndex", null, { modelInfo, projectInfo, lastPageName });
  }

  // Change sets.

  private _CreateChangeSetsHelper(): void {
    // The button exists only after CreateToolbarBottomPane, so calling this earlier would silently
    // leave the page without a helper.
    if (!this.m_updateAllButton) return;
    const isRepository = this.IsBrowsingKtpProject();
    // In a repository the refresh button already has its own handler, so the helper gets none.
    const refresh = isRepository ? null : this.m_refreshButton;
    this.m_changeSetsHelper = new ChangeSetsHelper(
      this.m_picker,
      this.m_updateAllButton,
      refresh,
      isRepository,
    );
  }
  _PickerOnFetchItemsDone(): void {
    // A fetch may end before the helper exists, as the list is built first; then nothing is
    // started.
    this.m_changeSetsHelper?.StartOperation();
  }
  _CancelChangeSets(): void {
    // Called when a model opens and again on unloading. The helper is not cleared here, so both
    // calls can reach the same one.
    this.m_changeSetsHelper?.WillDelete();
  }

  // The tools over the list.

  CreateToolbarBottomPane(container: MobileVylUiContainerView, toolbar: TorviskToolbar): void {
    const { m_picker: picker } = this;
    const isRepository = this.IsBrowsingKtpProject();
    const { l10n } = OrvendelUi;
    const search = new OstrelUiSearchBox(ColorScheme.Light);
    search.SetWidth(DeviceIsPhone() ? 150 : 260);
    // Done before the handler is attached, so filling the box is not taken for a search.
    if (this.m_searchText) search.SetSearchValue(this.m_searchText);
    search.OnSearchValueChange = (value) => this.OnSearch(value);
    this.m_searchBox = search;
    const mode = new OstrelUiGridListViewModeButton(picker, white);
    const sort = isRepository
      ? new SortButton(picker, white)
      : new OstrelUiProjectPickerSortButton(picker, white);
    const refresh = this._CreateTool(
      "refresh_dark_24.png",
      isRepository ? texts.TASK_TOOLTIP_Refresh : l10n.TASK_TOOLTIP_Refresh,
    );
    this.m_refreshButton = refresh;
    const updateAll = this._CreateTool("download_light_24.png", l10n.LABEL_UpdateAll);
    updateAll.Hide();
    this.m_updateAllButton = updateAll;
    const tools: MobileVylUiView[] = [refresh, sort, mode, search];
    if (isRepository) {
      refresh.OnPressed(() => this.RefreshKTPNavigationItems());
      if (this.m_uploadMarkup) {
        const upload = this._CreateTool("upload_dark.png", l10n.Label_UploadToKtp);
        upload.OnPressed(() => this.OnUploadtoKtpPressed());
        // Put at the front because tools[0] marks where the path has to end.
        tools.unshift(upload);
      }
    }

    const pane = new MobileVylUiContainerView();
    pane.SetHeight(barHeight);
    pane.AlignLeftToLeft(toolbar);
    pane.AlignRightToRight(toolbar);
    pane.AlignBottomToBottom(toolbar);
    toolbar.AddView(pane);
    // Without the button for updating all, the first tool in a repository is the upload button or
    // else the refresh button, the same view that is passed on as the path's right edge.
    pane.FillH(isRepository ? tools : [updateAll, ...tools], null, 0, 8, null);
    if (isRepository) this._CreatePathPane(container, pane, tools[0]);
    search.SetFocus();
  }
  private _CreateTool(icon: string, tooltip?: string): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.SetDimensions(barHeight, barHeight);
    button.SetIcon(new MobileVylUiResourcePath(icon), white, iconSize, iconSize);
    if (tooltip) button.SetTooltip(tooltip);
    return button;
  }
  /**
   * The path is a child of the container rather than of the toolbar, because it has to be able to
   * move out below it.
   */
  private _CreatePathPane(
    container: MobileVylUiContainerView,
    tools: MobileVylUiContainerView,
    firstTool: MobileVylUiView,
  ): void {
    const pane = new MobileVylUiHorizontalScrollView();
    pane.SetBackgroundColor(TorviskUiTheme.toolbarBackgroundColor);
    container.AddView(pane);
    this.m_ktpShortcutPathPane = pane;
    this.m_placePath = () => {
      // Only phones can lack room: there a width of 579 sends the path below the tools, and 580
      // keeps it beside them. Larger devices pass at any width.
      const hasRoom = !DeviceIsPhone() || tools.GetWidth() >= leastWidthForPath;
      if (hasRoom) {
        pane.AlignLeftToLeft(tools, 8);
        pane.AlignRightToLeft(firstTool);
        pane.AlignTopToTop(tools);
      } else {
        pane.AlignLeftToLeft(tools);
        pane.AlignRightToRight(tools);
        pane.AlignTopToBottom(tools);
      }
      // Below the tools an empty path takes no height, so the list starts right under the toolbar.
      // With at least one view it gets 48.
      pane.SetHeight(hasRoom || pane.GetViews().length > 0 ? barHeight : 0);
      // This holds in both places: beside the tools the path ends where the toolbar does, below
      // them the list starts under the band.
      this.m_bottomPane?.AlignTopToBottom(pane);
    };
    // The width is known only after layout and changes when the device is turned, so the place is
    // worked out anew each time.
    tools.OnLayoutChanged = () => this.m_placePath?.();
    tools.RequestLayoutChangedCallback();
    this.UpdateKtpShortcutPathPane();
  }
  /**
   * The views have to be filled in first, since the height of the band depends on whether there
   * are any. Until _CreatePathPane has run there is no place to work out.
   */
  override UpdateKtpShortcutPathPane(): void {
    super.UpdateKtpShortcutPathPane();
    this.m_placePath?.();
  }

  /**
   * An unchanged value must not throw the list back to its top. A new one does, since the old
   * offset means nothing among other results.
   */
  OnSearch(value: string): void {
    if (value === this.m_searchText) return;
    this.m_searchText = value;
    this.m_picker?.ScrollToVerticalOffset(0);
    this.m_picker?.SetSearchText(value);
  }
}
