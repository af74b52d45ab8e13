/** The files that the layer reads by path: scripts that it runs, and assets that are JSON. */

const scripts = new Map<string, () => void>();
const assets = new Map<string, unknown>();
const folders = new Map<string, Set<string>>();

/** A script is part of the bundle: running it means calling its function. Paths carry no ending. */
export function defineScript(path: string, run: () => void): void {
  scripts.set(path, run);
}

export function executeScript(path: string): void {
  const run = scripts.get(path);
  if (!run) throw new Error(`There is no script ${path}`);
  run();
}

/** Adds JSON files by their paths in the assets' folder. */
export function defineAssets(files: Record<string, unknown>): void {
  for (const [path, value] of Object.entries(files)) {
    assets.set(path, value);
    defineFile(path);
  }
}

/** A copy, since the layer may change what it reads. */
export function readAsset(path: string): unknown {
  return structuredClone(assets.get(path.replaceAll("//", "/")));
}

/** Makes a file, and the folders that it lies in, known to those who look around. */
export function defineFile(path: string): void {
  const parts = path.split("/").filter(Boolean);
  for (let i = 0; i < parts.length; i++) {
    const folder = parts.slice(0, i).join("/");
    folders.set(folder, (folders.get(folder) ?? new Set()).add(parts[i]));
  }
}

/** Its folder stays. */
export function removeFile(path: string): void {
  const parts = path.split("/").filter(Boolean);
  const name = parts.pop() as string;
  folders.get(parts.join("/"))?.delete(name);
}

/** Fetches a file of the app, and gives the address of what is in memory now. */
export async function keepFile(url: string): Promise<string> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error(`${answer.status}`);
  return URL.createObjectURL(await answer.blob());
}

const plain = (path: string) => path.split("/").filter(Boolean).join("/");

export const isFolder = (path: string): boolean => folders.has(plain(path));

export function isFile(path: string): boolean {
  const parts = plain(path).split("/");
  const name = parts.pop() as string;
  return !isFolder(path) && (folders.get(parts.join("/"))?.has(name) ?? false);
}

export const listFolder = (path: string): string[] => [...(folders.get(plain(path)) ?? [])];
