/*
 * Checks what the browser's Back does in the built app, with a real history in which a plain page
 * comes before it. The tests share one served app but open a page each, so their histories don't
 * mix. Both wait for a history state before they go on, since Back pressed earlier would leave the
 * app.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type BuiltApp, serveBuiltApp } from "./support/builtApp.ts";

let app: BuiltApp;
beforeAll(async () => {
  app = await serveBuiltApp();
});
afterAll(() => app?.stop());

test("the browser's Back closes the menu, and leaves the app when it is pressed again", async () => {
  const page = await app.browser.newPage();
  await page.goto("data:text/html,before");
  await page.goto(`${app.address}?signedIn`);
  // The layer hears when the menu has come or gone.
  const menuIs = (isOpen: boolean) =>
    page.waitForFunction((isOpen) => {
      const { ConfigurableUiManager } = (globalThis as any).quorvel.mobilevyl.ui.configurableui;
      return ConfigurableUiManager.GetManager().Backstage().IsOpen() === isOpen;
    }, isOpen);

  await page.getByTitle("Open the backstage").click();
  await menuIs(true);
  // The first Back is used up by the menu, so the address must still be the app's afterwards.
  await page.goBack();
  await menuIs(false);
  expect(page.url()).toContain(app.address);
  // Nobody presses again so soon that the app isn't back in its place.
  await page.waitForFunction(() => history.state !== null);
  // Whoever is slow gets the menu again first.
  const pressBack = async () => {
    await page.goBack();
    return page.url();
  };
  // Each poll presses Back once more, half a second apart, until the address is no longer the
  // app's.
  await expect.poll(pressBack, { interval: 500 }).not.toContain(app.address);
});

test("Back stays in the app also while all presses have been on the sign-in page", async () => {
  const page = await app.browser.newPage();
  await page.goto("data:text/html,before");
  await page.goto(app.address);
  // This press lands in the frame's document, not in the page around it.
  await page.locator("iframe").contentFrame().getByLabel("Email").click();
  await page.waitForFunction(() => history.state !== null);
  await page.goBack();
  expect(page.url()).toBe(app.address);
});
