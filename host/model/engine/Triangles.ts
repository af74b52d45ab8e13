/**
 * Shapes as triangles, in typed arrays that go to the graphics card as they are. Each triangle also says which of its sides
 * are edges of the shape: they are drawn as fine lines, and points snap to them.
 */
import { ShapeUtils, Vector2 } from "three";
import type { Area, Box, Color, Line, Pipe, PlanPoint, Point, Shape } from "../description.ts";

/** The side opposite to the first, second and third corner. */
const sides = { first: 1, second: 2, third: 4, all: 7 };

/** Half widths of lines are told in a byte, up to so many metres. */
const widestHalf = 2;

export class Triangles {
  /** Of corners; three make a triangle. */
  count = 0;
  positions = new Float32Array(3 * 1024);
  /**
   * Three parts and a fourth, which is 0. For lines the three point across the line and the fourth is half its width, so
   * that a line far away can be drawn wider than it is.
   */
  normals = new Int8Array(4 * 1024);
  /** Red, green, blue, and the triangle's edges. */
  colors = new Uint8Array(4 * 1024);

  /** How many sides round things have, compared with the finest. */
  readonly #detail: number;
  #red = 0;
  #green = 0;
  #blue = 0;

  constructor(detail = 1) {
    this.#detail = detail;
  }

  /** Writings aren't made of triangles. */
  add(shape: Shape, color: Color): void {
    const own = shape.color ?? color;
    this.#red = own >> 16;
    this.#green = (own >> 8) & 0xff;
    this.#blue = own & 0xff;
    if (shape.kind === "box") this.#addBox(shape);
    else if (shape.kind === "pipe") this.#addPipe(shape);
    else if (shape.kind === "area") this.#addArea(shape);
    else if (shape.kind === "line") this.#addLine(shape);
  }

  /** Cuts off what was only room to grow. */
  finish(): this {
    this.positions = this.positions.slice(0, this.count * 3);
    this.normals = this.normals.slice(0, this.count * 4);
    this.colors = this.colors.slice(0, this.count * 4);
    return this;
  }

