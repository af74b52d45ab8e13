/** Where the device is on earth, for whoever asks once: along the open model's way, or else at the office. */
import { definePluginAction } from "../../bridge/pluginActions.ts";
import { positionNow } from "../../model/position.ts";
import { session } from "../../model/session.ts";

const office = { latitude: 54.4740222, longitude: 9.0541782 };
const metresPerDegree = 111_320;
/** About a decimetre. */
const decimals = 6;

const round = (degrees: number): number => Number(degrees.toFixed(decimals));

function findDevice() {
  if (!session.model) return office;
  const { place, route } = session.model.description;
  const [east, north] = positionNow(route).at;
  const metresToEast = metresPerDegree * Math.cos((place.latitude * Math.PI) / 180);
  return {
    latitude: round(place.latitude + north / metresPerDegree),
    longitude: round(place.longitude + east / metresToEast),
  };
}

export function startLocation(): void {
  // The made-up position is always there.
  definePluginAction("getServicesEnabled", () => ({ providerStatus: 4 }));
  definePluginAction("beginTracking", () => {});
  definePluginAction("endTracking", () => {});
  definePluginAction("getLastPoint", findDevice);
}
