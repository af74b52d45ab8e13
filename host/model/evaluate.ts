/**
 * What somebody types for a value: numbers with + - * /, and a colon between units. A length is metres : millimetres, so "1 : 6"
 * is 1.006. The key pad has a point before decimals, the fields have the language's own mark. Nothing is run: the text is read sign
 * by sign.
 */
const smallerUnit = 1000;

/** Null when it is none of that. */
export function evaluate(text: string): number | null {
  const units = text.replace(/\s/g, "").split(":");
  if (units.length > 2) return null;
  const [whole, part = 0] = units.map((unit, i) => (unit === "" && i > 0 ? 0 : evaluateSum(unit)));
  if (whole === null || part === null) return null;
  // Millimetres count away from zero, as the metres do.
  return whole + (Math.sign(whole) || 1) * (part / smallerUnit);
}

function evaluateSum(text: string): number | null {
  const tokens = text.match(/\d+[.,]?\d*|[.,]\d+|[-+*/]/g) ?? [];
  if (tokens.length === 0 || tokens.join("") !== text) return null;
  let at = 0;

  function factor(): number {
    const token = tokens[at++] ?? "";
    if (token === "-") return -factor();
    return /\d/.test(token) ? Number(token.replace(",", ".")) : Number.NaN;
  }
  function term(): number {
    let value = factor();
    while (tokens[at] === "*" || tokens[at] === "/") {
      value = tokens[at++] === "*" ? value * factor() : value / factor();
    }
    return value;
  }

  let value = term();
  while (tokens[at] === "+" || tokens[at] === "-")
    value = tokens[at++] === "+" ? value + term() : value - term();
  return at === tokens.length && Number.isFinite(value) ? value : null;
}
