import { MobileVylUiContext, type MobileVylUiView } from "../../framework/ui.ts";

/** How much of the view, and of what lies above it, a keyboard covers that stands over the screen's lower end. */
export function getCoveredHeight(view: MobileVylUiView, keyboardHeight: number): number {
  if (keyboardHeight <= 0) return 0;
  const bottom = view.GetTopPositionRelativeToScreen() + view.GetHeight();
  const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
  return Math.max(bottom + keyboardHeight - (screen?.GetHeight() ?? 0), 0);
}
