/**
 * A model to move about in: its saved views, and a row of tools. Taps select or measure; what comes of it shows at the bottom.
 */
import type { MobileVylUiContainerView, MobileVylUiView } from "../../src/framework/ui.ts";
import { appState } from "../bridge/appState.ts";
import { receivePost } from "../bridge/messages.ts";
import { gpsStateKey, runningToolKey } from "../bridge/stateKeys.ts";
import { session } from "../model/session.ts";
import type { SampleScreen } from "./index.ts";
import { messages, type Ui } from "./ui.ts";

const viewIds = [101, 102, 103, 201, 202, 203, 204, 205, 301];

/**
 * The key is a button's label and id; the value is what a press writes under runningToolKey.
 */
const tools = {
  Select: "Orvendel.Tool.Default",
  Distance: "Ostrel.Tool.MeasureDistance",
  Area: "Ostrel.Tool.MeasureArea2d",
  Place: "Orvendel.Tool.CoordinateReadout",
  Walk: "VylPlatform.Tool.View.WalkMobile",
};

/** A native view of that class under the layer's plain container, and its operations. */
export function createNative(ui: Ui, name: string) {
  // A new class for each call, because the class names are static and depend on the argument. In
  // the second, the lone $ is a literal character: "PortableUiEyeView" ends up as
  // "PortableUiEyeView$PortableUiEyeViewProxy".
  class NativeOnly extends ui.MobileVylUiContainerView {
    static override readonly PlatformViewClass = `com.quorvel.android.vyl.${name}`;
    static override readonly PlatformViewProxyClass = `com.quorvel.android.vyl.${name}$${name}Proxy`;
  }
  const view = new NativeOnly();
  // The cast lets any operation name through the type checker, so a misspelled one shows up first
  // when it is called.
  return { view, native: view.GetPlatformViewProxy() as unknown as Record<string, (value: unknown) => void> };
}

/** What the walk tool tells, at the right bottom. */
function addReadouts(container: MobileVylUiContainerView, ui: Ui): void {
  const readouts: MobileVylUiView[] = [];
  // Each readout starts hidden and is collected in readouts, so that the handler below can show
  // them together. What comes back is the native side, for setting values.
  const add = (name: string, width: number, height: number, bottom: number) => {
    const { view, native } = createNative(ui, name);
    container.AddView(view);
    view.SetWidth(width);
    view.SetHeight(height);
    view.AlignRightToRight(container, 12);
    view.AlignBottomToBottom(container, bottom);
    view.Hide();
    readouts.push(view);
    return native;
  };
  // The bottoms stack the three upwards: the compass reaches 60 + 150 = 210, the eye runs from 215
  // to 279, and the elevation starts at 285. A changed height means moving those above it.
  const compass = add("PortableUiCompassView", 150, 150, 60);
  const eye = add("PortableUiEyeView", 160, 64, 215);
  const elevation = add("PortableUiElevationIndicatorView", 200, 214, 285);
  messages().AddHandlerFunction("Ostrel.Message.WalkInfo", (message) => {
    const info = message.GetData() as Record<string, number>;
    for (const view of readouts) view.Show();
    compass.View_CompassSetCompassAngle(info.XYAngle);
    eye.View_EyeSetVerticalAngle(info.ZAngle);
    // Each name is both a field of the message and the end of an operation's name: "MaxElevation"
    // passes info.MaxElevation to View_ElevationIndicatorSetMaxElevation. The two must stay
    // spelled alike.
    for (const name of ["MaxElevation", "MinElevation", "CurrentElevation", "ElevationLabel"]) {
      elevation[`View_ElevationIndicatorSet${name}`](info[name]);
    }
  });
}

/** Off, shown, in the middle, and off again. */
function nextPosition(): void {
  // Counts 0, 1, 2 and back to 0. Moving to 1 or 2 posts the start message, moving to 0 the stop
  // message.
  const state = (Number(appState.get(gpsStateKey)) + 1) % 3;
  receivePost(`Orvendel.Message.GPS${state ? "Start" : "Stop"}`);
  appState.set(gpsStateKey, state);
}

/** Forward until the next press. */
function nextStep(): void {
  const key = "VylViewingTools.State.ViewWalkMobile.Travel";
  // Any value other than zero counts as moving and is set to 0; zero or no value yet becomes 1.5.
  appState.set(key, appState.get(key) ? 0 : 1.5);
}

/** Buttons side by side, over the picture. */
export function addRow(
  container: MobileVylUiContainerView,
  ui: Ui,
  top: number,
  width: number,
  buttons: [label: string, id: string, press: () => void][],
): void {
  // The first button gets no horizontal alignment; each later one hangs on its predecessor with a
  // gap of 2, so the order of the array is the order on screen.
  let before: MobileVylUiView | undefined;
  for (const [label, id, press] of buttons) {
    const button = new ui.MobileVylUiButton();
    container.AddView(button);
    button.SetPlatformTargetId(id);
    button.SetLabel(label);
    button.SetWidth(width);
    button.SetHeight(30);
    button.SetBackgroundColor(255, 255, 255, 180);
    button.AlignTopToTop(container, top);
    if (before) button.AlignLeftToRight(before, 2);
    before = button;
    button.OnPressed(press);
  }
}

/**
 * Lays the viewport down first, then two rows of buttons, the report line and the walk readouts.
 * Buttons act through the native view or through appState, while results come back through session
 * changes and messages. The first view is opened last, when all handlers are in place.
 */
export const model: SampleScreen = (container, ui) => {
  const { view: viewport, native } = createNative(ui, "PortableUiVylView");
  const open = (id: number) => native.View_OpenView(id);
  container.AddView(viewport);
  viewport.SetPlatformTargetId("viewport");
  viewport.SetBackgroundColor(236, 240, 243);

  // Nine buttons of 41 with eight gaps of 2 take 385 across. The seven below, 53 wide, take 383,
  // so the rows end nearly level.
  addRow(
    container,
    ui,
    0,
    41,
    viewIds.map((id) => [String(id), `view ${id}`, () => open(id)]),
  );
  addRow(container, ui, 32, 53, [
    ...Object.entries(tools).map(([label, id]): [string, string, () => void] => [
      label,
      label,
      () => appState.set(runningToolKey, id),
    ]),
    ["Step", "Step", nextStep],
    ["GPS", "GPS", nextPosition],
  ]);

  const report = new ui.MobileVylUiTextView();
  container.AddView(report);
  report.SetPlatformTargetId("report");
  report.SetWidth(370);
  report.SetHeight(36);
  report.AlignBottomToBottom(container, 12);
  report.AlignLeftToLeft(container, 12);
  report.SetBackgroundColor(255, 255, 255, 180);
  // Other kinds of change are ignored. A selection that has become empty has no name and gets the
  // fallback text.
  session.onChange((change) => {
    if (change === "selection") report.SetText(session.selected?.name ?? "Nothing is selected");
  });
  messages().AddHandlerFunction("Ostrel.Message.OutputPrompt", (message) =>
    report.SetText(String(message.GetData())),
  );
  addReadouts(container, ui);
  open(viewIds[0]);
};
