/** What others draw over a model: on the screen and in small pictures, by the renderer and the camera that drew the model. */
import type { WebGLRenderer } from "three";
import { logFailure } from "../../bridge/queue.ts";
import type { Model } from "../Model.ts";
import type { Display } from "../session.ts";
import type { Camera } from "./Camera.ts";

export interface DrawingContext {
  /** Clears nothing by itself: the model's colours and depths are still there. */
  renderer: WebGLRenderer;
  /** Up to date. `camera.camera` is what `three` draws with. */
  camera: Camera;
  model: Model;
  display: Display;
  /** False in a picture that is kept, such as a saved view's. */
  isOnScreen: boolean;
}

/** Called with each frame, so it should make nothing new. `viewports.redraw()` asks for a frame. */
export type Drawing = (context: DrawingContext) => void;

const drawings = new Set<Drawing>();
const failed = new WeakSet<Drawing>();

/** Those that were added first are drawn first. The returned function takes it away. */
export function addDrawing(drawing: Drawing): () => void {
  drawings.add(drawing);
  return () => drawings.delete(drawing);
}

/** One that fails costs what it would have drawn. It is logged once, not with each frame. */
export function drawOver(context: DrawingContext): void {
  const { renderer } = context;
  renderer.autoClear = false;
  for (const drawing of drawings) {
    try {
      drawing(context);
    } catch (error) {
      if (!failed.has(drawing)) logFailure("A drawing over the model", error);
      failed.add(drawing);
    }
  }
  renderer.autoClear = true;
}
