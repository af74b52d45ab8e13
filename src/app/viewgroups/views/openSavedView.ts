/** The last step on the way to a model: one of its saved views opens in the model viewer, whose drawer gets fresh panes. */
import { patience } from "../../../framework/bridge/inTime.ts";
import { attempt, LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager, type VylViewportControl } from "../../../framework/screens/index.ts";
import { MobileVylUiContext } from "../../../framework/ui.ts";
import { APPSTATE_OpenInProgress } from "../../../gen/keys.ts";
import { ORVENDEL_MESSAGE_GPSPrep } from "../../../gen/messages.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { OstrelUiProjectPicker } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import type { ModelForDrawer } from "../../controls/drawer/FillDrawer.ts";
import { Toast } from "../../controls/Toast.ts";
import { GPS } from "../../GPS.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { UpdateActiveTask } from "../../screens.ts";
import { HideLoadingSpinner, ShowLoadingSpinner } from "../../spinners.ts";
import { leavePage } from "../../widgets/ApplicationBar.ts";

/** The page that the view was chosen on has unloaded. The spinner stays until the host says that the view is drawn, or won't be. */
export function openSavedView(viewId: string, model: ModelForDrawer): void {
  ShowLoadingSpinner(true);
  MobileVyl.AbstractUiState.SetValue(APPSTATE_OpenInProgress, true);
  const context = MobileVylUiContext.GetContext();
  // Hosts don't say when a frontstage can't open. Nobody would get out from under the spinner.
  const giveUp = context.RequestDelayedCallback(() => {
    HideLoadingSpinner();
    MobileVyl.AbstractUiState.SetValue(APPSTATE_OpenInProgress, false);
    tellThatNothingOpens(leavePage);
  }, patience.answer);
  ConfigurableUiManager.GetManager()
    .Frontstage("modelViewer")
    .Open(undefined, true, () => {
      context.CancelDelayedCallback(giveUp);
      show(viewId, model);
    });
}

/** The callback runs when people have read it. */
export function tellThatNothingOpens(onRead?: () => unknown): void {
  const { Text_ExtractFailed, LABEL_Error } = OstrelUiProjectPicker.l10n;
  Alert(Text_ExtractFailed, onRead, LABEL_Error);
}
export function onViewListError(error: unknown): void {
  LOGE(`onViewListError: ${JSON.stringify(error ?? null)}`);
  tellThatNothingOpens();
}

function show(viewId: string, model: ModelForDrawer): void {
  const viewport = ConfigurableUiManager.GetManager()
    .Frontstage("modelViewer")
    .GetControl<VylViewportControl>("vylView");
  Toast.ClearAll();
  // Else the device's position would draw the picture away from the view that was chosen.
  GPS.StopFollowing();
  viewport?.CloseView();
  viewport?.OpenView(viewId);
  attempt("filling the drawer", () => OrvendelUi.FillDrawer(model));
  MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_GPSPrep, {}));
  MobileVyl.AbstractUiState.SetValue(APPSTATE_OpenInProgress, false);
  UpdateActiveTask();
  const context = MobileVylUiContext.GetContext();
  context.RequestDelayedCallback(
    () => context.GetDefaultViewContext().GetContainerView()?.RequestSystemViewLayout(),
    0,
  );
}
