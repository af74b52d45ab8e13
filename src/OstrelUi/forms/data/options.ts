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

/** Places of the options that are in the text, in the order in which hosts know them: by their decimal texts, 10 before 2. */
export function findPlaces(text: string, options: readonly SelectOption[]): number[] {
  const isIn = (part: string) => part !== "" && `,${text},`.includes(`,${part},`);
  return [...options.keys()].filter((place) => isIn(toPart(options[place]))).sort();
}
/** Adds the option at that place, or takes it away. What isn't on offer stays, behind the others. Namesakes count as one. */
export function toggle(text: string, place: number, options: readonly SelectOption[]): string {
  const places = findPlaces(text, options);
  const toParts = (some: number[]) => [...new Set(some.map((one) => toPart(options[one])))];
  const part = toPart(options[place]);
  const chosen = places.includes(place)
    ? toParts(places).filter((other) => other !== part)
    : toParts([...places, place].sort());
  const others = toParts(places).reduce((rest, taken) => rest.replace(`,${taken},`, ","), `,${text},`);
  return [...chosen, ...others.split(",")].filter(Boolean).join(",");
}
