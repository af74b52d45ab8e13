/** What a service is, and what the host lends it. */

import type { AppMessage } from "../../src/gen/vocabulary.ts";
import type { ErrorRecord } from "../../src/MobileUtils/records.ts";
import type { MessageName } from "../../src/MobileUtils/vocabulary.ts";
import { hostText } from "../bridge/strings.ts";

/** Named values. */
export interface Store {
  /** Undefined when nothing is there. */
  get(key: string): any;
  set(key: string, value: unknown): void;
}

export interface LastingStore extends Store {
  /** Drops all values whose keys begin so. */
  clear(keyStart: string): void;
}

export interface ServiceContext {
  /**
   * Survives a reload. No password, token or proxy credential goes in here. What belongs to the user has a key that begins with
   * "user.": signing out removes it.
   */
  store: LastingStore;
  /** The application state that host and layer share: who is signed in, for instance. */
  state: Store;
  /** Sends the layer a message it hasn't asked for. */
  signal(type: MessageName | AppMessage, data?: unknown): void;
  delay(ms: number): Promise<void>;
  /** The requests that are to fail, so that errors can be looked at. Of signals, those that end an upload well. */
  fail?: ReadonlySet<string>;
  /** For a request that comes now. */
  forRequest?(): ServiceContext;
  /** Somebody has worked here, and nobody is signed in now. Whoever asks has no project of his own. */
  readonly isSessionOut?: boolean;
  /** The session in which the request came has ended, or another has begun: what takes its time changes nothing any more. */
  isOver?(): boolean;
  /** That of the whole run, in a request's own context. */
  readonly run?: ServiceContext;
}

/** What a service remembers until the host ends. */
export function memory<T>(create: () => T): (context: ServiceContext) => T {
  const memories = new WeakMap<ServiceContext, T>();
  return (context) => {
    const run = context.run ?? context;
    const memory = memories.get(run) ?? create();
    memories.set(run, memory);
    return memory;
  };
}

/** Returns the reply, or throws a `ServiceError`. A signal that must follow the reply is sent after a delay of 0. */
export type Handler = (data: any, context: ServiceContext) => unknown;

/** Handlers by message name. */
export type Service = Record<string, Handler>;
export type UtilityService = { [name in MessageName]?: Handler };

/** What a handler gets when no data came with the request. */
export const noData: Readonly<Record<string, never>> = Object.freeze({});

/** Queries may fail with a record of their own kind. */
type Failure = (Partial<ErrorRecord> & { Message: string }) | { responseInfo: object };

export class ServiceError extends Error {
  readonly record: ErrorRecord | { responseInfo: object };

  constructor(record: Failure) {
    super("Message" in record ? record.Message : hostText("requestRefused"));
    this.record =
      "Message" in record
        ? { MessageTitle: hostText("error"), DescriptionTitle: hostText("details"), ...record }
        : record;
  }
}

/** What a request fails with when the user has given it up. */
export const cancelled = () => new ServiceError({ Message: hostText("requestCancelled"), WasCanceled: true });
