/** The pane of the model's saved views, under the name `SavedViews`. */
import { panes } from "../panes.ts";

export const DrawerIndex = panes.savedViews.index;
export { SavedViewContainer } from "./SavedViewContainer.ts";
export { SavedViewsGridItemImageView } from "./SavedViewsGridItemImageView.ts";
