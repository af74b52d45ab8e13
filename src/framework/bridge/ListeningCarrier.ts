/**
 * A message carrier that listens as well. All that it listens to and waits for ends with it, in one place, so nobody keeps a
 * listener in order to take it back. Views and view groups are such carriers; other objects that extend this class call
 * `_StopListening` at their end.
 */
import { firstOf, inTime } from "./inTime.ts";
import { attempt } from "./log.ts";
import { MessageCarrier, type MessageListener } from "./MessageCarrier.ts";
import type { MessageHandlerFunction } from "./MessageManager.ts";
import { MobileVyl } from "./MobileVyl.ts";
import { mobilevyl } from "./nameSpace.ts";
import type { Promise } from "./Promise.ts";
import { overtaken } from "./signals.ts";

type HeardCarrier = Pick<MessageCarrier, "_Listen" | "UnregisterMessageListener">;

/** How long people are kept waiting. */
export interface Wait {
  /** In milliseconds; without it, as `inTime`. */
  patience?: number;
  onLate?: () => unknown;
}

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

  /** Hears a signal of the host's. What fails in the listener keeps the signal from nobody else. */
  _ListenToMessages(type: string, listener: MessageHandlerFunction): () => void {
    // The bus still calls those that stop while a signal is on its way.
    const hear: MessageHandlerFunction = (message) => {
      if (this.m_endings?.has(end)) attempt(`a listener to ${type}`, () => listener(message));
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
   * is gone. When taking it goes wrong, that is logged and counts as a failure, so whatever shows that something is awaited
   * ends in `onFailure`.
   *
   * With `wait`, people learn that nothing has come in time: `onLate` runs, or `onFailure` where there is none, which then isn't
   * called for a later failure again. An answer that comes after that still counts; who has gone on calls `_ForgetQuestion`.
   */
  _TakeLatest<Answer>(
    question: string,
    answer: Promise<Answer>,
    onAnswer: (answer: Answer) => unknown,
    onFailure?: (reason: any) => unknown,
    wait?: Wait,
  ): void {
    this.m_awaited ??= new Map();
    this.m_awaited.set(question, answer);
    const isAwaited = () => !this.__destroyed && this.m_awaited?.get(question) === answer;
    const isLatest = () => isAwaited() && this.m_awaited?.delete(question);
    const what = `the answer to "${question}"`;
    const fail = (reason: unknown) => attempt(what, () => onFailure?.(reason));
    let isTold = false;
    answer.Then(
      (value) => {
        if (isLatest() && !attempt(what, () => onAnswer(value))) fail("The answer couldn't be taken");
      },
      (reason) => {
        if (isLatest() && !isTold && reason !== overtaken) fail(reason);
      },
    );
    if (!wait) return;
    // After the lines above: they have taken what failed in time.
    inTime(answer, wait.patience).Then(null, (reason) => {
      if (!isAwaited()) return;
      isTold = !wait.onLate;
      if (wait.onLate) attempt(what, wait.onLate);
      else fail(reason);
    });
  }
  /**
   * For who asks the same once more, having waited in vain: the answer to `again`, or the one that is still to come to the latest
   * question of that name, whichever is first.
   */
  _OrEarlier<Answer>(question: string, again: Promise<Answer>): Promise<Answer> {
    const earlier = this.m_awaited?.get(question) as Promise<Answer> | undefined;
    return earlier ? firstOf(earlier, again) : again;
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
    if (this.m_endings) for (const end of this.m_endings) end();
    this.m_awaited?.clear();
  }
}
