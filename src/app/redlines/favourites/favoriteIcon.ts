/** What favourites look like in lists: the icon of their tool or symbol, on their colour. */
import {
  MobileVylUiAbsolutePath,
  type MobileVylUiIconView,
  type MobileVylUiPath,
  MobileVylUiResourcePath,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { setShown } from "../../controls/paneViews.ts";
import { ColorScheme } from "../../schemes.ts";
import { SymbolPicker } from "../pickers/SymbolPicker.ts";
import { markupTools } from "../tools.ts";
import { type Favorite, type FavoriteColor, FindColor } from "./format.ts";

/**
 * The other sizes follow from this one: the background is 24 + 2 * 3 = 30 and its holder 30 + 6 =
 * 36.
 */
export const IconSize = 24;
export const IconMargin = 3;
export const IconBackgroundSize = IconSize + 2 * IconMargin;
export const IconHolderWidth = IconBackgroundSize + 6;

/** By type, for those that name no picture of their own. */
export const IconMap: Readonly<Record<string, string>> = Object.fromEntries(
  markupTools.map(({ favorite, favoriteIcon }) => [favorite, favoriteIcon]),
);

/**
 * The alpha byte stands last, so opaque black is 0x000000ff.
 */
const black = 0x000000ff;
const white = 0xffffffff;

/**
 * The first match wins. A custom favourite skips the symbol lookup even if it has a symbolName,
 * and goes on to iconPath and then to the picture of its type.
 */
function pictureOf({ type = "", icon, symbolName, isCustom, iconPath }: Favorite): MobileVylUiPath | null {
  if (icon) return new MobileVylUiAbsolutePath(icon);
  if (symbolName && isCustom !== true) return SymbolPicker.GetSymbolPath(symbolName);
  if (iconPath) return new MobileVylUiAbsolutePath(iconPath);
  // A type such as "constructor" must not find something that objects inherit, hence hasOwn.
  return Object.hasOwn(IconMap, type) ? new MobileVylUiResourcePath(IconMap[type]) : null;
}

/** What can be seen on the colour, by how bright it looks. */
const inkOn = ({ r, g, b }: FavoriteColor) => (0.2989 * r + 0.587 * g + 0.114 * b >= 128 ? black : white);

export function ConfigureItemIcon(
  icon: MobileVylUiIconView | null | undefined,
  background: MobileVylUiView | null | undefined,
  holder: MobileVylUiView | null | undefined,
  favorite: Favorite,
  colors: readonly FavoriteColor[] | null | undefined,
): void {
  if (!icon || !background || !holder) return;
  // Index 0 is a real colour; a missing key or one without a match gives null.
  const color = FindColor(colors, favorite.color);
  // Full green weighs 0.587 * 255, about 150, and gets black ink; full red weighs about 76 and
  // gets white.
  icon.SetIconColor(color ? inkOn(color) : ColorScheme.current.DrawerForeground);
  if (color) background.SetBackgroundColor(color.r, color.g, color.b, 255);
  else background.SetBackgroundColor(0);
  background.SetBorderWidth(color ? 1 : 0);
  const picture = pictureOf(favorite);
  if (picture) icon.SetPath(picture);
  setShown(icon, picture !== null);
  // With neither picture nor colour the holder takes no room, so no gap is left.
  holder.SetWidth(picture || color ? IconHolderWidth : 0);
}
