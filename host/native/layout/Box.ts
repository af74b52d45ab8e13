/**
 * One rectangle that the solver places by its rules. The setters only note what changed: an equal value changes nothing.
 * Reads answer at once and solve nothing.
 */
import type { Solver } from "./Solver.ts";
import { type Axis, type Edge, type EdgeRule, Span } from "./Span.ts";

export type { Axis } from "./Span.ts";
export type Side = "left" | "right" | "top" | "bottom";

const axisOf = { left: "x", right: "x", top: "y", bottom: "y" } as const;
const edgeOf = { left: "near", right: "far", top: "near", bottom: "far" } as const satisfies Record<
  Side,
  Edge
>;

export class Box {
  readonly x = new Span(this, "x");
  readonly y = new Span(this, "y");
  /** The axis along which the content may be longer than the box. */
  scrolls: Axis | null = null;
  /** The solver's round in which a rule of the box last changed. */
  changedIn = -1;
  readonly children = new Set<Box>();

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
    this.#parent?.children.delete(this);
    this.#parent = parent;
    parent?.children.add(this);
    this.#changed(this.x);
    this.#changed(this.y);
  }

  align(side: Side, dependency: Box, edge: Side): void {
    const span = this[axisOf[side]];
    if (span.follow(span[edgeOf[side]], dependency[axisOf[side]], edgeOf[edge])) this.#changed(span);
  }
  unalign(side: Side): void {
    const span = this[axisOf[side]];
    const rule = span[edgeOf[side]];
    if (!span.release(rule)) return;
    rule.edge = edgeOf[side];
    this.#changed(span);
  }
  /** Positive ones lead inwards, or away from the neighbour. A percentage is one of what the side follows. */
  setInset(side: Side, value: number, percent: boolean): void {
    this.#inset(side, value, percent, true);
  }
  unsetInset(side: Side): void {
    this.#inset(side, 0, false, false);
  }
  #inset(side: Side, value: number, percent: boolean, given: boolean): void {
    const span = this[axisOf[side]];
    const rule = span[edgeOf[side]];
    if (rule.inset === value && rule.percent === percent && rule.insetGiven === given) return;
    rule.inset = value;
    rule.percent = percent;
    rule.insetGiven = given;
    this.#changed(span);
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
    for (const span of [this.x, this.y]) if (span.measured) this.#changed(span);
  }

  /** Exchanges the dependencies, with their insets, between two boxes that change places. */
  swapDependencies(other: Box): void {
    for (const side of ["left", "right", "top", "bottom"] as const) {
      const [own, theirs] = [this.#ruleOf(side), other.#ruleOf(side)];
      this.#take(side, theirs);
      other.#take(side, own);
    }
  }
  #ruleOf(side: Side): EdgeRule {
    return { ...this[axisOf[side]][edgeOf[side]] };
  }
  #take(side: Side, { dependency, edge, inset, percent, insetGiven }: EdgeRule): void {
    const span = this[axisOf[side]];
    if (dependency && dependency !== span) span.follow(span[edgeOf[side]], dependency, edge);
    else span.release(span[edgeOf[side]]);
    this.#inset(side, inset, percent, insetGiven);
    this.#changed(span);
  }

  /** What follows the box keeps to its last frame. */
  destroy(): void {
    this.#parent?.children.delete(this);
    this.#parent = null;
    for (const span of [this.x, this.y]) {
      span.release(span.near);
      span.release(span.far);
      this.#solver.forget(span);
    }
  }

  /** What holds now, also right after a setter: the fixed size, the content's, the last solved one, else -1. */
  currentSize(axis: Axis): number {
    const span = this[axis];
    if (span.fixedSize !== null) return span.fixedSize;
    if (!span.measured) return span.size;
    return this.#solver.measure(this, axis, axis === "y" ? this.currentSize("x") : -1);
  }
  currentPosition(axis: Axis): number {
    const { fixedPosition, position } = this[axis];
    if (fixedPosition === null) return position;
    return (this.#parent?.currentPosition(axis) ?? 0) + fixedPosition;
  }

  #changed(span: Span): void {
    this.#solver.ruleChanged(span);
  }
}
