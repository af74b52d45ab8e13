/**
 * The layers: what the picture shows, by groups that open and close, and named choices of them. The host keeps what is on; each
 * change goes to it with the records that it came with.
 */
import { FontWeight } from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { nextSignal } from "../../../framework/bridge/signals.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiDropDownControl,
  MobileVylUiExpandableListView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  MVC_REQUEST_FORCE_VIEW_REFRESH,
  ORVENDEL_MESSAGE_LoadViewFilters,
  ORVENDEL_MESSAGE_SavedViewChanged,
  ORVENDEL_MESSAGE_SetViewFilters,
  ORVENDEL_MESSAGE_ViewFiltersLoaded,
} from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { setShown } from "../paneViews.ts";
import { createPresetDropDown, createPresetOption, presetHeight, setPresetCount } from "../presetDropDown.ts";
import { CancelViewSearch } from "../search/constants.ts";
import { FilterRow, SectionHeader } from "./filterRows.ts";
import {
  applyPreset,
  type Filter,
  type FilterState,
  isGroup,
  type Preset,
  rowsOf,
  sectionsOf,
  setRow,
  setSection,
  shownIdsOf,
} from "./filters.ts";

const FTI_VIEW_FILTERS_PRESET = "5B0C5E0B-6E0D-4E43-9B53-8B2A5C3B7F16";

/**
 * Shared by the two texts, the section headers and the rows of the list.
 */
const rowHeight = 48;
/** A row that is cut off tells that there are more. */
const presetRowsWhenMore = 10.6;

/**
 * Filters and presets arrive through `SetFilters` and `_TakePresets`; `Refresh` only asks for
 * them. A click or a chosen preset changes the records in `m_filters` in place, redraws the list,
 * and sends the changed records through `_ApplyFilters`. Sections and rows are addressed by their
 * positions in `m_filters`, and options of the drop-down by theirs in `m_presets`, so the counts
 * given to the controls must follow these arrays.
 */
export class ViewFiltersContainer extends MobileVylUiContainerView {
  /** By section. */
  declare m_filters: Filter[];
  /**
   * In the order of the drop-down's options. While `m_bCustomAdded` is true, the first is the
   * pane's own and the host's begin at 1.
   */
  declare m_presets: Preset[];
  /**
   * One of the records in `m_presets`, not a copy, or null when none is chosen. Its levels go
   * along with each change that is sent.
   */
  declare m_selectedPreset: Preset | null;
  /** The first preset holds what the user has chosen by hand. */
  declare m_bCustomAdded: boolean;
  /**
   * True from a request until the next presets are taken. While it is, they replace the old ones
   * even if the names are the same.
   */
  declare private m_isNewView: boolean;
  /** The name of the one that the host's last list had marked. */
  declare private m_markedPreset: string | undefined;
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_noFilters: MobileVylUiTextView;
  declare readonly m_presetDropdown: MobileVylUiDropDownControl;
  declare readonly m_listView: MobileVylUiExpandableListView;

  /**
   * The fields are only declared, without initialisers, so nothing resets these values after
   * `super()` returns.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_filters = [];
    this.m_presets = [];
    this.m_selectedPreset = null;
    this.m_bCustomAdded = false;
    this.m_isNewView = true;
    this.m_markedPreset = undefined;
  }

  /**
   * The order follows the layout: each view is aligned to the one above it, so that one must exist
   * first. The texts are filled in once both text views are there.
   */
  constructor() {
    super();
    this.Configure({
      id: "ViewFiltersContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "levels_models.png",
      drawerPriority: 0,
    });
    this.m_label = this._AddText(20, FontWeight.Bold);
    this.m_label.AlignTopToTop(this);
    this.m_noFilters = this._AddText(16, FontWeight.Normal);
    this.m_noFilters.AlignTopToBottom(this.m_label);
    this.m_noFilters.Hide();
    this.SetLocalizedText();

    const { DrawerMarginLeft, DrawerMarginRight, SmallMargin } = LayoutScheme.current;
    const dropDown = createPresetDropDown(this);
    dropDown.AlignLeftToLeft(this, DrawerMarginLeft);
    dropDown.AlignRightToRight(this, DrawerMarginRight);
    dropDown.AlignTopToBottom(this.m_label);
    this.AddView(dropDown);
    this.m_presetDropdown = dropDown;

    this.m_listView = this._CreateListView();
    // The list ties its own sides and bottom; its top depends on the drop-down and is set here.
    this.m_listView.AlignTopToBottom(dropDown, SmallMargin);
    this._ShowPresetDropdown(false);
    this._ListenToMessages(ORVENDEL_MESSAGE_SavedViewChanged, () => this.Refresh(true));
  }

