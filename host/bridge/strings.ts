/** The texts that the host translates for the layer, by name space. */
import { definePluginAction } from "./pluginActions.ts";

const tables = new Map<string, Record<string, string>>();

/** Adds texts to a name space. */
export function defineStrings(nameSpace: string, texts: Record<string, string>): void {
  tables.set(nameSpace, { ...tables.get(nameSpace), ...texts });
}

export function findString(nameSpace: string, name: string): string | undefined {
  const table = tables.get(nameSpace);
  return table && Object.hasOwn(table, name) ? table[name] : undefined;
}

/** Names without a text are left out of the answer. */
definePluginAction("getLocalizedStringsRequest", ({ nameSpace = "", names = [] }) =>
  Object.fromEntries(
    (names as string[])
      .map((name) => [name, findString(nameSpace, name)])
      .filter(([, text]) => text !== undefined),
  ),
);
