/**
 * People who use keys go on where something has opened: when a key opens a layer over the button that it pressed, the focus
 * moves into the layer. It returns to the button when the layer closes.
 */
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";

const usable = "[tabindex='0'], input, textarea, select";

/** The buttons that opened the layers, the innermost last. */
let openers: HTMLElement[] = [];

const isSeen = (element: Element): boolean =>
  element.isConnected && element.checkVisibility({ visibilityProperty: true });

/** What lies over the element and doesn't hold it. */
function layerOver(element: HTMLElement): Element | null {
  const { left, top, width, height } = element.getBoundingClientRect();
  let layer = document.elementFromPoint(left + width / 2, top + height / 2);
  if (!layer || element.contains(layer) || layer.contains(element)) return null;
  while (layer.parentElement && !layer.parentElement.contains(element)) layer = layer.parentElement;
  return layer;
}

function follow(pressed: HTMLElement): void {
  const { activeElement: focused, body } = document;
  // Whoever opened something may have moved the focus already.
  if (focused && focused !== pressed && focused !== body && isSeen(focused)) return;
  if (isSeen(pressed)) {
    const first = [...(layerOver(pressed)?.querySelectorAll<HTMLElement>(usable) ?? [])].find(isSeen);
    if (!first) return;
    openers.push(pressed);
    first.focus({ preventScroll: true });
  } else {
    openers = openers.filter(isSeen);
    openers.pop()?.focus({ preventScroll: true });
  }
}

export function moveFocusAlong(): void {
  let pressed: HTMLElement | null = null;
  appWindow.root.addEventListener("keydown", ({ key, target }) => {
    pressed = ["Enter", " ", "Escape"].includes(key) ? (target as HTMLElement) : null;
  });
  addEventListener("keyup", () => {
    const button = pressed;
    pressed = null;
    // What opens is laid out first, and then learns which of its views are buttons.
    if (button) queue.addAfterLayout("focus", () => queue.addAfterLayout("focus", () => follow(button)));
  });
}
