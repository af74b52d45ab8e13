/** The license agreement between a heading and a panel with two buttons, to accept and to decline it. */
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiTextView,
  type MobileVylUiView,
  MobileVylUiWebView,
  MobileVylUiWebViewContainer,
} from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import type { LoadingView } from "../dialogs/LoadingView.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { createDialogButton, type DialogButtonLook } from "./dialogButton.ts";
import type { SignedOutScreens } from "./signedOut.ts";

type EulaText = "OSTREL_EulaHeader" | "OSTREL_EulaAgree" | "OSTREL_EulaAccept" | "OSTREL_EulaDecline";

const headingHeight = 45;
const buttonsHeight = 54;
/** Beside the buttons, a narrower panel would leave the sentence only a word a line. */
const leastWidthBeside = 480;

export abstract class EulaDialogBase extends MobileVylUiContainerView {
  declare readonly m_options: SignedOutScreens;
  declare readonly m_heading: MobileVylUiTextView;
  declare readonly m_panel: MobileVylUiContainerView;
  declare readonly m_sentence: MobileVylUiTextView;
  declare m_webViewContainer: MobileVylUiWebViewContainer | null;
  declare m_spinner: LoadingView | null;

  /** The options say where a user comes who declines. */
  constructor(options?: SignedOutScreens | null) {
    super();
    this.m_options = options ?? {};
    const texts = this._GetTexts();
    const { side, top } = this._GetMargins();

    const heading = new MobileVylUiTextView();
    heading.Configure({
      height: headingHeight,
      text: {
        text: texts.OSTREL_EulaHeader,
        size: 30,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Top,
      },
    });
    heading.SetAutoFontScaling(true);
    this.FillV([heading], side, top, side, null);
    this.m_heading = heading;

    const panel = new MobileVylUiContainerView();
    panel.SetHeight(buttonsHeight);
    this.FillV([panel], side, null, side, top);
    this.m_panel = panel;

    const { EulaButtonBackground: background, EulaButtonForeground: color } = ColorScheme.current;
    const look = { ...this._GetButtonLook(), background, color };
    const accept = createDialogButton(texts.OSTREL_EulaAccept, look, () => this.OnAcceptEula());
    const decline = createDialogButton(texts.OSTREL_EulaDecline, look, () => this._OnDeclineEula());
    const sentence = new MobileVylUiTextView();
    sentence.Configure({
      id: "sentence",
      text: {
        text: texts.OSTREL_EulaAgree,
        size: 18,
        alignment: HorizontalAlignment.Right,
        verticalAlignment: VerticalAlignment.Middle,
        lineBreakMode: LineBreakMode.WordWrap,
      },
    });
    sentence.SetIsMultiline(true);
    sentence.GetHeightFromPlatformTarget();
    const buttons = new MobileVylUiContainerView();
    buttons.SetHeight(buttonsHeight);
    for (const view of [accept, decline]) buttons.AddView(view);
    decline.RightEdgeMidpoint().Align(buttons.RightEdgeMidpoint());
    accept.RightEdgeMidpoint().Align(decline.LeftEdgeMidpoint(), top);
    panel.FillV([buttons], 0, null, 0, 0);
    sentence.AlignLeftToLeft(panel);
    panel.AddView(sentence);
    this.m_sentence = sentence;
    const place = () => this._PlaceSentence(buttons, accept);
    for (const view of [panel, sentence]) this._ListenTo(view, "ELC", place);
  }
  /** Beside the buttons or, where that is too narrow, above them: people must see all that they agree to. */
  private _PlaceSentence(buttons: MobileVylUiView, accept: MobileVylUiView): void {
    const { m_panel: panel, m_sentence: sentence } = this;
    const height = sentence.GetHeight();
    const { top } = this._GetMargins();
    if (panel.GetWidth() < leastWidthBeside) {
      sentence.AlignRightToRight(panel);
      sentence.AlignBottomToTop(buttons);
      panel.SetHeight(buttonsHeight + height);
    } else {
      sentence.AlignRightToLeft(accept, top);
      sentence.AlignBottomToBottom(panel, Math.max(buttonsHeight - height, 0) / 2);
      panel.SetHeight(Math.max(buttonsHeight, height));
    }
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_webViewContainer = null;
    this.m_spinner = null;
  }

  protected abstract _GetTexts(): Record<EulaText, string>;
  protected abstract _GetButtonLook(): Pick<DialogButtonLook, "cornerRadius" | "height">;

  private _GetMargins() {
    return DeviceIsPhone() ? { side: 10, top: 5 } : { side: 30, top: 10 };
  }

  /** An HTML document, shown as it is. */
  protected _ShowEula(eula: string): void {
    if (this.m_webViewContainer) this.RemoveView(this.m_webViewContainer);
    const { side, top } = this._GetMargins();
    const container = new MobileVylUiWebViewContainer();
    container.AlignLeftToLeft(this, side);
    container.AlignRightToRight(this, side);
    container.AlignTopToBottom(this.m_heading, top);
    container.AlignBottomToTop(this.m_panel, top);
    this.AddView(container);
    this.m_webViewContainer = container;
    const page = new MobileVylUiWebView();
    page.FitInView(container);
    page.LoadHTMLString(eula);
  }

  abstract OnAcceptEula(): void;
  /** Signs the user out. */
  abstract AbortEula(): void;
  _OnDeclineEula(): void {
    this.AbortEula();
  }

  /** For the owner: the user has declined, and is signed out. */
  OnAbortEula(): void {}
}
