/**
 * How a sample model is written down. Everything that the stand-in shows or says about a model comes from its description:
 * picture, search, layers, element facts, saved views, snapping. Lengths are metres, from the model's origin.
 */

/** East, north, up. */
export type Point = readonly [x: number, y: number, z: number];
export type PlanPoint = readonly [x: number, y: number];

/** Red, green and blue in 24 bits. */
export type Color = number;

interface Painted {
  /** In place of the class's own. */
  color?: Color;
}

/** Stands on `at`, the middle of its foot, turned to the left by degrees. */
export interface Box extends Painted {
  kind: "box";
  at: Point;
  size: Point;
  turn?: number;
}
/** Round, along the points: a pipe, a tank, a disc. */
export interface Pipe extends Painted {
  kind: "pipe";
  points: readonly Point[];
  radius: number;
}
/** A flat area at the height `z`, or with a height of its own a body that stands on it. */
export interface Area extends Painted {
  kind: "area";
  outline: readonly PlanPoint[];
  z: number;
  height?: number;
}
/** A flat band along the points: a kerb, a cable. With `dash` it has gaps as long as its dashes. */
export interface Line extends Painted {
  kind: "line";
  points: readonly Point[];
  width: number;
  dash?: number;
}
/** Lies flat, centred on `at`. */
export interface Writing extends Painted {
  kind: "text";
  text: string;
  at: Point;
  /** Of the letters. */
  height: number;
  turn?: number;
}

export type Shape = Box | Pipe | Area | Line | Writing;

export type Fact = string | number;

export interface ModelElement {
  /** A number of its own within the model. */
  id: number;
  classId: string;
  levelId: string;
  name: string;
  shapes: readonly Shape[];
  /** By the names of the class's properties. What the class doesn't list is shown all the same. */
  facts: Readonly<Record<string, Fact>>;
}

export interface Property {
  name: string;
  label: string;
  /** Under which the property is shown. Without one it is miscellaneous. */
  category?: string;
}

export interface ElementClass {
  id: string;
  /** In the singular. */
  name: string;
  /** The kind of feature, as the layer names it: which icon its elements have. */
  icon: "point-cell" | "linestring/curve" | "polygon" | "point-text";
  color: Color;
  properties: readonly Property[];
  /** Ground, walls, water: drawn as a quiet background and not picked by a tap. */
  isScenery?: boolean;
}

export interface Level {
  id: string;
  name: string;
}

/** Properties that elements have in common with others. They can be highlighted together. */
export interface AttributeGroup {
  label: string;
  classIds: readonly string[];
  properties: readonly string[];
}

/** Looks from above, with north turned to the right by degrees. */
export interface PlanCamera {
  center: PlanPoint;
  /** What is surely seen: the picture shows more along one side. */
  width: number;
  height: number;
  turn?: number;
}
/** Looks from one point to another. */
export interface SpaceCamera {
  eye: Point;
  target: Point;
}

interface View {
  /** Of all models' views, no other has this number. */
  id: number;
  name: string;
  hiddenLevelIds?: readonly string[];
}
export type SavedView = View & ({ is3d: false; camera: PlanCamera } | { is3d: true; camera: SpaceCamera });

/** A named choice of levels, with the elements of all classes. The others are off. */
export interface FilterPreset {
  name: string;
  levelIds: readonly string[];
}

/** Where the model's origin lies on earth. */
export interface Place {
  easting: number;
  northing: number;
  latitude: number;
  longitude: number;
}

export interface ModelDescription {
  id: string;
  name: string;
  place: Place;
  levels: readonly Level[];
  classes: readonly ElementClass[];
  elements: readonly ModelElement[];
  /** The first is the one that opens when none is named. */
  views: readonly [SavedView, ...SavedView[]];
  groups: readonly AttributeGroup[];
  presets: readonly FilterPreset[];
  /** What somebody looked for here before. */
  recentSearches: readonly string[];
  /** What it is about, when the ground goes on around that. */
  extent?: { min: Point; max: Point };
  /** The way of whoever carries the device: where the made-up position walks up and down. */
  route: readonly Point[];
}
