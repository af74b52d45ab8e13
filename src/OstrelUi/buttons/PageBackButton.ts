/** A back arrow for toolbars, with the name of the page that it leads to beside it. */
import { HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { nameButton } from "../../framework/controls/localizedText.ts";
import { MobileVylUiButton, MobileVylUiTextView } from "../../framework/ui.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { TorviskUiLayoutScheme } from "../torvisk/TorviskUiLayoutScheme.ts";
import { applyToolButtonStyle, type ToolButton, type ToolButtonColors } from "./toolButtonStyle.ts";

const iconHeight = 34;

export class PageBackButton extends MobileVylUiButton implements ToolButton {
  /**
   * `declare` emits no field, so the values that `_SetDefaults` assigns during `super()` aren't
   * reset to undefined afterwards.
   */
  declare m_iconWidth: number;
  declare m_textView: MobileVylUiTextView | null;

  constructor(pageName: string | null | undefined, colors: ToolButtonColors) {
    super();
    const margin = LayoutScheme.current.SmallMargin;
    // Wide enough for the icon alone. With a page name, the layout callback of the label widens it
    // later.
    this.Configure({
      width: this.m_iconWidth + 2 * margin,
      height: TorviskUiLayoutScheme.toolbarSize,
      icon: {
        icon: "back_ios_20x34.png",
        color: colors.normal,
        width: this.m_iconWidth,
        height: iconHeight,
      },
    });
    if (pageName) this.m_textView = this._AddPageName(pageName, margin);
    else nameButton(this, "TOOLTIP_BackToPreviousScreen");
    applyToolButtonStyle(colors, this);
  }

  /**
   * Must set the icon's width here, because the constructor computes with it right after
   * `super()`.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_iconWidth = 20;
    this.m_textView = null;
  }

  private _AddPageName(name: string, margin: number): MobileVylUiTextView {
    const icon = this.GetIconView();
    const label = new MobileVylUiTextView();
    label.Configure({
      text: { text: name, size: TorviskUiLayoutScheme.titleFontSize, alignment: HorizontalAlignment.Left },
    });
    // Presses on the name are left to the button beneath it.
    label.SetDisablePointerEvents();
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    if (icon) {
      icon.SetLeftOffset(0);
      icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), margin);
      label.LeftEdgeMidpoint().Align(icon.RightEdgeMidpoint(), margin);
    }
    label.RequestLayoutChangedCallback();
    // The label's width is known only after layout, so the button follows it: margin, icon,
    // margin, label, margin. With a margin of 8 and a label of 100 that is 20 + 24 + 100 = 144.
    // The change is put off until the callback has returned.
    label.OnLayoutChanged = (_left, _top, width) => {
      this._CallLater(() => this.SetWidth(this.m_iconWidth + 3 * margin + width));
    };
    this.AddView(label);
    return label;
  }

  /** A name that is too long for it is shortened. */
  SetMostWidth(width: number): void {
    const label = this.m_textView;
    if (!label) return;
    // The reverse of the sum in `_AddPageName`: of a width of 200 with margins of 8, 156 remain
    // for the name. Never below 0, however narrow the toolbar gets.
    const room = Math.max(Math.floor(width - this.m_iconWidth - 3 * LayoutScheme.current.SmallMargin), 0);
    // Measures the full text, not the label, whose width may already be cut from an earlier call.
    if (label.MeasureText(label.GetText(), label.GetTextSize()) > room) {
      label.UnsetGetWidthFromPlatformTarget();
      if (label.m_width !== room) label.SetWidth(room);
    } else if (!label.IsGetWidthFromPlatformTargetSet()) {
      // There is room again: the fixed width has to go before the platform's measure takes over. A
      // label that still follows the platform is left alone.
      label.UnsetWidth();
      label.GetWidthFromPlatformTarget();
    }
  }

  SetApplyStyleStateColor(color: number): void {
    this.GetIconView()?.SetIconColor(color);
    this.m_textView?.SetTextColor(color);
  }
}
