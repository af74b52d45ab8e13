/**
 * What the keys of the key pad make of a value. A value is one or more units with colons between them; each is a row of numbers
 * with operators between them, which may begin with a sign.
 */

const operators = "/*-+";
const endsInDigit = (unit: string) => /\d$/.test(unit);
const endsInPoint = (unit: string) => unit.endsWith(".");
const endsInOperator = (unit: string) => unit !== "" && operators.includes(unit.slice(-1));
const isSign = (unit: string) => unit === "-";

/** The sign of an operator or a colon after the unit: in place of an operator or a point that nothing has followed. */
function appendSign(unit: string, sign: string): string {
  if (endsInOperator(unit)) return unit.slice(0, -1) + sign;
  return `${endsInPoint(unit) ? unit.slice(0, -1) : unit} ${sign}`;
}

function appendDigit(unit: string, digit: string): string {
  return unit + (endsInOperator(unit) && !isSign(unit) ? " " : "") + digit;
}

function appendPoint(unit: string): string {
  const number = unit === "" || isSign(unit) ? `${unit}0` : unit;
  return endsInDigit(number) ? `${number}.` : number;
}

/** The value after the key: a digit, ".", ":", an operator or "backspace". */
export function pressNumericKey(value: string, key: string): string {
  const units = value.split(":").map((unit) => unit.trim());
  let unit = units.pop() ?? "";
  if (/^\d$/.test(key)) unit = appendDigit(unit, key);
  else if (key === ".") unit = appendPoint(unit);
  else if (key === ":") unit = appendSign(unit || "0", ":");
  else if (key === "backspace") {
    // An operator goes with the blank before it; an empty unit, with the colon before it.
    if (unit === "") unit = units.pop() ?? "";
    else unit = unit.slice(0, endsInOperator(unit) ? -2 : -1);
  } else if (operators.includes(key)) {
    if (unit !== "") unit = appendSign(unit, key);
    else if (isSign(key)) unit = key;
  }
  return [...units, unit.trim()].join(" : ").trim();
}
