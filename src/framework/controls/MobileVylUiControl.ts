/** The base of native controls, so that a theme can reach them all. */
import { Cursor } from "../bridge/enums.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";

export class MobileVylUiControl extends MobileVylUiView {
  static override readonly ViewType: number = 10;
  static override readonly ThemeListName: ThemeListName = "s_controlThemes";

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // Subclasses that add no constructor of their own run this too, so the date picker also shows
    // the pointer. It has to follow `super`, because `this` can't be used before that call has
    // returned.
    this.SetCursor(Cursor.Pointer);
  }
}
