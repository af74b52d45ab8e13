/**
 * Lets people choose one of their cloud projects: a favourite, a recent one, or any that the server finds. It presents itself;
 * whoever makes it gets the chosen project and does with it what he likes:
 *
 *     new OstrelUiZendryProjectDialog(container, activeProject, (project) => open(project));
 */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { inTime } from "../../../framework/bridge/inTime.ts";
import { attempt, LOGI } from "../../../framework/bridge/log.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDropDownControl,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { noteChange } from "../../../framework/views/hastyPresses.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { ProjectHandler } from "../../../MobileUtils/ProjectHandler.ts";
import type { ErrorRecord, ProjectRecord } from "../../../MobileUtils/records.ts";
import { TextToolButton } from "../../buttons/TextToolButton.ts";
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenHeight, GetDeviceScreenWidth } from "../../device.ts";
import { LoadingCount } from "../../dialogs/LoadingCount.ts";
import { ThumbnailTileMode } from "../../enums.ts";
import { SortButton } from "../../pickers/SortButton.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import { LocalizeStrings } from "../../text/localisation.ts";
import { ToolbarDialog } from "../../toolbars/ToolbarDialog.ts";
import { OstrelUiGridListView } from "../browser/OstrelUiGridListView.ts";
import { MobileVylUiHorizontalPicker } from "../MobileVylUiHorizontalPicker.ts";
import { OstrelUiSearchBox } from "../OstrelUiSearchBox.ts";
import { GetHighlightTextStyle } from "./highlight.ts";
import { ProjectItemView } from "./ProjectItemView.ts";

/** Which projects are listed. */
export const Modes = { Favorites: 0, Recents: 1, Search: 2 } as const;
/**
 * The numbers are also positions in m_emptyText, in _ModeTitles and in both pickers, so all of
 * them must keep one order. The first load reaches the next mode by adding 1.
 */
type Mode = (typeof Modes)[keyof typeof Modes];

export const OstrelUiZendryProject = {
  l10n: englishTexts("OstrelUi", [
    "LABEL_SelectProject",
    "LABEL_NoFavoritedProjectsTitle",
    "LABEL_NoFavoritedProjectsDesc",
    "LABEL_NoSearchResults",
    "LABEL_NoRecentProjectsTitle",
    "LABEL_NoProjectsTitle",
    "LABEL_NoProjectsDesc",
    "LABEL_ProjectsNoInternet",
    "LABEL_DefaultConnectionErrors",
    "LABEL_Favorites",
    "LABEL_Recent",
    "LABEL_All",
    "LABEL_Search",
    "LABEL_NoSearchTitle",
    "LABEL_Name",
    "LABEL_Number",
    "TEXT_ProjectsUnavailable",
    "Text_Cancel",
  ]),
};

/**
 * A dialog reads its labels while it is being built, so this belongs before the first one is made.
 */
export function loadProjectTexts(): void {
  LocalizeStrings("OstrelUi", OstrelUiZendryProject.l10n);
}

/**
 * Colours are packed as red, green, blue and alpha: 0xdce0e3ff is #dce0e3 at full opacity.
 */
const white = 0xffffffff;
const headerColor = 0xdce0e3ff;
/**
 * Also the width that _PlaceHeaderItems keeps free for the sort button.
 */
const rowHeight = 48;
const margin = 8;
const pickerHeight = 32;
const dropDownWidth = 128;
/** Screens below it have a drop-down, where others show the modes side by side. */
const leastForPicker = 480;
/**
 * Phones up to this width get a bar of 210, not 255. On a screen of 480 that leaves the search box
 * 480 - 8 - 48 - 226 = 198, enough for one row; with 255 it would be 153.
 */
const widestSmallPhone = 667;
const searchWidth = 260;
/** A search box with less shows hardly any of its text, and gets a row of its own. */
const leastSearchWidth = 190;
/** From the search box's report to the request. */
const searchDelay = 100;
/** A server's, in milliseconds. */
const answerTime = 10_000;
/** Of the key named Escape, on desktops. */
const escapeKey = 27;
const sortMouseOverColor = 0xbcc4c8ff;

const context = () => MobileVylUiContext.GetContext();

/**
 * A chosen mode goes from the picker to _OnModeSelected, which has the browser show its items; the
 * browser calls _FetchProjects, and the answer comes back through _OnGetProjectsSuccess to
 * _ListProjects. Answers may arrive late or out of order, so they are compared with
 * m_selectedMode, and those of a search also with m_searchText, before anything is shown.
 */
