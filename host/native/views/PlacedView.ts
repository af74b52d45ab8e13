/**
 * The element of a view, and where it is: it takes the frame that the solver found, and tells the solver how much room its
 * content wants.
 */
import type { Axis } from "../layout/Box.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { measureContents } from "../layout/measureContents.ts";
import { elementsIn, type Group } from "./groups.ts";
import { LateView } from "./LateView.ts";
import type { NativeView } from "./NativeView.ts";

export type { ViewElement } from "./LateView.ts";

/** In the parent, as the element shows it. */
export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface Size {
  width: number;
  height: number;
}

const unknown: Size = { width: -1, height: -1 };

export abstract class PlacedView extends LateView {
  /** The view that holds the element. */
  parent: NativeView | null = null;
  /** What the element lies in there, when there are many. */
  protected group: Group | null = null;
  /** How far the content is scrolled. Only views that scroll change it. */
  scrollX = 0;
  scrollY = 0;
  protected translationX = 0;
  protected translationY = 0;
  #slotX = 0;
  #slotY = 0;

  // What the element shows: its place inside the parent, and the frame it had then.
  #x = 0;
  #y = 0;
  #left = 0;
  #top = 0;
  #width = -1;
  #height = -1;

  /** The content's size in one line, and in the last width that was too narrow for that. */
  #natural = unknown;
  #wrapped = unknown;

  get frame(): Frame {
    return { x: this.#x, y: this.#y, width: this.#width, height: this.#height };
  }

  /** The element that holds the children's. */
  get content(): HTMLElement {
    return this.shell;
  }

  /** What moves the element away from its parent's left edge. */
  protected readonly leftStyle: "left" | "marginLeft" = "left";

  /** Called after the element got another size. */
  protected onResized(_width: number, _height: number): void {}

  /** Called after a layout that moved the view or its children, when the view scrolls. */
  onContentPlaced(): void {}

  /** Writes the solved frame. Children that follow something outside the view stay where that is. */
  place(): void {
    const { left, top, width, height } = this.box;
    const outer = this.parent?.box;
    const { style } = this.shell;
    const x = left - (outer?.left ?? 0) + this.#slotX;
    const y = top - (outer?.top ?? 0) + this.#slotY;
    if (this.group) this.group.changed();
    if (x !== this.#x) style[this.leftStyle] = `${x}px`;
    if (y !== this.#y) style.top = `${y}px`;
    this.#x = x;
    this.#y = y;
    const moved = this.#width >= 0 && (left !== this.#left || top !== this.#top);
    this.#left = left;
    this.#top = top;
    const resized = width !== this.#width || height !== this.#height;
    if (width !== this.#width) style.width = `${width}px`;
    if (height !== this.#height) style.height = `${height}px`;
    this.#width = width;
    this.#height = height;
    if (moved) for (const child of elementsIn(this.content)) child.nativeView?.place();
    if (resized) this.onResized(width, height);
  }

  /** For lists and pagers: moves the element, with all in it, away from where the solver has it. */
  setSlot(x: number, y: number): void {
    if (x === this.#slotX && y === this.#slotY) return;
    this.#slotX = x;
    this.#slotY = y;
    if (this.#width >= 0) this.place();
  }

  override seenAt(axis: Axis): number {
    const horizontal = axis === "x";
    const moved = horizontal ? this.translationX + this.#slotX : this.translationY + this.#slotY;
    const position = this.box.currentPosition(axis) + moved;
    const { parent } = this;
    if (!parent) return position;
    const scrolled = horizontal ? parent.scrollX : parent.scrollY;
    return position + parent.seenAt(axis) - parent.box.currentPosition(axis) - scrolled;
  }

  // Natural size: what the content takes by itself, padding included.

  override contentChanged(): void {
    this.#natural = this.#wrapped = unknown;
    super.contentChanged();
  }

  /** Whether the content makes do with less width than it wants, and takes another height for it. */
  protected get adaptsToWidth(): boolean {
    return true;
  }

  /** Along "x" with that much room, along "y" in that width. A view that has no width yet may still get all it wants. */
  naturalSize(axis: Axis, width: number): number {
    if (!this.isMeasured) measureContents([{ view: this }]);
    const { width: wanted, height } = this.#natural;
    if (axis === "x")
      return this.adaptsToWidth ? Math.min(wanted, width) : layoutPass.widthInWindow(this, wanted);
    if (width <= 0 || width >= wanted || !this.adaptsToWidth) return height;
    if (width !== this.#wrapped.width) {
      // Until it is read with all others, the height of one line stands in.
      if (layoutPass.wrapLater(this, width)) return height;
      measureContents([{ view: this, width }]);
    }
    return this.#wrapped.height;
  }

  get isMeasured(): boolean {
    return this.#natural !== unknown;
  }

  /** Takes the size that was found, without a width or in that one. */
  setContentSize({ width, height }: Size, givenWidth?: number): void {
    if (givenWidth === undefined) this.#natural = { width, height };
    else this.#wrapped = { width: givenWidth, height };
  }

  /** Where the size doesn't come from what the element holds, the view knows it by itself, maybe by the width it has. */
  knownContentSize(_width?: number): Size | null {
    return null;
  }

  /** The element once more, as large as its content wants to be, in the width if there is one. */
  copyContent(width?: number): HTMLElement {
    const copy = this.element.cloneNode(true) as HTMLElement;
    const { style } = copy;
    style.width = width === undefined ? "max-content" : `${width}px`;
    style.height = "auto";
    style.transform = "";
    return copy;
  }

  /** Reads the size off such a copy. */
  readContentSize(copy: HTMLElement): Size {
    const { width, height } = copy.getBoundingClientRect();
    return { width: Math.ceil(width), height: Math.ceil(height) };
  }
}
