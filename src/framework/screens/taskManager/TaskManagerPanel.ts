/**
 * The task manager's two tool bars. They scroll when their buttons don't fit, and are never longer than these: a view that
 * scrolls takes all touches, and those beside the buttons are for the model.
 */
import { attempt } from "../../bridge/log.ts";
import type { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { MobileVylUiHorizontalScrollView } from "../../views/MobileVylUiHorizontalScrollView.ts";
import { MobileVylUiVerticalScrollView } from "../../views/MobileVylUiVerticalScrollView.ts";
import type { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import type { TaskManager } from "./TaskManager.ts";
import type { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import { TaskManagerButtonsFactory } from "./TaskManagerButtonsFactory.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { LayoutScheme } from "./taskManagerSchemes.ts";

function panelClass<T extends new (...values: any[]) => MobileVylUiContainerView>(
  scrollView: T,
  flow: "vertical" | "horizontal",
) {
  const isHorizontal = flow === "horizontal";

  return class extends scrollView {
    declare m_availableLength: number;

    override _SetDefaults(): void {
      super._SetDefaults();
      this.m_availableLength = Number.POSITIVE_INFINITY;
    }
    get m_flow(): "vertical" | "horizontal" {
      return flow;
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
      this._Fit();
    }
    _AddButton(taskManager: TaskManager, item: TaskManagerItem): TaskManagerItemButtonControl {
      const button = TaskManagerButtonsFactory.GetInstance().CreateButton(taskManager, item);
      button._SetFlow(flow);
      button.ShowIcon();
      this.AddView(button);
      return button;
    }
    _Place(button: TaskManagerItemButtonControl, previous: TaskManagerItemButtonControl | null): void {
      const gap = LayoutScheme.current.SmallMargin;
      let corner: MobileVylUiView = this.LeftTopCorner();
      if (previous) corner = isHorizontal ? previous.RightTopCorner() : previous.LeftBottomCorner();
      button.LeftTopCorner().Align(corner, isHorizontal ? gap : 0, false, isHorizontal ? 0 : gap);
    }

    _SetAvailableLength(length: number): void {
      this.m_availableLength = length;
      this._Fit();
    }
    _Fit(): void {
      const { ButtonWidth, ButtonHeight, SmallMargin } = LayoutScheme.current;
      const buttonLength = SmallMargin + (isHorizontal ? ButtonWidth : ButtonHeight);
      const length = Math.min(this.m_views.length * buttonLength, this.m_availableLength);
      if (isHorizontal) this.SetWidth(length);
      else this.SetHeight(length);
    }
    override _OnScroll(xOffset: number, yOffset: number): void {
      super._OnScroll(xOffset, yOffset);
      for (const button of this.m_views as TaskManagerButtonControl[]) button._OnScrolled();
    }
  };
}

export const VerticalPanel = panelClass(MobileVylUiVerticalScrollView, "vertical");
export const HorizontalPanel = panelClass(MobileVylUiHorizontalScrollView, "horizontal");
export type TaskManagerPanel = InstanceType<typeof VerticalPanel> | InstanceType<typeof HorizontalPanel>;
