/** Where a redline lies, and what it is seen from: for the picture on the screen, and for small ones that are kept. */
import { addBounds, type Bounds, isEmpty, middleOf, noBounds } from "../model/bounds.ts";
import type { Point, SavedView } from "../model/description.ts";
import { drawing } from "../model/drawing.ts";
import { session } from "../model/session.ts";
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

/** Shows all of the elements, from where the first was drawn. */
function viewOf(elements: readonly MarkupElement[]): SavedView {
  const { min, max } = boundsOf(elements);
  const [{ isFlat, plane }] = elements;
  const middle = middleOf({ min, max });
  const size = Math.max(Math.hypot(max[0] - min[0], max[1] - min[1], max[2] - min[2]), 2) * 1.3;
  const own = { id: 0, name: "" };
  const { right, up } = plane;
  if (isFlat) {
    const turn = (Math.atan2(right[1], right[0]) * 180) / Math.PI;
    return {
      ...own,
      is3d: false,
      camera: { center: [middle[0], middle[1]], width: size, height: size * 0.75, turn },
    };
  }
  const back: Point = [
    right[1] * up[2] - right[2] * up[1],
    right[2] * up[0] - right[0] * up[2],
    right[0] * up[1] - right[1] * up[0],
  ];
  const eye: Point = [middle[0] + back[0] * size, middle[1] + back[1] * size, middle[2] + back[2] * size];
  return { ...own, is3d: true, camera: { eye, target: middle } };
}

/** The address of a small picture of the redline on its model. Null when it is empty, or nothing can be drawn. */
export async function pictureOf(redlineId: string): Promise<string | null> {
  const elements = markup.elementsOf(redlineId);
  const { model } = session;
  if (!model || !drawing.load || isEmpty(boundsOf(elements))) return null;
  const [drawViews, { drawElements }] = await Promise.all([drawing.load(), import("./engine/drawing.ts")]);
  const view = viewOf(elements);
  const drawn = elements.filter(({ isFlat }) => isFlat !== view.is3d);
  let picture: string | null = null;
  await drawViews(model, [view], (_, url) => (picture = url), drawElements(drawn));
  return picture;
}
