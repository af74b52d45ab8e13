/** A card with a bar, for work that knows how much of it is done. It shows once it has its size. */
import { MobileVylUiProgressBarView } from "../../framework/ui.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { l10n } from "../text/l10n.ts";
import { WaitingCard } from "./WaitingCard.ts";

export class ProgressView extends WaitingCard {
  declare progressBar: MobileVylUiProgressBarView;

  /** With null there is no caption, without a message the usual one. */
  constructor(lightBackground = false, message?: string | null) {
    super(lightBackground, 200, 200);
    const margin = this._GetMargin();
    const bar = new MobileVylUiProgressBarView();
    this.progressBar = bar;
    bar.SetDimensions(300, 32);
    if (message === null) {
      bar.TopEdgeMidpoint().Align(this.TopEdgeMidpoint(), 0, false, margin);
    } else {
      const label = this._AddCaption("ProgressView_Label");
      label.SetText(message || l10n.LABEL_LoadingDotDotDot);
      label.TopEdgeMidpoint().Align(this.TopEdgeMidpoint(), 0, false, margin);
      bar.TopEdgeMidpoint().Align(label.BottomEdgeMidpoint(), 0, false, margin);
    }
    this._FitWhenLaidOut(bar);
    this.AddView(bar);
  }

  protected override _GetMargin(): number {
    return LayoutScheme.current.SmallMargin;
  }
  protected override _GetContent(): MobileVylUiProgressBarView {
    return this.progressBar;
  }
  protected override _OnSizeFixed(): void {
    this.Show();
  }

  /** In per cent. */
  SetProgress(value: number): void {
    this.progressBar.SetProgress(value);
  }
}
