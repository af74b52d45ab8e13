/**
 * A message carrier that listens as well. All that it listens to and waits for ends with it, in one place, so nobody keeps a
 * listener in order to take it back. Views and view groups are such carriers; other objects that extend this class call
 * `_StopListening` at their end.
 */
import { attempt } from "./log.ts";
import { MessageCarrier, type MessageListener } from "./MessageCarrier.ts";
import type { MessageHandlerFunction } from "./MessageManager.ts";
import { MobileVyl } from "./MobileVyl.ts";
import { mobilevyl } from "./nameSpace.ts";
import type { Promise } from "./Promise.ts";

type HeardCarrier = Pick<MessageCarrier, "_Listen" | "UnregisterMessageListener">;

export class ListeningCarrier extends MessageCarrier {
  /** Made with the first one. */
  declare m_endings?: Set<() => void>;
  /** The latest request under each name that is still to be answered. */
  declare m_awaited?: Map<string, object>;

  // Each gives a function that ends it early, and does nothing for an object that is gone.

  /** Hears a message of another carrier. */
  _ListenTo(carrier: HeardCarrier, name: string, listener: MessageListener): () => void {
    if (!this.__destroyed) carrier._Listen(name, listener);
    return this._UntilEnd(() => carrier.UnregisterMessageListener(name, listener));
  }

  /** Hears a signal of the host's. */
  _ListenToMessages(type: string, listener: MessageHandlerFunction): () => void {
    // The bus still calls those that stop while a signal is on its way.
    const hear: MessageHandlerFunction = (message) => {
      if (this.m_endings?.has(end)) listener(message);
    };
    const end = this._UntilEnd(() => MobileVyl.Messages.RemoveHandlerFunction(type, hear));
    if (!this.__destroyed) MobileVyl.Messages.AddHandlerFunction(type, hear);
    return end;
  }

  /** Calls after the delay in milliseconds; without one, after the work that runs now. */
  _CallLater(callback: () => unknown, delay?: number): () => void {
    if (this.__destroyed) return () => {};
    const id = mobilevyl.s_context?.RequestDelayedCallback(() => {
      end();
      callback();
    }, delay);
    const end = this._UntilEnd(() => id !== undefined && mobilevyl.s_context?.CancelDelayedCallback(id));
    return end;
  }

  /**
   * Takes the answer to the latest question of that name: none that a newer question has overtaken, and none once this object
   * is gone. What goes wrong while it is taken is logged.
   */
  _TakeLatest<Answer>(
    question: string,
    answer: Promise<Answer>,
    onAnswer: (answer: Answer) => unknown,
    onFailure?: (reason: any) => unknown,
  ): void {
    this.m_awaited ??= new Map();
    this.m_awaited.set(question, answer);
    const take = <Value>(handler?: (value: Value) => unknown) => {
      return (value: Value) => {
        if (this.__destroyed || this.m_awaited?.get(question) !== answer) return;
        this.m_awaited.delete(question);
        attempt(`the answer to "${question}"`, () => handler?.(value));
      };
    };
    answer.Then(take(onAnswer), take(onFailure));
  }
  /** The question has become idle: its answer isn't wanted any more. */
  _ForgetQuestion(question: string): void {
    this.m_awaited?.delete(question);
  }

  /**
   * For whatever else must be taken back: the function runs once, when what this gives is called or at the object's end. For an
   * object that is gone it runs now.
   */
  _UntilEnd(takeBack: () => unknown): () => void {
    const end = () => {
      if (this.m_endings?.delete(end)) attempt("taking back what was listened to", takeBack);
    };
    this.m_endings ??= new Set();
    this.m_endings.add(end);
    if (this.__destroyed) end();
    return end;
  }

  _StopListening(): void {
    for (const end of this.m_endings ?? []) end();
    this.m_awaited?.clear();
  }
}
