/** The pane of the open redline, under the name `RedlineProperties`. */
import { panes } from "../../controls/panes.ts";

export { RedlinePropertiesContainer } from "./RedlinePropertiesContainer.ts";
export const DrawerIndex = panes.redlineProperties.index;
export const RemoveTab = () => panes.redlineProperties.remove();
