/**
 * What the app does whichever page is open: it follows the host's messages, the screens that come and go, and the back key, and
 * hands the tool bars' commands on to the host. All of it lasts for the whole run.
 */
import { Message } from "../../framework/bridge/Message.ts";
import type { MessageHandlerFunction } from "../../framework/bridge/MessageManager.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  ConfigurableUiEvent,
  ConfigurableUiManager,
  type Frontstage,
  type ViewGroupBrowser,
} from "../../framework/screens/index.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";
import * as features from "../../gen/features.ts";
import { APPSTATE_ActiveSelectionSet, APPSTATE_GPS_State, APPSTATE_ProjectState } from "../../gen/keys.ts";
import * as names from "../../gen/messages.ts";
import { DismissKeyboard } from "../../OstrelUi/device.ts";
import { Alert } from "../../OstrelUi/dialogs/alerts.ts";
import { giveBackKeyToOverlays } from "../../OstrelUi/dialogs/overlays.ts";
import { Analytics } from "../../OstrelUi/services/Analytics.ts";
import { RelocalizeStrings } from "../../OstrelUi/text/localisation.ts";
import { findDrawer } from "../controls/drawers.ts";
import { isAnythingPicked, panes } from "../controls/panes.ts";
import { OnShowDirections } from "../directions.ts";
import { GPS } from "../GPS.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { UpdateActiveTask } from "../screens.ts";
import { HideLoadingSpinner, HideTextSpinner, ShowTextSpinner } from "../spinners.ts";
import { initializeL10n } from "./texts.ts";

const manager = () => ConfigurableUiManager.GetManager();

/** To the host's work thread. Nobody waits for the reply. */
function send(type: string, data?: unknown): void {
  MobileVyl.Messages.Send(new Message(type, data));
}

// Messages of the host.

export function OnSelectionSetChanged(message: Message): void {
  MobileVyl.AbstractUiState.SetValue(APPSTATE_ActiveSelectionSet, message.GetData()?.isSelected === true);
  UpdateActiveTask();
}
export function OnRequestDirections(): void {
  send(names.MVC_REQUEST_DIRECTIONS, {});
}
export function OnAlert(message: Message): void {
  const { message: text, title } = message.GetData() ?? {};
  if (text && title) Alert(text, null, title);
}

function onDrawerTabChanged(): void {
  if (!OrvendelUi.SkipDismissKeyboard) DismissKeyboard();
  OrvendelUi.SkipDismissKeyboard = false;
}
function onDrawerClose(): void {
  if (OrvendelUi.DrawerClosesToSkip > 0) OrvendelUi.DrawerClosesToSkip -= 1;
  else DismissKeyboard();
}

function onLanguageChanged(): void {
  // Else the kit's tables, which ask only once, would stay in the language before.
  RelocalizeStrings();
  initializeL10n().Then(() => {
    findDrawer("modelViewer")?.OnLanguageChanged();
  });
}

function updateModelItem(): void {
  const backstage = manager().Backstage();
  backstage.GetItem("model", (item) => item?.Update());
  backstage.Update();
}

const projectReady = 2;

function onProjectStateChanged(): void {
  MobileVyl.AbstractUiState.GetValue(APPSTATE_ProjectState, {}).Then((state) => {
    if (state !== projectReady) return;
    updateModelItem();
    const drawer = findDrawer();
    // People may be faster than a large model: what they have opened or picked is theirs.
    if (!drawer || drawer.IsInUse() || isAnythingPicked()) return;
    MobileVyl.Messages.SendToUiThread(new Message(names.MVC_COMMAND_HIDE_PROPERTIES_DIALOG, {}));
    drawer.Close();
  });
}

const onMessage: Record<string, MessageHandlerFunction> = {
  [names.ORVENDEL_MESSAGE_DrawerTabChanged]: onDrawerTabChanged,
  [names.ORVENDEL_MESSAGE_DrawerClose]: onDrawerClose,
  [names.MVC_COMMAND_HIDE_KEYBOARD]: DismissKeyboard,
  [names.ORVENDEL_MESSAGE_SelectionChanged]: OnSelectionSetChanged,
  [names.ORVENDEL_MESSAGE_GetDirections]: OnRequestDirections,
  [names.MVC_COMMAND_SHOW_DIRECTIONS]: OnShowDirections,
  [names.ORVENDEL_MESSAGE_Alert]: OnAlert,

  [names.ORVENDEL_MESSAGE_GPS]: (message) => GPS.RespondToMessage(message),
  [names.ORVENDEL_MESSAGE_ModelExpired]: () => manager().Frontstage("open").Open(undefined, true),
  "MVC.UiState.ProjectName.Changed": updateModelItem,
  "MVC.UiState.ProjectState.Changed": onProjectStateChanged,
  [names.ORVENDEL_MESSAGE_LoadLanguage]: onLanguageChanged,
  [names.ORVENDEL_MESSAGE_StopSpinner]: HideLoadingSpinner,
  [names.ORVENDEL_MESSAGE_ShowTextSpinner]: (message) => ShowTextSpinner(message.GetData()?.SpinnerText),
  [names.ORVENDEL_MESSAGE_StopTextSpinner]: () => HideTextSpinner(),

  // Commands for the model engine reach the layer first.
  "Orvendel.VELK.ChangesetDemo": () => send("Orvendel.Message.VELK.ChangesetDemo", {}),
  [names.ORVENDEL_MESSAGE_CancelSearch]: (message) => send(message.GetType(), message.GetData()),
  [names.MVC_REQUEST_LOCATE]: (message) => send(message.GetType(), message.GetData()),
  [names.ORVENDEL_MESSAGE_MarkupUndo]: (message) => send(message.GetType(), {}),
  [names.ORVENDEL_MESSAGE_MarkupRedo]: (message) => send(message.GetType(), {}),
  [names.ORVENDEL_MESSAGE_FitView]: (message) => send(message.GetType(), {}),
};

