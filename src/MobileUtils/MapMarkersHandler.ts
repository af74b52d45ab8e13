/** Markers on a project's map, and the places of addresses. */
import type { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import {
  BaseHandler,
  type Callbacks,
  type CallbacksWithCompletion,
  type OnError,
  type OnSuccess,
} from "./BaseHandler.ts";

/**
 * Parts come under a name of their own, apart from the request's, so they aren't taken for its
 * reply.
 */
const markersData = "MU.MapMarkersHandler.MapMarkersData";

export class MapMarkersHandler extends BaseHandler {
  /** Those in a rectangle. `onUpdate` gets each part as it comes, until the answer or `Detach`. */
  GetMapMarkers(
    projectId: string,
    llx: number,
    lly: number,
    urx: number,
    ury: number,
    onUpdate?: OnSuccess<unknown>,
    onSuccess?: OnSuccess<unknown>,
    onError?: OnError,
  ) {
    // Kept in a constant because removing the listener takes the same function that was added.
    const hearUpdate = (message: Message) => {
      const data = message.GetData()?.Data;
      // After `Detach` the listener stays registered until the reply comes, so attachment is
      // checked for each part. Parts without data are skipped.
      if (data && this.IsAttached()) onUpdate?.(data);
    };
    // Registered before the request is sent, so that an early part isn't missed.
    MobileVyl.Messages.AddHandlerFunction(markersData, hearUpdate);
    // The listener is removed in the completion callback because the messenger runs that for
    // errors and for detached handlers too. In `onSuccess` it would be left behind in both cases.
    return this._Request(
      "MU.MapMarkersHandler.MapMarkers",
      { ItemId: projectId, llx, lly, urx, ury },
      onSuccess,
      onError,
      () => MobileVyl.Messages.RemoveHandlerFunction(markersData, hearUpdate),
    );
  }
  GetMapMarkerProperties(mapMarkerId: string, ...callbacks: Callbacks) {
    return this._Request("MU.MapMarkersHandler.MapMarkerProperties", { ItemId: mapMarkerId }, ...callbacks);
  }
  /**
   * The address is sent as typed, under `Query`.
   */
  Geocode(address: string, ...callbacks: Callbacks) {
    return this._Request("MU.MapMarkersHandler.Geocode", { Query: address }, ...callbacks);
  }
  GetMapMarkerItem(mapMarkerId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.MapMarkersHandler.MapMarkerItem", { ItemId: mapMarkerId }, ...callbacks);
  }
}
