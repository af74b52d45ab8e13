/**
 * The kit object, under which scripts and hosts find everything that the kit offers. It begins with what the whole kit
 * shares; at the start come the classes and functions that `members.ts` exports.
 */
import * as enums from "./enums.ts";
import type * as members from "./members.ts";
import { ColorScheme } from "./schemes/ColorScheme.ts";
import { Icons } from "./schemes/Icons.ts";
import { LayoutScheme } from "./schemes/LayoutScheme.ts";

const shared = {
  enums: { ...enums },
  ColorScheme,
  LayoutScheme,
  Icons,
  /** What `DeviceIsPhone` and `DeviceIsTablet` answer, once they were asked. */
  _DeviceIsPhoneValue: undefined as boolean | undefined,
  _DeviceIsTabletValue: undefined as boolean | undefined,
};

export const OstrelUi = shared as typeof shared & typeof members;
