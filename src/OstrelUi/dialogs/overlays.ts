/**
 * What stands over the screen: all that is presented, covers, and whatever else joins. The one that came last has the back key
 * first, before the page; the end of a session takes them all away.
 */
import { attempt } from "../../framework/bridge/log.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import {
  type MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { noteChange } from "../../framework/views/hastyPresses.ts";

export interface Overlay {
  /** The overlay is there while one of these views can be seen. The first one is what it shows, the others lie beneath that. */
  readonly views: readonly MobileVylUiView[];
  /** The key goes no further. Without it, the key is for what lies beneath. */
  readonly onBack?: () => unknown;
  /** Takes it away. Without it, it goes with its page. */
  readonly end?: () => unknown;
}

const overlays: Overlay[] = [];

/** Gives the function by which it leaves again. */
export function joinOverlays(overlay: Overlay): () => void {
  overlays.push(overlay);
  // Cards that people wait under are hidden at first, and go without having asked for anything.
  if (overlay.views[0]?.IsVisible()) noteChange();
  return () => {
    const index = overlays.indexOf(overlay);
    if (index >= 0) overlays.splice(index, 1);
  };
}

/** For whoever hears the back key, before he turns to the page: whether an overlay took it. */
export function giveBackKeyToOverlays(): boolean {
  const first = [...overlays].reverse().find((overlay) => overlay.onBack && isInFront(overlay));
  first?.onBack?.();
  return first !== undefined;
}

/** For the end of a session, and whatever else leaves nothing of what people were at. */
export function dismissOverlays(): void {
  for (const { end } of [...overlays].reverse()) {
    if (end) attempt("the end of what stands over the screen", end);
  }
}

/** The menu comes over what stands on a page, but not over what covers the screen. */
function isInFront({ views }: Overlay): boolean {
  if (!views.some((view) => view.IsVisible())) return false;
  const isMenuOpen = ConfigurableUiManager.GetManager().m_backstage?.IsOpen() === true;
  return !isMenuOpen || views[0].GetParent() === screenContainer();
}

/** Holds all screens, and what stands over them. None before the host has made it. */
export const screenContainer = (): MobileVylUiContainerView | null =>
  MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
