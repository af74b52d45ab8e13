import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import { RedlineFavoritesContainer } from "../favourites/RedlineFavoritesContainer.ts";
import type { RedlineRecord } from "../records.ts";
import { RedlinePropertiesContainer } from "./RedlinePropertiesContainer.ts";

const editor = { frontstage: "redlineViewer" } as const;

/** Fills the editor's drawer for a redline: its properties, which show, and the favourites, if there are any. */
export function fillEditorDrawer(redline: RedlineRecord, project?: ProjectRecord | null): void {
  panes.redlineFavorites.remove();
  panes.markupElement.remove(editor.frontstage);
  panes.redlineProperties.replace(() => new RedlinePropertiesContainer(redline, project), editor);
  const favorites = panes.redlines.find()?.m_favoriteData;
  if (favorites?.favorites?.length) {
    panes.redlineFavorites.replace(() => new RedlineFavoritesContainer(favorites), {
      ...editor,
      isSelected: false,
    });
  }
  const drawer = findDrawer(editor.frontstage);
  drawer?.SelectDrawerItemAtIndex(0);
  drawer?.ShowDrawer();
}

export const startRedlineTool = () => MobileVyl.StartTool({ toolId: "Orvendel.Tool.Redline" });
