/** The model on screen: its views, tools, location and measuring, and the kinds of things found in it. */

import {
  blue,
  circle,
  crossedOut,
  cut,
  type Drawings,
  faded,
  ink,
  line,
  placed,
  rect,
  red,
  solid,
} from "./draw.ts";
import { cube, cubes, fourWays, letter, picture, polygon, polyline, valve } from "./shapes.ts";

/**
 * Bare path data, so that searcharea can join it with its magnifier in a single path, while
 * fitview draws it as lines round a filled square.
 */
const corners = "M3 8V3h5M16 3h5v5M21 16v5h-5M8 21H3v-5";
/**
 * The four ticks end at 5 and 19, right on the circle of radius 7. The middle is left free for
 * what the variants add there: a dot, an arrow or nothing.
 */
const target = `${circle(12, 12, 7)}M12 1.5V5M12 19v3.5M1.5 12H5M19 12h3.5`;
/**
 * The round head has its centre at 12,9.5 and a radius of 7; marks put into the pin are placed
 * about that centre, not about the middle of the icon.
 */
const pin = "M12 21.5C8 16.5 5 13 5 9.5a7 7 0 0 1 14 0c0 3.5-3 7-7 12z";

/** Things of the model come in five sizes, alone and as a collection, and are drawn in colour. */
function feature(name: string, body: string): Drawings {
  // The faded copy goes 4 right and 4 up and is painted first, so the body covers it. A body that
  // reaches from 3 to 21 would then stick out to x 25 and y -1; the collection's scale and shift
  // bring these to 21 and 4.2, back inside the icon.
  const more = faded(0.5, placed("translate(4 -4)", body));
  return {
    [`${name}feature{,_16,_24,_32,_48}`]: body,
    [`${name}featurecollection{,_16,_24,_32,_48}`]: placed("translate(1 5) scale(.8)", more + body),
  };
}

/** The kinds of street works and inspections: a mark punched out of a coloured square. */
const sign = (colour: string, mark: string) =>
  cut(solid(rect(3, 3, 18, 18), colour) + line(rect(3, 3, 18, 18), colour), line(mark, ink, 2.5));
/**
 * An exclamation mark: a stroke from 7 to 13 and a point at 17. It goes to sign as path data,
 * since sign sets the width of the stroke itself.
 */
const works = "M12 7v6M12 17h.01";

/**
 * The four calls of feature add eight keys, which stand for 40 names. The frame of windowarea
 * measures 68 round, so its dash and gap of 6.8 together fit exactly ten times and no broken dash
 * shows where it closes. The ends of the gyroscope's tilted ellipse lie about 18.1 apart, slightly
 * more than twice its radius of 9; SVG enlarges the radii to fit in such a case. The 2 of
 * work_2plus is narrower than that of work_2 to leave room for the plus. The guide's tool bar
 * takes select_element, fitview_light_32, locate and measure_light_32 from here by name.
 */
