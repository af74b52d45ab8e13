/*
 * Supplies the selectable button's default colours, with a bar, and a label inset that depends on
 * the device. The base asks for the style in its constructor and for the inset when it makes the
 * label.
 */
import { DeviceIsPhone } from "../device.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { SelectableButtonBase, type SelectableButtonStyle } from "./SelectableButtonBase.ts";

export class SelectableButton extends SelectableButtonBase {
  /**
   * The colours are read once, when the class is loaded, so a scheme set later doesn't reach this
   * record.
   */
  static readonly DefaultStyle: SelectableButtonStyle = {
    selectedIndicatorColor: ColorScheme.current.HighlightBackgroundColor,
    unselectedIndicatorColor: 0x00000000,
    selectedBackgroundColor: ColorScheme.current.HighlightBackgroundColor,
    unselectedBackgroundColor: ColorScheme.current.ItemBackgroundColor,
    selectedTextColor: ColorScheme.current.HighlightForegroundColor,
    unselectedTextColor: ColorScheme.current.ForegroundColor,
    selectionIndicator: true,
  };

  protected override _GetDefaultStyle(): SelectableButtonStyle {
    return SelectableButton.DefaultStyle;
  }
  protected override _GetLabelInset(): number {
    return DeviceIsPhone() ? 12 : 44;
  }
}
