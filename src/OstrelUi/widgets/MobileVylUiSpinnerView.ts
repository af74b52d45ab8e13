/**
 * The busy spinner. On Android it is the framework's activity indicator; on other platforms the host has a spinner of its own,
 * which may be dark or wait before it shows.
 */
import type { MobileVylUiViewContext } from "../../framework/bridge/MobileVylUiViewContext.ts";
import { MobileVylUiActivityIndicatorView, MobileVylUiContext, MobileVylUiView } from "../../framework/ui.ts";
import { declareHostCalls, foreignCalls, hostCalls } from "../../framework/views/PlatformViewProxy.ts";

/**
 * On Android the constructor builds this view as an activity indicator, so it has to be driven
 * through that indicator's calls.
 */
const androidHost = hostCalls({ ActivityIndicatorStartAnimating: "", ActivityIndicatorStopAnimating: "" });

const calls = {
  SpinnerStartAnimating: "",
  SpinnerStopAnimating: "",
  SpinnerSetDark: "boolean",
  SpinnerIsDark: ["", "boolean"],
} as const;
const desktopCalls = { SpinnerSetDelay: "int" } as const;
/**
 * The desktop's extra call is listed beside the shared ones, so one object serves every host but
 * Android's. The methods use `?.` on it, so a call that is absent there is passed over.
 */
const otherHost = foreignCalls({ ...calls, ...desktopCalls });

const desktopSize = 48;

export class MobileVylUiSpinnerView extends MobileVylUiView {
  // On the desktop the host names its classes here.
  static override PlatformViewClass = "MobileVylUiSpinnerView";
  static override PlatformViewProxyClass = "MobileVylUiSpinnerViewProxy";

  /**
   * Android returns before anything is declared, because its view uses the activity indicator's
   * calls. The delay is declared on the desktop alone, which matches the check in `SetDelay`.
   */
  static override _OnDefined(): void {
    const context = MobileVylUiContext.GetContext();
    if (context.IsAndroidPlatform()) return;
    declareHostCalls(MobileVylUiSpinnerView, calls);
    if (context.IsWpfPlatform()) declareHostCalls(MobileVylUiSpinnerView, desktopCalls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    const { ViewType, PlatformViewClass } = MobileVylUiActivityIndicatorView;
    // Only an explicit null counts. An omitted type is undefined and still gets a view with a
    // size, while null is handed on as it is, even on Android, and skips the sizing below.
    const isInert = viewType === null;
    // The platform is asked of the context, since `this` can't be used before `super` has run.
    if (!isInert && MobileVylUiContext.GetContext().IsAndroidPlatform()) {
      super(ViewType, platformTarget, PlatformViewClass, viewContext);
    } else {
      super(viewType, platformTarget, platformViewClass, viewContext);
    }
    if (isInert) return;
    if (this.IsWpfPlatform()) {
      this.SetDimensions(desktopSize, desktopSize);
    } else {
      this.GetWidthFromPlatformTarget();
      this.GetHeightFromPlatformTarget();
    }
  }

  StartAnimating(): void {
    if (this.IsAndroidPlatform()) androidHost.ActivityIndicatorStartAnimating(this);
    else otherHost.SpinnerStartAnimating?.(this);
  }
  StopAnimating(): void {
    if (this.IsAndroidPlatform()) androidHost.ActivityIndicatorStopAnimating(this);
    else otherHost.SpinnerStopAnimating?.(this);
  }

  // Nothing on Android.

  /** How long the desktop's spinner waits before it shows. */
  SetDelay(delaySeconds: number): void {
    if (this.IsWpfPlatform()) otherHost.SpinnerSetDelay?.(this, delaySeconds);
  }
  SetDark(dark: boolean): void {
    if (!this.IsAndroidPlatform()) otherHost.SpinnerSetDark?.(this, dark);
  }
  /**
   * False on Android, and also where the host has no such call or gives no answer.
   */
  IsDark(): boolean {
    return !this.IsAndroidPlatform() && (otherHost.SpinnerIsDark?.(this) ?? false);
  }
}
