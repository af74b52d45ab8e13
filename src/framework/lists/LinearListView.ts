/** Lists and grids have one section, through which the keyboard moves the selection. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { release } from "../bridge/release.ts";
import { MobileVylUiAdapterView } from "./MobileVylUiAdapterView.ts";

export abstract class LinearListView extends MobileVylUiAdapterView {
  abstract ScrollToTop(): void;
  abstract ScrollToBottom(): void;
  abstract ScrollToVerticalOffset(offset: number): void;
  abstract GetScrollOffset(): number;
  protected abstract _GetPageSize(): number;

  /** Before the first layout there is none. */
  protected _GetVisibleHeight(): number {
    return Math.max(this.GetHeight(), 0);
  }
  /** How far the first row in sight has left it, upwards. */
  protected _GetHiddenHeight(): number {
    const list = this.m_platformTarget;
    const row = list && native.s_android_view_ViewGroup_getChildAt.Call(list, 0);
    const top = row ? native.s_android_view_View_getTop.Call(row) / mobilevyl.s_displayDensity : 0;
    release(row);
    return -top;
  }

  /** Selects the item alone and brings it into view. On an empty list there is none. */
  protected _MoveSelection(index: number): void {
    const last = this.GetItemCount(0) - 1;
    if (last < 0 || Number.isNaN(index)) return;
    this.SelectItem(Math.min(Math.max(index, 0), last), 0, true);
    const selected = this.GetLastSelectedItem().index;
    if (selected >= 0) this.ScrollItemIntoView(selected, 0);
  }
  override SelectFirstItem(): void {
    if (this.GetItemCount(0) === 0) return;
    this.ScrollToTop();
    this.SelectItem(0, 0, true);
  }
  override SelectLastItem(): void {
    const count = this.GetItemCount(0);
    if (count === 0) return;
    this.ScrollToBottom();
    this.SelectItem(count - 1, 0, true);
  }
  override SelectPreviousItem(): void {
    this._MoveSelection(this.GetLastSelectedItem().index - 1);
  }
  override SelectNextItem(): void {
    this._MoveSelection(this.GetLastSelectedItem().index + 1);
  }
  override SelectPreviousItemByPage(): void {
    this._MoveSelection(this.GetLastSelectedItem().index - this._GetPageSize());
  }
  override SelectNextItemByPage(): void {
    this._MoveSelection(Math.max(this.GetLastSelectedItem().index, 0) + this._GetPageSize());
  }

  /** Scrolls as little as shows the row with half a row to spare. */
  protected _ScrollRowIntoView(top: number, height: number, visibleHeight: number): void {
    const offset = this.GetScrollOffset();
    if (top < offset) this.ScrollToVerticalOffset(top);
    else if (top + height > offset + visibleHeight)
      this.ScrollToVerticalOffset(top + 1.5 * height - visibleHeight);
  }
}
