/** A list of equal cells, as many in a line as fit. What is left over widens the gaps between them. */
import { type Columns, ListView } from "./ListView.ts";

export class GridView extends ListView {
  #columnWidth = 1;
  #gap = 0;
  protected override hasEqualLines = true;

  protected override arrange(width: number): Columns {
    // One gap is added to the width because n cells have n - 1 gaps: width 340, cells of 100 and
    // gaps of 10 give 350 / 110, so 3. Too narrow a width still gets one cell.
    const count = Math.max(Math.floor((width + this.#gap) / Math.max(this.#columnWidth + this.#gap, 1)), 1);
    const spare = width - count * this.#columnWidth;
    // From one cell's left edge to the next: the 40 left of 340 make two gaps of 20, so 120.
    return { count, pitch: this.#columnWidth + (count > 1 ? spare / (count - 1) : 0) };
  }

  setColumnWidth(width: number): void {
    this.#columnWidth = width;
    this.refreshSoon();
  }
  /**
   * The least gap; `arrange` widens it with what is left over.
   */
  setHorizontalSpacing(spacing: number): void {
    this.#gap = spacing;
    this.refreshSoon();
  }
  setVerticalSpacing(spacing: number): void {
    this.lineGap = spacing;
    this.refreshSoon();
  }
  View_SetTopPadding(top: number): void {
    this.setPaddings({ top });
  }
  View_SetBottomPadding(bottom: number): void {
    this.setPaddings({ bottom });
  }

  View_ScrollGridToTop(): void {
    this.View_ScrollToTop();
  }
  View_ScrollGridToBottom(): void {
    this.View_ScrollToBottom();
  }
  View_ScrollGridToVerticalOffset(offset: number): void {
    this.scrollTo(offset);
  }
  View_GridView_FlashScrollIndicators(): void {
    this.View_ListView_FlashScrollIndicators();
  }
}
