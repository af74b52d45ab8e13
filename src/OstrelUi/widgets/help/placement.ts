/** Where balloon tips stand on the screen. */
import {
  type MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { OstrelUiBalloonTipScheme } from "./OstrelUiBalloonTipScheme.ts";

const { BalloonBoxWidth, BalloonBoxPadding, BalloonBoxFooter } = OstrelUiBalloonTipScheme.Layout;

/** What everything here is measured against. */
export const screenContainer = () =>
  MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView() as MobileVylUiContainerView;

/**
 * The alignments go first, then insets and offsets become 0, so nothing of an earlier step remains
 * when a strip is aligned anew.
 */
export function UnalignView(view: MobileVylUiView): void {
  view._UnsetLeftDependency();
  view._UnsetTopDependency();
  view._UnsetRightDependency();
  view._UnsetBottomDependency();
  view.SetLeftInset(0);
  view.SetTopInset(0);
  view.SetRightInset(0);
  view.SetBottomInset(0);
  view.SetLeftOffset(0);
  view.SetTopOffset(0);
}

/** Keeps the box within the screen. True when its width has changed. */
export function AdjustBoxWidth(box: MobileVylUiView): boolean {
  // With a box width of 300, a padding of 10 and a screen of 280, the box gets 260.
  const width = Math.min(BalloonBoxWidth, screenContainer().GetWidth() - 2 * BalloonBoxPadding);
  // An unchanged width ends the round of layouts that a new width sets off.
  if (box.GetWidth() === width) return false;
  box.SetWidth(width);
  return true;
}

export type Placement = "right" | "below" | "left" | "above" | "center";
interface Size {
  width: number;
  height: number;
}

/** The first place beside the element where box and arrow have room. */
export function findPlacement(
  screen: Size,
  element: Size & { right: number; bottom: number },
  box: Size,
  arrow: number,
): Placement {
  const { right, bottom, width, height } = element;
  // The footer's height serves as spare room in both directions.
  const across = box.width + arrow + BalloonBoxFooter;
  const down = box.height + arrow + BalloonBoxFooter;
  // Beside the element, the full height is asked for below its middle.
  const fitsBeside = down + bottom - height / 2 < screen.height;
  // The order of the checks is the order of preference. All are strict, so an exact fit fails.
  if (across + right < screen.width && fitsBeside) return "right";
  if (across + right - width / 2 < screen.width && down + bottom < screen.height) return "below";
  if (right - width - across > 0 && fitsBeside) return "left";
  if (right - width / 2 - across > 0 && bottom - height - down > 0) return "above";
  // No side has room, as with an element that fills the screen.
  return "center";
}
