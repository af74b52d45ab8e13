/** A background of several colours. Use one of the classes derived from it. */
import { QvAssert } from "../bridge/globals.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

export class MobileVylUiGradient {
  _ApplyBackground(_view: MobileVylUiView): void {
    QvAssert(
      false,
      "MobileVylUiGradient._ApplyBackground is abstract. Use a subclass of MobileVylUiGradient.",
    );
  }
}
