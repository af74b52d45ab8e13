import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();
const names = ["Concrete", "Steel", "Timber", "Glass", "Brick"];
let dropDown: InstanceType<typeof app.ui.MobileVylUiDropDownControl>;

beforeEach(async () => {
  await app.unload();
  dropDown = new app.ui.MobileVylUiDropDownControl();
  app.root.AddView(dropDown);
  dropDown.SetPlatformTargetId("box");
  dropDown.GetOptionsContainer().SetPlatformTargetId("frame");
  dropDown.OnCreateOptionView = () => new app.ui.MobileVylUiTextView();
  dropDown.OnConfigureOptionView = (view, position) =>
    (view as InstanceType<typeof app.ui.MobileVylUiTextView>).SetText(names[position]);
  dropDown.SetWidth(200);
  dropDown.SetLeftInset(20);
  dropDown.SetTopInset(100);
  dropDown.SetOptionCount(names.length);
  dropDown.SetPlaceholderText("Choose");
  await app.settle();
});

test("a tap opens the options, another chooses one; a tap beside them leaves the choice", async () => {
  await app.tap("Choose");
  expect(app.texts()).toEqual(expect.arrayContaining(["Choose", "Concrete", "Steel", "Timber"]));
  await app.tap("Steel");
  expect([app.texts(), dropDown.m_selectedOptionIndex]).toEqual([["Steel"], 1]);
  await app.tap("box");
  await app.tap({ x: 500, y: 500 });
  expect([app.texts(), dropDown.m_isOpen]).toEqual([["Steel"], false]);
});

test.each([
  ["below, over the shared border", 100, false, 128],
  ["above when asked to", 100, true, 11],
  ["above when there is no room below", -60, false, -149],
  ["below when there is no room above", 50, true, 78],
])("the options lie %s", async (_where, top, openUpwards, frameTop) => {
  // Negative ones count from the screen's lower end.
  const fromTop = (y: number) => (y < 0 ? app.root.GetHeight() + y : y);
  dropDown.SetTopInset(fromTop(top));
  dropDown.SetOpenUpwards(openUpwards);
  await app.settle();
  await app.tap("box");
  expect(app.frame("frame")).toEqual({ left: 20, top: fromTop(frameTop), width: 200, height: 90 });
});

test("options that fit neither above nor below lie over the box, inside the screen", async () => {
  const height = app.root.GetHeight();
  dropDown.SetVisibleOptionRowsCount(Math.floor(height / 30) - 1);
  dropDown.SetTopInset(height / 2);
  await app.settle();
  await app.tap("box");
  const frame = app.frame("frame");
  expect(frame.top).toBeGreaterThanOrEqual(0);
  expect(frame.top + frame.height).toBeLessThanOrEqual(height);
});

test("keys open the options, go through them, choose one and come back", async () => {
  const box = app.view("box");
  box.focus();
  await app.type("{Enter}");
  expect(document.activeElement?.textContent).toBe("Concrete");
  for (const key of ["{ArrowDown}", "{ArrowDown}", "{Enter}"]) await app.type(key);
  expect([dropDown.m_selectedOptionIndex, dropDown.m_isOpen, document.activeElement]).toEqual([
    2,
    false,
    box,
  ]);
  for (const key of ["{Enter}", "{Escape}"]) await app.type(key);
  expect([dropDown.m_isOpen, document.activeElement]).toEqual([false, box]);
});
