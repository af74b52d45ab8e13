/**
 * A view with an element on the page. The solver gives its place; everything else that the layer says about its look ends
 * in a style. Setters only write: nothing here reads the page while the layer works. Every control builds on this class.
 */

import { considerFront, modalChanged } from "../input/inFront.ts";
import { considerButton, considerNames } from "../input/pressing.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { fillLater } from "./farOff.ts";
import { appendTo, ungroup } from "./groups.ts";
import { PlacedView, type ViewElement } from "./PlacedView.ts";
import { endScrollIndicator } from "./scrollIndicator.ts";

/** Sides and corners as the layer's bit sets name them. */
const borders = { left: 1, top: 2, right: 4, bottom: 8 };
const corners = { topLeft: 1, topRight: 2, bottomLeft: 4, bottomRight: 8 };

const gradientDirections: Record<string, string> = {
  LEFT_RIGHT: "to right",
  TL_BR: "to bottom right",
  TOP_BOTTOM: "to bottom",
  TR_LB: "to bottom left",
  RIGHT_LEFT: "to left",
  BR_LT: "to top left",
  BOTTOM_TOP: "to top",
  BL_TR: "to top right",
};

/** The layer packs a colour as red, green, blue and alpha into 32 bits, signed or not. */
export function cssColor(rgba: number): string {
  const digits = (rgba >>> 0).toString(16).padStart(8, "0");
  return `#${digits.endsWith("ff") ? digits.slice(0, 6) : digits}`;
}

function border(wanted: number, rgba: number, sides: number): string {
  // A shadow that is thinner than a dot of the screen isn't drawn.
  const width = Math.max(wanted, 1 / devicePixelRatio);
  const color = cssColor(rgba);
  if (sides === 15) return `inset 0 0 0 ${width}px ${color}`;
  const lines = [
    sides & borders.left && `inset ${width}px 0 ${color}`,
    sides & borders.top && `inset 0 ${width}px ${color}`,
    sides & borders.right && `inset ${-width}px 0 ${color}`,
    sides & borders.bottom && `inset 0 ${-width}px ${color}`,
  ];
  return lines.filter(Boolean).join(", ");
}

export class NativeView extends PlacedView {
  /** Whether taps and long presses on the view are told to the layer. */
  gestures = false;

  /** Controls take touches always, other views while they have a background. */
  readonly #isControl: boolean;
  #backgroundImage = "";
  #border = "";
  #borderWidth = 0;
  #borderColor = 0;
  #borderSides = 0;
  #rotation = 0;
  // The highest and lowest level among the children, once one was brought to the front or sent to the back.
  #front = 0;
  #back = 0;
  #wasOnPage = false;
  /** Whether children wait to be attached: others must come after them. */
  #hasWaiting = false;

  /** With the element, or the class, that it has besides. */
  constructor(element: HTMLElement | string = "", isControl = false) {
    const shell = typeof element === "string" ? null : element;
    const className = isControl ? "view control" : "view";
    super(shell, element && !shell ? `${className} ${element}` : className);
    if (shell) this.shell.nativeView = this;
    this.#isControl = isControl;
  }
  protected override onMade(shell: ViewElement): void {
    shell.nativeView = this;
    if (this.box.width >= 0) layoutPass.placeNow(this);
  }

  // Life.

  View_OnCreate(): this {
    return this;
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    modalChanged(this);
    // What lies inside leaves the page together with it.
    if (!this.parent?.destroyed) this.#detach();
  }

  /** A name for tests and people who look at the page. Several views may have the same. */
  View_SetId(id: string): void {
    this.setData("id", id);
  }

  // Tree.

