/** The dialogs that the layer asks for: two kinds with the host's own buttons, and one with buttons of the caller's. */
import { hostText } from "../../bridge/strings.ts";
import "./dialogs.css";
import { defineHostClass } from "../../bridge/classes.ts";
import { callObject, messageObject, releaseObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { Dialog, type DialogButton } from "./Dialog.ts";

const ok = (): DialogButton => ({ key: "ok", text: hostText("ok") });
const cancel = (): DialogButton => ({ key: "cancel", text: hostText("cancel"), isCancel: true });

/** By the layer's code for the kind. */
const buttonsOf = (kind: string): DialogButton[] => (kind === "DTC" ? [cancel(), ok()] : [ok()]);

/** What the layer takes for a yes. */
const confirmed = 1;

defineHostClass("com.quorvel.android.vyl.ScriptUi", {
  createDialog(_context: unknown, id: number, kind: string) {
    return new Dialog(buttonsOf(kind), (key) => {
      queue.add("dialog", () => messageObject(id, 0, key === "ok" ? confirmed : 0));
    });
  },

  createSpecialDialog(_context: unknown, id: number, options: string) {
    const { title, message, buttons } = JSON.parse(options);
    // Without a button nobody could close it.
    const dialog = new Dialog(buttons?.length > 0 ? buttons : [ok()], (key) => {
      queue.add("dialog", () => {
        callObject(id, "_OnOptionPicked", "Boolean", key);
        releaseObject(id);
      });
    });
    dialog.setTitle(title);
    dialog.setMessage(message);
    return dialog;
  },
});
