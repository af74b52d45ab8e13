/** Everything a change must pass: types, style, both builds, then every test. Arguments go to the test runner. */
import { spawnSync } from "node:child_process";
import { ensureChromium } from "./chromium.js";
import { ensureWebkit } from "./webkit.js";

const steps = [
  ["npm", "run", "--silent", "types"],
  ["npm", "run", "--silent", "lint"],
  ["npm", "run", "--silent", "build"],
  ["npx", "vitest", "run", ...process.argv.slice(2)],
];

ensureChromium();
ensureWebkit();
for (const [command, ...values] of steps) {
  const { status } = spawnSync(command, values, { stdio: "inherit" });
  if (status !== 0) process.exit(status ?? 1);
}
