import type { Page } from "playwright";
import { afterAll, beforeAll, test } from "vitest";
import { type BuiltApp, serveBuiltApp } from "./support/builtApp.ts";

let app: BuiltApp;
beforeAll(async () => {
  app = await serveBuiltApp();
});
afterAll(() => app?.stop());

const project = (page: Page) => page.getByRole("button", { name: "Change Project" });
const identityPage = (page: Page) => page.locator("iframe").contentFrame();
const signInButton = (page: Page) => identityPage(page).getByRole("button", { name: "Sign in" });

async function openTabs(): Promise<[Page, Page]> {
  const context = await app.browser.newContext();
  const [first, second] = [await context.newPage(), await context.newPage()];
  for (const [page, address] of [[first, "?signedIn"] as const, [second, ""] as const]) {
    await page.goto(`${app.address}${address}`);
    await project(page).waitFor();
  }
  return [first, second];
}

test("who signs out in one tab is signed out in all of them", async () => {
  const [first, second] = await openTabs();
  await second.evaluate(() => {
    const { quorvel } = globalThis as any;
    quorvel.mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager().Frontstage("profile").Open();
  });
  await second.getByText("Sign out", { exact: true }).click();
  await second.getByRole("button", { name: "OK", exact: true }).click();
  await signInButton(first).waitFor();
});

test("a session that runs out in one tab has run out in all of them, until its user signs in again", async () => {
  const [first, second] = await openTabs();
  await second.goto(`${app.address}?expired`);
  await signInButton(first).waitFor();
  await first.bringToFront();
  await identityPage(first).getByRole("button", { name: "robin" }).click();
  await signInButton(first).click();
  await first.getByText("Accept", { exact: true }).click();
  for (const page of [first, second]) await project(page).waitFor();
});
