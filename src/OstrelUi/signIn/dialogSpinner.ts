/** The card that covers the screen while a dialog of the sign-in waits for the host, and the end of the wait. */
import type { MobileVylUiView } from "../../framework/ui.ts";
import { MobileVylUiViewGroup } from "../../framework/ui.ts";
import type { Callbacks, OnError, OnSuccess } from "../../MobileUtils/BaseHandler.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { LoadingView } from "../dialogs/LoadingView.ts";
import { noAnswer } from "../dialogs/noAnswer.ts";

export interface SpinnerOwner extends MobileVylUiView {
  m_spinner: LoadingView | null;
}

/** A dialog has one card at most, which goes with it. */
export function ShowSpinner(dialog: SpinnerOwner, message: string): void {
  if (dialog.m_spinner || dialog.__destroyed) return;
  const card = new LoadingView({ message });
  dialog.m_spinner = card;
  card.PresentCentered(MobileVylUiViewGroup.GetDefaultContainerView());
  card.StartAnimating(0);
  card._UntilEnd(dialog._UntilEnd(() => DismissSpinner(dialog)));
}

export function DismissSpinner(dialog: SpinnerOwner): void {
  const card = dialog.m_spinner;
  dialog.m_spinner = null;
  card?.Dismiss();
}

/** In milliseconds. Signing in may take long where the network is bad. */
export const patience = 30_000;

/** The requests of a dialog since it succeeded last, by their numbers. */
const openAttempts = new WeakMap<SpinnerOwner, Set<number>>();
let latestAttempt = 0;
/** Of whichever dialog. */
let latestSuccess = 0;

/**
 * The callbacks of a request for which a dialog waits. The card goes first. A host that gives no answer in time counts as a
 * failure; when it succeeds later, also when the dialog is gone, it has signed the user in or out all the same, and `onSuccess` is
 * called. Of several attempts the first that succeeds is the only one: the others, whose answers come later, are over with it. So is
 * what other dialogs have asked before: a sign-out from long ago would cost whoever has signed in since his data.
 * Without `onError` failures are shown to the user.
 */
export function awaitReply<Data>(
  dialog: SpinnerOwner,
  onSuccess: NonNullable<OnSuccess<Data>>,
  onError?: OnError,
): Callbacks<Data> {
  const fail: NonNullable<OnError> = onError ?? showError;
  latestAttempt += 1;
  const attempt = latestAttempt;
  const attempts = openAttempts.get(dialog) ?? new Set();
  openAttempts.set(dialog, attempts.add(attempt));
  let isInTime = true;
  const endWait = dialog._CallLater(() => {
    isInTime = false;
    DismissSpinner(dialog);
    fail(noAnswer());
  }, patience);
  const end = () => {
    endWait();
    if (isInTime) DismissSpinner(dialog);
  };
  return [
    (data) => {
      end();
      if (!attempts.has(attempt) || attempt < latestSuccess) return;
      attempts.clear();
      latestSuccess = attempt;
      onSuccess(data);
    },
    (error) => {
      end();
      if (isInTime && !dialog.__destroyed) fail(error);
    },
  ];
}

export const showError: NonNullable<OnError> = (error) => Messenger.global.DefaultErrorHandler(error);
