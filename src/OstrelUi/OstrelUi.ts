/**
 * The kit object, under which scripts and hosts find everything that the kit offers. It begins with what the whole kit
 * shares; at the start come the classes and functions that `members.ts` exports.
 */
import * as enums from "./enums.ts";
import type * as members from "./members.ts";
import { ColorScheme } from "./schemes/ColorScheme.ts";
import { Icons } from "./schemes/Icons.ts";
import { LayoutScheme } from "./schemes/LayoutScheme.ts";
import { l10n } from "./text/l10n.ts";
import { LocalizedStrings, LocalizedTag } from "./text/localisation.ts";

const shared = {
  enums: { ...enums },
  ColorScheme,
  LayoutScheme,
  Icons,
  /** What buttons show that open the menu. */
  BackstageButtonImageFilename: "torvisk_back.png",
  /** What `DeviceIsPhone` and `DeviceIsTablet` answer, once they were asked. */
  _DeviceIsPhoneValue: undefined as boolean | undefined,
  _DeviceIsTabletValue: undefined as boolean | undefined,

  l10n,
  LocalizedTag,
  LocalizedStrings,

  // Folders of scripts, seen from the assets, each with a separator at its end unless it is empty.
  ostrelScriptFolder: "script/ostrel.scriptui/",
  applicationScriptFolder: "",
  loadedScript: {} as Record<string, boolean>,

  /** Whether a file that another app hands over may be opened now. */
  readyForOpenIn: false,
};

export const OstrelUi = shared as typeof shared & typeof members;
