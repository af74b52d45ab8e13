/** Where the device is: a made-up position that walks up and down the open model's route. */
import type { Point } from "./description.ts";

/** Metres in a second. */
const pace = 1.3;
/** Of a real device, in metres. */
const accuracy = { best: 3, worst: 6 };

export interface DevicePosition {
  at: Point;
  accuracy: number;
  /** Clockwise from north, in degrees. */
  heading: number;
}

/** A share of the route at which the device stands still, or null while it walks. */
let standing: number | null = null;

/** From the address: "stop", or how far along the route, from 0 to 1. Anything else lets it walk. */
export function setPosition(option: string | null | undefined): void {
  const share = option === "stop" ? 0 : Number.parseFloat(option ?? "");
  standing = Number.isNaN(share) ? null : Math.min(Math.max(share, 0), 1);
}

/** After so many seconds. */
export function positionAfter(seconds: number, route: readonly Point[]): DevicePosition {
  const lengths = route
    .slice(1)
    .map(([x, y, z], i) => Math.hypot(x - route[i][0], y - route[i][1], z - route[i][2]));
  const whole = lengths.reduce((sum, length) => sum + length, 0);
  const walked = standing === null ? (seconds * pace) % (2 * whole) : standing * whole;
  const isBack = walked > whole;
  let left = isBack ? 2 * whole - walked : walked;
  let part = 0;
  while (part < lengths.length - 1 && left > lengths[part]) left -= lengths[part++];
  const [from, to] = [route[part], route[part + 1]];
  const share = lengths[part] > 0 ? left / lengths[part] : 0;
  const ahead = (Math.atan2(to[0] - from[0], to[1] - from[1]) * 180) / Math.PI;
  return {
    at: [
      from[0] + (to[0] - from[0]) * share,
      from[1] + (to[1] - from[1]) * share,
      from[2] + (to[2] - from[2]) * share,
    ],
    accuracy: accuracy.best + (accuracy.worst - accuracy.best) * (0.5 + 0.5 * Math.sin(seconds / 9)),
    heading: (ahead + (isBack ? 180 : 0) + 360) % 360,
  };
}

/** While the page is open, the device goes on. */
export const positionNow = (route: readonly Point[]): DevicePosition =>
  positionAfter(performance.now() / 1000, route);
