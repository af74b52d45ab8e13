/** Films and sounds that lie on the device, by absolute path: where the browser gets them. */
import { defineFile, removeFile } from "../../bridge/files.ts";

const files = new Map<string, string>();

export function storeMedia(path: string, url: string): void {
  files.set(path, url);
  defineFile(path);
}

export const findMedia = (path: string): string | undefined => files.get(path.replace(/^file:\/\//, ""));

/** Gives the address that nobody needs any more. */
export function forgetMedia(path: string): string | undefined {
  const url = files.get(path);
  files.delete(path);
  if (url) removeFile(path);
  return url;
}
