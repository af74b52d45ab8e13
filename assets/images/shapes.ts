/** Path data that more than one image is made of. */

import { circle, line, solid } from "./draw.ts";

/**
 * Made for a frame of 20 by 34, where y 3 to 31 is centred; it doesn't fit the usual 24.
 */
export const back = "M16 3L4 17l12 14";
export const check = "M4.5 12.5l5 5L19.5 7";
export const cloud = "M7 19a4.5 4.5 0 0 1-.4-9A6 6 0 0 1 18 9.5 4.8 4.8 0 0 1 17.5 19z";
/**
 * Three edges meet at 12,11.5. The filled faces in cubes repeat these corners, so both change
 * together.
 */
export const cube = "M12 2.5L20.5 7v10L12 21.5 3.5 17V7zM3.5 7l8.5 4.5L20.5 7M12 11.5v10";
/**
 * A quadratic curve goes only halfway to its control point: with -2 and 26 the lids reach 5 and
 * 19.
 */
export const eye = `M2 12Q12-2 22 12Q12 26 2 12z${circle(12, 12, 3)}`;
export const fourWays = "M12 2.5v19M2.5 12h19M9 5.5l3-3 3 3M9 18.5l3 3 3-3M5.5 9l-3 3 3 3M18.5 9l3 3-3 3";
export const letter = "M5 7V4h14v3M12 4v16M9 20h6";
export const picture = "M3 5h18v14H3zM3 16l5-4.5 4.5 4 3-2.5 5.5 4";
export const polygon = "M12 3l9 6.5-3.5 11h-11L3 9.5z";
export const polyline = "M4 18L9.5 8l5 7L20 5";
/**
 * Ends at 12,15; users add the dot below.
 */
export const question = "M8 8.5a4 4 0 1 1 6 3.5c-1.4.8-2 1.5-2 3";
export const star = "M12 2.5l2.9 6.2 6.6.9-4.8 4.7 1.2 6.7L12 17.8 6.1 21l1.2-6.7L2.5 9.6l6.6-.9z";
export const valve = "M3 8v10l18-10v10zM12 13V4.5M8 4.5h8";

/** A cube with the face filled from which it is looked at. */
export const cubes = {
  top: line(cube) + solid("M12 2.5L20.5 7 12 11.5 3.5 7z"),
  front: line(cube) + solid("M3.5 7l8.5 4.5v10L3.5 17z"),
  side: line(cube) + solid("M20.5 7L12 11.5v10l8.5-4.5z"),
};
