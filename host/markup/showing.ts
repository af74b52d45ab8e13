/** Where a redline lies, and what it is seen from. */
import { addBounds, type Bounds, isEmpty, noBounds } from "../model/bounds.ts";
import { viewports } from "../model/viewports.ts";
import type { DrawnView, MarkupElement } from "./description.ts";
import { frameOf } from "./handles.ts";
import { markup } from "./index.ts";
import { inModel } from "./planes.ts";

/** What can't be drawn has no place: one such element would take the whole picture along. */
export function boundsOf(elements: readonly MarkupElement[]): Bounds {
  const bounds = noBounds();
  for (const element of elements) {
    for (const corner of frameOf(element)) {
      const [x, y, z] = inModel(element.plane, corner);
      if (Number.isFinite(x + y + z)) addBounds(bounds, { min: [x, y, z], max: [x, y, z] });
    }
  }
  return bounds;
}

/** What a new redline remembers of the picture in which it begins. */
export function currentView(): DrawnView | undefined {
  const { current } = viewports;
  return current?.display ? { viewId: current.display.savedView.id, ...current.camera.pose } : undefined;
}

/** Moves the picture to what was drawn in the redline. False when none of it shows in such a view. */
export function zoomToRedline(id: string): boolean {
  const { current } = viewports;
  const elements = markup.elementsOf(id).filter(({ isFlat }) => isFlat !== current?.camera.is3d);
  const bounds = boundsOf(elements);
  if (!current?.isOpen || isEmpty(bounds)) return false;
  current.travelTo(bounds);
  return true;
}
