/*
 * Checks that boundsOf still finds the place of a line when a callout with an unusual leader size
 * comes before it.
 */
import { expect, test } from "vitest";
import { defaultInfo, type MarkupElement } from "./description.ts";
import { boundsOf } from "./showing.ts";

test("an element that can't be drawn doesn't take the others out of sight", () => {
  const line: MarkupElement = {
    id: "1",
    type: "line",
    isFlat: true,
    plane: { origin: [10, 0, 0], right: [1, 0, 0], up: [0, 1, 0], pixelSize: 0.01 },
    points: [
      [0, 0],
      [2, 3],
    ],
    info: defaultInfo("line"),
    order: 1,
  };
  const leaderSize = "Tiny" as never;
  const callout: MarkupElement = {
    ...line,
    type: "callout",
    info: { ...defaultInfo("callout"), leaderSize },
  };
  // The plane's origin moves the line's ends [0, 0] and [2, 3] to x 10 and 12.
  expect(boundsOf([callout, line])).toEqual({ min: [10, 0, 0], max: [12, 3, 0] });
});
