/**
 * What the flow grids share. A grid gives every child the size of a slot and puts it into the next free one, line by line.
 * It begins once the host has laid it out, and places all children again whenever a setting or the length of its lines
 * changes. Derived classes say which way the lines run.
 */
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

const neverLaidOut = -1;

export abstract class FlowGridLayoutView extends MobileVylUiContainerView {
  declare m_columnWidth: number;
  declare m_rowHeight: number;
  /** The slot of the next child. */
  declare m_currentRow: number;
  declare m_currentColumn: number;
  /** From the edge of one column or row to that of the next. */
  declare m_columnHorizontalSpace: number;
  declare m_rowVerticalSpace: number;
  /** Set while children may stand where an earlier size put them: the next report counts even if it brings no new size. */
  declare m_isLayoutDue: boolean;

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
    this.m_currentRow = neverLaidOut;
    this.m_currentColumn = neverLaidOut;
    this.m_columnHorizontalSpace = 0;
    this.m_rowVerticalSpace = 0;
    this.m_isLayoutDue = true;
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

  /** Places every child, unless the grid has never been laid out and isn't forced to be. */
  abstract _LayoutGrid(forceLayout?: boolean): void;
  /** Places one child. The grid's own size follows, unless that is suppressed. */
  abstract _SetViewGridPosition(view: MobileVylUiView, suppressSize?: boolean): void;

  protected _IsLaidOut(): boolean {
    return this.m_currentRow !== neverLaidOut || this.m_currentColumn !== neverLaidOut;
  }
  protected _PlaceAllViews(): void {
    this.m_currentRow = 0;
    this.m_currentColumn = 0;
    for (const child of [...this.m_views]) this._SetViewGridPosition(child, true);
  }
  /** Puts the view into the slot of the cursor. A size that the host measures stays the view's own. */
  protected _PutIntoSlot(view: MobileVylUiView, verticalAdjustment = 0): { left: number; top: number } {
    if (!view.IsGetWidthFromPlatformTargetSet()) view.SetWidth(this.m_columnWidth);
    if (!view.IsGetHeightFromPlatformTargetSet()) view.SetHeight(this.m_rowHeight);
    const left = this.m_currentColumn * this.m_columnHorizontalSpace;
    const top = this.m_currentRow * this.m_rowVerticalSpace + verticalAdjustment;
    view.SetLeftInset(left);
    view.SetTopInset(top);
    return { left, top };
  }

  _AddViewToGrid(view: MobileVylUiView): void {
    if (this._IsLaidOut()) this._SetViewGridPosition(view);
  }
  override _OnAddView(view: MobileVylUiView): void {
    super._OnAddView(view);
    this._AddViewToGrid(view);
  }

  /** `length` is that of the lines, as the host reports it. */
  protected _FollowReport(length: number, lengthOfLastLayout: number): void {
    if (length === lengthOfLastLayout && !this.m_isLayoutDue) return;
    this.m_isLayoutDue = false;
    this._LayoutGrid(true);
  }
}
