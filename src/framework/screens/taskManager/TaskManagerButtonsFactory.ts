/** Makes the buttons of the task manager's items. Other parts of the app register classes for item types of their own. */
import { QvAssert } from "../../bridge/globals.ts";
import { LOGW } from "../../bridge/log.ts";
import type { TaskManager } from "./TaskManager.ts";
import { TaskManagerGroupButtonControl } from "./TaskManagerGroupButtonControl.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";

/** The item is of the type that the class is registered for. */
export type ItemButtonClass = new (taskManager: TaskManager, item: any) => TaskManagerItemButtonControl;

/** Their buttons need no class of their own. */
const plainTypes = ["Tool", "Message", "Page", "Task"];

let instance: TaskManagerButtonsFactory | null = null;

export class TaskManagerButtonsFactory {
  readonly m_customTypes = new Map<string, ItemButtonClass>([["Group", TaskManagerGroupButtonControl]]);

  readonly #missingTypes = new Set<string>();

  static GetInstance(): TaskManagerButtonsFactory {
    instance ??= new TaskManagerButtonsFactory();
    return instance;
  }

  /** To be called once for a type. A later class replaces the earlier one. */
  Register(type: string, constructor: ItemButtonClass): void {
    QvAssert(!this.m_customTypes.has(type), "Registering button type more than once.");
    this.m_customTypes.set(type, constructor);
  }

  CreateButton(taskManager: TaskManager, item: TaskManagerItem): TaskManagerItemButtonControl {
    const { type } = item;
    const buttonClass = this.m_customTypes.get(type);
    if (!buttonClass && !plainTypes.includes(type) && !this.#missingTypes.has(type)) {
      this.#missingTypes.add(type);
      LOGW(`No button class is registered for items of type '${type}'`);
    }
    return new (buttonClass ?? TaskManagerItemButtonControl)(taskManager, item);
  }
}
