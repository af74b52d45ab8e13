/** What the settings page's categories have in common: looks, the store, and what counts where nothing is stored. */
import { FontWeight } from "../../../framework/bridge/enums.ts";
import { LocalStateAdapter } from "../../LocalStateAdapter.ts";

export const LocalState = new LocalStateAdapter("Orvendel");

/** Frames per second. */
export const MinFps = 5;
export const MaxFps = 60;

const label = { color: 0x000000ff, size: 16 };

export const Configs = {
  HorizontalRule: { background: 0xaaaaaaff, height: 2 },
  CategoryLabel: { height: 24, text: { ...label, weight: FontWeight.Bold } },
  ItemLabel: { width: 240, height: 24, text: { ...label } },
  LabeledSwitch: { width: 590, height: 24, text: { ...label } },
};

/** Small print. */
export const note = { text: { size: 12, color: 0x00000088 } };

/** Over what has no effect now. It takes the touches. */
export const coverColor = 0xffffff9b;

/** From the page's edges, and between a label and its control. */
export const margin = 20;

/** By the keys under which they are stored. */
export const defaults = {
  lang_preference: "",
  precision_preference: 9,
  background_color_override: false,
  // The model view's own.
  background_color_red: 238,
  background_color_green: 241,
  background_color_blue: 243,
  enabled_redlines_reduce_photos: false,
  force_google_maps: false,
  enabled_changesets: false,
  favorite_drawer_autoclose: true,
  override_max_element_factor: false,
  max_element_factor: 0,
  override_dynamic_stop_interval: false,
  dynamic_stop_interval: 30,
  enabled_analytics: false,
};
export type StoredSettings = typeof defaults;
export type SettingKey = keyof StoredSettings;

/** A part of the host's answer. It may be missing, as may any of its values. */
export type LoadedSettings = Readonly<Record<string, unknown>> | null | undefined;

/** What is no such value counts as missing. */
export function settingOf<Key extends SettingKey>(settings: LoadedSettings, key: Key): StoredSettings[Key] {
  const value = settings?.[key];
  return typeof value === typeof defaults[key] ? (value as StoredSettings[Key]) : defaults[key];
}
