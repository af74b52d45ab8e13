/**
 * The layer's entry, and the one list of what is set up when. No import does anything by itself: a room that needs a start
 * exports a function for it, which has its place here.
 */
import { startFramework } from "./framework/startup.ts";
import { startMessenger } from "./MobileUtils/Messenger.ts";
import { startProgressManager } from "./MobileUtils/ProgressManager.ts";
import { startOstrelUi } from "./OstrelUi/startup.ts";

/**
 * While the layer is evaluated: what every screen stands on, the framework first. The host can't open screens yet. What
 * needs them, or asks the host for texts and settings, doesn't belong here but into a second list below, for when the host is
 * ready.
 */
const whileEvaluated: (() => void)[] = [startFramework, startOstrelUi, startMessenger, startProgressManager];

for (const start of whileEvaluated) start();