export class OstrelUiZendryProjectDialog extends ToolbarDialog<MobileVylUiContainerView> {
  /**
   * The view that gives the dialog its room; the default view's container when the caller names
   * none.
   */
  declare readonly m_container: MobileVylUiContainerView | null;
  declare readonly m_project: ProjectRecord | null;
  declare readonly m_onSelect: ((project: ProjectRecord) => unknown) | null;
  declare readonly m_enableMouseOverStyle: boolean;
  declare readonly m_projectHandler: ProjectHandler;
  /**
   * One entry for each mode, at the mode's number.
   */
  declare readonly m_emptyText: readonly { title: string; description: string | null }[];
  declare readonly m_header: MobileVylUiContainerView;
  declare readonly m_body: MobileVylUiContainerView;
  declare readonly m_browser: OstrelUiGridListView;
  declare readonly m_searchBox: OstrelUiSearchBox;
  declare readonly m_sortButton: SortButton;
  /**
   * Exchanged when the screen's width crosses leastForPicker, so don't hold on to it.
   */
  declare modePicker: MobileVylUiDropDownControl | MobileVylUiHorizontalPicker;

  declare m_selectedMode: Mode;
  /** Until a list has been shown, modes that have nothing to choose from are passed over. */
  declare m_initialLoadDone: boolean;
  /** What the search box has reported last, if anything. */
  declare m_searchText: string | undefined;
  /**
   * The projects handed to the browser last, before its filter. A cancelled search lists them
   * again; null means that there is just a hint.
   */
  declare m_projects: ProjectRecord[] | null;
  /** The order that people chose, while the recent projects are listed in their own. */
  declare m_lastSortOrder: { field: string; isDescending: boolean } | null;
  /**
   * Counts the loads under way, so the card stays until the last of them has ended.
   */
  declare m_loading: LoadingCount;
  declare m_stopDelayedSearch: (() => void) | null;
  /** Of a keyboard that lies over the page. */
  declare keyboardHeightIos: number;
  /**
   * Once true, the sort button and search box stay next to the picker, even where there is room to
   * move them to the right end.
   */
  declare m_isPickerReplaced: boolean;
  /** The content's, at its last layout. */
  declare m_previousHeight: number | undefined;
  declare m_previousLeft: number | undefined;

  /**
   * It covers the container. `enableMouseOverStyle` is for screens with a mouse. A cancel button of the caller's own replaces the
   * usual one.
   */
  constructor(
    container?: MobileVylUiContainerView | null,
    activeProject?: ProjectRecord | null,
    onSelect?: ((project: ProjectRecord) => unknown) | null,
    disableDragHandlers = false,
    enableMouseOverStyle = false,
    customCancelButton?: MobileVylUiView | null,
  ) {
    const { l10n } = OstrelUiZendryProject;
    const content = new MobileVylUiContainerView();
    content.SetBackgroundColor(white);
    const cancel = customCancelButton ?? new TextToolButton(null, l10n.Text_Cancel);
    super(l10n.LABEL_SelectProject, content, [cancel]);
    // The button has to exist for super(), but its handler needs `this`, so it is wired up
    // afterwards.
    if (cancel instanceof TextToolButton) cancel.OnPressed(() => this._Cancel());
    else {
      cancel.RegisterPlatformTargetPressGestureListener();
      cancel.OnPressGesture = () => this._Cancel();
    }
    this.m_container = container ?? context().GetDefaultViewContext().GetContainerView();
    this.m_project = activeProject ?? null;
    this.m_onSelect = onSelect ?? null;
    this.m_enableMouseOverStyle = enableMouseOverStyle;
    this.m_projectHandler = new ProjectHandler(Messenger.global);
    this.m_emptyText = [
      { title: l10n.LABEL_NoFavoritedProjectsTitle, description: l10n.LABEL_NoFavoritedProjectsDesc },
      { title: l10n.LABEL_NoRecentProjectsTitle, description: null },
      { title: l10n.LABEL_NoSearchTitle, description: null },
    ];
    // The order matters: the body hangs below the header, and the sort button needs the browser,
    // which lies in the body. The header is therefore made first and filled last.
    this.m_header = this._CreateHeaderPane();
    this.m_body = new MobileVylUiContainerView();
    // While a list is on its way, people can cancel.
    for (const part of [content, this.m_body]) part.IsPartOfPage = () => true;
    this.m_browser = this._CreateBodyPane();
    this.m_searchBox = new OstrelUiSearchBox();
    this.m_sortButton = this._CreateSortButton();
    this._FinishHeaderPane();
    if (!disableDragHandlers) this.m_toolbar.EnableDragHandlers();
    this._FollowRoom();
    this.OnLayoutChanged();
    this.m_browser.ShowItems();
    this.PresentCentered(container, DeviceIsPhone() ? 0 : 140, true);
    // PresentCentered gives the dialog a place and then clears the wanted top inset; this second
    // layout sets the place worked out from the room.
    this.OnLayoutChanged();
  }

