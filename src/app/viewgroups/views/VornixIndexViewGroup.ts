/**
 * What there is to see in a model: its name, its picture and its saved views. One tap opens a view in the model viewer; the only
 * one of a model opens by itself.
 */
import { FontWeight, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import {
  MobileVylUiAbsolutePath,
  type MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import { FTI_FAVORITES_FILE_ADD, FTI_FAVORITES_FILE_REMOVE } from "../../../gen/features.ts";
import { APPSTATE_ModelName } from "../../../gen/keys.ts";
import { FavoritesHandler } from "../../../MobileUtils/FavoritesHandler.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ModelRecord, ProjectRecord } from "../../../MobileUtils/records.ts";
import { VylProjectFileHandler } from "../../../MobileUtils/VylProjectFileHandler.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import { GetIconForFile } from "../../../OstrelUi/icons.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { LayoutScheme } from "../../../OstrelUi/schemes/LayoutScheme.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { RemoveFileProtocolPrefix } from "../../../OstrelUi/text/names.ts";
import { FileSizeString } from "../../../OstrelUi/text/numbers.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { ThumbnailTile } from "../../../OstrelUi/tiles/ThumbnailTile.ts";
import { TorviskFrontstageBackButton } from "../../../OstrelUi/torvisk/TorviskFrontstageBackButton.ts";
import { TorviskOpenBackstageButton } from "../../../OstrelUi/torvisk/TorviskOpenBackstageButton.ts";
import { TorviskToolbar } from "../../../OstrelUi/torvisk/TorviskToolbar.ts";
import { formatDate } from "../../../OstrelUi/widgets/browser/ModelOpeningView.ts";
import { OstrelUiGridListView } from "../../../OstrelUi/widgets/browser/OstrelUiGridListView.ts";
import { OstrelUiGridListViewModeButton } from "../../../OstrelUi/widgets/browser/OstrelUiGridListViewModeButton.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { findViews, requestViews, type ViewRecord } from "../../savedViews.ts";
import { createStar, showStar } from "../star.ts";
import { onViewListError, openSavedView } from "./openSavedView.ts";

/**
 * Loading without these parameters means the way back, not a page without a model.
 */
export interface VornixIndexParameters {
  modelInfo?: ModelRecord;
  projectInfo?: ProjectRecord;
  /** Stands beside the arrow that leads back. */
  lastPageName?: string;
}

const texts = englishTexts("Orvendel", [
  "BSTAB_LABEL_VornixIndex",
  "LABEL_Views",
  "LABEL_Documents",
  "LABEL_Favorites",
  "FORMAT_NViews",
  "LABEL_1View",
  "FORMAT_NDocuments",
  "LABEL_1Document",
  "LABEL_No3DViewsTitle",
  "LABEL_No3DViewsDesc",
  "LABEL_NoDocsTitle",
  "LABEL_NoDocsDesc",
]);
const kitTexts = englishTexts("OstrelUi", ["LABEL_NoSearchResults"]);

/** What is listed. */
const viewsMode = 0;
/**
 * These numbers also index m_searchTextForMode and the titles of the mode picker, so all three
 * have to keep the same order.
 */
const documentsMode = 1;

/**
 * Colours carry their opacity in the last byte: 0x000000ff is solid black, while the 0x00000000
 * used further down is fully transparent.
 */
const backgroundColor = 0xeef0f3ff;
const black = 0x000000ff;
const white = 0xffffffff;
/**
 * The height of the information pane when it lies above the list, and its width when it stands
 * beside it.
 */
const infoSize = 152;
const barHeight = 48;
const pickerHeight = 32;
const searchWidth = 260;
const textHeight = 24;
/** From the date to the number of views beside it. */
const viewsOffset = 250;
/** A phone held upright has the model's information above the list. */
const leastSideBySide = 580;

const desktopNameSpace = "Quorvel.TorviskDesktopState";
const directOpenKey = "AppSettings.Message.DirectFileOpen";

/**
 * Callers compare the result with true itself, so an unset or odd value counts as no.
 */
const readDirectOpen = (): Promise<unknown> =>
  inTime(MobileVyl.LocalState.GetValue(desktopNameSpace, directOpenKey));

type Document = { name?: string };

/**
 * Loading goes from OnLoad over _Build to _AskForViews; the answer goes through _OnViews, which
 * either opens a view or hands all of them to ProcessViews. The picker doesn't get items pushed
 * into it: it is told to show them and fetches them through _FetchItems from m_savedViews or
 * m_documents. So these fields have to be set before UpdateItems is called. Opening a view unloads
 * the page first.
 */
export class VornixIndexViewGroup extends MobileVylUiViewGroup {
  static l10n = texts;
  /** For the way back, on which nobody gives any. */
  static s_lastLoadParameters: VornixIndexParameters = {};

  /**
   * Both handlers are attached to the global messenger and so have to be detached in OnUnload.
   */
  readonly m_vylProjectFileHandler = new VylProjectFileHandler(Messenger.global);
  readonly m_favoritesHandler = new FavoritesHandler(Messenger.global);
  /**
   * Counts what is being waited for, so each begin needs its end; OnUnload clears whatever is
   * left.
   */
  readonly m_loading = new LoadingCount();

  m_modelInfo: ModelRecord | null = null;
  m_projectInfo: ProjectRecord | null = null;
  /** Known once the views have come. */
  m_openedFromBackstage: boolean | undefined;
  m_selectedMode = viewsMode;
  /**
   * One text for each mode, so that switching to the documents and back brings the earlier search
   * again.
   */
  m_searchTextForMode = ["", ""];
  /**
   * Null means that no views have come yet and makes _FetchItems ask for them. An empty array is
   * an answer: the model has none.
   */
  m_savedViews: ViewRecord[] | null = null;
  /** For views that couldn't be had. */
  m_askAgain = () => {};
  m_documents: Document[] | null = null;

  m_toolbar: TorviskToolbar | null = null;
  m_infoPane: MobileVylUiContainerView | null = null;
  m_setupPane: MobileVylUiContainerView | null = null;
  m_pickerPane: MobileVylUiContainerView | null = null;
  m_picker: OstrelUiGridListView | null = null;
  m_searchBox: OstrelUiSearchBox | null = null;
  m_caption: MobileVylUiTextView | null = null;
  m_modePicker: MobileVylUiHorizontalPicker | null = null;
  m_viewsField: MobileVylUiTextView | null = null;
  /** Puts the parts of the information beside or below each other. */
  m_placeInfo: ((isColumn: boolean) => void) | null = null;

  override GetName(): string {
    return "VornixIndex";
  }

  /**
   * Nothing is built before the texts are there. The parameters are stored statically, because the
   * next load may come without any and then builds the same model's page again.
   */
  override OnLoad(parameters?: VornixIndexParameters | null): void {
    const isFromBackstage = !parameters;
    if (parameters) VornixIndexViewGroup.s_lastLoadParameters = parameters;
    LocalizeStrings("OstrelUi", kitTexts);
    LocalizeStrings("Orvendel", texts, () => {
      // The page can be unloaded while the texts are still being fetched; building it then would
      // fill a page that has gone.
      if (!this.__destroyed) this._Build(isFromBackstage);
    });
  }
  /**
   * The order matters: the panes align to the toolbar, CreateSetupPane also creates the picker
   * that CreatePickerPane places, and _AskForViews needs that picker for its spinner.
   */
  private _Build(isFromBackstage: boolean): void {
    const { modelInfo = {}, projectInfo, lastPageName } = VornixIndexViewGroup.s_lastLoadParameters;
    this.m_modelInfo = modelInfo;
    this.m_projectInfo = projectInfo ?? null;
    MobileVyl.AbstractUiState.SetValue(APPSTATE_ModelName, modelInfo.name);
    // Writes into the caller's own record, which s_lastLoadParameters holds too, so a star that is
    // changed here is still right on the way back. A favorite that is already true or false stays.
    modelInfo.favorite ??= false;

    const container = new MobileVylUiContainerView();
    container.SetBackgroundColor(backgroundColor);
    container.FitInView(this.GetContainerView());
    const back = isFromBackstage
      ? new TorviskOpenBackstageButton()
      : new TorviskFrontstageBackButton(lastPageName);
    this.m_toolbar = new TorviskToolbar(texts.BSTAB_LABEL_VornixIndex, [back], null, true);
    this.m_toolbar.Attach(container);
    this.CreateInfoPane(container);
    this.CreateSetupPane(container);
    this.CreatePickerPane(container);
    // The panes get their sizes only from this callback, and it is requested once by hand so that
    // the first layout isn't missed.
    container.OnLayoutChanged = (_left, _top, width, height) => this._Place(width, height);
    container.RequestLayoutChangedCallback();
    this._AskForViews(isFromBackstage);
  }
  /**
   * Runs when the page is built and again when _FetchItems finds no views. Both use the key
   * "views", so an answer to an earlier request that comes after a retry can still fill the list.
   */
  private _AskForViews(isFromBackstage: boolean): void {
    const { m_picker: picker } = this;
    const answer = this._OrEarlier("views", requestViews(this.m_modelInfo?.projectInfoDir));
    // The spinner covers the picker only, which leaves the button that leads back free to use.
    this.m_loading.until(answer, picker, patience.answer);
    const take = (views: ViewRecord[]) => this._OnViews(views, isFromBackstage);
    // Keeps isFromBackstage for the retry; otherwise a second attempt could treat the way back as
    // a first visit and open a view directly.
    this.m_askAgain = () => this._AskForViews(isFromBackstage);
    // Being late only shows the unavailable view, since the answer may still come. A real failure
    // shows it as well and then also raises the alert.
    const onLate = () => picker?.ShowUnavailable();
    const fail = (error: unknown) => {
      onLate();
      onViewListError(error);
    };
    this._TakeLatest("views", answer, take, fail, { patience: patience.answer, onLate });
  }
  /**
   * On the way back the setting for direct opening isn't even read. With it switched on, people
   * who leave the viewer would otherwise be sent straight into it again.
   */
  private _OnViews(views: ViewRecord[], isFromBackstage: boolean): void {
    this.m_openedFromBackstage = isFromBackstage;
    const list = () => this.ProcessViews(views);
    if (isFromBackstage) list();
    else {
      // Only a stored true together with at least one view opens directly, and it takes the first
      // view in the order received. Any other value, an empty list or a failed read leads to the
      // list.
      this._TakeLatest(
        "direct open",
        readDirectOpen(),
        (isDirect) => (isDirect === true && views.length > 0 ? this.OpenSelectedItemView(views[0]) : list()),
        list,
      );
    }
  }

  /**
   * Also runs from OpenSelectedItemView, before the viewer opens. With m_modelInfo null, later
   * calls to OnFavorite or OpenSelectedItemView return early, and with the panes null _Place does
   * nothing.
   */
  override OnUnload(): void {
    this.m_vylProjectFileHandler.Detach();
    this.m_favoritesHandler.Detach();
    this.m_loading.clear();
    this.GetContainerView().RemoveAllViews();
    this.m_modelInfo = null;
    this.m_infoPane = this.m_setupPane = this.m_pickerPane = this.m_picker = null;
  }

  // Places.

  private _Place(width: number, height: number): void {
    const { m_infoPane: info, m_setupPane: setup, m_toolbar: toolbar } = this;
    // The callback can come before there is a width, or after OnUnload has dropped the panes.
    if (!info || !setup || !toolbar || width <= 0) return;
    // Only a phone at least 580 wide gets the column. With a toolbar 50 high, a phone of 700 by
    // 360 has information of 152 by 310 and a list 548 wide. At 400 wide the information is 400 by
    // 152 and the list lies below it over the full width.
    const isColumn = DeviceIsPhone() && width >= leastSideBySide;
    info.SetDimensions(isColumn ? infoSize : width, isColumn ? height - toolbar.GetHeight() : infoSize);
    // The picker's pane hangs on the left and top of this bar, so moving the bar moves the list
    // along.
    if (isColumn) setup.AlignTopToBottom(toolbar);
    else setup.AlignTopToBottom(info);
    setup.SetWidth(isColumn ? width - infoSize : width);
    this.m_placeInfo?.(isColumn);
  }

  // The model.

  CreateInfoPane(container: MobileVylUiContainerView): void {
    // Creates the parts and those alignments that hold in both layouts. The size of the pane comes
    // from _Place, and the rest of the places from m_placeInfo, which _Place calls too.
    const { SmallMargin: margin } = LayoutScheme.current;
    const { name, thumbnailPath, creationDate, fileSize } = this.m_modelInfo ?? {};
    const pane = new MobileVylUiContainerView();
    pane.AlignLeftToLeft(container);
    if (this.m_toolbar) pane.AlignTopToBottom(this.m_toolbar);
    container.AddView(pane);
    this.m_infoPane = pane;

    const buttonSize = DeviceIsPhone() ? 36 : 48;
    const favorite = createStar(texts.LABEL_Favorites, buttonSize);
    favorite.OnPressed(() => this.OnFavorite(favorite));
    this._ShowFavorite(favorite);
    const title = this.CreateInfoField(pane, name);
    title.SetIsMultiline(true);
    title.SetHeight(buttonSize);
    title.SetTextVerticalAlignment(VerticalAlignment.Middle);
    const picture = new MobileVylUiImageView();
    // Leaves a margin on both sides: with a margin of 8 the picture is 136 square.
    const side = infoSize - 2 * margin;
    picture.SetDimensions(side, side);
    picture.SetPath(
      thumbnailPath
        ? new MobileVylUiAbsolutePath(thumbnailPath)
        : new MobileVylUiResourcePath("documentvornix_128.png"),
    );
    const date = this.CreateInfoField(pane, creationDate ? formatDate(creationDate) : "");
    // The size hangs below the date, so a date without height lets it move up instead of leaving
    // an empty line.
    if (!creationDate) date.SetHeight(0);
    const size = this.CreateInfoField(pane, FileSizeString(fileSize ?? 0));
    const views = this.CreateInfoField(pane, "");
    this.m_viewsField = views;
    for (const view of [favorite, picture]) pane.AddView(view);

    title.AlignLeftToRight(favorite);
    title.AlignTopToTop(favorite);
    title.AlignRightToRight(pane, margin);
    size.AlignTopToBottom(date);
    // Runs on each change of layout, so both branches have to set the same edges of the star, the
    // picture and the date; an edge set in one branch only would keep its value from the other
    // layout.
    this.m_placeInfo = (isColumn) => {
      // Only a wide layout that isn't on a phone has the number of views level with the date, at
      // 152 + 250 = 402 from the left. Otherwise it goes below the size, at the same left edge as
      // the date.
      const hasRoomBeside = !isColumn && !DeviceIsPhone();
      if (isColumn) {
        favorite.AlignLeftToLeft(pane);
        favorite.AlignTopToTop(pane);
        picture.AlignTopToBottom(favorite);
        date.AlignTopToBottom(picture, margin);
      } else {
        picture.AlignTopToTop(pane, margin);
        favorite.AlignLeftToRight(picture);
        favorite.AlignTopToTop(pane, margin);
        date.AlignTopToBottom(favorite);
      }
      picture.AlignLeftToLeft(pane, margin);
      const left = isColumn ? margin : infoSize;
      for (const field of [date, size]) field.AlignLeftToLeft(pane, left);
      views.AlignLeftToLeft(pane, hasRoomBeside ? left + viewsOffset : left);
      if (hasRoomBeside) views.AlignTopToTop(date);
      else views.AlignTopToBottom(size);
    };
  }
  /** One line of the information. Its place comes with the layout. */
  CreateInfoField(container: MobileVylUiContainerView, text?: string | null): MobileVylUiTextView {
    const field = new MobileVylUiTextView();
    field.Configure({ height: textHeight, text: { text, size: 14, color: black } });
    container.AddView(field);
    return field;
  }

  private _ShowFavorite(button: MobileVylUiButton): void {
    showStar(button, this.m_modelInfo?.favorite === true, black);
  }
  /**
   * Changes the record and the star at once, without waiting for an answer to the messages.
   * Without a model or a project nothing happens, not even to the star.
   */
  OnFavorite(button: MobileVylUiButton): void {
    const { m_modelInfo: modelInfo, m_projectInfo: projectInfo } = this;
    if (!modelInfo || !projectInfo) return;
    const isFavorite = !modelInfo.favorite;
    modelInfo.favorite = isFavorite;
    Analytics.trackFeature(isFavorite ? FTI_FAVORITES_FILE_ADD : FTI_FAVORITES_FILE_REMOVE);
    this._ShowFavorite(button);
    // The message says whether to clear, the opposite of the new state: switching the star on
    // sends clear as false.
    this.m_vylProjectFileHandler.SetFavorite({ projectInfo, modelInfo, clear: !isFavorite });
    const { cacheItemId } = modelInfo;
    // Only a model with such an id also has its favorite kept through the second handler.
    if (!cacheItemId) return;
    if (isFavorite) this.m_favoritesHandler.AddFavorite(cacheItemId);
    else this.m_favoritesHandler.RemoveFavorite(cacheItemId);
  }

  // The bar above the list.

  CreateSetupPane(container: MobileVylUiContainerView): void {
    // Builds the bar and also the picker, as the button for the view mode has to be tied to it.
    // The bar's left edge isn't set here: its width from _Place and its right edge give it.
    const { SmallMargin: margin } = LayoutScheme.current;
    const isPhone = DeviceIsPhone();
    const pane = new MobileVylUiContainerView();
    pane.SetHeight(barHeight);
    pane.AlignRightToRight(container);
    container.AddView(pane);
    this.m_setupPane = pane;

    const caption = new MobileVylUiTextView();
    caption.Configure({
      height: barHeight,
      text: {
        text: texts.LABEL_Views,
        size: 22,
        color: black,
        weight: FontWeight.Bold,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    caption.GetWidthFromPlatformTarget();
    caption.AlignLeftToLeft(pane, margin);
    this.m_caption = caption;

    const modes = new MobileVylUiHorizontalPicker();
    modes.ConfigureFromTheme(ColorScheme.Light);
    modes.SetDimensions(isPhone ? 130 : 170, pickerHeight);
    modes.SetTitles(texts.LABEL_Views, texts.LABEL_Documents);
    // The index is used directly as the mode, so the titles have to come as views, then documents.
    modes.OnChoicePicked = (index) => this.OnModeSelected(index);
    modes.AlignLeftToLeft(pane, margin);
    // Centres the picker in the bar: (48 - 32) / 2 leaves 8 above and below.
    modes.AlignTopToTop(pane, (barHeight - pickerHeight) / 2);
    // Stands in the same place as the caption, so only one of the two may be visible.
    // ProcessEmbeddedFiles swaps them once there are documents.
    modes.Hide();
    this.m_modePicker = modes;

    const search = new OstrelUiSearchBox(ColorScheme.Light);
    search.OnSearchValueChange = (value) => this.OnSearch(value);
    search.AlignRightToRight(pane, margin);
    search.AlignTopToTop(pane);
    this.m_searchBox = search;
    const mode = new OstrelUiGridListViewModeButton();
    mode.AlignTopToTop(pane);
    // On a phone the search box takes all the room between the mode button and the right margin.
    // Elsewhere it is 260 wide and the button stands to its left.
    if (isPhone) {
      mode.AlignLeftToRight(caption, margin);
      search.AlignLeftToRight(mode);
    } else {
      search.SetWidth(searchWidth);
      mode.AlignRightToLeft(search);
    }
    for (const view of [caption, modes, mode, search]) pane.AddView(view);
    this.m_picker = this._CreatePicker();
    mode.SetPicker(this.m_picker);
    search.SetFocus();
  }

  // The list.

  private _CreatePicker(): OstrelUiGridListView {
    const { SmallMargin: margin } = LayoutScheme.current;
    const picker = new OstrelUiGridListView(
      "VornixIndex.Picker",
      ThumbnailTileMode.Tile,
      [margin, 0, margin, 0],
      [margin, 0, margin, margin],
    );
    picker.SetPlatformTargetId("backstage_0_GridListView");
    picker.SetRememberLastSettings(false);
    picker.SetMinColumnWidth(DeviceIsPhone() ? 150 : 220);
    picker.SetMinimumHorizontalSpacing(margin);
    picker.SetVerticalSpacing(margin);
    picker.SetListRowHeight(60);
    picker.SetThumbnailAspect(1);
    picker.SetGridBackgroundColor(0x00000000);
    picker.SetEmptySearchTitle(kitTexts.LABEL_NoSearchResults);
    // The picker asks for its items and tiles through these three callbacks. The first gets the
    // picker as an argument and reads the mode and the lists when it is called, so it serves views
    // and documents alike.
    picker.FetchItems = () => this._FetchItems(picker);
    picker.CreateItemView = () => this.CreateItemView();
    picker.ConfigureItemView = (view, position) => this.ConfigureItemView(view, position);
    return picker;
  }
  CreatePickerPane(container: MobileVylUiContainerView): void {
    const pane = new MobileVylUiContainerView();
    if (this.m_setupPane) {
      // Left and top follow the bar, right and bottom the page, so _Place never has to size the
      // list itself.
      pane.AlignLeftToLeft(this.m_setupPane);
      pane.AlignTopToBottom(this.m_setupPane);
    }
    pane.AlignRightToRight(container);
    pane.AlignBottomToBottom(container);
    container.AddView(pane);
    this.m_picker?.FitInView(pane);
    this.m_pickerPane = pane;
  }
  /**
   * Ends in one of three ways: it asks for views that haven't come, opens the only view, or hands
   * the items of the current mode to the picker.
   */
  private _FetchItems(picker: OstrelUiGridListView): void {
    const { m_savedViews: views, m_documents: documents } = this;
    if (this.m_selectedMode === viewsMode && !views) {
      this.m_askAgain();
      return;
    }
    // A single view opens by itself only while there are no documents, since with them there is
    // still something to choose. Opening unloads the page, so the picker mustn't be touched
    // afterwards.
    if (this.m_selectedMode === viewsMode && views?.length === 1 && !documents?.length) {
      this.OpenSelectedItemView(views[0]);
      return;
    }
    picker.SetItems((this.m_selectedMode === viewsMode ? views : documents) ?? []);
    picker.UpdateFilteredItems();
  }

  OnModeSelected(index: number): void {
    if (index === this.m_selectedMode) return;
    // The mode has to change before the search box gets its text. If the box reports that text,
    // OnSearch compares it with the one stored for the new mode, finds them equal and stops. With
    // the old mode still set, it would overwrite that mode's search.
    this.m_selectedMode = index;
    this.UpdateEmptyText();
    const searchText = this.m_searchTextForMode[index];
    this.m_searchBox?.SetSearchValue(searchText);
    this.m_picker?.SetSearchText(searchText, true);
    this.UpdateItems();
  }
  OnSearch(value: string): void {
    if (value === this.m_searchTextForMode[this.m_selectedMode]) return;
    this.m_searchTextForMode[this.m_selectedMode] = value;
    // Goes back to the top, because a shorter list of matches could otherwise lie above the part
    // being shown.
    this.m_picker?.ScrollToVerticalOffset(0);
    this.m_picker?.SetSearchText(value);
  }
  UpdateEmptyText(picker = this.m_picker): void {
    const isViews = this.m_selectedMode === viewsMode;
    picker?.SetEmptyTitle(isViews ? texts.LABEL_No3DViewsTitle : texts.LABEL_NoDocsTitle);
    picker?.SetEmptyDescription(isViews ? texts.LABEL_No3DViewsDesc : texts.LABEL_NoDocsDesc);
  }
  UpdateItems(): void {
    this.m_picker?.ShowItems();
  }

  ProcessViews(views: ViewRecord[]): void {
    this.UpdateEmptyText();
    // Has to be set before UpdateItems: _FetchItems reads it and would ask the host again if it
    // were still null.
    this.m_savedViews = views;
    const { length } = views;
    // Only exactly one has its own text; none gives "0 Views" and three give "3 Views".
    this.m_viewsField?.SetText(length === 1 ? texts.LABEL_1View : sprintf(texts.FORMAT_NViews, length));
    // While documents are shown the views are only stored, and appear when the mode changes back.
    if (this.m_selectedMode === viewsMode) this.UpdateItems();
  }
  /** With documents there is a choice between them and the views. */
  ProcessEmbeddedFiles({ fileList }: { fileList?: Document[] }): void {
    this.m_documents = fileList ?? null;
    // An empty or missing list leaves the caption in place and offers no choice of mode.
    if (fileList?.length) {
      this.m_caption?.Hide();
      this.m_modePicker?.Show();
    }
    if (this.m_selectedMode === viewsMode) this.UpdateItems();
  }

  CreateItemView(): MobileVylUiView {
    const tile = new ThumbnailTile(true, this.m_picker?.GetMode());
    tile.SetBackgroundColor(0x00000000);
    tile.SetPlatformTargetId("OpenGridListItem");
    return tile;
  }
  /**
   * The same tile serves views and documents, so colours and picture are set anew for the current
   * mode each time. Without an item at the position the tile is left as it is.
   */
  ConfigureItemView(view: MobileVylUiView, position: number): void {
    const item: ViewRecord | null = this.m_picker?.GetItem(position);
    if (!item) return;
    const tile = view as ThumbnailTile;
    const isList = this.m_picker?.GetMode() === ThumbnailTileMode.List;
    const isDocument = this.m_selectedMode === documentsMode;
    tile.ForgetItem();
    tile.SetThumbnailBackgroundColor(isDocument ? white : black);
    // Views have white text on black and documents black on white. Rows in list mode keep the text
    // colour they have.
    if (!isList) tile.SetTileInfoForegroundColor(isDocument ? black : white);
    if (isDocument) {
      // Documents have no thumbnail here, so an icon is chosen by the name: 64 for a row, 128 for
      // a tile.
      const side = isList ? 64 : 128;
      const icon = GetIconForFile(item.name ?? "", side);
      tile.SetIconPath(icon, false, isList ? 0 : side, !isList, true);
    } else tile.SetIconPath(item.thumbnailFileName && RemoveFileProtocolPrefix(item.thumbnailFileName));
    tile.SetName(item.name);
    if (!isList) tile.SetTooltip(item.name ?? "");
    // Keeps the position, not the item: SelectItem looks it up at the moment of the tap.
    tile.OnPressed(() => this.SelectItem(view, position));
  }
  SelectItem(_view: MobileVylUiView, position: number): void {
    const item = this.m_picker?.GetItem(position);
    if (!item) return;
    if (this.m_selectedMode === viewsMode) {
      this.OpenSelectedItemView(item);
      return;
    }
    // Only the iOS platform gets a spinner. It starts before the message is sent, so the
    // completion can't come before anyone listens.
    if (this.m_infoPane?.IsIosPlatform()) this._WaitForDocument();
    MobileVyl.Messages.SendToUiThread(new Message("Torvisk.FrontStage.Message.PreviewEmbeddedFile", item));
  }
  /** There the host takes a while to extract it. */
  private _WaitForDocument(): void {
    this.m_loading.begin(this.GetContainerView());
    // Stops listening at the first completion, so that one begin is matched by one end even if
    // further documents are extracted later.
    const stop = this._ListenToMessages("Torvisk.Ui.Message.EmbeddedFileExtraction.Completed", () => {
      stop();
      this.m_loading.end();
    });
  }

  // Opening.

  OpenSelectedItemView({ id }: ViewRecord): void {
    // Takes both records into local variables first, because Unload sets m_modelInfo to null while
    // the opening below still needs the directory. A second tap after that finds no model and
    // returns.
    const { m_modelInfo: modelInfo, m_projectInfo: projectInfo } = this;
    if (!modelInfo) return;
    // Has to come before Unload, which detaches this handler.
    if (projectInfo) this.m_vylProjectFileHandler.AddRecent({ projectInfo, modelInfo });
    const { projectInfoDir } = modelInfo;
    this.Unload();
    openSavedView(id, { projectInfoDir, projectInfo });
  }
  /** For hosts that open a model by themselves: tells the app, and shows the whole of it. */
  _SendModelOpenedMessage(modelInfo: ModelRecord): void {
    MobileVyl.Messages.SendToUiThread(new Message("Torvisk.FrontStage.Message.ModelOpened", { modelInfo }));
    readDirectOpen().Then((isDirect) => {
      // Asks for exactly false: undefined means that the views haven't come, and then the camera
      // is left alone just as on the way back.
      if (isDirect !== true || this.m_openedFromBackstage !== false) return;
      MobileVyl.Messages.SendToUiThread(new Message("Torvisk.FrontStage.Message.Camera.Fit_Iso", {}));
    });
  }

  /** Calls back with the open model's views whose names contain the text, and whether there are any. */
  static GetSavedViews(
    projectInfoDir: string | undefined,
    searchText: string,
    onSuccess: (views: ViewRecord[], hasViews: boolean) => unknown,
    onError?: (error: unknown) => unknown,
  ): void {
    requestViews(projectInfoDir).Then((views) => {
      const found = findViews(views, searchText);
      // The flag is counted after the search: of three views none of which matches, the caller
      // gets an empty list and false.
      onSuccess(found, found.length > 0);
    }, onError);
  }
}
