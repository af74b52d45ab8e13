/**
 * Of each view in a long page the browser wants to know whether it is near. Where a view has hundreds of children, most of them lie in
 * groups, and only the groups are asked. A group is no view: its children are their parent's as before, with the same places.
 */
import type { NativeView } from "./NativeView.ts";
import type { Frame, ViewElement } from "./PlacedView.ts";

/** So many children come before the first group. */
const before = 100;
const groupSize = 50;

export class Group {
  readonly element = document.createElement("div");
  /** Stands where the parent's corner is, so that the children needn't know of the group. */
  readonly origin = document.createElement("div");
  /** In the parent: all that the children cover. */
  frame: Frame = { x: 0, y: 0, width: 0, height: 0 };

  constructor() {
    this.element.className = "group";
    this.element.append(this.origin);
    groups.set(this.element, this);
  }

  /** To be called when a child has another frame. */
  changed(): void {
    changedGroups.add(this);
  }

  remove(view: NativeView): void {
    view.shell.remove();
    if (this.origin.childElementCount === 0) this.element.remove();
    else this.changed();
  }

  place(): void {
    const frames = [...this.origin.children].flatMap(
      (element) => (element as ViewElement).nativeView?.frame ?? [],
    );
    const x = Math.min(...frames.map((frame) => frame.x));
    const y = Math.min(...frames.map((frame) => frame.y));
    const width = Math.max(...frames.map((frame) => frame.x + frame.width)) - x;
    const height = Math.max(...frames.map((frame) => frame.y + frame.height)) - y;
    this.frame = { x, y, width, height };
    const px = (value: number) => `${value}px`;
    Object.assign(this.element.style, { left: px(x), top: px(y), width: px(width), height: px(height) });
    Object.assign(this.origin.style, { left: px(-x), top: px(-y) });
  }
}

const groups = new WeakMap<Element, Group>();
const changedGroups = new Set<Group>();

/** Once the children have their frames. */
export function placeGroups(): void {
  for (const group of changedGroups) if (group.element.parentElement) group.place();
  changedGroups.clear();
}

/** Adds the view's element as the last one, and gives the group that it has come into. */
export function appendTo(content: HTMLElement, view: NativeView): Group | null {
  const last = content.lastElementChild;
  let group = (last && groups.get(last)) ?? null;
  if (!group && content.childElementCount < before) {
    content.append(view.shell);
    return null;
  }
  if (!group || group.origin.childElementCount >= groupSize) {
    group = new Group();
    content.append(group.element);
  }
  group.origin.append(view.shell);
  group.changed();
  const { transform, zIndex } = view.shell.style;
  if (transform || zIndex) ungroup(content);
  return group;
}

/** A group cuts off what leaves it, and its children come to the front only in it. Where any does, there are none from then on. */
export function ungroup(content: HTMLElement): void {
  content.classList.add("ungrouped");
}

/** The children's elements, in their order, whether they lie in groups or not. */
export function* elementsIn(content: HTMLElement): Generator<ViewElement> {
  for (const element of content.children) {
    const group = groups.get(element);
    if (group) yield* group.origin.children as Iterable<ViewElement>;
    else yield element as ViewElement;
  }
}

/** Where an element that lies right in a view, a child's or a group's, is in there. */
export const frameOf = (element: ViewElement): Frame | undefined =>
  groups.get(element)?.frame ?? element.nativeView?.frame;
