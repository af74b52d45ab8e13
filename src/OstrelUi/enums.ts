/** The kit's codes, each with a type of its name. Scripts find them as `OstrelUi.enums`. */

type OneOf<Codes> = Codes[keyof Codes];

/** How a browser of tiles lays out its items. */
export const ThumbnailTileMode = { Tile: 0, List: 1 } as const;
export type ThumbnailTileMode = OneOf<typeof ThumbnailTileMode>;

/** How the values of a field compare. */
export const SortType = { String: 1, Numeric: 2 } as const;
export type SortType = OneOf<typeof SortType>;

/** What a picker of models sorts them by. */
export const ProjectPickerSortBy = {
  Name: 0,
  CreationDate: 1,
  ExpirationDate: 2,
  Size: 3,
  Unsorted: 4,
} as const;
export type ProjectPickerSortBy = OneOf<typeof ProjectPickerSortBy>;
