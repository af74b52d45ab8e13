/*
 * Draws a link from a text view and a thin view beneath it, in place of the framework's label.
 * Layout events of the text give the button its size, in those dimensions for which the caller
 * asked. Colours pass through one painting method, so text and line match, while the link's own
 * colour is kept apart from the one under the pointer. On desktop hosts the button's state
 * switches between the two and shows or hides the line.
 */
import { ButtonState, Cursor, type FontStyle, FontWeight } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContext,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import type { TextConfiguration } from "../views/configure.ts";

/** An underlined text that opens a web address through the host. Without an address a press does nothing. */
export class UrlLinkButton extends MobileVylUiButton {
  declare readonly m_textView: MobileVylUiTextView;
  declare readonly m_underline: MobileVylUiView;
  /** The link's own, which it has back when the pointer leaves it. */
  declare m_textColor: number;
  /**
   * `declare` creates no field at run time, so no initialiser can overwrite the null from
   * _SetDefaults.
   */
  declare m_url: string | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_url = null;
  }

  constructor() {
    super();
    const text = new MobileVylUiTextView();
    text.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    text.SetCursor(Cursor.Pointer);
    text.GetWidthFromPlatformTarget();
    text.GetHeightFromPlatformTarget();
    this._ListenTo(text, "ELC", (left, top, width, height) =>
      this._OnTextViewLayoutChanged(left, top, width, height),
    );
    this.m_textView = text;
    // Until a colour is set, the text view's initial one is what comes back when the pointer
    // leaves.
    this.m_textColor = text.m_textColor;

    const underline = new MobileVylUiView();
    underline.AlignLeftToLeft(text);
    underline.AlignBottomToBottom(text, 1);
    underline.AlignRightToRight(text);
    underline.SetHeight(1);
    this.m_underline = underline;

    this.AddView(text);
    this.AddView(underline);
    this.RegisterPlatformTargetPressGestureListener();
    // Other hosts stop here: their underline stays visible and no hover colour is used. The
    // handler comes last, as it needs both views and m_textColor.
    if (!this.IsWpfPlatform()) return;
    underline.Hide();
    this.OnApplyStyle((state) => this._ShowPointer(state));
  }

  private _ShowPointer(state: ButtonState): void {
    // Active changes nothing, so the look of the state before stays. Normal and Disabled both lead
    // to the link's own colour.
    if (state === ButtonState.Active) return;
    const isOver = state === ButtonState.MouseOver || state === ButtonState.Pressed;
    this._Paint(isOver ? ColorScheme.current.BasicTextButtonHover : this.m_textColor);
    if (isOver) this.m_underline.Show();
    else this.m_underline.Hide();
  }
  private _Paint(color: number): void {
    this.m_textView.SetTextColor(color);
    this.m_underline.SetBackgroundColor(color);
  }

  // The button follows its text, not a label.
  override GetWidthFromPlatformTarget(): void {
    // Only a flag: the width itself changes at the text's next layout event.
    this.m_useContentViewWidth = true;
  }
  override GetHeightFromPlatformTarget(): void {
    this.m_useContentViewHeight = true;
  }
  _OnTextViewLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    // With only the width flagged, a button 90 wide whose text becomes 120 by 20 gets width 120
    // and keeps its height. An equal size asks for no further layout.
    const newWidth = this.m_useContentViewWidth && this.GetWidth() !== width;
    const newHeight = this.m_useContentViewHeight && this.GetHeight() !== height;
    if (newWidth) this.SetWidth(width);
    if (newHeight) this.SetHeight(height);
    if (newWidth || newHeight) this._CallLater(() => this.RequestSystemViewLayout());
  }

  override Configure(args: TextConfiguration): void {
    // Calls the view's method directly and so passes over the button's own Configure; the text
    // goes to m_textView instead.
    MobileVylUiView.prototype.Configure.call(this, args);
    if (!args.text) return;
    this.m_textView.Configure({ text: args.text });
    // The text view has the colour already, but the underline and m_textColor need it too.
    if (args.text.color !== undefined) this.SetTextColor(args.text.color);
  }
  SetText(text?: string | null): void {
    this.m_textView.SetText(text);
    this.m_textView.RequestSystemViewLayout();
  }
  SetTextSize(size: number): void {
    this.m_textView.SetTextSize(size);
  }
  SetTextStyle(style: FontStyle): void {
    this.m_textView.SetTextStyle(style);
  }
  SetTextWeight(weight: FontWeight): void {
    this.m_textView.SetTextWeight(weight);
    this.m_underline.SetHeight(weight === FontWeight.Bold ? 2 : 1);
  }
  SetTextColor(color: number): void {
    this.m_textColor = color;
    this._Paint(color);
  }

  SetUrl(url: string | null): void {
    this.m_url = url;
    // The address is read at the press, so a later SetUrl wins, and null leaves a gesture that
    // does nothing.
    this.OnPressGesture = () => this.OpenUrl();
  }
  OpenUrl(): void {
    if (this.m_url) MobileVylUiContext.GetContext().OpenUrl(this.m_url);
  }
}
