/** The language of the texts, the decimals of values, and the colour behind the model. */
import { LineBreakMode, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGI } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDropDownControl,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import {
  FTI_SETTINGS_SELECT_DECIMAL_PRECISION,
  FTI_SETTINGS_SELECT_LANGUAGE,
  FTI_SETTINGS_SET_BACKGROUND_COLOR,
} from "../../../gen/features.ts";
import {
  APPSTATE_BackgroundColorPreference_Blue,
  APPSTATE_BackgroundColorPreference_Green,
  APPSTATE_BackgroundColorPreference_Red,
  APPSTATE_OverrideBackgroundColor,
} from "../../../gen/keys.ts";
import { ORVENDEL_MESSAGE_UpdatePrecision } from "../../../gen/messages.ts";
import { FullColorPickerView } from "../../../OstrelUi/pickers/FullColorPickerView.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { OstrelUiLanguagePicker } from "../../../OstrelUi/settings/OstrelUiLanguagePicker.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { FinishContainer } from "../../screens.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import { LabeledChoice } from "./LabeledChoice.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import { coverColor, type LoadedSettings, margin, note, settingOf } from "./shared.ts";

const languageCodes = ["en", "de", "es", "fr", "it", "nl", "ja", "pl", "ru", "zh-cn", "zh-tw"];
/** After the decimal point; an option's value is its position. The last option is the model's own precision. */
const decimals = "12345678";

/**
 * Stands for red, green and blue together in `m_chosen`. The stored values are read under three
 * keys of their own, so this name only marks that the user has picked a colour, and one pick keeps
 * all three channels from being replaced by stored ones.
 */
const colorKey = "background_color";

/**
 * The colour settings go into the UI state through this and not through `_Save`, which is why
 * their handlers call `_Choose` directly.
 */
const setState = (key: string, value: unknown) => MobileVyl.AbstractUiState.SetValue(key, value);

/**
 * The constructor builds every control and fills it with defaults; `LoadSettings` may then run
 * again with the stored values. Reports from the controls pass through `_Choose` or `_Save` of the
 * base class, which drop them while stored values are being shown and otherwise remember the key,
 * so that a later load leaves the user's choice alone.
 */
export class DisplayContainer extends CategoryContainer {
  declare m_precision: { label: string; value: number }[];
  /**
   * The option last shown or chosen. `OnPrecisionItemSelected` compares with it to tell a real
   * change from a repeated report.
   */
  declare m_precisionSetting: number | null;
  /**
   * Becomes true as soon as some language code has been shown, from either source, and never goes
   * back to false after that.
   */
  declare m_isLanguageKnown: boolean;
  declare readonly m_languageChoice: LabeledChoice;
  declare readonly m_languagePicker: OstrelUiLanguagePicker;
  declare readonly m_precisionChoice: LabeledChoice;
  declare readonly m_precisionDropDown: MobileVylUiDropDownControl;
  declare readonly m_backgroundToggle: LabeledSwitch;
  declare readonly m_colorPicker: FullColorPickerView;
  /** Over the picker while its colour doesn't count. */
  declare readonly m_colorPickerCover: MobileVylUiContainerView;

