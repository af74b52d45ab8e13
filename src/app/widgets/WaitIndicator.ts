/*
 * Shows a spinner under the status text while something is awaited; it joins the parent once and
 * is then only shown and hidden.
 */
import type { MobileVylUiContainerView } from "../../framework/ui.ts";
import { MobileVylUiSpinnerView } from "../../OstrelUi/widgets/MobileVylUiSpinnerView.ts";
import { StatusOverlayBase } from "./StatusOverlayBase.ts";

export class WaitIndicator extends StatusOverlayBase {
  declare waitIndicatorAdded: boolean;
  declare readonly spinner: MobileVylUiSpinnerView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.waitIndicatorAdded = false;
  }

  constructor(parentView: MobileVylUiContainerView) {
    super(parentView);
    const spinner = new MobileVylUiSpinnerView();
    spinner.SetDimensions(32, 32);
    spinner.SetDark(false);
    spinner.SetDelay(0);
    spinner.TopEdgeMidpoint().Align(this.statusView.BottomEdgeMidpoint(), 0, false, 32);
    this.AddView(spinner);
    this.spinner = spinner;
  }

  /** Joins its parent, over all that is there, when it is first shown. */
  AddAndShow(text: string): void {
    if (!this.waitIndicatorAdded) this.parentView?.AddView(this);
    this.waitIndicatorAdded = true;
    // Needed on the first call too, since RemoveAndHide may have hidden the view before it was
    // ever added.
    this.Show();
    this.spinner.StartAnimating();
    this.statusView.SetText(text);
  }
  /**
   * The flag stays true and the view stays in its parent, so a later AddAndShow doesn't add it
   * again.
   */
  RemoveAndHide(): void {
    this.spinner.StopAnimating();
    this.Hide();
  }
}
