/** A street in a small harbour town, as its works department has it: a flat plan of what lies on and under the ground. */
import type { ElementClass, ModelDescription, PlanPoint, Property, Shape } from "../description.ts";
import {
  at,
  category,
  choose,
  collectElements,
  disc,
  rectangle,
  rounded,
  scenery,
  turnedRectangle,
  vary,
} from "./building.ts";

/** The plan is flat. What is to be seen over something else lies a little higher. */
const heights = {
  land: 0,
  water: 0.1,
  quay: 0.15,
  boats: 0.2,
  pavement: 0.2,
  road: 0.3,
  marking: 0.35,
  kerb: 0.4,
  house: 0.5,
  pipe: 0.7,
  cable: 0.75,
  tree: 0.8,
  fitting: 0.9,
  writing: 1,
};

/**
 * Each of these three is a maker with its category already filled in: identity("Use", "Use") gives
 * { name: "Use", label: "Use", category: "Identity" }.
 */
const identity = category("Identity");
const construction = category("Construction");
const upkeep = category("Maintenance");

/**
 * Properties that several classes share are made once here. The first word is the key under which
 * the add calls below give the fact, so a renaming has to be made in both places.
 */
const number = identity("Number", "Number");
const street = identity("Street", "Street");
const reference = identity("NSG_REFERENCE", "Street reference");
const diameter = construction("Diameter", "Diameter (mm)");
const material = construction("Material", "Material");
const laid = construction("Laid", "Laid in");
const inspected = upkeep("Inspected", "Last inspection");
const condition = upkeep("Condition", "Condition");
/**
 * Has no category, unlike the other properties here. Its facts on valves and hydrants are web
 * addresses.
 */
const manual: Property = { name: "Manual", label: "Manual" };

/**
 * The ids are what the add calls name as classId, and what the groups of the model list. A class
 * without scenery states which facts its elements are expected to carry.
 */
const classes: ElementClass[] = [
  scenery("land", "Land", 0xeef0e8),
  scenery("water", "Water", 0xc4dcea),
  scenery("quay", "Quay", 0xdfddd6),
  scenery("pavement", "Pavement", 0xe2e2df),
  scenery("tree", "Tree", 0xbcd4ab),
  scenery("boat", "Boat", 0xffffff),
  {
    id: "road",
    name: "Carriageway",
    icon: "polygon",
    color: 0xfcfcfa,
    properties: [street, reference],
  },
  {
    id: "kerb",
    name: "Kerb",
    icon: "linestring/curve",
    color: 0x8d949a,
    properties: [
      street,
      reference,
      material,
      { name: "Length", label: "Length (m)", category: "Construction" },
    ],
  },
  {
    id: "building",
    name: "Building",
    icon: "polygon",
    color: 0xd9cbb8,
    properties: [
      street,
      number,
      identity("Use", "Use"),
      construction("Storeys", "Storeys"),
      construction("Built", "Built in"),
    ],
  },
  {
    id: "watermain",
    name: "Water main",
    icon: "linestring/curve",
    color: 0x2878c8,
    properties: [street, diameter, material, laid, construction("Pressure", "Pressure (bar)"), condition],
  },
  {
    id: "sewer",
    name: "Sewer",
    icon: "linestring/curve",
    color: 0x8a6236,
    properties: [
      identity("From", "From manhole"),
      identity("To", "To manhole"),
      diameter,
      material,
      laid,
      construction("Slope", "Slope (%)"),
      inspected,
      condition,
    ],
  },
  {
    id: "cable",
    name: "Cable",
    icon: "linestring/curve",
    color: 0xd0392f,
    properties: [
      street,
      construction("Voltage", "Voltage (V)"),
      construction("Section", "Section (mm²)"),
      laid,
    ],
  },
  {
    id: "manhole",
    name: "Manhole",
    icon: "point-cell",
    color: 0x6b4a26,
    properties: [
      number,
      street,
      diameter,
      material,
      construction("Depth", "Depth (m)"),
      construction("Cover", "Cover"),
      inspected,
      condition,
    ],
  },
  {
    id: "valve",
    name: "Gate valve",
    icon: "point-cell",
    color: 0x1b5796,
    properties: [
      number,
      street,
      diameter,
      construction("Turns", "Turns to close"),
      upkeep("State", "State"),
      upkeep("Operated", "Last operated"),
      manual,
    ],
  },
  {
    id: "hydrant",
    name: "Hydrant",
    icon: "point-cell",
    color: 0xc8201c,
    properties: [number, street, diameter, upkeep("Flow", "Flow (l/min)"), inspected, manual],
  },
  {
    id: "lamp",
    name: "Street lamp",
    icon: "point-cell",
    color: 0xe59a12,
    properties: [
      number,
      street,
      construction("Height", "Height (m)"),
      construction("Power", "Power (W)"),
      upkeep("Replaced", "Lamp replaced"),
    ],
  },
  { id: "writing", name: "Writing", icon: "point-text", color: 0x4a5258, properties: [street, reference] },
];

