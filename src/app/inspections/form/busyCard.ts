import type { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { LoadingView } from "../../../OstrelUi/dialogs/LoadingView.ts";

/** It takes touches and can't be seen. */
const clear = 0x00000001;
const dimmed = 0x00000064;
const delay = 500;

/**
 * Covers what can't be changed for now. People who wait for more than a moment see why. `onBack` is what the back key does
 * meanwhile.
 */
export function showBusyCard(
  container: MobileVylUiContainerView | null,
  onBack?: () => unknown,
): LoadingView {
  const card = new LoadingView();
  card.OnBackKey = onBack;
  card.PresentCentered({ container, backingColor: clear });
  card.ShowModalBackingView();
  card.StartAnimating(delay);
  card._CallLater(() => card.m_modalPresentationBackingView?.SetBackgroundColor(dimmed), delay);
  return card;
}
