/** The kit's toolbar. The app may set the size of the titles of all that are made afterwards. */
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { ToolbarBase, type ToolbarLook } from "./ToolbarBase.ts";

export class Toolbar extends ToolbarBase {
  static s_appParams = { titleFontSize: LayoutScheme.current.TitleFontSize };

  Initialize({ titleFontSize }: { titleFontSize: number }): void {
    Toolbar.s_appParams = { titleFontSize };
  }
  protected override _GetLook(): ToolbarLook {
    const { ToolbarSize, TitleFontSize } = LayoutScheme.current;
    const { ToolbarBackgroundColor, ToolbarForegroundColor } = ColorScheme.current;
    return {
      size: ToolbarSize,
      background: ToolbarBackgroundColor,
      titleColor: ToolbarForegroundColor,
      titleSize: Toolbar.s_appParams.titleFontSize,
      itemColor: ColorScheme.Dark.ToolbarForegroundColor,
      itemTextSize: TitleFontSize,
    };
  }
}