  /**
   * Runs during super(), as the constructor relies on these values without calling it. The fields
   * are only declared, so no initialiser overwrites them later; a new field needs its first value
   * here.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_selectedMode = Modes.Favorites;
    this.m_initialLoadDone = false;
    this.m_searchText = undefined;
    this.m_projects = null;
    this.m_lastSortOrder = null;
    this.m_loading = new LoadingCount();
    this.m_stopDelayedSearch = null;
    this.keyboardHeightIos = 0;
    this.m_isPickerReplaced = false;
    this.m_previousHeight = undefined;
    this.m_previousLeft = undefined;
  }

  override PresentCentered(...values: Parameters<MobileVylUiView["PresentCentered"]>): void {
    if (this.IsWpfPlatform()) {
      this._ListenTo(context(), "EKD", (keyCode) => {
        if (keyCode === escapeKey) this.Dismiss();
      });
    }
    super.PresentCentered(...values);
    // From here on the dialog places itself.
    this.m_wantedTopInset = null;
  }

  // The parts.

  _CreateHeaderPane(): MobileVylUiContainerView {
    const header = new MobileVylUiContainerView();
    header.Configure({ height: rowHeight, background: headerColor });
    header.AlignLeftToLeft(this.m_contentView);
    header.AlignRightToRight(this.m_contentView);
    header.AlignTopToTop(this.m_contentView);
    this.m_contentView.AddView(header);
    return header;
  }
  /**
   * Needs m_searchBox and m_sortButton to be there already. The search box gets the focus last,
   * when it is in the header.
   */
  _FinishHeaderPane(): void {
    const search = this.m_searchBox;
    search.OnSearchValueChange = (text) => this._OnSearch(text);
    search.OnReturnKeyPress = () => this._OnReturnKeyPressed();
    this.modePicker = this.CreateModePickerBasedOnLayout();
    for (const view of [search, this.m_sortButton, this.modePicker]) this.m_header.AddView(view);
    search.SetFocus();
  }
  private _CreateSortButton(): SortButton {
    const { LABEL_Number, LABEL_Name } = OstrelUiZendryProject.l10n;
    const button = new SortButton(this.m_browser, null, [LABEL_Number, LABEL_Name], ["Number", "Name"]);
    if (this.m_enableMouseOverStyle) {
      button.RegisterPointerEnterMessageListener(() => button.SetBackgroundColor(sortMouseOverColor));
      button.RegisterPointerLeaveMessageListener(() => button.SetBackgroundColor(0));
    }
    return button;
  }
  _CreateBodyPane(): OstrelUiGridListView {
    const { m_body: body, m_contentView: content } = this;
    body.AlignLeftToLeft(content);
    body.AlignRightToRight(content);
    body.AlignTopToBottom(this.m_header);
    body.AlignBottomToBottom(content);
    content.AddView(body);

    const browser = new OstrelUiGridListView("OstrelUiZendryProjectDialog", ThumbnailTileMode.List);
    // The dialog sets both of these itself in _ListProjects, so they aren't to be taken from an
    // earlier opening.
    browser.DontRecordSetting("searchText");
    browser.DontRecordSetting("scrollOffset");
    browser.SetFilterByFields(["Name", "Number"]);
    browser.SetEmptySearchTitle(OstrelUiZendryProject.l10n.LABEL_NoSearchResults);
    browser.SetEmptySearchDescription("");
    browser.SetListRowHeight(this._ListLineHeight);
    browser.FetchItems = () => this._FetchProjects();
    browser.CreateItemView = () => this._CreateItemView();
    browser.ConfigureItemView = (view, position) =>
      this._ConfigureItemView(view as ProjectItemView, position);
    // Hidden until _ListProjects has something to show, so modes that are passed over at the start
    // don't appear.
    browser.Hide();
    browser.FitInView(body);
    return browser;
  }
  /**
   * The browser's row height and the rows themselves both take it from here, and must agree.
   */
  private get _ListLineHeight(): number {
    return this.IsWpfPlatform() ? 58 : 50;
  }

