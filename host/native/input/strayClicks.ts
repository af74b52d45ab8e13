/**
 * After a touch browsers also act as if a mouse had clicked, on whatever lies there by then. A dialog or a screen that has come
 * up meanwhile must not take that for an answer: such clicks end here. Nor do they take the focus from a field that the touch
 * has just opened.
 */
import { appWindow } from "../device/appWindow.ts";

/** Where the last press began. */
let pressed: Node | null = null;
/** What had the focus then. */
let focused: Element | null = null;

function onClick(event: MouseEvent): void {
  const target = event.target as Node;
  // Keys and screen readers click without a pointer.
  const isPointer = (event as PointerEvent).pointerId !== -1;
  if (!isPointer || !pressed || pressed.contains(target) || target.contains(pressed)) return;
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
  const onPointerDown = ({ target }: Event) => {
    pressed = target as Node;
    focused = document.activeElement;
  };
  root.addEventListener("pointerdown", onPointerDown, before);
  root.addEventListener("mousedown", onClick, before);
  root.addEventListener("mousedown", onMouseDown);
  root.addEventListener("click", onClick, before);
}
