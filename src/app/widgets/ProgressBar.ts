/*
 * Puts a progress bar below the overlay's status text, as wide as that text view. The first
 * AddAndShow joins the overlay to its parent, later ones show it again, and both go on to Update
 * for the text and the progress.
 */
import { type MobileVylUiContainerView, MobileVylUiProgressBarView } from "../../framework/ui.ts";
import { StatusOverlayBase } from "./StatusOverlayBase.ts";

export class ProgressBar extends StatusOverlayBase {
  declare progresBarAdded: boolean;
  declare readonly progressBar: MobileVylUiProgressBarView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.progresBarAdded = false;
  }

  constructor(parentView: MobileVylUiContainerView) {
    super(parentView);
    const bar = new MobileVylUiProgressBarView();
    bar.AlignLeftToLeft(this.statusView);
    bar.AlignRightToRight(this.statusView);
    bar.AlignTopToBottom(this.statusView, 8);
    bar.GetHeightFromPlatformTarget();
    this.AddView(bar);
    this.progressBar = bar;
  }

  /** The first call only adds it: what was hidden before stays so until the next one. */
  AddAndShow(text?: string, progress?: number): void {
    if (this.progresBarAdded) this.Show();
    else this.parentView?.AddView(this);
    this.progresBarAdded = true;
    this.Update(text, progress);
  }
  /** An empty text and a progress of 0 change nothing. */
  Update(text?: string, progress?: number): void {
    if (text) {
      this.statusView.SetText(text);
      this.statusView.RequestSystemViewLayout();
    }
    if (progress) this.progressBar.SetProgress(progress);
  }
  /**
   * The view stays in its parent and the flag stays true, so the next AddAndShow takes the Show
   * branch instead of adding it twice.
   */
  RemoveAndHide(): void {
    this.Hide();
  }
}
