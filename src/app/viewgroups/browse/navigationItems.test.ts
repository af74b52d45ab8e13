/*
 * Pins down how repository items are classified, how size texts turn into bytes and how grouped
 * answers are flattened. The functions are pure, so each table row stands alone, with no set-up or
 * shared state.
 */
import { expect, test } from "vitest";
import type { NavigationItem } from "../../../MobileUtils/records.ts";
import {
  BytesFromSizeString,
  FlattenNavigation,
  IsKtpNavigationItemDocument,
  IsKtpNavigationItemFileType,
  IsKtpNavigationItemNavigable,
} from "./navigationItems.ts";

// Sizes are powers of 1024, rounded down: 10.345 × 1,048,576 is 10,847,518.72. "512 B" gives 0
// because only a lower-case b is known, and "12MB" because the unit must follow a space.
test.each([
  ["10.345 MB", 10_847_518],
  ["1.5 KB", 1536],
  ["2 GB", 2_147_483_648],
  ["1 TB", 1_099_511_627_776],
  ["512 bytes", 512],
  ["512 B", 0],
  ["12MB", 0],
  [" 3 K ", 3072],
  ["abc MB", 0],
  [undefined, 0],
])("%s are %i bytes", (text, bytes) => {
  expect(BytesFromSizeString(text)).toBe(bytes);
});

const item = (Label: string, IconType = "", FlurryDataType = "FILE"): NavigationItem => ({
  Id: Label,
  Label,
  IconType,
  FlurryDataType,
});

// An item can be of several kinds at once, as the last row shows. Labels are compared
// case-sensitively, but a matching IconType is enough by itself.
test.each([
  [item("site.vornix"), "vornix"],
  [item("vornix"), "vornix"],
  [item("Plan.VORNIX"), ""],
  [item("Plan.VORNIX", "vornix"), "vornix"],
  [item("notes.markupdb"), "markupdb"],
  [item("A", "Folder", "FOLDER"), "navigable"],
  [item("A", "Project", "PROJECT"), "navigable"],
  [item("A", "pdf", "DOCUMENT"), ""],
  [item("A.vornix", "Document", "DOCUMENT"), "document vornix"],
])("%j is: %s", (given, kinds) => {
  const found = [
    IsKtpNavigationItemNavigable(given) && "navigable",
    IsKtpNavigationItemDocument(given) && "document",
    ...["vornix", "markupdb"].map((type) => IsKtpNavigationItemFileType(given, type) && type),
  ];
  expect(found.filter(Boolean).join(" ")).toBe(kinds);
});

test("groups of items become one list", () => {
  const [one, two, three] = ["1", "2", "3"].map((name) => item(name));
  expect(FlattenNavigation([[one, null as never, two], [three]])).toEqual([one, two, three]);
  expect([FlattenNavigation(null), FlattenNavigation([]), FlattenNavigation([[one]])]).toEqual([
    [],
    [],
    [one],
  ]);
});
