/** Detailed logging, which ends by itself after a day, and the way to get the log out of the device. */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiTextView } from "../../../framework/ui.ts";
import { LOCALSTATE_DetailedLoggingEnabledDate } from "../../../gen/keys.ts";
import { ORVENDEL_MESSAGE_ExportLog, ORVENDEL_MESSAGE_UpdateLogging } from "../../../gen/messages.ts";
import { BasicTextButton } from "../../../OstrelUi/buttons/BasicTextButton.ts";
import { readDate } from "../../../OstrelUi/text/dates.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import { type LoadedSettings, LocalState, margin, note } from "./shared.ts";

/**
 * What is stored is the moment logging was switched on, or null for off, not a flag. That is how
 * it can end without anybody switching it off.
 */
const key = LOCALSTATE_DetailedLoggingEnabledDate;
/**
 * In milliseconds, 86,400,000, to match the difference of two times in `LoadSettings`.
 */
const day = 24 * 3600 * 1000;
const buttonWidth = 500;

export class LoggingContainer extends CategoryContainer {
  declare readonly m_detailedToggle: LabeledSwitch;
  /** In place of the switch, where a file says what is logged. */
  declare readonly m_configFileMessage: MobileVylUiTextView;
  declare readonly m_exportLogButton: BasicTextButton;

  constructor() {
    const { l10n } = OrvendelUi;
    super(l10n.preference_category_logging, 140);
    this.m_detailedToggle = this.AddLabeledSwitch(l10n.preference_detailed_logging);
    this.m_detailedToggle.OnChecked = () => this._SaveStart(new Date().toISOString());
    this.m_detailedToggle.OnUnchecked = () => this._SaveStart(null);

    const message = new MobileVylUiTextView();
    message.Configure(note);
    message.SetText(l10n.preference_logging_config_message);
    message.SetIsMultiline(true);
    message.GetHeightFromPlatformTarget();
    message.AlignLeftToLeft(this, margin);
    message.AlignRightToRight(this, margin);
    // Hung on the rule and not placed with `_PlaceBelow`, so it takes the switch's place while the
    // export button stays anchored to the switch. Hidden views don't count towards the container's
    // height.
    message.AlignTopToBottom(this.m_hRule, 10);
    message.Hide();
    this.AddView(message);
    this.m_configFileMessage = message;

    const button = new BasicTextButton(() => this.OnExportLog(), null, l10n.preference_export_log);
    button.SetWidth(buttonWidth);
    button.AlignLeftToLeft(this, margin);
    this._PlaceBelow(button);
    this.m_exportLogButton = button;
  }

  protected override _Arrange(room: number, isNarrow: boolean): void {
    super._Arrange(room, isNarrow);
    // Never wider than 500: a room of 320 gives 320, a room of 800 gives 500.
    this.m_exportLogButton.SetWidth(Math.min(buttonWidth, room));
  }

  LoadSettings(settings: LoadedSettings): void {
    // The file takes precedence: the stored date isn't even read, and the switch is hidden,
    // whatever it showed.
    if (settings?.have_logging_config_file === true) {
      this.m_detailedToggle.Hide();
      this.m_configFileMessage.Show();
      return;
    }
    if (this.m_chosen.has(key)) return;
    const start = readDate(settings?.[key]);
    // A start 23 hours ago (82,800,000) shows "on"; one 24 hours ago or more shows "off", as does
    // a missing date. The old date stays stored.
    const isOn = start !== null && Date.now() - start.getTime() < day;
    // Switching on calls `OnChecked` and so `_SaveStart`. Without this wrapper, merely showing a
    // running period would store the current time and begin the day anew.
    this._WithoutChoice(() => this.m_detailedToggle.SetState(isOn));
  }

  private _SaveStart(start: string | null): void {
    // Uses `_Choose` directly because `_Save` takes no callback, and the message is handed to
    // `SaveValue` as one instead of being sent right here.
    this._Choose(key, () =>
      LocalState.SaveValue(key, start, () =>
        MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_UpdateLogging, {})),
      ),
    );
  }

  /** The host may point at the button with what it shows. */
  OnExportLog(): void {
    const button = this.m_exportLogButton;
    // Measured at each press and relative to the screen, so it fits the button's current place and
    // its width after `_Arrange`.
    const buttonRect = {
      x: button.GetLeftPositionRelativeToScreen(),
      y: button.GetTopPositionRelativeToScreen(),
      width: button.GetWidth(),
      height: button.GetHeight(),
    };
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_ExportLog, { buttonRect }));
  }
}
