/**
 * The window onto one view of the open model. The host draws the picture and takes its gestures; what is asked here goes to the
 * host, and whether a view is open follows from the host's signals alone.
 */
import { Cursor, type OrientationMode } from "../bridge/enums.ts";
import { QvAssert } from "../bridge/globals.ts";
import type { Message } from "../bridge/Message.ts";
import { MobileVyl } from "../bridge/MobileVyl.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import type { VirtualMouseControl } from "./virtualMouse/VirtualMouseControl.ts";

/** The members are the host's. */
export type ViewportOptions = Record<string, unknown> | null;
export type ViewportCallback = ((response: any) => unknown) | null;

interface ListRequest {
  onSuccess?: ViewportCallback;
  onError?: ViewportCallback;
}

const options = "java.lang.String";
const calls = {
  SetViewIndex: "int",
  OpenView: "long",
  CloseView: "",
  RequestLevelDisplayList: options,
  RequestDisplayedModelList: options,
  SetCenter: options,
  Zoom: options,
  ZoomAbout: options,
  ZoomToElement: options,
  ZoomToSelectionSet: options,
  SetModelDisplay: options,
  SetLevelDisplay: options,
  SetLevelTransparency: options,
  SetDisplayStyle: options,
  Fit: options,
  ApplyStandardViewRotation: options,
  AlignWithGyroscope: "boolean, int, boolean",
  CancelAlignWithGyroscope: "",
} as const;
const host = hostCalls(calls);

const viewOpened = "MobileVyl.Message.ViewOpened";
const viewClosed = "MobileVyl.Message.ViewClosed";
/** Lets the host choose the view. */
const anyView = -1;

const toText = (options?: ViewportOptions): string => JSON.stringify(options ?? {});

export class MobileVylUiVylView extends MobileVylUiContainerView {
  static override readonly ViewType: number = 21;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiVylView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiVylView$PortableUiVylViewProxy";

