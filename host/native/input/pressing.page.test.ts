/*
 * Runs the app in a browser and checks that its views act as buttons for fingers, the mouse, keys
 * and screen readers, with a fitting name, state and tab stop. The app starts again on the buttons
 * screen before each test. A test then presses what is there or adds views of its own, and reads
 * the report's text, the ARIA properties or the focus. Presses and descriptions of buttons wait in
 * a queue, so a test lets the app settle, or polls, before it looks.
 */
import { beforeEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { ThreeStateCheckbox } from "../../../src/app/widgets/ThreeStateCheckbox.ts";
import { Cover } from "../../../src/OstrelUi/dialogs/Cover.ts";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();

beforeEach(async () => {
  await startApp({ screen: "buttons" });
});

const report = () => app.view("report").textContent;
const button = (name: string) => page.getByRole("button", { name, exact: true });

test("fingers, the mouse, keys and screen readers press a button", async () => {
  await app.tap("Save");
  expect(report()).toBe("Pressed Save");
  await userEvent.click(button("Delete"));
  await app.settle();
  expect(report()).toBe("Pressed Delete");

  // An icon alone is called by what it shows.
  button("locate").element().focus();
  // Keydown becomes the pointerdown and keyup the pointerup, so it takes the whole stroke to
  // press.
  await app.type("{Enter}");
  expect(report()).toBe("Pressed Locate");
  await app.type("{Tab} ");
  expect(report()).toBe("Pressed Photo");
  // A click from a script has no pointer, like a screen reader's. The click listener turns it into
  // a touch in the button's middle.
  (button("Save").element() as HTMLElement).click();
  await app.settle();
  expect(report()).toBe("Pressed Save");

  await userEvent.click(button("Old text"));
  await app.settle();
  expect(report()).toBe("Pressed Old text");
});

test("keys and screen readers press at once what has just opened over the button", async () => {
  // Both ways end in pointer events with a negative id. The guard against stray clicks lets these
  // through, though they come right after the press that opened the cover.
  const press = [
    (opened: HTMLElement) => opened.click(),
    async (opened: HTMLElement) => {
      opened.focus();
      await app.type("{Enter}");
    },
  ];
  for (const pressOpened of press) {
    const cover = new Cover();
    const answer = new app.ui.MobileVylUiButton();
    let presses = 0;
    answer.SetLabel("Answer");
    answer.OnPressed(() => (presses += 1));
    answer.FitInView(cover);
    const opener = new app.ui.MobileVylUiButton();
    opener.SetLabel("Open");
    opener.OnPressed(() => cover.Open());
    opener.FitInView(app.root);
    await app.settle();
    (button("Open").element() as HTMLElement).click();
    await app.settle();
    await pressOpened(button("Answer").element() as HTMLElement);
    await app.settle();
    expect(presses).toBe(1);
    cover.Close();
    // The next round adds another button called Open, and a locator that matches two elements
    // throws.
    app.root.RemoveView(opener);
  }
});

test("an icon's button is called by its tooltip, also by one that comes later", async () => {
  const save = new app.ui.MobileVylUiButton();
  save.SetIcon(new app.ui.MobileVylUiAssetPath("images/locate.png"), 255, 24);
  save.SetTooltip("Where am I?");
  app.root.AddView(save);
  save.SetDimensions(40, 40);
  await app.settle();
  const element = button("Where am I?").element() as HTMLElement;
  save.SetTooltip("Here");
  // Nothing tells of the new tooltip by itself: the focusin makes the layer be asked again.
  element.focus();
  await app.settle();
  expect(element.ariaLabel).toBe("Here");
  // As a swatch that is called by its colour.
  save.SetTooltip("Blue");
  save.SetBackgroundColor(0, 0, 255);
  await app.settle();
  expect(element.ariaLabel).toBe("Blue");
  // A single letter tells less.
  const letter = new app.ui.MobileVylUiTextView();
  // One letter doesn't count as a clear name, so the tooltip stays the label. With a longer text
  // the label would be null and the text itself the name.
  letter.SetText("N");
  save.AddView(letter);
  element.focus();
  await app.settle();
  expect(element.ariaLabel).toBe("Blue");
});

test("a view that hears of taps is called by the text that it gets in the same moment", async () => {
  const view = new app.ui.MobileVylUiContainerView();
  app.root.AddView(view);
  view.SetPlatformTargetId("tappable");
  await app.settle();
  view.RegisterPlatformTargetPressGestureListener();
  // The text comes after the listener but before the app settles. The view is described only after
  // the layout, and by then the text is there to name it.
  const label = new app.ui.MobileVylUiTextView();
  label.SetText("Open the map");
  view.AddView(label);
  await app.settle();
  expect(button("Open the map").element()).toBe(app.view("tappable"));
});

test("a button shows that it is pressed, hovered or disabled", async () => {
  const color = () => getComputedStyle(app.view("Save")).backgroundColor;
  const normal = color();
  const finger = app.finger();
  await finger.down("Save");
  const down = color();
  await finger.up();
  expect(color()).toBe(normal);
  await userEvent.hover(button("Save"));
  await app.settle();
  // Three different colours: at rest, pressed and hovered.
  expect(new Set([normal, down, color()]).size).toBe(3);

  await expect.element(button("Disabled")).toBeDisabled();
});

test("keys press only what a finger could", async () => {
  const cover = new app.ui.MobileVylUiContainerView();
  app.root.AddView(cover);
  cover.SetBackgroundColor(0, 0, 0, 60);
  await app.settle();
  // The cover doesn't take the focus, so Enter still reaches Save. But the element found at Save's
  // middle is now the cover, and no pointerdown is sent.
  button("Save").element().focus();
  await app.type("{Enter}");
  expect(report()).toBe("Press something");
  app.root.RemoveView(cover);
  await app.settle();

  await app.type("{Enter}");
  expect(report()).toBe("Pressed Save");
});

test("what hears of taps is a button, too, unless it only holds others", async () => {
  const { ui, root } = app;
  const add = <T extends InstanceType<typeof ui.MobileVylUiView>>(view: T, id: string): T => {
    view.SetPlatformTargetId(id);
    view.RegisterPlatformTargetPressGestureListener();
    return view;
  };
  const link = add(new ui.MobileVylUiTextView(), "link");
  link.SetText("More");
  root.AddView(link);
  const row = add(new ui.MobileVylUiContainerView(), "row");
  const inside = new ui.MobileVylUiButton();
  inside.SetLabel("Inside");
  row.AddView(inside);
  root.AddView(row);
  await app.settle();
  // The row stays without a role because the button inside has a tabindex by then: the layer's own
  // buttons are described before other views that hear of taps.
  expect([app.view("link").role, app.view("row").role]).toEqual(["button", null]);
});

test("keys and screen readers reach what can come into sight, and nothing beyond the window's edge", async () => {
  const place = (parent: { AddView(view: unknown): unknown }, name: string, left: number) => {
    const view = new app.ui.MobileVylUiButton();
    view.SetLabel(name);
    view.SetDimensions(40, 40);
    view.AlignLeftToLeft(parent as never, left);
    parent.AddView(view);
    return view;
  };
  const pane = new app.ui.MobileVylUiContainerView();
  pane.SetDimensions(200, 200);
  // One pixel past the right edge, so nothing of the pane can be seen.
  pane.AlignLeftToLeft(app.root, app.root.GetWidth() + 1);
  app.root.AddView(pane);
  place(pane, "Far", 0);
  const scroll = new app.ui.MobileVylUiHorizontalScrollView();
  scroll.SetDimensions(300, 50);
  app.root.AddView(scroll);
  place(scroll, "Scrolled", app.root.GetWidth() + 50);
  await app.settle();
  const canFocus = (name: string) => {
    const element = [...document.querySelectorAll<HTMLElement>("[role=button]")].find(
      ({ textContent }) => textContent?.trim() === name,
    );
    // Without preventScroll the attempt itself could bring the button into sight.
    element?.focus({ preventScroll: true });
    return element === document.activeElement;
  };
  // A button that isn't found gives false as well. Only the last check, after the pane has moved
  // in, shows that Far was there to be reached.
  await expect.poll(() => canFocus("Far")).toBe(false);
  await expect.poll(() => canFocus("Scrolled")).toBe(true);
  pane.SetLeftInset(0);
  await app.settle();
  expect(canFocus("Far")).toBe(true);
});

test("a box tells whether all, some or none of what it stands for is ticked", async () => {
  const box = new ThreeStateCheckbox();
  box.SetPlatformTargetId("box");
  Object.assign(box, { GetTooltip: () => "Pipes" });
  app.root.AddView(box);
  // From the aria-pressed value that is expected to the state that is set: null, for some, has to
  // be heard as "mixed".
  const states = { true: true, mixed: null, false: false };
  for (const [heard, state] of Object.entries(states)) {
    box.SetState(state);
    await expect.poll(() => app.view("box").ariaPressed).toBe(heard);
  }
});
