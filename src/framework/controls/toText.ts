/** Texts from parsed JSON may be numbers, or missing. */
export const toText = (value: unknown): string => String(value ?? "");