export const harbour = "Harbour Street";
/**
 * A lane runs straight north at its x, from the middle of Harbour Street. Some numbers further
 * down repeat these places: the gaps between the rows of houses, the cuts of the water main and
 * two of the manholes. Whoever moves a lane has to move them too.
 */
export const lanes = [
  { name: "Net Loft Lane", x: 98 },
  { name: "Chandlers Row", x: 204 },
];
/**
 * Their numbers in the country's list of streets. What lies on a street's surface has them, its written name too: carriageways alone
 * are hard to hit between all the pipes.
 */
export const streetReferences: Readonly<Record<string, string>> = {
  [harbour]: "30100101",
  [lanes[0].name]: "30100102",
  [lanes[1].name]: "30100103",
};
/**
 * Gives a fresh object for each call. The name has to be a key of streetReferences, or the
 * reference is undefined.
 */
const factsOfStreet = (name: string) => ({ Street: name, NSG_REFERENCE: streetReferences[name] });
/**
 * Houses and lamps along Harbour Street stay between 0 and this x, while the street itself, its
 * main and its cables go on to the edges of the plan.
 */
const end = 300;
/**
 * Half widths, measured from the middle. The carriageway is 7 wide and the street 12, which leaves
 * 2.5 of pavement on each side. A lane's carriageway is 5.5 wide.
 */
const halfRoad = 3.5;
const halfStreet = 6;
const halfLane = 2.75;

/** The middle of Harbour Street follows the old shore. */
const middle = (x: number): number => 64 + 9 * Math.sin((x / end) * Math.PI * 1.1);

/** Points beside the middle of Harbour Street, to the north of it when `side` is positive. */
function along(from: number, to: number, side: number): PlanPoint[] {
  // Cuts the stretch into equal pieces of at most 6 in x, both ends included: from 0 to 20 there
  // are 4 pieces of 5, thus 5 points. At least one piece remains, so that a very short stretch
  // doesn't divide by zero.
  const count = Math.max(1, Math.ceil((to - from) / 6));
  return Array.from({ length: count + 1 }, (_, i) => beside(from + ((to - from) * i) / count, side));
}

/**
 * Steps off at a right angle to the street, not straight north, so the x that comes back differs a
 * little from the one given wherever the street slopes. For x = 0 and side = 6 the middle is at 64
 * and the angle about 0.103, which gives about [-0.62, 69.97].
 */
export function beside(x: number, side: number): PlanPoint {
  const angle = slopeAt(x);
  return [x - side * Math.sin(angle), middle(x) + side * Math.cos(angle)];
}

/**
 * In radians. The two heights are taken 1 apart in x, so their difference is already the slope
 * that the arc tangent needs.
 */
const slopeAt = (x: number): number => Math.atan(middle(x + 0.5) - middle(x - 0.5));
/**
 * For the turn of rectangles and writing, which is in degrees, while slopeAt gives radians.
 */
const degrees = (angle: number): number => (angle * 180) / Math.PI;
/** How far the plan goes on around what it is about: no window shows its edge. */
const [west, east, south, north] = [-160, end + 160, -330, 460];

/**
 * After slice(1) the index i belongs to the point before the current one, so each step measures
 * one piece. A single point has the length 0.
 */
const lengthOf = (points: readonly PlanPoint[]): number =>
  points.slice(1).reduce((sum, [x, y], i) => sum + Math.hypot(x - points[i][0], y - points[i][1]), 0);

/**
 * Ids count up from 1001 in the order of the add calls. An element put in between moves the ids of
 * those that come after it.
 */
const { elements, add } = collectElements(1001);
/**
 * "Good" stands here twice so that choose takes it for about half of the elements.
 */
