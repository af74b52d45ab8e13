/**
 * One window onto the open model: shows saved views in it, and moves it as fingers and the layer's calls say.
 */
import { Vector3 } from "three";
import { sendSignal } from "../../bridge/layer.ts";
import { hostText } from "../../bridge/strings.ts";
import type { Bounds } from "../bounds.ts";
import type { ModelElement, Point, SavedView } from "../description.ts";
import type { Model } from "../Model.ts";
import { openView, tellClosed, tellDrawn, tellFailure, tellOpened } from "../opening.ts";
import { Display, session } from "../session.ts";
import { endTool, type Place, runningTool } from "../tools.ts";
import { viewports } from "../viewports.ts";
import type { Pose } from "./Camera.ts";
import type { Finder, Hit, Snap } from "./Finder.ts";
import { listenToGestures } from "./gestures.ts";
import { followDevice } from "./gps.ts";
import "./measuring.ts";
import { Overlay } from "./Overlay.ts";
import { Picture } from "./Picture.ts";
import { sceneOf } from "./scenes.ts";
import "./selection.ts";
import "./walk.ts";

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** Where the camera stands for the standard views. */
const directions: Record<string, Pick<Pose, "heading" | "pitch">> = {
  Top: { heading: 0, pitch: radians(-90) },
  Bottom: { heading: 0, pitch: radians(80) },
  Front: { heading: 0, pitch: 0 },
  Back: { heading: radians(180), pitch: 0 },
  Left: { heading: radians(90), pitch: 0 },
  Right: { heading: radians(-90), pitch: 0 },
  Iso: { heading: radians(-45), pitch: radians(-35.26) },
  RightIso: { heading: radians(-45), pitch: radians(-35.26) },
};

/** Something small is shown with so much around it, in metres. */
const surroundings = { plan: 14, space: 3 };

export class Viewport {
  readonly index: number;
  readonly picture: Picture;
  display: Display | null = null;
  readonly overlay: Overlay;
  /** Whether the picture turns with the device while somebody walks in it. */
  isAligned = false;
  /** Fingers are on the picture, or the wheel turns: nothing else moves it meanwhile. */
  isHeld = false;
  /** After the picture has been drawn or moved. */
  readonly onDrawn = new Set<() => void>();
  /** Takes back what the running tool has begun with the finger that is down. */
  readonly cancelStroke: () => void;
  #model: Model | null = null;
  #finder: Finder | null = null;
  #toldAngle = 0;
  #isTurningNorth = false;
  readonly #stopListening: (() => void)[];

  constructor(element: HTMLElement, index: number) {
    this.index = index;
    this.picture = new Picture(element);
    this.picture.onDrawn = () => {
      this.#tellAngle();
      for (const listener of this.onDrawn) listener();
    };
    this.picture.onLost = () => tellFailure(hostText("pictureLost"));
    const { picture } = this;
    const viewport = this;
    this.cancelStroke = listenToGestures(element, {
      camera: picture.camera,
      surfaceAt: (x, y) => this.surfaceAt(x, y),
      get range() {
        return viewport.#range;
      },
      onTap: (place, isMouse) => {
        this.isHeld = false;
        if (this.display) runningTool().onTap?.(this, place, isMouse);
      },
      beginStroke: (place, isMouse) =>
        (this.display && runningTool().beginStroke?.(this, place, isMouse)) ?? null,
      onMoveStart: () => {
        this.isHeld = true;
        picture.stay();
        this.#becomeCurrent();
      },
      onMoved: () => picture.needFrame(),
      onMoveEnd: (hasZoomed) => {
        this.isHeld = false;
        if (hasZoomed) sendSignal("MVC.Command.TrackEvent", { type: "zoom_view" });
      },
    });
    this.overlay = new Overlay(this, element);
    viewports.all.add(this);
    // Safari brings a page back that people had left, but not what was drawn there.
    const onPageBack = () => picture.needFrame();
    addEventListener("pageshow", onPageBack);
    this.#stopListening = [
      () => removeEventListener("pageshow", onPageBack),
      session.onChange((change) => {
        if (change === "model" && session.model !== this.#model) this.#empty();
        else picture.needFrame();
      }),
      session.onLocate((elements) => {
        if (viewports.current === this) this.locate(elements);
      }),
    ];
  }

  get isOpen(): boolean {
    return this.display !== null;
  }
  get camera() {
    return this.picture.camera;
  }

  // Opening and closing.

