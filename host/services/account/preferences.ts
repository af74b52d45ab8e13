/** What the user has set up, as far as the host itself follows it. The layer's settings page writes it. */
import type { appState } from "../../bridge/appState.ts";
import { messageLog } from "../../bridge/log.ts";
import { usualBackground } from "../../model/background.ts";
import { decimals } from "../../model/decimals.ts";
import { readLocalState, saveLocalState } from "../framework.ts";
import type { ServiceContext } from "../service.ts";

const nameSpace = { namespace: "Orvendel" };
const day = 24 * 3600 * 1000;
/** The model's own. */
const usualPrecision = 9;

/** By the keys of the local state, where nothing is stored. */
export const usualSettings = {
  lang_preference: "",
  precision_preference: usualPrecision,
  background_color_override: false,
  background_color_red: usualBackground.Red,
  background_color_green: usualBackground.Green,
  background_color_blue: usualBackground.Blue,
  enabled_changesets: false,
  favorite_drawer_autoclose: true,
  override_max_element_factor: false,
  override_dynamic_stop_interval: false,
  max_element_factor: 0,
  dynamic_stop_interval: 30,
  enabled_analytics: false,
  detailed_logging_enabled_date: null as string | null,
  enabled_redlines_reduce_photos: false,
  force_google_maps: false,
  open_screen_file_mode: 0,
  open_screen_folder_mode: 1,
  open_screen_picker_mode: 0,
  open_screen_sort_descending: false,
  open_screen_sort_field: 0,
};
type Key = keyof typeof usualSettings;

export function readSetting<Name extends Key>(
  context: ServiceContext,
  key: Name,
): (typeof usualSettings)[Name] {
  return readLocalState(context, { ...nameSpace, key }) ?? usualSettings[key];
}

/** The application's state ends with the run: what it says of the background is kept here. */
const backgroundKeys = new Map<string, Key>([
  ["Orvendel.BackgroundColor.Override", "background_color_override"],
  ["Orvendel.BackgroundColor.Red", "background_color_red"],
  ["Orvendel.BackgroundColor.Green", "background_color_green"],
  ["Orvendel.BackgroundColor.Blue", "background_color_blue"],
]);

export function readPrecision(context: ServiceContext): void {
  const precision = Number(readSetting(context, "precision_preference"));
  decimals.chosen = precision >= 0 && precision < usualPrecision ? precision : null;
}

export function readLogging(context: ServiceContext): void {
  const start = Date.parse(readSetting(context, "detailed_logging_enabled_date") ?? "");
  messageLog.detailedUntil = Number.isNaN(start) ? 0 : start + day;
}

/** Before the layer starts. */
export function applyPreferences(context: ServiceContext, state: typeof appState): void {
  // The sample models have updates to show.
  const updates = { ...nameSpace, key: "enabled_changesets" };
  if (readLocalState(context, updates) === undefined) saveLocalState(context, { ...updates, value: true });
  readPrecision(context);
  readLogging(context);
  for (const [stateKey, key] of backgroundKeys) state.set(stateKey, readSetting(context, key));
  state.onChange((stateKey, value) => {
    const key = backgroundKeys.get(stateKey);
    if (key) saveLocalState(context, { ...nameSpace, key, value });
  });
}
