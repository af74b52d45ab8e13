/*
 * Gives the shared selectable button its Torvisk colours and the inset of its label. The default
 * style is one object for all buttons, filled from the theme when the class is loaded.
 */
import { SelectableButtonBase, type SelectableButtonStyle } from "../buttons/SelectableButtonBase.ts";
import { TorviskUiTheme } from "./TorviskUiTheme.ts";

export class TorviskSelectableButton extends SelectableButtonBase {
  static readonly DefaultStyle: SelectableButtonStyle = {
    selectedIndicatorColor: TorviskUiTheme.highlightBackgroundColor,
    unselectedIndicatorColor: 0x00000000,
    selectedBackgroundColor: TorviskUiTheme.highlightBackgroundColor,
    unselectedBackgroundColor: TorviskUiTheme.itemBackgroundColor,
    selectedTextColor: TorviskUiTheme.highlightForegroundColor,
    unselectedTextColor: TorviskUiTheme.foregroundColor,
    selectionIndicator: true,
  };

  /**
   * Hands out the shared object itself, so changing it would change the default for other buttons
   * too.
   */
  protected override _GetDefaultStyle(): SelectableButtonStyle {
    return TorviskSelectableButton.DefaultStyle;
  }
  protected override _GetLabelInset(): number {
    return 44;
  }
}