  // Sizes and places.

  private _FollowRoom(): void {
    this.m_contentView.RequestLayoutChangedCallback();
    this.m_contentView.OnLayoutChanged = (...frame) => this.OnLayoutChanged(...frame);
    // The keyboard takes its room from the container, except where it lies over the page.
    if (this.m_container) this._ListenTo(this.m_container, "ELC", () => this.OnLayoutChanged());
    if (!this.IsIosPlatform()) return;
    // Height 0 stands for no keyboard. The height is taken off the container's in OnLayoutChanged.
    const showKeyboard = (height: number) => {
      this.keyboardHeightIos = height;
      this.OnLayoutChanged();
    };
    this._ListenTo(context(), "EKS", (_width, height) => showKeyboard(height));
    this._ListenTo(context(), "EKH", () => {
      showKeyboard(0);
      this.m_browser.ScrollToVerticalOffset(0);
    });
  }

  GetMaxDialogHeight(): number {
    const { MaxDialogHeightLandscape, MaxDialogHeightPortrait } = LayoutScheme.current.Dialog;
    const isWide = GetDeviceScreenWidth() > GetDeviceScreenHeight();
    return isWide ? MaxDialogHeightLandscape : MaxDialogHeightPortrait;
  }

  /** With the frame of the content, or without one for the container's sake. */
  override OnLayoutChanged(left?: number, _top?: number, _width?: number, height?: number): void {
    // Setting the sizes below can bring the content's callback here again; a frame with the same
    // left and height ends that round. Calls for the container or the keyboard pass no frame and
    // go on.
    if (left !== undefined && height !== undefined) {
      if (left === this.m_previousLeft && height === this.m_previousHeight) return;
      this.m_previousLeft = left;
      this.m_previousHeight = height;
    }
    const container = this.m_container;
    const roomWidth = container?.GetWidth() ?? 0;
    const roomHeight = (container?.GetHeight() ?? 0) - this.keyboardHeightIos;
    // A container without a size yet gives no room to reckon with; a later layout does the work.
    if (this.__destroyed || roomWidth <= 0 || roomHeight <= 0) return;
    const isPhone = DeviceIsPhone();
    const { Dialog, ToolbarSize } = LayoutScheme.current;
    // On a phone held upright the toolbar grows by the height of the status bar.
    const hasStatusBar = isPhone && roomHeight > roomWidth;
    const toolbarHeight = ToolbarSize + (hasStatusBar ? context().GetApplicationStatusBarHeightIos() : 0);
    const width = isPhone ? roomWidth : Math.min(Dialog.Width, roomWidth);
    const topMargin = isPhone ? 0 : margin;
    const most = this.GetMaxDialogHeight();
    // With 500 as the most, a tablet's room of 400 is tight: the dialog is 400 - 8 = 392 high, 8
    // from the top. A room of 650 gives the full 500, with (650 - 500) / 2 = 75 above.
    const isTight = roomHeight < most;
    const dialogHeight = isTight ? roomHeight - topMargin : most;
    this.m_toolbar.SetHeight(toolbarHeight);
    // The content gets what the toolbar leaves, and 0 when a keyboard leaves less than the toolbar
    // needs.
    this.m_contentView.SetDimensions(width, Math.max(dialogHeight - toolbarHeight, 0));
    this.SetWidth(width);
    this.SetHeight(dialogHeight);
    // Where people have dragged it, it stays.
    if (!this.IsTopPositionFixed()) this.SetTopInset(isTight ? topMargin : (roomHeight - most) / 2);
    this._PlaceHeaderItems(width);
    // Views can't be removed while the host places them.
    if (this.IsModePickerUpdateNeeded()) this._CallLater(() => this._ReplaceModePicker(), 0);
  }

