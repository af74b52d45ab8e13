/** What the layer asks of the open model's picture by messages. Without an open view there is nothing to do. */

import { hostText } from "../../bridge/strings.ts";
import { markup } from "../../markup/index.ts";
import type { Viewport } from "../../model/engine/Viewport.ts";
import { session } from "../../model/session.ts";
import { startTool } from "../../model/tools.ts";
import { viewports } from "../../model/viewports.ts";
import { uncoverPicture } from "../drawer.ts";
import type { Handler, Service } from "../service.ts";

const onView =
  (act: (viewport: Viewport, data: any) => void): Handler =>
  (data) => {
    if (viewports.current?.isOpen) act(viewports.current, data);
  };

/** What is to be seen on each side of a place, in metres. */
const aroundPlace = 18;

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
  /** `x` and `y` are easting and northing. What nobody has placed yet has none: the map stays where it is. */
  "MVC.Request.ZoomTo": async ({ x, y }, context) => {
    if (x == null || y == null) return;
    await viewports.opened;
    const { model } = session;
    if (!model || !viewports.current?.isOpen) return;
    const { easting, northing } = model.description.place;
    const [east, north] = [Number(x) - easting, Number(y) - northing];
    const { min, max } = model.bounds;
    if (!(east >= min[0] && east <= max[0] && north >= min[1] && north <= max[1])) {
      context.signal("Orvendel.Message.Alert", {
        title: hostText("map"),
        message: hostText("placeNotOnMap"),
      });
      return;
    }
    viewports.current.travelTo({
      min: [east - aroundPlace, north - aroundPlace, min[2]],
      max: [east + aroundPlace, north + aroundPlace, max[2]],
    });
    uncoverPicture(context);
  },
  "MVC.Request.Directions"(_, { signal }) {
    const place = session.model?.description.place;
    if (place)
      signal("MVC.Command.ShowDirections", { destAddrLat: place.latitude, destAddrLong: place.longitude });
  },
  "MobileVyl.Message.StartTool": ({ toolId }) => {
    // None to run: what runs goes on.
    if (toolId === "Ostrel.Tool.ClearSelection") {
      session.select(null);
      markup.select(null);
    } else startTool(toolId);
  },

  "Ostrel.Message.CloseWalkTool": nothing,
  "Ostrel.Message.TrackFeature": nothing,
  "MVC.Request.Disable.Tools": nothing,
  "MVC.Request.ForceViewRefresh": nothing,
};
