/**
 * The layer on a host without a screen, for tests of views in Node. Importing it starts the layer, so it comes before
 * anything that makes a view.
 */
import { startFramework } from "../../src/framework/startup.ts";
import { startMessenger } from "../../src/MobileUtils/Messenger.ts";
import { startProgressManager } from "../../src/MobileUtils/ProgressManager.ts";
import { installRecordingHost } from "./installRecordingHost.ts";

export const host = installRecordingHost(globalThis);

startFramework();
startMessenger();
startProgressManager();
host.take();
