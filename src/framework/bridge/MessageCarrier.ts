/** What views, contexts, view groups and screen-model objects have in common: listeners registered by message name. */

/** Returning true takes the message: listeners after it don't hear it. */
export type MessageListener = (...values: any[]) => unknown;

export class MessageCarrier {
  // Position i of both lists is one registration.
  m_messageListenerEvents: string[] = [];
  m_messageListeners: MessageListener[] = [];
  /** Set once the object is gone: ends a broadcast that is still running. */
  declare __destroyed?: boolean;

  RegisterMessageListener(name: string, listener: MessageListener): void {
    this.m_messageListenerEvents.push(name);
    this.m_messageListeners.push(listener);
  }

  /** As `RegisterMessageListener`, and sees to it that the message comes: some are sent only when somebody has asked. */
  _Listen(name: string, listener: MessageListener): void {
    this.RegisterMessageListener(name, listener);
  }

  /**
   * Calls the listeners of the name in order of registration, each with the carrier as `this`, until one returns true;
   * tells whether one did. Listeners registered meanwhile wait for the next broadcast, removed ones are not called.
   */
  BroadcastMessage(name: string, values: readonly unknown[] = []): boolean {
    const events = this.m_messageListenerEvents;
    if (!events.includes(name)) return false;
    const listeners = this.m_messageListeners.filter((_, i) => events[i] === name);
    for (const listener of listeners) {
      if (!isRegistered(this, name, listener)) continue;
      if (listener.apply(this, values as unknown[])) return true;
      if (this.__destroyed) return false;
    }
    return false;
  }

  /** Removes the listener under the name, or under every name when it is null. */
  UnregisterMessageListener(name: string | null | undefined, listener: MessageListener): void {
    for (let i = this.m_messageListeners.length - 1; i >= 0; i--) {
      if (this.m_messageListeners[i] !== listener) continue;
      if (name != null && this.m_messageListenerEvents[i] !== name) continue;
      this.m_messageListeners.splice(i, 1);
      this.m_messageListenerEvents.splice(i, 1);
    }
  }

  /** For hosts that hand messages to any carrier. Nothing takes one by default. */
  OnMessageReceived(_type: string, _data: unknown): boolean {
    return false;
  }
}

function isRegistered(carrier: MessageCarrier, name: string, listener: MessageListener): boolean {
  const events = carrier.m_messageListenerEvents;
  return carrier.m_messageListeners.some((other, i) => other === listener && events[i] === name);
}

const carrier = MessageCarrier.prototype;

/** The operations by themselves, for objects of scripts that hold the two lists but have another base. */
export const carrierOperations = {
  s_UiObject_RegisterMessageListener: carrier.RegisterMessageListener,
  s_UiObject_BroadcastMessage: carrier.BroadcastMessage,
  s_UiObject_UnregisterMessageListener: carrier.UnregisterMessageListener,
  s_UiObject_OnMessageReceived: carrier.OnMessageReceived,
};
