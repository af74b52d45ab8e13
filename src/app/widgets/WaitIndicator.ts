import { HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { MobileVylUiSpinnerView } from "../../OstrelUi/widgets/MobileVylUiSpinnerView.ts";

/** Dims a view while the host is busy, and says with what. */
export class WaitIndicator extends MobileVylUiContainerView {
  declare parentView: MobileVylUiContainerView | null;
  declare waitIndicatorAdded: boolean;
  declare readonly statusView: MobileVylUiTextView;
  declare readonly spinner: MobileVylUiSpinnerView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.waitIndicatorAdded = false;
  }

  constructor(parentView: MobileVylUiContainerView) {
    super();
    this.parentView = parentView;
    this.LeftTopCorner().Align(parentView.LeftTopCorner());
    this.RightBottomCorner().Align(parentView.RightBottomCorner());
    this.SetBackgroundColor(0x00000080);

    const status = new MobileVylUiTextView();
    status.Configure({
      width: 300,
      text: { size: 22, color: 0xffffffff, alignment: HorizontalAlignment.Center },
    });
    status.SetIsMultiline(true);
    status.GetHeightFromPlatformTarget();
    status.Midpoint().Align(this.Midpoint());
    this.AddView(status);
    this.statusView = status;

    const spinner = new MobileVylUiSpinnerView();
    spinner.SetDimensions(32, 32);
    spinner.SetDark(false);
    spinner.SetDelay(0);
    spinner.TopEdgeMidpoint().Align(status.BottomEdgeMidpoint(), 0, false, 32);
    this.AddView(spinner);
    this.spinner = spinner;
  }

  /** Joins its parent, over all that is there, when it is first shown. */
  AddAndShow(text: string): void {
    if (!this.waitIndicatorAdded) this.parentView?.AddView(this);
    this.waitIndicatorAdded = true;
    this.Show();
    this.spinner.StartAnimating();
    this.statusView.SetText(text);
  }
  RemoveAndHide(): void {
    this.spinner.StopAnimating();
    this.Hide();
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.parentView = null;
  }
}
