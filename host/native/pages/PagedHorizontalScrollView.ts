/**
 * Pages side by side, through which the user swipes one at a time. The layer makes a page when it comes near and lets it go
 * when it is far. The browser scrolls, and stops at pages by itself.
 */
import { callObject, type ResultKind, type Values } from "../../bridge/layer.ts";
import { attempt, queue } from "../../bridge/queue.ts";
import { listenToMouseSwipes } from "../input/mouseSwipes.ts";
import { NativeView } from "../views/NativeView.ts";

type Question = "getCount" | "instantiateItem" | "destroyItem" | "onPageSelected";

export class PagedHorizontalScrollView extends NativeView {
  /** Those that the layer has made, by position. */
  readonly #pages = new Map<number, NativeView>();
  /** Where scrolling may end: one element a page, whether it is made or not. */
  readonly #stops: HTMLElement[] = [];
  #current = 0;
  /** Where the layer wants to go. */
  #wanted: number | undefined;
  /** What the layer was told last. */
  #reported = 0;
  /** Where the current page was when it was shown last. */
  #offset = -1;
  #updateWaits = false;

  constructor() {
    super(undefined, true);
    const { element } = this;
    element.classList.add("scroll-x", "pages");
    // For the arrow keys.
    element.tabIndex = 0;
    element.addEventListener("scroll", () => this.#onScrolled());
    element.addEventListener("scrollend", () => this.#onSettled());
    listenToMouseSwipes(element, (direction) => this.#turn(direction));
  }

  View_PagedHorizontalScrollViewUpdate(): void {
    this.#updateLater();
  }
  View_PagedHorizontalScrollViewSetCurrentPage(page: number): void {
    this.#wanted = page;
    this.#updateLater();
  }
  protected override onResized(): void {
    this.#updateLater();
  }

  #ask<Kind extends ResultKind>(question: Question, kind: Kind, ...values: Values<Kind>): any {
    return callObject(this.id, `_PortableUiPagedHorizontalScrollViewAdapter_${question}`, kind, ...values);
  }

  #updateLater(): void {
    if (this.#updateWaits) return;
    this.#updateWaits = true;
    queue.addAfterLayout("pages", () => {
      this.#updateWaits = false;
      if (!this.destroyed) this.#update();
    });
  }

  #update(): void {
    this.#setCount(this.#ask("getCount", "Integer") ?? 0);
    const last = this.#stops.length - 1;
    if (last >= 0) {
      this.#current = Math.min(Math.max(this.#wanted ?? this.#current, 0), last);
      this.#wanted = undefined;
    }
    this.#makePages();
    for (const [position, page] of this.#pages) page.setSlot(position * this.box.width, 0);
    this.#showCurrent();
    this.#reportCurrent();
  }

  #setCount(count: number): void {
    while (this.#stops.length > count) this.#stops.pop()?.remove();
    while (this.#stops.length < count) {
      const stop = document.createElement("div");
      this.#stops.push(stop);
      this.element.append(stop);
    }
    this.element.classList.toggle("overflows", count > 1);
  }

  /** Moves on to a neighbour; what is further away, or in another place than before, shows at once. */
  #showCurrent(): void {
    const { width } = this.box;
    const offset = this.#current * width;
    // A swipe that is under way goes on.
    if (offset === this.#offset) return;
    const isNeighbour = this.#offset >= 0 && Math.abs(offset - this.#offset) === width;
    this.#offset = offset;
    this.element.scrollTo({ left: offset, behavior: isNeighbour ? "auto" : "instant" });
  }

  #turn(direction: 1 | -1): void {
    this.element.scrollBy({ left: direction * this.box.width });
  }

  get #nearest(): number {
    return this.box.width > 0 ? Math.round(this.scrollX / this.box.width) : this.#current;
  }

  /** Has the layer make the pages around the current one and the one that shows, and let the others go. */
  #makePages(): void {
    const centers = [this.#current, this.#nearest];
    const isNear = (position: number) => centers.some((center) => Math.abs(center - position) <= 1);
    for (const position of [...this.#pages.keys()]) {
      if (position < this.#stops.length && isNear(position)) continue;
      this.#pages.delete(position);
      attempt("page", () => this.#ask("destroyItem", "Boolean", position));
    }
    for (const position of this.#stops.keys()) {
      if (isNear(position) && !this.#pages.has(position)) attempt("page", () => this.#makePage(position));
    }
  }
  #makePage(position: number): void {
    const page: NativeView | null = this.#ask("instantiateItem", "Platform", position);
    if (!page) return;
    this.#pages.set(position, page);
    page.setSlot(position * this.box.width, 0);
    this.#stops[position].after(page.element);
  }

  #onScrolled(): void {
    const before = this.#nearest;
    this.scrollX = this.element.scrollLeft;
    if (this.#nearest !== before) this.#updateLater();
  }
  #onSettled(): void {
    // It may be told late, when the pages have gone on.
    this.scrollX = this.element.scrollLeft;
    this.#current = this.#nearest;
    this.#offset = this.#current * this.box.width;
    this.#updateLater();
  }
  #reportCurrent(): void {
    if (this.#current === this.#reported || this.#stops.length === 0) return;
    this.#reported = this.#current;
    this.#ask("onPageSelected", "Boolean", this.#current);
  }
}
