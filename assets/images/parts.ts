/** Pieces of which controls are put together: arrows of popups, tabs of drawers, joysticks, scales, the app's mark. */

import {
  blue,
  circle,
  cut,
  type Drawing,
  type Drawings,
  ink,
  line,
  night,
  placed,
  rect,
  red,
  sized,
  solid,
  white,
} from "./draw.ts";
import { eye } from "./shapes.ts";

/** A place on a plan. */
const mark =
  cut(solid("M12 16.5C8.5 12 6 10 6 7a6 6 0 0 1 12 0c0 3-2.5 5-6 9.5z", blue), solid(circle(12, 7.2, 2.2))) +
  line("M5.5 13L2 15.5 12 21.5l10-6L18.5 13", blue);

// Drawer tabs are drawn for a drawer at the right edge, and laid on their side for the others.
const edge = "#FFFFFFA5";
const strip = "#4D575F";
/**
 * The arc rounds the upper left corner. The outline runs half a unit inside, so that its width of
 * 1 isn't clipped at the edge, and it leaves the right and lower sides open, where the drawer and
 * the next piece adjoin.
 */
const startCap =
  solid("M50 0H18A17 17 0 0 0 0 16h50z", strip) + line("M50 .5H18A17.5 16 0 0 0 .5 16", edge, 1);
/**
 * The tab itself reaches from y 8 to 56. The 8 above and below hold the hollow curves by which it
 * widens into the drawer at x 48.
 */
const selected = solid("M48 0v64a8 8 0 0 0-8-8H6a6 6 0 0 1-6-6V14a6 6 0 0 1 6-6h34a8 8 0 0 0 8-8z", night);
/**
 * Turns y into 16 - y, so the round corner comes to the lower left. The 16 is the cap's height and
 * has to follow it.
 */
const endCap = placed("matrix(1 0 0 -1 0 16)", startCap);
/**
 * Swaps x and y, so the side at the drawer, x 50, becomes y 50, the lower edge. Width and height
 * are those of the result: a cap of 50 by 16 is passed as 16, 50.
 */
const lying = (width: number, height: number, body: string) =>
  sized(width, height, placed("matrix(0 1 1 0 0 0)", body));
/**
 * A quarter turn: x becomes y, and y becomes height - x. The side at x 50 lands on y 0, the upper
 * edge. Without the added height the piece would lie above the image.
 */
const hanging = (width: number, height: number, body: string) =>
  sized(width, height, placed(`matrix(0 -1 1 0 0 ${height})`, body));

/**
 * The needle points straight up, and the states differ in their ground alone. With half its stroke
 * the ring reaches 23.75 of the 24 available.
 */
const compass = (ground: string): Drawing =>
  sized(
    48,
    48,
    solid(circle(24, 24, 23), ground) +
      line(circle(24, 24, 23), white, 1.5) +
      solid("M24 2.5l6 10.5H18z", red),
  );

/**
 * Left without a size, because the boundary with the corner button cuts a hole in it and sets it
 * in a larger frame.
 */
const base =
  solid(circle(87.5, 87.5, 86), "#2A2F3480") +
  line(circle(87.5, 87.5, 86), "#FFFFFFCC", 2) +
  solid("M87.5 8l9 12h-18zM87.5 167l9-12h-18zM8 87.5l12-9v18zM167 87.5l-12-9v18z", "#FFFFFFCC");
const knob = solid(circle(32, 32, 30), "#F2F4F5") + line(circle(32, 32, 30), "#677480");
/** For white icons. */
const darkKnob = solid(circle(32, 32, 30), night) + line(circle(32, 32, 30), "#FFFFFFCC");
/**
 * An icon of 24 grows to 36, and the shift of 14 leaves equal margins in 64: its middle, 12 * 1.5
 * + 14, falls on the knob's centre at 32.
 */
const onKnob = (path: string) =>
  sized(64, 64, knob + placed("translate(14 14) scale(1.5)", line(path, night)));

/**
 * In the boundary with a button, the knob's centre of 32 moved by 132 gives 164, the centre of the
 * hole; radii of 37 and 30 leave a clear ring between them. ElevationIndicator draws the same path
 * twice, first wide and dark, so that the white scale on top keeps a dark rim.
 */
export const parts: Drawings = {
  "appicon_{32,48}": mark,
  "orvendel_backstage": sized(
    40,
    32,
    line("M2 9h7M2 16h7M2 23h7", ink, 2.5) + placed("translate(11 2) scale(1.17)", mark),
  ),
  "torvisk_back": sized(40, 32, line("M8 8h24M8 16h24M8 24h24", ink, 2.5)),

  "context_menu_left_arrow": sized(8, 16, solid("M8 0v16L0 8z")),
  "context_menu_right_arrow": sized(8, 16, solid("M0 0v16l8-8z")),
  "context_menu_up_arrow": sized(16, 8, solid("M0 8h16L8 0z")),
  "context_menu_down_arrow": sized(16, 8, solid("M0 0h16L8 8z")),
  "balloon_tip_arrow": sized(16, 16, solid("M0 16h16L8 4z")),

  "{tabverticaltop_dark_50x16,tab_right_start_dark_50x16}": sized(50, 16, startCap),
  "{tabverticalselected_dark_48x64,tab_right_selected_dark_48x64}": sized(48, 64, selected),
  "{tabverticalbottom_dark_50x16,tab_right_end_dark_50x16}": sized(50, 16, endCap),
  "tab_bottom_start_dark_16x50": lying(16, 50, startCap),
  "tab_bottom_selected_dark_64x48": lying(64, 48, selected),
  "tab_bottom_end_dark_16x50": lying(16, 50, endCap),
  "tab_top_start_dark_16x50": hanging(16, 50, startCap),
  "tab_top_selected_dark_64x48": hanging(64, 48, selected),
  "tab_top_end_dark_16x50": hanging(16, 50, endCap),

  "compass_arrow": compass("#2A2F34B3"),
  "compass_arrow_mouseover": compass("#4D575FCC"),
  "compass_arrow_pressed": compass("#008BE1CC"),

  "joystick_boundary": sized(175, 175, base),
  // With the ground of the button in the corner.
  "joystick_boundary_bottom_right_button": sized(
    196,
    196,
    cut(base, solid(circle(164, 164, 37))) + placed("translate(132 132)", darkKnob),
  ),
  "joystick_knob": sized(64, 64, darkKnob),
  "joystick_knob_walk": onKnob(
    "M12 3v18M3 12h18M9.5 5.5L12 3l2.5 2.5M9.5 18.5L12 21l2.5-2.5M5.5 9.5L3 12l2.5 2.5M18.5 9.5L21 12l-2.5 2.5",
  ),
  "joystick_knob_look": onKnob(eye),
  "joystick_icon": `${circle(12, 6, 3.5)}M12 9.5V16M4 16h16v5H4z`,
  "slider_knob_elevation": sized(
    48,
    32,
    solid("M8 2h32v28H8z", "#F2F4F5") + line("M8 2h32v28H8zM19 13l5-5 5 5M19 19l5 5 5-5", night),
  ),
  "HorizontalLine": sized(44, 2, solid(rect(0, 0, 44, 2), white)),
  "ElevationIndicator": sized(
    14,
    200,
    line("M1 1h12M1 100h12M1 199h12M13 1v198M6 50h7M6 150h7", "#2A2F3499", 4) +
      line("M1 1h12M1 100h12M1 199h12M13 1v198M6 50h7M6 150h7", white),
  ),
};
