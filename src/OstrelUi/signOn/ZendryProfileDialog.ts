/** Says who is signed in, and signs him out. What follows is up to the host. */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { LOGI } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiButton, MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { Confirm } from "../dialogs/alerts.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { loadSignInTexts } from "../signIn/OstrelUiOskanSignIn.ts";
import { signInMessage } from "./hostMessages.ts";
import { OstrelUiZendrySignOn } from "./OstrelUiZendrySignOn.ts";

const usualTextSize = 20;
const lineSpacing = 8;

export class ZendryProfileDialog extends MobileVylUiContainerView {
  /** For all dialogs of this set that are made afterwards. */
  static LoadLocalizedText(): void {
    loadSignInTexts();
  }

  declare readonly m_content: MobileVylUiContainerView;
  declare readonly m_label: MobileVylUiTextView;
  /** Keeps the place of the user's name. */
  declare readonly m_spacer: MobileVylUiTextView;
  declare m_userName: MobileVylUiTextView | null;
  declare m_textSize: number;
  /** By how much the name is larger than the label. */
  declare m_extraSize: number;
  declare m_signOutWarningText: string | null;

  constructor() {
    super();
    this.m_content = new MobileVylUiContainerView();
    this.m_content.FitInView(this);
    this.m_label = this._CreateText(OstrelUiZendrySignOn.l10n.OSTREL_SignInAs, this.m_textSize);
    this.m_label.Midpoint().Align(this.m_content.Midpoint());
    this.m_content.AddView(this.m_label);
    this.m_spacer = this._CreateText(" ", this.m_textSize);
    this._AddBelowLabel(this.m_spacer);
    this._AddSignOutButton();
    LOGI("OstrelUi.ZendryProfileDialog");
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_userName = null;
    this.m_textSize = usualTextSize;
    this.m_extraSize = 0;
    this.m_signOutWarningText = null;
  }

  private _CreateText(text: string, size: number): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.Configure({ text: { text, size } });
    view.GetWidthFromPlatformTarget();
    view.GetHeightFromPlatformTarget();
    return view;
  }
  private _AddBelowLabel(line: MobileVylUiTextView): void {
    line.LeftTopCorner().Align(this.m_label.LeftBottomCorner(), 0, false, lineSpacing);
    this.m_content.AddView(line);
  }
  private _AddSignOutButton(): void {
    const { SignOutButtonBackground: background, SignOutButtonForeround: color } = ColorScheme.current;
    // Higher than what shows of the button, for the finger.
    const area = new MobileVylUiButton();
    area.Configure({ width: 200, height: 48 });
    area.LeftTopCorner().Align(this.m_spacer.LeftBottomCorner());
    this.m_content.AddView(area);
    const button = new MobileVylUiButton();
    button.Configure({
      background,
      corner: { radius: 5 },
      title: { title: OstrelUiZendrySignOn.l10n.OSTREL_SignOut, size: 18, color },
    });
    button.GetLabelView()?.Configure({
      text: { alignment: HorizontalAlignment.Center, verticalAlignment: VerticalAlignment.Middle },
    });
    button.FitInView(area, 0, 4, 0, 4);
    for (const view of [area, button]) view.OnPressed(() => this.OnSignOut());
  }

  UpdateUserName(): void {
    const line = this._CreateText("", this.m_textSize + this.m_extraSize);
    if (this.m_userName?.GetParent()) this.m_content.RemoveView(this.m_userName);
    this.m_userName = line;
    this._TakeLatest(
      "the user's name",
      MobileVyl.AbstractUiState.GetValue("QuorvelZendry_UserName", ""),
      (name) => {
        if (typeof name !== "string" || !name) return;
        line.SetText(name);
        this._AddBelowLabel(line);
      },
    );
  }
  SetTextSize(textSize: number): void {
    this.m_textSize = textSize > 0 ? textSize : usualTextSize;
    this.m_label.SetTextSize(this.m_textSize);
    this._ResizeUserName();
  }
  /** Unless it is to happen at once, the new size shows with the next `SetTextSize` or `UpdateUserName`. */
  SetUsernameFourPointsLarger(enabled: boolean, updateImmediately?: boolean): void {
    this.m_extraSize = enabled ? 4 : 0;
    if (updateImmediately === true) this._ResizeUserName();
  }
  private _ResizeUserName(): void {
    for (const view of [this.m_spacer, this.m_userName])
      view?.SetTextSize(this.m_textSize + this.m_extraSize);
  }

  /** Without one the user is signed out at the first press. */
  SetSignOutWarningText(text: string | null): void {
    this.m_signOutWarningText = text;
  }
  OnSignOut(): void {
    if (!this.m_signOutWarningText) {
      this._DoSignOut();
      return;
    }
    const answer = (isOk: boolean) => {
      if (isOk) this._DoSignOut();
    };
    this._UntilEnd(Confirm(this.m_signOutWarningText, answer, OstrelUiZendrySignOn.l10n.OSTREL_Warning));
  }
  _DoSignOut(): void {
    MobileVyl.Messages.Send(signInMessage(this.m_userName?.GetText() ?? "", ""));
    // The proxy settings hear it as well.
    MobileVyl.Messages.SendToUiThread(new Message("Ostrel.Message.Zendry.SignOut", {}));
    LOGI("OnSignOut");
  }
}
