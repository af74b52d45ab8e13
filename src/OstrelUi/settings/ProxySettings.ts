/**
 * How the host reaches the network: directly, or through a proxy with or without a user name. The panel edits a record; its owner
 * says when it is saved.
 */
import { TextFieldReturnKeyType, TextTransform } from "../../framework/bridge/enums.ts";
import { inTime } from "../../framework/bridge/inTime.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextField,
  MobileVylUiVerticalScrollView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { ProxySettingsHandler } from "../../MobileUtils/ProxySettingsHandler.ts";
import type { ProxySettings as ProxyRecord } from "../../MobileUtils/records.ts";
import { BasicTextButton } from "../buttons/BasicTextButton.ts";
import { Alert, Confirm } from "../dialogs/alerts.ts";
import { LoadingCount } from "../dialogs/LoadingCount.ts";
import { tellNoAnswer } from "../dialogs/noAnswer.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LabeledTextField } from "../text/LabeledTextField.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { sprintf } from "../text/sprintf.ts";
import { CheckBoxButton, type MarkImages, RadioButton, SelectableButton } from "./choiceButtons.ts";

/** The modes, with what is reported when one is saved in place of another. */
const mode = { disabled: 0, system: 1, script: 2, manual: 3 };
/**
 * Indexed by mode: saving mode 2 in place of another reports PROXY_SETTING_MODE_PAC.
 */
const modeFeatures = ["DISABLED", "SYSTEM", "PAC", "CUSTOM"];

/**
 * The width the panel starts with and never needs less than. SetGreatestWidth can still force it
 * lower.
 */
const leastWidth = 480;
const fieldIndent = 28;
/**
 * Stands in when the port's text doesn't begin with a number.
 */
const usualPort = 8080;
/** For what the host reads when somebody signs out, in milliseconds. */
const patience = 10_000;
/** What stays free between a field and the on-screen keyboard. */
const keyboardMargin = 30;
const clearWhite = 0xffffff00;

const l10n = englishTexts("OstrelUi", [
  "LABEL_Disabled",
  "LABEL_UseSystemProxy",
  "LABEL_PacUrl",
  "LABEL_ManualProxy",
  "LABEL_Server",
  "LABEL_Port",
  "LABEL_Credentials",
  "LABEL_Username",
  "LABEL_Password",
  "LABEL_Yes",
  "LABEL_No",
  "LABEL_ProxyCredentials",
  "LABEL_ProxySignOut",
  "FORMAT_ProxySignOut",
  "BUTTON_TestProxySettings",
  "BUTTON_Testing",
  "LABEL_Info",
  "LABEL_ConnectionSuccessful",
]);

/**
 * Either a bare box or one with a caption around it. m_fields keeps these outer views, which are
 * what gets laid out.
 */
type Field = MobileVylUiTextField | LabeledTextField;
type Frame = readonly [left: number, top: number, width: number, height: number];
type OnSaved = ((isSaved: boolean) => unknown) | null;

/** Selected one out of several, which the panel finds by its place in the list. */
interface ModeButton extends SelectableButton {
  m_proxyMode?: number;
}

/** What its focus has scrolled on an iOS device, and where that was before. */
interface EntryBox extends MobileVylUiTextField {
  m_focusScrollView?: MobileVylUiVerticalScrollView | null;
  m_focusScrollOffset?: number;
}

/**
 * Focus, text and editability belong to the inner box, position to the outer view. Code that
 * starts from m_fields goes through this to get from one to the other.
 */
const entryOf = (field: Field) => (field instanceof LabeledTextField ? field.GetTextField() : field);
/**
 * Each static call gets a handler of its own, so that destroying a panel, which detaches the
 * panel's handler, doesn't cut off a load or a save.
 */
const newHandler = () => new ProxySettingsHandler(Messenger.global);

/**
 * Initialize puts a record into the controls, presses change the mode and the credentials flag,
 * and UpdateEnabled derives from these what can be edited. CollectSettings reads everything back
 * into a new record, for saving as well as for testing. m_origSettings is what changes are
 * measured against. The static methods work without a panel.
 */
