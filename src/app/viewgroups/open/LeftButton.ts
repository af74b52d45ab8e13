/** A row of the Open page's left pane: an icon and a name, which take the accent colour under the finger. */
import { ButtonState, FontWeight, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import type { ButtonHandler } from "../../../framework/controls/MobileVylUiButton.ts";
import { MobileVylUiButton, type MobileVylUiIconView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { CreateResourceIconView } from "../../../OstrelUi/icons.ts";
import { TorviskUiTheme } from "../../../OstrelUi/torvisk/TorviskUiTheme.ts";

/** Of all icons on the page. */
export const iconColor = 0x292f34ff;

/**
 * Also the width and height of the icon. It fills a square of 48 at the left edge, so with the gap
 * of 8 the title starts at 56.
 */
const height = 48;
const gap = 8;

export class LeftButton extends MobileVylUiButton {
  declare m_icon: MobileVylUiIconView;
  declare m_title: MobileVylUiTextView;

  constructor(iconName: string, title: string, tooltip?: string | null, onPressed?: ButtonHandler | null) {
    super();
    this.SetHeight(height);
    const icon = CreateResourceIconView(iconName, iconColor, height, height);
    icon.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(icon);
    this.m_icon = icon;
    const text = new MobileVylUiTextView();
    text.Configure({
      text: {
        text: title,
        size: 16,
        color: 0x000000ff,
        weight: FontWeight.Bold,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    // The title covers the rest of the row; without this it could take presses meant for the
    // button.
    text.SetDisablePointerEvents();
    text.AlignLeftToRight(icon, gap);
    text.AlignRightToRight(this);
    text.AlignTopToTop(this);
    text.AlignBottomToBottom(this);
    this.AddView(text);
    this.m_title = text;
    if (tooltip) this.SetTooltip(tooltip);
    if (onPressed) this.OnPressed(onPressed);
    // Normal gives the icon colour, and states other than Disabled give the accent colour.
    // Disabled returns early, so the row keeps whichever colours it had last. The title's initial
    // black gives way to the icon colour once the normal style is applied.
    this.OnApplyStyle((state) => {
      if (state === ButtonState.Disabled) return;
      this._SetHighlightColor(
        state === ButtonState.Normal ? iconColor : TorviskUiTheme.activeForegroundColor,
      );
    });
  }

  _SetHighlightColor(color: number): void {
    this.m_title.SetTextColor(color);
    this.m_icon.SetIconColor(color);
  }
  /**
   * Sets the tooltip along with the title, so a tooltip given to the constructor is replaced by
   * the label.
   */
  override SetLabel(label?: string | null): void {
    this.m_title.SetText(label);
    this.SetTooltip(label);
  }
}