  /**
   * Sets the sides but not the top, which the caller has to align.
   */
  private _AddText(size: number, weight: FontWeight): MobileVylUiTextView {
    const { DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    const text = new MobileVylUiTextView();
    text.Configure({
      height: rowHeight,
      text: { size, weight, color: ColorScheme.current.DrawerForeground },
    });
    text.AlignLeftToLeft(this, DrawerMarginLeft);
    text.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(text);
    return text;
  }
  /**
   * Hands the list's hooks on to the methods of this class. The casts hold because
   * `CreateSectionHeader` and `CreateItem` make the very views that come back here.
   */
  private _CreateListView(): MobileVylUiExpandableListView {
    const list = new MobileVylUiExpandableListView();
    list.Configure({ rowHeight, sectionHeaderHeight: rowHeight });
    list.CreateSectionHeaderView = () => this.CreateSectionHeader();
    list.ConfigureSectionHeaderView = (view, section) =>
      this.ConfigureSectionHeader(view as SectionHeader, section);
    list.OnSectionExpanded = (view, section) => this.SectionExpanded(view as SectionHeader, section);
    list.OnSectionCollapsed = (view, section) => this.SectionCollapsed(view as SectionHeader, section);
    list.CreateItemView = () => this.CreateItem();
    list.ConfigureItemView = (view, position, section) =>
      this.ConfigureItem(view as FilterRow, position, section);
    list.AlignLeftToLeft(this);
    list.AlignRightToRight(this);
    list.AlignBottomToBottom(this);
    this.AddView(list);
    // A list that scrolls takes the pointer away, which is nothing to the drawer.
    this._ListenTo(list, "EPC", () => true);
    return list;
  }

  SetLocalizedText(): void {
    this.SetDrawerTooltip(OrvendelUi.l10n.view_filter_dialogfragment_title);
    this.m_label.SetText(OrvendelUi.l10n.view_filter_dialogfragment_title);
    this.m_noFilters.SetText(OrvendelUi.l10n.Message_NoViewFilters);
  }

  /** Asks the host for the filters of the open view. */
  Refresh(leaveRedlines?: boolean): void {
    // Set before the request goes out, so that the presets it brings start afresh and a choice
    // made for the earlier view doesn't live on.
    this.m_isNewView = true;
    const request = new Message(ORVENDEL_MESSAGE_LoadViewFilters, { leaveRedlines });
    const answer = nextSignal(ORVENDEL_MESSAGE_ViewFiltersLoaded, () => MobileVyl.Messages.Send(request));
    // Leaves only the notice with its retry: neither "no filters" nor the old presets may look
    // like an answer.
    const fail = () => {
      this.m_noFilters.Hide();
      this._ShowPresetDropdown(false);
      showUnavailable(this.m_listView, () => this.Refresh(), { color: ColorScheme.current.DrawerForeground });
    };
    // The pane's messages bring the filters, whoever has asked.
    this._TakeLatest("filters", answer, () => {}, fail, { patience: patience.answer });
  }

  // What the host has sent.

  SetFilters(filters?: Filter[] | null): void {
    // Filters have come, perhaps late, so a notice of a failed request no longer holds.
    hideUnavailable(this.m_listView);
    this.m_filters = sectionsOf(filters);
    const list = this.m_listView;
    const count = this.m_filters.length;
    setShown(this.m_noFilters, count === 0);
    setShown(list, count > 0);
    // With no sections the text takes the list's place, and the hidden list is left as it was.
    if (count === 0) return;
    // Sections are counted before their items, and the one `Update` comes after all counts are
    // set. A filter that isn't a group is a header with 0 rows.
    list.SetSectionCount(count, true);
    for (const [section, filter] of this.m_filters.entries()) {
      list.SetItemCount(isGroup(filter) ? rowsOf(filter).length : 0, section, true);
      // Only the boolean true opens a group; "true" or 1 from the host does not.
      if (isGroup(filter) && filter["auto-expand"] === true) list.ExpandSection(section, true);
    }
    list.Update();
  }
  /**
   * A new title of a redline has the host send all anew. Only what the pane has asked for itself, for another view, and a preset that
   * the host marks anew take the chosen one away.
   */
  _TakePresets(presets?: Preset[] | null): void {
    const fresh = recordsOf(presets);
    // The custom preset is left out, since the host's list doesn't have it and the comparison
    // would otherwise differ in length.
    const known = this.m_presets.slice(this.m_bCustomAdded ? 1 : 0);
    // The same names in the same order: A, B against B, A counts as a different list.
    const isSame =
      fresh.length === known.length &&
      known.every(({ displayName }, i) => displayName === fresh[i].displayName);
    const marked = fresh.find(({ isSelected }) => isSelected === true)?.displayName;
    // If the user has gone from A to B and the host marks A once more, A equals `m_markedPreset`
    // and B stays chosen. A mark on C differs from both and rebuilds the list.
    const isOther = marked && marked !== this.m_markedPreset && marked !== this.m_selectedPreset?.displayName;
    // Otherwise the new values are written into the known records. `m_selectedPreset` points at
    // one of them and so stays valid. `isSelected` is left out, as the host's mark may be older
    // than the user's choice.
    if (this.m_isNewView || !isSame || isOther) this.SetPresets(presets);
    else for (const [i, { isSelected: _, ...preset }] of fresh.entries()) Object.assign(known[i], preset);
    // Kept only after the comparison above, which needs the mark of the previous list.
    this.m_markedPreset = marked;
    this.m_isNewView = false;
  }
  /**
   * Starts over: the chosen preset and the custom one are both dropped. The option count is set
   * before an option is selected, and with no marked preset the index is -1 and the shown option
   * is cleared.
   */
  SetPresets(presets?: Preset[] | null): void {
    this.m_presets = recordsOf(presets);
    this.m_selectedPreset = null;
    this.m_bCustomAdded = false;
    this._ShowPresetDropdown(this.m_presets.length > 0);
    this.RefreshPresetDropdown(this.m_presets.length);
    const selected = this.m_presets.findIndex(({ isSelected }) => isSelected === true);
    if (selected >= 0) this.m_presetDropdown.SelectOption(selected);
    else this.m_presetDropdown.ClearCurrentOptionView();
  }
  private _ShowPresetDropdown(isShown: boolean): void {
    // The list hangs below the drop-down, so a hidden one also gets an option height of 0.
    this.m_presetDropdown.SetOptionHeight(isShown ? presetHeight : 0);
    setShown(this.m_presetDropdown, isShown);
  }
  RefreshPresetDropdown(count: number): void {
    setPresetCount(this.m_presetDropdown, count, presetRowsWhenMore);
  }

  /**
   * Takes over states from the host by `uniqueId` and sends nothing back. Undefined means that the
   * host says nothing of a filter, which then keeps its state; null means mixed.
   */
  RefreshViewFilterStates(data: Readonly<Record<string, FilterState>>): void {
    // `hasOwn` keeps an id such as "constructor" from finding something that every object
    // inherits.
    const newStateOf = ({ uniqueId }: Filter): FilterState | undefined =>
      uniqueId !== undefined && Object.hasOwn(data, uniqueId) ? data[uniqueId] : undefined;
    for (const [section, filter] of this.m_filters.entries()) {
      const state = newStateOf(filter);
      // The rows of a mixed group differ: each has its own state.
      if (state === null && isGroup(filter)) filter.isChecked = null;
      else if (state !== undefined) this._SetFilterState(section, undefined, state);
      // Rows come after their section, so a state of their own has the last word.
      for (const [position, row] of rowsOf(filter).entries()) {
        const rowState = newStateOf(row);
        if (rowState !== undefined) this._SetFilterState(section, position, rowState);
      }
    }
    this.m_listView.Update();
  }

  // Presets.

  CreateFilterPreset(_position?: number): MobileVylUiTextView {
    return createPresetOption();
  }
  ConfigureFilterPreset(view: MobileVylUiView, position: number): void {
    (view as MobileVylUiTextView).SetText(toText(this.m_presets[position]?.displayName));
  }
  /**
   * The choice is stored first because `_ApplyFilters` reads the levels from it. A position
   * without a preset leaves null chosen and sends nothing.
   */
  OnPresetSelected(position: number): void {
    Analytics.trackFeature(FTI_VIEW_FILTERS_PRESET);
    logFlurry("View_Filters_Preset_Selected");
    const preset = this.m_presets[position];
    this.m_selectedPreset = preset ?? null;
    if (!preset) return;
    // Keeps the mark on exactly one record, whatever the host had marked.
    for (const other of this.m_presets) other.isSelected = other === preset;
    this._ApplyFilters(this._ApplyPreset(preset), Boolean(preset.invertedItems));
  }
  /**
   * Changes the records in `m_filters` and returns those to be sent.
   */
  _ApplyPreset(preset: Preset): Filter[] {
    const changed = applyPreset(this.m_filters, preset);
    this.m_listView.Update();
    return changed;
  }

  /**
   * Known by its name in the current language; null is never custom.
   */
  private _IsCustom(preset: Preset | null): boolean {
    return preset?.displayName === OrvendelUi.l10n.Label_Custom;
  }
  /** What the user changes by hand begins with what is in force, as a preset of its own. */
  private _SelectCustomPreset(): void {
    // The custom preset is already in force and goes on being edited.
    if (this._IsCustom(this.m_selectedPreset)) return;
    // An earlier custom preset that is no longer chosen makes way, so there is at most one, and it
    // is first.
    if (this._IsCustom(this.m_presets[0])) this.m_presets.shift();
    // With a preset chosen, its filters and levels are the start. With none, it is the ids now
    // shown, and the levels become an empty list.
    const { filters, levels } = this.m_selectedPreset ?? { filters: shownIdsOf(this.m_filters) };
    // The arrays are copied, because later clicks change the custom preset and must leave its
    // source alone.
    this.m_presets.unshift({
      displayName: OrvendelUi.l10n.Label_Custom,
      filters: [...(filters ?? [])],
      levels: [...(levels ?? [])],
    });
    // From here on `_SetFilterState` writes into the first preset, and `_TakePresets` skips it
    // when comparing.
    this.m_bCustomAdded = true;
    this.RefreshPresetDropdown(this.m_presets.length);
    this.m_presetDropdown.SelectOption(0);
  }

  // Check boxes.

  /** Without a position it is the section's own. */
  OnCheckboxClicked(section: number, position?: number): void {
    // Must come before the toggle: the custom preset starts from what was in force before the
    // click, and the toggle then records its change there. Without presets from the host none is
    // made.
    if (this.m_presets.length > 0) this._SelectCustomPreset();
    const changed = this._ToggleFilter(section, position);
    this._ApplyFilters(changed, this.m_filters[section]?.invertedItems !== undefined);
  }
  _ToggleFilter(section: number, position?: number): Filter[] {
    const filter = this._FindFilter(section, position);
    // A mixed state, null, turns to true like false does; only true turns to false.
    const changed = this._SetFilterState(section, position, !filter?.isChecked);
    this.m_listView.Update();
    return changed;
  }
  /**
   * No position means the section itself. A position beyond the rows gives undefined.
   */
  private _FindFilter(section: number, position = -1): Filter | undefined {
    const filter = this.m_filters[section];
    return position < 0 ? filter : filter && rowsOf(filter)[position];
  }
  /**
   * Returns the changed records for the host. An unknown section or row changes nothing and gives
   * an empty list. A row's change returns before the custom preset is touched; only a section's
   * own id is kept there.
   */
  _SetFilterState(section: number, position: number | undefined, state: FilterState): Filter[] {
    const filter = this.m_filters[section];
    const row = this._FindFilter(section, position);
    if (!filter || !row) return [];
    if (row !== filter) return setRow(filter, row, state);
    if (this.m_bCustomAdded) {
      const custom = this.m_presets[0];
      // The id is removed first and added back only for true, so it can't appear twice: with a and
      // b, switching b off leaves a, and switching it on again gives a, b. Null counts as off
      // here.
      const others = (custom.filters ?? []).filter((id) => id !== filter.id);
      custom.filters = state === true ? [...others, filter.id] : others;
    }
    return setSection(filter, state);
  }

  /**
   * The running search of the visible area is cancelled first, as its results belong to the old
   * picture. The new filters are sent before the refresh that is to show them. With no preset
   * chosen, `extraLevels` is empty.
   */
  _ApplyFilters(changed: readonly Filter[], processInvertedItems: boolean): void {
    const { Messages } = MobileVyl;
    CancelViewSearch();
    Messages.Send(
      new Message(ORVENDEL_MESSAGE_SetViewFilters, {
        filters: changed,
        INVERTED_ITEMS: processInvertedItems,
        extraLevels: this.m_selectedPreset?.levels ?? [],
      }),
    );
    Messages.Send(new Message(MVC_REQUEST_FORCE_VIEW_REFRESH, { FORCE: true }));
    // The search pane listens for a message of this name and clears its search value on it.
    Messages.SendToUiThread(new Message(MVC_REQUEST_FORCE_VIEW_REFRESH, {}));
    MobileVyl.StartTool({ toolId: "Orvendel.Tool.Default" });
  }

  // The list's hooks.

  CreateSectionHeader(): SectionHeader {
    return new SectionHeader();
  }
  ConfigureSectionHeader(view: SectionHeader, section: number): void {
    const filter = this.m_filters[section];
    // The handler passes no position, so a click on a header is for the whole section.
    if (filter) view.ShowFilter(filter, () => this.OnCheckboxClicked(section));
  }
  SectionExpanded(headerView: SectionHeader, _section: number): void {
    headerView.ShowExpanded(true);
  }
  SectionCollapsed(headerView: SectionHeader, _section: number): void {
    headerView.ShowExpanded(false);
  }
  CreateItem(): FilterRow {
    return new FilterRow();
  }
  ConfigureItem(view: FilterRow, position: number, section: number): void {
    // Section and position are fixed in the handler when the row is filled, so a row used again
    // for another filter gets a new handler with its new place.
    const filter = this._FindFilter(section, position);
    if (filter) view.ShowFilter(filter, () => this.OnCheckboxClicked(section, position));
  }
}
