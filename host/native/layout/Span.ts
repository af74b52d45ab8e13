/** One axis of a box: its rules, and how they make a position and a size out of what they name. */
import type { Box } from "./Box.ts";
import { EdgeRule } from "./EdgeRule.ts";
import { Part } from "./Part.ts";
import type { Solver } from "./Solver.ts";

export type Axis = "x" | "y";

export class Span {
  readonly start = new Part(this, "start", 0);
  readonly length = new Part(this, "length", -1);

  readonly near = new EdgeRule(this);
  readonly far = new EdgeRule(this);
  offset = 0;
  offsetPercent = false;
  fixedSize: number | null = null;
  /** From the parent's near edge, in place of every other rule for the position. */
  fixedPosition: number | null = null;
  measured = false;

  parent: Span | null = null;
  readonly followers: EdgeRule[] = [];
  /** A rule has changed since the last solving. */
  changed = false;

  readonly box: Box;
  readonly axis: Axis;

  constructor(box: Box, axis: Axis) {
    this.box = box;
    this.axis = axis;
  }

  /** The last solved one, in the window's common origin. */
  get position(): number {
    return this.start.value;
  }
  /** The last solved one, -1 before. */
  get size(): number {
    return this.length.value;
  }

  // What these two read depends on the rules alone, never on a value: the solver calls them again until all is there.

  computeLength(solver: Solver): number {
    if (this.fixedSize !== null) return Math.max(this.fixedSize, 0);
    if (this.measured) return this.#naturalSize(solver);
    const near = this.fixedPosition === null ? this.#place(this.near, solver) : this.#fixedPlace(solver);
    const size = Math.max(this.#place(this.far, solver) - near, 0);
    return this.#isCentred ? 2 * size : size;
  }

  /**
   * A view without a size that is centred spans from the middle to the far edge, and as much before the middle: in its parent
   * it fills that.
   */
  get #isCentred(): boolean {
    return this.offsetPercent && this.offset === -50 && this.fixedPosition === null;
  }

  computeStart(solver: Solver): number {
    if (this.fixedPosition !== null) return this.#fixedPlace(solver);
    const edge = this.#hangsOnFarEdge
      ? this.#place(this.far, solver) - solver.read(this.length)
      : this.#place(this.near, solver);
    return edge + (this.offsetPercent ? (solver.read(this.length) * this.offset) / 100 : this.offset);
  }

  /** A size beats the opposite edge. A dependency weighs more than an inset alone. */
  get #hangsOnFarEdge(): boolean {
    const { near, far } = this;
    if ((this.fixedSize === null && !this.measured) || near.dependency) return false;
    return far.dependency !== null || (far.insetGiven && !near.insetGiven);
  }

  #fixedPlace(solver: Solver): number {
    return (this.parent ? solver.read(this.parent.start) : 0) + (this.fixedPosition ?? 0);
  }

  #place(rule: EdgeRule, solver: Solver): number {
    const followed = rule.dependency ?? this.parent;
    const inwards = rule === this.near ? rule.inset : -rule.inset;
    if (!followed) return rule.percent ? 0 : inwards;
    const position = solver.read(followed.start);
    const atFarEdge = rule.dependency ? rule.edge === "far" : rule === this.far;
    if (!atFarEdge && !rule.percent) return position + inwards;
    const size = solver.read(followed.length);
    return position + (atFarEdge ? size : 0) + (rule.percent ? (size * inwards) / 100 : inwards);
  }

  /** Along x content may make do with the parent's width; along y it is as high as its own width makes it. */
  #naturalSize(solver: Solver): number {
    const { axis, box, parent } = this;
    const room = axis === "y" ? box.x : box.parent?.scrolls === axis ? null : parent;
    const width = room ? solver.read(room.length) : Number.POSITIVE_INFINITY;
    return solver.waiting ? 0 : solver.measure(box, axis, width);
  }
}
