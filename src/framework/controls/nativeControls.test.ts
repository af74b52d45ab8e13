/*
 * Drives a date picker, a slider and a switch against a recording host. The tests call setters, or
 * play the host by calling the underscore methods, and then compare the control's state with the
 * calls in the record. host.take() hands over the record and empties it, so it runs before the
 * part under test to drop earlier calls.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiDatePickerControl, MobileVylUiSliderControl, MobileVylUiSwitchControl } from "../ui.ts";

test("a date picker keeps the date that was set or chosen last", () => {
  const picker = new MobileVylUiDatePickerControl();
  expect(picker.m_date).toBeNull();
  host.take();
  const january = new Date(2017, 0, 31);
  picker.SetCurrentDate(january);
  picker.SetMinDate(new Date(2016, 1, 29));
  picker.SetMaxDate(new Date(2018, 11, 1));
  expect(host.take()).toEqual([
    ["View_SetCurrentDate", 31, 0, 2017],
    ["View_SetMinDate", 29, 1, 2016],
    ["View_SetMaxDate", 1, 11, 2018],
  ]);

  const chosen: unknown[] = [];
  picker.OnDateSelected = (date) => chosen.push(date);
  // None of these is a full date: nothing, null, an object without month and day, and a string.
  // The date stays and the hook isn't called.
  for (const text of ["", "null", '{"year":2017}', '"2017-12-24"']) picker._OnDateSelected(text);
  expect([picker.m_date, chosen]).toEqual([january, []]);
  // Months count from 0, so 11 is December.
  picker._OnDateSelected('{"year":2017,"month":11,"day":24}');
  expect(picker.m_date).toEqual(new Date(2017, 11, 24));
  // A date of -1 in all three fields does reach the hook, as null.
  picker._OnDateSelected('{"year":-1,"month":-1,"day":-1}');
  expect(chosen).toEqual([new Date(2017, 11, 24), null]);
});

test("a slider knows the new value before its hooks hear of it", () => {
  const slider = new MobileVylUiSliderControl();
  host.take();
  expect([slider.GetCurrentValue(), slider.IsEnabled()]).toEqual([50, true]);
  slider.SetMaxValue(255);
  slider.SetCurrentValue(0);
  // The 0 before is sent although it is falsy; these three are no numbers and leave no call in the
  // record.
  for (const wrong of [undefined, "7", true]) slider.SetCurrentValue(wrong as unknown as number);
  expect(host.take()).toEqual([
    ["View_SetMaximumValue", 255],
    ["View_SetCurrentValue", 0],
  ]);
  // The hook returns its argument beside the getter's answer, so an equal pair proves that the
  // value was stored first.
  slider.OnValueChanged = (value) => [value, slider.GetCurrentValue()];
  slider.OnDragCompleted = slider.OnValueChanged;
  expect([slider._OnValueChanged(30), slider._OnDragCompleted(31)]).toEqual([
    [30, 30],
    [31, 31],
  ]);
});

test("a switch is in the state that the host reports", () => {
  const toggle = new MobileVylUiSwitchControl();
  const states: boolean[] = [];
  toggle.OnChecked = toggle.OnUnchecked = () => states.push(toggle.GetState());
  host.take();
  toggle.SetState(true);
  // Setting only asks the host. The state stays false until _OnChecked reports the change.
  expect([toggle.GetState(), host.take()]).toEqual([false, [["View_SetChecked", true]]]);
  toggle._OnChecked();
  toggle._OnUnchecked();
  // A repeated report calls the hook again, hence two false entries.
  toggle._OnUnchecked();
  expect(states).toEqual([true, false, false]);

  toggle.SetOnStateBackgroundColor(0, 139, 225);
  // 0, 139 and 225 are 00, 8b and e1 in hexadecimal, with ff after them.
  expect([toggle.GetOnStateBackgroundColor(), toggle.IsBackgroundColorSet()]).toEqual([0x008be1ff, true]);
  expect(host.take()).toEqual([]);
});

test("controls that are gone call no host", () => {
  const controls = [new MobileVylUiDatePickerControl(), new MobileVylUiSwitchControl()];
  for (const control of controls) control._OnDestroy();
  host.take();
  for (const control of controls) control.SetEnabled(false);
  expect(host.take()).toEqual([]);
  const [picker] = controls as [MobileVylUiDatePickerControl];
  picker.OnBlur = vi.fn();
  expect([picker._OnLostFocus(), vi.mocked(picker.OnBlur).mock.calls]).toEqual([false, []]);
});
