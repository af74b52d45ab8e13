/** A large plant, made by rule: 20,000 elements, to see how everything bears that many. */
import type { ElementClass, ModelDescription, Property, Shape } from "../description.ts";
import { box, collectElements, rectangle, rod, vary } from "./building.ts";

/**
 * The grid holds 25 × 16 = 400 plots, and `addPlot` puts 50 elements on each, which gives the
 * 20,000. Changing either number, or the count of `put` calls per plot, changes that total.
 */
const columns = 25;
const rows = 16;
/** One plot with its road. Each has as many elements as `addPlot` makes. */
const plot = 18;

/**
 * Properties without a category of their own land under "Technical Data"; `tag` and `area` pass
 * "Identity" instead.
 */
const property = (name: string, label: string, category = "Technical Data"): Property => ({
  name,
  label,
  category,
});
const tag = property("Tag", "Tag", "Identity");
const area = property("Area", "Area", "Identity");

/**
 * `tag` and `area` come before the properties in `more`, to match the two facts that `put` writes
 * on each element.
 */
const kind = (id: string, name: string, icon: ElementClass["icon"], color: number, ...more: Property[]) => ({
  id,
  name,
  icon,
  color,
  properties: [tag, area, ...more],
});

/**
 * The ids here are the strings that `put` takes as `classId`, and the property names are the keys
 * of its facts. Rename one side and the other has to follow, as do `groups` at the end.
 */
const classes: ElementClass[] = [
  { ...kind("ground", "Ground", "polygon", 0xd8d9d4), isScenery: true },
  kind("foundation", "Foundation", "polygon", 0xbfc1c2),
  kind("column", "Column", "linestring/curve", 0x7f8a93, property("Profile", "Profile")),
  kind("beam", "Beam", "linestring/curve", 0x95a0a8, property("Profile", "Profile")),
  kind(
    "pipe",
    "Pipe",
    "linestring/curve",
    0x4d94ad,
    property("Diameter", "Diameter (mm)"),
    property("Medium", "Medium"),
  ),
  kind("tank", "Tank", "polygon", 0xe6e8e6, property("Volume", "Volume (m³)"), property("Medium", "Medium")),
  kind("pump", "Pump", "point-cell", 0x2f6fb3, property("Power", "Power (kW)")),
  kind("valve", "Valve", "point-cell", 0xc23b33, property("Diameter", "Diameter (mm)")),
  kind("cabinet", "Cabinet", "point-cell", 0xd9b45a, property("Current", "Current (A)")),
];

/**
 * `add` supplies `elements`, so the loop over the plots has to run before `plant` is built from
 * it.
 */
const { elements, add } = collectElements(10_001);
/**
 * `media` and `mediumColors` are read with the same index. A medium added here needs a colour at
 * the same place below, or its pipes get `undefined` as their colour.
 */
const media = ["Cooling water", "Steam", "Condensate", "Air", "Nitrogen"];
const mediumColors = [0x4d94ad, 0xc98243, 0x6f9e7a, 0x8fa6c4, 0xa58bb5];

