/** The proxy settings that the host keeps. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";
import type { ProxySettings } from "./records.ts";

export class ProxySettingsHandler extends BaseHandler {
  SaveSettings(proxySettings: ProxySettings, ...callbacks: Callbacks) {
    return this._Request(
      "MU.ProxySettingsHandler.SaveSettings",
      { proxy_settings: proxySettings },
      ...callbacks,
    );
  }
  LoadSettings(defaultProxyMode?: number, ...callbacks: Callbacks<{ proxy_settings: ProxySettings }>) {
    return this._Request(
      "MU.ProxySettingsHandler.LoadSettings",
      { default_proxy_mode: defaultProxyMode },
      ...callbacks,
    );
  }
  /** Succeeds when the network answers through the proxy. */
  TestSettings(proxySettings: ProxySettings, ...callbacks: Callbacks) {
    return this._Request(
      "MU.ProxySettingsHandler.TestSettings",
      { proxy_settings: proxySettings },
      ...callbacks,
    );
  }
}
