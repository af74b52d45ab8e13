/*
 * Checks the arithmetic of one grid line against plain numbers, without views or a host.
 */
import { expect, test } from "vitest";
import { fillLine } from "./flowGrid.ts";

// Second row: (329 + 10) / (100 + 10) gives 3 items, and the 29 left over go into 2 gaps, so the
// pitch is 100 + 14.5. An item wider than the line still counts as 1. Without size and gap the
// count is infinite, or 1 when the line has no length either.
test.each([
  { length: 320, item: 100, gap: 10, count: 3, pitch: 110 },
  { length: 329, item: 100, gap: 10, count: 3, pitch: 114.5 },
  { length: 200, item: 40, gap: 10, count: 4, pitch: 40 + 40 / 3 },
  { length: 150, item: 200, gap: 0, count: 1, pitch: 200 },
  { length: 300, item: 0, gap: 0, count: Number.POSITIVE_INFINITY, pitch: 0 },
  { length: 0, item: 0, gap: 0, count: 1, pitch: 0 },
])("$length hold $count items of $item with gaps of at least $gap", ({ length, item, gap, count, pitch }) => {
  expect(fillLine(length, item, gap)).toEqual({ count, pitch });
});
