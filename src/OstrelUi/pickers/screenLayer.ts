import type { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { joinOverlays } from "../dialogs/overlays.ts";

interface Opening {
  /** For the back key. */
  close(): void;
  /** The screen has changed. */
  place(): void;
}

/**
 * Puts views over the whole screen that belong to a button elsewhere. Its owner shows and hides them; they leave the screen with
 * him. The calls come only while the last of them, his panel, is open.
 */
export function addOverScreen(
  owner: MobileVylUiView,
  screen: MobileVylUiContainerView | null | undefined,
  views: readonly MobileVylUiView[],
  { close, place }: Opening,
): void {
  if (!screen) return;
  const cover = views[0];
  cover.IsModalView = () => true;
  for (const view of views) {
    screen.AddView(view);
    view.BringToFront();
  }
  const panel = views[views.length - 1];
  cover.OnLayoutChanged = () => {
    if (panel.IsVisible()) place();
  };
  cover.RequestLayoutChangedCallback();
  const leaveOverlays = joinOverlays({ views: [panel], onBack: close });
  owner._UntilEnd(() => {
    leaveOverlays();
    for (const view of views) view._RemoveFromParent();
  });
}