  #corner(
    x: number,
    y: number,
    z: number,
    nx: number,
    ny: number,
    nz: number,
    edges: number,
    half = 0,
  ): void {
    if (this.count * 3 === this.positions.length) this.#grow();
    const at = this.count * 3;
    this.positions[at] = x;
    this.positions[at + 1] = y;
    this.positions[at + 2] = z;
    const four = this.count * 4;
    this.normals[four] = nx * 127;
    this.normals[four + 1] = ny * 127;
    this.normals[four + 2] = nz * 127;
    this.normals[four + 3] = half;
    this.colors[four] = this.#red;
    this.colors[four + 1] = this.#green;
    this.colors[four + 2] = this.#blue;
    this.colors[four + 3] = edges;
    this.count += 1;
  }

  #grow(): void {
    const grown = <T extends Float32Array | Int8Array | Uint8Array>(larger: T, old: T): T => {
      larger.set(old);
      return larger;
    };
    this.positions = grown(new Float32Array(this.positions.length * 2), this.positions);
    this.normals = grown(new Int8Array(this.normals.length * 2), this.normals);
    this.colors = grown(new Uint8Array(this.colors.length * 2), this.colors);
  }

  /** Corners in the order in which the outside sees them turn left. */
  #quad(a: Point, b: Point, c: Point, d: Point, nx: number, ny: number, nz: number): void {
    this.#corner(a[0], a[1], a[2], nx, ny, nz, sides.first | sides.third);
    this.#corner(b[0], b[1], b[2], nx, ny, nz, sides.first | sides.third);
    this.#corner(c[0], c[1], c[2], nx, ny, nz, sides.first | sides.third);
    this.#corner(a[0], a[1], a[2], nx, ny, nz, sides.first | sides.second);
    this.#corner(c[0], c[1], c[2], nx, ny, nz, sides.first | sides.second);
    this.#corner(d[0], d[1], d[2], nx, ny, nz, sides.first | sides.second);
  }

  #addBox({ at: [x, y, z], size: [width, depth, height], turn = 0 }: Box): void {
    const angle = (turn * Math.PI) / 180;
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    const corner = (right: number, back: number): PlanPoint => {
      const dx = (right * width) / 2;
      const dy = (back * depth) / 2;
      return [x + dx * cos - dy * sin, y + dx * sin + dy * cos];
    };
    this.#addBody(
      [corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)],
      z,
      height,
      [0, 1, 2, 0, 2, 3],
    );
  }

  #addArea({ outline, z, height = 0 }: Area): void {
    const contour = outline.map(([x, y]) => new Vector2(x, y));
    const leftTurning = ShapeUtils.isClockWise(contour) ? [...outline].reverse() : outline;
    if (leftTurning !== outline) contour.reverse();
    this.#addBody(leftTurning, z, height, ShapeUtils.triangulateShape(contour, []).flat());
  }

  /** Top, sides and bottom over an outline that turns left. A flat one has only its top. */
  #addBody(outline: readonly PlanPoint[], z: number, height: number, triangles: readonly number[]): void {
    this.#addFace(outline, triangles, z + height, 1);
    if (height === 0) return;
    this.#addFace(outline, triangles, z, -1);
    for (let i = 0; i < outline.length; i++) {
      const [ax, ay] = outline[i];
      const [bx, by] = outline[(i + 1) % outline.length];
      const length = Math.hypot(bx - ax, by - ay) || 1;
      this.#quad(
        [ax, ay, z],
        [bx, by, z],
        [bx, by, z + height],
        [ax, ay, z + height],
        (by - ay) / length,
        (ax - bx) / length,
        0,
      );
    }
  }

  #addFace(outline: readonly PlanPoint[], triangles: readonly number[], z: number, up: 1 | -1): void {
    const isEdge = (i: number, k: number) => {
      const apart = Math.abs(i - k);
      return apart === 1 || apart === outline.length - 1;
    };
    for (let t = 0; t < triangles.length; t += 3) {
      const a = triangles[t];
      const b = triangles[up > 0 ? t + 1 : t + 2];
      const c = triangles[up > 0 ? t + 2 : t + 1];
      const edges =
        (isEdge(b, c) ? sides.first : 0) |
        (isEdge(c, a) ? sides.second : 0) |
        (isEdge(a, b) ? sides.third : 0);
      for (const i of [a, b, c]) this.#corner(outline[i][0], outline[i][1], z, 0, 0, up, edges);
    }
  }

  /** Rings of corners slide along each part of the way to the plane in which it meets the next part. */
  #addPipe({ points, radius }: Pipe): void {
    const count = Math.min(Math.max(Math.round((9 + radius * 16) * this.#detail), 5), 28);
    const directions = points.slice(1).map((to, i) => directionOf(points[i], to));
    let ring = ringAround(points[0], directions[0], radius, count);
    this.#addCap(ring, directions[0], -1);
    for (const [i, direction] of directions.entries()) {
      const end = points[i + 1];
      const next = directions[i + 1] ?? direction;
      const plane: Point = [direction[0] + next[0], direction[1] + next[1], direction[2] + next[2]];
      const slope = dot(direction, plane) || 1;
      const slid = ring.map((corner): Point => {
        const way = dot([end[0] - corner[0], end[1] - corner[1], end[2] - corner[2]], plane) / slope;
        return [
          corner[0] + direction[0] * way,
          corner[1] + direction[1] * way,
          corner[2] + direction[2] * way,
        ];
      });
      const edges = (i === 0 ? 1 : 0) | (i === directions.length - 1 ? 2 : 0);
      this.#addMantle(ring, slid, points[i], direction, radius, edges);
      ring = slid;
    }
    this.#addCap(ring, directions[directions.length - 1], 1);
  }

  /** Round to the light. Edges: 1 at the start, 2 at the end. */
  #addMantle(
    from: readonly Point[],
    to: readonly Point[],
    axis: Point,
    direction: Point,
    radius: number,
    edges: number,
  ): void {
    const count = from.length;
    const outward = from.map((corner): Point => {
      const away: Point = [corner[0] - axis[0], corner[1] - axis[1], corner[2] - axis[2]];
      const along = dot(away, direction);
      return [
        (away[0] - along * direction[0]) / radius,
        (away[1] - along * direction[1]) / radius,
        (away[2] - along * direction[2]) / radius,
      ];
    });
    const put = ([x, y, z]: Point, [nx, ny, nz]: Point, flags: number) =>
      this.#corner(x, y, z, nx, ny, nz, flags);
    for (let i = 0; i < count; i++) {
      const k = (i + 1) % count;
      const start = edges & 1 ? sides.third : 0;
      put(from[i], outward[i], start);
      put(from[k], outward[k], start);
      put(to[k], outward[k], start);
      const end = edges & 2 ? sides.first : 0;
      put(from[i], outward[i], end);
      put(to[k], outward[k], end);
      put(to[i], outward[i], end);
    }
  }

  #addCap(ring: readonly Point[], direction: Point, side: 1 | -1): void {
    const count = ring.length;
    const [nx, ny, nz] = direction.map((part) => part * side);
    for (let i = 1; i < count - 1; i++) {
      const [b, c] = side > 0 ? [i, i + 1] : [i + 1, i];
      const isFirst = i === 1;
      const isLast = i === count - 2;
      const ab = side > 0 ? isFirst : isLast;
      const ca = side > 0 ? isLast : isFirst;
      const edges = sides.first | (ca ? sides.second : 0) | (ab ? sides.third : 0);
      for (const corner of [ring[0], ring[b], ring[c]]) {
        this.#corner(corner[0], corner[1], corner[2], nx, ny, nz, edges);
      }
    }
  }

  #addLine({ points, width, dash }: Line): void {
    for (const piece of dash ? dashesOf(points, dash) : [points]) this.#addBand(piece, width / 2);
  }

  /** Where two parts meet, their sides do as well. */
  #addBand(points: readonly Point[], half: number): void {
    const across = points.map((point, i): PlanPoint => {
      const before = points[i - 1] ?? point;
      const after = points[i + 1] ?? point;
      const [ax, ay] = directionOf(before, point);
      const [bx, by] = directionOf(point, after);
      const x = -(ay + by);
      const y = ax + bx;
      const length = Math.hypot(x, y) || 1;
      // At a bend the band is as wide as elsewhere, its cut is longer.
      const cut = i === 0 || i === points.length - 1 ? 1 : Math.min(2 / length, 3);
      return [(x / length) * cut, (y / length) * cut];
    });
    const byte = Math.max(1, Math.min(127, (half / widestHalf) * 127));
    const put = (i: number, side: 1 | -1) => {
      const [x, y, z] = points[i];
      const [dx, dy] = across[i];
      this.#corner(
        x + dx * half * side,
        y + dy * half * side,
        z,
        (dx * side) / 3,
        (dy * side) / 3,
        0,
        0,
        byte,
      );
    };
    for (let i = 0; i < points.length - 1; i++) {
      put(i, 1);
      put(i, -1);
      put(i + 1, -1);
      put(i, 1);
      put(i + 1, -1);
      put(i + 1, 1);
    }
  }
}

