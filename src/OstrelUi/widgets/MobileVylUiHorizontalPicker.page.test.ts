/*
 * Lays pickers out in a running app and checks their places, their active choice and their
 * colours. The app is started once and shared by the tests, so its root is emptied before each of
 * them. Places are read after `settle`, and taps find a button by its title. The colour test never
 * adds its picker to the root, as styles are applied at once.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { ButtonState } from "../../framework/bridge/enums.ts";
import { MobileVylUiHorizontalPicker } from "./MobileVylUiHorizontalPicker.ts";

const app = await startApp();
beforeEach(() => app.root.RemoveAllViews());

function create(width?: number): MobileVylUiHorizontalPicker {
  const picker = new MobileVylUiHorizontalPicker();
  picker.Configure({ width, height: 32 });
  return picker;
}
const places = (picker: MobileVylUiHorizontalPicker) =>
  picker.GetViews().map((button) => [button.GetLeftPosition(), button.GetWidth()]);
const active = (picker: MobileVylUiHorizontalPicker) => picker.GetViews().map((button) => button.IsActive());

test("buttons share the width and overlap by one line, also when the picker is resized", async () => {
  const fixed = create(255);
  fixed.SetTitles("Small", "Medium", "Large");
  const icons = create(311);
  icons.SetNumChoices(10);
  const stretched = create();
  stretched.SetTitles("Model", "View");
  app.root.AddView(fixed);
  app.root.AddView(icons);
  stretched.FitInView(app.root, 10, 100, 10, 0);
  await app.settle();
  // 254 / 3 gives 84, and the shared line makes it 85, so each button starts 84 after the one
  // before.
  expect(places(fixed)).toEqual([
    [0, 85],
    [84, 85],
    [168, 85],
  ]);
  // 310 / 10 is 31, plus 1 is 32. The tenth button starts at 9 * 31 = 279 and ends at 311 exactly.
  expect(places(icons).at(-1)).toEqual([279, 32]);
  const width = app.root.GetWidth() - 20;
  expect(places(stretched)[0]).toEqual([10, Math.floor((width - 1) / 2) + 1]);

  stretched.SelectChoice(1);
  stretched.AlignRightToRight(app.root, 200);
  await app.settle();
  // The right margin grows from 10 to 200, so the picker is 190 narrower, and one more goes for
  // the line.
  expect(places(stretched)[1][1]).toBe(Math.floor((width - 191) / 2) + 1);
  expect(active(stretched)).toEqual([false, true]);

  // Made anew with the same number and size, they have their places all the same.
  fixed.UpdateLayout();
  await app.settle();
  expect(places(fixed)[2]).toEqual([168, 85]);
});

test("a tap makes a choice active; its owner hears of every one, also of the one that was active", async () => {
  const picker = create(200);
  const picked: number[] = [];
  picker.SetTitles("Favorites", "Recent");
  picker.OnChoicePicked = (index) => picked.push(index);
  app.root.AddView(picker);
  await app.settle();
  expect(active(picker)).toEqual([true, false]);
  await app.tap("Recent");
  await app.tap("Recent");
  expect([active(picker), picker.GetLastSelectedIndex()]).toEqual([[false, true], 1]);
  // No button has the index -1, so the active one is just switched off, but the owner still hears
  // of it.
  picker.SelectChoice(-1);
  expect(active(picker)).toEqual([false, false]);
  expect(picked).toEqual([1, 1, -1]);

  // As many titles keep the buttons, another number doesn't.
  const [first] = picker.GetViews();
  picker.SetTitles("Pinned", "Last");
  expect([picker.GetViews()[0], picker.GetTitleAt(0)]).toEqual([first, "Pinned"]);
  // Three instead of two: the old buttons are destroyed, and the new ones have an icon and no
  // label, so the title reads as empty.
  picker.SetIcons("pen_32.png", "highlighter_32.png", "pen_32.png");
  expect([first.__destroyed, picker.GetTitleAt(0)]).toEqual([true, ""]);
});

test("the active choice has no line in its own colour, and gets it back", () => {
  const picker = create(200);
  picker.SetTitles("One", "Two");
  const [one] = picker.GetViews();
  // The background is made unsigned, so that it equals the picker's colour even if the view holds
  // it as a signed number.
  const look = () => [
    one.GetBackgroundColor() >>> 0,
    one.GetBorderWidth(),
    one.GetLabelView()?.GetTextColor(),
  ];
  expect(look()).toEqual([picker.activeBackgroundColor, 0, picker.activeForegroundColor]);
  one._AddState(ButtonState.Pressed);
  // A press changes just the background; border and text stay as the active look left them.
  expect(look()).toEqual([picker.pressedColor, 0, picker.activeForegroundColor]);
  one._RemoveState(ButtonState.Pressed);
  picker.SelectChoice(1);
  expect(look()).toEqual([picker.inactiveBackgroundColor, 1, picker.inactiveForegroundColor]);
});

test("a derived picker grows until its titles fit", async () => {
  class Growing extends MobileVylUiHorizontalPicker {
    override ShouldCheckForClipping(): boolean {
      return true;
    }
  }
  const picker = new Growing();
  picker.Configure({ width: 60, height: 32 });
  picker.SetTitles("A rather long title", "B");
  app.root.AddView(picker);
  await app.settle();
  expect(picker.IsClipping()).toBe(false);
  const [first, second] = places(picker);
  expect(first[1]).toBe(second[1]);
  // Both buttons grow by the same margin, and the bar takes their sum. From 2w the layout gets
  // floor((2w - 1) / 2) + 1 = w again, so the widths hold.
  expect(picker.GetWidth()).toBe(2 * first[1]);
});
