/** The framework's own images, which it asks for under names that begin with "mobilevyl__". */

import {
  circle,
  type Drawing,
  type Drawings,
  faded,
  ink,
  line,
  night,
  placed,
  rect,
  sized,
  solid,
} from "./draw.ts";
import { back, check, cubes, fourWays } from "./shapes.ts";

/** Twelve frames side by side; in each the bright end of the wheel has moved on by one spoke. */
function spinner(): Drawing {
  const turns = Array.from({ length: 12 }, (_, i) => i);
  // Spoke i stands at 30 * i degrees with an opacity of (i + 1) / 12, so spoke 0 is the faintest
  // and spoke 11, at 330 degrees, is full. The wheel is drawn round 0,0 because rotate turns about
  // that point.
  const spokes = turns.map((i) =>
    placed(`rotate(${30 * i})`, faded((i + 1) / 12, line("M0-22v-16", "#8A949E", 7))),
  );
  // SVG applies the rightmost transform first: the wheel turns about its own middle and then moves
  // to the middle of its frame. Frame 1 lies at x 144 and has its full spoke at 330 + 30 = 360
  // degrees, straight up.
  const frames = turns.map(
    (i) => `<use href="#wheel" transform="translate(${96 * i + 48} 48) rotate(${30 * i})"/>`,
  );
  // Twelve frames of 96 make up the width of 1152, and the 48 above is half a frame, so these
  // numbers have to change together.
  return sized(1152, 96, `<defs><g id="wheel">${spokes.join("")}</g></defs>${frames.join("")}`);
}

/** The round buttons at both sides of the handle; the icon lies 16 above the middle. */
const besideHandle = (colour: string) =>
  sized(82, 86, solid(circle(41, 27, 26), colour) + line(circle(41, 27, 25.5), "#FFFFFFEE", 1));

/**
 * The slanted radius of the polar sign ends about 8.9 from the middle (6.3 times the root of 2),
 * just inside its circle of 9.
 */
const precisionInput: Drawings = {
  "tv_light_24":
    line(`${circle(12, 12, 4.5)}M12 2v5.5M12 16.5V22M2 12h5.5M16.5 12H22`) + solid(circle(12, 12, 1.25)),
  "tvangle_light_24": "M20 20H4L15.5 4.5M12.5 20a8.5 8.5 0 0 0-3.5-6.8",
  "tvdistance_light_24": "M4 20L20 4M1.5 17.5l5 5M17.5 1.5l5 5",
  "tvorigin_light_24":
    line("M6 3v15h15M3.5 5.5L6 3l2.5 2.5M18.5 15.5L21 18l-2.5 2.5") + solid(circle(6, 18, 3)),
  "tvpolar_light_24": `${circle(12, 12, 9)}M12 12l6.3-6.3M12 12h9`,
  "tvrectangular_light_24": `${rect(3, 3, 18, 18)}M12 3v18M3 12h18`,
  "tvrotate_light_24": "M4 9.5a8.5 8.5 0 1 1-.5 4.5M4 4v5.5h5.5M12 7.5v9M7.5 12h9",
  "tvsmartlock_light_24": "M5 11h14v10H5zM8 11V7.5a4 4 0 0 1 8 0V11M12 15v2",
  "tvx_light_24": "M6 4l12 16M18 4L6 20",
  "tvy_light_24": "M5.5 4l6.5 8.5L18.5 4M12 12.5V20",
  "tvz_light_24": "M6 4h12L6 20h12",
  "tvbackspace_light_24": "M8 5h13.5v14H8l-6-7zM11.5 9l6 6M17.5 9l-6 6",
  "modeltop_light_24": cubes.top,
  "modelfront_light_24": cubes.front,
  "modelside_light_24": cubes.side,
  "move_light_48": fourWays,
  "confirm_light_24": check,
  "backios_19x33": sized(20, 34, line(back, ink, 3)),
  "tvvm_{left,right}_82x86": besideHandle(night),
  "tvvm_{left,right}_pressed_82x86": besideHandle("#070809"),
  "tvvm_right_active_82x86": besideHandle("#008BE1"),
};
const taskManager: Drawings = {
  "previous_light_48": "M20 12H4.5M11 5.5L4.5 12l6.5 6.5",
  "dropdownarrow_light_8": sized(8, 8, solid("M0 2h8L4 7z")),
  "menuhalf_light_12x48": sized(12, 48, line("M4 18h5M4 24h5M4 30h5")),
};
const controls: Drawings = {
  "dropdownarrow_light": sized(27, 10, solid("M7.5 1h12l-6 8z", "#677480")),
  "SpinnerStrip_Light_96": spinner(),
};

/**
 * The prefix goes before the whole key, so braces inside a key stay intact until named reads them
 * in index.ts. Nothing is put between folder and name: a folder has to bring its own closing
 * underscores.
 */
const inFolder = (folder: string, drawings: Drawings): Drawings =>
  Object.fromEntries(
    Object.entries(drawings).map(([name, drawing]) => [`mobilevyl__${folder}${name}`, drawing]),
  );

export const framework: Drawings = {
  ...inFolder("", controls),
  ...inFolder("taskmanager__", taskManager),
  ...inFolder("virtualmouse__", precisionInput),
};
