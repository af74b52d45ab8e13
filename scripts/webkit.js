/** WebKit, the engine of Safari and of every browser on iPhones. Debian has one that programs can drive. */
import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { canInstall, install } from "./packages.js";

const packages = ["webkit2gtk-driver", "xvfb"];
const programs = ["/usr/bin/WebKitWebDriver", "/usr/bin/Xvfb"];

/**
 * A small browser around it, where there is also what drives it, and a screen that nobody has to see.
 * @returns {string | undefined}
 */
export function findWebkit() {
  if (!programs.every((path) => existsSync(path))) return undefined;
  const { stdout } = spawnSync("dpkg", ["-L", "libwebkit2gtk-4.1-0"], { encoding: "utf8" });
  return stdout?.split("\n").find((path) => path.endsWith("/MiniBrowser"));
}

/** Gets it when there is none, where that is possible. Elsewhere the tests do without it. */
export function ensureWebkit() {
  if (findWebkit()) return;
  if (canInstall) {
    console.log("No WebKit found; installing one.");
    try {
      // What Debian recommends with them is as large again.
      install("--no-install-recommends", ...packages);
    } catch {
      // The line below says what is missing.
    }
  }
  if (findWebkit()) return;
  console.warn(`Nothing is tested in WebKit: that takes Debian's packages ${packages.join(" and ")}.`);
}
