/**
 * The host's activity, in which every native view lives: its life cycle, its events and the device's small services.
 * There is one; the framework makes it at the end of its start.
 */
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { DateFormat, type DeviceIdiom, TimeFormat } from "./enums.ts";
import { QvAssert } from "./globals.ts";
import { LOGE } from "./log.ts";
import { MessageCarrier, type MessageListener } from "./MessageCarrier.ts";
import { MobileVylUiPlatformInterface } from "./MobileVylUiPlatformInterface.ts";
import { MobileVylUiViewContext } from "./MobileVylUiViewContext.ts";
import { mobilevyl } from "./nameSpace.ts";
import { native } from "./nativeFunctions.ts";
import { createAndroidStyleFilePath } from "./paths.ts";

/**
 * Events whose broadcast is skipped until a listener was registered through the event's own operation. Registering sets
 * the bit; nothing clears it.
 */
const lifecycle = {
  CST: 1,
  CPA: 2,
  CRE: 4,
  CSP: 8,
  CBA: 16,
  CSC: 32,
} as const;

export interface DirectoryEntry {
  name: string;
  fullPath: string;
  isDirectory: boolean;
  isFile: boolean;
}

export class MobileVylUiContext extends MessageCarrier {
  override __destroyed = false;
  m_isSetFlags = 0;
  m_stopped = true;
  m_paused = true;
  m_pointerDownTargetId = -1;
  /** Host pixels per layout unit. */
  readonly DeviceScreenDisplayDensity = mobilevyl.s_displayDensity;
  m_platformTarget: HostHandle | null;
  readonly m_defaultViewContext: MobileVylUiViewContext;
  readonly m_androidActivity: HostHandle;

  /** Looks up the functions that only this class calls, and publishes them. */
  static _OnDefined(): void {
    const context = MobileVylUiPlatformInterface.GetAndroidInterface().GetClass(
      "com.quorvel.android.vyl.ScriptUiContext",
    );
    hostFunctions.s_isGyroAvailableFunction = context.GetStaticFunction("isGyroAvailable", "", "boolean");
    hostFunctions.s_setUiContextDefaultViewContextFunction = context.GetFunction(
      "setDefaultViewContext",
      "com.quorvel.android.vyl.PortableUiFragment",
    );
    Object.assign(mobilevyl, hostFunctions);
  }

  constructor() {
    super();
    // View contexts and views find the context, and through it the host's, while they are made below.
    mobilevyl.s_context = this;
    this.m_platformTarget = native.s_com_quorvel_android_vyl_ScriptUiContext_getActiveContext.Call();
    this.m_defaultViewContext = new MobileVylUiViewContext();
    this.m_androidActivity = native.s_com_quorvel_android_vyl_ScriptUiContext_getActiveActivity.Call();
    hostFunctions.s_setUiContextDefaultViewContextFunction.Call(
      this.m_platformTarget,
      this.m_defaultViewContext.GetPlatformTarget(),
    );
    this.m_defaultViewContext.GetContainerView()?.SetPlatformTargetId("DefaultViewContext");
    mobilevyl.ui.MobileVylUiDropDownControl?._OnContextCreated();
  }

  static GetContext(): MobileVylUiContext {
    return mobilevyl.s_context as MobileVylUiContext;
  }

  // Hooks that the application replaces.

  OnStart(): unknown {
    return 0;
  }
  OnPause(): unknown {
    return 0;
  }
  OnResume(): unknown {
    return 0;
  }
  OnStop(): unknown {
    return 0;
  }
  /** A result other than 0 keeps the host from leaving the screen. */
  OnBackButtonPressedAndroid(): unknown {
    return 0;
  }
  OnAvailableScreenSizeChangeAndroid(_widthChange: number, _heightChange: number): void {}
  OnShowKeyboardIos(_width: number, _height: number): void {}
  OnHideKeyboardIos(_width: number, _height: number): void {}
  /** The user has closed the on-screen keyboard himself. */
  OnExplicitKeyboardCloseAndroid(_textInputView: MobileVylUiView): void {}
  OnDestroy(): void {}

