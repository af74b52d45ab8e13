/** While no drawing tool runs: a tap selects markup, and the selected element can be moved and taken by its handles. */
import type { Viewport } from "../../model/engine/Viewport.ts";
import { session } from "../../model/session.ts";
import { extendDefaultTool, type Place, type Stroke } from "../../model/tools.ts";
import type { FlatPoint, MarkupElement } from "../description.ts";
import { frameOf, handlesOf, moved, resized } from "../handles.ts";
import { markup } from "../index.ts";
import { isAt, pick, projectorFor } from "../projection.ts";
import { flatPointAt, pointOf } from "./seeing.ts";
import { askText } from "./texts.ts";

/**
 * In pixels of the picture. A finger is less exact than a mouse and gets more room.
 */
const handleReach = { finger: 24, mouse: 12 };
const bodyReach = { finger: 12, mouse: 4 };

function elementsIn({ camera }: Viewport): readonly MarkupElement[] {
  const elements =
    markup.isInEditor && markup.open ? markup.elementsOf(markup.open.id) : markup.shownElements;
  // Flat elements belong to the flat view and the others to the 3D view; what isn't drawn in this
  // one can't be hit.
  return elements.filter(({ isFlat }) => isFlat !== camera.is3d);
}

/**
 * Tells whether the tap is used up; on false the default tool's own `onTap` gets it. In the editor
 * even a miss is used up, so the model isn't selected through the markup.
 */
function onTap(viewport: Viewport, place: Place, isMouse: boolean): boolean {
  const found = pick(elementsIn(viewport), place, viewport.camera, isMouse);
  if (!found) {
    markup.select(null);
    // In the editor people work on the markup alone.
    if (markup.isInEditor) session.select(null);
    return markup.isInEditor;
  }
  if (found.id !== markup.selected?.id) {
    // First, since it takes panes away.
    session.select(null);
    markup.select(found.id);
  } else if (markup.canEdit(found.id) && (found.type === "text" || found.type === "callout")) askText(found);
  return true;
}

/** A dimension measures anew where its ends are now. */
function measured(element: MarkupElement, viewport: Viewport): MarkupElement {
  if (element.type !== "dimension") return element;
  const project = projectorFor(element.plane, viewport.camera);
  const hitAt = (point: FlatPoint) => {
    const place = project(point);
    return place && pointOf(viewport.surfaceAt(place.x, place.y));
  };
  const [from, to] = element.points.map(hitAt);
  // When an end can't be projected, the element keeps the hits it had.
  return from && to ? { ...element, hits: [from, to] } : element;
}

/** A handle by its number, the whole element, or nothing. */
function gripAt(element: MarkupElement, place: Place, { camera }: Viewport, isMouse: boolean) {
  const by = isMouse ? "mouse" : "finger";
  const project = projectorFor(element.plane, camera);
  const distance = (one: Place | null, other: Place | null) =>
    one && other ? Math.hypot(one.x - other.x, one.y - other.y) : Number.POSITIVE_INFINITY;
  // An element without handles gives an empty list, whose minimum is infinite, so only the body
  // can be gripped.
  const away = handlesOf(element).map((handle) => distance(project(handle), place));
  const nearest = Math.min(...away);

  const [[left, bottom], , [right, top]] = frameOf(element);
  const [corner, next, last] = [[left, bottom] as const, [right, bottom] as const, [left, top] as const].map(
    project,
  );
  const middle = project([(left + right) / 2, (bottom + top) / 2]);
  const toMiddle = distance(middle, place);
  // Handles reach over all of a small element: within it they leave room to move it by.
  const isWithin = toMiddle < distance(middle, corner);
  // A quarter of the longer side. In a block of 40 by 40 pixels a finger on the middle of a side
  // is 20 from the centre and 20 from two corners; the reach is 10, so it moves the block. At the
  // very centre the reach is 0.
  const inwards = Math.max(distance(corner, next), distance(corner, last)) / 4;
  const reach = isWithin ? Math.min(inwards, toMiddle, handleReach[by]) : handleReach[by];
  if (nearest <= reach) return away.indexOf(nearest);
  const isNear = Math.min(nearest, toMiddle) <= handleReach[by];
  return isNear || isAt(element, place, camera, bodyReach[by]) ? "body" : null;
}

function beginStroke(viewport: Viewport, place: Place, isMouse: boolean): Stroke | null {
  const { selected: element } = markup;
  // Null hands the stroke on to the default tool.
  if (!element || !markup.canEdit(element.id) || element.isFlat === viewport.camera.is3d) return null;
  const grip = gripAt(element, place, viewport, isMouse);
  // Compared with null, since the first handle is number 0.
  if (grip === null) return null;
  const start = flatPointAt(viewport, element.plane, place);
  if (!start) return null;

  // Reckoned from the element as it was when the stroke began, not from the last draft, so moves
  // don't add up. Where the plane can't be met, the way is zero.
  const at = (place: Place): MarkupElement => {
    const point = flatPointAt(viewport, element.plane, place) ?? start;
    const way: FlatPoint = [point[0] - start[0], point[1] - start[1]];
    if (grip === "body") return moved(element, way);
    // The finger needn't have met the handle's middle.
    const [x, y] = handlesOf(element)[grip];
    return resized(element, grip, [x + way[0], y + way[1]]);
  };
  return {
    move: (place) => markup.setDraft(at(place)),
    // Moves only change the draft; one `put` at the end makes the whole drag a single step for
    // undo. A tap changes nothing and goes to `onTap`, since a gripped element would otherwise
    // swallow it.
    end(place, isTap) {
      markup.setDraft(null);
      if (isTap) onTap(viewport, place, isMouse);
      else markup.put(measured(at(place), viewport));
    },
    cancel: () => markup.setDraft(null),
  };
}

extendDefaultTool((tool) => ({
  ...tool,
  // A selected element comes first; the default tool gets a stroke only where nothing was gripped.
  beginStroke: (viewport, place, isMouse) =>
    beginStroke(viewport, place, isMouse) ?? tool.beginStroke?.(viewport, place, isMouse) ?? null,
  onTap(viewport, place, isMouse) {
    if (!onTap(viewport, place, isMouse)) tool.onTap?.(viewport, place, isMouse);
  },
}));

// Only a real selection in the model clears that of the markup. Clearing the model's, as `onTap`
// does before it selects, has no effect here.
session.onChange((change) => {
  if (change === "selection" && session.selected) markup.select(null);
});
