/*
 * Tries `makeText` on one text full of parts to be kept, then on all the English texts.
 */
import { expect, test } from "vitest";
import english from "../../assets/texts/en.json";
import { makeText } from "./madeTexts.ts";

test("made texts are about a third longer, and leave alone what no translator touches", () => {
  const kept = '%1$s 0x%X <a href="x">&amp;</a>\nhttps://a.example/b?c *.jpg;*.png *.* Config.txt 100%%';
  const made = makeText(`Settings ${kept} Settings`);
  const [first, ...rest] = made.split(" ");
  // Counting starts afresh in each part between kept ones, so both "Settings" come out alike. The
  // "x" of "0x" has no accent and, as first letter of its part, isn't doubled.
  expect(rest.join(" ")).toBe(`${kept} ${first}`);
  expect(first).toMatch(/^[^a-z]+$/i);

  const texts = Object.values(english).flatMap((table) => Object.values(table));
  const lengthOf = (all: string[]) => all.join("").length;
  expect(lengthOf(texts.map(makeText)) / lengthOf(texts)).toBeGreaterThan(1.2);
  const placeholders = (text: string) => text.match(/%\S/g);
  for (const text of texts) expect(placeholders(makeText(text))).toEqual(placeholders(text));
});
