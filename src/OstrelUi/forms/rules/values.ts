/**
 * How rules read values. A form's data holds numbers as texts, as they were typed, and missing values: stored definitions rely
 * on exactly these conversions.
 */
import type { FormRecord } from "../data/boundData.ts";
import { isMissing, memberOf, readNumeral } from "../data/values.ts";

/** What a value counts as where it reads as a number: nothing and an empty text are 0. */
export function readNumber(value: unknown): number | undefined {
  if (isMissing(value)) return 0;
  if (typeof value === "boolean") return Number(value);
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? undefined : value.getTime();
  return typeof value === "string" && value.trim() === "" ? 0 : readNumeral(value);
}

const isQuoted = (text: string, quote: string) => text.startsWith(quote) && text.endsWith(quote);

/**
 * Whether a text of a definition names a property, whose value then stands in its place. A qualified name ("Schema:Class.Name")
 * does so whatever the data holds.
 */
export function isJxName(name: unknown, data?: FormRecord | null): boolean {
  if (typeof name !== "string" || readNumber(name) !== undefined) return false;
  if (isQuoted(name, '"') || isQuoted(name, "'")) return false;
  return /:./s.test(name) || (!!data && Object.hasOwn(data, name));
}

/** The value that a text of a definition means: a property's, or a literal, which may stand in single quotes. */
export function readOperand(value: unknown, data: FormRecord): unknown {
  if (typeof value !== "string") return value;
  if (isJxName(value, data)) return memberOf(data, value);
  return isQuoted(value, "'") ? value.replaceAll("'", "") : value;
}
