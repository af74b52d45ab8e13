/** Between places in a viewport's picture and points on an element's plane. */
import type { Vector3 } from "three";
import type { Point } from "../../model/description.ts";
import type { Viewport } from "../../model/engine/Viewport.ts";
import type { Place } from "../../model/tools.ts";
import type { FlatPoint, Plane } from "../description.ts";
import { onPlane } from "../planes.ts";

export const pointOf = ({ x, y, z }: Vector3): Point => [x, y, z];

/** Faces the viewer, and goes through what is seen there. */
export function planeAt(viewport: Viewport, { x, y }: Place): Plane {
  const { camera } = viewport;
  const point = viewport.surfaceAt(x, y);
  return {
    origin: pointOf(point),
    right: pointOf(camera.right),
    up: pointOf(camera.up),
    pixelSize: camera.pixelSizeAt(point),
  };
}

/** Null when nobody could point at the plane there. */
export function flatPointAt(viewport: Viewport, plane: Plane, { x, y }: Place): FlatPoint | null {
  const { origin, direction } = viewport.camera.rayAt(x, y);
  return onPlane(plane, { origin: pointOf(origin), direction: pointOf(direction) });
}

/** The corner or the edge of the model that is meant there, as a place in the picture. */
export function snappedPlace(viewport: Viewport, place: Place): Place {
  const snap = viewport.snapAt(place.x, place.y);
  return (snap && viewport.camera.project(snap.point)) || place;
}
