/**
 * Shows the items of a group while it is open, one button each, above the frontstage. The group's button makes a panel for each
 * opening. Derived classes say where the panel opens and how its buttons lie.
 */
import { attempt } from "../../bridge/log.ts";
import { mobilevyl } from "../../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import type { TaskManager } from "./TaskManager.ts";
import type { TaskManagerGroup } from "./TaskManagerGroup.ts";
import type { TaskManagerGroupButtonControl } from "./TaskManagerGroupButtonControl.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { ColorScheme, LayoutScheme } from "./taskManagerSchemes.ts";

export class GroupPanel extends MobileVylUiContainerView {
  declare m_groupButton: TaskManagerGroupButtonControl;
  declare m_taskManager: TaskManager;

  constructor(groupButton: TaskManagerGroupButtonControl) {
    super();
    this.m_groupButton = groupButton;
    this.m_taskManager = groupButton._GetTaskManager() as TaskManager;
    this.SetBorderWidth(LayoutScheme.current.ButtonBorderWidth);
    this.SetBorderColor(ColorScheme.current.ToolButtonBorder);
    this.SetCornerRadius(LayoutScheme.current.ButtonCornerRadius);
  }

  /** Puts the panel on the screen, without a size until it has been filled. */
  Open(): void {}
  /** Destroys the panel. */
  Close(): void {}
  /** Aligns the panel to what it opens from. */
  _Place(): void {}

  // The steps of a filling.

  OnPreUpdate(_itemsCount: number): void {}
  /** Returning true ends the filling with this button. */
  OnButtonCreated(_button: TaskManagerItemButtonControl, _item: TaskManagerItem, _index: number): unknown {
    return false;
  }
  OnAllButtonsAdded(): void {}

  /** Makes all buttons anew, for the items that are visible now. */
  Update(): void {
    const group = this.m_groupButton.GetItem() as TaskManagerGroup | null;
    group?.GetItems((items) => {
      if (!this.__destroyed) this._Fill(items);
    });
  }
  private _Fill(items: readonly TaskManagerItem[]): void {
    const factory = mobilevyl.ui.configurableui.TaskManagerButtonsFactory.GetInstance();
    this.RemoveAllViews();
    this.OnPreUpdate(items.length);
    let index = 0;
    let isEnough = false;
    for (const item of items) {
      // The next one takes the place of one that fails.
      attempt(`the button of ${item.id}`, () => {
        const button = factory.CreateButton(this.m_taskManager, item);
        isEnough = Boolean(this.OnButtonCreated(button, item, index));
        this.AddView(button);
        index += 1;
      });
      if (isEnough) break;
    }
    this.OnAllButtonsAdded();
  }
}
