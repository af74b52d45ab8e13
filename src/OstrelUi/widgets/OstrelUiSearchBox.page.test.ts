/*
 * Taps and types into a search box in a running app, and checks focus, visible texts and the
 * reports of clearing. The steps share one box, so the typing at the end relies on the earlier
 * taps having left it empty.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { OstrelUiSearchBox } from "./OstrelUiSearchBox.ts";

const app = await startApp();

test("a press on the icon or beside the field leads into an empty box; what is in it can be cleared", async () => {
  const box = new OstrelUiSearchBox();
  box.SetWidth(300);
  app.root.AddView(box);
  const cleared: boolean[] = [];
  box.OnSearchValueChange = (value, wasCleared) => wasCleared && cleared.push(value === "");
  // The middle of the icon, a square of 48 at the right end: 300 - 24 = 276.
  const icon = { x: 276, y: 24 };
  for (const place of [icon, { x: 100, y: 3 }, { x: 100, y: 24 }]) {
    await app.tap(place);
    expect(box.IsFocused()).toBe(true);
    (document.activeElement as HTMLElement).blur();
    await app.settle();
    expect(box.IsFocused()).toBe(false);
  }
  expect(app.texts()).toEqual(["Search"]);
  await app.tap({ x: 100, y: 24 });
  await app.type("pump");
  expect([box.m_box.GetText(), app.texts()]).toEqual(["pump", []]);
  await app.tap(icon);
  expect([cleared, box.IsFocused(), app.texts()]).toEqual([[true], true, ["Search"]]);
});
