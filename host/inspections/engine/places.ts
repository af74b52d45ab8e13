/** Easting and northing, and the open model's own coordinates. */
import { session } from "../../model/session.ts";
import type { Place } from "../description.ts";

const origin = () => session.model?.description.place ?? { easting: 0, northing: 0 };

export const toModel = ({ x, y }: Place): [number, number] => [x - origin().easting, y - origin().northing];
export const fromModel = (x: number, y: number): Place => ({
  x: x + origin().easting,
  y: y + origin().northing,
});
