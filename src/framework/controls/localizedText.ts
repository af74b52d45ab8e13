/** Texts that the host translates, for views to show. */
import { MobileVyl } from "../bridge/MobileVyl.ts";

/**
 * Asks for the text of that name and gives it to `show`, nothing when the host has none, then calls back. When the request
 * fails, or the view is gone by then, nothing happens.
 */
export function showLocalizedText(
  view: { readonly __destroyed?: boolean },
  show: (text?: string) => void,
  textId: string,
  nameSpace: string,
  callback?: (() => void) | null,
): void {
  MobileVyl.GetLocalizedStrings({ nameSpace, names: [textId] }).Then((texts) => {
    if (view.__destroyed) return;
    show(texts[textId]);
    callback?.();
  });
}
