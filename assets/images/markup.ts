/** Redlines: the tools that draw them, their line looks and sizes, and the standard symbols. */

import {
  circle,
  cut,
  type Drawing,
  type Drawings,
  faded,
  ink,
  line,
  placed,
  rect,
  red,
  sized,
  solid,
} from "./draw.ts";
import { check, letter, polygon, polyline, question, star, valve } from "./shapes.ts";

/**
 * The short second stroke marks off the blunt end. The guide shows this same path through pen_32,
 * enlarged to 64, so a change here also shows on its slide.
 */
const pen = "M4 20l1.5-5L16.5 4 20 7.5 9 18.5zM14 6.5l3.5 3.5";
/**
 * Gives finished markup, so it is added after line() and not put into a path string.
 */
const node = (x: number, y: number) => solid(circle(x, y, 2.25));

/** The eight built-in line styles: lengths of dashes and gaps. */
const dashes = ["", "0 6", "8 6", "14 6", "10 6 0 6", "4 6", "10 6 0 6 0 6", "16 6 6 6"];
/**
 * The place in the list becomes the number in the name: entry 2, with dashes of 8 and gaps of 6,
 * is linestyle_2_64, and its 14 units fit four times into the stroke of 56. Putting an entry in
 * between would renumber those after it. The path is written out here because it needs a dash
 * pattern of its own.
 */
const lineStyles = Object.fromEntries(
  dashes.map((dash, id): [string, Drawing] => [
    `linestyle_${id}_64`,
    sized(64, 24, `<path d="M4 12h56" stroke="${ink}" stroke-width="2.5" stroke-dasharray="${dash}"/>`),
  ]),
);

/**
 * The nodes of shapeline repeat the four points of the shared polyline (4,18, then 9.5,8, then
 * 14.5,15, then 20,5) and have to move with it. The duct stays 8 wide through its bend, from y 4
 * to 12 where it enters and from x 12 to 20 where it leaves. The favourites star stays centred, as
 * 12 * .75 + 3 is 12 again, and its foot rises from 21 to about 14.8, above the wavy line. The
 * guide asks for cloudredline_dark_24 and pen_32 by name, so those two names must remain.
 */
export const markup: Drawings = {
  "{pen_{24,32},pencil_light_32}": pen,
  "highlighter_{24,32}": line("M9 11l8-8 4.5 4.5-8 8zM3 21h9") + solid("M8 12l4.5 4.5L10 18H5.5z"),
  "{text_32,text_light_32,label_{24,32}}": letter,
  "callout_{24,32}": "M7 3h14v11H11L3 21l4-8.5zM11 8.5h6",
  "symbol_{24,32}": `M12 3l4.5 7.5h-9z${circle(7, 17, 3.5)}${rect(14, 14, 6, 6)}`,

  "{rectangle_{24,32},shaperect_dark_{24,32}}": rect(3, 5, 18, 14),
  "{oval_{24,32},shapeellipse_dark_{24,32}}": circle(12, 12, 9, 6.5),
  "{cloudredline_dark_{24,32},cloudredline_light_32}":
    "M6 7.5a3.2 3.2 0 0 1 6-1 3.2 3.2 0 0 1 6 1 3 3 0 0 1 1 5 3 3 0 0 1-2 4.5 3.2 3.2 0 0 1-5 1 3.2 3.2 0 0 1-5-1 3 3 0 0 1-2-4.5 3 3 0 0 1 1-5z",
  "line_{24,32}": "M4 20L20 4",
  "shapeline_dark_{24,32}": line(polyline) + node(4, 18) + node(9.5, 8) + node(14.5, 15) + node(20, 5),
  "{arrow,arrow_{24,32},arrow_shape_{24,32}}": "M4 20L20 4M10 4h10v10",
  "shapepolygon_dark_{24,32}": polygon,
  "shapeorthogonal_dark_{24,32}": "M3 4h10v7h8v9H3z",
  "shaperotatedrect_dark_{24,32}": "M3.9 11.9l12-7 4.2 7.2-12 7z",
  "shapeduct_dark_{24,32}": "M3 4h9a8 8 0 0 1 8 8v9M3 12h7a2 2 0 0 1 2 2v7M3 4v8M12 21h8",
  "dimension_shape_{24,32}": line("M3 4v16M21 4v16M7 12h10") + solid("M4 12l5-3.5v7zM20 12l-5-3.5v7z"),

  "lineweightthin_dark_24": line("M4 12h16", ink, 1.5),
  "lineweightmedium_dark_24": line("M4 12h16", ink, 3.5),
  "lineweightthick_dark_24": line("M4 12h16", ink, 7),
  ...lineStyles,
  "size_small_24": rect(9, 9, 6, 6),
  "size_medium_24": rect(6.5, 6.5, 11, 11),
  "size_large_24": rect(4, 4, 16, 16),
  "size_actual_24": "M4 8l3-2v12M17 8l3-2v12M12 9.5h.01M12 15h.01",

  "redline_{16,24,32,48}": line(
    "M9 13.5L10 10l7.5-7.5L20.5 5.5 13 13zM3 20c1.5-4 4-4 4.5-2s2.5 2.5 4 .5 3.5-1.5 4 0 2.5 1.5 4.5 0",
    red,
  ),
  "redline_favorites_24":
    placed("translate(3 -1) scale(.75)", line(star)) + line("M3 19c3-4 5 2 9-.5s6-1.5 9 .5"),
  "redlineproperties_24": "M9.5 19.5l1-4L18 8l3 3-7.5 7.5zM3 5h13M3 10.5h8M3 16h3.5",

  "symbol_check_24": check,
  "symbol_cross_24": "M5 5l14 14M19 5L5 19",
  "symbol_arrow_24": "M12 21V4M5.5 10.5L12 4l6.5 6.5",
  "symbol_question_24": line(question) + solid(circle(12, 19, 1.4)),
  "symbol_warning_24": line("M12 3.5L22 20H2zM12 10v4.5") + solid(circle(12, 17, 1.1)),
  "symbol_flag_24": line("M5 21V4") + solid("M5 4h14l-4 4.5 4 4.5H5z"),
  "symbol_star_24": solid(star) + line(star),
  "symbol_valve_24": valve,
  "symbol_manhole_24": `${circle(12, 12, 9)}M6 9h12M6 15h12M9 6v12M15 6v12`,
  "symbol_pole_24": line(`${circle(12, 12, 8.5)}M12 1v5M12 18v5M1 12h5M18 12h5`) + node(12, 12),
  "symbol_hydrant_24": cut(solid(circle(12, 12, 10)), line("M8.5 7v10M15.5 7v10M8.5 12h7")),
  "symbol_tree_24":
    line("M12 22V11M12 16l4-3") + faded(0.5, solid(circle(12, 9, 7))) + line(circle(12, 9, 7)),
};
