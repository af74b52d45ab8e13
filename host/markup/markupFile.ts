/**
 * Redlines as a file that leaves the device: a line of JSON, then the photos and films that it names, one behind the other. Files
 * come from anywhere: what isn't as it should be is left out.
 */
import { createId } from "../bridge/createId.ts";
import type { Point } from "../model/description.ts";
import {
  type Attachment,
  choices,
  defaultInfo,
  type ElementType,
  type FlatPoint,
  findChoice,
  type MarkupElement,
  type Plane,
  type Terminator,
  type WholeRedline,
} from "./description.ts";
import { drawingTools } from "./drawingTools.ts";

/**
 * Written into each file and compared whole when one is read, so a file made with another text
 * here is refused.
 */
const format = "Orvendel markup 1";
/**
 * The byte of "\n". In UTF-8 it is never part of another character, and JSON.stringify escapes
 * line breaks inside texts, so the first one in a file ends the header.
 */
const newline = 10;
/** No list of redlines is longer. */
const longestHeader = 100_000_000;

/**
 * The photos and films lie behind the header with no marks between them: their order and sizes
 * alone tell where each begins.
 */
interface Medium {
  fileName: string;
  type: string;
  size: number;
}

export interface MarkupFile {
  redlines: WholeRedline[];
  /** By the names that the attachments have. */
  media: ReadonlyMap<string, Blob>;
}

/**
 * The redline's own photos come first, then those of its elements. A name comes twice when two of
 * them use the same photo.
 */
export function attachmentsOf({ redline, elements }: WholeRedline): Attachment[] {
  return [...redline.redlineImageFilePaths, ...elements.flatMap(({ info }) => info.imageFilePaths)];
}

/** `read` gives a photo's bytes, or nothing for one that every device has. */
export function writeMarkupFile(
  redlines: readonly WholeRedline[],
  read: (fileName: string) => Blob | undefined,
): Blob {
  // A photo used in several places goes into the file once.
  const names = new Set(redlines.flatMap(attachmentsOf).map(({ fileName }) => fileName));
  // Names without bytes get no entry in the list of media, but the attachments in the redlines
  // keep them.
  const blobs = [...names].flatMap((fileName) => {
    const blob = read(fileName);
    return blob ? [{ fileName, blob }] : [];
  });
  // Must have the order in which the blobs are joined below, since the reader adds up these sizes.
  const media: Medium[] = blobs.map(({ fileName, blob }) => ({ fileName, type: blob.type, size: blob.size }));
  return new Blob([JSON.stringify({ format, redlines, media }), "\n", ...blobs.map(({ blob }) => blob)], {
    type: "application/octet-stream",
  });
}

// Reading.

const isRecord = (value: unknown): value is Record<string, any> =>
  typeof value === "object" && value !== null && !Array.isArray(value);
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const textOf = (value: unknown): string => (typeof value === "string" ? value : "");
/**
 * Number.isFinite converts nothing: "5" and null fail, and so does 1e999, which JSON.parse turns
 * into Infinity.
 */
const areNumbers = (value: unknown, count: number): boolean =>
  Array.isArray(value) && value.length === count && value.every(Number.isFinite);

/**
 * An element is read only when some drawing tool has its type.
 */
const types = Object.values(drawingTools).map(({ type }) => type);

function readAttachment(value: unknown): Attachment[] {
  if (!isRecord(value) || typeof value.fileName !== "string") return [];
  const { fileName, mediaType, imageTitle, description } = value;
  return [
    {
      fileName,
      mediaType: mediaType === "video" ? "video" : "photo",
      imageTitle: textOf(imageTitle),
      description: textOf(description),
    },
  ];
}

function readPlane(value: unknown): Plane | null {
  if (!isRecord(value)) return null;
  const { origin, right, up, pixelSize } = value;
  const isWhole = [origin, right, up].every((vector) => areNumbers(vector, 3)) && pixelSize > 0;
  // The comparison above lets the text "5" pass as larger than 0; this one stops it, and Infinity
  // too.
  return isWhole && Number.isFinite(pixelSize) ? ({ origin, right, up, pixelSize } as Plane) : null;
}

function readTerminator(value: unknown): Terminator | undefined {
  // With undefined, readElement adds no key for this end at all.
  if (!isRecord(value) || typeof value.symbolName !== "string") return undefined;
  const { symbolName, color, rotationAngle, sizeMultiplier } = value;
  return {
    symbolName,
    color: areNumbers(color, 4) ? color : null,
    rotationAngle: Number(rotationAngle) || 0,
    sizeMultiplier: Number(sizeMultiplier) || 0,
  };
}

