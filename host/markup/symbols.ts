/** The pictures of symbols, by the names under which the layer offers them. */
import { defaultImage, findImage } from "../images/index.ts";
import { findPicture } from "../images/load.ts";

/** Where the pictures of people's own symbols lie. Ends with a separator. */
export const ownSymbols = { folder: "" };

const standardPrefix = "oxa_";

/** Standard ones are white, so that they can be painted in any colour. */
export function symbolPicture(name: string): { url: string; isColored: boolean } {
  const own = ownSymbols.folder ? findPicture(`${ownSymbols.folder}${name}.png`) : null;
  if (own) return { url: own.url, isColored: true };
  const image =
    findImage(name.startsWith(standardPrefix) ? `symbol_${name.slice(4)}_24` : name) ?? defaultImage;
  if (!image.tintable) return { url: image.url, isColored: true };
  const svg = image.svg
    .replace('color="#2A2F34"', 'color="#FFFFFF"')
    .replace(/width="[\d.]+" height="[\d.]+"/, 'width="128" height="128"');
  return { url: `data:image/svg+xml,${encodeURIComponent(svg)}`, isColored: false };
}
