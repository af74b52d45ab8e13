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
  onPicked: (key: string) => unknown,
): () => void {
  const options = JSON.stringify({ title: title || "", message, buttons });
  const dismiss = MobileVylUiDialog.CustomDialog(options, onPicked);
  return () => {
    if (typeof dismiss === "function") dismiss();
  };
}

const okButton = (text?: string | null): DialogButton => ({ key: "OK", text: text || l10n.BUTTON_OK });

/**
 * Has one button. The callback is called however the dialog is closed, but not when the session's end closes it: what would follow is
 * none of the next user's.
 */
export function Alert(message: string, callback?: (() => unknown) | null, title?: string | null): void {
  let hasEnded = false;
  const leave = joinOverlays({
    views: [],
    end: () => {
      hasEnded = true;
      leave();
      close();
    },
  });
  const close = LastingAlert(
    message,
    () => {
      leave();
      if (!hasEnded) callback?.();
    },
    title,
  );
}
/** Stays when the session ends. Gives the function that closes it. */
export function LastingAlert(
  message: string,
  callback?: (() => unknown) | null,
  title?: string | null,
): () => void {
  return show(message, title, [okButton()], () => callback?.());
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
  const close = show(message, title, [okButton(okLabel), cancelButton], (key) => {
    leave();
    callback?.(key === "OK");
  });
  return close;
}

interface SavingQuestion {
  title: string;
  message: string;
  yes: string;
  no: string;
  cancel: string;
}

const getSavingQuestion = (): SavingQuestion => ({
  title: "",
  message: l10n.TEXT_SaveChanges,
  yes: l10n.BUTTON_Yes,
  no: l10n.BUTTON_No,
  cancel: l10n.BUTTON_Cancel,
});

/** Before people leave what they have changed. Neither runs when they want to stay. Gives the function that closes the question. */
export function AskToSave(
  save: () => unknown,
  leave: () => unknown,
  { title, message, yes, no, cancel } = getSavingQuestion(),
): () => void {
  const buttons: DialogButton[] = [
    { key: "Yes", text: yes },
    { key: "No", text: no },
    { key: "Cancel", text: cancel, isCancel: true },
  ];
  return show(message, title, buttons, (key) => {
    if (key === "Yes") save();
    if (key === "No") leave();
  });
}
