/**
 * What the app puts on the global object when it starts, for its screens and for hosts. A screen's classes have their names from
 * the layout files, and are registered here.
 */
import { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { publish } from "../framework/publish.ts";
import { LOG_FLURRY_EVENT } from "../gen/messages.ts";
import { OstrelUi } from "../OstrelUi/OstrelUi.ts";
import { LocalStateAdapter } from "./LocalStateAdapter.ts";
import { InitCurrentLanguage } from "./language.ts";
import * as members from "./members.ts";
import { OrvendelUi } from "./OrvendelUi.ts";
import { ColorScheme, Icons, LayoutScheme } from "./schemes.ts";
import { initializeL10n, OrvendelOstrelUi } from "./start/texts.ts";
import { WaitIndicator } from "./widgets/WaitIndicator.ts";

/** Has the host log an event. */
function logFlurry(event: string): void {
  MobileVyl.Messages.SendToUiThread(new Message(LOG_FLURRY_EVENT, { EVENT: event }));
}

/** By these names. */
export const appGlobals = {
  OrvendelUi,
  OrvendelOstrelUi,
  ColorScheme,
  LayoutScheme,
  Icons,
  LocalStateAdapter,
  WaitIndicator,
  initializeL10n,
  logFlurry,
};

export function startOrvendelUi(): void {
  OstrelUi.BackstageButtonImageFilename = Icons.Backstage;
  publish(OrvendelUi, members);
  publish(globalThis, appGlobals);
  InitCurrentLanguage();
}
