/** An item that holds others. Its button opens them in a panel. */
import { QvAssert } from "../../bridge/globals.ts";
import { collectItems } from "./collectItems.ts";
import { TaskManagerItem } from "./TaskManagerItem.ts";

export type ItemsCallback = (items: TaskManagerItem[]) => void;

export class TaskManagerGroup extends TaskManagerItem {
  /** In the order in which they show. */
  declare _itemIds?: string[];
  /** How the panel shows them: "list", also when it is left out, or "grid". */
  declare displayStyle?: string;

  /** What a tap on the group's button is for. The callback gets null when there is none. */
  GetFirstItem(callback: (item: TaskManagerItem | null) => void): void {
    this._Ask("getFirstItemId", null, (answer) => {
      const id = answer?.firstItemId;
      if (id) this.m_taskManager.GetItem(id, callback);
      else callback(null);
    });
  }

  /** Items that the host doesn't know are left out, and invisible ones unless they are asked for. */
  GetItems(callback?: ItemsCallback | null, includeInvisible = false): void {
    this._CollectItems(this._itemIds, callback, includeInvisible);
  }
  _CollectItems(
    ids: readonly string[] | undefined,
    callback: ItemsCallback | null | undefined,
    includeInvisible: boolean,
  ): void {
    if (!callback) return;
    const ask = (id: string, answer: (item: TaskManagerItem | null) => void) =>
      this.m_taskManager.GetItem(id, (item) => {
        QvAssert(item, `Failed to find item ${id}`);
        if (!item || includeInvisible) answer(item);
        else item.IsVisible((isVisible) => answer(isVisible ? item : null));
      });
    collectItems(ids, ask, callback);
  }
}
