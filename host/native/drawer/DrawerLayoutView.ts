/**
 * A drawer that slides in over the content from the left. The layer opens and closes it, and so does the user: by a swipe,
 * which it follows, or by a tap beside the open drawer. While it is open, keys and screen readers find nothing else.
 */
import { notifyObject } from "../../bridge/layer.ts";
import { appWindow } from "../device/appWindow.ts";
import { usesKeys } from "../input/usesKeys.ts";
import { NativeView } from "../views/NativeView.ts";

/** As long as the styles let the drawer move. */
const movementTime = 200;
/** A swipe that opens the drawer starts this near to the left edge. */
const edge = 20;
/** How far a finger goes, and further than up or down, to make a swipe. */
const swipeLength = 16;
/** A finger that goes back by less than this hasn't changed its mind. */
const tremor = 12;

let open: DrawerLayoutView | null = null;
/** The one whose movement the layer hasn't been told of. */
let moving: DrawerLayoutView | null = null;
const openingListeners: (() => void)[] = [];

/** Calls each time that a drawer has opened, also when the user has pulled it, once the layer knows. */
export function whenDrawerOpens(listener: () => void): void {
  openingListeners.push(listener);
}
/** Tells the layer now how a drawer that moves will stand: what it is sent next counts from there. */
export function endDrawerMovement(): void {
  moving?.endMovement();
}

/** For the back button: closes the drawer that is open, if there is one. */
export function closeOpenDrawer(): boolean {
  const isOpen = open !== null;
  open?.View_CloseDrawer();
  return isOpen;
}

export class DrawerLayoutView extends NativeView {
  readonly #shade = document.createElement("div");
  #content: NativeView | null = null;
  #drawer: NativeView | null = null;
  /** Had the focus before the drawer opened. */
  #opener: HTMLElement | null = null;
  readonly #life = new AbortController();
  #movement: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    super();
    this.element.classList.add("drawer-layout");
    this.#shade.className = "drawer-shade";
    this.element.append(this.#shade);
    // The page hears of every finger, also where no view takes touches.
    const { signal } = this.#life;
    addEventListener("pointerdown", (event) => this.#onDown(event), { capture: true, signal });
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    if (open === this) open = null;
    if (moving === this) moving = null;
    clearTimeout(this.#movement);
    this.#life.abort();
  }

  View_AddContentContainer(content: NativeView): void {
    this.#content = content;
    content.View_AddToParent(this);
  }
  View_AddDrawer(drawer: NativeView): void {
    this.#drawer = drawer;
    drawer.View_AddToParent(this);
    drawer.element.classList.add("drawer");
    drawer.element.inert = true;
  }

  View_OpenDrawer(): void {
    this.#move(true);
  }
  View_CloseDrawer(): void {
    this.#move(false);
  }

  get #isOpen(): boolean {
    return open === this;
  }
  /** The layer hears of it when the movement is over. */
  #move(isOpen: boolean): void {
    if (!this.#drawer || isOpen === this.#isOpen) return;
    open = isOpen ? this : null;
    this.element.classList.toggle("open", isOpen);
    this.#moveFocus(this.#drawer.element, isOpen);
    clearTimeout(this.#movement);
    this.#movement = setTimeout(() => this.endMovement(), movementTime);
    moving = this;
  }
  #moveFocus(drawer: HTMLElement, isOpen: boolean): void {
    const focused = document.activeElement as HTMLElement | null;
    drawer.inert = !isOpen;
    if (this.#content) this.#content.element.inert = isOpen;
    const next = isOpen ? drawer.querySelector<HTMLElement>("[tabindex='0']") : this.#opener;
    this.#opener = isOpen ? focused : null;
    if (usesKeys()) next?.focus({ preventScroll: true });
  }
  endMovement(): void {
    clearTimeout(this.#movement);
    moving = null;
    notifyObject(this.id, this.#isOpen ? "_OnDrawerOpened" : "_OnDrawerClosed");
    if (this.#isOpen) for (const listener of openingListeners) listener();
  }

  #onDown(down: PointerEvent): void {
    const target = down.target as Node;
    // What lies over the layout keeps its touches.
    const isHere = this.element.contains(target) || target.contains(this.element);
    if (!this.#drawer || down.button !== 0 || !isHere) return;
    const isBeside = target === this.#shade;
    // Nobody else is to hear of a touch beside the drawer.
    if (isBeside) down.stopPropagation();
    else if (!this.#isOpen && Math.abs(down.clientX - appWindow.left - edge / 2) > edge / 2) return;

    const life = new AbortController();
    const { signal } = life;
    const listen = (
      name: "pointermove" | "pointerup" | "pointercancel",
      listener: (e: PointerEvent) => void,
    ) => addEventListener(name, (event) => event.pointerId === down.pointerId && listener(event), { signal });

    let start: number | null = null;
    let isToOpen = !this.#isOpen;
    /** As far as the finger has gone the way that it goes now. */
    let farthest = 0;
    listen("pointermove", ({ clientX, clientY, pointerId, pointerType }) => {
      if (start === null) {
        const x = clientX - down.clientX;
        const isSwipe = Math.abs(x) > Math.max(swipeLength, Math.abs(clientY - down.clientY));
        if (!isSwipe || x > 0 !== isToOpen) return;
        start = down.clientX + Math.sign(x) * swipeLength;
        farthest = clientX;
        // What the finger has pressed is pressed no more.
        target.dispatchEvent(new PointerEvent("pointercancel", { bubbles: true, pointerId, pointerType }));
      }
      const further = (clientX - farthest) * (isToOpen ? 1 : -1);
      if (further > 0 || further < -tremor) farthest = clientX;
      if (further < -tremor) isToOpen = !isToOpen;
      this.#follow(clientX - start);
    });
    listen("pointerup", () => {
      life.abort();
      if (start !== null) this.#letGo(isToOpen);
      else if (isBeside) this.#move(false);
    });
    listen("pointercancel", ({ isTrusted }) => {
      if (!isTrusted) return;
      life.abort();
      this.#letGo(this.#isOpen);
    });
  }

  /** Shows the drawer so far from where it stands. */
  #follow(distance: number): void {
    const drawer = this.#drawer as NativeView;
    const { width } = drawer.box;
    const shown = Math.min(Math.max(distance + (this.#isOpen ? width : 0), 0), width);
    this.element.classList.add("swiped");
    drawer.element.style.translate = `${shown - width}px`;
    this.#shade.style.opacity = String(shown / width);
  }
  #letGo(isOpen: boolean): void {
    this.element.classList.remove("swiped");
    for (const element of [this.#drawer?.element, this.#shade]) {
      element?.style.removeProperty("translate");
      element?.style.removeProperty("opacity");
    }
    this.#move(isOpen);
  }
}
