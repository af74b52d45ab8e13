/** The pump house at the harbour: a hall with three pumps below ground, and rooms for switchgear and control above. */
import type {
  ElementClass,
  Fact,
  ModelDescription,
  Pipe,
  PlanPoint,
  Point,
  Property,
  Shape,
} from "../description.ts";
import { box, category, collectElements, rectangle, rod, scenery, withBends } from "./building.ts";

/** The outside: x from 0 to `width`, y from 0 to `depth`. The hall's floor lies below the street. */
const width = 24;
const depth = 14;
/**
 * Heights count from the street at 0, so this is negative, and `-hall` is the depth of the pit.
 * Machines and pipes in the hall take their heights from it and move along when it changes.
 */
const hall = -4.5;
/**
 * The roof starts at this height, which makes the outer walls 3.9 + 4.5 = 8.4 high.
 */
const eaves = 3.9;
/** West of it lie the rooms; east of it one looks down into the hall. */
const gallery = 9;

/**
 * `category` gives back a function that makes properties under that heading from a name and a
 * label.
 */
const identity = category("Identity");
const data = category("Technical Data");
const upkeep = category("Maintenance");

/**
 * These properties are shared by several classes. A change to one label shows in each class that
 * lists it.
 */
const tag = identity("Tag", "Tag");
const room = identity("Room", "Room");
const diameter = data("Diameter", "Diameter (mm)");
const serviced = upkeep("Serviced", "Last service");
const due = upkeep("Due", "Next service");
/**
 * Unlike the others this one has no category; its facts are links.
 */
const manual: Property = { name: "Manual", label: "Manual" };

/**
 * Classes made here start with `tag` and `room`, so their elements should carry the facts `Tag`
 * and `Room`. Pipes, trays and railings are written out below because they go without a tag; pipes
 * and trays have a `Line` instead.
 */
const equipment = (id: string, name: string, color: number, ...properties: Property[]): ElementClass => ({
  id,
  name,
  icon: "point-cell",
  color,
  properties: [tag, room, ...properties],
});

/**
 * The ids are what the functions below pass to `add`, and the property names are the keys of the
 * facts given there. The two sides are joined by these strings alone.
 */
const classes: ElementClass[] = [
  scenery("site", "Site", 0xd5dac9),
  scenery("floor", "Floor", 0xd9dadb),
  scenery("wall", "Wall", 0xefebe3),
  scenery("roof", "Roof", 0x9aa3ab),
  scenery("stairs", "Stairs", 0xb4bac0),
  equipment(
    "pump",
    "Pump",
    0x2f6fb3,
    data("Flow", "Flow (m³/h)"),
    data("Head", "Head (m)"),
    data("Speed", "Speed (1/min)"),
    data("Seal", "Shaft seal"),
    upkeep("Hours", "Running hours"),
    serviced,
    due,
    manual,
  ),
  equipment(
    "motor",
    "Motor",
    0x66757f,
    data("Power", "Power (kW)"),
    data("Voltage", "Voltage (V)"),
    data("Bearing", "Bearing"),
    upkeep("Greased", "Last greased"),
    due,
    manual,
  ),
  equipment(
    "valve",
    "Valve",
    0xc23b33,
    data("Type", "Type"),
    diameter,
    data("Turns", "Turns to close"),
    upkeep("State", "State"),
    upkeep("Operated", "Last operated"),
    manual,
  ),
  {
    id: "pipe",
    name: "Pipe",
    icon: "linestring/curve",
    color: 0x4c97a8,
    properties: [
      identity("Line", "Line"),
      identity("Medium", "Medium"),
      diameter,
      data("Material", "Material"),
      data("Pressure", "Pressure (bar)"),
      upkeep("Measured", "Wall thickness measured"),
    ],
  },
  equipment(
    "instrument",
    "Instrument",
    0xe8eaec,
    data("Range", "Range"),
    upkeep("Calibrated", "Last calibration"),
    due,
  ),
  equipment("cabinet", "Cabinet", 0xb9c4c9, data("Feeds", "Feeds"), data("Current", "Current (A)"), serviced),
  {
    id: "tray",
    name: "Cable Tray",
    icon: "linestring/curve",
    color: 0x8b9097,
    properties: [identity("Line", "Line"), data("Width", "Width (mm)"), data("Filled", "Filled (%)")],
  },
  {
    id: "railing",
    name: "Railing",
    icon: "linestring/curve",
    color: 0xe5b52c,
    properties: [room, data("Height", "Height (m)"), upkeep("Inspected", "Last inspection")],
  },
  equipment(
    "crane",
    "Crane",
    0xe0a21b,
    data("Load", "Load (kg)"),
    upkeep("Inspected", "Last inspection"),
    due,
  ),
  equipment("door", "Door", 0x6f8798, data("Fire", "Fire rating"), data("Lock", "Lock")),
  equipment("window", "Window", 0xa9cbdd, data("Glazing", "Glazing")),
  equipment("furniture", "Furniture", 0xc9a77c),
  { id: "room", name: "Room Name", icon: "point-text", color: 0x4a5258, properties: [] },
];