  /**
   * Works out one row or two. A width of 390 with the drop-down of 128 leaves 390 - 8 - 48 - 144 =
   * 190, just enough for one row; 320 leaves 120, so the search box goes below.
   */
  private _PlaceHeaderItems(width: number): void {
    const { m_header: header, m_sortButton: sort, m_searchBox: search, modePicker: picker } = this;
    const place = (view: MobileVylUiView, left: number, top: number) => {
      view.AlignLeftToLeft(header, left);
      view.AlignTopToTop(header, top);
    };
    const afterPicker = margin + picker.m_width + margin;
    const room = width - margin - rowHeight - afterPicker;
    const isBelow = room < leastSearchWidth;
    // In a dialog 600 wide, a bar of 255 leaves 600 - 8 - 48 - 271 = 273, more than the 260 of the
    // search box. The box then ends at the right margin, with the sort button before it at 284.
    const isAtEnd = this._HasBarOfModes() && !this.m_isPickerReplaced && room > searchWidth;
    const sortLeft = isAtEnd ? width - margin - searchWidth - rowHeight : afterPicker;
    header.SetHeight(isBelow ? 2 * rowHeight : rowHeight);
    place(picker, margin, (rowHeight - pickerHeight) / 2);
    place(sort, sortLeft, 0);
    if (isBelow) place(search, margin, rowHeight);
    else place(search, sortLeft + rowHeight, 0);
    // In its own row the box fills the width between the margins; at the right end it has its
    // fixed width; next to the picker it takes all the room left.
    search.SetWidth(isBelow ? width - 2 * margin : isAtEnd ? searchWidth : room);
  }

  // The mode.

  private _HasBarOfModes(): boolean {
    return this.modePicker instanceof MobileVylUiHorizontalPicker;
  }
  IsModePickerUpdateNeeded(): boolean {
    // Reads as (width >= 480) !== has a bar: true when the picker that is there isn't the one the
    // screen's width calls for.
    return GetDeviceScreenWidth() >= leastForPicker !== this._HasBarOfModes();
  }
  CreateModePickerBasedOnLayout(): MobileVylUiDropDownControl | MobileVylUiHorizontalPicker {
    const isNarrow = GetDeviceScreenWidth() < leastForPicker;
    return isNarrow ? this._CreateDropdownPicker() : this._CreateHorizontalPicker();
  }
  private get _ModeTitles(): string[] {
    const { LABEL_Favorites, LABEL_Recent, LABEL_Search } = OstrelUiZendryProject.l10n;
    return [LABEL_Favorites, LABEL_Recent, LABEL_Search];
  }
  _CreateHorizontalPicker(): MobileVylUiHorizontalPicker {
    const isSmall = DeviceIsPhone() && GetDeviceScreenWidth() <= widestSmallPhone;
    const picker = new MobileVylUiHorizontalPicker();
    // The width must be set before _PlaceHeaderItems runs, which reads it to place the sort button
    // and the search box.
    picker.SetDimensions(isSmall ? 210 : 255, pickerHeight);
    picker.ConfigureFromTheme(ColorScheme.Light);
    picker.SetTitles(...this._ModeTitles);
    picker.OnChoicePicked = (index) => this._OnModeSelected(index as Mode);
    return picker;
  }
  _CreateDropdownPicker(): MobileVylUiDropDownControl {
    const { PickerInactiveBackground, PickerDropdownBorder, PickerDropdownText } = ColorScheme.current;
    const titles = this._ModeTitles;
    const picker = new MobileVylUiDropDownControl();
    picker.Configure({
      background: PickerInactiveBackground,
      corner: { radius: 4 },
      border: { width: 1, color: PickerDropdownBorder },
    });
    picker.OnCreateOptionView = () => {
      const label = new MobileVylUiTextView();
      label.Configure({
        height: 24,
        text: {
          size: LayoutScheme.TextSize.TextMedium,
          color: PickerDropdownText,
          alignment: HorizontalAlignment.Left,
          verticalAlignment: VerticalAlignment.Middle,
          padding: [margin, 0, 0, 0],
        },
      });
      // Touches are for the option that it stands in.
      label.SetDisablePointerEvents();
      return label;
    };
    picker.OnConfigureOptionView = (view, index) => (view as MobileVylUiTextView).SetText(titles[index]);
    picker.SetOptionHeight(pickerHeight);
    picker.SetOptionCount(titles.length);
    picker.SetDimensions(dropDownWidth, pickerHeight);
    // Selected before the handler is attached, so building the picker doesn't count as a choice.
    picker.SelectOption(this.m_selectedMode);
    picker.OnOptionSelected = (index) => this._OnModeSelected(index as Mode);
    return picker;
  }
  private _ReplaceModePicker(): void {
    // Asked again because this runs later than the layout that wanted it: the screen may have
    // turned back, or an earlier call may have done the work.
    if (!this.IsModePickerUpdateNeeded()) return;
    this.m_header.RemoveView(this.modePicker);
    this.modePicker = this.CreateModePickerBasedOnLayout();
    this.m_isPickerReplaced = true;
    // The new picker is set to the mode in use. Its report ends at once in _OnModeSelected, so
    // nothing is fetched again.
    this.UpdateModePickerValue();
    this.m_header.AddView(this.modePicker);
    this.OnLayoutChanged();
  }
  UpdateModePickerValue(): void {
    this._PickMode(this.m_selectedMode);
  }
  /**
   * Only moves the picker; m_selectedMode follows in _OnModeSelected when the picker reports the
   * choice.
   */
  _PickMode(mode: Mode): void {
    if (this.modePicker instanceof MobileVylUiHorizontalPicker) this.modePicker.SelectChoice(mode);
    else this.modePicker.SelectOption(mode);
  }
  _OnModeSelected(mode: Mode): void {
    // Lets code set the picker to the present mode without starting a fetch.
    if (mode === this.m_selectedMode) return;
    this.m_selectedMode = mode;
    this.m_browser.ShowItems();
  }

