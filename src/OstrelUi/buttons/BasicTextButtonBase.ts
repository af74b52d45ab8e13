/** A push button with a text, to stand by itself in a view. Its owner gives it a width. */
import { type ButtonState, HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import type { ButtonHandler } from "../../framework/controls/MobileVylUiButton.ts";
import { MobileVylUiButton } from "../../framework/ui.ts";

export interface BasicTextButtonLook {
  readonly cornerRadius: number;
  readonly textColor: number;
  /** A state without one leaves the background as it is. */
  readonly backgrounds: Partial<Record<ButtonState, number>>;
}

const height = 44;
const textSize = 16;

export abstract class BasicTextButtonBase extends MobileVylUiButton {
  /** With a name space, label and tooltip are the names of texts in it, which come from the host. */
  constructor(
    onPressedFunction?: ButtonHandler | null,
    l10nNamespace?: string | null,
    label?: string | null,
    tooltip?: string | null,
  ) {
    super();
    this.Configure({
      height,
      corner: { radius: this._GetLook().cornerRadius },
      title: { title: l10nNamespace ? "" : (label ?? "") },
    });
    if (l10nNamespace) {
      if (label) this.SetLocalizedLabel(label, l10nNamespace);
      if (tooltip) this.SetLocalizedTooltip(tooltip, l10nNamespace);
    } else if (tooltip) this.SetTooltip(tooltip);
    this.GetLabelView()?.Configure({
      text: {
        size: textSize,
        color: this._GetLook().textColor,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    this.OnPressed(onPressedFunction ?? null);
    this.OnApplyStyle((state) => {
      const background = this._GetLook().backgrounds[state];
      if (background !== undefined) this.SetBackgroundColor(background);
    });
  }

  /** Read each time the button's state changes. */
  protected abstract _GetLook(): BasicTextButtonLook;
}
