/** Which Chromium the tests and benchmarks run in. */
import { execFileSync } from "node:child_process";
import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { chromium } from "playwright";
import { canInstall, install } from "./packages.js";

/**
 * The one that CHROMIUM_PATH names, else one on the PATH, else Playwright's own.
 * @returns {string | undefined}
 */
export function findChromium() {
  const folders = (process.env.PATH ?? "").split(delimiter);
  const candidates = [
    process.env.CHROMIUM_PATH ?? "",
    ...["chromium", "google-chrome"].flatMap((name) => folders.map((folder) => join(folder, name))),
    chromium.executablePath(),
  ];
  return candidates.find((path) => path && existsSync(path));
}

/** Gets one when there is none: Debian's package for root, elsewhere Playwright's download. */
export function ensureChromium() {
  if (findChromium()) return;
  console.log("No Chromium found; installing one.");
  try {
    if (canInstall) install("chromium");
    else execFileSync("npx", ["playwright", "install", "chromium"], { stdio: "inherit" });
  } catch {
    // The line below says what is missing.
  }
  if (findChromium()) return;
  console.error("The tests need Chromium: install it, or set CHROMIUM_PATH to its executable.");
  process.exit(1);
}
