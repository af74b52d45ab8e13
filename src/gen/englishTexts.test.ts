/*
 * Checks the texts that ship with the app rather than what a screen does with them. The tests
 * cover the table that `englishTexts` returns, the wording of the whole JSON file, the structure
 * of the license pages, and the acknowledgements against the license files of the installed
 * packages. A change to a text or an update of a package can therefore fail here without any
 * change in code.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import texts from "../../assets/texts/en.json";
import { englishTexts } from "./englishTexts.ts";
import { eula_text } from "./eula.ts";

test("the app's names stand in the order in which hosts are asked for them", () => {
  const names = Object.keys(englishTexts("Orvendel"));
  // The default sort goes by character codes: capitals come before small letters, so the ALERT
  // names lead. Sorting works in place, hence the copy; otherwise the list would be compared with
  // itself.
  expect(names).toEqual([...names].sort());
  expect([names[0], names.at(-1)]).toEqual(["ALERT_NoRepositories_Message", "visual_area_search"]);
});

test("a table is the caller's own, and has the names that were asked for", () => {
  const table = englishTexts("OstrelUi", ["LABEL_SortBy", "LABEL_Search"]);
  expect(table).toEqual({ LABEL_SortBy: "Sort By", LABEL_Search: "Search" });
  // Writes into the first table, then asks for a new one: the shared texts must not have changed
  // with it.
  table.LABEL_Search = "Suche";
  expect(englishTexts("OstrelUi").LABEL_Search).toBe("Search");
});

test("texts are ready to be shown and formatted", () => {
  // Goes over the raw file, so that texts of each name space are covered, also those that no test
  // asks for by name.
  const all = Object.values(texts).flatMap((table) => Object.values(table));
  // Finds blank texts, backslashes left over from escaping, HTML entities such as &amp;amp;, and
  // the single ellipsis character. Comparing the offenders with an empty list makes a failure show
  // the texts themselves.
  expect(all.filter((text) => !text.trim() || /\\|&\w+;|…/.test(text))).toEqual([]);
  // Takes each percent sign with up to two characters after it: enough to tell \"%s\" from
  // \"%1$\". Texts without one are left out.
  const placeholders = all.map((text) => text.match(/%.{0,2}/g) ?? []).filter((found) => found.length > 0);
  const plain = /^%[sdX]/;
  const numbered = /^%[1-9]\$/;
  // A text has to use one style throughout. \"%1$s of %s\" yields \"%1$\" and \"%s\", fits neither
  // pattern as a whole and is reported. So is a bare percent sign, as in \"100% sure\", which is
  // no placeholder at all.
  const mixed = (found: string[]) =>
    !found.every((place) => plain.test(place)) && !found.every((place) => numbered.test(place));
  expect(placeholders.filter(mixed)).toEqual([]);
});

test("the license agreement is a whole page with all its sections in each language", () => {
  const codes = ["it", "de", "ja", "es", "zh-cn", "zh-tw", "ru", "nl", "pl", "fr", "en"];
  // Compares the order too, so a new language has to be added at the same place in both lists.
  expect(Object.keys(eula_text)).toEqual(codes);
  for (const code of codes) {
    // The dot doesn't match line breaks, so this also requires the page to be a single line.
    expect(eula_text[code]).toMatch(/^<html lang=.*charset=utf-8.*<\/html>$/);
    // Each match is a numbered heading directly followed by its paragraph, neither empty nor with
    // markup inside. The language code is passed along to name the page that fails.
    expect(eula_text[code].match(/<h2>\d+\. [^<]+<\/h2><p>[^<]+<\/p>/g), code).toHaveLength(12);
  }
});

test("the acknowledgements hold the licenses of what is shipped", () => {
  const shown = englishTexts("Orvendel", [
    "preference_acknowledgements_text",
  ]).preference_acknowledgements_text;
  // Read from the installed packages, so the shown text is held against the licenses as they are
  // there now.
  for (const file of ["three/LICENSE", "vite/LICENSE.md"]) {
    const license = readFileSync(new URL(`../../node_modules/${file}`, import.meta.url), "utf8");
    const [notice] = license.match(/^Copyright .*/m) ?? [];
    // White space between the last words may be a line break, depending on how a license is
    // wrapped. The empty array as a fallback lets a missing passage reach the expectations as
    // undefined instead of failing while it is unpacked.
    const [terms] = license.match(/Permission is hereby granted[\s\S]*?DEALINGS IN\s+THE\s+SOFTWARE\./) ?? [];
    expect(shown).toContain(notice);
    expect(shown.replace(/\s+/g, " ")).toContain(terms?.replace(/\s+/g, " "));
  }
});
