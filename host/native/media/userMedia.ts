/**
 * Photos and films of the user's: taken with the camera, or picked from the gallery. They lie on the device with a small picture
 * beside each, and are there again after a reload.
 */
import { isFile } from "../../bridge/files.ts";
import { areUserRecordsHidden, type Records, records } from "../../bridge/records.ts";
import { forgetPicture, storePicture } from "../../images/load.ts";
import { forgetMedia, storeMedia } from "./mediaFiles.ts";

/** What the layer is told of one. */
export interface Medium {
  filePath: string;
  mediaType: "photo" | "video";
  /** Left out when the browser can't show the film. */
  thumbnailPath?: string;
}
export type MediaSource = "photo" | "film" | "gallery";

interface Size {
  width: number;
  height: number;
}
interface Still extends Size {
  image: Blob;
}
interface KeptMedium extends Medium, Size {
  file: Blob;
  thumbnail: Still | null;
}
interface Choice {
  chosenPath: string;
  /** In milliseconds since 1970. */
  chosenAt: number;
}

export const mediaFolder = "/device/Photos";
const keyStart = "user.media.";
/** Notes of those that people have chosen, and that nothing had taken yet. */
const choiceKeyStart = "user.chosenMedia.";
const deletedKey = "user.deletedMedia";
/** In milliseconds. So long a photo may be on a page, of another tab for instance, and wait for what is to take it. */
const mayWait = 24 * 60 * 60 * 1000;
const thumbnailSide = 320;

const accepted: Record<MediaSource, string> = {
  photo: "image/*",
  film: "video/*",
  gallery: "image/*,video/*",
};

/** Lets the user take a photo or a film, or pick some. None when he thinks better of it. */
export function chooseMedia(source: MediaSource, isMany = false): Promise<File[]> {
  // Without a touch or key just before it, the browser shows nothing, and never says so.
  if (!navigator.userActivation.isActive) return Promise.resolve([]);
  const input = document.createElement("input");
  input.type = "file";
  input.accept = accepted[source];
  input.multiple = isMany;
  input.hidden = true;
  if (source !== "gallery") input.capture = "environment";
  document.body.append(input);
  return new Promise<File[]>((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    // Safari has a click come from the press itself. Not all browsers have the other.
    if (input.showPicker) input.showPicker();
    else input.click();
  }).finally(() => input.remove());
}

/** A picked file is only a pointer to the device's own: its bytes are gone once that one is changed or deleted. */
const copyOf = (file: Blob): Promise<Blob> =>
  new Response(file.stream(), { headers: { "Content-Type": file.type } }).blob();

async function shrink(image: CanvasImageSource, { width, height }: Size): Promise<Still> {
  const scale = Math.min(1, thumbnailSide / Math.max(width, height));
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) };
  const canvas = new OffscreenCanvas(size.width, size.height);
  canvas.getContext("2d")?.drawImage(image, 0, 0, size.width, size.height);
  return { image: await canvas.convertToBlob({ type: "image/jpeg", quality: 0.8 }), ...size };
}

async function lookAtPhoto(file: Blob): Promise<Size & { thumbnail: Still }> {
  const bitmap = await createImageBitmap(file);
  const { width, height } = bitmap;
  const thumbnail = await shrink(bitmap, bitmap);
  bitmap.close();
  return { width, height, thumbnail };
}

/** A film that this browser can't play is kept all the same. */
async function lookAtFilm(file: Blob): Promise<Size & { thumbnail: Still | null }> {
  const player = document.createElement("video");
  const url = URL.createObjectURL(file);
  const next = (event: string) =>
    new Promise((resolve, reject) => {
      player.addEventListener(event, resolve, { once: true });
      player.addEventListener("error", reject, { once: true });
      setTimeout(reject, 5000);
    });
  try {
    player.muted = true;
    player.preload = "auto";
    player.src = url;
    await next("loadeddata");
    const size = { width: player.videoWidth, height: player.videoHeight };
    return { ...size, thumbnail: await shrink(player, size) };
  } catch {
    return { width: 0, height: 0, thumbnail: null };
  } finally {
    player.removeAttribute("src");
    URL.revokeObjectURL(url);
  }
}

/** Another file than the one that has the name already, here or among the `others`. */
function freePath(name: string, others: readonly string[]): string {
  const plain = name.replaceAll(/[\\/]/g, "_") || "photo";
  const dot = plain.lastIndexOf(".");
  const [start, ending] = dot > 0 ? [plain.slice(0, dot), plain.slice(dot)] : [plain, ""];
  // The names of hidden ones are taken, too.
  const stem = areUserRecordsHidden() ? `${start}_${Date.now().toString(36)}` : start;
  let path = `${mediaFolder}/${stem}${ending}`;
  for (let count = 1; isFile(path) || others.includes(path); count++)
    path = `${mediaFolder}/${stem}_${count}${ending}`;
  return path;
}

export class UserMedia {
  readonly #records: Records;
  readonly #kept = new Map<string, KeptMedium>();

  constructor(store: Records) {
    this.#records = store;
  }

