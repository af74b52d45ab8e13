/** A dot that stands for one step of a tour: a ring, or filled for the step that shows. */
import { ButtonState } from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiView } from "../../../framework/ui.ts";
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";

const { Color, Layout } = OstrelUiBalloonTipScheme;

export class OstrelUiBalloonTipDotButton extends MobileVylUiButton {
  declare _insideDot: MobileVylUiView;

  constructor() {
    super();
    // The whole square takes presses, while only the smaller dot in its middle is drawn.
    this.SetDimensions(Layout.DotButtonSize, Layout.DotButtonSize);
    const dot = new MobileVylUiView();
    dot.Configure({
      width: Layout.DotButtonIconSize,
      height: Layout.DotButtonIconSize,
      corner: { radius: Layout.DotButtonIconCornerRadius },
    });
    // Presses and hovering are meant for the button around it.
    dot.SetDisablePointerEvents();
    dot.Midpoint().Align(this.Midpoint());
    this.AddView(dot);
    this._insideDot = dot;
    // Comes last, as the styles work on `_insideDot`.
    this.SetNormalStyle();
  }

  /**
   * The border colour is set only here. The current style has a border of width 0 and needs none.
   */
  SetNormalStyle(): void {
    this._insideDot.SetBorderColor(Color.ButtonNormal);
    this._SetFill(Color.BackgroundLight, Layout.DotButtonIconBorderWidth);
  }
  SetCurrentStyle(): void {
    this._SetFill(Color.ButtonNormal, 0);
  }
  /**
   * The closure keeps the fill and ring of the chosen style, so the dot returns to them after the
   * hover colour, which fills it without a ring.
   */
  private _SetFill(color: number, ring: number): void {
    const show = (fill: number, width: number) => {
      this._insideDot.SetBackgroundColor(fill);
      this._insideDot.SetBorderWidth(width);
    };
    this.OnApplyStyle((state) => {
      if (state === ButtonState.Normal) show(color, ring);
      else if (state === ButtonState.MouseOver) show(Color.ButtonOnHover, 0);
    });
  }
}
