/**
 * A bar of choices side by side, one of them active. Its owner sets titles or icons, and replaces `OnChoicePicked`, which also
 * hears of choices that code makes. Colours are set before titles and icons: buttons keep the border that they were made with.
 */
import {
  ButtonState,
  Corners,
  HorizontalAlignment,
  VerticalAlignment,
} from "../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiContainerView, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { ColorScheme, type ColorTable, type DarkColorTable } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import type { ViewConfiguration } from "../views/configure.ts";

/** Each of the picker's colours, with its role in a colour scheme. */
const roles = {
  activeBackgroundColor: "PickerActiveBackground",
  activeForegroundColor: "PickerActiveForeground",
  inactiveBackgroundColor: "PickerInactiveBackground",
  inactiveForegroundColor: "PickerInactiveForeground",
  activeMouseOverBackgroundColor: "PickerActiveMouseOverBackground",
  activeMouseOverForegroundColor: "PickerActiveMouseOverForeground",
  inactiveMouseOverBackgroundColor: "PickerInactiveMouseOverBackground",
  inactiveMouseOverForegroundColor: "PickerInactiveMouseOverForeground",
  pressedColor: "PickerPressed",
} as const satisfies Record<string, keyof DarkColorTable>;

type ColorName = keyof typeof roles;
/**
 * The one list that defaults, configuration and theme go through, so a colour added to `roles` is
 * handled in all three.
 */
const colorNames = Object.keys(roles) as ColorName[];

export interface PickerConfiguration extends ViewConfiguration {
  /** Without a border colour, the active background is taken. */
  picker?: { [Name in ColorName | "borderColor"]?: number };
}

const titleSize = 14;

/**
 * Titles and icons go through `SetNumChoices`, which has `UpdateLayout` make the buttons if the
 * number changed; `LayoutChanged` then gives them places and marks the active one. A button's
 * position among the views is its choice's index, so nothing but buttons may be added.
 */
export class MobileVylUiHorizontalPicker extends MobileVylUiContainerView {
  /**
   * The fields are only declared, since `_SetDefaults` fills them while `super()` runs. Real class
   * fields would be set up after that and could wipe the values.
   */
  declare cornerRadius: number;
  declare activeBackgroundColor: number;
  declare activeForegroundColor: number;
  declare inactiveBackgroundColor: number;
  declare inactiveForegroundColor: number;
  declare activeMouseOverBackgroundColor: number;
  declare activeMouseOverForegroundColor: number;
  declare inactiveMouseOverBackgroundColor: number;
  declare inactiveMouseOverForegroundColor: number;
  declare pressedColor: number;
  declare borderColor: number;
  /** Neighbours overlap by it, so that there is one line between them. */
  declare borderWidth: number;
  declare iconSize: number;
  /**
   * Undefined until the first `SetNumChoices`, and counted as 0 in layouts.
   */
  declare numChoices?: number;
  /** -1 for none. */
  declare selectedChoice: number;
  // Those of the last layout.
  declare oldWidth: number;
  declare oldHeight: number;
  declare oldNumChoices: number;
  declare m_ignoreFirstChoiceAsActiveChoice: boolean;

  constructor() {
    super();
    this.Configure({ background: 0, corner: { radius: this.cornerRadius } });
    this.ConfigureFromTheme(ColorScheme.current);
    this.RequestLayoutChangedCallback();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.cornerRadius = 3;
    // Every colour gets a value here, because the current scheme, which the constructor applies
    // next, may lack some.
    for (const name of colorNames) this[name] = ColorScheme.Dark[roles[name]];
    // Must follow the loop that sets the active background. While the two are equal,
    // `ApplyButtonStyle` draws the active button without a line.
    this.borderColor = this.activeBackgroundColor;
    this.borderWidth = 1;
    this.iconSize = 24;
    this.selectedChoice = 0;
    // No real size is -1, so the first layout is never taken for a repeated one.
    this.oldWidth = -1;
    this.oldHeight = -1;
    this.oldNumChoices = -1;
    this.m_ignoreFirstChoiceAsActiveChoice = false;
  }

  override GetViews(): MobileVylUiButton[] {
    return this.m_views as MobileVylUiButton[];
  }

  override Configure(args: PickerConfiguration): void {
    super.Configure(args);
    const colors = args.picker;
    if (!colors) return;
    // A colour of 0 counts as given; only a missing one keeps its old value.
    for (const name of colorNames) this[name] = colors[name] ?? this[name];
    // A new active background takes the border along, even one that was set explicitly before. A
    // call that gives neither, such as one with just `pressedColor`, leaves the border alone.
    this.borderColor = colors.borderColor ?? colors.activeBackgroundColor ?? this.borderColor;
  }
  /** Takes the scheme's colours for pickers. Those that it lacks stay. */
  ConfigureFromTheme(theme: Partial<ColorTable>): void {
    // A role that the theme lacks becomes an undefined entry, which `Configure` passes over.
    const picker = Object.fromEntries(colorNames.map((name) => [name, theme[roles[name]]]));
    this.Configure({ picker });
  }

