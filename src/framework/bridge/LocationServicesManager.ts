/** Where the device is, asked of the host. */
import type { Options } from "./connections.ts";
import { type ActionCallback, executeAction } from "./pluginActions.ts";

/**
 * Keeps no state of its own: each call goes straight to executeAction, and answers come back only
 * through the callbacks.
 */
export class LocationServicesManager {
  beginTracking(options: Options = {}): void {
    executeAction("beginTracking", options);
  }
  endTracking(): void {
    executeAction("endTracking", {});
  }
  getLastPoint(onSuccess?: ActionCallback, onError?: ActionCallback): void {
    executeAction("getLastPoint", {}, onSuccess, onError);
  }
  /**
   * Unlike getLastPoint, this takes no error callback, so a caller isn't told of a failure here.
   */
  getServicesEnabled(onSuccess?: ActionCallback): void {
    executeAction("getServicesEnabled", {}, onSuccess);
  }
}

export const locationServices = new LocationServicesManager();
