/**
 * Makes new elements of what a finger does: a stroke, or points that are set one after the other. Each press sets a point where it
 * comes up; the first one may be dragged to the second.
 */

import type { Point } from "../../model/description.ts";
import type { Viewport } from "../../model/engine/Viewport.ts";
import type { Place, Stroke, Tool } from "../../model/tools.ts";
import type { FlatPoint, MarkupElement, Plane } from "../description.ts";
import type { ToolKind } from "../drawingTools.ts";
import { markup } from "../index.ts";
import type { Look } from "../Markup.ts";
import { inModel } from "../planes.ts";
import { projectorFor } from "../projection.ts";
import { atRightAngle, closedAtRightAngles, rounded, simplified } from "../strokes.ts";
import { flatPointAt, planeAt, snappedPlace } from "./seeing.ts";
import { askText } from "./texts.ts";

const doubleTap = { time: 400, distance: 24 };
/** Nobody sets a corner so close to the last one, however long he waits. */
const sameReach = 8;
/** A tap there means the first point. */
const closingReach = 20;
/** Of what the stroke leaves out, in pixels. */
const tolerance = 0.35;

interface Drawing {
  viewport: Viewport;
  plane: Plane;
  look: Look;
  /** Those that are set. */
  points: FlatPoint[];
  hits: Point[];
  element: MarkupElement;
}

interface Tap extends Place {
  /** 0 when it was none. */
  time: number;
}

export class DrawingTool implements Tool {
  readonly #id: string;
  readonly #kind: ToolKind;
  #drawing: Drawing | null = null;
  #lastTap: Tap = { x: 0, y: 0, time: 0 };

  constructor(id: string, kind: ToolKind) {
    this.#id = id;
    this.#kind = kind;
  }

