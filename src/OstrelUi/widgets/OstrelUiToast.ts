/**
 * A dark bar at the bottom of a view, which shows one message for a time, with a button if one is wanted. A new message takes the
 * place of the old one at once. The app's own messages are shown by its "Toast" control.
 */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { attempt } from "../../framework/bridge/log.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
} from "../../framework/ui.ts";

type Callback = () => unknown;

const margin = 15;
const height = 50;
const padding = 10;
const white = 0xffffffff;

export class OstrelUiToast extends MobileVylUiContainerView {
  declare m_parentView: MobileVylUiContainerView | null;
  declare m_message: string | null;
  declare m_buttonText: string | null;
  declare m_onTimeout: Callback | null;
  declare m_onButtonPressed: Callback | null;
  /** While a message shows. */
  declare m_callbackId: number | null;
  declare m_button: MobileVylUiButton;
  declare m_textView: MobileVylUiTextView;

  constructor(parentView: MobileVylUiContainerView) {
    super();
    this.m_parentView = parentView;
    this.Configure({ height, background: 0x000000b2, corner: { radius: 3 } });
    this.m_button = this._CreateButton();
    this.m_textView = this._CreateTextView();
    this.LeftEdge().Align(parentView.LeftEdge(), margin);
    this.RightEdge().Align(parentView.RightEdge(), margin);
    this.BottomEdge().Align(parentView.BottomEdge(), 0, false, margin);
    this.Hide();
    parentView.AddView(this);
    this.BringToFront();
  }
  override TellsNews(): boolean {
    return true;
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_parentView = null;
    this.m_callbackId = null;
    this._Forget();
  }

  private _CreateButton(): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({
      width: 150,
      height: 40,
      background: 0x008be1ff,
      corner: { radius: 3 },
      title: { title: "", color: white },
    });
    const label = button.GetLabelView();
    label?.SetTextPadding(5, 0, 5, 0);
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    button.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), padding);
    button.SetOnPressGesture(() => this.ButtonPressed());
    this.AddView(button);
    return button;
  }
  private _CreateTextView(): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({ text: { size: 18, color: white, verticalAlignment: VerticalAlignment.Middle } });
    text.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), padding);
    text.RightEdge().Align(this.m_button.LeftEdge());
    if (this.IsIosPlatform()) text.SetHeight(height);
    else text.GetHeightFromPlatformTarget();
    this.AddView(text);
    return text;
  }

  /** Shows the message for the time in milliseconds. Without a text for it there is no button. */
  Display(
    message?: string | null,
    buttonText?: string | null,
    time?: number | null,
    onTimeout?: Callback | null,
    onButtonPressed?: Callback | null,
  ): void {
    this.Clear(true);
    // Who was told of the old message's end may have shown another one.
    if (this.m_callbackId !== null) this.Clear(true);
    this._CancelTimeout();
    this.m_message = message ?? null;
    this.m_buttonText = buttonText ?? null;
    this.m_onTimeout = onTimeout ?? null;
    this.m_onButtonPressed = onButtonPressed ?? null;
    this.m_textView.SetText(message);
    if (buttonText) {
      this.m_button.SetLabel(buttonText);
      this.m_button.Show();
    } else this.m_button.Hide();
    this.Show();
    this.BringToFront();
    const end = () => this.Clear(true);
    this.m_callbackId = MobileVylUiContext.GetContext().RequestDelayedCallback(end, time ?? 0);
  }

  /** Ends the message. Its callbacks may show the next one, so they come last. */
  Clear(fireTimeout = false): void {
    const onTimeout = this.m_onTimeout;
    this.Hide();
    this._CancelTimeout();
    this._Forget();
    if (fireTimeout) attempt("the end of a toast", () => onTimeout?.());
  }
  /** Without a callback for it the message stays until its time is over. */
  ButtonPressed(): void {
    const onPressed = this.m_onButtonPressed;
    if (!onPressed) return;
    this.Clear(false);
    onPressed();
  }

  private _CancelTimeout(): void {
    if (this.m_callbackId !== null) MobileVylUiContext.GetContext().CancelDelayedCallback(this.m_callbackId);
    this.m_callbackId = null;
  }
  private _Forget(): void {
    this.m_message = null;
    this.m_buttonText = null;
    this.m_onTimeout = null;
    this.m_onButtonPressed = null;
  }
  override _OnDestroy(): void {
    this._CancelTimeout();
    this._Forget();
    super._OnDestroy();
  }
}