/**
 * The functions below put their elements here through `add`; `pumpHouse` takes `elements` once
 * they have run.
 */
const { elements, add } = collectElements(5001);

function addBuilding(): void {
  // `top_` is the height of the walking surface, and the slab hangs below it: the ground floor
  // reaches from -0.3 to 0. The underscore sets it apart from `top`, the north edge among the
  // bounds.
  const slab = (
    levelId: string,
    name: string,
    [left, bottom, right, top]: number[],
    top_: number,
    thick: number,
  ) =>
    add(levelId, "floor", name, [
      { kind: "area", outline: rectangle(left, bottom, right, top), z: top_ - thick, height: thick },
    ]);
  // The ground around the building, whose hall is a pit in it. Where the outline leads inside and back lies the path.
  const gate = 4.4;
  const around = (by: number): PlanPoint[] => rectangle(-by, -by, width + by, depth + by);
  const [, ...outside] = around(7);
  const [corner, ...inside] = around(0.3);
  // One closed outline makes a ring: round the outside, in along x = 4.4, round the building the
  // other way, and out again along the same cut. `inside` is reversed because the walk goes from
  // the gate to the south-west corner first; in its old order it would double back past the gate.
  // The first corners are split off since the walk starts at the gate and not at a corner.
  const outline: PlanPoint[] = [
    [gate, -7],
    ...outside,
    [-7, -7],
    [gate, -7],
    [gate, -0.3],
    corner,
    ...inside.reverse(),
    [gate, -0.3],
  ];
  add("outside", "site", "Grass", [{ kind: "area", outline, z: -0.25, height: 0.15 }]);
  // The grass ends at -0.25 + 0.15 = -0.1, and the path lies on it. It reaches from y = -7 to -0.3
  // and so covers the cut in the outline.
  add("outside", "site", "Path", [box([gate, -3.65, -0.1], [2.4, 6.7, 0.05], 0xe4e2dc)]);
  slab("hall", "Hall Floor", [0, 0, width, depth], hall, 0.35);
  slab("rooms", "Ground Floor", [0, 0, gallery, depth], 0, 0.3);

  const outer = 0.3;
  const high = eaves - hall;
  const mid = (a: number, b: number) => (a + b) / 2;
  const wall = (levelId: string, name: string, at: Point, size: Point) =>
    add(levelId, "wall", name, [box(at, size)]);
  // The north and south walls are longer by two wall thicknesses and close the corners, so the
  // west and east walls need just `depth`. The four are split between two levels so that a view
  // can hide the south and east walls and look in.
  wall("backWalls", "North Wall", [width / 2, depth + outer / 2, hall], [width + outer * 2, outer, high]);
  wall("backWalls", "West Wall", [-outer / 2, depth / 2, hall], [outer, depth, high]);
  wall("frontWalls", "South Wall", [width / 2, -outer / 2, hall], [width + outer * 2, outer, high]);
  wall("frontWalls", "East Wall", [width + outer / 2, depth / 2, hall], [outer, depth, high]);
  // It rises 4.2 from the hall floor to -0.3, the underside of the ground floor slab.
  wall("hall", "Hall Partition", [gallery - 0.1, depth / 2, hall], [0.2, depth, -hall - 0.3]);
  wall("rooms", "Switch Room Wall", [mid(0, gallery - 1.8), 6.4, 0], [gallery - 1.8, 0.15, 2.6]);
  // This wall covers y from 8 to 14 and the next one 0 to 4.4. The gap between them takes doors D2
  // and D3, with the Switch Room Wall meeting it at 6.4.
  wall("rooms", "Corridor Wall, North", [gallery - 1.8, 11, 0], [0.15, 6, 2.6]);
  wall("rooms", "Corridor Wall, South", [gallery - 1.8, 2.2, 0], [0.15, 4.4, 2.6]);
  // The parts are stacked: the slab ends at `eaves` + 0.3, the covering at + 0.42, and the three
  // boxes in the row start there. A change to one thickness has to be carried upwards.
  add("top", "roof", "Roof", [
    box([width / 2, depth / 2, eaves], [width + 1.2, depth + 1.2, 0.3]),
    box([width / 2, depth / 2, eaves + 0.3], [width - 0.4, depth - 0.4, 0.12], 0xb4bcc2),
    ...[13, 16.5, 20].map((x) => box([x, 7, eaves + 0.42], [1.6, 4, 0.35], 0xbcdcea)),
    rod([3, 10, eaves + 0.4], [3, 10, eaves + 1.3], 0.28, 0xc5cbd0),
  ]);

  const pane = { Glazing: "Double, 24 mm" };
  for (const [i, x] of [11.5, 15, 18.5, 22].entries()) {
    // No opening is cut in the wall, so a window has to be thicker than the wall's 0.3 to be seen:
    // the frame is 0.4 deep, and the pane at 0.44 stands out 0.02 from the frame on both sides.
    const frame = (y: number) => [
      box([x, y, 1.2], [2.2, 0.4, 1.5], 0xffffff),
      box([x, y, 1.28], [2, 0.44, 1.34]),
    ];
    add("backWalls", "window", `Window N${i + 1}`, frame(depth + 0.15), {
      Tag: `N${i + 1}`,
      Room: "Pump Hall",
      ...pane,
    });
    add("frontWalls", "window", `Window S${i + 1}`, frame(-0.15), {
      Tag: `S${i + 1}`,
      Room: "Pump Hall",
      ...pane,
    });
  }
  // `name` is the room the door is listed under, not its title, which comes from `number`. As with
  // the windows the wall has no opening at D1, so that door is 0.42 thick in a wall of 0.3.
  const door = (levelId: string, number: string, name: string, at: Point, size: Point, fire: string) =>
    add(
      levelId,
      "door",
      `Door ${number}`,
      [box(at, size), box([at[0], at[1], 1.05], [0.24, 0.24, 0.08], 0x33414b)],
      {
        Tag: number,
        Room: name,
        Fire: fire,
        Lock: "Cylinder, site key",
      },
    );
  door("frontWalls", "D1", "Entrance", [4.4, -0.15, 0], [1.5, 0.42, 2.2], "None");
  door("rooms", "D2", "Switch Room", [gallery - 1.8, 7.4, 0], [0.22, 1, 2.1], "30 minutes");
  door("rooms", "D3", "Control Room", [gallery - 1.8, 5.2, 0], [0.22, 1, 2.1], "30 minutes");

  const steps = 18;
  // 4.5 over 18 steps gives a rise of 0.25.
  const rise = -hall / steps;
  // Each step is a solid block standing on the hall floor, and they get lower towards the east:
  // the first is 4.25 high and ends at -0.25. For the last one the height works out at 0, and the
  // added 0.001 keeps it from being a box without height.
  add(
    "hall",
    "stairs",
    "Stairs",
    Array.from({ length: steps }, (_, i) =>
      box([gallery + 0.25 + i * 0.28, depth - 0.7, hall], [0.28, 1.1, -hall - (i + 1) * rise + 0.001]),
    ),
  );
}

