/**
 * A group's items as pictures, three in a row, in the corner below the main button. A task manager shows one such panel at a
 * time: a newer one covers it and has a cell that leads back.
 */
import { Corners } from "../../bridge/enums.ts";
import { CloseGridPanelButtonControl } from "./CloseGridPanelButtonControl.ts";
import { EmptyButtonControl } from "./EmptyButtonControl.ts";
import { GroupPanel } from "./GroupPanel.ts";
import type { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { LayoutScheme } from "./taskManagerSchemes.ts";

export class GridGroupPanel extends GroupPanel {
  /** Cells in a row. */
  static readonly Size = 3;

  /** The panel that this one covers. */
  declare m_previouslyActivePanel: GridGroupPanel | null;
  /** Cells before the first item. */
  declare m_prependedButtonsCount: number;
  /** All cells: whole rows. */
  declare m_itemsCount: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_previouslyActivePanel = null;
    this.m_prependedButtonsCount = 0;
    this.m_itemsCount = 0;
  }

  /** The open grid panels of the same task manager. Of these, one shows. */
  private _GetPanels(): GridGroupPanel[] {
    return this.m_taskManager.GetViews().filter((view) => view instanceof GridGroupPanel);
  }
  private _GetActivePanel(): GridGroupPanel | null {
    return this._GetPanels().find((panel) => panel.m_visible) ?? null;
  }

  /** `resume` shows a covered panel again as it was. Otherwise the panel covers the one that shows. */
  override Open(resume = false): void {
    const active = this._GetActivePanel();
    if (active === this) return;
    if (!resume) {
      this._LeaveChain();
      this.m_previouslyActivePanel = active;
      active?.Hide();
      this._Place();
      this.SetDimensions(0, 0);
      this.m_taskManager.AddView(this);
      this.BringToFront();
    }
    this.Show();
  }
  override _Place(): void {
    const gap = LayoutScheme.current.SmallMargin;
    const corner = this.m_taskManager._GetMainButton().RightBottomCorner();
    this.LeftTopCorner().Align(corner, gap, false, gap);
  }
  override Close(): void {
    const isActive = this._GetActivePanel() === this;
    const previous = this.m_previouslyActivePanel;
    this._LeaveChain();
    this.m_taskManager.RemoveView(this);
    if (isActive) previous?.Open(true);
  }
  /** The panel that covers this one leads back past it from now on. */
  private _LeaveChain(): void {
    for (const panel of this._GetPanels()) {
      if (panel.m_previouslyActivePanel !== this) continue;
      panel.m_previouslyActivePanel = this.m_previouslyActivePanel;
    }
    this.m_previouslyActivePanel = null;
  }

  override OnPreUpdate(itemsCount: number): void {
    const { Size } = GridGroupPanel;
    this.m_prependedButtonsCount = this.m_previouslyActivePanel ? 1 : 0;
    this.m_itemsCount = Math.ceil((itemsCount + this.m_prependedButtonsCount) / Size) * Size;
    if (this.m_previouslyActivePanel) this._AddCell(new CloseGridPanelButtonControl(this), 0);
  }
  override OnButtonCreated(
    button: TaskManagerItemButtonControl,
    item: TaskManagerItem,
    index: number,
  ): unknown {
    button.ShowIcon();
    button.SetTooltip(item.tooltip);
    this._PlaceCell(button, index + this.m_prependedButtonsCount);
    return false;
  }
  /** Cells count from 0, row by row. */
  private _PlaceCell(button: TaskManagerButtonControl, cell: number): void {
    const { ButtonBorderWidth, ButtonHeight, ButtonWidth, ButtonCornerRadius } = LayoutScheme.current;
    const { Size } = GridGroupPanel;
    button._SetFlow("grid");
    button.SetWidth(ButtonWidth);
    button.SetBorderWidth(0);
    button.SetCornerRadius(ButtonCornerRadius, this._GetCorners(cell));
    button.LeftTopCorner().Align(this.LeftTopCorner());
    button.SetLeftOffset((cell % Size) * ButtonWidth + ButtonBorderWidth);
    button.SetTopOffset(Math.floor(cell / Size) * ButtonHeight + ButtonBorderWidth);
  }
  /** The corners that a cell shares with the panel. */
  private _GetCorners(cell: number): number {
    const { Size } = GridGroupPanel;
    const corners = [
      [0, Corners.TopLeft],
      [Size - 1, Corners.TopRight],
      [this.m_itemsCount - Size, Corners.BottomLeft],
      [this.m_itemsCount - 1, Corners.BottomRight],
    ];
    return corners.reduce((set, [at, corner]) => (cell === at ? set | corner : set), Corners.None as number);
  }
  private _AddCell(button: TaskManagerButtonControl, cell: number): void {
    this._PlaceCell(button, cell);
    this.AddView(button);
  }
  override OnAllButtonsAdded(): void {
    const { ButtonBorderWidth, ButtonHeight, ButtonWidth } = LayoutScheme.current;
    const { Size } = GridGroupPanel;
    while (this.GetViews().length < this.m_itemsCount) {
      this._AddCell(new EmptyButtonControl(), this.GetViews().length);
    }
    const rows = this.m_itemsCount / Size;
    this._SetContentSize(
      Size * ButtonWidth + 2 * ButtonBorderWidth,
      rows * ButtonHeight + 2 * ButtonBorderWidth,
    );
  }
}
