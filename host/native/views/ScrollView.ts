/** A view whose children scroll along one axis. The browser scrolls; the offset is kept here, so that reads cost nothing. */
import type { Axis, Box } from "../layout/Box.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { afterPaint } from "./afterPaint.ts";
import { fillAround, fillLater, fillSeen } from "./farOff.ts";
import { frameOf } from "./groups.ts";
import { NativeView } from "./NativeView.ts";
import type { ViewElement } from "./PlacedView.ts";
import { endScrollIndicator, showScrollIndicator } from "./scrollIndicator.ts";

const sizeOf = { x: "width", y: "height" } as const;

// In milliseconds. What glides has a new offset in each frame, or in the one after it; frames may take long.
const glidePause = 60;
const longestFrame = 2000;

/** Fewer views aren't worth the trouble. */
const few = 20;

export class ScrollView extends NativeView {
  readonly #axis: Axis;
  /** When it last followed a finger, or went on after one had left. */
  #movedAt = Number.NEGATIVE_INFINITY;
  #isHeld = false;
  #enabled = true;
  #isLong = false;
  /** Where the page ends, as long as the views there are still to come: people can scroll to them. */
  #end: HTMLElement | null = null;

  constructor(axis: Axis) {
    super(axis === "y" ? "scroll-y" : "scroll-x", true);
    this.#axis = axis;
    this.box.scrolls = axis;
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    endScrollIndicator(this);
  }

