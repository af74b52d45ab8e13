/**
 * The framework's side of a native list. The host scrolls, and asks one question at a time: how many rows there are, and
 * which view shows a given one. Row views are made by the screen's hooks and used again for other rows; presses on them may
 * select.
 */
import { Exception, QvAssert } from "../bridge/globals.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { fromKey, headerIndex, type ItemAddress, toKey } from "./selection.ts";

const { ObtainSystemLayoutContainerViewContent, CreateSystemLayoutContainerView } = MobileVylUiContainerView;

/** The hooks that screens supply. */
const hookNames = [
  "CreateItemView",
  "CreateSectionHeaderView",
  "CreateSectionFooterView",
  "ConfigureSectionHeaderView",
  "ConfigureSectionFooterView",
  "ConfigureItemView",
];

/** What the host asks, by the type of its message. */
type Question = (list: MobileVylUiAdapterView, position: number, viewId: number, section: number) => unknown;
const questions: Record<number, Question> = {
  [-1]: (list, _position, _viewId, section) => list._GetItemCount(section),
  [-2]: (list, position, viewId, section) => list._GetItemViewTarget(position, viewId, section),
  [-9]: (list) => list.GetSectionCount(),
  [-10]: (list, _position, _viewId, section) => list._GetSectionHeaderViewTarget(section),
  [-11]: (list, _position, _viewId, section) => list._GetSectionFooterViewTarget(section),
  [-12]: (list, position) => list._GetItemType(position),
};

/** A row view and what the host places for it. */
export interface Row {
  wrapper: MobileVylUiView;
  content: MobileVylUiView;
}

