/** One row view of a table: its cells, and a background that tells whether the row is selected, pressed or under the mouse. */
import { MobileVylUiContainerView, type MobileVylUiView } from "../../../framework/ui.ts";
import type { TableColors } from "./tableSchemes.ts";

/**
 * Three flags feed one background colour: each setter stores its flag and works the colour out
 * again, so they may change in any order. The table writes position and section whenever it fills
 * the row, and its press handlers read them at the moment of the press, which lets one view serve
 * different items. A press starts in the table's pointer handler and ends in the handlers here.
 */
export class TableRow extends MobileVylUiContainerView {
  /** In the order of the columns. */
  declare rowCells: MobileVylUiView[];
  /** What the list shows in it now. */
  declare position: number;
  declare section: number;
  declare m_colors: TableColors;
  declare m_isSelected: boolean;
  declare m_isPressed: boolean;
  declare m_isHovered: boolean;

  constructor(cells: MobileVylUiView[], colors: TableColors) {
    super();
    this.rowCells = cells;
    // Set only once super() has returned, so nothing that the base constructor runs may reach
    // _UpdateBackground, which reads the colours.
    this.m_colors = colors;
    this.FillH(cells);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.position = -1;
    this.section = 0;
    this.m_isSelected = false;
    this.m_isPressed = false;
    this.m_isHovered = false;
  }

  SetSelected(isSelected: boolean): void {
    this.m_isSelected = isSelected;
    this._UpdateBackground();
  }
  /** Ends with the press. */
  SetPressed(isPressed: boolean): void {
    this.m_isPressed = isPressed;
    this._UpdateBackground();
  }
  private _SetHovered(isHovered: boolean): void {
    this.m_isHovered = isHovered;
    this._UpdateBackground();
  }
  private _UpdateBackground(): void {
    const { TableRowCellColor, TableRowHoverCellColor, TableRowSelectedCellColor } = this.m_colors;
    const idle = this.m_isHovered ? TableRowHoverCellColor : TableRowCellColor;
    // Releasing a selected row leaves it in the selected colour; an unselected one under the mouse
    // goes back to the hover colour.
    const color = this.m_isSelected || this.m_isPressed ? TableRowSelectedCellColor : idle;
    if (color !== this.GetBackgroundColor() || !this.IsBackgroundColorSet()) this.SetBackgroundColor(color);
  }

  override OnPointerUp(): unknown {
    this.SetPressed(false);
    return false;
  }
  override OnPointerCancel(): unknown {
    this.SetPressed(false);
    return false;
  }
  override _OnPressLost(): void {
    super._OnPressLost();
    this.SetPressed(false);
  }
  override OnPointerEnter(): unknown {
    this._SetHovered(true);
    return false;
  }
  override OnPointerLeave(): unknown {
    this._SetHovered(false);
    return false;
  }
}
