/**
 * The second link of the Open page's chain: the project's models, the favourite or the recent ones. A tap opens a model and leads
 * on to its saved views; so does a file that another app has handed over.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { LOGI } from "../../../framework/bridge/log.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  type MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { noteChange } from "../../../framework/views/hastyPresses.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import * as features from "../../../gen/features.ts";
import { APPSTATE_OpenInPath, LOCALSTATE_OpenScreenFileMode } from "../../../gen/keys.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { tellOfDelay } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { ProjectPickerSortBy, ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import type { ThumbnailTile } from "../../../OstrelUi/tiles/ThumbnailTile.ts";
import type { ModelTile } from "../../../OstrelUi/widgets/browser/ModelChangeSetsView.ts";
import {
  OstrelUiProjectPicker,
  phoneModelRowHeight,
} from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import type { OstrelUiProjectPickerSortButton } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPickerSortButton.ts";
import type { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import type { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { LocalStateAdapter } from "../../LocalStateAdapter.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { createStar, showStar, starSize } from "../star.ts";
import { iconColor } from "./LeftButton.ts";
import { favoriteMode, OpenPageFolders, recentMode } from "./OpenPageFolders.ts";

/**
 * The star is kept on the tile itself, because ConfigureItemView is given no more than the view
 * and a position and has to find the button again.
 */
type StarredTile = ThumbnailTile & { favButton?: MobileVylUiButton };

/**
 * Read through this object at the moment of use, not copied: CreateRightPane hands it to
 * LocalizeStrings, and OpenSpecifiedModel takes two of its texts when it shows an alert.
 */
const kitTexts = englishTexts("OstrelUi", ["LABEL_NoSearchResults", "Text_ExtractFailed", "LABEL_Error"]);

/** By file mode. */
const emptyTexts = [
  ["LABEL_NoFavoritesTitle", "LABEL_NoFavoritesDesc"],
  ["LABEL_NoRecentVornixsTitle", "LABEL_NoRecentVornixsDesc"],
] as const;

const margin = 8;
const white = 0xffffffff;
/**
 * In tile mode the right inset counts twice: it places the star, and together with the star's size
 * it shortens the name.
 */
const starInset = { right: 12, vertical: 5 };

/**
 * The picker drives this class through the callbacks that CreateRightPane sets. _ReadFavoriteFiles
 * leads to FetchModels, whose answer is marked from m_favoriteFiles; a tap goes through
 * _OnProjectSelected to the picker, which reports back to _OpenProject. The map of favourites is
 * what decides about stars; the favorite field of a model is written from it.
 */
export class OpenPageModels extends OpenPageFolders {
  readonly m_localState = new LocalStateAdapter();

  /**
   * Also the index into emptyTexts and m_searchTextForMode, which have two entries each: 0 for
   * favourites, 1 for recent ones. Another value would find no texts.
   */
  m_selectedFileMode = favoriteMode;
  m_selectedPickerMode: ThumbnailTileMode = ThumbnailTileMode.Tile;
  /**
   * Counts for favourites. _ShowUnsorted sets the picker to ascending without touching this, so
   * the choice is there again when people come back to the favourites.
   */
  m_sortDescending = false;
  /** The first models are still to be asked for. */
  m_skipShowItems = false;
  /**
   * One text for each file mode, so that a search in one list doesn't narrow the other.
   * OnFileModeSelected puts the text of the new mode into the box and the picker.
   */
  m_searchTextForMode = ["", ""];
  /** While the activity is stopped, a model that has been opened doesn't lead on. */
  m_AndroidActivityIsActive = true;

  /**
   * Null until CreateRightPane has run, so the methods that may come earlier check it or use
   * optional calls.
   */
  m_picker: OstrelUiProjectPicker | null = null;
  m_searchBox: OstrelUiSearchBox | null = null;
  m_fileModePicker: MobileVylUiHorizontalPicker | null = null;
  m_projectListSortButton: OstrelUiProjectPickerSortButton | null = null;

