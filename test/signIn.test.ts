import type { Locator } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost, type OpenedApp } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

/** Longer than the app waits for any number of answers. */
const patience = 300_000;
const pause = 5000;

/** Whoever finds that something has come in between looks again. */
const press = (app: OpenedApp, button: Locator) => app.tap(button).catch(() => {});

/** What people do next who want to get in. They press Refresh only when they have seen a message. */
async function signIn(app: OpenedApp, hasSeenMessage: boolean): Promise<void> {
  const { page } = app;
  const identityPage = page.locator("iframe").first().contentFrame();
  const account = identityPage.getByRole("button", { name: "robin" });
  const accept = page.getByText("Accept", { exact: true });
  if (await account.isVisible()) {
    await press(app, account);
    await press(app, identityPage.getByRole("button", { name: "Sign in" }));
  } else if (await accept.isVisible()) await press(app, accept);
  else if (hasSeenMessage) await press(app, page.getByRole("button", { name: "Refresh" }));
}
async function signOut(app: OpenedApp): Promise<void> {
  const button = app.page.getByText("Sign out", { exact: true });
  if (await button.isVisible()) await press(app, button);
}

/**
 * Uses the app as people do who want to get somewhere, and try again. Gives the messages that they have seen on the way. The host
 * is well again after the first one.
 */
async function reach(
  app: OpenedApp,
  frontstage: string,
  goOn: (app: OpenedApp, hasSeenMessage: boolean) => Promise<void>,
): Promise<string[]> {
  const messages: string[] = [];
  for (let time = 0; time < patience; time += pause) {
    await app.pass(pause);
    const message = await app.dialog();
    if (message?.includes("You are about to sign out")) await app.press("OK");
    else if (message) {
      messages.push(message);
      await app.mend();
      await app.press(message.includes("Retry") ? "Retry" : "OK");
    } else if ((await app.touchedFrontstage()) === frontstage) return messages;
    else if (!(await app.page.locator('[data-id="Spinner_Loading"]').isVisible())) {
      await goOn(app, messages.length > 0);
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
  const names = new Map([
    ...requests.map((name) => [`MU.ZendrySignInHandler.${name}`, true] as const),
    ["MU.ProxySettingsHandler.LoadSettings", true],
  ]);
  await host.eachFaultOf(names, "gps=stop", async (app) => {
    const messages = await reach(app, "qsg", signIn);
    await openProfile(app);
    messages.push(...(await reach(app, "signin", signOut)));
    expect(messages).toHaveLength(app.fault === "late" ? 0 : 1);
  });
});
