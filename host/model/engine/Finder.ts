/**
 * Finds what lies under a place of the picture: the element, its surface, and the corners and edges that a point snaps to.
 * All elements' bounds lie in one array, which is gone through in a fraction of a millisecond also for 20,000 of them; the
 * triangles of the few that a ray meets decide.
 */
import { Vector3 } from "three";
import type { ModelElement } from "../description.ts";
import type { Display } from "../session.ts";
import type { Camera } from "./Camera.ts";
import type { ModelScene } from "./ModelScene.ts";

export interface Hit {
  element: ModelElement;
  point: Vector3;
  /** From the ray's origin. */
  distance: number;
}

export interface Snap {
  point: Vector3;
  isCorner: boolean;
}

interface Ray {
  origin: Vector3;
  direction: Vector3;
}

/** Fingers are thick: how far beside a thin element a tap still means it, in pixels. */
const tapReach = [6, 12];
const snapReach = 14;
/** A corner wins over an edge that is nearer by so much. */
const cornerBonus = 6;

export class Finder {
  readonly #scene: ModelScene;
  readonly #bounds: Float32Array;
  readonly #a = new Vector3();
  readonly #b = new Vector3();
  readonly #c = new Vector3();

  constructor(scene: ModelScene) {
    this.#scene = scene;
    const { elements } = scene.model.description;
    this.#bounds = new Float32Array(elements.length * 6);
    for (const [i, element] of elements.entries()) {
      const { min, max } = scene.model.boundsOf(element);
      this.#bounds.set([...min, ...max], i * 6);
    }
  }

  /** The first surface that the ray meets. */
  hit(ray: Ray, display: Display): Hit | null {
    const near = this.#near(ray, display, () => 0);
    let found: Hit | null = null;
    for (const { element, distance } of near) {
      if (found && distance > found.distance) break;
      const at = this.#distanceTo(ray, element);
      if (at === null || (found && at >= found.distance)) continue;
      found = { element, distance: at, point: ray.origin.clone().addScaledVector(ray.direction, at) };
    }
    return found;
  }

  /** What a tap means: the thing there, or a thin one close by. Scenery is nothing to pick. */
  pick(x: number, y: number, camera: Camera, display: Display): Hit | null {
    const { model } = this.#scene;
    const hitAt = (dx: number, dy: number) => {
      const hit = this.hit(camera.rayAt(x + dx, y + dy), display);
      return hit && !model.classOf(hit.element).isScenery ? hit : null;
    };
    const isLarge = ({ element }: Hit) => model.classOf(element).icon === "polygon";
    const middle = hitAt(0, 0);
    if (middle && !isLarge(middle)) return middle;
    for (const reach of tapReach) {
      for (let i = 0; i < 8; i++) {
        const angle = (i * Math.PI) / 4;
        const hit = hitAt(Math.cos(angle) * reach, Math.sin(angle) * reach);
        if (hit && !isLarge(hit)) return hit;
      }
    }
    return middle;
  }

