/*
 * Checks that messages which the host sends apart from its replies reach the right request, for
 * both `nextSignal` and `answerInTurn`. The tests send requests, feed messages in through the
 * recording host, and compare who heard what. Time is moved by hand and the host's delayed
 * callbacks run only on `host.runDelayed()`, so expiry and refusals come in a fixed order. The
 * queues and handlers are module state that the tests share: each test has to leave no request
 * waiting, or the next one would inherit it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import type { Message } from "./Message.ts";
import { MobileVyl } from "./MobileVyl.ts";
import { Promise } from "./Promise.ts";
import { answerInTurn, nextSignal, overtaken } from "./signals.ts";

const signal = (type: string, data: unknown) =>
  host.layer.__onMobileVylMessageReceived(type, JSON.stringify(data));
/**
 * Counts over every type, so a handler left behind under any name shows.
 */
const listeners = () =>
  [...MobileVyl.Messages.m_specificMessageHandlerFunctions.values()].reduce(
    (sum, { length }) => sum + length,
    0,
  );
/**
 * Taken before the first test, as loading the modules may already have added handlers: what counts
 * is the difference, not zero.
 */
const before = listeners();

// `setTimeout` stays real, since the tests below wait on it for promise callbacks to run.
beforeEach(() => void vi.useFakeTimers({ toFake: ["Date"] }));
afterEach(() => {
  vi.useRealTimers();
  // A queue that still holds a place keeps its handler, so a forgotten request fails here.
  expect(listeners()).toBe(before);
});

test("the next signal answers the latest question for its type, and a refused request ends it", async () => {
  const data = (message: Message) => message.GetData();
  const first = nextSignal("Photo", () => {}).Then(data, (reason) => reason);
  // The message arrives while `send` still runs. It is heard only because the handler is added
  // before sending.
  const second = nextSignal("Photo", () => signal("Photo", "at once")).Then(data);
  // The second question has been answered and its handler removed, so this one changes nothing.
  signal("Photo", "nobody's");
  expect([await first, await second]).toEqual([overtaken, "at once"]);

  // A rejected reply and a throw from `send` itself take the same way to `fail`.
  const failures = [
    nextSignal("File", () => Promise.Reject("refused")),
    nextSignal("Other", () => {
      throw "not sent";
    }),
  ];
  for (const [index, reason] of ["refused", "not sent"].entries()) {
    expect(await failures[index].Catch((failure) => failure)).toBe(reason);
  }
  // The earlier refusal has cleared the entry for this type. A good reply alone doesn't settle the
  // promise; the message does.
  const again = nextSignal("File", () => Promise.Resolve("taken"));
  await Promise.Resolve();
  signal("File", "saved");
  expect(await again.Then(data)).toBe("saved");
});

test("answers go to the requests of their name in turn, a given-up one keeping its place for a minute", async () => {
  const heard: string[] = [];
  const ask = (name: string, send = () => {}) =>
    answerInTurn("Works", send, (message) => heard.push(`${name} ${message.GetData()}`));
  ask("a", () => signal("Works", 0));
  const giveUp = ask("b");
  ask("c", () => signal("Other", 9));
  ask("d");
  giveUp();
  // The given-up request still takes 1, silently. Then 2 goes to c and 3 to d, and 4 finds no
  // queue.
  for (const number of [1, 2, 3, 4]) signal("Works", number);
  expect(heard.splice(0)).toEqual(["a 0", "c 2", "d 3"]);

  // Who asks again from within his answer waits for the next one.
  answerInTurn(
    "Works",
    () => {},
    () => ask("again"),
  );
  // The place leaves the queue before its `onAnswer` runs, so the request made inside gets a new
  // place and has to wait for 6.
  signal("Works", 5);
  expect(heard).toEqual([]);
  signal("Works", 6);
  expect(heard.splice(0)).toEqual(["again 6"]);

  vi.setSystemTime(0);
  host.take();
  const forget = ask("silent");
  vi.setSystemTime(20_000);
  forget();
  forget();
  // Sent at 0 and given up at 20 000, so 40 000 of the minute are left. Giving up twice asks for
  // one callback only.
  expect(host.take("requestDelayedCallback").map((call) => call[2])).toEqual([40_000]);
  host.runDelayed();
  ask("next");
  signal("Works", 7);
  expect(heard.splice(0)).toEqual(["next 7"]);

  // Nobody has given this one up, but the host may have lost it.
  ask("lost");
  // The lost request is now 80 seconds old, past its minute, so the newer one goes first. With no
  // likely place left, 9 falls back to the oldest.
  vi.setSystemTime(100_000);
  ask("newer");
  for (const number of [8, 9]) signal("Works", number);
  expect(heard.splice(0)).toEqual(["newer 8", "lost 9"]);
});

