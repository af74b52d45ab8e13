/**
 * The layer's controls have no names. What people read beside a control is what screen readers call it: the text in its frame, to
 * its left, above it, or else to its right. A list is called by the heading over it, if it has one.
 */
import { appWindow } from "../device/appWindow.ts";
import { afterPaint } from "../views/afterPaint.ts";
import { afterFilling } from "../views/farOff.ts";
import type { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";

/** How far a caption is from its control, at most. */
const reach = { inside: 0, left: 400, above: 32, right: 24 };
const sides = ["inside", "left", "above", "right"] as const;

interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}
interface Text extends Frame {
  element: HTMLElement;
  /** Rows speak of themselves. */
  list: Element | null;
  hidden: Element | null;
  isLabel: boolean;
}
/** By group: many controls are named at once, and most of them see the same texts. */
type Texts = Map<NativeView, Text[]>;

type Find = (control: Frame, texts: Text[]) => Text | undefined;

const unnamed = new Map<NativeView, Find>();
const finders = new WeakMap<NativeView, Find>();
let isWaiting = false;
/** More controls than these are on no screen. The others are named when the page has nothing else to do. */
const atOnce = 50;

/** To be called with each new control. Its caption may come or change later: it is looked for again with the focus. */
export function nameByCaption(view: NativeView): void {
  nameLater(view, findCaption);
}
export function nameByHeading(list: NativeView): void {
  nameLater(list, findHeading);
}

function nameLater(view: NativeView, find: Find): void {
  unnamed.set(view, find);
  finders.set(view, find);
  if (isWaiting) return;
  isWaiting = true;
  // What is a button is known by then: its text is no caption.
  afterPaint(nameWhenFilled);
}

/** Once. The controls around the focus are named again: a list is, with what is in it. */
export function listenToCaptions(): void {
  appWindow.root.addEventListener("focusin", ({ target }) => {
    for (let element = target as ViewElement | null; element; element = element.parentElement) {
      const view = element.nativeView;
      const find = view && finders.get(view);
      if (find) name(view, find, new Map());
    }
  });
}

/** The captions may be further up or down than the controls. */
const nameWhenFilled = () => afterFilling(nameSome);

function nameSome(): void {
  const known: Texts = new Map();
  let count = 0;
  for (const [view, find] of unnamed) {
    if (++count > atOnce) break;
    unnamed.delete(view);
    if (!view.destroyed) name(view, find, known);
  }
  isWaiting = unnamed.size > 0;
  if (isWaiting) requestIdleCallback(nameWhenFilled, { timeout: 3000 });
}

function name(view: NativeView, find: Find, known: Texts): void {
  const { element } = view;
  const control = element.querySelector<HTMLInputElement>(":scope > :is(input, textarea)") ?? element;
  // That is a name, too.
  const isNamed = "placeholder" in control && control.placeholder !== "";
  const caption = isNamed ? undefined : (findAround(view, find, known) ?? findColumn(view, known));
  control.ariaLabelledByElements = caption ? [caption.element] : null;
}

/** In a table, what stands over the control's column. A single text there is about the whole list. */
function findColumn(view: NativeView, known: Texts): Text | undefined {
  const list = (view.element.parentElement?.closest(".list") as ViewElement | null)?.nativeView;
  if (!list) return undefined;
  const { x, width } = frameOf(view);
  const isOver = (text: Text) => text.x <= x + width / 2 && x + width / 2 < text.x + text.width;
  const find: Find = (frame, texts) => {
    const captions = findAbove(frame, texts);
    return captions.length > 1 ? captions.find(isOver) : undefined;
  };
  return findAround(list, find, known);
}

/** In the innermost group that has one. Groups further out are about other things as well. */
function findAround(view: NativeView, find: Find, known: Texts): Text | undefined {
  const { element } = view;
  const list = element.parentElement?.closest(".list") ?? null;
  const frame = frameOf(view);
  const hidden = hiddenAround(element.parentElement);
  for (let group = view.parent, levels = 3; group && levels > 0; group = group.parent, levels--) {
    const texts = known.get(group) ?? readTexts(group);
    known.set(group, texts);
    const others = texts.filter(
      (text) =>
        text.list === list &&
        // What a control shows is its value.
        !element.contains(text.element) &&
        // Of several pages in the same place, as those of a settings screen, or a calendar over a form.
        text.hidden === hidden,
    );
    const found = find(frame, others);
    if (found) return found;
  }
  return undefined;
}

/** The innermost list and hidden or covered page that the text is in. Null in a button: what it shows is about that. */
function readAround(text: HTMLElement): Pick<Text, "list" | "hidden"> | null {
  let list: Element | null = null;
  for (let outer: HTMLElement | null = text; outer; outer = outer.parentElement) {
    if (outer.role === "button") return null;
    if (!list && outer.classList.contains("list")) list = outer;
  }
  return { list, hidden: hiddenAround(text) };
}

function hiddenAround(inner: HTMLElement | null): Element | null {
  let outer = inner;
  while (outer && outer.style.visibility !== "hidden" && !outer.inert) outer = outer.parentElement;
  return outer;
}

function readTexts(group: NativeView): Text[] {
  const texts: Text[] = [];
  for (const element of group.element.querySelectorAll<ViewElement>(".text, .text-entry")) {
    const { nativeView } = element;
    const around = nativeView && readAround(element);
    if (!around) continue;
    texts.push({
      element,
      ...around,
      isLabel: element.matches(".text") && Boolean(element.textContent?.trim()),
      ...frameOf(nativeView),
    });
  }
  return texts;
}

const frameOf = (view: NativeView): Frame => ({
  x: view.seenAt("x"),
  y: view.seenAt("y"),
  width: view.box.width,
  height: view.box.height,
});

/** A number beside a control is its value. */
const hasLetters = ({ element }: Text): boolean => /\p{L}/u.test(element.textContent ?? "");

const findCaption: Find = (control, texts) => {
  let nearest: Text | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const text of texts) {
    // Most are far above or below.
    const isNear = text.y < control.y + control.height && control.y <= text.y + text.height + reach.above;
    const distance = isNear && text.isLabel ? distanceOf(text, control) : Number.POSITIVE_INFINITY;
    if (distance >= least || !hasLetters(text)) continue;
    nearest = text;
    least = distance;
  }
  return nearest;
};

/** It has the line for itself: several texts there are a table's columns, or about a field. */
const findHeading: Find = (list, texts) => {
  const near = findAbove(list, texts);
  return near.length === 1 && near[0].isLabel ? near[0] : undefined;
};
function findAbove(list: Frame, texts: Text[]): Text[] {
  return texts.filter((text) => {
    const gap = gapsBetween(text, list).above;
    return gap >= 0 && gap <= reach.above;
  });
}

/** The sides come one after the other, however near the text is. */
function distanceOf(text: Frame, control: Frame): number {
  const gaps = gapsBetween(text, control);
  const side = sides.findIndex((name) => gaps[name] >= 0 && gaps[name] <= reach[name]);
  return side < 0 ? Number.POSITIVE_INFINITY : side * 1000 + gaps[sides[side]];
}

/** -1 where the text isn't. */
function gapsBetween(text: Frame, control: Frame) {
  const isBeside = text.y < control.y + control.height && control.y < text.y + text.height;
  const isInColumn = text.x < control.x + control.width && control.x < text.x + text.width;
  return {
    inside: isBeside && isInColumn ? 0 : -1,
    left: isBeside ? control.x - text.x - text.width : -1,
    above: isInColumn ? control.y - text.y - text.height : -1,
    right: isBeside ? text.x - control.x - control.width : -1,
  };
}
