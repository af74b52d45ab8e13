/**
 * Photographs the built app for the slides of its guide. `npm run build` first, then look at the pictures before you keep them:
 * they come into `assets/images/guide`. With names, only those are taken.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright";
import { preview } from "vite";
import { findChromium } from "./chromium.js";

const root = fileURLToPath(new URL("..", import.meta.url));
const folder = `${root}/assets/images/guide`;

/** @typedef {import("playwright").Page} Page */

/** @type {(text: string) => (page: Page) => Promise<void>} */
const tap = (text) => (page) => page.getByText(text, { exact: true }).last().tap();

/**
 * Where each picture is taken, and what is done there before.
 * @type {Record<string, [address: string, ...steps: ((page: Page) => Promise<void>)[]]>}
 */
const pictures = {
  what_is_oxa: ["signedIn&frontstage=redlineViewer&view=201&gps=stop"],
  sign_in: [""],
};

const server = await preview({ root, logLevel: "error", preview: { port: 0 } });
const browser = await chromium.launch({ executablePath: findChromium() });
const context = await browser.newContext({
  viewport: { width: 720, height: 450 },
  deviceScaleFactor: 1.5,
  hasTouch: true,
});
mkdirSync(folder, { recursive: true });
const names = process.argv.slice(2);
for (const [name, [address, ...steps]] of Object.entries(pictures)) {
  if (names.length > 0 && !names.includes(name)) continue;
  const page = await context.newPage();
  const settle = () => page.waitForTimeout(3000);
  await page.goto(`${server.resolvedUrls?.local[0]}?${address}`);
  await settle();
  for (const step of steps) {
    await step(page);
    await settle();
  }
  const picture = (await page.screenshot()).toString("base64");
  const webp = await page.evaluate(async (data) => {
    const image = new Image();
    image.src = `data:image/png;base64,${data}`;
    await image.decode();
    const canvas = Object.assign(document.createElement("canvas"), {
      width: image.width,
      height: image.height,
    });
    canvas.getContext("2d")?.drawImage(image, 0, 0);
    return canvas.toDataURL("image/webp", 0.8).split(",")[1];
  }, picture);
  writeFileSync(`${folder}/${name}.webp`, Buffer.from(webp, "base64"));
  await page.close();
}
await browser.close();
await server.close();