/** Posts, and two rails along them. */
function addRailing(name: string, place: string, points: readonly Point[]): void {
  const shapes: Shape[] = [];
  for (const height of [0.55, 1.1]) {
    shapes.push({ kind: "pipe", points: points.map(([x, y, z]) => [x, y, z + height]), radius: 0.03 });
  }
  // `slice(1)` drops the first point, so `to` is `points[i + 1]` while `from` is `points[i]`.
  for (const [i, to] of points.slice(1).entries()) {
    const from = points[i];
    // Posts stand about 1.4 apart, measured in plan without the slope. The gallery railing is 12.4
    // long, which gives 9 gaps and 10 posts. At least one gap is kept, so the division by `count`
    // below is never by 0.
    const count = Math.max(1, Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / 1.4));
    // Both ends get a post, so with three or more points an inner corner would get two in the same
    // place.
    for (let k = 0; k <= count; k++) {
      // Height is interpolated along with x and y, which lets the posts follow the stairs down.
      const [x, y, z] = from.map((start, axis) => start + ((to[axis] - start) * k) / count);
      shapes.push(rod([x, y, z], [x, y, z + 1.1], 0.03));
    }
  }
  // The exact word "Gallery" puts the railing on the ground floor's level; any other place goes to
  // the hall.
  add(place === "Gallery" ? "rooms" : "hall", "railing", name, shapes, {
    Room: place,
    Height: 1.1,
    Inspected: "2025-03-12",
  });
}

