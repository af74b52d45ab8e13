/**
 * What stands over the screen and has the back key before it: all that is presented as modal, and whatever else joins. The
 * one that came last is asked first.
 */
import { ConfigurableUiManager } from "../../framework/screens/index.ts";

export interface Overlay {
  /** One that nobody sees isn't asked. */
  IsVisible(): boolean;
  /** True when it took the key; else the one beneath it is asked. */
  OnBackKey(): boolean;
}

const overlays: Overlay[] = [];

/** Gives the function by which it leaves again. */
export function joinOverlays(overlay: Overlay): () => void {
  overlays.push(overlay);
  return () => {
    const index = overlays.indexOf(overlay);
    if (index >= 0) overlays.splice(index, 1);
  };
}

/** For whoever hears the back key, before he turns to the page: whether an overlay took it. */
export function giveBackKeyToOverlays(): boolean {
  return [...overlays].reverse().some((overlay) => overlay.IsVisible() && overlay.OnBackKey());
}

/** For overlays that stand on a page, not over the whole screen: the menu comes over them, and has the key then. */
export const isMenuOpen = (): boolean => ConfigurableUiManager.GetManager().m_backstage?.IsOpen() === true;
