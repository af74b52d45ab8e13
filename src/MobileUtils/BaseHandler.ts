/** The base of every client of a utility service: one class a service, one request an operation. */
import type { Promise } from "../framework/bridge/Promise.ts";
import type { _Messenger, Attachable } from "./Messenger.ts";
import type { ErrorRecord } from "./records.ts";
import type { MessageName, Payload } from "./vocabulary.ts";

export type OnSuccess<T> = ((data: T) => unknown) | null;
export type OnError = ((error: ErrorRecord) => unknown) | null;
export type OnCompleted = (() => unknown) | null;

/** What operations take after their own arguments. */
export type Callbacks<T = unknown> = [onSuccess?: OnSuccess<T>, onError?: OnError];
export type CallbacksWithCompletion<T = unknown> = [...Callbacks<T>, onCompleted?: OnCompleted];

export class BaseHandler implements Attachable {
  readonly m_messenger: _Messenger;
  m_isAttached = true;

  constructor(messenger: _Messenger) {
    this.m_messenger = messenger;
  }

  /** From now on replies reach only `onCompleted`, also those to requests under way. */
  Detach(): void {
    this.m_isAttached = false;
  }

  IsAttached(): boolean {
    return this.m_isAttached;
  }

  /** Sends a request of this handler. */
  protected _Request<T>(
    name: MessageName,
    payload?: Payload,
    onSuccess?: OnSuccess<T>,
    onError?: OnError,
    onCompleted?: OnCompleted,
  ): Promise<T> {
    return this.m_messenger.SendMessage(name, payload, onSuccess, onError, this, onCompleted);
  }
}
