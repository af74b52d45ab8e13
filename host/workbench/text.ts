/** Labels in every alignment, case and way of being cut, and all kinds of fields. The line on top tells what a field reported. */
import type { MobileVylUiTextInputView, MobileVylUiTextView } from "../../src/framework/ui.ts";
import { appWindow } from "../native/device/appWindow.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

/**
 * The bitwise or turns the number into a signed 32-bit integer, here -286132737, with the same
 * bits. Samples of text are then laid out down a scrolling page by a shared flow helper, group by
 * group. Two local helpers do the repeated work: one makes a grey label, the other makes a field
 * and ties its events to the report line on top. Later groups start from a label and change one or
 * two properties, so that neighbours can be compared.
 */
const lightGrey = 0xeef1f5ff | 0;
const pangram = "The quick brown fox jumps over the lazy dog";
const path = "/storage/projects/refinery/unit 300/pumps and valves.vyl";

export const text: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  const { add, addNamed, newLine } = flowIn(page);
  const { HorizontalAlignment, VerticalAlignment, LineBreakMode, TextTransform, FontWeight, FontStyle } =
    ui.enums;
  const { TextFieldKeyboardType, TextFieldReturnKeyType } = ui.enums;
  // At most 360, and less in a narrow window: a width of 320 gives 288.
  const wide = Math.min(appWindow.width - 32, 360);

  const label = (content: string, width: number, height: number): MobileVylUiTextView => {
    const view = add(new ui.MobileVylUiTextView(), width, height);
    view.SetText(content);
    view.SetBackgroundColor(lightGrey);
    return view;
  };

  const report = label("Type something", wide, 24);
  report.SetPlatformTargetId("report");
  newLine();

  // Fields.
  const field = <T extends MobileVylUiTextInputView>(view: T, name: string, width = 170, height = 40): T => {
    add(view, width, height);
    view.SetPlatformTargetId(name);
    view.SetPlaceholderText(name);
    view.SetTextPadding(10, 0, 10, 0);
    const tell = (what: string) => {
      // The report gives the length and not the content, so the masked field's text does not
      // appear there.
      const length = view.GetUserInputText().length;
      report.SetText(`${name} ${what}: ${length} characters`);
    };
    view.OnFocus = () => tell("has the focus");
    view.OnBlur = () => tell("left");
    view.OnChange = () => tell("changed");
    return view;
  };
  field(new ui.MobileVylUiTextField(), "Text");
  const mail = field(new ui.MobileVylUiTextField(), "E-mail");
  mail.SetKeyboardType(TextFieldKeyboardType.Email);
  mail.SetReturnKeyType(TextFieldReturnKeyType.Next);
  const number = field(new ui.MobileVylUiTextField(), "Number");
  number.SetKeyboardType(TextFieldKeyboardType.Decimal);
  number.SetTextAlignment(HorizontalAlignment.Right);
  const limited = field(new ui.MobileVylUiTextField(), "Five characters");
  limited.SetUserInputCharacterLimit(5);
  // Goes round the field helper, so it has no placeholder from there and its events are not
  // reported.
  const password = addNamed("Password", new ui.MobileVylUiPasswordField(), 170, 40);
  password.SetPlatformTargetId("Password");
  password.SetText("secret");
  // A plain text input made secure by a setting, to compare with the password class above.
  const masked = field(new ui.MobileVylUiTextInputView(), "Masked");
  masked.SetSecureTextEntry(true);
  masked.SetText("masked");
  const readOnly = field(new ui.MobileVylUiTextField(), "Read only");
  readOnly.SetText("Cannot be changed");
  readOnly.SetDisabledBackground(lightGrey);
  readOnly.SetEditable(false);
  const capitals = field(new ui.MobileVylUiTextField(), "Capitals");
  capitals.SetTextTransform(TextTransform.Uppercase);
  capitals.SetText("shown in capitals");
  newLine();
  // Entries give both the name for the label and the value for the setter, so an alignment added
  // to the enum gets a box without a change here.
  for (const [name, alignment] of Object.entries(VerticalAlignment)) {
    const box = field(new ui.MobileVylUiTextInputView(), `Several lines, ${name}`, 220, 90);
    box.SetIsMultiline(true);
    // Replaces the helper's padding, which has no room above and below the text.
    box.SetTextPadding(10, 8, 10, 8);
    box.SetTextVerticalAlignment(alignment);
    // One of the boxes starts with two lines, so that the middle position can be seen without
    // typing.
    if (alignment === VerticalAlignment.Middle) box.SetText("One line\nand another");
  }
  const growing = field(new ui.MobileVylUiTextInputView(), "Grows with its text", 220, 40);
  growing.SetIsMultiline(true);
  growing.SetTextPadding(10, 8, 10, 8);
  // The helper has set a height of 40. It is taken away so that the platform's measure of the text
  // can decide instead.
  growing.UnsetHeight();
  growing.GetHeightFromPlatformTarget();
  newLine();
  newLine();

  // Alignments.
  for (const [vertical, verticalAlignment] of Object.entries(VerticalAlignment)) {
    for (const alignment of [
      HorizontalAlignment.Left,
      HorizontalAlignment.Center,
      HorizontalAlignment.Right,
    ]) {
      // The letters g and y reach below the baseline, which makes the vertical position easier to
      // judge.
      const view = label(`${vertical} gy`, 100, 48);
      view.SetTextAlignment(alignment);
      view.SetTextVerticalAlignment(verticalAlignment);
      view.SetTextPadding(6, 4, 6, 4);
    }
    newLine();
  }

  // One line, cut in each way, and several.
  for (const [name, mode] of Object.entries(LineBreakMode)) {
    // The path is far longer than 160 can show, so each mode has to cut it.
    const one = label(path, 160, 24);
    one.SetPlatformTargetId(`one ${name}`);
    one.SetTextLineBreakMode(mode);
    const several = label(pangram, 160, 44);
    // The same mode on several lines, where wrapping and cutting can both play a part.
    several.SetIsMultiline(true);
    several.SetTextLineBreakMode(mode);
  }
  newLine();

  // As large as their texts.
  for (const size of [11, 14, 17, 23.5]) {
    // The 10 by 10 is just a start. Both dimensions are unset below and then taken from the
    // platform's measure of the text at this size.
    const fitting = label("Fits: Wafer, file, AVATAR", 10, 10);
    fitting.SetTextSize(size);
    fitting.UnsetWidth();
    fitting.UnsetHeight();
    fitting.GetWidthFromPlatformTarget();
    fitting.GetHeightFromPlatformTarget();
    newLine();
    newLine();
  }
  const paragraph = label(`${pangram}. ${pangram}.`, wide, 10);
  paragraph.SetPlatformTargetId("paragraph");
  paragraph.SetIsMultiline(true);
  // The width stays fixed, so the text wraps and the height alone follows from it.
  paragraph.UnsetHeight();
  paragraph.GetHeightFromPlatformTarget();
  newLine();
  newLine();
  newLine();

  // Weight, style, case.
  for (const weight of Object.values(FontWeight)) {
    // Each weight is paired with each style, one label for a pair.
    for (const style of Object.values(FontStyle)) {
      const view = label("Weight of it", 110, 24);
      view.SetTextWeight(weight);
      view.SetTextStyle(style);
    }
  }
  for (const transform of Object.values(TextTransform))
    label("the Case of it", 130, 24).SetTextTransform(transform);
  newLine();

  // Smaller where there is less room.
  for (const width of [320, 160, 80]) {
    // Text and size stay the same while the width halves from one label to the next, so
    // differences come from the scaling.
    const view = label("Scaled to fit", width, 40);
    view.SetPlatformTargetId(`scaled ${width}`);
    view.SetTextSize(24);
    view.SetAutoFontScaling(true);
    view.RequestLayoutChangedCallback();
  }
  newLine();

  // Styled ranges.
  const indices = [
    { startpos: 0, endpos: pangram.length, transforms: [] },
    { startpos: 4, endpos: 9, transforms: [{ type: "bold" }] },
    { startpos: 10, endpos: 19, transforms: [{ type: "color", value: "#B35A00" }] },
    { startpos: 16, endpos: 25, transforms: [{ type: "bgcolor", value: "#FFFF00" }] },
  ];
  for (const mode of [LineBreakMode.WordWrap, LineBreakMode.TruncateMiddle]) {
    const view = add(new ui.MobileVylUiFormattedTextView(), 200, 44);
    view.SetPlatformTargetId(`formatted ${mode}`);
    // Several lines for word wrap, a single line where the middle is cut out.
    view.SetIsMultiline(mode === LineBreakMode.WordWrap);
    view.SetTextLineBreakMode(mode);
    // The ranges travel as a JSON string with indices as its one key.
    view.SetFormattedText(pangram, JSON.stringify({ indices }));
  }
};
