/*
 * Switches a password field between hidden and readable text. The field alone holds the state:
 * `Toggle` turns it round, and `_ShowIcon` reads it back to choose icon and tooltip, so the button
 * has no flag that could disagree.
 */
import { ButtonState } from "../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiResourcePath, type MobileVylUiTextField } from "../../framework/ui.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { l10n } from "./l10n.ts";

const iconSize = 24;

/** Lies over the right end of a password field. The owner calls `Toggle` when it is pressed. */
export class ShowPasswordButton extends MobileVylUiButton {
  declare readonly m_field: MobileVylUiTextField;

  constructor(field: MobileVylUiTextField) {
    super();
    this.m_field = field;
    this.Configure({ width: 48, height: 48 });
    this.RightEdgeMidpoint().Align(field.RightEdgeMidpoint(), -2);
    this._ShowIcon();
    if (!this.IsWpfPlatform()) return;
    const { SignOnInputForeground, ActiveForegroundColor } = ColorScheme.current;
    // On WPF only, the icon changes colour whenever the button is in another state than normal.
    // Both colours are read once, when the button is made.
    this.OnApplyStyle((state) => {
      const isNormal = state === ButtonState.Normal;
      this.GetIconView()?.SetIconColor(isNormal ? SignOnInputForeground : ActiveForegroundColor);
    });
  }

  /** Shows what is typed in the field, or hides it again. */
  Toggle(): void {
    this.m_field.SetSecureTextEntry(!this.m_field.IsSecureTextEntrySet());
    this._ShowIcon();
  }
  /**
   * The icon tells what a press will do, not what is the case: hidden text gets "show.png".
   */
  private _ShowIcon(): void {
    const [name, tooltip] = this.m_field.IsSecureTextEntrySet()
      ? ["show.png", l10n.TOOLTIP_ShowPassword]
      : ["hide.png", l10n.TOOLTIP_HidePassword];
    const { SignOnInputForeground } = ColorScheme.current;
    this.SetIcon(new MobileVylUiResourcePath(name), SignOnInputForeground, iconSize, iconSize);
    this.SetTooltip(tooltip);
  }
}
