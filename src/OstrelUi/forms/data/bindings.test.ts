import { expect, test } from "vitest";
import { readBoundValue, readRelatedTypes, toFullBinding, writeBoundValue } from "./bindings.ts";

const types = readRelatedTypes([
  { RelatedObject: { Type: "S:Base" } },
  { RelatedObject: { Type: "S:Row", Alias: "R" } },
]);
const row = "S:Row[arrayPosition=2]";

test.each([
  ["P", "S:Base.P"],
  ["R.P", "S:Row.P"],
  ["R", "S:Row"],
  ["R[arrayPosition=2]", row],
  ["P[a][b]", "S:Base.P"],
  ["R.P.Q", "S:Row.P"],
  ["X.P", "X.P"],
  [null, ""],
])("the full binding of %s is %s", (binding, full) => {
  expect(toFullBinding(binding, types)).toBe(full);
});

test("without types a binding stays as it is", () => {
  const none = readRelatedTypes(null);
  for (const binding of ["P", "R.P", "toString", "R[arrayPosition=1]"]) {
    expect(toFullBinding(binding, none)).toBe(binding);
  }
});

const record = () => ({ P: 0, R: { P: 0 }, Rows: [{ P: 0 }, { P: 0 }] });
const table = () => ({ R: [{ P: 0 }, { P: 0 }, { P: 0 }] });

test.each([
  ["the record's own", record(), "S:Base.P", "P", { ...record(), P: 7 }],
  ["a related record's", record(), "S:Row.P", "R.P", { ...record(), R: { P: 7 } }],
  ["a row's", table(), `${row};S:Row.P`, "R.P", { R: [{ P: 0 }, { P: 0 }, { P: 7 }] }],
  [
    "a row's without types",
    record(),
    "Rows[arrayPosition=1];P",
    "P",
    { ...record(), Rows: [{ P: 0 }, { P: 7 }] },
  ],
  ["a missing row's", { R: [] }, `${row};S:Row.P`, "R.P", { R: [] }],
  ["a missing related record's", {}, "X.P", "X.P", {}],
])("a change of %s property stands there, and nowhere else", (_whose, data, full, binding, expected) => {
  writeBoundValue(data, full, binding, 7, types);
  expect(data).toEqual(expected);
  const isThere = JSON.stringify(expected).includes("7");
  expect(readBoundValue(data, full, binding, types) ?? undefined).toBe(isThere ? 7 : undefined);
});
