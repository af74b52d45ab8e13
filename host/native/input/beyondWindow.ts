/**
 * What lies beyond the window's edges, such as the panes of a closed drawer, is out of reach for keys and screen readers. What
 * can be scrolled into sight isn't.
 */
import type { Box } from "../layout/Box.ts";
import type { PlacedView } from "../views/PlacedView.ts";

/** Views that lay beyond once. What the layout doesn't know of may move them into sight as well. */
const watched = new WeakSet<Element>();
let observer: IntersectionObserver | undefined;
/** Beneath something modal, wherever they lie. */
const covered = new WeakSet<Element>();

function setReach(element: HTMLElement, isInSight: boolean): void {
  element.inert = !isInSight || covered.has(element);
}
export function setCovered(element: HTMLElement, isCovered: boolean): void {
  if (isCovered) covered.add(element);
  else covered.delete(element);
  setReach(element, true);
  // The observer tells anew whether it is in sight.
  if (!watched.has(element)) return;
  observer?.unobserve(element);
  observer?.observe(element);
}

function watch(element: Element): void {
  observer ??= new IntersectionObserver((changes) => {
    for (const { target, isIntersecting } of changes) setReach(target as HTMLElement, isIntersecting);
  });
  observer.observe(element);
  watched.add(element);
}

const isBeyond = ({ left, top, width, height }: Box, window: Box): boolean =>
  left >= window.width ||
  top >= window.height ||
  (left < 0 && left + width <= 0) ||
  (top < 0 && top + height <= 0);

function canBeScrolledTo(box: Box): boolean {
  for (let outer = box.parent; outer; outer = outer.parent) if (outer.scrolls) return true;
  return false;
}

/** To be called when the view has another frame. */
export function considerReach({ box, shell: element }: PlacedView, window: Box): void {
  if (!isBeyond(box, window)) {
    // The observer tells with the next frame only, and the view may get the focus now.
    if (observer && watched.has(element)) setReach(element, true);
    return;
  }
  // With the outermost view, all in it is out of reach.
  const isClosed = element.inert && !covered.has(element);
  if (watched.has(element) || isClosed || !box.parent || isBeyond(box.parent, window)) return;
  if (!canBeScrolledTo(box)) watch(element);
}
