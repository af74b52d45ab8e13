/** A page: a file of the app's, a web address or a text. It may send the app JSON. */
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { toText } from "./toText.ts";

const text = "java.lang.String";
const calls = { LoadHtmlString: text, LoadWebPage: text } as const;
const host = hostCalls(calls);

export class MobileVylUiWebView extends MobileVylUiView {
  static override readonly ViewType: number = 18;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiWebView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiWebView$PortableUiWebViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_webViewThemes";

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiWebView, calls);
  }

  /** Some hosts keep ready-made views by slot; this one makes a new one. */
  static GetPreloadedWebView(_slot: number): MobileVylUiWebView {
    return new MobileVylUiWebView();
  }

  /** The host hands on what the page sends through an interface that has the view's own id. */
  override _CreatePlatformTarget(existing: MobileVylUiView | null): void {
    super._CreatePlatformTarget(existing);
    MobileVylUiPlatformInterface.RegisterBooleanObjectInterface(
      (text: string) => this._OnJsonReceived(text),
      this.m_id,
    );
  }

  LoadFile(path: string): void {
    if (this.m_platformTarget)
      native.s_com_quorvel_android_vyl_ScriptUi_loadFile.Call(this.m_platformTarget, toText(path));
  }
  LoadWebPage(address: string): void {
    host.LoadWebPage(this, address);
  }
  LoadHTMLString(html: string): void {
    host.LoadHtmlString(this, toText(html));
  }
  /** In the loaded page, after the scripts of earlier calls. */
  ExecuteScript(script: string): void {
    if (this.m_platformTarget)
      native.s_com_quorvel_android_vyl_ScriptUi_executeScript.Call(this.m_platformTarget, script);
  }
  // For other platforms.
  LoadFileAbsolute(_path: string): void {}
  SetEnableZoom(_on: boolean): void {}

  /** What the page sent, parsed. */
  OnJsonReceived(_value: any): void {}
  OnPageLoadStarted(): string {
    return "";
  }
  OnPageLoadFinished(): string {
    return "";
  }
  /** Throws when the text is no JSON. */
  _OnJsonReceived(text: string): boolean {
    this.OnJsonReceived(JSON.parse(text));
    return true;
  }
  _OnPageLoadStarted(): string {
    return this.OnPageLoadStarted();
  }
  _OnPageLoadFinished(): string {
    return this.OnPageLoadFinished();
  }

  override _OnDestroy(): void {
    MobileVylUiPlatformInterface.UnregisterObjectInterface(this.m_id);
    super._OnDestroy();
  }
}
