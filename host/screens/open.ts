/** Starts the app's own screens, from the layout files that come with it. */
import { appState } from "../bridge/appState.ts";
import { sendSignal } from "../bridge/layer.ts";
import { definePluginAction } from "../bridge/pluginActions.ts";
import { queue } from "../bridge/queue.ts";
import { findString } from "../bridge/strings.ts";
import { appWindow } from "../native/device/appWindow.ts";
import { endDrawerMovement, whenDrawerOpens } from "../native/drawer/DrawerLayoutView.ts";
import { LayoutError } from "./Entry.ts";
import { layoutFiles } from "./files.ts";
import { standInForPage } from "./missingPage.ts";
import { Screens } from "./Screens.ts";

/** What opens unless the address says otherwise, and what lies below a modal frontstage that it names. */
const home = "modelViewer";

let screens: Screens | undefined;

/** Puts the tool bars that have the task on it. Without screens there are none. */
export function startTask(id: string): void {
  screens?.startTask(id);
}

/** Opens the frontstage. A mistake in the layout files shows on the page, in one line. */
export function openScreens(frontstageId = home): void {
  try {
    screens = new Screens({
      files: layoutFiles,
      send: sendSignal,
      later: (call) => queue.add("screens", call),
      state: appState,
      text: (nameSpace, name) => findString(nameSpace, name) ?? name,
      platform: "Android",
      endMenuMovement: endDrawerMovement,
    });
    for (const [path, name] of screens.firstPages) standInForPage(name, path);
    whenDrawerOpens(() => screens?.menuOpened());
    definePluginAction("handleUiControlRequest", screens.handleUiControlRequest);
    if (screens.isModal(frontstageId)) screens.open(home);
    screens.open(frontstageId);
    screens.initializeMenu();
  } catch (error) {
    if (!(error instanceof LayoutError || error instanceof RangeError)) throw error;
    appWindow.root.append(error.message);
  }
}
