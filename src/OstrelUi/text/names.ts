/** Names of files, and texts that users type. */
import { MobileVylUiContext } from "../../framework/ui.ts";

const lastSeparator = (path: string) => Math.max(path.lastIndexOf("/"), path.lastIndexOf("\\"));

/** Both kinds of slash separate. */
export function GetFileNameFromFullPath(path: string): string {
  return path.slice(lastSeparator(path) + 1);
}

export function RemoveTrailingPathSeparator(path: string): string {
  return path.replace(/[/\\]$/, "");
}

const fileProtocol = "file://";

/** Desktop paths begin with a drive, so that the third slash goes as well. */
export function RemoveFileProtocolPrefix(path: string): string {
  if (!path.startsWith(fileProtocol)) return path;
  return path.slice(fileProtocol.length + (MobileVylUiContext.GetContext().IsWpfPlatform() ? 1 : 0));
}

/** A name that only begins with a dot keeps it. */
export function RemoveFileNameExtension(fileName: string): string {
  const dot = fileName.lastIndexOf(".");
  return dot > 0 ? fileName.slice(0, dot) : fileName;
}

/** Without what some file systems refuse. */
export function SanitizeFileName(fileName: string): string {
  return fileName.replace(/[<>:"/\\|?*]/g, "");
}

export function CharacterIsWhitespace(character: string): boolean {
  return /^\s$/.test(character);
}

export function StringIsEmptyOrAllWhitespace(text: string): boolean {
  return !/\S/.test(text);
}
