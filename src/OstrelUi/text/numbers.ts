/** Numbers and sizes of files as short texts. */
import { l10n } from "./l10n.ts";
import { sprintf } from "./sprintf.ts";

/** Without zeros at the end. Decimals left out, or 0, are 2. */
export function RoundedNumber(number: number, decimals?: number | null): string {
  const text = number.toFixed(decimals || 2).replace(/\.?0+$/, "");
  return text === "-0" ? "0" : text;
}

const kilobyte = 1024;
const megabyte = 1024 * kilobyte;
const gigabyte = 1024 * megabyte;

/** From a number of bytes, or a text that begins with one. A size of 0 is one that nobody knows. */
export function FileSizeString(size?: number | string | null, decimals?: number | null): string {
  const bytes = typeof size === "string" ? Number.parseInt(size, 10) : Math.trunc(size ?? Number.NaN);
  if (size === 0 || Number.isNaN(bytes)) return sprintf(l10n.FORMAT_MB, "?");
  const inUnits = (unit: number) => RoundedNumber(bytes / unit, decimals);
  if (bytes < kilobyte) return sprintf(l10n.FORMAT_B, size);
  if (bytes < megabyte) return sprintf(l10n.FORMAT_KB, inUnits(kilobyte));
  if (bytes < gigabyte) return sprintf(l10n.FORMAT_MB, inUnits(megabyte));
  return sprintf(l10n.FORMAT_GB, inUnits(gigabyte));
}
