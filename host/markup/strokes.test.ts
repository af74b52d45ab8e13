/*
 * Checks how strokes are thinned out and how shapes get right angles, the latter by setting
 * corners one after another and then closing the shape.
 */
import { expect, test } from "vitest";
import type { FlatPoint } from "./description.ts";
import { atRightAngle, closedAtRightAngles, simplified } from "./strokes.ts";

test("a stroke keeps its corners and ends, and loses what nobody sees", () => {
  const wave = Array.from({ length: 200 }, (_, i): FlatPoint => [i, i < 100 ? i : 200 - i]);
  expect(simplified(wave, 0.1)).toEqual([
    [0, 0],
    [100, 100],
    [199, 1],
  ]);
  expect(simplified([[1, 2]], 0.1)).toEqual([[1, 2]]);
  // A loop ends where it began.
  const loop = Array.from(
    { length: 41 },
    (_, i): FlatPoint => [Math.cos((i * Math.PI) / 20), Math.sin((i * Math.PI) / 20)],
  );
  // Both ends practically coincide, so distances are measured from that one place, and the far
  // side of the circle is kept first.
  expect(simplified(loop, 0.05).length).toBeGreaterThan(6);
});

test("every corner of an orthogonal shape has a right angle, also the last ones", () => {
  for (const count of [3, 4, 5, 6]) {
    let corners: FlatPoint[] = [[0, 0]];
    const places: FlatPoint[] = [
      [10, 3],
      [8, 12],
      [4, 7],
      [3, 18],
      [-6, 11],
    ];
    for (const place of places.slice(0, count - 1)) corners.push(atRightAngle(corners, place));
    // Odd counts gain a corner here: 3 become 4. With even counts the last corner moves instead.
    corners = closedAtRightAngles(corners);
    for (const [i, [x, y]] of corners.entries()) {
      const [ax, ay] = corners.at(i - 1) as FlatPoint;
      const [bx, by] = corners[(i + 1) % corners.length];
      // Two sides meet at a right angle when their dot product is 0.
      expect((ax - x) * (bx - x) + (ay - y) * (by - y), `${count} corners, at ${i}`).toBeCloseTo(0);
    }
  }
});
