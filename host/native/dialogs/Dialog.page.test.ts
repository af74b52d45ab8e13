/*
 * Drives dialogs with taps and keys on the "dialogs" screen, or by calls to the layer, and reads
 * the outcome from the page: how many dialog elements are left, what has the focus, and which
 * answer the report view shows. The handle from the one start at the top serves the whole file,
 * although the app starts anew before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { Confirm } from "../../../src/OstrelUi/dialogs/alerts.ts";
import { dismissOverlays } from "../../../src/OstrelUi/dialogs/overlays.ts";
import { startApp } from "../../../test/support/app.ts";
import { pressBack } from "../device/lifecycle.ts";

const app = await startApp();

beforeEach(async () => {
  await startApp({ screen: "dialogs" });
});

const report = () => app.view("report").textContent;
/**
 * A picked button removes the element as well as closing it, so this counts the dialogs still
 * open.
 */
const dialogs = () => document.querySelectorAll("dialog").length;
const focused = () => document.activeElement?.textContent;

test("a dialog is called by its title, or by its message without one", async () => {
  for (const [opener, name] of [
    ["Confirm", "Photos"],
    ["Alert", "The file was saved."],
  ]) {
    await app.tap(opener);
    const labels = document.querySelector("dialog")?.ariaLabelledByElements;
    expect(labels?.map((label) => label.textContent)).toEqual([name]);
    await app.type("{Escape}");
  }
});

test("only buttons answer; Escape and back pick the one that cancels", async () => {
  await app.tap("Three buttons");
  await app.tap({ x: 5, y: 5 });
  expect(dialogs()).toBe(1);
  await app.tap("No");
  expect([dialogs(), report()]).toEqual([0, "Answer: No"]);

  // Three buttons and Confirm have one marked as cancelling. The alert has a single button, which
  // pressBack takes for want of such a mark, so Escape means true there.
  for (const [opener, answer] of [
    ["Three buttons", "Cancel"],
    ["Confirm", "false"],
    ["Alert", "true"],
  ]) {
    await app.tap(opener);
    await app.type("{Escape}");
    expect([dialogs(), report()]).toEqual([0, `Answer: ${answer}`]);
  }

  await app.tap("No way back");
  // Twice, because browsers may close a modal dialog at a second Escape even if the first was
  // refused. Without a cancelling or a sole button, pressBack finds nothing to pick.
  await app.type("{Escape}{Escape}");
  pressBack();
  await app.settle();
  expect(dialogs()).toBe(1);
  await app.tap("Retry");
  expect(report()).toBe("Answer: Retry");
});

test("a dialog without buttons has one", async () => {
  // Neither a missing list nor an empty one has a length above 0, so both get the host's own OK
  // button.
  for (const options of ['{"message": "Done"}', '{"message": "Done", "buttons": []}']) {
    app.ui.MobileVylUiDialog.CustomDialog(options);
    await app.settle();
    await app.tap("OK");
    expect(dialogs()).toBe(0);
  }
});

test("only who uses keys has the focus on a button; deleting something takes more than Enter", async () => {
  await app.tap("Confirm");
  // After a tap the card itself takes the focus, not a button, so the Enter that follows presses
  // nothing.
  expect(document.activeElement?.matches("dialog > div")).toBe(true);
  await app.type("{Enter}");
  expect(dialogs()).toBe(1);
  await app.tap("OK");
  expect(report()).toBe("Answer: true");

  app.view("Confirm").focus();
  await app.type("{Enter}");
  // Opened by a key, the dialog focuses its first button, and Confirm puts Cancel before OK.
  expect(focused()).toBe("Cancel");
  await app.type("{Enter}");
  expect(report()).toBe("Answer: false");
});

test("the keys stay in the dialog until it is gone", async () => {
  const opener = page.getByRole("button", { name: "Three buttons" });
  (opener.element() as HTMLElement).focus();
  await app.type("{Enter}");
  const heard: number[] = [];
  const listener = (key: number) => heard.push(key) && false;
  const context = app.ui.MobileVylUiContext.GetContext();
  context.RegisterMessageListener("EKD", listener);
  await userEvent.tab();
  await userEvent.tab();
  expect(focused()).toBe("Cancel");
  await app.type("{Enter}");
  expect([report(), heard]).toEqual(["Answer: Cancel", []]);
  // The browser gives the focus back on close(), which has to come before the element is removed.
  expect(document.activeElement).toBe(opener.element());
  await app.type("a");
  expect(heard).toEqual([65]);
  context.UnregisterMessageListener("EKD", listener);
});