  /** By source path. */
  m_favoriteFiles = new Map<string, boolean>();
  /**
   * Nothing here sets it back, so a page object looks for a handed-over file a single time,
   * however often its list is fetched.
   */
  m_checkedOpenIn = false;
  /** The project and the mode of the models that are listed. */
  m_listed = "";

  /**
   * A removed favourite stays in the map as false, so the map's size would be too high: with b
   * false and c true this gives 1, the size 2.
   */
  get m_numberFavoriteFiles(): number {
    return [...this.m_favoriteFiles.values()].filter(Boolean).length;
  }

  /**
   * Builds the picker and ties it to this page. The callbacks have to be in place before
   * _ReadFavoriteFiles at the end, since that makes the picker show itself and so calls
   * FetchItems.
   */
  CreateRightPane(container: MobileVylUiContainerView): MobileVylUiContainerView {
    const pane = new MobileVylUiContainerView();
    pane.SetBackgroundColor(this.m_backgroundColor);
    container.AddView(pane);
    const picker = new OstrelUiProjectPicker(
      "OpenPage",
      this.m_selectedPickerMode,
      [0, 0, margin, 0],
      [0, 0, margin, margin],
    );
    this.m_picker = picker;
    // The picker may start with a search text of its own. It is noted for the current mode, so
    // that OnSearch sees the same text as no change.
    this.m_searchTextForMode[this.m_selectedFileMode] = picker.GetSearchText();
    picker.OnProjectSelected = (model) => this._OnProjectSelected(model);
    // This and the next line hide the picker's own methods of the same names. The replacements
    // therefore call them through OstrelUiProjectPicker.prototype; a call on the picker would come
    // back here without end.
    picker.CreateItemView = () => this.CreateItemView();
    picker.ConfigureItemView = (view, position) => this.ConfigureItemView(view, position);
    picker.FetchItems = () => this.FetchModels();
    picker.OnProjectOpened = (model) => this._OpenProject(model);
    picker.OnFetchItemsDone = () => this.OnFetchItemsDone();
    LocalizeStrings("OstrelUi", kitTexts, () => picker.SetEmptySearchTitle(kitTexts.LABEL_NoSearchResults));
    picker.m_gridView.SetBottomPadding(margin);
    if (DeviceIsPhone()) picker.SetListRowHeight(phoneModelRowHeight);
    picker.SetGridBackgroundColor(0x00000000);
    picker.SetListBackgroundColor(white);
    picker.FitInView(pane);
    this._ReadFavoriteFiles();
    return pane;
  }

  // The list.

  /** Asks which models are favourites, and lists the models, whatever the answer. */
  protected _ReadFavoriteFiles(): void {
    // A new map drops the stars of an earlier project and the entries that are false, so the
    // host's answer decides again. Stars pressed after this line win over that answer.
    this.m_favoriteFiles = new Map();
    // Belongs to this one call. `list` can run for a missing answer and again for a late one; the
    // second run need not fetch the models once more.
    let isListed = false;
    const list = () => {
      const picker = this.m_picker;
      // The first `Refresh` fetches by itself, the later ones only show the stars.
      if (isListed || !picker?.m_shownOnce) picker?.Refresh();
      else picker.ShowItems();
      isListed = true;
    };
    const answer = this.m_vylProjectFileHandler.GetFavorites(this._ProjectInfo);
    const take = ({ favorites }: Awaited<typeof answer>) => {
      for (const { path } of favorites ?? []) {
        // People may have pressed a star meanwhile.
        if (path && !this.m_favoriteFiles.has(path)) this.m_favoriteFiles.set(path, true);
      }
      list();
    };
    // `list` stands here a second time for the case without an answer: the models then show
    // without stars, except for those pressed meanwhile.
    this._TakeLatest("favorite files", answer, take, list, {});
  }
  /**
   * A model without a path is looked up as the empty text. Neither the host's answer nor a press
   * stores that key, so such a model counts as no favourite.
   */
  private _IsFavoriteFile({ srcPath }: ModelRecord): boolean {
    return this.m_favoriteFiles.get(srcPath ?? "") === true;
  }

