/** A street map: the harbour street as a town map shows it, with markers, regions and the device's position. */
import { Vector3 } from "three";
import type { Operation } from "../../bridge/layer.ts";
import type { ModelDescription } from "../description.ts";
import type { Model } from "../Model.ts";
import { positionAfter } from "../position.ts";
import { Display } from "../session.ts";
import { listenToGestures } from "./gestures.ts";
import { ModelScene } from "./ModelScene.ts";
import { Overlay } from "./Overlay.ts";
import { Picture } from "./Picture.ts";

export interface GeoPoint {
  latitude: number;
  longitude: number;
}

/** What the map tells, by the name of the layer's operation. */
export type Tell = (operation: Operation, data: object) => void;

/** As the layer numbers them. */
export const mapTypes = { normal: 1, satellite: 2, hybrid: 4 };
/**
 * The type that addRegion gets is an index into this list. The word becomes a class of the path,
 * and #place reads "point" back from there.
 */
const overlayTypes = ["point", "line", "polygon"];

/** What only the town's works department wants to see. */
const hidden = ["supply", "drains", "power", "lighting"];
/**
 * Holds for latitude everywhere. A degree of longitude shrinks with the cosine of the latitude,
 * which #pointOf and #placeOf allow for.
 */
const metresPerDegree = 111_320;
/** Of the whole world in one tile, at the equator. */
const widestPixel = 156_543;
const locationInterval = 1000;
/** With some room for fingers. */
const pinSize = { width: 36, height: 44 };

interface Mark {
  element: SVGElement;
  points: GeoPoint[];
  /** Regions have none. */
  marker?: { id: string; title: string };
}

function svg(name: string, attributes: Record<string, string>, parent?: Element): SVGElement {
  const element = document.createElementNS("http://www.w3.org/2000/svg", name);
  for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
  parent?.append(element);
  return element;
}

/**
 * Places come in as degrees, are turned into metres on the plane z = 0 for the camera, and are
 * projected to pixels for the SVG marks after each drawing. Taps and camera movements go the other
 * way and are told in degrees.
 */
export class StreetMap {
  readonly picture: Picture;
  readonly onDrawn = new Set<() => void>();
  readonly isOpen = true;
  canPick = false;
  readonly #description: ModelDescription;
  readonly #element: HTMLElement;
  readonly #scene: ModelScene;
  readonly #display: Display;
  readonly #overlay: Overlay;
  readonly #tell: Tell;
  /**
   * Keys are "marker " or "region " and the id, so a marker and a region may share an id. The
   * order of insertion is also the order of drawing, on which #markerAt relies.
   */
  readonly #marks = new Map<string, Mark>();
  readonly #regions: SVGElement;
  readonly #pins: SVGElement;
  #transparency = 0.5;
  #timer: ReturnType<typeof setInterval> | undefined;

