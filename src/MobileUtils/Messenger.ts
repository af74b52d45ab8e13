/**
 * Requests to the host's utility services, matched with their replies, and the dialogs that show the errors which nobody
 * else takes, one at a time.
 */
import { attempt, LOGE } from "../framework/bridge/log.ts";
import { Message } from "../framework/bridge/Message.ts";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { mobilevyl } from "../framework/bridge/nameSpace.ts";
import { Promise } from "../framework/bridge/Promise.ts";
import { publish } from "../framework/publish.ts";
import { englishTexts } from "../gen/englishTexts.ts";
import { MU_MESSAGE_Id, MU_RESPONSE_Data, MU_RESPONSE_Error } from "./gen/keys.ts";
import { MU_SIGNAL_GlobalError } from "./gen/messages.ts";
import * as handlers from "./handlers.ts";
import type { ErrorRecord } from "./records.ts";

/** Whoever sends a request. Once it is detached, replies don't reach its callbacks any more. */
export interface Attachable {
  IsAttached(): boolean;
}

type Callback<T> = ((data: T) => unknown) | null;

const shownTexts = [
  "Message",
  "MessageTitle",
  "Description",
  "DescriptionTitle",
] as const satisfies readonly (keyof ErrorRecord)[];

const buttonTexts = ["BUTTON_Details", "BUTTON_OK"] as const;

export class _Messenger {
  /** The button texts of the error dialogs: English until the host's have arrived. */
  static L10N = englishTexts("Messaging", buttonTexts);

  /** Fetches the button texts in the user's language. */
  static LocalizeStrings(): Promise<void> {
    return MobileVyl.GetLocalizedStrings({ nameSpace: "Messaging", names: buttonTexts }).Then((texts) => {
      const { BUTTON_Details, BUTTON_OK } = _Messenger.L10N;
      _Messenger.L10N = {
        BUTTON_Details: texts.BUTTON_Details || BUTTON_Details,
        BUTTON_OK: texts.BUTTON_OK || BUTTON_OK,
      };
    });
  }

  m_id = 0;
  /** On screen, or about to be. */
  currentError: ErrorRecord | null = null;
  pendingErrors: ErrorRecord[] = [];
  areErrorsEnabled = true;

  constructor() {
    MobileVyl.Messages.AddHandlerFunction(MU_SIGNAL_GlobalError, (message) =>
      this.DefaultErrorHandler(message.GetData()?.[MU_RESPONSE_Error]),
    );
  }

  GetNextId(): number {
    this.m_id += 1;
    return this.m_id;
  }

  /**
   * Asks a service. The callbacks run before the promise settles. `onCompleted` runs for every reply, also when the
   * handler has been detached; nothing else does then, and the promise stays open. An error that has no `onError` is
   * shown to the user.
   */
  SendMessage<T = any>(
    messageType: string,
    requestData?: unknown,
    onSuccess?: Callback<T>,
    onError?: Callback<ErrorRecord>,
    handler?: Attachable | null,
    onCompleted?: (() => unknown) | null,
  ): Promise<T> {
    const id = this.GetNextId();
    return new Promise((resolve, reject) => {
      const onReply = (message: Message) => {
        const reply = message.GetData();
        if (!isReplyTo(id, reply)) return;
        MobileVyl.Messages.RemoveHandlerFunction(messageType, onReply);
        onCompleted?.();
        if (handler && !handler.IsAttached()) return;
        if (MU_RESPONSE_Data in reply) {
          onSuccess?.(reply[MU_RESPONSE_Data]);
          resolve(reply[MU_RESPONSE_Data]);
        } else if (MU_RESPONSE_Error in reply) {
          const error = reply[MU_RESPONSE_Error];
          if (onError) onError(error);
          else this.DefaultErrorHandler(error);
          reject(error);
        }
      };
      MobileVyl.Messages.AddHandlerFunction(messageType, onReply);
      // The answer is a message of the same name; the reply on the bus tells nothing.
      MobileVyl.Messages.Send(
        new Message(messageType, { [MU_MESSAGE_Id]: String(id), [MU_RESPONSE_Data]: requestData || {} }),
      ).Catch((reason) => {
        if (!(reason instanceof Error)) return;
        // It has never left: the data are no JSON.
        MobileVyl.Messages.RemoveHandlerFunction(messageType, onReply);
        LOGE(`${messageType} could not be sent: ${reason}`);
        reject(reason);
      });
    });
  }