  // What the host's codes do before the hooks.

  _OnStart(): void {
    this.m_stopped = false;
    this.#BroadcastLifecycle("CST");
  }
  _OnPause(): void {
    this.m_paused = true;
    this.#BroadcastLifecycle("CPA");
  }
  _OnResume(): void {
    this.m_paused = false;
    this.#BroadcastLifecycle("CRE");
  }
  _OnStop(): void {
    this.m_stopped = true;
    this.#BroadcastLifecycle("CSP");
  }
  /** 1 when a listener took the event. */
  _OnBackButtonPressedAndroid(): 1 | undefined {
    return this.#BroadcastLifecycle("CBA") ? 1 : undefined;
  }
  /** 1 when a listener took the event. */
  _OnAvailableScreenSizeChangeAndroid(widthChange: number, heightChange: number): 1 | undefined {
    return this.#BroadcastLifecycle("CSC", [widthChange, heightChange]) ? 1 : undefined;
  }
  _OnShowKeyboardIos(width: number, height: number): void {
    this.BroadcastMessage("EKS", [width, height]);
    this.OnShowKeyboardIos(width, height);
  }
  _OnHideKeyboardIos(width: number, height: number): void {
    this.BroadcastMessage("EKH", [width, height]);
    this.OnHideKeyboardIos(width, height);
  }
  _OnDestroy(): void {
    this.__destroyed = true;
    this.m_platformTarget = null;
    this.m_messageListeners = [];
    this.m_messageListenerEvents = [];
  }

