/** What the typed connections share: naming a request and adding the keys that its family always carries. */
import { Message } from "./Message.ts";
import type { MessageManager } from "./MessageManager.ts";
import type { Promise } from "./Promise.ts";

export type Options = Record<string, unknown>;

/** The service singleton, as far as connections need it. */
export interface Services {
  readonly Messages: MessageManager;
}

/** Ids as text, paths as URIs. */
export const idFormat = { idFormat: "string" };
export const pathFormat = { pathFormat: "uri" };

/** Sends a request. Added keys are written into the caller's own options. */
export function request(services: Services, type: string, options?: Options, added?: Options): Promise<any> {
  const data = added ? Object.assign(options ?? {}, added) : options;
  return services.Messages.Send(new Message(type, data));
}
