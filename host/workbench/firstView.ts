/** A view that the address opens has its drawer as if somebody had chosen it from the list. */
import type { OrvendelUi } from "../../src/app/OrvendelUi.ts";
import { ui } from "./ui.ts";

export function fillDrawerOnceOpen(): void {
  const { ConfigurableUiManager, ConfigurableUiEvent } = ui().configurableui;
  const manager = ConfigurableUiManager.GetManager();
  const onOpened = () => {
    if (manager.Frontstage()?.GetFrontstageId() !== "modelViewer") return;
    manager.UnregisterMessageListener(ConfigurableUiEvent.FrontstageOpened, onOpened);
    (globalThis as unknown as { OrvendelUi: typeof OrvendelUi }).OrvendelUi.FillDrawer({
      projectInfoDir: "/device/projectInfo/",
    });
  };
  manager.RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, onOpened);
}
