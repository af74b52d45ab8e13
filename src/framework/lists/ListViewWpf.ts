/*
 * Stacks rows over the full width of the list, each as high as the owner says, or 0 once the owner
 * is gone.
 */
import type { ItemInfo, LayoutInfo } from "./collectionLayout.ts";
import { ListEngineWpf } from "./ListEngineWpf.ts";
import type { MobileVylUiListView } from "./MobileVylUiListView.ts";

/** Rows of one height. */
export class ListViewWpf extends ListEngineWpf<MobileVylUiListView> {
  get m_listView(): MobileVylUiListView | null {
    return this.m_owner;
  }

  override LayoutItem(_position: number, _itemInfo: ItemInfo, layoutInfo: LayoutInfo): void {
    this._StackRow(layoutInfo, this.m_owner?.GetRowHeight() ?? 0);
  }
}
