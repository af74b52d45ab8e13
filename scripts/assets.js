/**
 * Writes what a host ships beside the layer into `dist/assets`: the layout files, the theme files, the texts, the format of
 * favourites, and the images as SVG.
 */
import { cpSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";

const root = fileURLToPath(new URL("..", import.meta.url));
const assets = `${root}/dist/assets`;

for (const part of ["UIConfig", "std-themes", "texts", "redlineFavoritesSchema.json"]) {
  cpSync(`${root}/assets/${part}`, `${assets}/${part}`, { recursive: true });
}

/** @type {{ module: typeof import("../host/images/index.ts") }} */
const { module } = await runnerImport(`${root}/host/images/index.ts`, { root, configFile: false });
mkdirSync(`${assets}/images`, { recursive: true });
for (const name of module.imageNames) {
  writeFileSync(`${assets}/images/${name}.svg`, module.findImage(name)?.svg ?? "");
}

// The guide's pictures are photographs, each in a drawing of its size.
const photographs = `${root}/assets/images/guide`;
const size = 'width="720" height="450"';
for (const file of readdirSync(photographs)) {
  const data = readFileSync(`${photographs}/${file}`, "base64");
  writeFileSync(
    `${assets}/images/${file.replace(".webp", ".svg")}`,
    `<svg xmlns="http://www.w3.org/2000/svg" ${size}><image ${size} href="data:image/webp;base64,${data}"/></svg>`,
  );
}

/** @type {{ module: typeof import("../assets/ZOV/index.ts") }} */
const forms = await runnerImport(`${root}/assets/ZOV/index.ts`, { root, configFile: false });
mkdirSync(`${assets}/ZOV`, { recursive: true });
for (const [path, text] of Object.entries(forms.module.collectionFiles))
  writeFileSync(`${assets}/${path}`, text);
