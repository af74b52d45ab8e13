/**
 * Places boxes by their rules, which may name boxes anywhere on the screen. A change opens all that may follow from it; of
 * that, each number is computed once, after those it needs.
 */
import { Box } from "./Box.ts";
import type { Part } from "./Part.ts";
import type { Axis, Span } from "./Span.ts";

type Measure = (box: Box, axis: Axis, width: number) => number;

export class Solver {
  /** The natural size of a box's content: along x where there is that much room, along y in that width. */
  readonly measure: Measure;
  /** The window. */
  readonly root: Box;
  readonly #onDirty: () => void;

  #changed: Span[] = [];
  readonly #open: Span[] = [];
  /** Parts under way, each above the one that waits for it. A stack of our own: rows follow each other by the thousand. */
  readonly #stack: Part[] = [];
  /** Whether something that was read isn't solved yet. What was computed from it doesn't count. */
  waiting = false;
  /** From where circles were met. Solving starts there while they last, or views would jump from one solving to the next. */
  #circles: Span[] = [];
  #metCircle = false;
  #round = 0;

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
    return this.#changed.length > 0;
  }

  ruleChanged(span: Span): void {
    if (span.box.destroyed) return;
    span.box.changedIn = this.#round;
    if (span.changed) return;
    span.changed = true;
    this.#changed.push(span);
    if (this.#changed.length === 1) this.#onDirty();
  }

  /** The boxes whose natural size the next solving will ask for, to measure them all in one go. */
  toMeasure(): Box[] {
    const boxes = new Set<Box>();
    for (const { measured, fixedSize, box } of this.#changed) {
      if (measured && fixedSize === null && !box.destroyed) boxes.add(box);
    }
    return [...boxes];
  }

  /** Solves what changed. Gives the boxes whose frame is another one now. */
  solve(): Box[] {
    this.#round += 1;
    const moved: Box[] = [];
    const circles = this.#circles;
    this.#circles = [];
    for (const span of circles) this.#reopen(span);

    // Both lists grow while they are gone through.
    const changed = this.#changed;
    this.#changed = [];
    for (const span of changed) {
      span.changed = false;
      if (span.size < 0) this.#reopen(span);
      else if (!span.box.destroyed) this.#review(span, changed, moved);
    }
    for (const span of this.#open) eachFollower(span, this.#reopen);

    for (const span of this.#open) {
      this.#metCircle = false;
      this.#settle(span.length, moved);
      this.#settle(span.start, moved);
      if (!this.#metCircle) continue;
      this.#circles.push(span);
      if (!circles.includes(span)) console.warn("Views are aligned in a circle", span.box.owner);
    }
    this.#open.length = 0;
    return moved;
  }

  /** Many changes give the frame that is there already, or just another size: a look at them saves all behind them. */
  #review(span: Span, next: Span[], moved: Box[]): void {
    // A fixed size needs nothing else, so it is known at once.
    const resized = span.fixedSize !== null && this.#store(span.length, span.computeLength(this), moved);
    if (resized) eachFollower(span, (follower) => next.push(follower));

    this.waiting = false;
    const same = span.computeLength(this) === span.size && span.computeStart(this) === span.position;
    this.#stack.length = 0;
    if (!same) this.#reopen(span);
  }

  readonly #reopen = (span: Span): void => {
    if (span.length.state === "open" || span.box.destroyed) return;
    span.length.state = span.start.state = "open";
    this.#open.push(span);
  };

  #settle(first: Part, moved: Box[]): void {
    const stack = this.#stack;
    stack.push(first);
    while (stack.length > 0) {
      const part = stack[stack.length - 1];
      if (part.state !== "solved") {
        part.state = "underWay";
        this.waiting = false;
        const value = part.kind === "length" ? part.span.computeLength(this) : part.span.computeStart(this);
        if (this.waiting) continue;
        part.state = "solved";
        this.#store(part, value, moved);
      }
      stack.pop();
    }
  }

  #store(part: Part, value: number, moved: Box[]): boolean {
    if (value === part.value) return false;
    part.value = value;
    const { box } = part.span;
    if (box.movedIn !== this.#round) moved.push(box);
    box.movedIn = this.#round;
    return true;
  }

  /** For rules: another part's value. One that isn't solved yet comes first, and the reader once more after it. */
  read(part: Part): number {
    if (part.state === "solved") return part.kind === "length" ? Math.max(part.value, 0) : part.value;
    if (part.state === "open") {
      this.waiting = true;
      this.#stack.push(part);
      return 0;
    }
    // It waits for the reader itself: a circle, which ends as if the view filled its parent.
    this.#metCircle = true;
    const { parent } = part.span;
    return parent ? this.read(parent[part.kind]) : 0;
  }

  /** Whether the box lies in one whose rules had changed before the last solving, or is such a one. */
  touched(box: Box): boolean {
    for (let outer: Box | null = box; outer; outer = outer.parent) {
      if (outer.changedIn === this.#round - 1) return true;
    }
    return false;
  }
}

/** All whose rules may read the span. */
function eachFollower({ axis, box, followers }: Span, call: (follower: Span) => void): void {
  for (const rule of followers) call(rule.span);
  for (const child of box.children) call(child[axis]);
  // The height of a text depends on its width.
  if (axis === "x" && box.y.measured) call(box.y);
}
