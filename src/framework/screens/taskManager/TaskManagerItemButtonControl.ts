/** The button of an item of the task manager. It starts or ends the item and follows what the host says of it. */
import { QvAssert } from "../../bridge/globals.ts";
import { GroupPanel } from "./GroupPanel.ts";
import type { TaskManager } from "./TaskManager.ts";
import { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import { LayoutScheme } from "./taskManagerSchemes.ts";
import { showItemPicture } from "./toolButtonStyle.ts";

export class TaskManagerItemButtonControl extends TaskManagerButtonControl {
  // Null once the button is destroyed.
  declare m_item: TaskManagerItem | null;
  declare m_taskManager: TaskManager | null;

  constructor(taskManager: TaskManager, item: TaskManagerItem) {
    super();
    this.m_item = item;
    this.m_taskManager = taskManager;
    this.SetPlatformTargetId(`${taskManager.GetConfigurableUiControlId()}_Item_${item.id}`);
    this.SetTooltip(item.tooltip);
    item.IsActive((isActive) => {
      if (isActive && !this.__destroyed) this._Activate();
    });
    // Disabled until the host answers. It mostly does so at once: then the button isn't styled again.
    let isAnswered = false;
    item.IsEnabled((isEnabled) => {
      isAnswered = true;
      this.SetEnabled(isEnabled);
    });
    if (!isAnswered) this.SetEnabled(false);
    this._ListenTo(item, "Started", () => this._Activate());
    this._ListenTo(item, "Ended", () => this._Deactivate());
    this._ListenTo(item, "Changed", () => this.UpdateButton());
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_item = null;
    this.m_taskManager = null;
  }

  _GetTaskManager(): TaskManager | null {
    return this.m_taskManager;
  }
  GetItem(): TaskManagerItem | null {
    return this.m_item;
  }

  /** Shows the item as it is now. */
  UpdateButton(): void {
    const item = this.m_item;
    if (!item) return;
    item.IsActive((isActive) => {
      if (this.__destroyed) return;
      if (isActive) this._Activate();
      else this._Deactivate();
    });
    item.IsEnabled((isEnabled) => this.SetEnabled(isEnabled));
    this.SetTooltip(item.tooltip);
    if (this.GetLabelView()) this.SetLabel(item.label);
    this.ShowIcon();
  }

  /** The ids from the current task through open groups to the item. */
  GetItemPath(): string[] {
    if (!this.m_item) return [];
    const parent = this.m_parent;
    if (parent instanceof GroupPanel) return [...parent.m_groupButton.GetItemPath(), this.m_item.id];
    // Bars have buttons only while they show a task.
    if (this._IsTopLevelButton()) return [this.m_taskManager?._GetCurrentTaskId() as string, this.m_item.id];
    QvAssert(false, "Unexpected parent");
    return [];
  }
  /** Whether it stands in one of the tool bars. */
  _IsTopLevelButton(): boolean {
    const { m_parent: parent, m_taskManager: taskManager } = this;
    if (!parent || !taskManager) return false;
    return parent === taskManager._GetHorizontalPanel() || parent === taskManager._GetVerticalPanel();
  }

  ShowIcon(iconSize?: number | null): void {
    if (this.m_item) showItemPicture(this, this.m_item, iconSize || LayoutScheme.current.ButtonIconSize);
  }

  /** The look changes once the host reports that the item has started or ended. */
  override _OnPressed(_button: TaskManagerItemButtonControl): void {
    if (this.IsActive()) this.m_item?.End();
    else this.m_item?.Start(this.GetItemPath());
  }
  _Activate(): void {
    this.SetActive(true);
  }
  _Deactivate(): void {
    this.SetActive(false);
  }
}
