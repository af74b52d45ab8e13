/** What a record takes. Values come as people have typed them. */
import { hostText } from "../bridge/strings.ts";
import type { Property } from "./description.ts";

const isEmpty = (value: unknown): boolean => value === null || value === undefined || value === "";

/** Why the value is refused; null when it is taken. */
export function findFault(
  value: unknown,
  { type, isRequired, isReadOnly, min, max }: Property,
): string | null {
  // Who can't see a value must not write over it.
  if (isReadOnly || type === "Hidden") return hostText("valueFixed");
  if (isEmpty(value)) return isRequired ? hostText("valueMissing") : null;
  if (type === "Number" || type === "Integer" || type === "Double") {
    const number = typeof value === "boolean" ? Number.NaN : Number(value);
    if (Number.isNaN(number)) return hostText("valueNoNumber");
    if (type === "Integer" && !Number.isInteger(number)) return hostText("valueNotWhole");
    if (min !== undefined && number < min) return hostText("valueTooLow", min);
    if (max !== undefined && number > max) return hostText("valueTooHigh", max);
  }
  if (type === "Date" && Number.isNaN(Date.parse(String(value)))) return hostText("valueNoDate");
  // Rules write 1 and 0, people's taps true and false.
  if (type === "Boolean" && ![true, false, 1, 0].includes(value as boolean))
    return hostText("valueNotYesOrNo");
  return null;
}
