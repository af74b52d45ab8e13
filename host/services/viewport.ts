/** What the layer asks of the open model's picture by messages. Without an open view there is nothing to do. */

import type { Viewport } from "../model/engine/Viewport.ts";
import { session } from "../model/session.ts";
import { startTool } from "../model/tools.ts";
import { viewports } from "../model/viewports.ts";
import { uncoverPicture } from "./drawer.ts";
import type { Handler, Service } from "./service.ts";

const onView =
  (act: (viewport: Viewport, data: any) => void): Handler =>
  (data) => {
    if (viewports.current?.isOpen) act(viewports.current, data);
  };

const nothing: Handler = () => {};

export const viewportService: Service = {
  "Orvendel.Message.FitView": onView((viewport) => viewport.fit()),
  "Orvendel.Message.SetCamera": onView((viewport, { Orientation }) => {
    if (Orientation) viewport.lookFrom(Orientation);
    else viewport.toggleParallel();
  }),
  "Ostrel.Message.CompassItemTap": onView((viewport) => viewport.turnNorth()),
  "MVC.Request.Locate": (id, context) => {
    const element = session.model?.element(Number(id));
    if (!element) return;
    session.locate([element]);
    uncoverPicture(context);
  },
  /** The pane of the saved views has opened it already. */
  "Orvendel.Message.SavedViewChanged": (_, context) => uncoverPicture(context),

  "Orvendel.Message.CloseProject"(_, { state }) {
    session.close();
    // Else the menu would go on naming the model, after a sign-out even to the next user.
    state.set("VylMapsApp.UiState.ModelName", "");
  },
  "MVC.Request.Directions"(_, { signal }) {
    const place = session.model?.description.place;
    if (place)
      signal("MVC.Command.ShowDirections", { destAddrLat: place.latitude, destAddrLong: place.longitude });
  },
  "MobileVyl.Message.StartTool": ({ toolId }) => {
    // None to run: what runs goes on.
    if (toolId === "Ostrel.Tool.ClearSelection") session.select(null);
    else startTool(toolId);
  },

  "Ostrel.Message.CloseWalkTool": nothing,
  "Ostrel.Message.TrackFeature": nothing,
  "MVC.Request.ZoomTo": nothing,
  "MVC.Request.Disable.Tools": nothing,
  "MVC.Request.ForceViewRefresh": nothing,
};