export class ProxySettings extends MobileVylUiContainerView {
  static readonly l10n = l10n;
  static readonly SelectableButton = SelectableButton;
  static readonly RadioButton = RadioButton;
  static readonly CheckBoxButton = CheckBoxButton;

  /** A hook: the application may count what is used. */
  static TrackFeature(_feature: string): void {}

  /** Whether the platform offers its own proxy, and configuration scripts. */
  static AreAutoAndPacSupported(): boolean {
    return !MobileVylUiContext.GetContext().IsAndroidPlatform();
  }

  // Replies to these reach the callback whatever becomes of the panel. Without an error callback a failure is shown to the user,
  // who may have left the page.

  static SaveSettings(settings: ProxyRecord, onSaved?: OnSaved): Promise<unknown> {
    // The callback hears only of success. A failure is left to the promise, which the panel's own
    // SaveSettings uses to undo its bookkeeping.
    return newHandler().SaveSettings(settings, () => onSaved?.(true));
  }
  static LoadSettings(onLoaded: (settings: ProxyRecord) => unknown, defaultMode?: number): void {
    newHandler().LoadSettings(defaultMode, ({ proxy_settings }) => onLoaded(proxy_settings));
  }

  /**
   * Asks whether stored credentials are to go with the user who signs out. Fulfilled when he has answered, and at once when there
   * are none; never when the settings can't be read, or not in time. Then he is told, and may press again.
   */
  static OnZendrySignOut(): Promise<void> {
    // Tells a refusal, whose message has been shown already, from silence. It has to be set before
    // the rejection handler below looks at it.
    let isRefused = false;
    const loaded = newHandler().LoadSettings(undefined, null, (error) => {
      isRefused = true;
      Messenger.global.DefaultErrorHandler(error);
    });
    // Rejects when the host hasn't answered within the 10,000 milliseconds.
    const answer = inTime(loaded, patience);
    // Refusals and timeouts both end here, but only a timeout still needs a message. Without the
    // flag a refusal would show two.
    answer.Then(null, () => isRefused || tellNoAnswer());
    new LoadingCount().until(answer, MobileVylUiViewGroup.GetDefaultContainerView(), patience);
    // There is no path to a rejection: when loading fails the promise stays pending, and whoever
    // waits for it doesn't go on signing out.
    return new Promise((resolve) => {
      answer.Then((data) => {
        const settings: ProxyRecord | undefined = data?.proxy_settings;
        const { username = "", password = "" } = settings?.credentials ?? {};
        // A password alone is reason enough to ask, and so is a user name alone. A reply without a
        // record counts as having neither.
        if (!settings || (!username && !password)) {
          resolve();
          return;
        }
        const onAnswer = (isYes: boolean) => {
          ProxySettings.TrackFeature(isYes ? "PROXY_SIGNOUT_CREDS_CLEAR" : "PROXY_SIGNOUT_CREDS_LEAVE");
          if (isYes) {
            const credentials = { username: "", password: "" };
            // Mode, server, port and script address are kept; only the credentials go. The save
            // isn't waited for, so a slow or failing host doesn't hold up the sign-out.
            ProxySettings.SaveSettings({ ...settings, proxy_credentials_enabled: false, credentials });
          }
          resolve();
        };
        // The user is named only if there is a name; with just a password the plain question is
        // asked.
        const question = username ? sprintf(l10n.FORMAT_ProxySignOut, username) : l10n.LABEL_ProxySignOut;
        Confirm(question, onAnswer, l10n.LABEL_ProxyCredentials, l10n.LABEL_Yes, l10n.LABEL_No);
      });
    });
  }

  /** What was loaded or saved last. Without it there is nothing to save. */
  declare m_origSettings: ProxyRecord | null;
  /**
   * The mode that shows, which differs from the stored one when the platform lacks that.
   */
  declare m_proxyMode: number;
  declare m_credentialsEnabled: boolean;
  /** Until then a stored mode that this platform lacks isn't replaced by the one that shows. */
  declare m_isChoiceMade: boolean;

