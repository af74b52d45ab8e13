/**
 * How people move a picture: one finger moves a plan and turns a model, two zoom about their middle, move and turn; the wheel
 * zooms, the right button does what the left doesn't. A press that doesn't move is a tap. Tools may take the one finger.
 */
import { Vector3 } from "three";
import type { Place, Stroke } from "../tools.ts";
import type { Camera } from "./Camera.ts";

export interface GestureTarget {
  readonly camera: Camera;
  /** A point of the model there: on a surface, or in the air where there is none. */
  surfaceAt(x: number, y: number): Vector3;
  /** The nearest and the farthest that the camera may come. */
  readonly range: readonly [number, number];
  onTap(place: Place, isMouse: boolean): void;
  /** One finger has come down, after `onMoveStart`. Null when it is to move the picture. */
  beginStroke(place: Place, isMouse: boolean): Stroke | null;
  /** Before the camera is moved, with each press or turn of the wheel. */
  onMoveStart(): void;
  onMoved(kind: "pan" | "turn" | "zoom"): void;
  /** After the last finger has gone, or the wheel has come to rest. */
  onMoveEnd(hasZoomed: boolean): void;
}

/** A press that moves less is a tap, in pixels. */
export const slop = 8;
/** Fingers that zoom a plan don't mean to turn it until they have turned by so much, in radians. */
const turnSlop = 0.16;
/** Across the picture's smaller side, in radians. */
const turnPerSide = 2.6;
const wheelRest = 250;

/** The returned function takes back what a tool has begun with the finger that is down. */
export function listenToGestures(element: HTMLElement, target: GestureTarget): () => void {
  const fingers = new Map<number, Place>();
  const { camera } = target;
  let start: Place | null = null;
  let stroke: Stroke | null = null;
  /** It began as a stroke: what is left of it when that has ended, or of two fingers, moves nothing. */
  let isStroke = false;
  let isTap = false;
  let isPen = false;
  let hasZoomed = false;
  /** Between two fingers, when the last of them touched. */
  let firstSpread = 0;
  /** Of the model, under the finger or the middle of two. It stays there. */
  let held = new Vector3();
  let isTurning = false;
  let turned = 0;
  let turnsInstead = false;

  const place = ({ clientX, clientY }: MouseEvent): Place => {
    const { left, top } = element.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };
  const middle = (): Place => {
    const [a, b = a] = [...fingers.values()];
    return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 };
  };
  const hold = () => {
    const { x, y } = middle();
    held = target.surfaceAt(x, y);
    const [a, b = a] = [...fingers.values()];
    firstSpread = Math.hypot(a.x - b.x, a.y - b.y);
    isTurning = camera.is3d;
    turned = 0;
  };

  const cancelStroke = () => {
    const cancelled = stroke;
    stroke = null;
    cancelled?.cancel?.();
  };

  element.addEventListener("pointerdown", (event) => {
    // The hand that holds a pen rests on the screen, before the pen touches it or after.
    if (fingers.size === 2 || (fingers.size === 1 && isPen)) return;
    isPen = event.pointerType === "pen";
    if (isPen && fingers.size === 1) {
      cancelStroke();
      fingers.clear();
      target.onMoveEnd(hasZoomed);
    }
    const finger = place(event);
    if (fingers.size === 0) {
      start = { ...finger };
      isTap = event.button === 0;
      hasZoomed = false;
      turnsInstead = event.button !== 0 || event.shiftKey;
      target.onMoveStart();
      stroke = turnsInstead ? null : target.beginStroke(start, event.pointerType === "mouse");
      isStroke = stroke !== null;
    } else {
      isTap = false;
      cancelStroke();
    }
    fingers.set(event.pointerId, finger);
    // Keys press buttons by events of their own, whose pointers can't be captured.
    if (event.isTrusted) element.setPointerCapture(event.pointerId);
    if (!stroke) hold();
  });

  element.addEventListener("pointermove", (event) => {
    const before = fingers.get(event.pointerId);
    if (!before || !start) return;
    const now = place(event);
    if (isStroke && fingers.size === 1) {
      isTap &&= Math.hypot(now.x - start.x, now.y - start.y) <= slop;
      Object.assign(before, now);
      // Made events have no others in them, and pages that aren't secure can't ask.
      const passed = event.getCoalescedEvents?.() ?? [];
      for (const one of passed.length > 0 ? passed : [event]) stroke?.move?.(place(one));
      return;
    }
    if (isTap && Math.hypot(now.x - start.x, now.y - start.y) <= slop) return;
    isTap = false;
    const [a, b] = [...fingers.values()];
    const middleBefore = middle();
    const spread = b && Math.hypot(a.x - b.x, a.y - b.y);
    const angle = b && Math.atan2(b.y - a.y, b.x - a.x);
    Object.assign(before, now);
    const { x, y } = middle();
    const [dx, dy] = [x - middleBefore.x, y - middleBefore.y];

    if (!b) {
      if (camera.is3d === turnsInstead) {
        camera.pan(dx, dy, held);
        target.onMoved("pan");
      } else {
        const step = turnPerSide / Math.min(camera.width, camera.height);
        camera.turn(camera.is3d ? dx * step : -dx * step, -dy * step, held);
        target.onMoved("turn");
      }
      return;
    }
    camera.pan(dx, dy, held);
    const spreadNow = Math.hypot(a.x - b.x, a.y - b.y);
    if (spread > 0 && spreadNow > 0) camera.zoom(spread / spreadNow, held, target.range);
    hasZoomed ||= Math.abs(spreadNow - firstSpread) > slop;
    turned += wrap(Math.atan2(b.y - a.y, b.x - a.x) - angle);
    isTurning ||= Math.abs(turned) > turnSlop;
    if (isTurning) {
      camera.turn(-turned, 0, held);
      turned = 0;
    }
    target.onMoved("zoom");
  });

  const release = (event: PointerEvent) => {
    if (!fingers.delete(event.pointerId)) return;
    if (fingers.size > 0) {
      hold();
      return;
    }
    const wasTap = isTap && event.type === "pointerup";
    if (isStroke || !wasTap) target.onMoveEnd(hasZoomed);
    else if (start) target.onTap(start, event.pointerType === "mouse");
    start = null;
    if (event.type === "pointercancel") cancelStroke();
    const ended = stroke;
    stroke = null;
    ended?.end(place(event), wasTap);
  };
  element.addEventListener("pointerup", release);
  element.addEventListener("pointercancel", release);

  let wheel: ReturnType<typeof setTimeout> | undefined;
  element.addEventListener(
    "wheel",
    (event) => {
      event.preventDefault();
      const { x, y } = place(event);
      if (!wheel) {
        target.onMoveStart();
        held = target.surfaceAt(x, y);
      }
      clearTimeout(wheel);
      wheel = setTimeout(() => {
        wheel = undefined;
        target.onMoveEnd(true);
      }, wheelRest);
      // Lines, on some systems, and the small steps of two fingers on a touch pad.
      const step = event.deltaY * (event.deltaMode === 1 ? 30 : 1) * (event.ctrlKey ? 5 : 1);
      camera.zoom(Math.exp(Math.min(Math.max(step, -240), 240) / 500), held, target.range);
      target.onMoved("zoom");
    },
    { passive: false },
  );
  return cancelStroke;
}

const wrap = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));
