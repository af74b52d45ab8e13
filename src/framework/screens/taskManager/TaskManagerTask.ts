/** What the user works at. Its items fill the vertical tool bar, its common items the horizontal one. */
import { type ItemsCallback, TaskManagerGroup } from "./TaskManagerGroup.ts";

export class TaskManagerTask extends TaskManagerGroup {
  declare _commonItemIds?: string[];

  /** As `GetItems`. */
  GetCommonItems(callback?: ItemsCallback | null, includeInvisible = false): void {
    this._CollectItems(this._commonItemIds, callback, includeInvisible);
  }
}
