import { fileURLToPath } from "node:url";
import { type Browser, chromium, type Page } from "playwright";
import { type PreviewServer, preview } from "vite";
import { afterAll, beforeAll, test } from "vitest";
import { findChromium } from "../scripts/chromium.js";

let server: PreviewServer;
let browser: Browser;
beforeAll(async () => {
  const root = fileURLToPath(new URL("..", import.meta.url));
  server = await preview({ root, logLevel: "error", preview: { port: 0 } });
  browser = await chromium.launch({ executablePath: findChromium() });
});
afterAll(async () => {
  await browser?.close();
  await server?.close();
});

test("who signs out in one tab is signed out in all of them", async () => {
  const context = await browser.newContext();
  const open = async (address: string): Promise<Page> => {
    const page = await context.newPage();
    await page.goto(`${server.resolvedUrls?.local[0]}${address}`);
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
