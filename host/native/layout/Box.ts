/**
 * One rectangle that the solver places by its rules. The setters only note what changed: an equal value changes nothing.
 * Reads answer at once and solve nothing.
 */
import type { Edge, EdgeRule } from "./EdgeRule.ts";
import { join, leave, type Member } from "./members.ts";
import type { Solver } from "./Solver.ts";
import { type Axis, Span } from "./Span.ts";

export type { Axis } from "./Span.ts";
export type Side = "left" | "right" | "top" | "bottom";

const axisOf = { left: "x", right: "x", top: "y", bottom: "y" } as const;
const edgeOf = { left: "near", right: "far", top: "near", bottom: "far" } as const satisfies Record<
  Side,
  Edge
>;

export class Box implements Member {
  readonly x = new Span(this, "x");
  readonly y = new Span(this, "y");
  /** The axis along which the content may be longer than the box. */
  scrolls: Axis | null = null;
  /** In no particular order. */
  readonly children: Box[] = [];
  /** The place among the parent's children. */
  index = 0;
  destroyed = false;

  /** The solver's rounds in which a rule of the box last changed, and its frame. */
  changedIn = -1;
  movedIn = -1;

  readonly #solver: Solver;
  /** Whatever the caller wants to find again. */
  readonly owner: unknown;
  #parent: Box | null = null;

  constructor(solver: Solver, owner?: unknown) {
    this.#solver = solver;
    this.owner = owner;
  }

  // The last solved frame, in the window's common origin. Sizes are -1 before.
  get left(): number {
    return this.x.position;
  }
  get top(): number {
    return this.y.position;
  }
  get width(): number {
    return this.x.size;
  }
  get height(): number {
    return this.y.size;
  }

  /** The frame for sides that follow nothing else. */
  get parent(): Box | null {
    return this.#parent;
  }
  set parent(parent: Box | null) {
    if (parent === this.#parent) return;
    if (this.#parent) leave(this.#parent.children, this);
    this.#parent = parent;
    if (parent) join(parent.children, this);
    for (const span of [this.x, this.y]) {
      span.parent = parent?.[span.axis] ?? null;
      this.#changed(span);
    }
  }

  align(side: Side, dependency: Box, edge: Side): void {
    this.#follow(side, dependency[axisOf[side]], edgeOf[edge]);
  }
  unalign(side: Side): void {
    this.#follow(side, null, edgeOf[side]);
  }
  #follow(side: Side, dependency: Span | null, edge: Edge): void {
    const rule = this.#rule(side);
    if (rule.dependency === dependency && (!dependency || rule.edge === edge)) return;
    rule.follow(dependency, edge);
    this.#changed(rule.span);
  }

  /** Positive ones lead inwards, or away from the neighbour. A percentage is one of what the side follows. */
  setInset(side: Side, value: number, percent: boolean): void {
    this.#inset(side, value, percent, true);
  }
  unsetInset(side: Side): void {
    this.#inset(side, 0, false, false);
  }
  #inset(side: Side, value: number, percent: boolean, given: boolean): void {
    const rule = this.#rule(side);
    if (rule.inset === value && rule.percent === percent && rule.insetGiven === given) return;
    rule.inset = value;
    rule.percent = percent;
    rule.insetGiven = given;
    this.#changed(rule.span);
  }

  /** Added last. A percentage is one of the box's own size. */
  setOffset(axis: Axis, value: number, percent: boolean): void {
    const span = this[axis];
    if (span.offset === value && span.offsetPercent === percent) return;
    span.offset = value;
    span.offsetPercent = percent;
    this.#changed(span);
  }
  unsetOffset(axis: Axis): void {
    this.setOffset(axis, 0, false);
  }
  setFixedSize(axis: Axis, value: number | null): void {
    if (this[axis].fixedSize === value) return;
    this[axis].fixedSize = value;
    this.#changed(this[axis]);
  }
  /** From the parent's corner. */
  setFixedPosition(axis: Axis, value: number | null): void {
    if (this[axis].fixedPosition === value) return;
    this[axis].fixedPosition = value;
    this.#changed(this[axis]);
  }
  /** The size follows the content. */
  setMeasured(axis: Axis, on: boolean): void {
    if (this[axis].measured === on) return;
    this[axis].measured = on;
    this.#changed(this[axis]);
  }
  /** The content's natural size must be asked for again. */
  contentChanged(): void {
    if (this.x.measured) this.#changed(this.x);
    if (this.y.measured) this.#changed(this.y);
  }

  /** For boxes that change places: each takes the other's dependencies, with their insets. */
  swapDependencies(other: Box): void {
    for (const side of ["left", "right", "top", "bottom"] as const) {
      const [own, theirs] = [this.#rule(side), other.#rule(side)];
      if (!own.dependency && !theirs.dependency) continue;
      const before = { ...own };
      own.takeOver(theirs, theirs.span);
      theirs.takeOver(before, own.span);
      this.#changed(own.span);
      other.#changed(theirs.span);
    }
  }

  /** What follows the box keeps to its last frame. */
  destroy(): void {
    this.destroyed = true;
    this.parent = null;
    const { x, y } = this;
    x.near.follow(null, "near");
    x.far.follow(null, "far");
    y.near.follow(null, "near");
    y.far.follow(null, "far");
  }

  /**
   * What holds now, also right after a setter: the fixed size, the content's, the last solved one, else -1. Content that has
   * been given its room since it changed has the size that it got there.
   */
  currentSize(axis: Axis): number {
    const { fixedSize, measured, size } = this[axis];
    if (fixedSize !== null) return fixedSize;
    const isSettled = size > 0 && !this.x.changed && !this.y.changed;
    if (!measured || isSettled) return size;
    return this.#solver.measure(this, axis, axis === "y" ? this.currentSize("x") : Number.POSITIVE_INFINITY);
  }
  currentPosition(axis: Axis): number {
    const { fixedPosition, position } = this[axis];
    if (fixedPosition === null) return position;
    return (this.#parent?.currentPosition(axis) ?? 0) + fixedPosition;
  }

  #rule(side: Side): EdgeRule {
    return this[axisOf[side]][edgeOf[side]];
  }
  #changed(span: Span): void {
    this.#solver.ruleChanged(span);
  }
}
