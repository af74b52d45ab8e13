/** What a record takes. Values come as people have typed them. */
import type { Property } from "./description.ts";

const isEmpty = (value: unknown): boolean => value === null || value === undefined || value === "";

/** Why the value is refused; null when it is taken. */
export function findFault(
  value: unknown,
  { type, isRequired, isReadOnly, min, max }: Property,
): string | null {
  // Who can't see a value must not write over it.
  if (isReadOnly || type === "Hidden") return "This can't be changed.";
  if (isEmpty(value)) return isRequired ? "This must not be empty." : null;
  if (type === "Number" || type === "Integer" || type === "Double") {
    const number = typeof value === "boolean" ? Number.NaN : Number(value);
    if (Number.isNaN(number)) return "This is no number.";
    if (type === "Integer" && !Number.isInteger(number)) return "This must be a whole number.";
    if (min !== undefined && number < min) return `This must not be below ${min}.`;
    if (max !== undefined && number > max) return `This must not be above ${max}.`;
  }
  if (type === "Date" && Number.isNaN(Date.parse(String(value)))) return "This is no date.";
  // Rules write 1 and 0, people's taps true and false.
  if (type === "Boolean" && ![true, false, 1, 0].includes(value as boolean)) return "This must be yes or no.";
  return null;
}
