/**
 * The panes of the drawers hear the host from the start on, in this order: who shows an element comes before those that show
 * something else of it. What fails in one keeps the message from none of the others.
 */
import { attempt } from "../../framework/bridge/log.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { inspectionMessages, worksInfoMessages } from "../inspections/pane/inspectionMessages.ts";
import { elementMessages } from "../redlines/element/elementMessages.ts";
import { redlineMessages } from "../redlines/list/redlineMessages.ts";
import { propertiesMessages } from "../redlines/properties/propertiesMessages.ts";
import { attributeGroupMessages } from "./attributeGroups/attributeGroupMessages.ts";
import { instanceInfoMessages } from "./instanceInfo/instanceInfoMessages.ts";
import { searchMessages } from "./search/searchMessages.ts";
import { viewFilterMessages } from "./viewFilters/viewFilterMessages.ts";

const paneMessages = [
  searchMessages,
  instanceInfoMessages,
  attributeGroupMessages,
  viewFilterMessages,
  redlineMessages,
  propertiesMessages,
  elementMessages,
  worksInfoMessages,
  inspectionMessages,
];

export function registerPaneMessages(): void {
  for (const [type, handler] of paneMessages.flatMap(Object.entries)) {
    MobileVyl.Messages.AddHandlerFunction(type, (message) =>
      attempt(`a pane's handler of ${type}`, () => handler(message)),
    );
  }
}
