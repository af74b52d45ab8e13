/** Date pickers, sliders and switches, of every state and size. The line on top tells what was chosen last. */
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

export const controls: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  const { add, addNamed, newLine } = flowIn(page);
  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Choose something");
  newLine();

  /** As large as the host has it. */
  const natural = (view: MobileVylUiView) => {
    // The flow has given the view a fixed size, which has to go before the host is asked for its
    // own. The flow's next position still counts with the fixed size, here 240 wide.
    view.UnsetWidth();
    view.UnsetHeight();
    view.GetWidthFromPlatformTarget();
    view.GetHeightFromPlatformTarget();
  };

  const today = new Date();
  // Gives midnight, local time, of the day asked for. Days outside the month roll over: on 2
  // March, -3 makes day -1, which is 27 February in a year without a leap day.
  const inDays = (days: number) => new Date(today.getFullYear(), today.getMonth(), today.getDate() + days);
  for (const name of ["Any day", "This week", "Fixed day"]) {
    const picker = addNamed(name, new ui.MobileVylUiDatePickerControl(), 240, 48);
    picker.SetPlatformTargetId(name);
    picker.SetBorderWidth(1);
    picker.SetBorderColor(200, 205, 211);
    natural(picker);
    // "Any day" starts without a date. The report likewise allows for a missing one and then says
    // "none".
    if (name !== "Any day") picker.SetCurrentDate(today);
    if (name === "This week") {
      picker.SetMinDate(inDays(-3));
      picker.SetMaxDate(inDays(3));
    }
    picker.SetEnabled(name !== "Fixed day");
    picker.OnDateSelected = (date) => report.SetText(`${name}: ${date?.toDateString() ?? "none"}`);
  }
  newLine();

  // Shared by the three sliders: each writes only its own place, and the preview is painted from
  // all three. The zeros match the black preview and the sliders' first value.
  const colors = [0, 0, 0];
  const preview = add(new ui.MobileVylUiView(), 48, 48);
  preview.SetBackgroundColor(0, 0, 0);
  newLine();
  for (const [i, name] of ["Red", "Green", "Blue"].entries()) {
    const slider = addNamed(name, new ui.MobileVylUiSliderControl(), 230, 44);
    slider.SetPlatformTargetId(name);
    slider.SetMaxValue(255);
    slider.SetCurrentValue(0);
    slider.OnValueChanged = (value) => {
      colors[i] = value;
      preview.SetBackgroundColor(colors[0], colors[1], colors[2]);
      report.SetText(`${name}: ${value}`);
    };
    // Replaces the report of the last change once the finger lets go.
    slider.OnDragCompleted = (value) => report.SetText(`${name} stays at ${value}`);
    newLine();
  }
  const fixed = addNamed("Fixed", new ui.MobileVylUiSliderControl(), 230, 44);
  fixed.SetPlatformTargetId("Fixed slider");
  fixed.SetEnabled(false);
  newLine();

  for (const name of ["Plain", "With texts", "On", "Off, fixed", "On, fixed", "Themed"]) {
    const toggle = addNamed(name, new ui.MobileVylUiSwitchControl(), 80, 44);
    toggle.SetPlatformTargetId(name);
    if (name === "With texts") {
      toggle.SetOnStateText("ON");
      toggle.SetOffStateText("OFF");
    }
    if (name === "Themed") toggle.AddTheme(new ui.QuorvelStandardLightTheme());
    // The names decide the state. "On" and "On, fixed" start switched on, "Off, fixed" doesn't
    // begin with "On" and stays off, and both names that end in "fixed" are disabled.
    toggle.SetState(name.startsWith("On"));
    toggle.SetEnabled(!name.endsWith("fixed"));
    // Set after SetState, so that a call made while the first state is set can't overwrite the
    // report.
    toggle.OnChecked = () => report.SetText(`${name}: on`);
    toggle.OnUnchecked = () => report.SetText(`${name}: off`);
  }
};