const steel = "Steel, galvanised";

function addPipe(
  line: string,
  medium: string,
  radius: number,
  points: Point[],
  facts: Record<string, Fact> = {},
) {
  // `medium` is compared as text: it picks the colour, and "Pressure water" alone gets 10 bar. The
  // size passed to `withBends` grows with the pipe: 0.17 gives 0.442. The diameter is in
  // millimetres to the nearest 10, so 0.17 becomes 340. `facts` comes last and can replace any of
  // the values above it.
  add(
    "piping",
    "pipe",
    `Pipe ${line}`,
    [
      {
        kind: "pipe",
        points: withBends(points, radius * 2.6),
        radius,
        color: medium === "Drainage" ? 0x8a7a5c : medium === "Raw water" ? 0x5d9f86 : undefined,
      },
    ],
    {
      Line: line,
      Medium: medium,
      Diameter: Math.round(radius * 200) * 10,
      Material: steel,
      Pressure: medium === "Pressure water" ? 10 : 6,
      Measured: "2024-09-18",
      ...facts,
    },
  );
}

/**
 * A disc 0.08 thick with `at` in its middle, made as a very short pipe along `axis`. The cast is
 * needed because `map` on a point yields plain number arrays. The motor's ribs use it too.
 */
const flange = (at: Point, axis: 0 | 1 | 2, radius: number, color?: number): Pipe => {
  const ends = [-0.04, 0.04].map((by) => at.map((value, i) => (i === axis ? value + by : value)));
  return { kind: "pipe", points: ends as unknown as Point[], radius, color };
};

/** On a pipe along `axis`: two flanges, a body, and a hand wheel on its stem. */
function addValve(
  number: string,
  type: string,
  at: Point,
  axis: 0 | 1 | 2,
  radius: number,
  state = "Open",
): void {
  const [x, y, z] = at;
  // Moves from the valve's middle along the pipe, so the same shapes serve for all three
  // directions.
  const along = (by: number): Point => [
    x + (axis === 0 ? by : 0),
    y + (axis === 1 ? by : 0),
    z + (axis === 2 ? by : 0),
  ];
  // Sizes are multiples of the pipe's radius. The body at 1.2 encloses the pipe, and the flanges
  // at 1.55 stand out beyond the body. Pass the radius of the pipe the valve sits on, or it will
  // not fit.
  const half = radius * 1.3;
  const shapes: Shape[] = [
    flange(along(-half), axis, radius * 1.55),
    flange(along(half), axis, radius * 1.55),
    rod(along(-half), along(half), radius * 1.2),
  ];
  if (type === "Gate valve") {
    // On an upright pipe the wheel points to the room.
    const up = (by: number): Point => (axis === 2 ? [x, y - by, z] : [x, y, z + by]);
    // Neck, stem and wheel follow each other outwards. With a radius of 0.2 the neck ends at 0.44,
    // the wheel sits at 0.64, and the stem ends at 0.7, just beyond the wheel.
    shapes.push(
      rod(up(radius), up(radius * 2.2), radius * 0.62),
      rod(up(radius * 2.2), up(radius * 3.5), 0.025, 0x8c959c),
      rod(up(radius * 3.2), up(radius * 3.2 + 0.05), radius * 1.25, 0xe2554c),
      rod(up(radius * 3.2 + 0.05), up(radius * 3.2 + 0.07), radius * 0.95, 0xb8352d),
    );
  }
  // The diameter is worked out as in `addPipe`, so a valve and its pipe show the same value.
  // Spreading `false` adds nothing, so valves of another type have no `Turns` at all; a gate valve
  // of radius 0.2 gets 40 + 8 = 48.
  add("piping", "valve", `${type} ${number}`, shapes, {
    Tag: number,
    Room: "Pump Hall",
    Type: type,
    Diameter: Math.round(radius * 200) * 10,
    ...(type === "Gate valve" && { Turns: Math.round(radius * 200) + 8 }),
    State: state,
    Operated: "2025-04-07",
    Manual: `https://www.example.com/manuals/${type.toLowerCase().replace(" ", "-")}`,
  });
}

