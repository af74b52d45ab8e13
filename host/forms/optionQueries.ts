/**
 * Queries for the options of a list: "PumpTypes" are all rows of that name, "PumpTypes[Line='Cooling'&Power>=4]" some of them.
 * "PumpTypes{Name:asc}.Id!Name" makes options of records, in the order of their names. They are read, never run.
 */
import type { ListRow } from "./description.ts";

type Test = (row: ListRow) => boolean;

const clause = /\s*(\w+)\s*(<=|>=|!=|=|<|>)\s*(?:'((?:[^']|'')*)'|"([^"]*)"|([^\s&|\]]*))\s*([&|]|$)/y;

const operators: Record<string, (order: number) => boolean> = {
  "=": (order) => order === 0,
  "!=": (order) => order !== 0,
  "<": (order) => order < 0,
  ">": (order) => order > 0,
  "<=": (order) => order <= 0,
  ">=": (order) => order >= 0,
};

function compare(left: unknown, right: string): number {
  if (typeof left === "number" && right.trim() !== "" && !Number.isNaN(Number(right)))
    return left - Number(right);
  const text = String(left ?? "");
  return text < right ? -1 : Number(text > right);
}

/** "and" binds more tightly than "or". Null when the text is no condition. */
function readConditions(text: string): Test | null {
  const alternatives: Test[][] = [[]];
  clause.lastIndex = 0;
  while (clause.lastIndex < text.length) {
    const [match, name, operator, quoted, doubleQuoted, plain, join] = clause.exec(text) ?? [];
    if (match === undefined) return null;
    const value = quoted?.replaceAll("''", "'") ?? doubleQuoted ?? plain;
    alternatives.at(-1)?.push((row) => operators[operator](compare(row[name], value)));
    if (join === "|") alternatives.push([]);
  }
  return (row) => alternatives.some((tests) => tests.every((test) => test(row)));
}

const selection = /^([^{]+)\{(\w+):(asc|desc)\}\.(\w+)!(\w+)$/;

/** Null for a query that names no list, or can't be read. */
export function findOptions(
  lists: Readonly<Record<string, readonly ListRow[]>>,
  query: string,
): ListRow[] | null {
  const [, source, order, direction, value, label] = selection.exec(query) ?? [];
  if (source === undefined) return findRows(lists, query);
  const factor = direction === "asc" ? 1 : -1;
  const text = (row: ListRow, name: string) => String(row[name] ?? "");
  return (
    findRows(lists, source)
      ?.sort(
        (one, other) => factor * text(one, order).localeCompare(text(other, order), "en", { numeric: true }),
      )
      .map((row) => ({ Value: row[value] as ListRow["Value"], DisplayLabel: text(row, label) })) ?? null
  );
}

function findRows(lists: Readonly<Record<string, readonly ListRow[]>>, query: string): ListRow[] | null {
  const start = query.indexOf("[");
  const name = start < 0 ? query : query.slice(0, start);
  if (!Object.hasOwn(lists, name)) return null;
  if (start < 0) return [...lists[name]];
  const isMeant = query.endsWith("]") ? readConditions(query.slice(start + 1, -1)) : null;
  return isMeant && lists[name].filter(isMeant);
}
