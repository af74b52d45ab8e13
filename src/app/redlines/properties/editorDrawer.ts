import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import type { FavoriteData } from "../favourites/format.ts";
import { RedlineFavoritesContainer } from "../favourites/RedlineFavoritesContainer.ts";
import type { RedlineRecord } from "../records.ts";
import { RedlinePropertiesContainer } from "./RedlinePropertiesContainer.ts";

const editor = { frontstage: "redlineViewer" } as const;

/** Fills the editor's drawer for a redline: its properties, which show, and the favourites, if there are any. */
export function fillEditorDrawer(redline: RedlineRecord, project?: ProjectRecord | null): void {
  panes.redlineFavorites.remove();
  panes.markupElement.remove(editor.frontstage);
  panes.redlineProperties.replace(() => new RedlinePropertiesContainer(redline, project), editor);
  showFavorites(panes.redlines.find()?.m_favoriteData);
  const drawer = findDrawer(editor.frontstage);
  drawer?.SelectDrawerItemAtIndex(0);
  drawer?.ShowDrawer();
}

/** Beside the redline's properties. They may come, or be loaded again, when the editor is open. */
export function showFavorites(data: FavoriteData | null | undefined): void {
  if (!data) return;
  const pane = panes.redlineFavorites.find();
  if (pane) pane.Update(data);
  else if (data.favorites?.length && panes.redlineProperties.find()) {
    panes.redlineFavorites.replace(() => new RedlineFavoritesContainer(data), {
      ...editor,
      isSelected: false,
    });
  }
}

export const startRedlineTool = () => MobileVyl.StartTool({ toolId: "Orvendel.Tool.Redline" });
