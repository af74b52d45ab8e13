/** What the settings page asks of its host, and tells it; and what was chosen on the Open page. */
import { messageLog } from "../../bridge/log.ts";
import { saveText } from "../../bridge/saveFile.ts";
import type { Handler, Service } from "../service.ts";
import { readLogging, readPrecision, readSetting, type usualSettings } from "./preferences.ts";
import { proxySettingsService } from "./proxySettings.ts";

/** As the layer wants them in one answer. */
const categories: Record<string, (keyof typeof usualSettings)[]> = {
  display: [
    "lang_preference",
    "precision_preference",
    "background_color_override",
    "background_color_red",
    "background_color_green",
    "background_color_blue",
  ],
  misc: [
    "enabled_changesets",
    "favorite_drawer_autoclose",
    "override_max_element_factor",
    "max_element_factor",
    "override_dynamic_stop_interval",
    "dynamic_stop_interval",
  ],
  pip: ["enabled_analytics"],
  logging: ["detailed_logging_enabled_date"],
  redlines: ["enabled_redlines_reduce_photos"],
  directions: ["force_google_maps"],
};

/**
 * The literal types let readSetting take each key. None of them stands in a category above, so
 * LoadAppSettings leaves them out.
 */
const openPageKeys = [
  "open_screen_file_mode",
  "open_screen_folder_mode",
  "open_screen_picker_mode",
  "open_screen_sort_descending",
  "open_screen_sort_field",
] as const;

/**
 * Both read the local state anew at each question. Where nothing is stored the usual setting is
 * given: open_screen_folder_mode then comes as 1.
 */
export const settingsQueries: Record<string, Handler> = {
  "Orvendel.Query.GetOpenScreenSettings": (_, context) =>
    Object.fromEntries(openPageKeys.map((key) => [key, readSetting(context, key)])),
  "Orvendel.Query.LoadAppSettings": (_, context) => {
    const read = Object.entries(categories).map(([category, keys]) => [
      category,
      Object.fromEntries(keys.map((key) => [key, readSetting(context, key)])),
    ]);
    // Taken out because its group gets one more field below; the others go out as they are.
    const { logging, ...others } = Object.fromEntries(read);
    // With an empty request default_proxy_mode falls back to 0, which counts only until proxy
    // settings have been saved.
    const loadProxy = proxySettingsService["MU.ProxySettingsHandler.LoadSettings"] as Handler;
    const { proxy_settings } = loadProxy({}, context) as { proxy_settings: object };
    return { ...others, proxy: proxy_settings, logging: { have_logging_config_file: false, ...logging } };
  },
};

/**
 * What the messages carry is ignored, so a new value must be in the local state before they come.
 * A stored precision of 4 is then taken as 4, while 9 sets decimals.chosen to null.
 */
export const settingsService: Service = {
  "Orvendel.Message.UpdatePrecision": (_, context) => readPrecision(context),
  "Orvendel.Message.UpdateLogging": (_, context) => readLogging(context),
  "Orvendel.Message.ExportLog": () => saveText("Orvendel log.txt", messageLog.text),
};
