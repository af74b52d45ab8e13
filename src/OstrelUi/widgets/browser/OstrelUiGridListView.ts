/**
 * A browser of items, as a grid of tiles or as a list, which filters and sorts them. Its owner fetches the items, fills the
 * views that show them and answers presses, by replacing the hooks:
 *
 *     browser.FetchItems = () => ask((items) => { browser.SetItems(items); browser.UpdateFilteredItems(); });
 *     browser.Refresh();
 *
 * What people chose last is remembered for each picker id as long as the app runs.
 */
import { Borders, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { QvAssert } from "../../../framework/bridge/globals.ts";
import { LOGI } from "../../../framework/bridge/log.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiGridView,
  MobileVylUiSectionListView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import { DeviceIsPhone } from "../../device.ts";
import { SortType, ThumbnailTileMode } from "../../enums.ts";
import { SortArrayByStringField } from "../../records.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import { LocalizeStrings } from "../../text/localisation.ts";
import { hideDeleteButtons } from "../../tiles/DeletableTile.ts";
import type { GridListSelectionType } from "../../torvisk/torviskEnums.ts";
import { setSelectionHooks } from "../../views/pressSelection.ts";
import { UnavailableView } from "../UnavailableView.ts";

/** As the host delivers it. The browser adds the folded texts that it searches. */
export type Item = Record<string, any>;

interface HeldItems {
  /** The owner's own list. */
  raw: Item[];
  filtered: Item[];
  /** Sorted copies of `filtered`, by field. */
  by: Map<string, Item[]>;
  /** All items as they were sorted last, by field. Whatever is in order already is sorted fast. */
  lastOrder: Map<string, Item[]>;
}

type Margins = readonly [left: number, top: number, right: number, bottom: number];
type GivenMargins = Margins | number | null;

interface Settings {
  mode: ThumbnailTileMode;
  sortByField: string;
  filterByFields: string[];
  searchText: string;
  scrollOffset: number | null;
}
type SettingName = keyof Settings;

const searchKeys = {
  plain: "OstrelUiGridListView.SearchFormat.",
  latinized: "OstrelUiGridListView.LatinizedSearchFormat.",
};
const widthWithoutScreen = 1024;
const black = 0x000000ff;
const grey = 0x808080ff;

function marginsOf(given: GivenMargins | undefined, otherwise: Margins): Margins {
  return typeof given === "number" ? [given, given, given, given] : (given ?? otherwise);
}

/** Accented Latin letters become plain ones. */
const latinize = (text: string): string => text.normalize("NFD").replace(/[\u0300-\u036f]/g, "");

/** A copy of the filtered items. */
function inLastOrder({ filtered, lastOrder }: HeldItems, field: string): Item[] {
  const isFiltered = new Set(filtered);
  const ordered = lastOrder.get(field)?.filter((item) => isFiltered.has(item));
  // The owner may have changed his list meanwhile.
  return ordered?.length === filtered.length ? ordered : [...filtered];
}

const textOf = (value: unknown): string => String(value ?? "");

export class OstrelUiGridListView extends MobileVylUiContainerView {
  /** By picker id. */
  static LastSettings: Record<string, Partial<Settings>> = {};
  /** Whether a search without accents finds texts that have some. */
  static LatinizeLatinSearches = false;
  static l10n = englishTexts("OstrelUi", ["TOOLTIP_GridView", "TOOLTIP_ListView"]);

  static LoadLocalizedText(): void {
    LocalizeStrings("OstrelUi", OstrelUiGridListView.l10n);
  }

  declare m_pickerId: string;
  declare m_mode: ThumbnailTileMode;
  declare m_gridMargins: Margins;
  declare m_listMargins: Margins;
  declare m_rememberLastSettings: boolean;
  declare m_dontRecordSettings: Partial<Record<SettingName, boolean>>;
  declare m_sortDescending: boolean;
  /** Without one the items stay in the order in which they came. */
  declare m_sortByField: string;
  declare m_filterByFields: string[];
  declare m_searchText: string;
  declare m_minColumnWidth: number;
  /** 0 follows from the column's width. */
  declare m_gridRowHeight: number;
  declare m_thumbnailAspect: number;
  declare m_listRowHeight: number;
  declare m_gridView: MobileVylUiGridView;
  declare m_listView: MobileVylUiSectionListView;
  declare m_items: HeldItems | null;
  declare m_shownOnce: boolean;
  declare m_emptyTitle: string | null;
  declare m_emptyDescription: string | null;
  declare m_emptySearchTitle: string | null;
  declare m_emptySearchDescription: string | null;
  declare m_emptyTitleView: MobileVylUiTextView | null;
  declare m_emptyDescriptionView: MobileVylUiTextView | null;
  declare m_unavailable: UnavailableView | null;
  /** Until the next items are asked for. */
  declare m_isUnavailable: boolean;
  /** While `FetchItems` asks for the same once more: the answer that is still to come is as good. */
  declare m_isTryingAgain: boolean;

  /** One number stands for all four margins. The list has those of the grid unless it has its own. */
  constructor(
    pickerId?: string | null,
    mode?: ThumbnailTileMode | null,
    margins?: GivenMargins,
    listOnlyMargins?: GivenMargins,
  ) {
    super();
    this.m_pickerId = pickerId || "default";
    this.m_mode = this.GetLastSetting("mode", mode ?? ThumbnailTileMode.Tile);
    this.m_gridMargins = marginsOf(margins, [0, 0, 0, 0]);
    this.m_listMargins = marginsOf(listOnlyMargins, this.m_gridMargins);
    this.m_sortByField = this.GetLastSetting("sortByField", "name");
    this.m_filterByFields = this.GetLastSetting("filterByFields", ["name"]);
    this.m_searchText = this.GetLastSetting("searchText", "");
    this.m_listRowHeight = DeviceIsPhone() ? 80 : 120;
    this._CreateGrid();
    this._CreateList();
    this.RequestLayoutChangedCallback();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_rememberLastSettings = true;
    this.m_dontRecordSettings = { searchText: true };
    this.m_sortDescending = false;
    this.m_minColumnWidth = 100;
    this.m_gridRowHeight = 0;
    this.m_thumbnailAspect = 0.75;
    this.m_items = null;
    this.m_shownOnce = false;
    this.m_emptyTitle = null;
    this.m_emptyDescription = null;
    this.m_emptySearchTitle = null;
    this.m_emptySearchDescription = null;
    this.m_emptyTitleView = null;
    this.m_emptyDescriptionView = null;
    this.m_unavailable = null;
    this.m_isUnavailable = false;
    this.m_isTryingAgain = false;
  }

  private _CreateGrid(): void {
    const grid = new MobileVylUiGridView();
    this.m_gridView = grid;
    this._Connect(grid);
    grid.SetColumnWidth(Math.max(this._CalcGridColumnWidth(), this.m_minColumnWidth));
    grid.SetRowHeight(this._CalcGridRowHeight());
    grid.Hide();
    grid.FitInView(this, ...this.m_gridMargins);
  }
  private _CreateList(): void {
    const list = new MobileVylUiSectionListView();
    this.m_listView = list;
    this._Connect(list);
    // There the lines between the rows take half a unit of each.
    list.SetRowHeight(this.m_listRowHeight + (this.IsIosPlatform() ? 0.5 : 0));
    if (this.m_listMargins.some((margin) => margin !== 0))
      list.Configure({ border: { width: 1, color: grey } });
    list.Hide();
    list.FitInView(this, ...this.m_listMargins);
  }
  private _Connect(view: MobileVylUiGridView | MobileVylUiSectionListView): void {
    view.SetBackgroundColor(ColorScheme.current.GridBackgroundColor);
    view.CreateItemView = () => this._CreateItemView();
    view.ConfigureItemView = (item, position) => this._ConfigureItemView(item, position);
    setSelectionHooks(view, {
      SelectItem: (item, position, section) => this.SelectItem(item, position, section),
      DeselectItem: (item, position, section, isSelectingOther) =>
        this.DeselectItem(item, position, section, isSelectingOther),
    });
  }
  _CreateItemView(): MobileVylUiView {
    const view = this.CreateItemView();
    // Other hosts draw the lines between the rows themselves.
    if (this.IsWpfPlatform() && this._IsList) {
      view.SetBorderWidth(1, Borders.Bottom);
      view.SetBorderColor(this.m_listView.m_borderColor);
    }
    return view;
  }
  _ConfigureItemView(view: MobileVylUiView, position: number): void {
    this.ConfigureItemView(view, position);
  }

  override IsPartOfPage(): boolean {
    return true;
  }

  // Hooks for the owner.

  /** To be answered, at any time, with `SetItems` and `UpdateFilteredItems`. */
  FetchItems(): void {}
  /** A new view for an item. It will show many. */
  CreateItemView(): MobileVylUiView {
    return new MobileVylUiView();
  }
  /** The view is to show `GetItem(position)` now. */
  ConfigureItemView(_view: MobileVylUiView, _position: number): void {}
  SelectItem(_view: MobileVylUiView, _position: number, _section?: number): void {}
  DeselectItem(
    _view: MobileVylUiView,
    _position: number,
    _section?: number,
    _isSelectingOther?: boolean,
  ): void {}
  /** Whether `CustomSortItemsBy` sorts by the field. */
  FieldHasCustomSorting(_fieldName: string): boolean {
    return false;
  }
  /** Sorts the list itself, ascending. */
  CustomSortItemsBy(_items: Item[], _fieldName: string): void {}
  /** Whether `CustomFilter` decides which items there are, whatever is searched for. */
  HaveCustomFilter(): boolean {
    return false;
  }
  CustomFilter(_item: Item): boolean {
    return true;
  }
  /** Whether `CustomFilterField` searches the field. The key is that of the folded text. */
  FieldHasCustomFilter(_key: string): boolean {
    return false;
  }
  CustomFilterField(_item: Item, _key: string): boolean {
    return true;
  }

  // Showing.

  protected get _IsList(): boolean {
    return this.m_mode === ThumbnailTileMode.List;
  }
  protected get _ActiveView(): MobileVylUiGridView | MobileVylUiSectionListView {
    return this._IsList ? this.m_listView : this.m_gridView;
  }
  protected get _InactiveView(): MobileVylUiGridView | MobileVylUiSectionListView {
    return this._IsList ? this.m_gridView : this.m_listView;
  }

  /** Fetches the items, unless it is only to show those that it holds. */
  ShowItems(updateOnly?: boolean): void {
    if (this.__destroyed) return;
    this.m_shownOnce = true;
    this.HideEmptyViews();
    this._ActiveView.Show();
    this._InactiveView.Hide();
    MobileVylUiView.SetFocusedView(this._ActiveView);
    if (updateOnly) this.UpdateFilteredItems();
    else {
      this.m_isUnavailable = false;
      this.FetchItems();
    }
  }
  /** Shows the items in the order that holds now. The first time it fetches them. */
  Refresh(): void {
    if (this.__destroyed) return;
    hideDeleteButtons();
    if (this.m_shownOnce) this._ActiveView.Update();
    else this.ShowItems();
  }

  GetMode(): ThumbnailTileMode {
    return this.m_mode;
  }
  SetMode(mode: ThumbnailTileMode): void {
    if (mode === this.m_mode) return;
    this.m_mode = mode;
    if (this.m_shownOnce) this.ShowItems(true);
  }

  // Items.

  /** Shows nothing by itself. */
  SetItems(items?: Item[] | null): void {
    this.m_items = items ? { raw: items, filtered: [], by: new Map(), lastOrder: new Map() } : null;
  }
  UpdateFilteredItems(): void {
    if (this.__destroyed) return;
    const items = this.m_items;
    if (!this.m_shownOnce || !items) {
      if (this.m_isUnavailable) this.ShowUnavailable();
      else this.SetEmptyTiles(this.m_emptyTitle, this.m_emptyDescription);
      return;
    }
    items.filtered = this._Filter(items.raw);
    items.by.clear();
    // A tile may stay, and show something else or be somewhere else now.
    hideDeleteButtons();
    this._ActiveView.SetItemCount(items.filtered.length);
    if (this._InactiveView.GetItemCount() > 0) this._InactiveView.SetItemCount(0);
    // The message of a search doesn't stay where there is none for an empty list.
    this.HideEmptyViews();
    if (items.filtered.length > 0) {
      this._ActiveView.Show();
      this._RestoreScrollOffset();
    } else if (this.m_searchText) {
      this.SetEmptyTiles(this.m_emptySearchTitle, this.m_emptySearchDescription);
    } else this.SetEmptyTiles(this.m_emptyTitle, this.m_emptyDescription);
    this.FlashScrollIndicators();
  }
  /** Once, with the first items that there are. */
  private _RestoreScrollOffset(): void {
    const offset = this.GetLastSetting("scrollOffset", null);
    if (offset === null) return;
    this.ScrollToVerticalOffset(offset);
    this.SetLastSetting("scrollOffset", null);
  }

  private _Filter(raw: Item[]): Item[] {
    const admitted = this.HaveCustomFilter() ? raw.filter((item) => this.CustomFilter(item)) : raw;
    if (!this.m_searchText || raw.length === 0) return [...admitted];
    const fields = this.m_filterByFields;
    if (!(fields[0] in raw[0])) {
      QvAssert(false, "Invalid filter field name specified");
      return [];
    }
    const searched = this.m_searchText.toLowerCase();
    const isPlain = OstrelUiGridListView.LatinizeLatinSearches && latinize(searched) === searched;
    const keys = fields.map((field) => (isPlain ? searchKeys.latinized : searchKeys.plain) + field);
    const custom = keys.map((key) => this.FieldHasCustomFilter(key));
    const matches = (item: Item): boolean => {
      for (let index = 0; index < keys.length; index++) {
        const key = keys[index];
        // Folded once: later searches only compare.
        if (!item[key]) {
          const text = textOf(item[fields[index]]).toLowerCase();
          item[key] = isPlain ? latinize(text) : text;
        }
        if (custom[index] ? this.CustomFilterField(item, key) : item[key].includes(searched)) return true;
      }
      return false;
    };
    return admitted.filter(matches);
  }

  /** Ascending, by the sort field unless another is given. The list stays the same until the items are filtered again. */
  GetItemsBy(fieldName?: string | null, type?: SortType | null): Item[] | null {
    const items = this.m_items;
    if (!items) return null;
    const field = fieldName || this.m_sortByField;
    let sorted = items.by.get(field);
    if (!sorted) {
      sorted = field ? inLastOrder(items, field) : [...items.filtered];
      if (field && sorted.length > 0) this._Sort(sorted, field, type);
      items.by.set(field, sorted);
      if (sorted.length === items.raw.length) items.lastOrder.set(field, sorted);
    }
    return sorted;
  }
  private _Sort(items: Item[], field: string, type?: SortType | null): void {
    const isText = type == null ? typeof items[0][field] === "string" : type === SortType.String;
    if (this.FieldHasCustomSorting(field)) this.CustomSortItemsBy(items, field);
    else if (isText) SortArrayByStringField(items, field);
    else items.sort((one, other) => Number(one[field]) - Number(other[field]) || 0);
  }
  /** What the position shows, in the order and direction that hold now. */
  GetItem(position: number): any {
    const items = this.GetItemsBy() ?? [];
    return items[this.m_sortDescending ? items.length - 1 - position : position] ?? null;
  }

  // What the next filtering, or `Refresh`, goes by.

  GetSearchText(): string {
    return this.m_searchText;
  }
  SetSearchText(text: string | null | undefined, dontUpdate?: boolean): void {
    this.m_searchText = text ?? "";
    if (!dontUpdate) this.UpdateFilteredItems();
  }
  GetSortByField(): string {
    return this.m_sortByField;
  }
  SetSortByField(field: string): void {
    this.m_sortByField = field;
  }
  GetSortDescending(): boolean {
    return this.m_sortDescending;
  }
  SetSortDescending(descending: boolean): void {
    this.m_sortDescending = descending;
  }
  GetFilterByFields(): string[] {
    return this.m_filterByFields;
  }
  SetFilterByFields(fields: string[]): void {
    this.m_filterByFields = fields;
  }
  SetFilterByField(field: string): void {
    this.SetFilterByFields([field]);
  }

  // What shows in place of the items.

  SetEmptyTitle(text: string | null): void {
    this.m_emptyTitle = text;
  }
  SetEmptyDescription(text: string | null): void {
    this.m_emptyDescription = text;
  }
  SetEmptySearchTitle(text: string | null): void {
    this.m_emptySearchTitle = text;
  }
  SetEmptySearchDescription(text: string | null): void {
    this.m_emptySearchDescription = text;
  }
  /** Without a title nothing changes. */
  SetEmptyTiles(title?: string | null, description?: string | null): void {
    if (!title) return;
    this.m_unavailable?.Hide();
    this.m_gridView.Hide();
    this.m_listView.Hide();
    const { SmallMargin } = LayoutScheme.current;
    this.m_emptyTitleView ??= this._CreateEmptyTitle();
    this.m_emptyTitleView.SetText(title);
    this.m_emptyTitleView.Show();
    if (!description) {
      this.m_emptyDescriptionView?.Hide();
      return;
    }
    if (!this.m_emptyDescriptionView) {
      const view = this._CreateEmptyText(14, VerticalAlignment.Top);
      view.GetHeightFromPlatformTarget();
      view.AlignTopToBottom(this.m_emptyTitleView);
      view.AlignLeftToLeft(this.m_emptyTitleView, SmallMargin);
      view.AlignRightToRight(this, SmallMargin);
      this.m_emptyDescriptionView = view;
    }
    this.m_emptyDescriptionView.SetText(description);
    this.m_emptyDescriptionView.Show();
  }
  private _CreateEmptyTitle(): MobileVylUiTextView {
    const { SmallMargin } = LayoutScheme.current;
    const view = this._CreateEmptyText(18, VerticalAlignment.Bottom);
    view.AlignLeftToLeft(this, SmallMargin);
    view.AlignRightToRight(this, SmallMargin);
    view.AlignTopToTop(this, SmallMargin);
    view.BottomEdge().Align(this.VerticalAxisCenterline());
    return view;
  }
  private _CreateEmptyText(size: number, verticalAlignment: VerticalAlignment): MobileVylUiTextView {
    const view = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    view.SetIsMultiline(true);
    view.Configure({
      text: { size, color: black, alignment: HorizontalAlignment.Center, verticalAlignment },
    });
    this.AddView(view);
    // The card for what is on its way stays in front.
    view.SendToBack();
    return view;
  }
  /** Nobody knows what there is: says so, with a button that fetches again. What is listed stays. */
  ShowUnavailable(message?: string): void {
    if (this.m_items) return;
    this.m_isUnavailable = true;
    this.HideEmptyViews();
    this.m_gridView.Hide();
    this.m_listView.Hide();
    if (!this.m_unavailable) {
      this.m_unavailable = new UnavailableView(() => this._TryAgain(), { message });
      this.m_unavailable.FitInView(this);
    }
    this.m_unavailable.Show();
  }
  private _TryAgain(): void {
    this.m_isTryingAgain = true;
    try {
      this.ShowItems();
    } finally {
      this.m_isTryingAgain = false;
    }
  }
  HideEmptyViews(): void {
    this.m_unavailable?.Hide();
    this.m_emptyTitleView?.Hide();
    this.m_emptyDescriptionView?.Hide();
  }

  // Remembered settings.

  GetRememberLastSettings(): boolean {
    return this.m_rememberLastSettings;
  }
  SetRememberLastSettings(remember: boolean): void {
    this.m_rememberLastSettings = remember;
  }
  /** The setting is neither read nor written; with false it is again. */
  DontRecordSetting(name: SettingName, isExcluded = true): void {
    this.m_dontRecordSettings[name] = isExcluded;
  }
  GetLastSetting<Name extends SettingName>(name: Name, otherwise: Settings[Name]): Settings[Name] {
    if (this.m_dontRecordSettings[name]) return otherwise;
    const settings = OstrelUiGridListView.LastSettings[this.m_pickerId];
    return (settings?.[name] as Settings[Name] | undefined) ?? otherwise;
  }
  SetLastSetting<Name extends SettingName>(name: Name, value: Settings[Name]): void {
    if (this.m_dontRecordSettings[name]) return;
    OstrelUiGridListView.LastSettings[this.m_pickerId] ??= {};
    OstrelUiGridListView.LastSettings[this.m_pickerId][name] = value;
  }
  private _RecordSettings(): void {
    this.SetLastSetting("mode", this.m_mode);
    if (!this.m_rememberLastSettings) return;
    this.SetLastSetting("scrollOffset", this._ActiveView.GetScrollOffset());
    this.SetLastSetting("searchText", this.m_searchText);
    this.SetLastSetting("sortByField", this.m_sortByField);
    this.SetLastSetting("filterByFields", this.m_filterByFields);
  }

  // Sizes. Those of the grid count from the next layout on that changes the width of its columns.

  SetListRowHeight(height: number): void {
    this.m_listView.SetRowHeight(height);
  }
  SetGridRowHeight(height: number): void {
    this.m_gridRowHeight = height;
  }
  GetMinColumnWidth(): number {
    return this.m_minColumnWidth;
  }
  SetMinColumnWidth(width: number): void {
    this.m_minColumnWidth = width;
  }
  GetThumbnailAspect(): number {
    return this.m_thumbnailAspect;
  }
  /** The height of a tile for each unit of its width. */
  SetThumbnailAspect(ratio: number): void {
    this.m_thumbnailAspect = ratio;
  }
  SetMinimumHorizontalSpacing(spacing: number): void {
    this.m_gridView.SetMinimumHorizontalSpacing(spacing);
  }
  SetVerticalSpacing(spacing: number): void {
    this.m_gridView.SetVerticalSpacing(spacing);
  }

  override OnLayoutChanged(_left?: number, _top?: number, _width?: number, _height?: number): void {
    this._OnGridLayoutChanged();
  }
  _OnGridLayoutChanged(): void {
    const width = this._CalcGridColumnWidth();
    if (width === this.m_gridView.GetColumnWidth()) return;
    this.m_gridView.SetColumnWidth(width);
    this.m_gridView.SetRowHeight(this._CalcGridRowHeight());
  }
  /** So that the columns fill the width. */
  _CalcGridColumnWidth(): number {
    const [left, , right] = this.m_gridMargins;
    const available = this._GetKnownWidth() - left - right;
    const spacing = this.m_gridView.GetMinimumHorizontalSpacing();
    const columns = Math.max(Math.floor((available + spacing) / this.m_minColumnWidth), 1);
    return Math.max(Math.floor((available - (columns - 1) * spacing) / columns), 1);
  }
  private _GetKnownWidth(): number {
    const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
    const width = [this.GetWidth(), screen?.GetWidth() ?? 0].find((known) => known > 0);
    if (width) return width;
    LOGI("Portable UI", "0 WIDTH!");
    return widthWithoutScreen;
  }
  _CalcGridRowHeight(): number {
    return this.m_gridRowHeight || Math.floor(this.m_gridView.GetColumnWidth() * this.m_thumbnailAspect);
  }

  // The views inside.

  /** Themes may call it before there are any. */
  override SetBackgroundColor(...color: Parameters<MobileVylUiContainerView["SetBackgroundColor"]>): void {
    this.SetGridBackgroundColor(...color);
    this.SetListBackgroundColor(...color);
  }
  SetGridBackgroundColor(...color: Parameters<MobileVylUiContainerView["SetBackgroundColor"]>): void {
    this.m_gridView?.SetBackgroundColor(...color);
  }
  SetListBackgroundColor(...color: Parameters<MobileVylUiContainerView["SetBackgroundColor"]>): void {
    this.m_listView?.SetBackgroundColor(...color);
  }
  ScrollToVerticalOffset(offset: number): void {
    this.m_gridView.ScrollToVerticalOffset(offset);
    this.m_listView.ScrollToVerticalOffset(offset);
  }
  ScrollItemIntoView(index: number, section?: number): void {
    this._ActiveView.ScrollItemIntoView(index, section);
  }
  /** Only of items that can be seen, or nearly. */
  GetItemView(index: number, section = 0): MobileVylUiView | null | undefined {
    return this._ActiveView.GetItemView(index, section);
  }
  /** A grid's flash once the work that runs now is done. */
  FlashScrollIndicators(): void {
    if (this._IsList) this.m_listView.FlashScrollIndicators();
    else this._CallLater(() => this.m_gridView.FlashScrollIndicators(), 0);
  }
  /** Only the desktop needs it. */
  SetFocusForScrollKeys(): void {
    if (this.IsWpfPlatform()) MobileVylUiView.SetFocusedView(this._ActiveView);
  }

  SetSelectionType(type: GridListSelectionType): void {
    this.m_gridView.SetSelectionType(type);
    this.m_listView.SetSelectionType(type);
  }
  OnItemPressed(view: MobileVylUiView, position: number, section?: number): void {
    this._ActiveView.OnItemPressed(view, position, section);
  }
  IsSelected(position: number, section?: number): boolean {
    return this._ActiveView.IsSelected(position, section);
  }
  DeselectAll(): void {
    this.m_gridView.DeselectAll();
    this.m_listView.DeselectAll();
  }

  override _OnDestroy(): void {
    if (!this.__destroyed) this._RecordSettings();
    super._OnDestroy();
  }
}

declare module "../../schemes/ColorScheme.ts" {
  interface ColorTable {
    GridBackgroundColor: number;
  }
}

/** Before the first browser exists. */
export function startGridListView(): void {
  for (const table of [ColorScheme.Dark, ColorScheme.Light]) table.GridBackgroundColor = 0xffffffff;
  OstrelUiGridListView.LoadLocalizedText();
}
