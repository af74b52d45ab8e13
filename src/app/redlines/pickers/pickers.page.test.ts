/*
 * Drives the colour picker, the symbol picker and the page of a photo in a started app, with real
 * taps and finger moves, and checks sizes, texts and what the hooks report. The first two tests
 * share the app that is started on loading; the others start it again, yet still reach it through
 * the same `app` constant. Views get a target id before they are tapped, because taps and frames
 * go by id or by shown text.
 */
import { expect, test, vi } from "vitest";
import { startApp } from "../../../../test/support/app.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import { type MediaRecord, RedlineMediaPage } from "../../media/RedlineMediaPage.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import { REDLINE_COLOR } from "../vocabulary.ts";
import { ColorPicker } from "./ColorPicker.ts";
import { SymbolPicker } from "./SymbolPicker.ts";

const app = await startApp({ device: "phone" });

test("the pane of colours has as many columns as fill it; a press on a colour takes it", async () => {
  const colors = (count: number) =>
    Array.from({ length: count }, (_, r) => ({ name: `${r}`, r, g: 0, b: 0, t: 255 }));
  // Reads the size while the pane is open, then removes pane and picker, so that one count leaves
  // nothing behind for the next.
  const sizeFor = (count: number) => {
    const picker = new ColorPicker(0, colors(count));
    app.root.AddView(picker);
    picker.ShowColorPane(picker);
    const pane = picker.m_colorPane;
    const size = [pane?.m_width, pane?.m_height];
    pane?.Dismiss();
    app.root.RemoveView(picker);
    return size;
  };
  // Each expected side is a multiple of 37 plus 7: 81 is 2 * 37 + 7, 155 is 4 * 37 + 7. So 8
  // colours stand 4 by 2, 63 stand 9 by 7, and 7 take the same 3 by 3 as 9 do.
  expect([7, 8, 9, 10, 63, 66].map(sizeFor)).toEqual([
    [118, 118],
    [155, 81],
    [118, 118],
    [192, 81],
    [340, 266],
    [303, 303],
  ]);

  const picker = new ColorPicker(REDLINE_COLOR[0]);
  picker.SetPlatformTargetId("swatch");
  app.root.AddView(picker);
  const heard: unknown[] = [];
  // Also records that `m_color` has already changed when the hook runs. The exact list below
  // proves a single call.
  picker.OnColorSelected = (color, position) => heard.push(picker.m_color === color, color.name, position);
  await app.settle();
  await app.tap("swatch");
  await app.settle();
  picker.m_colorGridView?.GetItemView(2)?.SetPlatformTargetId("yellow");
  await app.tap("yellow");
  expect(heard).toEqual([true, "Yellow", 2]);
});

/**
 * Puts a finger down on the target and lifts it `way` to the right of the centre. To test sliding
 * off, `way` must be more than half the target's width.
 */
const pressUnsteadily = async (id: string, way: number) => {
  const { left, top, width, height } = app.frame(id);
  const finger = app.finger();
  await finger.down(id);
  await finger.move(left + width / 2 + way, top + height / 2);
  await finger.up();
};

test("a press that isn't steady opens the colours; a finger that slides off doesn't", async () => {
  const picker = new ColorPicker(REDLINE_COLOR[0]);
  picker.SetPlatformTargetId("color");
  app.root.AddView(picker);
  await app.settle();
  await pressUnsteadily("color", 40);
  expect(picker.m_colorPane).toBeNull();
  await pressUnsteadily("color", 12);
  expect(picker.m_colorPane).not.toBeNull();
});

test("symbols stand in a grid, the user's own in a list; a missing picture gives way to the name", async () => {
  await startApp({ device: "phone" });
  // Set before the picker is made, since its constructor already looks the symbol up in these
  // lists.
  MarkupControlConfigs.Symbols = {
    standard: ["arrow", "oxa_valve", "oxa_flag"],
    custom: ["Pump station", "Hydrant"],
  };
  const picker = new SymbolPicker("nowhere");
  picker.SetPlatformTargetId("symbol");
  const heard: string[] = [];
  picker.OnSymbolSelected = (name) => heard.push(name);
  app.root.AddView(picker);
  await app.settle();
  expect(app.texts()).toEqual(["nowhere"]);
  await app.tap("symbol");
  // One line of standard symbols and two of custom ones, with the selector: 48 + 50 and 96 + 50.
  expect([picker.m_standardHeight, picker.m_customHeight]).toEqual([98, 146]);
  await app.tap("Custom");
  picker.m_customListView?.GetItemView(1)?.SetPlatformTargetId("hydrant");
  await pressUnsteadily("hydrant", 12);
  expect(heard).toEqual(["Hydrant"]);
  expect(picker.m_symbolType).toBe(1);
});

test("a photo that has to be turned takes all the height that its page has left", async () => {
  await startApp({ device: "phone" });
  vi.spyOn(MobileVyl.Project, "RequestApplicationQuery").mockReturnValueOnce(
    Promise.Resolve({ orientation: 90 }),
  );
  const page = new RedlineMediaPage({ fileName: "/device/Pictures/tank.jpg", mediaType: "photo" }, 0, false);
  page.FitInView(app.root);
  for (let turn = 0; turn < 3; turn++) await app.settle();
  const image = page.m_imageView;
  expect(image?.GetHeight()).toBeGreaterThan(100);
  // A square keeps its outline in a quarter turn, so the turned photo still fits its place.
  expect(image?.GetWidth()).toBe(image?.GetHeight());
});

test("a photo's page gives back what people have entered", async () => {
  await startApp({ device: "phone" });
  const photo = { fileName: "/device/Pictures/tank.jpg", imageTitle: "site.view.jpg", mediaType: "photo" };
  const page = new RedlineMediaPage(photo, -1, true);
  const heard: unknown[] = [];
  page.OnConfirmPressed = (record, position) => heard.push(record, position);
  page.FitInView(app.root);
  await app.settle();
  expect(page.m_nameTextbox.GetText()).toBe("site.view");
  page.m_confirmButton.SetPlatformTargetId("confirm");
  await app.tap("confirm");
  expect(heard).toEqual([{ ...photo, ext: ".jpg", description: "" }, -1]);

  // Typed as `object` so that the cast to `MediaRecord` compiles although the title is a number.
  const odd: object = { imageTitle: 17, mediaType: "photo" };
  expect(new RedlineMediaPage(odd as MediaRecord, 0, true).m_nameTextbox.GetText()).toBe("17");

  const titles = (...names: string[]) => names.map((imageTitle) => ({ fileName: "", imageTitle }));
  const free = (path: string, ...names: string[]) =>
    RedlineMediaPage.CheckForDuplicateName(path, titles(...names));
  // The folder is cut off, after a slash or a backslash. A taken name gets the first free number
  // before its extension, and `A.jpg` doesn't take `a.jpg`, since case counts.
  expect([
    free("dir/a.jpg"),
    free("dir/a.jpg", "a.jpg", "a_1.jpg", "a_2.jpg"),
    free("a.jpg", "A.jpg"),
    free("dir\\photo", "photo"),
  ]).toEqual(["a.jpg", "a_3.jpg", "a.jpg", "photo_1"]);
});
