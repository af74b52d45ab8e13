/** A text with styled ranges: bold, coloured or highlighted. */
import { rgbaToArgb } from "../bridge/colors.ts";
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from "../bridge/enums.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { MobileVylUiTextView } from "./MobileVylUiTextView.ts";
import { textGravity } from "./textGravity.ts";
import { toText } from "./toText.ts";

/**
 * The alpha sits in the lowest byte, so this is opaque. `rgbaToArgb` moves it to the front, as
 * Android wants it: ff000000.
 */
const black = 0x000000ff;

/**
 * The Java parameter types of each call. `_OnDefined` declares them for the class and `host` makes
 * them callable by the same names, so a signature changes here alone.
 */
const calls = {
  SetTextSize: "float",
  SetRichText: "java.lang.String",
  SetFormattedText: "java.lang.String, java.lang.String",
  SetTextLineBreakMode: "int",
} as const;
const host = hostCalls(calls);

export class MobileVylUiFormattedTextView extends MobileVylUiView {
  static override readonly ViewType: number = 29;
  static override readonly PlatformViewClass: string = MobileVylUiTextView.PlatformViewClass;
  static override readonly PlatformViewProxyClass: string = MobileVylUiTextView.PlatformViewProxyClass;

  /**
   * `declare` emits no field, so nothing that was set while the super constructor ran is
   * overwritten with undefined.
   */
  declare m_textSize: number;
  declare m_textAlignment: HorizontalAlignment;
  declare m_textVerticalAlignment: VerticalAlignment;
  declare m_lineBreakMode: LineBreakMode;
  declare m_isMultiline: boolean;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiFormattedTextView, calls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // Text outside the coloured ranges would otherwise have the colour of the platform's theme.
    this._SetPlatformDefaultTextColor();
  }

  /**
   * Only fills the fields. Nothing is sent from here, so the platform view keeps its own size,
   * gravity and line breaks until a setter is called.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_textSize = 0;
    this.m_textAlignment = HorizontalAlignment.Left;
    this.m_textVerticalAlignment = VerticalAlignment.Top;
    this.m_lineBreakMode = LineBreakMode.TruncateTail;
    this.m_isMultiline = true;
  }

  SetText(text?: string | null): void {
    host.SetRichText(this, toText(text));
  }
  /**
   * The style is JSON: `{"indices": [{"startpos", "endpos", "transforms": [{"type": "bold" | "color" | "bgcolor",
   * "value"?: "#RRGGBB"}]}]}`. Ranges may overlap.
   */
  SetFormattedText(text: string | null | undefined, style: string): void {
    // Neither argument is kept in a field, so a later change of the style needs the text again.
    host.SetFormattedText(this, toText(text), toText(style));
  }
  SetTextSize(size: number): void {
    this.m_textSize = size;
    this._SetPlatformTextSize();
  }
  SetTextAlignment(alignment: HorizontalAlignment): void {
    this.m_textAlignment = alignment;
    this._SendGravity();
  }
  SetTextVerticalAlignment(alignment: VerticalAlignment): void {
    this.m_textVerticalAlignment = alignment;
    this._SendGravity();
  }
  /**
   * Android holds both directions in one gravity value, so each setter sends the pair. Sending the
   * horizontal part alone would lose the vertical one that was set before.
   */
  private _SendGravity(): void {
    const gravity = this._GetAndroidTextGravity();
    if (this.m_platformTarget)
      native.s_android_widget_TextView_setGravity.Call(this.m_platformTarget, gravity);
  }
  _GetAndroidTextGravity(): number {
    return textGravity(this.m_textAlignment, this.m_textVerticalAlignment);
  }
  SetTextLineBreakMode(mode: LineBreakMode): void {
    this.m_lineBreakMode = mode;
    // For a platform target of another type the mode is only remembered.
    if (this.m_platformTargetType === MobileVylUiFormattedTextView.ViewType) {
      host.SetTextLineBreakMode(this, mode);
    }
  }
  SetIsMultiline(isMultiline: boolean): void {
    this.m_isMultiline = isMultiline;
    // The platform asks the opposite question, hence the negation: multiline true is sent as
    // single line false.
    if (this.m_platformTarget)
      native.s_android_widget_TextView_setSingleLine.Call(this.m_platformTarget, !isMultiline);
  }
  _SetPlatformTextSize(): void {
    host.SetTextSize(this, this.m_textSize);
  }
  _SetPlatformDefaultTextColor(): void {
    if (this.m_platformTarget) {
      native.s_android_widget_TextView_setTextColor.Call(this.m_platformTarget, rgbaToArgb(black));
    }
  }
}
