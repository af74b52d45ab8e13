/** The texts that the host has for the layer, by name space: in English, and made ones for every other language. */
import english from "../../assets/texts/en.json";
import { makeText } from "./madeTexts.ts";
import { definePluginAction } from "./pluginActions.ts";

const tables: Record<string, Record<string, string>> = english;

/** Chosen before the layer starts. It stays for the whole run, or one screen would show two languages. */
export const language = { code: "en" };

export function findString(nameSpace: string, name: string): string | undefined {
  const table = Object.hasOwn(tables, nameSpace) ? tables[nameSpace] : {};
  if (!Object.hasOwn(table, name)) return undefined;
  return language.code === "en" ? table[name] : makeText(table[name]);
}

/** Names without a text are left out of the answer. */
definePluginAction("getLocalizedStringsRequest", ({ nameSpace = "", names = [] }) =>
  Object.fromEntries(
    (names as string[])
      .map((name) => [name, findString(nameSpace, name)])
      .filter(([, text]) => text !== undefined),
  ),
);
