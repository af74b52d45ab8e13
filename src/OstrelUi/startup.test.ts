/*
 * Checks the global kit object and its scheme tables. The test never calls `startOstrelUi`, so its
 * imports must have started the kit.
 */
import { expect, test } from "vitest";
import "../../test/support/kitHost.ts";
import { OstrelUi } from "./OstrelUi.ts";

test("the kit object stands on the global object, and what is added to a current table is in the table itself", () => {
  expect(globalThis).toHaveProperty("OstrelUi", OstrelUi);
  const { ColorScheme, LayoutScheme } = OstrelUi;
  expect(ColorScheme.current).toBe(ColorScheme.Light);
  expect(LayoutScheme.current).toBe(LayoutScheme.Default);
  // The browser of items brings one of its own.
  expect(Object.keys(ColorScheme.Light)).toHaveLength(64 + 1);
  // Two fewer than in the light table; `PickerDropdownText` is one of those missing.
  expect(Object.keys(ColorScheme.Dark)).toHaveLength(62 + 1);
  expect(ColorScheme.Dark).not.toHaveProperty("PickerDropdownText");
  expect(ColorScheme.current.PickerDropdownText).toBe(0x000000ff);
});
