import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";

/** Keeps a control as wide as there is room for, up to a limit, and is as high as the control. */
export class AutoWidth extends MobileVylUiContainerView {
  declare readonly m_control: MobileVylUiView;
  declare readonly m_padding: number;
  declare readonly m_maximumWidth: number;
  /** The height that the last layout asked for. */
  declare m_wantedHeight: number | undefined;

  /** The padding is on all sides. */
  constructor(control: MobileVylUiView, padding?: number | null, maximumWidth?: number | null) {
    super();
    this.m_control = control;
    this.m_padding = padding ?? 0;
    this.m_maximumWidth = maximumWidth ?? Number.POSITIVE_INFINITY;
    control.AlignTopToTop(this, this.m_padding);
    control.AlignLeftToLeft(this, this.m_padding);
    control.AlignRightToRight(this, this.m_padding);
    this.SetHeight(this._HeightForControl());
    this.RequestLayoutChangedCallback();
    this.AddView(control);
  }

  private _HeightForControl(): number {
    return this.m_control.GetHeight() + 2 * this.m_padding;
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    this.m_control.SetWidth(Math.min(width - 2 * this.m_padding, this.m_maximumWidth));
    const wantedHeight = this._HeightForControl();
    if (wantedHeight === this.m_wantedHeight) return;
    this.m_wantedHeight = wantedHeight;
    this.SetHeight(wantedHeight);
  }
}
