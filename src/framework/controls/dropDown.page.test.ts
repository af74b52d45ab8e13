/*
 * Runs drop-downs in a page and checks them by what a user meets: texts, frames, focus and roles.
 * One app serves all tests; before each it is unloaded and gets a fresh drop-down of five options,
 * whose box and options frame have the ids that taps and lookups use. After changes the tests
 * await app.settle() before they measure.
 */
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
  // Option views are made blank and get their text by position, so a selected index is also an
  // index into names.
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
  // The box still shows its placeholder while the list is open. Further texts are allowed, as
  // there are more options than the three rows that show.
  expect(app.texts()).toEqual(expect.arrayContaining(["Choose", "Concrete", "Steel", "Timber"]));
  await app.tap("Steel");
  expect([app.texts(), dropDown.m_selectedOptionIndex]).toEqual([["Steel"], 1]);
  await app.tap("box");
  // The box spans 20 to 220 from the left, so 500 lies beside it.
  await app.tap({ x: 500, y: 500 });
  expect([app.texts(), dropDown.m_isOpen]).toEqual([["Steel"], false]);
});

// The frame has three rows of 30 and overlaps the box by 1. Above a box at 100 it starts at 100 +
// 1 - 90 = 11, below it at 100 + 28 = 128. Above a box at 50 it would start at -39, so it goes
// below, to 78.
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

test("people see that there are more options for as long as they are open", async () => {
  const isMarked = () => document.querySelector(".scroll-indicator.shown") !== null;
  await app.tap("box");
  expect(isMarked()).toBe(true);
  // The next step waits for a change of this bar's class; without one the test would not get on.
  const bar = document.querySelector(".scroll-indicator") as Element;
  // Elsewhere the mark would go after a moment.
  await new Promise((resolve) => new MutationObserver(resolve).observe(bar, { attributeFilter: ["class"] }));
  await app.settle();
  expect(isMarked()).toBe(true);
  dropDown.CloseOptions();
  await app.settle();
  expect(isMarked()).toBe(false);
});

test("keys open the options, go through them, choose one and come back", async () => {
  const box = app.view("box");
  box.focus();
  await app.type("{Enter}");
  expect(document.activeElement?.textContent).toBe("Concrete");
  for (const key of ["{ArrowDown}", "{ArrowDown}", "{Enter}"]) await app.type(key);
  // Enter opened the list at Concrete, and two steps down reach index 2, Timber. Choosing hands
  // the focus back to the box.
  expect([dropDown.m_selectedOptionIndex, dropDown.m_isOpen, document.activeElement]).toEqual([
    2,
    false,
    box,
  ]);
  for (const key of ["{Enter}", "{Escape}"]) await app.type(key);
  expect([dropDown.m_isOpen, document.activeElement]).toEqual([false, box]);
});

test("keys go on into a field over which the options open, and lead into them by the arrow down", async () => {
  const field = new app.ui.MobileVylUiTextField();
  dropDown.m_currentOptionView.RemoveAllViews();
  dropDown.m_currentOptionView.AddView(field);
  field.OnChange = () => {
    dropDown.OpenOptions();
    // The number of options changes during typing: 4 after one character, 3 after two, then 2.
    dropDown.SetOptionCount(Math.max(names.length - field.GetText().length, 2));
  };
  field.SetFocus();
  await app.type("no 7{Enter} x");
  // Enter and the space stay with the field and choose no option, so the index is still -1.
  expect([field.GetText(), dropDown.m_isOpen, dropDown.m_selectedOptionIndex]).toEqual(["no 7 x", true, -1]);
  const input = document.activeElement;
  await app.type("{ArrowDown}{ArrowDown}");
  // The first arrow enters the list at Concrete, the second goes on to Steel, the last of the two
  // options left.
  expect(document.activeElement?.textContent).toBe("Steel");
  await app.type("{Escape}");
  expect([dropDown.m_isOpen, document.activeElement]).toEqual([false, input]);
});

test("an open list touches its box when its number of rows changes, and is never larger than the screen", async () => {
  const height = app.root.GetHeight();
  dropDown.SetOpenUpwards(true);
  dropDown.SetTopInset(300);
  await app.settle();
  await app.tap("box");
  const { top } = app.frame("frame");
  dropDown.SetOptionCount(1);
  await app.settle();
  // The lower edge stays in place: over a box at 300 the frame starts at 211 with three rows and
  // at 271 with one, and both end at 301.
  expect(app.frame("frame")).toMatchObject({ top: top + 60, height: 30 });
  dropDown.SetOptionCount(100);
  dropDown.SetVisibleOptionRowsCount(100);
  await app.settle();
  // A hundred rows of 30 would need 3000, so the list is cut to the screen's height.
  expect(app.frame("frame")).toMatchObject({ top: 0, height });
  dropDown.SetVisibleOptionRowsCount(3);
  await app.settle();
  expect(app.frame("frame")).toMatchObject({ top, height: 90 });
});

test("whoever slides off an option before letting go has chosen none", async () => {
  await app.tap("box");
  const { left, top, width } = app.frame("frame");
  const option = [...app.view("frame").querySelectorAll("[role=button]")][0];
  for (const [type, x] of [
    ["pointerdown", left + 10],
    ["pointermove", left + width + 30],
    ["pointerup", left + width + 30],
  ] as const) {
    // All three events go to the option itself; only their coordinates tell that the pointer has
    // left it.
    option.dispatchEvent(
      new PointerEvent(type, { bubbles: true, clientX: x, clientY: top + 10, pointerId: 1 }),
    );
  }
  await app.settle();
  expect(dropDown.m_selectedOptionIndex).toBe(-1);
});

test("a drop-down is a button from its first text on", async () => {
  const late = new app.ui.MobileVylUiDropDownControl();
  late.SetPlatformTargetId("late");
  app.root.AddView(late);
  await app.settle();
  expect(app.view("late").role).toBeNull();
  late.SetPlaceholderText("Choose later");
  await app.settle();
  // A tabIndex of 0 puts the drop-down among the elements the Tab key reaches.
  expect([app.view("late").role, app.view("late").tabIndex]).toEqual(["button", 0]);
});