  constructor(element: HTMLElement, model: Model, tell: Tell) {
    this.#element = element;
    this.#description = model.description;
    this.#tell = tell;
    this.#scene = new ModelScene(model);
    this.#display = new Display({ ...model.description.views[0], hiddenLevelIds: hidden });
    this.picture = new Picture(element);
    const marks = svg("svg", { class: "map-marks" });
    // Appended before the pins, so regions lie under them.
    this.#regions = svg("g", {}, marks);
    this.#pins = svg("g", {}, marks);
    element.append(marks);
    this.#overlay = new Overlay(this, element);
    // The picture has room for one listener only, so it is shared out here. The camera has been
    // updated by then, and the marks land where this frame shows their places.
    this.picture.onDrawn = () => {
      for (const listener of this.onDrawn) listener();
      for (const mark of this.#marks.values()) this.#place(mark);
    };
    this.setTransparency(this.#transparency);
    const { camera } = this.picture;
    listenToGestures(element, {
      camera,
      surfaceAt: (x, y) => camera.pointAt(x, y),
      range: [8, this.#farthest],
      onTap: ({ x, y }) => this.#pick(x, y),
      beginStroke: () => null,
      // Else a journey begun by #show would overwrite the finger's movement with its own pose in
      // the next frame.
      onMoveStart: () => this.picture.stay(),
      onMoved: () => this.picture.needFrame(),
      onMoveEnd: () => this.#tellRegion(),
    });
  }

  get camera() {
    return this.picture.camera;
  }
  get #farthest(): number {
    return 500;
  }

  /** Shows the whole town, once the picture has its size. */
  open(): void {
    this.camera.open(this.#description.views[0]);
    this.picture.show(this.#scene, this.#display);
  }

  // Places.

  #pointOf({ latitude, longitude }: GeoPoint): Vector3 {
    const { place } = this.#description;
    // At latitude 60 the cosine is 0.5: 0.001 degrees are 111.32 m to the north but 55.66 m to the
    // east.
    const narrower = Math.cos((place.latitude * Math.PI) / 180);
    return new Vector3(
      (longitude - place.longitude) * metresPerDegree * narrower,
      (latitude - place.latitude) * metresPerDegree,
      0,
    );
  }

  /**
   * Undoes #pointOf. Both must take the cosine at the description's place, not at the point
   * itself, or a place wouldn't survive the way there and back.
   */
  #placeOf({ x, y }: { x: number; y: number }): GeoPoint {
    const { place } = this.#description;
    const narrower = Math.cos((place.latitude * Math.PI) / 180);
    return {
      latitude: place.latitude + y / metresPerDegree,
      longitude: place.longitude + x / metresPerDegree / narrower,
    };
  }

  /** Zoom levels are those of web maps. There is only one town: it never gets too small to see. */
  goTo(place: GeoPoint, zoom: number): void {
    const { camera } = this;
    // Metres that one pixel should cover, halved with each zoom level. At latitude 60 and zoom 17
    // that is 156543 × 0.5 / 131072, about 0.6. If a pixel now covers 0.3 m from a distance of
    // 100, the camera goes to about 199.
    const pixel = (widestPixel * Math.cos((place.latitude * Math.PI) / 180)) / 2 ** zoom;
    this.#show(this.#pointOf(place), (camera.distance * pixel) / camera.pixelSize);
  }

  zoomTo(place: GeoPoint, latitudeSpan: number, longitudeSpan: number): void {
    // The description's place is the origin of the plane, so the point half a span away from it is
    // half the wanted extent in metres.
    const half = this.#pointOf({
      latitude: this.#description.place.latitude + latitudeSpan / 2,
      longitude: this.#description.place.longitude + longitudeSpan / 2,
    });
    const { x, y } = this.#pointOf(place);
    const bounds = { min: [x - half.x, y - half.y, 0], max: [x + half.x, y + half.y, 0] } as const;
    // Only the distance of this pose is used. Heading and pitch stay as the user has them, since
    // #show starts from the present pose.
    const pose = this.camera.poseFor({ min: [...bounds.min], max: [...bounds.max] });
    this.#show(new Vector3(x, y, 0), pose.distance);
  }

  #show({ x, y }: Vector3, distance: number): void {
    this.picture.travelTo({
      ...this.camera.pose,
      target: [x, y, 0],
      distance: Math.min(Math.max(distance, 8), this.#farthest),
    });
    this.#tellRegion();
  }

