/**
 * A model to move about in: its saved views, and a row of tools. Taps select or measure; what comes of it shows at the bottom.
 */
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import { appState } from "../bridge/appState.ts";
import { receivePost } from "../bridge/messages.ts";
import { session } from "../model/session.ts";
import { runningToolKey } from "../screens/TaskManager.ts";
import { gpsStateKey } from "../services/tracking.ts";
import type { SampleScreen } from "./index.ts";
import { messages, type Ui } from "./ui.ts";

const viewIds = [101, 102, 103, 201, 202, 203, 204, 205, 301];

const tools = {
  Select: "Orvendel.Tool.Default",
  Distance: "Ostrel.Tool.MeasureDistance",
  Area: "Ostrel.Tool.MeasureArea2d",
  Place: "Orvendel.Tool.CoordinateReadout",
  Walk: "VylPlatform.Tool.View.WalkMobile",
};

/** The native viewport under the layer's plain container. */
function createViewport(ui: Ui) {
  class SampleViewport extends ui.MobileVylUiContainerView {
    static override readonly PlatformViewClass = "com.quorvel.android.vyl.PortableUiVylView";
    static override readonly PlatformViewProxyClass =
      "com.quorvel.android.vyl.PortableUiVylView$PortableUiVylViewProxy";
  }
  const viewport = new SampleViewport();
  const proxy = viewport.GetPlatformViewProxy() as unknown as { View_OpenView(id: number): void };
  return { viewport, open: (id: number) => proxy.View_OpenView(id) };
}

/** Off, shown, in the middle, and off again. */
function nextPosition(): void {
  const state = (Number(appState.get(gpsStateKey)) + 1) % 3;
  receivePost(`Orvendel.Message.GPS${state ? "Start" : "Stop"}`);
  appState.set(gpsStateKey, state);
}

/** Forward until the next press. */
function nextStep(): void {
  const key = "VylViewingTools.State.ViewWalkMobile.Travel";
  appState.set(key, appState.get(key) ? 0 : 1.5);
}

export const model: SampleScreen = (container, ui) => {
  const { viewport, open } = createViewport(ui);
  container.AddView(viewport);
  viewport.SetPlatformTargetId("viewport");
  viewport.SetBackgroundColor(236, 240, 243);

  const addRow = (top: number, width: number, buttons: [label: string, id: string, press: () => void][]) => {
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
  };
  addRow(
    0,
    41,
    viewIds.map((id) => [String(id), `view ${id}`, () => open(id)]),
  );
  addRow(32, 53, [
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
  session.onChange((change) => {
    if (change === "selection") report.SetText(session.selected?.name ?? "Nothing is selected");
  });
  messages().AddHandlerFunction("Ostrel.Message.OutputPrompt", (message) =>
    report.SetText(String(message.GetData())),
  );
  open(viewIds[0]);
};