/** 50 elements: a rack with pipes, and machines or tanks beside it. */
function addPlot(column: number, row: number): void {
  // Plots are numbered row by row, from 0 to 399. The number seeds `vary` and picks the medium of
  // the plot's machines.
  const index = row * columns + column;
  const [x, y] = [column * plot, row * plot];
  // Row 3, column 7 becomes "130-08": rows count up from 100 in tens, columns from 01.
  const name = `${100 + row * 10}-${String(column + 1).padStart(2, "0")}`;
  let count = 0;
  // The running `count` keeps tags apart within a plot, since Plot, Pipe and Pump all shorten to
  // P. It follows the order of the calls, so a `put` inserted early renumbers what comes after it.
  // `shape` may be one shape or a list; `flat` makes a list of both. `facts` is spread last and
  // would win over `Tag` and `Area`.
  const put = (levelId: string, classId: string, title: string, shape: Shape | Shape[], facts = {}) => {
    count += 1;
    const Tag = `${title.slice(0, 1)}-${name}-${count}`;
    add(levelId, classId, `${title} ${Tag}`, [shape].flat(), { Tag, Area: name, ...facts });
  };

  // The lower area fills the whole plot and the upper one stops 1.5 short of its edge, so two
  // neighbours leave a strip 3 wide between them as the road. The parity of column plus row
  // colours the upper areas like a chessboard.
  put("plots", "ground", "Plot", [
    { kind: "area", outline: rectangle(x, y, x + plot, y + plot), z: 0, color: 0xf4f4f1 },
    {
      kind: "area",
      outline: rectangle(x + 1.5, y + 1.5, x + plot - 1.5, y + plot - 1.5),
      z: 0.1,
      color: (column + row) % 2 ? 0xdfe0db : undefined,
    },
  ]);

  // The rack runs through from plot to plot: 8 columns, 8 beams, 8 pipes.
  const height = 5.2;
  for (let i = 0; i < 4; i++) {
    // Supports stand at 2.25, 6.75, 11.25 and 15.75. The next plot's first is at 18 + 2.25 =
    // 20.25, again 4.5 further, so the spacing holds across the border.
    const at = x + 2.25 + i * 4.5;
    for (const side of [3, 6]) {
      put("steel", "column", "Column", box([at, y + side, 0.1], [0.3, 0.3, height]), { Profile: "HEB 300" });
    }
    for (const level of [3.4, height]) {
      put("steel", "beam", "Beam", box([at, y + 4.5, level], [0.25, 3.3, 0.25]), { Profile: "IPE 240" });
    }
  }
  for (let i = 0; i < 8; i++) {
    // Medium and radius depend on `i` and `row` but not on `column`, so a pipe keeps its colour
    // and thickness as it passes from plot to plot.
    const medium = (i + row) % media.length;
    const radius = 0.1 + 0.08 * vary(i + row * 8);
    // The beams are 0.25 high and start at 3.4 and 5.2, so their tops are at 3.65 and 5.45. Adding
    // the radius rests the pipe on the beam, the first four on the lower level and the others on
    // the upper.
    const z = (i < 4 ? 3.65 : height + 0.25) + radius;
    const across = y + 3.45 + (i % 4) * 0.7;
    // The diameter is in millimetres, rounded to steps of 50: a radius of 0.13 gives 5.2, rounded
    // to 5, so 250.
    put("piping", "pipe", "Pipe", rod([x, across, z], [x + plot, across, z], radius, mediumColors[medium]), {
      Diameter: Math.round(radius * 40) * 50,
      Medium: media[medium],
    });
  }

  // 25 more: tanks with their pumps in some plots, rows of machines in the others.
  const medium = index % media.length;
  const isTankFarm = vary(index) > 0.62;
  for (let i = 0; i < 5; i++) {
    const at = x + 3.3 + i * 2.85;
    // Machines are 2.85 apart, but a big foundation is 4 wide, so big tanks take places 0, 2 and 4
    // only. A small one, 1.6 wide, fits between them with 0.05 to spare on either side.
    const big = isTankFarm && i % 2 === 0;
    const radius = big ? 2 : 0.8;
    const far = y + (big ? 12.9 : 13.6);
    const tall = big ? 5 + 4 * vary(index + i) : 2.6;
    put("machines", "foundation", "Foundation", box([at, far, 0.1], [radius * 2, radius * 2, 0.3]));
    // The tank stands at 0.4, on top of the foundation. The volume takes 3 in place of π: a small
    // tank has 0.8 × 0.8 × 2.6 × 3 = 4.99, shown as 5.
    put("machines", "tank", "Tank", rod([at, far, 0.4], [at, far, 0.4 + tall], radius * 0.95), {
      Volume: Math.round(radius * radius * tall * 3),
      Medium: media[medium],
    });
    put(
      "machines",
      "pump",
      "Pump",
      [
        box([at, y + 9.2, 0.1], [0.9, 1.8, 0.35], 0xbfc1c2),
        rod([at, y + 8.5, 0.95], [at, y + 9.9, 0.95], 0.42),
      ],
      { Power: 5 + Math.round(vary(index * 5 + i) * 10) * 5 },
    );
    // This pipe starts where the pump's body ends, at y + 9.9, and stops at the near edge of the
    // foundation: y + 10.9 for a big tank, y + 12.8 for a small one.
    put(
      "piping",
      "pipe",
      "Pipe",
      {
        kind: "pipe",
        points: [
          [at, y + 9.9, 0.95],
          [at, far - radius, 0.95],
        ],
        radius: 0.12,
        color: mediumColors[medium],
      },
      { Diameter: 250, Medium: media[medium] },
    );
    // The fifth pass sets the plot's one cabinet instead of a valve, so each pass still adds five
    // elements.
    if (i < 4) put("piping", "valve", "Valve", box([at, y + 10.5, 0.7], [0.4, 0.4, 0.7]), { Diameter: 250 });
    else {
      put("machines", "cabinet", "Cabinet", box([x + plot - 2.4, y + 8, 0.1], [0.6, 1.6, 2]), {
        Current: 63,
      });
    }
  }
}

for (let row = 0; row < rows; row++) for (let column = 0; column < columns; column++) addPlot(column, row);

/**
 * Level ids must be the ones `put` is given, and `groups` refers to class ids and property names
 * from `classes`. The route follows the south edge for 25 × 18 = 450.
 */
export const plant: ModelDescription = {
  id: "plant",
  name: "Northern Plant",
  place: { easting: 504_900, northing: 6_038_400, latitude: 54.49337, longitude: 9.07563 },
  levels: [
    { id: "plots", name: "Ground" },
    { id: "steel", name: "Steel" },
    { id: "piping", name: "Piping" },
    { id: "machines", name: "Machines" },
  ],
  classes,
  elements,
  views: [
    {
      id: 301,
      name: "Plant",
      is3d: true,
      camera: { eye: [-22, -48, 46], target: [95, 72, -14] },
    },
  ],
  groups: [
    { label: "Diameter", classIds: ["pipe", "valve"], properties: ["Diameter"] },
    { label: "Medium", classIds: ["pipe", "tank"], properties: ["Medium"] },
  ],
  presets: [{ name: "Piping", levelIds: ["plots", "piping"] }],
  recentSearches: ["tank", "pump 250", "nitrogen"],
  route: [
    [0, 0, 0.1],
    [columns * plot, 0, 0.1],
  ],
};
