/*
 * Lays out the container in a running page and reads the measured sizes, settling after each
 * change because layout comes later.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { MobileVylUiView } from "../../framework/ui.ts";
import { AutoWidth } from "./AutoWidth.ts";

const app = await startApp();

test("a control is as wide as there is room for, up to its limit, and its container as high as the control", async () => {
  const control = new MobileVylUiView();
  control.SetHeight(50);
  const container = new AutoWidth(control, 8, 400);
  app.root.AddView(container);
  const measured: number[][] = [];
  // With 8 of padding on both sides, 1000 leaves 984, cut to 400; 300 leaves 284 and 410 leaves
  // 394. The height is 50 + 16.
  for (const width of [1000, 300, 410]) {
    container.SetWidth(width);
    await app.settle();
    measured.push([control.GetWidth(), container.GetHeight()]);
  }
  expect(measured).toEqual([
    [400, 66],
    [284, 66],
    [394, 66],
  ]);
  control.SetHeight(90);
  await app.settle();
  expect(container.GetHeight()).toBe(106);

  const unlimited = new AutoWidth(new MobileVylUiView());
  unlimited.SetWidth(1000);
  app.root.AddView(unlimited);
  await app.settle();
  expect(unlimited.m_control.GetWidth()).toBe(1000);
});
