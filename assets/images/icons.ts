/** Signs for everyday actions and states: the same few everywhere in the app. */

import {
  blue,
  circle,
  crossedOut,
  cut,
  type Drawings,
  ink,
  line,
  orange,
  rect,
  sized,
  solid,
  white,
} from "./draw.ts";
import { back, check, cloud, eye, picture, question, star } from "./shapes.ts";

/**
 * Left and right mirror each other about x 12, as up and down do about y 12, so a change to one
 * arm has to be made in its partner too.
 */
const chevron = { left: "M15 5l-7 7 7 7", right: "M9 5l7 7-7 7", up: "M5 15l7-7 7 7", down: "M5 9l7 7 7-7" };
const clock = `${circle(12, 12, 9)}M12 7v5l3.5 2`;
/**
 * The board's outline is left open between x 8 and 16, where the clip sits, so that no line runs
 * through the clip. The forms add their marks between y 10.5 and 17, clear of both the clip and
 * the lower edge.
 */
const clipboard = "M8 4H5v17h14V4h-3M8.5 2.5h7v4h-7z";
const box = rect(4, 4, 16, 16);
/**
 * The blue radio buttons put a dot of radius 4.5 in this ring of 8.5, which leaves a gap between
 * the two.
 */
const option = circle(12, 12, 8.5);
/**
 * The flags ask for the longer arc, clockwise from lower left over the top. With a chord of 15 and
 * a radius of 10 its centre comes to about 12,11.9. The two needles start together at 12,14 and
 * mirror each other.
 */
const gauge = "M4.5 18.5a10 10 0 1 1 15 0";
/**
 * Kept as bare path data: the minimum sign uses it as it is, and the maximum sign adds a filled
 * core from 8 to 16, inside the body that spans 6 to 18.
 */
const chip = "M6 6h12v12H6zM9.5 6V3M14.5 6V3M9.5 21v-3M14.5 21v-3M6 9.5H3M6 14.5H3M21 9.5h-3M21 14.5h-3";
/**
 * Finished markup, not path data, so it is joined to other markup with a plus and can't go inside
 * a path string. It has to come last, or the blue box would be painted over it.
 */
const tick = line("M7.5 12.5l3 3 6-6.5", white);
/** Each tooth has its foot on an inner circle and its top on an outer one. */
const gear = Array.from({ length: 32 }, (_, i) => {
  // Four points make a tooth and eight teeth make the wheel, 45 degrees apart. The offsets are
  // parts of that step: 0.34 puts a foot 15.3 degrees from the tooth's middle, 0.2 puts a corner
  // of the top 9 degrees from it. They must rise, or the outline would cross itself.
  const angle = (Math.floor(i / 4) + [-0.34, -0.2, 0.2, 0.34][i % 4]) * (Math.PI / 4);
  // The middle two points of each four are the tooth's top. Point 0 becomes 18.75 10.15 on the
  // inner circle and point 1 becomes 21.63 10.47 on the outer one.
  const radius = i % 4 === 1 || i % 4 === 2 ? 9.75 : 7;
  // Each entry is an x and a y without a command; the settings icon joins them with L and closes
  // the path, which also draws the last gap between teeth.
  return `${(12 + radius * Math.cos(angle)).toFixed(2)} ${(12 + radius * Math.sin(angle)).toFixed(2)}`;
});

/**
 * A key may stand for several names: braces list the alternatives, and an empty one, as in trash,
 * gives the name without a suffix. Where pieces are added together, the later one is painted on
 * top. The tick of checkbox_on_32 is cut out, so the ground shows through it, while the blue boxes
 * get a white tick painted on.
 */
