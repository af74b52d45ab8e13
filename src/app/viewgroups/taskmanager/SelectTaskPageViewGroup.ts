/** The tasks of the model viewer as large buttons. One leads back there, and starts its task. */
import { ConfigurableUiManager, type TaskManager } from "../../../framework/screens/index.ts";
import type { TaskManagerTask } from "../../../framework/screens/taskManager/TaskManagerTask.ts";
import {
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import { TaskButtonControl } from "./TaskButtonControl.ts";

/**
 * Between two buttons; the medium margin is for the sides.
 */
const smallMargin = 8;
const mediumMargin = 16;
/** Above the first button. */
const topMargin = 20;

/**
 * OnLoad puts a scroll view under the bar and _UpdateTasks fills it with one button for each
 * visible task. The list _taskControls decides the order, and _Place turns that order into
 * positions.
 */
export class SelectTaskPageViewGroup extends MobileVylUiViewGroup {
  /** In the order of the tasks. */
  _taskControls: TaskButtonControl[] = [];
  /** Null once the page has gone. */
  _tasksContainer: MobileVylUiVerticalScrollView | null = null;
  /**
   * Set before the tasks are requested and cleared once none of them has an answer outstanding.
   */
  _tasksUpdateInProgress = false;

  override GetName(): string {
    return "SelectTask";
  }

  override OnLoad(): void {
    const container = this.GetContainerView();
    const bar = new ApplicationBar(container);
    bar.SetLabel(OrvendelUi.l10n.BSTAB_LABEL_Tasks);
    container.AddView(bar);
    const tasks = new MobileVylUiVerticalScrollView();
    tasks.AlignLeftToLeft(container);
    tasks.AlignTopToBottom(bar);
    tasks.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(tasks);
    this._tasksContainer = tasks;
    // Comes last, since buttons can only be added once _tasksContainer is set.
    this._UpdateTasks();
  }
  /**
   * Answers may still arrive after this. _ShowTask and _RemoveTaskControl find no container then
   * and do nothing.
   */
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
    this._tasksContainer = null;
    this._taskControls = [];
  }

  /** Does nothing while another update runs. */
  _UpdateTasks(onDone?: (() => unknown) | null): void {
    // A call that is turned away here does not get its onDone called either.
    if (this._tasksUpdateInProgress) return;
    const viewer = ConfigurableUiManager.GetManager().Frontstage("modelViewer");
    const taskManager = viewer.GetControl<TaskManager>("taskManager");
    if (!taskManager) {
      this._SayThatThereAreNone();
      onDone?.();
      return;
    }
    this._tasksUpdateInProgress = true;
    taskManager.GetTasks((tasks) => {
      // Counts the tasks that have not answered yet. With four tasks it goes from 4 to 0, and the
      // order of the answers does not matter.
      let missing = tasks.length;
      const end = () => {
        if (missing > 0) return;
        this._tasksUpdateInProgress = false;
        onDone?.();
      };
      for (const task of tasks) {
        task.IsVisible((isVisible) =>
          task.IsEnabled((isEnabled) => {
            // On a later update a task that has become invisible loses its button. For one that
            // never had a button the removal does nothing.
            if (isVisible) this._ShowTask(task, isEnabled, tasks);
            else this._RemoveTaskControl(task.id);
            // Lowered only after the button has been dealt with, so onDone finds the controls up
            // to date.
            missing -= 1;
            end();
          }),
        );
      }
      // An empty list brings no answers, so without this call the flag would stay set and later
      // updates would be turned away.
      end();
    });
  }
  private _SayThatThereAreNone(): void {
    const text = new MobileVylUiTextView();
    text.Configure({ text: { text: OrvendelUi.l10n.Message_NoTasks, size: 16 } });
    text.SetIsMultiline(true);
    text.GetHeightFromPlatformTarget();
    this._tasksContainer?.FillV([text], mediumMargin, topMargin, mediumMargin, null);
  }

  /** The button of the task with the id, or at the position. */
  _GetTaskControl(task: string | number): TaskButtonControl | undefined {
    // The type decides: the number 2 is the third button, the string "2" is a task's id.
    return typeof task === "number"
      ? this._taskControls[task]
      : this._taskControls.find(({ _task }) => _task.id === task);
  }
  /** The answers about the tasks come in any order. */
  private _ShowTask(task: TaskManagerTask, isEnabled: boolean, tasks: TaskManagerTask[]): void {
    if (!this._tasksContainer) return;
    let control = this._GetTaskControl(task.id);
    if (!control) {
      control = new TaskButtonControl(task);
      this._tasksContainer.AddView(control);
      this._taskControls.push(control);
      const ids = tasks.map(({ id }) => id);
      // Answers for c, a and b, in that order, still give a, b, c, because each button is sorted
      // by its task's place in the full list.
      this._taskControls.sort((one, other) => ids.indexOf(one._task.id) - ids.indexOf(other._task.id));
      this._Place(this._tasksContainer);
    }
    // Applies to a button from an earlier update as well, so its state follows the task.
    control.SetEnabled(isEnabled);
  }
  _RemoveTaskControl(id: string): void {
    const control = this._GetTaskControl(id);
    if (!control || !this._tasksContainer) return;
    this._taskControls.splice(this._taskControls.indexOf(control), 1);
    this._tasksContainer.RemoveView(control);
    // The button below was aligned to the removed one and needs a new neighbour.
    this._Place(this._tasksContainer);
  }
  /**
   * Chains the buttons: the first hangs from the container's top, each further one from the button
   * before it. A change in the list therefore means going through all of them again.
   */
  private _Place(container: MobileVylUiVerticalScrollView): void {
    let previous: MobileVylUiView | null = null;
    for (const control of this._taskControls) {
      control.AlignLeftToLeft(container, mediumMargin);
      control.AlignRightToRight(container, mediumMargin);
      if (previous) control.AlignTopToBottom(previous, smallMargin);
      else control.AlignTopToTop(container, topMargin);
      previous = control;
    }
  }
}
