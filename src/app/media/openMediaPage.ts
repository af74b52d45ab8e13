import { Cover } from "../../OstrelUi/dialogs/Cover.ts";
import { findDrawer } from "../controls/drawers.ts";
import { type MediaRecord, RedlineMediaPage } from "./RedlineMediaPage.ts";

type Act = (medium: MediaRecord, position: number) => unknown;

/**
 * Shows one photo or film over the open screen, drawer and all. `position` is its place in the owner's list, -1 for a new one. The
 * page closes when it is confirmed or deleted; what leads away from it confirms it, so that nothing is lost which people have
 * entered. Without `onDeleted` it can only be looked at.
 */
export function openMediaPage(
  medium: MediaRecord,
  position: number,
  onConfirmed?: Act,
  onDeleted?: Act,
): RedlineMediaPage | null {
  const drawer = findDrawer()?.m_drawer;
  if (!drawer) return null;
  const page = new RedlineMediaPage(medium, position, onDeleted !== undefined);
  const cover = new Cover({
    container: drawer.GetParent() as Cover,
    owner: drawer,
    close: () => page.ConfirmPressed(medium, position),
  });
  const closing =
    (act?: Act): Act =>
    (...choice) => {
      cover._RemoveFromParent();
      act?.(...choice);
    };
  page.OnConfirmPressed = closing(onConfirmed);
  page.OnDeletePressed = closing(onDeleted);
  page.FitInView(cover);
  cover.Open();
  return page;
}
