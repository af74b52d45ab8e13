/** What the app shows over any page while people wait, and to sign on to a repository. */
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { app as appObject } from "../../host/workbench/ui.ts";
import { startApp } from "../../test/support/app.ts";

/**
 * One app serves all tests here, so each must close what it opens.
 */
const app = await startApp({ frontstage: "about" });
const { OrvendelUi } = appObject();
const views = () => app.root.GetViews().length;
/**
 * The count of views with nothing on top; later checks compare with it.
 */
const before = views();

beforeEach(() => app.settle());

test("one layer covers the screen while a model opens, and is gone at once when it has", async () => {
  OrvendelUi.ShowLoadingSpinner(true);
  OrvendelUi.ShowLoadingSpinner(true);
  expect(views()).toBe(before + 1);
  OrvendelUi.HideLoadingSpinner();
  // Shows aren't counted: a second one adds no layer, and a hide too many does no harm.
  OrvendelUi.HideLoadingSpinner();
  expect(views()).toBe(before);
});

test("a card says what is waited for, unless that is soon over; a second one takes its place", async () => {
  OrvendelUi.ShowTextSpinner();
  // Hidden at once, before the card could appear.
  OrvendelUi.HideTextSpinner();
  OrvendelUi.ShowTextSpinner("Saving...");
  OrvendelUi.ShowTextSpinner();
  // Polled, because the card comes with a delay. Without a text it says "Loading...", and the
  // earlier "Saving..." must be gone.
  await expect.poll(() => app.texts()).toContain("Loading...");
  expect(app.texts()).not.toContain("Saving...");
  OrvendelUi.HideTextSpinner();
  expect(views()).toBe(before);
});

test("signing on to a repository, all of it within a phone's screen", async () => {
  await page.viewport(390, 700);
  const resultCallback = vi.fn();
  const open = async () => {
    // Repeated three times, so that the prompt wraps over many lines on the narrow screen.
    const promptText =
      "Enter your credentials to check Harbour Pump Station.vyl in the repository Docs. ".repeat(3);
    const dialog = new OrvendelUi.KtpLoginDialog({ promptText, username: "Ada", resultCallback });
    await app.settle();
    return dialog;
  };
  const dialog = await open();
  const password = dialog.m_password.GetParent();
  // The dialog has to grow with its prompt until it ends 16 below the password's row. Layout takes
  // a while, hence the poll.
  await expect.poll(() => (password?.GetBottomPosition() ?? 0) + 16).toBe(dialog.GetBottomPosition());
  expect(dialog.GetLeftPosition()).toBeGreaterThanOrEqual(0);
  expect(dialog.GetRightPosition()).toBeLessThanOrEqual(390);

  dialog.m_username.SetFocus();
  await app.settle();
  // Enter in the user name moves on to the password, so the next text lands there; the second
  // Enter confirms.
  await app.type("{Enter}");
  await app.type("secret");
  dialog._OnToggleShowPassword();
  // Toggled twice, the password is hidden again.
  dialog._OnToggleShowPassword();
  expect(dialog.m_password.IsSecureTextEntrySet()).toBe(true);
  await app.type("{Enter}");
  expect(resultCallback.mock.calls).toEqual([[true, "Ada", "secret"]]);
  expect(views()).toBe(before);

  const second = await open();
  await app.tap("Cancel");
  // Confirming after Cancel must not call back again: the second dialog reports once, with false
  // and no credentials.
  second._OnOK();
  expect(resultCallback.mock.calls[1]).toEqual([false, undefined, undefined]);
  expect(resultCallback).toHaveBeenCalledTimes(2);
  // The page is shared too, so it gets a wide screen again.
  await page.viewport(1024, 768);
});