/** Each value has the kind of the usual one, or is left out. */
function readInfo(type: ElementType, value: unknown): MarkupElement["info"] {
  // The three values in front give a kind to compare with where a type has no default for them.
  // They aren't put into the result themselves.
  const usual = { textColor: 0, leaderSize: "Small", labelScale: 1, ...defaultInfo(type) };
  const given = Object.entries(isRecord(value) ? value : {}).filter(([key, own]) => {
    // An unknown key has the kind "undefined", which no value from JSON has, so it falls out here.
    if (typeof own !== typeof usual[key as keyof typeof usual]) return false;
    if (Object.hasOwn(choices, key)) return findChoice(key as keyof typeof choices, own) === own;
    // Lists and null can pass the test of kinds as objects, but end here. That is why photos are
    // read separately.
    return typeof own === "string" || Number.isFinite(own);
  });
  const photos = listOf(isRecord(value) && value.imageFilePaths).flatMap(readAttachment);
  // The order counts: values from the file replace the defaults, and the checked photos come last.
  return { ...defaultInfo(type), ...Object.fromEntries(given), imageFilePaths: photos };
}

function readElement(value: unknown, order: number): MarkupElement[] {
  if (!isRecord(value) || !types.includes(value.type)) return [];
  const { type, points, isFlat, text, hits, rotationAngle, favorite } = value;
  const plane = readPlane(value.plane);
  const isDrawn = listOf(points).length > 0 && listOf(points).every((point) => areNumbers(point, 2));
  // Without a plane or points there is nothing to draw, so the whole element goes. Other wrong
  // parts only lose themselves or become a default.
  if (!plane || !isDrawn) return [];
  // Needs exactly two places in the model. Without them lengthOf measures between the points on
  // the plane.
  const isMeasured = listOf(hits).length === 2 && listOf(hits).every((hit) => areNumbers(hit, 3));
  const startTerminator = readTerminator(value.startTerminator);
  const endTerminator = readTerminator(value.endTerminator);
  return [
    {
      id: createId(),
      type,
      isFlat: isFlat === true,
      plane,
      points: points as FlatPoint[],
      info: readInfo(type, value.info),
      order,
      ...(typeof text === "string" && { text }),
      ...(isMeasured && { hits: hits as [Point, Point] }),
      ...(Number.isFinite(rotationAngle) && { rotationAngle }),
      ...(startTerminator && { startTerminator }),
      ...(endTerminator && { endTerminator }),
      ...(isRecord(favorite) && {
        favorite: { category: textOf(favorite.category), name: textOf(favorite.name) },
      }),
    },
  ];
}

function readRedline(value: unknown): WholeRedline[] {
  if (!isRecord(value) || !isRecord(value.redline)) return [];
  const { title, creationDate, submissionDate, statusData, extraData } = value.redline;
  const id = createId();
  // A style without a text as name or a whole number as id is left out; the redline stays.
  const styles = listOf(value.redline.customLineStyles).filter(
    (style) => isRecord(style) && typeof style.name === "string" && Number.isInteger(style.id),
  ) as WholeRedline["redline"]["customLineStyles"];
  const redline = {
    id,
    name: `redline ${id}`,
    title: textOf(title),
    ...(textOf(creationDate) && { creationDate }),
    ...(textOf(submissionDate) && { submissionDate }),
    ...(isRecord(statusData) && { statusData: { readOnlyTitle: statusData.readOnlyTitle === true } }),
    ...(isRecord(extraData) && { extraData }),
    redlineImageFilePaths: listOf(value.redline.redlineImageFilePaths).flatMap(readAttachment),
    customLineStyles: styles,
  };
  // Order follows the place in the file's list, from 1. When the second of three elements is left
  // out, the others keep 1 and 3.
  return [{ redline, elements: listOf(value.elements).flatMap((element, i) => readElement(element, i + 1)) }];
}

/** Rejects when it is no such file. Redlines and elements get new ids. */
export async function readMarkupFile(file: Blob): Promise<MarkupFile> {
  // Only the beginning is loaded, so long films needn't fit in memory. Without a line end in it,
  // `end` is -1, the header is empty and JSON.parse throws.
  const start = new Uint8Array(await file.slice(0, longestHeader).arrayBuffer());
  const end = start.indexOf(newline);
  const header: unknown = JSON.parse(new TextDecoder().decode(start.subarray(0, Math.max(end, 0))));
  if (!isRecord(header) || header.format !== format) throw new TypeError("Another kind of file");
  const media = new Map<string, Blob>();
  // With the line end at byte 50 and sizes 300 and 200, the media take bytes 51 to 350 and 351 to
  // 550.
  let place = end + 1;
  for (const medium of listOf(header.media)) {
    // Without a size nobody knows where the next one begins, so the rest is given up. The media
    // before it and the redlines are still returned.
    if (!isRecord(medium) || !Number.isInteger(medium.size) || medium.size < 0) break;
    media.set(textOf(medium.fileName), file.slice(place, place + medium.size, textOf(medium.type)));
    place += medium.size;
  }
  return { redlines: listOf(header.redlines).flatMap(readRedline), media };
}
