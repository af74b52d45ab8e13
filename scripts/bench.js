/**
 * Measures the speed of the layer and its stand-in host, and prints it next to what it should be. `npm run bench rows` measures only
 * that part of what runs in a page: see `bench/page.ts`.
 */
import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright";
import { build, preview, runnerImport } from "vite";
import { ensureChromium, findChromium } from "./chromium.js";

/** @typedef {import("../bench/measure.ts").Measure} Measure */

const root = fileURLToPath(new URL("..", import.meta.url));
const outDir = "dist/bench";

/** In the browser, from a build like the app's: each in a page of its own, since they leave much to tidy up. @param {string[]} [names] @returns {Promise<Measure[]>} */
async function measurePage(names) {
  const rollupOptions = { input: `${root}/bench/page.html` };
  await build({ root, logLevel: "error", build: { outDir, rollupOptions } });
  const server = await preview({ root, logLevel: "error", build: { outDir }, preview: { port: 0 } });
  const browser = await chromium.launch({
    executablePath: findChromium(),
    // Frames come when they are ready, not 60 times a second; and waste is cleared between the runs.
    args: [
      "--disable-frame-rate-limit",
      "--disable-gpu-vsync",
      "--js-flags=--expose-gc",
      "--enable-unsafe-swiftshader",
    ],
  });
  try {
    /** @type {Measure[]} */
    const measures = [];
    /** @type {string[]} */
    const all = [...(names ?? [""])];
    for (const name of all) {
      const page = await browser.newPage({ viewport: { width: 1024, height: 768 } });
      page.on("pageerror", (error) => {
        throw error;
      });
      await page.goto(new URL("bench/page.html", server.resolvedUrls?.local[0]).href);
      await page.waitForFunction("globalThis.bench");
      // The page knows what there is.
      if (!name) all.push(.../** @type {string[]} */ (await page.evaluate("benches")));
      else
        measures.push(...(await page.evaluate((only) => /** @type {any} */ (globalThis).bench(only), name)));
      await page.close();
    }
    return measures;
  } finally {
    await browser.close();
    await server.close();
  }
}

/** @param {string} file */
const load = async (file) =>
  (await runnerImport(`${root}/bench/${file}`, { root, configFile: false })).module;

/** @param {Measure} measure */
function print({ name, value, unit, target }) {
  const format = (/** @type {number} */ figure) =>
    `${figure < 10 ? figure.toFixed(2) : figure.toFixed(0)} ${unit}`;
  const verdict = target === undefined ? "" : value <= target ? "ok" : "missed";
  console.log(
    name.padEnd(44),
    format(value).padStart(9),
    (target === undefined ? "" : format(target)).padStart(9),
    verdict.padStart(7),
  );
}

async function measureAll() {
  await build({ root, configFile: `${root}/vite.layer.config.ts`, logLevel: "error", build: { outDir } });
  const layer = readFileSync(`${root}/${outDir}/layer.js`, "utf8");
  const { measureBridge } = await load("bridge.ts");
  const { measureSolver } = await load("solver.ts");
  for (const measure of await measureBridge(layer)) print(measure);
  for (const measure of await measureSolver()) print(measure);
  for (const measure of await measurePage()) print(measure);
  const { measureStart } = await load("start.ts");
  for (const measure of await measureStart(root, outDir, findChromium())) print(measure);
}

ensureChromium();
console.log("Measure".padEnd(44), "figure".padStart(9), "target".padStart(9));
const names = process.argv.slice(2);
if (names.length === 0) await measureAll();
else for (const measure of await measurePage(names)) print(measure);