  /**
   * The fields of this class are only declared, so no field initialiser runs after `super()` to
   * reset what is set here.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_precision = [];
    this.m_precisionSetting = null;
    this.m_isLanguageKnown = false;
  }

  constructor() {
    const { l10n } = OrvendelUi;
    // Only the least height: the base class raises it when the lowest visible view ends further
    // down.
    super(l10n.preference_header_display, MobileVylUiContext.GetContext().IsWpfPlatform() ? 347 : 380);
    // Has to come first: the precision drop-down takes its option count from `m_precision`, and
    // `LoadSettings` looks the stored value up in it.
    this._BuildOptions();

    this.m_languagePicker = new OstrelUiLanguagePicker(languageCodes, (code) =>
      this._OnLanguageSelected(code),
    );
    this.m_languagePicker.SetVisibleOptionRowsCount(4);
    this.m_languageChoice = this._AddChoice(l10n.preference_language_title, this.m_languagePicker, 200, 10);
    const warning = new MobileVylUiTextView();
    warning.Configure(note);
    warning.SetText(l10n.preference_settings_language_change_warning);
    warning.SetIsMultiline(true);
    warning.SetTextLineBreakMode(LineBreakMode.WordWrap);
    warning.SetTextVerticalAlignment(VerticalAlignment.Top);
    warning.GetHeightFromPlatformTarget();
    warning.AlignLeftToLeft(this.m_languagePicker);
    warning.AlignRightToRight(this, margin);
    // This makes the warning the view that the next one goes below, so the precision choice starts
    // 16 under the warning and not under the language choice.
    this._PlaceBelow(warning, 8);

    this.m_precisionDropDown = this._CreatePrecisionDropDown();
    this.m_precisionChoice = this._AddChoice(
      l10n.preference_precision_title,
      this.m_precisionDropDown,
      300,
      16,
    );

    this.m_backgroundToggle = this.AddLabeledSwitch(l10n.LABEL_SettingsBackgroundColorLabel, 20);
    this.m_backgroundToggle.OnChecked = () => this._OnBackgroundToggled(true);
    this.m_backgroundToggle.OnUnchecked = () => this._OnBackgroundToggled(false);
    this.m_colorPicker = this._AddColorPicker();
    this.m_colorPickerCover = new MobileVylUiContainerView();
    this.m_colorPickerCover.SetBackgroundColor(coverColor);
    // Tied to two opposite corners of the picker, so the cover keeps the picker's size and place
    // when the page's width changes.
    this.m_colorPickerCover.LeftTopCorner().Align(this.m_colorPicker.LeftTopCorner());
    this.m_colorPickerCover.RightBottomCorner().Align(this.m_colorPicker.RightBottomCorner());
    this.AddView(this.m_colorPickerCover);

    // Without settings each control shows its default, and nothing is saved because this runs as
    // nobody's choice. The language is left out here, as null holds no code; `_LoadLanguage` asks
    // for it next.
    this.LoadSettings(null);
    this._LoadLanguage();
  }

  private _AddChoice(
    label: string,
    dropDown: MobileVylUiDropDownControl,
    width: number,
    gap: number,
  ): LabeledChoice {
    const choice = new LabeledChoice(label, dropDown, width);
    choice.AlignLeftToLeft(this, margin);
    this._PlaceBelow(choice, gap);
    return choice;
  }
  private _AddColorPicker(): FullColorPickerView {
    const picker = new FullColorPickerView();
    // The picker is placed by hand and not by `_PlaceBelow`, so `previousComp` is still the
    // background switch. A view added later with `_PlaceBelow` would go below the switch and land
    // on the picker.
    picker.AlignTopToBottom(this.m_backgroundToggle, 20);
    picker.AlignLeftToLeft(this, margin);
    picker.AlignRightToRight(this.m_backgroundToggle);
    picker.UpdateColorOnDragCompleted = (red, green, blue) => this._OnColorPicked(red, green, blue);
    this.AddView(picker);
    // On other platforms it has a height of its own.
    if (this.IsAndroidPlatform()) FinishContainer(picker, picker.m_channels[2].slider, 10);
    return picker;
  }

  /**
   * The base class passes the room on to switches only, so both drop-down choices must be told
   * here, along with whether to put the label on top.
   */
  protected override _Arrange(room: number, isNarrow: boolean): void {
    super._Arrange(room, isNarrow);
    this.m_languageChoice.SetRoom(room, isNarrow);
    this.m_precisionChoice.SetRoom(room, isNarrow);
  }

  LoadSettings(settings: LoadedSettings): void {
    if (typeof settings?.lang_preference === "string") this._ShowLanguage(settings.lang_preference);
    this._ShowStored(settings, "precision_preference", (value) => {
      // `in` tests for an index of the array, not for a value. With ten options 0 to 9 are valid:
      // 3 stays 3, while 12 or -1 becomes 9, the model's own precision. The replacement is shown
      // but not saved.
      this.m_precisionSetting = value in this.m_precision ? value : this.m_precision.length - 1;
      // The field is set before this call, so if the drop-down reports the selection,
      // `OnPrecisionItemSelected` finds the same value and returns.
      this.m_precisionDropDown.SelectOption(this.m_precisionSetting);
    });
    // Turning the switch on here still reaches `_OnBackgroundToggled`, which hides the cover but
    // writes no state. A stored "off" equals the switch's initial state and causes no call; the
    // cover is then still there from the constructor.
    this._ShowStored(settings, "background_color_override", (isOn) => this.m_backgroundToggle.SetState(isOn));
    if (this.m_chosen.has(colorKey)) return;
    this._WithoutChoice(() =>
      this.m_colorPicker.UpdateSlider(
        settingOf(settings, "background_color_red"),
        settingOf(settings, "background_color_green"),
        settingOf(settings, "background_color_blue"),
      ),
    );
  }

  // The language.

