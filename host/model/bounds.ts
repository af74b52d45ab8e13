/** The room that shapes take, along the model's axes. */
import type { Point, Shape } from "./description.ts";

/**
 * Changed in place by addBounds and addShape, so whoever passes one on shares it.
 */
export interface Bounds {
  min: [number, number, number];
  max: [number, number, number];
}

/**
 * Starts inside out, so that the first point replaces both ends. Each call makes new arrays,
 * because they are written to.
 */
export const noBounds = (): Bounds => ({
  min: [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY],
  max: [Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY, Number.NEGATIVE_INFINITY],
});

/**
 * One axis is enough, since add widens all three together. A single point has min equal to max and
 * isn't empty.
 */
export const isEmpty = ({ min, max }: Bounds): boolean => min[0] > max[0];

/**
 * Not a number for empty bounds, where opposite infinities are added.
 */
export const middleOf = ({ min, max }: Bounds): Point => [
  (min[0] + max[0]) / 2,
  (min[1] + max[1]) / 2,
  (min[2] + max[2]) / 2,
];

export function addBounds(bounds: Bounds, { min, max }: Bounds): void {
  for (let i = 0; i < 3; i++) {
    bounds.min[i] = Math.min(bounds.min[i], min[i]);
    bounds.max[i] = Math.max(bounds.max[i], max[i]);
  }
}

/** The point with so much room around it along each axis. */
function add({ min, max }: Bounds, x: number, y: number, z: number, dx = 0, dy = dx, dz = 0): void {
  min[0] = Math.min(min[0], x - dx);
  max[0] = Math.max(max[0], x + dx);
  min[1] = Math.min(min[1], y - dy);
  max[1] = Math.max(max[1], y + dy);
  min[2] = Math.min(min[2], z - dz);
  max[2] = Math.max(max[2], z + dz);
}

/** Half the extents of a rectangle that is turned by degrees. */
function turned(width: number, depth: number, turn = 0): [number, number] {
  // A rectangle of 4 by 2 turned by 90 degrees gives the halves 1 and 2.
  const angle = (turn * Math.PI) / 180;
  const cos = Math.abs(Math.cos(angle));
  const sin = Math.abs(Math.sin(angle));
  return [(width * cos + depth * sin) / 2, (width * sin + depth * cos) / 2];
}

export function addShape(bounds: Bounds, shape: Shape): void {
  switch (shape.kind) {
    case "box": {
      const [x, y, z] = shape.at;
      const [width, depth, height] = shape.size;
      // `at` is the foot, so the middle lies half the height above it: from z = 0 with height 3,
      // 1.5 ± 1.5 reaches from 0 to 3.
      add(bounds, x, y, z + height / 2, ...turned(width, depth, shape.turn), height / 2);
      break;
    }
    case "pipe": {
      const { points, radius } = shape;
      // The first point is cut off, so `i` counts the start of each stretch and `to` is its end.
      for (const [i, to] of points.slice(1).entries()) {
        const from = points[i];
        const along = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
        const length = Math.hypot(...along) || 1;
        // A round end reaches out only across its direction. Along (3, 4, 0) with radius 1 that is
        // 0.8, 0.6 and 1. The maximum keeps a rounding error from giving the root of a negative
        // number.
        const [dx, dy, dz] = along.map((part) => radius * Math.sqrt(Math.max(0, 1 - (part / length) ** 2)));
        for (const [x, y, z] of [from, to]) add(bounds, x, y, z, dx, dy, dz);
      }
      break;
    }
    case "area":
      for (const [x, y] of shape.outline) {
        add(bounds, x, y, shape.z);
        add(bounds, x, y, shape.z + (shape.height ?? 0));
      }
      break;
    // Half the width is added along x and y whatever the line's direction, and nothing in height.
    case "line":
      for (const [x, y, z] of shape.points) add(bounds, x, y, z, shape.width / 2);
      break;
    case "text": {
      // Letters are a little narrower than high.
      const width = shape.text.length * shape.height * 0.6;
      add(bounds, ...shape.at, ...turned(width, shape.height, shape.turn));
    }
  }
}