  declare m_uiConfig: MarkImages | null;
  declare m_radioButtons: ModeButton[];
  /**
   * From mode to place in m_radioButtons. On Android it is 0 to 0 and 3 to 1; elsewhere each of
   * the four modes stands at its own number. Its keys also say which modes are offered.
   */
  declare m_modeToIndex: Record<number, number>;
  declare m_selectedModeButtonIndex: number;
  declare m_credentialsCheckBox: CheckBoxButton;
  /** Only where configuration scripts are supported. */
  declare m_pacUrlField?: MobileVylUiTextField;
  declare m_serverField: MobileVylUiTextField;
  declare m_portField: MobileVylUiTextField;
  declare m_usernameField: MobileVylUiTextField;
  declare m_passwordField: MobileVylUiTextField;
  declare m_testSettingsButton: BasicTextButton;
  /**
   * Used for tests only, and detached with the panel.
   */
  declare m_handler: ProxySettingsHandler;

  declare m_fields: Field[];
  /**
   * The inner box that has the focus, never the captioned view around it.
   */
  declare m_activeTextField: MobileVylUiTextField | null;
  declare m_lastView: MobileVylUiView | null;
  /**
   * The last frame seen for each control while it was visible, to recognise reports that bring
   * nothing new.
   */
  declare m_frames: Map<MobileVylUiView, Frame>;
  /** What the controls need. */
  declare m_layoutWidth: number;
  declare m_layoutHeight: number;
  declare m_greatestWidth: number;

  declare m_keyboardHeightIos: number;
  declare m_screenHeight: number;

  /**
   * The constructor relies on these values right after super(): _AddControls pushes to the lists
   * and fills the table. The fields are only declared, so that no initialiser sets them again
   * afterwards.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_origSettings = null;
    this.m_proxyMode = mode.disabled;
    this.m_credentialsEnabled = false;
    this.m_isChoiceMade = false;
    this.m_radioButtons = [];
    this.m_modeToIndex = {};
    this.m_selectedModeButtonIndex = -1;
    this.m_fields = [];
    this.m_activeTextField = null;
    this.m_lastView = null;
    this.m_frames = new Map();
    this.m_layoutWidth = leastWidth;
    this.m_layoutHeight = 0;
    // No limit until an owner sets one.
    this.m_greatestWidth = Number.POSITIVE_INFINITY;
    this.m_keyboardHeightIos = 0;
    this.m_screenHeight = 0;
  }

  constructor(settings?: ProxyRecord | null, images?: MarkImages | null) {
    super();
    // The images have to be there before _AddControls, as the buttons take them when they are
    // created.
    this.m_uiConfig = images ?? null;
    this.m_handler = newHandler();
    this.SetWidth(leastWidth);
    this._AddControls();
    this._ListenTo(this, "EPU", (x: number, y: number) => {
      // A press beside the editable fields puts the keyboard away.
      if (!this._IsOverField(x, y)) MobileVylUiContext.GetContext().ForceCloseSoftKeyboard();
    });
    if (this.IsIosPlatform()) this._FollowKeyboardIos();
    // Comes last, since it writes into controls that must exist. Without settings the panel stays
    // at its defaults until Initialize is called.
    if (settings) this.Initialize(settings);
  }

  /**
   * The order of the calls is the order on the screen, since each control is stacked below the one
   * before. It also fixes the place of each mode's button in the list.
   */
  private _AddControls(): void {
    this.AddModeButton(l10n.LABEL_Disabled, mode.disabled);
    if (ProxySettings.AreAutoAndPacSupported()) {
      this.AddModeButton(l10n.LABEL_UseSystemProxy, mode.system);
      this.AddModeButton(l10n.LABEL_PacUrl, mode.script);
      this.m_pacUrlField = this.AddTextField();
      this.SetupLastField(this.m_pacUrlField);
    }
    this.AddModeButton(l10n.LABEL_ManualProxy, mode.manual);
    this.m_serverField = this.AddLabeledTextField(l10n.LABEL_Server);
    this.m_portField = this.AddLabeledTextField(l10n.LABEL_Port);
    // Return goes from server to port and closes the keyboard there; user name and password are
    // paired in the same way below.
    this.SetupNextField(this.m_serverField, this.m_portField, true);
    this.m_credentialsCheckBox = this.AddCheckBoxButton(l10n.LABEL_Credentials, false, (button) =>
      this.OnCredentialsToggle(button),
    );
    this.m_usernameField = this.AddLabeledTextField(l10n.LABEL_Username);
    this.m_passwordField = this.AddLabeledTextField(l10n.LABEL_Password);
    this.m_passwordField.SetSecureTextEntry(true);
    this.SetupNextField(this.m_usernameField, this.m_passwordField, true);
    if (this.IsIosPlatform()) {
      for (const field of [this.m_pacUrlField, this.m_serverField, this.m_usernameField]) {
        field?.SetTextTransform(TextTransform.NoAutoCapitalization);
        field?.DisableSystemViewAutoCorrection();
      }
    }
    const test = new BasicTextButton(() => this._TestSettings(), null, l10n.BUTTON_TestProxySettings);
    test.SetAutoSize();
    // The button isn't stacked like the others: it stands 20 below the password and level with
    // that box's left edge. It is tracked all the same, so that the panel's height includes it.
    test.AlignTopToBottom(this.m_passwordField, 20);
    test.AlignLeftToLeft(this.m_passwordField);
    this.TrackControlLayout(test);
    this.AddView(test);
    this.m_testSettingsButton = test;
  }

