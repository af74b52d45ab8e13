/*
 * Feeds key names one after another into `pressNumericKey`, beginning with an empty value, and
 * compares the text that comes out.
 */
import { expect, test } from "vitest";
import { pressNumericKey } from "./numericEntry.ts";

test.each([
  ["5 + 3", "5 + 3"],
  ["5 + 3 * -", "5 + 3 -"],
  ["- 2", "-2"],
  [".", "0."],
  ["- .", "-0."],
  ["5 . + ", "5 +"],
  ["5 + .", "5 +"],
  ["5 . 3 .", "5.3."],
  [":", "0 :"],
  [": 3", "0 : 3"],
  ["5 + :", "5 :"],
  ["5 . :", "5 :"],
  ["5 : - 2", "5 : -2"],
  ["5 : :", "5 : 0 :"],
  ["1 : 2 : backspace", "1 : 2"],
  ["1 : 2 : 3 backspace backspace backspace", "1 :"],
  ["5 + backspace", "5"],
  ["- backspace", ""],
  ["backspace", ""],
  ["+", ""],
  ["- *", "*"],
  ["- : 5", ": 5"],
  ["0 0 7", "007"],
  ["5 x toString", "5"],
])("the keys %s give '%s'", (keys, value) => {
  // Without the trim, the row that ends in a blank would add an empty key, which counts as an
  // operator and wipes the "+".
  expect(keys.trim().split(" ").reduce(pressNumericKey, "")).toBe(value);
});
