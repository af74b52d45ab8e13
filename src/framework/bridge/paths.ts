/** Path rules. They work on text only and touch no file. */

/** With a "file://" in front taken off, the path starts with a separator. */
export function isFilePathAbsolute(path: string): boolean {
  return /^[/\\]/.test(path.replace("file://", ""));
}

export function createAndroidStyleFilePath(path: string): string {
  return path.replace("file:///", "/");
}

export const createIosStyleFilePath = createAndroidStyleFilePath;

export function createWindowsStyleFilePath(path: string): string {
  return path.replace("file:///", "").replace("file://", "").replaceAll("/", "\\");
}

/** The name under which a packaged image is found: separators turned into "_". */
export function convertDirectoryPathToAndroidResourceName(path: string): string {
  return path.replace(/[/\\]/g, "_");
}
