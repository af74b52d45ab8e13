/*
 * Checks, in a real browser, what tabs of the app share and what they keep apart: the session,
 * half-entered text, and the pages they open. One served app is started before the tests and
 * serves them all, but each test makes its own browser context, so cookies and storage don't pass
 * from one test to the next. Within a context the tabs do share them, and so an act in one tab can
 * show in another. Session tests get their two tabs from `openTabs`; the others open pages
 * themselves.
 */
import type { Page } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type BuiltApp, serveBuiltApp } from "./support/builtApp.ts";

let app: BuiltApp;
beforeAll(async () => {
  app = await serveBuiltApp();
});
// When the start failed, `app` is still undefined, and the `?.` keeps a second error from hiding
// the first.
afterAll(() => app?.stop());

const project = (page: Page) => page.getByRole("button", { name: "Change Project" });
const identityPage = (page: Page) => page.locator("iframe").contentFrame();
const signInButton = (page: Page) => identityPage(page).getByRole("button", { name: "Sign in" });

async function openTabs(): Promise<[Page, Page]> {
  const context = await app.browser.newContext();
  const [first, second] = [await context.newPage(), await context.newPage()];
  // One after the other: only the first address signs in, and the second tab gets to its project
  // button through the session that the first has left in the context.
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
  // Nothing was done in the first tab, so its sign-in page can only come from the sign-out in the
  // second.
  await signInButton(first).waitFor();
});

test("a session that runs out in one tab has run out in all of them, until its user signs in again", async () => {
  const [first, second] = await openTabs();
  await second.goto(`${app.address}?expired`);
  // What people are at is saved once they have read it.
  await first.getByRole("button", { name: "OK", exact: true }).click();
  await signInButton(first).waitFor();
  await first.bringToFront();
  await identityPage(first).getByRole("button", { name: "robin" }).click();
  await signInButton(first).click();
  await first.getByText("Accept", { exact: true }).click();
  // Only the first tab signed in; the second has to come back without a touch.
  for (const page of [first, second]) await project(page).waitFor();
});

test("what is half entered in a tab that sleeps isn't saved by another one", async () => {
  const context = await app.browser.newContext();
  const openInspection = async () => {
    const page = await context.newPage();
    await page.goto(`${app.address}?signedIn&frontstage=repositories`);
    await page.getByText("On Device", { exact: true }).first().waitFor();
    await page.evaluate(async () => {
      const { ZOV, quorvel } = globalThis as any;
      const answer = await new Promise<any>((resolve) => {
        ZOV.SendMessage("ZOV.Message.GetInspectionInfo", {}, resolve);
      });
      // Each call opens the first inspection of the answer, so the tabs can be compared by their
      // comments.
      const [{ Inspection: inspection }] = answer.GetData().inspectionInfo;
      quorvel.mobilevyl.ui.MobileVylUiViewGroup.LoadByName("ZOVInspectionForm", null, { inspection });
    });
    const comments = page.locator("textarea").filter({ visible: true }).first();
    await comments.waitFor();
    return { page, comments };
  };
  const { page, comments } = await openInspection();
  await comments.pressSequentially("Half");
  const debug = await context.newCDPSession(page);
  await debug.send("Debugger.enable");
  const sleeps = new Promise((resolve) => debug.once("Debugger.paused", resolve));
  await debug.send("Debugger.pause");
  // A requested pause takes hold when a script next runs, so this gives the page one. It isn't
  // awaited, as it can't end before the page is resumed.
  page.evaluate(() => {}).catch(() => {});
  await sleeps;
  // The first tab still holds "Half" but is stopped, so a new tab must find the field empty.
  expect(await (await openInspection()).comments.inputValue()).toBe("");
  await debug.send("Debugger.resume");
  await page.close();
  const later = await openInspection();
  await expect.poll(() => later.comments.inputValue()).toBe("Half");
});

test("pages that the app opens know nothing of it, and a download leaves no empty tab", async () => {
  const context = await app.browser.newContext();
  const referrers: (string | undefined)[] = [];
  await context.route("https://help.example.com/**", (route, request) => {
    referrers.push(request.headers().referer);
    const headers = { "content-disposition": request.url().endsWith("zip") ? "attachment" : "inline" };
    return route.fulfill({ body: "", contentType: "text/html", headers });
  });
  const page = await context.newPage();
  await page.goto(`${app.address}?signedIn`);
  await project(page).waitFor();
  const open = async (name: string) => {
    // Listens before the address is opened, or the new tab could come unnoticed.
    const opened = context.waitForEvent("page");
    await page.evaluate((address) => {
      (globalThis as any).quorvel.mobilevyl.ui.MobileVylUiContext.GetContext().OpenUrl(address);
    }, `https://help.example.com/${name}`);
    return opened;
  };
  const help = await open("pumps");
  await help.waitForURL("**/pumps");
  expect(await help.evaluate(() => [opener, document.referrer])).toEqual([null, ""]);
  const download = await open("drawings.zip");
  // The tab may have closed already, and then the event would never come.
  if (!download.isClosed()) await download.waitForEvent("close");
  // Two entries also show that each address was requested just once.
  expect(referrers).toEqual([undefined, undefined]);
});
