/** The host's store of named values that the layer and the host share, such as whether the user is signed in. */
import type { Services } from "./connections.ts";
import { requestAction } from "./pluginActions.ts";

export class AbstractUiStateManager {
  readonly m_mobilevyl: Services;

  constructor(services: Services) {
    this.m_mobilevyl = services;
  }

  SetValue(key: string, value?: unknown) {
    return this.Request("SetValue", { key, value: value ?? null });
  }
  SetValueInt64(key: string, value?: unknown) {
    return this.Request("SetValueInt64", { key, value: value ?? null });
  }
  ToggleValue(key: string) {
    return this.Request("ToggleValue", { key });
  }
  GetValue(key: string, defaultValue?: unknown) {
    return this.Request("GetValue", { key, defaultValue });
  }
  GetValueInt64(key: string, defaultValue?: unknown) {
    return this.Request("GetValueInt64", { key, defaultValue });
  }

  /** Answered at once; the promise's handlers still run later. */
  Request(requestId: string, arg: Record<string, unknown>) {
    return requestAction("handleAbstractUiStateRequest", { requestId, arg }, (answer) => answer.value);
  }
}
