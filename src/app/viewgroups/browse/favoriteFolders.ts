/** How the host keeps favourite and recent folders: as the path of one on the device, or as the steps to one in a repository. */
import { LOGE } from "../../../framework/bridge/log.ts";
import type { ShortcutStep } from "../../../MobileUtils/records.ts";

/** The steps in a stored text. Null for a folder of the device, none for what can't be read. */
export function readShortcutPath(stored: string): ShortcutStep[] | null {
  if (!stored.startsWith("[")) return null;
  try {
    const steps = JSON.parse(stored);
    return Array.isArray(steps) ? steps : [];
  } catch {
    return [];
  }
}

/** What a folder is known by: the id of its last step, or its path on the device. Null for what can't be read. */
export function favoriteFolderKey(stored: string): string | null {
  const steps = readShortcutPath(stored);
  if (!steps) return stored;
  const id = steps.at(-1)?.Id;
  if (!id) LOGE("Error. No shortcut ID provided.");
  return id ?? null;
}
