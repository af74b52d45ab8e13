/**
 * The host's side of the virtual mouse: where its point lies in the model, what it snaps to, and the values that it is held to.
 * The layer draws the pointer and asks; what changes here is told by signals.
 */
import { Vector3 } from "three";
import { sendSignal } from "../../bridge/layer.ts";
import { definePluginAction } from "../../bridge/pluginActions.ts";
import { windowSize } from "../../bridge/windowSize.ts";
import { readableDecimals } from "../decimals.ts";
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
import type { Place } from "../tools.ts";
import { viewports } from "../viewports.ts";
import type { Viewport } from "./Viewport.ts";

/** Hears of the point while it moves, and of each that is accepted. */
export type PointListener = (point: Vector3, isAccepted: boolean) => void;

/** How far the pointer and its panel reach from the point. */
const reach = { left: 105, right: 400, up: 224, down: 144 };
/** Of the drawer, which covers the right edge while it is closed. */
const tabsWidth = 48;
const panelRoom = { width: reach.left + reach.right, height: reach.up + reach.down };
const degrees = 1;
/** After so many milliseconds without a movement the picture has come to rest. */
const restTime = 250;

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
  #rest: ReturnType<typeof setTimeout> | undefined;
  /** Where the layer has the pointer. */
  #place: Place = { x: 0, y: 0 };

  /** Shows the virtual mouse in the middle of the viewport, or beside it if its panel would be cut off there. */
  constructor(viewport: Viewport, listener: PointListener) {
    this.#viewport = viewport;
    this.#listener = listener;
    const { width, height } = viewport.camera;
    this.#place = {
      x: within(width, width / 2, reach.left, reach.right),
      y: within(height, height / 2, reach.up, reach.down),
    };
    this.point.copy(viewport.surfaceAt(this.#place.x, this.#place.y));
    this.#tellShown(false);
    // The panel may still show the last pointer's.
    told("CompassModeChanged", { compassMode: this.#precision.mode });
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
    clearTimeout(this.#rest);
    this.#clearLocks();
    this.#viewport.onDrawn.delete(this.#follow);
  }

  /** A tap brings the pointer to the finger. The picture moves where that would leave the pointer's buttons outside. */
  bringTo(place: Place, isMouse: boolean): void {
    this.#tellShown(this.#moveTo(place));
    if (!isMouse) this.#bringPicture();
  }

  #bringPicture(): void {
    const place = this.#seenPlace;
    this.#viewport.bring(this.point, place, this.#withinReach(place ?? this.#place));
  }

  /** The nearest place where all of the pointer's buttons are in the picture. */
  #withinReach({ x, y }: Place, covered = 0): Place {
    const { width, height } = this.#viewport.camera;
    return { x: within(width, x, reach.left, reach.left + covered), y: within(height, y, 0, reach.down) };
  }

  /** Where the point is in the picture; null when it is outside. */
  get #seenPlace(): Place | null {
    const { camera } = this.#viewport;
    const place = camera.project(this.point);
    const isSeen =
      place && place.x >= 0 && place.y >= 0 && place.x <= camera.width && place.y <= camera.height;
    return isSeen ? place : null;
  }

  #tellShown(isSnapped: boolean): void {
    this.#isShown = true;
    told("Show", { viewIndex: this.#viewport.index, point: this.#place, isSnapped });
  }

  /** What lies there in the model, held to the locked values. True when the point isn't just where the finger is. */
  #moveTo(place: Place): boolean {
    const { point, isSnapped } = this.#viewport.pointFor(place.x, place.y);
    this.point.set(...this.#precision.hold(pointOf(point)));
    const own = isSnapped || this.#precision.locks.size > 0 ? this.#seenPlace : null;
    this.#place = own ?? place;
    this.#tellValues();
    this.#listener(this.point, false);
    return own !== null;
  }

  /** The picture was moved under the pointer: it goes with its point, as long as that is to be seen. */
  #follow = (): void => {
    const { isOpen, picture } = this.#viewport;
    if (!this.#isShown || !isOpen) return;
    const place = this.#seenPlace;
    if (place && Math.hypot(place.x - this.#place.x, place.y - this.#place.y) < 0.5) return;
    if (place) {
      this.#place = place;
    } else {
      // It may be on its way to the point.
      if (picture.isTravelling) return;
      this.#moveTo(this.#withinReach(this.#place));
    }
    told("ViewParametersChanged", { point: this.#place });
    this.#waitForRest();
  };

  /** Where the picture has carried it, its buttons may be out of reach. While the picture moves it stays with its point. */
  #waitForRest(): void {
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => {
      const { isOpen, isHeld, picture } = this.#viewport;
      if (!this.#isShown || !isOpen) return;
      if (isHeld || picture.isTravelling) {
        this.#waitForRest();
        return;
      }
      const place = this.#withinReach(this.#place, tabsWidth);
      if (place.x === this.#place.x && place.y === this.#place.y) return;
      this.#moveTo(place);
      told("ViewParametersChanged", { point: this.#place });
    }, restTime);
  }

  #tellValues(): void {
    const shown =
      this.#precision.mode === modes.polar ? [fields.distance, fields.angle] : [fields.x, fields.y];
    const values = [...shown, fields.z].map((field) => ({ field, value: this.#textOf(field) }));
    told("FieldValuesChanged", values as object);
  }

  #textOf(field: Field): string {
    const value = this.#precision.valueOf(field, pointOf(this.point));
    return readableDecimals(value + 0, field === fields.angle ? 2 : 3).replace(/^-(0([.,]0+)?)$/, "$1");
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

  /** Puts the point where a value wants it, and the pointer with it. The picture moves there, if it must. */
  #lockAt(field: Field, value: number): void {
    this.point.set(...this.#precision.put(field, value, pointOf(this.point)));
    told("FieldLockChanged", { field, locked: true });
    this.#place = this.#seenPlace ?? this.#place;
    this.#tellValues();
    this.#listener(this.point, false);
    if (this.#isShown) told("ViewParametersChanged", { point: this.#place });
    this.#tellCompass();
    this.#bringPicture();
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
      // The lock button sends what the field shows, which is rounded.
      const isShown = value.trim() === "" || value === this.#textOf(field);
      const wanted = isShown ? this.#precision.valueOf(field, pointOf(this.point)) : evaluate(value);
      if (wanted !== null) this.#lockAt(field, wanted);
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
          this.#lockAt(this.#precision.fieldNextTo(pointOf(this.point)), 0);
        } else {
          const angle = this.#precision.valueOf(fields.angle, pointOf(this.point));
          this.#lockAt(fields.angle, Math.round(angle / 90) * 90);
        }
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

/** The nearest value with so much room on both sides; the middle where there isn't so much. */
function within(size: number, value: number, before: number, after: number): number {
  return size < before + after ? size / 2 : Math.min(Math.max(value, before), size - after);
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
    active: pointer !== null && windowSize.width >= panelRoom.width && windowSize.height >= panelRoom.height,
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
