/*
 * Checks that listeners, delayed calls and awaited answers end with the object that asked for
 * them. The first test sets off every kind of source before and after the end and compares what
 * was heard. The other two settle promises by hand, in a chosen order, to see which answers are
 * still taken. The message item, the context and the recording host are shared by the tests, so
 * leftover listeners would show in the counts.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiViewGroup } from "../views/MobileVylUiViewGroup.ts";
import { ListeningCarrier, type Wait } from "./ListeningCarrier.ts";
import { MessageCarrier } from "./MessageCarrier.ts";
import { MobileVylUiContext } from "./MobileVylUiContext.ts";
import { Promise } from "./Promise.ts";
import { overtaken } from "./signals.ts";

const item = new MessageCarrier();
const context = MobileVylUiContext.GetContext();

/**
 * Sets off each source that listen registers for once, in the order that the first expectation
 * lists; delayed calls come last.
 */
const happen = () => {
  item.BroadcastMessage("Changed");
  host.layer.__onMobileVylMessageReceived("Signal", "{}");
  host.layer.__onMessageForMobileVylScriptUiContext(-8, 0, null, null, -1);
  host.runDelayed();
};

/** Gives what it has heard, and what ends the hearing of "Changed". */
function listen(who: ListeningCarrier) {
  const listener = who as unknown as Record<"_ListenTo" | "_ListenToMessages" | "_CallLater", any>;
  const heard: string[] = [];
  const stop: () => void = listener._ListenTo(item, "Changed", () => void heard.push("changed"));
  listener._ListenToMessages("Signal", () => heard.push("signal"));
  listener._ListenTo(context, "CBA", () => void heard.push("back"));
  listener._CallLater(() => heard.push("later"));
  return { heard, stop };
}

class Model extends ListeningCarrier {}

test.each([
  ["view", () => new MobileVylUiContainerView(), "_OnDestroy"],
  ["page", () => new MobileVylUiViewGroup(), "_OnDestroy"],
  ["model", () => new Model(), "_StopListening"],
] as const)("a %s hears until its end, whatever its hook does, and nothing is left", (_, make, end) => {
  // Counts from before the object exists, since the shared carriers may already have listeners of
  // others.
  const registered = [item.m_messageListeners.length, context.m_messageListeners.length];
  const who = make() as ListeningCarrier & { OnDestroy?(): void } & Record<typeof end, () => void>;
  // The hook fails on purpose: the listeners must be taken back all the same.
  who.OnDestroy = () => {
    throw new Error("no");
  };
  const first = listen(who);
  happen();
  expect(first.heard).toEqual(["changed", "signal", "back", "later"]);
  first.stop();
  happen();
  // The first four entries are from the earlier round. Of the new round "changed" is missing
  // because it was stopped, and "later" because a delayed call runs just once.
  expect(first.heard.slice(4)).toEqual(["signal", "back"]);

  const second = listen(who);
  who[end]();
  happen();
  expect(second.heard).toEqual([]);
  // The failing hook leaves one log entry for a view or page. The model ends through
  // _StopListening, which doesn't call the hook.
  expect(host.takeLog().length).toBe(end === "_OnDestroy" ? 1 : 0);
  if (end === "_OnDestroy") {
    // Listening after the end must leave nothing behind, and a step given to _UntilEnd then runs
    // at once.
    listen(who);
    const takeBack = vi.fn();
    (who as unknown as Record<"_UntilEnd", (step: () => void) => void>)._UntilEnd(takeBack);
    expect(takeBack).toHaveBeenCalledOnce();
  }
  expect([item.m_messageListeners.length, context.m_messageListeners.length]).toEqual(registered);
  expect(who.m_endings?.size).toBe(0);
});

