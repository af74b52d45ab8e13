/*
 * Checks `sprintf` row by row: values go in by order or by number, numbers are cut or rounded, and
 * signs inside a value stay as they are.
 */
import { expect, test } from "vitest";
import { sprintf } from "./sprintf.ts";

test.each([
  ["%s of %s", ["3", 4], "3 of 4"],
  ["%2$s, %1$s", ["Pump", "Hall"], "Hall, Pump"],
  ["%1$d/%2$d", [1.9, "12"], "1/12"],
  ["%X", [48879], "BEEF"],
  ["%.1f%s above", [2.25, " m"], "2.3 m above"],
  ["100%% of %s, 5% more", ["$& %s"], "100% of $& %s, 5% more"],
  ["%s|%d|%s", [null, "n/a"], "|n/a|"],
])("%j with %j", (pattern, values, expected) => {
  expect(sprintf(pattern, ...values)).toBe(expected);
});
