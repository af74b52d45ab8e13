/** Keeps fingers and keys out of a form that has no values. Whoever waits long for them sees that something is under way. */
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { MobileVylUiSpinnerView } from "../../widgets/MobileVylUiSpinnerView.ts";

const patience = 500;
const clear = 0x00000000;
const dimmed = 0xffffff80 | 0;

export class FormCover extends MobileVylUiContainerView {
  declare m_spinner: MobileVylUiSpinnerView;
  declare m_stopWaiting: () => void;

  constructor() {
    super();
    this.SetBackgroundColor(clear);
    this.m_spinner = new MobileVylUiSpinnerView();
    this.m_spinner.Midpoint().Align(this.Midpoint());
    this.m_spinner.Hide();
    this.AddView(this.m_spinner);
    this.Hide();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_stopWaiting = () => {};
  }
  override IsModalView(): boolean {
    return true;
  }

  Wait(): void {
    this._StopWaiting();
    if (this.m_backgroundColor !== clear) this.SetBackgroundColor(clear);
    this.Show();
    this.BringToFront();
    this.m_stopWaiting = this._CallLater(() => {
      this.m_spinner.Show();
      this.m_spinner.StartAnimating();
    }, patience);
  }
  /** The form stays as it is, and people see that it can't be filled in. */
  GiveUp(): void {
    this._StopWaiting();
    this.SetBackgroundColor(dimmed);
  }
  End(): void {
    this._StopWaiting();
    if (this.m_visible) this.Hide();
  }
  private _StopWaiting(): void {
    this.m_stopWaiting();
    if (!this.m_spinner.m_visible) return;
    this.m_spinner.StopAnimating();
    this.m_spinner.Hide();
  }
}
