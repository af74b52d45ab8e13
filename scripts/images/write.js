/**
 * Writes every image that the layer asks for as an SVG file, for hosts that package them:
 * node scripts/images/write.js [folder]
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";

const root = fileURLToPath(new URL("../..", import.meta.url));
const folder = process.argv[2] ?? join(root, "dist/images");

/** @type {{ module: typeof import("../../host/images/index.ts") }} */
const { module } = await runnerImport(join(root, "host/images/index.ts"), { root, configFile: false });

mkdirSync(folder, { recursive: true });
for (const name of module.imageNames) {
  writeFileSync(join(folder, `${name}.svg`), module.findImage(name)?.svg ?? "");
}
console.log(`${module.imageNames.length} images in ${folder}`);
