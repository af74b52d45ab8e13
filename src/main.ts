/**
 * The layer's entry, and the one list of what is set up when. No import does anything by itself: a room that needs a start
 * exports a function for it, which has its place here.
 */
import { registerPaneMessages } from "./app/controls/paneMessages.ts";
import { openFirstFrontstage } from "./app/start/firstFrontstage.ts";
import { registerHandlers } from "./app/start/handlers.ts";
import { InitZendrySignInHandler } from "./app/start/signIn.ts";
import { initializeL10n } from "./app/start/texts.ts";
import { registerControls, setAppDefaults, startOrvendelUi } from "./app/startup.ts";
import { registerPages } from "./app/viewgroups/index.ts";
import { attempt, LOGE } from "./framework/bridge/log.ts";
import { Message } from "./framework/bridge/Message.ts";
import { MobileVyl } from "./framework/bridge/MobileVyl.ts";
import { publish } from "./framework/publish.ts";
import { startFramework } from "./framework/startup.ts";
import { ORVENDEL_COMMAND_OpenIn, ORVENDEL_MESSAGE_ScriptUiStarted } from "./gen/messages.ts";
import { startMessenger } from "./MobileUtils/Messenger.ts";
import { startProgressManager } from "./MobileUtils/ProgressManager.ts";
import { ListenForOpenIn } from "./OstrelUi/services/openIn.ts";
import { startOstrelUi } from "./OstrelUi/startup.ts";

type Step = () => unknown;

/** While the layer is evaluated: what every screen stands on, the framework first. The host can't open screens yet. */
const whileEvaluated: Step[] = [startFramework, startOstrelUi, startMessenger, startProgressManager];

/** When the host can open screens: what the app consists of, so that its pages find all of it. */
const whenDeviceIsReady: Step[] = [
  startOrvendelUi,
  registerControls,
  registerPaneMessages,
  registerPages,
  setAppDefaults,
  initializeL10n,
  onPageReady,
];

/** What the app does from then on, whichever page is open; and the first page. */
const whenPageIsReady: Step[] = [
  registerHandlers,
  InitZendrySignInHandler,
  () => ListenForOpenIn(ORVENDEL_COMMAND_OpenIn),
  openFirstFrontstage,
  () => MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_ScriptUiStarted, {})),
];

/** One that fails must not keep the app from opening. */
function run(steps: Step[]): void {
  for (const step of steps) attempt("the start", step);
}

/** The host calls it once. */
function onDeviceReady(): void {
  LOGE("onDeviceReady");
  run(whenDeviceIsReady);
}
function onPageReady(): void {
  run(whenPageIsReady);
}

for (const start of whileEvaluated) start();
publish(globalThis, { onDeviceReady, onPageReady });
