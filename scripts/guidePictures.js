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

/** Fingers on the screen: one that moves, two that zoom, and one that taps. */
const fingers = `<svg viewBox="0 0 720 450" style="position: fixed; inset: 0; z-index: 99" fill="none" stroke="#0a6ebd"
  stroke-width="7" stroke-linecap="round" stroke-linejoin="round">
  <path d="M210 225v105M186 306l24 24 24-24M402 262l-46 46M356 276v32h32M478 186l46-46M492 140h32v32"/>
  <circle cx="620" cy="280" r="46" stroke-width="5"/>
  <g fill="#0a6ebd99" stroke="#fff" stroke-width="4">
    <circle cx="210" cy="190" r="28"/><circle cx="425" cy="240" r="28"/><circle cx="457" cy="208" r="28"/>
    <circle cx="620" cy="280" r="28"/>
  </g></svg>`;

/** @type {(page: Page) => Promise<void>} */
const showFingers = (page) =>
  page.evaluate((svg) => document.body.insertAdjacentHTML("beforeend", svg), fingers);

/** @type {(id: string) => (page: Page) => Promise<void>} */
const tap = (id) => (page) => page.locator(`[data-id="${id}"]`).tap();
const openSearch = tap("Button_search_light_24.png");
const openLayers = tap("Button_levels_models.png");
/** @type {(page: Page) => Promise<void>} */
const typeStreet = async (page) => {
  await page.locator("input:visible").last().tap();
  await page.keyboard.type("Harbour");
};
/** @type {(page: Page) => Promise<void>} */
const findValve = async (page) => {
  await page.locator("[data-id=SearchContainer] input").tap();
  await page.keyboard.type("GV-11");
  await page.keyboard.press("Enter");
};
/** @type {(page: Page) => Promise<void>} */
const tapValve = (page) => page.getByRole("button", { name: "Gate valve GV-11" }).last().tap();

const map = "signedIn&frontstage=modelViewer&view=101&inspections=off";
const model = "signedIn&frontstage=modelViewer&view=201";

/**
 * Where each picture is taken, and what is done there before.
 * @type {Record<string, [address: string, ...steps: ((page: Page) => Promise<void>)[]]>}
 */
const pictures = {
  what_is_oxa: [`${map}&gps=stop`],
  sign_in: [""],
  open_map: ["signedIn"],
  screen_layout: [`${map}&gps=stop`, openSearch],
  gestures: [`${map}&gps=stop`, showFingers],
  view_map: [`${model}&gps=0.5`],
  map_layers: [`${map}&gps=stop`, openSearch, openLayers],
  search_map: [`${map}&gps=stop`, openSearch, typeStreet],
  search_results: [`${map}&gps=stop`, openSearch, typeStreet, (page) => page.keyboard.press("Enter")],
  feature_info: [model, openSearch, findValve, tapValve],
};

const server = await preview({ root, logLevel: "error", preview: { port: 0 } });
const browser = await chromium.launch({ executablePath: findChromium() });
mkdirSync(folder, { recursive: true });
const names = process.argv.slice(2);
for (const [name, [address, ...steps]] of Object.entries(pictures)) {
  if (names.length > 0 && !names.includes(name)) continue;
  // With a storage of its own: what was signed in for the last one isn't any more.
  const page = await browser.newPage({
    viewport: { width: 720, height: 450 },
    deviceScaleFactor: 1.5,
    hasTouch: true,
    locale: "en-US",
  });
  const settle = () => page.waitForTimeout(5000);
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
