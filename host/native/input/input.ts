/**
 * Turns the page's pointers into what the layer hears: every press as a finger on the view under it, taps and long presses
 * to views that asked for them, the mouse coming and going, and scrolling. One set of listeners serves all views.
 */
import { layer, messageObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";
import type { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";
import { ScrollView } from "../views/ScrollView.ts";

const codes = {
  down: 0,
  move: 1,
  up: 2,
  cancel: 3,
  enter: 4,
  leave: 5,
  tap: 7,
  scrolled: 15,
  releasedAnywhere: 20,
};

/** Answered with 1 where it is taken. */
const longPressMessage = -13;
const longPressTime = 500;
/** A pointer that went further than this neither taps nor presses long. */
const slop = 8;
const hoverPointer = -1;

interface Press {
  /** The finger's number: the lowest that is free. */
  finger: number;
  eventId: number;
  /** Or by a screen reader. Such a press means the view, whatever was at its place. */
  isByKey: boolean;
  /** The view that took the press. It gets all that follows, wherever the pointer goes. */
  view: NativeView;
  /** Hears of a tap or a long press; none once the pointer has wandered. */
  gestureView: NativeView | undefined;
  timer: ReturnType<typeof setTimeout> | undefined;
  /** One that nobody takes is only a slow tap. */
  wasLongPress: boolean;
  startX: number;
  startY: number;
  /** Where the pointer is now. A move that still waits for its turn takes the newest place along. */
  x: number;
  y: number;
  moveWaits: boolean;
}

const presses = new Map<number, Press>();
/** Fingers on the screen, also those that scroll and press nothing. */
let fingers = 0;
let hovered: { view: NativeView; eventId: number } | null = null;
let lastEventId = 0;

/** The innermost view that the page's element belongs to. */
export function viewOf(target: EventTarget | null): NativeView | undefined {
  for (let element = target as ViewElement | null; element; element = element.parentElement) {
    if (element.nativeView) return element.nativeView;
  }
  return undefined;
}

/** The view that a touch at this point of the window would reach. */
export function viewAt(x: number, y: number): NativeView | undefined {
  return viewOf(document.elementFromPoint(x + appWindow.left, y + appWindow.top));
}

/** From the queue only. */
function report(
  code: number,
  view: NativeView,
  x: number,
  y: number,
  pointer: number,
  eventId: number,
  isByKey = false,
): void {
  if (view.destroyed) return;
  layer.__onMobileVylScriptPlatformContextPointerEvent(
    code,
    x - view.seenAt("x"),
    y - view.seenAt("y"),
    pointer,
    view.id,
    eventId,
    isByKey ? Number.NaN : x,
    isByKey ? Number.NaN : y,
  );
}

function reportPress(code: number, press: Press): void {
  report(code, press.view, press.x, press.y, press.finger, press.eventId, press.isByKey);
}

function freeFinger(): number {
  const taken = new Set([...presses.values()].map((press) => press.finger));
  let finger = 0;
  while (taken.has(finger)) finger += 1;
  return finger;
}

function findGestureView(view: NativeView | null): NativeView | undefined {
  for (let found = view; found; found = found.parent) if (found.gestures) return found;
  return undefined;
}

/** A touch on what still scrolls by itself stops it, and means nothing else. */
function stopsGliding(event: PointerEvent, touched: NativeView): boolean {
  if (event.pointerType !== "touch") return false;
  for (let view: NativeView | null = touched; view; view = view.parent) {
    if (view instanceof ScrollView && view.isGliding) return true;
  }
  return false;
}

function onDown(event: PointerEvent): void {
  if (event.button !== 0) return;
  // The browser didn't tell how the pointer's last press ended, as behind a dialog of its own.
  onCancel(event);
  const view = viewOf(event.target);
  if (!view || stopsGliding(event, view)) return;
  const x = event.clientX - appWindow.left;
  const y = event.clientY - appWindow.top;
  const press: Press = {
    finger: freeFinger(),
    eventId: ++lastEventId,
    isByKey: event.pointerId < 0,
    view,
    gestureView: findGestureView(view),
    timer: undefined,
    wasLongPress: false,
    startX: x,
    startY: y,
    x,
    y,
    moveWaits: false,
  };
  presses.set(event.pointerId, press);
  if (press.gestureView) press.timer = setTimeout(onLongPress, longPressTime, press);
  queue.enter("pointer down", () => reportPress(codes.down, press));
}

const hasWandered = ({ x, y, startX, startY }: Press) => Math.hypot(x - startX, y - startY) > slop;

function onMove(event: PointerEvent): void {
  const press = presses.get(event.pointerId);
  if (!press) return;
  press.x = event.clientX - appWindow.left;
  press.y = event.clientY - appWindow.top;
  if (hasWandered(press)) endGesture(press);
  if (press.moveWaits) return;
  press.moveWaits = true;
  queue.enter("pointer move", () => {
    press.moveWaits = false;
    reportPress(codes.move, press);
  });
}

const textField = ".text-entry > :is(input, textarea)";

/**
 * After a finger's tap the browser moves the focus only when the layer has heard of the tap. By then the row that the old field stands
 * in may show something else, and what was typed there would be lost.
 */
function focusTapped({ target }: PointerEvent): void {
  const focused = document.activeElement;
  if (!focused?.matches(textField) || focused === target) return;
  if (target instanceof HTMLElement && target.matches(textField)) target.focus({ preventScroll: true });
}

function onUp(event: PointerEvent): void {
  const press = presses.get(event.pointerId);
  if (!press) return;
  presses.delete(event.pointerId);
  press.x = event.clientX - appWindow.left;
  press.y = event.clientY - appWindow.top;
  const { gestureView, x, y, finger } = press;
  if (!hasWandered(press)) focusTapped(event);
  endGesture(press);
  queue.enter("pointer up", () => reportPress(codes.up, press));
  queue.add("pointer up", () =>
    layer.__onMobileVylScriptPlatformContextPointerEvent(codes.releasedAnywhere, x, y, finger, -1, -1, x, y),
  );
  if (gestureView) {
    queue.add("tap", () => {
      if (!press.wasLongPress) report(codes.tap, gestureView, x, y, finger, press.eventId);
    });
  }
  onOver(event);
}

/** The browser took the pointer: a scroll has begun, or the system interrupted. */
function onCancel(event: PointerEvent): void {
  const press = presses.get(event.pointerId);
  if (!press) return;
  presses.delete(event.pointerId);
  endGesture(press);
  queue.enter("pointer cancel", () => reportPress(codes.cancel, press));
}

function onLongPress(press: Press): void {
  const { gestureView } = press;
  queue.enter("long press", () => {
    if (gestureView && !gestureView.destroyed)
      press.wasLongPress = messageObject(gestureView.id, longPressMessage) === 1;
  });
}

/** Neither a tap nor a long press comes of this press any more. */
function endGesture(press: Press): void {
  clearTimeout(press.timer);
  press.gestureView = undefined;
}

/** Only a mouse is anywhere without pressing. */
function onOver(event: PointerEvent): void {
  if (event.pointerType !== "mouse" || presses.size > 0) return;
  hover(viewOf(event.target) ?? null, event);
}

function hover(view: NativeView | null, event: PointerEvent): void {
  if (view === (hovered?.view ?? null)) return;
  const x = event.clientX - appWindow.left;
  const y = event.clientY - appWindow.top;
  const left = hovered;
  const entered = view && { view, eventId: ++lastEventId };
  hovered = entered;
  if (left)
    queue.enter("pointer leave", () => report(codes.leave, left.view, x, y, hoverPointer, left.eventId));
  if (entered)
    queue.enter("pointer enter", () =>
      report(codes.enter, entered.view, x, y, hoverPointer, entered.eventId),
    );
}

function onScroll(event: Event): void {
  const view = (event.target as ViewElement).nativeView;
  if (!(view instanceof ScrollView)) return;
  view.noteFinger(fingers > 0);
  view.onScrolled();
  queue.enter("scrolled", () => {
    if (!view.destroyed)
      layer.__onMobileVylScriptPlatformContextPointerEvent(
        codes.scrolled,
        view.scrollX,
        view.scrollY,
        0,
        view.id,
        -1,
        0,
        0,
      );
  });
}

/** A long press on a phone must not open the browser's menu, except where text can be selected. */
function onContextMenu(event: Event): void {
  const { target } = event;
  if (!(target instanceof Element && getComputedStyle(target).webkitUserSelect === "text"))
    event.preventDefault();
}

export function listenToPointers(): void {
  const { root } = appWindow;
  root.addEventListener("pointerdown", onDown);
  root.addEventListener("pointerover", onOver);
  root.addEventListener("pointerleave", (event) => hover(null, event));
  root.addEventListener("scroll", onScroll, { capture: true });
  root.addEventListener("contextmenu", onContextMenu);
  root.addEventListener("dragstart", (event) => event.preventDefault());
  // A press may end anywhere on the page.
  addEventListener("pointermove", onMove);
  addEventListener("pointerup", onUp);
  addEventListener("pointercancel", onCancel);
  const countFingers = ({ touches }: TouchEvent) => {
    fingers = touches.length;
  };
  for (const type of ["touchstart", "touchend", "touchcancel"] as const) {
    addEventListener(type, countFingers, { capture: true, passive: true });
  }
}

/** What is still under way, for tests. */
export const activePresses = (): number => presses.size;
