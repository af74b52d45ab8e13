/**
 * A list in sections, which may have header and footer rows. The host's list knows nothing of them: to it this is one run
 * of rows of three kinds, counted by flat position.
 */
import type { Borders } from "../bridge/enums.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { padByBorder } from "./listBorder.ts";
import { MobileVylUiAdapterView, type Row } from "./MobileVylUiAdapterView.ts";
import { listCalls, MobileVylUiListView } from "./MobileVylUiListView.ts";
import { headerIndex, type ItemAddress } from "./selection.ts";

/** The host gives a view back only to rows of its kind. */
const kinds = { item: 0, header: 1, footer: 2 } as const;

/** A section and the flat position of its first row. */
export interface SectionStart {
  section: number;
  /**
   * With headers and no footers, sections of 3 and 2 items start at 0 and 4.
   */
  start: number;
}

/**
 * With both flags false the row is an item. For a header the index is -1, for a footer it equals
 * the section's item count, so check the flags before using it as an item.
 */
interface FlatRow extends SectionStart {
  isHeader: boolean;
  isFooter: boolean;
  /** Of the item in its section. */
  index: number;
}

const calls = {
  ScrollToBottom: "",
  ScrollToTop: "",
  ScrollToPosition: "int",
  GetScrollOffset: ["", "int"],
} as const;
/**
 * The later spread wins where both have a name. What it adds to the plain list's calls is
 * `GetScrollOffset`.
 */
const host = hostCalls({ ...listCalls, ...calls });

/**
 * Two ways of counting meet here. The host speaks of flat positions, screens and the selection of
 * an index in a section; `_GetRowAt` leads from the first to the second and `_GetFlatPosition`
 * back. Both rest on `_GetSectionLength`, and `_GetRowCount` has to agree with its sum, or the
 * host asks for rows that do not exist. The platform classes are those of the plain list.
 */
export class MobileVylUiSectionListView extends MobileVylUiAdapterView {
  static override readonly ViewType: number = 17;
  static override readonly PlatformViewClass: string = MobileVylUiListView.PlatformViewClass;
  static override readonly PlatformViewProxyClass: string = MobileVylUiListView.PlatformViewProxyClass;
  static override readonly ThemeListName: ThemeListName = "s_sectionListViewThemes";

