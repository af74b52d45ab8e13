/*
 * Checks how short bindings expand to full ones, and that a write through a binding reaches one
 * property or, with the related record missing, none.
 */
import { expect, test } from "vitest";
import { readBoundValue, readRelatedTypes, toFullBinding, writeBoundValue } from "./bindings.ts";

const types = readRelatedTypes([
  { RelatedObject: { Type: "S:Base" } },
  { RelatedObject: { Type: "S:Row", Alias: "R" } },
]);

// Only the first two parts around a dot count, so "R.P.Q" loses Q; a second bracket, as in
// "P[a][b]", drops both.
test.each([
  ["P", "S:Base.P"],
  ["R.P", "S:Row.P"],
  ["R", "S:Row"],
  ["R[arrayPosition=2]", "S:Row[arrayPosition=2]"],
  ["P[a][b]", "S:Base.P"],
  ["R.P.Q", "S:Row.P"],
  ["X.P", "X.P"],
  [null, ""],
])("the full binding of %s is %s", (binding, full) => {
  expect(toFullBinding(binding, types)).toBe(full);
});

test("without types a binding stays as it is", () => {
  const none = readRelatedTypes(null);
  // `toString` is a name that plain objects inherit: it must not pass for a known alias.
  for (const binding of ["P", "R.P", "toString", "R[arrayPosition=1]"]) {
    expect(toFullBinding(binding, none)).toBe(binding);
  }
});

const record = () => ({ P: 0, R: { P: 0 } });

test.each([
  ["the record's own", record(), "P", { ...record(), P: 7 }],
  ["the record's own, by its type,", record(), "S:Base.P", { ...record(), P: 7 }],
  ["a related record's", record(), "R.P", { ...record(), R: { P: 7 } }],
  ["a missing related record's", { P: 0, R: null }, "R.P", { P: 0, R: null }],
])("a change of %s property stands there, and nowhere else", (_whose, data, binding, expected) => {
  writeBoundValue(data, binding, 7);
  expect(data).toEqual(expected);
  // With R null, 7 is written nowhere and reading gives undefined.
  const isThere = JSON.stringify(expected).includes("7");
  expect(readBoundValue(data, binding)).toBe(isThere ? 7 : undefined);
});
