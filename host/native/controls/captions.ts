/**
 * The layer's controls have no names. What people read beside a control is what screen readers call it: the text in its frame, to
 * its left, above it, or else to its right. A list is called by the heading over it, if it has one.
 */
import { queue } from "../../bridge/queue.ts";
import type { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";

/** How far a caption is from its control, at most. */
const reach = { inside: 0, left: 400, above: 32, right: 24 };
const sides = ["inside", "left", "above", "right"] as const;

type Find = (view: NativeView, texts: NativeView[]) => NativeView | undefined;

const unnamed = new Map<NativeView, Find>();

/** To be called with each new control. Its caption may come or change later: it is looked for again with the focus. */
export function nameByCaption(view: NativeView): void {
  nameLater(view, findCaption);
}
export function nameByHeading(list: NativeView): void {
  nameLater(list, findHeading);
}

function nameLater(view: NativeView, find: Find): void {
  // What is a button is known by then: its text is no caption.
  if (unnamed.size === 0) queue.addAfterLayout("captions", () => queue.addAfterLayout("captions", nameAll));
  unnamed.set(view, find);
  view.element.addEventListener("focusin", () => name(view, find));
}

function nameAll(): void {
  for (const [view, find] of unnamed) if (!view.destroyed) name(view, find);
  unnamed.clear();
}

function name(view: NativeView, find: Find): void {
  const { element } = view;
  const control = element.querySelector<HTMLInputElement>(":scope > :is(input, textarea)") ?? element;
  // That is a name, too.
  const caption = "placeholder" in control && control.placeholder ? undefined : findAround(view, find);
  control.ariaLabelledByElements = caption ? [caption.element] : null;
}

/** In the innermost group that has one. Groups further out are about other things as well. */
function findAround(view: NativeView, find: Find): NativeView | undefined {
  const { element } = view;
  const list = element.parentElement?.closest(".list") ?? null;
  for (let group = view.parent, levels = 3; group && levels > 0; group = group.parent, levels--) {
    const texts = [...group.element.querySelectorAll<ViewElement>(".text, .text-entry")]
      .filter((text) => !text.closest("[role=button]"))
      // What a control shows is its value, and rows speak of themselves.
      .filter((text) => !element.contains(text) && text.closest(".list") === list)
      .filter((text) => !isOnHiddenPage(text, element))
      .map(({ nativeView }) => nativeView)
      .filter((text) => text !== undefined);
    const found = find(view, texts);
    if (found) return found;
  }
  return undefined;
}

/** Of several in the same place, as the pages of a settings screen are. */
function isOnHiddenPage(text: HTMLElement, control: HTMLElement): boolean {
  const hidden = text.closest('[style*="visibility: hidden"]');
  return hidden !== null && !hidden.contains(control);
}

const isLabel = ({ element }: NativeView): boolean =>
  element.matches(".text") && Boolean(element.textContent?.trim());

/** A number beside a control is its value. */
const hasLetters = ({ element }: NativeView): boolean => /\p{L}/u.test(element.textContent ?? "");

const findCaption: Find = (view, texts) =>
  texts
    .filter((text) => isLabel(text) && hasLetters(text))
    .map((text) => ({ text, distance: distanceOf(text, view) }))
    .filter(({ distance }) => distance < Number.POSITIVE_INFINITY)
    .sort((one, other) => one.distance - other.distance)[0]?.text;

/** It has the line for itself: several texts there are a table's columns, or about a field. */
const findHeading: Find = (list, texts) => {
  const near = texts.filter((text) => {
    const gap = gapsBetween(text, list).above;
    return gap >= 0 && gap <= reach.above;
  });
  return near.length === 1 && isLabel(near[0]) ? near[0] : undefined;
};

/** The sides come one after the other, however near the text is. */
function distanceOf(text: NativeView, control: NativeView): number {
  const gaps = gapsBetween(text, control);
  const side = sides.findIndex((name) => gaps[name] >= 0 && gaps[name] <= reach[name]);
  return side < 0 ? Number.POSITIVE_INFINITY : side * 1000 + gaps[sides[side]];
}

/** -1 where the text isn't. */
function gapsBetween(text: NativeView, control: NativeView) {
  const x = text.seenAt("x");
  const y = text.seenAt("y");
  const left = control.seenAt("x");
  const top = control.seenAt("y");
  const isBeside = y < top + control.box.height && top < y + text.box.height;
  const isInColumn = x < left + control.box.width && left < x + text.box.width;
  return {
    inside: isBeside && isInColumn ? 0 : -1,
    left: isBeside ? left - x - text.box.width : -1,
    above: isInColumn ? top - y - text.box.height : -1,
    right: isBeside ? x - left - control.box.width : -1,
  };
}
