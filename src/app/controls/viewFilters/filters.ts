/** The records of what the view shows, as they come from the host and go back to it: states are changed in place. */
import { recordsOf } from "../../recordsOf.ts";

/** On, off, or null where the rows of a group differ. */
export type FilterState = boolean | null;

export interface Filter {
  /** "group" for a section with rows. Presets set "level" and "class" only. */
  type?: string;
  id?: unknown;
  /** Under which the host tells another state. */
  uniqueId?: string;
  displayName?: string;
  isChecked?: FilterState;
  children?: Filter[];
  /** They are on when the section is off. */
  invertedItems?: Filter[];
  "auto-expand"?: boolean;
  MvcIconKey?: string;
  /** Packed, or by channels. */
  textColor?: number | { r: number; g: number; b: number } | null;
  iconColor?: number;
  // Of markup favourites.
  category?: string;
  name?: string;
}

export interface Preset {
  displayName?: string;
  /** The ids of the levels and classes that are on. */
  filters?: unknown[];
  levels?: unknown[];
  isSelected?: boolean;
  invertedItems?: unknown;
}

export const isGroup = ({ type }: Filter): boolean => type === "group";
export const rowsOf = ({ children }: Filter): Filter[] => children ?? [];

/** What the host has sent, so that each section and row is a record. */
export function sectionsOf(filters?: readonly Filter[] | null): Filter[] {
  const sections = recordsOf(filters);
  for (const section of sections) {
    if (section.children) section.children = recordsOf(section.children);
    if (section.invertedItems) section.invertedItems = recordsOf(section.invertedItems);
  }
  return sections;
}

const isSetByPresets = ({ type }: Filter): boolean => type === "level" || type === "class";

/** What the rows are together. */
function stateOf(rows: readonly Filter[]): FilterState {
  const on = rows.filter(({ isChecked }) => isChecked === true).length;
  return on === rows.length || (on > 0 ? null : false);
}

/** The levels and classes that are on. */
export function shownIdsOf(sections: readonly Filter[]): unknown[] {
  return sections
    .flatMap((section) => (isGroup(section) ? rowsOf(section) : [section]))
    .filter((filter) => isSetByPresets(filter) && filter.isChecked === true)
    .map(({ id }) => id);
}

// All of these give the records that have changed.

export function applyPreset(sections: readonly Filter[], preset: Preset): Filter[] {
  const shown = new Set(preset.filters ?? []);
  const changed: Filter[] = [];
  const apply = (filter: Filter) => {
    if (!isSetByPresets(filter)) return;
    filter.isChecked = shown.has(filter.id);
    changed.push(filter);
  };
  for (const section of sections) {
    if (!isGroup(section)) {
      apply(section);
      continue;
    }
    const rows = rowsOf(section);
    rows.forEach(apply);
    if (rows.length > 0) section.isChecked = stateOf(rows);
    changed.push(section);
  }
  return changed;
}

export function setSection(section: Filter, state: FilterState): Filter[] {
  const rows = rowsOf(section);
  for (const filter of [section, ...rows]) filter.isChecked = state;
  for (const filter of section.invertedItems ?? []) filter.isChecked = state !== true;
  return [section, ...rows];
}

export function setRow(section: Filter, row: Filter, state: FilterState): Filter[] {
  row.isChecked = state;
  const rows = rowsOf(section);
  const together = stateOf(rows);
  // A mixed row among others that are off: neither off nor on.
  section.isChecked = together === false && state !== false ? null : together;
  return [section, row];
}
