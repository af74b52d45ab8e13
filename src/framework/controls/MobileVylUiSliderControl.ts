/** The host's seek bar: a whole number from 0 up to a maximum. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { MobileVylUiControl } from "./MobileVylUiControl.ts";

/**
 * The argument types by host call, shared by `host` and `_OnDefined`, so both see the same
 * signatures.
 */
const calls = {
  SetEnabled: "boolean",
  SetCurrentValue: "int",
  SetMaximumValue: "int",
} as const;
const host = hostCalls(calls);

export class MobileVylUiSliderControl extends MobileVylUiControl {
  static override readonly ViewType: number = 15;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiSeekBarView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiSeekBarView$PortableUiSeekBarViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_sliderControlThemes";

  declare m_maxValue: number;
  declare m_currentValue: number;
  declare m_enabled: boolean;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiSliderControl, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // The layer's starting values, a thumb halfway at 50 of 100. Nothing is sent to the host from
    // here.
    this.m_maxValue = 100;
    this.m_currentValue = 50;
    this.m_enabled = true;
  }

  /** What is no number is ignored. */
  SetMaxValue(value: number): void {
    // A text such as "70" is dropped too: neither the stored maximum nor the host's changes.
    if (typeof value !== "number") return;
    this.m_maxValue = value;
    host.SetMaximumValue(this, value);
  }
  /** What is no number is ignored. */
  SetCurrentValue(value: number): void {
    if (typeof value !== "number") return;
    this.m_currentValue = value;
    host.SetCurrentValue(this, value);
  }
  GetCurrentValue(): number {
    return this.m_currentValue;
  }
  SetEnabled(enabled: boolean): void {
    // Made a real boolean, so `IsEnabled` answers true or false even if the caller passed
    // something else.
    this.m_enabled = Boolean(enabled);
    host.SetEnabled(this, enabled);
  }
  IsEnabled(): boolean {
    return this.m_enabled;
  }

  /** While the user moves the thumb. */
  OnValueChanged(_value: number): unknown {
    return undefined;
  }
  /** The user has let go of it. */
  OnDragCompleted(_value: number): unknown {
    return undefined;
  }
  /**
   * The host's report of a move. The value is stored before the hook runs, so `GetCurrentValue`
   * agrees with the argument there, and it is not sent back to the host that it came from.
   */
  _OnValueChanged(value: number): unknown {
    this.m_currentValue = value;
    return this.OnValueChanged(value);
  }
  /**
   * Stores the value again, so the final position is kept even if no move was reported before it.
   * The hook's result is returned to the caller.
   */
  _OnDragCompleted(value: number): unknown {
    this.m_currentValue = value;
    return this.OnDragCompleted(value);
  }
}
