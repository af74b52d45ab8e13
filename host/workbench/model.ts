/** A model to move about in, with its saved views. Taps select, and what was tapped shows at the bottom. */
import type { MobileVylUiButton } from "../../src/framework/ui.ts";
import { session } from "../model/session.ts";
import type { SampleScreen } from "./index.ts";
import type { Ui } from "./ui.ts";

const viewIds = [101, 102, 103, 201, 202, 203, 204, 205, 301];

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

export const model: SampleScreen = (container, ui) => {
  const { viewport, open } = createViewport(ui);
  container.AddView(viewport);
  viewport.SetPlatformTargetId("viewport");
  viewport.SetBackgroundColor(236, 240, 243);

  let before: MobileVylUiButton | undefined;
  for (const id of viewIds) {
    const button = new ui.MobileVylUiButton();
    container.AddView(button);
    button.SetPlatformTargetId(`view ${id}`);
    button.SetLabel(String(id));
    button.SetWidth(40);
    button.SetHeight(32);
    if (before) button.AlignLeftToRight(before, 2);
    before = button;
    button.OnPressed(() => open(id));
  }
  const report = new ui.MobileVylUiTextView();
  container.AddView(report);
  report.SetPlatformTargetId("report");
  report.SetWidth(400);
  report.SetHeight(20);
  report.AlignBottomToBottom(container, 12);
  report.AlignLeftToLeft(container, 12);
  session.onChange((change) => {
    if (change === "selection") report.SetText(session.selected?.name ?? "Nothing is selected");
  });
  open(viewIds[0]);
};
