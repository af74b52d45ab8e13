/*
 * Returns redlines in a new array, by title or by date, with equal ones left in the order they
 * came in because the sort is stable.
 */
import { toText } from "../../../framework/controls/toText.ts";
import { readDate } from "../../../OstrelUi/text/dates.ts";
import type { RedlineRecord } from "../records.ts";

/** As it is stored. */
export const sortOptions = { byTitle: 0, newestFirst: 1, oldestFirst: 2 } as const;

/**
 * Lower case puts "A" before "b"; the comparison goes by character codes, not by a language's
 * rules.
 */
const keyOf = ({ title }: RedlineRecord) => toText(title).toLowerCase();
const timeOf = ({ creationDate }: RedlineRecord) => readDate(creationDate)?.getTime();

/** Any unknown option sorts by title. Redlines without a date come last either way. */
export function sortRedlines(redlines: readonly RedlineRecord[], option: number): RedlineRecord[] {
  const isByDate = option === sortOptions.newestFirst || option === sortOptions.oldestFirst;
  if (!isByDate) {
    return [...redlines].sort((first, second) => {
      const [one, other] = [keyOf(first), keyOf(second)];
      if (one === other) return 0;
      return one < other ? -1 : 1;
    });
  }
  // Newest first turns the comparison round, so there minus infinity is what ends up last.
  const last = option === sortOptions.newestFirst ? Number.NEGATIVE_INFINITY : Number.POSITIVE_INFINITY;
  const direction = option === sortOptions.newestFirst ? -1 : 1;
  return [...redlines].sort((first, second) => {
    const [one, other] = [timeOf(first) ?? last, timeOf(second) ?? last];
    // Two undated redlines must be caught before the subtraction, as infinity minus infinity is
    // NaN.
    return one === other ? 0 : direction * (one - other);
  });
}
