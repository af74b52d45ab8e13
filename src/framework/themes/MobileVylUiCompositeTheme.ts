import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiTheme } from "./MobileVylUiTheme.ts";

/** Stands for several themes, one of which it chooses for a view. */
export class MobileVylUiCompositeTheme extends MobileVylUiTheme {
  GetInnerTheme(_view: MobileVylUiView): MobileVylUiTheme | null {
    return null;
  }
}
