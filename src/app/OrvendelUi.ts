/** The app's global object, under which its screens and hosts find what the whole app shares. */
import { L10nConsts } from "../gen/l10n.ts";

export const OrvendelUi = {
  /** The app's texts by name. Read them when they show: the table changes with the language. */
  l10n: L10nConsts as Record<string, string>,
};
