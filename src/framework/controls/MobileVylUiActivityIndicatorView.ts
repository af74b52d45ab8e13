/** The host's spinner. It is as large as the style that held when it was made. */

import type { Color } from "../bridge/colors.ts";
import type { ActivityIndicatorViewStyle } from "../bridge/enums.ts";
import type { MobileVylUiJavaClassFunctionWrapper } from "../bridge/MobileVylUiJavaClassFunctionWrapper.ts";
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";

/**
 * Filled in by `_OnDefined`, which therefore has to run before `SetStyle` is called.
 */
let setStyle: MobileVylUiJavaClassFunctionWrapper;

/**
 * One table for two uses: `hostCalls` makes the typed `host` object from it, and `_OnDefined`
 * declares the same calls for this class.
 */
const calls = {
  ActivityIndicatorStartAnimating: "",
  ActivityIndicatorStopAnimating: "",
  SetColor: "",
} as const;
const host = hostCalls(calls);

export class MobileVylUiActivityIndicatorView extends MobileVylUiView {
  static override readonly ViewType: number = 22;
  static override readonly PlatformViewClass: string =
    "com.quorvel.android.vyl.PortableUiActivityIndicatorView";
  /**
   * The `$` is Java's way to name a class nested in another.
   */
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiActivityIndicatorView$PortableUiActivityIndicatorViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_activityIndicatorThemes";

  /**
   * Needs the platform interface, so the style function is looked up here and not while the module
   * loads.
   */
  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiActivityIndicatorView, calls);
    setStyle = MobileVylUiPlatformInterface.GetAndroidInterface()
      .GetClass(MobileVylUiActivityIndicatorView.PlatformViewClass)
      .GetStaticFunction("SetStyle", "int");
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // The host's view has its size from the style by now. Both sides are taken over from it, as
    // nobody passes one in.
    this.GetWidthFromPlatformTarget();
    this.GetHeightFromPlatformTarget();
  }

  /** For all spinners made from now on. It is `Large` at first: set that back. */
  static SetStyle(style: ActivityIndicatorViewStyle): void {
    // A static call on the host's class, without a view: spinners that exist already aren't
    // addressed.
    setStyle.Call(style);
  }

  /**
   * The view goes along as the argument, since `host` is shared by all spinners.
   */
  StartAnimating(): void {
    host.ActivityIndicatorStartAnimating(this);
  }
  StopAnimating(): void {
    host.ActivityIndicatorStopAnimating(this);
  }
  /** The spinner keeps the host's colour. */
  SetColor(..._color: Color): void {}
}
