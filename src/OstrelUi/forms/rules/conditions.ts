/** The conditions of a rule: what each compares, and how they are joined. */
import { LOGE } from "../../../framework/bridge/log.ts";
import type { FormRecord } from "../data/boundData.ts";
import { readFormDate } from "../data/dates.ts";
import type { ScriptCondition } from "../data/definition.ts";
import { isMissing, memberOf, readNumeral, toFormText } from "../data/values.ts";
import { readNumber, readOperand } from "./values.ts";

/** What a condition's property is in the form's data. */
export interface ConditionSubject {
  record: FormRecord;
  property: string;
  dataType?: string;
  /** What it may be compared with by name. The record itself without them. */
  others?: FormRecord;
}

/** Two values count as equal when they read the same: the number 2 and the text "2". */
export function areEqual(left: unknown, right: unknown): boolean {
  if (isMissing(left) || isMissing(right)) return isMissing(left) && isMissing(right);
  return toFormText(left) === toFormText(right);
}

/** Below, at or above 0. As numbers when both are, else character by character. */
function compare(left: unknown, right: unknown): number {
  const [leftNumber, rightNumber] = [readNumber(left), readNumber(right)];
  if (leftNumber !== undefined && rightNumber !== undefined) return leftNumber - rightNumber;
  const [leftText, rightText] = [toFormText(left), toFormText(right)];
  return leftText < rightText ? -1 : Number(leftText > rightText);
}

const areBothPresent = (left: unknown, right: unknown) => !isMissing(left) && !isMissing(right);
const contains = (left: unknown, right: unknown) => toFormText(left).includes(toFormText(right));
const isDifferent = (left: unknown, right: unknown) => !areEqual(left, right);
const isEmpty = (left: unknown) => toFormText(left) === "";

const operators = new Map<string, (left: unknown, right: unknown) => boolean>([
  ["=", areEqual],
  ["!=", isDifferent],
  ["<>", isDifferent],
  ["<", (left, right) => compare(left, right) < 0],
  [">", (left, right) => compare(left, right) > 0],
  ["<=", (left, right) => compare(left, right) <= 0],
  [">=", (left, right) => compare(left, right) >= 0],
  ["Contains", (left, right) => areBothPresent(left, right) && contains(left, right)],
  ["Does Not Contain", (left, right) => areBothPresent(left, right) && !contains(left, right)],
  ["Is Empty", isEmpty],
  ["Is Not Empty", (left) => !isEmpty(left)],
]);

function toDate(value: unknown): unknown {
  return typeof value === "number" ? new Date(value) : (readFormDate(value) ?? value);
}
const toNumber = (value: unknown) => readNumeral(value) ?? value;

/** What becomes of both sides of a condition, by the data type of its property. */
const conversions = new Map<string | undefined, (value: unknown) => unknown>([
  ["Date", toDate],
  ["Number", toNumber],
  ["Integer", toNumber],
  ["Double", toNumber],
  ["Boolean", (value) => value ?? false],
]);

export function holds(condition: ScriptCondition, subject: ConditionSubject): boolean {
  const { record, property, dataType, others = record } = subject;
  const operator = operators.get(condition.Operator);
  if (!operator) {
    LOGE(`Condition operator: '${condition.Operator}' not found`);
    return false;
  }
  const left = memberOf(record, property);
  let right = readOperand(condition.Value, others);
  // An empty text becomes 0 here. So "=" with '' never holds for an empty property, and forms use that.
  if (readNumber(left) !== undefined) right = readNumber(right) ?? right;
  const convert = conversions.get(dataType);
  return convert ? operator(convert(left), convert(right)) : operator(left, right);
}

/**
 * Whether a rule runs. A failed "and" ends the matter, unless it stands first; an "or" that holds does so too. A failed "or"
 * changes nothing once a condition has held. Conditions without a subject don't count.
 */
export function allowRule(
  conditions: readonly ScriptCondition[],
  findSubject: (condition: ScriptCondition) => ConditionSubject | undefined,
): boolean {
  let result = true;
  let hasHeld = false;
  for (const [index, condition] of conditions.entries()) {
    const subject = findSubject(condition);
    if (!subject) continue;
    const isHeld = holds(condition, subject);
    const joins = condition.Conditional || "and";
    if (!isHeld && joins === "and" && index > 0) return false;
    if (isHeld && joins === "or") return true;
    if (isHeld) hasHeld = true;
    else if (!hasHeld) result = false;
  }
  return result;
}
