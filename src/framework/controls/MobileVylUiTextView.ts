/** A label: one text with its colour, size, alignment and case. It can shrink its text to fit the view's width. */

import { type Color, getPackedColorInt, rgbaToArgb } from "../bridge/colors.ts";
import {
  FontStyle,
  FontWeight,
  HorizontalAlignment,
  LineBreakMode,
  TextTransform,
  VerticalAlignment,
} from "../bridge/enums.ts";
import type { MobileVylUiJavaClassFunctionWrapper } from "../bridge/MobileVylUiJavaClassFunctionWrapper.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { type NativeFunctions, native } from "../bridge/nativeFunctions.ts";
import { release } from "../bridge/release.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { createNativeObject, type NativeObject } from "../views/nativeObjects.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { isSet } from "../views/viewFlags.ts";
import { showLocalizedText } from "./localizedText.ts";
import { textGravity } from "./textGravity.ts";
import { toText } from "./toText.ts";

/** The size to measure by when none was set. */
const assumedTextSize = 64;
/** What the host's view needs beside its text. */
const measureAdjustment = 24;
const noAdjustedSize = -1;

export const textCalls = {
  SetTextSize: "float",
  SetAdjustedTextSize: "float",
  SetFontWeightAndStyle: "int, int",
  SetTextLineBreakMode: "int",
  MeasureText: ["java.lang.String, float", "float"],
  SetTextPadding: "double, double, double, double",
} as const;
const host = hostCalls(textCalls);

export class MobileVylUiTextView extends MobileVylUiView {
  static override readonly ViewType: number = 4;
  static readonly MultiTextViewType: number = 20;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiTextView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiTextView$PortableUiTextViewProxy";
  static readonly MultiTextViewPlatformViewClass = MobileVylUiTextView.PlatformViewClass;
  static readonly MultiTextViewPlatformViewProxyClass = MobileVylUiTextView.PlatformViewProxyClass;
  static readonly LegacyPlatformViewProxyClass = MobileVylUiTextView.PlatformViewProxyClass;
  static override readonly ThemeListName: ThemeListName = "s_textViewThemes";

