/** Starts the app's own screens, from the layout files that come with it. */
import { appState } from "../bridge/appState.ts";
import { sendSignal } from "../bridge/layer.ts";
import { onPost } from "../bridge/messages.ts";
import { definePluginAction } from "../bridge/pluginActions.ts";
import { queue } from "../bridge/queue.ts";
import { findString } from "../bridge/strings.ts";
import { viewports } from "../model/viewports.ts";
import { appWindow } from "../native/device/appWindow.ts";
import { endDrawerMovement, whenDrawerOpens } from "../native/drawer/DrawerLayoutView.ts";
import { showLinks } from "../workbench/links.ts";
import { LayoutError } from "./Entry.ts";
import { layoutFiles } from "./files.ts";
import type { Request } from "./LayerObject.ts";
import { standInForPage } from "./missingPage.ts";
import { Screens } from "./Screens.ts";

/** What lies below a modal frontstage that is the first to open. */
const home = "modelViewer";

let screens: Screens | undefined;

/**
 * Reads the layout files: there is time for it while the layer is on its way. A mistake in them shows on the page, in one line.
 */
export function readScreens(): void {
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
    viewports.onOpened = ({ is3d }) =>
      screens?.startTask(is3d ? "Orvendel.Task.Navigate3d" : "Orvendel.Task.Navigate");
  } catch (error) {
    if (!(error instanceof LayoutError)) throw error;
    appWindow.root.append(error.message);
  }
}

/**
 * From now on the layer opens screens. The first one that it asks for is replaced by the named one, if there is a name; for one
 * that doesn't exist the page lists those that do. Calls back when the first page shows.
 */
export function startScreens(firstId: string | null | undefined, onFirstPage: () => void): void {
  if (!screens) return;
  for (const [path, name] of screens.firstPages) standInForPage(name, path);
  whenDrawerOpens(() => screens?.menuOpened());
  const isKnown = !firstId || screens.frontstageIds.includes(firstId);
  if (!isKnown) showLinks("frontstage", screens.frontstageIds);
  definePluginAction("handleUiControlRequest", answerRequests(screens, isKnown ? firstId : null));
  afterFirstPage(() => {
    // Else a swipe would find no menu.
    screens?.initializeMenu();
    onFirstPage();
  });
}

/** Once it has been painted. The layer tells of each frontstage when that stands. */
function afterFirstPage(call: () => void): void {
  let isFirst = true;
  onPost("Orvendel.Message.FrontstageOpened", () => {
    if (isFirst) whenPainted(call);
    isFirst = false;
  });
}

/** Once anything shows: a page's content may take longer than its frame. A window that is hidden paints nothing. */
function whenPainted(call: () => void): void {
  const go = () => {
    observer.disconnect();
    clearTimeout(patience);
    setTimeout(call);
  };
  const observer = new PerformanceObserver((list) => {
    if (list.getEntriesByName("first-contentful-paint").length > 0) go();
  });
  const patience = setTimeout(go, 1000);
  observer.observe({ type: "paint", buffered: true });
}

function answerRequests(screens: Screens, firstId?: string | null) {
  const isModal = firstId ? screens.isModal(firstId) : false;
  let isFirst = true;
  return (request: Request) => {
    if (!isFirst || request.requestId !== "openFrontstage") return screens.handleUiControlRequest(request);
    isFirst = false;
    if (isModal) screens.open(home);
    return screens.handleUiControlRequest({ ...request, frontstageId: firstId ?? request.frontstageId });
  };
}
