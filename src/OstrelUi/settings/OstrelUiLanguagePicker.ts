/**
 * A list of languages, each by its own name and by its name in the language of the texts. The first option leaves the choice to
 * the device; its code is empty. What becomes of the choice is the owner's business.
 */
import { FontWeight } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiDropDownControl,
  MobileVylUiTextView,
} from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { LocalizeStrings } from "../text/localisation.ts";

/**
 * The picker sets this as the height of its options, and each of the two labels in a row takes
 * half of it, 24.
 */
export const LANGUAGE_PICKER_ROW_HEIGHT = 48;

const labelHeight = LANGUAGE_PICKER_ROW_HEIGHT / 2;
const labelInset = 2;

/**
 * Rows read this object when they are configured, not when the picker is built.
 * startLanguagePicker hands the same object on for localisation.
 */
export const localizedLanguageNames = englishTexts("Language");

/** By code. */
export const languages: Record<string, { name: string; l10nNameKey: keyof typeof localizedLanguageNames }> = {
  en: { name: "English", l10nNameKey: "LANG_English" },
  ja: { name: "日本語", l10nNameKey: "LANG_Japanese" },
  de: { name: "Deutsch", l10nNameKey: "LANG_German" },
  "zh-cn": { name: "简体中文", l10nNameKey: "LANG_SimplifiedChinese" },
  "zh-tw": { name: "繁体中文", l10nNameKey: "LANG_TraditionalChinese" },
  es: { name: "Español", l10nNameKey: "LANG_Spanish" },
  it: { name: "Italiano", l10nNameKey: "LANG_Italian" },
  // Its first letter is the Latin one.
  ru: { name: "Pусский", l10nNameKey: "LANG_Russian" },
  cs: { name: "Čeština", l10nNameKey: "LANG_Czech" },
  fi: { name: "Suomi", l10nNameKey: "LANG_Finnish" },
  fr: { name: "Français", l10nNameKey: "LANG_French" },
  ko: { name: "한국어", l10nNameKey: "LANG_Korean" },
  nl: { name: "Nederlands", l10nNameKey: "LANG_Dutch" },
  pl: { name: "Polski", l10nNameKey: "LANG_Polish" },
  pt: { name: "Português", l10nNameKey: "LANG_Portuguese" },
  sv: { name: "Svensk", l10nNameKey: "LANG_Swedish" },
  tr: { name: "Türk", l10nNameKey: "LANG_Turkish" },
};

/**
 * One row of the list: the upper label carries the language's own name in bold, the lower one its
 * name in the language of the texts. The row holds no state of its own; the picker fills it by
 * index.
 */
export class OstrelUiLanguagePickerView extends MobileVylUiContainerView {
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_detailLabel: MobileVylUiTextView;

  constructor() {
    super();
    this.m_label = this._AddLabel("Label", FontWeight.Bold);
    this.m_label.AlignTopToTop(this, labelInset);
    this.m_detailLabel = this._AddLabel("DetailLabel", FontWeight.Normal);
    this.m_detailLabel.AlignTopToBottom(this.m_label);
  }
  private _AddLabel(id: string, weight: FontWeight): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({ id, height: labelHeight, text: { size: 14, weight } });
    label.AlignLeftToLeft(this, 16);
    label.AlignRightToRight(this, labelInset);
    // On WPF the labels take no pointer events, which leaves a press on the text to the row
    // beneath them.
    if (this.IsWpfPlatform()) label.SetDisablePointerEvents();
    this.AddView(label);
    return label;
  }
}

type OnLanguageSelected = ((code: string) => unknown) | null;

export class OstrelUiLanguagePicker extends MobileVylUiDropDownControl {
  declare m_appLanguages: readonly string[];
  declare m_onLanguageSelected: OnLanguageSelected;
  /**
   * True only while SelectLanguage runs, so that OnOptionSelected can tell the owner's choice from
   * the user's.
   */
  declare m_suppressLanguageSelectedCallback: boolean;

  /** The callback hears what the user picks. */
  constructor(codes: readonly string[], onLanguageSelected?: OnLanguageSelected) {
    super();
    // Both fields are set after super(), because _SetDefaults empties them.
    this.m_appLanguages = codes;
    this.m_onLanguageSelected = onLanguageSelected ?? null;
    this.SetOptionHeight(LANGUAGE_PICKER_ROW_HEIGHT);
    // There is one option more than there are codes: option 0 is the automatic one, and the code
    // at place i stands at option i + 1. Two codes make three options.
    this.SetOptionCount(codes.length + 1);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_appLanguages = [];
    this.m_onLanguageSelected = null;
    this.m_suppressLanguageSelectedCallback = false;
  }

  override OnCreateOptionView(): OstrelUiLanguagePickerView {
    return new OstrelUiLanguagePickerView();
  }
  override OnConfigureOptionView(view: OstrelUiLanguagePickerView, index: number): void {
    const code = this.m_appLanguages[index - 1];
    // For option 0 the code is undefined, which the table doesn't have, so language is null.
    // Asking for own keys keeps inherited names such as "constructor" from passing as languages.
    const language = Object.hasOwn(languages, code) ? languages[code] : null;
    view.m_label.SetText(index === 0 ? localizedLanguageNames.LANG_Automatic : language?.name);
    // Null for the first option and for a code that the table lacks: neither has a second name.
    view.m_detailLabel.SetText(language && localizedLanguageNames[language.l10nNameKey]);
    // Alone it stands in the middle.
    view.m_label.SetHeight(index === 0 ? LANGUAGE_PICKER_ROW_HEIGHT - 2 * labelInset : labelHeight);
  }
  override OnOptionSelected(index: number): void {
    if (this.m_suppressLanguageSelectedCallback) return;
    // The reverse of the shift in SelectLanguage: option 2 reports the code at place 1.
    this.m_onLanguageSelected?.(index === 0 ? "" : this.m_appLanguages[index - 1]);
  }

  /** Shows a language without a word to the owner. A code that isn't offered counts as none. */
  SelectLanguage(code?: string | null): void {
    this.m_suppressLanguageSelectedCallback = true;
    try {
      // indexOf gives -1 for a code that isn't in the list, for null and for undefined, and adding
      // 1 turns that into option 0. With the codes en and ja, "ja" selects option 2 and "fr"
      // option 0.
      this.SelectOption(this.m_appLanguages.indexOf(code as string) + 1);
    } finally {
      // Also when selecting throws; otherwise the user's later picks would go unheard.
      this.m_suppressLanguageSelectedCallback = false;
    }
  }
}

export function startLanguagePicker(): void {
  LocalizeStrings("Language", localizedLanguageNames);
}
