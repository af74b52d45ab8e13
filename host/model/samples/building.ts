/** What the sample models are made with. */
import type {
  Box,
  Color,
  ElementClass,
  Fact,
  ModelElement,
  Pipe,
  PlanPoint,
  Point,
  Property,
  Shape,
} from "../description.ts";

/** Collects elements and numbers them. */
export function collectElements(firstId: number) {
  const elements: ModelElement[] = [];
  return {
    elements,
    add(
      levelId: string,
      classId: string,
      name: string,
      shapes: readonly Shape[],
      facts: Record<string, Fact> = {},
    ): void {
      elements.push({ id: firstId + elements.length, levelId, classId, name, shapes, facts });
    },
  };
}

/** Ground, walls and the like: nothing to pick, and nothing to know about. */
export const scenery = (id: string, name: string, color: Color): ElementClass => ({
  id,
  name,
  icon: "polygon",
  color,
  properties: [],
  isScenery: true,
});

/** Makes the properties of one category. */
export const category =
  (category: string) =>
  (name: string, label: string): Property => ({ name, label, category });

export const box = (at: Point, size: Point, color?: Color, turn?: number): Box => ({
  kind: "box",
  at,
  size,
  color,
  turn,
});

/** Straight and round. */
export const rod = (from: Point, to: Point, radius: number, color?: Color): Pipe => ({
  kind: "pipe",
  points: [from, to],
  radius,
  color,
});

export const at = (points: readonly PlanPoint[], z: number): Point[] => points.map(([x, y]) => [x, y, z]);

export const rectangle = (left: number, bottom: number, right: number, top: number): PlanPoint[] => [
  [left, bottom],
  [right, bottom],
  [right, top],
  [left, top],
];

/** A rectangle about its middle, turned to the left by degrees. */
export function turnedRectangle([x, y]: PlanPoint, width: number, depth: number, turn: number): PlanPoint[] {
  const angle = (turn * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return rectangle(-width / 2, -depth / 2, width / 2, depth / 2).map(([dx, dy]) => [
    x + dx * cos - dy * sin,
    y + dx * sin + dy * cos,
  ]);
}

/** A flat round thing that lies on the height `z`. */
export const disc = ([x, y]: PlanPoint, z: number, radius: number, color?: Color): Shape => ({
  kind: "pipe",
  points: [
    [x, y, z],
    [x, y, z + 0.02],
  ],
  radius,
  color,
});

/** The same way with round corners, as pipes have them. */
export function withBends(points: readonly Point[], radius: number): Point[] {
  const steps = 4;
  const bent: Point[] = [points[0]];
  for (let i = 1; i < points.length - 1; i++) {
    const corner = points[i];
    const start = towards(corner, points[i - 1], radius);
    const end = towards(corner, points[i + 1], radius);
    for (let step = 0; step <= steps; step++) {
      const share = step / steps;
      bent.push(between(between(start, corner, share), between(corner, end, share), share));
    }
  }
  return [...bent, points[points.length - 1]];
}

const between = (a: Point, b: Point, share: number): Point => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

/** So far from `a`, yet never beyond the middle between the two. */
const towards = (a: Point, b: Point, distance: number): Point =>
  between(a, b, Math.min(0.5, distance / Math.hypot(b[0] - a[0], b[1] - a[1], b[2] - a[2])));

/** Two decimals are enough for a fact. */
export const rounded = (value: number): number => Math.round(value * 100) / 100;

/** Varies things without chance: always the same number from 0 to 1 for the same seed. */
export function vary(seed: number): number {
  const value = Math.sin(seed * 127.1 + 311.7) * 43758.5453;
  return value - Math.floor(value);
}

export const choose = <T>(choices: readonly T[], seed: number): T =>
  choices[Math.floor(vary(seed) * choices.length)];