  /** The corner or edge next to a place in the picture, if one is close and to be seen. */
  snap(x: number, y: number, camera: Camera, display: Display): Snap | null {
    const ray = camera.rayAt(x, y);
    const reach = (distance: number) =>
      snapReach * camera.pixelSize * (camera.isParallel ? 1 : Math.max(distance, 0));
    const found: { snap: Snap; pixels: number }[] = [];
    const consider = (point: Vector3, isCorner: boolean) => {
      const place = camera.project(point);
      if (!place) return;
      const pixels = Math.hypot(place.x - x, place.y - y);
      if (pixels <= snapReach) {
        found.push({
          snap: { point: point.clone(), isCorner },
          pixels: pixels - (isCorner ? cornerBonus : 0),
        });
      }
    };
    for (const { element } of this.#near(ray, display, reach)) {
      this.#eachEdge(element, (from, to) => {
        consider(from, true);
        consider(to, true);
        const beside = nearestOn(from, to, ray);
        if (beside) consider(beside, false);
      });
    }
    found.sort((a, b) => a.pixels - b.pixels);
    // The best ones may be hidden behind something.
    return found.slice(0, 12).find(({ snap }) => this.#isSeen(snap.point, camera, display))?.snap ?? null;
  }

  #isSeen(point: Vector3, camera: Camera, display: Display): boolean {
    const place = camera.project(point);
    if (!place) return false;
    const ray = camera.rayAt(place.x, place.y);
    const distance = point.clone().sub(ray.origin).dot(ray.direction);
    const hit = this.hit(ray, display);
    return !hit || hit.distance > distance - Math.max(0.02, 2 * camera.pixelSizeAt(point));
  }

  /** The elements whose bounds the ray meets, or passes within reach, nearest first. */
  #near({ origin, direction }: Ray, display: Display, reach: (distance: number) => number) {
    const { elements } = this.#scene.model.description;
    const bounds = this.#bounds;
    const from = [origin.x, origin.y, origin.z];
    const step = [direction.x, direction.y, direction.z].map((part) => 1 / (part || 1e-12));
    const found: { element: ModelElement; distance: number }[] = [];
    for (let i = 0; i < elements.length; i++) {
      const at = i * 6;
      // Wide enough at the bounds' own distance.
      const away =
        ((bounds[at] + bounds[at + 3]) / 2 - from[0]) * direction.x +
        ((bounds[at + 1] + bounds[at + 4]) / 2 - from[1]) * direction.y +
        ((bounds[at + 2] + bounds[at + 5]) / 2 - from[2]) * direction.z;
      const room = reach(away) + 1e-4;
      let enter = 0;
      let leave = Number.POSITIVE_INFINITY;
      for (let axis = 0; axis < 3; axis++) {
        const a = (bounds[at + axis] - room - from[axis]) * step[axis];
        const b = (bounds[at + 3 + axis] + room - from[axis]) * step[axis];
        enter = Math.max(enter, Math.min(a, b));
        leave = Math.min(leave, Math.max(a, b));
      }
      if (enter <= leave && display.shows(elements[i])) found.push({ element: elements[i], distance: enter });
    }
    return found.sort((a, b) => a.distance - b.distance);
  }

  #corners(positions: Float32Array, corner: number): void {
    this.#a.fromArray(positions, corner * 3);
    this.#b.fromArray(positions, corner * 3 + 3);
    this.#c.fromArray(positions, corner * 3 + 6);
  }

  #distanceTo({ origin, direction }: Ray, element: ModelElement): number | null {
    const { triangles, start, end } = this.#scene.placeOf(element);
    let nearest: number | null = null;
    for (let corner = start; corner < end; corner += 3) {
      this.#corners(triangles.positions, corner);
      const ab = this.#b.sub(this.#a);
      const ac = this.#c.sub(this.#a);
      const p = new Vector3().crossVectors(direction, ac);
      const volume = ab.dot(p);
      if (Math.abs(volume) < 1e-12) continue;
      const away = this.#a.sub(origin).negate();
      const u = away.dot(p) / volume;
      if (u < 0 || u > 1) continue;
      const q = away.cross(ab);
      const v = direction.dot(q) / volume;
      if (v < 0 || u + v > 1) continue;
      const distance = ac.dot(q) / volume;
      if (distance > 0 && (nearest === null || distance < nearest)) nearest = distance;
    }
    return nearest;
  }

  /** Lines have their ends and their bends as corners: bands aren't bodies, and have no edges of their own. */
  #eachEdge(element: ModelElement, call: (from: Vector3, to: Vector3) => void): void {
    for (const shape of element.shapes) {
      if (shape.kind !== "line") continue;
      for (const [i, to] of shape.points.slice(1).entries()) {
        call(new Vector3(...shape.points[i]), new Vector3(...to));
      }
    }
    const { triangles, start, end } = this.#scene.placeOf(element);
    for (let corner = start; corner < end; corner += 3) {
      const edges = triangles.colors[corner * 4 + 3];
      if (!edges) continue;
      this.#corners(triangles.positions, corner);
      if (edges & 1) call(this.#b, this.#c);
      if (edges & 2) call(this.#c, this.#a);
      if (edges & 4) call(this.#a, this.#b);
    }
  }
}

/** The point of an edge that the ray passes closest to, when it isn't one of its ends. */
function nearestOn(from: Vector3, to: Vector3, { origin, direction }: Ray): Vector3 | null {
  const edge = to.clone().sub(from);
  const away = from.clone().sub(origin);
  const along = edge.dot(direction);
  const length = edge.lengthSq();
  const slant = length - along * along;
  if (slant < 1e-9) return null;
  const share = (along * away.dot(direction) - edge.dot(away)) / slant;
  return share > 0 && share < 1 ? from.clone().addScaledVector(edge, share) : null;
}
