/** The virtual mouse's texts: English until the host has answered, and where it has none. Views read them when they are made. */
import { englishTexts } from "../../../gen/englishTexts.ts";
import { MobileVyl } from "../../bridge/MobileVyl.ts";
import type { Promise } from "../../bridge/Promise.ts";

/**
 * From the keys that code uses to the names under which the host knows the texts. The prefix
 * belongs to the host's name alone.
 */
const VirtualMouseLocalizedStringIds = {
  EnterAValue: "TEXT_EnterAValue",
  XValue: "TEXT_XValue",
  YValue: "TEXT_YValue",
  ZValue: "TEXT_ZValue",
  AngleValue: "TEXT_AngleValue",
  DistanceValue: "TEXT_DistanceValue",
  RotateToCursor: "TEXT_RotateToCursor",
  Cycle: "TEXT_Cycle",
  Acs: "TEXT_ACS",
  Element: "TEXT_Element",
  View: "TEXT_View",
  Accept: "TOOLTIP_Accept",
  Backspace: "TOOLTIP_Backspace",
  ByAngle: "TOOLTIP_ByAngle",
  ByAxes: "TOOLTIP_ByAxes",
  Close: "TOOLTIP_Close",
  Front: "TOOLTIP_Front",
  Move: "TOOLTIP_Move",
  Origin: "TOOLTIP_Origin",
  Precise: "TOOLTIP_Precise",
  Rotate: "TOOLTIP_Rotate",
  Side: "TOOLTIP_Side",
  SmartLock: "TOOLTIP_SmartLock",
  Top: "TOOLTIP_Top",
} as const;
export type TextKey = keyof typeof VirtualMouseLocalizedStringIds;

/**
 * One list serves both the English texts and the request to the host, so a text added above is
 * covered by both.
 */
const names = Object.values(VirtualMouseLocalizedStringIds);
/**
 * Changed in place when the host answers, so `textOf` gives the newer text from then on.
 */
const VirtualMouseLocalizedStrings = englishTexts("virtualMouse", names);

export const textOf = (key: TextKey): string =>
  VirtualMouseLocalizedStrings[VirtualMouseLocalizedStringIds[key]];

/** Fulfilled also when the host has no texts. */
export function loadVirtualMouseTexts(): Promise<unknown> {
  return MobileVyl.GetLocalizedStrings({ nameSpace: "virtualMouse", names }).Then(
    (texts) => {
      // A text that is missing or empty in the answer is passed over, and the English one stays.
      for (const name of names) if (texts[name]) VirtualMouseLocalizedStrings[name] = texts[name];
    },
    () => {},
  );
}
