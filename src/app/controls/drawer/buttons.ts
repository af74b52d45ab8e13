/** The buttons of the edge drawer: one opens and closes it, the others choose its panes. */
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiResourcePath,
} from "../../../framework/ui.ts";
import { ColorScheme } from "../../schemes.ts";
import { createIcon } from "../paneViews.ts";
import { BorderWidth, HandleBackgroundSize, TabSize } from "./configs.ts";
import type { DrawerPane } from "./MobileVylUiDrawer.ts";

/**
 * A square button of 48 by 48 with its icon in the middle. The `declare` fields emit no
 * initializers of their own, so what is set while `super()` runs isn't reset to undefined
 * afterwards.
 */
export class MobileVylUiTab extends MobileVylUiButton {
  declare readonly imageView: MobileVylUiIconView;
  declare item: DrawerPane | null;

  /** With this icon until it gets that of its pane. */
  constructor(defaultIcon: string) {
    super();
    this.SetDimensions(TabSize, TabSize);
    this.imageView = createIcon(defaultIcon, 24);
    this.imageView.Midpoint().Align(this.Midpoint());
    this.AddView(this.imageView);
  }
  /**
   * Touches `item` alone: `imageView` is assigned only after `super()` has returned in the
   * constructor.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.item = null;
  }

  SetTabIcon(path: string): void {
    this.imageView.SetPath(new MobileVylUiResourcePath(path));
  }
  /**
   * The colours are read from the current scheme on each call, so a tab keeps the old scheme's
   * colour until it is next made active or inactive.
   */
  override SetActive(active: boolean): void {
    super.SetActive(active);
    const { DrawerActiveButton, DrawerForeground } = ColorScheme.current;
    this.imageView.SetIconColor(active ? DrawerActiveButton : DrawerForeground);
  }
}

export class MobileVylUiHandle extends MobileVylUiButton {
  declare readonly background: MobileVylUiContainerView;
  declare readonly imageView: MobileVylUiIconView;

  constructor() {
    super();
    // Read once, when the handle is built; nothing here applies a later scheme.
    const { DrawerBackground, DrawerBorder } = ColorScheme.current;
    this.SetDimensions(TabSize, TabSize);
    this.background = new MobileVylUiContainerView();
    this.background.SetDimensions(HandleBackgroundSize, HandleBackgroundSize);
    this.background.SetBackgroundColor(DrawerBackground);
    this.background.SetCornerRadius(3);
    this.background.SetBorderWidth(BorderWidth);
    this.background.SetBorderColor(DrawerBorder);
    // The square of 24 lies over the middle of the 48 wide button. Without this it could take the
    // presses that are meant for the button.
    this.background.SetDisablePointerEvents();
    this.background.Midpoint().Align(this.Midpoint());
    this.AddView(this.background);
    // Starts without a path; `SetHandleIcon` gives it one.
    this.imageView = createIcon(null, 16);
    this.imageView.Midpoint().Align(this.background.Midpoint());
    this.background.AddView(this.imageView);
  }
  SetHandleIcon(path: string): void {
    this.imageView.SetPath(new MobileVylUiResourcePath(path));
  }
}
