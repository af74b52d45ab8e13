/** Which of the app's languages it speaks. The choice holds for the whole run, or one screen would show two languages. */

const offered = ["en", "de", "es", "fr", "it", "nl", "ja", "pl", "ru", "zh-cn", "zh-tw"];
/** Accented English, which shows what isn't translated and what has too little room. The address asks for it. */
const made = "pseudo";

export const language = {
  /** As the settings and the files of texts have it. */
  code: "en",
  /** For dates: with the region of the browser, where that speaks the same language. */
  locale: "en",
  /** Stands before decimals that people read. */
  decimalMark: ".",
  /** Whether people may type a comma there. Keyboards for numbers go by the device: many have no point. */
  typesComma: false,
};

const decimalMarkOf = (locale?: string): string => (1.5).toLocaleString(locale).charAt(1);

/** The app's code for a browser's language. Undefined when the app doesn't speak it. */
function codeOf(tag: string): string | undefined {
  try {
    const { language: name, script } = new Intl.Locale(tag).maximize();
    const code = name === "zh" ? (script === "Hant" ? "zh-tw" : "zh-cn") : name;
    return offered.find((known) => known === code);
  } catch {
    // Some browsers name what no standard knows.
    return undefined;
  }
}

/** The first wish that can be met, then the browser's languages, then English. */
export function chooseLanguage(
  wishes: readonly (string | null | undefined)[],
  browser: readonly string[],
): string {
  const wish = wishes.find((code) => code && [...offered, made].includes(code));
  return wish || browser.map(codeOf).find((code) => code !== undefined) || "en";
}

export function speak(code: string, browser: readonly string[]): void {
  const spoken = code === made ? "en" : code;
  language.code = code;
  language.locale = browser.find((tag) => codeOf(tag) === spoken) ?? spoken;
  language.decimalMark = decimalMarkOf(language.locale);
  language.typesComma = [language.decimalMark, decimalMarkOf()].includes(",");
}