  declare m_text: string;
  declare m_textColor: number;
  /** 0 until it is set: the host's own size holds. */
  declare m_textSize: number;
  declare m_scaleFont: boolean;
  /** Whether the host shows the text smaller than `m_textSize`. */
  declare m_isTextSizeAdjusted: boolean;
  /** Left, top, right, bottom. */
  declare m_textPadding: [number, number, number, number];
  declare m_textAlignment: HorizontalAlignment;
  declare m_textVerticalAlignment: VerticalAlignment;
  declare m_textWeight: FontWeight;
  declare m_textStyle: FontStyle;
  declare m_textTransform: TextTransform;
  declare m_isMultiline: boolean;
  declare m_isSelectionEnabled: boolean;
  declare m_lineBreakMode: LineBreakMode;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiTextView, textCalls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetIsMultiline(false);
    this.SetTextColor(0, 0, 0, 255);
    this.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_text = "";
    this.m_textColor = 0;
    this.m_textSize = 0;
    this.m_scaleFont = false;
    this.m_isTextSizeAdjusted = false;
    this.m_textPadding = [0, 0, 0, 0];
    this.m_textAlignment = HorizontalAlignment.Left;
    this.m_textVerticalAlignment = VerticalAlignment.Top;
    this.m_textWeight = FontWeight.Normal;
    this.m_textStyle = FontStyle.Normal;
    this.m_textTransform = TextTransform.None;
    this.m_isMultiline = false;
    this.m_isSelectionEnabled = false;
    this.m_lineBreakMode = LineBreakMode.TruncateTail;
  }

  static ComputePlatformViewClass(viewType: number): string {
    return viewType === MobileVylUiTextView.MultiTextViewType
      ? MobileVylUiTextView.MultiTextViewPlatformViewClass
      : MobileVylUiTextView.PlatformViewClass;
  }
  /** Only desktop hosts truncate in ways of their own. */
  static SetWpfCustomTruncation(_enable: boolean): void {}

  /** Calls a method of the host's text view; nothing when there is none any more. */
  protected _CallTextView<Name extends TextViewMethod>(name: Name, value: TextViewValue<Name>): void {
    const hostFunction: MobileVylUiJavaClassFunctionWrapper = native[`s_android_widget_TextView_${name}`];
    if (this.m_platformTarget) hostFunction.Call(this.m_platformTarget, value);
  }

  SetText(text?: string | null): void {
    this.m_text = toText(text);
    this.m_isSetFlags |= isSet.text;
    this._CallTextView("setText", this.m_text);
    this._PlatformScaleTextToFit();
  }
  GetText(): string {
    return this.m_text;
  }
  IsTextSet(): boolean {
    return (this.m_isSetFlags & isSet.text) !== 0;
  }
  /** Asks the host for the text of that name, then calls back. Nothing happens when the request fails. */
  SetLocalizedText(stringId: string, nameSpace: string, callback?: (() => void) | null): void {
    showLocalizedText(this, (text) => this.SetText(text), stringId, nameSpace, callback);
  }

  SetTextColor(...color: Color): void {
    this.m_textColor = getPackedColorInt(...color);
    this.m_isSetFlags |= isSet.textColor;
    this._CallTextView("setTextColor", rgbaToArgb(this.m_textColor));
  }
  GetTextColor(): number {
    return this.m_textColor;
  }
  IsTextColorSet(): boolean {
    return (this.m_isSetFlags & isSet.textColor) !== 0;
  }

  SetTextSize(size: number): void {
    this.m_textSize = size;
    this.m_isSetFlags |= isSet.textSize;
    host.SetTextSize(this, size);
  }
  GetTextSize(): number {
    return this.m_textSize;
  }
  IsTextSizeSet(): boolean {
    return (this.m_isSetFlags & isSet.textSize) !== 0;
  }

  SetTextAlignment(alignment: HorizontalAlignment): void {
    this.m_textAlignment = alignment;
    this._CallTextView("setGravity", this._GetAndroidTextGravity());
  }
  GetTextAlignment(): HorizontalAlignment {
    return this.m_textAlignment;
  }
  SetTextVerticalAlignment(alignment: VerticalAlignment): void {
    this.m_textVerticalAlignment = alignment;
    this._CallTextView("setGravity", this._GetAndroidTextGravity());
  }
  GetTextVerticalAlignment(): VerticalAlignment {
    return this.m_textVerticalAlignment;
  }
  _GetAndroidTextGravity(): number {
    return textGravity(this.m_textAlignment, this.m_textVerticalAlignment);
  }

  SetTextWeight(weight: FontWeight): void {
    this.m_textWeight = weight;
    host.SetFontWeightAndStyle(this, this.m_textWeight, this.m_textStyle);
  }
  GetTextWeight(): FontWeight {
    return this.m_textWeight;
  }
  SetTextStyle(style: FontStyle): void {
    this.m_textStyle = style;
    host.SetFontWeightAndStyle(this, this.m_textWeight, this.m_textStyle);
  }
  GetTextStyle(): FontStyle {
    return this.m_textStyle;
  }

  SetTextTransform(transform: TextTransform): void {
    this.m_textTransform = transform;
    const changesCase = transform >= TextTransform.Uppercase && transform <= TextTransform.Capitalize;
    const create = native.s_com_quorvel_android_vyl_ScriptUi_createTransformationMethod;
    const method: HostHandle | null = changesCase ? create.Call(transform) : null;
    this._CallTextView("setTransformationMethod", method);
    release(method);
  }
  GetTextTransform(): TextTransform {
    return this.m_textTransform;
  }

  SetIsMultiline(isMultiline: boolean): void {
    this.m_isMultiline = isMultiline;
    this._CallTextView("setSingleLine", !isMultiline);
    // The host's view forgets it with the change.
    if (this.m_textTransform !== TextTransform.None) this.SetTextTransform(this.m_textTransform);
  }
  IsMultiline(): boolean {
    return this.m_isMultiline;
  }

  SetTextPadding(left: number, top: number, right: number, bottom: number): void {
    this.m_textPadding = [left, top, right, bottom];
    this.m_isSetFlags |= isSet.textPadding;
    host.SetTextPadding(this, left, top, right, bottom);
  }
  GetTextPaddingLeft(): number {
    return this.m_textPadding[0];
  }
  GetTextPaddingTop(): number {
    return this.m_textPadding[1];
  }
  GetTextPaddingRight(): number {
    return this.m_textPadding[2];
  }
  GetTextPaddingBottom(): number {
    return this.m_textPadding[3];
  }
  IsTextPaddingSet(): boolean {
    return (this.m_isSetFlags & isSet.textPadding) !== 0;
  }

  /** Only plain labels break lines in ways of their own. */
  SetTextLineBreakMode(mode: LineBreakMode): void {
    this.m_lineBreakMode = mode;
    if (this.m_platformTargetType === MobileVylUiTextView.ViewType) {
      host.SetTextLineBreakMode(this, mode);
    }
  }

  EnableTextSelection(): void {
    this.m_isSelectionEnabled = true;
    this._CallTextView("setTextIsSelectable", true);
  }
  DisableTextSelection(): void {
    this.m_isSelectionEnabled = false;
    this._CallTextView("setTextIsSelectable", false);
  }
  IsTextSelectionEnabled(): boolean {
    return this.m_isSelectionEnabled;
  }

  // Scaling to fit.

  /** Shows the text smaller than its size when it is wider than the view. */
  SetAutoFontScaling(scale: boolean): void {
    this.m_scaleFont = scale;
    // The room is known with the first layout.
    if (scale) this.RequestLayoutChangedCallback();
    this._PlatformScaleTextToFit();
  }
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this._PlatformScaleTextToFit();
    super._OnLayoutChanged(left, top, width, height);
  }
  _PlatformScaleTextToFit(): void {
    if (this.m_scaleFont) this._ScaleTextToFit();
    else this._PlatformSetAdjustedTextSize(noAdjustedSize);
  }
  _ScaleTextToFit(): void {
    const room = this.GetWidth() - this._PlatformMeasureStringAdjustment();
    const text = this.GetText();
    const size = this.GetTextSize() || assumedTextSize;
    if (this.MeasureText(text, size) <= room) {
      // It may have been too long before.
      if (this.m_isTextSizeAdjusted) this._PlatformSetAdjustedTextSize(noAdjustedSize);
      return;
    }
    let trial = size / 2;
    let step = size / 4;
    let best = 0;
    for (let i = 0; i < 8; i++) {
      const fits = this.MeasureText(text, trial) < room;
      if (fits) best = Math.max(best, trial);
      trial += fits ? step : -step;
      if (step > 0.01) step = Math.max(step / 2, 0.01);
    }
    if (best > 0) this._PlatformSetAdjustedTextSize(best);
  }
  _PlatformSetAdjustedTextSize(size: number): void {
    this.m_isTextSizeAdjusted = size !== noAdjustedSize;
    host.SetAdjustedTextSize(this, size);
  }
  _PlatformMeasureStringAdjustment(): number {
    return measureAdjustment;
  }
  /** The width that the host would give the text. */
  MeasureText(text: string, size: number): number {
    return host.MeasureText(this, text, size) ?? 0;
  }

  // What the host reports of texts that can be edited.
  _OnFocus(): unknown {
    return false;
  }
  _OnBlur(): unknown {
    return false;
  }
  _OnChange(): unknown {
    return false;
  }
  _OnReturnKeyPress(): unknown {
    return false;
  }
  _OnSelectionChange(_selectedText: string): unknown {
    return false;
  }
  _onPlaceholderStateChanged(_active: boolean): void {}

  override CreateNativeView(): NativeObject {
    return createNativeObject("TextView");
  }
  GetNativeTextView(): HostHandle | null {
    return this.GetNativeView();
  }
}

type TextViewMethod =
  | "setText"
  | "setHint"
  | "setTextColor"
  | "setGravity"
  | "setSingleLine"
  | "setTransformationMethod"
  | "setTextIsSelectable";
type TextViewValue<Name extends TextViewMethod> = Parameters<
  NativeFunctions[`s_android_widget_TextView_${Name}`]["Call"]
>[1];
