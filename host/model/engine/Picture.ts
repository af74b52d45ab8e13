/**
 * The canvas on which a viewport's model is drawn. A frame is drawn when something has changed, and never while the picture
 * isn't to be seen.
 */
import { Color, WebGLRenderer } from "three";
import { hostText } from "../../bridge/strings.ts";
import type { Bounds } from "../bounds.ts";
import { ViewError } from "../opening.ts";
import type { Display } from "../session.ts";
import { Camera, type Pose } from "./Camera.ts";
import { drawOver } from "./drawings.ts";
import type { ModelScene } from "./ModelScene.ts";

/** Moves things on by the time since the last frame, in seconds. True while there is more to come. */
export type Motion = (seconds: number) => boolean;

/** Sharper pictures cost more than they show. */
const sharpest = 2;
const travelTime = 0.35;
/** A lost graphics context usually comes back by itself. After that many milliseconds we make a new one. */
const patience = 1500;

export class Picture {
  readonly camera = new Camera();
  /** What is drawn over the model: measures, positions. */
  onDrawn: () => void = () => {};
  /** Called when nothing can be drawn any more. */
  onLost: () => void = () => {};
  readonly #element: HTMLElement;
  #renderer: WebGLRenderer | null = null;
  #background = new Color(0xeef1f3);
  #scene: ModelScene | null = null;
  #bounds: Bounds | null = null;
  #display: Display | null = null;
  readonly #motions = new Set<Motion>();
  #travel: Motion | null = null;
  #frame = 0;
  #lastTime = 0;
  #isShown = true;

  /** The element keeps its own size. The canvas fills it. */
  constructor(element: HTMLElement) {
    this.#element = element;
  }

  /** Throws when the device can't draw. Whoever changes more than the picture calls it before. */
  prepare(): void {
    try {
      this.#renderer ??= this.#createRenderer();
    } catch {
      throw new ViewError(hostText("no3d"));
    }
  }

  show(scene: ModelScene, display: Display): void {
    this.prepare();
    if (scene !== this.#scene) {
      this.#scene = scene;
      this.#bounds = scene.model.bounds;
    }
    this.#display = display;
    this.needFrame();
  }

  /** An empty picture. */
  clear(): void {
    this.#scene = this.#display = null;
    this.#motions.clear();
    this.#travel = null;
    this.needFrame();
  }

  #createRenderer(): WebGLRenderer {
    const renderer = new WebGLRenderer({ antialias: true, powerPreference: "high-performance" });
    const { domElement: canvas } = renderer;
    canvas.className = "model-canvas";
    renderer.setPixelRatio(Math.min(devicePixelRatio, sharpest));
    renderer.setSize(this.camera.width, this.camera.height, false);
    renderer.sortObjects = true;
    canvas.addEventListener("webglcontextlost", () => {
      setTimeout(() => {
        if (renderer === this.#renderer && renderer.getContext().isContextLost()) this.#restart();
      }, patience);
    });
    canvas.addEventListener("webglcontextrestored", () => this.needFrame());
    this.#element.prepend(canvas);
    return renderer;
  }

  #restart(): void {
    this.#dropRenderer();
    try {
      this.#renderer = this.#createRenderer();
      this.needFrame();
    } catch {
      this.onLost();
    }
  }

  #dropRenderer(): void {
    const renderer = this.#renderer;
    if (!renderer) return;
    this.#renderer = null;
    renderer.domElement.remove();
    renderer.dispose();
    // Else the browser keeps it until it collects its garbage, and it has few of them.
    if (!renderer.getContext().isContextLost()) renderer.forceContextLoss();
  }

  setBackground(red: number, green: number, blue: number): void {
    this.#background.setRGB(red / 255, green / 255, blue / 255, "srgb");
    this.needFrame();
  }

  setSize(width: number, height: number): void {
    if (width < 1 || height < 1) return;
    const isFirst = this.camera.width === 1;
    Object.assign(this.camera, { width, height });
    // How far away the camera stands depends on the size, and the view may be open already.
    if (isFirst && this.#display) this.camera.open(this.#display.savedView);
    this.#renderer?.setSize(width, height, false);
    // Else the canvas would be blank until the next frame.
    if (this.#display) this.draw();
  }

  setShown(isShown: boolean): void {
    this.#isShown = isShown;
    if (isShown) this.needFrame();
  }

  needFrame(): void {
    if (this.#frame || !this.#isShown || !this.#renderer) return;
    this.#frame = requestAnimationFrame(this.#onFrame);
  }

  #onFrame = (time: number): void => {
    this.#frame = 0;
    if (!this.#isShown) return;
    const seconds = this.#lastTime ? Math.min((time - this.#lastTime) / 1000, 0.1) : 1 / 60;
    for (const motion of [...this.#motions]) if (!motion(seconds)) this.#motions.delete(motion);
    this.#lastTime = this.#motions.size > 0 ? time : 0;
    this.draw();
    if (this.#motions.size > 0) this.needFrame();
  };

  /** At once. To be called where the picture must not wait for the next frame. */
  draw(): void {
    const { camera } = this;
    if (!this.#renderer) return;
    this.#renderer.setClearColor(this.#background);
    if (this.#scene && this.#bounds && this.#display) {
      camera.update(this.#bounds);
      this.#scene.prepare(this.#display, camera.pixelSize, camera.isParallel);
      // It belongs to no picture: others draw it as well.
      this.#renderer.render(this.#scene.root, camera.camera);
      drawOver({
        renderer: this.#renderer,
        camera,
        model: this.#scene.model,
        display: this.#display,
        isOnScreen: true,
      });
    } else {
      this.#renderer.clear();
    }
    this.onDrawn();
  }

  /** As it is now, with what lies over the model. Null when nothing is drawn. */
  photograph(): Promise<Blob | null> {
    const canvas = this.#renderer?.domElement;
    if (!canvas || !this.#display) return Promise.resolve(null);
    // The browser keeps a frame only until the end of the task that has drawn it.
    this.draw();
    return new Promise((resolve) => canvas.toBlob(resolve, "image/jpeg", 0.9));
  }

  /** Runs with each frame until it says that it is done. */
  move(motion: Motion): void {
    this.#motions.add(motion);
    this.needFrame();
  }

  /** Goes there on the shortest way, within a moment. Whoever moves the camera otherwise calls `stay` before. */
  travelTo(pose: Pose): void {
    this.stay();
    const from = this.camera.pose;
    const turn = Math.PI * 2;
    const heading = from.heading + ((((pose.heading - from.heading) % turn) + turn * 1.5) % turn) - Math.PI;
    let done = 0;
    this.#travel = (seconds) => {
      done = Math.min(1, done + seconds / travelTime);
      const share = done * done * (3 - 2 * done);
      const mix = (a: number, b: number) => a + (b - a) * share;
      this.camera.pose = {
        target: [
          mix(from.target[0], pose.target[0]),
          mix(from.target[1], pose.target[1]),
          mix(from.target[2], pose.target[2]),
        ],
        // Even steps of scale, not of distance.
        distance: from.distance * (pose.distance / from.distance) ** share,
        heading: mix(from.heading, heading),
        pitch: mix(from.pitch, pose.pitch),
      };
      return done < 1;
    };
    this.move(this.#travel);
  }

  get isTravelling(): boolean {
    return this.#travel !== null && this.#motions.has(this.#travel);
  }

  stay(): void {
    if (this.#travel) this.#motions.delete(this.#travel);
    this.#travel = null;
  }

  dispose(): void {
    cancelAnimationFrame(this.#frame);
    this.clear();
    this.#dropRenderer();
  }
}