const conditions = ["Good", "Good", "Fair", "Poor"];
/**
 * The same seed gives the same day. The month goes from 01 to 09 and the day from 10 to 18, so the
 * fixed digits in the text suffice and no impossible day comes out.
 */
const day = (seed: number): string =>
  `202${3 + Math.floor(vary(seed) * 3)}-0${1 + Math.floor(vary(seed + 1) * 9)}-1${Math.floor(vary(seed + 2) * 9)}`;

function addGround(): void {
  // Adds an element of one filled outline and without facts. Without a colour of its own the shape
  // leaves it undefined.
  const flat = (
    levelId: string,
    classId: string,
    name: string,
    outline: PlanPoint[],
    z: number,
    color?: number,
  ) => add(levelId, classId, name, [{ kind: "area", outline, z, color }]);
  // The land fills the whole plan. Water, quay and the rest cover parts of it by their greater
  // height.
  flat("ground", "land", "Land", rectangle(west, south, east, north), heights.land);
  flat("ground", "water", "Harbour basin", rectangle(west, south, east, 30), heights.water);
  // The outline goes east along the water's edge and must come back west along the street's
  // southern edge. Without the reversal it would jump back to the west end and cross itself.
  flat(
    "ground",
    "quay",
    "Quay",
    [[west, 30], [east, 30], ...along(west, east, -halfStreet).reverse()],
    heights.quay,
  );
  // Reaches 42 out from the quay's edge at 30 into the basin. The first three boats below lie
  // beside it.
  flat("ground", "quay", "Pier", rectangle(146, -12, 154, 30), heights.quay);
  flat("ground", "quay", "Slipway", rectangle(252, 14, 266, 30), heights.quay, 0xcfcdc5);
  for (const [i, [x, y, turn]] of [
    [138, 8, 90],
    [162, 16, 90],
    [162, -4, 90],
    [60, 25.5, 0],
    [84, 25.5, 0],
    [226, 25, 0],
  ].entries()) {
    // From 9 to 13. It is a measure for the parts, not the length from end to end: for 10 the body
    // goes from -3.5 to 3.5 about the middle and the bow ends at 7.5.
    const length = 9 + 4 * vary(i);
    // Half the length in the direction of the bow: north for a turned boat, east otherwise. It
    // fits turns of 90 and 0, and another angle would put the bow in the wrong place.
    const [dx, dy] = turn ? [0, length / 2] : [length / 2, 0];
    const hull = turnedRectangle([x, y], length * 0.7, 3.4, turn);
    // The bow goes in between the second and third corner, which are the two ends of the
    // rectangle's right side. After a turn of 90 that side faces north, as dy does.
    hull.splice(2, 0, [x + dx * 1.5, y + dy * 1.5]);
    // Hull and cabin are one element. The cabin sits a tenth of the length behind the middle and
    // 0.05 higher, so that it shows over the hull.
    add("ground", "boat", "Boat", [
      { kind: "area", outline: hull, z: heights.boats },
      {
        kind: "area",
        outline: turnedRectangle([x - dx * 0.2, y - dy * 0.2], length * 0.25, 2, turn),
        z: heights.boats + 0.05,
        color: choose([0xb9c7d1, 0xd7a48c, 0x9fb8a8], i + 5),
      },
    ]);
  }
}

