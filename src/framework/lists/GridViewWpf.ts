/*
 * Works out the place of each cell from its position alone, without looking at the cell before it,
 * and turns the arrow keys into moves of the owner's selection.
 */
import { fillLine } from "../views/flowGrid.ts";
import type { ItemInfo, LayoutInfo } from "./collectionLayout.ts";
import { ListEngineWpf } from "./ListEngineWpf.ts";
import type { MobileVylUiGridView } from "./MobileVylUiGridView.ts";

/** Cells in as many columns as fit, spread over the width. */
export class GridViewWpf extends ListEngineWpf<MobileVylUiGridView> {
  get m_gridView(): MobileVylUiGridView | null {
    return this.m_owner;
  }

  override LayoutItem(position: number, _itemInfo: ItemInfo, layoutInfo: LayoutInfo): void {
    const grid = this.m_owner;
    if (!grid) return;
    const line = fillLine(layoutInfo.parentWidth, grid.m_columnWidth, grid.m_minHorizontalSpacing);
    // With 3 cells to a line, position 7 lands in row 2 and column 1: one pitch from the left and
    // two row heights with their spacing from the top.
    const row = Math.floor(position / line.count);
    layoutInfo.left = layoutInfo.parentLeft + (position % line.count) * line.pitch;
    layoutInfo.top = layoutInfo.parentTop + row * (grid.m_rowHeight + grid.m_verticalSpacing);
    layoutInfo.width = grid.m_columnWidth;
    layoutInfo.height = grid.m_rowHeight;
  }

  /**
   * Left and right take the single steps here, so up and down move by column instead.
   */
  override OnUpKeyDown(): boolean {
    return this._Move("SelectPreviousItemByColumn");
  }
  override OnDownKeyDown(): boolean {
    return this._Move("SelectNextItemByColumn");
  }
  override OnLeftKeyDown(): boolean {
    return this._Move("SelectPreviousItem");
  }
  override OnRightKeyDown(): boolean {
    return this._Move("SelectNextItem");
  }
}
