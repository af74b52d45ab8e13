/*
 * Changes a switch and the proxy choice on the settings page while one request misbehaves, then
 * leaves for the Open page and looks at what was stored. The order matters: the switch is tapped
 * before late answers arrive, so that they get the chance to overwrite the choice.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

const settings = "Orvendel.Query.LoadAppSettings";
/** Sent by the page, or because people use it; whether they can be answered late. */
const requests = new Map([
  ["Orvendel", true],
  ["OstrelUi", true],
  ["Language", true],
  ["lang_preference", true],
  [settings, true],
  ["Orvendel.UiState.Language", true],
  ["enabled_changesets", true],
  ["MU.ProxySettingsHandler.SaveSettings", true],
]);

test("whichever request of the settings goes wrong, people set the app up, and what they have chosen stays", async () => {
  await host.eachFaultOf(requests, "signedIn&frontstage=settings", async (app) => {
    const { page, request, fault } = app;
    const isBroken = (name: string) => request === name && fault !== "late";
    const proxy = page.getByRole("button", { name: "Manual Proxy" });
    const updates = page.getByRole("switch", { name: "Incremental File Updates" });
    const isOn = async () => (await updates.getAttribute("aria-checked")) === "true";
    // People are faster than a late answer.
    await app.until(() => (request === settings ? updates : proxy).isVisible(), true);
    await app.tap(updates);
    const chosen = await isOn();
    // The late answers come now.
    await app.pass(6000);
    expect(await isOn()).toBe(chosen);
    // If the settings never arrive, the proxy button stays away, and there is nothing to tap.
    await app.until(() => proxy.count(), isBroken(settings) ? 0 : 1);
    if (!isBroken(settings)) await app.tap(proxy);

    await page.evaluate(() => {
      const { quorvel } = globalThis as any;
      quorvel.mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager().Frontstage("open").Open();
    });
    await app.pass(6000);
    // A failed save is told after people have left the page, so the message is looked for over the
    // Open page.
    if (request === "MU.ProxySettingsHandler.SaveSettings" && fault === "fail") {
      await app.until(async () => (await app.dialog())?.includes("made to fail"), true);
    } else expect(await app.dialog()).toBeNull();
    const stored = await page.evaluate(() => ({ ...localStorage }));
    const key = "orvendel.localState.Orvendel.";
    // With the request for this key broken, "true" is what stays stored. Otherwise it is the
    // choice: a switch turned off gives "false".
    expect(stored[`${key}enabled_changesets`]).toBe(isBroken("enabled_changesets") ? "true" : String(chosen));
    // The key contains dots. As a plain string it would be read as a path of nested properties; in
    // a list it is one name.
    expect(stored).not.toHaveProperty([`${key}lang_preference`]);
  });
});