test("only the answer to the latest question is taken, and none by who has gone", async () => {
  const who = new MobileVylUiContainerView();
  const taken: unknown[] = [];
  const ask = (question: string) => {
    let resolve: (answer: unknown) => void = () => {};
    let reject: (reason: unknown) => void = () => {};
    // The imported Promise hides the global one in this module; its executor's two functions are
    // kept so that the test can settle the answer later.
    const answer = new Promise<unknown>((...settle) => {
      [resolve, reject] = settle;
    });
    who._TakeLatest(
      question,
      answer,
      (value) => taken.push(value),
      (reason) => taken.push(`failed: ${reason}`),
    );
    return { resolve, reject };
  };
  const settled = async () => {
    await new Promise((resolve) => resolve()).Then(() => {});
    // Empties the list as it returns it, so each expectation sees only what came since the last.
    return taken.splice(0);
  };
  const first = ask("search");
  const second = ask("search");
  const other = ask("size");
  // The second "search" has replaced the first in the map, so "old" is dropped although its
  // promise resolves too. "size" is another name and isn't affected.
  second.resolve("new");
  first.resolve("old");
  other.reject("no");
  expect(await settled()).toEqual(["new", "failed: no"]);

  const forgotten = ask("search");
  who._ForgetQuestion("search");
  forgotten.resolve("late");
  const last = ask("size");
  who._OnDestroy();
  last.resolve("late");
  // Asked after the end: it is entered in the map, but the destroyed flag keeps its answer from
  // being taken.
  ask("size").resolve("later");
  expect(await settled()).toEqual([]);
});

test("who waits too long is told, once, and a late answer still counts unless he has gone on", async () => {
  const who = new MobileVylUiContainerView();
  const told: unknown[] = [];
  const ask = (name: string, wait: Wait, take: (value: unknown) => unknown = (value) => told.push(value)) => {
    const settle = {} as Record<"resolve" | "reject", (value: unknown) => void>;
    const answer = new Promise<unknown>((resolve, reject) => Object.assign(settle, { resolve, reject }));
    who._TakeLatest(name, answer, take, (reason) => told.push(`failed: ${reason}`), wait);
    return settle;
  };
  const settled = async () => {
    // A timer of the global kind lets whole chains of promise handlers finish, where one more
    // handler might come too early.
    await new globalThis.Promise((resolve) => setTimeout(resolve));
    return told.splice(0);
  };
  const late = { onLate: () => told.push("late") };
  const list = ask("list", { patience: 50 });
  const lost = ask("lost", { patience: 50 });
  const views = ask("views", late);
  const gone = ask("gone", late);
  const overtakenOne = ask("photo", late);
  const quick = ask("quick", late);
  quick.reject("no");
  who._ForgetQuestion("gone");
  // This reason ends the question without a word: neither onFailure nor, later, onLate is called
  // for it.
  overtakenOne.reject(overtaken);
  expect(await settled()).toEqual(["failed: no"]);
  // Runs the delayed callbacks, so the 50 ms pass without real waiting. "list" and "lost" have no
  // onLate and fail instead; "views" reports "late".
  host.runDelayed();
  expect((await settled()).sort()).toEqual([
    "failed: No answer after 50 ms",
    "failed: No answer after 50 ms",
    "late",
  ]);
  // The late rows still count. "lost" was already told of a failure, so its rejection is silent;
  // "views" had only heard onLate, so the one "failed: no" is its own.
  list.resolve("rows");
  lost.reject("no");
  views.reject("no");
  gone.resolve("too late");
  expect(await settled()).toEqual(["rows", "failed: no"]);

  // Who asks the same once more still takes the first answer.
  const slow = ask("list", {});
  // The new promise never settles, so "rows" can only come from the earlier question. It is taken
  // once, because the map now holds the combined promise and the first handler finds itself
  // replaced.
  const again = who._OrEarlier("list", new Promise<unknown>(() => {}));
  who._TakeLatest("list", again, (value) => told.push(value));
  slow.resolve("rows");
  expect(await settled()).toEqual(["rows"]);

  // An error while taking the answer is logged and also reaches onFailure, with a fixed text in
  // place of the error's own.
  const broken = ask("list", {}, () => {
    throw new Error("bad record");
  });
  broken.resolve([]);
  expect(await settled()).toEqual(["failed: The answer couldn't be taken"]);
  expect(host.takeLog().join()).toContain("bad record");
});
