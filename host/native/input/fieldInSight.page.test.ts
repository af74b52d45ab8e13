/*
 * Shrinks the browser's window, as a keyboard on the screen would, while a row of a long list has
 * the focus, and checks where that row ends up and that OnScrollStarted stays silent.
 */
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import type { MobileVylUiTextView } from "../../../src/framework/ui.ts";
import { startApp } from "../../../test/support/app.ts";

test("a field that was touched stays in sight when the keyboard takes its room, and nobody is told of scrolling", async () => {
  const [width, height] = [innerWidth, innerHeight];
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  let scrolls = 0;
  list.OnScrollStarted = () => void scrolls++;
  list.CreateItemView = () => new app.ui.MobileVylUiTextField();
  list.ConfigureItemView = (view, position) => (view as MobileVylUiTextView).SetText(`Row ${position}`);
  list.SetRowHeight(50);
  list.SetItemCount(200);
  app.root.AddView(list);
  await app.settle();
  await app.tap({ x: 100, y: height - 60 });
  const bottom = () => document.activeElement?.getBoundingClientRect().bottom;
  expect(bottom()).toBeGreaterThan(height - 100);
  await page.viewport(width, 300);
  // The field is scrolled no further than it must be, so its lower edge meets the window's new one
  // at 300.
  await expect.poll(() => Math.round(bottom() ?? 0)).toBe(300);
  await page.viewport(width, height);
  expect(scrolls).toBe(0);
});
