/** Equal cells in as many columns as fit, scrolling up and down. */

import type { Borders } from "../bridge/enums.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { LinearListView } from "./LinearListView.ts";
import { padByBorder, widthWithinBorder } from "./listBorder.ts";

/**
 * Shows one run of items as a grid in the host, which asks for each cell by position and hands
 * over the id of an old view to fill again. Sizes and spacings are kept here in layout units and
 * passed on to the host, column width and gaps as whole pixels. Offsets, page size and moves by
 * column are worked out from the same fields, so a setter has to change both sides. An item that
 * is to be shown before the grid has a size waits in one shared field until the host asks for a
 * cell.
 */
const calls = {
  ScrollGridToBottom: "",
  ScrollGridToTop: "",
  ScrollGridToVerticalOffset: "int",
  SetTopPadding: "int",
  SetBottomPadding: "int",
  GridView_FlashScrollIndicators: "",
} as const;
const host = hostCalls(calls);

export class MobileVylUiGridView extends LinearListView {
  static override readonly ViewType: number = 8;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiGridView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiGridView$PortableUiGridViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_gridViewThemes";

  /**
   * Declared and not defined: a real field could be reset to undefined when `super()` returns, and
   * the constructor reads the column width right after that.
   */
  declare m_rowHeight: number;
  declare m_columnWidth: number;
  declare m_minHorizontalSpacing: number;
  declare m_verticalSpacing: number;
  declare m_topPadding: number;
  declare m_bottomPadding: number;
  /** Waits for the first layout to come into view; -1 is none. */
  declare m_itemToShow: number;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiGridView, calls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // The defaults fill the field but do not reach the host, so the width is sent once here.
    if (viewType !== null) this._SendPixels("setColumnWidth", this.m_columnWidth);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_rowHeight = 1;
    this.m_columnWidth = 1;
    this.m_minHorizontalSpacing = 0;
    this.m_verticalSpacing = 0;
    this.m_topPadding = 0;
    this.m_bottomPadding = 0;
    this.m_itemToShow = -1;
  }

  private _SendPixels(
    name: "setColumnWidth" | "setHorizontalSpacing" | "setVerticalSpacing",
    units: number,
  ): void {
    const setter = native[`s_android_widget_GridView_${name}`];
    // Pixels are rounded down: 33 units at a density of 1.5 make 49.5 and are sent as 49. Without
    // a platform target the value just stays in the caller's field.
    if (this.m_platformTarget)
      setter.Call(this.m_platformTarget, Math.floor(units * mobilevyl.s_displayDensity));
  }

  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
    // Cells that exist already are changed here; later ones are given the height when
    // `_GetItemViewTarget` makes them.
    for (const cell of this.m_views) cell.SetHeight(height);
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }
  SetColumnWidth(width: number): void {
    this.m_columnWidth = width;
    for (const cell of this.m_views) cell.SetWidth(width);
    this._SendPixels("setColumnWidth", width);
  }
  GetColumnWidth(): number {
    return this.m_columnWidth;
  }
  SetMinimumHorizontalSpacing(spacing: number): void {
    this.m_minHorizontalSpacing = spacing;
    this._SendPixels("setHorizontalSpacing", spacing);
  }
  GetMinimumHorizontalSpacing(): number {
    return this.m_minHorizontalSpacing;
  }
  SetVerticalSpacing(spacing: number): void {
    this.m_verticalSpacing = spacing;
    this._SendPixels("setVerticalSpacing", spacing);
  }
  GetVerticalSpacing(): number {
    return this.m_verticalSpacing;
  }
  SetTopPadding(padding: number): void {
    // Kept as well as sent, because `ScrollItemIntoView` takes both paddings off the height.
    this.m_topPadding = padding;
    host.SetTopPadding(this, padding);
  }
  SetBottomPadding(padding: number): void {
    this.m_bottomPadding = padding;
    host.SetBottomPadding(this, padding);
  }
  override SetBorderWidth(width: number, borders?: Borders): void {
    super.SetBorderWidth(width, borders);
    padByBorder(this, width, borders);
  }
  UpdateSync(): void {
    this.Update();
  }

  ScrollToTop(): void {
    // An item still waiting for the first layout would otherwise move the grid away from the top
    // later on.
    this.m_itemToShow = -1;
    host.ScrollGridToTop(this);
  }
  ScrollToBottom(): void {
    this.m_itemToShow = -1;
    host.ScrollGridToBottom(this);
  }
  ScrollToVerticalOffset(offset: number): void {
    this.m_itemToShow = -1;
    host.ScrollGridToVerticalOffset(this, Math.round(offset));
  }
  FlashScrollIndicators(): void {
    host.GridView_FlashScrollIndicators(this);
  }
  GetScrollOffset(): number {
    const grid = this.m_platformTarget;
    if (!grid) return 0;
    const first = native.s_android_widget_GridView_getFirstVisiblePosition.Call(grid);
    // With 3 columns, rows of 50 and a spacing of 10, a first visible cell 7 is in row 2, so its
    // top is 2 * 60 = 120. The part of it that is scrolled away is then added.
    return this._GetTopOf(first) + this._GetHiddenHeight();
  }
  /** By the columns that the host lays out, where there is no gap after the last. */
  private _GetTopOf(index: number): number {
    const gap = this.m_minHorizontalSpacing;
    // One gap is added to the width to make up for the one missing after the last column: a width
    // of 320 with columns of 100 and gaps of 10 gives 330 / 110 = 3, where 320 / 110 would give 2.
    const columns = Math.floor((widthWithinBorder(this) + gap) / (this.m_columnWidth + gap));
    // A grid narrower than one column still counts as one, which avoids a division by 0.
    return Math.floor(index / Math.max(columns, 1)) * (this.m_rowHeight + this.m_verticalSpacing);
  }

  /** As many as the keys move by: the gap after the last column counts. */
  private _GetColumnCount(): number {
    return Math.floor(Math.max(this.GetWidth(), 0) / (this.m_columnWidth + this.m_minHorizontalSpacing));
  }
  _GetRowForIndex(index: number): number {
    return Math.floor(index / this._GetColumnCount());
  }
  override ScrollItemIntoView(index: number, _section?: number): void {
    const isLaidOut = this.GetWidth() > 0 && this.GetHeight() > 0;
    // A later call replaces an item that is still waiting, and a call on a laid-out grid clears
    // it.
    this.m_itemToShow = isLaidOut ? -1 : index;
    if (!isLaidOut) return;
    const visibleHeight = this.GetHeight() - this.m_topPadding - this.m_bottomPadding;
    this._ScrollRowIntoView(this._GetTopOf(index), this.m_rowHeight + this.m_verticalSpacing, visibleHeight);
  }
  /** The host asks for cells once it has laid the grid out. */
  private _ShowWaitingItem(): void {
    const index = this.m_itemToShow;
    // Cleared before the callback is requested, so the other cells of the same layout do not
    // request it again. If the grid still has no size when the callback runs, `ScrollItemIntoView`
    // puts the index back.
    this.m_itemToShow = -1;
    if (index >= 0) mobilevyl.s_context?.RequestDelayedCallback(() => this.ScrollItemIntoView(index));
  }
  protected override _GetPageSize(): number {
    // Whole rows times columns: a visible height of 400 with rows of 90 gives 4 rows, so 12 items
    // in 3 columns.
    return Math.floor(this._GetVisibleHeight() / this.m_rowHeight) * this._GetColumnCount();
  }
  override SelectPreviousItemByColumn(): void {
    const { index } = this.GetLastSelectedItem();
    const above = index - this._GetColumnCount();
    // With 3 columns, item 7 leads to 4, while item 1 has nothing above it and stays. With no
    // selection the first item is taken.
    this._MoveSelection(index < 0 ? 0 : above < 0 ? index : above);
  }
  override SelectNextItemByColumn(): void {
    const { index } = this.GetLastSelectedItem();
    const below = index + this._GetColumnCount();
    // With 3 columns and 8 items, item 4 leads to 7, while item 6 would lead to 9 and stays where
    // it is.
    this._MoveSelection(index < 0 ? 0 : below >= this.GetItemCount(0) ? index : below);
  }

  override _GetItemViewTarget(position: number, existingViewId: number, section: number): HostHandle | null {
    this._ShowWaitingItem();
    const row =
      this._FindRow(existingViewId) ??
      this._AddRow(this.CreateItemView(), this.m_columnWidth, this.m_rowHeight);
    // The position is passed twice, as the index in the section and as the host's position, which
    // are the same in a grid.
    return this._ShowItem(row, position, section, position);
  }
  override _GetItemView(index: number, _section: number): MobileVylUiView | undefined {
    if (!this.m_platformTarget) return undefined;
    const id = native.s_com_quorvel_android_vyl_PortableUiViewProxy_getGridViewItemViewId.Call(
      this.m_platformTarget,
      index,
    );
    // Undefined if the id belongs to none of this grid's rows.
    return this._FindRow(id)?.content;
  }

  // The same questions under the names by which some hosts ask them.

  _PortableUiGridViewAdapter_getItemViewTyp(position: number): number {
    return this._GetItemType(position);
  }
  _PortableUiGridViewAdapter_getCount(): number {
    return this._GetItemCount(0);
  }
  _PortableUiGridViewAdapter_getView(position: number, existingViewId: number): HostHandle | null {
    // These names carry no section, so 0 stands in for it.
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  _MobileVylPortableUiCollectionViewProxy_getItemCount(): number {
    return this._GetItemCount(0);
  }
  _MobileVylPortableUiCollectionViewProxy_getItemView(position: number, viewId: number): HostHandle | null {
    return this._GetItemViewTarget(position, viewId, 0);
  }
}