  // Projects.

  _FetchProjects(): void {
    // Kept for the callbacks below, which run when people may already have gone on to another
    // mode.
    const mode = this.m_selectedMode;
    this.PresentLoadingView();
    // A search that is waiting or under way belongs to the list being left.
    this._StopDelayedSearch();
    this.m_projectHandler.CancelSearchProjects();
    if (mode === Modes.Search) {
      // The search has no list of its own to fetch, so its load ends at once. The hint is shown
      // first; a text already in the box is then sent to the server, which begins a load of its
      // own.
      this.DismissLoadingView();
      this._OnGetProjectsSuccess(mode, null);
      if (this.m_searchText) this.SearchRemoteProjects();
      return;
    }
    const handler = this.m_projectHandler;
    const request = mode === Modes.Favorites ? handler.GetFavorites() : handler.GetRecents();
    const answer = this.m_browser.m_isTryingAgain ? this._OrEarlier("projects", request) : request;
    this._TakeLatest(
      "projects",
      answer,
      (projects) => this._OnGetProjectsSuccess(mode, projects),
      () => this._OnNoProjects(mode),
      { patience: answerTime },
    );
    // Ends the load once, by success, failure or the end of the time. A slow answer thus frees the
    // search box but can still be listed afterwards.
    const end = () => this.DismissLoadingView();
    inTime(answer, answerTime).Then(end, end);
  }
  /** The other modes may have some. What was listed is of another mode. */
  private _OnNoProjects(mode: Mode): void {
    if (mode !== this.m_selectedMode) return;
    // The empty list comes first, because _ListProjects clears the mark of unavailability that the
    // next line sets.
    this._ListProjects(mode, null);
    this.m_browser.ShowUnavailable(OstrelUiZendryProject.l10n.TEXT_ProjectsUnavailable);
  }

