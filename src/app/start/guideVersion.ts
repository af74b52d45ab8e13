/** Whether the user has gone through the guide as it is now. */
import { inTime } from "../../framework/bridge/inTime.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";

const currentGuide = 505;
const key = "QSG.LastShownVersion";

/** The number of the last guide that the user has finished, null when there is none. */
export const readFinishedGuide = (): Promise<unknown> =>
  inTime(MobileVyl.LocalState.GetValue("Orvendel", key));
export const isCurrentGuide = (finished: unknown): boolean => Number(finished) >= currentGuide;

/** The user goes on to his work, also when the host can't keep that he has. */
export function finishGuide(): void {
  MobileVyl.LocalState.SaveValue("Orvendel", key, currentGuide);
  ConfigurableUiManager.GetManager().Frontstage("open").Open();
}
