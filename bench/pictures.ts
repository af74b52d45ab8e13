/** A model in the host's viewport over the whole page, next to a canvas that is drawn on with nothing but `three`. */
import { WebGLRenderer } from "three";
import { Viewport } from "../host/model/engine/Viewport.ts";
import { session } from "../host/model/session.ts";

/** Drawing only begins with the call: the card is done when it can tell a pixel. */
function finish(canvas: HTMLCanvasElement | null, x = 0, y = 0): Uint8Array {
  const context = canvas?.getContext("webgl2");
  const pixel = new Uint8Array(4);
  context?.readPixels(x, innerHeight - 1 - y, 1, 1, context.RGBA, context.UNSIGNED_BYTE, pixel);
  return pixel;
}

export function preparePictures() {
  const element = document.createElement("div");
  element.style.cssText = "position: fixed; inset: 0";
  document.body.append(element);
  const viewport = new Viewport(element, 0);
  viewport.picture.setSize(innerWidth, innerHeight);
  // It draws only when it is told to: frames of its own would take the time of what is measured.
  viewport.picture.setShown(false);
  const byHand = new WebGLRenderer({ antialias: true });
  byHand.setSize(innerWidth, innerHeight);
  return {
    element,
    viewport,
    byHand,
    /** Waits until the picture is there. Gives the colour of one of its places: red, green, blue, opacity. */
    finish: (x?: number, y?: number) => finish(element.querySelector("canvas"), x, y),
    finishByHand: () => finish(byHand.domElement),
    /** A frame with the model a little further round. */
    turn() {
      viewport.camera.turn(0.01, 0, viewport.camera.target.clone());
      viewport.picture.draw();
      finish(element.querySelector("canvas"));
    },
    dispose() {
      session.close();
      viewport.dispose();
      byHand.dispose();
      element.remove();
    },
  };
}
