/** The activity in which the app runs: the object that the layer's UI context stands for. */
import { defineHostClass, HostObject } from "../../bridge/classes.ts";
import type { ViewContext } from "../views/ViewContext.ts";

class Activity extends HostObject {
  setDefaultViewContext(context: ViewContext): void {
    context.showInWindow();
  }
  /** The browser asks the user itself when a permission is needed. */
  isPermissionGranted(_permission: string): boolean {
    return true;
  }
}

const activity = new Activity();

defineHostClass("com.quorvel.android.vyl.ScriptUiContext", {
  getActiveContext: () => activity,
  getActiveActivity: () => activity,
  isGyroAvailable: () => false,
});
