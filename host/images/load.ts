/**
 * The picture behind a path. What comes with the app or lies on the device is there at once; what lies on the web has to be
 * fetched. There are no other files: nothing here reads the machine's own.
 */
import { photographSize } from "../../assets/images/guide.ts";
import { defineFile, keepFile, removeFile } from "../bridge/files.ts";
import { findImage } from "./index.ts";

export interface Picture {
  /** For pictures and masks. In a style sheet it needs quotes. */
  readonly url: string;
  /** Its own size in layout units. */
  readonly width: number;
  readonly height: number;
  /** In milliseconds since 1970, for files of the device. */
  readonly lastModified?: number;
}

/** Why there is none, as the layer knows it. */
export const loadErrors = { wrongKind: 1, notFound: 2 };

/** Where the files of the device's user lie. */
const userFolder = "/device/";

const files = new Map<string, Picture>();

/**
 * Of the app itself, for its guide: those take the place of drawings. Only their addresses are here; the browser fetches each
 * picture when it shows, unless it is kept already.
 */
const photographs: Record<string, string> = import.meta.glob("../../assets/images/guide/*.webp", {
  eager: true,
  query: "?url",
  import: "default",
});

function findPhotograph(path: string): Picture | null {
  const name = /[^\\/]*$/.exec(path)?.[0].replace(/\.\w+$/, "");
  const url = photographs[`../../assets/images/guide/${name}.webp`];
  return url ? { url, ...photographSize } : null;
}

/** The guide can be read without a network. */
export async function keepPhotographs(): Promise<void> {
  for (const [name, url] of Object.entries(photographs)) photographs[name] = await keepFile(url);
}

/** Puts a picture file into the user's folder, in place of an older one. */
export function storePicture(path: string, picture: Picture): void {
  files.set(path, { lastModified: Date.now(), ...picture });
  defineFile(path);
}

/** Gives the address that nobody needs any more. */
export function forgetPicture(path: string): string | undefined {
  const url = files.get(path)?.url;
  files.delete(path);
  if (url) removeFile(path);
  return url;
}

const plainPath = (path: string) => path.replace(/^file:\/\//, "");

/** A user's file by its absolute path, the app's own images by any path that ends in their name. */
export function findPicture(path: string): Picture | null {
  const file = plainPath(path);
  return file.startsWith(userFolder) ? (files.get(file) ?? null) : (findPhotograph(path) ?? findImage(path));
}

/** Only files of the device change; one that is gone has changed, too. */
export function isModifiedSince(path: string, lastModified: number): boolean {
  return (files.get(plainPath(path))?.lastModified ?? Number.POSITIVE_INFINITY) > lastModified;
}

export const isAbsolute = (path: string): boolean => plainPath(path).startsWith("/");

/** The picture, or one of `loadErrors`. */
export async function fetchPicture(address: string): Promise<Picture | number> {
  const url = URL.parse(address);
  if (!url || !["http:", "https:"].includes(url.protocol)) return loadErrors.wrongKind;
  const image = new Image();
  image.referrerPolicy = "no-referrer";
  image.src = url.href;
  try {
    await image.decode();
  } catch {
    return loadErrors.notFound;
  }
  return { url: url.href, width: image.naturalWidth, height: image.naturalHeight };
}
