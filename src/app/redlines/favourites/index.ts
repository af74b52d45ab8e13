/** Ready-made markup tools and their pane, under the name `RedlineFavorites`. */
import { panes } from "../../controls/panes.ts";

export { IconBackgroundSize, IconHolderWidth, IconMap, IconMargin, IconSize } from "./favoriteIcon.ts";
export { FindColor } from "./format.ts";
export { RedlineFavoritesContainer } from "./RedlineFavoritesContainer.ts";

export const RemoveTab = () => panes.redlineFavorites.remove();
