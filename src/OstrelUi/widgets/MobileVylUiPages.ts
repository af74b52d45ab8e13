/**
 * A container that shows one of its items at a time. There are two ways to say which, and an owner keeps to one of them: by what
 * is visible (`ActivateItem`), or by the item that was selected last (`SelectItem`), which stays selected also while the
 * container is hidden.
 */
import { attempt } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";
import { ORVENDEL_MESSAGE_DrawerTabChanged } from "../../gen/messages.ts";

/** What an item may hear of the selection. */
export interface PageItem extends MobileVylUiView {
  /** Another item is selected. */
  WillHideDrawerItem?(): unknown;
  OnPageSelected?(): unknown;
}

export class MobileVylUiPages extends MobileVylUiContainerView {
  /** In the order in which they are offered. */
  declare m_items: PageItem[];
  declare _selectedItem: PageItem | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_items = [];
    this._selectedItem = null;
  }

  /** An item is hidden until it is chosen. */
  AddItem(item: PageItem, autoSelect = false): this {
    return this.InsertItemAtIndex(item, this.m_items.length, autoSelect);
  }
  InsertItemAtIndex(item: PageItem, index: number, autoSelect = false): this {
    this.m_items.splice(index, 0, item);
    if (!item.GetParent()) this.AddView(item);
    item.Hide();
    if (autoSelect) this.SelectItem(item);
    return this;
  }
  GetItemAtIndex(index: number): PageItem | undefined {
    return this.m_items[index];
  }
  ContainsItem(item: MobileVylUiView): boolean {
    return this.m_items.includes(item);
  }
  GetItemWithPlatformTargetId(id: string | number): PageItem | undefined {
    return this.m_items.find((item) => item.GetPlatformTargetId() === String(id));
  }
  private _TakeOut(index: number): void {
    const [item] = this.m_items.splice(index, 1);
    this.RemoveView(item);
  }

  // By what is visible.

  RemoveItemAtIndex(index: number): void {
    if (this.m_items[index]) this._TakeOut(index);
  }
  ActivateItem(item: MobileVylUiView): void {
    const index = this.m_items.indexOf(item);
    if (index >= 0) this.ActivateItemAtIndex(index);
  }
  /** An index without an item hides all. */
  ActivateItemAtIndex(index: number): void {
    const shown = this.m_items[index];
    // An item may stand there twice.
    for (const item of new Set(this.m_items)) {
      if (item !== shown) {
        item.Hide();
      } else if (!item.IsVisible()) {
        item.Show();
        MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_DrawerTabChanged, {}));
      }
    }
  }
  /** None is while the container isn't seen. */
  IsItemSelected(item: MobileVylUiView): boolean {
    return this.ContainsItem(item) && item.IsVisible();
  }
  GetActiveItem(): PageItem | undefined {
    return this.m_items.find((item) => item.IsVisible());
  }

  // By the last selection.

  /** True when the selection has changed. No item hides all. */
  SelectItem(item?: PageItem | null): boolean {
    const selected = item ?? null;
    if (selected === this._selectedItem || (selected && !this.ContainsItem(selected))) return false;
    this._selectedItem = selected;
    for (const other of [...this.m_items]) {
      if (other === selected) {
        other.Show();
      } else {
        attempt("an item's WillHideDrawerItem", () => other.WillHideDrawerItem?.());
        other.Hide();
      }
    }
    attempt("OnItemSelected", () => this.OnItemSelected(selected));
    attempt("an item's OnPageSelected", () => selected?.OnPageSelected?.());
    return true;
  }
  SelectItemAtIndex(index: number): boolean {
    const item = this.m_items[index];
    return item !== undefined && this.SelectItem(item);
  }
  /** Destroys the item. With `autoReplace`, the next one takes the place of one that was selected, or else the last. */
  RemoveItem(item: MobileVylUiView, autoReplace = false): void {
    const index = this.m_items.indexOf(item);
    if (index < 0) return;
    const selectedIndex = this._selectedItem ? this.m_items.indexOf(this._selectedItem) : -1;
    this._TakeOut(index);
    if (!autoReplace) return;
    const next = selectedIndex > index ? selectedIndex - 1 : selectedIndex;
    this.SelectItem(this.m_items[Math.min(next, this.m_items.length - 1)]);
  }
  /** For owners to replace. */
  OnItemSelected(_item: PageItem | null): void {}
}
