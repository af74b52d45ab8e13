/** What is out of sight in a long page gets its content a moment after the rest is seen, or when it comes into sight. */
import { attempt } from "../../bridge/queue.ts";
import { afterPaint } from "./afterPaint.ts";
import { placeGroups } from "./groups.ts";
import type { NativeView } from "./NativeView.ts";

const empty = new Set<NativeView>();
/** In milliseconds, at a time: who scrolls or types meanwhile notices nothing. */
const patience = 6;
let isWaiting = false;
let afterwards: Array<() => void> = [];

export function fillLater(view: NativeView): void {
  empty.add(view);
  if (isWaiting) return;
  isWaiting = true;
  afterPaint(fillSome);
}

function fillSome(): void {
  const end = performance.now() + patience;
  fill(() => performance.now() < end);
  isWaiting = empty.size > 0;
  if (isWaiting) afterPaint(fillSome);
  else callWaiting();
}
function callWaiting(): void {
  const calls = afterwards;
  afterwards = [];
  for (const call of calls) attempt("after filling", call);
}

function fill(isDue: (view: NativeView) => boolean): void {
  for (const view of empty) {
    if (!isDue(view)) continue;
    empty.delete(view);
    if (!view.destroyed) attempt("filling a view", () => view.fill());
  }
  placeGroups();
}

/** To be called when views may have come into sight. */
export function fillSeen(): void {
  if (empty.size > 0) fill((view) => view.lacksContent);
}

/** For keys, which go from one thing to the next, seen or not. */
export function fillAll(): void {
  if (empty.size > 0) fill(() => true);
  callWaiting();
}

/** Brings the view on the page now, wherever it is. */
export function fillAround(view: NativeView): void {
  if (empty.size === 0) return;
  const around = new Set<NativeView>();
  for (let outer: NativeView | null = view; outer; outer = outer.parent) around.add(outer);
  // What an outer one brings with it comes to the set's end.
  fill((outer) => around.has(outer));
}

/** Of the views, those of which something isn't on the page only because it is out of sight. */
export function findIncomplete(views: Iterable<NativeView>): NativeView[] {
  if (empty.size === 0) return [];
  const around = new Set<NativeView>();
  for (const view of empty) {
    for (let outer: NativeView | null = view; outer && !around.has(outer); outer = outer.parent)
      around.add(outer);
  }
  const liesInEmpty = (view: NativeView) => {
    for (let outer = view.parent; outer; outer = outer.parent) if (empty.has(outer)) return true;
    return false;
  };
  return [...views].filter((view) => around.has(view) || liesInEmpty(view));
}

/** Calls when nothing waits any more. */
export function afterFilling(call: () => void): void {
  if (empty.size > 0) afterwards.push(call);
  else call();
}
