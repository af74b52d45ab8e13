/** Finds the image for a name as the layer gives it, whatever kind of path it came in. */

import { type Drawing, grid } from "../../assets/images/draw.ts";
import { images } from "../../assets/images/index.ts";

export interface HostImage {
  /** A whole SVG document. */
  readonly svg: string;
  /** The same as an address, for pictures and masks. In a style sheet it needs quotes. */
  readonly url: string;
  /** Its own size in layout units. */
  readonly width: number;
  readonly height: number;
  /** Drawn in one colour, so that nothing but that colour is lost when the host tints it. */
  readonly tintable: boolean;
}

/** Every name that the layer may ask for, without its ending. */
export const imageNames: readonly string[] = [...images.keys()];

/** Without folders, the prefixes that stand for folders, and the ending. */
const shortName = (path: string) =>
  path
    .replace(/^.*([\\/]|__)/, "")
    .replace(/\.(png|jpg|svg)$/i, "")
    .replace(/^(images_|icons_)+/, "")
    .toLowerCase();

/** Also without shade and size. */
const subject = (name: string) => name.replace(/(_light|_dark)?(_\d+(x\d+)?)?$/, "");

/** What the image shows, in words: "zoom in" for "zoom_in_light_24.png". */
export const imageTitle = (path: string): string => subject(shortName(path)).replaceAll("_", " ");

const drawings = new Map<string, Drawing>();
for (const [name, drawing] of images) drawings.set(shortName(name), drawing);
for (const [name, drawing] of [...drawings]) {
  if (!drawings.has(subject(name))) drawings.set(subject(name), drawing);
}

const found = new Map<string, HostImage | null>();

/**
 * The image that an asset path, a resource name or a file address names, or null when there is none. Only the last
 * part of a path counts, so look for a user's own files first. In a size or shade that the layer doesn't list, an
 * image looks as in the others.
 */
export function findImage(path: string): HostImage | null {
  let image = found.get(path);
  if (image === undefined) {
    const name = shortName(path);
    const drawing = drawings.get(name) ?? drawings.get(subject(name));
    image = drawing ? render(drawing, Number(/_(\d+)$/.exec(name)?.[1] ?? grid)) : null;
    found.set(path, image);
  }
  return image;
}

/** Stands in for an image that doesn't exist. */
export const defaultImage = findImage("image_not_found") as HostImage;

/** What is drawn on the common grid comes in any size, the rest in its own. */
function render({ body, width, height }: Drawing, size: number): HostImage {
  const scale = width === grid && height === grid ? size / grid : 1;
  const own = { width: width * scale, height: height * scale };
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${own.width}" height="${own.height}" preserveAspectRatio="none" ` +
    `viewBox="0 0 ${width} ${height}" color="#2A2F34" fill="none" stroke-width="2" ` +
    `stroke-linecap="round" stroke-linejoin="round">${body}</svg>`;
  const painted = body.replace(/<mask.*<\/mask>/, "").matchAll(/(?:stroke|fill)="(.*?)"/g);
  const colours = new Set([...painted].map(([, colour]) => colour));
  return { ...own, svg, url: `data:image/svg+xml,${encodeURIComponent(svg)}`, tintable: colours.size < 2 };
}
