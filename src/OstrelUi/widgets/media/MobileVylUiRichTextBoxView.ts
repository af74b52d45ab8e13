/**
 * Formatted text in the desktop host's own text box. Links in it may send JSON: their address is "mobilevyl://sendjson?data=" and
 * the percent-encoded text. Elsewhere the view is empty and only keeps what it is given.
 */
import { type Color, getPackedColorInt } from "../../../framework/bridge/colors.ts";
import { attempt } from "../../../framework/bridge/log.ts";
import { MobileVylUiPlatformInterface } from "../../../framework/bridge/MobileVylUiPlatformInterface.ts";
import type { MobileVylUiViewContext } from "../../../framework/bridge/MobileVylUiViewContext.ts";
import { MobileVylUiContext, MobileVylUiView } from "../../../framework/ui.ts";
import { declareHostCalls, foreignCalls } from "../../../framework/views/PlatformViewProxy.ts";

const calls = {
  RichTextBoxSetTextSize: "float",
  RichTextBoxSetTextColor: "int",
  RichTextBoxSetText: "java.lang.String",
} as const;
const desktopHost = foreignCalls(calls);
const desktopClass = "MobileVylNet.OstrelUi.Controls.MobileVylUiRichTextBoxView";

export class MobileVylUiRichTextBoxView extends MobileVylUiView {
  static override PlatformViewClass = MobileVylUiView.PlatformViewClass;
  static override PlatformViewProxyClass = MobileVylUiView.PlatformViewProxyClass;

  declare m_textSize: number;
  declare m_textColor: number;
  declare m_text: string;

  static override _OnDefined(): void {
    if (!MobileVylUiContext.GetContext().IsWpfPlatform()) return;
    MobileVylUiRichTextBoxView.PlatformViewClass = desktopClass;
    MobileVylUiRichTextBoxView.PlatformViewProxyClass = `${desktopClass}Proxy`;
    declareHostCalls(MobileVylUiRichTextBoxView, calls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    if (viewType === null) return;
    // The host hands on what a link sends through an interface that has the view's own id.
    const receive = (encoded: string) => this._OnJsonReceived(encoded);
    MobileVylUiPlatformInterface.RegisterBooleanObjectInterface(receive, this.m_id);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_textSize = 0;
    this.m_textColor = 0;
    this.m_text = "";
  }

  SetTextSize(size: number): void {
    this.m_textSize = size;
    if (this.IsWpfPlatform()) desktopHost.RichTextBoxSetTextSize?.(this, size);
  }
  SetTextColor(...color: Color): void {
    this.m_textColor = getPackedColorInt(...color);
    if (this.IsWpfPlatform()) desktopHost.RichTextBoxSetTextColor?.(this, this.m_textColor);
  }
  /** The markup is the host's own. */
  SetText(text: string): void {
    this.m_text = text;
    if (this.IsWpfPlatform()) desktopHost.RichTextBoxSetText?.(this, text);
  }

  /** What a link sent. */
  OnJsonReceived(_value: any): void {}
  _OnJsonReceived(encoded: string): boolean {
    attempt("the data of a link", () => this.OnJsonReceived(JSON.parse(decodeURIComponent(encoded))));
    return true;
  }

  override _OnDestroy(): void {
    MobileVylUiPlatformInterface.UnregisterObjectInterface(this.m_id);
    super._OnDestroy();
  }
}
