/** The on-screen keyboard, and the keys that reach the layer. */
import { layer } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { pressBack } from "../device/lifecycle.ts";
import { topDialog } from "../dialogs/Dialog.ts";

/**
 * Closes it and leaves the focus where it is: the next press on a text field opens it again. A touch elsewhere may
 * be the begin of scrolling: nobody wants the keyboard then.
 */
export function hideKeyboard(): void {
  const field = document.activeElement;
  if (!(field instanceof HTMLElement) || !("inputMode" in field)) return;
  const mode = field.inputMode;
  if (mode === "none") return;
  field.inputMode = "none";
  const ends = new AbortController();
  const restore = () => {
    ends.abort();
    field.inputMode = mode;
  };
  for (const end of ["pointerdown", "blur"]) field.addEventListener(end, restore, { signal: ends.signal });
}

const keyDown = 21;
const keyUp = 22;
const lockKeys = ["CapsLock", "NumLock", "ScrollLock"];

/** The whole window's keys, wherever the focus is. Escape is the back button, as a phone has it. */
export function listenToKeys(): void {
  const report = (type: number) => (event: KeyboardEvent) => {
    if (event.isComposing) return;
    const isForDialog = topDialog() !== undefined;
    if (type === keyDown && event.key === "Escape" && !event.defaultPrevented) pressBack();
    if (isForDialog) return;
    const locked = lockKeys.includes(event.key) && event.getModifierState(event.key);
    queue.enter("key", () =>
      layer.__onMobileVylScriptPlatformContextPointerEvent(
        type,
        Number(locked),
        Number(event.repeat),
        event.keyCode,
        -1,
        -1,
        0,
        0,
      ),
    );
  };
  addEventListener("keydown", report(keyDown));
  addEventListener("keyup", report(keyUp));
}