  // Choices.

  /** Another number than before makes all buttons anew, without titles, icons and tooltips. */
  SetNumChoices(count: number): void {
    // The same number keeps the buttons, so titles can be replaced without losing tooltips or the
    // active choice.
    if (count === this.numChoices) return;
    this.numChoices = count;
    this.UpdateLayout();
  }
  SetTitles(...titles: string[]): void {
    // Comes first, as `SetTitleAt` needs a button to exist at each index.
    this.SetNumChoices(titles.length);
    for (const [index, title] of titles.entries()) this.SetTitleAt(index, title);
  }
  SetTitleAt(index: number, title: string): void {
    const button = this.GetViews()[index];
    // Asked before `SetLabel`, which creates the label. Size and alignment are set just once, so a
    // later title keeps a size that `FixClipping` has reduced.
    const isNew = !button.GetLabelView();
    button.SetLabel(title);
    if (isNew) {
      const label = button.GetLabelView();
      label?.SetTextSize(titleSize);
      label?.SetTextAlignment(HorizontalAlignment.Center);
      label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    }
    button.UpdateStyle();
  }
  GetTitleAt(index: number): string {
    return this.GetViews()[index].GetLabelView()?.GetText() ?? "";
  }
  /** Names of packaged images. */
  SetIcons(...iconPaths: string[]): void {
    this.SetNumChoices(iconPaths.length);
    for (const [index, iconPath] of iconPaths.entries()) this.SetIconAt(index, iconPath);
  }
  SetIconAt(index: number, iconPath: string): void {
    const button = this.GetViews()[index];
    const color = button.IsActive() ? this.activeForegroundColor : this.inactiveForegroundColor;
    button.SetIcon(new MobileVylUiResourcePath(iconPath), color, this.iconSize, this.iconSize);
    button.UpdateStyle();
  }
  SetTooltips(...tooltips: string[]): void {
    // Unlike titles and icons, tooltips don't set the number of choices. They come after those,
    // and there may be no more of them than buttons, or the call throws.
    for (const [index, tooltip] of tooltips.entries()) this.SetTooltipAt(index, tooltip);
  }
  SetTooltipAt(index: number, tooltip: string): void {
    this.GetViews()[index].SetTooltip(tooltip);
  }

  /** For owners to replace. It hears of every choice, also of the one that is active already. */
  OnChoicePicked(_index: number): void {}
  OnSelect(index: number): void {
    this.SelectChoice(index);
  }
  /** -1 leaves none active. */
  SelectChoice(index: number): void {
    const buttons = this.GetViews();
    // Uses the old index, so it must run before the new one is stored. An index without a button,
    // such as -1, is passed over. Choosing the active one again switches it off and on.
    buttons[this.selectedChoice]?.SetActive(false);
    this.selectedChoice = index;
    buttons[index]?.SetActive(true);
    // Last, so that an owner who asks for `GetLastSelectedIndex` here gets the new choice.
    this.OnChoicePicked(index);
  }
  GetLastSelectedIndex(): number {
    return this.selectedChoice;
  }
  /** From the next layout on, none is active but by a press or by code. */
  IgnoreFirstChoiceAsActiveChoice(): void {
    this.m_ignoreFirstChoiceAsActiveChoice = true;
  }

  // Buttons and their places.

