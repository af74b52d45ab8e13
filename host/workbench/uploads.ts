/** The way of the open model's markup into a repository. It begins here while the app has no list of markup. */
import { appState } from "../bridge/appState.ts";
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

const modelName = "VylMapsApp.UiState.ModelName";

export const uploads: SampleScreen = (container, ui) => {
  const upload = () => {
    if (!appState.get(modelName)) appState.set(modelName, "Pump House.vornix");
    const parameters = {
      lastPageName: appState.get(modelName),
      uploadMarkup: true,
      uploadOrigin: "modelViewer",
    };
    ui.MobileVylUiViewGroup.LoadByName("Repositories", null, parameters);
    ui.configurableui.ConfigurableUiManager.GetManager().Frontstage("repositories").Open();
  };
  const { BasicTextButton } = kit().OstrelUi;
  container.FillV([new BasicTextButton(upload, null, "Upload to server")], 16, 80, 16, null);
};
