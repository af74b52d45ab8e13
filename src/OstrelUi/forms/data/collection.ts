/** A collection's forms in the order of their list. */
import type { CollectionEntry } from "./definition.ts";
import { isOn } from "./values.ts";

/** Sorts the entries in place. */
export function sortEntries(entries: CollectionEntry[]): CollectionEntry[] {
  return entries.sort((first, second) => Number(first.Order ?? 0) - Number(second.Order ?? 0));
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
export function captionOf({
  RelationshipDisplayName = "",
  Multiform,
  InstanceNumber,
}: CollectionEntry): string {
  return isOn(Multiform)
    ? RelationshipDisplayName.replace("#", () => String((InstanceNumber ?? 0) + 1))
    : RelationshipDisplayName;
}
