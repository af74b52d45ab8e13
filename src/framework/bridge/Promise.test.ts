/*
 * Checks the framework's promise against the engine's promise beneath it: handlers run in order
 * and late, promises inside values are followed, failures travel down the chain, and an untaken
 * rejection raises no report. The import hides the global `Promise`, so awaiting one of these goes
 * through the class's own `then`.
 */
import { expect, test } from "vitest";
import { Promise } from "./Promise.ts";

test("handlers run after the code that attached them, in order, also for promises settled at once", async () => {
  const order: string[] = [];
  const promise = new Promise<number>((resolve) => resolve(1));
  promise.Then(() => order.push("first"));
  promise.Then(() => order.push("second"));
  order.push("attached");
  await promise;
  expect(order).toEqual(["attached", "first", "second"]);
});

test("a promise is followed wherever one is met", async () => {
  const late = new Promise<string>((resolve) => setTimeout(() => resolve("late"), 1));
  expect(await Promise.Resolve(late)).toBe("late");
  expect(await Promise.Resolve(0).Then(() => late)).toBe("late");
  expect(await Promise.All([late, 2])).toEqual(["late", 2]);
  // The first entry never settles, so only `late` can decide the race.
  expect(await Promise.Race([new Promise(() => {}), late])).toBe("late");
});

test("failures of executors and handlers reject, and reach the next handler that takes them", async () => {
  const failing = new Promise(() => {
    throw new Error("no");
  });
  // `Then` has no handler for rejections here, so the error passes it by and reaches `Catch`.
  expect(await failing.Then(() => "not called").Catch((error) => error.message)).toBe("no");
  const reason = await Promise.Resolve(1)
    .Then(() => Promise.Reject("later"))
    .Catch((value) => value);
  expect(reason).toBe("later");
});

test("a rejection that nobody takes stays silent", async () => {
  const reported: unknown[] = [];
  const report = (reason: unknown) => reported.push(reason);
  process.on("unhandledRejection", report);
  Promise.Reject("dropped").Then(() => {});
  new Promise((_, reject) => reject("dropped")).then(() => {});
  // Node reports unhandled rejections only after pending microtasks, so the listener must stay on
  // across a timer.
  await new globalThis.Promise((resolve) => setTimeout(resolve, 5));
  process.off("unhandledRejection", report);
  expect(reported).toEqual([]);
});
