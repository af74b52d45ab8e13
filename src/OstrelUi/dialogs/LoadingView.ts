/** A card with a spinner, for waits whose end isn't known. It comes late, so that short waits show nothing. */
import { MobileVylUiContainerView, MobileVylUiContext } from "../../framework/ui.ts";
import { l10n } from "../text/l10n.ts";
import { MobileVylUiSpinnerView } from "../widgets/MobileVylUiSpinnerView.ts";
import { WaitingCard } from "./WaitingCard.ts";

export interface LoadingViewOptions {
  /** With null there is no caption, without one the usual one. */
  message?: string | null;
  lightBackground?: boolean;
}
export interface LoadingViewPlace {
  container?: MobileVylUiContainerView | null;
  topInset?: number | null;
  /** True unless told otherwise. */
  modal?: boolean;
  backingColor?: number;
  dismissWhenTouchedOutside?: boolean;
}

const usualDelay = 500;

export class LoadingView extends WaitingCard {
  /**
   * `declare` makes no field of its own, so nothing that was set while super() ran is reset to
   * undefined afterwards.
   */
  declare spinner: MobileVylUiSpinnerView;
  declare m_delayMs: number;
  /** The card that has yet to show. */
  declare m_delayedLoadingViewId: number | null;

  constructor(options?: LoadingViewOptions | null) {
    const { message, lightBackground = false } = options ?? {};
    // A size to begin with, which FixLayout replaces. The spinner of 64 by 64 alone gives 84 by
    // 84; with a caption of 120 by 24 the card gets 140 by 118.
    super(lightBackground, 200, 74);
    const spinner = new MobileVylUiSpinnerView();
    this.spinner = spinner;
    spinner.Configure({ id: "Spinner_Loading", width: 64, height: 64 });
    spinner.TopEdgeMidpoint().Align(this.TopEdgeMidpoint(), 0, false, this._GetMargin());
    this._FitWhenLaidOut(spinner);
    this.AddView(spinner);
    if (!lightBackground) spinner.SetDark(true);
    // Undefined and an empty string both bring the usual caption here, while SetLoadingText itself
    // takes an empty one as none.
    if (message !== null) this.SetLoadingText(message || l10n.LABEL_LoadingDotDotDot);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_delayMs = usualDelay;
    this.m_delayedLoadingViewId = null;
  }

  /**
   * This also decides when a caption breaks: it may be as wide as the container less four margins,
   * so 320 in a container of 360.
   */
  protected override _GetMargin(): number {
    return 10;
  }
  protected override _GetContent(): MobileVylUiSpinnerView {
    return this.spinner;
  }

  /** Without a message there is no caption. */
  SetLoadingText(message?: string | null): void {
    if (!message) {
      if (this.label) this.RemoveView(this.label);
      // FixLayout measures whatever label is set here, so the removed one must not stay. The next
      // message makes a new one.
      this.label = null;
    } else {
      this.label ??= this._AddLoadingText();
      this.label.SetText(message);
    }
    this._FitAgain();
  }
  private _AddLoadingText() {
    const label = this._AddCaption("Text_Loading");
    label.LeftBottomCorner().Align(this.LeftBottomCorner(), this._GetMargin(), false, this._GetMargin());
    return label;
  }

  /** The backing stays hidden with the card. */
  override PresentCentered(place?: LoadingViewPlace | MobileVylUiContainerView | null): void {
    const { container, topInset, modal, backingColor, dismissWhenTouchedOutside }: LoadingViewPlace =
      place instanceof MobileVylUiContainerView ? { container: place } : (place ?? {});
    const color = backingColor ?? 0x000000a0;
    super.PresentCentered(container, topInset, modal ?? true, color, dismissWhenTouchedOutside, true);
  }

  /**
   * The delay counts from the latest call, as a show that is still pending is cancelled first.
   * With 0 or less the card shows before this returns.
   */
  StartAnimating(delayMs = usualDelay): void {
    this.m_delayMs = delayMs;
    this._CancelDelayedShow();
    this.spinner.SetDelay(0);
    this.spinner.StartAnimating();
    const show = () => {
      // The callback has run, so its id must not be cancelled later.
      this.m_delayedLoadingViewId = null;
      this.Show();
      this.ShowModalBackingView();
    };
    if (delayMs > 0) {
      this.m_delayedLoadingViewId = MobileVylUiContext.GetContext().RequestDelayedCallback(show, delayMs);
    } else show();
  }
  StopAnimating(): void {
    this.Hide();
    this.spinner.StopAnimating();
    // Without this, a wait that ends after 300 ms would still bring up the card at 500.
    this._CancelDelayedShow();
  }
  private _CancelDelayedShow(): void {
    if (this.m_delayedLoadingViewId === null) return;
    MobileVylUiContext.GetContext().CancelDelayedCallback(this.m_delayedLoadingViewId);
    this.m_delayedLoadingViewId = null;
  }
  override _OnDestroy(): void {
    // The pending callback holds this card and would otherwise show it after its end.
    this._CancelDelayedShow();
    super._OnDestroy();
  }
}
