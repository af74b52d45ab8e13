import type { Page } from "playwright";
import { afterAll, beforeAll, test } from "vitest";
import { type BuiltApp, serveBuiltApp } from "./support/builtApp.ts";

let app: BuiltApp;
beforeAll(async () => {
  app = await serveBuiltApp();
});
afterAll(() => app?.stop());

test("who signs out in one tab is signed out in all of them", async () => {
  const context = await app.browser.newContext();
  const open = async (address: string): Promise<Page> => {
    const page = await context.newPage();
    await page.goto(`${app.address}${address}`);
    await page.getByRole("button", { name: "Change Project" }).waitFor();
    return page;
  };
  const first = await open("?signedIn");
  const second = await open("");
  await second.evaluate(() => {
    const { quorvel } = globalThis as any;
    quorvel.mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager().Frontstage("profile").Open();
  });
  await second.getByText("Sign out", { exact: true }).click();
  await second.getByRole("button", { name: "OK", exact: true }).click();
  const identityPage = first.locator("iframe").contentFrame();
  await identityPage.getByRole("button", { name: "Sign in" }).waitFor();
});
