/*
 * Lays out labels on a real page and compares their frames, lines and text nodes with what the
 * layer measures. The helper that adds a label gives it fixed sizes or lets it take them from its
 * text, and another counts the lines that the browser made of it. Layout follows a change later,
 * so tests wait for the app to settle before they read the page. All but the last share one app,
 * which is unloaded before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();
const { ui } = app;
const { LineBreakMode, TextTransform } = ui.enums;
const pangram = "The quick brown fox jumps over the lazy dog";

beforeEach(() => app.unload());

function add(text: string, width?: number, height?: number) {
  const view = new ui.MobileVylUiTextView();
  app.root.AddView(view);
  view.SetPlatformTargetId("label");
  view.SetText(text);
  // Without a width, or with 0, the label takes it from its text. The same goes for the height.
  if (width) view.SetWidth(width);
  else view.GetWidthFromPlatformTarget();
  if (height) view.SetHeight(height);
  else view.GetHeightFromPlatformTarget();
  return view;
}

/** The lines that the label's text takes on the page. */
function lines(): number {
  const range = document.createRange();
  const element = app.view("label");
  // The text lies in an element of its own in some labels and directly in the label in others.
  range.selectNodeContents(element.querySelector(".lines") ?? element);
  // A line can consist of several boxes. Those with the same rounded top count once.
  return new Set([...range.getClientRects()].map(({ top }) => Math.round(top))).size;
}

test("a label as large as its text shows all of it, at any size", async () => {
  const view = add("");
  // Broken sizes such as 9.7 show whether a width that is rounded too far down cuts the text or
  // wraps it.
  for (let size = 9; size < 30; size += 0.7) {
    for (const isMultiline of [false, true]) {
      view.SetIsMultiline(isMultiline);
      view.SetTextSize(size);
      view.SetText(`Wafer, AVATAR, file ${size}`);
      await app.settle();
      const element = app.view("label");
      // Where the scroll size equals the client size, nothing sticks out of the label.
      expect([lines(), element.scrollWidth, element.scrollHeight]).toEqual([
        1,
        element.clientWidth,
        element.clientHeight,
      ]);
      // The measured width may be a fraction while the client width is whole, hence the tolerance
      // of 1.
      expect(Math.abs(view.MeasureText(view.GetText(), size) - element.clientWidth)).toBeLessThanOrEqual(1);
    }
  }
  view.SetText("");
  await app.settle();
  // An empty label keeps the height of one line, here at the last size of the loop, about 29.3.
  expect(app.frame("label").height).toBeGreaterThan(20);
});

test("in a label of one line, several blanks are several and a line feed is one", async () => {
  add("a   b");
  await app.settle();
  const { width } = app.frame("label");
  expect(app.view("label").scrollWidth).toBe(width);
  // The next label has the same id, so the first one has to go.
  app.root.RemoveAllViews();
  add("a\nb");
  await app.settle();
  // One blank in place of three makes the label narrower.
  expect([lines(), app.frame("label").width < width]).toEqual([1, true]);
});

test("the height follows the lines that the text takes in its width", async () => {
  const view = add(pangram, 160);
  view.SetIsMultiline(true);
  await app.settle();
  // Three lines of 18 each. Below, the doubled text takes five, which makes 90.
  expect([lines(), app.frame("label").height]).toEqual([3, 54]);
  view.SetText("short");
  await app.settle();
  expect(app.frame("label").height).toBe(18);
  view.SetText(`${pangram} ${pangram}`);
  await app.settle();
  expect(app.frame("label").height).toBe(90);
});

test("a parent that follows its text grows as well as it shrinks", async () => {
  const button = new ui.MobileVylUiButton();
  app.root.AddView(button);
  button.SetDimensions(20, 40);
  button.SetPlatformTargetId("button");
  button.GetWidthFromPlatformTarget();
  const widthWith = async (text: string) => {
    button.SetLabel(text);
    await app.settle();
    return app.frame("button").width;
  };
  // Measured at 14, the size that a text has when none is set.
  const natural = (text: string) => button.GetLabelView()?.MeasureText(text, 14) ?? 0;
  // Grows, shrinks, becomes empty and comes back, so a width left over from the text before would
  // show.
  for (const text of ["Done", pangram, "Done", "", "Done"]) {
    expect(Math.abs((await widthWith(text)) - natural(text)), text).toBeLessThanOrEqual(1);
  }
  // Nine times the text wants more than the root has, and the button ends at the root's width.
  expect(await widthWith(pangram.repeat(9))).toBe(app.root.GetWidth());

  button.SetIcon(new ui.MobileVylUiResourcePath("locate.png"), 0xff, 24);
  // The icon takes 24 and the gap to the label 8. Without a label the gap goes too, which leaves
  // 24.
  expect(Math.abs((await widthWith("Done")) - natural("Done") - 32)).toBeLessThanOrEqual(1);
  expect(await widthWith("")).toBe(24);
  // One that has nothing to show yet doesn't fill its parent.
  const empty = new ui.MobileVylUiButton();
  app.root.AddView(empty);
  empty.SetPlatformTargetId("empty");
  empty.GetWidthFromPlatformTarget();
  empty.GetHeightFromPlatformTarget();
  empty.SetLabel("");
  await app.settle();
  // No width, but still the height of one line.
  expect([app.frame("empty").width, app.frame("empty").height]).toEqual([0, 18]);

  const card = new ui.MobileVylUiContainerView();
  app.root.AddView(card);
  card.SetDimensions(200, 10);
  const text = new ui.MobileVylUiTextView();
  text.SetIsMultiline(true);
  text.GetHeightFromPlatformTarget();
  // The card's height comes from the text's layout alone, so it must follow in both directions.
  text.OnLayoutChanged = (_left: number, _top: number, _width: number, height: number) =>
    card.SetHeight(height);
  text.RequestLayoutChangedCallback();
  card.AddView(text);
  const heights: number[] = [];
  for (const content of ["one line", pangram.repeat(3), "one line"]) {
    text.SetText(content);
    await app.settle();
    heights.push(card.GetHeight());
  }
  // One line, five lines in the card's width of 200, and one line again.
  expect(heights).toEqual([18, 90, 18]);
});

