/** The street map with markers, a region and the device's position. A tap picks a place; the buttons change the map. */
import type { SampleScreen } from "./index.ts";

const office = { latitude: 54.4740222, longitude: 9.0541782 };
/**
 * The corners run around the outline in order, with the first not repeated at the end. Swapping
 * two neighbors would make the sides cross.
 */
const quay = [
  [54.473873, 9.05245],
  [54.473873, 9.05708],
  [54.474053, 9.05708],
  [54.474053, 9.05245],
].map(([latitude, longitude]) => ({ latitude, longitude }));

/**
 * Attaches a map context to a holder view, puts the markers and the region on it, then lays a
 * report line and a row of buttons in the same container. What is picked on the map reaches the
 * report as JSON; the buttons call back into the context.
 */
export const map: SampleScreen = (container, ui) => {
  const screen = new ui.MobileVylUiMapViewContext();
  const holder = new ui.MobileVylUiContainerView();
  container.AddView(holder);
  holder.SetPlatformTargetId("map");
  // The context gets its holder before Add, and the holder is in the container by then. Markers
  // and overlays follow once the context is added.
  screen.SetPlatformContainerView(holder);
  screen.Add();
  const { MapAnnotationColors, MapOverlayTypes, MapType } = ui.enums;
  const { MAP_ANNOTATION_RED: red, MAP_ANNOTATION_PURPLE: purple } = MapAnnotationColors;
  screen.PostMarkerAtLocation(
    "office",
    office.latitude,
    office.longitude,
    "Harbour Office",
    false,
    red,
    true,
  );
  screen.PostMarkerAtLocation("lamp", 54.47452, 9.0558, "Lamp out of order", false, purple, false);
  screen.CreateOverlay(quay, "quay", MapOverlayTypes.MAP_OVERLAY_POLYGON);
  screen.SetUserLocationEnabled(true);
  screen.SetSelectLocationEnabled(true);

  const report = new ui.MobileVylUiTextView();
  container.AddView(report);
  report.SetPlatformTargetId("report");
  report.SetWidth(370);
  report.SetHeight(36);
  report.AlignBottomToBottom(container, 12);
  report.SetBackgroundColor(255, 255, 255, 180);
  // Shows the marker as the callback receives it, so the text follows whatever fields it carries.
  screen.OnAnnotationSelected = (marker) => report.SetText(JSON.stringify(marker));
  screen.OnLocationSelected = (place) => {
    report.SetText(JSON.stringify(place));
    return true;
  };

  // The last two center on the same point and differ in the third argument: 19 for "Office", left
  // out for "Town". The label also becomes the button's id.
  const changes: [string, () => void][] = [
    ["Map", () => screen.ChangeMapType(MapType.MAP_TYPE_NORMAL)],
    ["Satellite", () => screen.ChangeMapType(MapType.MAP_TYPE_SATELLITE)],
    ["Office", () => screen.CenterMapAtLocation(office.latitude, office.longitude, 19)],
    ["Town", () => screen.CenterMapAtLocation(office.latitude, office.longitude)],
  ];
  for (const [i, [label, press]] of changes.entries()) {
    const button = new ui.MobileVylUiButton();
    container.AddView(button);
    button.SetPlatformTargetId(label);
    button.SetLabel(label);
    button.SetWidth(80);
    button.SetHeight(32);
    button.SetBackgroundColor(255, 255, 255, 180);
    // Each step is the width of 80 plus a gap of 2, which puts the four buttons at 0, 82, 164 and
    // 246.
    button.AlignLeftToLeft(container, i * 82);
    button.OnPressed(press);
  }
};
