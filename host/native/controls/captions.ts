/**
 * The layer's controls have no names. What people read beside a control is what screen readers call it: the text in its frame, to
 * its left, above it, or else to its right. What stands over a list is what the list is about.
 */
import { queue } from "../../bridge/queue.ts";
import type { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";

/** How far a caption is from its control, at most. */
const reach = { inside: 0, left: 400, above: 32, right: 24 };
const sides = ["inside", "left", "above", "right"] as const;
type Side = (typeof sides)[number];

const unnamed = new Map<NativeView, readonly Side[]>();

/** To be called with each new control. Its caption may come or change later: it is looked for again with the focus. */
export function nameByCaption(view: NativeView, at: readonly Side[] = sides): void {
  if (unnamed.size === 0) queue.addAfterLayout("captions", nameAll);
  unnamed.set(view, at);
  view.element.addEventListener("focusin", () => findName(view, at));
}

function nameAll(): void {
  for (const [view, at] of unnamed) if (!view.destroyed) findName(view, at);
  unnamed.clear();
}

function findName(view: NativeView, at: readonly Side[]): void {
  const { element } = view;
  const field = element.querySelector<HTMLInputElement>(":scope > :is(input, textarea)");
  const control = field ?? element;
  // That is a name, too.
  const caption = "placeholder" in control && control.placeholder ? undefined : captionOf(view, at);
  control.ariaLabelledByElements = caption ? [caption] : null;
}

/** In the innermost group that has one. Groups further out are about other things as well. */
function captionOf(view: NativeView, at: readonly Side[]): HTMLElement | undefined {
  const { element } = view;
  const list = element.parentElement?.closest(".list") ?? null;
  for (let group = view.parent, levels = 3; group && levels > 0; group = group.parent, levels--) {
    const texts = [...group.element.querySelectorAll<ViewElement>(".text")];
    const near = texts
      .filter((text) => text.nativeView && text.textContent?.trim() && !text.closest("[role=button]"))
      // What a control shows is its value, and rows speak of themselves.
      .filter((text) => !element.contains(text) && text.closest(".list") === list)
      .map((text) => ({ text, distance: distanceOf(text.nativeView as NativeView, view, at) }))
      .filter(({ distance }) => distance < Number.POSITIVE_INFINITY)
      .sort((one, other) => one.distance - other.distance);
    if (near.length > 0) return near[0].text;
  }
  return undefined;
}

/** The sides come one after the other, however near the text is. */
function distanceOf(text: NativeView, control: NativeView, at: readonly Side[]): number {
  const x = text.seenAt("x");
  const y = text.seenAt("y");
  const left = control.seenAt("x");
  const top = control.seenAt("y");
  const isBeside = y < top + control.box.height && top < y + text.box.height;
  const isInColumn = x < left + control.box.width && left < x + text.box.width;
  const gaps = {
    inside: isBeside && isInColumn ? 0 : -1,
    left: isBeside ? left - x - text.box.width : -1,
    above: isInColumn ? top - y - text.box.height : -1,
    right: isBeside ? x - left - control.box.width : -1,
  };
  const side = at.findIndex((name) => gaps[name] >= 0 && gaps[name] <= reach[name]);
  return side < 0 ? Number.POSITIVE_INFINITY : side * 1000 + gaps[at[side]];
}
