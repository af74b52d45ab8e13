/** A list of equal cells, as many in a line as fit. What is left over widens the gaps between them. */
import { type Columns, ListView } from "./ListView.ts";

export class GridView extends ListView {
  #columnWidth = 1;
  #gap = 0;
  /** Free space before the first line and after the last, besides the border's. */
  #above = 0;
  #below = 0;
  #border: [left: number, top: number, right: number, bottom: number] = [0, 0, 0, 0];
  protected override hasEqualLines = true;

  protected override arrange(width: number): Columns {
    const count = Math.max(Math.floor((width + this.#gap) / Math.max(this.#columnWidth + this.#gap, 1)), 1);
    const spare = width - count * this.#columnWidth;
    return { count, pitch: this.#columnWidth + (count > 1 ? spare / (count - 1) : 0) };
  }

  setColumnWidth(width: number): void {
    this.#columnWidth = width;
    this.refreshSoon();
  }
  setHorizontalSpacing(spacing: number): void {
    this.#gap = spacing;
    this.refreshSoon();
  }
  setVerticalSpacing(spacing: number): void {
    this.lineGap = spacing;
    this.refreshSoon();
  }
  View_SetTopPadding(top: number): void {
    this.#above = top;
    this.setPadding(...this.#border);
  }
  View_SetBottomPadding(bottom: number): void {
    this.#below = bottom;
    this.setPadding(...this.#border);
  }
  override setPadding(left: number, top: number, right: number, bottom: number): void {
    this.#border = [left, top, right, bottom];
    super.setPadding(left, top + this.#above, right, bottom + this.#below);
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
