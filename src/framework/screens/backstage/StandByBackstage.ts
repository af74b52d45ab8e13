/** Stands for the backstage until the host has created it: asks for it, and hands on what was called meanwhile. */
import type { MessageListener } from "../../bridge/MessageCarrier.ts";

/** What others may do with the backstage, whether it is there or not. */
export interface BackstageOperations {
  Open(callback?: (() => unknown) | null): void;
  Close(): void;
  IsOpen(): boolean;
  Update(callback?: ((...values: any[]) => unknown) | null): void;
  GetItem(id: string, callback: (item: any) => unknown): void;
  ActivateItem(id: string): void;
  RegisterMessageListener(name: string, listener: MessageListener): void;
  _Listen(name: string, listener: MessageListener): void;
  UnregisterMessageListener(name: string, listener: MessageListener): void;
  BroadcastMessage(name: string, values?: readonly unknown[]): unknown;
}

export type DeferredBackstageCall = (backstage: BackstageOperations) => void;

export class StandByBackstage implements BackstageOperations {
  readonly #ask: (call?: DeferredBackstageCall) => void;

  /** `ask` has the host create the backstage, and calls back once it is there. */
  constructor(ask: (call?: DeferredBackstageCall) => void) {
    this.#ask = ask;
  }

  Open(callback?: (() => unknown) | null): void {
    this.#ask((backstage) => backstage.Open(callback));
  }
  Close(): void {}
  IsOpen(): boolean {
    return false;
  }
  /** A backstage updates its items when it is created. */
  Update(): void {
    this.#ask();
  }
  GetItem(id: string, callback: (item: any) => unknown): void {
    this.#ask((backstage) => backstage.GetItem(id, callback));
  }
  ActivateItem(id: string): void {
    this.#ask((backstage) => backstage.ActivateItem(id));
  }
  // Nobody would hear anything from an object that is soon replaced: listen to the manager's broadcasts instead.
  RegisterMessageListener(): void {}
  _Listen(): void {}
  UnregisterMessageListener(): void {}
  BroadcastMessage(): void {}
}