/**
 * `index` runs from 0 to 2 and the pumps stand 4 apart, at x = 12.6, 16.6 and 20.6. Hours and
 * service dates come from lists of three, so a fourth pump needs a fourth entry in each.
 */
function addPump(index: number): void {
  const x = 12.6 + index * 4;
  const y = 6.6;
  // The shaft's height, at which the suction pipe also runs. `addHeaders` works out the same value
  // for itself; change both together.
  const axis = hall + 1.05;
  const name = `P-10${index + 1}`;
  // The plinth is 0.45 high, which is why the feet of pump and motor start at `hall` + 0.45.
  add("hall", "floor", `Plinth ${name}`, [box([x, y - 0.5, hall], [1.3, 3.6, 0.45], 0xc4c6c8)]);
  // The axis runs north and south: water comes from the north and leaves upwards, the motor stands south.
  add(
    "machines",
    "pump",
    `Pump ${name}`,
    [
      rod([x, y + 0.05, axis], [x, y + 0.65, axis], 0.58),
      rod([x, y + 0.65, axis], [x, y + 0.95, axis], 0.3),
      flange([x, y + 0.95, axis], 1, 0.36),
      rod([x, y - 0.4, axis], [x, y + 0.05, axis], 0.24),
      rod([x, y + 0.35, axis + 0.4], [x, y + 0.35, axis + 0.95], 0.2),
      flange([x, y + 0.35, axis + 0.95], 2, 0.32),
      box([x, y + 0.35, hall + 0.45], [0.75, 0.4, 0.25], 0x24598f),
      box([x, y - 0.2, hall + 0.45], [0.4, 0.2, 0.45], 0x24598f),
    ],
    {
      Tag: name,
      Room: "Pump Hall",
      Flow: 420,
      Head: 38,
      Speed: 1480,
      Seal: "Mechanical seal, 75 mm",
      Hours: [18_204, 17_655, 3_120][index],
      Serviced: ["2025-02-18", "2025-02-19", "2024-11-05"][index],
      Due: ["2026-02-18", "2026-02-19", "2025-11-05"][index],
      Manual: "https://www.example.com/manuals/pump",
    },
  );
  // Seven rings 0.17 apart, from y - 1.95 to y - 0.93, which is within the motor's body. At 0.44
  // they stand out 0.04 from it.
  const ribs = Array.from({ length: 7 }, (_, i) => flange([x, y - 1.95 + i * 0.17, axis], 1, 0.44, 0x74838d));
  // The thin shaft ends at y - 0.4, exactly where the pump's own housing begins. Moving either one
  // opens a gap between them.
  add(
    "machines",
    "motor",
    `Motor M-10${index + 1}`,
    [
      rod([x, y - 0.75, axis], [x, y - 0.4, axis], 0.1, 0xb5bcc2),
      rod([x, y - 2.05, axis], [x, y - 0.75, axis], 0.4),
      ...ribs,
      rod([x, y - 2.25, axis], [x, y - 2.05, axis], 0.34, 0x55626b),
      box([x + 0.42, y - 1.4, axis + 0.1], [0.3, 0.45, 0.35], 0x55626b),
      box([x, y - 1.4, hall + 0.45], [0.8, 1, 0.25], 0x55626b),
    ],
    {
      Tag: `M-10${index + 1}`,
      Room: "Pump Hall",
      Power: 55,
      Voltage: 400,
      Bearing: "6313 C3",
      Greased: "2025-05-02",
      Due: "2025-11-02",
      Manual: "https://www.example.com/manuals/motor",
    },
  );

  // `suction` and `delivery` are the y of the two headers, and `above` is the height of the
  // delivery side. `addHeaders` has the same numbers written out, so the branches meet the headers
  // only while both agree.
  const suction = 12.4;
  const delivery = 0.95;
  const above = axis + 1.9;
  addPipe(`S-${index + 1}`, "Raw water", 0.2, [
    [x, suction, axis],
    [x, y + 0.95, axis],
  ]);
  // The valve sits 1.5 from the header. The third pump has both its gate valves closed, here and
  // on the delivery side.
  addValve(
    `GV-${index + 1}1`,
    "Gate valve",
    [x, suction - 1.5, axis],
    1,
    0.2,
    index === 2 ? "Closed" : "Open",
  );
  // It starts at the pump's upper flange, rises to `above` and then runs south to the header.
  addPipe(`D-${index + 1}`, "Pressure water", 0.17, [
    [x, y + 0.35, axis + 0.95],
    [x, y + 0.35, above],
    [x, delivery, above],
  ]);
  // Going with the water, the gauge at y - 0.2 comes first, then this check valve, then the gate
  // valve at y - 3. The gauge therefore sits on the pump's side of both valves.
  addValve(`CV-${index + 1}`, "Check valve", [x, y - 1.1, above], 1, 0.17);
  addValve(`GV-${index + 1}2`, "Gate valve", [x, y - 3, above], 1, 0.17, index === 2 ? "Closed" : "Open");
  // The stem starts at 0.15 above the pipe's centre, inside its radius of 0.17, and the dial's
  // lower edge at 0.38 overlaps the stem's end at 0.4, so no gaps show.
  add(
    "piping",
    "instrument",
    `Pressure gauge PI-${index + 1}`,
    [
      rod([x, y - 0.2, above + 0.15], [x, y - 0.2, above + 0.4], 0.02, 0x9aa2a8),
      rod([x, y - 0.26, above + 0.5], [x, y - 0.16, above + 0.5], 0.12),
    ],
    {
      Tag: `PI-${index + 1}`,
      Room: "Pump Hall",
      Range: "0 to 16 bar",
      Calibrated: "2025-01-20",
      Due: "2026-01-20",
    },
  );
  const tray = above + 1.2;
  // The cable leaves the tray beside the motor, drops to `axis` + 0.35 and turns in to x + 0.55.
  // That is just inside the small box on the motor's side, which ends at x + 0.57.
  add(
    "cables",
    "tray",
    `Cable tray T-${index + 1}`,
    [
      box([x + 0.9, 7.7, tray], [0.2, 11.8, 0.07]),
      rod([x + 0.9, y - 1.4, tray], [x + 0.9, y - 1.4, axis + 0.35], 0.04, 0x33393e),
      rod([x + 0.9, y - 1.4, axis + 0.35], [x + 0.55, y - 1.4, axis + 0.35], 0.04, 0x33393e),
    ],
    { Line: `T-${index + 1}`, Width: 200, Filled: 35 + index * 10 },
  );
}