  #BroadcastLifecycle(name: keyof typeof lifecycle, values?: unknown[]): boolean {
    return this.#IsSet(lifecycle[name]) && this.BroadcastMessage(name, values);
  }
  #IsSet(flag: number): boolean {
    return (this.m_isSetFlags & flag) !== 0;
  }
  override _Listen(name: string, listener: MessageListener): void {
    this.m_isSetFlags |= lifecycle[name as keyof typeof lifecycle] ?? 0;
    super._Listen(name, listener);
  }

  // Listeners.

  RegisterStartMessageListener(listener: MessageListener): void {
    this._Listen("CST", listener);
  }
  UnregisterStartMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("CST", listener);
  }
  RegisterPauseMessageListener(listener: MessageListener): void {
    this._Listen("CPA", listener);
  }
  UnregisterPauseMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("CPA", listener);
  }
  RegisterResumeMessageListener(listener: MessageListener): void {
    this._Listen("CRE", listener);
  }
  UnregisterResumeMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("CRE", listener);
  }
  RegisterStopMessageListener(listener: MessageListener): void {
    this._Listen("CSP", listener);
  }
  UnregisterStopMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("CSP", listener);
  }
  /** A listener that returns true takes the back button. */
  RegisterBackButtonPressedAndroidMessageListener(listener: MessageListener): void {
    this._Listen("CBA", listener);
  }
  UnregisterBackButtonPressedAndroidMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("CBA", listener);
  }
  /** Called with the changes of width and height. */
  RegisterScreenChangeAndroidMessageListener(listener: MessageListener): void {
    this._Listen("CSC", listener);
  }
  UnregisterScreenChangeAndroidMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("CSC", listener);
  }
  RegisterShowKeyboardIosMessageListener(listener: MessageListener): void {
    this.RegisterMessageListener("EKS", listener);
  }
  UnregisterShowKeyboardIosMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EKS", listener);
  }
  RegisterHideKeyboardIosMessageListener(listener: MessageListener): void {
    this.RegisterMessageListener("EKH", listener);
  }
  UnregisterHideKeyboardIosMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EKH", listener);
  }
  /** Called with the view, x, y, the pointer id and whether it is a finger, before the view sees the press. */
  RegisterPointerDownMessageListener(listener: MessageListener): void {
    this.RegisterMessageListener("EPD", listener);
  }
  UnregisterPointerDownMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPD", listener);
  }

  _IsStartListenerRegistered(): boolean {
    return this.#IsSet(lifecycle.CST);
  }
  _IsPauseListenerRegistered(): boolean {
    return this.#IsSet(lifecycle.CPA);
  }
  _IsResumeListenerRegistered(): boolean {
    return this.#IsSet(lifecycle.CRE);
  }
  _IsStopListenerRegistered(): boolean {
    return this.#IsSet(lifecycle.CSP);
  }
  _IsBackButtonAndroidListenerRegistered(): boolean {
    return this.#IsSet(lifecycle.CBA);
  }
  _IsScreenChangeAndroidListenerRegistered(): boolean {
    return this.#IsSet(lifecycle.CSC);
  }

  // The device.

  IsGyroAvailable(): boolean {
    return hostFunctions.s_isGyroAvailableFunction.Call();
  }

  IsPermissionGrantedAndroid(permission: string): boolean {
    return native.s_com_quorvel_android_vyl_ScriptUiContext_isPermissionGranted.Call(
      this.m_platformTarget,
      permission,
    );
  }

  /**
   * Runs a script file, unless it has run before, then calls the function. A file that fails is not counted as run: the
   * failure passes to the caller, the function is not called, and the next call tries again.
   */
  ExecuteScript(path: string, onExecuted?: (() => void) | null): void {
    const loaded = mobilevyl.s_loadedScriptFiles;
    if (!loaded.has(path)) {
      // Marked first, since the file may ask for itself.
      loaded.add(path);
      try {
        executeScriptFromFile(path);
      } catch (error) {
        loaded.delete(path);
        throw error;
      }
    }
    onExecuted?.();
  }

  /** The path must end with a separator: names are appended as they are. */
  GetDirectoryEntries(path: string, callback: (entries: DirectoryEntry[]) => void): void {
    QvAssert(callback, "A callback is required");
    const directory = createAndroidStyleFilePath(path);
    const names: string[] = JSON.parse(
      native.s_com_quorvel_android_vyl_ScriptUi_getDirectoryFileNames.Call(directory),
    );
    callback?.(
      names.map((name) => {
        const fullPath = directory + name;
        return {
          name,
          fullPath,
          isDirectory: native.s_com_quorvel_android_vyl_ScriptUi_isPathDirectory.Call(fullPath),
          isFile: native.s_com_quorvel_android_vyl_ScriptUi_isPathFile.Call(fullPath),
        };
      }),
    );
  }

  IsPathDirectory(path: string, callback: (isDirectory: boolean) => void): void {
    QvAssert(callback, "A callback is required");
    callback?.(
      native.s_com_quorvel_android_vyl_ScriptUi_isPathDirectory.Call(createAndroidStyleFilePath(path)),
    );
  }

  IsPathFile(path: string, callback: (isFile: boolean) => void): void {
    QvAssert(callback, "A callback is required");
    callback?.(native.s_com_quorvel_android_vyl_ScriptUi_isPathFile.Call(createAndroidStyleFilePath(path)));
  }

  /** Calls the function after the delay in milliseconds; 0 is after the work that runs now. Gives an id to cancel it. */
  RequestDelayedCallback(callback: () => unknown, delay = 0): number {
    const entry = () => {
      MobileVylUiPlatformInterface.UnregisterObjectInterface(id);
      // Nothing that a callback would touch lives on after the host's destroy code.
      if (!entry.cancelled && mobilevyl.s_context) callback();
    };
    entry.cancelled = false;
    const id = MobileVylUiPlatformInterface.RegisterBooleanObjectInterface(entry);
    native.s_com_quorvel_android_vyl_ScriptUi_requestDelayedCallback.Call(id, delay, this.m_platformTarget);
    return id;
  }

  CancelDelayedCallback(id: number): void {
    const entry = mobilevyl.s_objectInterfaces.get(id);
    if (entry) entry.cancelled = true;
  }

  GetViewAtPoint(x: number, y: number): MobileVylUiView | undefined {
    const id = native.s_com_quorvel_android_vyl_PortableUiViewProxy
      .GetStaticFunction("getViewAtPoint", "int, int", "int")
      .Call(x, y);
    return id === -1 ? undefined : (mobilevyl.s_views.get(id) as MobileVylUiView | undefined);
  }

  /** The date-time text is in ISO 8601 form. */
  FormatLocalizedDate(
    text: string,
    dateFormat: DateFormat = DateFormat.Medium,
    timeFormat: TimeFormat = TimeFormat.Short,
  ): string {
    return native.s_com_quorvel_android_vyl_ScriptUi_formatDate.Call(text, dateFormat, timeFormat);
  }

  OpenUrl(url: string): void {
    native.s_com_quorvel_android_vyl_ScriptUi_openUrl.Call(url);
  }

  GetAppVersion(): string {
    return native.s_com_quorvel_android_vyl_ScriptUi_getAppVersion.Call();
  }

  CopyText(text: string): unknown {
    return native.s_com_quorvel_android_vyl_ScriptUi_copyText.Call(text);
  }

  ForceCloseSoftKeyboard(): void {
    native.s_com_quorvel_android_vyl_ScriptUi_forceCloseSoftKeyboard.Call(this.m_androidActivity);
  }

  ClearFocus(): void {
    native.s_com_quorvel_android_vyl_ScriptUi
      .GetStaticFunction("loseCurrentViewFocus", "android.app.Activity")
      .Call(this.m_androidActivity);
  }

  GetDeviceIdiom(): DeviceIdiom {
    const idiom = native.s_com_quorvel_android_vyl_ScriptUi_getDeviceIdiom.Call(this.m_androidActivity);
    return idiom as DeviceIdiom;
  }

  GetDeviceScreenWidth(): number {
    return native.s_com_quorvel_android_vyl_ScriptUi_getDeviceScreenWidth.Call(this.m_androidActivity);
  }

  GetDeviceScreenHeight(): number {
    return native.s_com_quorvel_android_vyl_ScriptUi_getDeviceScreenHeight.Call(this.m_androidActivity);
  }

  // What the context is and holds.

  GetDefaultViewContext(): MobileVylUiViewContext {
    return this.m_defaultViewContext;
  }

  /** @deprecated */
  GetContainerView(): MobileVylUiContainerView | null {
    LOGE(
      "WARNING: MobileVylUiContext.GetContainerView is deprecated. Prefer MobileVylUiContext.GetDefaultViewContext",
    );
    return this.m_defaultViewContext.GetContainerView();
  }

  GetPlatformTarget(): HostHandle | null {
    return this.m_platformTarget;
  }
  GetAndroidActivity(): HostHandle {
    return this.m_androidActivity;
  }
  IsAndroidPlatform(): boolean {
    return true;
  }
  IsIosPlatform(): boolean {
    return false;
  }
  IsWpfPlatform(): boolean {
    return false;
  }
  IsHtmlPlatform(): boolean {
    return false;
  }
  GetWpfRootWindow(): null {
    return null;
  }
  GetIosRootViewController(): null {
    return null;
  }
  /** Screens add it to their top margins. */
  GetApplicationStatusBarHeightIos(): number {
    return 0;
  }
  IsStopped(): boolean {
    return this.m_stopped;
  }

  // Nothing to do on this platform; screens call them all the same.
  Hide(): void {}
  Show(): void {}
  EnableViewLifecycleLogging(): void {}

  RegisterPointerDownTargetId(viewId: number): void {
    this.m_pointerDownTargetId = viewId;
  }
  GetPointerDownTargetId(): number {
    return this.m_pointerDownTargetId;
  }

  _FixPath(path: string): string {
    return createAndroidStyleFilePath(path);
  }
  _PathContainsDirectory(path: string): boolean {
    return /[/\\]/.test(path);
  }
}

type HostFunctions = Record<
  "s_isGyroAvailableFunction" | "s_setUiContextDefaultViewContextFunction",
  { Call: HostFunction["Call"] }
>;
const hostFunctions = {} as HostFunctions;
