/** A wheel that turns while something is under way. It is as large as its style says, and smaller where its view is. */
import { hostText } from "../../bridge/strings.ts";
import { NativeView } from "../views/NativeView.ts";
import type { Size } from "../views/PlacedView.ts";

/** By the layer's number: small, normal, large. */
const sizes = [24, 48, 76];
let style = 2;

export class ActivityIndicatorView extends NativeView {
  /** That of the style in force when it was made. */
  readonly #size = sizes[style];

  constructor() {
    super();
    this.element.classList.add("activity-indicator");
    this.element.role = "progressbar";
    this.element.ariaLabel = hostText("busy");
  }

  /** For all that are made from now on. */
  static SetStyle(newStyle: number): void {
    if (newStyle in sizes) style = newStyle;
  }

  View_ActivityIndicatorStartAnimating(): void {
    this.element.classList.add("turning");
  }
  View_ActivityIndicatorStopAnimating(): void {
    this.element.classList.remove("turning");
  }

  override knownContentSize(): Size {
    return { width: this.#size, height: this.#size };
  }
  protected override onResized(width: number, height: number): void {
    this.element.style.setProperty("--size", `${Math.min(this.#size, width, height)}px`);
  }
}