  /**
   * Mode and project are read once at the start and go with the request, so an answer is treated
   * as what it was asked for, even if people have changed the mode since.
   */
  FetchModels(): void {
    const { m_picker: picker, m_selectedFileMode: mode } = this;
    if (!picker) return;
    // Before the first fetch the mode picker and the order are brought in line with the mode. The
    // flag falls last: until then OnFileModeSelected doesn't ask for models, which would double
    // the request made below.
    if (this.m_skipShowItems) {
      this.m_fileModePicker?.SelectChoice(mode);
      if (mode !== favoriteMode) this._ShowUnsorted(picker);
      this.m_skipShowItems = false;
    }
    const listed = `${mode} ${this.m_project?.$RemoteId}`;
    // What may go on showing if the request fails. With the key "0 A" listed and "0 A" asked for,
    // the old models are kept; with "1 A" they aren't, as they would stand under the wrong mode.
    const kept = listed === this.m_listed ? picker.m_items?.raw : null;
    const answer = this.m_vylProjectFileHandler.GetModels({ mode, ...this._ProjectInfo });
    picker.TakeLatestModels(
      answer,
      (data) => {
        // Set when the answer is taken, not when it is asked for, so a failed or overtaken request
        // leaves the name of what is really listed.
        this.m_listed = listed;
        const [emptyTitle, emptyDescription] = emptyTexts[mode];
        picker.SetEmptyTitle(OrvendelUi.l10n[emptyTitle]);
        picker.SetEmptyDescription(OrvendelUi.l10n[emptyDescription]);
        // Copies, so that the mark isn't written into the host's answer. An answer without models
        // gives an empty list, and the texts set above explain it.
        return (data?.models ?? []).map((model) => ({ ...model, favorite: this._IsFavoriteFile(model) }));
      },
      kept,
      () => this._CheckOpenIn(),
    );
    // A file that another app has handed over doesn't wait for a slow list.
    inTime(answer).Then(null, () => this._CheckOpenIn());
  }
  OnFetchItemsDone(): void {
    this._CheckOpenIn();
    this.m_changeSetsHelper?.StartOperation();
  }

  // Modes, sorting and searching.

  OnFileModeSelected(index: number): void {
    // Works in a fixed order: stop the running operations, change the mode, set the order, put the
    // search text back, and then ask for the models.
    const { m_picker: picker } = this;
    if (index === this.m_selectedFileMode || !picker) return;
    this.m_changeSetsHelper?.StopOperations();
    // Has to come before the search box is filled. OnSearch compares with the text of the current
    // mode; under the old index, the new mode's text would overwrite the old mode's.
    this.m_selectedFileMode = index;
    this.m_localState.SaveValue(LOCALSTATE_OpenScreenFileMode, index);
    if (index === favoriteMode) {
      Analytics.trackFeature(features.FTI_OPEN_FILES_FAVORITES);
      picker.SetSortBy(ProjectPickerSortBy.Name);
      picker.SetSortDescending(this.m_sortDescending);
      this.m_projectListSortButton?.MarkSortField(ProjectPickerSortBy.Name);
      this.ShowProjectListSortButton();
    } else {
      Analytics.trackFeature(features.FTI_OPEN_FILES_RECENT);
      this._ShowUnsorted(picker);
    }
    const searchText = this.m_searchTextForMode[index];
    this.m_searchBox?.SetSearchValue(searchText);
    picker.SetSearchText(searchText, true);
    // While the first fetch is still to come nothing is asked for here: FetchModels will read the
    // new mode by itself.
    if (!this.m_skipShowItems) picker.ShowItems();
  }
  /** As the host orders them: the latest first. */
  private _ShowUnsorted(picker: OstrelUiProjectPicker): void {
    picker.SetSortBy(ProjectPickerSortBy.Unsorted);
    picker.SetSortDescending(false);
    this.HideProjectListSortButton();
  }
  HideProjectListSortButton(): void {
    this.m_projectListSortButton?.Hide();
    this.m_projectListSortButton?.SetWidth(0);
  }
  ShowProjectListSortButton(): void {
    this.m_projectListSortButton?.SetWidth(48);
    this.m_projectListSortButton?.Show();
  }
  OnSearch(value: string, _wasCleared?: boolean, _wasEnter?: boolean): void {
    LOGI(`OnSearch: ${value}`);
    // The same text, as when a change of mode restores it, must not scroll the list back to its
    // top.
    if (value === this.m_searchTextForMode[this.m_selectedFileMode]) return;
    this.m_searchTextForMode[this.m_selectedFileMode] = value;
    this.m_picker?.ScrollToVerticalOffset(0);
    this.m_picker?.SetSearchText(value);
  }

