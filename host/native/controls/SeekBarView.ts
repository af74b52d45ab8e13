/** A whole number from 0 to a maximum, chosen with a thumb on a line. New ones are at 50 of 100, as the browser's are. */
import { callObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import type { Size } from "../views/PlacedView.ts";
import { ControlView, createInput } from "./ControlView.ts";

export class SeekBarView extends ControlView<HTMLInputElement> {
  #isMoved = false;
  /** The value when the finger came down. */
  #pressedAt = "";

  constructor() {
    super(createInput("range"), "seek-bar");
    const { element } = this;
    this.#draw();
    element.addEventListener("input", () => this.#onMoved());
    // The browser doesn't call it a change when the thumb ends where it was before.
    for (const end of ["change", "pointerup"]) element.addEventListener(end, () => this.#onReleased());
    element.addEventListener("keydown", (event) => {
      if (event.key !== "Tab" && this.#isCovered()) event.preventDefault();
    });
    element.addEventListener("pointerdown", () => {
      this.#pressedAt = element.value;
    });
    // The finger only passed by: it scrolls what the seek bar lies in.
    element.addEventListener("pointercancel", () => {
      if (!this.#isMoved) return;
      element.value = this.#pressedAt;
      this.#onMoved();
      this.#onReleased();
    });
  }

  /** What lies over it protects it from keys as well. */
  #isCovered(): boolean {
    const { left, top, width, height } = this.element.getBoundingClientRect();
    const touched = document.elementFromPoint(left + width / 2, top + height / 2);
    return touched !== null && touched !== this.element;
  }

  #onMoved(): void {
    this.#isMoved = true;
    this.#draw();
    this.#report("_OnValueChanged");
  }
  #onReleased(): void {
    if (!this.#isMoved) return;
    this.#isMoved = false;
    this.#report("_OnDragCompleted");
  }
  #report(operation: "_OnValueChanged" | "_OnDragCompleted"): void {
    const { valueAsNumber } = this.element;
    queue.enter("seek bar", () => callObject(this.id, operation, "Boolean", valueAsNumber));
  }

  #draw(): void {
    const { valueAsNumber, max } = this.element;
    this.element.style.setProperty("--share", String(valueAsNumber / (Number(max) || 100)));
  }

  View_SetEnabled(enabled: boolean): void {
    this.setEnabled(enabled);
  }
  View_SetMaximumValue(value: number): void {
    this.element.max = String(value);
    this.#draw();
  }
  View_SetCurrentValue(value: number): void {
    this.element.value = String(value);
    this.#draw();
  }

  override knownContentSize(): Size {
    return { width: 160, height: 32 };
  }
}