function addStreets(): void {
  // Drawn at its full width under the carriageway, which lies higher and leaves just the strips at
  // the sides to be seen.
  const pavement = (points: PlanPoint[], width: number) =>
    add("streets", "pavement", "Pavement", [{ kind: "line", points: at(points, heights.pavement), width }]);
  // The marks become shapes of the same element, so the dashed line belongs to the carriageway and
  // shares its facts.
  const road = (name: string, points: PlanPoint[], width: number, marks: Shape[] = []) =>
    add("streets", "road", name, [{ kind: "line", points: at(points, heights.road), width }, ...marks], {
      Street: name,
      NSG_REFERENCE: streetReferences[name],
    });
  const wholeStreet = along(west, east, 0);
  pavement(wholeStreet, halfStreet * 2);
  for (const { name, x } of lanes) {
    // Starts in the middle of Harbour Street rather than at its edge, so that no gap is left at
    // the junction.
    const lane: PlanPoint[] = [
      [x, middle(x)],
      [x, north],
    ];
    // The 3 extra make a pavement of 1.5 on each side of the lane.
    pavement(lane, halfLane * 2 + 3);
    road(name, lane, halfLane * 2);
  }
  road(harbour, wholeStreet, halfRoad * 2, [
    { kind: "line", points: at(wholeStreet, heights.marking), width: 0.25, dash: 3, color: 0xc9ccce },
  ]);

  // The Length fact is measured from the very points that are drawn, so the two can't disagree.
  // The seed only chooses the material.
  const kerb = (streetName: string, points: PlanPoint[], seed: number) =>
    add(
      "streets",
      "kerb",
      `Kerb, ${streetName}`,
      [{ kind: "line", points: at(points, heights.kerb), width: 0.3 }],
      {
        ...factsOfStreet(streetName),
        Material: choose(["Granite", "Concrete"], seed),
        Length: rounded(lengthOf(points)),
      },
    );
  // Pairs of from and to, with the mouths of the lanes left out: -160 to 95.25, 100.75 to 201.25,
  // 206.75 to 460. The loop takes two at a time, which needs the lanes in order from west to east.
  const corners = [west, ...lanes.flatMap(({ x }) => [x - halfLane, x + halfLane]), east];
  for (let i = 0; i < corners.length; i += 2) kerb(harbour, along(corners[i], corners[i + 1], halfRoad), i);
  // No lane opens to the south, so this kerb is one piece.
  kerb(harbour, along(west, east, -halfRoad), 7);
  for (const { name, x } of lanes) {
    for (const side of [x - halfLane, x + halfLane]) {
      // Begins at the same point at which the northern kerb of Harbour Street breaks off, so the
      // two meet in a corner. The x of the kerb serves as the seed too.
      kerb(name, [beside(side, halfRoad), [side, north]], side);
    }
  }
}

function addBuildings(): void {
  let count = 0;
  // Adds two elements: the building, and its number as writing on the same level. The place is the
  // middle of the rectangle. A name of its own replaces street and number.
  const house = (
    streetName: string,
    houseNumber: number,
    place: PlanPoint,
    [width, depth, turn]: readonly [number, number, number],
    use = "Dwelling",
    name = `${streetName} ${houseNumber}`,
  ) => {
    // Runs on through all rows and lanes. It decides which houses get the other outline and is the
    // seed for storeys and year, so a house put in between changes those after it.
    count += 1;
    const outline = turnedRectangle(place, width, depth, turn);
    // An extension at the back makes it less of a box.
    if (count % 3 === 0) {
      // The corners are a front left, c back right and d back left, seen from a street to the
      // south.
      const [a, , c, d] = outline;
      const towards = (from: PlanPoint, to: PlanPoint, share: number): PlanPoint => [
        from[0] + (to[0] - from[0]) * share,
        from[1] + (to[1] - from[1]) * share,
      ];
      const inner = towards(d, c, 0.45);
      const depthInwards = 0.3;
      // Three points take the place of d and cut a notch of 45 % of the width and 30 % of the
      // depth out of that corner: 5.85 by 3.3 for a house of 13 by 11. Their order goes on around
      // the outline from c to a.
      outline.splice(
        3,
        1,
        inner,
        [inner[0] + (a[0] - d[0]) * depthInwards, inner[1] + (a[1] - d[1]) * depthInwards],
        towards(d, a, depthInwards),
      );
    }
    add(
      "buildings",
      "building",
      name,
      [{ kind: "area", outline, z: heights.house, color: use === "Dwelling" ? undefined : 0xc7b3a0 }],
      {
        Street: streetName,
        Number: houseNumber,
        Use: use,
        Storeys: 1 + Math.floor(vary(count) * 3),
        Built: 1880 + Math.floor(vary(count + 40) * 130),
      },
    );
    add("buildings", "writing", String(houseNumber), [
      {
        kind: "text",
        text: String(houseNumber),
        at: [...place, heights.writing],
        height: 2.6,
        color: 0x8a7d6c,
      },
    ]);
  };

  // Fills the north side from one x to the other with odd numbers, as long as `first` is odd: 15,
  // 17, 19 and so on.
  const row = (from: number, to: number, first: number) => {
    let x = from;
    for (let i = 0; x < to - 8; i++) {
      // From 10 to 16, but cut to what is left. The loop runs only while more than 8 is left, so
      // no house gets narrower than that.
      const width = Math.min(10 + 6 * vary(first + i), to - x);
      const depth = 10 + 4 * vary(first + i + 9);
      // The front stands 1.5 behind the pavement whatever the depth: for a depth of 12 the middle
      // is 6 + 1.5 + 6 = 13.5 from the middle of the street.
      const place = beside(x + width / 2, halfStreet + 1.5 + depth / 2);
      house(harbour, first + i * 2, place, [width, depth, degrees(slopeAt(x))]);
      // Houses stand in pairs: 0.2 after the first of a pair, 2.5 after the second.
      x += width + (i % 2 ? 2.5 : 0.2);
    }
  };
  // The rows stop at 90 and 196 and go on at 106 and 212, which keeps the lanes at 98 and 204
  // free.
  row(2, 90, 1);
  row(106, 196, 15);
  row(212, 296, 31);
  for (const { name, x } of lanes) {
    for (let i = 0; i < 14; i++) {
      // Houses are 14 apart from 108 to 290, odd numbers to the west of the lane and even ones to
      // the east.
      const y = 108 + i * 14;
      house(name, 1 + i * 2, [x - 13, y], [13, 11, 0]);
      house(name, 2 + i * 2, [x + 13, y + 2], [13, 10.5, 0]);
    }
  }
  house(harbour, 2, [40, 45], [34, 12, 0], "Trade", "Fish Hall");
  house(harbour, 4, [112, 47], [18, 11, 0], "Office", "Harbour Office");
  house(harbour, 6, [190, 45], [26, 11, 0], "Workshop", "Boat Yard");
  house(harbour, 8, [284, 42], [16, 10, 0], "Utility", "Pump House");
}

