/** How the task manager comes by its items: each is one object for all who show it, fetched when it is first asked for. */
import { LOGW } from "../../bridge/log.ts";
import type { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { ConfigurableUiControl } from "../ConfigurableUiControl.ts";
import type { IConfigurableCreateInfo } from "../IConfigurable.ts";
import { collectItems } from "./collectItems.ts";
import type { TaskManager } from "./TaskManager.ts";
import { TaskManagerGroup } from "./TaskManagerGroup.ts";
import { type ItemRecord, TaskManagerItem } from "./TaskManagerItem.ts";
import { TaskManagerTask } from "./TaskManagerTask.ts";

/** All items as they were when the host opened the control. */
export interface InitialUpdateParams {
  activeTaskId?: string;
  items?: Record<string, ItemRecord & InitialItemState>;
}
interface InitialItemState {
  isActive?: boolean;
  isEnabled?: boolean;
  isVisible?: boolean;
  options?: Record<string, unknown>;
}

export type ItemCallback = (item: TaskManagerItem | null) => void;

/** Stands in the cache while an item's first record is awaited. */
type Placeholder = { _loading?: boolean; _invalid?: boolean };

const itemClasses: Record<string, typeof TaskManagerItem | undefined> = {
  Group: TaskManagerGroup,
  Task: TaskManagerTask,
};

export class TaskManagerItemCache extends ConfigurableUiControl {
  declare m_map: Map<string, TaskManagerItem | Placeholder>;
  declare m_getItemCallbacks: Map<string, ItemCallback[]>;
  /** Answers questions about items until the tool bars have been built. */
  declare m_initialUpdateParams: InitialUpdateParams | null;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options?: InitialUpdateParams | null,
  ) {
    super(info, container, options);
    // The layout file's own options list the items instead.
    const items = options?.items;
    this.m_initialUpdateParams = options && items && !Array.isArray(items) ? options : null;
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_map = new Map();
    this.m_getItemCallbacks = new Map();
    this.m_initialUpdateParams = null;
  }

  _GetInitialUpdateParams(): InitialUpdateParams | null {
    return this.m_initialUpdateParams;
  }

  /** The callback gets null for an id that the host doesn't know. It may run at once. */
  GetItem(id: string, callback?: ItemCallback | null): void {
    if (!callback) return;
    if (this.__destroyed) {
      callback(null);
      return;
    }
    const waiting = this.m_getItemCallbacks.get(id) ?? [];
    this.m_getItemCallbacks.set(id, waiting);
    waiting.push(callback);

    const entry = this.m_map.get(id);
    if (entry?._loading) return;
    if (entry instanceof TaskManagerItem && !entry._invalid) {
      this._AnswerItemCallbacks(id, entry);
      return;
    }
    if (entry) entry._loading = true;
    else this.m_map.set(id, { _loading: true });
    if (this.m_initialUpdateParams) this._OnItemLoaded(id, this.m_initialUpdateParams.items?.[id]);
    else {
      const fail = () => this._OnItemLoaded(id, null);
      this.Request("getItem", { itemId: id }, (answer) => this._OnItemLoaded(id, answer?.item), fail);
    }
  }
  _WithItem(id: string, action: (item: TaskManagerItem) => void): void {
    this.GetItem(id, (item) => {
      if (item) action(item);
    });
  }
  private _OnItemLoaded(id: string, record?: ItemRecord | null): void {
    const known = this.m_map.get(id);
    let item: TaskManagerItem | null = null;
    if (record && !this.__destroyed) {
      if (known instanceof TaskManagerItem) {
        item = known;
        item._CloneProperties(record);
        item._loading = false;
        item._invalid = false;
      } else {
        item = this._CreateItem(record);
      }
      this.m_map.set(id, item);
    } else {
      this.m_map.delete(id);
    }
    this._AnswerItemCallbacks(id, item);
  }
  /** A callback that asks again waits for a new answer. */
  private _AnswerItemCallbacks(id: string, item: TaskManagerItem | null): void {
    const callbacks = this.m_getItemCallbacks.get(id) ?? [];
    this.m_getItemCallbacks.delete(id);
    for (const callback of callbacks) callback(item);
  }
  _CreateItem(record: ItemRecord): TaskManagerItem {
    const itemClass = itemClasses[record.type] ?? TaskManagerItem;
    return new itemClass(this as unknown as TaskManager, record);
  }

  /** All tasks that can be had, in the order in which they are listed. */
  GetTasks(callback?: ((tasks: TaskManagerTask[]) => void) | null): void {
    if (!callback) return;
    const pull = (id: string, answer: (task: TaskManagerTask | null) => void) =>
      this.GetItem(id, (task) => {
        if (!task) LOGW("Failed to pull item");
        answer(task as TaskManagerTask | null);
      });
    const onAnswer = (answer?: { taskIds?: string[] }) =>
      collectItems(this.__destroyed ? [] : answer?.taskIds, pull, callback);
    this.Request("getTaskIds", null, onAnswer, () => callback([]));
  }

  /** When the host fails to answer, only `onFailure` runs. */
  GetActiveTask(callback?: ((task: TaskManagerTask | null) => void) | null, onFailure?: () => void): void {
    if (!callback) return;
    const getTask = (id?: string) => {
      if (id) this.GetItem(id, callback as ItemCallback);
      else callback(null);
    };
    if (this.m_initialUpdateParams) getTask(this.m_initialUpdateParams.activeTaskId);
    else this.Request("getActiveTaskId", null, (answer) => getTask(answer?.taskId), onFailure);
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_map.clear();
  }
}
