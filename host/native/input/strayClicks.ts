/**
 * After a touch browsers also act as if a mouse had clicked, on whatever lies there by then. A dialog or a screen that has come
 * up meanwhile must not take that for an answer: such clicks end here.
 */
import { appWindow } from "../device/appWindow.ts";

/** Where the last press began. */
let pressed: Node | null = null;

function onClick(event: MouseEvent): void {
  const target = event.target as Node;
  // Keys and screen readers click without a pointer.
  const isPointer = (event as PointerEvent).pointerId !== -1;
  if (!isPointer || !pressed || pressed.contains(target) || target.contains(pressed)) return;
  event.preventDefault();
  event.stopPropagation();
}

export function stopStrayClicks(): void {
  const { root } = appWindow;
  const before = { capture: true };
  root.addEventListener("pointerdown", ({ target }) => (pressed = target as Node), before);
  root.addEventListener("mousedown", onClick, before);
  root.addEventListener("click", onClick, before);
}
