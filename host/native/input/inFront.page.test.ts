/** What people who don't use their fingers or eyes find of the views that come to the front. */
import { beforeEach, expect, test } from "vitest";
import { Cover } from "../../../src/OstrelUi/dialogs/Cover.ts";
import { startApp } from "../../../test/support/app.ts";
import { kit } from "../../workbench/ui.ts";

const app = await startApp();

beforeEach(async () => {
  await startApp({ screen: "torvisk" });
});

const focused = () => document.activeElement as HTMLElement;
/** By the names that screen readers hear. What is out of reach has none. */
const buttons = () =>
  [...document.querySelectorAll<HTMLElement>(".view[role=button]")].filter(
    (view) => !view.closest("[inert]"),
  );
const pressed = () =>
  buttons()
    .filter(({ ariaPressed }) => ariaPressed === "true")
    .map(({ ariaLabel, textContent }) => ariaLabel ?? textContent);

test("while a dialog is open, keys and screen readers find nothing beneath it; then the focus is back", async () => {
  const names = () => buttons().map(({ textContent }) => textContent);
  app.view("Dialog").focus();
  await app.type("{Enter}");
  await expect.poll(names).toEqual(["Close", "More"]);
  await expect.poll(() => focused().textContent).toBe("Close");
  // Two buttons are in reach, so three Tabs lead past both. Even then the focus mustn't land on
  // the button beneath, which is inert while the dialog is open.
  await app.type("{Tab}{Tab}{Tab}");
  expect(app.view("Dialog").contains(focused())).toBe(false);

  const [close] = buttons();
  close.focus();
  await app.type("{Enter}");
  await expect.poll(() => focused().dataset.id).toBe("Dialog");
  expect(names()).toContain("Alert");
});

test("keys go on in a layer that another one has opened as it closed; then the focus is back", async () => {
  // Builds a cover with one button that closes it and then opens the next cover, if there is one.
  // The chain below goes from the opener to This day, on to That day and back, one Enter for each
  // step.
  const layer = (label: string, then?: Cover) => {
    const cover = new Cover();
    const next = new app.ui.MobileVylUiButton();
    next.SetLabel(label);
    next.OnPressed(() => {
      cover.Close();
      then?.Open();
    });
    next.FitInView(cover);
    return cover;
  };
  const opener = new app.ui.MobileVylUiButton();
  opener.SetLabel("Inspected on");
  const first = layer("This day", layer("That day"));
  opener.OnPressed(() => first.Open());
  opener.FitInView(app.root);
  await app.settle();
  buttons()
    .find(({ textContent }) => textContent === "Inspected on")
    ?.focus();
  // At the second Enter the focused button vanishes with its cover. The first opener is taken off
  // the stack of openers, found to be covered by the next layer and put back, so the third Enter
  // can still return to it.
  for (const name of ["This day", "That day", "Inspected on"]) {
    await app.type("{Enter}");
    await expect.poll(() => focused().textContent).toBe(name);
  }
});

test("what was beneath a hidden layer can have the focus at once", async () => {
  const field = new app.ui.MobileVylUiTextField();
  field.Configure({ id: "field", width: 100, height: 40 });
  const cover = new app.ui.MobileVylUiView();
  cover.IsModalView = () => true;
  for (const view of [field, cover]) app.root.AddView(view);
  cover.BringToFront();
  // Whether a cover is modal is asked only after layout, so the field becomes inert no sooner than
  // this.
  await app.settle();
  const isInert = () => app.view("field").inert;
  expect(isInert()).toBe(true);
  cover.Hide();
  // Nothing settles between hiding and this call. An inert field can't take the focus, so the
  // cover must let go of it at once.
  field.SetFocus();
  await expect.poll(() => app.view("field").contains(focused())).toBe(true);
  cover.Show();
  // Showing and removing the cover must count at once too: neither check waits.
  expect(isInert()).toBe(true);
  app.root.RemoveView(cover);
  expect(isInert()).toBe(false);
});

test("a field in a dialog isn't called by what lies beneath that", async () => {
  const { MobileVylUiContainerView, MobileVylUiTextField, MobileVylUiTextView } = app.ui;
  const page = new MobileVylUiContainerView();
  const dialog = new MobileVylUiContainerView();
  dialog.IsModalView = () => true;
  const caption = new MobileVylUiTextView();
  caption.SetText("Flow");
  page.AddView(caption);
  // Both fields have the same size and inset in their containers, but only the page has a caption.
  // The dialog's field mustn't take it for its own.
  const names = [page, dialog].map((view) => {
    const field = new MobileVylUiTextField();
    field.Configure({ width: 100, height: 40 });
    field.SetLeftInset(100);
    view.AddView(field);
    view.FitInView(app.root);
    return async () => {
      field.SetFocus();
      await app.settle();
      return focused().ariaLabelledByElements?.map(({ textContent }) => textContent);
    };
  });
  await app.settle();
  expect(await names[0]()).toEqual(["Flow"]);
  dialog.BringToFront();
  await app.settle();
  expect(await names[1]()).toBeUndefined();
});

test("keys don't scroll what was touched before something modal covered it", async () => {
  const page = new app.ui.MobileVylUiVerticalScrollView();
  const far = new app.ui.MobileVylUiView();
  page.AddView(far);
  // The content now reaches down to 5050, which gives the page something to scroll.
  far.SetTopInset(5000);
  far.SetDimensions(50, 50);
  const cover = new app.ui.MobileVylUiView();
  cover.IsModalView = () => true;
  cover.Hide();
  for (const view of [page, cover]) app.root.AddView(view);
  await app.settle();
  await app.tap({ x: 300, y: 300 });
  // A key that would scroll what was touched is held back only if its target is the body, so
  // nothing may keep the focus here.
  focused().blur();
  cover.Show();
  cover.BringToFront();
  await app.settle();
  // What was touched is inert by now, so this key is cancelled before the browser can scroll with
  // it.
  await app.type(" ");
  cover.Hide();
  await app.settle();
  await app.type("{ArrowDown}");
  await expect.poll(() => page.GetScrollOffset()).toBeGreaterThan(0);
  // An arrow's way is short, a space's a whole page.
  expect(page.GetScrollOffset()).toBeLessThan(100);
});

test("a list of colours says which each of them is, and which is chosen", async () => {
  await expect.poll(pressed).toEqual(["R 255, G 179, B 0"]);
  const green = buttons().find(({ ariaLabel }) => ariaLabel === "R 0, G 125, B 52") as HTMLElement;
  await app.tap(green);
  // The whole list is compared, so the colour chosen before must have lost its mark.
  await expect.poll(pressed).toEqual(["R 0, G 125, B 52"]);
});

test("screen readers read a message that comes", async () => {
  const toast = new (kit().OstrelUiToast)(app.root);
  // The region is marked as live only after layout. It has to be there before the message, as
  // screen readers tell of changes in regions they know.
  await app.settle();
  const region = document.querySelector("[aria-live=polite]") as HTMLElement;
  const isShown = () => region.checkVisibility({ visibilityProperty: true });
  expect(isShown()).toBe(false);
  toast.Display("Saved", null, 1000);
  await expect.poll(isShown).toBe(true);
  expect(region.textContent).toContain("Saved");
});
