/** The pane of markup that isn't open for editing, under the name `RedlineElementPropertiesUneditable`. */
import { panes } from "../../controls/panes.ts";

export { RemoveTab } from "./elementMessages.ts";
export { RedlineElementPropertiesUneditableContainer } from "./RedlineElementPropertiesUneditableContainer.ts";
export const DrawerIndex = panes.markupElement.index;
