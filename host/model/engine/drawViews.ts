/** Draws small pictures of saved views, away from the screen. */
import { WebGLRenderer } from "three";
import type { SavedView } from "../description.ts";
import type { Model } from "../Model.ts";
import { Display } from "../session.ts";
import { Camera } from "./Camera.ts";
import { drawOver } from "./drawings.ts";
import { ModelScene } from "./ModelScene.ts";

export const thumbnailSize = { width: 480, height: 360 };
const background = 0xeef1f3;

/** Calls with each picture's address as soon as it is drawn, and leaves the page time in between. */
export async function drawViews(
  model: Model,
  views: readonly SavedView[],
  call: (view: SavedView, url: string) => void,
): Promise<void> {
  const { width, height } = thumbnailSize;
  const renderer = new WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
  const scene = new ModelScene(model);
  try {
    // `false` leaves the canvas's CSS size alone, since it isn't on the page.
    renderer.setSize(width, height, false);
    renderer.setClearColor(background);
    for (const view of views) {
      const camera = new Camera();
      Object.assign(camera, { width, height });
      camera.open(view);
      camera.update(model.bounds);
      const display = new Display(view);
      scene.prepare(display, camera.pixelSize, camera.isParallel);
      renderer.render(scene.root, camera.camera);
      // Comes after the render, so that drawings lie on top. It also leaves `autoClear` on, which
      // lets the next view begin with an empty picture.
      drawOver({ renderer, camera, model, display, isOnScreen: false });
      call(view, renderer.domElement.toDataURL("image/jpeg", 0.85));
      // A timeout ends the task, so input and frames get their turn between two pictures; a
      // resolved promise alone wouldn't.
      await new Promise((resolve) => setTimeout(resolve));
    }
  } finally {
    // Runs also when `call` or a drawing step throws. Browsers allow few WebGL contexts at once,
    // so this one is given up without waiting for garbage collection.
    scene.dispose();
    renderer.dispose();
    renderer.forceContextLoss();
  }
}