  AddModeButton(label: string, proxyMode: number): void {
    const button: ModeButton = this.AddRadioButton(label, false, (pressed) => this.OnModeSelected(pressed));
    button.m_proxyMode = proxyMode;
    // The place is known only after AddRadioButton has put the button into the list.
    this.m_modeToIndex[proxyMode] = button.m_listIndex as number;
  }
  AddRadioButton(
    label: string,
    isSelected: boolean,
    onPressed: (button: SelectableButton) => unknown,
  ): RadioButton {
    const button = new RadioButton(label, isSelected, this.m_uiConfig);
    return this.AddButtonCommon(button, label, isSelected, onPressed, this.m_radioButtons);
  }
  AddCheckBoxButton(
    label: string,
    isSelected: boolean,
    onPressed: (button: SelectableButton) => unknown,
  ): CheckBoxButton {
    const button = new CheckBoxButton(label, isSelected, this.m_uiConfig);
    return this.AddButtonCommon(button, label, isSelected, onPressed);
  }
  AddButtonCommon<Button extends SelectableButton>(
    button: Button,
    _label: string,
    isSelected: boolean,
    onPressed: (button: SelectableButton) => unknown,
    list?: SelectableButton[] | null,
  ): Button {
    button.SetSelected(isSelected);
    button.RegisterPlatformTargetPressGestureListener();
    // A press only calls the handler; marking the button as selected is the handler's part, as
    // OnModeSelected and OnCredentialsToggle do.
    button.OnPressGesture = () => onPressed(button);
    // push returns the new length, so the first button gets 0. A check box comes without a list
    // and gets no place.
    if (list) button.m_listIndex = list.push(button) - 1;
    this._Stack(button, 0);
    return button;
  }

  AddTextField(): MobileVylUiTextField {
    const field = new MobileVylUiTextField();
    field.SetHeight(32);
    return this.AddTextFieldCommon(field);
  }
  AddLabeledTextField(caption: string): MobileVylUiTextField {
    const field = new LabeledTextField();
    field.Configure({ label: { text: { text: caption } } });
    return this.AddTextFieldCommon(field);
  }
  /** Gives the box inside a captioned field. */
  AddTextFieldCommon(field: Field): MobileVylUiTextField {
    // Looks and events go to the inner box, alignment and stacking to the whole field.
    const entry = entryOf(field);
    entry.Configure({ text: { size: 18, padding: [8, 0, 8, 0] } });
    if (!this.IsWpfPlatform()) entry.SetCornerRadius(4);
    entry.SetDisabledBackground(ColorScheme.current.InactiveContentBackgroundColor);
    // Focus passes the whole field, so that the caption too is scrolled into sight; leaving needs
    // only the box that remembers the scrolling.
    entry.OnFocus = () => this._OnFieldFocus(field);
    entry.OnBlur = () => this._OnFieldBlur(entry);
    // With the left edge fixed by _Stack at 28 and the right one at the panel's, the width follows
    // the panel: 452 in a panel of 480.
    field.AlignRightToRight(this);
    this.m_fields.push(field);
    this._Stack(field, fieldIndent);
    return entry;
  }