test("a refused request leaves its place, and tells only who still waits", async () => {
  const told: unknown[] = [];
  const fail = (reason: unknown) => told.push(reason);
  const taken = vi.fn();
  answerInTurn("Works", () => Promise.Reject("refused"), taken, fail);
  // Given up at once, so its refusal must reach nobody.
  answerInTurn("Works", () => Promise.Reject("unheard"), taken, fail)();
  answerInTurn("Works", () => Promise.Resolve(), taken, fail);
  await new globalThis.Promise((resolve) => setTimeout(resolve));
  // The two refused places are passed over, though they are older and still in the queue. Nothing
  // is told yet, as a refusal waits for its delayed callback.
  signal("Works", 1);
  expect([told, taken.mock.calls.length]).toEqual([[], 1]);
  host.runDelayed();
  expect([told, taken.mock.calls.length]).toEqual([["refused"], 1]);
  // The host may have refused only the request, and send the message.
  answerInTurn("Works", () => Promise.Reject("unknown"), taken, fail);
  await new globalThis.Promise((resolve) => setTimeout(resolve));
  signal("Works", 2);
  // The message has already emptied the place, so the callback finds nothing to leave and tells no
  // failure.
  host.runDelayed();
  expect([told.length, taken.mock.calls.length]).toEqual([1, 2]);
});

test.each(["before", "after"])(
  "a request that the host has lost doesn't take the next one's answer, when the host replies %s it",
  async (order) => {
    const heard: string[] = [];
    const reply = () => new globalThis.Promise<void>((resolve) => setTimeout(resolve));
    const ask = (name: string, isLost = false) => {
      let answer = () => {};
      const giveUp = answerInTurn(
        "Works",
        () =>
          new Promise((resolve) => {
            // A lost request keeps its reply open for good. The others hand out `resolve`, which
            // has to be set before `ask` returns.
            if (!isLost) answer = resolve;
          }),
        (message) => heard.push(`${name} ${message.GetData()}`),
      );
      return { giveUp, answer };
    };
    const send = async (data: string, { answer }: { answer(): void }) => {
      // Here "1" first goes to the lost request, the oldest. The reply to `late` then shows whose
      // it was, and passes it on to that silent place, so "2" is left for `again`.
      if (order === "after") signal("Works", data);
      answer();
      await reply();
      if (order === "before") signal("Works", data);
    };
    ask("lost", true).giveUp();
    const late = ask("late");
    late.giveUp();
    const again = ask("again");
    const other = ask("other");
    await send("1", late);
    await send("2", again);
    await send("3", other);
    expect(heard).toEqual(["again 2", "other 3"]);
    // When replies come first, the lost place is still queued; its give-up callback removes it.
    host.runDelayed();
  },
);

test("a request that the host has replied to, and never answers, gives way like any other", async () => {
  const heard: string[] = [];
  const ask = (name: string) =>
    answerInTurn(
      "Works",
      () => Promise.Resolve(),
      (message) => heard.push(`${name} ${message.GetData()}`),
    );
  ask("lost");
  await new globalThis.Promise((resolve) => setTimeout(resolve));
  // The reply renewed the time of the lost request, and exactly a minute later it no longer counts
  // as likely.
  vi.setSystemTime(Date.now() + 60_000);
  ask("newer");
  await new globalThis.Promise((resolve) => setTimeout(resolve));
  for (const number of [1, 2]) signal("Works", number);
  expect(heard).toEqual(["newer 1", "lost 2"]);
});

test("a reply doesn't bring a message that came before its request", async () => {
  const heard: string[] = [];
  const ask = (name: string, send = () => {}) =>
    answerInTurn("Works", send, (message) => heard.push(`${name} ${message.GetData()}`));
  ask("first");
  signal("Works", 1);
  // Message 1 went out without a reply, but this request wasn't in the queue then, so its reply
  // doesn't claim it.
  ask("second", () => Promise.Resolve());
  await new globalThis.Promise((resolve) => setTimeout(resolve));
  signal("Works", 2);
  expect(heard).toEqual(["first 1", "second 2"]);
});