  /** Without a list there is only the mode's hint. */
  _OnGetProjectsSuccess(mode: Mode, projects: ProjectRecord[] | null): void {
    // An answer for a mode that was left meanwhile must not replace the list of the present one.
    if (mode !== this.m_selectedMode) return;
    if (!this._HasBarOfModes()) this.UpdateModePickerValue();
    const browser = this.m_browser;
    const { title, description } = this.m_emptyText[mode];
    browser.SetEmptyTitle(title);
    browser.SetEmptyDescription(description);
    // No favourites (0 < 1) lead to the recent projects, and a single recent one (1 < 2) to the
    // search. The search is exempt, so the chain ends there.
    if (!this.m_initialLoadDone && mode !== Modes.Search) {
      // The one recent project is the active one, as a rule.
      const least = mode === Modes.Favorites ? 1 : 2;
      if ((projects?.length ?? 0) < least) {
        this._PickMode((mode + 1) as Mode);
        // Leaves m_initialLoadDone false, so the next mode is put to the same test.
        return;
      }
    }
    this._ListProjects(mode, projects);
  }
  private _ListProjects(mode: Mode, projects: ProjectRecord[] | null): void {
    const { m_browser: browser } = this;
    this.m_projects = projects;
    // Also set for a list that couldn't be had: from now on a mode stays chosen, however few
    // projects it has.
    this.m_initialLoadDone = true;
    // Order and search text are in place before the items are, so the filter run at the end works
    // with both.
    this._SetSortable(mode !== Modes.Recents);
    browser.Show();
    browser.ScrollToVerticalOffset(0);
    browser.SetSearchText(this.m_searchText, true);
    browser.m_isUnavailable = false;
    browser.SetItems(projects);
    browser.UpdateFilteredItems();
  }
  /** The recent projects stay in their order, the latest first. */
  private _SetSortable(isSortable: boolean): void {
    const { m_browser: browser, m_sortButton: button } = this;
    if (!isSortable) {
      const order = { field: browser.GetSortByField(), isDescending: browser.GetSortDescending() };
      // When recent projects are listed twice in a row, the field is already empty the second
      // time; the order remembered first must survive that.
      if (order.field) this.m_lastSortOrder = order;
      browser.SetSortByField("");
      browser.SetSortDescending(false);
      button.Hide();
      return;
    }
    // Put back once and then forgotten, so an order chosen later isn't overwritten by the next
    // listing.
    if (this.m_lastSortOrder) {
      browser.SetSortByField(this.m_lastSortOrder.field);
      browser.SetSortDescending(this.m_lastSortOrder.isDescending);
      this.m_lastSortOrder = null;
    }
    button.Show();
  }

  // Searching: the server's projects in the mode for it, else those that are listed.

  _OnSearch(text: string): void {
    // The same text reported again must neither scroll the list nor ask the server. At first
    // m_searchText is undefined, so even an empty text counts as new.
    if (text === this.m_searchText) return;
    this.m_searchText = text;
    if (this.m_selectedMode !== Modes.Search) {
      this.m_browser.ScrollToVerticalOffset(0);
      this.m_browser.SetSearchText(text);
      return;
    }
    // Each change starts the wait afresh: "t", "ta" and "tan" typed quickly make one request, for
    // "tan".
    this._StopDelayedSearch();
    if (text) {
      this.m_stopDelayedSearch = this._CallLater(() => this.SearchRemoteProjects(), searchDelay);
    } else {
      // Without a text there is nothing to ask for; the hint comes back, and an answer still on
      // its way no longer fits the text.
      this.m_projectHandler.CancelSearchProjects();
      this._OnGetProjectsSuccess(Modes.Search, null);
    }
  }
  _OnReturnKeyPressed(): void {
    if (this.m_selectedMode !== Modes.Search || !this.m_searchText) return;
    // The key asks at once, so the waiting request for the same text has to go.
    this._StopDelayedSearch();
    this.SearchRemoteProjects();
  }
  private _StopDelayedSearch(): void {
    this.m_stopDelayedSearch?.();
    this.m_stopDelayedSearch = null;
  }
  SearchRemoteProjects(): void {
    const text = this.m_searchText ?? "";
    // The card covers just the list, and box and keyboard stay usable, since people may go on
    // typing during a search.
    this.PresentLoadingView(this.m_body, false, false);
    // Whoever has typed on, or gone on to another list, wants neither the answer nor its error.
    const isWanted = () => this.m_selectedMode === Modes.Search && (this.m_searchText ?? "") === text;
    const answer = this.m_projectHandler.SearchProjects(text, null, () => {});
    this._TakeLatest(
      "projects",
      answer,
      (projects) => isWanted() && this._OnGetProjectsSuccess(Modes.Search, projects),
      (error: ErrorRecord) => {
        if (!isWanted()) return;
        Messenger.global.DefaultErrorHandler(error);
        // A cancelled search puts back what was listed; any other failure leaves the mode's hint.
        this._OnGetProjectsSuccess(Modes.Search, error?.WasCanceled === true ? this.m_projects : null);
      },
      { patience: answerTime, onLate: () => isWanted() && this._OnNoProjects(Modes.Search) },
    );
    const end = () => this.DismissLoadingView();
    // Without an answer the card would cover the other lists as well.
    inTime(answer, answerTime).Then(end, end);
  }

