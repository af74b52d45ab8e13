/** The native classes that show a model: the viewport with its operations, and what is read while walking. */
import "./viewport.css";
import { defineHostClass, type Functions } from "../../bridge/classes.ts";
import { defineViewClass } from "../views/views.ts";
import { MapContext } from "./MapContext.ts";
import { CompassView, ElevationIndicatorView, EyeView } from "./readouts.ts";
import { type ViewportCommand, ViewportView } from "./ViewportView.ts";

defineViewClass("PortableUiVylView", () => new ViewportView());
defineViewClass("PortableUiCompassView", () => new CompassView());
defineViewClass("PortableUiEyeView", () => new EyeView());
defineViewClass("PortableUiElevationIndicatorView", () => new ElevationIndicatorView());

defineHostClass("com.quorvel.android.vyl.PortableUiMapFragment", {
  createPortableUiViewContext: () => new MapContext(),
});

/** The members of each call's options. */
const commands: Record<string, ViewportCommand> = {
  SetCenter: (viewport, { x, y, z }) => viewport.center(x, y, z),
  Zoom: (viewport, { factor }) => viewport.zoom(factor),
  // The same `zoom` serves both commands: with `Zoom`, x and y arrive there as undefined.
  ZoomAbout: (viewport, { factor, x, y }) => viewport.zoom(factor, x, y),
  ZoomToElement: (viewport, { id }) => viewport.locateById(id),
  ZoomToSelectionSet: (viewport) => viewport.locateSelected(),
  Fit: (viewport) => viewport.fit(),
  ApplyStandardViewRotation: (viewport, { rotation }) => viewport.lookFrom(rotation),
  SetModelDisplay: (viewport, { id, isDisplayed }) => viewport.showModel(id, isDisplayed),
  // A single level goes in as a list of one. While `display` is null or undefined the call is
  // skipped without an error, and nothing is noted here to apply later.
  SetLevelDisplay: (viewport, { id, isDisplayed }) => viewport.display?.setShown([id], isDisplayed),
  SetLevelTransparency: (viewport, { id, transparency }) =>
    viewport.display?.setTransparency(id, transparency),
  SetDisplayStyle: (viewport, { hasEdges }) => viewport.display?.setEdges(hasEdges),
};

/**
 * On the prototype the commands are shared by the viewports. The cast is needed because the class
 * doesn't declare these names.
 */
const functions = ViewportView.prototype as unknown as Functions;
for (const [name, command] of Object.entries(commands)) {
  // `SetCenter` becomes `View_SetCenter`. An arrow function would have no `this` of its own, and
  // the command needs the viewport it is called on.
  functions[`View_${name}`] = function (this: ViewportView, options: string) {
    // The options are still a string here, while the commands take named members: `run` stands
    // between the two.
    this.run(command, options);
  };
}
