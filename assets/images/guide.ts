/** The pictures of the help slides: the app's screen in outline, with what the slide tells about. */

import {
  blue,
  circle,
  type Drawing,
  type Drawings,
  line,
  night,
  orange,
  placed,
  rect,
  sized,
  solid,
  white,
} from "./draw.ts";

/** Of the pictures beside this file, which show the real app. `scripts/guidePictures.js` takes them. */
export const photographSize = { width: 720, height: 450 };

const grey = "#C7CCD1";
const text = (x: number, y: number, width: number, colour = grey) => line(`M${x} ${y}h${width}`, colour, 8);
const touch = (x: number, y: number) =>
  solid(circle(x, y, 16), `${blue}66`) + line(circle(x, y, 16), blue, 3);

const map =
  line(
    "M0 90C120 60 180 130 480 70M110 40C140 140 90 200 150 300M0 220C140 190 230 250 480 200M330 40C300 130 360 200 320 300",
    grey,
    9,
  ) + solid("M170 120h50v40h-50zM235 115h40v60h-40zM175 245h70v30h-70zM40 130h45v50H40z", grey);
const toolBar = solid(rect(0, 32, 44, 268), night);
const drawer = solid(rect(300, 32, 180, 268), night);
const rows = (row: (y: number) => string) => [70, 120, 170, 220].map(row).join("");

function screen(body: string): Drawing {
  const frame = line(rect(1, 1, 478, 298), night);
  return sized(480, 300, body + solid(rect(0, 0, 480, 32), night) + text(44, 16, 90, white) + frame);
}

/** Draws the slides with the icons that the app itself shows. */
export function guide(images: ReadonlyMap<string, Drawing>): Drawings {
  const icon = (name: string, x: number, y: number, size = 24, colour = white) =>
    placed(`translate(${x} ${y}) scale(${size / 24})`, `<g color="${colour}">${images.get(name)?.body}</g>`);
  const tools =
    toolBar +
    ["select_element", "fitview_light_32", "locate", "measure_light_32"]
      .map((name, i) => icon(name, 10, 48 + 44 * i))
      .join("");
  const features = ["pointfeature_24", "linefeature_24", "areafeature_24", "textfeature_24"];
  const feature = (y: number) => icon(features[(y - 70) / 50], 314, y - 12);

  return {
    "what_is_oxa": screen(map + solid(circle(240, 165, 84), white) + icon("appicon_48", 168, 93, 144)),
    "sign_in": screen(
      icon("useravatar_dark_48", 204, 50, 72) +
        line(`${rect(140, 140, 200, 34)}${rect(140, 186, 200, 34)}`, grey, 3) +
        text(156, 157, 90) +
        text(156, 203, 60) +
        solid(rect(140, 234, 200, 36), blue) +
        text(210, 252, 60, white),
    ),
    "open_map": screen(
      [0, 1, 2, 3, 4, 5]
        .map((i) => {
          const [x, y] = [36 + 142 * (i % 3), 50 + 122 * Math.floor(i / 3)];
          return (
            line(rect(x, y, 124, 106), i === 1 ? blue : grey, 4) +
            icon("documentvornix_64", x + 36, y + 12, 52) +
            text(x + 24, y + 86, 76)
          );
        })
        .join("") + touch(268, 130),
    ),
    "screen_layout": screen(
      map + tools + drawer + rows((y) => text(320, y, 130)) + icon("torvisk_back", 8, 4),
    ),
    "gestures": screen(
      touch(80, 110) +
        line("M80 142v70M64 196l16 16 16-16", blue, 5) +
        touch(205, 190) +
        touch(275, 110) +
        line("M290 92l24-24M296 68h18v18M190 208l-24 24M184 232h-18v-18", blue, 5) +
        touch(400, 160) +
        line("M400 110a50 50 0 1 1-50 50M336 174l14-14 14 14", blue, 5),
    ),
    "view_map": screen(
      map + tools + solid(circle(270, 170, 12), blue) + line(circle(270, 170, 26), `${blue}88`, 8),
    ),
    "map_layers": screen(
      map + drawer + rows((y) => feature(y) + text(356, y, 60) + icon("checkboxblue_dark_24", 440, y - 12)),
    ),
    "search_map": screen(
      map +
        drawer +
        solid(rect(312, 48, 156, 36), white) +
        icon("magnifier", 320, 54, 24, night) +
        text(358, 66, 70) +
        icon("location", 170, 100, 72, blue),
    ),
    "search_results": screen(
      map +
        drawer +
        rows((y) => feature(y) + text(356, y - 8, 90, white) + text(356, y + 10, 60, "#7C8894")) +
        [60, 150, 240].map((x) => icon("location", x, 90 + (x % 100), 40, blue)).join(""),
    ),
    "feature_info": screen(
      map +
        drawer +
        icon("areafeature_48", 314, 46, 36) +
        text(366, 64, 80, white) +
        rows((y) => text(320, y + 40, 50, "#7C8894") + text(392, y + 40, 64)) +
        line(rect(235, 115, 40, 60), blue, 5),
    ),
    "redline": screen(
      map +
        tools +
        icon("cloudredline_dark_24", 130, 70, 190, "#E5393A") +
        icon("pen_32", 296, 190, 64, orange),
    ),
  };
}
