/** How a panel's children follow one another in rows. */
import type { FormElement } from "../elements/formElement.ts";
import type { FormParent } from "./geometry.ts";

export interface FlowPanel extends FormParent {
  absoluteWidth: number;
  ContentSpacing: number;
  ContentPadding: number;
  /** The last one in the current row. */
  leftElement: FormElement | null;
  /** Whose bottom the current row sits below. */
  topElement: FormElement | null;
  tallestElement: FormElement | null;
  needsScrollPadding: boolean;
}

/** Sums of shares aren't exact. */
const tolerance = 1;
const scrollPadding = 10;

/** The width that is left in the current row when the element has come into it. */
function remainingWidth(panel: FlowPanel, element: FormElement): number {
  let remaining = panel.absoluteWidth - panel.ContentPadding - element.absoluteWidth;
  for (let other = panel.leftElement; other; other = other.elementToLeft) {
    remaining -= panel.ContentSpacing + other.absoluteWidth;
  }
  return remaining;
}

export function startFlow(panel: FlowPanel): void {
  panel.leftElement = null;
  panel.topElement = null;
  panel.tallestElement = null;
}

/** Puts the element behind the last one, or into a new row when there is no room. True when it begins a row. */
export function placeInFlow(panel: FlowPanel, element: FormElement): boolean {
  const { ContentPadding: padding, ContentSpacing: spacing } = panel;
  if (panel.leftElement) {
    const remaining = remainingWidth(panel, element);
    if (remaining < -tolerance) {
      panel.topElement = panel.tallestElement;
      panel.tallestElement = null;
      panel.leftElement = null;
    } else if (element.IsPercent) {
      const fixed = padding + (panel.needsScrollPadding ? scrollPadding : 0);
      if (remaining < 0) element.AlignRightToRight(panel, fixed);
      else element.AlignRightToRight(panel, (remaining / panel.absoluteWidth) * 100, true);
    }
  }
  const startsRow = !panel.leftElement;
  if (startsRow && element.IsPercent) element.AlignRightToRight(panel, element.rightShare, true);
  if (panel.topElement) element.AlignTopToBottom(panel.topElement, spacing);
  else element.AlignTopToTop(panel, padding);
  if (panel.leftElement) element.AlignLeftToRight(panel.leftElement, spacing);
  else element.AlignLeftToLeft(panel, padding);
  // All of a row begin at the same height.
  if (!panel.tallestElement || element.m_height >= panel.tallestElement.m_height)
    panel.tallestElement = element;
  element.elementToLeft = panel.leftElement;
  panel.leftElement = element;
  return startsRow;
}
