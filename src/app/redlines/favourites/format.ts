/** Ready-made markup tools, as the host sends them. `assets/redlineFavoritesSchema.json` describes the whole format. */
import { recordsOf } from "../../../OstrelUi/recordsOf.ts";
import type { MarkupColor } from "../vocabulary.ts";

/** Finds a colour: a number by its index, a text by its name. */
export type ColorKey = number | string;

/** What texts have around them. */
export interface FavoriteBox {
  color?: ColorKey | null;
  weight?: number | string;
  lineStyle?: number | string;
  isFilled?: boolean;
  transparency?: number;
}

/** A tool with some of its settings, or a category of them. Which fields are there depends on the type. */
export interface Favorite extends FavoriteBox {
  type?: string;
  name?: string;
  description?: string;
  /** Of a category. */
  members?: readonly Favorite[];
  snap?: boolean;
  size?: string;
  symbolName?: string;
  rotationAngle?: number;
  startTerminator?: string;
  endTerminator?: string;
  /** Both ends. */
  terminators?: string;
  /** Of a duct, in metres. */
  width?: number;
  labelScale?: number;
  /** Whoever draws it wants to write its label next. */
  labelExpected?: boolean;
  arrowSize?: string;
  box?: FavoriteBox;
  /** Pictures, by their whole paths. */
  icon?: string;
  iconPath?: string;
  isCustom?: boolean;
  /** The pane numbers all of them from 1. */
  favoriteIndex?: number;
}

export interface FavoriteColor {
  index?: number;
  name?: string;
  r: number;
  g: number;
  b: number;
}
export interface FavoriteData {
  favorites?: readonly Favorite[];
  colors?: readonly FavoriteColor[];
  /** Symbols for the ends of lines, found by their names. */
  terminators?: readonly Favorite[];
}

export function FindColor(
  colors: readonly FavoriteColor[] | null | undefined,
  color: ColorKey | null | undefined,
): FavoriteColor | null {
  if (color === null || color === undefined) return null;
  const field = typeof color === "string" ? "name" : "index";
  return recordsOf(colors).find((entry) => entry[field] === color) ?? null;
}

/** Adds the favourites' colours to a palette, each once. */
export function appendFavoriteColors(palette: MarkupColor[], data: FavoriteData | null | undefined): void {
  for (const { name = "", r, g, b } of recordsOf(data?.colors)) {
    if (palette.some((color) => color.r === r && color.g === g && color.b === b)) continue;
    palette.push({ value: palette.length, name, r, g, b, t: 255 });
  }
}
