/** Swipes with the mouse, for which the browser has none of its own. */

/** In pixels. Shorter ways are presses. */
const shortest = 30;
const ownDragging = "input, textarea, select";

/** Calls with 1 for a swipe to the left, which leads on, and -1 for one to the right. The press under way is cancelled. */
export function listenToMouseSwipes(element: HTMLElement, onSwipe: (direction: 1 | -1) => void): void {
  let start: number | null = null;
  element.addEventListener("pointerdown", ({ pointerType, button, clientX, target }) => {
    const canSwipe = pointerType === "mouse" && button === 0 && !(target as Element).closest(ownDragging);
    start = canSwipe ? clientX : null;
  });
  element.addEventListener("pointermove", ({ buttons, clientX, pointerId }) => {
    if (start === null || buttons !== 1 || Math.abs(clientX - start) < shortest) return;
    const direction = clientX < start ? 1 : -1;
    start = null;
    element.dispatchEvent(new PointerEvent("pointercancel", { bubbles: true, pointerId }));
    onSwipe(direction);
  });
}
