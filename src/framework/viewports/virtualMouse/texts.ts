/** The virtual mouse's texts: English until the host has answered, and where it has none. Views read them when they are made. */
import { englishTexts } from "../../../gen/englishTexts.ts";
import { MobileVyl } from "../../bridge/MobileVyl.ts";
import type { Promise } from "../../bridge/Promise.ts";

export const VirtualMouseLocalizedStrings = englishTexts("virtualMouse");

/** Fulfilled also when the host has no texts. */
export function loadVirtualMouseTexts(): Promise<unknown> {
  const names = Object.keys(VirtualMouseLocalizedStrings);
  return MobileVyl.GetLocalizedStrings({ nameSpace: "virtualMouse", names }).Then(
    (texts) => Object.assign(VirtualMouseLocalizedStrings, texts),
    () => {},
  );
}
