import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";

/** Keeps a control as wide as there is room for, up to a limit, and is itself as high as the control. */
export class AutoWidth extends MobileVylUiContainerView {
  declare readonly m_control: MobileVylUiView;
  /** What it last made its own height. */
  declare m_wantedHeight: number | undefined;

  /** The padding is on all sides. */
  constructor(control: MobileVylUiView, padding?: number | null, maximumWidth?: number | null) {
    super();
    const inset = padding ?? 0;
    this.m_control = control;
    control.AlignTopToTop(this, inset);
    control.AlignLeftToLeft(this, inset);
    control.AlignRightToRight(this, inset);
    const followHeight = () => {
      const height = control.GetHeight() + 2 * inset;
      if (height === this.m_wantedHeight) return;
      this.m_wantedHeight = height;
      this.SetHeight(height);
    };
    followHeight();
    this._ListenTo(control, "ELC", followHeight);
    this._ListenTo(this, "ELC", (_left: number, _top: number, width: number) => {
      const room = width - 2 * inset;
      control.SetWidth(Math.min(room, maximumWidth ?? room));
    });
    this.AddView(control);
  }
}
