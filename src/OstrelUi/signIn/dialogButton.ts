import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiButton } from "../../framework/ui.ts";

export interface DialogButtonLook {
  cornerRadius: number;
  background: number;
  color: number;
  /** Without one the button is as high as its label. */
  height?: number;
  textSize?: number;
}

/** A button as wide as its label, which has room for a finger around its text. */
export function createDialogButton(
  title: string,
  { cornerRadius, background, color, height, textSize = 16 }: DialogButtonLook,
  onPressed: () => unknown,
): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.Configure({ background, corner: { radius: cornerRadius }, title: { title } });
  button.GetLabelView()?.Configure({
    text: {
      size: textSize,
      color,
      alignment: HorizontalAlignment.Center,
      verticalAlignment: VerticalAlignment.Middle,
      padding: height ? [16, 0, 16, 0] : [16, 12, 16, 12],
    },
  });
  button.GetWidthFromPlatformTarget();
  if (height) button.SetHeight(height);
  else button.GetHeightFromPlatformTarget();
  button.OnPressed(onPressed);
  return button;
}
