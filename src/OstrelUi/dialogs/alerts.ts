/** The host's own dialog with a message, for a notice or a question. */
import { MobileVylUiDialog } from "../../framework/ui.ts";
import { l10n } from "../text/l10n.ts";
import { joinOverlays } from "./overlays.ts";

interface DialogButton {
  key: string;
  text: string;
  isCancel?: true;
}

function show(
  message: string,
  title: string | null | undefined,
  buttons: DialogButton[],
  onPicked: (isOk: boolean) => unknown,
): () => void {
  const options = JSON.stringify({ title: title || "", message, buttons });
  const dismiss = MobileVylUiDialog.CustomDialog(options, (key) => onPicked(key === "OK"));
  return () => {
    if (typeof dismiss === "function") dismiss();
  };
}

const okButton = (text?: string | null): DialogButton => ({ key: "OK", text: text || l10n.BUTTON_OK });

/** Has one button. The callback is called however the dialog is closed. */
export function Alert(message: string, callback?: (() => unknown) | null, title?: string | null): void {
  show(message, title, [okButton()], () => callback?.());
}

/**
 * The callback hears whether the user agreed. What it gives closes the question, which counts as a no: for whoever asks on a page that
 * may go, as in `this._UntilEnd(Confirm(...))`. The end of the session does so, too.
 */
export function Confirm(
  message: string,
  callback?: ((isOk: boolean) => unknown) | null,
  title?: string | null,
  okLabel?: string | null,
  cancelLabel?: string | null,
): () => void {
  const cancelButton = { key: "Cancel", text: cancelLabel || l10n.BUTTON_Cancel, isCancel: true } as const;
  const leave = joinOverlays({ views: [], end: () => close() });
  const close = show(message, title, [okButton(okLabel), cancelButton], (isOk) => {
    leave();
    callback?.(isOk);
  });
  return close;
}
