/*
 * Drives the date, slider and switch controls in a running app with fingers and keys, and checks
 * what is told of them and what screen readers call them. Before each test the app starts again on
 * its controls screen, and an observer gathers in one list what the report line says. Some tests
 * compare that list; others build views of their own and use their callbacks or the names on their
 * elements. User input is reported through a queue, so checks after it settle or poll first where
 * they need to.
 */
import { beforeEach, expect, test } from "vitest";
import type {
  MobileVylUiAdapterView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../src/framework/ui.ts";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();

/** What the screen's line on top has said. */
let heard: (string | null)[];
const watching = new MutationObserver(() => heard.push(app.view("report").textContent));

beforeEach(async () => {
  await startApp({ screen: "controls" });
  heard = [];
  watching.observe(app.view("report"), { childList: true, characterData: true, subtree: true });
});

const input = (id: string) => app.view(id) as HTMLInputElement;

test("a typed date counts once it is whole; what is no date gives way to the last one", async () => {
  input("Any day").focus();
  // Month, day, then year: digit by digit the year passes through 0002, 0020 and 0201, all before
  // the year 1000 and so invalid, and 2017 is the first to be told.
  await app.type("12242017");
  expect(heard).toEqual(["Any day: Sun Dec 24 2017"]);
  // The year is now incomplete: the browser gives an empty value and calls it invalid, so the last
  // date is kept for the blur.
  await app.type("{Backspace}");
  expect(input("Any day").value).toBe("");
  input("Any day").blur();
  expect(input("Any day").value).toBe("2017-12-24");

  // The calendar's own button clears all of it at once.
  input("Any day").value = "";
  // A value set by script fires no event of its own. This empty one is valid, unlike the
  // half-typed one, so it is told as no date.
  input("Any day").dispatchEvent(new InputEvent("input"));
  await app.settle();
  expect(heard).toEqual(["Any day: Sun Dec 24 2017", "Any day: none"]);
});

test("a date outside the limits isn't taken", async () => {
  const today = input("This week").value;
  input("This week").focus();
  // The changed part makes a date beyond the limits or none at all: it is neither stored nor told.
  await app.type("{ArrowUp}");
  input("This week").blur();
  expect([input("This week").value, heard]).toEqual([today, []]);
});

test("a slider tells where the thumb is, and where it stays", async () => {
  const { left, top, width } = app.frame("Blue");
  const finger = app.finger();
  await finger.down({ x: left + 11, y: top + 3 });
  await finger.move(left + width / 2, top + 60);
  expect(heard.at(-1)).toBe("Blue: 128");
  // Back where it was pressed, the browser fires no change event; the end of the drag is told by
  // the pointerup alone.
  await finger.move(left + 11, top + 60);
  await finger.up();
  expect(heard.slice(-2)).toEqual(["Blue: 0", "Blue stays at 0"]);
  input("Red").focus();
  await app.type("{ArrowRight}");
  expect(heard.slice(-2)).toEqual(["Red: 1", "Red stays at 1"]);
});

test("a finger that scrolls over a slider leaves it as it was", async () => {
  const list = new app.ui.MobileVylUiVerticalScrollView();
  const slider = new app.ui.MobileVylUiSliderControl();
  const below = new app.ui.MobileVylUiView();
  app.root.AddView(list);
  for (const view of [slider, below]) list.AddView(view);
  slider.SetDimensions(400, 32);
  slider.SetTopInset(300);
  below.SetDimensions(10, 3000);
  const values: number[] = [];
  slider.OnValueChanged = slider.OnDragCompleted = (value) => values.push(value);
  await app.settle();

  const finger = app.finger();
  await finger.down({ x: 300, y: 316 });
  for (let y = 300; y > 100; y -= 20) await finger.move(300, y);
  // Held still, so that the page doesn't go on scrolling: the next touch would only stop it.
  await new Promise((resolve) => setTimeout(resolve, 100));
  await finger.move(300, 100);
  await finger.up();
  expect(list.GetVerticalScrollOffset()).toBeGreaterThan(0);
  // The last value told must be 50 as well: when the browser takes the finger for scrolling, the
  // slider puts the old value back and reports it.
  expect([slider.GetCurrentValue(), values.at(-1)]).toEqual([50, 50]);
});

test("a switch is turned by fingers and keys, unless it is fixed", async () => {
  await app.tap(input("Plain"));
  input("Plain").focus();
  await app.type(" ");
  await app.type("{Enter}");
  await app.tap(input("Off, fixed"));
  await expect.poll(() => heard).toEqual(["Plain: on", "Plain: off", "Plain: on"]);
  expect(input("Plain").ariaChecked).toBe("true");
});

test("a switch follows a swipe, there and back, and tells where it was left", async () => {
  const { left, top } = app.frame("Plain");
  const finger = app.finger();
  await finger.down({ x: left + 20, y: top + 20 });
  // Each step is longer than the 10 pixels that turn the switch, and is measured from the last
  // turn: 20 to 60 is on, 60 to 20 off, 20 to 70 on.
  for (const [x, isOn] of [
    [60, "true"],
    [20, "false"],
    [70, "true"],
  ] as const) {
    await finger.move(left + x, top + 20);
    await expect.poll(() => input("Plain").ariaChecked).toBe(isOn);
  }
  expect(heard).toEqual([]);
  await finger.up();
  await expect.poll(() => heard).toEqual(["Plain: on"]);
});

test("the layer hears of a switch's new state while it asks for it, and only of changes", () => {
  const toggle = new app.ui.MobileVylUiSwitchControl();
  const states: boolean[] = [];
  toggle.OnChecked = toggle.OnUnchecked = () => states.push(toggle.GetState());
  // It starts off, so the first false tells nothing, nor does the second true. Nothing is awaited,
  // as the report runs within SetState.
  for (const on of [false, true, true, false]) {
    toggle.SetState(on);
    expect(toggle.GetState()).toBe(on);
  }
  expect(states).toEqual([true, false]);
  toggle._OnDestroy();
});

test("screen readers call a control by the text beside it", async () => {
  const name = (id: string) => input(id).ariaLabelledByElements?.map((text) => text.textContent);
  const names = () => ["Any day", "Blue", "On, fixed"].map(name);
  await expect.poll(names).toEqual([["Any day"], ["Blue"], ["On, fixed"]]);

  app.root.RemoveAllViews();
  const add = <T extends MobileVylUiView>(view: T, top: number): T => {
    app.root.AddView(view);
    view.SetTopInset(top);
    view.SetDimensions(200, 40);
    return view;
  };
  const showRows = (list: MobileVylUiAdapterView, id: string) => {
    list.SetPlatformTargetId(id);
    list.CreateItemView = () => new app.ui.MobileVylUiTextView();
    list.ConfigureItemView = (view) => (view as MobileVylUiTextView).SetText("a row");
    list.SetItemCount(1);
  };
  // Each text ends 10 pixels above its list, within the 32 allowed: 0 + 40 to 50, and 100 + 40 to
  // 150.
  add(new app.ui.MobileVylUiTextView(), 0).SetText("Valves");
  showRows(add(new app.ui.MobileVylUiListView(), 50), "list");
  add(new app.ui.MobileVylUiTextView(), 100).SetText("State");
  showRows(add(new app.ui.MobileVylUiPickerControl(), 150), "picker");
  await app.settle();
  const headings = () => ["list", "picker"].map((id) => app.view(id).ariaLabelledByElements?.[0].textContent);
  await expect.poll(headings).toEqual(["Valves", "State"]);

  // A table's cells go by what stands over their column.
  app.root.RemoveAllViews();
  const table = new app.ui.MobileVylUiListView();
  table.CreateItemView = () => {
    const row = new app.ui.MobileVylUiContainerView();
    for (const left of [0, 200]) {
      const field = new app.ui.MobileVylUiTextField();
      row.AddView(field);
      field.SetLeftInset(left);
      field.SetDimensions(200, 40);
    }
    return row;
  };
  table.SetItemCount(1);
  // The captions end at 10 + 40 = 50, where the table begins, and a gap of 0 still counts as
  // above. The fields' centres, 100 and 300, fall under the captions from 0 to 200 and from 200 to
  // 400.
  add(table, 50).SetDimensions(400, 200);
  for (const [place, caption] of ["Taken", "Note"].entries()) {
    const text = add(new app.ui.MobileVylUiTextView(), 10);
    text.SetText(caption);
    text.SetLeftInset(200 * place);
  }
  await app.settle();
  const cells = () =>
    [...document.querySelectorAll<HTMLElement>(".row input")].map(
      (field) => field.ariaLabelledByElements?.[0].textContent,
    );
  await expect.poll(cells).toEqual(["Taken", "Note"]);
});
