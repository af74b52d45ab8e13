/** Tells the layer when the app comes and goes, and of the back button. */
import { messageObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { topDialog } from "../dialogs/Dialog.ts";
import { closeOpenDrawer, whenDrawerOpens } from "../drawer/DrawerLayoutView.ts";
import { closeOpenPicker } from "../lists/SpinnerView.ts";
import { appWindow } from "./appWindow.ts";

const codes = { start: -3, pause: -4, resume: -5, stop: -6, back: -8 };

const send = (code: number) => queue.add("life cycle", () => messageObject(-1, code));

/** Once the layer has been evaluated. */
export function beginLife(): void {
  appWindow.beginReporting();
  send(codes.start);
  send(codes.resume);
  watchMenu();
  document.addEventListener("visibilitychange", () => {
    const steps = document.hidden ? [codes.pause, codes.stop] : [codes.start, codes.resume];
    for (const code of steps) send(code);
  });
}

/** Whether Back was the last thing that the user did, and whether it was when the menu opened. */
let isBackLast = false;
let isMenuFromBack = false;

function watchMenu(): void {
  const onOther = () => {
    isBackLast = false;
  };
  for (const name of ["pointerdown", "keydown"]) addEventListener(name, onOther, { capture: true });
  whenDrawerOpens(() => {
    isMenuFromBack = isBackLast;
  });
}

/**
 * Closes what is open, from the top: dialogs and pickers are the host's own, all else is the layer's. What it leaves is the
 * menu, which closes unless Back itself has opened it: then the app is left.
 */
export function pressBack(onLeave?: () => void): void {
  isBackLast = true;
  const dialog = topDialog();
  if (dialog) {
    dialog.pressBack();
    return;
  }
  if (closeOpenPicker()) return;
  queue.add("back button", () => {
    if (messageObject(-1, codes.back)) return;
    const isLeaving = onLeave && isMenuFromBack;
    if (isLeaving || !closeOpenDrawer()) onLeave?.();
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