function addPipes(): void {
  // Places along the street, from west to east. The numbers follow from the order: the first is
  // MH-101, the one at 134 is MH-104.
  const manholes = [6, 44, 98, 134, 170, 204, 242, 280];
  const numberOf = (i: number) => `MH-${101 + i}`;
  for (const [i, x] of manholes.entries()) {
    const place = beside(x, 0.8);
    add(
      "drains",
      "manhole",
      `Manhole ${numberOf(i)}`,
      [disc(place, heights.fitting, 0.95), disc(place, heights.fitting + 0.02, 0.6, 0xd8b98c)],
      {
        Number: numberOf(i),
        Street: harbour,
        Diameter: 1000,
        Material: choose(["Brick", "Concrete"], i),
        Depth: rounded(1.8 + i * 0.21),
        Cover: "Cast iron, class D400",
        Inspected: day(i),
        Condition: choose(conditions, i + 3),
      },
    );
    // A sewer joins a manhole to the one before it, so the first has none. Both use 0.8 beside the
    // middle, which lets the line end exactly in the manholes.
    if (i === 0) continue;
    const points = along(manholes[i - 1], x, 0.8);
    add(
      "drains",
      "sewer",
      `Sewer ${numberOf(i - 1)} to ${numberOf(i)}`,
      [{ kind: "line", points: at(points, heights.pipe), width: 0.55 }],
      {
        From: numberOf(i - 1),
        To: numberOf(i),
        Diameter: i < 4 ? 300 : 400,
        Material: i % 2 ? "Vitrified clay" : "Concrete",
        Laid: 1962 + i * 3,
        Slope: rounded(0.4 + vary(i) * 0.6),
        Inspected: day(i + 20),
        Condition: choose(conditions, i + 11),
      },
    );
  }

  // The material follows from the size: 200 gives ductile iron, 100 polyethylene.
  const main = (name: string, streetName: string, points: PlanPoint[], size: number, seed: number) =>
    add("supply", "watermain", name, [{ kind: "line", points: at(points, heights.pipe), width: 0.45 }], {
      Street: streetName,
      Diameter: size,
      Material: size > 120 ? "Ductile iron" : "Polyethylene",
      Laid: 1988 + Math.floor(vary(seed) * 30),
      Pressure: 10,
      Condition: choose(conditions, seed),
    });
  // One main between each two neighbours, so three in all, with their joints at the lanes.
  const cuts = [west, 98, 204, east];
  for (let i = 1; i < cuts.length; i++) {
    main(`Water main ${i}, ${harbour}`, harbour, along(cuts[i - 1], cuts[i], -1.9), 200, i);
  }
  // The outline passes through [x, y] twice, which makes two triangles that touch at their tips.
  // Turns follow from the size: 23 for 200 and 13 for 100. Seed 4 is the closed one, which is
  // GV-13 at 112.
  const valve = (valveNumber: string, streetName: string, [x, y]: PlanPoint, size: number, seed: number) =>
    add(
      "supply",
      "valve",
      `Gate valve ${valveNumber}`,
      [
        {
          kind: "area",
          outline: [
            [x - 1, y - 0.7],
            [x - 1, y + 0.7],
            [x, y],
            [x + 1, y + 0.7],
            [x + 1, y - 0.7],
            [x, y],
          ],
          z: heights.fitting,
        },
      ],
      {
        Number: valveNumber,
        Street: streetName,
        Diameter: size,
        Turns: size / 10 + 3,
        State: seed === 4 ? "Closed" : "Open",
        Operated: day(seed + 31),
        Manual: "https://www.example.com/manuals/gate-valve",
      },
    );
  for (const [i, { name, x }] of lanes.entries()) {
    // Starts at the line of the Harbour Street main, 1.9 south of the middle, and so crosses half
    // the carriageway before it follows the lane.
    main(`Water main, ${name}`, name, [beside(x + 1.2, -1.9), [x + 1.2, north]], 100, i + 7);
    valve(`GV-${21 + i}`, name, [x + 1.2, middle(x) + 9], 100, i);
  }
  for (const [i, x] of [24, 92, 112, 198, 216, 290].entries()) {
    valve(`GV-${11 + i}`, harbour, beside(x, -1.9), 200, i + 2);
  }
  // Hydrants stand in the southern pavement. The short pipe from the main is part of the hydrant's
  // element and has the colour of water mains written out, as the class itself is red.
  for (const [i, x] of [32, 86, 142, 188, 236, 274].entries()) {
    const place = beside(x, -4.8);
    const hydrantNumber = `HY-${i + 1}`;
    add(
      "supply",
      "hydrant",
      `Hydrant ${hydrantNumber}`,
      [
        { kind: "line", points: at([beside(x, -1.9), place], heights.pipe), width: 0.25, color: 0x2878c8 },
        disc(place, heights.fitting, 0.75),
        {
          kind: "text",
          text: "H",
          at: [...place, heights.writing],
          height: 1,
          color: 0xffffff,
        },
      ],
      {
        Number: hydrantNumber,
        Street: harbour,
        Diameter: 80,
        Flow: 900 + i * 65,
        Inspected: day(i + 50),
        Manual: "https://www.example.com/manuals/hydrant",
      },
    );
  }
}

