/**
 * One axis of a box: the rules for its two edges and its size, and where they put it. Both axes work alike, so everything
 * here speaks of a near edge (left or top) and a far one (right or bottom).
 */
import type { Box } from "./Box.ts";
import type { Solver } from "./Solver.ts";

export type Axis = "x" | "y";
export type Edge = "near" | "far";

/** What one edge follows, and how far away it stays. Without a dependency it follows the parent's like edge. */
export interface EdgeRule {
  dependency: Span | null;
  edge: Edge;
  inset: number;
  percent: boolean;
  insetGiven: boolean;
}

const freeEdge = (edge: Edge): EdgeRule => ({
  dependency: null,
  edge,
  inset: 0,
  percent: false,
  insetGiven: false,
});

export class Span {
  /** In the window's common origin. */
  position = 0;
  /** -1 until it is first solved. */
  size = -1;

  readonly near = freeEdge("near");
  readonly far = freeEdge("far");
  offset = 0;
  offsetPercent = false;
  fixedSize: number | null = null;
  /** From the parent's near edge, in place of every other rule for the position. */
  fixedPosition: number | null = null;
  measured = false;

  /** Waits in the solver's line to be computed. */
  dirty = false;
  /** Stands on the solver's stack: it waits for what it needs. */
  visiting = false;
  /** How often it was computed in which round, to end circles by. */
  round = -1;
  passes = 0;
  /** Spans with an edge that follows this one. */
  dependents: Set<Span> | null = null;

  readonly box: Box;
  readonly axis: Axis;

  constructor(box: Box, axis: Axis) {
    this.box = box;
    this.axis = axis;
  }

  follow(rule: EdgeRule, dependency: Span, edge: Edge): boolean {
    if (rule.dependency === dependency && rule.edge === edge) return false;
    this.release(rule);
    rule.dependency = dependency;
    rule.edge = edge;
    dependency.dependents ??= new Set();
    dependency.dependents.add(this);
    return true;
  }

  release(rule: EdgeRule): boolean {
    const { dependency } = rule;
    if (!dependency) return false;
    rule.dependency = null;
    if (this.near.dependency !== dependency && this.far.dependency !== dependency) {
      dependency.dependents?.delete(this);
    }
    return true;
  }

  /** The other spans that must be known first. */
  *inputs(): Generator<Span> {
    if (this.near.dependency) yield this.near.dependency;
    if (this.far.dependency) yield this.far.dependency;
    const parent = this.box.parent?.[this.axis];
    if (parent) yield parent;
    // Text needs its width to know its height.
    if (this.measured && this.axis === "y") yield this.box.x;
  }

  /** Applies the rules to inputs that are known. Tells whether the span has changed. */
  compute(solver: Solver): boolean {
    const parent = this.box.parent?.[this.axis];
    const start = parent?.position ?? 0;
    const extent = Math.max(parent?.size ?? 0, 0);
    const { near, far } = this;
    const nearEdge = placeEdge(near, "near", start, extent);
    const farEdge = placeEdge(far, "far", start, extent);

    let size = this.fixedSize;
    if (size === null && this.measured) {
      const natural = solver.measure(this.box, this.axis, this.axis === "y" ? this.box.x.size : extent);
      const endless = !parent || this.box.parent?.scrolls === this.axis;
      size = endless ? natural : Math.min(natural, extent);
    }

    let position: number;
    if (this.fixedPosition !== null) {
      position = start + this.fixedPosition;
      size ??= Math.max(farEdge - position, 0);
    } else if (size === null) {
      position = nearEdge;
      size = Math.max(farEdge - nearEdge, 0);
    } else {
      // A size beats the opposite edge. A dependency weighs more than an inset alone.
      const anchoredFar = !near.dependency && (far.dependency || (!near.insetGiven && far.insetGiven));
      position = anchoredFar ? farEdge - size : nearEdge;
    }
    if (this.fixedPosition === null)
      position += this.offsetPercent ? (size * this.offset) / 100 : this.offset;

    if (position === this.position && size === this.size) return false;
    this.position = position;
    this.size = size;
    return true;
  }
}

function placeEdge(rule: EdgeRule, own: Edge, parentStart: number, parentExtent: number): number {
  const { dependency } = rule;
  const start = dependency ? dependency.position : parentStart;
  const extent = dependency ? Math.max(dependency.size, 0) : parentExtent;
  const edge = rule.edge === "near" ? start : start + extent;
  const inset = rule.percent ? (extent * rule.inset) / 100 : rule.inset;
  return own === "near" ? edge + inset : edge - inset;
}
