/** How forms read the loosely typed values of definitions and records. */

export const isMissing = (value: unknown): value is null | undefined => value === null || value === undefined;

const numeral = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/** The number that a value is or, as a decimal numeral, writes. */
export function readNumeral(value: unknown): number | undefined {
  if (typeof value === "number") return Number.isFinite(value) ? value : undefined;
  if (typeof value !== "string") return undefined;
  const text = value.trim();
  return numeral.test(text) ? Number(text) : undefined;
}

/** Whether the value of a definition, a host or a record means yes: true or 1, also as a text. */
export const isOn = (value: unknown): boolean =>
  value === true || value === "true" || value === "True" || readNumeral(value) === 1;

/** A new table by text, whose names may be any: those that every object knows as well. */
export const createTable = <Value>(): Record<string, Value> => Object.create(null);

/** A record's own member; nothing of what is none. */
export function memberOf(record: unknown, name: string): unknown {
  if (typeof record !== "object" || record === null || !Object.hasOwn(record, name)) return undefined;
  return (record as Record<string, unknown>)[name];
}

/** The records of a definition's list, each of which stands under the name of its kind. What is none is passed over. */
export const unwrap = <Kind extends string, Value>(
  list: readonly Record<Kind, Value>[] | null | undefined,
  kind: Kind,
): Value[] => (list ?? []).map((entry) => entry?.[kind]).filter((value) => value != null);

/** Whether a definition's binding names a property: numbers don't. */
export function isBinding(binding: unknown): binding is string {
  return typeof binding === "string" && binding.trim() !== "" && readNumeral(binding) === undefined;
}

/** A value as text: nothing for what is missing, a date to the second in local time. */
export function toFormText(value: unknown): string {
  if (value == null) return "";
  return typeof value === "object" && !(value instanceof Date) ? JSON.stringify(value) : String(value);
}
