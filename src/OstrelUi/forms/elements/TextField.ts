/** A text of one line, or a date: that is picked, not typed. */
import {
  TextFieldKeyboardType as KeyboardType,
  TextFieldReturnKeyType as ReturnKeyType,
} from "../../../framework/bridge/enums.ts";
import { MobileVylUiContext, MobileVylUiTextField, type MobileVylUiView } from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../device.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { logUnreadableDate, readFormDate, showFormDate, startOfDay } from "../data/dates.ts";
import { readOnlyColors } from "../layout/styles.ts";
import { DatePicker } from "./DatePicker.ts";
import { DatePopup } from "./DatePopup.ts";
import type { FormElement } from "./formElement.ts";
import { textInput } from "./textInput.ts";

const keyboards: Record<string, KeyboardType | undefined> = {
  Number: KeyboardType.Numbers,
  Integer: KeyboardType.Numbers,
  Double: KeyboardType.Decimal,
};

const returnKey = 13;
const border = 1;

/** What the return key can lead to. */
export type NextInput = FormElement & {
  Focus(): void;
  isReadOnly?: boolean;
  /** The input after it in the form, for when it can't be used. */
  m_following?: NextInput | null;
};

export class TextField extends textInput(MobileVylUiTextField) {
  /** Where the return key leads. */
  declare Next: NextInput | null;
  declare DontResetScroll: boolean;
  declare IsDate: boolean;
  /** What is reported: the record's own text until a date is picked, null once it is cleared. */
  declare Date: unknown;
  /** On desktops, what lies over the field. */
  declare DatePicker: DatePicker | null;
  declare m_popup: DatePopup | null;
  declare m_stopHearingKeys: (() => void) | null;

  constructor(builder: FormBuilder) {
    super(builder);
    this.SetTextPadding(5, 0, 0, 0);
    this.SetTextSize(LayoutScheme.current.DefaultFontSize);
    this.SetReturnKeyType(ReturnKeyType.Next);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.Next = null;
    this.DontResetScroll = false;
    this.IsDate = false;
    this.Date = null;
    this.DatePicker = null;
    this.m_popup = null;
    this.m_stopHearingKeys = null;
  }

  override Clear(): void {
    super.Clear();
    this.Date = null;
  }
  override SubmitChanges(): void {
    this._Report(this.IsDate ? this.Date : this.GetText());
  }

  // Values.

  override _ShowValue(value: unknown, dataType: string | undefined): void {
    if (dataType === "Date") {
      this._ShowDate(value);
      return;
    }
    const keyboard = keyboards[dataType ?? ""];
    if (keyboard !== undefined) this.SetKeyboardType(keyboard);
    super._ShowValue(value, dataType);
  }
  override _ChangeValue(value: unknown): void {
    if (!this.IsDate) {
      super._ChangeValue(value);
      return;
    }
    this._ShowDate(value === "" ? null : (value ?? null));
    this.SubmitChanges();
  }
  private _ShowDate(value: unknown): void {
    const date = readFormDate(value);
    if (!date && value != null && value !== "") logUnreadableDate(value);
    if (this.IsWpfPlatform() && (!this.isReadOnly || this.DatePicker)) {
      this._ShowDesktopPicker(date);
      super._ShowValue(value, undefined);
      return;
    }
    this.Date = value;
    if (!this.IsDate) {
      this.IsDate = true;
      this.ChangeToDatePicker();
    }
    this.SetText(showFormDate(date));
  }
  private _ShowDesktopPicker(date: Date | null): void {
    // The host's picker can't be emptied: a table's row that had a date gets another one.
    if (!date && this.DatePicker?.m_date) {
      this.DatePicker._RemoveFromParent();
      this.DatePicker = null;
    }
    if (!this.DatePicker) {
      this.DatePicker = new DatePicker(this.m_builder as FormBuilder, this);
      this.DatePicker.SetReadOnly(this.isReadOnly);
      this.DatePicker.SetValid(this.m_valid);
      this.m_parent?._AddView(this.DatePicker);
      this.Hide();
    }
    this.DatePicker._ShowDate(date);
  }

  // On desktops people see the date field alone.

  override SetReadOnly(readOnly: unknown): void {
    super.SetReadOnly(readOnly);
    if (this.isReadOnly) this.HideDatePicker();
    this.DatePicker?.SetReadOnly(readOnly);
  }
  override SetValid(valid: boolean): void {
    super.SetValid(valid);
    this.DatePicker?.SetValid(valid);
  }

