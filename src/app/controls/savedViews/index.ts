/** The pane of the model's saved views, under the name `SavedViews`. */
export const DrawerIndex = 2;
export { SavedViewContainer } from "./SavedViewContainer.ts";
export { SavedViewsGridItemImageView } from "./SavedViewsGridItemImageView.ts";
