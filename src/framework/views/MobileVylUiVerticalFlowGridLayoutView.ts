/**
 * Places its children in columns of equal rows, as many as its height allows, and sets its own width to fit them. It does
 * so once the host has laid it out, and again whenever its height or a setting changes.
 */
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { fillLine } from "./flowGrid.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

const neverLaidOut = -1;

export class MobileVylUiVerticalFlowGridLayoutView extends MobileVylUiContainerView {
  static override readonly ThemeListName: ThemeListName = "s_verticalFlowGridLayoutViewThemes";

  declare m_columnWidth: number;
  declare m_rowHeight: number;
  declare m_minVerticalSpacing: number;
  declare m_horizontalSpacing: number;
  /** The slot of the next child. */
  declare m_currentRow: number;
  declare m_currentColumn: number;
  declare m_rowsPerColumn: number;
  declare m_columnHorizontalSpace: number;
  declare m_rowVerticalSpace: number;
  declare m_systemLayoutHeight: number;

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
    this.m_minVerticalSpacing = 0;
    this.m_horizontalSpacing = 0;
    this.m_currentRow = neverLaidOut;
    this.m_currentColumn = neverLaidOut;
    this.m_rowsPerColumn = 0;
    this.m_columnHorizontalSpace = 0;
    this.m_rowVerticalSpace = 0;
    this.m_systemLayoutHeight = -1;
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

  private _IsLaidOut(): boolean {
    return this.m_currentRow !== neverLaidOut || this.m_currentColumn !== neverLaidOut;
  }

  /** Places every child, unless the grid has never been laid out and isn't forced to be. */
  _LayoutGrid(forceLayout = false): void {
    if (!this._IsLaidOut() && !forceLayout) return;
    this.m_currentRow = 0;
    this.m_currentColumn = 0;
    this.m_systemLayoutHeight = this.GetHeight();
    const line = fillLine(this.m_systemLayoutHeight, this.m_rowHeight, this.m_minVerticalSpacing);
    this.m_rowsPerColumn = line.count;
    this.m_rowVerticalSpace = line.pitch;
    this.m_columnHorizontalSpace = this.m_columnWidth + this.m_horizontalSpacing;
    for (const child of [...this.m_views]) this._SetViewGridPosition(child, true);
    this.SetWidth(this.m_currentColumn * this.m_columnHorizontalSpace + this.m_columnWidth);
  }

  /** Places one child in the next free slot. */
  _SetViewGridPosition(view: MobileVylUiView, suppressWidth = false): void {
    if (this.m_currentRow === this.m_rowsPerColumn) {
      this.m_currentRow = 0;
      this.m_currentColumn += 1;
    }
    if (!view.IsGetWidthFromPlatformTargetSet()) view.SetWidth(this.m_columnWidth);
    if (!view.IsGetHeightFromPlatformTargetSet()) view.SetHeight(this.m_rowHeight);
    const left = this.m_currentColumn * this.m_columnHorizontalSpace;
    view.SetLeftInset(left);
    view.SetTopInset(this.m_currentRow * this.m_rowVerticalSpace);
    if (!suppressWidth) this.SetWidth(left + this.m_columnWidth);
    this.m_currentRow += 1;
  }

  _AddViewToGrid(view: MobileVylUiView): void {
    if (this._IsLaidOut()) this._SetViewGridPosition(view);
  }
  override _OnAddView(view: MobileVylUiView): void {
    super._OnAddView(view);
    this._AddViewToGrid(view);
  }
  override RemoveView(view: MobileVylUiView): void {
    super.RemoveView(view);
    this._LayoutGrid();
  }
  override RemoveAllViews(): void {
    super.RemoveAllViews();
    this._LayoutGrid();
  }
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    if (height !== this.m_systemLayoutHeight || !this._IsLaidOut()) this._LayoutGrid(true);
  }
}
