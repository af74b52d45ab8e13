/**
 * Folders as the host keeps a project's favourite and recent ones. One on the device has a path. One in a repository has steps
 * that lead down to it, which come as JSON text.
 */
import { LOGE } from "../../framework/bridge/log.ts";
import type { ShortcutStep } from "../../MobileUtils/records.ts";

export type Path = string | null;
export type Steps = ShortcutStep[] | null;

/** Null for what can't be read. */
export function readFolder(entry: unknown): [Path, Steps] | null {
  if (typeof entry !== "string" || !entry) return null;
  if (!entry.startsWith("[")) return [entry, null];
  try {
    const steps = JSON.parse(entry);
    const areSteps = steps.every((step: Partial<ShortcutStep> | null) => typeof step?.Id === "string");
    return areSteps ? [null, steps] : null;
  } catch {
    return null;
  }
}

/** By which a folder is known: labels change. */
export const keyOf = (path: Path, steps: Steps): string | null => steps?.at(-1)?.Id || path || null;

/** Of all that can be read. */
export function keysOfFolders(entries?: unknown[] | null): string[] {
  return (entries ?? []).flatMap((entry) => {
    const folder = readFolder(entry);
    const key = folder && keyOf(...folder);
    if (!key) LOGE("Error. No shortcut ID provided.");
    return key ? [key] : [];
  });
}
