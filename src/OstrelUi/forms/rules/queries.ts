/**
 * The query behind a list of options. Its condition, in square brackets, may name properties of the form on the right of a
 * comparison: the host gets their values in that place.
 */
import type { FormRecord } from "../data/boundData.ts";
import { isMissing, memberOf, readNumeral } from "../data/values.ts";
import { isJxName } from "./values.ts";

const operators = ["<=", ">=", "<", ">", "!=", "="];

interface Operand {
  text: string;
  start: number;
}

/** What stands right of each comparison. Blanks belong to it. */
function findOperands(query: string): Operand[] {
  const open = query.indexOf("[");
  const close = query.indexOf("]");
  if (open < 0 || close < open) return [];
  const operands: Operand[] = [];
  let start = open + 1;
  for (const clause of query.slice(start, close).split(/[&|]/)) {
    const operator = operators.find((candidate) => clause.includes(candidate));
    if (operator) {
      const text = clause.split(operator)[1];
      operands.push({ text, start: start + clause.indexOf(operator) + operator.length });
    }
    start += clause.length + 1;
  }
  return operands;
}

/** Quoted so that no text, whatever it holds, says anything else to the host than itself. */
function toLiteral(value: unknown): string {
  if (isMissing(value) || value === "" || value === false) return "''";
  if (value === true || typeof value === "number") return String(value);
  if (typeof value === "string" && readNumeral(value) !== undefined) return value.trim();
  const text = typeof value === "string" ? value : JSON.stringify(value).replace(/^"|"$/g, "");
  return `'${text.replaceAll("'", "''")}'`;
}

/** The query with the values in it, and the names that they stood for, in order. */
export function fillQuery(query: string, data: FormRecord): { query: string; names: string[] } {
  const operands = findOperands(query).filter(({ text }) => isJxName(text, data));
  let filled = "";
  let end = 0;
  for (const { text, start } of operands) {
    filled += query.slice(end, start) + toLiteral(memberOf(data, text));
    end = start + text.length;
  }
  return { query: filled + query.slice(end), names: operands.map(({ text }) => text) };
}

/** Whether the query may say something else once there is data: a name alone can't be told from a word before. */
export const dependsOnData = (query: string): boolean =>
  findOperands(query).some(({ text }) => isJxName(text, { [text]: null }));
