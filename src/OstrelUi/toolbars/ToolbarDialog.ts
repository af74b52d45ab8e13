/*
 * Makes a toolbar from the title and the two lists of items and hands it with the content to the
 * base class, which attaches, places and sizes both. The getters give the two back with their
 * exact types.
 */
import type { MobileVylUiView } from "../../framework/ui.ts";
import { Toolbar } from "./Toolbar.ts";
import type { ToolbarItem } from "./ToolbarBase.ts";
import { ToolbarDialogBase } from "./ToolbarDialogBase.ts";

export class ToolbarDialog<Content extends MobileVylUiView = MobileVylUiView> extends ToolbarDialogBase {
  declare m_toolbar: Toolbar;
  declare m_contentView: Content;

  constructor(
    title: string | null | undefined,
    contentView: Content,
    leftControls?: ToolbarItem[] | null,
    rightControls?: ToolbarItem[] | null,
    autoresize?: boolean,
  ) {
    // Made before `super`, whose constructor attaches the toolbar and reads its height.
    const toolbar = new Toolbar(title, leftControls, rightControls);
    super(toolbar, contentView, autoresize);
    this.m_toolbar = toolbar;
    this.m_contentView = contentView;
  }

  GetToolbar(): Toolbar {
    return this.m_toolbar;
  }
  GetContentView(): Content {
    return this.m_contentView;
  }
}
