/*
 * Serves the built app and uses it in a browser that behaves like a phone: first a line is drawn
 * on a model, then a comment is added to a punch list item. Both parts share one page, so an error
 * thrown in either ends up in the list checked last.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type BuiltApp, serveBuiltApp } from "./support/builtApp.ts";

let app: BuiltApp;
beforeAll(async () => {
  app = await serveBuiltApp(true);
});
afterAll(() => app?.stop());

test("who opens the printed address on a phone can draw and comment", async () => {
  const size = { width: 390, height: 844 };
  const context = await app.browser.newContext({ viewport: size, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  const errors: string[] = [];
  page.on("pageerror", ({ message }) => errors.push(message));
  const button = (name: string) => page.getByRole("button", { name, exact: true });

  await page.goto(`${app.phoneAddress}?signedIn&view=201`);
  // At an insecure address browsers withhold some interfaces. On a secure one the test would not
  // notice if the app relied on them.
  expect(await page.evaluate(() => isSecureContext)).toBe(false);
  await button("Redlines").tap();
  // The model is there.
  await button("Daily round").waitFor();
  await button("Add Redline").tap();
  await page.getByRole("button", { name: "Pen", exact: true, pressed: true }).waitFor();
  // The square reaches from 290 to 310 and from 690 to 710, so the stroke's last point, 300 by
  // 700, is its middle.
  const seenAtEnd = () => page.screenshot({ clip: { x: 290, y: 690, width: 20, height: 20 } });
  const before = await seenAtEnd();
  const finger = await context.newCDPSession(page);
  // The last entry has no points, so the rest pattern gives the empty list that a touch end needs.
  for (const [type, ...touchPoints] of [
    ["touchStart", { x: 100, y: 600 }],
    ["touchMove", { x: 200, y: 650 }],
    ["touchMove", { x: 300, y: 700 }],
    ["touchEnd"],
  ] as const) {
    await finger.send("Input.dispatchTouchEvent", { type, touchPoints });
  }
  await vi.waitFor(async () => expect(before.equals(await seenAtEnd())).toBe(false));

  await page.goto(`${app.phoneAddress}?signedIn&screen=punchList`);
  const item = page.getByText("Grating over the sump is loose");
  await item.tap();
  await page.getByPlaceholder("Comment").fill("Bolts are ordered");
  await button("Done").tap();
  await item.tap();
  await page.getByText("Bolts are ordered").waitFor();
  expect(errors).toEqual([]);
});
