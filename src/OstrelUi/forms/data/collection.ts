/** A collection's forms in the order of their list. */
import type { CollectionEntry } from "./definition.ts";
import { isOn, readNumeral, toFormText } from "./values.ts";

const orderOf = ({ Order }: CollectionEntry): number => readNumeral(Order) ?? 0;

/** Sorts the entries in place. */
export function sortEntries(entries: CollectionEntry[]): CollectionEntry[] {
  return entries.sort((first, second) => orderOf(first) - orderOf(second));
}

/** An entry that stands for several records becomes that many, each with its number; with none it goes. */
export function expandEntries(entries: readonly CollectionEntry[]): CollectionEntry[] {
  return entries.flatMap((entry) => {
    if (!isOn(entry.Multiform)) return [entry];
    const count = Math.max(0, Math.trunc(Number(entry.NumberOfForms ?? 0)) || 0);
    return Array.from({ length: count }, (_, InstanceNumber) => ({ ...entry, InstanceNumber }));
  });
}

/** The first "#" stands for the record's number, counted from 1. */
export function captionOf({ RelationshipDisplayName, Multiform, InstanceNumber }: CollectionEntry): string {
  const caption = toFormText(RelationshipDisplayName);
  return isOn(Multiform) ? caption.replace("#", () => String((InstanceNumber ?? 0) + 1)) : caption;
}