  open(viewId: number | string | null): Promise<void> {
    return openView(viewId, async () => this);
  }

  show(model: Model, view: SavedView): void {
    const { picture, camera } = this;
    const { scene, finder } = sceneOf(model);
    const display = new Display(view);
    // Plans and models in space have other tools.
    if (this.display && view.is3d !== camera.is3d) endTool();
    picture.show(scene, display);
    this.#model = model;
    this.#finder = finder;
    this.display = display;
    display.isInSight = (element) => this.#isInSight(model.boundsOf(element));
    picture.stay();
    camera.open(view);
    this.#becomeCurrent();
    session.setDisplay(display);
    tellOpened(this, view);
    this.#toldAngle = Number.NaN;
    picture.draw();
    tellDrawn(model);
  }

  close(): void {
    if (this.display) this.#empty();
  }

  #empty(): void {
    if (!this.display) return;
    this.picture.clear();
    this.display = this.#model = this.#finder = null;
    if (viewports.current === this) {
      endTool();
      session.setDisplay(null);
    }
    tellClosed(this);
  }

  dispose(): void {
    this.close();
    for (const stop of this.#stopListening) stop();
    this.picture.dispose();
    viewports.all.delete(this);
    if (viewports.current === this) viewports.current = null;
  }

  #becomeCurrent(): void {
    const { current } = viewports;
    if (current === this) return;
    viewports.current = this;
    if (!current || !this.display) return;
    session.setDisplay(this.display);
    sendSignal("MobileVyl.Message.SelectedViewportChanged", { current: this.index });
  }

  // What is where.

  get #range(): readonly [number, number] {
    const { min, max } = this.#model?.bounds ?? { min: [0, 0, 0], max: [1, 1, 1] };
    return [0.3, 6 * Math.hypot(max[0] - min[0], max[1] - min[1], max[2] - min[2])];
  }

  /** Of the lowest and the highest point of the model. */
  get heights(): [number, number] {
    const { min, max } = this.#model?.bounds ?? { min: [0, 0, 0], max: [0, 0, 0] };
    return [min[2], max[2]];
  }

  /** The first surface of the model behind a place in the picture. */
  hitAt(x: number, y: number): Hit | null {
    return (this.display && this.#finder?.hit(this.camera.rayAt(x, y), this.display)) ?? null;
  }

  /** The corner or the edge of the model next to a place in the picture, if one is close and to be seen. */
  snapAt(x: number, y: number): Snap | null {
    return (this.display && this.#finder?.snap(x, y, this.camera, this.display)) ?? null;
  }

  /** Where there is no surface, a point as far away as the camera's target. */
  surfaceAt(x: number, y: number): Vector3 {
    return this.hitAt(x, y)?.point ?? this.camera.pointAt(x, y);
  }

  /** The point that a place in the picture means, on a corner or an edge if one is close. */
  pointFor(x: number, y: number): { point: Vector3; isSnapped: boolean } {
    const snap = this.snapAt(x, y);
    return snap ? { point: snap.point, isSnapped: true } : { point: this.surfaceAt(x, y), isSnapped: false };
  }

  selectAt(x: number, y: number): void {
    const hit = this.display && this.#finder?.pick(x, y, this.camera, this.display);
    session.select(hit?.element ?? null, hit ? (hit.point.toArray() as unknown as Point) : null);
  }

  #isInSight({ min, max }: Bounds): boolean {
    const { width, height } = this.camera;
    for (let corner = 0; corner <= 8; corner++) {
      const part = (axis: 0 | 1 | 2) =>
        corner === 8 ? (min[axis] + max[axis]) / 2 : corner & (1 << axis) ? max[axis] : min[axis];
      const place = this.camera.project(new Vector3(part(0), part(1), part(2)));
      if (place && place.x >= 0 && place.y >= 0 && place.x <= width && place.y <= height) return true;
    }
    return false;
  }

  // Movements. They need an open view.

  locate(elements: readonly ModelElement[]): void {
    if (this.#model && elements.length > 0) this.travelTo(this.#model.boundsOfAll(elements));
  }

  /** Shows all of the bounds, with something around what is small; from the same side unless there is a direction. */
  travelTo({ min, max }: Bounds, direction?: Pick<Pose, "heading" | "pitch">): void {
    const least = this.camera.is3d ? surroundings.space : surroundings.plan;
    const room = (axis: number) => Math.max(0, (least - (max[axis] - min[axis])) / 2);
    const roomy: Bounds = {
      min: [min[0] - room(0), min[1] - room(1), min[2]],
      max: [max[0] + room(0), max[1] + room(1), max[2]],
    };
    this.picture.travelTo(this.camera.poseFor(roomy, direction));
  }

  locateById(id: number): void {
    const element = this.#model?.element(Number(id));
    if (element) this.locate([element]);
  }

  locateSelected(): void {
    if (session.selected) this.locate([session.selected]);
  }

  /** Hidden parts take no room, unless all are hidden. */
  #extent(model: Model): Bounds {
    const { elements, extent } = model.description;
    const shown = extent ? [] : elements.filter((element) => this.display?.shows(element));
    return shown.length > 0 ? model.boundsOfAll(shown) : model.extent;
  }

  fit(): void {
    if (this.#model) this.travelTo(this.#extent(this.#model));
  }

  /** A plan stays one: only models in space have other sides. */
  lookFrom(direction: string): void {
    const pose = directions[direction];
    if (this.#model && this.camera.is3d && pose) this.travelTo(this.#extent(this.#model), pose);
  }

  /** Between a perspective and a parallel picture. */
  toggleParallel(): void {
    if (!this.camera.is3d) return;
    this.camera.isParallel = !this.camera.isParallel;
    this.picture.needFrame();
  }

  turnNorth(): void {
    this.#isTurningNorth = true;
    this.picture.travelTo({ ...this.camera.pose, heading: 0 });
  }

  /** Turns the head, on the spot. */
  lookTowards(heading: number): void {
    this.picture.stay();
    this.camera.look(heading - this.camera.heading, 0);
    this.picture.needFrame();
  }

  align(isAligned: boolean): void {
    this.isAligned = isAligned;
    followDevice();
  }

  zoom(factor: number, x = this.camera.width / 2, y = this.camera.height / 2): void {
    if (!this.display || !(factor > 0)) return;
    this.picture.stay();
    this.camera.zoom(1 / factor, this.surfaceAt(x, y), this.#range);
    this.picture.needFrame();
  }

  /** Moves the picture so that the point goes from one place in it to another. Null: it isn't to be seen now. */
  bring(point: Vector3, from: Place | null, to: Place): void {
    if (from && from.x === to.x && from.y === to.y) return;
    const { camera } = this;
    const before = camera.pose;
    if (!from) camera.pose = { ...before, target: [point.x, point.y, point.z] };
    const { x, y } = from ?? { x: camera.width / 2, y: camera.height / 2 };
    camera.pan(to.x - x, to.y - y, point);
    const after = camera.pose;
    camera.pose = before;
    this.picture.travelTo(after);
  }

  /** What isn't a number stays as it is. */
  center(x?: number, y?: number, z?: number): void {
    const { pose } = this.camera;
    const pick = (value: number | undefined, own: number) => (Number.isFinite(value) ? Number(value) : own);
    const [ownX, ownY, ownZ] = pose.target;
    const target: Point = [pick(x, ownX), pick(y, ownY), pick(z, ownZ)];
    if (this.display) this.picture.travelTo({ ...pose, target });
  }

  // What is shown.

  get levels(): { id: string; name: string; isDisplayed: boolean }[] {
    const { levels = [] } = this.#model?.description ?? {};
    return levels.map(({ id, name }) => ({ id, name, isDisplayed: !this.display?.hiddenLevels.has(id) }));
  }

  /** A file holds one model, which can be off as a whole. */
  get displayedModelIds(): string[] {
    return this.#model && this.display?.isModelShown ? [this.#model.description.id] : [];
  }

  showModel(id: string, isShown: boolean): void {
    if (id === this.#model?.description.id) this.display?.setModelShown(isShown);
  }

  // The north button.

  /** In a plan. In space up is up, and the dial of the walk screen shows the rest. */
  get northAngle(): number {
    return this.camera.is3d ? 0 : (Math.round(this.camera.northAngle * 10) / 10) % 360;
  }

  /** The north button has gone with its press. Angles on the way to north would bring it back for a moment. */
  #tellAngle(): void {
    this.#isTurningNorth &&= this.picture.isTravelling;
    if (!this.display || this.#isTurningNorth) return;
    const angle = this.northAngle;
    if (angle === this.#toldAngle) return;
    this.#toldAngle = angle;
    sendSignal("Ostrel.Message.CompassAngle", { angle });
  }
}
