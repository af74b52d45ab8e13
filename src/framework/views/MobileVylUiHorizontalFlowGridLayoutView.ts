/** Places its children in rows of equal columns, as many as its width allows, and sets its own height to fit them. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { FlowGridLayoutView } from "./FlowGridLayoutView.ts";
import { fillLine } from "./flowGrid.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

/**
 * Children without an index of their own follow a cursor, m_currentRow and m_currentColumn, which
 * holds the slot after the last one filled.
 */
export class MobileVylUiHorizontalFlowGridLayoutView extends FlowGridLayoutView {
  static override readonly ThemeListName: ThemeListName = "s_horizontalFlowGridLayoutViewThemes";

  /**
   * `declare` emits no field, so values that _SetDefaults stores while a base constructor runs
   * can't be reset to undefined afterwards.
   */
  declare m_minHorizontalSpacing: number;
  declare m_verticalSpacing: number;
  declare m_columnsPerRow: number;
  declare m_suppressAutomaticHeight: boolean;
  declare m_systemLayoutWidth: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_minHorizontalSpacing = 0;
    this.m_verticalSpacing = 0;
    this.m_columnsPerRow = 0;
    this.m_suppressAutomaticHeight = false;
    // No real width is -1, so it marks that no layout has been computed yet.
    this.m_systemLayoutWidth = -1;
  }

  SetMinimumHorizontalSpacing(spacing: number): void {
    this.m_minHorizontalSpacing = spacing;
    this._LayoutGrid();
  }
  GetMinimumHorizontalSpacing(): number {
    return this.m_minHorizontalSpacing;
  }
  SetVerticalSpacing(spacing: number): void {
    this.m_verticalSpacing = spacing;
    this._LayoutGrid();
  }
  GetVerticalSpacing(): number {
    return this.m_verticalSpacing;
  }
  /** From now on the grid leaves its own height alone. */
  SuppressAutomaticHeight(): void {
    this.m_suppressAutomaticHeight = true;
  }

  _LayoutGrid(forceLayout = false): void {
    this.m_systemLayoutWidth = this.GetWidth();
    const row = fillLine(this.m_systemLayoutWidth, this.m_columnWidth, this.m_minHorizontalSpacing);
    this.m_columnsPerRow = row.count;
    this.m_columnHorizontalSpace = row.pitch;
    this.m_rowVerticalSpace = this.m_rowHeight + this.m_verticalSpacing;
    // The count and the pitches above are renewed even before the first layout, since placing a
    // single child reads them. Only the placing and the height wait.
    if (!this._IsLaidOut() && !forceLayout) return;
    this._PlaceAllViews();
    // The height ends without a trailing gap: with rows of 40, a spacing of 10 and the cursor in
    // row 2, it is 2 * 50 + 40 = 140.
    this._SetAutomaticHeight(this.m_currentRow * this.m_rowVerticalSpace);
  }

  /** A child with an index of its own goes there, and leaves the next free slot to the others. */
  _SetViewGridPosition(view: MobileVylUiView, suppressHeight = false): void {
    const index = view._GetIndex();
    const next = index !== null && this._IsLaidOut() ? [this.m_currentRow, this.m_currentColumn] : null;
    if (index !== null) {
      // Before the first computation there is no count yet.
      const columns = Math.max(1, this.m_columnsPerRow);
      // With 3 columns, index 7 goes to row 2, column 1.
      this.m_currentRow = Math.floor(index / columns);
      this.m_currentColumn = index % columns;
    } else if (this.m_currentColumn === this.m_columnsPerRow) {
      // A full row is left only when another child comes, so a last row that is exactly full adds
      // no empty one to the height.
      this.m_currentRow += 1;
      this.m_currentColumn = 0;
    }
    const { top } = this._PutIntoSlot(view, view.m_layoutVerticalAdjustment);
    if (!suppressHeight) this._SetAutomaticHeight(top);
    this.m_currentColumn += 1;
    // This has to follow the increment, or the next child without an index would skip a slot.
    if (next) [this.m_currentRow, this.m_currentColumn] = next;
  }
  private _SetAutomaticHeight(topOfLastRow: number): void {
    if (!this.m_suppressAutomaticHeight) this.SetHeight(topOfLastRow + this.m_rowHeight);
  }

  override _OnRemoveView(): void {
    super._OnRemoveView();
    this._LayoutGrid();
  }
  override _OnSetChildIndex(view: MobileVylUiView): void {
    super._OnSetChildIndex(view);
    this._SetViewGridPosition(view);
  }
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    // Only the width is handed on: the column count depends on it, while the height is set by the
    // grid itself.
    this._FollowReport(width, this.m_systemLayoutWidth);
  }
}
