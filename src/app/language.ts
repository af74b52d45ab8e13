/** The language that the user has chosen. */
import { LOCALSTATE_LangPreference } from "../gen/keys.ts";
import { LocalStateAdapter } from "./LocalStateAdapter.ts";

declare global {
  /** A code such as "zh-cn". */
  var g_currentAppLanguage: string;
}

/** English until the setting has been read, and when there is none. */
export function InitCurrentLanguage(): void {
  globalThis.g_currentAppLanguage = "en";
  new LocalStateAdapter().GetValue(LOCALSTATE_LangPreference, (language) => {
    if (typeof language === "string" && language) globalThis.g_currentAppLanguage = language;
  });
}

const fontFamilies = new Map([
  ["zh-cn", "Microsoft YaHei"],
  ["ja", "Meiryo"],
  ["ko", "Malgun Gothic"],
  ["zh-tw", "Microsoft JhengHei"],
]);

/** For pages in a web view. */
export function GetLocalizedFontFamily(): string {
  return fontFamilies.get(globalThis.g_currentAppLanguage) ?? "Verdana";
}
