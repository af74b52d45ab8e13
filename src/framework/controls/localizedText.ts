/** Texts that the host translates, for views to show. */
import { englishTexts, type TextName } from "../../gen/englishTexts.ts";
import { MobileVyl } from "../bridge/MobileVyl.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";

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

/** Tells screen readers what a button with an icon is for: in English, if the host has no text. */
export function nameButton(button: MobileVylUiView, name: TextName<"taskManager">): void {
  const english = englishTexts("taskManager")[name];
  button.SetTooltip(english);
  showLocalizedText(button, (text) => button.SetTooltip(text || english), name, "taskManager");
}