  declare m_rowHeight: number;
  /** By flat position. */
  declare m_customRowHeight: Map<number, number>;
  /** 0 is none: the sections have no such rows. */
  declare m_sectionHeaderHeight: number;
  declare m_sectionFooterHeight: number;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiSectionListView, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_rowHeight = 0;
    this.m_customRowHeight = new Map();
    this.m_sectionHeaderHeight = 0;
    this.m_sectionFooterHeight = 0;
  }

  // Heights count for rows that are filled from now on. Call `Update` after changing them.

  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }
  SetSectionHeaderHeight(height: number): void {
    this.m_sectionHeaderHeight = height;
  }
  GetSectionHeaderHeight(): number {
    return this.m_sectionHeaderHeight;
  }
  SetSectionFooterHeight(height: number): void {
    this.m_sectionFooterHeight = height;
  }
  GetSectionFooterHeight(): number {
    return this.m_sectionFooterHeight;
  }
  /** Stays with the flat position, whatever item comes there. */
  SetCustomRowHeight(position: number, height: number): void {
    this.m_customRowHeight.set(position, height);
  }
  GetCustomRowHeight(position: number): number | undefined {
    return this.m_customRowHeight.get(position);
  }
  ClearCustomRowHeights(): void {
    this.m_customRowHeight.clear();
  }
  _HeightForIndex(position: number): number {
    // A custom height of 0 counts as none and gives way to the common row height.
    return this.m_customRowHeight.get(position) || this.m_rowHeight;
  }

  // The flat run of rows.

  private _HasHeaders(): boolean {
    // Going from 0 to a height, or back, shifts the flat positions of the items, and custom
    // heights do not move along with them.
    return this.m_sectionHeaderHeight !== 0;
  }
  private _HasFooters(): boolean {
    return this.m_sectionFooterHeight !== 0;
  }
  /** With its header and footer rows. */
  _GetSectionLength(section: number): number {
    // 3 items with a header and a footer make 5 rows. An empty section still has 2.
    return this.GetItemCount(section) + Number(this._HasHeaders()) + Number(this._HasFooters());
  }
  protected override _GetRowCount(): number {
    const added = Number(this._HasHeaders()) + Number(this._HasFooters());
    // The same sum as all section lengths, without a loop: 5 items in 2 sections with headers and
    // footers make 5 + 2 * 2 = 9.
    return this.m_totalItemCount + this.m_sectionCount * added;
  }
  private _GetFlatPosition(index: number, section: number): number {
    let position = Number(this._HasHeaders()) + index;
    // With headers only and sections of 3 and 2 items, index 1 of section 1 is 1 + 1 + 4 = 6. The
    // lengths before it are added anew on each call, so the cost grows with the section number.
    for (let before = 0; before < section; before++) position += this._GetSectionLength(before);
    return position;
  }
  /** What the flat position holds. The search may begin at a section known to lie at it or before it. */
  _GetRowAt(position: number, from: SectionStart = { section: 0, start: 0 }): FlatRow {
    let { section, start } = from;
    // Position 6 in sections of 3 and 2 items with headers: the first ends at 4 and is passed, the
    // second would end at 7, so the row is in section 1 at offset 2, which is index 1. An empty
    // section without header or footer has length 0 and is passed as well. A position beyond the
    // last row leaves the section equal to the section count.
    while (section < this.m_sectionCount && start + this._GetSectionLength(section) <= position) {
      start += this._GetSectionLength(section);
      section += 1;
    }
    const offset = position - start;
    const isHeader = this._HasHeaders() && offset === 0;
    // The footer is the last row of its section: with 3 items and a header, the length is 5 and
    // the footer has offset 4.
    const isFooter = !isHeader && this._HasFooters() && offset === this._GetSectionLength(section) - 1;
    return { isHeader, isFooter, section, start, index: offset - Number(this._HasHeaders()) };
  }

  // The host's questions.

  override _GetItemCount(_section: number): number {
    // The host sees a single run, so the section is ignored and header and footer rows are
    // counted.
    return this._GetRowCount();
  }
  override _GetItemType(position: number): number {
    // Must sort rows just as `_GetItemViewTarget` does. The host offers old views by this kind,
    // and a header view offered for an item would be filled as one.
    const { isHeader, isFooter } = this._GetRowAt(position);
    return isHeader ? kinds.header : isFooter ? kinds.footer : kinds.item;
  }
  override _GetItemViewTarget(position: number, existingViewId: number, _section: number): HostHandle | null {
    const { isHeader, isFooter, section, index } = this._GetRowAt(position);
    const existing = this._FindRow(existingViewId);
    if (isHeader) return this._ShowHeader(section, existing);
    if (isFooter) return this._ShowFooter(section, existing);
    const height = this._HeightForIndex(position);
    // A reused row may come from a position with another custom height. Its wrapper, where it has
    // one, must follow, or the content would no longer fit it.
    if (existing && existing.content.GetHeight() !== height) {
      existing.content.SetHeight(height);
      if (existing.wrapper !== existing.content) existing.wrapper.SetHeight(height);
    }
    const row = existing ?? this._AddRow(this.CreateItemView(), null, height);
    // Here the two numbers differ: the index is the item's place in its section, the position its
    // place in the host's run.
    return this._ShowItem(row, index, section, position);
  }
  private _ShowHeader(section: number, existing?: Row) {
    const row = existing ?? this._AddRow(this.CreateSectionHeaderView(), null, this.m_sectionHeaderHeight);
    // Headers can be selected like items, under `headerIndex` in place of an item's index. The
    // header is registered under the same address, and its wrapper is told the state.
    const isSelected = this.IsItemSelected(headerIndex, section);
    this.ConfigureSectionHeaderView(row.content, section, isSelected);
    this._RegisterItemView(headerIndex, section, row.content);
    this._TellSelection(row.wrapper, isSelected);
    return row.wrapper.GetPlatformTarget();
  }
  private _ShowFooter(section: number, existing?: Row) {
    const row =
      existing ?? this._AddRow(this.CreateSectionFooterView(), null, this.m_sectionFooterHeight, false);
    // Footers take no part in the selection, so nothing is registered and no state is passed on.
    this.ConfigureSectionFooterView(row.content, section);
    return row.wrapper.GetPlatformTarget();
  }
  override _GetSectionHeaderViewTarget(section: number): HostHandle | null {
    // No old view is passed, so each call makes a new header.
    return this._ShowHeader(section);
  }
  override _GetSectionFooterViewTarget(section: number): HostHandle | null {
    return this._ShowFooter(section);
  }
  override _GetItemView(index: number, section: number): MobileVylUiView | undefined {
    // Without header rows there is no view to ask the host for.
    if (!this.m_platformTarget || (index === headerIndex && !this._HasHeaders())) return undefined;
    const id = native.s_com_quorvel_android_vyl_PortableUiViewProxy_getListViewItemViewId.Call(
      this.m_platformTarget,
      this._GetFlatPosition(index, section),
    );
    const wrapper = mobilevyl.s_views.get(id) as MobileVylUiView | undefined;
    // Screens know the content they made, not the wrapper that may surround it. An unknown id
    // gives undefined.
    return wrapper && MobileVylUiContainerView.ObtainSystemLayoutContainerViewContent(wrapper);
  }

  // Scrolling.

  ScrollToTop(): void {
    host.ScrollToTop(this);
  }
  ScrollToBottom(): void {
    host.ScrollToBottom(this);
  }
  ScrollToVerticalOffset(offset: number): void {
    host.ScrollToVerticalOffset(this, Math.round(offset));
  }
  GetScrollOffset(): number {
    return host.GetScrollOffset(this) ?? 0;
  }
  override ScrollItemIntoView(index: number, section = 0): void {
    // The host scrolls by flat position, so the rows of all earlier sections are counted in.
    host.ScrollToPosition(this, this._GetFlatPosition(index, section));
  }
  FlashScrollIndicators(): void {
    host.ListView_FlashScrollIndicators(this);
  }
  override SetBorderWidth(width: number, borders?: Borders): void {
    super.SetBorderWidth(width, borders);
    padByBorder(this, width, borders);
  }

  // Moves by the keyboard. They pass over sections that lack the row they look for.

  /** The last selected item. For one that is gone, the end of its section, or of the last one. */
  private _GetStart(): ItemAddress {
    const { index, sectionIndex } = this.GetLastSelectedItem();
    const section = Math.min(sectionIndex, this.m_sectionCount - 1);
    const end = this.GetItemCount(section);
    // If the selected item was 5 and 3 are left, the index becomes 3, one past the last.
    // `SelectPreviousItem` and `SelectNextItem` both lead from there to item 2, the last one left.
    return { index: section < sectionIndex ? end : Math.min(index, end), sectionIndex: section };
  }
  private _MoveSelection(index: number, section: number): void {
    this.SelectItem(index, section, true);
    // Read back after selecting, so the list scrolls to what is really selected and stays put if
    // nothing is.
    const selected = this.GetLastSelectedItem();
    if (selected.sectionIndex >= 0) this.ScrollItemIntoView(selected.index, selected.sectionIndex);
  }
  /** The nearest section with items, from the given one on. */
  private _FindSection(from: number, step: 1 | -1): number | undefined {
    // A start outside the sections ends the search at once, so callers may pass one before the
    // first or one after the last.
    for (let section = from; section >= 0 && section < this.m_sectionCount; section += step) {
      if (this.GetItemCount(section) > 0) return section;
    }
    return undefined;
  }
  override SelectFirstItem(): void {
    const section = this._FindSection(0, 1);
    if (section === undefined) return;
    this.ScrollToTop();
    this.SelectItem(0, section, true);
  }
  override SelectLastItem(): void {
    const section = this._FindSection(this.m_sectionCount - 1, -1);
    if (section === undefined) return;
    this.ScrollToBottom();
    this.SelectItem(this.GetItemCount(section) - 1, section, true);
  }
  override SelectPreviousItem(): void {
    const { index, sectionIndex } = this._GetStart();
    // Covers an index one past the end too, which leads to the last item of the same section.
    if (index > 0) {
      this._MoveSelection(index - 1, sectionIndex);
      return;
    }
    // An empty section still has its header, where there are headers.
    const hasHeaders = this._HasHeaders() && this.m_sectionCount > 0;
    // With headers the section just before is taken even if it is empty; without them, empty ones
    // are passed over. -1 means that there is none.
    const previous = hasHeaders ? sectionIndex - 1 : (this._FindSection(sectionIndex - 1, -1) ?? -1);
    if (previous >= 0) this._MoveSelection(this.GetItemCount(previous) - 1, previous);
    else if (hasHeaders) this._MoveSelection(headerIndex, 0);
    else this._MoveByItems(0);
  }
  override SelectNextItem(): void {
    const { index, sectionIndex } = this._GetStart();
    // With nothing selected the section may be negative; the search then begins in the first one.
    const from = Math.max(sectionIndex, 0);
    const count = this.GetItemCount(from);
    // An index equal to the count means that the selected item is gone, so the last one left is
    // taken. In an empty section this gives -1, and the search goes on in the next section with
    // items.
    const following = index === count ? count - 1 : index + 1;
    if (following >= 0 && following < count) {
      this._MoveSelection(following, from);
      return;
    }
    const next = this._FindSection(from + 1, 1);
    // At the very end the same item is selected again, which also brings it back into view.
    if (next !== undefined) this._MoveSelection(0, next);
    else if (index >= 0 && index < count) this._MoveSelection(index, from);
  }
  override SelectNextItemByPage(): void {
    this._MoveByItems(this._GetPageSize());
  }
  override SelectPreviousItemByPage(): void {
    this._MoveByItems(-this._GetPageSize());
  }
  private _GetPageSize(): number {
    return Math.floor(Math.max(this.GetHeight(), 0) / this.m_rowHeight);
  }
  /** Moves by so many items, headers and footers not counted, as far as there are any. */
  private _MoveByItems(offset: number): void {
    // With no height and no row height the page size is 0 / 0, so NaN, and nothing moves. A real
    // height over a row height of 0 gives Infinity, which the limits below turn into the first or
    // last item.
    if (Number.isNaN(offset) || this.m_totalItemCount === 0) return;
    const start = this._GetStart();
    let section = Math.max(start.sectionIndex, 0);
    // The start is first drawn back to a real item, so a header or an item that is gone does not
    // count as a step.
    let index = Math.max(Math.min(start.index, this.GetItemCount(section) - 1), 0) + offset;
    // From item 2 with an offset of 3 in sections of 3, 0 and 4 items: 5 becomes 2 after the first
    // section, the empty one takes nothing off, and the move ends at item 2 of section 2.
    while (index >= this.GetItemCount(section) && section < this.m_sectionCount - 1) {
      index -= this.GetItemCount(section);
      section += 1;
    }
    while (index < 0 && section > 0) {
      section -= 1;
      // Backwards the count of the section just entered is added: -1 before a section of 3 items
      // becomes its item 2.
      index += this.GetItemCount(section);
    }
    // The move can run out in an empty section at either end. The search then turns round, and the
    // outermost item on that side is taken.
    const found = this.GetItemCount(section) > 0 ? section : this._FindSection(section, offset < 0 ? 1 : -1);
    if (found === undefined) return;
    const last = this.GetItemCount(found) - 1;
    this._MoveSelection(
      found === section ? Math.min(Math.max(index, 0), last) : offset < 0 ? 0 : last,
      found,
    );
  }

  // For other platforms.
  SetIndexTitles(_titles: readonly string[]): void {}
  SetIndexSections(_sections: readonly number[]): void {}
  EnableMultipleSelection(): void {}
  DisableMultipleSelection(): void {}
  EnableSelection(): void {}
  DisableSelection(): void {}
  OnItemSelect(_row: number, _section: number): void {}
  OnItemDeselect(_row: number, _section: number): void {}
}
