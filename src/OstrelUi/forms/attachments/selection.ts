/** What a host tells of the photos, films and files of an image selector. */
import { attempt } from "../../../framework/bridge/log.ts";
import { isOn, memberOf, toFormText } from "../data/values.ts";

/** A photo, a film or another file, as the window of attached files lists it. */
export interface FileRecord {
  /** A path on the device, or the name of what only the server has. */
  File: string;
  /** A path; empty without one. */
  Thumbnail: string;
  /** Whether the device has it. */
  IsLocal: boolean;
  /** Whether the form has its position from it. */
  IsSelected: boolean;
  /** The server's id of what only that has. */
  Id?: unknown;
  /** Where a photo was taken, when that is known. */
  Latitude?: unknown;
  Longitude?: unknown;
}

export interface Selection {
  elementId: string;
  isSingle: boolean;
  count: number;
  files: string[];
  thumbnails: string[];
  /** For people: a text with two places for values. */
  error: { message: string; values: [files: string, maxSize: string] } | null;
}

const parse = (text: string): unknown => {
  let value: unknown;
  attempt("reading a selection of images", () => {
    value = JSON.parse(text);
  });
  return value;
};

/** A list, or the JSON text of one, whose brackets some hosts leave out. */
function readPaths(value: unknown): string[] {
  const list = typeof value === "string" ? parse(value.startsWith("[") ? value : `[${value}]`) : value;
  return Array.isArray(list) ? list.map(toFormText) : [];
}

/** Each platform writes it in its own way. Null when there is nothing to read. */
export function readSelection(answer: unknown): Selection | null {
  const data = typeof answer === "string" ? parse(answer) : answer;
  if (typeof data !== "object" || data === null) return null;
  const error = memberOf(data, "Error");
  return {
    elementId: toFormText(memberOf(data, "ElementId")),
    isSingle: isOn(memberOf(data, "IsSingleImage")),
    count: Number(memberOf(data, "NumberOfImages")) || 0,
    files: readPaths(memberOf(data, "Files")),
    thumbnails: readPaths(memberOf(data, "Thumbnails")),
    error: error
      ? {
          message: toFormText(memberOf(error, "Message")),
          values: [toFormText(memberOf(error, "Files")), toFormText(memberOf(error, "MaxSize"))],
        }
      : null,
  };
}

/** What stands behind the last slash. */
export const nameOf = (path: string): string => path.slice(path.lastIndexOf("/") + 1);

export const hasLocation = ({ Latitude, Longitude }: FileRecord): boolean =>
  Latitude != null && Longitude != null;
