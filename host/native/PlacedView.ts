/**
 * The element of a view, and where it is: it takes the frame that the solver found, and tells the solver how much room its
 * content wants.
 */
import { appWindow } from "./appWindow.ts";
import type { Axis } from "./layout/Box.ts";
import { layoutPass } from "./layoutPass.ts";
import type { NativeView } from "./NativeView.ts";
import { ViewProxy } from "./ViewProxy.ts";

/** An element of a view leads back to it. Elements inside a control may have none: look at their ancestors. */
export interface ViewElement extends HTMLElement {
  nativeView?: NativeView;
}

interface Size {
  width: number;
  height: number;
}

const unknown: Size = { width: -1, height: -1 };

export abstract class PlacedView extends ViewProxy {
  readonly element: ViewElement;
  /** The view that holds the element. */
  parent: NativeView | null = null;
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
  /** Whether the element has another size than its frame, since it was measured. */
  #loose = false;

  /** The content's size in one line, and in the last width that was too narrow for that. */
  #natural = unknown;
  #wrapped = unknown;

  constructor(element: HTMLElement) {
    super();
    this.element = element;
  }

  /** The element that holds the children's. */
  get content(): HTMLElement {
    return this.element;
  }

  protected cssHeight(height: number): string {
    return `${height}px`;
  }

  /** Called after the element got another size. */
  protected onResized(_width: number, _height: number): void {}

  /** Called after a layout that moved the view or its children, when the view scrolls. */
  onContentPlaced(): void {}

  /** Writes the solved frame. Children that follow something outside the view stay where that is. */
  place(): void {
    const { left, top, width, height } = this.box;
    const outer = this.parent?.box;
    const { style } = this.element;
    const x = left - (outer?.left ?? 0) + this.#slotX;
    const y = top - (outer?.top ?? 0) + this.#slotY;
    if (x !== this.#x) style.left = `${x}px`;
    if (y !== this.#y) style.top = `${y}px`;
    this.#x = x;
    this.#y = y;
    const moved = this.#width >= 0 && (left !== this.#left || top !== this.#top);
    this.#left = left;
    this.#top = top;
    const resized = width !== this.#width || height !== this.#height;
    if (width !== this.#width || this.#loose) style.width = `${width}px`;
    if (height !== this.#height || this.#loose) style.height = this.cssHeight(height);
    this.#width = width;
    this.#height = height;
    this.#loose = false;
    if (moved) for (const child of this.content.children) (child as ViewElement).nativeView?.place();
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

  // Natural size: what the content takes by itself, padding included. A layout pass asks many views at once: it loosens
  // all of them first, then reads them, so that the browser computes the page once.

  override contentChanged(): void {
    this.#natural = this.#wrapped = unknown;
    super.contentChanged();
  }

  /** Along the axis; for "y", in the given width. */
  naturalSize(axis: Axis, width: number): number {
    if (!this.isMeasured) {
      this.loosen();
      this.measureNatural();
    }
    if (axis === "x") return this.#natural.width;
    if (width < 0 || width >= this.#natural.width) return this.#natural.height;
    if (width !== this.#wrapped.width) {
      // Until it is read with all others, the height of one line stands in.
      if (layoutPass.wrapLater(this, width)) return this.#natural.height;
      this.loosen(width);
      this.measureWrapped(width);
    }
    return this.#wrapped.height;
  }

  get isMeasured(): boolean {
    return this.#natural !== unknown;
  }

  /** Lets the content take the room it wants, at most the given width, until the next `place`. */
  loosen(width?: number): void {
    const { style } = this.element;
    style.width = width === undefined ? "max-content" : `${width}px`;
    style.height = "auto";
    this.#loose = true;
    layoutPass.restore(this);
  }
  measureNatural(): void {
    this.#natural = this.#onPage();
  }
  measureWrapped(width: number): void {
    this.#wrapped = { width, height: this.#onPage().height };
  }

  /** The loosened element's size. A control whose shape doesn't follow from its content answers for itself. */
  protected measure(): Size {
    const { width, height } = this.element.getBoundingClientRect();
    return { width: Math.ceil(width), height: Math.ceil(height) };
  }

  /** Only what is on the page has a size: a view that isn't yet is put there for the moment. */
  #onPage(): Size {
    if (this.element.isConnected) return this.measure();
    let top: HTMLElement = this.element;
    while (top.parentElement) top = top.parentElement;
    appWindow.root.append(top);
    const size = this.measure();
    top.remove();
    return size;
  }
}
