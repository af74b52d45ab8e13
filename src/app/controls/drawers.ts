/** The drawers beside the pictures, in which the panes stand. */
import { type ConfigurableUiControl, ConfigurableUiManager } from "../../framework/screens/index.ts";
import type { MobileVylUiView } from "../../framework/ui.ts";

interface DrawerControl extends ConfigurableUiControl {
  AddDrawerItem(pane: MobileVylUiView, autoSelect?: boolean): unknown;
  RemoveDrawerItem(pane: MobileVylUiView, autoReplace?: boolean): unknown;
  SelectDrawerItem(pane: MobileVylUiView): void;
  SelectDrawerItemAtIndex(index: number): void;
  IsDrawerItemSelected(pane: MobileVylUiView): boolean;
  GetActiveDrawerItem(): MobileVylUiView | null | undefined;
  Open(): unknown;
  Close(): unknown;
  Show(): unknown;
  Hide(): unknown;
}

export type DrawerFrontstage = "modelViewer" | "walk" | "redlineViewer";

/** That of the open frontstage, unless another one is named. Null when it has none, or isn't there. */
export function findDrawer(frontstageId?: DrawerFrontstage): DrawerControl | null {
  const manager = ConfigurableUiManager.GetManager();
  const frontstage = frontstageId ? manager.Frontstage(frontstageId) : manager.Frontstage();
  return frontstage?.GetControl<DrawerControl>("drawer") ?? null;
}
