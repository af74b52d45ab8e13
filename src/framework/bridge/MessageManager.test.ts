/*
 * Checks the bus against two host functions that only record what they are given, with a new bus
 * and an empty record for each test. Replies and signals are fed in by hand through the bus's
 * receiving method. A request sent here settles only when a reply carries its id, so a test
 * answers before it awaits.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Message } from "./Message.ts";
import { MessageManager } from "./MessageManager.ts";

const reply = "__mobilevyl_response_message";
let bus: MessageManager;
let sent: Array<{ type: string; text: string | undefined }>;

beforeEach(() => {
  bus = new MessageManager();
  sent = [];
  const send = (type: string, text?: string) => void sent.push({ type, text });
  Object.assign(globalThis, {
    __sendMobileVylMessageToWorkThread: send,
    __sendMobileVylMessageToUiThread: send,
  });
});

/**
 * Holds only until the next send, as the id is read from the newest text.
 */
const lastId = (): string => JSON.parse(sent.at(-1)?.text ?? "{}").__mobilevyl_message_id;

function answer(id: unknown, status: string, data?: unknown): void {
  const text = JSON.stringify({
    __mobilevyl_message_id: id,
    __mobilevyl_message_response_status: status,
    __mobilevyl_message_data: data,
  });
  bus._OnMessageReceived(reply, text);
}

test("a reply settles the request of its id, once", async () => {
  const first = bus.Send(new Message("A", { x: 1 }));
  const firstId = lastId();
  const second = bus.Send(new Message("B"));
  expect(JSON.parse(sent[0].text ?? "")).toEqual({
    __mobilevyl_message_data: { x: 1 },
    __mobilevyl_message_id: firstId,
  });
  expect(JSON.parse(sent[1].text ?? "")).toEqual({ __mobilevyl_message_id: lastId() });

  answer(lastId(), "error", "no");
  // Ids match as whole strings: without the js_ prefix no entry is found, so the request goes on
  // waiting for the reply below.
  answer(firstId.slice("js_".length), "success", "bare number");
  answer(firstId, "success", "yes");
  answer(firstId, "success", "again");
  expect(await first).toBe("yes");
  expect(await second.Catch((reason) => reason)).toBe("no");
  expect(bus.m_pendingCallbacks.size).toBe(0);
});

test("signals reach the type's objects, then the common ones, then the functions", () => {
  const order: string[] = [];
  const object = (name: string, types: string[]) => ({
    _GetMessageTypes: () => types,
    _HandleMessage: (message: Message) => order.push(`${name} ${message.GetData()}`),
  });
  const once = (message: Message) => {
    order.push(`once ${message.GetData()}`);
    // Takes itself out during the walk. Were the list not copied, "function" would move from index
    // 1 to 0 and be skipped.
    bus.RemoveHandlerFunction("S", once);
  };
  // Naming S twice makes two registrations, hence two calls a signal. One removal clears both, so
  // a second finds nothing.
  const twice = object("twice", ["S", "S"]);
  bus.AddHandlerFunction("S", once);
  bus.AddHandlerFunction("S", (message) => order.push(`function ${message.GetData()}`));
  bus.AddHandler(object("common", []));
  bus.AddHandler(twice);

  bus._OnMessageReceived("S", "1");
  expect(order).toEqual(["twice 1", "twice 1", "common 1", "once 1", "function 1"]);

  order.length = 0;
  expect(bus.RemoveHandler(twice)).toBe(true);
  expect(bus.RemoveHandler(twice)).toBe(false);
  bus._OnMessageReceived("S", "");
  expect(order).toEqual(["common null", "function null"]);
});

test("what isn't a message changes nothing, and is told without what was in it", async () => {
  const warn = vi.fn();
  vi.stubGlobal("__logw", warn);
  const heard = vi.fn();
  bus.AddHandlerFunction(reply, heard);
  bus.AddHandlerFunction("S", heard);
  const pending = bus.Send(new Message("A"));
  // Only "{" fails to parse and warns. The empty text becomes null, and as none of the others has
  // an id, the lookup is for "undefined" and finds no request.
  for (const text of ["{", "", "null", "[]", "7", "{}"]) bus._OnMessageReceived(reply, text);
  bus._OnMessageReceived("S", "not JSON");
  expect(heard).not.toHaveBeenCalled();
  expect(warn).toHaveBeenCalledTimes(2);
  expect(warn.mock.lastCall?.join()).toMatch(/ S$/);
  answer(lastId(), "success", 1);
  expect(await pending).toBe(1);
});

test("a post to the UI thread carries the bare data and waits for nothing", () => {
  bus.SendToUiThread(new Message("P", [1, 2]));
  // JSON.stringify gives undefined, not a string, when there are no data.
  bus.SendToUiThread(new Message("P"));
  expect(sent).toEqual([
    { type: "P", text: "[1,2]" },
    { type: "P", text: undefined },
  ]);
  expect(bus.m_pendingCallbacks.size).toBe(0);
});
