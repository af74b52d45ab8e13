/*
 * Serves the built app once for both tests and gives each its own browser context, so neither
 * finds what the other stored. The first waits until the page has fetched its assets and stored
 * inspections, then cuts the network and opens things. The second cuts it in the middle of signing
 * in. The asset list is read as the file loads, so dist/web must have been built by then.
 */
import { readdirSync } from "node:fs";
import { fileURLToPath } from "node:url";
import type { Page } from "playwright";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type BuiltApp, serveBuiltApp } from "./support/builtApp.ts";

const root = fileURLToPath(new URL("..", import.meta.url));
let app: BuiltApp;
beforeAll(async () => {
  app = await serveBuiltApp(true);
});
afterAll(() => app?.stop());

/** Other languages need a new start, and sample screens are for whoever writes the layer. */
const needed = readdirSync(`${root}/dist/web/assets`).filter(
  (name) => !/^(workbench|[a-z]{2}(-[a-z]{2})?)-/.test(name),
);

const missing = async (page: Page) => {
  const fetched = new Set(
    await page.evaluate(() => performance.getEntriesByType("resource").map(({ name }) => name)),
  );
  // Gives names, not a yes or no, so a failed wait shows which files never came. Comparing only
  // the end of each address leaves the host out of it.
  return needed.filter((name) => ![...fetched].some((url) => url.endsWith(`/assets/${name}`)));
};

/** They come from their server, which takes its time. */
const hasInspections = (page: Page) =>
  page.evaluate(async () => {
    // Opening one that isn't there would make it.
    if (!(await indexedDB.databases()).some(({ name }) => name === "orvendel")) return false;
    const opening = indexedDB.open("orvendel");
    const database = await new Promise<IDBDatabase>((resolve) => {
      opening.onsuccess = () => resolve(opening.result);
    });
    // Counts the records under this one key: 0 until the inspections are stored.
    const search = database.transaction("records").objectStore("records").count("user.receivedInspections");
    const count = await new Promise<number>((resolve) => {
      search.onsuccess = () => resolve(search.result);
    });
    // This runs again and again while the test waits, and an open connection would hold up an
    // upgrade of the database.
    database.close();
    return count > 0;
  });

test("who has begun with a network opens models, redlines and inspections without one", async () => {
  const context = await app.browser.newContext({ viewport: { width: 1024, height: 768 } });
  const page = await context.newPage();
  await page.goto(`${app.address}?signedIn`);
  await vi.waitFor(async () => expect(await missing(page)).toEqual([]), 60_000);
  await vi.waitFor(async () => expect(await hasInspections(page)).toBe(true), 60_000);
  const asked: string[] = [];
  page.on("request", (request) => {
    // Requests for blob: and data: addresses don't count, as they need no network.
    if (request.url().startsWith("http")) asked.push(request.url());
  });
  await context.setOffline(true);

  const tap = (name: string) => page.getByRole("button", { name, exact: true }).last().click();
  // As another app hands it over.
  await page.evaluate(() => {
    const dataTransfer = new DataTransfer();
    // The file is empty, so only its name tells the app what was dropped.
    dataTransfer.items.add(new File([], "Harbour Street.vornix"));
    dispatchEvent(new DragEvent("drop", { dataTransfer, cancelable: true }));
  });
  await tap("Whole Street");
  await tap("ZOV");
  await tap("Inspection List");
  await tap("CT240142");
  await page.getByText("Private Comments:").waitFor();
  expect(asked).toEqual([]);
});

test("nobody signs in without a network, and people read why", async () => {
  const context = await app.browser.newContext();
  const page = await context.newPage();
  await page.goto(app.address);
  const identityPage = page.locator("iframe").contentFrame();
  await identityPage.getByRole("button", { name: "robin" }).click();
  await context.setOffline(true);
  const signIn = identityPage.getByRole("button", { name: "Sign in" });
  await signIn.click();
  await identityPage.getByText("There is no network.").waitFor();
  // The page is not reloaded: the same button has to work once the network is back.
  await context.setOffline(false);
  await signIn.click();
  await page.getByText("License Agreement", { exact: true }).waitFor();
});