  stop(): void {
    // Corners that were set aren't lost because another tool is chosen.
    this.#finish();
    if (markup.tool?.id === this.#id) markup.endTool();
  }

  beginStroke(viewport: Viewport, place: Place): Stroke | null {
    if (!markup.open || markup.tool?.id !== this.#id) return null;
    if (this.#drawing?.viewport !== viewport) this.#finish();
    const drawing = this.#drawing ?? this.#begin(viewport, place);
    return this.#kind.isStroke ? this.#draw(drawing, place) : this.#set(drawing, place);
  }

  #begin(viewport: Viewport, place: Place): Drawing {
    const look = markup.tool?.look() ?? {};
    const plane = planeAt(viewport, look.isSnapping ? snappedPlace(viewport, place) : place);
    const isFlat = !viewport.camera.is3d;
    const info = { ...this.#kind.info, ...look.info };
    const element = markup.begin(this.#kind.type, { isFlat, plane, points: [] }, { ...look, info });
    this.#drawing = { viewport, plane, look, points: [], hits: [], element };
    return this.#drawing;
  }

  #draw(drawing: Drawing, first: Place): Stroke {
    const points: FlatPoint[] = [];
    const add = (place: Place) => {
      const point = flatPointAt(drawing.viewport, drawing.plane, place);
      if (point) points.push(point);
      markup.setDraft({ ...drawing.element, points });
    };
    add(first);
    return {
      move: add,
      end: () => {
        drawing.points = simplified(points, tolerance * drawing.plane.pixelSize);
        this.#finish();
      },
      cancel: () => this.#drop(),
    };
  }

  #set(drawing: Drawing, first: Place): Stroke {
    const { viewport, plane, look, points, hits } = drawing;
    const isNew = points.length === 0;
    const before = this.#lastTap;
    const pointAt = (place: Place): FlatPoint | null => {
      const point = flatPointAt(viewport, plane, place);
      return point && this.#kind.type === "orthogonal" ? atRightAngle(points, point) : point;
    };
    const meant = (place: Place) => (look.isSnapping ? snappedPlace(viewport, place) : place);
    const add = (place: Place) => {
      const { x, y } = meant(place);
      const point = pointAt({ x, y });
      if (!point) return;
      points.push(point);
      const snap = look.isSnapping ? viewport.snapAt(x, y)?.point : undefined;
      const hit = snap ?? viewport.hitAt(x, y)?.point;
      hits.push(hit ? [hit.x, hit.y, hit.z] : inModel(plane, point));
    };
    const show = (next: FlatPoint | null) => {
      const draft = { ...drawing.element, points: next ? [...points, next] : points.slice() };
      markup.setDraft(draft, () => this.#whole(drawing));
    };
    // A new element's first point is there at once, so that the finger can go on to the second.
    if (isNew) add(first);
    show(isNew ? null : pointAt(meant(first)));
    return {
      move: (place) => show(pointAt(meant(place))),
      end: (place, isTap) => {
        this.#lastTap = { ...place, time: isTap ? performance.now() : 0 };
        if (isTap && !isNew && this.#isDone(drawing, place, before)) return this.#finish();
        if (!isNew || (!isTap && this.#kind.points !== 1)) add(place);
        else if (!isTap) points.splice(0, 1, pointAt(meant(place)) ?? points[0]);
        if (points.length === this.#kind.points) return this.#finish();
        show(null);
        markup.unfinished = () => this.#takeBack();
      },
      cancel: () => {
        if (isNew) this.#drop();
        else show(null);
      },
    };
  }

  /** A second tap on the same place says so, or one on the first point. */
  #isDone({ viewport, plane, points }: Drawing, place: Place, before: Tap): boolean {
    const { least } = this.#kind;
    if (!least || points.length < least) return false;
    const distance = (to: Place | null) => (to ? Math.hypot(place.x - to.x, place.y - to.y) : Infinity);
    const isSoon = performance.now() - before.time < doubleTap.time;
    if (distance(before) < (isSoon ? doubleTap.distance : sameReach)) return true;
    const isAtFirst =
      points.length > 2 && distance(projectorFor(plane, viewport.camera)(points[0])) < closingReach;
    // Lines end there as well.
    if (isAtFirst) points.push(points[0]);
    return isAtFirst;
  }

  /** The last point that was set. */
  #takeBack(): void {
    const drawing = this.#drawing;
    drawing?.points.pop();
    drawing?.hits.pop();
    if (drawing && drawing.points.length > 0) {
      const draft = { ...drawing.element, points: [...drawing.points] };
      markup.setDraft(draft, () => this.#whole(drawing));
    } else this.#drop();
  }

  #drop(): void {
    this.#drawing = null;
    markup.unfinished = null;
    markup.setDraft(null);
  }

  /** A double tap leaves all points on one place. Only what is drawn by hand, texts and symbols can begin so. */
  #isDot({ viewport, plane, points }: Drawing): boolean {
    const { isStroke, type } = this.#kind;
    if (isStroke || type === "text" || type === "callout" || type === "symbol") return false;
    const project = projectorFor(plane, viewport.camera);
    const [[x, y]] = points;
    const first = project(points[0]);
    return points.every((point) => {
      const place = project(point);
      const now = first && place ? Math.hypot(place.x - first.x, place.y - first.y) : Infinity;
      // People may have come nearer meanwhile, or gone away.
      const atFirst = Math.hypot(point[0] - x, point[1] - y) / plane.pixelSize;
      return Math.max(now, atFirst) < sameReach;
    });
  }

  /** Null while it is nothing yet. */
  #whole(drawing: Drawing): MarkupElement | null {
    const { type, isArea, points: wanted, least = wanted ?? 1 } = this.#kind;
    let { points } = drawing;
    const [first, last] = [points[0], points.at(-1)];
    if (isArea && points.length > 1 && first === last) points = points.slice(0, -1);
    if (points.length < least || this.#isDot(drawing)) return null;
    if (type === "orthogonal") points = closedAtRightAngles(points);
    const [from, to] = drawing.hits;
    return {
      ...drawing.element,
      points: rounded(points),
      ...(type === "dimension" && { hits: [from, to] as const }),
    };
  }
  /** Keeps it, if it is something. */
  #finish(): void {
    const drawing = this.#drawing;
    if (!drawing) return;
    this.#drop();
    const element = this.#whole(drawing);
    if (element?.type === "text" || element?.type === "callout") askText(element);
    else if (element) markup.put(element);
  }
}
