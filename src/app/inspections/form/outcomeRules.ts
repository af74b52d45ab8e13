/** Which outcomes an inspection can have, and which inspection may follow. All are the inspection server's codes. */

const outcomes: Record<number, readonly number[] | undefined> = {
  14: [0, 5, 6, 7, 8],
  15: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
  16: [0, 1, 2, 3],
};
/**
 * A category with no entry of its own gets these, so 12 gives 0 to 4.
 */
const usualOutcomes = [0, 1, 2, 3, 4];

const sample = [9, 10, 11];
const defect = [1, 13];
/**
 * 14, 15, 16 and 90 aren't in it; rows that are for those name them.
 */
const all = [...defect, ...sample];

/** For types and categories of inspection. */
type Row<Value> = readonly [types: readonly number[], categories: readonly number[], value: Value];

/**
 * No type and category pair is in two rows, so their order doesn't matter. Keep it so: the first
 * match wins. Type 3 with category 13 passes over three rows and gets [3, 6].
 */
const nextTypes: readonly Row<readonly number[]>[] = [
  [[1], sample, [1, 2, 4, 6, 7]],
  [[2, 4, 6], defect, [6]],
  [[2, 4, 6], sample, [2, 4, 6, 7]],
  [[3], defect, [3, 6]],
  [[3], sample, [2, 3, 4, 6, 7]],
  [[7], defect, [6, 7]],
  [[7], sample, [2, 4, 6, 7]],
  [[7], [14, 15, 16, 90], [7]],
];

/** By outcome. */
const defaultNextTypes: readonly Row<Readonly<Record<number, number>>>[] = [
  [[1], sample, { 2: 6, 3: 6, 4: 1 }],
  [[2], all, { 2: 6, 3: 6, 4: 2 }],
  [[3], all, { 2: 6, 3: 6, 4: 3 }],
  [[4], all, { 2: 6, 3: 6, 4: 4 }],
  [[6], all, { 2: 2, 3: 2, 4: 6 }],
  [[7], [...all, 16], { 2: 6, 3: 6, 4: 7 }],
  [[7], [14], { 4: 7, 6: 7, 7: 7, 8: 7 }],
  [[7], [15], { 4: 7, 9: 7 }],
  [[7], [90], { 6: 7 }],
];

function find<Value>(rows: readonly Row<Value>[], type: unknown, category: unknown): Value | undefined {
  // Nothing is converted: a type of "3" isn't found among numbers.
  const isIn = (codes: readonly unknown[], code: unknown) => codes.includes(code);
  return rows.find(([types, categories]) => isIn(types, type) && isIn(categories, category))?.[2];
}

export function GetOutcomeTypes(_inspectionType: unknown, categoryType: unknown): readonly number[] {
  // As a key, the text "14" would find the entry for 14. The check on the type prevents that, so a
  // text gets the usual outcomes.
  return (typeof categoryType === "number" ? outcomes[categoryType] : undefined) ?? usualOutcomes;
}
export function GetNextInspectionTypes(inspectionType: unknown, categoryType: unknown): readonly number[] {
  return find(nextTypes, inspectionType, categoryType) ?? [];
}
/** What is proposed for an outcome, if anything. */
export function GetDefaultNextInspectionType(
  inspectionType: unknown,
  categoryType: unknown,
  outcomeType: unknown,
): number | undefined {
  // A text such as "2" would work as a key as well, hence the check.
  if (typeof outcomeType !== "number") return undefined;
  // Undefined has two causes: no row fits, or the row has nothing for this outcome.
  return find(defaultNextTypes, inspectionType, categoryType)?.[outcomeType];
}

/** From 0:00 to 23:59. */
export const IsValidTimeString = (time: string): boolean => /^([01]?\d|2[0-3]):[0-5]\d$/.test(time);
