/*
 * Checks how lists of records are sorted and turned into maps, the sorting also on engines that
 * lack collators or a language's order. `records.ts` keeps a comparison once it is made, so each
 * case imports a fresh copy and changes the engine before the first sort.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import "../../test/support/kitHost.ts";
import { OstrelUi } from "./OstrelUi.ts";

// The engine is asked once for what it can.
beforeEach(() => void vi.resetModules());
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test.each([
  ["all of it", () => {}, "é"],
  ["no collators", () => vi.stubGlobal("Intl", undefined), "é"],
  [
    "no order but that of the codes",
    () =>
      vi.spyOn(String.prototype, "localeCompare").mockImplementation(() => {
        // Both checks of the engine catch this and answer false, which leaves the order of the
        // character codes: z is 122, é is 233.
        throw new Error("Unknown");
      }),
    "z",
  ],
])("records are sorted by a text without regard to case, on an engine with %s", async (_, prepare, third) => {
  const records = ["b", "z", undefined, "A", "é", "a"].map((name) => ({ name }));
  const { SortArrayByStringField } = await import("./records.ts");
  prepare();
  SortArrayByStringField(records, "name");
  expect(records.map(({ name }) => name?.toLowerCase())).toEqual([
    undefined,
    "a",
    "a",
    "b",
    third,
    third === "é" ? "z" : "é",
  ]);
});

test("records as a map: without those that have no key, the last of several counts", () => {
  const records = [{ id: "x", n: 1 }, { id: "" }, {}, { id: "x", n: 4 }];
  expect(OstrelUi.ArrayToMapOfObjects(records, "id")).toEqual({ x: { id: "x", n: 4 } });
  expect(OstrelUi.ArrayToMapOfBools(["a", 1, "a"])).toEqual({ a: true, 1: true });
});