  override isFarOff({ box }: NativeView): boolean {
    const own = this.box[this.#axis];
    const { position, size } = box[this.#axis];
    const start = own.position + this.#offset;
    const isKnown = own.size > 0 && size >= 0;
    if (isKnown && (position >= start + own.size || position + size <= start)) return true;
    return super.isFarOff(this);
  }

  /** Many views at the end of a long page come later altogether. */
  protected override fillInSight(): void {
    const { waiting } = this;
    let count = waiting.length;
    while (count > 0 && this.isFarOff(waiting[count - 1])) count--;
    const others = waiting.slice(count);
    if (others.length < few) {
      this.fill();
      return;
    }
    this.fillFirst(count);
    const start = this.box[this.#axis].position;
    const ends = others.map(({ box }) => box[this.#axis].position + box[this.#axis].size - start);
    this.#end = document.createElement("div");
    this.#end.className = "end";
    this.#end.style[this.#axis === "y" ? "top" : "left"] = `${Math.max(...ends) - 1}px`;
    this.shell.append(this.#end);
    fillLater(this);
  }
  override fill(): void {
    this.#end?.remove();
    this.#end = null;
    super.fill();
  }
  override get lacksContent(): boolean {
    return super.lacksContent && (!this.#end || this.waiting.some((view) => !this.isFarOff(view)));
  }

  override onContentPlaced(): void {
    const { position, size } = this.box[this.#axis];
    const overflows = (child: Box) => child[this.#axis].position + child[this.#axis].size > position + size;
    const isLong = [...this.box.children].some(overflows);
    this.toggleClass("overflows", this.#enabled && isLong);
    if (isLong === this.#isLong) return;
    this.#isLong = isLong;
    afterPaint(() => this.toggleClass("long", this.#isLong));
  }

  /** Whether the user has scrolled, and the page hasn't told yet. What the layer asks for is known at once. */
  get isAhead(): boolean {
    const offset = this.#axis === "y" ? this.element.scrollTop : this.element.scrollLeft;
    return Math.abs(offset - this.#offset) >= 1;
  }
  /** To be called before `onScrolled`. */
  noteFinger(isHeld: boolean): void {
    const now = performance.now();
    if (!isHeld && (now - this.#movedAt > longestFrame || !this.isAhead)) return;
    this.#isHeld = isHeld;
    this.#movedAt = now;
  }
  /** Whether it goes on by itself, after a finger has moved it. */
  get isGliding(): boolean {
    const age = performance.now() - this.#movedAt;
    return (age < glidePause && !this.#isHeld) || (age < longestFrame && this.isAhead);
  }

  /** The page tells of a new offset, from whatever cause. */
  onScrolled(): void {
    const before = this.#offset;
    this.scrollX = this.element.scrollLeft;
    this.scrollY = this.element.scrollTop;
    fillSeen();
    this.#renderAfterLeap(before);
    showScrollIndicator(this, this.#axis);
  }

  getScrollX(): number {
    return this.scrollX;
  }
  getScrollY(): number {
    return this.scrollY;
  }

  /** The page has scrolled, and not for a finger. */
  keepOffset(): void {
    this.#offset = this.#axis === "y" ? this.element.scrollTop : this.element.scrollLeft;
  }

  /** Offsets beyond the content end at its edge, which is known once the layout is done. */
  scrollTo(offset: number): void {
    if (!layoutPass.needed) {
      this.#scroll(offset);
      return;
    }
    if (Number.isFinite(offset)) this.#offset = Math.max(offset, 0);
    layoutPass.afterNext(() => this.#scroll(offset));
  }
  #scroll(offset: number): void {
    // Only what is on the page can be scrolled.
    fillAround(this);
    const { element } = this;
    const edge = this.#axis === "y" ? "scrollTop" : "scrollLeft";
    const before = element[edge];
    element[edge] = Math.min(offset, this.#axis === "y" ? element.scrollHeight : element.scrollWidth);
    this.#offset = element[edge];
    fillSeen();
    this.#renderAfterLeap(before);
  }
  get #offset(): number {
    return this.#axis === "y" ? this.scrollY : this.scrollX;
  }
  set #offset(offset: number) {
    if (this.#axis === "y") this.scrollY = offset;
    else this.scrollX = offset;
  }

  /**
   * The browser would find only with the next frame that groups from far off are in sight. Lists, which hold their rows
   * elsewhere, have none far off.
   */
  #renderAfterLeap(before: number): void {
    const axis = this.#axis;
    const { size } = this.box[axis];
    if (Math.abs(this.#offset - before) <= size || this.content !== this.element) return;
    const { children } = this.element;
    const only = children.length === 1 ? (children[0] as ViewElement) : null;
    const start = this.#offset - (only ? (frameOf(only)?.[axis] ?? 0) : 0);
    const inSight = [...((only ?? this.element).children as Iterable<ViewElement>)].filter((element) => {
      const frame = frameOf(element);
      return frame && frame[axis] < start + size && frame[axis] + frame[sizeOf[axis]] > start;
    });
    for (const { style } of inSight) style.contentVisibility = "visible";
    const leaveToBrowser = () => {
      for (const { style } of inSight) style.contentVisibility = "";
    };
    requestAnimationFrame(() => requestAnimationFrame(leaveToBrowser));
  }

  View_ScrollToTop(): void {
    this.scrollTo(0);
  }
  View_ScrollToLeft(): void {
    this.scrollTo(0);
  }
  View_ScrollToBottom(): void {
    this.scrollTo(Number.POSITIVE_INFINITY);
  }
  View_ScrollToRight(): void {
    this.scrollTo(Number.POSITIVE_INFINITY);
  }
  View_ScrollScrollViewToVerticalOffset(offset: number): void {
    this.scrollTo(offset);
  }
  View_ScrollToHorizontalOffset(offset: number): void {
    this.scrollTo(offset);
  }

  View_SetScrollingEnabled(enabled: number): void {
    this.#enabled = enabled !== 0;
    this.toggleClass("scrolling-off", !this.#enabled);
    this.onContentPlaced();
  }
  View_VerticalScrollView_FlashScrollIndicators(): void {
    this.#flashIndicator();
  }
  View_HorizontalScrollView_FlashScrollIndicators(): void {
    this.#flashIndicator();
  }
  /** The view may only just have come, without a size yet. */
  #flashIndicator(): void {
    const show = () => showScrollIndicator(this, this.#axis);
    if (layoutPass.needed) layoutPass.afterNext(show);
    else show();
  }
}

/** To be called when the page has scrolled by itself, as it does to show a field: whoever asks where something is now knows. */
export function keepOffsetsAround(view: NativeView): void {
  for (let outer = view.parent; outer; outer = outer.parent) {
    if (outer instanceof ScrollView) outer.keepOffset();
  }
}
