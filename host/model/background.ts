/** What lies behind the models: each view's own colour, or the one that the user has picked for all of them. */
import { appState } from "../bridge/appState.ts";

/** Each part from 0 to 255. */
export const usualBackground = { Red: 238, Green: 241, Blue: 243, Alpha: 255 };

const prefix = "Orvendel.BackgroundColor.";

/** As 0xRRGGBBAA. Null when the views keep their own. */
export function pickedBackground(): number | null {
  if (appState.get(`${prefix}Override`) !== true) return null;
  const parts = ["Red", "Green", "Blue"].map((name) => Number(appState.get(prefix + name)) & 0xff);
  return [...parts, 0xff].reduce((color, part) => color * 256 + part);
}

/** Calls after each change, until the returned function is called. */
export function onBackgroundPicked(listener: () => void): () => void {
  return appState.onChange((key) => key.startsWith(prefix) && listener());
}
