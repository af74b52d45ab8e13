/** Walks through a model: the sticks' rates stand in the application state, the camera moves by them in each frame. */
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { defaultTool, defineTool, type Place, runningTool, type Stroke, type Tool } from "../tools.ts";
import { slop } from "./gestures.ts";
import type { Viewport } from "./Viewport.ts";

const prefix = "VylViewingTools.State.ViewWalkMobile.";
/** The slider gives far less than the sticks. */
const climbing = 4;

const rate = (name: string): number => Number(appState.get(prefix + name) ?? 0) || 0;

/** Plus is forward, right and up, but for two: plus turns left, and plus goes down. */
function step({ camera }: Viewport, seconds: number): boolean {
  const [travel, pan, climb] = [rate("Travel"), rate("HorizontalPan"), rate("VerticalPan")];
  const [yaw, pitch] = [rate("Yaw"), rate("Pitch")];
  if (!(travel || pan || climb || yaw || pitch)) return false;
  if (yaw || pitch) camera.look(-yaw * seconds, pitch * seconds);
  camera.walk(travel * seconds, pan * seconds, -climb * climbing * seconds);
  return true;
}

function tellPlace(viewport: Viewport): void {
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

/** Who walks stays on his feet, and turns his head: what he sees follows the finger. */
function lookAround(viewport: Viewport, start: Place, onTap?: () => void): Stroke | null {
  const { camera, picture } = viewport;
  if (!camera.is3d) return null;
  let last = start;
  let isLooking = false;
  return {
    move(place) {
      isLooking ||= Math.hypot(place.x - start.x, place.y - start.y) > slop;
      if (!isLooking) return;
      camera.look((last.x - place.x) * camera.pixelSize, (place.y - last.y) * camera.pixelSize);
      last = place;
      picture.needFrame();
    },
    end(_place, isTap) {
      if (isTap) onTap?.();
    },
  };
}

/** Between start and stop. */
let following: { viewport: Viewport; stop: () => void } | null = null;

/** Moves the camera by the sticks, and tells of each new place, whatever has led there. */
function follow(viewport: Viewport): () => void {
  let isWalking = false;
  const stopListening = appState.onChange((key, value) => {
    if (isWalking || !key.startsWith(prefix) || !value || !viewport.camera.is3d) return;
    isWalking = true;
    viewport.picture.stay();
    viewport.picture.move((seconds) => {
      isWalking = following?.viewport === viewport && step(viewport, seconds);
      return isWalking;
    });
  });
  let told = "";
  const tellNewPlace = () => {
    const pose = JSON.stringify(viewport.camera.pose);
    if (pose !== told) tellPlace(viewport);
    told = pose;
  };
  viewport.onDrawn.add(tellNewPlace);
  return () => {
    stopListening();
    viewport.onDrawn.delete(tellNewPlace);
  };
}

const walk: Tool = {
  start(viewport) {
    // Who walks looks from where he is: a parallel picture has no such place.
    if (viewport.camera.is3d) viewport.camera.isParallel = false;
    viewport.picture.needFrame();
    tellPlace(viewport);
    following ??= { viewport, stop: follow(viewport) };
  },
  stop() {
    following?.stop();
    following = null;
  },
  beginStroke: (viewport, place) => lookAround(viewport, place),
};

/** Chooses things on the way. */
const selectElements: Tool = {
  beginStroke: (viewport, place, isMouse) =>
    lookAround(viewport, place, () => defaultTool().onTap?.(viewport, place, isMouse)),
  onTap: (viewport, place, isMouse) => defaultTool().onTap?.(viewport, place, isMouse),
};

export const isOnFoot = (): boolean => [walk, selectElements].includes(runningTool());

defineTool("VylPlatform.Tool.View.WalkMobile", walk);
defineTool("VylPlatform.Tool.SelectElements", selectElements);
