/*
 * Drives the colour pickers in a started app, partly by calling a control's own handlers and
 * partly by tapping screen positions, and checks what they show and report. The tests share one
 * app whose root is emptied before each of them, so a view left by one can't lie in the way of
 * another's taps. Layout is settled before a tap, since the coordinates are worked out from sizes:
 * a preview 48 high, a list of presets 120 high, and an overlap of 2 between them.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { giveBackKeyToOverlays } from "../dialogs/overlays.ts";
import { ColorPickerView } from "./ColorPickerView.ts";
import { FullColorPickerView } from "./FullColorPickerView.ts";

const app = await startApp();
beforeEach(() => app.root.RemoveAllViews());

test("a palette tells which swatch was pressed, and marks it", () => {
  const palette = new ColorPickerView([0xed1c24, 0xffffff, 0x880015, { red: 1, green: 2, blue: 3 }], false);
  const picked: unknown[] = [];
  palette.OnColorPicked = (color) => picked.push(color);
  expect([palette.m_width, palette.m_height, palette.GetSelectedColor()]).toEqual([120, 120, 0xed1c24ff]);
  const press = (index: number) => palette.m_colorButtons[index]._OnPressed(palette.m_colorButtons[index]);
  // The first swatch is selected from the start, so pressing it reports nothing; only the press on
  // the third reaches `picked`.
  press(0);
  press(2);
  expect(picked).toEqual([{ red: 0x88, green: 0, blue: 0x15, alpha: 255 }]);
  expect(palette.GetSelectedColor(false)).toBe(0x880015);
  // No swatch has this colour, so nothing is selected and the box is hidden. The record set next
  // equals the fourth swatch and reads back as 0x010203ff, because an alpha left out counts as
  // 255.
  palette.SetSelectedColor(0x12345678);
  expect([palette.GetSelectedColor(), palette.m_selectionBox.m_visible]).toEqual([undefined, false]);
  palette.SetSelectedColor({ red: 1, green: 2, blue: 3 });
  expect([palette.GetSelectedColor(), palette.m_selectionBox.m_visible]).toEqual([0x010203ff, true]);
  expect(new ColorPickerView().m_width).toBe(288);
});

test("sliders, numbers, preview and presets agree; a chosen preset closes the list", async () => {
  const picker = new FullColorPickerView();
  const settled: number[][] = [];
  picker.UpdateColorOnDragCompleted = (...color) => settled.push(color);
  picker.SetDimensions(400, 150);
  app.root.AddView(picker);
  await app.settle();
  const numbers = () => picker.m_channels.map(({ value }) => value.GetText());
  const preset = () => picker.m_colorPickerView.m_selectedIndex;
  expect([numbers(), preset(), picker.m_colorPreview.GetBackgroundColor()]).toEqual([
    ["0", "0", "0"],
    -1,
    0xff,
  ]);

  picker.UpdateSlider(211, 211, 211);
  expect(preset()).toBe(1);
  // A change during a drag updates the number and the preset but adds nothing to `settled`; the
  // completed drag does. `UpdateSlider` reports by itself, which gives the first entry there.
  picker.m_channels[2].slider._OnValueChanged(212);
  expect([numbers(), preset()]).toEqual([["211", "211", "212"], -1]);
  picker.m_channels[2].slider._OnDragCompleted(212);

  const preview = { x: 380, y: 75 };
  await app.tap(preview);
  expect(picker.m_dropDownContainer.IsVisible()).toBe(true);
  // The last of the presets.
  await app.tap({ x: 400 - 32, y: 75 + 24 + 120 - 34 });
  expect([picker.m_dropDownContainer.IsVisible(), picker.GetRGBValue()]).toEqual([
    false,
    { red: 31, green: 78, blue: 121 },
  ]);
  expect(settled).toEqual([
    [211, 211, 211],
    [211, 211, 212],
    [31, 78, 121],
  ]);
});

test("who can't see the colours hears them", async () => {
  const picker = new FullColorPickerView();
  picker.SetDimensions(400, 150);
  app.root.AddView(picker);
  picker.UpdateSlider(31, 78, 121);
  await app.settle();
  const sliders = [...document.querySelectorAll<HTMLElement>("input[type=range]")];
  const names = () => sliders.map((slider) => slider.ariaLabelledByElements?.[0].textContent);
  await expect.poll(names).toEqual(["R", "G", "B"]);
  const buttons = () => [...document.querySelectorAll("[role=button][aria-label]")];
  expect(buttons().map(({ ariaLabel }) => ariaLabel)).toContain("Color");
  await app.tap({ x: 380, y: 75 });
  // With the list open, the preset that equals the picker's colour must be the only button marked
  // as pressed.
  const chosen = buttons().filter(({ ariaPressed }) => ariaPressed === "true");
  expect(chosen.map(({ ariaLabel }) => ariaLabel)).toEqual(["R 31, G 78, B 121"]);
});

test("the list of presets lies at its preview, also on a page that was scrolled, and above it at the screen's end", async () => {
  const page = new MobileVylUiVerticalScrollView();
  page.FitInView(app.root);
  const above = new MobileVylUiView();
  above.SetHeight(1000);
  const picker = new FullColorPickerView();
  picker.SetHeight(150);
  const below = new MobileVylUiView();
  below.SetHeight(1000);
  page.FillV([above, picker, below], 0, 0, 0, null);
  await app.settle();
  const preview = picker.m_colorPreviewContainer;
  const list = picker.m_dropDownContainer;
  const height = app.root.GetHeight();
  // The picker takes 1000 to 1150 of the page, so the middle of its preview is at 1075; scrolled
  // by 900, that is 175 on the screen. In the second case the screen ends at 1200 of the page: the
  // preview ends at 1099, which leaves 101 for a list that needs 118, so it has to open above.
  for (const [offset, isBelow] of [
    [900, true],
    [1200 - height, false],
  ] as const) {
    page.ScrollToVerticalOffset(offset);
    await app.settle();
    await app.tap({ x: app.root.GetWidth() - 20, y: 1075 - offset });
    const top = preview.GetTopPositionRelativeToScreen();
    expect(list.GetTopPositionRelativeToScreen()).toBe(isBelow ? top + 48 - 2 : top + 2 - 120);
    // The open list takes the back key and closes, so the next round starts with a closed one.
    expect([giveBackKeyToOverlays(), list.IsVisible()]).toEqual([true, false]);
  }
  page.RemoveView(picker);
  expect(app.root.GetViews()).toEqual([page]);
});

test("in a dialog the list opens above it, and a press beside it closes it", async () => {
  const dialog = new MobileVylUiContainerView();
  const picker = new FullColorPickerView();
  picker.SetDimensions(340, 150);
  dialog.Configure({ width: 360, height: 300, background: 0xffffffff });
  dialog.AddView(picker);
  dialog.PresentCentered(null, 0, true);
  await app.settle();
  const preview = picker.m_colorPreviewContainer;
  const open = () =>
    app.tap({
      x: preview.GetLeftPositionRelativeToScreen() + 10,
      y: preview.GetTopPositionRelativeToScreen() + 10,
    });
  const list = picker.m_dropDownContainer;
  await open();
  const [left, top] = [list.GetLeftPositionRelativeToScreen(), list.GetTopPositionRelativeToScreen()];
  // The first preset lies over the sliders.
  await app.tap({ x: left + 20, y: top + 20 });
  expect([picker.GetRGBValue(), list.IsVisible()]).toEqual([{ red: 255, green: 255, blue: 255 }, false]);
  await open();
  // The list is 120 high, so this is 80 past its end. The press may close the list, but not the
  // dialog.
  await app.tap({ x: left + 20, y: top + 200 });
  expect([list.IsVisible(), dialog.__destroyed]).toEqual([false, false]);
});