function addLighting(): void {
  // The height follows from the power: 8 for the lamps of 60 on Harbour Street, 5 for those of 35
  // in the lanes.
  const lamp = (i: number, streetName: string, place: PlanPoint, power: number) =>
    add(
      "lighting",
      "lamp",
      `Street lamp ${i}`,
      [disc(place, heights.fitting, 0.8), disc(place, heights.fitting + 0.02, 0.4, 0xfff3c4)],
      { Number: i, Street: streetName, Height: power > 50 ? 8 : 5, Power: power, Replaced: day(i) },
    );
  const cable = (name: string, streetName: string, points: PlanPoint[], voltage: number, section: number) =>
    add(
      "power",
      "cable",
      name,
      [{ kind: "line", points: at(points, heights.cable), width: 0.28, dash: 1.6 }],
      { Street: streetName, Voltage: voltage, Section: section, Laid: 1996 },
    );

  // One numbering for all streets: 1 to 12 on Harbour Street, 13 to 25 in the first lane, 26 to 38
  // in the second. The recent search "lamp 35" relies on it.
  let count = 0;
  for (let x = 8; x < end; x += 26) {
    // Keeps lamps out of the mouths of the lanes. With steps of 26 the nearest stand 12 away, so
    // none falls out at present.
    if (lanes.every((lane) => Math.abs(lane.x - x) > 5)) lamp(++count, harbour, beside(x, 4.3), 60);
  }
  for (const { name, x } of lanes) {
    for (let y = 96; y < north; y += 28) lamp(++count, name, [x - 3.5, y], 35);
    // Branches off at the line of the Harbour Street lighting cable, 5.1 north of the middle, and
    // runs under the lane's lamps.
    cable(`Lighting cable, ${name}`, name, [beside(x - 3.5, 5.1), [x - 3.5, north]], 230, 10);
  }
  cable(`Lighting cable, ${harbour}`, harbour, along(west, east, 5.1), 230, 16);
  cable(`Supply cable, ${harbour}`, harbour, along(west, east, -5.3), 400, 150);
}