const dot = (a: Point, b: Point): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];

function directionOf(from: Point, to: Point): Point {
  const [x, y, z] = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
}

/** Seen against the direction, the corners turn left. */
function ringAround([x, y, z]: Point, direction: Point, radius: number, count: number): Point[] {
  const [dx, dy, dz] = direction;
  // Any two axes across the direction will do.
  const [ux, uy, uz] =
    Math.abs(dz) > 0.9 ? directionOf([0, 0, 0], [dz, 0, -dx]) : directionOf([0, 0, 0], [-dy, dx, 0]);
  const [vx, vy, vz] = [dy * uz - dz * uy, dz * ux - dx * uz, dx * uy - dy * ux];
  return Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI;
    const cos = Math.cos(angle) * radius;
    const sin = Math.sin(angle) * radius;
    return [x + ux * cos + vx * sin, y + uy * cos + vy * sin, z + uz * cos + vz * sin];
  });
}

/** Every other stretch of that length. */
function dashesOf(points: readonly Point[], dash: number): Point[][] {
  const dashes: Point[][] = [[points[0]]];
  let left = dash;
  let isDrawn = true;
  for (let i = 1; i < points.length; i++) {
    const from = points[i - 1];
    const to = points[i];
    const length = Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
    let done = 0;
    while (length - done > left) {
      done += left;
      const share = done / length;
      const cut: Point = [
        from[0] + (to[0] - from[0]) * share,
        from[1] + (to[1] - from[1]) * share,
        from[2] + (to[2] - from[2]) * share,
      ];
      if (isDrawn) dashes[dashes.length - 1].push(cut);
      else dashes.push([cut]);
      isDrawn = !isDrawn;
      left = dash;
    }
    left -= length - done;
    if (isDrawn) dashes[dashes.length - 1].push(to);
  }
  return dashes.filter((piece) => piece.length > 1);
}
