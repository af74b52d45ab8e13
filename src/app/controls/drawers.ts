/** The drawers beside the pictures, in which the panes stand. */
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import type { ConfigurableDrawer } from "./drawer/ConfigurableDrawer.ts";

export type DrawerFrontstage = "modelViewer" | "walk" | "redlineViewer";

export const openFrontstageId = () =>
  ConfigurableUiManager.GetManager().Frontstage()?.GetFrontstageId() ?? "";

/** That of the open frontstage, unless another one is named. Null when it has none, or isn't there. */
export function findDrawer(frontstageId?: DrawerFrontstage): ConfigurableDrawer | null {
  const manager = ConfigurableUiManager.GetManager();
  const frontstage = frontstageId ? manager.Frontstage(frontstageId) : manager.Frontstage();
  return frontstage?.GetControl<ConfigurableDrawer>("drawer") ?? null;
}
