type Members = Record<string, unknown>;

const isObject = (value: unknown): value is Members => typeof value === "object" && value !== null;
const isEmptyPair = (one: unknown, other: unknown) =>
  (one === null && other === "") || (one === "" && other === null);

/**
 * Whether the record still says what its saved copy did. With `emptyStringsAreNull`, a field that was null may have become an empty
 * text, as fields do that people only pass through; an emptied one that held a text is a change.
 */
export function ObjectsAreEqual(saved: unknown, now: unknown, emptyStringsAreNull = false): boolean {
  if (saved === now) return true;
  if (!isObject(saved) || !isObject(now)) return emptyStringsAreNull && isEmptyPair(saved, now);
  if (Array.isArray(saved) !== Array.isArray(now)) return false;
  const areSavedMembersEqual = Object.entries(saved).every(([key, value]) => {
    if (!Object.hasOwn(now, key)) return false;
    if (value === now[key]) return true;
    return (value === null || isObject(value)) && ObjectsAreEqual(value, now[key], emptyStringsAreNull);
  });
  return (
    areSavedMembersEqual && Object.keys(now).every((key) => Object.hasOwn(saved, key) || now[key] === null)
  );
}
