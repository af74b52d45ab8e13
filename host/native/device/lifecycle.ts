/** Tells the layer when the app comes and goes, and of the back button. */
import { layer, messageObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { topDialog } from "../dialogs/Dialog.ts";
import { closeOpenDrawer } from "../drawer/DrawerLayoutView.ts";
import { appWindow } from "./appWindow.ts";

const codes = { start: -3, pause: -4, resume: -5, stop: -6, back: -8 };

const send = (code: number) => queue.add("life cycle", () => messageObject(-1, code));

/** Once the layer has been evaluated. */
export function beginLife(): void {
  queue.add("screen size", () =>
    layer.__setMobileVylScriptPlatformContextDimensions(appWindow.width, appWindow.height),
  );
  send(codes.start);
  send(codes.resume);
  document.addEventListener("visibilitychange", () => {
    const steps = document.hidden ? [codes.pause, codes.stop] : [codes.start, codes.resume];
    for (const code of steps) send(code);
  });
}

/** Calls when neither a dialog, nor the open menu, nor a listener, nor the screen took the button. */
export function pressBack(onLeave?: () => void): void {
  const dialog = topDialog();
  if (dialog) {
    dialog.pressBack();
    return;
  }
  if (closeOpenDrawer()) return;
  queue.add("back button", () => {
    if (!messageObject(-1, codes.back)) onLeave?.();
  });
}

/**
 * The browser's back button is the app's: an entry of the history stands in for it, and is put back as long as the app
 * has something to go back to.
 */
export function listenToHistory(): void {
  const hold = () => history.pushState(null, "");
  hold();
  addEventListener("popstate", () => {
    hold();
    pressBack(() => history.go(-2));
  });
}
