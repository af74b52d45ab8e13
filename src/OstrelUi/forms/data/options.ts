/** What a select list offers. */
import { isMissing, memberOf, toFormText } from "./values.ts";

export interface SelectOption {
  /** What the record holds. An option without any can't be chosen. */
  Value?: unknown;
  /** What people see. */
  DisplayLabel: string;
  /** Of a project's member: the record takes it beside the name. */
  UserId?: unknown;
}

/** A host and a definition may give whole options, or plain texts and numbers. A record without a value is an empty option. */
export function readOptions(items: unknown): SelectOption[] {
  if (!Array.isArray(items)) return [];
  return items.map((item: unknown): SelectOption => {
    if (typeof item !== "object" && !isMissing(item)) return { Value: item, DisplayLabel: toFormText(item) };
    const Value = memberOf(item, "Value");
    if (isMissing(Value)) return { Value: "", DisplayLabel: "" };
    const UserId = memberOf(item, "UserId");
    const option = { Value, DisplayLabel: toFormText(memberOf(item, "DisplayLabel") ?? Value) };
    return isMissing(UserId) ? option : { ...option, UserId };
  });
}

/** A text names the option whose value reads like it. A number names only itself. */
export function isOption(value: unknown, item: unknown): boolean {
  const own = memberOf(item, "Value");
  return value === item || (!isMissing(own) && (own === value || toFormText(own) === value));
}

// Several choices are one text, with commas between the values. A name may have a comma of its own.

/** As records have it: without the blanks that people see behind the commas. */
export const toChoices = (value: unknown): string => toFormText(value).replaceAll(", ", ",");
const toPart = ({ Value }: SelectOption): string => toChoices(Value);

/**
 * The options' parts that the text has, and the rest of it. The longest go first, each once: who has chosen "Lund, Ada" hasn't
 * chosen "Ada".
 */
function takeParts(text: string, options: readonly SelectOption[]): { taken: Set<string>; others: string[] } {
  const parts = [...new Set(options.map(toPart))].filter(Boolean).sort((one, two) => two.length - one.length);
  const taken = new Set<string>();
  let rest = `,${text},`;
  for (const part of parts) {
    if (!rest.includes(`,${part},`)) continue;
    taken.add(part);
    // With two commas: its neighbours aren't one name.
    rest = rest.replace(`,${part},`, ",,");
  }
  return { taken, others: rest.split(",").filter(Boolean) };
}
const placesOf = (parts: Set<string>, options: readonly SelectOption[]): number[] =>
  [...options.keys()].filter((place) => parts.has(toPart(options[place]))).sort();

/** Places of the options that are in the text, in the order in which hosts know them: by their decimal texts, 10 before 2. */
export function findPlaces(text: string, options: readonly SelectOption[]): number[] {
  return placesOf(takeParts(text, options).taken, options);
}
/** Adds the option at that place, or takes it away. What isn't on offer stays, behind the others. Namesakes count as one. */
export function toggle(text: string, place: number, options: readonly SelectOption[]): string {
  const { taken, others } = takeParts(text, options);
  const part = toPart(options[place]);
  if (!taken.delete(part)) taken.add(part);
  const chosen = new Set(placesOf(taken, options).map((one) => toPart(options[one])));
  return [...chosen, ...others].filter(Boolean).join(",");
}
