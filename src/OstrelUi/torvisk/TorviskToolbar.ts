/*
 * Gives the shared toolbar the Torvisk sizes and colours, and keeps its title from being selected
 * as text. The title and the items have the same colour and text size.
 */
import { ToolbarBase, type ToolbarItem, type ToolbarLook } from "../toolbars/ToolbarBase.ts";
import { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
import { TorviskUiTheme } from "./TorviskUiTheme.ts";

export class TorviskToolbar extends ToolbarBase {
  constructor(
    title?: string | null,
    leftItems?: ToolbarItem[] | null,
    rightItems?: ToolbarItem[] | null,
    isTopToolbar?: boolean,
    extraHeight?: number,
  ) {
    super(title, leftItems, rightItems, isTopToolbar, extraHeight);
    // Must follow `super()`, as the title's label does not exist before it.
    this.titleLabel.DisableTextSelection();
  }

  protected override _GetLook(): ToolbarLook {
    const { toolbarSize, titleFontSize } = TorviskUiLayoutScheme;
    const { toolbarBackgroundColor, toolbarForegroundColor } = TorviskUiTheme;
    return {
      size: toolbarSize,
      background: toolbarBackgroundColor,
      titleColor: toolbarForegroundColor,
      titleSize: titleFontSize,
      itemColor: toolbarForegroundColor,
      itemTextSize: titleFontSize,
    };
  }
}