  // The return key.

  override OnFocus(): unknown {
    this.SetReturnKeyType(this._GetNext() ? ReturnKeyType.Next : ReturnKeyType.Done);
    this._StopHearingKeys();
    // Hosts don't tell of the return key in a text that can't be typed.
    if (this.IsDate) {
      this.m_stopHearingKeys = this._ListenTo(MobileVylUiContext.GetContext(), "EKD", (keyCode: number) => {
        if (keyCode === returnKey) this.DisplayDatePicker();
        return false;
      });
    }
    return super.OnFocus();
  }
  override OnBlur(): unknown {
    this._StopHearingKeys();
    return super.OnBlur();
  }
  private _StopHearingKeys(): void {
    this.m_stopHearingKeys?.();
    this.m_stopHearingKeys = null;
  }
  override OnReturnKeyPress(): unknown {
    this.OnReturnPressed();
    return true;
  }
  OnReturnPressed(): void {
    const next = this._GetNext();
    if (next) this.DontResetScroll = next.formControlType === "TextBox";
    this.RequestKeyboardClose();
    next?.Focus();
  }
  /** Nobody can enter anything in a field that is hidden or read-only. */
  private _GetNext(): NextInput | null {
    let next = this.Next;
    while (next && (next.isReadOnly || !next.IsVisible())) next = next.m_following ?? null;
    return next;
  }
  override Focus(): void {
    super.Focus();
    if (this.IsDate) this.DisplayDatePicker();
  }

  // Dates.

  // The calendar's parts, for scripts. None while it is closed.
  get m_overlay(): MobileVylUiView | null {
    return this.m_popup?.cover ?? null;
  }
  get m_datePicker(): MobileVylUiView | null {
    return this.m_popup?.picker ?? null;
  }
  get m_dateHeader(): MobileVylUiView | null {
    return this.m_popup?.header ?? null;
  }
  get m_clearButton(): MobileVylUiView | null {
    return this.m_popup?.clearButton ?? null;
  }
  get m_todayButton(): MobileVylUiView | null {
    return this.m_popup?.todayButton ?? null;
  }

  ChangeToDatePicker(): void {
    this.m_builder?.HideQuickTextButton(this);
    this._SetTyping(!this.isReadOnly);
    this.RegisterPlatformTargetPressGestureListener();
    this.OnPressGesture = () => this.DisplayDatePicker();
    this.OnLongPressGesture = () => true;
    // Half of a phone's width may be too little for the year. A table's columns have more.
    if (DeviceIsPhone() && !this.containerBinding) this.SetAutoFontScaling(true);
  }
  override _PlatformMeasureStringAdjustment(): number {
    return this.GetTextPaddingLeft() + this.GetTextPaddingRight() + 2 * border;
  }
  /** Nobody types into a date. */
  override _SetTyping(isAllowed: boolean): void {
    super._SetTyping(isAllowed && !this.IsDate);
    if (isAllowed) this.SetDisabledBackground(255, 255, 255);
    else this.SetDisabledBackground(readOnlyColors.background);
  }
  DisplayDatePicker(): void {
    if (this.isReadOnly || this.m_popup) return;
    this.m_builder?.BlurInputs();
    this.m_popup = new DatePopup(this, readFormDate(this.Date) ?? new Date(), {
      onChosen: (date) => {
        this.Date = date && startOfDay(date);
        this.SetText(showFormDate(date));
        this.SubmitChanges();
        this.HideDatePicker();
      },
      onCleared: () => {
        this.Clear();
        this.OnChange();
        this.HideDatePicker();
      },
      onReturn: () => this.OnReturnPressed(),
      onLeft: () => this.HideDatePicker(),
    });
    // Not hidden: that would take the focus from it.
    if (this.IsAndroidPlatform()) this.SetOpacity(0);
  }
  HideDatePicker(): void {
    if (!this.m_popup) return;
    this.m_popup.Close();
    this.m_popup = null;
    if (this.IsAndroidPlatform()) this.SetOpacity(1);
    this.m_builder?._ScrollBack();
  }

  override _CloseAttached(): void {
    this.HideDatePicker();
  }

  override _OnDestroy(): void {
    this.m_popup?.Close();
    this.m_popup = null;
    super._OnDestroy();
  }
}
