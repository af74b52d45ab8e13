import { ImageStretchMode } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiViewGroup,
} from "../../framework/ui.ts";
import { ZendrySignOnDialog } from "./ZendrySignOnDialog.ts";

/** Covers the app with a picture and the sign-on dialog, from its construction until `Remove`. Without a picture it shows nothing. */
export class ZendrySignOnScreen extends MobileVylUiContainerView {
  declare m_background: MobileVylUiImageView | null;
  declare m_dialog: ZendrySignOnDialog | null;

  constructor(backgroundPath?: string | null) {
    super();
    if (!backgroundPath) return;
    const background = new MobileVylUiImageView();
    background.SetPath(new MobileVylUiResourcePath(backgroundPath));
    background.SetImageStretchMode(ImageStretchMode.Fill);
    background.Midpoint().Align(this.Midpoint());
    this.AddView(background);
    this.m_background = background;
    this._ListenTo(this, "ELC", () => this.OnSizeChanged());

    // The dialog goes behind its neighbours when the keyboard comes: the picture is none of them.
    const front = new MobileVylUiContainerView();
    front.FitInView(this);
    const dialog = new ZendrySignOnDialog();
    dialog.SetLeftPosition(32);
    dialog.SetTopPosition(24);
    front.AddView(dialog);
    this.m_dialog = dialog;
    this.FitInView(MobileVylUiViewGroup.GetDefaultContainerView());
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_background = null;
    this.m_dialog = null;
  }

  GetSignOnDialog(): ZendrySignOnDialog | null {
    return this.m_dialog;
  }
  /** A square covers the screen however it is held. */
  OnSizeChanged(): void {
    const size = Math.max(this.GetWidth(), this.GetHeight());
    this.m_background?.SetDimensions(size, size);
  }
  Remove(): void {
    MobileVylUiViewGroup.GetDefaultContainerView()?.RemoveView(this);
  }
}