  // Tiles.

  CreateItemView(): MobileVylUiView {
    const picker = this.m_picker as OstrelUiProjectPicker;
    // Called through the prototype, since the picker's own CreateItemView is this method.
    const tile = OstrelUiProjectPicker.prototype.CreateItemView.call(picker) as StarredTile;
    const star = createStar(OpenPageFolders.l10n.LABEL_Favorites);
    const info = tile.GetInfoView();
    star.AlignRightToRight(info, starInset.right);
    if (tile.m_mode === ThumbnailTileMode.List) star.AlignBottomToBottom(info, starInset.vertical);
    else {
      star.AlignTopToTop(info, starInset.vertical);
      // A long name ends before it.
      tile.SetNameInset(starInset.right + starSize());
    }
    tile.AddView(star);
    star.BringToFront();
    tile.favButton = star;
    return tile;
  }
  ConfigureItemView(view: MobileVylUiView, position: number): void {
    const { m_picker: picker } = this;
    const star = (view as StarredTile).favButton;
    if (!picker || !star) return;
    // First the picker's own work, which fills the tile; the star is drawn after it.
    OstrelUiProjectPicker.prototype.ConfigureItemView.call(picker, view, position);
    this.UpdateFavoriteFileButtonImage(position, star);
    // The model on the tile: until a new list comes, positions may be those of another order.
    star.OnPressed(() => this.OnFavoriteFile(position, star, (view as ModelTile).modelInfo));
  }
  /**
   * The default stands in for undefined alone. A null model stays null, and the star is left as it
   * was.
   */
  UpdateFavoriteFileButtonImage(
    position: number,
    favButton: MobileVylUiButton,
    model: ModelRecord | null | undefined = this.m_picker?.GetItem(position),
  ): void {
    const isList = this.m_picker?.GetMode() === ThumbnailTileMode.List;
    if (model) showStar(favButton, this._IsFavoriteFile(model), isList ? iconColor : white);
  }
  /**
   * The map, the model and the star change before the host is asked, so people see the effect at
   * once. A model without a path can't be a favourite, and the press is ignored.
   */
  OnFavoriteFile(
    position: number,
    favButton: MobileVylUiButton,
    modelInfo: ModelRecord | null | undefined = this.m_picker?.GetItem(position),
  ): void {
    if (!modelInfo?.srcPath) return;
    // The new state, turned round from the map and not from the model's own field, which may be
    // older than the last press.
    const isFavorite = !this._IsFavoriteFile(modelInfo);
    Analytics.trackFeature(isFavorite ? features.FTI_FAVORITES_FILE_ADD : features.FTI_FAVORITES_FILE_REMOVE);
    this.m_favoriteFiles.set(modelInfo.srcPath, isFavorite);
    modelInfo.favorite = isFavorite;
    // The next one comes to its place.
    if (!isFavorite && this.m_selectedFileMode !== recentMode) noteChange();
    this.UpdateFavoriteFileButtonImage(position, favButton, modelInfo);
    // Sent before the favourites or models are asked for again below; otherwise the host could
    // answer with the state from before this press.
    this.m_vylProjectFileHandler.SetFavorite({ ...this._ProjectInfo, modelInfo, clear: !isFavorite });
    // The host may keep favourites that nobody has set here.
    if (this.m_numberFavoriteFiles === 0) this._ReadFavoriteFiles();
    else this.m_picker?.ShowItems();
  }

