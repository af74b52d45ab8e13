/** A grid of colours, one of which is selected. Equal colours are selected together. */
import { MobileVylUiGridView, MobileVylUiView } from "../../framework/ui.ts";
import { channelTexts, nameColor } from "../pickers/ColorPickerView.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { NamedTarget } from "../widgets/NamedTarget.ts";

const cellSize = 55;
/**
 * Leaves a swatch of 55 - 2 * 7.5 = 40 in each cell.
 */
const swatchInset = 7.5;

/**
 * Carries the selection for its cell; `ConfigureItemView` writes it whenever the cell is
 * configured.
 */
class ColorCell extends NamedTarget {
  declare m_isSelected: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isSelected = false;
  }
  /** For screen readers. */
  IsSelected(): boolean {
    return this.m_isSelected;
  }
}

export class TorviskColorPicker extends MobileVylUiGridView {
  /** The owner's list, each as 0xRRGGBB. */
  declare colors: number[];
  declare m_selectedColor: number;
  /**
   * With its opacity in the last byte, as 0xRRGGBBAA, unlike the colours in the list.
   */
  declare m_selectionColor: number;

  constructor(colors: number[]) {
    super();
    this.colors = colors;
    this.m_selectedColor = colors[0];
    this.m_selectionColor = 0xffffffff;
    this.Configure({ rowHeight: cellSize, columnWidth: cellSize });
    LocalizeStrings("OstrelUi", channelTexts);
    this.Refresh();
  }

  /** After a change of the list. */
  Refresh(): void {
    this.SetItemCount(this.colors.length);
  }
  SelectedColor(): number {
    return this.m_selectedColor;
  }
  /**
   * Is kept for later: the border takes the colour when its cell is next configured.
   */
  SetSelectionColor(color: number): void {
    this.m_selectionColor = color;
  }
  /**
   * Does nothing by itself; an owner puts its own function here. By the time it is called,
   * `SelectedColor` gives the new colour.
   */
  OnColorSelected(_color: number): void {}

  override CreateItemView(): MobileVylUiView {
    const cell = new ColorCell();
    cell.RegisterPlatformTargetPressGestureListener();
    // The cell's first view, which `ConfigureItemView` relies on when it looks for the swatch.
    new MobileVylUiView().FitInView(cell, swatchInset, swatchInset, swatchInset, swatchInset);
    return cell;
  }
  override ConfigureItemView(cell: MobileVylUiView, position: number): void {
    const color = this.colors[position];
    const isSelected = color === this.m_selectedColor;
    const [swatch] = cell.m_views;
    // Appends full opacity: 0xff8000 becomes 0xff8000ff. Multiplied, not shifted, because a shift
    // by 8 works on signed 32 bits and would make this colour negative.
    const opaque = color * 0x100 + 0xff;
    cell.SetTooltip(nameColor(opaque));
    Object.assign(cell, { m_isSelected: isSelected });
    swatch.SetBackgroundColor(opaque);
    swatch.SetBorderWidth(isSelected ? 4 : 1);
    swatch.SetBorderColor(isSelected ? this.m_selectionColor : 0x000000ff);
    // Set again with each configuring, so that a cell reports the colour it shows now and not an
    // earlier one.
    cell.OnPointerUp = () => {
      this.m_selectedColor = color;
      this.Update();
      this.OnColorSelected(color);
    };
  }
}