export const model: Drawings = {
  "view": "M3 6l6-2.5L15 6l6-2.5V18l-6 2.5L9 18l-6 2.5zM9 3.5V18M15 6v14.5",
  "view_iso": cube,
  "view_top": cubes.top,
  "view_front": cubes.front,
  "view_right": cubes.side,
  "view_fit_iso": "M3 11.5L12 4l9 7.5M5.5 9.5V20h13V9.5M10 20v-6h4v6",
  "view_perspective": "M2.5 20L8 5h8l5.5 15zM5.5 12h13M12 5v15",
  "levels_models": "M12 3l9 5-9 5-9-5zM3 12l9 5 9-5M3 16l9 5 9-5",
  "{saved_views,savedview_light_24}": line("M21 9V4H3v14h8") + solid("M14 12h7v10l-3.5-3-3.5 3z"),
  "fitview_light_32": line(corners) + solid(rect(8.5, 8.5, 7, 7)),
  "rotateview_light_32": `M12 2v3M12 19v3M12 9v6M16 16.5c3.5-.7 6-2.4 6-4.5 0-2.8-4.5-5-10-5S2 9.2 2 12s4 4.8 9 5M8.5 14.5L11 17l-2.5 2.5`,
  "{gyroscope_light_32,gyro}": `${circle(12, 12, 9.5)}M5.6 18.4A9 3.8-45 1 1 18.4 5.6 9 3.8-45 1 1 5.6 18.4zM5.6 5.6l12.8 12.8`,
  "pan_light_32": fourWays,
  "windowarea_light_32": `<path d="${rect(3, 4, 18, 16)}" stroke="${ink}" stroke-dasharray="3 3.8"/>${line("M12 9v6M9 12h6")}`,
  "searcharea_light_32": `${corners}${circle(11, 11, 4)}M14 14l3.5 3.5`,
  "select_element": "M5 3l14 8.5-6.5 1.5-3.5 6.5z",
  "walk":
    line("M12.5 8.5L11 14.5l3 2.5 1 5M11 14.5L10 18l-3 3.5M12.5 8.5L8.5 10.5 7.5 14M12.5 8.5l2.5 3 3.5 1") +
    solid(circle(13.5, 4, 2.25)),
  "measure_light_32": "M2.5 16L16 2.5 21.5 8 8 21.5zM6.5 12l2.5 2.5M10 8.5L13 11.5M13.5 5l2.5 2.5",
  "measuredistance_light_32":
    "M3 13h18v7H3zM7.5 13v3M12 13v4M16.5 13v3M3.5 6.5h17M6.5 3.5l-3 3 3 3M17.5 3.5l3 3-3 3",
  "measurearea_light_32": `${rect(4, 4, 16, 16)}M4 12l8-8M4 20L20 4M12 20l8-8`,
  "coordinatereadout_light_32": line("M4 3v17h17M8 9h3M16 13v3") + solid(circle(16, 9, 2.5)),

  "{locate,ic_locate,locationoncentered_light_32}": line(target) + solid(circle(12, 12, 3)),
  "locationon_light_32": target,
  "locationoff_light_32": crossedOut(target),
  "locationoncenteredrotated_light_32": line(target) + solid("M12 7l3.5 9-3.5-2-3.5 2z"),
  "location": pin + circle(12, 9.5, 2.5),
  "{directions,action_location_directions}": "M12 2l10 10-10 10L2 12zM9 15.5V11h6.5M13 8.5l2.5 2.5-2.5 2.5",

  "properties_light_24": "M3 4h18v16H3zM3 9.5h18M3 14.7h18M10 9.5V20",
  "attributegroup_light_24": line("M11 3h10v10l-8.5 8.5L2.5 11.5z") + solid(circle(17, 7, 1.75)),

  ...feature("point", solid(circle(12, 12, 4), blue) + line(circle(12, 12, 8), blue)),
  ...feature("line", line(polyline, blue, 2.5)),
  ...feature("area", faded(0.4, solid(polygon, blue)) + line(polygon, blue)),
  ...feature("text", line(letter, blue, 2.5)),
  "raster{,_16,_24,_32,_48}": line(picture, blue),
  "model{,_16,_24,_32,_48}": line(cube, blue),

  "{zov_24,works_in_street_{24,32}}": "M3 20h18M6 20L10.5 4h3L18 20M9 9.5h6M7.5 15h9",
  "inspections_nearby_32": `${circle(12, 12, 2)}M7.5 16.5a6.4 6.4 0 0 1 0-9M16.5 7.5a6.4 6.4 0 0 1 0 9M4 20a11.3 11.3 0 0 1 0-16M20 4a11.3 11.3 0 0 1 0 16`,
  "inspection_site_24": `${pin}M12 6.5v3.5M12 13h.01`,
  "apparatus_32": valve,
  "unattributable_32":
    line(`${pin}M10 8.2a2 2 0 1 1 2.8 1.9c-.6.3-.8.6-.8 1.2`, ink) + solid(circle(12, 14, 1.1)),
  "work_blue_16": sign("#2F80ED", works),
  "work_cyan_16": sign("#00A8C6", works),
  "work_pink_16": sign("#E0409A", works),
  "work_red_16": sign(red, works),
  "work_brown_16": sign("#9A6240", works),
  "work_yellow_16": sign("#E8B100", works),
  "investigatory_red_16": sign(red, `${circle(11, 11, 3.5)}M14 14l3 3`),
  "work_0_red_16": sign(red, circle(12, 12, 3.5, 5)),
  "work_1_red_16": sign(red, "M9.5 9L12.5 7v10"),
  "work_2_red_16": sign(red, "M8.5 9.5c.5-3.5 7-3.3 7 0 0 2.5-5 4.5-7 7.5h7"),
  "work_2plus_red_16": sign(red, "M5.5 9.5c.5-3 5.5-3 5.5 0 0 2.5-4 4.5-5.5 7.5H11M16.5 9.5v5M14 12h5"),
  "other_inspector_16": solid(`${circle(12, 7.5, 4.5)}M3.5 21a8.5 7.5 0 0 1 17 0z`, "#8A949E"),
};
