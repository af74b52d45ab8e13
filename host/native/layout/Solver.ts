/**
 * Places boxes by their rules. Rules may name boxes anywhere on the screen. After the first time, only what a change
 * reaches is computed again.
 */
import { Box } from "./Box.ts";
import type { Axis, Span } from "./Span.ts";

/** Views may follow each other's opposite edges, which takes a few passes. Real circles end here. */
const maximumPasses = 100;

type Measure = (box: Box, axis: Axis, available: number) => number;

export class Solver {
  /** The natural size of a box's content along the axis; along "y", in the given width. */
  readonly measure: Measure;
  /** The window. */
  readonly root: Box;
  readonly #onDirty: () => void;

  #line: Span[] = [];
  #round = 0;
  #reportedCircle = false;

  constructor(measure: Measure, onDirty: () => void) {
    this.measure = measure;
    this.#onDirty = onDirty;
    this.root = new Box(this);
  }

  setRootSize(width: number, height: number): void {
    this.root.setFixedSize("x", width);
    this.root.setFixedSize("y", height);
  }

  /** Whether a rule has changed since the last solving. */
  get dirty(): boolean {
    return this.#line.length > 0;
  }

  ruleChanged(span: Span): void {
    span.box.changedIn = this.#round;
    this.#enqueue(span);
    // The height of a text depends on its width.
    if (span.axis === "x" && span.box.y.measured) this.#enqueue(span.box.y);
  }
  #enqueue(span: Span): void {
    if (span.dirty) return;
    span.dirty = true;
    this.#line.push(span);
    if (this.#line.length === 1) this.#onDirty();
  }
  forget(span: Span): void {
    span.dirty = false;
  }

  /** The boxes whose natural size the next solving will ask for, to measure them all in one go. */
  toMeasure(): Box[] {
    const boxes = new Set<Box>();
    for (const { dirty, measured, fixedSize, box } of this.#line) {
      if (dirty && measured && fixedSize === null) boxes.add(box);
    }
    return [...boxes];
  }

  /** Solves what changed. Gives the boxes whose frame is another one now. */
  solve(): Box[] {
    const changed = new Set<Box>();
    const line = this.#line;
    // The line grows while it is worked off: what follows a changed span waits at its end.
    for (let i = 0; i < line.length; i++) if (line[i].dirty) this.#settle(line[i], changed);
    this.#line = [];
    this.#round += 1;
    return [...changed];
  }

  /** Computes a span after all that it needs. With a stack of its own: rows may follow each other by the thousand. */
  #settle(first: Span, changed: Set<Box>): void {
    const stack = [first];
    for (let span = stack.at(-1); span; span = stack.at(-1)) {
      if (!span.dirty) {
        stack.pop();
        continue;
      }
      if (!span.visiting) {
        span.visiting = true;
        const depth = stack.length;
        for (const input of span.inputs()) {
          if (input.dirty && !input.visiting) stack.push(input);
        }
        if (stack.length > depth) continue;
      }
      stack.pop();
      span.visiting = false;
      span.dirty = false;
      if (!span.compute(this)) continue;
      changed.add(span.box);
      if (span.round !== this.#round) span.passes = 0;
      span.round = this.#round;
      span.passes += 1;
      if (span.passes <= maximumPasses) this.#spread(span);
      else this.#reportCircle();
    }
  }

  #spread(span: Span): void {
    const { box, axis } = span;
    if (axis === "x" && box.y.measured) this.#enqueue(box.y);
    for (const child of box.children) this.#enqueue(child[axis]);
    if (span.dependents) for (const dependent of span.dependents) this.#enqueue(dependent);
  }

  #reportCircle(): void {
    if (!this.#reportedCircle) console.warn("Views are aligned in a circle");
    this.#reportedCircle = true;
  }

  /** Whether the box lies in one whose rules had changed before the last solving, or is such a one. */
  touched(box: Box): boolean {
    for (let outer: Box | null = box; outer; outer = outer.parent) {
      if (outer.changedIn === this.#round - 1) return true;
    }
    return false;
  }
}