  /** The media of earlier visits, but for those that were thrown away before anything took them. */
  async restore(): Promise<void> {
    for (const medium of await this.#records.getAll(keyStart)) this.#show(medium);
    const choices: Choice[] = await this.#records.getAll(choiceKeyStart);
    const paths = choices
      .filter(({ chosenAt }) => Date.now() - chosenAt > mayWait)
      .map(({ chosenPath }) => chosenPath);
    if (paths.length === 0) return;
    const others = await this.#readOthers();
    await this.delete(paths.filter((path) => !others.includes(path)));
    for (const path of paths) await this.#records.delete(choiceKeyStart + path);
  }
  /** Whatever else the device keeps of the user, as one text. Some records have texts of records in them. */
  async #readOthers(): Promise<string> {
    const all: (string | Partial<KeptMedium & Choice>)[] = await this.#records.getAll("user.");
    const others = all.filter((one) => typeof one === "string" || !(one.file || one.chosenPath));
    return JSON.stringify(others).replaceAll("\\", "");
  }

  /** As `keep`, for what people have just taken or picked. They may think better of it: it stays when something has taken it. */
  async choose(file: Blob, name: string): Promise<Medium> {
    const medium = await this.keep(file, name);
    // Where there is no room for the note, the photo just stays.
    const choice: Choice = { chosenPath: medium.filePath, chosenAt: Date.now() };
    await this.#records.set(choiceKeyStart + medium.filePath, choice).catch(() => {});
    return medium;
  }

  /** Rejects when the file is no picture or film, or there is no room for it. */
  async keep(original: Blob, name: string): Promise<Medium> {
    const file = await copyOf(original);
    const isFilm = file.type.startsWith("video/");
    const look = isFilm ? await lookAtFilm(file) : await lookAtPhoto(file);
    // Other tabs may have kept some that don't show here.
    const keys = await this.#records.getKeys(keyStart);
    const others = keys.map((key) => key.slice(keyStart.length));
    const filePath = freePath(name, [...others, ...(await this.#readDeleted())]);
    const medium: KeptMedium = {
      ...look,
      file,
      filePath,
      mediaType: isFilm ? "video" : "photo",
      ...(look.thumbnail && { thumbnailPath: `${filePath}.small.jpg` }),
    };
    // The name is taken from now on, also for one that comes while this one is being written.
    this.#show(medium);
    try {
      await this.#records.set(keyStart + filePath, medium);
    } catch (error) {
      this.#hide(medium);
      throw error;
    }
    return this.#tell(medium);
  }

  /** Its bytes; undefined when there is no such file. */
  read(filePath: string): Blob | undefined {
    return this.#kept.get(filePath)?.file;
  }
  /** Also before those of earlier visits are there. */
  async load(filePath: string): Promise<Blob | undefined> {
    return this.read(filePath) ?? (await this.#records.get(keyStart + filePath))?.file;
  }
  /** Shows one that another tab has kept since. False when the device has none. */
  async bring(filePath: string): Promise<boolean> {
    if (this.#kept.has(filePath)) return true;
    const medium: KeptMedium | undefined = await this.#records.get(keyStart + filePath);
    if (medium) this.#show(medium);
    return medium !== undefined;
  }
  /** Shows all that other tabs have kept since. */
  async follow(): Promise<void> {
    for (const key of await this.#records.getKeys(keyStart)) await this.bring(key.slice(keyStart.length));
  }
  /** Another tab may have deleted some that are still needed here. */
  async keepOn(filePaths: readonly string[]): Promise<void> {
    const keys = await this.#records.getKeys(keyStart);
    for (const path of filePaths) {
      const medium = this.#kept.get(path);
      if (medium && !keys.includes(keyStart + path)) await this.#records.set(keyStart + path, medium);
    }
  }
  find(filePath: string): Medium | undefined {
    const medium = this.#kept.get(filePath);
    return medium && this.#tell(medium);
  }

  async delete(filePaths: readonly string[]): Promise<void> {
    for (const path of filePaths) {
      const medium = this.#kept.get(path);
      if (!medium) continue;
      this.#hide(medium);
      await this.#records.delete(keyStart + path);
      await this.#records.set(deletedKey, [...(await this.#readDeleted()), path]).catch(() => {});
    }
  }
  /** Their paths, which no other photo gets: tabs that were open before still show the old one. */
  async #readDeleted(): Promise<string[]> {
    return (await this.#records.get(deletedKey)) ?? [];
  }

  /** For the next user: nothing of them is left in sight. Their records go with all others of the user's. */
  forget(): void {
    for (const medium of this.#kept.values()) this.#hide(medium);
  }

  #tell({ filePath, mediaType, thumbnailPath }: KeptMedium): Medium {
    return { filePath, mediaType, ...(thumbnailPath && { thumbnailPath }) };
  }

  #show(medium: KeptMedium): void {
    const { file, filePath, mediaType, thumbnail, thumbnailPath, width, height } = medium;
    const url = URL.createObjectURL(file);
    this.#kept.set(filePath, medium);
    if (mediaType === "video") storeMedia(filePath, url);
    else storePicture(filePath, { url, width, height });
    if (thumbnail && thumbnailPath) {
      storePicture(thumbnailPath, { ...thumbnail, url: URL.createObjectURL(thumbnail.image) });
    }
  }

  #hide({ filePath, thumbnailPath }: KeptMedium): void {
    this.#kept.delete(filePath);
    const urls = [forgetMedia(filePath), forgetPicture(filePath), forgetPicture(thumbnailPath ?? "")];
    for (const url of urls) if (url) URL.revokeObjectURL(url);
  }
}

export const userMedia = new UserMedia(records);
