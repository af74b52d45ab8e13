import { ButtonState, Corners, Cursor, FontWeight } from "../../framework/bridge/enums.ts";
import { isFilePathAbsolute } from "../../framework/bridge/paths.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiButton,
  type MobileVylUiFileView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { CreateResourceIconView } from "../../OstrelUi/icons.ts";
import { ColorScheme, Icons, LayoutScheme } from "../schemes.ts";

/** A large button for a page of choices: an icon, a title, and a line that describes it. */
export class PageButtonControl extends MobileVylUiButton {
  declare _icon?: MobileVylUiFileView | null;
  declare readonly _labelControl: MobileVylUiTextView;
  declare readonly _tooltipControl: MobileVylUiTextView;
  /** A tab that sticks out at the right while the button is active. */
  declare readonly _decoration?: MobileVylUiView;

  /** Without a label there is nothing on the button: a derived class has content of its own. */
  constructor(
    iconPath?: string | null,
    isMask?: boolean,
    label?: string | null,
    tooltip?: string | null,
    showChevron?: boolean,
    hasRoundRightEdge?: boolean,
  ) {
    super();
    if (!label) return;
    const { SmallMargin, MediumMargin, PageButtonIconSize, PageButtonHeight } = LayoutScheme.current;
    this.SetHeight(PageButtonHeight);
    this.SetIconPath(iconPath, isMask);
    if (showChevron) {
      const chevron = CreateResourceIconView(Icons.Right_16, ColorScheme.current.ForegroundColor, 16, 16);
      chevron.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), SmallMargin);
      chevron.SetDisablePointerEvents();
      this.AddView(chevron);
    }

    const title = createLine(label, 18, FontWeight.Bold);
    title.SetHeight(24);
    title.AlignLeftToLeft(this, 2 * SmallMargin + PageButtonIconSize);
    title.AlignTopToTop(this, SmallMargin);
    title.AlignRightToRight(this, 2 * MediumMargin);
    this.AddView(title);
    this._labelControl = title;

    const description = createLine(tooltip, 14, FontWeight.Normal);
    description.AlignLeftToLeft(title);
    description.AlignTopToBottom(title, 4);
    description.AlignRightToRight(this, 2 * MediumMargin);
    description.AlignBottomToBottom(this, SmallMargin);
    this.AddView(description);
    this._tooltipControl = description;

    if (!hasRoundRightEdge) return;
    const tab = new MobileVylUiView();
    tab.SetDimensions(2 * SmallMargin, PageButtonHeight);
    tab.SetCursor(Cursor.Pointer);
    tab.SetBackgroundColor(ColorScheme.current.PageButtonColor_Active);
    tab.SetCornerRadius(SmallMargin, Corners.Right);
    tab.AlignTopToTop(this);
    tab.AlignLeftToRight(this, -SmallMargin);
    tab.Hide();
    this.AddView(tab);
    this._decoration = tab;
  }

  /** A mask is a packaged image that takes the colour of the text; else the path is that of a file, or names a packaged picture. */
  SetIconPath(path?: string | null, isMask?: boolean): void {
    if (this._icon) this.RemoveView(this._icon);
    this._icon = null;
    if (!path) return;
    const { SmallMargin, PageButtonIconSize } = LayoutScheme.current;
    const icon = isMask
      ? CreateResourceIconView(path, ColorScheme.current.ForegroundColor)
      : new MobileVylUiImageView();
    if (!isMask) {
      const isFile = isFilePathAbsolute(path);
      icon.SetPath(isFile ? new MobileVylUiAbsolutePath(path) : new MobileVylUiResourcePath(path));
    }
    icon.SetDimensions(PageButtonIconSize, PageButtonIconSize);
    icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), SmallMargin);
    icon.SetDisablePointerEvents();
    this.AddView(icon);
    this._icon = icon;
  }

  /** An active one stays so under the pointer. */
  override _GetButtonStatesPriorityList(): readonly number[] {
    const { Disabled, Pressed, Active, MouseOver, Normal } = ButtonState;
    return [Disabled, Pressed, Active, MouseOver, Normal];
  }
  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const { PageButtonColor, PageButtonColor_MouseOver, PageButtonColor_Active } = ColorScheme.current;
    // The first style is applied before there is a tab.
    const tab = this._decoration;
    if (state === ButtonState.Normal || state === ButtonState.Disabled) {
      this.SetBackgroundColor(PageButtonColor);
      tab?.Hide();
      return;
    }
    const color = state === ButtonState.Active ? PageButtonColor_Active : PageButtonColor_MouseOver;
    this.SetBackgroundColor(color);
    tab?.SetBackgroundColor(color);
    if (state === ButtonState.Active) tab?.Show();
  }
}

function createLine(text: string | null | undefined, size: number, weight: FontWeight): MobileVylUiTextView {
  const line = new MobileVylUiTextView();
  line.Configure({ text: { text, size, weight, color: ColorScheme.current.ForegroundColor } });
  line.SetIsMultiline(false);
  line.SetCursor(Cursor.Pointer);
  line.SetDisablePointerEvents();
  return line;
}
