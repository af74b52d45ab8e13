/**
 * What the host works at while people wait under "Saving...": it tells by signals how far it is. When it refuses the request, or
 * says nothing for too long, people are told, and can go on.
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import { ListeningCarrier } from "../../../framework/bridge/ListeningCarrier.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ORVENDEL_MESSAGE_StopTextSpinner } from "../../../gen/messages.ts";
import type { AppMessage } from "../../../gen/vocabulary.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../../MobileUtils/records.ts";
import { whenSessionEnds } from "../../../OstrelUi/services/session.ts";
import { l10n } from "../../../OstrelUi/text/l10n.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { HideTextSpinner, ShowTextSpinner } from "../../spinners.ts";

/** Whoever hears the last signal calls `end`. */
type Listeners = { [Name in AppMessage]?: (message: Message, end: () => void) => unknown };

/** Gives the function that ends it early: nobody wants the answer then. */
export function startHostWork(request: Message, listeners: Listeners, onFailure?: () => unknown): () => void {
  const work = new ListeningCarrier();
  let isOver = false;
  let stopTimer = () => {};
  const end = () => {
    if (isOver) return;
    isOver = true;
    work._StopListening();
    HideTextSpinner();
  };
  let isForgotten = false;
  const fail = (error: unknown) => {
    if (isForgotten) return;
    Messenger.global.DefaultErrorHandler(isErrorRecord(error) ? error : unknownError());
    if (isOver) return;
    end();
    onFailure?.();
  };
  const wait = (longest = patience.work) => {
    stopTimer();
    if (!isOver) stopTimer = work._CallLater(() => fail(null), longest);
  };
  for (const [type, listener] of Object.entries(listeners)) {
    work._ListenToMessages(type, (message) => {
      listener(message, end);
      // It is at work. Some hosts speak once for each file, and a film takes its time.
      wait(5 * patience.work);
    });
  }
  // A host that ends the waiting has told people why, if anything is wrong. The last signal may still come. Uploads keep their clock:
  // the next one waits for their end.
  if (!onFailure) work._ListenToMessages(ORVENDEL_MESSAGE_StopTextSpinner, () => stopTimer());
  const leave = whenSessionEnds(() => {
    isForgotten = true;
    end();
  });
  work._UntilEnd(leave);
  ShowTextSpinner(OrvendelUi.l10n.LABEL_SavingDotDotDot);
  wait();
  // A host may end the waiting before it says why nothing was saved.
  MobileVyl.Messages.Send(request).Then(null, fail);
  return end;
}

const isErrorRecord = (error: unknown): error is ErrorRecord =>
  typeof error === "object" && error !== null && "Message" in error;

/** It need not be the connection: most of this work is done on the device. */
const unknownError = (): ErrorRecord => ({
  MessageTitle: l10n.LABEL_Error,
  Message: l10n.OSTREL_UnknownError,
});
