/** What the guide's slides show. Most are photographs of the real app; the slide on redlines has a drawing. */

import { type Drawing, type Drawings, line, night, orange, placed, rect, sized, solid, white } from "./draw.ts";

/** Of the pictures in the folder beside this file. `scripts/guidePictures.js` takes them. */
export const photographSize = { width: 720, height: 450 };

const grey = "#C7CCD1";

const map =
  line(
    "M0 90C120 60 180 130 480 70M110 40C140 140 90 200 150 300M0 220C140 190 230 250 480 200M330 40C300 130 360 200 320 300",
    grey,
    9,
  ) + solid("M170 120h50v40h-50zM235 115h40v60h-40zM175 245h70v30h-70zM40 130h45v50H40z", grey);
const toolBar = solid(rect(0, 32, 44, 268), night);
const topBar = solid(rect(0, 0, 480, 32), night) + line("M44 16h90", white, 8);
const frame = line(rect(1, 1, 478, 298), night);

/** With the icons that the app itself shows. */
export function guide(images: ReadonlyMap<string, Drawing>): Drawings {
  const icon = (name: string, x: number, y: number, size = 24, colour = white) =>
    placed(`translate(${x} ${y}) scale(${size / 24})`, `<g color="${colour}">${images.get(name)?.body}</g>`);
  const tools = ["select_element", "fitview_light_32", "locate", "measure_light_32"].map((name, i) =>
    icon(name, 10, 48 + 44 * i),
  );
  const markup =
    icon("cloudredline_dark_24", 130, 70, 190, "#E5393A") + icon("pen_32", 296, 190, 64, orange);
  return { redline: sized(480, 300, map + toolBar + tools.join("") + markup + topBar + frame) };
}