  private _Stack(control: MobileVylUiView, left: number): void {
    control.AlignLeftToLeft(this, left);
    if (this.m_lastView) control.AlignTopToBottom(this.m_lastView);
    else control.AlignTopToTop(this);
    // Listening starts before the control is added, so that its first layout is heard as well.
    this.TrackControlLayout(control);
    this.AddView(control);
    this.m_lastView = control;
  }

  /** The return key goes on to the next field. */
  SetupNextField(field: MobileVylUiTextField, next: MobileVylUiTextField, isNextLast: boolean): void {
    field.SetReturnKeyType(TextFieldReturnKeyType.Next);
    field.OnReturnKeyPress = () => {
      next.SetFocus();
      return true;
    };
    // The last field of a chain has nothing to go on to, so its return key closes the keyboard.
    if (isNextLast) this.SetupLastField(next);
  }
  SetupLastField(field: MobileVylUiTextField): void {
    field.OnReturnKeyPress = () => {
      field.RequestKeyboardClose();
      return true;
    };
  }
  SetTextFieldEnabled(field: MobileVylUiTextField | null | undefined, isEnabled: boolean): void {
    // The script field is undefined where scripts aren't supported; callers needn't check.
    if (!field) return;
    // Gives up the focus before the box is locked; otherwise the keyboard would stay up for a
    // field that no longer takes text.
    if (!isEnabled && field === this.m_activeTextField) MobileVylUiContext.GetContext().ClearFocus();
    field.SetEditable(isEnabled);
    field.SetBackgroundColor(clearWhite);
  }

  // The record.

  Initialize(settings: ProxyRecord): void {
    this.m_origSettings = settings;
    const { credentials } = settings;
    // A mode without a button here shows as disabled: a stored 2 becomes 0 on Android. The record
    // keeps its 2, and m_isChoiceMade stays as it is, so that this alone isn't saved.
    this.m_proxyMode = settings.proxy_mode in this.m_modeToIndex ? settings.proxy_mode : mode.disabled;
    this.m_credentialsEnabled = settings.proxy_credentials_enabled;
    this.m_pacUrlField?.SetText(settings.proxy_auto_config_url);
    this.m_serverField.SetText(settings.proxy_server);
    this.m_portField.SetText(String(settings.proxy_port));
    this.m_usernameField.SetText(credentials?.username);
    this.m_passwordField.SetText(credentials?.password);
    this.m_credentialsCheckBox.SetSelected(this.m_credentialsEnabled);
    this._SelectModeButton(this.m_modeToIndex[this.m_proxyMode]);
    // Comes after mode and credentials are set, because it works from both. With the mode disabled
    // it also clears the check box that was just set from the record.
    this.UpdateEnabled();
  }
  LoadSettings(defaultMode?: number): void {
    ProxySettings.LoadSettings((settings) => {
      // The static loader calls back even when the panel is gone by then.
      if (!this.__destroyed) this.Initialize(settings);
    }, defaultMode);
  }