test("of several dialogs the last one is answered first", async () => {
  app.view("Two at once").focus();
  await app.type("{Enter}");
  const seen = () => document.activeElement?.closest("dialog")?.querySelector("h2")?.textContent;
  // Both are modal, and closing the upper one returns the focus to the one beneath.
  expect(seen()).toBe("Second");
  await app.type("{Enter}");
  expect(seen()).toBe("First");
  await app.type("{Enter}");
  expect(dialogs()).toBe(0);
});

test("the touch that opens a dialog doesn't answer it, wherever its buttons are", async () => {
  const button = () => document.querySelector("dialog button") as HTMLElement;
  await app.tap("Alert");
  const { left, top } = button().getBoundingClientRect();
  await app.tap("OK");
  const opener = new app.ui.MobileVylUiButton();
  app.root.AddView(opener);
  opener.SetBackgroundColor(255, 255, 255);
  opener.OnPressed(() => app.ui.MobileVylUiDialog.Alert("Really?"));
  await app.settle();
  // The place is where the earlier alert had its button, so the new alert's OK appears under the
  // same touch. One dialog left means that the touch only opened it.
  await app.tap({ x: left + 20, y: top + 20 });
  expect(dialogs()).toBe(1);
  await app.tap("OK");
  expect(dialogs()).toBe(0);
});

test("the second tap of a double one answers no dialog, nor does it press what lay beneath one", async () => {
  const { MobileVylUiButton, MobileVylUiDialog } = app.ui;
  MobileVylUiDialog.Alert("Saved");
  await app.settle();
  const { left, top } = (document.querySelector("dialog button") as HTMLElement).getBoundingClientRect();
  const place = { x: left + 20, y: top + 20 };
  let presses = 0;
  const opener = new MobileVylUiButton();
  app.root.AddView(opener);
  opener.FitInView(app.root);
  opener.SetBackgroundColor(255, 255, 255);
  opener.OnPressed(() => {
    presses += 1;
    MobileVylUiDialog.Alert("Really?");
  });
  await app.settle();
  await app.doubleTap(place);
  // The first tap answers "Saved"; the second lands on the button beneath, which must not count
  // it.
  expect([dialogs(), presses]).toEqual([0, 0]);
  await app.doubleTap(place);
  // Now the first tap presses the button and the second falls on the new alert, which has to stay.
  expect([dialogs(), presses]).toEqual([1, 1]);
  await app.tap("OK");
});

test("texts are no markup, and long ones leave the buttons in sight", async () => {
  await startApp({ device: "phone", screen: "dialogs" });
  app.ui.MobileVylUiDialog.Alert(`<img src="x"> ${"word ".repeat(2000)}`, null, "<b>Title</b>");
  await app.settle();
  expect(document.querySelector("dialog :is(img, b)")).toBeNull();
  const { bottom } = (document.querySelector("dialog button") as HTMLElement).getBoundingClientRect();
  const window = document.querySelector("dialog")?.getBoundingClientRect();
  // The width of the phone's frame, which is used only if the page is at least 600 wide and the
  // screen isn't a phone's.
  expect(window).toMatchObject({ width: 390 });
  expect(bottom).toBeLessThan(window?.bottom ?? 0);
  await app.tap("OK");
});

test("a question that has lost its meaning closes with a no, once", async () => {
  const answers: boolean[] = [];
  const close = Confirm("Sign out?", (isOk) => answers.push(isOk));
  Confirm("Delete?", (isOk) => answers.push(isOk));
  await app.settle();
  close();
  close();
  await app.settle();
  // The first question lies beneath the second, yet close ends just that one, with the answer of
  // its Cancel. The second call finds it gone and adds no answer.
  expect([dialogs(), answers]).toEqual([1, [false]]);
  dismissOverlays();
  await app.settle();
  close();
  dismissOverlays();
  await app.settle();
  expect([dialogs(), answers]).toEqual([0, [false, false]]);
});
