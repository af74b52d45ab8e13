/*
 * Checks how typed text becomes a number, and how Precision holds a point to such numbers. The
 * steps within a test build on each other: locks stay in the Precision until they are deleted, and
 * hold itself may change a locked angle.
 */
import { expect, test } from "vitest";
import { evaluate } from "./evaluate.ts";
import { fields, modes, Precision, rotations, standardAxes } from "./Precision.ts";

// Null stands for text that is refused. What follows a colon counts as thousandths and takes the
// sign of the whole: "-1:500" is -(1 + 500/1000) = -1.5.
test.each([
  ["5+3", 8],
  ["5 + 3 * 2", 11],
  ["-2*-3", 6],
  ["10/4-1", 1.5],
  ["1:6", 1.006],
  ["-1:500", -1.5],
  ["0:3", 0.003],
  ["5:", 5],
  [".5", 0.5],
  ["5.", 5],
  ["-0,5+,25", -0.25],
  ["", null],
  ["-", null],
  ["5.3.1", null],
  ["1.500,5", null],
  ["1/0", null],
  ["1:2:3", null],
  ["2(3)", null],
  ["alert(1)", null],
])("%s is %s", (text, value) => {
  const result = evaluate(text);
  if (value === null) expect(result).toBeNull();
  else expect(result).toBeCloseTo(value, 9);
});

/**
 * Adding 0 turns -0 into 0, which toEqual tells apart.
 */
const rounded = (point: readonly number[]) => point.map((value) => Math.round(value * 1000) / 1000 + 0);

test("locked coordinates hold while the others follow the point", () => {
  const precision = new Precision();
  precision.origin = [10, 20, 0];
  precision.locks.set(fields.x, 3);
  expect(precision.hold([50, 60, 7])).toEqual([13, 60, 7]);
  precision.locks.set(fields.z, -1);
  expect(precision.hold([50, 60, 7])).toEqual([13, 60, -1]);
  expect(precision.valueOf(fields.y, [50, 60, 7])).toBe(40);
});

// The point (3, 4) is 5 away, so distance 10 doubles it. At 90 degrees the distance is 3·cos 90° +
// 4·sin 90° = 4, the foot of the perpendicular on the line.
test("a locked distance keeps the direction, a locked angle takes the nearest distance", () => {
  const precision = new Precision();
  precision.mode = modes.polar;
  precision.locks.set(fields.distance, 10);
  expect(rounded(precision.hold([3, 4, 0]))).toEqual([6, 8, 0]);
  precision.locks.delete(fields.distance);
  precision.locks.set(fields.angle, 90);
  expect(rounded(precision.hold([3, 4, 0]))).toEqual([0, 4, 0]);
});

// Holding (2, -3) gives the distance -3, so the lock turns from 90 to 270 degrees. Only thus does
// the 7 that is put in next lead to -7.
test("an angle that is put in turns the point; its line goes on behind the compass", () => {
  const precision = new Precision();
  precision.mode = modes.polar;
  expect(rounded(precision.put(fields.angle, 90, [-3, -4, 0]))).toEqual([0, 5, 0]);
  expect(rounded(precision.hold([2, -3, 0]))).toEqual([0, -3, 0]);
  expect(rounded(precision.put(fields.distance, 7, [0, -3, 0]))).toEqual([0, -7, 0]);
});

// After the turn the first axis is (0, 1, 0), so x = 2 lands on y = 2. In the front plane y runs
// up and the model's y is across it, hence the unlocked 9 stays.
test("the compass turns to a point, and stands up", () => {
  const precision = new Precision();
  precision.rotateTo([0, 5, 0]);
  precision.locks.set(fields.x, 2);
  precision.locks.set(fields.y, 0);
  expect(rounded(precision.hold([9, 9, 0]))).toEqual([0, 2, 0]);
  precision.axes = standardAxes[rotations.front];
  expect(rounded(precision.hold([9, 9, 9]))).toEqual([2, 9, 0]);
});
