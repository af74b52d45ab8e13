/** A group's items one below the other, with labels, beside the group's button. */
import { Corners } from "../../bridge/enums.ts";
import { GroupPanel } from "./GroupPanel.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { LayoutScheme } from "./taskManagerSchemes.ts";

/**
 * The base class drives a filling through OnPreUpdate, OnButtonCreated and OnAllButtonsAdded. Only
 * the last step knows the size, and until it has first set one, _Fit returns without moving
 * anything.
 */
export class ListGroupPanel extends GroupPanel {
  /** Of the last filling. */
  declare m_hasIcons: boolean;
  declare m_itemsCount: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_hasIcons = false;
    this.m_itemsCount = 0;
  }

  override Open(): void {
    // A panel that is already in the task manager keeps its place and size, instead of going back
    // to 0 by 0.
    if (this.m_parent === this.m_taskManager) return;
    this._Place();
    this.SetDimensions(0, 0);
    this.m_taskManager.AddView(this);
    this.BringToFront();
    this.Show();
  }
  override _Place(): void {
    const { handle, left, top } = this.m_groupButton._GetLayoutProperties();
    const gap = LayoutScheme.current.SmallMargin;
    this.LeftTopCorner().Align(handle, left ? gap : 0, false, top ? gap : 0);
  }
  /** Alignments know nothing of scrolling. */
  protected override _GetFreedom(): { x: number; y: number; canMoveUp: boolean } {
    // The distance on the screen minus the distance in the layout is what scrolling has added. A
    // button laid out 200 below the task manager's top but seen at 150 gives y = -50, which _Fit
    // adds to the panel's top.
    const { m_groupButton: button, m_taskManager: taskManager } = this;
    const x = button.GetLeftPositionRelativeToScreen() - taskManager.GetLeftPositionRelativeToScreen();
    const y = button.GetTopPositionRelativeToScreen() - taskManager.GetTopPositionRelativeToScreen();
    return {
      x: x - (button.GetLeftPosition() - taskManager.GetLeftPosition()),
      y: y - (button.GetTopPosition() - taskManager.GetTopPosition()),
      canMoveUp: button.m_flow !== "horizontal",
    };
  }
  override Close(): void {
    this.m_taskManager.RemoveView(this);
  }

  override OnPreUpdate(itemsCount: number): void {
    // Update can fill the same panel again, and `||=` below can only turn the flag on.
    this.m_hasIcons = false;
    this.m_itemsCount = itemsCount;
  }
  override OnButtonCreated(
    button: TaskManagerItemButtonControl,
    item: TaskManagerItem,
    index: number,
  ): unknown {
    const { ButtonBorderWidth, ButtonHeight, ButtonCornerRadius, TextButtonWidth } = LayoutScheme.current;
    button._SetFlow("vertical");
    button._SetLabel(item.label);
    button.ShowIcon();
    this.m_hasIcons ||= Boolean(item.iconPath || item.imagePath);

    // With three items, index 0 gets the top corners, 1 none and 2 the bottom ones; a single item
    // gets both.
    const top = index === 0 ? Corners.Top : Corners.None;
    const bottom = index === this.m_itemsCount - 1 ? Corners.Bottom : Corners.None;
    button.SetCornerRadius(ButtonCornerRadius, top | bottom);
    button.SetBorderWidth(0);
    button.SetWidth(TextButtonWidth);
    button.LeftTopCorner().Align(this.LeftTopCorner(), ButtonBorderWidth);
    // Counted from the panel's corner, not from the button above: with a height of 40 and a border
    // of 1, index 2 lies at 81.
    button.SetTopOffset(index * ButtonHeight + ButtonBorderWidth);
    return false;
  }
  override OnAllButtonsAdded(): void {
    const { SmallMargin, ButtonIconSize, ButtonBorderWidth, ButtonHeight, TextButtonWidth } =
      LayoutScheme.current;
    const buttons = this.GetViews() as TaskManagerItemButtonControl[];
    const pictureWidth = this.m_hasIcons ? SmallMargin + ButtonIconSize : 0;
    const width = pictureWidth + TextButtonWidth;
    // Whether there is a picture is known only after the last item, so the widths set in
    // OnButtonCreated are corrected here.
    if (this.m_hasIcons) {
      for (const button of buttons) {
        button.SetWidth(width);
        // Labels line up, with a picture beside them or not.
        const hasPicture = button.GetIconView() ?? button.GetImageView();
        if (!hasPicture) button.GetLabelView()?.SetLeftOffset(pictureWidth);
      }
    }
    // Counts the buttons that were really added: three of height 40 with a border of 1 make 122.
    this._SetContentSize(
      width + 2 * ButtonBorderWidth,
      buttons.length * ButtonHeight + 2 * ButtonBorderWidth,
    );
  }
}
