/**
 * The host's side of the virtual mouse: where its point lies in the model, what it snaps to, and the values that it is held to.
 * The layer draws the pointer and asks; what changes here is told by signals.
 */
import { Vector3 } from "three";
import { sendSignal } from "../../bridge/layer.ts";
import { definePluginAction } from "../../bridge/pluginActions.ts";
import { appWindow } from "../../native/device/appWindow.ts";
import { withDecimals } from "../decimals.ts";
import type { Point } from "../description.ts";
import { evaluate } from "../evaluate.ts";
import {
  type Axes,
  type Field,
  fields,
  type Mode,
  modes,
  Precision,
  rotations,
  standardAxes,
} from "../Precision.ts";
import { viewports } from "../viewports.ts";
import type { Viewport } from "./Viewport.ts";

interface Place {
  x: number;
  y: number;
}

/** Hears of the point while it moves, and of each that is accepted. */
export type PointListener = (point: Vector3, isAccepted: boolean) => void;

/** Pointer and panel side by side. */
const panelRoom = { width: 505, height: 368 };
const degrees = 1;

const told = (name: string, data?: object) => sendSignal(`MobileVyl.Message.VirtualMouse.${name}`, data);
const pointOf = (vector: Vector3): Point => [vector.x, vector.y, vector.z];

export class Pointer {
  readonly point = new Vector3();
  readonly #viewport: Viewport;
  readonly #precision = new Precision();
  readonly #listener: PointListener;
  #hasSmartLock = false;
  /** Between "Show" and "Close". Telling of its place would show a hidden pointer. */
  #isShown = false;
  /** Where the layer has the pointer. */
  #place: Place = { x: 0, y: 0 };