  /** Fills the record with what shows, and says whether the user has changed anything. */
  CollectSettings(settings: Partial<ProxyRecord>): boolean {
    const stored = this.m_origSettings;
    // biome-ignore lint/correctness/useParseIntRadix: a port may be given as 0x1F90.
    const port = Number.parseInt(this.m_portField.GetText());
    const password = this.m_passwordField;
    // On WPF the password is read by a method of its own, for what the user has typed.
    const credentials = {
      password: this.IsWpfPlatform() ? password.GetUserInputText() : password.GetText(),
      username: this.m_usernameField.GetText(),
    };
    // Where there is no script field the stored address is passed on, so that saving on such a
    // platform doesn't lose it. A port text of "80abc" gives 80, an empty one 8080.
    const entered = {
      proxy_auto_config_url: this.m_pacUrlField?.GetText() ?? stored?.proxy_auto_config_url ?? "",
      proxy_server: this.m_serverField.GetText(),
      proxy_port: Number.isNaN(port) ? usualPort : port,
    };
    const chosen = { proxy_mode: this.m_proxyMode, proxy_credentials_enabled: this.m_credentialsEnabled };
    // The record is filled whatever the result is; _TestSettings relies on that and ignores the
    // result.
    Object.assign(settings, entered, chosen, { credentials });
    // What is typed counts whenever it differs. Mode and credentials flag count only after a
    // press, since the panel may show others than are stored without the user's doing.
    return (
      differ(entered, stored) ||
      differ(credentials, stored?.credentials) ||
      (this.m_isChoiceMade && differ(chosen, stored))
    );
  }

  /** The callback hears whether there was anything to save, and nothing when that fails: then the next call tries again. */
  SaveSettings(onSaved?: OnSaved): void {
    const settings = {} as ProxyRecord;
    const stored = this.m_origSettings;
    // Collecting comes first because it fills the record. Without a stored record each value would
    // count as a change, so that case is stopped separately and empty fields don't overwrite what
    // the host has.
    if (!this.CollectSettings(settings) || !stored) {
      onSaved?.(false);
      return;
    }
    if (settings.proxy_mode !== stored.proxy_mode)
      ProxySettings.TrackFeature(`PROXY_SETTING_MODE_${modeFeatures[settings.proxy_mode]}`);
    const isEnabled = settings.proxy_credentials_enabled;
    if (isEnabled !== stored.proxy_credentials_enabled)
      ProxySettings.TrackFeature(`PROXY_SETTING_CREDS_${isEnabled ? "ENABLE" : "DISABLE"}`);
    // Taken as stored before the reply, so that a second call in the meantime doesn't send the
    // same again.
    this.m_origSettings = settings;
    ProxySettings.SaveSettings(settings, onSaved).Catch(() => {
      // Goes back only if no later save has taken over. If record A fails after B was sent, B
      // stays the measure, as it holds all that the panel showed then.
      if (this.m_origSettings === settings) this.m_origSettings = stored;
    });
  }

  private _TestSettings(): void {
    const button = this.m_testSettingsButton;
    // Both outcomes pass through here, so the button can be used again before any message shows.
    const end = (result: string) => {
      ProxySettings.TrackFeature(`PROXY_TEST_SETTINGS_${result}`);
      button.SetLabel(l10n.BUTTON_TestProxySettings);
      button.SetEnabled(true);
    };
    ProxySettings.TrackFeature("PROXY_TEST_SETTINGS");
    MobileVylUiContext.GetContext().ForceCloseSoftKeyboard();
    button.SetLabel(l10n.BUTTON_Testing);
    // Locked until the reply, so that only one test runs at a time from this panel.
    button.SetEnabled(false);
    const settings = {} as ProxyRecord;
    // Tests what is entered, saved or not, and works when no record was ever loaded.
    this.CollectSettings(settings);
    this.m_handler.TestSettings(
      settings,
      () => {
        end("SUCCESS");
        Alert(l10n.LABEL_ConnectionSuccessful, null, l10n.LABEL_Info);
      },
      (error) => {
        end("ERROR");
        Messenger.global.DefaultErrorHandler(error);
      },
    );
  }

  // Choices.

