/**
 * What people press is a button to the keyboard and to screen readers, too, though it is made of plain views: it has the
 * role, a name and a tab stop, and Enter or Space touches it in its middle.
 */
import { callObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";
import { afterFilling, findIncomplete } from "../views/farOff.ts";
import type { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";

/** Views that may be buttons, or whose state may be another. */
const candidates = new Set<NativeView>();
/** They hear of taps, but nothing in them tells what they are for: they become buttons with their first text. */
const nameless = new Set<NativeView>();

/**
 * To be called when something speaks for the view being a button. The layer is asked afterwards, when all that is to be in
 * the view is there.
 */
export function considerButton(view: NativeView): void {
  if (candidates.size === 0) queue.addAfterLayout("buttons", describeButtons);
  candidates.add(view);
}

/** To be called when the view shows something else, or is somewhere else. */
export function considerNames(view: NativeView): void {
  if (nameless.size === 0) return;
  for (let outer: NativeView | null = view; outer; outer = outer.parent) {
    if (nameless.has(outer)) considerButton(outer);
  }
}

/** To be called when a view was made to show something else. Nobody tells when a button without a text has another name. */
export function considerNamedButtons(view: NativeView): void {
  const { element } = view;
  if (element.role === "button" && (element.ariaLabel || element.ariaExpanded)) considerButton(view);
  for (const button of element.querySelectorAll<ViewElement>("[role=button][aria-label]")) {
    if (button.nativeView) considerButton(button.nativeView);
  }
}

function describeButtons(): void {
  const incomplete = findIncomplete(candidates);
  for (const view of incomplete) candidates.delete(view);
  if (incomplete.length > 0) afterFilling(() => incomplete.forEach(considerButton));
  const views = [...candidates].filter((view) => !view.destroyed);
  candidates.clear();
  for (const view of nameless) if (view.destroyed) nameless.delete(view);
  const others = views.filter((view) => !describeLayerButton(view));
  for (const view of others) if (view.gestures) describeTappable(view);
  for (const view of views) {
    if (view.element.role !== "button") continue;
    describeChoice(view);
    describeOpening(view);
  }
}

/** The layer's buttons are the only containers that know whether they are pressed. */
function describeLayerButton(view: NativeView): boolean {
  if (callObject(view.id, "IsPressed", "Boolean") === undefined) return false;
  const { element } = view;
  const tooltip = callObject(view.id, "GetTooltip", "String");
  if (!tooltip && (onlyWidensField(element) || isPartOfButton(element))) return true;
  // A number stays the name, the tooltip says of what. A single letter, such as the N for north, tells less.
  const isClear = !tooltip || !/^\p{L}$/u.test(shownText(element));
  becomeButton(element, callObject(view.id, "IsEnabled", "Boolean") === true, tooltip, isClear);
  if (element.title !== (tooltip ?? "")) element.title = tooltip ?? "";
  // One of several choices, or what is switched on.
  element.ariaPressed = callObject(view.id, "IsActive", "Boolean") === true ? "true" : null;
  return true;
}

/** Whether it is chosen, or ticked. */
function describeChoice({ id, element }: NativeView): void {
  const isSelected = callObject(id, "IsSelected", "Boolean");
  if (isSelected === undefined) return;
  const isPartly = callObject(id, "IsPartlySelected", "Boolean") === true;
  element.ariaPressed = isPartly ? "mixed" : String(isSelected);
  element.ariaDisabled = callObject(id, "IsEnabled", "Boolean") === false ? "true" : null;
}

/** Whether it opens something, and has. */
function describeOpening({ id, element }: NativeView): void {
  const isExpanded = callObject(id, "IsExpanded", "Boolean");
  if (isExpanded === undefined) return;
  // A tree's row has nothing that pops up, and opens only when there is something beneath it.
  const hasChildren = callObject(id, "HasChildren", "Boolean");
  element.ariaHasPopup = hasChildren === undefined ? "true" : null;
  element.ariaExpanded = hasChildren === false ? null : String(isExpanded);
}

/** An empty button under a text field takes the presses beside it. Keys have the field itself. */
function onlyWidensField(element: HTMLElement): boolean {
  return (
    !element.querySelector(".view") && element.parentElement?.querySelector(":scope > .text-entry") != null
  );
}

/** Without a name of its own it only shows where to press. */
function isPartOfButton(element: HTMLElement): boolean {
  return !nameOf(element) && element.parentElement?.closest("[role=button]") != null;
}

/** A view that hears of taps is a button, unless it only holds what is to be used. */
function describeTappable(view: NativeView): void {
  const { element } = view;
  nameless.delete(view);
  const isNamed = element.role === "button" && Boolean(element.ariaLabel);
  const isOther = element.role || element.querySelector("[tabindex], input, textarea, select, iframe");
  if (isOther && !isNamed) return;
  const text = shownText(element);
  // A single letter or digit tells less.
  const tooltip = /^[\p{L}\p{N}]?$/u.test(text) ? callObject(view.id, "GetTooltip", "String") : "";
  // Its picture may be another by now, and with it what a press does.
  if (isNamed) element.ariaLabel = tooltip || nameOf(element) || element.ariaLabel;
  if (isOther) return;
  if (tooltip || nameOf(element)) becomeButton(element, true, tooltip, !tooltip);
  else nameless.add(view);
}

/** A text inside is the name, where it is clear. */
function becomeButton(
  element: HTMLElement,
  isEnabled: boolean,
  tooltip: string | undefined,
  isClear: boolean,
): void {
  const canBePressed = isEnabled && !element.classList.contains("untouchable");
  element.role = "button";
  element.tabIndex = canBePressed ? 0 : -1;
  element.ariaDisabled = canBePressed ? null : "true";
  const isNamedByText = isClear && shownText(element) !== "";
  element.ariaLabel = isNamedByText ? null : tooltip || nameOf(element);
  if (import.meta.env.DEV && !isNamedByText && !tooltip) tellOfNameless(element);
}

const toldNames = new Set<string>();

/** For developers: a picture's file name is no word for people. Each once. */
function tellOfNameless(element: HTMLElement): void {
  const name = element.ariaLabel ?? "";
  if (toldNames.has(name)) return;
  toldNames.add(name);
  console.warn(`A button without a tooltip or a text: ${name || element.dataset.id || "without a picture"}`);
}

/** A text that waits until a picture fails tells nobody anything. */
function shownText(element: HTMLElement): string {
  const text = element.textContent?.trim() ?? "";
  const hidden = '[style*="visibility: hidden"]';
  if (!text || !element.querySelector(hidden)) return text;
  const copy = element.cloneNode(true) as HTMLElement;
  for (const part of copy.querySelectorAll(hidden)) part.remove();
  return copy.textContent?.trim() ?? "";
}

/** The text, or what the images in it show. An arrow only says that there is more to choose from. */
function nameOf(element: HTMLElement): string {
  const pictures = element.querySelectorAll<HTMLElement>("[data-picture]:not([data-picture=dropdownarrow])");
  return element.textContent?.trim() || [...pictures].map(({ dataset }) => dataset.picture).join(" ");
}

/** No finger has this number. */
const keyPointer = -100;

function touchInTheMiddle(button: Element, type: "pointerdown" | "pointerup" | "pointercancel"): void {
  const { left, top, right, bottom } = button.getBoundingClientRect();
  // Of what can be seen of it: a table's row may be wider than the window.
  const clientX = (Math.max(left, 0) + Math.min(right, innerWidth)) / 2;
  const clientY = (Math.max(top, 0) + Math.min(bottom, innerHeight)) / 2;
  // What lies over the button protects it from keys as well.
  const target = type === "pointerdown" ? document.elementFromPoint(clientX, clientY) : button;
  if (!target || !button.contains(target)) return;
  // A row that holds controls is pressed beside them.
  const pressed = button.role === "button" ? target : button;
  pressed.dispatchEvent(
    new PointerEvent(type, { bubbles: true, pointerId: keyPointer, button: 0, clientX, clientY }),
  );
}

/** Of the field that people are typing in. */
function isOnCaption({ clientX, clientY }: MouseEvent): boolean {
  return (document.activeElement?.ariaLabelledByElements ?? []).some((caption) => {
    const { left, top, right, bottom } = caption.getBoundingClientRect();
    return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
  });
}

const buttonOf = (event: Event) => (event.target as Element).closest<ViewElement>(".view[role=button]");

export function listenToPressingKeys(): void {
  const { root } = appWindow;
  const onKey = (type: "pointerdown" | "pointerup") => (event: KeyboardEvent) => {
    if (event.key !== "Enter" && event.key !== " ") return;
    const target = event.target as Element;
    if (!target.matches(".view[role=button], .row > .view")) return;
    event.preventDefault();
    if (!event.repeat) touchInTheMiddle(target, type);
  };
  root.addEventListener("keydown", onKey("pointerdown"));
  root.addEventListener("keyup", onKey("pointerup"));
  // Nobody tells when a button's tooltip has changed.
  root.addEventListener("focusin", (event) => {
    const view = buttonOf(event)?.nativeView;
    if (view) considerButton(view);
  });
  root.addEventListener("focusout", (event) => {
    const button = buttonOf(event);
    if (button) touchInTheMiddle(button, "pointercancel");
  });
  // Screen readers click without a pointer.
  root.addEventListener("click", (event) => {
    const button = buttonOf(event);
    if (!button || (event as PointerEvent).pointerId >= 0) return;
    touchInTheMiddle(button, "pointerdown");
    touchInTheMiddle(button, "pointerup");
  });
  // A press leaves the focus where it is, so that the keyboard on a screen stays open.
  root.addEventListener("mousedown", (event) => {
    if (buttonOf(event) || isOnCaption(event)) event.preventDefault();
  });
}
