/*
 * Checks which language is chosen, and that texts fall back to English. The first test only calls
 * `chooseLanguage`; the second loads one language after another into the shared `language` and
 * reads it back, so its steps depend on their order. German and French files are mocked, while the
 * English ones are real.
 */
import { expect, test, vi } from "vitest";
import { chooseLanguage, language } from "./language.ts";
import { findString, hostText, loadLanguage } from "./strings.ts";

vi.mock("../../assets/texts/de.json", () => ({ default: { Orvendel: { Text_Cancel: "Abbruch" } } }));
vi.mock("../texts/de.json", () => ({ default: { measuredPlace: "Hoch %2$s, rechts %1$s" } }));
// Makes the import itself fail, so that loading French has to end in English.
vi.mock("../../assets/texts/fr.json", () => {
  throw new Error("No network");
});

test("the language is the one that was chosen, else the first of the browser's that the app has, else English", () => {
  for (const [wish, browser, code] of [
    ["ja", ["de"], "ja"],
    ["", ["sv", "de-AT", "fr"], "de"],
    ["sv", ["en-US@posix", "pl"], "pl"],
    ["", ["zh"], "zh-cn"],
    ["", ["zh-SG"], "zh-cn"],
    ["", ["zh-Hans-HK"], "zh-cn"],
    ["", ["zh-HK"], "zh-tw"],
    ["", ["zh-Hant"], "zh-tw"],
    ["pseudo", ["de"], "pseudo"],
    ["", ["pseudo", "sv"], "en"],
    ["", [], "en"],
  ] as const) {
    expect(chooseLanguage([null, wish], browser), `${wish}, ${browser}`).toBe(code);
  }
});

test("a text that a language lacks is English, and so is all when its texts can't be had", async () => {
  const warned = vi.spyOn(console, "warn").mockReturnValue();
  await loadLanguage("fr", ["fr", "en-GB"]);
  expect(language).toMatchObject({ code: "en", locale: "en-GB", decimalMark: "." });
  expect(findString("Orvendel", "Text_Cancel")).toBe("Cancel");
  expect(warned).toHaveBeenCalledOnce();

  await loadLanguage("de", ["en-GB", "de-AT"]);
  expect(language).toMatchObject({ code: "de", locale: "de-AT", decimalMark: ",", typesComma: true });
  expect(findString("Orvendel", "Text_Cancel")).toBe("Abbruch");
  expect(findString("Orvendel", "Text_Done")).toBe("Done");
  expect(findString("Tools", "TOOL_TOOLTIP_Walk")).toBe("Walk");
  // Every plain object inherits `toString`, which must not pass for a text.
  expect(findString("Orvendel", "toString")).toBeUndefined();
  expect(hostText("measuredPlace", 1, 2)).toBe("Hoch 2, rechts 1");
  expect(hostText("redlinesAdded", 3)).toBe("Redlines added: 3");
});
