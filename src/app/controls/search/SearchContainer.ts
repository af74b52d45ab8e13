/**
 * The search pane: people look for elements in the whole model, or in what the picture shows. The host searches. Its answers
 * come as messages of their own, and whichever comes last is shown.
 */
import { HorizontalAlignment } from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiDropDownControl,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  FTI_SEARCH_EXECUTE,
  FTI_SEARCH_INCLUDE_TEXT_ELEMENTS,
  FTI_SEARCH_MODEL,
  FTI_SEARCH_VIEW,
} from "../../../gen/features.ts";
import { LOCALSTATE_SearchIncludeTextElements } from "../../../gen/keys.ts";
import {
  MVC_COMMAND_HIDE_PROGRESS_DIALOG,
  MVC_COMMAND_SHOW_PROGRESS_DIALOG,
  MVC_REQUEST_DISABLE_TOOLS,
  MVC_REQUEST_RECENT_SEARCH_HISTORY,
  MVC_REQUEST_SEARCH,
  ORVENDEL_MESSAGE_CancelSearch,
} from "../../../gen/messages.ts";
import { SwitchControl } from "../../../OstrelUi/buttons/SwitchControl.ts";
import { DismissKeyboard } from "../../../OstrelUi/device.ts";
import { ColorScheme as KitColors } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { MobileVylUiSpinnerView } from "../../../OstrelUi/widgets/MobileVylUiSpinnerView.ts";
import { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { LocalStateAdapter } from "../../LocalStateAdapter.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { findDrawer } from "../drawers.ts";
import { createPresetDropDown, createPresetOption, setPresetCount } from "../presetDropDown.ts";
import {
  CancelViewSearch,
  DrawerIndex,
  type PanelKey,
  RecentSearchHistory,
  SearchResults,
  Suggestions,
} from "./constants.ts";
import { GenericSearchPanel } from "./GenericSearchPanel.ts";
import { RecentSearchHistoryPanel } from "./RecentSearchHistoryPanel.ts";

/** By which the results can be narrowed. The first stands for all of them. */
interface ClassPreset {
  caption?: string;
  /**
   * Compared with an element's `classId` when this preset is picked.
   */
  classId?: unknown;
  /**
   * Takes the place of the class name in the filter: it is compared with an element's `className`.
   */
  data?: unknown;
}

/** Which part of the model is searched: the picker's choices. */
export const SearchArea = { model: 0, view: 1 } as const;

/**
 * Typing asks with these limits, while Enter, a value set by code and a repeated search ask with
 * `allResults`.
 */
const suggestions = { page_length: 5, limit: true };
const allResults = { page_length: 1000, limit: false };
const pickerHeight = 32;
const spinnerSize = 48;

function send(type: string, data: object) {
  return MobileVyl.Messages.Send(new Message(type, data));
}

/**
 * A change in the search box, the area or the text switch leads to _Search, which sends one
 * request and waits to hear of it. What was found comes in through ShowSuggestions, ShowResults or
 * ShowRecentSearches. They fill their panel and make it the one that shows, through
 * ShowExclusivePanel. The spinner can cover the panels meanwhile: ShowLoader remembers the panel
 * it hides, and HideLoader brings it back unless another has taken its place.
 */
export class SearchContainer extends MobileVylUiContainerView {
  /** The last one that was dealt with. */
  declare m_lastSearchText: string;
  declare m_selectedSearchAreaMode: number;
  /** Undefined until the stored setting is known. */
  declare m_includeText?: boolean;
  /** The task bar's button chooses the area, and searches itself. */
  declare m_initiatedFromToolBar: boolean;
  declare m_bClassFilter: boolean;
  /**
   * Null when the last results came without classes, never an empty array.
   */
  declare m_presets: readonly ClassPreset[] | null;
  /** The last results, to be narrowed. */
  declare m_eventData: Message;
  /** The host has told that it is at the last search. */
  declare m_isBegun: boolean;
  /** To be shown when the spinner has gone. */
  declare m_delayedPanelToShow: PanelKey | "";
  /** Lies under the spinner. */
  declare m_coveredPanel: PanelKey | "";
  /**
   * The keys double as panel names: ShowExclusivePanel compares them with the key it is given.
   */
  declare readonly m_listOfPanels: {
    [Suggestions]: GenericSearchPanel;
    [SearchResults]: GenericSearchPanel;
    [RecentSearchHistory]: RecentSearchHistoryPanel;
  };
  declare readonly m_areaPicker: MobileVylUiHorizontalPicker;
  declare readonly m_searchBox: OstrelUiSearchBox;
  declare readonly m_textSwitch: SwitchControl;
  declare readonly m_textSwitchLabel: MobileVylUiTextView;
  declare readonly m_presetDropdown: MobileVylUiDropDownControl;
  declare readonly m_spinner: MobileVylUiSpinnerView;
  declare readonly m_progressText: MobileVylUiTextView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_lastSearchText = "";
    this.m_selectedSearchAreaMode = SearchArea.model;
    this.m_initiatedFromToolBar = false;
    this.m_bClassFilter = false;
    this.m_presets = null;
    // An empty message, so that picking a preset before any results is harmless: the panel ignores
    // a message without FEATURES.
    this.m_eventData = new Message("", {});
    this.m_isBegun = false;
    this.m_delayedPanelToShow = "";
    this.m_coveredPanel = "";
  }

  constructor() {
    super();
    this.Configure({
      id: "SearchContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "search_light_24.png",
      drawerTooltip: OrvendelUi.l10n.search,
      drawerPriority: 0,
    });
    // The order matters from here on, as each control is aligned to one made before it: the box to
    // the picker, the switch to the box, the dropdown and the spinner to the switch, the progress
    // text to the spinner.
    this.m_areaPicker = this._CreateAreaPicker();
    this.m_searchBox = this._CreateSearchBox();
    this.m_textSwitch = this._CreateTextSwitch();
    this.m_textSwitchLabel = this._CreateTextSwitchLabel();
    this.m_presetDropdown = createPresetDropDown(this);
    this._Span(this.m_presetDropdown);
    this.m_presetDropdown.AlignTopToBottom(this.m_textSwitch, LayoutScheme.current.SmallMargin);
    this.m_listOfPanels = {
      [Suggestions]: new GenericSearchPanel(),
      [SearchResults]: new GenericSearchPanel(),
      [RecentSearchHistory]: new RecentSearchHistoryPanel(),
    };
    // Gives the panels their sides and bottom. The top edge comes from AlignPanels, since it
    // depends on whether the dropdown shows.
    for (const panel of this._GetPanels()) {
      this._Span(panel);
      panel.AlignBottomToBottom(this);
    }
    this.m_listOfPanels.RecentSearchHistory.SetSearchBox(this.m_searchBox);
    // Of the three, the recent searches stay visible, so a new pane begins with them.
    this.m_listOfPanels.Suggestions.Hide();
    this.m_listOfPanels.SearchResults.Hide();
    this.m_spinner = this._CreateSpinner();
    this.m_progressText = this._CreateProgressText();
    // Also hides the dropdown, for which there are no classes yet.
    this.AlignPanels(0);

    this._ListenToMessages(MVC_COMMAND_SHOW_PROGRESS_DIALOG, (message) =>
      this.ShowLoader(message.GetData()?.message),
    );
    // HideLoader leaves the covered panel hidden when another is waiting, and ShowDelayedPanel
    // then brings up the waiting one.
    this._ListenToMessages(MVC_COMMAND_HIDE_PROGRESS_DIALOG, () => {
      this.HideLoader();
      this.ShowDelayedPanel();
    });
    // Last, because the stored value is put into the text switch, which must exist by then.
    this._ReadIncludeText();
  }

  /** Across the pane, between its margins. */
  private _Span(view: MobileVylUiView): void {
    const { DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    view.AlignLeftToLeft(this, DrawerMarginLeft);
    view.AlignRightToRight(this, DrawerMarginRight);
    // Adds the view as well, so callers must not add it again. They still have to set its vertical
    // edges.
    this.AddView(view);
  }
  private _CreateAreaPicker(): MobileVylUiHorizontalPicker {
    const { Label_SearchModel, Label_SearchView } = OrvendelUi.l10n;
    const picker = new MobileVylUiHorizontalPicker();
    picker.ConfigureFromTheme(KitColors.Dark);
    picker.SetHeight(pickerHeight);
    picker.SetTitles(Label_SearchModel, Label_SearchView);
    picker.OnChoicePicked = (index) => this.OnSearchAreaSelected(index);
    this._Span(picker);
    picker.AlignTopToTop(this, LayoutScheme.current.DrawerMarginTop);
    return picker;
  }
  private _CreateSearchBox(): OstrelUiSearchBox {
    const box = new OstrelUiSearchBox();
    box.OnSearchValueChange = (...change) => this._OnSearchValueChange(...change);
    box.OnPointerUp = () => this.OnSearchBoxPressed();
    this._Span(box);
    box.AlignTopToBottom(this.m_areaPicker, LayoutScheme.current.SmallMargin);
    return box;
  }
  private _CreateTextSwitch(): SwitchControl {
    const control = new SwitchControl();
    // Both reports go to one method, which asks the switch for its state and doesn't need to know
    // which one came.
    control.OnChecked = () => this.OnTextSwitchClicked();
    control.OnUnchecked = () => this.OnTextSwitchClicked();
    control.AlignTopToBottom(this.m_searchBox, LayoutScheme.current.SmallMargin);
    control.AlignRightToRight(this, LayoutScheme.current.DrawerMarginRight);
    this.AddView(control);
    return control;
  }
  private _CreateTextSwitchLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({
      text: {
        text: OrvendelUi.l10n.Message_IncludeTextInSearch,
        size: 14,
        color: ColorScheme.current.DrawerForeground,
        alignment: HorizontalAlignment.Right,
      },
    });
    label.AlignLeftToLeft(this, LayoutScheme.current.DrawerMarginLeft);
    label.AlignRightToLeft(this.m_textSwitch, LayoutScheme.current.SmallMargin);
    label.AlignTopToTop(this.m_textSwitch);
    label.AlignBottomToBottom(this.m_textSwitch);
    this.AddView(label);
    return label;
  }
  private _CreateSpinner(): MobileVylUiSpinnerView {
    const spinner = new MobileVylUiSpinnerView();
    spinner.SetDimensions(spinnerSize, spinnerSize);
    spinner.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
    // Placed below the switch and not below the dropdown, which ShowLoader hides.
    spinner.AlignTopToBottom(this.m_textSwitch, LayoutScheme.current.MediumMargin);
    spinner.Hide();
    this.AddView(spinner);
    return spinner;
  }
  private _CreateProgressText(): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({
      text: { size: 16, color: ColorScheme.current.DrawerForeground, alignment: HorizontalAlignment.Center },
    });
    text.SetIsMultiline(true);
    text.GetHeightFromPlatformTarget();
    text.AlignTopToBottom(this.m_spinner, LayoutScheme.current.SmallMargin);
    text.Hide();
    this._Span(text);
    return text;
  }
  private _GetPanels() {
    return Object.values(this.m_listOfPanels);
  }

  SetLocalizedText(): void {
    this.SetDrawerTooltip(OrvendelUi.l10n.search);
    this.m_searchBox.LoadLabels();
  }

  // Searching.

  private _Search(query: string, details: object): void {
    // Belongs to the question that is sent now. Left over from the previous one, it would keep
    // `onLate` from ever noticing that this one got no reaction.
    this.m_isBegun = false;
    // Typing "pump" sends that query with page_length 5 and limit true. While the stored setting
    // for texts is still unknown, `=== true` makes it count as off.
    const answer = send(MVC_REQUEST_SEARCH, {
      action: "query",
      query,
      includeTextQuery: this.m_includeText === true,
      rangeQuery: this.m_selectedSearchAreaMode === SearchArea.view,
      ...details,
    });
    // Trying again repeats the query and its limits, but reads the area and the text setting anew,
    // so a change made meanwhile applies.
    const fail = () => this._ShowUnavailable(() => this._Search(query, details));
    // Being late isn't a failure by itself. Once OnSearchStarted has been called or the spinner
    // shows, the search is known to be running and the pane goes on waiting.
    const onLate = () => {
      // The host says itself that it is searching.
      if (!this.m_isBegun && !this.m_spinner.m_visible) fail();
    };
    // The success handler is empty because the results come in messages of their own.
    // ShowExclusivePanel ends the wait under the same name, "search", when it shows a panel.
    this._TakeLatest("search", answer, () => {}, fail, { patience: patience.answer, onLate });
  }
  /** What the panels show is the answer to something else. */
  private _ShowUnavailable(retry: () => void): void {
    // Must come before the loop: it can bring the covered panel back, which the loop then hides
    // again.
    this.HideLoader();
    for (const panel of this._GetPanels()) panel.Hide();
    this.m_presetDropdown.Hide();
    const { SearchResults: results } = this.m_listOfPanels;
    // Old rows would otherwise remain in the panel that carries the notice. ShowExclusivePanel and
    // ShowLoader take the notice away again.
    results.m_listView.SetItemCount(0);
    showUnavailable(results, retry, { color: ColorScheme.current.DrawerForeground });
  }
  /** In the visible area nothing to look for means everything. */
  private _HasNothingToSearch(): boolean {
    return this.m_lastSearchText === "" && this.m_selectedSearchAreaMode === SearchArea.model;
  }
  /**
   * For a changed area or text setting: the same words, but the full results, even if suggestions
   * were showing.
   */
  private _SearchAgain(): void {
    this._Search(this.m_lastSearchText, allResults);
    this.TrackSearchExecuted();
  }
  TrackSearchExecuted(): void {
    // Counts two features, the area and the search itself. Requests for suggestions don't come
    // here, so typing isn't counted.
    const isOfModel = this.m_selectedSearchAreaMode === SearchArea.model;
    Analytics.trackFeature(isOfModel ? FTI_SEARCH_MODEL : FTI_SEARCH_VIEW);
    Analytics.trackFeature(FTI_SEARCH_EXECUTE);
    logFlurry("Search_Execute");
  }

  /**
   * Decides between three outcomes: the recent searches when there is nothing to look for, all
   * results after Enter or a value set by code, and suggestions while typing. Typing "pump" asks
   * for suggestions. Enter then reports the same value, yet still searches, because a full search
   * doesn't need a new text.
   */
  _OnSearchValueChange(value: string, wasCleared: boolean, wasEnter: boolean, wasSet: boolean): void {
    const isFull = wasEnter || wasSet;
    if (!wasCleared && !isFull && value === this.m_lastSearchText) return;
    const isNew = value !== this.m_lastSearchText;
    // Before _HasNothingToSearch, which reads it. `isNew` has to be worked out first, while the
    // old text is still there.
    this.m_lastSearchText = value;
    if (this._HasNothingToSearch()) {
      // Ends the wait for an earlier search, whose failure or delay would otherwise put its notice
      // over the recent searches.
      this._ForgetQuestion("search");
      // Equal when the user has deleted the last letter, as neither is set then. When just one of
      // them is set, as after ClearSearchValue, the recent searches aren't asked for here.
      if (wasSet === wasCleared) this.ShowRecentSearchHistory();
      return;
    }
    // ShowResults looks for this flag in the message with the results, and opens the drawer when
    // it is true.
    const openSearchDrawer = value !== "";
    if (isFull) {
      this._Search(value, { openSearchDrawer, ...allResults });
      this.TrackSearchExecuted();
    } else if (isNew) {
      this._Search(value, { openSearchDrawer, ...suggestions });
    }
  }
  /** Reported as set by code, not as cleared by the user. */
  ClearSearchValue(): void {
    // Comes back through _OnSearchValueChange, which also resets `m_lastSearchText`. With the
    // whole model selected that starts no search.
    this.m_searchBox.SetSearchValue("");
  }
  /** The field has asked for the keyboard already. */
  OnSearchBoxPressed(): boolean {
    // With a text in the box, or the visible area selected, the press leaves the panels as they
    // are.
    if (this._HasNothingToSearch()) this.ShowRecentSearchHistory();
    return true;
  }

  OnSearchAreaSelected(index: number): void {
    if (index !== this.m_selectedSearchAreaMode) {
      // Set before the branches below, because both _HasNothingToSearch and _Search go by the new
      // area.
      this.m_selectedSearchAreaMode = index;
      CancelViewSearch();
    }
    // Used up by one report. The search for the task bar's button is sent by SearchVisibleArea
    // itself, and without this flag the change of area would send a second one.
    if (this.m_initiatedFromToolBar) this.m_initiatedFromToolBar = false;
    else if (this._HasNothingToSearch()) this.ShowRecentSearchHistory();
    else this._SearchAgain();
  }

  /** For the task bar's button: everything that the picture shows, texts included. That setting stays on. */
  SearchVisibleArea(): void {
    // Emptied before the area changes: as long as the whole model is selected, an empty text asks
    // the host for nothing.
    this.ClearSearchValue();
    DismissKeyboard();
    // Must be set before SelectChoice, whose report reaches OnSearchAreaSelected and is told apart
    // there by this flag.
    this.m_initiatedFromToolBar = true;
    this.m_areaPicker.SelectChoice(SearchArea.view);
    // Before the search below, which reads the setting when it builds its request.
    this.SetIncludeText(true);
    const drawer = findDrawer();
    drawer?.SelectDrawerItemAtIndex(DrawerIndex);
    drawer?.Open();
    // Goes without `openSearchDrawer`, as the drawer has been opened just above.
    this._Search("", allResults);
  }

  // The setting for texts.

  private _ReadIncludeText(): void {
    // The stored value can arrive after the pane is gone, or after the user or SearchVisibleArea
    // has set another. The newer choice wins and the late value is dropped.
    const isStillWanted = () => !this.__destroyed && this.m_includeText === undefined;
    new LocalStateAdapter().GetValue(
      LOCALSTATE_SearchIncludeTextElements,
      (value) => {
        // Whatever isn't exactly true counts as off, and the result is stored again by
        // SetIncludeText.
        if (isStillWanted()) this.SetIncludeText(value === true);
      },
      () => {
        // What is stored may be there the next time: it stays.
        if (isStillWanted()) this._ShowIncludeText(false);
      },
    );
  }
  /**
   * Shows and stores. _ShowIncludeText alone is for a value that must not overwrite what is
   * stored, as when reading has failed.
   */
  SetIncludeText(value: boolean): void {
    this._ShowIncludeText(value);
    this._StoreIncludeText(value);
  }
  private _ShowIncludeText(value: boolean): void {
    // First: the switch reports what code does as well, and such a report isn't the user's.
    this.m_includeText = value;
    this.m_textSwitch.SetState(value);
  }
  private _StoreIncludeText(value: boolean): void {
    new LocalStateAdapter().SaveValue(LOCALSTATE_SearchIncludeTextElements, value);
  }
  OnTextSwitchClicked(): void {
    const isOn = this.m_textSwitch.GetState();
    // Equal means that the switch reports what _ShowIncludeText has just set. While the stored
    // setting is still unknown, `m_includeText` is undefined, so a press by the user gets through.
    if (isOn === this.m_includeText) return;
    if (isOn) Analytics.trackFeature(FTI_SEARCH_INCLUDE_TEXT_ELEMENTS);
    this.m_includeText = isOn;
    this._StoreIncludeText(isOn);
    // The results on show were found with the other setting, so they are fetched again, unless
    // there is nothing to look for.
    if (!this._HasNothingToSearch()) this._SearchAgain();
  }

  // What the host has found.

  OnSearchStarted(): void {
    // Tells the late check in _Search to leave this question alone.
    this.m_isBegun = true;
    // Without a key the panels are all hidden, but the question isn't forgotten, so a failure that
    // is reported later is still shown.
    this.ShowExclusivePanel();
  }
  ShowRecentSearchHistory(): void {
    // A search still under way could otherwise bring its results up over the recent ones.
    // ShowRecentSearches takes the list that is asked for next.
    send(ORVENDEL_MESSAGE_CancelSearch, {});
    send(MVC_REQUEST_RECENT_SEARCH_HISTORY, { query: "" });
  }
  ShowRecentSearches(message: Message): void {
    // Filled even when it has to wait for the spinner, so showing it later needs no data.
    this.m_listOfPanels.RecentSearchHistory.UpdatePanelData(message);
    if (this.m_spinner.m_visible) this.DelayShowPanel(RecentSearchHistory);
    else this._ShowPanelAlone(RecentSearchHistory);
  }
  ShowSuggestions(message: Message): void {
    this.m_listOfPanels.Suggestions.UpdatePanelData(message);
    this._ShowPanelAlone(Suggestions);
  }
  /** Only what was typed into the search box brings up the drawer. */
  ShowResults(message: Message): void {
    // Looked up before anything changes. Null makes both drawer calls below do nothing, while the
    // panel is filled all the same.
    const drawer = message.GetData()?.openSearchDrawer === true ? findDrawer("modelViewer") : null;
    // Kept whole, so that each choice of a class narrows the full results and not a list that is
    // already narrowed.
    this.m_eventData = message;
    drawer?.SelectDrawerItem(this);
    this.UpdatePresetData(message);
    // Called without a filter, so new results begin with all their classes.
    this.m_listOfPanels.SearchResults.UpdatePanelData(message);
    // Not _ShowPanelAlone, which ends with AlignPanels(0) and would hide the dropdown that
    // UpdatePresetData has just brought up.
    this.ShowExclusivePanel(SearchResults);
    drawer?.Open();
  }

  /** Without a key, none is shown. */
  ShowExclusivePanel(key?: PanelKey | ""): void {
    this.DisableTools();
    // The notice of a failed search sits on the results panel and would otherwise come back with
    // it.
    hideUnavailable(this.m_listOfPanels.SearchResults);
    if (key !== SearchResults) this.m_presetDropdown.Hide();
    for (const [name, panel] of Object.entries(this.m_listOfPanels)) {
      if (name === key) panel.Show();
      else panel.Hide();
    }
    // Hidden rows cost as much as others. The recent searches are few.
    if (!key) return;
    // The host has answered, with or without a reply.
    this._ForgetQuestion("search");
    // Takes away the rows but not the panel's data. The next UpdatePanelData sets the count again.
    for (const name of [Suggestions, SearchResults] as const) {
      if (name !== key) this.m_listOfPanels[name].m_listView.SetItemCount(0);
    }
  }
  /**
   * For panels that have no classes to choose from: it also moves the panels up to the text
   * switch.
   */
  private _ShowPanelAlone(key: PanelKey): void {
    this.ShowExclusivePanel(key);
    this.AlignPanels(0);
  }
  DelayShowPanel(key: PanelKey): void {
    // One place only: a later panel replaces one that is still waiting.
    this.m_delayedPanelToShow = key;
  }
  ShowDelayedPanel(): void {
    // The spinner must be gone by then, as nothing here hides it.
    if (this.m_delayedPanelToShow) this._ShowPanelAlone(this.m_delayedPanelToShow);
    this.m_delayedPanelToShow = "";
  }
  DisableTools(): void {
    send(MVC_REQUEST_DISABLE_TOOLS, {});
  }

  /**
   * With three classes the dropdown shows and the panels begin below it. With none it is hidden
   * and they begin below the text switch.
   */
  AlignPanels(presetCount: number): void {
    const hasPresets = presetCount > 0;
    if (hasPresets) this.m_presetDropdown.Show();
    else this.m_presetDropdown.Hide();
    const above = hasPresets ? this.m_presetDropdown : this.m_textSwitch;
    // Hidden panels are moved too, so that a panel is in the right place whenever it is shown.
    for (const panel of this._GetPanels()) {
      panel.AlignTopToBottom(above, LayoutScheme.current.SmallMargin);
    }
  }

  /** In place of the panel that shows, which comes back afterwards. */
  ShowLoader(text?: string | null): void {
    hideUnavailable(this.m_listOfPanels.SearchResults);
    for (const key of [Suggestions, SearchResults, RecentSearchHistory] as const) {
      const panel = this.m_listOfPanels[key];
      // Noted just for a panel that is visible. If the loader is shown twice in a row, the second
      // call finds them all hidden and keeps what the first one noted.
      if (panel.m_visible) this.m_coveredPanel = key;
      panel.Hide();
    }
    this.m_spinner.Show();
    this.m_spinner.StartAnimating();
    this.m_progressText.SetText(text);
    this.m_progressText.RequestSystemViewLayout();
    this.m_progressText.Show();
    // HideLoader brings it back through AlignPanels if it returns to results that have classes.
    this.m_presetDropdown.Hide();
  }
  HideLoader(): void {
    this.m_spinner.StopAnimating();
    this.m_spinner.Hide();
    this.m_progressText.Hide();
    const key = this.m_coveredPanel;
    // Cleared before the return below, so that a key from this time can't bring up an old panel
    // after a later loader.
    this.m_coveredPanel = "";
    // Another one may have come meanwhile, or wait for its turn.
    if (!key || this.m_delayedPanelToShow || this._GetPanels().some((panel) => panel.m_visible)) return;
    this.m_listOfPanels[key].Show();
    // Only the results have a dropdown. If three classes were listed before the loader came, it
    // shows again with the panels below it.
    this.AlignPanels(key === SearchResults ? (this.m_presets?.length ?? 0) : 0);
  }

  // Classes of elements among the results.

  UpdatePresetData(message?: Message | null): void {
    const classes: unknown = message?.GetData()?.CLASSINFO;
    // Missing, malformed and empty lists all become null, so the rest needs to know one case of
    // having no classes.
    this.m_presets = Array.isArray(classes) && classes.length > 0 ? classes : null;
    const count = this.m_presets?.length ?? 0;
    // The count comes before the selection, which needs an option 0 to exist and is skipped when
    // there is none.
    setPresetCount(this.m_presetDropdown, count);
    if (count > 0) this.m_presetDropdown.SelectOption(0);
    this.m_presetDropdown.ReloadOptions();
    this.AlignPanels(count);
  }
  OnPresetSelected(position: number): void {
    const preset = this.m_presets?.[position];
    // Position 0 stands for all classes and turns the filter off, so the id and name passed below
    // have no effect. Position 2 turns it on with those of `m_presets[2]`.
    this.m_bClassFilter = position > 0;
    this.m_listOfPanels.SearchResults.UpdatePanelData(
      this.m_eventData,
      this.m_bClassFilter,
      preset?.classId,
      preset?.data,
    );
  }
  CreateFilterPreset(_position?: number): MobileVylUiTextView {
    return createPresetOption();
  }
  ConfigureFilterPreset(view: MobileVylUiView, position: number): void {
    // The cast relies on the view having been made by CreateFilterPreset.
    (view as MobileVylUiTextView).SetText(toText(this.m_presets?.[position]?.caption));
  }
}