export class MobileVylUiAdapterView extends MobileVylUiView {
  declare m_sectionCount: number;
  /** By section; one that was never set has none. */
  declare m_itemCounts: number[];
  declare m_totalItemCount: number;
  /** By view id, the item that a row view shows. */
  declare m_itemRegistry: Map<number, string>;
  /** Rows without their pictures, since the list became empty. They get them back when they are used again. */
  declare m_releasedRows: Set<MobileVylUiView>;
  /** Rows that the host knows to be selected. */
  declare m_selectedRows: Set<MobileVylUiView>;
  /** Oldest first. */
  declare m_selectedItems: string[];
  /** How many items may be selected at once; null for any number. */
  declare SelectionLimit: number | null;
  declare SelectItemsOnViewPressGesture: boolean;
  declare ToggleItemSelectionOnViewPressGesture: boolean;
  declare DeselectPreviousSelectionOnViewPressGesture: boolean;
  declare IsArrowKeySelectionNavigationEnabled: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_sectionCount = 1;
    this.m_itemCounts = [0];
    this.m_totalItemCount = 0;
    this.m_itemRegistry = new Map();
    this.m_releasedRows = new Set();
    this.m_selectedRows = new Set();
    this.m_selectedItems = [];
    this.SelectionLimit = 1;
    this.SelectItemsOnViewPressGesture = false;
    this.ToggleItemSelectionOnViewPressGesture = false;
    this.DeselectPreviousSelectionOnViewPressGesture = true;
    this.IsArrowKeySelectionNavigationEnabled = false;
  }

  // Hooks for screens.

  /** A new view for a row. It will show many. */
  CreateItemView(): MobileVylUiView {
    return this._MissingHook("CreateItemView");
  }
  CreateSectionHeaderView(): MobileVylUiView {
    return this._MissingHook("CreateSectionHeaderView");
  }
  CreateSectionFooterView(): MobileVylUiView {
    return this._MissingHook("CreateSectionFooterView");
  }
  private _MissingHook(name: string): never {
    QvAssert(false, `${this.constructor.name}: the hook ${name} is missing`);
    throw Exception.UnimplementedPureVirtualFunction;
  }
  /** The view is to show that item now, or the item's selection has changed. */
  ConfigureItemView(
    _view: MobileVylUiView,
    _position: number,
    _section: number,
    _isSelected: boolean,
  ): void {}
  ConfigureSectionHeaderView(_view: MobileVylUiView, _section: number, _isSelected: boolean): void {}
  ConfigureSectionFooterView(_view: MobileVylUiView, _section: number): void {}
  OnItemSelected(_index: number, _section: number): void {}
  OnItemDeselected(_index: number, _section: number): void {}
  /** The limit is reached. */
  OnSelectionRejected(_index: number, _section: number): void {}
  /** `ResetSelection` drops the item. */
  OnSelectionCancelled(_index: number, _section: number): void {}
  OnScrollStarted(): void {}

  // Counts.

  SetItemCount(count: number, section?: number | null, suppressPlatformTargetUpdate = false): void {
    const index = section ?? 0;
    const before = this.GetItemCount(index);
    while (this.m_itemCounts.length < index) this.m_itemCounts.push(0);
    // One count that is no number would stay in the sum for ever.
    this.m_itemCounts[index] = Number(count) || 0;
    // Not summed up again: a list may have thousands of sections, whose counts come one by one.
    this.m_totalItemCount += this.GetItemCount(index) - before;
    if (!suppressPlatformTargetUpdate) this.Update();
  }
  SetSectionCount(count: number, suppressPlatformTargetUpdate = false): void {
    this.m_sectionCount = count;
    this.m_itemCounts = Array.from({ length: count }, (_, section) => this.m_itemCounts[section] ?? 0);
    this.m_totalItemCount = this.m_itemCounts.reduce((sum, items) => sum + items, 0);
    if (!suppressPlatformTargetUpdate) this.Update();
  }
  GetSectionCount(): number {
    return this.m_sectionCount;
  }
  GetItemCount(section?: number | null): number {
    return this.m_itemCounts[section ?? 0] ?? 0;
  }

  /** Has the host ask for all its rows again. */
  Update(): void {
    if (!this.m_platformTarget) return;
    native.s_com_quorvel_android_vyl_ScriptUi_requestListViewUpdate.Call(this.m_platformTarget);
    if (this._GetRowCount() > 0) return;
    for (const row of this.m_views) row._ReleaseResources();
    this.m_releasedRows = new Set(this.m_views);
  }
  /** All rows there are, headers included. */
  protected _GetRowCount(): number {
    return this.m_totalItemCount;
  }
  _OnUpdateWpf(): void {}
  _Update(): void {}

  // The host's questions.

  override _OnPlatformTargetMessage(type: number, id: unknown, content: unknown, group: unknown): unknown {
    const question = questions[type];
    if (question) return question(this, Number(id ?? 0), Number(content ?? 0), Number(group ?? 0));
    return super._OnPlatformTargetMessage(type, id, content, group);
  }
  _GetItemCount(section: number): number {
    return this.GetItemCount(section);
  }
  /** Rows of one kind may take each other's views. */
  _GetItemType(_position: number): number {
    return 0;
  }
  _GetItemViewTarget(_position: number, _existingViewId: number, _section: number): HostHandle | null {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  _GetSectionHeaderViewTarget(_section: number): HostHandle | null {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  _GetSectionFooterViewTarget(_section: number): HostHandle | null {
    throw Exception.UnimplementedPureVirtualFunction;
  }

  // The same questions under the names by which some hosts ask them.

  _PortableUiListViewAdapter_getItemViewType(position: number): number {
    return this._GetItemType(position);
  }
  _PortableUiListViewAdapter_getCount(): number {
    return this._GetItemCount(0);
  }
  _PortableUiListViewAdapter_getView(position: number, existingViewId: number): HostHandle | null {
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  _MobileVylPortableUiTableViewProxy_getSectionCount(): number {
    return this.GetSectionCount();
  }
  _MobileVylPortableUiTableViewProxy_getItemCount(section: number): number {
    return this._GetItemCount(section);
  }
  _MobileVylPortableUiTableViewProxy_getItemView(position: number, viewId: number, section: number) {
    return this._GetItemViewTarget(position, viewId, section);
  }
  _MobileVylPortableUiTableViewProxy_getSectionHeaderView(section: number): HostHandle | null {
    return this._GetSectionHeaderViewTarget(section);
  }
  _MobileVylPortableUiTableViewProxy_getSectionFooterView(section: number): HostHandle | null {
    return this._GetSectionFooterViewTarget(section);
  }
  _OnScrollStarted(): boolean {
    this.OnScrollStarted();
    return true;
  }

  /** The row that the host gives back, if it does. */
  protected _FindRow(wrapperId: number): Row | undefined {
    const wrapper = mobilevyl.s_views.get(wrapperId) as MobileVylUiView | undefined;
    if (wrapper && this.m_releasedRows.delete(wrapper)) wrapper._RestoreResources();
    return wrapper && { wrapper, content: ObtainSystemLayoutContainerViewContent(wrapper) };
  }
  /** Wraps a new row view. The host places it: here it is a child in name only. */
  protected _AddRow(
    content: MobileVylUiView,
    width: number | null,
    height: number,
    canBePressed = true,
  ): Row {
    if (canBePressed && this.SelectItemsOnViewPressGesture)
      content.RegisterPlatformTargetPressGestureListener();
    const wrapper = CreateSystemLayoutContainerView(this, content, width, height);
    wrapper.m_parent = this;
    this._PushView(wrapper);
    return { wrapper, content };
  }
  /** Fills a row view for the item and gives the host what to place. */
  protected _ShowItem({ wrapper, content }: Row, index: number, section: number, position: number) {
    const isSelected = this.IsItemSelected(index, section);
    this.ConfigureItemView(content, index, section, isSelected);
    this._RegisterItemView(index, section, content);
    // The screen may have selected it just now.
    this._TellSelection(wrapper, this.IsItemSelected(index, section));
    content.m_index = position;
    return wrapper.GetPlatformTarget();
  }

  /** For screen readers; how a selected row looks is the screen's matter. */
  protected _TellSelection(wrapper: MobileVylUiView, isSelected: boolean): void {
    if (this.m_selectedRows.has(wrapper) === isSelected) return;
    if (isSelected) this.m_selectedRows.add(wrapper);
    else this.m_selectedRows.delete(wrapper);
    const target = wrapper.GetPlatformTarget();
    if (target) native.s_android_view_View_setSelected.Call(target, isSelected);
  }

  // Row views.

  /** The view that shows the item now; none when it isn't on the screen. */
  GetItemView(index: number, section = 0): MobileVylUiView | undefined {
    if (section >= this.GetSectionCount() || index >= this.GetItemCount(section)) return undefined;
    return this._GetItemView(index, section);
  }
  _GetItemView(_index: number, _section: number): MobileVylUiView | undefined {
    return undefined;
  }
  _RegisterItemView(index: number, section: number, view: MobileVylUiView): void {
    this.m_itemRegistry.set(view.GetId(), toKey(index, section));
  }

  // Selection.

  /** Nothing when the item is selected already. A reset deselects the others first. */
  SelectItem(index: number, section: number, resetSelection = false): void {
    if (this.IsItemSelected(index, section)) return;
    if (resetSelection) {
      for (const key of [...this.m_selectedItems].reverse()) {
        const selected = fromKey(key);
        this.DeselectItem(selected.index, selected.sectionIndex);
      }
    }
    if (this.SelectionLimit != null && this.m_selectedItems.length === this.SelectionLimit) {
      this.OnSelectionRejected(index, section);
      return;
    }
    this.m_selectedItems.push(toKey(index, section));
    this.OnItemSelected(index, section);
    this._ShowSelection(index, section, true);
  }
  DeselectItem(index: number, section: number): void {
    const place = this.m_selectedItems.indexOf(toKey(index, section));
    if (place < 0) return;
    this.m_selectedItems.splice(place, 1);
    this.OnItemDeselected(index, section);
    this._ShowSelection(index, section, false);
  }
  ToggleItemSelection(index: number, section: number, resetSelection = false): void {
    if (this.IsItemSelected(index, section)) this.DeselectItem(index, section);
    else this.SelectItem(index, section, resetSelection);
  }
  /** Newest first. All count as selected until the last was told. */
  ResetSelection(): void {
    for (const key of [...this.m_selectedItems].reverse()) {
      const { index, sectionIndex } = fromKey(key);
      this.OnSelectionCancelled(index, sectionIndex);
      this._ShowSelection(index, sectionIndex, false);
    }
    this.m_selectedItems = [];
  }
  private _ShowSelection(index: number, section: number, isSelected: boolean): void {
    const view = this.GetItemView(index, section);
    if (!view) return;
    if (index === headerIndex) this.ConfigureSectionHeaderView(view, section, isSelected);
    else this.ConfigureItemView(view, index, section, isSelected);
    const parent = view.GetParent();
    this._TellSelection(!parent || parent === this ? view : parent, isSelected);
  }
  IsItemSelected(index: number, section: number): boolean {
    return this.m_selectedItems.includes(toKey(index, section));
  }
  /** -1 and -1 when nothing is selected. */
  GetLastSelectedItem(): ItemAddress {
    const newest = this.m_selectedItems.at(-1);
    return newest ? fromKey(newest) : { index: -1, sectionIndex: -1 };
  }
  /** Newest first. */
  GetSelectedItems(): ItemAddress[] {
    return [...this.m_selectedItems].reverse().map(fromKey);
  }
  GetSelectedItemCount(): number {
    return this.m_selectedItems.length;
  }

  override _OnChildPressGesture(child: MobileVylUiView, isTouch: boolean): void {
    super._OnChildPressGesture(child, isTouch);
    const key = this.m_itemRegistry.get(child.GetId());
    if (!this.SelectItemsOnViewPressGesture || !key) return;
    const { index, sectionIndex } = fromKey(key);
    const reset = this.DeselectPreviousSelectionOnViewPressGesture;
    if (this.ToggleItemSelectionOnViewPressGesture) this.ToggleItemSelection(index, sectionIndex, reset);
    else this.SelectItem(index, sectionIndex, reset);
  }

  // Moves by the keyboard, for lists that have them.

  ScrollItemIntoView(_index: number, _section?: number): void {}
  SelectFirstItem(): void {}
  SelectLastItem(): void {}
  SelectPreviousItem(): void {}
  SelectNextItem(): void {}
  SelectPreviousItemByPage(): void {
    this.SelectPreviousItem();
  }
  SelectNextItemByPage(): void {
    this.SelectNextItem();
  }
  SelectPreviousItemByColumn(): void {
    this.SelectPreviousItem();
  }
  SelectNextItemByColumn(): void {
    this.SelectNextItem();
  }

  override _OnDestroy(): void {
    if (this.__destroyed) return;
    this._Cleanup();
    super._OnDestroy();
  }
  /** Lets go of what screens have set on the list, and of all that this holds. */
  _Cleanup(): void {
    this.m_itemRegistry.clear();
    this.m_releasedRows.clear();
    this.m_selectedRows.clear();
    for (const name of hookNames) delete (this as unknown as Record<string, unknown>)[name];
  }
}
