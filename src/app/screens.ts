/** What the app's pages ask of the screen that is open, and of their own containers. */
import { ConfigurableUiManager, type TaskManager } from "../framework/screens/index.ts";
import type { MobileVylUiContainerView, MobileVylUiView } from "../framework/ui.ts";
import { CollapsibleSection } from "./widgets/CollapsibleSection.ts";

const openFrontstage = () => ConfigurableUiManager.GetManager().Frontstage();

/** The tool bars' buttons follow the app's state when they are told to. */
export function UpdateActiveTask(): void {
  openFrontstage()
    ?.GetControl<TaskManager>("taskManager")
    ?.GetActiveTask((task) => task?.Update());
}

export function IsRedlineViewerOpen(): boolean {
  return openFrontstage()?.GetFrontstageId() === "redlineViewer";
}

const followed = new WeakMap<MobileVylUiContainerView, () => void>();

/** From now on the container ends below its last view. The next call for it names another one. */
export function FinishContainer(
  container: MobileVylUiContainerView,
  lastView: MobileVylUiView,
  bottomMargin = 0,
): void {
  const fit = () => {
    const height = lastView.GetBottomPosition() - container.GetTopPosition() + bottomMargin;
    if (height === container.GetHeight()) return;
    container.SetHeight(height);
    const section = container.GetParent();
    if (section instanceof CollapsibleSection) section.UpdateHeight();
  };
  followed.get(container)?.();
  // Phones take no other height while they lay out.
  followed.set(
    container,
    container._ListenTo(lastView, "ELC", () => void container._CallLater(fit)),
  );
}
