/** What the host offers for drawing beside what is built in: symbols, and line styles by name. */

import { storePicture } from "../../images/load.ts";
import type { LineStyle } from "../../markup/description.ts";
import { type Dashes, defineLineStyle } from "../../markup/lineStyles.ts";

/** The pictures of people's own symbols lie here. Ends with a separator. */
export const symbolFolder = "/device/Symbols/";

const drawings: Record<string, string> = {
  "Pump out of service":
    '<circle cx="32" cy="32" r="24" fill="#F5F7FA" stroke="#1F5FA8" stroke-width="5"/><path d="M22 18l26 14-26 14z" fill="#1F5FA8"/><path d="M10 54L54 10" stroke="#D33A34" stroke-width="7"/>',
  "Fire door":
    '<path d="M14 6h36v54H14z" fill="#D33A34"/><path d="M20 12h24v48H20z" fill="#F5F7FA"/><circle cx="38" cy="37" r="3" fill="#2A2F34"/>',
  "Sampling point":
    '<path d="M32 4c12 16 18 25 18 35a18 18 0 0 1-36 0C14 29 20 20 32 4z" fill="#3C8DBC"/><path d="M24 40a8 8 0 0 0 8 8" stroke="#FFF" stroke-width="4" fill="none"/>',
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