  /** What can be edited follows from the mode, and from whether there are credentials. */
  UpdateEnabled(): void {
    const hasProxy = this.m_proxyMode !== mode.disabled;
    // The flag is dropped, not just hidden, so returning to another mode leaves the credentials
    // off. Their texts stay in the fields.
    if (!hasProxy) {
      this.m_credentialsEnabled = false;
      this.m_credentialsCheckBox.SetSelected(false);
    }
    this.m_credentialsCheckBox.SetEnabled(hasProxy);
    // The script's address belongs to mode 2 alone, server and port to mode 3; the system's proxy,
    // mode 1, has no fields. Credentials go with any mode but disabled.
    this.SetTextFieldEnabled(this.m_pacUrlField, this.m_proxyMode === mode.script);
    this.SetTextFieldEnabled(this.m_serverField, this.m_proxyMode === mode.manual);
    this.SetTextFieldEnabled(this.m_portField, this.m_proxyMode === mode.manual);
    this.SetTextFieldEnabled(this.m_usernameField, this.m_credentialsEnabled);
    this.SetTextFieldEnabled(this.m_passwordField, this.m_credentialsEnabled);
  }
  OnModeSelected(button: ModeButton): void {
    // Pressing the mode that shows already counts too: so the user can confirm it in place of a
    // stored one that the platform lacks.
    this.m_isChoiceMade = true;
    this._SelectModeButton(button.m_listIndex as number);
    const proxyMode = button.m_proxyMode as number;
    // The keyboard stays if the same mode is pressed again, as the fields in use don't change
    // then.
    if (proxyMode !== this.m_proxyMode) MobileVylUiContext.GetContext().ForceCloseSoftKeyboard();
    this.m_proxyMode = proxyMode;
    this.UpdateEnabled();
  }
  private _SelectModeButton(index: number): void {
    // At first the place is -1, which finds no button. Clearing comes before setting, so that a
    // second press on the same button leaves it selected.
    this.m_radioButtons[this.m_selectedModeButtonIndex]?.SetSelected(false);
    this.m_radioButtons[index].SetSelected(true);
    this.m_selectedModeButtonIndex = index;
  }
  OnCredentialsToggle(button: SelectableButton): void {
    // The press arrives even while the box is disabled, and must then change nothing.
    if (!button.IsEnabled()) return;
    this.m_isChoiceMade = true;
    this.m_credentialsEnabled = !this.m_credentialsEnabled;
    button.SetSelected(this.m_credentialsEnabled);
    this.UpdateEnabled();
  }

  // Size.

  /** For owners with less room than the panel likes to have: its fields get narrower. */
  SetGreatestWidth(width: number): void {
    this.m_greatestWidth = width;
    this._Resize();
  }
  private _Resize(): void {
    // The limit wins over what the controls need: with 480 needed and 400 allowed the panel is 400
    // wide. The height has no such limit.
    this.SetWidth(Math.min(this.m_layoutWidth, this.m_greatestWidth));
    // Zero means that no control has been measured yet; the height is left alone until then.
    if (this.m_layoutHeight > 0) this.SetHeight(this.m_layoutHeight);
  }
  TrackControlLayout(control: MobileVylUiView): void {
    this._ListenTo(control, "ELC", (...frame: Frame) => this.OnControlLayoutChanged(control, ...frame));
  }
  /** The panel grows with the controls that show, and never shrinks. */
  OnControlLayoutChanged(control: MobileVylUiView, ...frame: Frame): void {
    const last = this.m_frames.get(control);
    // Checked before the frame is noted, so a control that was hidden is still measured when it
    // reports the same frame after showing.
    if (!control.IsVisible()) return;
    // Resizing the panel can move its controls, which report again. Stopping at an unchanged frame
    // keeps that from going round in circles.
    if (last && frame.every((value, index) => value === last[index])) return;
    this.m_frames.set(control, frame);
    const [, , width, height] = frame;
    // The right edge within the panel counts: a control at 28 that is 500 wide asks for 528.
    // Taking the greater value is what keeps the panel from shrinking.
    this.m_layoutWidth = Math.max(this.m_layoutWidth, control.GetXOffsetFromParent() + width);
    this.m_layoutHeight = Math.max(this.m_layoutHeight, control.GetYOffsetFromParent() + height);
    this._Resize();
  }

  // The keyboard.