function addHeaders(): void {
  // Both heights repeat those in `addPump`, as do the y values 12.4 and 0.95 used below.
  const axis = hall + 1.05;
  const above = axis + 1.9;
  // The headers run on to 3 beyond `width`, so they pass through the east wall and end outside.
  addPipe("S-0", "Raw water", 0.3, [
    [10.8, 12.4, axis],
    [width + 3, 12.4, axis],
  ]);
  // The header stays high until x = 22.7, past the last pump at 20.6, and there drops to leave the
  // hall lower down.
  addPipe("D-0", "Pressure water", 0.26, [
    [11.4, 0.95, above],
    [22.7, 0.95, above],
    [22.7, 0.95, hall + 0.9],
    [width + 3, 0.95, hall + 0.9],
  ]);
  // At x = 22.9 the valve stands between the last pump's branch and the east wall, so it lies
  // between the outside and all three suction pipes.
  addValve("GV-01", "Gate valve", [22.9, 12.4, axis], 0, 0.3);
  add(
    "piping",
    "instrument",
    "Flow meter FI-1",
    [
      rod([18.1, 0.95, above], [19.1, 0.95, above], 0.34),
      box([18.6, 0.95, above + 0.34], [0.3, 0.3, 0.4], 0x2f6fb3),
    ],
    { Tag: "FI-1", Room: "Pump Hall", Range: "0 to 1500 m³/h", Calibrated: "2024-06-11", Due: "2026-06-11" },
  );
  // The pipe rises from within P-201, which stands at the same x and y. It then runs along y =
  // 0.3, between the south wall and the delivery header at 0.95.
  addPipe("W-1", "Drainage", 0.06, [
    [10.2, 4.2, hall + 0.15],
    [10.2, 4.2, hall + 2.4],
    [10.2, 0.3, hall + 2.4],
    [width + 3, 0.3, hall + 2.4],
  ]);
  add(
    "machines",
    "pump",
    "Pump P-201",
    [
      rod([10.2, 4.2, hall], [10.2, 4.2, hall + 0.55], 0.2, 0x477a4f),
      rod([10.2, 4.2, hall + 0.55], [10.2, 4.2, hall + 0.75], 0.1, 0x33593a),
    ],
    {
      Tag: "P-201",
      Room: "Pump Hall",
      Flow: 18,
      Head: 9,
      Speed: 2900,
      Hours: 912,
      Serviced: "2024-10-01",
      Due: "2025-10-01",
      Manual: "https://www.example.com/manuals/drainage-pump",
    },
  );
}

