/** The texts that the host has for the layer, by name space. The stand-in speaks English only. */
import english from "../../assets/texts/en.json";
import { definePluginAction } from "./pluginActions.ts";

const tables: Record<string, Record<string, string>> = english;

export function findString(nameSpace: string, name: string): string | undefined {
  const table = Object.hasOwn(tables, nameSpace) ? tables[nameSpace] : {};
  return Object.hasOwn(table, name) ? table[name] : undefined;
}

/** Names without a text are left out of the answer. */
definePluginAction("getLocalizedStringsRequest", ({ nameSpace = "", names = [] }) =>
  Object.fromEntries(
    (names as string[])
      .map((name) => [name, findString(nameSpace, name)])
      .filter(([, text]) => text !== undefined),
  ),
);
