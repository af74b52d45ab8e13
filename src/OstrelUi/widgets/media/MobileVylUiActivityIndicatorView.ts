/**
 * The spinners that iOS and the desktop host have of their own; on Android an empty view, which does nothing. It bears the name of
 * the framework's indicator, which is the app's: whoever wants this one imports it from here.
 */
import { MobileVylUiPlatformInterface } from "../../../framework/bridge/MobileVylUiPlatformInterface.ts";
import { MobileVylUiView } from "../../../framework/ui.ts";

export const ActivityIndicatorStyle = { White: 0, Gray: 1, WhiteLarge: 2 } as const;

const desktopClass = "MobileVylNet.OstrelUi.Controls.SpinnerView";
const desktopSize = 96;

/** The system's indicator, which a script of iOS reads and sets directly. */
interface IosIndicator extends HostHandle {
  startAnimating(): void;
  stopAnimating(): void;
  isAnimating: boolean;
  hidesWhenStopped: boolean;
  style: unknown;
  packedColor: number;
}

const { GetIosInterface, GetWpfInterface } = MobileVylUiPlatformInterface;

export class MobileVylUiActivityIndicatorView extends MobileVylUiView {
  /** Absent on Android. */
  declare nativeView: HostHandle | null;

  constructor() {
    super(0);
    if (this.IsIosPlatform()) {
      this.GetWidthFromPlatformTarget();
      this.GetHeightFromPlatformTarget();
    } else if (this.IsWpfPlatform()) {
      this.SetDimensions(desktopSize, desktopSize);
    } else {
      this.SetBackgroundColor(0, 0, 0, 0);
      this.SetDimensions(0, 0);
    }
  }

  override _CreatePlatformTarget(existing: MobileVylUiView | null): void {
    super._CreatePlatformTarget(existing);
    this.nativeView = this._CreateNativeView();
    if (this.nativeView) this.m_platformTarget = this.nativeView;
  }
  private _CreateNativeView(): HostHandle | null {
    const [host, name, create] = this.IsIosPlatform()
      ? [GetIosInterface(), "UIActivityIndicatorView", "new"]
      : [GetWpfInterface(), desktopClass, "CreateSpinner"];
    return this.IsAndroidPlatform() ? null : host.GetClass(name).GetStaticFunction(create, "", name).Call();
  }

  private get _Ios(): IosIndicator | null {
    return this.IsIosPlatform() ? (this.nativeView as IosIndicator | null) : null;
  }
  /** False where there is no desktop host. */
  private _CallDesktop(
    name: string,
    resultType = "void",
    ...value: [type: string, value: unknown] | []
  ): any {
    if (!this.IsWpfPlatform()) return false;
    const [type = "", ...values] = value;
    const hostFunction = GetWpfInterface().GetClass(desktopClass)._GetFunction(name, type, resultType);
    return hostFunction.Call(this.nativeView, ...values);
  }

  StartAnimating(): void {
    if (this.IsWpfPlatform()) this.BringToFront();
    this._CallDesktop("StartAnimating");
    this._Ios?.startAnimating();
  }
  StopAnimating(): void {
    this._CallDesktop("StopAnimating");
    this._Ios?.stopAnimating();
  }
  IsAnimating(): boolean {
    return this._Ios?.isAnimating ?? this._CallDesktop("IsAnimating", "bool");
  }
  SetHidesWhenStopped(value: boolean): void {
    this._CallDesktop("SetHidesWhenStopped", "void", "bool", value);
    if (this._Ios) this._Ios.hidesWhenStopped = value;
  }
  GetHidesWhenStopped(): boolean {
    return this._Ios?.hidesWhenStopped ?? this._CallDesktop("GetHidesWhenStopped", "bool");
  }
  SetStyle(value: unknown): void {
    this._CallDesktop("SetStyle", "void", "string", value);
    if (this._Ios) this._Ios.style = value;
  }
  GetStyle(): unknown {
    return this._Ios?.style ?? this._CallDesktop("GetStyle", "string");
  }
  SetColor(value: number): void {
    if (this._Ios) this._Ios.packedColor = value;
  }
  GetColor(): number | false {
    return this._Ios?.packedColor ?? false;
  }
  /** The desktop's spinner waits before it shows. */
  DisableDelay(): void {
    this._CallDesktop("DisableDelay");
  }
}
