/** The host's switch. Its state is the one that the host reports: `SetState` only asks for it. */
import { type Color, getPackedColorInt } from "../bridge/colors.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { isSet } from "../views/viewFlags.ts";
import { MobileVylUiControl } from "./MobileVylUiControl.ts";
import { textCalls } from "./MobileVylUiTextView.ts";

/**
 * The Java class name by which a text argument is declared to the host.
 */
const text = "java.lang.String";
const calls = {
  SetTextOff: text,
  SetTextOn: text,
  SetFontFamily: text,
  SetChecked: "boolean",
} as const;
/**
 * `SetTextSize` takes its signature from the text view's table. It is left out of `calls`, so
 * `_OnDefined` does not declare it for this class.
 */
const host = hostCalls({ ...calls, SetTextSize: textCalls.SetTextSize });

export class MobileVylUiSwitchControl extends MobileVylUiControl {
  static override readonly ViewType: number = 16;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiSwitchView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiSwitchView$PortableUiSwitchViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_switchControlThemes";

  /** 1 is on. */
  declare m_switchState: number;
  // Without a value until they are set.
  declare m_onStateBackgroundColor?: number;
  declare m_offStateBackgroundColor?: number;
  declare m_onStateTextColor?: number;
  declare m_offStateTextColor?: number;
  declare m_thumbClolor?: number;
  declare m_onStateText?: string;
  declare m_offStateText?: string;
  declare m_fontFamily?: string;
  declare m_fontSize?: number;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiSwitchControl, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // The colours, texts and font stay `undefined` here, which lets their getters tell "not set"
    // from a value such as 0 or an empty text.
    this.m_switchState = 0;
  }

  /**
   * `m_switchState` is left alone. After `SetState(true)` on a new switch, `GetState()` is still
   * false until `_OnChecked` has run.
   */
  SetState(on: boolean): void {
    host.SetChecked(this, on);
  }
  GetState(): boolean {
    return this.m_switchState === 1;
  }
  SetEnabled(enabled: boolean): void {
    // Goes straight to the platform's view. Without one the call has no effect, and the wish is
    // not remembered for later.
    if (this.m_platformTarget) native.s_android_view_View_setEnabled.Call(this.m_platformTarget, enabled);
  }

  OnChecked(): void {}
  OnUnchecked(): void {}
  /**
   * Run when the switch was turned on; on a desktop host the toggle inside calls it on its parent.
   * The state changes before the hook, so `GetState()` is already true within `OnChecked`.
   */
  _OnChecked(): void {
    this.m_switchState = 1;
    this.OnChecked();
  }
  _OnUnchecked(): void {
    // As above, the state comes first, so `OnUnchecked` reads false.
    this.m_switchState = 0;
    this.OnUnchecked();
  }

  // Colours are kept for the getters; this platform's switches have their own.

  SetOnStateBackgroundColor(...color: Color): void {
    this.m_onStateBackgroundColor = getPackedColorInt(...color);
    // Adds the bit without touching the others. The colours for on and off share it, so setting
    // either one marks the background as set.
    this.m_isSetFlags |= isSet.backgroundColor;
  }
  GetOnStateBackgroundColor(): number | undefined {
    return this.m_onStateBackgroundColor;
  }
  SetOffStateBackgroundColor(...color: Color): void {
    this.m_offStateBackgroundColor = getPackedColorInt(...color);
    this.m_isSetFlags |= isSet.backgroundColor;
  }
  GetOffStateBackgroundColor(): number | undefined {
    return this.m_offStateBackgroundColor;
  }
  SetOnStateTextColor(...color: Color): void {
    // The text and thumb colours set no flag, unlike the two backgrounds.
    this.m_onStateTextColor = getPackedColorInt(...color);
  }
  GetOnStateTextColor(): number | undefined {
    return this.m_onStateTextColor;
  }
  SetOffStateTextColor(...color: Color): void {
    this.m_offStateTextColor = getPackedColorInt(...color);
  }
  GetOffStateTextColor(): number | undefined {
    return this.m_offStateTextColor;
  }
  SetThumbColor(...color: Color): void {
    this.m_thumbClolor = getPackedColorInt(...color);
  }
  GetThumbColor(): number | undefined {
    return this.m_thumbClolor;
  }

  SetOnStateText(text: string): void {
    // Kept beside the host's copy, so the getter answers without asking the host. The other text,
    // the font family and its size work the same way.
    this.m_onStateText = text;
    host.SetTextOn(this, text);
  }
  GetOnStateText(): string | undefined {
    return this.m_onStateText;
  }
  SetOffStateText(text: string): void {
    this.m_offStateText = text;
    host.SetTextOff(this, text);
  }
  GetOffStateText(): string | undefined {
    return this.m_offStateText;
  }
  SetFontFamily(family: string): void {
    this.m_fontFamily = family;
    host.SetFontFamily(this, family);
  }
  GetFontFamily(): string | undefined {
    return this.m_fontFamily;
  }
  SetFontSize(size: number): void {
    this.m_fontSize = size;
    host.SetTextSize(this, size);
  }
  GetFontSize(): number | undefined {
    return this.m_fontSize;
  }
}