  /** One card for all that is being fetched. Each call needs its `DismissLoadingView`. */
  PresentLoadingView(
    container: MobileVylUiContainerView = this.m_contentView,
    blockSearchBox = true,
    closeKeyboard = true,
  ): void {
    // Done only when the first of several loads begins. DismissLoadingView opens the search box
    // again when the last one has ended.
    if (!this.m_loading.isLoading) {
      if (blockSearchBox) this.m_searchBox.SetDisablePointerEvents();
      if (closeKeyboard && this.IsAndroidPlatform()) DismissKeyboard();
    }
    this.m_loading.begin(container);
  }
  DismissLoadingView(): void {
    this.m_loading.end();
    // Answers can still end their loads after the dialog is gone; its search box is then left
    // alone.
    if (!this.m_loading.isLoading && !this.__destroyed) this.m_searchBox.UnsetDisablePointerEvents();
  }

  // The list's items.

  _CreateItemView(): ProjectItemView {
    const starName = OstrelUiZendryProject.l10n.LABEL_Favorites;
    return new ProjectItemView(this._ListLineHeight, starName, this.m_enableMouseOverStyle);
  }
  _ConfigureItemView(view: ProjectItemView, position: number): void {
    const project: ProjectRecord | null = this.m_browser.GetItem(position);
    if (!project) return;
    view.ShowProject(project, this.m_browser.GetSearchText());
    // The handlers keep the position and look the project up when pressed. A row that gets another
    // position must therefore be configured again.
    view.m_star.OnPressed(() => this._OnFavorite(view, position));
    view.RegisterPlatformTargetPressGestureListener();
    view.OnPressGesture = () => this._OnProjectSelected(position);
  }
  GetHighlightTextStyle(text: string, highlightText: string, isBold?: boolean): string {
    return GetHighlightTextStyle(text, highlightText, isBold);
  }

  _UpdateFavoriteButtonImage(view: ProjectItemView, project: ProjectRecord): void {
    view.ShowFavorite(project.Favorite === true);
  }
  /** The star shows at once what was asked for, and takes it back when that fails. */
  _OnFavorite(view: ProjectItemView, position: number): void {
    const project: ProjectRecord | null = this.m_browser.GetItem(position);
    if (!project) return;
    const { $RemoteId } = project;
    // What this press asks for, not what is stored; the callback below compares with it.
    const isFavorite = !project.Favorite;
    const answer = isFavorite
      ? this.m_projectHandler.FavoriteProject($RemoteId)
      : this.m_projectHandler.UnfavoriteProject($RemoteId, () => this._OnUnfavoriteProjectSuccess());
    // Changed in the listed record itself, so the browser's items show it too when they are drawn
    // again.
    project.Favorite = isFavorite;
    // The next one comes to its place.
    if (!isFavorite && this.m_selectedMode === Modes.Favorites) noteChange();
    this._UpdateFavoriteButtonImage(view, project);
    answer.Then(null, () => {
      // If the star was pressed again meanwhile, the record differs from what this request wanted.
      // Off and then on: a failed "off" finds true and leaves it.
      if (this.__destroyed || project.Favorite !== isFavorite) return;
      project.Favorite = !isFavorite;
      // Drawn through the browser, as this row may show another project by now.
      this.m_browser.Refresh();
    });
  }
  _OnUnfavoriteProjectSuccess(): void {
    // In other modes the project stays listed, just without its star. Among the favourites the
    // list is fetched anew without a loading card, so the old one stays in view until then.
    if (this.m_selectedMode !== Modes.Favorites) return;
    this._TakeLatest("projects", this.m_projectHandler.GetFavorites(), (projects) =>
      this._OnGetProjectsSuccess(Modes.Favorites, projects),
    );
  }

  // The end.

  _OnProjectSelected(position: number): void {
    // A second press finds the dialog destroyed and is dropped, so the receiver hears of one
    // project at most.
    const project: ProjectRecord | null = this.__destroyed ? null : this.m_browser.GetItem(position);
    if (!project) return;
    LOGI(`Project selected: ${project.Number} ${project.Name}`);
    // An error thrown by the receiver is caught here, so the dialog still closes.
    attempt("who chose a project", () => this.m_onSelect?.(project));
    this.Dismiss();
  }
  _Cancel(): void {
    this.Dismiss();
  }
  override OnBackKey(): void {
    this._Cancel();
  }

  override _OnDestroy(): void {
    // Detaching and clearing happen just once, even if this is called again, and before the view
    // itself goes. Answers that come later then change nothing and show no error.
    if (!this.__destroyed) {
      this.m_projectHandler.Detach();
      this.m_loading.clear();
    }
    super._OnDestroy();
  }
}
