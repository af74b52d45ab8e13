/**
 * A date that the user types or picks from the browser's calendar. While it is being typed it is often no date, or one of
 * another century: only dates within the limits are told, and what else is left standing gives way to the last one.
 */
import { callObject, notifyObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import type { Size } from "../views/PlacedView.ts";
import { ControlView, createInput } from "./ControlView.ts";

/** Four digits of a year, so that the first one typed isn't taken for all. */
const earliest = "1000-01-01";
const latest = "9999-12-31";

const digits = (value: number, count: number) => String(value).padStart(count, "0");
const textOf = (day: number, month: number, year: number) =>
  `${digits(year, 4)}-${digits(month + 1, 2)}-${digits(day, 2)}`;

const cleared = { year: -1, month: -1, day: -1 };

function partsOf(text: string) {
  if (!text) return cleared;
  const [year, month, day] = text.split("-").map(Number);
  return { year, month: month - 1, day };
}

export class DatePickerView extends ControlView<HTMLInputElement> {
  #date = "";

  constructor() {
    super(createInput("date"), "date-picker");
    const { element } = this;
    element.min = earliest;
    element.max = latest;
    element.addEventListener("input", () => this.#onInput());
    element.addEventListener("focus", () => notifyObject(this.id, "_OnGotFocus"));
    element.addEventListener("blur", () => {
      element.value = this.#date;
      notifyObject(this.id, "_OnLostFocus");
    });
    element.addEventListener("keydown", ({ key }) => {
      if (key === "Enter") notifyObject(this.id, "_OnReturnKeyPress");
    });
  }

  #onInput(): void {
    const { value, validity } = this.element;
    if (!validity.valid || value === this.#date) return;
    this.#date = value;
    const parts = JSON.stringify(partsOf(value));
    queue.enter("date selected", () => callObject(this.id, "_OnDateSelected", "Boolean", parts));
  }

  View_SetCurrentDate(day: number, month: number, year: number): void {
    this.#date = textOf(day, month, year);
    this.element.value = this.#date;
  }
  View_SetMinDate(day: number, month: number, year: number): void {
    this.element.min = textOf(day, month, year);
  }
  View_SetMaxDate(day: number, month: number, year: number): void {
    this.element.max = textOf(day, month, year);
  }

  override knownContentSize(): Size {
    return { width: 240, height: 48 };
  }
}