function addRooms(): void {
  // Cabinets are 0.93 wide at a spacing of 0.95, so a narrow joint shows between them. `Feeds` and
  // `Current` are lists of six read by `i`, and their pump names repeat the tags made in
  // `addPump`.
  for (let i = 0; i < 6; i++) {
    const number = `C-${i + 1}`;
    const x = 0.8 + i * 0.95;
    add(
      "rooms",
      "cabinet",
      `Cabinet ${number}`,
      [
        box([x, 13.4, 0.1], [0.93, 0.7, 2.1]),
        box([x, 13.04, 0.2], [0.83, 0.03, 1.9], 0xd0d8dc),
        box([x + 0.3, 13.01, 1.2], [0.05, 0.05, 0.2], 0x3e4a52),
      ],
      {
        Tag: number,
        Room: "Switch Room",
        Feeds: ["Incoming supply", "Pump P-101", "Pump P-102", "Pump P-103", "Crane and sockets", "Lighting"][
          i
        ],
        Current: [400, 125, 125, 125, 63, 32][i],
        Serviced: "2025-03-03",
      },
    );
  }
  // The legs are 0.7 high and carry the top, which starts at that height.
  add(
    "rooms",
    "furniture",
    "Control Desk",
    [
      box([2.4, 4.6, 0.7], [3, 0.9, 0.06]),
      box([1.1, 4.6, 0], [0.1, 0.8, 0.7]),
      box([3.7, 4.6, 0], [0.1, 0.8, 0.7]),
      ...[1.7, 2.5, 3.3].map((x) => box([x, 4.8, 0.85], [0.6, 0.05, 0.38], 0x2d343a)),
    ],
    { Tag: "F-1", Room: "Control Room" },
  );
  add(
    "rooms",
    "furniture",
    "Chair",
    [
      box([2.4, 3.6, 0.42], [0.5, 0.5, 0.08], 0x3d5a73),
      box([2.4, 3.37, 0.5], [0.5, 0.06, 0.5], 0x3d5a73),
      rod([2.4, 3.6, 0], [2.4, 3.6, 0.42], 0.05, 0x80898f),
    ],
    { Tag: "F-2", Room: "Control Room" },
  );
  // One element with two stretches at different heights: 2.6 above the switchgear, and 2.6 - 2.95
  // - 0.95 = -1.3 in the hall.
  add(
    "cables",
    "tray",
    "Cable tray T-0",
    [box([3.2, 13.4, 2.6], [6.4, 0.3, 0.08]), box([14.8, 13.4, 2.6 - 2.95 - 0.95], [15, 0.3, 0.08])],
    { Line: "T-0", Width: 300, Filled: 60 },
  );
  // The text is both the element's name and what is drawn. It is placed 0.02 above the floor so
  // that the two surfaces do not coincide; in the hall that counts from `hall`.
  const write = (text: string, at: Point) =>
    add("names", "room", text, [{ kind: "text", text, at, height: 0.5 }]);
  write("Switch Room", [3.5, 10, 0.02]);
  write("Control Room", [3.5, 2, 0.02]);
  write("Pump Hall", [16.6, 3.1, hall + 0.02]);
}

function addCrane(): void {
  // The rails reach from 2.9 to 3.2, and the bridge rests on them up to 3.6, which leaves 0.3
  // below the roof. Raising the rail by more than that would push the bridge through it.
  const rail = 2.9;
  // The rails cover x from 9.3 to 23.9, the hall without the gallery. The bridge is 0.7 shorter
  // than `depth` and so ends above the middle of both rails.
  add(
    "machines",
    "crane",
    "Travelling crane K-1",
    [
      box([16.6, 0.35, rail], [14.6, 0.25, 0.3]),
      box([16.6, depth - 0.35, rail], [14.6, 0.25, 0.3]),
      box([20.9, depth / 2, rail + 0.3], [0.4, depth - 0.7, 0.4]),
      box([20.9, 8.6, rail + 0.05], [0.8, 0.7, 0.3], 0x4a545c),
      rod([20.9, 8.6, rail + 0.05], [20.9, 8.6, 0.9], 0.02, 0x4a545c),
      box([20.9, 8.6, 0.65], [0.2, 0.2, 0.3], 0xc23b33),
    ],
    { Tag: "K-1", Room: "Pump Hall", Load: 2000, Inspected: "2025-01-14", Due: "2026-01-14" },
  );
}

