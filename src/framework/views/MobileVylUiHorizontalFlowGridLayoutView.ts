/**
 * Places its children in rows of equal columns, as many as its width allows, and sets its own height to fit them. It does
 * so once the host has laid it out, and again whenever its width or a setting changes.
 */
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { fillLine } from "./flowGrid.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

const neverLaidOut = -1;

export class MobileVylUiHorizontalFlowGridLayoutView extends MobileVylUiContainerView {
  static override readonly ThemeListName: ThemeListName = "s_horizontalFlowGridLayoutViewThemes";

  declare m_columnWidth: number;
  declare m_rowHeight: number;
  declare m_minHorizontalSpacing: number;
  declare m_verticalSpacing: number;
  /** The slot of the next child without an index of its own. */
  declare m_currentRow: number;
  declare m_currentColumn: number;
  declare m_columnsPerRow: number;
  declare m_columnHorizontalSpace: number;
  declare m_rowVerticalSpace: number;
  declare m_suppressAutomaticHeight: boolean;
  declare m_systemLayoutWidth: number;

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.RequestLayoutChangedCallback();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_columnWidth = 0;
    this.m_rowHeight = 0;
    this.m_minHorizontalSpacing = 0;
    this.m_verticalSpacing = 0;
    this.m_currentRow = neverLaidOut;
    this.m_currentColumn = neverLaidOut;
    this.m_columnsPerRow = 0;
    this.m_columnHorizontalSpace = 0;
    this.m_rowVerticalSpace = 0;
    this.m_suppressAutomaticHeight = false;
    this.m_systemLayoutWidth = -1;
  }

  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
    this._LayoutGrid();
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }
  SetColumnWidth(width: number): void {
    this.m_columnWidth = width;
    this._LayoutGrid();
  }
  GetColumnWidth(): number {
    return this.m_columnWidth;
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

  private _IsLaidOut(): boolean {
    return this.m_currentRow !== neverLaidOut || this.m_currentColumn !== neverLaidOut;
  }

  /** Places every child, unless the grid has never been laid out and isn't forced to be. */
  _LayoutGrid(forceLayout = false): void {
    this.m_systemLayoutWidth = this.GetWidth();
    const line = fillLine(this.m_systemLayoutWidth, this.m_columnWidth, this.m_minHorizontalSpacing);
    this.m_columnsPerRow = line.count;
    this.m_columnHorizontalSpace = line.pitch;
    this.m_rowVerticalSpace = this.m_rowHeight + this.m_verticalSpacing;
    if (!this._IsLaidOut() && !forceLayout) return;
    this.m_currentRow = 0;
    this.m_currentColumn = 0;
    for (const child of [...this.m_views]) this._SetViewGridPosition(child, true);
    this._SetAutomaticHeight(this.m_currentRow * this.m_rowVerticalSpace);
  }

  /** Places one child, at its index or in the next free slot. */
  _SetViewGridPosition(view: MobileVylUiView, suppressHeight = false): void {
    const [row, column] = [this.m_currentRow, this.m_currentColumn];
    const wasLaidOut = this._IsLaidOut();
    const index = view._GetIndex();
    if (index !== null) {
      this.m_currentRow = Math.floor(index / this.m_columnsPerRow);
      this.m_currentColumn = index % this.m_columnsPerRow;
    } else if (this.m_currentColumn === this.m_columnsPerRow) {
      this.m_currentRow += 1;
      this.m_currentColumn = 0;
    }
    if (!view.IsGetWidthFromPlatformTargetSet()) view.SetWidth(this.m_columnWidth);
    if (!view.IsGetHeightFromPlatformTargetSet()) view.SetHeight(this.m_rowHeight);
    const top = this.m_currentRow * this.m_rowVerticalSpace + view.m_layoutVerticalAdjustment;
    view.SetLeftInset(this.m_currentColumn * this.m_columnHorizontalSpace);
    view.SetTopInset(top);
    if (!suppressHeight) this._SetAutomaticHeight(top);
    this.m_currentColumn += 1;
    if (index !== null && wasLaidOut) {
      this.m_currentRow = row;
      this.m_currentColumn = column;
    }
  }
  private _SetAutomaticHeight(topOfLastRow: number): void {
    if (!this.m_suppressAutomaticHeight) this.SetHeight(topOfLastRow + this.m_rowHeight);
  }

  _AddViewToGrid(view: MobileVylUiView): void {
    if (this._IsLaidOut()) this._SetViewGridPosition(view);
  }
  override _OnAddView(view: MobileVylUiView): void {
    super._OnAddView(view);
    this._AddViewToGrid(view);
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
    if (width !== this.m_systemLayoutWidth || !this._IsLaidOut()) this._LayoutGrid(true);
  }
}
