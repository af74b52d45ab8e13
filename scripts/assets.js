/**
 * Writes what a host ships beside the layer into `dist/assets`: the layout files, the theme files, the English texts, and the
 * images as SVG.
 */
import { cpSync, mkdirSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";

const root = fileURLToPath(new URL("..", import.meta.url));
const assets = `${root}/dist/assets`;

for (const folder of ["UIConfig", "std-themes", "texts"]) {
  cpSync(`${root}/assets/${folder}`, `${assets}/${folder}`, { recursive: true });
}

/** @type {{ module: typeof import("../host/images/index.ts") }} */
const { module } = await runnerImport(`${root}/host/images/index.ts`, { root, configFile: false });
mkdirSync(`${assets}/images`, { recursive: true });
for (const name of module.imageNames) {
  writeFileSync(`${assets}/images/${name}.svg`, module.findImage(name)?.svg ?? "");
}
