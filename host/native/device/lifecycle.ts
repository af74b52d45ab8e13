/** Tells the layer when the app comes and goes, and of the back button. */
import { messageObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { hostText } from "../../bridge/strings.ts";
import { topDialog } from "../dialogs/Dialog.ts";
import { closeOpenDrawer } from "../drawer/DrawerLayoutView.ts";
import { closeOpenPicker } from "../lists/SpinnerView.ts";
import { appWindow } from "./appWindow.ts";

const codes = { start: -3, pause: -4, resume: -5, stop: -6, back: -8 };

const send = (code: number) => queue.add("life cycle", () => messageObject(-1, code));

/** Once the layer has been evaluated. */
export function beginLife(): void {
  appWindow.beginReporting();
  send(codes.start);
  send(codes.resume);
  watchLeaving();
  document.addEventListener("visibilitychange", () => {
    const steps = document.hidden ? [codes.pause, codes.stop] : [codes.start, codes.resume];
    for (const code of steps) send(code);
  });
}

/** In milliseconds. */
const leavingTime = 2000;
/** Says that Back now leaves. While it stands there, that is so. */
let notice: HTMLElement | null = null;

function offerToLeave(): void {
  const line = document.createElement("div");
  line.className = "leaving";
  line.role = "status";
  line.textContent = hostText("leaveApp");
  notice = line;
  appWindow.root.append(line);
  setTimeout(() => notice === line && stopLeaving(), leavingTime);
}
function stopLeaving(): void {
  notice?.remove();
  notice = null;
}
/** Whoever does something else meanwhile stays. */
function watchLeaving(): void {
  // The browser's own Back may be a button of the mouse, or keys.
  const isBack = (event: PointerEvent | KeyboardEvent) =>
    event instanceof PointerEvent ? event.button === 3 : event.altKey || event.metaKey;
  const onPress = (event: PointerEvent | KeyboardEvent) => {
    if (!isBack(event)) stopLeaving();
  };
  addEventListener("pointerdown", onPress, { capture: true });
  addEventListener("keydown", onPress, { capture: true });
}

/**
 * Closes what is open, from the top: dialogs and pickers are the host's own, all else is the layer's. What it leaves is the
 * menu. Once that has closed, another Back leaves the app, but only at once: nobody loses his view, his selection or his
 * measurement by one press too many.
 */
export function pressBack(onLeave?: () => void): void {
  if (notice && onLeave) {
    stopLeaving();
    onLeave();
    return;
  }
  const dialog = topDialog();
  if (dialog) {
    dialog.pressBack();
    return;
  }
  if (closeOpenPicker()) return;
  queue.add("back button", () => {
    if (messageObject(-1, codes.back)) return;
    closeOpenDrawer();
    if (onLeave) offerToLeave();
  });
}

/**
 * The browser's back button is the app's: an entry of the history stands in for it, to which the app returns as long as it has
 * something to go back to. Firefox and Safari pass over entries that came without a press: this one comes with the first, and serves
 * for good.
 */
export function listenToHistory(): void {
  const hold = () => {
    if (!history.state && navigator.userActivation.hasBeenActive) history.pushState("inUse", "");
  };
  // A frame, as the sign-in page is, keeps the presses on it to itself: with the first, the window loses the focus.
  for (const name of ["pointerup", "keydown", "blur"]) {
    addEventListener(name, () => setTimeout(hold), { capture: true });
  }
  addEventListener("popstate", ({ state }) => {
    if (state) return;
    let leaves = false;
    pressBack(() => {
      leaves = true;
    });
    if (leaves) history.back();
    else history.forward();
  });
}
