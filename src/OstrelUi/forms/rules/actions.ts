/** What the texts of a rule's actions say. They are read, never run. */
import { readNumeral } from "../data/values.ts";

/** "BackgroundColor=0xFF0000FF": what of a control's look changes, and to what. */
export function readStyleExpression(expression: string): { key: string; value: string } {
  const [key, value = ""] = expression.split("=");
  return { key, value };
}

/** "Sum(a,b)": blanks belong to the ids. */
export function readMathExpression(expression: string): { name: string; ids: string[] } {
  const [name, operands = ""] = expression.split("(");
  return { name, ids: operands.slice(0, -1).split(",") };
}

const total = (numbers: readonly number[]) => numbers.reduce((sum, number) => sum + number, 0);

export const mathFunctions = {
  Sum: total,
  Average: (numbers: readonly number[]) => (numbers.length > 0 ? total(numbers) / numbers.length : 0),
  Product: (numbers: readonly number[]) => numbers.reduce((product, number) => product * number, 1),
  Max: (numbers: readonly number[]) => (numbers.length > 0 ? Math.max(...numbers) : 0),
  Min: (numbers: readonly number[]) => (numbers.length > 0 ? Math.min(...numbers) : 0),
};

/** Of what was typed: empty texts and words don't count. */
export function readNumerals(texts: readonly string[]): number[] {
  return texts.map(readNumeral).filter((number) => number !== undefined);
}
