/** A button of one icon, which may change. */
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../framework/ui.ts";

const size = 24;
const iconSize = 24;

/** Gets the button. True keeps the press from the views around it. */
export type IconButtonHandler = (button: IconButton) => unknown;

export class IconButton extends MobileVylUiButton {
  declare m_image: string;
  /** None: as it is drawn. */
  declare m_iconColor: number | null;

  constructor(image: string, onPress?: IconButtonHandler | null, iconColor?: number | null) {
    super();
    this.m_iconColor = iconColor ?? null;
    this.SetDimensions(size, size);
    this.ChangeIcon(image);
    this.RegisterPlatformTargetPressGestureListener();
    if (onPress) this.OnPressGesture = onPress as IconButton["OnPressGesture"];
  }

  /** The name of a packaged image. */
  ChangeIcon(image: string): void {
    if (image === this.m_image) return;
    this.m_image = image;
    this.SetIcon(new MobileVylUiResourcePath(image), this.m_iconColor, iconSize, iconSize);
  }

  /** For owners to replace, as an `IconButtonHandler`. */
  override OnPressGesture(_button?: IconButton): unknown {
    return false;
  }
  override _OnTapGesture(isTouch = false): void {
    if (!this.IsEnabled() || this.OnPressGesture(this) === true) return;
    this.m_parent?._OnChildPressGesture(this, isTouch);
  }
}

/** Under the name by which scripts know the maker of such buttons. */
export const AppCommon = {
  ButtonHelper: {
    CreateIconButton: (...values: ConstructorParameters<typeof IconButton>) => new IconButton(...values),
  },
};
