/** Files by their kind, and the places that hold them. */

import { circle, cut, type Drawings, ink, line, rect, solid } from "./draw.ts";
import { cloud } from "./shapes.ts";

/**
 * Closed outlines, so they can be filled, or extended with further subpaths as "document_light_64"
 * does.
 */
const sheet = "M5.5 2H14l5 5v15H5.5z";
const folder = "M2.5 5h7l2 2.5h10V19h-19z";

/** A coloured sheet with a mark punched out: every kind of file in the sizes of lists, tiles and previews. */
function file(kind: string, colour: string, mark: string): Drawings {
  const marks = line("M13.5 2v5.5H19", ink, 1) + (mark.startsWith("<") ? mark : line(mark, ink, 1.5));
  // The braces expand to three names, such as "documentword_32", which share one drawing on the 24
  // grid. `cut` uses a fixed mask id, so all marks go into a single call.
  return { [`document${kind}_{32,64,128}`]: cut(solid(sheet, colour), marks) };
}

/**
 * Here the mark must be path data. Left empty, it cuts nothing, and "foldernavigation" is a plain
 * folder.
 */
function place(name: string, colour: string, mark = ""): Drawings {
  return {
    [`${name}_{32,64,128}`]: cut(solid(folder, colour) + line(folder, colour), line(mark, ink, 1.5)),
  };
}

/**
 * Plain strings starting with "M" are stroked as lines by `named`, while others, like "server_48",
 * must be complete elements. A key repeated further down would replace the earlier drawing.
 */
export const files: Drawings = {
  "document_light_64": `${sheet}M9 12h6.5M9 16.5h6.5`,
  ...file("generic", "#7C8894", "M8.5 12h7.5M8.5 15h7.5M8.5 18h5"),
  ...file("word", "#2B66C4", "M8 12l2 6.5 2.2-5 2.3 5 2-6.5"),
  ...file("excel", "#1F8A4C", "M8.5 12h7.5v6.5H8.5zM8.5 15.2H16M12.2 12v6.5"),
  ...file("powerpoint", "#D2552B", "M12 11.5a3.7 3.7 0 1 0 3.7 3.7H12z"),
  ...file("pdf", "#C8282D", "M8.5 19c4-3 4.5-6 3.5-8-1.5 2 1 6 4.5 6-3 0-6 .5-8 2z"),
  ...file("image", "#7A4FC0", "M8 18.5l3-4 2 2.3 1.3-1.5L17 18.5zM14.5 11.5h.01"),
  ...file("video", "#7A4FC0", solid("M9.5 11.5v7.5l6.5-3.7z")),
  ...file("package", "#9A6240", "M8 13l4.2-2 4.3 2v4.5l-4.3 2-4.2-2zM8 13l4.2 2 4.3-2M12.2 15v4.5"),
  ...file("vornix", "#1487D4", "M8.5 12.5l2.5-1 2.5 1 2.5-1V18l-2.5 1-2.5-1-2.5 1zM11 11.5V18M13.5 12.5V19"),
  ...file("keldane", "#0F7F77", "M8.5 18.5v-7l7.5 7zM10.5 16.5h.01"),
  ...file("amim", "#B36B00", "M12.2 11l4 2-4 2-4-2zM8.2 15l4 2 4-2M8.2 17.5l4 2 4-2"),
  ...file("mism", "#5A6B2F", "M8.5 18.5l3.7-7 3.8 7zM10.3 15h3.9"),

  "folder_open_24": "M3 19V5h6.5L11.5 7.5H19V10M3 19l3.5-9H22l-3.5 9z",
  "folder_shortcut_48": `${folder}M8.5 15.5V13H15M12.5 10.5L15 13l-2.5 2.5`,
  ...place("foldernavigation", "#E3A53A"),
  ...place("project", "#3D7FB8", "M8 16v-5h3v5M13 16V9.5h3V16M6.5 16h11"),
  "server_48":
    line(`${rect(3, 4, 18, 7)}${rect(3, 13, 18, 7)}M11 7.5h6M11 16.5h6`) +
    solid(circle(6.5, 7.5, 1.25) + circle(6.5, 16.5, 1.25)),
  "device_desktop_48": "M2.5 4h19v12.5h-19zM12 16.5V20.5M7.5 20.5h9",
  "device_mobile_48": "M6.5 2h11v20h-11zM11 18.5h2",
  "org_hx_48": cloud,
  "org_qz_48": "M3 21V8h7v13M10 21V3h11v18M1.5 21h21M5.5 12h2M5.5 16h2M13.5 7h4M13.5 11.5h4M13.5 16h4",
};
