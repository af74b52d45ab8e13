/** What becomes of the places that a finger has passed, or has set: fewer points, and right angles. */
import type { FlatPoint } from "./description.ts";

/** Leaves out what nobody sees: no point lies farther from the new line than the tolerance. */
export function simplified(points: readonly FlatPoint[], tolerance: number): FlatPoint[] {
  const kept = new Uint8Array(points.length);
  kept[0] = kept[points.length - 1] = 1;
  const parts: [number, number][] = [[0, points.length - 1]];
  for (let part = parts.pop(); part; part = parts.pop()) {
    const [first, last] = part;
    const [[ax, ay], [bx, by]] = [points[first], points[last]];
    const [dx, dy] = [bx - ax, by - ay];
    const size = dx * dx + dy * dy;
    let farthest = tolerance;
    let corner = 0;
    for (let i = first + 1; i < last; i++) {
      const [x, y] = points[i];
      const share = size ? Math.min(Math.max(((x - ax) * dx + (y - ay) * dy) / size, 0), 1) : 0;
      const away = Math.hypot(ax + dx * share - x, ay + dy * share - y);
      if (away <= farthest) continue;
      farthest = away;
      corner = i;
    }
    if (!corner) continue;
    kept[corner] = 1;
    parts.push([first, corner], [corner, last]);
  }
  return points.filter((_, i) => kept[i]);
}

const precision = 1e4;

/** To a tenth of a millimetre: what is kept and sent is half as long then. */
export const rounded = (points: readonly FlatPoint[]): FlatPoint[] =>
  points.map(([x, y]) => [Math.round(x * precision) / precision, Math.round(y * precision) / precision]);

/** The first side's direction, and the one across it. */
function axesOf([a, b]: readonly FlatPoint[]): { ahead: FlatPoint; across: FlatPoint } {
  const size = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
  const ahead: FlatPoint = [(b[0] - a[0]) / size, (b[1] - a[1]) / size];
  return { ahead, across: [-ahead[1], ahead[0]] };
}

const along = ([x, y]: FlatPoint, axis: FlatPoint): number => x * axis[0] + y * axis[1];
const step = ([x, y]: FlatPoint, axis: FlatPoint, by: number): FlatPoint => [
  x + axis[0] * by,
  y + axis[1] * by,
];

/** The next corner, with a right angle at the last one. The first side may go anywhere. */
export function atRightAngle(corners: readonly FlatPoint[], to: FlatPoint): FlatPoint {
  if (corners.length < 2) return to;
  const { ahead, across } = axesOf(corners);
  const last = corners[corners.length - 1];
  const axis = corners.length % 2 === 0 ? across : ahead;
  return step(last, axis, along([to[0] - last[0], to[1] - last[1]], axis));
}

/** So that also the way back to the first corner has right angles. */
export function closedAtRightAngles(corners: readonly FlatPoint[]): FlatPoint[] {
  const { ahead } = axesOf(corners);
  const last = corners[corners.length - 1];
  const missing = along([corners[0][0] - last[0], corners[0][1] - last[1]], ahead);
  const corner = step(last, ahead, missing);
  // The last side went across the first: one more corner leads back. Else the last one moves on its own side.
  return corners.length % 2 === 1 ? [...corners, corner] : [...corners.slice(0, -1), corner];
}
