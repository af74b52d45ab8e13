/**
 * The bus to the host: requests to its work thread, each with a promise of the reply, posts to its UI thread, and the
 * signals that the host sends on its own.
 */
import { LOGW } from "./log.ts";
import { Message } from "./Message.ts";
import { mobilevyl } from "./nameSpace.ts";
import { Promise } from "./Promise.ts";

const replyType = "__mobilevyl_response_message";

/** An object that hears signals: those of the types it names, or all when it names none. */
export interface MessageHandler {
  _GetMessageTypes(): readonly string[];
  _HandleMessage(message: Message): unknown;
}

export type MessageHandlerFunction = (message: Message) => unknown;

interface Pending {
  onSuccess: (data: unknown) => void;
  onError: (data: unknown) => void;
}

interface Reply {
  __mobilevyl_message_id?: unknown;
  __mobilevyl_message_response_status?: unknown;
  __mobilevyl_message_data?: unknown;
}

export class MessageManager {
  readonly m_pendingCallbacks = new Map<string, Pending>();
  readonly m_specificMessageHandlers = new Map<string, MessageHandler[]>();
  readonly m_commonMessageHandlers: MessageHandler[] = [];
  readonly m_specificMessageHandlerFunctions = new Map<string, MessageHandlerFunction[]>();

  /** Asks the host's work thread. The promise settles with the reply's data; there is no time-out. */
  Send(message: Message): Promise<any> {
    return new Promise((onSuccess, onError) => {
      message._SetId(mobilevyl.uid());
      // First the text: data that are no JSON fail here, and wait for no reply.
      const text = JSON.stringify(message._GetJson());
      this.m_pendingCallbacks.set(message._GetId(), { onSuccess, onError });
      __sendMobileVylMessageToWorkThread(message.GetType(), text);
    });
  }

  /** Tells the host's UI thread, which doesn't reply. */
  SendToUiThread(message: Message): void {
    __sendMobileVylMessageToUiThread(message.GetType(), JSON.stringify(message.GetData()));
  }

  AddHandler(handler: MessageHandler): void {
    const types = handler._GetMessageTypes();
    if (types.length === 0) this.m_commonMessageHandlers.push(handler);
    for (const type of types) listOf(this.m_specificMessageHandlers, type).push(handler);
  }

  /** Looks under the types that the handler names now; tells whether a registration was removed. */
  RemoveHandler(handler: MessageHandler): boolean {
    const types = handler._GetMessageTypes();
    if (types.length === 0) return removeFirst(this.m_commonMessageHandlers, handler);
    let removed = false;
    for (const type of types) {
      removed = removeFirst(this.m_specificMessageHandlers.get(type), handler) || removed;
    }
    return removed;
  }

  AddHandlerFunction(type: string, handler: MessageHandlerFunction): void {
    listOf(this.m_specificMessageHandlerFunctions, type).push(handler);
  }

  RemoveHandlerFunction(type: string, handler: MessageHandlerFunction): boolean {
    return removeFirst(this.m_specificMessageHandlerFunctions.get(type), handler);
  }

  /** What the host calls with every reply and signal. A text that isn't JSON is not dispatched. */
  _OnMessageReceived(type: string, text?: string | null): void {
    let data: unknown = null;
    if (text) {
      try {
        data = JSON.parse(text);
      } catch {
        // Not the text: it may hold what is the user's.
        LOGW(`A message that is no JSON was left out: ${type}`);
        return;
      }
    }
    if (type === replyType) {
      this._HandleResponse(data as Reply | null);
      return;
    }
    const message = new Message(type, data);
    this._CallHandlers(this.m_specificMessageHandlers.get(type), message);
    this._CallHandlers(this.m_commonMessageHandlers, message);
    // Handlers take their own registration back while the message is on its way: walk copies.
    for (const handler of [...(this.m_specificMessageHandlerFunctions.get(type) ?? [])]) handler(message);
  }

  _HandleResponse(reply: Reply | null): void {
    const id = String(reply?.__mobilevyl_message_id);
    const pending = this.m_pendingCallbacks.get(id);
    if (!reply || !pending) return;
    this.m_pendingCallbacks.delete(id);
    const status = reply.__mobilevyl_message_response_status;
    if (status === "success") pending.onSuccess(reply.__mobilevyl_message_data);
    else if (status === "error") pending.onError(reply.__mobilevyl_message_data);
  }

  _CallHandlers(handlers: readonly MessageHandler[] | undefined, message: Message): void {
    for (const handler of [...(handlers ?? [])]) handler._HandleMessage(message);
  }
}

function listOf<T>(lists: Map<string, T[]>, type: string): T[] {
  let list = lists.get(type);
  if (!list) {
    list = [];
    lists.set(type, list);
  }
  return list;
}

function removeFirst<T>(list: T[] | undefined, item: T): boolean {
  const index = list?.indexOf(item) ?? -1;
  if (index < 0) return false;
  list?.splice(index, 1);
  return true;
}
