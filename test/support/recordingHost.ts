/**
 * The layer on a host without a screen, for tests of views in Node. Importing it starts the layer, so it comes before
 * anything that makes a view.
 */
import { tellMisuse } from "../../host/bridge/misuse.ts";
import { startFramework } from "../../src/framework/startup.ts";
import { ViewThemes } from "../../src/framework/views/ViewThemes.ts";
import { startMessenger } from "../../src/MobileUtils/Messenger.ts";
import { startProgressManager } from "../../src/MobileUtils/ProgressManager.ts";
import { installRecordingHost } from "./installRecordingHost.ts";

export const host = installRecordingHost(globalThis);

startFramework();
startMessenger();
startProgressManager();
tellMisuse();

// The base constructor's last step. A field with a value in its declaration would wipe what was set until then: here it
// fails with "Cannot redefine property".
const apply = ViewThemes.prototype._ApplyThemesForCreate;
ViewThemes.prototype._ApplyThemesForCreate = function (this: ViewThemes & Record<string, unknown>) {
  apply.call(this);
  // Values that stand on a prototype are among them; hooks there may be replaced.
  for (const name in this) {
    const value = this[name];
    const isField = Object.hasOwn(this, name) || typeof value !== "function";
    if (isField)
      Object.defineProperty(this, name, { value, writable: true, enumerable: true, configurable: false });
  }
};
host.take();
