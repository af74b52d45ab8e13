/**
 * The panes of the drawers hear the host from the start on, in this order: who shows an element comes before those that show
 * something else of it.
 */
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { attributeGroupMessages } from "./attributeGroups/attributeGroupMessages.ts";
import { instanceInfoMessages } from "./instanceInfo/instanceInfoMessages.ts";
import { searchMessages } from "./search/searchMessages.ts";
import { viewFilterMessages } from "./viewFilters/viewFilterMessages.ts";

const panes = [searchMessages, instanceInfoMessages, attributeGroupMessages, viewFilterMessages];

export function registerPaneMessages(): void {
  for (const [type, handler] of panes.flatMap(Object.entries)) {
    MobileVyl.Messages.AddHandlerFunction(type, handler);
  }
}