  /** Shows the virtual mouse in the middle of the viewport. */
  constructor(viewport: Viewport, listener: PointListener) {
    this.#viewport = viewport;
    this.#listener = listener;
    const { width, height } = viewport.camera;
    this.#place = { x: width / 2, y: height / 2 };
    this.point.copy(viewport.surfaceAt(this.#place.x, this.#place.y));
    this.#tellShown(false);
    this.#tellValues();
    listener(this.point, false);
    viewport.onDrawn.add(this.#follow);
  }

  close(): void {
    this.leave();
    told("Close", { permanently: true });
  }

  /** For another one that takes its place. */
  leave(): void {
    this.#viewport.onDrawn.delete(this.#follow);
  }

  /** A tap brings the pointer to the finger. */
  bringTo(place: Place): void {
    this.#tellShown(this.#moveTo(place));
  }

  #tellShown(isSnapped: boolean): void {
    this.#isShown = true;
    told("Show", { viewIndex: this.#viewport.index, point: this.#place, isSnapped });
  }

  /** What lies there in the model, held to the locked values. True when the point isn't just where the finger is. */
  #moveTo(place: Place): boolean {
    const { point, isSnapped } = this.#viewport.pointFor(place.x, place.y);
    const isHeld = this.#precision.locks.size > 0;
    this.point.set(...this.#precision.hold(pointOf(point)));
    this.#place = isSnapped || isHeld ? (this.#viewport.camera.project(this.point) ?? place) : place;
    this.#tellValues();
    this.#listener(this.point, false);
    return isSnapped || isHeld;
  }

  /** The picture was moved under the pointer: it goes with its point, as long as that is to be seen. */
  #follow = (): void => {
    if (!this.#isShown || !this.#viewport.isOpen) return;
    const { camera } = this.#viewport;
    const place = camera.project(this.point);
    const isSeen =
      place && place.x >= 0 && place.y >= 0 && place.x <= camera.width && place.y <= camera.height;
    if (isSeen && Math.hypot(place.x - this.#place.x, place.y - this.#place.y) < 0.5) return;
    if (isSeen) {
      this.#place = place;
    } else {
      const inside = (value: number, size: number) => Math.min(Math.max(value, size * 0.1), size * 0.9);
      this.#moveTo({ x: inside(this.#place.x, camera.width), y: inside(this.#place.y, camera.height) });
    }
    told("ViewParametersChanged", { point: this.#place });
  };

  #tellValues(): void {
    const shown =
      this.#precision.mode === modes.polar ? [fields.distance, fields.angle] : [fields.x, fields.y];
    const values = [...shown, fields.z].map((field) => ({ field, value: this.#textOf(field) }));
    told("FieldValuesChanged", values as object);
  }

  #textOf(field: Field): string {
    const value = this.#precision.valueOf(field, pointOf(this.point));
    return withDecimals(value + 0, field === fields.angle ? 2 : 3).replace(/^-(0(\.0+)?)$/, "$1");
  }

  #setLock(field: Field, value: number | null): void {
    const { locks } = this.#precision;
    if (value === null) locks.delete(field);
    else locks.set(field, value);
    told("FieldLockChanged", { field, locked: value !== null });
  }

  #clearLocks(): void {
    for (const field of [...this.#precision.locks.keys()]) this.#setLock(field, null);
    if (this.#hasSmartLock) this.#tellSmartLock(false);
  }

  #tellSmartLock(status: boolean): void {
    this.#hasSmartLock = status;
    told("SmartLockStatusChanged", { status });
  }

  /** Puts the point where the locked values want it, and the pointer with it. */
  #hold(): void {
    this.point.set(...this.#precision.hold(pointOf(this.point)));
    this.#place = this.#viewport.camera.project(this.point) ?? this.#place;
    this.#tellValues();
    this.#listener(this.point, false);
    if (this.#isShown) told("ViewParametersChanged", { point: this.#place });
  }

  #tellCompass(): void {
    const place = this.#viewport.camera.project(new Vector3(...this.#precision.origin));
    // Where the point lies on the compass the two must be equal, to the last digit.
    const isHere = new Vector3(...this.#precision.origin).distanceTo(this.point) < 1e-6;
    if (place) told("CompassLocationChanged", { compass: isHere ? this.#place : place });
  }

  #turn(axes: Axes | undefined): void {
    if (!axes) return;
    this.#precision.axes = axes;
    this.#clearLocks();
    told("RotationModeChanged", {});
    this.#tellValues();
  }

  get #screenAxes(): Axes {
    const { right, up, forward } = this.#viewport.camera;
    return [pointOf(right), pointOf(up), pointOf(forward.clone().negate())];
  }

  /** The next point's values count from this one. */
  accept(): void {
    this.#listener(this.point.clone(), true);
    this.#precision.origin = pointOf(this.point);
    this.#clearLocks();
    this.#tellCompass();
    this.#tellValues();
  }

  /** By "requestId". What they return is the answer. */
  readonly requests: Record<string, (data: any) => object | undefined> = {
    handleVirtualMouseMove: ({ pt }) => {
      this.#moveTo(pt);
      return undefined;
    },
    getMouseLocation: ({ pt }) => {
      const isSnapped = pt ? this.#moveTo(pt) : false;
      return { isSnapped, point: this.#place };
    },
    acceptLocation: () => {
      this.accept();
      return undefined;
    },
    requestCompassLocation: () => {
      this.#tellCompass();
      return undefined;
    },
    deactivate: () => {
      this.#isShown = false;
      told("Close", { permanently: false });
      return undefined;
    },
    setItemFieldValue: ({ field, value }: { field: Field; value: string }) => {
      const now = this.#precision.valueOf(field, pointOf(this.point));
      const typed = value.trim() === "" ? now : evaluate(value);
      if (typed !== null) {
        this.#setLock(field, typed);
        this.#hold();
      }
      told("FieldValueChanged", { field, value: this.#textOf(field) });
      return undefined;
    },
    setFieldLock: ({ field, locked }: { field: Field; locked: boolean }) => {
      this.#setLock(field, locked ? this.#precision.valueOf(field, pointOf(this.point)) : null);
      return undefined;
    },
    setCompassMode: ({ mode }: { mode: Mode }) => {
      this.#clearLocks();
      this.#precision.mode = mode;
      told("CompassModeChanged", { compassMode: mode });
      this.#tellValues();
      return undefined;
    },
    setSmartLockEnabled: ({ enabled }) => {
      this.#clearLocks();
      if (enabled) {
        if (this.#precision.mode === modes.rectangular) {
          this.#setLock(this.#precision.fieldNextTo(pointOf(this.point)), 0);
        } else {
          const angle = this.#precision.valueOf(fields.angle, pointOf(this.point));
          this.#setLock(fields.angle, Math.round(angle / 90) * 90);
        }
        this.#hold();
      }
      this.#tellSmartLock(enabled);
      return undefined;
    },
    moveCompassToOrigin: () => {
      this.#precision.origin = pointOf(this.point);
      this.#clearLocks();
      this.#tellCompass();
      this.#tellValues();
      return undefined;
    },
    rotateToCurrentPoint: () => {
      this.#precision.rotateTo(pointOf(this.point));
      this.#turn(this.#precision.axes);
      return undefined;
    },
    setStandardRotationMode: ({ mode }) => {
      // The models have no coordinate systems of their own beside the first.
      const isView = mode === rotations.view;
      this.#turn(isView ? this.#screenAxes : standardAxes[mode === rotations.acs ? rotations.top : mode]);
      return undefined;
    },
    cycleRotationMode: () => {
      const order = [rotations.top, rotations.front, rotations.side].map((mode) => standardAxes[mode]);
      this.#turn(order[(order.indexOf(this.#precision.axes) + 1) % order.length]);
      return undefined;
    },
  };
}

/** The one that is shown. */
let pointer: Pointer | null = null;

export function showPointer(viewport: Viewport, listener: PointListener): Pointer {
  pointer?.leave();
  pointer = new Pointer(viewport, listener);
  return pointer;
}

export function hidePointer(): void {
  pointer?.close();
  pointer = null;
}

/** What is answered also while no pointer shows. */
const standing: Record<string, (data: any) => object> = {
  isTolvexDrawActive: () => ({
    active: pointer !== null && appWindow.width >= panelRoom.width && appWindow.height >= panelRoom.height,
  }),
  evaluateTextFieldValue({ rawValue }) {
    if (rawValue === "") return { evaluatedValue: "" };
    const value = evaluate(rawValue);
    if (value === null) throw new RangeError("Not a value");
    return { evaluatedValue: String(Number(value.toFixed(6))) };
  },
  getStorageUnitsInfo: () => ({ distance: { master: { label: "m" } }, angle: degrees }),
  getViewInfo: ({ viewIndex }) => ({
    is3d: [...viewports.all].find(({ index }) => index === viewIndex)?.camera.is3d ?? false,
  }),
};

definePluginAction("virtualMouseRequest", ({ requestId, ...data }) => {
  if (Object.hasOwn(standing, requestId)) return standing[requestId](data);
  return pointer && Object.hasOwn(pointer.requests, requestId)
    ? pointer.requests[requestId](data)
    : undefined;
});
