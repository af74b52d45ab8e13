/** The Torvisk family: buttons, a dialog, an alert, and what people pull. */
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * A toolbar is attached to the container and a scrolling page is fitted in beside it, on which a
 * flow helper places the controls. Two buttons build a dialog or an alert anew at each press. The
 * slider, the joystick and the color picker all act on the same report view: the first two write
 * their values in it, the last changes its text color.
 */
export const torvisk: SampleScreen = (container, ui) => {
  const classes = kit();
  const toolbar = new classes.TorviskToolbar(
    "Saved views",
    [new classes.TorviskFrontstageBackButton("Projects")],
    [
      new classes.TorviskIconToolButton(null, "trash_light_24.png", "Delete", true),
      new classes.TorviskTextToolButton(null, "Done"),
    ],
  );
  toolbar.Attach(container);
  const page = new ui.MobileVylUiVerticalScrollView();
  page.SetBackgroundColor(classes.TorviskUiTheme.listItemBackgroundColor);
  page.FitInView(container, 0, 48);
  const { add, newLine } = flowIn(page);
  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetTextColor(0xffffffff);
  report.SetText("Pull something");
  newLine();

  const { TorviskBasicTextButton, TorviskColorPicker, TorviskJoystick, TorviskSlider } = classes;
  const openDialog = () => {
    const list = new ui.MobileVylUiContainerView();
    const rows = ["Pump 3", "Valve 17"].map((name) => {
      const row = new classes.TorviskListItemSubtitleView();
      // The height of 52 is half of the 104 given to the list below, so two rows fill it exactly.
      // A third row needs a larger list.
      row.Configure({ height: 52, background: 0xffffffff });
      row.label.SetText(name);
      row.detailLabel.SetText("Inspected today");
      row.SetAccessoryIcon("document_light_64.png");
      return row;
    });
    list.SetDimensions(340, 104);
    list.FillV(rows);
    // Shown for its looks: it has no action.
    const more = new TorviskBasicTextButton(null, null, "More");
    new classes.TorviskDialog("Sites", list, "Close", [more]).PresentCentered(null, null, true);
  };
  const openAlert = () => {
    const text = "The model has expired. Ask the office for a new one.";
    new classes.TorviskAlert("Expired", text, "OK").PresentCentered(null, null, true);
  };
  add(new TorviskBasicTextButton(openDialog, null, "Dialog"), 150, 44).SetPlatformTargetId("Dialog");
  add(new TorviskBasicTextButton(openAlert, null, "Alert"), 150, 44).SetPlatformTargetId("Alert");
  newLine();

  // Takes any number of values, so it serves both controls. Values 0.5 and -0.25 read "0.50,
  // -0.25".
  const tell = (...values: number[]) => report.SetText(values.map((value) => value.toFixed(2)).join(", "));
  const slider = new TorviskSlider(tell, "slider_knob_elevation.png");
  // The height comes from the slider itself, as the joystick's size does below.
  add(slider, 48, slider.SliderHeight);
  const joystick = new TorviskJoystick(tell, "joystick_knob.png");
  add(joystick, joystick.dimensions, joystick.dimensions);
  newLine();
  const colors = classes.TorviskUiTheme.kellys22ColorsOfMaximumContrast;
  // Moves a 24-bit color up by one byte and fills the lowest byte with full opacity: 0xff0000
  // becomes 0xff0000ff. Multiplying keeps the number positive, where a shift by 8 could turn it
  // negative.
  add(new TorviskColorPicker(colors), 330, 220).OnColorSelected = (color) =>
    report.SetTextColor(color * 256 + 255);
  const waiting = add(new classes.TorviskLoadingView(), 200, 74);
  // Nothing here stops it, so it goes on while the page is open.
  waiting.StartAnimating();
};
