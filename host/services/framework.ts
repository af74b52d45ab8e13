/** What the framework asks of its host: named values that last, and what app this is. */
import { version } from "../../package.json";
import type { Service, ServiceContext } from "./service.ts";

interface Name {
  namespace: string;
  key: string;
}

/**
 * The prefix keeps these values apart from the host's own entries in the store. Namespace "map"
 * and key "zoom" give "localState.map.zoom".
 */
const keyOf = ({ namespace, key }: Name) => `localState.${namespace}.${key}`;

export const readLocalState = ({ store }: ServiceContext, name: Name): any => store.get(keyOf(name));

export function saveLocalState(
  { store }: ServiceContext,
  { value, ...name }: Name & { value: unknown },
): void {
  // The value was split off in the parameters; saving and reading must both use keyOf, or a saved
  // value isn't found.
  store.set(keyOf(name), value);
}

export const frameworkService: Service = {
  "MobileVyl.Message.LocalState.GetValue": (name, context) => readLocalState(context, name),
  "MobileVyl.Message.LocalState.SaveValue": (data, context) => saveLocalState(context, data),
  "MobileVyl.Message.GetAppInfo": () => ({ name: "Orvendel", version }),
};