  UpdateLayout(): void {
    // `selectedChoice` outlives the old buttons: the layout below marks the new button at that
    // index, without a call of `OnChoicePicked`.
    this.RemoveAllViews();
    const count = this.numChoices ?? 0;
    for (let index = 0; index < count; index++) {
      this.AddView(this.CreateButton(index, index === 0, index === count - 1));
    }
    // The new buttons have no places yet, whatever the size.
    this.oldNumChoices = -1;
    this.LayoutChanged(undefined, undefined, this.GetWidth(), this.GetHeight());
  }
  CreateButton(index: number, isFirst: boolean, isLast: boolean): MobileVylUiButton {
    const button = new MobileVylUiButton();
    // Only the outer ends of the bar are rounded. A single button is first and last, and gets both
    // sides; one in the middle gets none.
    const corners = (isFirst ? Corners.Left : Corners.None) | (isLast ? Corners.Right : Corners.None);
    if (corners) button.SetCornerRadius(this.cornerRadius, corners);
    button.SetBorderWidth(this.borderWidth);
    button.SetBorderColor(this.borderColor);
    button.OnApplyStyle((state) => this.ApplyButtonStyle(button, state));
    button.OnPressed(() => this.OnSelect(index));
    return button;
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    this.LayoutChanged(left, top, width, height);
  }
  LayoutChanged(_left: number | undefined, _top: number | undefined, width: number, height: number): void {
    // Fixing the clipping sets the picker's own width, so the new width replaces the one that was
    // passed in. Without the check by a derived class, no title is measured.
    const fittingWidth = this.ShouldCheckForClipping() && this.IsClipping() ? this.FixClipping() : width;
    const count = this.numChoices ?? 0;
    if (fittingWidth === this.oldWidth && height === this.oldHeight && count === this.oldNumChoices) return;
    this.oldWidth = fittingWidth;
    this.oldHeight = height;
    this.oldNumChoices = count;
    const { borderWidth } = this;
    // The overlap is taken off before dividing and given back to each button. For 200 and two
    // choices: floor(199 / 2) + 1 = 100, the second starting at 99. With no choices the result is
    // meaningless, but no button uses it.
    const buttonWidth = Math.floor((fittingWidth - borderWidth) / count) + borderWidth;
    const buttons = this.GetViews();
    buttons.forEach((button, index) => {
      button.AlignTopToTop(this);
      button.AlignBottomToBottom(this);
      if (index === 0) button.AlignLeftToLeft(this);
      else button.AlignLeftToRight(buttons[index - 1], -borderWidth);
      if (index === count - 1) button.AlignRightToRight(this);
      // Before the first layout the picker may have no width.
      const needsWidth = this.KeepSymmetric() || !button.IsWidthFixed();
      // A picker that isn't symmetric keeps the widths its buttons already have, such as those
      // from `FixClipping`.
      if (needsWidth && fittingWidth > 0) button.SetWidth(buttonWidth);
      button.SetActive(!this.m_ignoreFirstChoiceAsActiveChoice && index === this.selectedChoice);
    });
  }

  // Derived classes may have titles decide on the width.

  KeepSymmetric(): boolean {
    return true;
  }
  ShouldCheckForClipping(): boolean {
    return false;
  }
  IsButtonClipping(button: MobileVylUiButton): boolean {
    const label = button.GetLabelView();
    // A button without a label, such as one with an icon, never clips. A text exactly as wide as
    // its button still fits.
    return label !== null && label.MeasureText(label.GetText(), label.GetTextSize()) > button.GetWidth();
  }
  IsClipping(): boolean {
    return this.GetViews().some((button) => this.IsButtonClipping(button));
  }
  /** Widens the bar and shrinks its titles until they fit, and gives its new width. */
  FixClipping(): number {
    // Each round widens first and reduces the text by 2 only if that wasn't enough, so titles go
    // from 14 to 12 to 10. Callers check `IsClipping` beforehand: if nothing clips, the result is
    // 0 and not the present width.
    const { MediumMargin, LargeMargin } = LayoutScheme.current;
    const buttons = this.GetViews();
    let total = 0;
    while (this.IsClipping()) {
      total = 0;
      for (const button of buttons) {
        const width = button.GetWidth();
        if (this.KeepSymmetric()) {
          // All grow, also those whose title fits, so that they stay equally wide.
          button.SetWidth(width + LargeMargin);
        } else if (this.IsButtonClipping(button)) {
          button.SetWidth(width + MediumMargin);
        } else {
          // Never narrower than an icon, which doesn't clip.
          button.SetWidth(Math.max(width - MediumMargin, Math.min(width, this.iconSize)));
          // The narrower width is taken back if it makes this button's own title clip.
          if (this.IsButtonClipping(button)) button.SetWidth(width);
        }
        total += button.GetWidth();
      }
      this.SetWidth(total);
      if (!this.IsClipping()) break;
      for (const button of buttons) {
        const label = button.GetLabelView();
        label?.SetTextSize(label.GetTextSize() - 2);
      }
    }
    return total;
  }

  ApplyButtonStyle(button: MobileVylUiButton, state: ButtonState): void {
    // Border and foreground stay as the look before the press left them.
    if (state === ButtonState.Pressed) {
      button.SetBackgroundColor(this.pressedColor);
    } else {
      const look = lookOf(state, button.IsActive());
      const background = this[`${look}BackgroundColor`];
      const foreground = this[`${look}ForegroundColor`];
      button.SetBackgroundColor(background);
      // The line is dropped where it would have the background's colour, and comes back with the
      // inactive look. A mouse-over look in another colour leaves the border as it is.
      if (look === "inactive") button.SetBorderWidth(this.borderWidth);
      else if (background === this.borderColor) button.SetBorderWidth(0);
      const label = button.GetLabelView();
      if (label) label.SetTextColor(foreground);
      else button.GetIconView()?.SetIconColor(foreground);
    }
    if (this.IsWpfPlatform()) button.RequestSystemViewLayout();
  }
}

/**
 * The active flag counts only under the mouse; otherwise the state decides, and any but `Active`
 * looks inactive. The results are parts of field names, and their literal types let the compiler
 * check `${look}BackgroundColor`.
 */
function lookOf(state: ButtonState, isActive: boolean) {
  if (state === ButtonState.MouseOver) return isActive ? "activeMouseOver" : "inactiveMouseOver";
  return state === ButtonState.Active ? "active" : "inactive";
}
