/**
 * Lays the views out: solves the rules, writes the frames to the page, then tells the layer of those it asked about. It
 * repeats while the layer's answers change rules again.
 */
import { layer } from "../../bridge/layer.ts";
import { attempt, queue } from "../../bridge/queue.ts";
import { considerReach } from "../input/beyondWindow.ts";
import { fillSeen } from "../views/farOff.ts";
import { placeGroups } from "../views/groups.ts";
import type { NativeView } from "../views/NativeView.ts";
import type { PlacedView } from "../views/PlacedView.ts";
import type { ViewProxy } from "../views/ViewProxy.ts";
import type { Box } from "./Box.ts";
import { measureContents } from "./measureContents.ts";
import { Solver } from "./Solver.ts";

/** Rules that keep changing each other must not hold the page up. */
const maximumPasses = 20;

/** Views of which the layer wants to know each new frame. */
const reporting = new Set<ViewProxy>();
/** Reported next, whether or not they moved: views that have just asked, and all that lie in updated ones. */
const asked = new Set<ViewProxy>();
const updated = new Set<Box>();
/** On the page next, in this order. */
const unattached = new Set<NativeView>();
/** Placed next, whether or not their frame is another. */
const unplaced = new Set<PlacedView>();
/** Texts that turned out to need more than one line, with their width. None while no pass is under way. */
let wrapping: Map<PlacedView, number> | null = null;
/** Lines that want more than the window's width. */
const tooWide = new Set<PlacedView>();
let afterwards: Array<() => void> = [];
let resting = false;

/** Views without an element have no content to measure and no frame to write. */
function placedView(box: Box): PlacedView | undefined {
  const view = box.owner as PlacedView | undefined;
  return view?.place && view;
}

const solver = new Solver(
  (box, axis, width) => placedView(box)?.naturalSize(axis, width) ?? 0,
  () => queue.layoutNeeded(),
);

export const layoutPass = {
  solver,

  get needed(): boolean {
    const waiting = asked.size + updated.size + unplaced.size + unattached.size + afterwards.length > 0;
    return !resting && (solver.dirty || waiting);
  },

  run(): void {
    for (let pass = 0; pass < maximumPasses; pass++) {
      runOnce();
      if (!layoutPass.needed) return;
    }
    console.warn("The layout doesn't settle");
    resting = true;
    requestAnimationFrame(() => {
      resting = false;
      if (layoutPass.needed) queue.layoutNeeded();
    });
  },

  setWindowSize(width: number, height: number): void {
    solver.setRootSize(width, height);
    for (const view of tooWide) view.box.contentChanged();
    tooWide.clear();
  },
  /** The width of a line that nothing but the window limits. */
  widthInWindow(view: PlacedView, wanted: number): number {
    const width = solver.root.currentSize("x");
    if (wanted > width) tooWide.add(view);
    return Math.min(wanted, width);
  },

  /** Tells the layer of the view's frame: once now, and from then on whenever it changes. */
  report(view: ViewProxy): void {
    reporting.add(view);
    asked.add(view);
    queue.layoutNeeded();
  },

  /** Reports the view, and all that lie in it, once more. */
  update(view: ViewProxy): void {
    updated.add(view.box);
    view.contentChanged();
    queue.layoutNeeded();
  },

  /** Puts the element on the page once it has its frame, and all in it: the browser then looks at each but once. */
  attachLater(view: NativeView): void {
    unattached.add(view);
    queue.layoutNeeded();
  },
  /** For what can't wait: only elements on the page get the focus. */
  attachNow(): void {
    for (const view of unattached) attempt("attaching a view", () => view.attach());
    unattached.clear();
  },
  /** The view leaves its parent before that. */
  dontAttach(view: NativeView): void {
    unattached.delete(view);
  },

  /** The next pass places the view in any case, for what depends on its frame. */
  placeAgain(view: PlacedView): void {
    unplaced.add(view);
    queue.layoutNeeded();
  },

  /** During a pass: has the height in that width measured together with others, and solves again. */
  wrapLater(view: PlacedView, width: number): boolean {
    wrapping?.set(view, width);
    return wrapping !== null;
  },

  /** A view that has just got its element. */
  placeNow(view: PlacedView): void {
    placeView(view);
  },

  /** Calls once after the next pass has written its frames, before the reports. */
  afterNext(call: () => void): void {
    afterwards.push(call);
    queue.layoutNeeded();
  },

  forget(view: ViewProxy): void {
    reporting.delete(view);
    asked.delete(view);
    updated.delete(view.box);
    unplaced.delete(view as PlacedView);
    tooWide.delete(view as PlacedView);
    unattached.delete(view as NativeView);
  },

  get reportingViews(): number {
    return reporting.size;
  },
};

queue.setLayout(layoutPass);

function placeView(view: PlacedView): void {
  attempt("placing a view", () => view.place());
  considerReach(view, solver.root);
}

function runOnce(): void {
  const due = new Set(asked);
  const moved = solve(due);
  const scrolling = new Set<PlacedView | undefined>();
  const place = (box: Box) => {
    const view = placedView(box);
    // The others are placed when they have an element.
    if (view?.isMade) placeView(view);
    if (box.scrolls) scrolling.add(placedView(box));
    if (box.parent?.scrolls) scrolling.add(placedView(box.parent));
  };
  for (const box of moved) place(box);
  const again = [...unplaced];
  unplaced.clear();
  for (const { box } of again) if (!moved.has(box)) place(box);
  layoutPass.attachNow();
  if (moved.size > 0) fillSeen();
  placeGroups();
  for (const view of scrolling) attempt("placing content", () => view?.onContentPlaced());

  const calls = afterwards;
  afterwards = [];
  for (const call of calls) attempt("layout", call);

  for (const view of reporting) if (moved.has(view.box) || liesInUpdated(view.box)) due.add(view);
  asked.clear();
  updated.clear();
  for (const view of due) {
    if (view.destroyed) continue;
    const { left, top, width, height } = view.box;
    attempt("layout report", () => layer.__setMobileVylScriptViewLayout(view.id, left, top, width, height));
  }
}

/** Gives the boxes with a new frame, and adds the views that are to be reported because a rule changed around them. */
function solve(due: Set<ViewProxy>): Set<Box> {
  const moved = new Set<Box>();
  for (;;) {
    measureAll();
    wrapping = new Map();
    for (const box of solver.solve()) moved.add(box);
    for (const view of reporting) if (solver.touched(view.box)) due.add(view);
    const wrapped = [...wrapping].map(([view, width]) => ({ view, width }));
    wrapping = null;
    if (wrapped.length === 0) return moved;
    measureContents(wrapped);
    for (const { view } of wrapped) view.box.contentChanged();
  }
}

function measureAll(): void {
  const views = solver.toMeasure().map(placedView);
  const unknown = views.filter((view): view is PlacedView => view?.isMeasured === false);
  if (unknown.length > 0) measureContents(unknown.map((view) => ({ view })));
}

function liesInUpdated(box: Box): boolean {
  if (updated.size === 0) return false;
  for (let outer: Box | null = box; outer; outer = outer.parent) if (updated.has(outer)) return true;
  return false;
}
