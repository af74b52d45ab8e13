/**
 * Something that is on or off. The layer knows the state from the reports alone, so each change is told at once, also one that
 * the layer has just asked for.
 */
import { callObject } from "../../bridge/layer.ts";
import { attempt, queue } from "../../bridge/queue.ts";
import { ControlView } from "./ControlView.ts";

function createSpan(className: string): HTMLSpanElement {
  const span = document.createElement("span");
  span.className = className;
  return span;
}

/** How far a finger goes to turn it, or to turn it back. */
const swipeLength = 10;

export class SwitchView extends ControlView<HTMLButtonElement> {
  #isOn = false;
  #reportedOn = false;
  #isSwiped = false;
  /** Few switches have any. */
  #texts: { on: HTMLSpanElement; off: HTMLSpanElement } | null = null;

  constructor() {
    super(document.createElement("button"), "switch");
    const { element } = this;
    element.role = "switch";
    element.ariaChecked = "false";
    element.addEventListener("click", ({ pointerId }) => {
      // A mouse clicks after a swipe, too.
      if (this.#isSwiped && pointerId >= 0) return;
      this.#turn(!this.#isOn);
      queue.enter("switch", () => this.#report());
    });
    element.addEventListener("pointerdown", (event) => this.#onDown(event));
  }

  /** Follows a swipe, and tells when the finger has left. */
  #onDown(down: PointerEvent): void {
    const life = new AbortController();
    const listen = (name: "pointermove" | "pointerup" | "pointercancel", listener: (x: number) => void) => {
      const onEvent = (event: PointerEvent) => event.pointerId === down.pointerId && listener(event.clientX);
      addEventListener(name, onEvent, life);
    };
    let turnedAt = down.clientX;
    this.#isSwiped = false;
    listen("pointermove", (x) => {
      if (Math.abs(x - turnedAt) < swipeLength) return;
      this.#isSwiped = true;
      this.#turn(x > turnedAt);
      turnedAt = x;
    });
    listen("pointerup", () => {
      life.abort();
      if (this.#isSwiped) queue.enter("switch", () => this.#report());
    });
    // The finger only passed by: it scrolls what the switch lies in.
    listen("pointercancel", () => {
      life.abort();
      if (this.#isSwiped) this.#turn(this.#reportedOn);
    });
  }

  #turn(isOn: boolean): void {
    this.#isOn = isOn;
    this.element.ariaChecked = String(isOn);
  }

  /** The layer may have turned it back before it heard of the user's change. */
  #report(): void {
    if (this.#isOn === this.#reportedOn) return;
    this.#reportedOn = this.#isOn;
    callObject(this.id, this.#isOn ? "_OnChecked" : "_OnUnchecked", "Boolean");
  }

  View_SetChecked(isOn: boolean): void {
    this.#turn(Boolean(isOn));
    attempt("switch", () => this.#report());
  }

  /** Both texts take room, so that the switch keeps its size. */
  #setText(state: "on" | "off", text: string): void {
    if (!this.#texts) {
      this.#texts = { on: createSpan("on"), off: createSpan("off") };
      const track = createSpan("track");
      // The state is told by the role.
      track.ariaHidden = "true";
      track.append(this.#texts.on, this.#texts.off);
      this.element.append(track);
    }
    this.#texts[state].textContent = text;
    this.contentChanged();
  }
  View_SetTextOn(text: string): void {
    this.#setText("on", text);
  }
  View_SetTextOff(text: string): void {
    this.#setText("off", text);
  }
  View_SetFontFamily(family: string): void {
    this.element.style.fontFamily = family;
    this.contentChanged();
  }
  View_SetTextSize(size: number): void {
    this.element.style.fontSize = `${size}px`;
    this.contentChanged();
  }
}
