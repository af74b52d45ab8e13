/** The host's date picker. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { MobileVylUiControl } from "./MobileVylUiControl.ts";

/** Day, month from 0 and year, in local time, as the host takes them. */
const parts = (date: Date) => [date.getDate(), date.getMonth(), date.getFullYear()] as const;

/**
 * The host reports a cleared date with this value in year, month and day alike; `readDate` turns
 * that into null.
 */
const none = -1;

/**
 * Three ints match the three values that `parts` spreads into each call: day, month, year.
 */
const date = "int, int, int";
const calls = {
  SetCurrentDate: date,
  SetMinDate: date,
  SetMaxDate: date,
} as const;
/**
 * Built from the same `calls` that `_OnDefined` declares, so names and signatures can't drift
 * apart.
 */
const host = hostCalls(calls);

export class MobileVylUiDatePickerControl extends MobileVylUiControl {
  static override readonly ViewType: number = 13;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiDatePickerView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiDatePickerView$PortableUiDatePickerViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_datePickerControlThemes";

  /** The date that shows; null when the user has cleared it, or none was set. */
  declare m_date: Date | null;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiDatePickerControl, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // `m_date` is only declared, so its null is set here. A field initialiser would run after the
    // base constructors and wipe a value set during them.
    this.m_date = null;
  }

  SetMinDate(date: Date): void {
    host.SetMinDate(this, ...parts(date));
  }
  SetMaxDate(date: Date): void {
    host.SetMaxDate(this, ...parts(date));
  }
  SetCurrentDate(date: Date): void {
    // The caller's object itself is kept, with its time of day; the host gets only the three
    // parts. `OnDateSelected` isn't called.
    this.m_date = date;
    host.SetCurrentDate(this, ...parts(date));
  }
  SetEnabled(enabled: boolean): void {
    // Without a platform target the call is dropped, and the wanted state isn't kept for later.
    if (this.m_platformTarget) native.s_android_view_View_setEnabled.Call(this.m_platformTarget, enabled);
  }
  SetFocus(): void {}

  OnDateSelected(_date: Date | null): void {}
  OnFocus(): unknown {
    return false;
  }
  OnBlur(): unknown {
    return false;
  }
  OnReturnKeyPress(): unknown {
    return false;
  }

  /** The host's JSON of the date that the user chose. A text that is none changes nothing. */
  _OnDateSelected(text: string): void {
    const chosen = readDate(text);
    // Null means that the user cleared the date and has to pass, so a plain falsy check would be
    // wrong here.
    if (chosen === undefined) return;
    this.m_date = chosen;
    this.OnDateSelected(chosen);
  }
  _OnGotFocus(): unknown {
    return this.OnFocus();
  }
  _OnLostFocus(): unknown {
    return this.__destroyed ? false : this.OnBlur();
  }
  _OnReturnKeyPress(): unknown {
    return this.OnReturnKeyPress();
  }
}

function readDate(text: string): Date | null | undefined {
  let value: { year?: unknown; month?: unknown; day?: unknown } | null;
  try {
    value = JSON.parse(text);
  } catch {
    return undefined;
  }
  // The text "null" is valid JSON, and destructuring null would throw.
  const { year, month, day } = value ?? {};
  if (typeof year !== "number" || typeof month !== "number" || typeof day !== "number") return undefined;
  // Year 2024, month 0, day 31 gives 31 January 2024, at midnight local time.
  return year === none && month === none && day === none ? null : new Date(year, month, day);
}
