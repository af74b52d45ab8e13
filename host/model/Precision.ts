/**
 * Holds a point to typed values. A compass lies in the model with two axes of its plane and one across it; a point is told by
 * its distances along them, or by distance and angle in the plane. What is locked stays while the point moves.
 */
import type { Point } from "./description.ts";

/** As the layer numbers them. */
export const fields = { distance: 0, angle: 1, x: 2, y: 3, z: 4 } as const;
export type Field = (typeof fields)[keyof typeof fields];
export const modes = { polar: 0, rectangular: 1 } as const;
export type Mode = (typeof modes)[keyof typeof modes];
export const rotations = { top: 1, front: 2, side: 3, view: 4, acs: 5 } as const;

/** Right, up in the plane, and across it. Each has the length 1. */
export type Axes = readonly [Point, Point, Point];

export const standardAxes: Record<number, Axes> = {
  [rotations.top]: [
    [1, 0, 0],
    [0, 1, 0],
    [0, 0, 1],
  ],
  [rotations.front]: [
    [1, 0, 0],
    [0, 0, 1],
    [0, -1, 0],
  ],
  [rotations.side]: [
    [0, 1, 0],
    [0, 0, 1],
    [1, 0, 0],
  ],
};

const toDegrees = 180 / Math.PI;
const dot = (a: Point, b: Point): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];

export class Precision {
  origin: Point = [0, 0, 0];
  axes: Axes = standardAxes[rotations.top];
  mode: Mode = modes.rectangular;
  readonly locks = new Map<Field, number>();

  /** The point's distances from the compass along the axes. */
  #parts(point: Point): [number, number, number] {
    const away: Point = [point[0] - this.origin[0], point[1] - this.origin[1], point[2] - this.origin[2]];
    return [dot(away, this.axes[0]), dot(away, this.axes[1]), dot(away, this.axes[2])];
  }

  #at([x, y, z]: readonly [number, number, number]): Point {
    const along = (i: 0 | 1 | 2) =>
      this.origin[i] + x * this.axes[0][i] + y * this.axes[1][i] + z * this.axes[2][i];
    return [along(0), along(1), along(2)];
  }

  valueOf(field: Field, point: Point): number {
    const [x, y, z] = this.#parts(point);
    switch (field) {
      case fields.distance:
        return Math.hypot(x, y);
      case fields.angle:
        return Math.atan2(y, x) * toDegrees;
      default:
        return [x, y, z][field - fields.x];
    }
  }

  /** The nearest point that has all locked values. A locked angle's line goes on behind the compass, where the angle is the opposite. */
  hold(point: Point): Point {
    let [x, y, z] = this.#parts(point);
    const { locks } = this;
    if (this.mode === modes.rectangular) {
      x = locks.get(fields.x) ?? x;
      y = locks.get(fields.y) ?? y;
    } else {
      const locked = locks.get(fields.angle);
      const angle = (locked ?? Math.atan2(y, x) * toDegrees) / toDegrees;
      let distance = locks.get(fields.distance);
      if (distance === undefined) {
        distance = locked === undefined ? Math.hypot(x, y) : x * Math.cos(angle) + y * Math.sin(angle);
        // A distance that is typed next counts to the side where the point is.
        if (locked !== undefined && distance < 0) locks.set(fields.angle, locked + 180);
      }
      x = distance * Math.cos(angle);
      y = distance * Math.sin(angle);
    }
    z = locks.get(fields.z) ?? z;
    return this.#at([x, y, z]);
  }

  /** Locks a value and gives the point that has it. To an angle the point turns, at its distance from the compass. */
  put(field: Field, value: number, point: Point): Point {
    this.locks.set(field, value);
    if (field !== fields.angle || this.locks.has(fields.distance)) return this.hold(point);
    this.locks.set(fields.distance, this.valueOf(fields.distance, point));
    const turned = this.hold(point);
    this.locks.delete(fields.distance);
    return turned;
  }

  /** Turns the plane's axes so that the first one points to the point. */
  rotateTo(point: Point): void {
    const [x, y] = this.#parts(point);
    const length = Math.hypot(x, y);
    if (length < 1e-9) return;
    const [right, up, across] = this.axes;
    const turned = (a: number, b: number): Point => [
      right[0] * a + up[0] * b,
      right[1] * a + up[1] * b,
      right[2] * a + up[2] * b,
    ];
    this.axes = [turned(x / length, y / length), turned(-y / length, x / length), across];
  }

  /** The axis to which the point is nearer: the field that is 0 there. */
  fieldNextTo(point: Point): Field {
    const [x, y] = this.#parts(point);
    return Math.abs(x) >= Math.abs(y) ? fields.y : fields.x;
  }
}