  View_AddToParent(parent: NativeView): void {
    this.parent = parent;
    this.box.parent = parent.box;
    considerNames(parent);
    if (parent.#front > 0) this.setStyle("zIndex", String(parent.#front));
    // With the same frame, its place in another parent is another.
    if (this.box.width >= 0) layoutPass.placeAgain(this);
    parent.#hasWaiting ||= parent.isOnPage;
    if (parent.#hasWaiting) layoutPass.attachLater(this);
    else if (parent.isMade) this.attach();
    else parent.keep(this);
  }

  override contentChanged(): void {
    super.contentChanged();
    considerNames(this);
  }

  attach(): void {
    const { parent } = this;
    if (!parent) return;
    parent.#hasWaiting = false;
    if (!parent.isFilled) parent.fill();
    // The parent may have moved since the element was made.
    if (this.isMade && this.box.width >= 0) layoutPass.placeNow(this);
    if (!this.isFilled && parent.isFarOff(this)) fillLater(this);
    else this.fillInSight();
    this.group = appendTo(parent.content, this);
    if (this.#wasOnPage) this.restoreScrolling();
  }

  /** Whether the child is out of sight, so that what is in it can come a moment later. */
  isFarOff(child: NativeView): boolean {
    return this.parent?.isFarOff(child) ?? false;
  }

  /** As `fill`, on the way to the page: what is out of sight may wait. */
  protected fillInSight(): void {
    this.fill();
  }
  /** Whether people see that something in the view is still to come. */
  get lacksContent(): boolean {
    return !this.parent?.isFarOff(this);
  }

  /** Elements that leave the page lose their scroll offsets. To be called when they are back. */
  restoreScrolling(): void {
    for (const element of [
      this.element,
      ...this.element.querySelectorAll<ViewElement>(".scroll-x, .scroll-y"),
    ]) {
      const { scrollX: left = 0, scrollY: top = 0 } = element.nativeView ?? {};
      if (left || top) element.scrollTo({ left, top, behavior: "instant" });
    }
  }

  /** The parent attaches the element itself, where and when it shows it. */
  override View_SetParent(parent: NativeView): void {
    super.View_SetParent(parent);
    this.parent = parent;
  }

  #detach(): void {
    this.parent?.letGo(this);
    if (this.group) this.group.remove(this);
    else if (this.isMade) this.shell.remove();
    this.group = null;
  }

  View_RemoveFromParent(_parent?: NativeView): void {
    layoutPass.dontAttach(this);
    this.#wasOnPage ||= this.isOnPage;
    this.#detach();
    this.parent = null;
    modalChanged(this);
    // Its level was one among the children there.
    if (!this.destroyed) this.setStyle("zIndex", "");
  }

  // Levels instead of the elements' order: an element that is moved loses its scroll offset, its focus and its frames.
  View_BringToFront(): void {
    if (!this.parent) return;
    this.#setLevel(++this.parent.#front);
    considerFront(this);
  }
  View_SendToBack(): void {
    if (this.parent) this.#setLevel(--this.parent.#back);
  }
  #setLevel(level: number): void {
    const { content } = this.parent as NativeView;
    content.style.isolation = "isolate";
    if (this.group) ungroup(content);
    this.setStyle("zIndex", String(level));
  }

  // Look.

  View_SetBackgroundColor(rgba: number): void {
    this.#setBackground(cssColor(rgba), "");
    this.#takeTouches(true);
    // Nothing to see: it is there for the touches. Or it shows by its colour whether it is chosen, or what it stands for.
    if (rgba === 0 || (this.isMade && (this.shell.ariaPressed || this.shell.ariaLabel))) considerButton(this);
  }
  View_UnsetBackground(): void {
    this.#setBackground("", "");
    this.#takeTouches(false);
  }
  View_SetBackgroundGradientLinear(orientation: string, colors: string): void {
    const stops = colors.split(",").map((color) => cssColor(Number(color)));
    const direction = gradientDirections[orientation] ?? "to right";
    this.#setBackground("", `linear-gradient(${direction}, ${stops.join(", ")})`);
    this.#takeTouches(true);
    this.#considerState();
  }
  /** The two properties are far cheaper than their shorthand. */
  #setBackground(color: string, image: string): void {
    this.setStyle("backgroundColor", color);
    if (image !== this.#backgroundImage) this.setStyle("backgroundImage", image);
    this.#backgroundImage = image;
  }

  /** Drawn inside the bounds, over the background and under the children, whose places don't change by it. */
  View_SetBorder(width: number, rgba: number, sides: number): void {
    // It comes again with each background.
    if (width === this.#borderWidth && rgba === this.#borderColor && sides === this.#borderSides) return;
    this.#borderWidth = width;
    this.#borderColor = rgba;
    this.#borderSides = sides;
    const isSeen = width > 0 && (rgba & 0xff) !== 0;
    const shadow = isSeen ? border(width, rgba, sides) : "";
    if (shadow !== this.#border) this.setStyle("boxShadow", shadow);
    this.#border = shadow;
  }

  View_SetCornerRadius(radius: number, mask: number): void {
    const at = (corner: number) => (mask & corner ? `${radius}px` : "0");
    const { topLeft, topRight, bottomRight, bottomLeft } = corners;
    const radii =
      mask === 15 ? `${radius}px` : [topLeft, topRight, bottomRight, bottomLeft].map(at).join(" ");
    this.setStyle("borderRadius", radii);
    this.#considerState();
  }

  View_SetOpacity(opacity: number): void {
    this.setStyle("opacity", opacity === 1 ? "" : String(opacity));
    this.#considerState();
  }
  /** Buttons look different when they are disabled, active or open, and nobody else tells of it. */
  #considerState(): void {
    if (this.isMade && this.shell.role) considerButton(this);
  }
  View_SetRotation(degrees: number): void {
    this.#rotation = degrees;
    this.#transform();
  }
  /** Shares of the view's size. */
  View_SetAnchorPoint(x: number, y: number): void {
    this.setStyle("transformOrigin", `${x * 100}% ${y * 100}%`);
  }
  View_SetXTranslation(x: number): void {
    this.translationX = x;
    this.#transform();
  }
  View_SetYTranslation(y: number): void {
    this.translationY = y;
    this.#transform();
  }
  #transform(): void {
    const x = this.translationX;
    const y = this.translationY;
    const move = x || y ? `translate(${x}px, ${y}px)` : "";
    this.setStyle("transform", this.#rotation ? `${move} rotate(${this.#rotation}deg)` : move);
    if (this.group && this.parent) ungroup(this.parent.content);
  }

  /** A hidden view keeps its frame. Shown, it is seen as far as its parents are. */
  View_Hide(): void {
    this.setStyle("visibility", "hidden");
    endScrollIndicator(this);
    modalChanged(this);
  }
  View_Show(): void {
    this.setStyle("visibility", "");
    modalChanged(this);
  }

  // Input.

  #takeTouches(on: boolean): void {
    if (!this.#isControl) this.setStyle("pointerEvents", on ? "auto" : "");
  }
  /** Touches pass through the view and all that is in it. */
  View_SetDisableTouches(disabled: boolean): void {
    this.toggleClass("untouchable", disabled);
    if (this.isMade && this.shell.role) considerButton(this);
  }
  View_SetEnableGestures(enabled: boolean): void {
    this.gestures = enabled;
    considerButton(this);
  }
  /** A disabled view takes no touches, nor does anything in it. */
  setEnabled(enabled: boolean): void {
    this.toggleClass("disabled", !enabled);
    if (this.isMade || !enabled) this.shell.ariaDisabled = enabled ? null : "true";
  }
  setSelected(selected: boolean): void {
    this.toggleClass("selected", selected);
    this.parent?.onChildSelected(this, selected);
  }
  /** For lists, which tell which of their rows are. */
  protected onChildSelected(_view: NativeView, _isSelected: boolean): void {}
}
