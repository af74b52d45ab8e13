/** The street map with markers, a region and the device's position. A tap picks a place; the buttons change the map. */
import type { SampleScreen } from "./index.ts";

const office = { latitude: 54.4740222, longitude: 9.0541782 };
const quay = [
  [54.473873, 9.05245],
  [54.473873, 9.05708],
  [54.474053, 9.05708],
  [54.474053, 9.05245],
].map(([latitude, longitude]) => ({ latitude, longitude }));

export const map: SampleScreen = (container, ui) => {
  const screen = new ui.MobileVylUiViewContext("com.quorvel.android.vyl.PortableUiMapFragment");
  const holder = new ui.MobileVylUiContainerView();
  container.AddView(holder);
  holder.SetPlatformTargetId("map");
  screen.SetPlatformContainerView(holder);
  screen.Add();
  const native = screen.GetPlatformViewContextProxy() as unknown as Record<
    string,
    (...values: unknown[]) => void
  >;
  native.ViewContext_PostAnnotation(office.latitude, office.longitude, "office", "Harbour Office", true, 0);
  native.ViewContext_PostAnnotation(54.47452, 9.0558, "lamp", "Lamp out of order", false, 300);
  native.ViewContext_AddRegionOverlay(JSON.stringify(quay), "quay", 2);
  native.ViewContext_SetUserLocationEnabled(true);
  native.ViewContext_SetSelectLocationEnabled(true);

  const report = new ui.MobileVylUiTextView();
  container.AddView(report);
  report.SetPlatformTargetId("report");
  report.SetWidth(370);
  report.SetHeight(36);
  report.AlignBottomToBottom(container, 12);
  report.SetBackgroundColor(255, 255, 255, 180);
  const hooks = screen as unknown as Record<string, (text: string) => void>;
  for (const name of ["_OnAnnotationSelected", "_OnLocationSelected"])
    hooks[name] = (text) => report.SetText(text);

  const changes: [string, () => void][] = [
    ["Map", () => native.ViewContext_ChangeMapType(1)],
    ["Satellite", () => native.ViewContext_ChangeMapType(2)],
    ["Office", () => native.ViewContext_GoToLocation(office.latitude, office.longitude, 19)],
    ["Town", () => native.ViewContext_GoToLocation(office.latitude, office.longitude, 14)],
  ];
  for (const [i, [label, press]] of changes.entries()) {
    const button = new ui.MobileVylUiButton();
    container.AddView(button);
    button.SetPlatformTargetId(label);
    button.SetLabel(label);
    button.SetWidth(80);
    button.SetHeight(32);
    button.SetBackgroundColor(255, 255, 255, 180);
    button.AlignLeftToLeft(container, i * 82);
    button.OnPressed(press);
  }
};
