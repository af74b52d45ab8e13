/** Walks through a model: the sticks' rates stand in the application state, the camera moves by them in each frame. */
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { defineTool, type Tool } from "../tools.ts";
import type { Viewport } from "./Viewport.ts";

const prefix = "VylViewingTools.State.ViewWalkMobile.";
/** The slider gives far less than the sticks. */
const climbing = 4;

const rate = (name: string): number => Number(appState.get(prefix + name) ?? 0) || 0;

let stopListening: (() => void) | null = null;

/** Plus is forward, right and up, but for two: plus turns left, and plus goes down. */
function step({ camera }: Viewport, seconds: number): boolean {
  const [travel, pan, climb] = [rate("Travel"), rate("HorizontalPan"), rate("VerticalPan")];
  const [yaw, pitch] = [rate("Yaw"), rate("Pitch")];
  if (!(travel || pan || climb || yaw || pitch)) return false;
  if (yaw || pitch) camera.look(-yaw * seconds, pitch * seconds);
  camera.walk(travel * seconds, pan * seconds, -climb * climbing * seconds);
  return true;
}

export function tellWalkInfo(viewport: Viewport): void {
  const { camera } = viewport;
  const [lowest, highest] = viewport.heights;
  const degrees = (angle: number) => Math.round((angle * 1800) / Math.PI) / 10;
  sendSignal("Ostrel.Message.WalkInfo", {
    XYAngle: ((degrees(camera.heading) % 360) + 360) % 360,
    ZAngle: degrees(camera.pitch),
    MaxElevation: highest,
    MinElevation: lowest,
    CurrentElevation: Math.round(camera.eye.z * 100) / 100,
    ElevationLabel: " m",
  });
}

export const walk: Tool = {
  start(viewport) {
    // Who walks looks from where he is: a parallel picture has no such place.
    if (viewport.camera.is3d) viewport.camera.isParallel = false;
    viewport.picture.needFrame();
    tellWalkInfo(viewport);
    if (stopListening) return;
    let isWalking = false;
    stopListening = appState.onChange((key, value) => {
      if (isWalking || !key.startsWith(prefix) || !value || !viewport.camera.is3d) return;
      isWalking = true;
      viewport.picture.stay();
      viewport.picture.move((seconds) => {
        isWalking = stopListening !== null && step(viewport, seconds);
        if (isWalking) tellWalkInfo(viewport);
        return isWalking;
      });
    });
  },
  stop() {
    stopListening?.();
    stopListening = null;
  },
  onTap() {},
};

defineTool("VylPlatform.Tool.View.WalkMobile", walk);
