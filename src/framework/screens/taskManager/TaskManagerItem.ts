/**
 * What the task manager shows: a tool, a message, a page. The host owns it; the object mirrors the host's record, asks for its
 * state each time, and hears "Started", "Ended", "Changed" and "OptionChanged" from the task manager.
 */
import { MessageCarrier } from "../../bridge/MessageCarrier.ts";
import type { ActionCallback } from "../../bridge/pluginActions.ts";
import type { TaskManager } from "./TaskManager.ts";

/** Records may have more members; all of them come onto the item. */
export interface ItemRecord {
  id: string;
  type: string;
  [member: string]: unknown;
}

type Flag = "isActive" | "isEnabled" | "isVisible";
type FlagCallback = ((flag: boolean) => void) | null;

export class TaskManagerItem extends MessageCarrier {
  readonly m_taskManager: TaskManager;

  declare id: string;
  declare type: string;
  declare label?: string;
  declare tooltip?: string;
  /** A picture of a single colour, shown in the foreground's. */
  declare iconPath?: string;
  /** A picture in full colour, for items without an icon. */
  declare imagePath?: string;
  /** The script of a page whose screen isn't registered yet. */
  declare pageSourceFile?: string;
  declare isDialog?: boolean;

  /** The task manager's marks: a fresh record is awaited, or needed. */
  declare _loading?: boolean;
  declare _invalid?: boolean;

  constructor(taskManager: TaskManager, record: ItemRecord) {
    super();
    this.m_taskManager = taskManager;
    this._CloneProperties(record);
  }

  /** Members that the record lacks keep their values. */
  _CloneProperties(record: ItemRecord): void {
    Object.assign(this, record);
  }

  /** The path leads from the current task through open groups to this item. */
  Start(path: readonly string[] = []): void {
    this._Request("start", { path }, null, null, true);
  }
  End(): void {
    this._Request("end", null, null, null, true);
  }
  /** Has the host evaluate the item again. What has changed comes as "Changed". */
  Update(): void {
    this._Request("update");
  }

  // Questions. When the host fails to answer, a flag is false, unless the caller says `otherwise`, and a value null.

  IsActive(callback?: FlagCallback): void {
    this._GetFlag("isActive", callback);
  }
  IsEnabled(callback?: FlagCallback): void {
    this._GetFlag("isEnabled", callback);
  }
  IsVisible(callback?: FlagCallback, otherwise = false): void {
    this._GetFlag("isVisible", callback, otherwise);
  }
  private _GetFlag(flag: Flag, callback?: FlagCallback, otherwise = false): void {
    if (!callback) return;
    const initial = this.m_taskManager._GetInitialUpdateParams();
    if (initial) callback(initial.items?.[this.id]?.[flag] ?? false);
    else this._Ask(flag, null, (answer) => callback(answer ? (answer[flag] ?? false) : otherwise));
  }

  SetOption(optionId: string, value: unknown): void {
    this._Request("setOption", { optionId, value }, null, null, true);
  }
  GetOption(optionId: string, callback?: ((value: any) => void) | null): void {
    if (!callback) return;
    const initial = this.m_taskManager._GetInitialUpdateParams();
    if (initial) callback(initial.items?.[this.id]?.options?.[optionId]);
    else this._Ask("getOption", { optionId }, (answer) => callback(answer?.optionValue ?? null));
  }

  /** The callback gets null when the host fails to answer, so that nobody waits for ever. */
  _Ask(requestId: string, options: object | null, callback: (answer: any) => void): void {
    this._Request(requestId, options, callback, () => callback(null), true);
  }
  _Request(
    itemRequestId: string,
    options?: object | null,
    onSuccess?: ActionCallback,
    onError?: ActionCallback,
    abortUpdate?: boolean,
  ): void {
    const request = { ...options, itemId: this.id, itemRequestId };
    this.m_taskManager.Request("handleItemRequest", request, onSuccess, onError, abortUpdate);
  }
}
