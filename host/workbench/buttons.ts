/** Buttons of every kind and in every state. The line on top tells what was pressed last. */
import type { MobileVylUiButton } from "../../src/framework/ui.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

/**
 * As a plain number this is above the largest signed 32-bit integer; "| 0" turns 4294967295 into
 * -1, with the same bits. Colours whose first hex digit is below 8, such as the blue one, need no
 * such step.
 */
const white = 0xffffffff | 0;
const blue = 0x1497eaff;
const height = 44;

export const buttons: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  const { add, newLine } = flowIn(page);
  const { ButtonState, HorizontalAlignment } = ui.enums;
  const icon = (name: string) => new ui.MobileVylUiResourcePath(name);

  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Press something");
  newLine();

  const colors = {
    [ButtonState.Normal]: blue,
    [ButtonState.Active]: 0x2f9e5fff,
    [ButtonState.MouseOver]: 0x45b1f7ff,
    [ButtonState.Pressed]: 0x0b5f99ff,
    [ButtonState.Disabled]: 0x8d98a5ff | 0,
  } as Record<number, number>;

  // The name serves three purposes: it identifies the view, it appears in the report, and callers
  // often use it as the label too. Background colours aren't set here but looked up in colors
  // whenever the style is applied for a state.
  const create = (name: string, width: number): MobileVylUiButton => {
    const button = add(new ui.MobileVylUiButton(), width, height);
    button.SetPlatformTargetId(name);
    button.SetCornerRadius(6);
    button.OnPressed(() => report.SetText(`Pressed ${name}`));
    button.OnApplyStyle((state) => {
      button.SetBackgroundColor(colors[state]);
      return true;
    });
    return button;
  };
  const label = (button: MobileVylUiButton, text: string) => {
    button.SetLabel(text);
    button.GetLabelView()?.SetTextColor(white);
    button.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Center);
  };

  // Each button is put into one state by hand, so that all the colours can be compared side by
  // side without touching anything.
  for (const [name, state] of Object.entries(ButtonState)) {
    const button = create(name, 120);
    label(button, name);
    button._AddState(state);
  }
  newLine();

  label(create("Save", 120), "Save");
  const both = create("Delete", 140);
  both.SetIcon(icon("trash_light_24.png"), white, 24);
  label(both, "Delete");
  // With the row's height as its width, the button is a square that has room for an icon alone.
  create("Locate", height).SetIcon(icon("locate.png"), white, 24);
  const photo = create("Photo", 140);
  photo.SetImage(new ui.MobileVylUiAbsolutePath("/device/Pictures/tank.jpg"), 40, 30);
  label(photo, "Photo");
  const held = create("Hold", 120);
  label(held, "Hold me");
  held.OnLongPressed(() => report.SetText("Held Hold"));
  newLine();

  // As wide as their labels.
  for (const text of ["Fit", "As wide as its own text"]) {
    // The 10 is only a start, replaced once the label and its padding are known. The flow has
    // still moved on by just 10 + 16, so each of these buttons needs a new line, or the next view
    // would lie over it.
    const button = create(text, 10);
    label(button, text);
    button.GetLabelView()?.SetTextPadding(16, 0, 16, 0);
    button.GetWidthFromPlatformTarget();
    newLine();
  }

  // Their colours and sizes come from a theme, and change with their state.
  const themes = [ui.MobileVylUiTheme.QuorvelStandardLight(), ui.MobileVylUiTheme.QuorvelStandardDark()];
  for (const theme of themes) {
    const panel = add(new ui.MobileVylUiContainerView(), 350, 120);
    panel.AddTheme(theme);
    // A flow of its own, with positions that count from the panel's corner. The three buttons
    // start at 16, 122 and 228 and end at 318, within the panel's 350. Wrapping still goes by the
    // width of the window, not of the panel.
    const inPanel = flowIn(panel);
    inPanel.add(new ui.MobileVylUiTextView(), 200, 24).SetText("In a standard theme");
    inPanel.newLine();
    for (const name of ["Themed", "Switch it", "Bin"]) {
      // Made without create, whose style callback would set the colours from this screen's own
      // table instead of leaving them to the theme.
      const themed = new ui.MobileVylUiButton();
      themed.SetLabel(name);
      if (name === "Bin") themed.SetIcon(icon("trash_light_24.png"), white, 24);
      inPanel.add(themed, 90, height);
      themed.AddTheme(theme);
      themed.SetPlatformTargetId(name);
    }
    // Relies on the order in which the views were added: the text is skipped, "Themed" is the
    // target and "Switch it" the toggle. Another view put before them would shift both.
    const [, target, toggle] = panel.GetViews() as MobileVylUiButton[];
    // The target starts disabled, so the first press on the toggle enables it.
    target.SetEnabled(false);
    toggle.OnPressed(() => target.SetEnabled(!target.IsEnabled()));
  }
  newLine();

  // The older kind is the host's own.
  const text = add(new ui.MobileVylUiButtonControl(), 140, height);
  text.SetPlatformTargetId("Old text");
  text.SetTitle("Old text");
  text.SetBackgroundColor(230, 234, 239);
  text.GetTextView()?.SetTextAlignment(HorizontalAlignment.Center);
  const image = add(new ui.MobileVylUiButtonControl(19), height, height);
  image.SetPlatformTargetId("Old image");
  image.SetBackgroundColor(230, 234, 239);
  image.SetIconImages("confirm.png", "trash.png", "locate.png", "video.png");
  for (const control of [text, image]) {
    // This kind takes its handler as a property, and its listener is registered by hand. The name
    // is read from the view at the time of the press.
    control.RegisterPlatformTargetPressGestureListener();
    control.OnPressGesture = () => report.SetText(`Pressed ${control.GetPlatformTargetId()}`);
  }
};
