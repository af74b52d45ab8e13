/** A wheel that turns while something is under way. Its size is that of the style in force when it was made. */
import { NativeView } from "../views/NativeView.ts";

/** By the layer's number: small, normal, large. */
const sizes = [24, 48, 76];
let style = 2;

export class ActivityIndicatorView extends NativeView {
  constructor() {
    super();
    const { element } = this;
    element.classList.add("activity-indicator");
    element.style.setProperty("--size", `${sizes[style]}px`);
    element.role = "progressbar";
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
}
