/** Where points lie on an element's plane, and back in the model. */
import type { Point } from "../model/description.ts";
import type { FlatPoint, MarkupElement, Plane } from "./description.ts";

const dot = (a: Point, b: Point): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
const minus = (a: Point, b: Point): Point => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];

export function inModel({ origin, right, up }: Plane, [x, y]: FlatPoint): Point {
  return [
    origin[0] + right[0] * x + up[0] * y,
    origin[1] + right[1] * x + up[1] * y,
    origin[2] + right[2] * x + up[2] * y,
  ];
}

/** Where a line of sight meets the plane. Null when it runs along it, or meets it behind the viewer. */
export function onPlane(
  { origin, right, up }: Plane,
  ray: { origin: Point; direction: Point },
): FlatPoint | null {
  const across: Point = [
    right[1] * up[2] - right[2] * up[1],
    right[2] * up[0] - right[0] * up[2],
    right[0] * up[1] - right[1] * up[0],
  ];
  const slope = dot(ray.direction, across);
  const distance = dot(minus(origin, ray.origin), across) / slope;
  if (Math.abs(slope) < 1e-4 || distance < 0) return null;
  const { direction } = ray;
  const away = minus(ray.origin, origin);
  const hit: Point = [
    away[0] + direction[0] * distance,
    away[1] + direction[1] * distance,
    away[2] + direction[2] * distance,
  ];
  return [dot(hit, right), dot(hit, up)];
}

export const distanceBetween = (a: Point, b: Point): number => Math.hypot(...minus(a, b));

/** How long a dimension says that it is. In a plan heights don't count: nobody sees them there. */
export function lengthOf({ hits, points, isFlat }: MarkupElement): number {
  if (hits && !isFlat) return distanceBetween(...hits);
  const [[x, y], [toX, toY] = [x, y]] = hits ?? points;
  return Math.hypot(toX - x, toY - y);
}
