/** Values that the host keeps from run to run, by name space and key. */
import { request, type Services } from "./connections.ts";

const prefix = "MobileVyl.Message.LocalState.";

export class LocalState {
  readonly m_mobilevyl: Services;

  constructor(services: Services) {
    this.m_mobilevyl = services;
  }

  GetValue(namespace: string, key: string) {
    return request(this.m_mobilevyl, `${prefix}GetValue`, { namespace, key });
  }

  SaveValue(namespace: string, key: string, value: unknown) {
    return request(this.m_mobilevyl, `${prefix}SaveValue`, { namespace, key, value });
  }
}
