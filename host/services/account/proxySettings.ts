/** The proxy settings. The browser does its own proxying, so they are only kept and given back. */
import type { ProxySettings } from "../../../src/MobileUtils/records.ts";
import { hostText } from "../../bridge/strings.ts";
import { ServiceError, type UtilityService } from "../service.ts";

const key = "proxySettings";

/**
 * Stands for a password that was entered, which is neither kept nor given back. When it comes back from the settings page the
 * password is unchanged.
 */
const entered = "********";

function withoutPassword(settings: ProxySettings): ProxySettings {
  const { username = "", password } = settings.credentials ?? {};
  return { ...settings, credentials: { username, password: password ? entered : "" } };
}

export const proxySettingsService: UtilityService = {
  "MU.ProxySettingsHandler.LoadSettings": ({ default_proxy_mode = 0 }, { store }) => ({
    proxy_settings: store.get(key) ?? {
      proxy_mode: default_proxy_mode,
      proxy_auto_config_url: "",
      proxy_server: "",
      proxy_port: 8080,
      proxy_credentials_enabled: false,
      credentials: { username: "", password: "" },
    },
  }),
  "MU.ProxySettingsHandler.SaveSettings": ({ proxy_settings }, { store }) =>
    store.set(key, withoutPassword(proxy_settings)),
  "MU.ProxySettingsHandler.TestSettings": async ({ proxy_settings }, { delay }) => {
    await delay(500);
    const { proxy_mode, proxy_server } = proxy_settings;
    if (proxy_mode === 3 && !proxy_server) throw new ServiceError({ Message: hostText("proxyUnreachable") });
  },
};
