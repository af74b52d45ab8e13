/**
 * Signals of the host heard by name, one handler for each name and owner. Whatever the owner does not take back ends with it:
 * views, pages and all that extends `ListeningCarrier` have these operations.
 */
import { ListeningCarrier } from "../../framework/bridge/ListeningCarrier.ts";
import type { Message } from "../../framework/bridge/Message.ts";
import { extend } from "./extend.ts";

declare module "../../framework/bridge/ListeningCarrier.ts" {
  interface ListeningCarrier {
    /** By message name, what ends the hearing. */
    m_boundEventListeners?: Map<string, () => void>;
    /** The callback has the owner as `this`. An earlier one for the name goes. */
    AddBoundEventListener(messageName: string, callback: (this: this, message: Message) => unknown): void;
    /** The same for a callback that is bound already. */
    AddPreBoundEventListener(messageName: string, preBoundCallback: (message: Message) => unknown): void;
    RemoveBoundEventListener(messageName: string): void;
    RemoveAllBoundEventListeners(): void;
  }
}

export function addBoundListeners(): void {
  extend(ListeningCarrier, {
    AddBoundEventListener(messageName, callback) {
      this.AddPreBoundEventListener(messageName, callback.bind(this));
    },
    AddPreBoundEventListener(messageName, preBoundCallback) {
      this.RemoveBoundEventListener(messageName);
      this.m_boundEventListeners ??= new Map();
      this.m_boundEventListeners.set(messageName, this._ListenToMessages(messageName, preBoundCallback));
    },
    RemoveBoundEventListener(messageName) {
      this.m_boundEventListeners?.get(messageName)?.();
      this.m_boundEventListeners?.delete(messageName);
    },
    RemoveAllBoundEventListeners() {
      for (const messageName of [...(this.m_boundEventListeners?.keys() ?? [])]) {
        this.RemoveBoundEventListener(messageName);
      }
    },
  });
}
