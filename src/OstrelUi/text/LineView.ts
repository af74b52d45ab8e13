/** Thin lines between parts of a screen. Their owner says how long they are. */
import { MobileVylUiView } from "../../framework/ui.ts";

const black = 0x000000ff;

export class HorizontalLineView extends MobileVylUiView {
  constructor(color = black, thickness = 1) {
    super();
    this.Configure({ background: color, height: thickness || 1 });
    this.SetDisablePointerEvents();
  }
}

export class VerticalLineView extends MobileVylUiView {
  constructor(color = black, thickness = 1) {
    super();
    this.Configure({ background: color, width: thickness || 1 });
    this.SetDisablePointerEvents();
  }
}
