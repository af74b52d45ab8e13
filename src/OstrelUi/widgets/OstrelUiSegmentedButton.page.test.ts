/*
 * Builds a strip of two segments in a running app and checks its layout, then selects by code and
 * by press. `look` gathers background, weight and active state of each button, so every check
 * covers the segment that loses the selection too.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { FontWeight } from "../../framework/bridge/enums.ts";
import { OstrelUiSegmentedButton } from "./OstrelUiSegmentedButton.ts";

const app = await startApp();

test("one segment at a time is selected, and reported once; all are as high as the strip", async () => {
  const strip = new OstrelUiSegmentedButton(["Details", "Inspections"], 100);
  const picked: number[] = [];
  strip.OnItemSelected = (index) => picked.push(index);
  strip.SetSegmentHeight(32);
  app.root.AddView(strip);
  await app.settle();
  const [first, second] = strip._buttons;
  // The second segment starts at 99 and not 100, because neighbours overlap by one border.
  expect([strip.GetWidth(), second.GetLeftPosition(), second.GetHeight()]).toEqual([200, 99, 32]);
  const look = () =>
    strip._buttons.map((button) => [
      button.GetBackgroundColor(),
      button.GetLabelView()?.GetTextWeight(),
      button.IsActive(),
    ]);
  const selected = [0x008be1ff, FontWeight.Bold, true];
  const idle = [0, FontWeight.Normal, false];
  expect([strip.GetSelectedSegment(), look()]).toEqual([-1, [idle, idle]]);
  strip.SetSelectedSegment(0);
  // Setting the same index again must add nothing to `picked`, hence a single 0 there.
  strip.SetSelectedSegment(0);
  second.OnPressGesture();
  expect([picked, look()]).toEqual([
    [0, 1],
    [idle, selected],
  ]);
  strip.SetForegroundColor(0xffffffff);
  expect(first.GetLabelView()?.GetTextColor()).toBe(0xffffffff);
});
