/** What the square buttons of the virtual mouse's panels have in common. */
import { ButtonState, Cursor, HorizontalAlignment, VerticalAlignment } from "../../bridge/enums.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import type { MobileVylUiPath } from "../../controls/MobileVylUiPath.ts";
import { Colors } from "./colors.ts";

/** By state. In the states that are left out the background stays as it was. */
export type Backgrounds = Partial<Record<ButtonState, number>>;

const disabledOpacity = 0.4;

export abstract class VirtualMouseButtonBase extends MobileVylUiButton {
  constructor() {
    super();
    this.SetDimensions(42, 42);
    this.SetCornerRadius(4);
    this.SetCursor(Cursor.None);
  }

  abstract _GetBackgrounds(): Backgrounds;

  override _OnApplyStyle(state: ButtonState): void {
    this.SetOpacity(state === ButtonState.Disabled ? disabledOpacity : 1);
    const background = this._GetBackgrounds()[state];
    if (background !== undefined) this.SetBackgroundColor(background);
  }

  /** White and 24 wide, unless told otherwise. */
  override SetIcon(
    path: MobileVylUiPath,
    color?: number | null,
    width?: number | null,
    height?: number | null,
  ): void {
    super.SetIcon(path, color ?? Colors.VirtualMouseForeground, width ?? 24, height);
  }
}

/** The dark one, which can be active. */
export class RegularBVirtualMouseButton extends VirtualMouseButtonBase {
  constructor() {
    super();
    this.SetBorderWidth(1);
    this.SetBorderColor(Colors.VirtualMouseBorder);
  }
  override _GetBackgrounds(): Backgrounds {
    return {
      [ButtonState.Disabled]: Colors.RegularBVirtualMouseButton,
      [ButtonState.Normal]: Colors.RegularBVirtualMouseButton,
      [ButtonState.Pressed]: Colors.RegularBVirtualMouseButton_Pressed,
      [ButtonState.Active]: Colors.RegularBVirtualMouseButton_Active,
    };
  }
}

/** The blue one, for keys and choices. */
export class RegularVirtualMouseButton extends VirtualMouseButtonBase {
  override _GetBackgrounds(): Backgrounds {
    return {
      [ButtonState.Disabled]: Colors.RegularVirtualMouseButton,
      [ButtonState.Normal]: Colors.RegularVirtualMouseButton,
      [ButtonState.Pressed]: Colors.RegularVirtualMouseButton_Pressed,
    };
  }
  override SetLabel(text?: string | null): void {
    super.SetLabel(text);
    const label = this.GetLabelView();
    label?.SetTextSize(14);
    label?.SetTextColor(Colors.VirtualMouseForeground);
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }
}
