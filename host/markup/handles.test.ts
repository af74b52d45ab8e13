/*
 * Checks, on plain data and without a view, that dragging a handle puts it where the finger went
 * and leaves the opposite one in place, and that texts and symbols change by whole sizes.
 */
import { expect, test } from "vitest";
import { defaultInfo, type ElementType, type FlatPoint, type MarkupElement } from "./description.ts";
import { handlesOf, moved, resized } from "./handles.ts";

const elementOf = (type: ElementType, points: FlatPoint[], text?: string): MarkupElement => ({
  id: type,
  type,
  isFlat: true,
  plane: { origin: [0, 0, 0], right: [1, 0, 0], up: [0, 1, 0], pixelSize: 0.01 },
  points,
  info: defaultInfo(type),
  order: 1,
  text,
});

/**
 * A rectangle of 4 by 3, in order round it, so that it also serves as an orthogonal shape.
 */
const corners: FlatPoint[] = [
  [0, 0],
  [4, 0],
  [4, 3],
  [0, 3],
];

test("a dragged handle goes along with the finger, and the opposite one stays", () => {
  const elements = [
    elementOf("freeformdrawing", corners),
    elementOf("rectangle", [corners[0], corners[2]]),
    elementOf("ellipse", [corners[0], corners[2]]),
    elementOf("rotatedrect", corners.slice(0, 3)),
    elementOf("polygon", corners),
    elementOf("orthogonal", corners),
  ];
  for (const element of elements) {
    for (const [i, handle] of handlesOf(element).entries()) {
      // Differs from the handle in both directions, and by unlike amounts: (4, 3) goes to (7, 7).
      const to: FlatPoint = [handle[0] * 1.5 + 1, handle[1] * 2 + 1];
      const handles = handlesOf(resized(element, i, to));
      // Looked for among all handles, since resizing may number them anew.
      const has = ([x, y]: FlatPoint) => handles.some(([a, b]) => Math.hypot(a - x, b - y) < 1e-6);
      const what = `${element.type}, handle ${i}`;
      expect(has(to), what).toBe(true);
      expect(has(handlesOf(element)[(i + 2) % 4]), what).toBe(true);
    }
  }
});

test("texts and symbols go from size to size", () => {
  const text = elementOf("text", [[1, 1]], "Pump");
  const [[x, y]] = handlesOf(text);
  expect(resized(text, 0, [x, y]).info.textSize).toBe("Medium");
  // Far beyond the largest and below the smallest size, the ends of the list hold.
  expect(resized(text, 0, [x * 3, y - 2]).info.textSize).toBe("Large");
  expect(resized(text, 0, [1.01, 0.99]).info.textSize).toBe("Small");
  const symbol = elementOf("symbol", [[0, 0]]);
  // About 4.3 times as large, so two doublings: from 1 to 4.
  expect(resized(symbol, 0, [1, -1]).info.sizeMultiplier).toBe(4);
  expect(moved(symbol, [2, 3]).points).toEqual([[2, 3]]);
});
