/*
 * Compares each translated text with its English one by reducing both to what a translation
 * mustn't alter. The layer's name spaces and the host's own table go through the same loop, the
 * latter under the name "the host". Only texts that a translation has are checked, so one that it
 * lacks passes.
 */
import { expect, test } from "vitest";
import { kept } from "./madeTexts.ts";

type Texts = Record<string, string>;

/**
 * Keyed by language code: "../texts/en.json" becomes "en".
 */
const load = <Table>(files: Record<string, Table>) =>
  Object.fromEntries(Object.entries(files).map(([path, table]) => [path.replace(/.*\/|\.json/g, ""), table]));
const layer = load(
  import.meta.glob<Record<string, Texts>>("../../assets/texts/*.json", { eager: true, import: "default" }),
);
const own = load(import.meta.glob<Texts>("../texts/*.json", { eager: true, import: "default" }));

/** Values by their numbers, in whatever order the language has them; and all else that stays as it is. */
function untouched(name: string, text: string) {
  const parts = text.match(kept) ?? [];
  let next = 1;
  // A plain `%s` gets the number of its turn, so "%s of %s" yields `%1$s` and `%2$s`, and equals a
  // translation that has `%2$s` before `%1$s`.
  const values = parts
    .filter((part) => /^%[^%]/.test(part))
    .map((part) => (part.includes("$") ? part : `%${next++}$${part.slice(1)}`));
  // In a filter text such as "Photos|*.jpg" the parts at even places are names and count as
  // `true`, so only "*.jpg" has to match.
  return {
    values: values.sort(),
    others: parts.filter((part) => !/^%[^%]/.test(part)),
    // Those of files stand behind their names.
    patterns: name.startsWith("FILTER_") && text.split("|").map((part, index) => index % 2 === 0 || part),
    // Others stand before or behind it.
    ends: [text.match(/^\s*/)?.[0], text.match(/\s*$/)?.[0]],
  };
}

test("translations keep the names, placeholders, tags and patterns of the English texts", () => {
  expect(Object.keys(own)).toEqual(Object.keys(layer));
  const { en, ...others } = layer;
  for (const [code, nameSpaces] of Object.entries(others)) {
    const tables = { ...nameSpaces, "the host": own[code] };
    const english: Record<string, Texts> = { ...en, "the host": own.en };
    for (const [nameSpace, texts] of Object.entries(tables)) {
      for (const [name, text] of Object.entries(texts)) {
        const place = `${code}, ${nameSpace}, ${name}`;
        const original = english[nameSpace]?.[name];
        expect(original, `${place} has no English text`).toBeTypeOf("string");
        expect(text.trim(), `${place} is empty`).not.toBe("");
        // Soft, so that one run lists every text that differs.
        expect.soft(untouched(name, text), `${place}: ${text}`).toEqual(untouched(name, original));
      }
    }
  }
});
