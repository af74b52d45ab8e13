/** Pages and panels that no menu leads to: hosts open them. The panels lie over a model, and a tap beside one closes it. */
import type { TaskManager, VylViewportControl } from "../../src/framework/screens/index.ts";
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import type { SampleScreen } from "./index.ts";
import { kit, messages } from "./ui.ts";

/**
 * Makes one button for each name, and the two lists differ in what a press does. A page is loaded
 * by its name at once. A panel needs an open model view: the press hides this screen, asks the
 * viewer for the view, and loads the panel only when the message about the opened view arrives.
 * Both listeners on that path remove themselves when they are called.
 */
const pages = ["SelectServerProject"];
const panels = ["SelectLevels", "SelectModels", "SelectView", "ShowRedlines"];
const firstView = 201;
const viewOpened = "MobileVyl.Message.ViewOpened";

export const hostPages: SampleScreen = (container, ui) => {
  const { BasicTextButton } = kit().OstrelUi;
  const { MobileVylUiViewGroup } = ui;
  const viewer = () => ui.configurableui.ConfigurableUiManager.GetManager().Frontstage("modelViewer");

  const openPanel = (name: string) => {
    const overlay = viewer().GetControl<TaskManager>("taskManager")?.m_background;
    if (!overlay) return;
    overlay.m_modal = true;
    overlay.Show();
    overlay.BringToFront();
    MobileVylUiViewGroup.LoadByName(name);
    const groups = MobileVylUiViewGroup._GetMessageHandler();
    // Takes itself off the handler first, so that listeners don't pile up with each panel that is
    // opened.
    const hide = () => {
      groups.UnregisterMessageListener("VGU", hide);
      overlay.Hide();
    };
    groups.RegisterMessageListener("VGU", hide);
  };
  const openOverModel = (name: string) => {
    const onOpened = () => {
      messages().RemoveHandlerFunction(viewOpened, onOpened);
      openPanel(name);
    };
    // Registered before `OpenView` is called below, so the message can't be missed even if it
    // comes during that call.
    messages().AddHandlerFunction(viewOpened, onOpened);
    // It covers the first frontstage, which is the model viewer.
    let screen: MobileVylUiView | null = container;
    // The container may lie inside the sample page, under a title, so the search goes up through
    // the parents. If no parent has the id, `screen` ends as null and nothing is hidden.
    while (screen && screen.GetPlatformTargetId() !== "SampleScreen") screen = screen.GetParent();
    screen?.Hide();
    viewer().GetControl<VylViewportControl>("vylView")?.OpenView(firstView);
  };

  const button = (name: string, open: (name: string) => unknown) =>
    new BasicTextButton(() => open(name), null, name);
  container.FillV(
    [
      ...pages.map((name) => button(name, (page) => MobileVylUiViewGroup.LoadByName(page))),
      ...panels.map((name) => button(name, openOverModel)),
    ].flatMap((view) => [view, 8]),
    16,
    80,
    null,
    null,
  );
};