/** Behind the houses, and along the street where there are none. */
function addTrees(): void {
  for (let i = 0; i < 190; i++) {
    const x = west + (east - west) * vary(i + 0.3);
    // The power draws trees towards the houses: a share of 0.5 becomes about 0.38, which gives 226
    // instead of 272. It applies to the share alone, before the multiplication.
    const y = 84 + (north - 84) * vary(i + 0.7) ** 1.4;
    const isBuilt = x > -6 && x < end + 6;
    // What would fall among the houses is dropped and not placed anew, so there are at most 190
    // trees. Lane houses reach 19.5 from the middle of their lane, so 24 leaves room for the
    // crowns.
    if ((isBuilt && y < 108) || lanes.some((lane) => Math.abs(lane.x - x) < 24)) continue;
    add("ground", "tree", "Tree", [disc([x, y], heights.tree, 1.8 + 2 * vary(i))]);
  }
}

function addNames(): void {
  // Only a text that is exactly a street's name gets facts, so that its writing tells of the
  // street. Other writing has none.
  const write = (text: string, place: PlanPoint, height: number, turn = 0, color?: number) =>
    add(
      "names",
      "writing",
      text,
      [{ kind: "text", text, at: [...place, heights.writing], height, turn, color }],
      text in streetReferences ? factsOfStreet(text) : {},
    );
  for (const x of [66, 236]) write(harbour, beside(x, 0), 2.6, degrees(slopeAt(x)));
  for (const { name, x } of lanes) write(name, [x, 134], 2.2, 90);
  write("Harbour Basin", [100, 8], 5, 0, 0x6f97b0);
  // These lie 4 south of the middle of their buildings, where the house number already stands.
  write("Fish Hall", [40, 41], 2, 0, 0x6b5b48);
  write("Harbour Office", [112, 43], 1.6, 0, 0x6b5b48);
  write("Boat Yard", [190, 41], 2, 0, 0x6b5b48);
}

// Runs once, when the module is loaded, and has to stay below the constants that the functions
// use. The order settles the ids, while heights settle what covers what.
addGround();
addStreets();
addBuildings();
addPipes();
addLighting();
addTrees();
addNames();

/**
 * The view ids have to stay between 101 and 199, since modelOfView finds the model by the
 * hundreds. The first view is the one that opens when no number is given. Points are metres from
 * `place`: [150, 72] reads as east 503550, north 6036272 in the coordinate tool. The route keeps
 * to the northern pavement, 4.9 from the middle.
 */
export const harbourStreet: ModelDescription = {
  id: "street",
  name: harbour,
  place: { easting: 503_400, northing: 6_036_200, latitude: 54.4736, longitude: 9.05245 },
  levels: [
    { id: "ground", name: "Ground" },
    { id: "streets", name: "Streets" },
    { id: "buildings", name: "Buildings" },
    { id: "supply", name: "Water Supply" },
    { id: "drains", name: "Sewer" },
    { id: "power", name: "Power" },
    { id: "lighting", name: "Street Lighting" },
    { id: "names", name: "Names" },
  ],
  classes,
  elements,
  views: [
    {
      id: 101,
      name: "Whole Street",
      is3d: false,
      camera: { center: [150, 72], width: 300, height: 170 },
    },
    {
      id: 102,
      name: "Harbour Office",
      is3d: false,
      camera: { center: [118, 60], width: 78, height: 50 },
    },
    {
      id: 103,
      name: "Water and Sewer",
      is3d: false,
      camera: { center: [204, 74], width: 110, height: 60, turn: 20 },
      hiddenLevelIds: ["power", "lighting"],
    },
  ],
  groups: [
    { label: "Diameter", classIds: ["watermain", "sewer", "valve"], properties: ["Diameter"] },
    { label: "Pipe", classIds: ["watermain", "sewer"], properties: ["Diameter", "Material"] },
    { label: "Lamp", classIds: ["lamp"], properties: ["Height", "Power"] },
  ],
  presets: [
    { name: "Pipes", levelIds: ["ground", "streets", "supply", "drains", "names"] },
    { name: "Cables and Lamps", levelIds: ["ground", "streets", "buildings", "power", "lighting"] },
  ],
  recentSearches: ["valve", "manhole 104", "lamp 35"],
  extent: { min: [-4, -14, 0], max: [end + 4, 180, 1] },
  route: at(along(4, end - 4, 4.9), heights.writing),
};
