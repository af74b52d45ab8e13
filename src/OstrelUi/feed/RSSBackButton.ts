import { PageBackButton } from "../buttons/PageBackButton.ts";
import { applyToolButtonStyle, type ToolButton, type ToolButtonColors } from "../buttons/toolButtonStyle.ts";

/** The feed's colours, packed as 0xRRGGBBAA. */
export interface FeedTheme {
  foregroundColor: number;
  activeForegroundColor: number;
  disabledForegroundColor: number;
  listItemBackgroundColor?: number;
  listItemForegroundColor?: number;
}

const colorsOf = (theme: FeedTheme): ToolButtonColors => ({
  background: 0,
  normal: theme.foregroundColor,
  active: theme.activeForegroundColor,
  disabled: theme.disabledForegroundColor,
});

/** Leads from an article back to the list. */
export class RSSBackButton extends PageBackButton {
  constructor(theme: FeedTheme, pageName?: string | null, tipText = "") {
    super(pageName, colorsOf(theme));
    this.SetTooltip(tipText);
  }
}

export function _RSSBackButtonSetApplyStyle(button: ToolButton, theme: FeedTheme): void {
  applyToolButtonStyle(colorsOf(theme), button);
}
