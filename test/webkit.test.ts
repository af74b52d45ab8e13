/*
 * Runs the app in WebKit, with a page opened anew before each test and stopped after it. One test
 * looks for a model's picture. The other draws a line, opens the photo chooser and reloads, and
 * finds the line by the colour of one pixel.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { findWebkit } from "../scripts/webkit.js";
import { openWebkit, type WebkitPage } from "./support/webkit.ts";

const isMissing = !findWebkit();
let page: WebkitPage;
beforeEach(async () => {
  page = await openWebkit();
});
afterEach(() => page?.stop());

test.skipIf(isMissing)("in WebKit the Open page has pictures of the models", async () => {
  await page.open("?signedIn");
  await page.sees('img[data-picture="pump house"]');
});

test.skipIf(isMissing)("in WebKit people draw lines, which stay, and pick photos", async () => {
  const middle = [300, 650] as const;
  const red = "211,10,10,255";
  await page.open("?signedIn&view=201");
  await page.tap("Redlines");
  // The model is there.
  await page.sees('[aria-label="Daily round"]');
  await page.tap("Add Redline");
  await page.sees("[aria-label=Pen][aria-pressed=true]");
  // Were this spot red already, the later checks would prove nothing.
  expect(await page.colorAt(middle)).not.toBe(red);
  await page.press([200, 600], middle, [400, 700]);
  await vi.waitFor(async () => expect(await page.colorAt(middle)).toBe(red));

  await page.tap("Details");
  await page.tap("Add");
  // The listener has to be there before Gallery is tapped, or the event would be missed.
  await page.evaluate(() => {
    addEventListener("cancel", () => document.body.classList.add("closed"));
  });
  await page.tap("Gallery");
  // A driven browser closes the chooser at once.
  await page.sees(".closed");

  await page.reload();
  await vi.waitFor(async () => expect(await page.colorAt(middle)).toBe(red));
});
