/** Lists of records: in order, and as maps to look things up in. */

type Fields = Record<string, any>;

/** Whether the engine compares texts without regard to case and accents. */
export function HaveFullLocaleCompare(): boolean {
  try {
    return "a".localeCompare("A", undefined, { sensitivity: "base" }) === 0;
  } catch {
    return false;
  }
}
/** Whether it compares them in the order of a language at all. */
export function HavePartialLocaleCompare(): boolean {
  try {
    return "a".localeCompare("A".toLowerCase()) === 0;
  } catch {
    return false;
  }
}

type Compare = (one: string, other: string) => number;

/** One comparison a language for all lists, since an engine takes long to begin with one. */
const comparisons = new Map<string | undefined, Compare>();

/** Without regard to case and accents where the engine can do that: in the language's order, or in that of the device. */
export function compareTexts(language?: string): Compare {
  let compare = comparisons.get(language);
  if (!compare) {
    compare = createComparison(language);
    comparisons.set(language, compare);
  }
  return compare;
}
function createComparison(language?: string): Compare {
  if (HaveFullLocaleCompare()) {
    const options = { sensitivity: "base" } as const;
    if (typeof Intl !== "undefined") return new Intl.Collator(language, options).compare;
    return (one, other) => one.localeCompare(other, language, options);
  }
  if (HavePartialLocaleCompare()) return (one, other) => one.localeCompare(other);
  return (one, other) => (one === other ? 0 : one > other ? 1 : -1);
}

/** Sorts the list itself, without regard to case. A record without the field counts as one with an empty text. */
export function SortArrayByStringField(records: Fields[], fieldName: string): void {
  const compare = compareTexts();
  const sorted = records
    .map((record) => ({ record, text: String(record[fieldName] ?? "").toLowerCase() }))
    .sort((one, other) => compare(one.text, other.text));
  for (const [index, { record }] of sorted.entries()) records[index] = record;
}

/** By the value of a field. Records without one are left out, and of several with the same one the last counts. */
export function ArrayToMapOfObjects<T extends Fields>(
  records: readonly T[],
  keyField: string,
): Record<string, T> {
  return Object.fromEntries(
    records.filter((record) => record[keyField]).map((record) => [record[keyField], record]),
  );
}

export function ArrayToMapOfBools(values: readonly (string | number)[]): Record<string, true> {
  return Object.fromEntries(values.map((value) => [value, true]));
}
