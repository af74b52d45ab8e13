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

export class SwitchView extends ControlView<HTMLButtonElement> {
  #isOn = false;
  #reportedOn = false;
  /** Few switches have any. */
  #texts: { on: HTMLSpanElement; off: HTMLSpanElement } | null = null;

  constructor() {
    super(document.createElement("button"), "switch");
    const { element } = this;
    element.role = "switch";
    element.ariaChecked = "false";
    element.addEventListener("click", () => {
      this.#turn(!this.#isOn);
      queue.enter("switch", () => this.#report());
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
