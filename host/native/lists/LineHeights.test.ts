/*
 * Checks the sums over line heights against plain addition, and the way back from an offset to its
 * line, with known and estimated lines mixed.
 */
import { expect, test } from "vitest";
import { LineHeights } from "./LineHeights.ts";

test("known and estimated heights add up, and each offset leads to its line", () => {
  const lines = new LineHeights(1000, 10);
  const heights = Array.from({ length: 1000 }, () => 10);
  for (let line = 0; line < 1000; line += 7) {
    heights[line] = (line * 13) % 50;
    lines.set(line, 99);
    lines.set(line, heights[line]);
  }
  let top = 0;
  for (const [line, height] of heights.entries()) {
    expect([lines.top(line), lines.get(line)]).toEqual([top, height]);
    // A line of height 0 covers no offset, so none leads to it.
    if (height > 0) expect([lines.lineAt(top), lines.lineAt(top + height - 0.5)]).toEqual([line, line]);
    top += height;
  }
  expect([lines.total, lines.lineAt(-5), lines.lineAt(top + 5)]).toEqual([top, 0, 999]);
});

test("what is known tells how high the others may be", () => {
  const lines = new LineHeights(100_000, 0);
  // With nothing known yet the estimate stays 0. Later 30 and 50 average 40, for 100,000 lines.
  lines.learn();
  lines.set(0, 30);
  lines.set(99_999, 50);
  lines.learn();
  expect(lines.total).toBe(4_000_000);
  expect([new LineHeights(0, 5).total, new LineHeights(0, 5).lineAt(3)]).toEqual([0, 0]);
});
