import type { Locator } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost, type OpenedApp } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
}, 60_000);
afterAll(() => host?.stop(), 60_000);

/** Longer than the app waits for any number of answers. */
const patience = 120_000;
const pause = 2000;

/**
 * Uses the app as people do who want to get somewhere: they press what there is to press, and try again. Gives the messages that
 * they have seen on the way. The host is well again after the first one.
 */
async function reach(app: OpenedApp, frontstage: string): Promise<string[]> {
  const { page } = app;
  const identityPage = page.frameLocator("iframe");
  /** In the order in which people would try them. */
  const buttons = [
    identityPage.getByRole("button", { name: "robin" }),
    page.getByText("Accept", { exact: true }),
    page.getByText("Sign out", { exact: true }),
    page.getByRole("button", { name: "Refresh" }),
  ];
  const messages: string[] = [];
  for (let time = 0; time < patience; time += pause) {
    await app.pass(pause);
    const message = await app.dialog();
    if (message?.includes("You are about to sign out")) await app.press("OK");
    else if (message) {
      messages.push(message);
      await app.mend();
      await app.press(message.includes("Retry") ? "Retry" : "OK");
    } else if ((await app.touchedFrontstage()) === frontstage) {
      return messages;
    } else if (!(await page.locator('[data-id="Spinner_Loading"]').isVisible())) {
      const areSeen = await Promise.all(buttons.map((button) => button.isVisible()));
      const next = areSeen.indexOf(true);
      // Who has seen no message waits for the page.
      if (next < 0 || (next === 3 && messages.length === 0)) continue;
      // Whoever finds that a dialog has come in between looks again.
      const press = (button: Locator) => button.click({ timeout: 2000 }).catch(() => {});
      await press(buttons[next]);
      if (next === 0) await press(identityPage.getByRole("button", { name: "Sign in" }));
    }
  }
  throw new Error(`Nobody gets to ${frontstage}. Messages: ${messages}`);
}

const openProfile = (app: OpenedApp) =>
  app.page.evaluate(() => {
    const { quorvel } = globalThis as any;
    quorvel.mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager().Frontstage("profile").Open();
  });

test("whichever request of signing in and out goes wrong, people learn of it, and get in and out", async () => {
  const requests = ["GetFederatedSignInUrl", "SignInWithToken", "AcceptEula", "SignOut"];
  const names = new Map(requests.map((name) => [`MU.ZendrySignInHandler.${name}`, true]));
  await host.eachFaultOf(names, "gps=stop", async (app) => {
    const messages = await reach(app, "qsg");
    await openProfile(app);
    messages.push(...(await reach(app, "signin")));
    expect(messages).toHaveLength(app.fault === "late" ? 0 : 1);
  });
}, 240_000);
