/*
 * Fills in what the paged view's base class leaves open: colours and sizes from the current
 * schemes and the device, the kind of selector, and how the keyboard is closed. The base
 * constructor fetches the look and then asks for a selector per page record. A press on a selector
 * goes back to the base class, which calls the keyboard hook here before it changes the page.
 */
import { SelectableButton } from "../buttons/SelectableButton.ts";
import type { SelectableButtonBase, SelectableButtonStyle } from "../buttons/SelectableButtonBase.ts";
import { DeviceIsPhone, DismissKeyboard } from "../device.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { type MultiPageLook, MultiPageViewBase, type PageRecord } from "./MultiPageViewBase.ts";

export class MultiPageView extends MultiPageViewBase {
  static GetLeftSelectorWidth(): number {
    return DeviceIsPhone() ? 180 : 270;
  }

  /** A left-out style puts the selectors at the top; one that is given as missing is none. */
  constructor(pagesList: readonly PageRecord[], ...style: [style?: number | null]) {
    // The rest parameter keeps a left-out style apart from an explicit `undefined`: `new
    // MultiPageView(pages)` gets the strip, while `new MultiPageView(pages, undefined)` hands
    // `undefined` on and stays empty. A default value would treat both alike.
    super(pagesList, style.length > 0 ? style[0] : MultiPageViewBase.Style.TopSelectors);
  }

  /**
   * Runs inside the base constructor, so it must not rely on fields that this class would set
   * after `super()`. The values are read once, when the view is built.
   */
  protected override _GetLook(): MultiPageLook {
    const colors = ColorScheme.current;
    const { ToolbarSize, DefaultFontSize } = LayoutScheme.current;
    return {
      stripHeight: 48,
      columnWidth: MultiPageView.GetLeftSelectorWidth(),
      columnColor: colors.InactiveContentBackgroundColor,
      selectorHeight: ToolbarSize,
      titleSize: DeviceIsPhone() ? LayoutScheme.TextSize.HeaderSmall : DefaultFontSize,
      highlightColor: colors.HighlightBackgroundColor,
      highlightTextColor: colors.HighlightForegroundColor,
      contentColor: colors.ContentBackgroundColor,
      contentTextColor: colors.ContentForegroundColor,
    };
  }
  protected override _CreateSelector(style: SelectableButtonStyle): SelectableButtonBase {
    const selector = new SelectableButton(style);
    selector.RegisterPlatformTargetPressGestureListener();
    selector.OnPressGesture = () => this.OnPageSelectorSelected(selector);
    return selector;
  }
  protected override _CloseKeyboard(): void {
    // With a single page there is nowhere else to go, so a press on its selector leaves the
    // keyboard open.
    if (this.m_pagesList.length > 1) DismissKeyboard();
  }
}
