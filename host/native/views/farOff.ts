/** What is out of sight in a long page gets its content a moment after the rest is seen, or when it comes into sight. */
import { afterPaint } from "./afterPaint.ts";
import { placeGroups } from "./groups.ts";
import type { NativeView } from "./NativeView.ts";

const empty = new Set<NativeView>();
/** In milliseconds, at a time: who scrolls or types meanwhile notices nothing. */
const patience = 6;
let afterwards: Array<() => void> = [];

export function fillLater(view: NativeView): void {
  if (empty.size === 0) afterPaint(fillSome);
  empty.add(view);
}

function fillSome(): void {
  const end = performance.now() + patience;
  fill(() => performance.now() < end);
  if (empty.size > 0) {
    afterPaint(fillSome);
    return;
  }
  const calls = afterwards;
  afterwards = [];
  for (const call of calls) call();
}

function fill(isDue: (view: NativeView) => boolean): void {
  for (const view of empty) {
    if (!isDue(view)) continue;
    empty.delete(view);
    if (!view.destroyed) view.fill();
  }
  placeGroups();
}

/** To be called when views may have come into sight. */
export function fillSeen(): void {
  if (empty.size > 0) fill((view) => !view.parent?.isFarOff(view));
}

/** Brings the view on the page now, wherever it is. */
export function fillAround(view: NativeView): void {
  if (empty.size === 0) return;
  const around = new Set<NativeView>();
  for (let outer: NativeView | null = view; outer; outer = outer.parent) around.add(outer);
  // What an outer one brings with it comes to the set's end.
  fill((outer) => around.has(outer));
}

/** Whether the view isn't on the page only because it is out of sight. */
export function waitsFarOff(view: NativeView): boolean {
  if (empty.size === 0) return false;
  for (let outer = view.parent; outer; outer = outer.parent) if (empty.has(outer)) return true;
  return false;
}
/** Calls when nothing waits any more. */
export function afterFilling(call: () => void): void {
  afterwards.push(call);
}
