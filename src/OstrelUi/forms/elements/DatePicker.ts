/** The date field of desktops, which lies over a text field and takes its place. */
import { MobileVylUiDatePickerControl } from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { logUnreadableDate, readFormDate } from "../data/dates.ts";
import { isOn } from "../data/values.ts";
import { formInput } from "./formElement.ts";
import type { TextField } from "./TextField.ts";

/**
 * A day comes in by two ways: from the calendar through `OnDateSelected`, or from the form through
 * `_ChangeValue`. Both end in `SubmitChanges`, but only the first runs the change scripts.
 */
export class DatePicker extends formInput(MobileVylUiDatePickerControl, "DatePicker") {
  declare isReadOnly: boolean;
  /** Hosts may tell of a date that the form has set itself. */
  declare private _shownDay: string | undefined;

  constructor(builder: FormBuilder, field: TextField) {
    super(builder);
    this.id = field.id;
    this.Binding = field.Binding;
    this.ChangeEvents = field.ChangeEvents;
    this.SetBackgroundColor(field.m_backgroundColor);
    this.LeftTopCorner().Align(field.LeftTopCorner());
    this.RightBottomCorner().Align(field.RightBottomCorner());
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.isReadOnly = false;
    this._shownDay = undefined;
  }
  override SetCurrentDate(date: Date): void {
    // Noted before the control gets the date, so that a host's report of it finds the same day in
    // `OnDateSelected` and ends there.
    this._shownDay = date.toDateString();
    super.SetCurrentDate(date);
  }

  override SetReadOnly(readOnly: unknown): void {
    this.isReadOnly = isOn(readOnly);
    this.SetEnabled(!this.isReadOnly);
  }
  override SubmitChanges(): void {
    this._Report(this.m_date);
  }
  override OnDateSelected(date: Date | null): void {
    const day = date?.toDateString();
    // Days are compared without their time: 9:00 and 17:00 of one day are no change. A cleared
    // date gives undefined, as does a picker that has had none.
    if (day === this._shownDay) return;
    this._shownDay = day;
    this.SubmitChanges();
    this._RunScripts(this.ChangeEvents);
  }
  _ShowDate(date: Date | null): void {
    if (date) this.SetCurrentDate(date);
  }
  override _ChangeValue(value: unknown): void {
    const date = readFormDate(value);
    // An unreadable value leaves the date as it was and reports nothing.
    if (!date) {
      logUnreadableDate(value);
      return;
    }
    this.SetCurrentDate(date);
    this.SubmitChanges();
  }
}
