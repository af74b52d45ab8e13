/** What the framework asks of its host: named values that last, and what app this is. */
import { version } from "../../package.json";
import type { Service } from "./service.ts";

interface Name {
  namespace: string;
  key: string;
}

const keyOf = ({ namespace, key }: Name) => `localState.${namespace}.${key}`;

export const frameworkService: Service = {
  "MobileVyl.Message.LocalState.GetValue": (name, { store }) => store.get(keyOf(name)),
  "MobileVyl.Message.LocalState.SaveValue": ({ value, ...name }, { store }) => store.set(keyOf(name), value),
  "MobileVyl.Message.GetAppInfo": () => ({ name: "Orvendel", version }),
};