  // Opening.

  private _OnProjectSelected(model: ModelRecord): void {
    const { m_picker: picker } = this;
    if (!picker) return;
    // A folder or a handed-over file may still be waiting for its answer. Once a model is chosen,
    // that answer must not open another page.
    this._ForgetQuestion("way");
    this._ForgetQuestion("file");
    Analytics.trackFeature(
      this.m_selectedFileMode === recentMode
        ? features.FTI_OPEN_FILES_SELECT_RECENT
        : features.FTI_OPEN_FILES_SELECT_FAVORITE,
    );
    // The record may come from OpenSpecifiedModel and not from the list, so its mark is set from
    // the map here as well.
    model.favorite = this._IsFavoriteFile(model);
    OstrelUiProjectPicker.prototype.OnProjectSelected.call(picker, model);
  }
  /**
   * _Follow in the base class calls this before it asks its own question. Here the handed-over
   * file and the model being opened are dropped too, so that a folder chosen after them isn't
   * followed by their pages.
   */
  protected override _ForgetChoice(): void {
    super._ForgetChoice();
    this._ForgetQuestion("file");
    this.m_picker?.ForgetModel();
  }
  _OpenProject(modelInfo: ModelRecord): void {
    if (!this.m_AndroidActivityIsActive) return;
    this._CancelChangeSets();
    MobileVylUiViewGroup.LoadByName("VornixIndex", null, { modelInfo, ...this._Way });
  }

  /** Once, when the first models have come or can't be had: a file that another app has handed over. */
  private _CheckOpenIn(): void {
    if (this.m_checkedOpenIn) return;
    // Set before the file is looked for, because both the end of the fetch and its failure or
    // delay come here, and the second must find it done.
    this.m_checkedOpenIn = true;
    this.OpenStartupFile();
  }
  OpenStartupFile(): void {
    this._TakeLatest("file", MobileVyl.AbstractUiState.GetValue(APPSTATE_OpenInPath, ""), (path) => {
      if (typeof path === "string") this.OpenSpecifiedModel(path);
    });
  }
  OpenSpecifiedModel(modelPathName: string): void {
    // Empty is the default when nothing was handed over, and also what `forget` leaves behind.
    if (!modelPathName) return;
    const answer = MobileVyl.Project.RequestApplicationQuery("VornixCache.Query.GetModelInfo", {
      srcPath: modelPathName,
    });
    this.m_picker?.ShowLoadingUntil(answer, patience.answer);
    // It isn't tried again at the next visit.
    const forget = () => MobileVyl.AbstractUiState.SetValue(APPSTATE_OpenInPath, "");
    // Serves a model, an answer without one, and a failed request. The path is forgotten in each
    // case; without a model people get an alert.
    const open = (model?: ModelRecord | null) => {
      forget();
      if (model) this._OnProjectSelected(model);
      else Alert(kitTexts.Text_ExtractFailed, null, kitTexts.LABEL_Error);
    };
    // The same question name as in OpenStartupFile, so _ForgetQuestion("file") stops the opening
    // whether the path or the model is awaited.
    this._TakeLatest(
      "file",
      answer,
      (data) => open(data?.modelInfo),
      () => open(),
      {
        patience: patience.answer,
        // The delay ends the waiting but not the question: the path is forgotten and people are
        // told, yet a late answer still opens the model unless they have chosen something else.
        onLate: () => {
          forget();
          this._UntilEnd(tellOfDelay());
        },
      },
    );
  }
}
