/*
 * Runs the text helpers through the `OstrelUi` object, as its users call them, from one table. A
 * row names an operation, then its arguments, then the result, which the test takes off the end
 * before it makes the call.
 */
import { expect, test } from "vitest";
import "../../../test/support/kitHost.ts";
import { OstrelUi } from "../OstrelUi.ts";

/**
 * Leaves the names whose value is a function. For the others the mapped type gives `never`, which
 * vanishes from the union, so a row with a wrong name does not compile.
 */
type Kit = typeof OstrelUi;
type Operation = {
  [Name in keyof Kit]: Kit[Name] extends (...values: any[]) => unknown ? Name : never;
}[keyof Kit];

/**
 * Sizes are rounded after the unit is chosen: 1048575 is still below a megabyte, and 1023.999 with
 * two decimals becomes "1024 KB".
 */
const cases: [operation: Operation, ...valuesAndResult: unknown[]][] = [
  ["RoundedNumber", 1.5, undefined, "1.5"],
  ["RoundedNumber", 0.125, 2, "0.13"],
  ["RoundedNumber", 1.005, 0, "1"],
  ["RoundedNumber", 1200, 1, "1200"],
  ["RoundedNumber", -0.004, 2, "0"],
  ["FileSizeString", 0, "? MB"],
  ["FileSizeString", undefined, "? MB"],
  ["FileSizeString", "unknown", "? MB"],
  ["FileSizeString", "0", "0 B"],
  ["FileSizeString", 1.5, "1.5 B"],
  ["FileSizeString", 1023, "1023 B"],
  ["FileSizeString", "1536", "1.5 KB"],
  ["FileSizeString", 1048575, "1024 KB"],
  ["FileSizeString", 1048576, "1 MB"],
  ["FileSizeString", 1.25 * 1073741824, 1, "1.3 GB"],
  ["GetFileNameFromFullPath", "C:\\models/site\\plan.vyl", "plan.vyl"],
  ["GetFileNameFromFullPath", "models/", ""],
  ["GetFileNameFromFullPath", "plan.vyl", "plan.vyl"],
  ["RemoveTrailingPathSeparator", "a/b//", "a/b/"],
  ["RemoveTrailingPathSeparator", "a\\", "a"],
  ["RemoveFileNameExtension", "plan.backup.vyl", "plan.backup"],
  ["RemoveFileNameExtension", ".profile", ".profile"],
  ["RemoveFileNameExtension", "plan", "plan"],
  ["SanitizeFileName", 'a<b>:"/\\|?* c.vyl', "ab c.vyl"],
  ["StringIsEmptyOrAllWhitespace", "\t\u00a0\ufeff", true],
  ["StringIsEmptyOrAllWhitespace", " a ", false],
  ["GetIconForFile", "plan.DOCX", 64, "documentword_64.png"],
  ["GetIconForFile", "archive.tar.jpg", "documentimage_32.png"],
  ["GetIconForFile", "photo.jpeg", "documentgeneric_32.png"],
  ["GetIconForFile", "site.vyl", 48, "documentkeldane_32.png"],
  ["GetIconForFile", "constructor", 128, "documentgeneric_128.png"],
];

test.each(cases)("%s of %j", (operation, ...values) => {
  // `values` is this call's own array, so `pop` leaves the table whole.
  const result = values.pop();
  expect((OstrelUi[operation] as (...values: unknown[]) => unknown)(...values)).toBe(result);
});
