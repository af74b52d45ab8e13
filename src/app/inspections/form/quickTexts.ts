import { recordsOf } from "../../recordsOf.ts";

/** A phrase that the inspection server offers for a field. */
export interface StandardText {
  TABLE_NAME: string;
  COLUMN_NAME: string;
  STANDARD_TEXT: string;
  /** "Y": it comes before the others. */
  TOP_RANKING?: string;
}

/** By the full binding of the field that they are for. */
export function groupStandardTexts(texts?: readonly StandardText[] | null): Map<string, string[]> {
  const groups = new Map<string, string[]>();
  for (const { TABLE_NAME, COLUMN_NAME, STANDARD_TEXT, TOP_RANKING } of recordsOf(texts)) {
    const binding = `JxSchema:${TABLE_NAME}.${COLUMN_NAME}`;
    const group = groups.get(binding) ?? [];
    if (TOP_RANKING === "Y") group.unshift(STANDARD_TEXT);
    else group.push(STANDARD_TEXT);
    groups.set(binding, group);
  }
  return groups;
}
