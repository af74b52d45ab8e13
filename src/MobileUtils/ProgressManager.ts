/** How far the host's work on each item is, for whoever shows it, and how many tasks run in the background. */
import type { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { publish } from "../framework/publish.ts";
import {
  MU_SIGNAL_ProgressHandler_BackgroundTaskFinished,
  MU_SIGNAL_ProgressHandler_BackgroundTaskInProgress,
  MU_SIGNAL_ProgressHandler_Progress,
} from "./gen/messages.ts";
import {
  MU_ProgressAction_Favorite,
  MU_ProgressAction_Retrieve,
  MU_ProgressAction_Sync,
  MU_ProgressValue_Finalize,
} from "./gen/values.ts";

export interface Progress {
  itemId: string;
  /** The kind of work: "Favorite", "Retrieve" or "Sync". */
  action: string;
  /** From 0 to 1, or "Finalize" when the work has ended. */
  value: number | typeof MU_ProgressValue_Finalize;
  label: string | null;
}

/** Progress as the host reports it. */
type Reported = { [K in keyof Progress]?: Progress[K] | null } & { itemId: string; action: string };

type OnProgress = ((progress: Progress) => unknown) | null;
type OnCountChanged = (count: number) => unknown;
type Listener = (data: any) => unknown;
type Listeners = Map<string | number, Listener[]>;

/** Of several kinds of work on one item, the first in this order is the one that listeners hear. */
const actionsByPriority = [MU_ProgressAction_Favorite, MU_ProgressAction_Retrieve, MU_ProgressAction_Sync];

/** The task count has one list of listeners. */
const taskCount = 0;

export class ProgressManager {
  readonly _progressMap = new Map<string, Map<string, Progress>>();
  readonly _onProgressListeners: Listeners = new Map();
  readonly _onFinishedListeners: Listeners = new Map();
  readonly _onTaskCountChangedListeners: Listeners = new Map();
  _tasksCount = 0;

  constructor() {
    const { Messages } = MobileVyl;
    Messages.AddHandlerFunction(MU_SIGNAL_ProgressHandler_Progress, (message) =>
      this.HandleProgress(message),
    );
    Messages.AddHandlerFunction(MU_SIGNAL_ProgressHandler_BackgroundTaskInProgress, () =>
      this.HandleTaskInProgress(),
    );
    Messages.AddHandlerFunction(MU_SIGNAL_ProgressHandler_BackgroundTaskFinished, () =>
      this.HandleSyncFinished(),
    );
  }

  /** A report may tell of two items: the one worked on, and the file inside it that is on its way. */
  HandleProgress(message: Message): void {
    const report = message.GetData()?.Data;
    if (!report) return;
    const { Id, Action, Progress, Label, CurrentFileItemId, CurrentFileValue } = report;
    this.HandleProgressData({ itemId: Id, action: Action, value: Progress, label: Label });
    if (CurrentFileItemId) {
      this.HandleProgressData({ itemId: CurrentFileItemId, action: Action, value: CurrentFileValue });
    }
  }

  HandleTaskInProgress(): void {
    this.#changeTaskCount(1);
  }

  HandleSyncFinished(): void {
    this.#changeTaskCount(-1);
  }

  HandleProgressData(reported: Reported): void {
    const progress = { ...reported, value: reported.value ?? 0, label: reported.label || null };
    const isFinished = progress.value === MU_ProgressValue_Finalize;
    if (!isFinished) this.UpdateItemProgress(progress);
    try {
      if (progress.action === this.GetPrioritizedAction(progress.itemId)) {
        const listeners = isFinished ? this._onFinishedListeners : this._onProgressListeners;
        this.BroadcastMessage(listeners, progress.itemId, progress);
      }
    } finally {
      if (isFinished) this.DeleteItemProgress(progress);
    }
  }

  DeleteItemProgress({ itemId, action }: Pick<Progress, "itemId" | "action">): void {
    const actions = this._progressMap.get(itemId);
    actions?.delete(action);
    if (actions?.size === 0) this._progressMap.delete(itemId);
  }

  /** The progress that the item's listeners hear. */
  GetItemProgress(itemId: string): Progress | null {
    const action = this.GetPrioritizedAction(itemId);
    return (action && this._progressMap.get(itemId)?.get(action)) || null;
  }

  UpdateItemProgress(progress: Progress): void {
    this.AddItemProgress(progress);
  }

  AddItemProgress(progress: Progress): void {
    let actions = this._progressMap.get(progress.itemId);
    if (!actions) {
      actions = new Map();
      this._progressMap.set(progress.itemId, actions);
    }
    actions.set(progress.action, progress);
  }

  GetPrioritizedAction(itemId: string): string | null {
    const actions = this._progressMap.get(itemId);
    return actionsByPriority.find((action) => actions?.has(action)) ?? null;
  }

  /**
   * Listens to the work on an item. When some is under way, all its progress listeners are told at once how far it is.
   * `onFinished` is called for each kind of work that ends while it is the one listened to.
   */
  RegisterCallbacks(itemId: string, onProgress?: OnProgress, onFinished?: OnProgress): void {
    if (onProgress) this.RegisterMessageListener(this._onProgressListeners, itemId, onProgress);
    if (onFinished) this.RegisterMessageListener(this._onFinishedListeners, itemId, onFinished);
    const progress = this.GetItemProgress(itemId);
    if (progress) this.BroadcastMessage(this._onProgressListeners, itemId, progress);
  }

  /** Takes one registration of each back. */
  UnregisterCallbacks(itemId: string, onProgress?: OnProgress, onFinished?: OnProgress): void {
    if (onProgress) this.UnregisterMessageListener(this._onProgressListeners, itemId, onProgress);
    if (onFinished) this.UnregisterMessageListener(this._onFinishedListeners, itemId, onFinished);
  }

  RegisterMessageListener(listeners: Listeners, itemId: string | number, callback: Listener): void {
    const list = listeners.get(itemId);
    if (list) list.push(callback);
    else listeners.set(itemId, [callback]);
  }

  UnregisterMessageListener(listeners: Listeners, itemId: string | number, callback: Listener): void {
    const list = listeners.get(itemId);
    const index = list?.indexOf(callback) ?? -1;
    if (index >= 0) list?.splice(index, 1);
  }

  BroadcastMessage(listeners: Listeners, itemId: string | number, data: unknown): void {
    // A copy: listeners take themselves out while they are told.
    for (const callback of [...(listeners.get(itemId) ?? [])]) callback(data);
  }

  /** Counts a task of the layer's own. Call the returned function when it ends. */
  StartTask(): () => void {
    this.#changeTaskCount(1);
    let isRunning = true;
    return () => {
      if (!isRunning) return;
      // Before the listeners hear of it: one of them may call this again.
      isRunning = false;
      this.#changeTaskCount(-1);
    };
  }

  /** Calls back at once, then with every change. */
  AddTasksCountListener(onCountChanged: OnCountChanged): void {
    this.RegisterMessageListener(this._onTaskCountChangedListeners, taskCount, onCountChanged);
    onCountChanged(this._tasksCount);
  }

  RemoveTasksCountListener(onCountChanged: OnCountChanged): void {
    this.UnregisterMessageListener(this._onTaskCountChangedListeners, taskCount, onCountChanged);
  }

  #changeTaskCount(difference: number): void {
    this._tasksCount += difference;
    this.BroadcastMessage(this._onTaskCountChangedListeners, taskCount, this._tasksCount);
  }
}

/** The app's only one. */
export let g_progressManager: ProgressManager;

/** From now on it hears the host, whichever screen is open. */
export function startProgressManager(): void {
  g_progressManager = new ProgressManager();
  publish(globalThis, { g_progressManager });
}
