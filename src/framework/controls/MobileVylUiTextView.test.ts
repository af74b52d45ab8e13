import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { HorizontalAlignment, LineBreakMode, TextTransform } from "../bridge/enums.ts";
import { MobileVylUiFormattedTextView, MobileVylUiTextView } from "../ui.ts";

/** In the host, a text is ten times as wide as its size, or what the test says. */
let widthPerSize: number;
let viewWidth: number;

beforeEach(() => {
  widthPerSize = 10;
  viewWidth = 124;
  host.answers = {
    getWidthNoLayout: () => viewWidth,
    View_MeasureText: (_text: string, size: number) => size * widthPerSize,
  };
  host.take();
});

const measured = () =>
  host
    .take()
    .filter(([name]) => /MeasureText|Adjusted/.test(name))
    .map((call) => call.at(-1));

test("a new label is a single black line, centred vertically", () => {
  const view = new MobileVylUiTextView();
  expect(host.take("setSingleLine", "setTextColor", "setGravity")).toEqual([
    ["setSingleLine", true],
    ["setTextColor", 0xff000000 | 0],
    ["setGravity", 19],
  ]);
  expect([view.IsTextColorSet(), view.IsTextSet()]).toEqual([true, false]);
  view.SetText(null);
  expect([view.GetText(), view.IsTextSet()]).toEqual(["", true]);
});

test("a text that is too wide gets the largest size that was tried and fits, until it fits by itself", () => {
  const view = new MobileVylUiTextView();
  host.take();
  view.SetAutoFontScaling(true);
  expect(measured()).toEqual([64, 32, 16, 8, 12, 10, 9, 9.5, 9.75, 9.75]);

  widthPerSize = 1;
  view.SetText("short");
  expect(measured()).toEqual([64, -1]);
  view.SetText("short, too");
  expect(measured()).toEqual([64]);

  viewWidth = 24;
  view._OnLayoutChanged(0, 0, viewWidth, 20);
  expect(measured()).toHaveLength(9);
  view.SetAutoFontScaling(false);
  expect(measured()).toEqual([-1]);
});

test("setters tell the host what it needs to show", () => {
  const view = new MobileVylUiTextView();
  host.take();
  view.SetTextAlignment(HorizontalAlignment.Justify);
  view.SetTextStyle(1);
  view.SetTextWeight(2);
  view.SetTextTransform(TextTransform.Uppercase);
  view.SetIsMultiline(true);
  view.SetTextTransform(TextTransform.NoAutoCapitalization);
  view.SetTextLineBreakMode(LineBreakMode.WordWrap);
  const uppercase = { madeBy: "createTransformationMethod" };
  expect(host.take()).toEqual([
    ["setGravity", 19],
    ["View_SetFontWeightAndStyle", 0, 1],
    ["View_SetFontWeightAndStyle", 2, 1],
    ["createTransformationMethod", 1],
    ["setTransformationMethod", uppercase],
    ["setSingleLine", false],
    ["createTransformationMethod", 1],
    ["setTransformationMethod", uppercase],
    ["setTransformationMethod", null],
    ["View_SetTextLineBreakMode", 0],
  ]);
  const several = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
  several.SetTextLineBreakMode(LineBreakMode.WordWrap);
  expect(host.take("View_SetTextLineBreakMode")).toEqual([]);
});

test("a text by name comes from the host, and not to a view that is gone", async () => {
  host.texts = { greeting: "Hello" };
  const view = new MobileVylUiTextView();
  const gone = new MobileVylUiTextView();
  const called: string[] = [];
  view.SetLocalizedText("greeting", "app", () => called.push("greeting"));
  gone.SetLocalizedText("greeting", "app", () => called.push("gone"));
  gone._OnDestroy();
  await Promise.resolve();
  expect([view.GetText(), gone.GetText()]).toEqual(["Hello", ""]);
  view.SetLocalizedText("unknown", "app", () => called.push("unknown"));
  await Promise.resolve();
  expect([view.GetText(), called]).toEqual(["", ["greeting", "unknown"]]);
});

test("a formatted text view leaves all but the colour to the host until it is set", () => {
  const view = new MobileVylUiFormattedTextView();
  expect(host.take(...["setTextColor", "setGravity", "setSingleLine"])).toEqual([
    ["setTextColor", 0xff000000 | 0],
  ]);
  view.SetTextAlignment(HorizontalAlignment.Center);
  view.SetFormattedText("a", "{}");
  view.SetText(" ");
  expect(host.take()).toEqual([
    ["setGravity", 49],
    ["View_SetFormattedText", "a", "{}"],
    ["View_SetRichText", " "],
  ]);
});
