/** Shows the form that the host has chosen for the frontstage "formViewer". */
import { ConfigurableUiControl, type IConfigurableCreateInfo } from "../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../../framework/ui.ts";
import { FormBuilder } from "../../OstrelUi/forms/builder/FormBuilder.ts";
import { MobileVylUiSpinnerView } from "../../OstrelUi/widgets/MobileVylUiSpinnerView.ts";
import { ColorScheme } from "../schemes.ts";

// Room for the tool bars, which stand over the control.
const leftInset = 80;
const topInset = 100;
const overlayColor = 0x00000080;

export class FormControl extends ConfigurableUiControl {
  declare m_formContainer: MobileVylUiContainerView;
  /** Until the form is there, and while another one comes. */
  declare m_loadingView: MobileVylUiContainerView;

  constructor(createInfo: IConfigurableCreateInfo, container: MobileVylUiContainerView, options?: unknown) {
    super(createInfo, container, options);
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.SetBackgroundColor(ColorScheme.current.DrawerBackground);
    this.m_formContainer = new MobileVylUiContainerView();
    this.m_formContainer.SetBackgroundColor(0xaaaaaaff);
    // Only the upper left corner is moved in, by 80 and 100. The lower right one stays on the
    // control's own corner, so the form gets all the room that the bars leave.
    this.m_formContainer.LeftTopCorner().Align(this.LeftTopCorner(), leftInset, false, topInset);
    this.m_formContainer.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(this.m_formContainer);
    this.m_loadingView = this._CreateLoadingView(container);
    this.AddView(this.m_loadingView);
    container.AddView(this);
    // Both handlers are in place before the builder is loaded, so that a signal during the loading
    // finds them.
    this._ListenToMessages("LoadComplete", () => this.HideProgressControl());
    this._ListenToMessages("CollectionRequestedForm", () => this.ShowProgressControl());
    const builder = MobileVylUiViewGroup.Load(FormBuilder, this.m_formContainer);
    // Within this class only "LoadComplete" hides the loading view. Without this, a refused form
    // would leave people in front of the spinner.
    builder.OnRefused = () => this.GetFrontstage()?.Close();
    // The builder's life is tied to the control's: it is unloaded when the control ends.
    this._UntilEnd(() => builder.Unload());
  }
  private _CreateLoadingView(container: MobileVylUiContainerView): MobileVylUiContainerView {
    const overlay = new MobileVylUiContainerView();
    // It spans the whole container instead of the inset form, so the strips at the left and the
    // top are covered too while a form loads.
    overlay.SetBackgroundColor(overlayColor);
    overlay.LeftTopCorner().Align(container.LeftTopCorner());
    overlay.RightBottomCorner().Align(container.RightBottomCorner());
    const spinner = new MobileVylUiSpinnerView();
    spinner.Midpoint().Align(overlay.Midpoint());
    overlay.AddView(spinner);
    spinner.StartAnimating();
    return overlay;
  }

  /**
   * Calls aren't counted: after two requests for a form, the first "LoadComplete" hides the view.
   */
  ShowProgressControl(): void {
    this.m_loadingView.Show();
  }
  HideProgressControl(): void {
    this.m_loadingView.Hide();
  }
}