/** From where to look at the model, with the feature that it is reported as. */
const cameras: Record<string, [feature: string, camera: object]> = {
  [names.ORVENDEL_MESSAGE_Camera_FitIso]: [features.FTI_3D_ISO_VIEW, { Orientation: "Iso" }],
  [names.ORVENDEL_MESSAGE_Camera_Top]: [features.FTI_3D_TOP_VIEW, { Orientation: "Top" }],
  [names.ORVENDEL_MESSAGE_Camera_Front]: [features.FTI_3D_FRONT_VIEW, { Orientation: "Front" }],
  [names.ORVENDEL_MESSAGE_Camera_Right]: [features.FTI_3D_RIGHT_VIEW, { Orientation: "Right" }],
  [names.ORVENDEL_MESSAGE_Camera_Iso]: [features.FTI_3D_ISO_VIEW, { Orientation: "Iso" }],
  [names.ORVENDEL_MESSAGE_Camera_ToggleOnOff]: [features.FTI_3D_TOGGLE_CAMERA, { ToggleOnOff: "" }],
};

// Screens that come and go.

/** From the host's stop to its next start: it may have let go of what takes the messages. */
let isStopped = false;

function onFrontstageOpened(frontstage: Frontstage): void {
  if (isStopped) return;
  const id = frontstage.GetFrontstageId();
  send(names.ORVENDEL_MESSAGE_CancelSearch);
  if (id === "walk") Analytics.trackFeature(features.FTI_WALK);
  if (id === "repositories") panes.redlineProperties.find()?.SetOverrideBackButton(true);
  MobileVyl.Messages.SendToUiThread(new Message(names.ORVENDEL_MESSAGE_FrontstageOpened, { frontstage: id }));
}

function onFrontstageClosing(frontstage: Frontstage, next?: Frontstage | null): void {
  if (isStopped) return;
  const id = frontstage.GetFrontstageId();
  if (id === "redlineViewer") {
    send(names.ORVENDEL_MESSAGE_CloseMarkupControl);
    send(names.ORVENDEL_MESSAGE_SaveMarkupChanges);
    send(names.ORVENDEL_MESSAGE_ClearSelection);
    // After a visit to the repositories, Back leads to the model and not to them. Other ways lead where people want to go.
    const pane = panes.redlineProperties.find();
    if (!pane?.GetOverrideBackButton()) return;
    pane.SetOverrideBackButton(false);
    const isBack = !next || next.GetFrontstageId() === "repositories";
    if (isBack) manager().Frontstage("modelViewer").Open();
  } else if (id === "walk") {
    const startDefaultTool = () => MobileVyl.StartTool({ toolId: "Orvendel.Tool.Default" });
    MobileVylUiContext.GetContext().RequestDelayedCallback(startDefaultTool);
  }
}

function onBackstageOpened(): void {
  const context = MobileVylUiContext.GetContext();
  // Desktops may sound a signal.
  if (!context.IsWpfPlatform()) context.ForceCloseSoftKeyboard();
  // It remembers the state that it finds.
  GPS.Stop(true);
  MobileVyl.AbstractUiState.SetValue(APPSTATE_GPS_State, 0);
}

/**
 * What is open closes from the top: what lies over the screen, the menu, which the host closes, then the page. Else the menu
 * comes.
 */
function onBackKey(): boolean {
  if (giveBackKeyToOverlays()) return true;
  const backstage = manager().Backstage();
  if (backstage.IsOpen()) return false;
  if (manager().Frontstage()?.GetControl<ViewGroupBrowser>("browser")?.GoBack()) return true;
  backstage.Open();
  return true;
}

export function registerHandlers(): void {
  const { Messages } = MobileVyl;
  for (const [type, handler] of Object.entries(onMessage)) Messages.AddHandlerFunction(type, handler);
  for (const [type, [feature, camera]] of Object.entries(cameras)) {
    Messages.AddHandlerFunction(type, () => {
      Analytics.trackFeature(feature);
      send(names.ORVENDEL_MESSAGE_SetCamera, camera);
    });
  }

  const context = MobileVylUiContext.GetContext();
  if (context.IsWpfPlatform()) {
    Messages.AddHandlerFunction(names.ORVENDEL_MESSAGE_GPSPrep, () => GPS.Prep());
  }
  context.OnStop = () => {
    isStopped = true;
    return false;
  };
  context.RegisterStartMessageListener(() => {
    isStopped = false;
  });
  context.RegisterBackButtonPressedAndroidMessageListener(onBackKey);

  const { BackstageOpened, BackstageClosed, FrontstageOpened, FrontstageClosing } = ConfigurableUiEvent;
  manager().RegisterMessageListener(BackstageOpened, onBackstageOpened);
  manager().RegisterMessageListener(BackstageClosed, () => GPS.RestoreState());
  manager().RegisterMessageListener(FrontstageOpened, onFrontstageOpened);
  manager().RegisterMessageListener(FrontstageClosing, onFrontstageClosing);
}