// These calls fill `elements` and have to stay above `pumpHouse`. They also have to stay below
// `steel` and `flange`, which are constants and cannot be used before their lines have run.
addBuilding();
for (let i = 0; i < 3; i++) addPump(i);
addHeaders();
addRooms();
addCrane();
// The railing stops at y = 12.6 so that the head of the stairs, which are 1.1 wide around y =
// 13.3, stays open.
addRailing("Gallery Railing", "Gallery", [
  [gallery - 0.1, 0.2, 0],
  [gallery - 0.1, depth - 1.4, 0],
]);
// It runs along the open side of the stairs, from the first step's height of -0.25 down to the
// hall floor.
addRailing("Stairs Railing", "Pump Hall", [
  [gallery + 0.2, depth - 1.3, -0.25],
  [gallery + 5.1, depth - 1.3, hall],
]);

/**
 * Views hide levels by id, and presets name them the same way, so a renamed level has to be
 * changed there and in the `add` calls. The views from the south-east that look inside hide
 * "frontWalls", which would otherwise stand before the camera. The plan has a centre with width
 * and height in place of an eye and a target.
 */
export const pumpHouse: ModelDescription = {
  id: "pumpHouse",
  name: "Pump House",
  place: { easting: 503_684, northing: 6_036_242, latitude: 54.47398, longitude: 9.05683 },
  levels: [
    { id: "outside", name: "Site" },
    { id: "top", name: "Roof" },
    { id: "backWalls", name: "Walls North and West" },
    { id: "frontWalls", name: "Walls South and East" },
    { id: "rooms", name: "Ground Floor" },
    { id: "hall", name: "Pump Hall" },
    { id: "machines", name: "Machines" },
    { id: "piping", name: "Piping" },
    { id: "cables", name: "Cable Trays" },
    { id: "names", name: "Room Names" },
  ],
  classes,
  elements,
  views: [
    {
      id: 201,
      name: "Inside",
      is3d: true,
      camera: { eye: [30, -21, 15], target: [12.2, 6, -1.2] },
      hiddenLevelIds: ["outside", "top", "frontWalls"],
    },
    {
      id: 202,
      name: "Pump Hall",
      is3d: true,
      camera: { eye: [25.5, -5, 1.8], target: [15.8, 7.4, -2.7] },
      hiddenLevelIds: ["outside", "top", "frontWalls"],
    },
    { id: 203, name: "From Outside", is3d: true, camera: { eye: [-11, -24, 12], target: [11, 6, 0.6] } },
    {
      id: 204,
      name: "Ground Floor Plan",
      is3d: false,
      camera: { center: [12, 7], width: 27, height: 17 },
      hiddenLevelIds: ["top"],
    },
    {
      id: 205,
      name: "Piping",
      is3d: true,
      camera: { eye: [26, -6, 5], target: [16.4, 6.6, -2.8] },
      hiddenLevelIds: ["outside", "top", "backWalls", "frontWalls", "rooms", "cables", "names"],
    },
  ],
  groups: [
    { label: "Diameter", classIds: ["pipe", "valve"], properties: ["Diameter"] },
    { label: "Pipe", classIds: ["pipe"], properties: ["Medium", "Material"] },
    { label: "Drive", classIds: ["motor"], properties: ["Power", "Voltage"] },
  ],
  presets: [
    { name: "Machines and Pipes", levelIds: ["hall", "machines", "piping"] },
    { name: "Building", levelIds: ["outside", "backWalls", "frontWalls", "rooms", "hall", "names"] },
  ],
  recentSearches: ["valve", "P-102", "pressure gauge"],
  route: [
    [4.4, -5, 0],
    [4.4, 2, 0],
    [8.2, 4.8, 0],
    [8.2, 12, 0],
  ],
};
