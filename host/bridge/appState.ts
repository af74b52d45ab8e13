/** The application's state, which the layer, the services and the layout files share: who is signed in, which tool runs. */
import type { Store } from "../services/service.ts";
import { definePluginAction } from "./pluginActions.ts";

type Listener = (key: string, value: unknown) => void;

const values = new Map<string, unknown>();
const listeners = new Set<Listener>();

export const appState: Store & { onChange(listener: Listener): () => void } = {
  get: (key) => values.get(key),

  set(key, value) {
    if (Object.is(values.get(key), value)) return;
    if (value === undefined) values.delete(key);
    else values.set(key, value);
    for (const listener of [...listeners]) listener(key, value);
  },

  /** Hears every change until the returned function is called. */
  onChange(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

interface StateRequest {
  requestId: string;
  arg: { key: string; value?: unknown; defaultValue?: unknown };
}

const requests: Record<string, (arg: StateRequest["arg"]) => unknown> = {
  GetValue: ({ key, defaultValue }) => (values.has(key) ? values.get(key) : defaultValue),
  SetValue({ key, value }) {
    appState.set(key, value);
    return value;
  },
  ToggleValue({ key }) {
    appState.set(key, !appState.get(key));
    return appState.get(key);
  },
};
requests.GetValueInt64 = requests.GetValue;
requests.SetValueInt64 = requests.SetValue;

definePluginAction("handleAbstractUiStateRequest", ({ requestId, arg }: StateRequest) => ({
  value: requests[requestId](arg),
}));