  /** Shows an error, now or when the ones before it have been dismissed. Cancelled ones and repeats are dropped. */
  DefaultErrorHandler(error?: ErrorRecord | null): void {
    if (!error || !this.areErrorsEnabled || error.WasCanceled === true) return;
    if (this.IsCurrentErrorEqual(error)) return;
    if (this.IsErrorBeingShown()) {
      this.AddPendingError(error);
      return;
    }
    this.SetCurrentError(error);
    // The host's texts are there at once or never. Nobody waits for them: an error that isn't shown would hold up all later
    // ones.
    _Messenger.LocalizeStrings();
    Promise.Resolve().Then(() => this.ShowError(error));
  }

  /** Called with each error before its dialog is built. For subclasses. */
  OnBeforeShowError(_error: ErrorRecord): void {}

  ShowError(error: ErrorRecord): void {
    attempt("OnBeforeShowError", () => this.OnBeforeShowError(error));
    if (error.Description) this.ShowErrorOkDetails(error);
    else this.ShowErrorAlert(error.Message, error.MessageTitle);
  }

  ShowErrorOkDetails(error: ErrorRecord): void {
    const buttons = [
      { key: "OK", text: _Messenger.L10N.BUTTON_OK, isCancel: true },
      { key: "DETAILS", text: _Messenger.L10N.BUTTON_Details },
    ];
    showDialog({ title: error.MessageTitle, message: error.Message, buttons }, (key) => {
      if (key === "DETAILS") this.ShowErrorAlert(error.Description, error.DescriptionTitle);
      else this.OnErrorDismissed();
    });
  }

  ShowErrorAlert(message?: string, title?: string): void {
    const buttons = [{ key: "OK", text: _Messenger.L10N.BUTTON_OK }];
    showDialog({ title, message, buttons }, () => this.OnErrorDismissed());
  }

  SetCurrentError(error: ErrorRecord): void {
    this.currentError = error;
  }

  ClearCurrentError(): void {
    this.currentError = null;
  }

  /** Whether the error on screen reads the same. */
  IsCurrentErrorEqual(error: ErrorRecord): boolean {
    const current = this.currentError;
    return current !== null && shownTexts.every((key) => (current[key] ?? null) === (error[key] ?? null));
  }

  IsErrorBeingShown(): boolean {
    return this.currentError !== null;
  }

  AddPendingError(error: ErrorRecord): void {
    this.pendingErrors.push(error);
  }

  OnErrorDismissed(): void {
    this.ClearCurrentError();
    const next = this.pendingErrors.shift();
    if (next) this.DefaultErrorHandler(next);
  }

  /** Switches the error dialogs off and on. Promises are rejected either way. */
  SetUIErrorsEnabled(enable: boolean): void {
    this.areErrorsEnabled = enable;
  }
}

/** @deprecated Use `Messenger.global`, the only messenger of the app. */
export class Messenger {
  static global: _Messenger;

  SendMessage(...values: Parameters<_Messenger["SendMessage"]>) {
    return Messenger.global.SendMessage(...values);
  }

  DefaultErrorHandler(error: ErrorRecord): void {
    Messenger.global.DefaultErrorHandler(error);
  }
}

/** From now on errors that the host reports are shown, whichever screen is open. Hosts' scripts find the messenger and its clients. */
export function startMessenger(): void {
  Messenger.global = new _Messenger();
  publish(globalThis, { Messenger, ...handlers });
}

/** A reply without an id, or with an empty one, answers every request of its name that is waiting. */
function isReplyTo(id: number, reply: any): boolean {
  if (typeof reply !== "object" || reply === null) return false;
  const replyId = reply[MU_MESSAGE_Id];
  return replyId === undefined || replyId === "" || Number(replyId) === id;
}

interface DialogOptions {
  title?: string;
  message?: string;
  buttons: { key: string; text: string; isCancel?: boolean }[];
}

function showDialog(options: DialogOptions, onPicked: (key: string) => void): void {
  mobilevyl.ui.MobileVylUiDialog.CustomDialog(JSON.stringify(options), onPicked);
}
