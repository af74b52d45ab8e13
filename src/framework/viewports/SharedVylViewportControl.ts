/**
 * Gives all frontstages that list it one and the same viewport, so that the picture stays as it is while the user goes from one
 * to the other. It lies behind them all, in the container that they stand in. On frontstages without the control it hides, and
 * it goes with the last control.
 */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { ConfigurableUiEvent } from "../screens/ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "../screens/ConfigurableUiManager.ts";
import type { Frontstage } from "../screens/Frontstage.ts";
import type { IConfigurableCreateInfo } from "../screens/IConfigurable.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiVylView } from "./MobileVylUiVylView.ts";
import { type ViewportControlOptions, VylViewportControl } from "./VylViewportControl.ts";

export class SharedVylViewportControl extends VylViewportControl {
  static s_viewport: MobileVylUiVylView | null = null;
  static s_controlsCount = 0;
  /** While one frontstage with the control gives way to another. */
  static s_retainCurrentViewport = false;

  constructor(
    createInfo: IConfigurableCreateInfo,
    containerView: MobileVylUiContainerView,
    options?: ViewportControlOptions | null,
  ) {
    super(createInfo, containerView, options);
    SharedVylViewportControl.s_controlsCount += 1;
    const manager = ConfigurableUiManager.GetManager();
    this._ListenTo(manager, ConfigurableUiEvent.FrontstageClosing, (closing, replacing, commonIds) =>
      this._OnFrontstageClosing(closing, replacing, commonIds),
    );
    this._ListenTo(manager, ConfigurableUiEvent.FrontstageOpened, (frontstage) =>
      this._OnFrontstageOpened(frontstage),
    );
  }

  /** The first control's index counts. */
  override _CreateViewportControl(viewIndex: number): MobileVylUiVylView {
    const existing = SharedVylViewportControl.s_viewport;
    if (existing && !existing.__destroyed) return existing;
    // It outlives the frontstage that is being built, so it must not belong to that one's context.
    const context = (mobilevyl.s_context as NonNullable<typeof mobilevyl.s_context>).GetDefaultViewContext();
    const viewport = context.AllocateView(MobileVylUiVylView, viewIndex);
    SharedVylViewportControl.s_viewport = viewport;
    return viewport;
  }
  override _GetViewportControlContainer(): MobileVylUiContainerView {
    return ConfigurableUiManager.GetManager()._GetFrontstageContainer();
  }
  override _ShouldRemoveFromContainer(): boolean {
    return (
      SharedVylViewportControl.s_controlsCount === 0 && !SharedVylViewportControl.s_retainCurrentViewport
    );
  }
  override _OnViewportDestroyed(): void {
    SharedVylViewportControl.s_viewport = null;
  }

  _OnFrontstageClosing(
    _frontstage: Frontstage,
    _replacedBy: Frontstage | null,
    commonControlIds: readonly string[],
  ): void {
    if (commonControlIds.includes(this.GetConfigurableUiControlId())) {
      SharedVylViewportControl.s_retainCurrentViewport = true;
    } else {
      this.m_vp.Hide();
    }
  }
  _OnFrontstageOpened(frontstage: Frontstage): void {
    if (frontstage !== this.GetFrontstage()) return;
    SharedVylViewportControl.s_retainCurrentViewport = false;
    this.m_vp.Show();
  }

  /** Counted before the question whether this was the last one. */
  override _OnDestroy(): void {
    if (!this.__destroyed) SharedVylViewportControl.s_controlsCount -= 1;
    super._OnDestroy();
  }
}
