import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import type { TaskManagerTask } from "../../../framework/screens/taskManager/TaskManagerTask.ts";
import { PageButtonControl } from "../../widgets/PageButtonControl.ts";

/** Stands for a task of the model viewer, and starts it there. */
export class TaskButtonControl extends PageButtonControl {
  declare readonly _task: TaskManagerTask;

  constructor(task: TaskManagerTask) {
    const { id, label, tooltip, iconPath, imagePath } = task;
    // Without a label the button would have no content.
    super(iconPath || imagePath, Boolean(iconPath), label || id, tooltip);
    this._task = task;
    task.IsActive((isActive) => {
      if (isActive && !this.__destroyed) this.SetActive(true);
    });
  }

  override _OnPressed(): void {
    this._task.IsEnabled((isEnabled) => {
      if (!isEnabled) return;
      ConfigurableUiManager.GetManager()
        .Frontstage("modelViewer")
        .Open(undefined, true, () => this._task.Start());
    });
  }
}
