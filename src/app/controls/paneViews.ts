/** What the panes of the drawers do alike with their views. */
import {
  type MobileVylUiIconView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { CreateResourceIconView } from "../../OstrelUi/icons.ts";
import { ColorScheme } from "../schemes.ts";

export function setShown(view: MobileVylUiView, isShown: boolean): void {
  if (isShown) view.Show();
  else view.Hide();
}

/** In the drawer's colour for texts. */
export const createIcon = (name: string | null, size: number): MobileVylUiIconView =>
  CreateResourceIconView(name, ColorScheme.current.DrawerForeground, size, size);

/** The triangle in the header of what opens and closes. */
export function showExpanded(icon: MobileVylUiIconView, isExpanded: boolean): void {
  icon.SetPath(new MobileVylUiResourcePath(isExpanded ? "node_open_16.png" : "node_closed_16.png"));
}
