/**
 * Shows the items of a group while it is open, one button each, above the frontstage. The group's button makes a panel for each
 * opening. Derived classes say where the panel opens and how its buttons lie.
 */
import { attempt } from "../../bridge/log.ts";
import { mobilevyl } from "../../bridge/nameSpace.ts";
import { noteChange } from "../../views/hastyPresses.ts";
import { MobileVylUiVerticalScrollView } from "../../views/MobileVylUiVerticalScrollView.ts";
import type { TaskManager } from "./TaskManager.ts";
import type { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import type { TaskManagerGroup } from "./TaskManagerGroup.ts";
import type { TaskManagerGroupButtonControl } from "./TaskManagerGroupButtonControl.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { ColorScheme, LayoutScheme } from "./taskManagerSchemes.ts";

export class GroupPanel extends MobileVylUiVerticalScrollView {
  declare m_groupButton: TaskManagerGroupButtonControl;
  declare m_taskManager: TaskManager;
  /** That of all buttons. */
  declare m_contentHeight: number;

  constructor(groupButton: TaskManagerGroupButtonControl) {
    super();
    this.m_groupButton = groupButton;
    this.m_taskManager = groupButton._GetTaskManager() as TaskManager;
    this.SetBorderWidth(LayoutScheme.current.ButtonBorderWidth);
    this.SetBorderColor(ColorScheme.current.ToolButtonBorder);
    this.SetCornerRadius(LayoutScheme.current.ButtonCornerRadius);
    this.RequestLayoutChangedCallback();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_contentHeight = 0;
  }

  /** Puts the panel on the screen, without a size until it has been filled. */
  Open(): void {}
  /** Destroys the panel. */
  Close(): void {}
  /** Aligns the panel to what it opens from. */
  _Place(): void {}

  override Show(): void {
    noteChange();
    super.Show();
  }

  protected _SetContentSize(width: number, height: number): void {
    this.m_contentHeight = height;
    this.SetDimensions(width, height);
  }
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    this._Fit();
  }
  /** Moves the panel as far as it passes the task manager's edges. What doesn't fit then scrolls. */
  _Fit(): void {
    const { m_taskManager: taskManager, m_contentHeight: height } = this;
    if (this.__destroyed || height === 0 || taskManager.GetHeight() === 0) return;
    const gap = LayoutScheme.current.SmallMargin;
    const { x, y, canMoveUp } = this._GetFreedom();
    const left = this.GetLeftPosition() - this.GetLeftOffset();
    const top = this.GetTopPosition() - this.GetTopOffset();
    const rightmost = taskManager.GetRightPosition() - gap - this.GetWidth();
    const bottom = taskManager.GetBottomPosition() - gap;
    const newLeft = Math.max(Math.min(left + x, rightmost), taskManager.GetLeftPosition());
    const newTop = canMoveUp
      ? Math.max(Math.min(top + y, bottom - height), taskManager.GetTopPosition())
      : top + y;
    if (newLeft - left !== this.GetLeftOffset()) this.SetLeftOffset(newLeft - left);
    if (newTop - top !== this.GetTopOffset()) this.SetTopOffset(newTop - top);
    this.SetHeight(Math.min(height, bottom - newTop));
  }
  /** How far what the panel is aligned to has been scrolled, and whether the panel may cover what is above its place. */
  protected _GetFreedom(): { x: number; y: number; canMoveUp: boolean } {
    return { x: 0, y: 0, canMoveUp: false };
  }
  override _OnScroll(xOffset: number, yOffset: number): void {
    super._OnScroll(xOffset, yOffset);
    for (const button of this.m_views as TaskManagerButtonControl[]) button._OnScrolled();
  }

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
