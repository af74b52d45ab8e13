/** Where the points of an element's plane are in a picture, and what lies under a finger there. */
import type { Camera } from "../model/engine/Camera.ts";
import type { Place } from "../model/tools.ts";
import type { FlatPoint, MarkupElement, Plane } from "./description.ts";
import { inksOf, outlineOf } from "./inks.ts";

/** Null for what lies behind the camera. Goes quickly through many points of one plane. */
export function projectorFor(plane: Plane, camera: Camera): (point: FlatPoint) => Place | null {
  const { right, up, forward, eye, width, height, pixelSize, isParallel } = camera;
  const along = ([x, y, z]: readonly number[]) => [
    x * right.x + y * right.y + z * right.z,
    x * up.x + y * up.y + z * up.z,
    x * forward.x + y * forward.y + z * forward.z,
  ];
  const [ox, oy, oz] = along([plane.origin[0] - eye.x, plane.origin[1] - eye.y, plane.origin[2] - eye.z]);
  const [rx, ry, rz] = along(plane.right);
  const [ux, uy, uz] = along(plane.up);
  return ([x, y]) => {
    const depth = oz + rz * x + uz * y;
    if (!isParallel && depth < 0.01) return null;
    const scale = 1 / (isParallel ? pixelSize : pixelSize * depth);
    return {
      x: width / 2 + (ox + rx * x + ux * y) * scale,
      y: height / 2 - (oy + ry * x + uy * y) * scale,
    };
  };
}

function distanceToLine({ x, y }: Place, from: Place, to: Place): number {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const share = ((x - from.x) * dx + (y - from.y) * dy) / (dx * dx + dy * dy || 1);
  const part = Math.min(Math.max(share, 0), 1);
  return Math.hypot(from.x + dx * part - x, from.y + dy * part - y);
}

function isInside({ x, y }: Place, outline: readonly Place[]): boolean {
  let inside = false;
  for (const [i, a] of outline.entries()) {
    const b = outline[(i + 1) % outline.length];
    if (a.y > y !== b.y > y && x < a.x + ((y - a.y) / (b.y - a.y)) * (b.x - a.x)) inside = !inside;
  }
  return inside;
}

/** Whether a press there means the element, with so many pixels around its lines. */
export function isAt(element: MarkupElement, place: Place, camera: Camera, reach: number): boolean {
  const project = projectorFor(element.plane, camera);
  const isText = element.type === "text" || element.type === "callout";
  return inksOf(element).some((ink) => {
    const outline = outlineOf(ink).map(project);
    if (ink.kind === "line") {
      const isNear = outline.some((to, i) => {
        const from = outline[i - 1] ?? to;
        return from && to && distanceToLine(place, from, to) <= ink.width / 2 + reach;
      });
      // People press between the letters as well.
      if (isNear || !isText || outline.length < 5) return isNear;
    }
    const seen = outline.filter((corner) => corner !== null);
    return seen.length === outline.length && isInside(place, seen);
  });
}

/** What is exactly there comes before what is close, and the last drawn before what it covers. */
export function pick(
  elements: readonly MarkupElement[],
  place: Place,
  camera: Camera,
  isMouse: boolean,
): MarkupElement | null {
  for (const reach of isMouse ? [1, 5] : [2, 8, 16]) {
    const found = elements.findLast((element) => isAt(element, place, camera, reach));
    if (found) return found;
  }
  return null;
}
