/**
 * Tables of texts, translated by the host in place: who reads a text before sees it in English. A table says by an entry of its
 * own, named `LocalizedTag`, whether it holds the host's texts.
 */
import { inTime } from "../../framework/bridge/inTime.ts";
import { attempt, LOGE } from "../../framework/bridge/log.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import type { PluginAnswer } from "../../framework/bridge/pluginActions.ts";

export type Strings = Record<string, unknown>;

export const LocalizedTag = "OstrelUi.LocalizeStrings.localized";

/** Every table that the host has translated once, with the name space of its texts. */
export const LocalizedStrings: { nameSpace: string; strings: Strings }[] = [];

const ask = (nameSpace: string, names: readonly string[]): Promise<PluginAnswer> =>
  inTime(MobileVyl.GetLocalizedStrings({ nameSpace, names }));

/** Passes on the host's answer as it is, with one member for each name that has a text. None comes when it fails. */
export function GetLocalizedStrings(
  nameSpace: string,
  names: readonly string[],
  handler: (texts: PluginAnswer) => unknown,
): void {
  ask(nameSpace, names).Then(
    (texts) => attempt(`the texts of "${nameSpace}"`, () => handler(texts)),
    () => LOGE(`OstrelUi.GetLocalizedStrings failed for namespace ${nameSpace}`),
  );
}

/**
 * Translates the table and calls the handler with it: at once when that is done already. When the host fails, the table stays
 * as it is and the handler is called all the same, so that a page never waits in vain; the next call asks again.
 */
export function LocalizeStrings<Table extends Strings>(
  nameSpace: string,
  strings: Table,
  handler?: ((strings: Table) => unknown) | null,
): void {
  if (strings[LocalizedTag] === true) {
    handler?.(strings);
    return;
  }
  const names = Object.keys(strings).filter((name) => name !== LocalizedTag);
  ask(nameSpace, names)
    .Then(
      (texts) => take(nameSpace, strings, texts),
      () => LOGE(`OstrelUi.LocalizeStrings failed for namespace ${nameSpace}`),
    )
    .Then(() => attempt(`what waits for the texts of "${nameSpace}"`, () => handler?.(strings)));
}

function take(nameSpace: string, strings: Strings, texts: PluginAnswer): void {
  if (!Object.hasOwn(strings, LocalizedTag)) LocalizedStrings.push({ nameSpace, strings });
  strings[LocalizedTag] = true;
  for (const [name, text] of Object.entries(texts)) {
    if (name === LocalizedTag || !Object.hasOwn(strings, name)) continue;
    if (typeof text === "string" && text) strings[name] = text;
    else LOGE(`No localization for '${name}' in '${nameSpace}' namespace!`);
  }
}

/** Translates every table again that was translated before, for a new language. Fulfilled once all answers are in. */
export function RelocalizeStrings(): Promise<void> {
  const tables = LocalizedStrings.map(({ nameSpace, strings }) => {
    strings[LocalizedTag] = false;
    return new Promise<void>((resolve) => LocalizeStrings(nameSpace, strings, () => resolve()));
  });
  return Promise.All(tables).Then(() => {});
}
