/** What is drawn over a model: measures and the device's own position. It follows the picture, and costs no frame of its own. */
import type { Vector3 } from "three";
import type { Camera } from "./Camera.ts";

/** The picture under it. */
export interface OverlayTarget {
  readonly camera: Camera;
  readonly isOpen: boolean;
  readonly onDrawn: Set<() => void>;
}

export interface Measure {
  points: readonly Vector3[];
  /** The last point is joined with the first, and what lies between is shaded. */
  isArea?: boolean;
}

export interface Position {
  at: Vector3;
  /** In metres. */
  accuracy: number;
  /** Clockwise from north, in degrees. Null without a compass. */
  heading: number | null;
}

function draw(name: string, className: string, parent: SVGElement): SVGElement {
  const element = document.createElementNS("http://www.w3.org/2000/svg", name);
  element.setAttribute("class", className);
  parent.append(element);
  return element;
}

export class Overlay {
  readonly #target: OverlayTarget;
  readonly #root: SVGElement;
  readonly #accuracy: SVGElement;
  readonly #heading: SVGElement;
  readonly #dot: SVGElement;
  readonly #lines: SVGElement;
  readonly #points: SVGElement;
  #measure: Measure | null = null;
  #position: Position | null = null;

  constructor(target: OverlayTarget, element: HTMLElement) {
    this.#target = target;
    this.#root = document.createElementNS("http://www.w3.org/2000/svg", "svg");
    this.#root.setAttribute("class", "model-overlay");
    this.#accuracy = draw("circle", "position-accuracy", this.#root);
    this.#heading = draw("path", "position-heading", this.#root);
    this.#heading.setAttribute("d", "M0 0L-13-30A33 33 0 0 1 13-30Z");
    this.#dot = draw("circle", "position-dot", this.#root);
    this.#dot.setAttribute("r", "8");
    this.#lines = draw("path", "measure-line", this.#root);
    this.#points = draw("path", "measure-points", this.#root);
    element.append(this.#root);
    target.onDrawn.add(() => this.#update());
    this.#update();
  }

  show(measure: Measure | null): void {
    this.#measure = measure;
    this.#update();
  }

  showPosition(position: Position | null): void {
    this.#position = position;
    this.#update();
  }

  #update(): void {
    const { isOpen } = this.#target;
    const isNeeded = isOpen && (this.#measure !== null || this.#position !== null);
    this.#root.style.display = isNeeded ? "" : "none";
    if (!isNeeded) return;
    this.#drawMeasure();
    this.#drawPosition();
  }

  #drawMeasure(): void {
    const { points = [], isArea = false } = this.#measure ?? {};
    const { camera } = this.#target;
    const write = (point: Vector3) => {
      const place = camera.project(point);
      return place && `${place.x.toFixed(1)} ${place.y.toFixed(1)}`;
    };
    let path = "";
    const ends = isArea ? [...points, points[0]] : points;
    for (const [i, to] of ends.slice(1).entries()) {
      // What lies behind the camera has no place in the picture.
      const part = camera.clip(ends[i], to);
      if (!part) continue;
      // An area stays in one piece, closed far outside the picture.
      const isJoined = path && (isArea || part[0] === ends[i]);
      path += `${isJoined ? "L" : "M"}${write(part[0])}L${write(part[1])}`;
    }
    this.#lines.setAttribute("d", path && isArea ? `${path}Z` : path);
    this.#lines.classList.toggle("area", isArea);
    // A line without a length, with round ends, is a dot.
    const places = points.map(write).filter((place) => place !== null);
    this.#points.setAttribute("d", places.map((place) => `M${place}h0`).join(""));
  }

  #drawPosition(): void {
    const { camera } = this.#target;
    const position = this.#position;
    const place = position && camera.project(position.at);
    for (const element of [this.#accuracy, this.#heading, this.#dot]) {
      element.style.display = place ? "" : "none";
      if (place) element.style.transform = `translate(${place.x}px, ${place.y}px)`;
    }
    if (!place) return;
    const radius = position.accuracy / camera.pixelSizeAt(position.at);
    this.#accuracy.setAttribute("r", String(Math.min(radius, 2000)));
    // In space the cone would have to lie on the ground.
    const hasHeading = position.heading !== null && !camera.is3d;
    if (!hasHeading) this.#heading.style.display = "none";
    else this.#heading.style.transform += ` rotate(${(position.heading ?? 0) + camera.northAngle}deg)`;
  }
}