  /** The page's settings may come later, or not at all. */
  private _LoadLanguage(): void {
    this._TakeLatest(
      "language",
      MobileVyl.LocalState.GetValue("Orvendel", "lang_preference"),
      (code) => this._ShowLanguage(code),
      () => {
        // The fallback applies only while no code has been shown and the user has chosen none, so
        // it can't undo a language that `LoadSettings` or the user supplied in the meantime.
        const isKnown = this.m_isLanguageKnown || this.m_chosen.has("lang_preference");
        if (!isKnown) this.m_languagePicker.SelectLanguage("");
      },
      {},
    );
  }
  private _ShowLanguage(code: unknown): void {
    // Set even when the user's own choice keeps the code from being shown: a stored language
    // exists, and the fallback must not run.
    this.m_isLanguageKnown = true;
    if (!this.m_chosen.has("lang_preference")) this.m_languagePicker.SelectLanguage(code as string);
  }
  private _OnLanguageSelected(code: string): void {
    this._Save("lang_preference", code);
    Analytics.trackFeature(FTI_SETTINGS_SELECT_LANGUAGE);
  }

  // The precision.

  private _BuildOptions(): void {
    // Option n shows n decimals by cutting the digits: index 0 gives "0.1", index 2 gives "0.123",
    // index 7 gives "0.12345678". With "0" in front and the default at the end there are ten
    // options, and each value equals its position, which `LoadSettings` relies on.
    const labels = ["0", ...Array.from(decimals, (_, index) => `0.${decimals.slice(0, index + 1)}`)];
    labels.push(OrvendelUi.l10n.preference_precision_default);
    this.m_precision = labels.map((label, value) => ({ label, value }));
  }
  private _CreatePrecisionDropDown(): MobileVylUiDropDownControl {
    const dropDown = new MobileVylUiDropDownControl();
    dropDown.OnCreateOptionView = () => this.CreatePrecisionItem();
    // Creating and configuring are separate: the view is made without a text, and the text is set
    // for a position, so nothing in `CreatePrecisionItem` may depend on the option.
    dropDown.OnConfigureOptionView = (view, position) =>
      this.ConfigurePrecisionItem(view as MobileVylUiTextView, position);
    dropDown.OnOptionSelected = (position) => this.OnPrecisionItemSelected(position);
    dropDown.SetOptionHeight(32);
    dropDown.SetOptionCount(this.m_precision.length);
    dropDown.SetVisibleOptionRowsCount(this.m_precision.length);
    return dropDown;
  }
  CreatePrecisionItem(): MobileVylUiTextView {
    const item = new MobileVylUiTextView();
    item.SetInset(1);
    item.GetHeightFromPlatformTarget();
    item.Configure({
      text: {
        size: 14,
        color: 0x3c434aff,
        padding: [16, 8, 16, 8],
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    return item;
  }
  ConfigurePrecisionItem(item: MobileVylUiTextView, position: number): void {
    item.SetText(this.m_precision[position]?.label);
  }
  OnPrecisionItemSelected(position: number): void {
    const { value } = this.m_precision[position];
    // Picking the current option again, say 4 when 4 is set, saves nothing, sends no message and
    // isn't tracked.
    if (value === this.m_precisionSetting) return;
    LOGI("Precision changed!");
    this.m_precisionSetting = value;
    this._Save("precision_preference", value);
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_UpdatePrecision, {}));
    Analytics.trackFeature(FTI_SETTINGS_SELECT_DECIMAL_PRECISION);
  }

  // The colour.

  private _OnBackgroundToggled(isOn: boolean): void {
    // Outside `_Choose` on purpose of effect: the cover must follow the switch for stored settings
    // too, while the state and the tracking below belong to the user's choices alone.
    if (isOn) this.m_colorPickerCover.Hide();
    else this.m_colorPickerCover.Show();
    this._Choose("background_color_override", () => {
      setState(APPSTATE_OverrideBackgroundColor, isOn);
      Analytics.trackFeature(FTI_SETTINGS_SET_BACKGROUND_COLOR);
    });
  }
  private _OnColorPicked(red: number, green: number, blue: number): void {
    // The three channels are written as one choice, so a load that comes later can't mix picked
    // and stored channels.
    this._Choose(colorKey, () => {
      setState(APPSTATE_BackgroundColorPreference_Red, red);
      setState(APPSTATE_BackgroundColorPreference_Green, green);
      setState(APPSTATE_BackgroundColorPreference_Blue, blue);
      Analytics.trackFeature(FTI_SETTINGS_SET_BACKGROUND_COLOR);
    });
  }
}