  declare readonly m_viewIndex: number;
  declare m_isOpen: boolean;
  // Answers bear no number: the oldest request of its kind is meant. Nobody hears of those that are left at the end.
  declare m_levelDisplayListRequests: ListRequest[];
  declare m_displayedModelListRequests: ListRequest[];

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiVylView, calls);
  }

  /** The index of the host's viewport. */
  constructor(viewIndex: number) {
    super(MobileVylUiVylView.ViewType, null, MobileVylUiVylView.PlatformViewClass);
    this.SetCursor(Cursor.None);
    this.m_viewIndex = viewIndex;
    MobileVyl.Messages.AddHandler(this);
    this._UntilEnd(() => this._End());
    host.SetViewIndex(this, viewIndex);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isOpen = false;
    this.m_levelDisplayListRequests = [];
    this.m_displayedModelListRequests = [];
  }

  /** While the native view is still there to be told. */
  private _End(): void {
    mobilevyl.ui.VirtualMouseControl.RemoveFromViewport(this);
    this.Close();
    this.m_levelDisplayListRequests = [];
    this.m_displayedModelListRequests = [];
    MobileVyl.Messages.RemoveHandler(this);
  }

  override _OnSetParent(): void {
    mobilevyl.ui.VirtualMouseControl.AddToViewport(this);
    super._OnSetParent();
  }
  override _OnHide(): void {
    super._OnHide();
    this.GetVirtualMouse()?._UpdateVisibility();
  }
  override _OnShow(): void {
    super._OnShow();
    this.GetVirtualMouse()?._UpdateVisibility();
  }
  /** Null until it has its texts. */
  GetVirtualMouse(): VirtualMouseControl | null {
    return mobilevyl.ui.VirtualMouseControl.GetInstance();
  }

  GetViewIndex(): number {
    return this.m_viewIndex;
  }
  IsOpen(): boolean {
    return this.m_isOpen;
  }

  /** Without an id the host opens a view of its own choice. */
  Open(viewId?: number | string | null): void {
    const number = Number.parseInt(String(viewId ?? anyView), 10);
    // One that is too large would be another view's.
    host.OpenView(this, Number.isSafeInteger(number) ? number : (viewId as number));
  }
  Close(): void {
    host.CloseView(this);
  }

  // The host's signals. They name no viewport: each takes them as its own.

  _GetMessageTypes(): readonly string[] {
    return [viewOpened, viewClosed];
  }
  _HandleMessage(message: Message): void {
    if (message.GetType() === viewOpened) this._OnViewOpened(message.GetData());
    else if (message.GetType() === viewClosed) this._OnViewClosed();
  }
  _OnViewOpened(data: unknown): void {
    this.m_isOpen = true;
    this.BroadcastMessage(mobilevyl.MobileVylViewportEvents.Opened, [this, data]);
  }
  _OnViewClosed(): void {
    this.m_isOpen = false;
    this.BroadcastMessage(mobilevyl.MobileVylViewportEvents.Closed, [this]);
  }

  // Lists. One of the callbacks is called, once, when the host answers.

  RequestLevelDisplayList(
    options?: ViewportOptions,
    successCallback?: ViewportCallback,
    errorCallback?: ViewportCallback,
  ): void {
    this.m_levelDisplayListRequests.push({ onSuccess: successCallback, onError: errorCallback });
    host.RequestLevelDisplayList(this, toText(options));
  }
  _OnLevelDisplayListResponseReceived(text: string): void {
    this._HandleAsyncResponse(this.m_levelDisplayListRequests, text);
  }

  RequestDisplayedModelList(
    options?: ViewportOptions,
    successCallback?: ViewportCallback,
    errorCallback?: ViewportCallback,
  ): void {
    this.m_displayedModelListRequests.push({ onSuccess: successCallback, onError: errorCallback });
    host.RequestDisplayedModelList(this, toText(options));
  }
  _OnDisplayedModelListResponseReceived(text: string): void {
    this._HandleAsyncResponse(this.m_displayedModelListRequests, text);
  }

  _HandleAsyncResponse(requests: ListRequest[], text: string): void {
    const request = requests.shift();
    const { status, response } = JSON.parse(text);
    QvAssert(request, "An answer that nobody has asked for");
    if (status === true || status === 1) request?.onSuccess?.(response);
    else request?.onError?.(response);
  }

  // What the host does with the picture.

  SetCenter(options?: ViewportOptions): void {
    host.SetCenter(this, toText(options));
  }
  Zoom(options?: ViewportOptions): void {
    host.Zoom(this, toText(options));
  }
  ZoomAbout(options?: ViewportOptions): void {
    host.ZoomAbout(this, toText(options));
  }
  ZoomToElement(options?: ViewportOptions): void {
    host.ZoomToElement(this, toText(options));
  }
  ZoomToSelectionSet(options?: ViewportOptions): void {
    host.ZoomToSelectionSet(this, toText(options));
  }
  SetModelDisplay(options?: ViewportOptions): void {
    host.SetModelDisplay(this, toText(options));
  }
  SetLevelDisplay(options?: ViewportOptions): void {
    host.SetLevelDisplay(this, toText(options));
  }
  SetLevelTransparency(options?: ViewportOptions): void {
    host.SetLevelTransparency(this, toText(options));
  }
  SetDisplayStyle(options?: ViewportOptions): void {
    host.SetDisplayStyle(this, toText(options));
  }
  Fit(options?: ViewportOptions): void {
    host.Fit(this, toText(options));
  }
  ApplyStandardViewRotation(options?: ViewportOptions): void {
    host.ApplyStandardViewRotation(this, toText(options));
  }

  /** The picture turns with the device from now on. */
  AlignWithGyroscope(persist: boolean, mode: OrientationMode, resetOrientation: boolean): void {
    host.AlignWithGyroscope(this, persist, mode, resetOrientation);
  }
  CancelAlignWithGyroscope(): void {
    host.CancelAlignWithGyroscope(this);
  }

  // For hosts that call them by name: a viewport doesn't follow the screens by itself.
  _OnBackstageOpening(): void {}
  _OnBackstageClosed(): void {}
  _OnFrontstageOpened(): void {}
}
