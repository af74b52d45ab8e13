/**
 * After a touch browsers also act as if a mouse had clicked, on whatever lies there by then. A dialog or a screen that has come
 * up meanwhile must not take that for an answer: such clicks end here. Nor do they take the focus from a field that the touch
 * has just opened. The same goes for the second press of a double one, where the layer doesn't see to it.
 */
import { appWindow } from "../device/appWindow.ts";

/** What acts on presses by itself. */
const ownActors = "a, dialog, .viewport, .drawer-shade";
/** A double press is that quick, in milliseconds, and that near. */
const pause = 400;
const reach = 40;

/** Where the last press began. */
let pressed: Node | null = null;
let place = { x: 0, y: 0, time: 0 };
/** What had the focus then. */
let focused: Element | null = null;
/** Nobody has heard of it, so its click means nothing either. */
let isIgnored = false;

const actorOf = (node: Node | null) => (node instanceof Element ? node.closest(ownActors) : null);

/** Whether the last press has brought up what is pressed now, or has taken away what lay over it. */
function isSecond({ target, clientX, clientY }: PointerEvent): boolean {
  const { x, y, time } = place;
  if (Date.now() - time > pause || Math.hypot(clientX - x, clientY - y) > reach) return false;
  if (actorOf(target as Node) === actorOf(pressed)) return false;
  const there = document.elementFromPoint(x, y);
  return !pressed?.contains(there) && !there?.contains(pressed);
}

function onPointerDown(event: PointerEvent): void {
  // Of a key or a screen reader, which mean what they press.
  if (event.pointerId < 0) return;
  isIgnored = isSecond(event);
  if (isIgnored) {
    event.stopImmediatePropagation();
    return;
  }
  pressed = event.target as Node;
  place = { x: event.clientX, y: event.clientY, time: Date.now() };
  focused = document.activeElement;
}

function onClick(event: MouseEvent): void {
  const target = event.target as Node;
  // Keys and screen readers click without a pointer.
  const isPointer = (event as PointerEvent).pointerId !== -1;
  if (!isPointer || !pressed) return;
  if (!isIgnored && (pressed.contains(target) || target.contains(pressed))) return;
  event.preventDefault();
  event.stopPropagation();
}

function onMouseDown(event: MouseEvent): void {
  const { activeElement } = document;
  const isField = (element: Element | null) => element?.matches("input, textarea");
  if (activeElement !== focused && isField(activeElement) && !isField(event.target as Element)) {
    event.preventDefault();
  }
}

export function stopStrayClicks(): void {
  const { root } = appWindow;
  const before = { capture: true };
  // Before anybody else, wherever he listens.
  addEventListener("pointerdown", onPointerDown, before);
  root.addEventListener("mousedown", onClick, before);
  root.addEventListener("mousedown", onMouseDown);
  root.addEventListener("click", onClick, before);
}
