/** The form for email and password, with the ways to a new password and to an account. The owner says what signing in does. */
import {
  HorizontalAlignment,
  TextFieldKeyboardType,
  TextFieldReturnKeyType,
  TextTransform,
  VerticalAlignment,
} from "../../framework/bridge/enums.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiTextField,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { PASSWORD_RESET_URL, REGISTRATION_URL } from "../../gen/addresses.ts";
import { UrlLinkButton } from "../buttons/UrlLinkButton.ts";
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from "../device.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import type { LabeledTextField } from "../text/LabeledTextField.ts";
import { ShowPasswordButton } from "../text/ShowPasswordButton.ts";
import { createSignOnField } from "../text/signOnField.ts";
import type { SignInTexts } from "./OstrelUiOskanSignIn.ts";

const margin = 24;
const gap = 16;
const linkHeight = 24;
const linkTextSize = 14;
const buttonHeight = 48;

export class SignOnForm extends MobileVylUiVerticalScrollView {
  declare readonly m_email: MobileVylUiTextField;
  declare readonly m_password: MobileVylUiTextField;
  declare readonly m_showPasswordButton: ShowPasswordButton;
  declare readonly m_signInButton: MobileVylUiButton;

  constructor(texts: SignInTexts) {
    super();
    const hasLinks = !this.IsIosPlatform();
    const [width, height] = [360, hasLinks ? 334 : 254];
    this.Configure({
      width: DeviceIsPhone() ? Math.min(width, GetDeviceScreenWidth()) : width,
      height: DeviceIsPhone() ? Math.min(height, GetDeviceScreenHeight() - 64) : height,
      background: ColorScheme.current.SignOnBackground,
    });

    const email = createSignOnField(texts.OSTREL_Email, TextFieldReturnKeyType.Next, 8);
    email.AlignTopToTop(this, margin);
    this._AddWide(email);
    this.m_email = email.GetTextField();
    this.m_email.OnReturnKeyPress = () => this.OnEmailReturnKeyPress();
    if (this.IsIosPlatform()) {
      this.m_email.SetKeyboardType(TextFieldKeyboardType.Email);
      this.m_email.SetTextTransform(TextTransform.NoAutoCapitalization);
      this.m_email.DisableSystemViewAutoCorrection();
    }
    this._FillInUserName();

    const password = createSignOnField(texts.OSTREL_Password, TextFieldReturnKeyType.Go, 8);
    password.AlignTopToBottom(email, gap);
    this._AddWide(password);
    this.m_password = password.GetTextField();
    this.m_password.SetSecureTextEntry(true);
    this.m_password.OnReturnKeyPress = () => this.OnPasswordReturnKeyPress();
    this.m_showPasswordButton = new ShowPasswordButton(this.m_password);
    this._WhenPressed(this.m_showPasswordButton, () => this.OnToggleShowPassword());
    this.AddView(this.m_showPasswordButton);

    const strip = new MobileVylUiContainerView();
    strip.SetHeight(buttonHeight);
    strip.AlignTopToBottom(hasLinks ? this._AddPasswordLink(texts, password) : password, gap);
    this._AddWide(strip);
    this.m_signInButton = this._CreateSignInButton(texts.OSTREL_SignIn);
    this.m_signInButton.FitInView(strip);
    if (hasLinks) this._AddSignUpLine(texts, strip);
  }

  private _AddWide(view: MobileVylUiView): void {
    view.AlignLeftToLeft(this, margin);
    view.AlignRightToRight(this, margin);
    this.AddView(view);
  }
  /** Of whoever was signed in last, unless something has been typed meanwhile. */
  private _FillInUserName(): void {
    this._TakeLatest(
      "the user's name",
      MobileVyl.AbstractUiState.GetValue("QuorvelZendry_UserName", ""),
      (name) => {
        if (typeof name !== "string" || !name || this.m_email.GetUserInputText()) return;
        this.m_email.SetText(name);
        this.m_email.SetTextSelectionIndices(name.length, name.length);
      },
    );
  }
  private _CreateSignInButton(title: string): MobileVylUiButton {
    const colors = ColorScheme.current;
    const button = new MobileVylUiButton();
    button.Configure({
      corner: { radius: 4 },
      title: { title, size: 18, color: colors.SignInButtonForeround },
    });
    button.GetLabelView()?.Configure({
      text: { alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle },
    });
    button.OnApplyStyle(() => {
      const { PrimaryButtonBackgroundColor: usual, PrimaryButtonPressedBackgroundColor: pressed } = colors;
      button.SetBackgroundColor(button.IsPressed() ? pressed : usual);
    });
    this._WhenPressed(button, () => this.OnSignIn());
    return button;
  }

  private _AddPasswordLink(texts: SignInTexts, password: LabeledTextField): UrlLinkButton {
    const link = createLink(texts.OSTREL_ForgotPassword, PASSWORD_RESET_URL);
    link.LeftTopCorner().Align(password.LeftBottomCorner());
    this.AddView(link);
    return link;
  }
  private _AddSignUpLine(texts: SignInTexts, strip: MobileVylUiView): void {
    const line = new MobileVylUiContainerView();
    line.SetHeight(linkHeight);
    line.TopEdgeMidpoint().Align(strip.BottomEdgeMidpoint(), 0, false, 32);
    this.AddView(line);

    const prompt = new MobileVylUiTextView();
    prompt.Configure({
      text: {
        text: texts.OSTREL_SignUpSuggestion,
        size: linkTextSize,
        color: ColorScheme.current.SignOnInfoForeground,
      },
    });
    prompt.GetWidthFromPlatformTarget();
    prompt.GetHeightFromPlatformTarget();
    prompt.LeftEdgeMidpoint().Align(line.LeftEdgeMidpoint());
    line.AddView(prompt);
    const link = createLink(texts.OSTREL_SignUpSuggestionLink, REGISTRATION_URL);
    link.AlignLeftToRight(prompt, 8);
    link.AlignTopToTop(line);
    line.AddView(link);

    const widths = [0, 0];
    for (const [i, view] of [prompt, link].entries()) {
      this._ListenTo(view, "ELC", (_left, _top, width) => {
        widths[i] = width;
        line.SetWidth(widths[0] + 8 + widths[1]);
      });
    }
    // Keeps a margin below the line when the form scrolls.
    const end = new MobileVylUiView();
    end.Configure({ width: gap, height: gap });
    end.LeftTopCorner().Align(line.LeftBottomCorner());
    this.AddView(end);
  }

  /** How the form's buttons act. */
  protected _WhenPressed(button: MobileVylUiButton, act: () => void): void {
    button.OnPressed(act);
  }

  OnToggleShowPassword(): void {
    this.m_showPasswordButton.Toggle();
  }
  OnEmailReturnKeyPress(): boolean {
    this.m_password.SetFocus();
    return true;
  }
  OnPasswordReturnKeyPress(): boolean {
    this.OnSignIn();
    return true;
  }
  /** The button, or the keyboard's return key. */
  OnSignIn(): void {}
}

function createLink(text: string, url: string): UrlLinkButton {
  const link = new UrlLinkButton();
  link.Configure({ height: linkHeight, text: { size: linkTextSize, color: ColorScheme.current.SignOnLink } });
  link.GetWidthFromPlatformTarget();
  link.SetText(text);
  link.SetUrl(url);
  return link;
}