  #tellRegion(): void {
    const { target, width, height, pixelSize } = this.camera;
    // A whole width and height from the middle, not half, so that the differences below are full
    // spans.
    const corner = this.#placeOf({ x: target.x + width * pixelSize, y: target.y + height * pixelSize });
    const middle = this.#placeOf(target);
    this.#tell("_OnRegionChanged", {
      ...middle,
      latitudeSpan: corner.latitude - middle.latitude,
      longitudeSpan: corner.longitude - middle.longitude,
    });
  }

  // Markers and regions. A new one takes the place of the old one with its id.

  addMarker(id: string, place: GeoPoint, title: string, hue: number): void {
    // Setting the key again would leave the old pin in the document with nothing to remove it by.
    // It would also keep the old rank in #marks, while the new pin is drawn on top.
    this.removeMarker(id);
    const pin = svg("g", { class: "map-pin", fill: `hsl(${hue} 70% 45%)` }, this.#pins);
    // The tip is at 0 0, so moving the group to a place puts the tip there. The head reaches up to
    // -39.
    svg("path", { d: "M0 0C-4-12-13-16-13-26A13 13 0 0 1 13-26C13-16 4-12 0 0Z" }, pin);
    svg("circle", { cy: "-26", r: "5", fill: "#fff" }, pin);
    svg("text", { y: "16" }, pin).textContent = title;
    this.#add(`marker ${id}`, { element: pin, points: [place], marker: { id, title } });
  }
  removeMarker(id: string): void {
    this.#remove(`marker ${id}`);
  }
  removeAllMarkers(): void {
    for (const key of [...this.#marks.keys()]) if (key.startsWith("marker ")) this.#remove(key);
  }

  addRegion(id: string, points: GeoPoint[], type: number): void {
    this.removeRegion(id);
    const element = svg("path", { class: `map-region ${overlayTypes[type]}` }, this.#regions);
    this.#add(`region ${id}`, { element, points });
  }
  removeRegion(id: string): void {
    this.#remove(`region ${id}`);
  }
  removeAllRegions(): void {
    for (const key of [...this.#marks.keys()]) if (key.startsWith("region ")) this.#remove(key);
  }

  #add(key: string, mark: Mark): void {
    this.#marks.set(key, mark);
    // Adding a mark asks for no frame, so a picture at rest would leave it unplaced.
    this.#place(mark);
  }
  #remove(key: string): void {
    this.#marks.get(key)?.element.remove();
    this.#marks.delete(key);
  }

  #place({ element, points, marker }: Mark): void {
    const places = points.map((point) => this.camera.project(this.#pointOf(point)) ?? { x: 0, y: 0 });
    const [first] = places;
    // A region without points gets no path.
    if (!first) return;
    if (marker) {
      // Only moved, never scaled: a pin keeps its size at each zoom.
      element.setAttribute("transform", `translate(${first.x} ${first.y})`);
      return;
    }
    const path = `M${places.map(({ x, y }) => `${x} ${y}`).join("L")}`;
    const isPoint = element.classList.contains("point");
    // Each point is a line of no length, such as "M5 7h0", which shows as a dot only if the stroke
    // has round or square caps.
    element.setAttribute("d", isPoint ? places.map(({ x, y }) => `M${x} ${y}h0`).join("") : path);
  }

  get transparency(): number {
    return this.#transparency;
  }
  setTransparency(transparency: number): void {
    this.#transparency = Math.min(Math.max(transparency, 0), 1);
    // Of the regions alone; pins stay opaque. A transparency of 1.4 counts as 1 and hides the
    // regions.
    this.#regions.style.opacity = String(1 - this.#transparency);
  }

  // What else the map does.

  /** There are no photographs from above: those types are a map in darker colours, without names or with them. */
  setType(type: number): void {
    this.#element.classList.toggle("from-above", type !== mapTypes.normal);
    this.#display.setShown(["names"], type !== mapTypes.satellite);
    this.picture.needFrame();
  }

  /** The marker drawn last lies on top. */
  #markerAt(x: number, y: number): Mark | undefined {
    return [...this.#marks.values()].reverse().find(({ marker, points: [point] }) => {
      const foot = marker && this.camera.project(this.#pointOf(point));
      // The area stands on the tip: for a foot at 100, 200 it takes x from 82 to 118 and y from
      // 156 to 200. The title below isn't part of it.
      return foot && Math.abs(x - foot.x) <= pinSize.width / 2 && y <= foot.y && y >= foot.y - pinSize.height;
    });
  }

  #pick(x: number, y: number): void {
    const mark = this.#markerAt(x, y);
    // A marker is told even when canPick is false, and it keeps the tap from the ground behind it.
    if (mark) this.#tell("_OnAnnotationSelected", { ...mark.marker, ...mark.points[0] });
    else if (this.canPick) this.#tell("_OnLocationSelected", this.#placeOf(this.camera.pointAt(x, y)));
  }

  showUser(isShown: boolean): void {
    // Showing twice would otherwise leave the first timer running with no way to stop it.
    clearInterval(this.#timer);
    this.#overlay.showPosition(null);
    if (!isShown) return;
    const update = () => {
      const { at, accuracy, heading } = positionAfter(performance.now() / 1000, this.#description.route);
      this.#overlay.showPosition({ at: new Vector3(...at), accuracy, heading });
      this.#tell("_OnUserLocationUpdated", { ...this.#placeOf({ x: at[0], y: at[1] }), accuracy, heading });
    };
    this.#timer = setInterval(update, locationInterval);
    // The interval first fires after a whole second.
    update();
  }

  dispose(): void {
    clearInterval(this.#timer);
    // Before the scene: this cancels the waiting frame and lets go of the scene, so nothing draws
    // it once it is disposed of.
    this.picture.dispose();
    this.#scene.dispose();
  }
}
