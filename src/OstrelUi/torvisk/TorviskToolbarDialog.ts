/*
 * Joins a Torvisk toolbar and a content view into one dialog, and keeps the content's own type for
 * its users.
 */
import type { MobileVylUiView } from "../../framework/ui.ts";
import type { ToolbarItem } from "../toolbars/ToolbarBase.ts";
import { ToolbarDialogBase } from "../toolbars/ToolbarDialogBase.ts";
import { TorviskToolbar } from "./TorviskToolbar.ts";

export class TorviskToolbarDialog<
  Content extends MobileVylUiView = MobileVylUiView,
> extends ToolbarDialogBase {
  declare toolbar: TorviskToolbar;
  declare contentView: Content;

  constructor(
    title: string | null | undefined,
    contentView: Content,
    leftControls?: ToolbarItem[] | null,
    rightControls?: ToolbarItem[] | null,
  ) {
    // Made before `super()`, which needs the finished toolbar. This works because nothing here
    // touches `this` until then.
    const toolbar = new TorviskToolbar(title, leftControls, rightControls);
    super(toolbar, contentView);
    this.toolbar = toolbar;
    this.contentView = contentView;
  }
}
