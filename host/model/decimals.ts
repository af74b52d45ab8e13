/** How many decimals the host's values have: their own, or as many as the user has chosen for all of them. */

import { language } from "../bridge/language.ts";

export const decimals = { chosen: null as number | null };

export function readableDecimals(value: number, own: number): string {
  return value.toFixed(decimals.chosen ?? own).replace(".", language.decimalMark);
}

/** Whole numbers, such as a year, stay whole. */
export function factText<Fact>(fact: Fact): Fact | string {
  const isMeasured = typeof fact === "number" && !Number.isInteger(fact);
  return isMeasured && decimals.chosen !== null ? fact.toFixed(decimals.chosen) : fact;
}