test("a line that wants more room than its parent has ends there", async () => {
  const box = new ui.MobileVylUiContainerView();
  app.root.AddView(box);
  box.SetDimensions(150, 40);
  // Outside the box the same text has room enough, which gives its natural width.
  const wanted = add(pangram).GetWidth();
  const inBox = new ui.MobileVylUiTextView();
  inBox.SetText(pangram);
  inBox.GetWidthFromPlatformTarget();
  inBox.SetLeftInset(10);
  inBox.SetPlatformTargetId("in box");
  box.AddView(inBox);
  await app.settle();
  // An inset of 10 leaves 140 of the 150 on the page. The layer still gets the natural width as
  // its answer.
  expect([app.frame("in box").width, inBox.GetWidth()]).toEqual([140, wanted]);
  inBox.Midpoint().Align(box.Midpoint());
  await app.settle();
  // Centred, the text would stick out on both sides, so it is held to the box from edge to edge.
  expect(app.frame("in box")).toMatchObject({ left: 0, width: 150 });
  inBox.SetText("The quick");
  await app.settle();
  const { left, width } = app.frame("in box");
  // Once it fits, it is centred with its own width again.
  expect([width, left]).toEqual([inBox.GetWidth(), (150 - width) / 2]);
});

test("a text is cut where its mode says, and stays whole for those who look for it", async () => {
  const view = add(pangram, 120, 20);
  view.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
  const parts = () => [...app.view("label").childNodes].map((node) => node.textContent);
  await app.settle();
  // The text is split into three nodes that together are still the whole text, so searching and
  // copying lose nothing.
  expect(parts()).toHaveLength(3);
  expect(parts().join("")).toBe(pangram);
  expect(app.view("label").scrollWidth).toBe(120);

  view.SetTextLineBreakMode(LineBreakMode.TruncateHead);
  await app.settle();
  expect(parts()).toHaveLength(2);
  // Cut at the head, the end of the text is in the second node.
  expect(parts()[1]).toMatch(/lazy dog$/);

  view.SetText("short");
  await app.settle();
  // A text that fits is one node again, whether it became shorter or, as below, the label wider.
  expect(parts()).toEqual(["short"]);
  view.SetText(pangram);
  view.SetWidth(600);
  await app.settle();
  expect(parts()).toEqual([pangram]);
});

test("texts are never markup, with a style or without", async () => {
  const text = "<b>a</b> & b";
  add(text, 200, 20);
  const formatted = new ui.MobileVylUiFormattedTextView();
  app.root.AddView(formatted);
  const transforms = [{ type: "bold" }, { type: "bgcolor", value: "#FFFF00" }];
  // Position 3 is the "a" behind "<b>", and the end position 4 is no longer part of the range.
  formatted.SetFormattedText(text, JSON.stringify({ indices: [{ startpos: 3, endpos: 4, transforms }] }));
  await app.settle();
  expect(app.texts()).toContain(text);
  // A parsed text would have left a real b element here.
  expect(document.querySelector(".text b")).toBeNull();
  const [styled] = document.querySelectorAll<HTMLElement>(".text span");
  expect([styled.textContent, styled.style.fontWeight]).toEqual(["a", "700"]);
});

test("widths are those of the text as it shows", async () => {
  add("another");
  await app.settle();
  const view = add("the case");
  const width = view.MeasureText("the case", 20);
  view.SetTextTransform(TextTransform.Uppercase);
  expect(view.MeasureText("the case", 20)).toBeGreaterThan(width);
  view.SetTextTransform(TextTransform.Capitalize);
  // Capitalized, the text must be as wide as one that was written "The Case" in the first place.
  expect(view.MeasureText("the case", 20)).toBe(new ui.MobileVylUiTextView().MeasureText("The Case", 20));
  await app.settle();
  // biome-ignore lint/performance/useDomNodeTextContent: the text as it shows
  expect(app.view("label").innerText).toBe("The Case");
  view.SetTextTransform(TextTransform.None);
  await app.settle();
  // The case is taken away, laid out and set again. This time the text is read without waiting, so
  // the capitals must be there at once.
  view.SetTextTransform(TextTransform.Capitalize);
  // biome-ignore lint/performance/useDomNodeTextContent: the text as it shows
  expect(app.view("label").innerText).toBe("The Case");
});

test("a view in a text lies at its corner", async () => {
  // An app of its own, which hides the one that the other tests share.
  const app = await startApp();
  for (const isMultiline of [false, true]) {
    const text = new app.ui.MobileVylUiTextView();
    app.root.AddView(text);
    text.SetIsMultiline(isMultiline);
    text.SetText("Valve");
    text.SetLeftInset(30);
    const badge = text._AddView(new app.ui.MobileVylUiContainerView());
    badge?.SetPlatformTargetId("badge");
    badge?.SetDimensions(10, 10);
    await app.settle();
    // The badge has no insets, so it begins where the text does: 30 from the left and at the top,
    // not behind the letters.
    expect([app.frame("badge").left, app.frame("badge").top]).toEqual([30, 0]);
    // The second round uses the id "badge" again.
    app.root.RemoveAllViews();
  }
});
