type Format = (value: unknown, digits: number) => string;

const asNumber = (format: (number: number, digits: number) => string): Format => {
  return (value, digits) => {
    const number = typeof value === "string" && !value.trim() ? Number.NaN : Number(value);
    return Number.isFinite(number) ? format(number, digits) : String(value);
  };
};

const formats: Record<string, Format> = {
  s: String,
  d: asNumber((number) => String(Math.trunc(number))),
  X: asNumber((number) => Math.trunc(number).toString(16).toUpperCase()),
  f: asNumber((number, digits) => number.toFixed(digits)),
};

/**
 * Puts the values into a text with `%s`, `%d`, `%X` and `%.1f` in their order, or by number as in `%2$s`; `%%` is a percent
 * sign. A value that is no number shows as it is, one that is missing as nothing.
 */
export function sprintf(pattern: string, ...values: unknown[]): string {
  let next = 0;
  return pattern.replace(/%(?:%|(?:(\d+)\$)?(?:\.(\d+))?([sdXf]))/g, (_, position, digits, letter) => {
    if (!letter) return "%";
    const value = values[position ? position - 1 : next++];
    return value == null ? "" : formats[letter](value, Number(digits ?? 6));
  });
}
