/**
 * How rules read values. A form's data holds numbers as texts, as they were typed, and missing values: stored definitions rely
 * on exactly these conversions.
 */
export type FormRecord = Record<string, unknown>;

const decimalNumeral = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

export const isMissing = (value: unknown): value is null | undefined => value === null || value === undefined;
export const isRecord = (value: unknown): value is FormRecord =>
  typeof value === "object" && value !== null && !Array.isArray(value) && !(value instanceof Date);

/** A text that is a decimal number, white space around it left aside; undefined for any other, and for an empty one. */
export function readNumeral(text: string): number | undefined {
  const trimmed = text.trim();
  return decimalNumeral.test(trimmed) ? Number(trimmed) : undefined;
}

/** What a value counts as where it reads as a number: nothing and an empty text are 0. */
export function readNumber(value: unknown): number | undefined {
  if (isMissing(value)) return 0;
  if (typeof value === "number" || typeof value === "boolean") return Number(value);
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? undefined : value.getTime();
  if (typeof value !== "string") return undefined;
  return value.trim() === "" ? 0 : readNumeral(value);
}

const twoDigits = (number: number) => String(number).padStart(2, "0");

/** A date is its local date and time to the second. */
export function readText(value: unknown): string {
  if (!(value instanceof Date)) return isRecord(value) ? JSON.stringify(value) : String(value ?? "");
  const day = [value.getFullYear(), value.getMonth() + 1, value.getDate()].map(twoDigits).join("-");
  const time = [value.getHours(), value.getMinutes(), value.getSeconds()].map(twoDigits).join(":");
  return `${day} ${time}`;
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
  if (isJxName(value, data)) return Object.hasOwn(data, value) ? data[value] : undefined;
  return isQuoted(value, "'") ? value.replaceAll("'", "") : value;
}
