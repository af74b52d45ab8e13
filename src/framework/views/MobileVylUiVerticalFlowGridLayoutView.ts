/** Places its children in columns of equal rows, as many as its height allows, and sets its own width to fit them. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { FlowGridLayoutView } from "./FlowGridLayoutView.ts";
import { fillLine } from "./flowGrid.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

export class MobileVylUiVerticalFlowGridLayoutView extends FlowGridLayoutView {
  static override readonly ThemeListName: ThemeListName = "s_verticalFlowGridLayoutViewThemes";

  declare m_minVerticalSpacing: number;
  declare m_horizontalSpacing: number;
  declare m_rowsPerColumn: number;
  declare m_systemLayoutHeight: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_minVerticalSpacing = 0;
    this.m_horizontalSpacing = 0;
    this.m_rowsPerColumn = 0;
    // No real height is -1, so it marks that no layout has been computed yet.
    this.m_systemLayoutHeight = -1;
  }

  SetMinimumVerticalSpacing(spacing: number): void {
    this.m_minVerticalSpacing = spacing;
    this._LayoutGrid();
  }
  GetMinimumVerticalSpacing(): number {
    return this.m_minVerticalSpacing;
  }
  SetHorizontalSpacing(spacing: number): void {
    this.m_horizontalSpacing = spacing;
    this._LayoutGrid();
  }
  GetHorizontalSpacing(): number {
    return this.m_horizontalSpacing;
  }

  _LayoutGrid(forceLayout = false): void {
    // Unlike the horizontal grid, this one computes nothing before the first layout unless forced,
    // so the row count stays 0 until then.
    if (!this._IsLaidOut() && !forceLayout) return;
    this.m_systemLayoutHeight = this.GetHeight();
    // The line to fill runs downwards here, so the row height is the size of an item and the pitch
    // leads from one row to the next.
    const column = fillLine(this.m_systemLayoutHeight, this.m_rowHeight, this.m_minVerticalSpacing);
    this.m_rowsPerColumn = column.count;
    this.m_rowVerticalSpace = column.pitch;
    this.m_columnHorizontalSpace = this.m_columnWidth + this.m_horizontalSpacing;
    this._PlaceAllViews();
    // With columns of 100, a spacing of 20 and three rows, seven children end in column 2: 2 * 120
    // + 100 = 340.
    this.SetWidth(this.m_currentColumn * this.m_columnHorizontalSpace + this.m_columnWidth);
  }

  _SetViewGridPosition(view: MobileVylUiView, suppressWidth = false): void {
    // A new column starts only when a child needs it, so six children in three rows take two
    // columns, not three. An index of the child's own isn't looked at.
    if (this.m_currentRow === this.m_rowsPerColumn) {
      this.m_currentRow = 0;
      this.m_currentColumn += 1;
    }
    const { left } = this._PutIntoSlot(view);
    if (!suppressWidth) this.SetWidth(left + this.m_columnWidth);
    this.m_currentRow += 1;
  }

  override RemoveView(view: MobileVylUiView): void {
    super.RemoveView(view);
    // The layout comes after super, so that the removed child no longer takes a slot.
    this._LayoutGrid();
  }
  override RemoveAllViews(): void {
    super.RemoveAllViews();
    this._LayoutGrid();
  }
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    // Only the height is handed on. The width is set by _LayoutGrid itself, and following it could
    // set off another layout.
    this._FollowReport(height, this.m_systemLayoutHeight);
  }
}
