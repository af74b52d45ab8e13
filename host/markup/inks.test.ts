/*
 * Draws one text with various colours and checks which colour its letters get: their own, unless
 * the filled box has the same one.
 */
import { expect, test } from "vitest";
import { defaultInfo, type ElementInfo, type MarkupElement, packColor } from "./description.ts";
import { inksOf } from "./inks.ts";

const [red, yellow, white, black] = [
  packColor(211, 10, 10),
  packColor(255, 255, 0),
  packColor(255, 255, 255),
  0,
];

test("a text can be read after its box was filled with the same colour", () => {
  // Only the first ink of letters is looked at, which is enough for a single word.
  const lettersOf = (info: Partial<ElementInfo>) => {
    const text: MarkupElement = {
      id: "1",
      type: "text",
      isFlat: true,
      plane: { origin: [0, 0, 0], right: [1, 0, 0], up: [0, 1, 0], pixelSize: 0.01 },
      points: [[0, 0]],
      info: { ...defaultInfo("text"), ...info },
      order: 1,
      text: "Valve",
    };
    return inksOf(text).find(({ kind }) => kind === "text")?.color;
  };
  expect(lettersOf({ color: red, textColor: red })).toBe(red);
  // White is readable on the dark red, black on the yellow below.
  expect(lettersOf({ color: red, textColor: red, filled: 1 })).toBe(white);
  expect(lettersOf({ color: yellow, textColor: yellow, filled: 1 })).toBe(black);
  // Two different colours are left as chosen.
  expect(lettersOf({ color: yellow, textColor: red, filled: 1 })).toBe(red);
});
