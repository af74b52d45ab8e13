/** What the host offers for drawing beside what is built in: symbols, and line styles by name. */

import { storePicture } from "../../images/load.ts";
import type { LineStyle } from "../../markup/description.ts";
import { type Dashes, defineLineStyle } from "../../markup/lineStyles.ts";

/** The pictures of people's own symbols lie here. Ends with a separator. */
export const symbolFolder = "/device/Symbols/";

/** Palettes show them in one colour: what is to be seen is drawn on nothing. */
const drawings: Record<string, string> = {
  "Pump out of service":
    '<circle cx="32" cy="32" r="24" fill="none" stroke="#1F5FA8" stroke-width="5"/><path d="M23 20l24 12-24 12z" fill="#1F5FA8"/><path d="M8 56L56 8" stroke="#D33A34" stroke-width="6"/>',
  "Fire door":
    '<path d="M10 60V6h44v54" fill="none" stroke="#D33A34" stroke-width="5"/><path d="M18 14h22v46H18zM33 34v7h3v-7z" fill="#D33A34" fill-rule="evenodd"/>',
  "Sampling point":
    '<path d="M32 5c12 16 18 25 18 35a18 18 0 0 1-36 0C14 30 20 21 32 5z" fill="none" stroke="#3C8DBC" stroke-width="5"/><path d="M24 40a8 8 0 0 0 8 8" stroke="#3C8DBC" stroke-width="5" fill="none"/>',
};

for (const [name, drawing] of Object.entries(drawings)) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64" viewBox="0 0 64 64">${drawing}</svg>`;
  const url = `data:image/svg+xml,${encodeURIComponent(svg)}`;
  storePicture(`${symbolFolder}${name}.png`, { url, width: 64, height: 64 });
}

const standard = ["check", "cross", "arrow", "question", "warning", "flag", "star"];
const plant = ["valve", "manhole", "pole", "hydrant", "tree"];

export const symbols = {
  standard: [...standard, ...plant].map((name) => `oxa_${name}`),
  custom: Object.keys(drawings),
};

const dashes: Record<string, Dashes> = { "Water main": [18, 5], Gas: [8, 4, 0, 4], Abandoned: [3, 9] };
for (const [name, lengths] of Object.entries(dashes)) defineLineStyle(name, lengths);

/** Two may share a number: their names tell them apart. */
export const lineStyles: readonly LineStyle[] = [
  { id: 8, name: "Water main" },
  { id: 9, name: "Gas" },
  { id: 9, name: "Abandoned" },
];
