/** One of the task manager's two tool bars. */

import { attempt } from "../../bridge/log.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import type { TaskManager } from "./TaskManager.ts";
import { TaskManagerButtonsFactory } from "./TaskManagerButtonsFactory.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { LayoutScheme } from "./taskManagerSchemes.ts";

export class TaskManagerPanel extends MobileVylUiContainerView {
  readonly m_flow: "vertical" | "horizontal";

  constructor(flow: "vertical" | "horizontal") {
    super();
    this.m_flow = flow;
  }

  /** Shows the items in this order. Buttons of items that stay are kept, wherever they stood. */
  _ShowItems(taskManager: TaskManager, items: readonly TaskManagerItem[]): void {
    const unclaimed = [...this.m_views] as TaskManagerItemButtonControl[];
    let previous: TaskManagerItemButtonControl | null = null;
    for (const item of items) {
      // The same object, not only the same id: the host may have taken an item away and brought it back.
      const kept = unclaimed.find((button) => button.GetItem() === item);
      if (kept) unclaimed.splice(unclaimed.indexOf(kept), 1);
      let button = kept;
      // One that fails leaves its place empty, and the others alone.
      attempt(`the button of ${item.id}`, () => {
        if (kept) kept.UpdateButton();
        else button = this._AddButton(taskManager, item);
      });
      if (!button) continue;
      this._Place(button, previous);
      previous = button;
    }
    for (const button of unclaimed) this.RemoveView(button);
  }

  private _AddButton(taskManager: TaskManager, item: TaskManagerItem): TaskManagerItemButtonControl {
    const button = TaskManagerButtonsFactory.GetInstance().CreateButton(taskManager, item);
    button._SetFlow(this.m_flow);
    button.ShowIcon();
    this.AddView(button);
    return button;
  }

  private _Place(button: TaskManagerItemButtonControl, previous: TaskManagerItemButtonControl | null): void {
    const gap = LayoutScheme.current.SmallMargin;
    const isHorizontal = this.m_flow === "horizontal";
    let corner: MobileVylUiView = this.LeftTopCorner();
    if (previous) corner = isHorizontal ? previous.RightTopCorner() : previous.LeftBottomCorner();
    button.LeftTopCorner().Align(corner, isHorizontal ? gap : 0, false, isHorizontal ? 0 : gap);
  }
}