export const icons: Drawings = {
  "{add,add_dark_2x,plus_small}": "M12 5v14M5 12h14",
  "{cancel_16,bool_false}": "M6 6l12 12M18 6L6 18",
  "{confirm_dark_32,confirm_light_24,bool_true}": check,
  "trash{,_32,_dark,_light_24}": "M4 6h16M9 6V3h6v3M6 6l1 15h10l1-15M10 10.5v6M14 10.5v6",
  "edit_{32,dark}": "M4 20l1-4.5L16 4.5 19.5 8l-11 11zM13.5 7l3.5 3.5M14 20.5h7",
  "action_32": "M12 15V3M7.5 7.5L12 3l4.5 4.5M8 10.5H5V21h14V10.5h-3",
  "download_light_{24,32}": "M12 3v12M7 10.5l5 5 5-5M4 20.5h16",
  "upload_{dark,light_32}": "M12 16V4M7 8.5l5-5 5 5M4 20.5h16",
  "refresh_{dark_24,light_32}": "M19.5 9A8 8 0 1 0 20 13M20 3.5V9h-5.5",
  "undo_light_32": "M8 4L3.5 8.5 8 13M4 8.5h10a5.75 5.75 0 0 1 0 11.5H9",
  "redo_light_32": "M16 4l4.5 4.5L16 13M20 8.5H10A5.75 5.75 0 0 0 10 20h5",
  "{magnifier,search_16,search_light_24}": `${circle(10.5, 10.5, 6.5)}M15.5 15.5L21 21`,
  "reorder_24": "M7 4v16M3.5 16.5L7 20l3.5-3.5M17 20V4M13.5 7.5L17 4l3.5 3.5",
  "grid_light_24": "M4 4h6v6H4zM14 4h6v6h-6zM4 14h6v6H4zM14 14h6v6h-6z",
  "list_24": "M4 6h.01M9 6h11M4 12h.01M9 12h11M4 18h.01M9 18h11",
  "settings": `M${gear.join("L")}z${circle(12, 12, 2.75)}`,
  "help{,_32}":
    line(`${circle(12, 12, 9)}M9 9.5a3 3 0 1 1 4.6 2.5c-1 .7-1.6 1.2-1.6 2.3`) + solid(circle(12, 17, 1.25)),
  "info": line(`${circle(12, 12, 9)}M12 11.5v5`) + solid(circle(12, 7.75, 1.25)),
  "unknown_dark_24": line(question) + solid(circle(12, 19, 1.4)),
  "show": eye,
  "hide": crossedOut(eye),
  "login_light_32": "M14 4h6v16h-6M4 12h11M10.5 7.5L15 12l-4.5 4.5",
  "logout_light_32": "M10 4H4v16h6M9 12h11M15.5 7.5L20 12l-4.5 4.5",
  "{recent,ic_recent}": clock,
  "community": `${circle(9, 8, 3.5)}M2.5 20a6.5 6.5 0 0 1 13 0M15.5 4.7a3.5 3.5 0 0 1 0 6.6M18.5 14.5a6.5 6.5 0 0 1 3 5.5`,
  "useravatar_dark_48":
    solid(circle(12, 12, 11), "#C7CCD1") +
    solid(`${circle(12, 9, 4)}M5.3 19.5a7 7 0 0 1 13.4 0A10 10 0 0 1 5.3 19.5z`, "#4D575F"),
  "favorite_button_on": solid(star, orange) + line(star, orange),
  "favorite_button_off": star,
  "data_viz": line("M6 20v-6M12 20V4M18 20V9", ink, 3),
  "quick_strings_24": line("M4 5h16M4 10.5h8M4 16h5") + solid("M18 9l-7 7.5h4L13.5 22 21 14.5h-4.5z"),
  "empty": "",
  "image_not_found": crossedOut(picture),
  "photoadd_light_32": "M13 5H3v15h18v-9M3 16.5l5-4.5 4.5 4 3-2.5 5.5 4M18 2v6M15 5h6",
  "photogalleryadd_light_32": "M12 8H3v13h15v-9M3 18.5l4-4 4 3.5 2-1.5 5 3.5M6 4h6M18 2v6M15 5h6",
  "photocameraadd_light_32": `M12.5 5H9L7.5 8H3v12h18v-9M18 2v6M15 5h6${circle(12, 14, 3)}`,
  "video": sized(
    20,
    20,
    solid(rect(0, 2, 20, 16), "#2A2F34CC") + solid("M3.5 6h8v8h-8zM12.5 9l4-2.5v7l-4-2.5z", white),
  ),
  "play_large": sized(100, 100, solid(circle(50, 50, 48), "#2A2F34B3") + solid("M38 26l38 24-38 24z", white)),
  "punch_list_item_dirty": `${cloud}M12 16v-6M9.5 12l2.5-2.5 2.5 2.5`,
  "frame_rate_min": `${gauge}M12 14L7 10`,
  "frame_rate_max": `${gauge}M12 14l5-4`,
  "memory_usage_min": chip,
  "memory_usage_max": line(chip) + solid(rect(8, 8, 8, 8)),
  "inspection_form_32": `${clipboard}M8.5 11h7M8.5 15h7`,
  "works_form_32": `${clipboard}M8.5 17h7M10 17l2-6.5 2 6.5`,
  "inspection_list_32": `${clipboard}M8.5 13.5l2.5 2.5 4.5-5`,
  "inspection_new_32": `${clipboard}M12 10.5v6M9 13.5h6`,

  "{chevronleft_light_{16,24}}": chevron.left,
  "{chevron_right,chevronright_light_{16,24},chevronright_dark_24}": chevron.right,
  "{chevronup_light_16,drawer_up}": chevron.up,
  "{chevrondown_light_16,drawer_down}": chevron.down,
  "back_ios_20x34": sized(20, 34, line(back, ink, 3)),
  "node_open_16": solid("M4 8h16l-8 9z"),
  "node_closed_16": solid("M8 4v16l9-8z"),
  "expand_box_plus": `${box}M12 8v8M8 12h8`,
  "expand_box_minus": `${box}M8 12h8`,

  // "dark" and "light" name the ground that these lie on.
  "checkbox_on_32": cut(solid(box) + line(box), line("M7 12.5l3.5 3.5L17 8.5")),
  "checkbox_{off_32,light_24}": box,
  "checkbox_dark_24": line(box, white),
  "checkboxblue_{dark,light}_24": solid(box, blue) + line(box, blue) + tick,
  "checkboxsemiblue_dark_24": line(box, white) + solid(rect(7.5, 7.5, 9, 9), blue),
  "radiobutton_light_{16,24}": option,
  "radiobutton_dark_16": line(option, white),
  "radiobuttonblue_light_{16,24}": line(option) + solid(circle(12, 12, 4.5), blue),
  "radiobuttonblue_dark_16": line(option, white) + solid(circle(12, 12, 4.5), blue),
};