  /** A press there sets the cursor: it must not take the keyboard away. */
  private _IsOverField(x: number, y: number): boolean {
    return this.m_fields.some((field) => {
      const left = field.GetXOffsetFromParent();
      const top = field.GetYOffsetFromParent();
      const isInside = x >= left && y >= top && x <= left + field.GetWidth() && y <= top + field.GetHeight();
      // A locked field doesn't count, so a press on it closes the keyboard like one beside the
      // fields. The edges belong to the field.
      return isInside && entryOf(field).m_isEditable;
    });
  }
  private _OnFieldFocus(field: Field): boolean {
    this.m_activeTextField = entryOf(field);
    if (this.IsIosPlatform()) this._ShowAboveKeyboardIos(field);
    return false;
  }
  private _OnFieldBlur(entry: EntryBox): boolean {
    // The next field may have taken the focus already, and then its entry must stay.
    if (this.m_activeTextField === entry) this.m_activeTextField = null;
    entry.m_focusScrollView?.ScrollToVerticalOffset(entry.m_focusScrollOffset ?? 0);
    // Forgotten after scrolling back, so that the next focus notes a new position and a blur
    // without scrolling moves nothing.
    entry.m_focusScrollView = null;
    return false;
  }

  private _FollowKeyboardIos(): void {
    const context = MobileVylUiContext.GetContext();
    const readScreen = () => {
      this.m_screenHeight = context.GetDeviceScreenHeight();
    };
    readScreen();
    // The screen's height is read again whenever the panel's layout changes, since the room above
    // the keyboard is reckoned from it.
    this._ListenTo(this, "ELC", readScreen);
    this._ListenTo(context, "EKS", (_width: number, height: number) => {
      this.m_keyboardHeightIos = height;
      const focused = this.m_fields.find((field) => entryOf(field) === this.m_activeTextField);
      // A field can get the focus before the keyboard's height is known, and the check made then
      // finds enough room. It is repeated here with the real height.
      if (focused) this._ShowAboveKeyboardIos(focused);
    });
    this._ListenTo(context, "EKH", () => {
      this.m_keyboardHeightIos = 0;
    });
  }
  private _ShowAboveKeyboardIos(field: Field): void {
    // The lowest place where the field's top may be. A screen of 700, a keyboard of 280, a box of
    // 32 and the margin of 30 leave 358; a field at 400 is then 42 too low.
    const room = this.m_screenHeight - this.m_keyboardHeightIos - entryOf(field).GetHeight() - keyboardMargin;
    const hidden = field.GetTopPositionRelativeToScreen() - room;
    if (hidden <= 0) return;
    let view = this.GetParent() as MobileVylUiView | null;
    // Takes the nearest vertical scroll view around the panel. Without one nothing can be moved.
    while (view && !(view instanceof MobileVylUiVerticalScrollView)) view = view.GetParent();
    if (!view) return;
    const entry: EntryBox = entryOf(field);
    const offset = view.GetVerticalScrollOffset();
    // The keyboard may get higher later.
    if (!entry.m_focusScrollView)
      Object.assign(entry, { m_focusScrollView: view, m_focusScrollOffset: offset });
    // Scrolls on from where the view is now: at an offset of 40 with 42 hidden it goes to 82. The
    // noted offset stays the one from before the first scrolling, which is where a blur returns
    // to.
    view.ScrollToVerticalOffset(offset + hidden);
  }

  /** A test's reply that comes later does nothing. */
  override _OnDestroy(): void {
    this.m_handler.Detach();
    super._OnDestroy();
  }
}

/**
 * Compares only the keys of the first object, by identity and one level deep. That is why
 * credentials are passed separately and not within the record. Without a stored object any defined
 * value counts as different.
 */
function differ(values: object, stored?: object | null): boolean {
  return Object.entries(values).some(([key, value]) => value !== (stored as Record<string, unknown>)?.[key]);
}

/** From now on a sign-out that the host reports asks about the proxy's credentials as well. */
export function startProxySettings(): void {
  // Passes on the same object that the panels and the sign-out question read their texts from.
  LocalizeStrings("OstrelUi", l10n);
  // The handler returns the promise of OnZendrySignOut, which stays pending while the user hasn't
  // answered.
  MobileVyl.Messages.AddHandlerFunction("Ostrel.Message.Zendry.SignOut", () =>
    ProxySettings.OnZendrySignOut(),
  );
}
