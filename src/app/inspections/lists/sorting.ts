/** The order of the lists of inspections and works: by one column, one way or the other. */
import { compareTexts } from "../../../OstrelUi/records.ts";

export const SortDirection = { None: 0, Ascending: 1, Descending: 2 } as const;
export type SortDirection = (typeof SortDirection)[keyof typeof SortDirection];

export class SortState {
  columnIndex: number;
  direction: SortDirection;

  constructor({ columnIndex, direction }: { columnIndex?: number; direction?: SortDirection } = {}) {
    this.columnIndex = columnIndex || 0;
    this.direction = direction ?? SortDirection.None;
  }
  ToggleDirection(): void {
    const { Ascending, Descending } = SortDirection;
    this.direction = this.direction === Ascending ? Descending : Ascending;
  }
}

export interface SortableRow {
  /** By column, for those that are sorted by what the texts stand for. */
  NumericSortValues?: Record<string, unknown>;
}

/** Null counts as 0; what is no number is `NaN`. */
function numberOf(value: unknown): number {
  return value === undefined || value === "" ? Number.NaN : Number(value);
}

/** Sorts the list itself. Rows that have nothing in the column come last, whichever way it is sorted. */
export function sortRows<Row extends SortableRow>(rows: Row[], key: string, direction: SortDirection): void {
  const factor = direction === SortDirection.Descending ? -1 : 1;
  const numbers = rows[0]?.NumericSortValues;
  if (numbers && key in numbers) {
    sortBy(
      rows,
      (row) => numberOf(row.NumericSortValues?.[key]),
      Number.isNaN,
      (one, other) => factor * (one - other),
    );
    return;
  }
  const compare = compareTexts("en");
  sortBy(
    rows,
    (row) => String((row as Record<string, unknown>)[key] ?? ""),
    (text) => text === "",
    (one, other) => factor * compare(one, other),
  );
}

/** Each value is read once: there may be thousands of rows. */
function sortBy<Row, Value>(
  rows: Row[],
  read: (row: Row) => Value,
  isMissing: (value: Value) => boolean,
  compare: (one: Value, other: Value) => number,
): void {
  const entries = rows.map((row) => ({ row, value: read(row) }));
  const missing = entries.filter(({ value }) => isMissing(value));
  const present = entries.filter(({ value }) => !isMissing(value));
  present.sort((one, other) => compare(one.value, other.value));
  for (const [index, { row }] of [...present, ...missing].entries()) rows[index] = row;
}
