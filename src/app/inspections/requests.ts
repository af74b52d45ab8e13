/**
 * What the inspection pages ask of the host's inspection service. It answers each request by one message of the same type, in the
 * order of sending.
 */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import { answerInTurn } from "../../framework/bridge/signals.ts";

/** One error. */
export interface SingleError {
  type: string;
  description: string;
  /** 1: the inspection server refuses the log-in. */
  WSErrorId?: number;
}
export type ServiceErrorRecord = SingleError | { errors: { error: SingleError }[] };

export const serviceError = (description: string): SingleError => ({ type: "Error", description });

/** Gives a function that gives the request up. */
export function SendMessage(
  type: string,
  data: unknown,
  callback: (message: Message) => unknown,
): () => void {
  // The bus's own reply says only that the service has the request, whatever is in it.
  const send = () => MobileVyl.Messages.Send(new Message(type, data)).Catch(() => {});
  return answerInTurn(type, send, callback);
}

/** The same as a promise. It fails with the service's error record. */
export function ask<Answer = any>(operation: string, data: unknown = {}): Promise<Answer> {
  return new Promise((resolve, reject) => {
    SendMessage(`ZOV.Message.${operation}`, data, (message) => {
      const answer = message.GetData();
      if (answer?.error) reject(answer.error);
      else resolve(answer ?? {});
    });
  });
}

/** Nobody waits for an answer. */
export function tell(operation: string, data: unknown = {}): void {
  MobileVyl.Messages.Send(new Message(`ZOV.Message.${operation}`, data)).Catch(() => {});
}

export const HasValue = (value: unknown): boolean => value !== undefined && value !== null;
