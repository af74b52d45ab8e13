/** Codes that scripts find as `torviskEnums`. */

/** What a press on an item of a list does. */
export const GridListSelectionType = {
  SingleSelection: 0,
  /** A second press on the selected item deselects it. */
  SingleSelectionWithDeselect: 1,
  /** Each press toggles its item. */
  MultiSelection: 2,
} as const;
export type GridListSelectionType = (typeof GridListSelectionType)[keyof typeof GridListSelectionType];
