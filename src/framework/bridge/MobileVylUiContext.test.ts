/*
 * Drives the one activity context through the host's numeric codes and checks its listeners,
 * hooks, delayed callbacks and script loading. All tests share that context, so event flags and
 * the names of loaded scripts outlast the test that set them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiContext } from "./MobileVylUiContext.ts";
import { mobilevyl } from "./nameSpace.ts";

const context = MobileVylUiContext.GetContext();
const tell = (code: number, ...values: number[]) =>
  host.layer.__onMessageForMobileVylScriptUiContext(code, values[0], values[1], null, -1);

beforeEach(() => {
  host.answers = {};
  host.take();
});

test("the back button goes to the listeners in order, then to the hook", () => {
  const order: string[] = [];
  const first = () => void order.push("first");
  let taken = true;
  // The push gives the new length, which is above 0, so the result is whatever "taken" holds.
  const second = () => order.push("second") > 0 && taken;
  context.RegisterBackButtonPressedAndroidMessageListener(first);
  context.RegisterBackButtonPressedAndroidMessageListener(second);
  context.OnBackButtonPressedAndroid = () => order.push("hook");

  expect(tell(-8)).toBe(1);
  taken = false;
  // Nobody took the event, so the hook's own result comes back: its push is the fifth entry, after
  // two from the first press and two from this one.
  expect(tell(-8)).toBe(5);
  expect(order).toEqual(["first", "second", "first", "second", "hook"]);

  context.UnregisterBackButtonPressedAndroidMessageListener(first);
  context.UnregisterBackButtonPressedAndroidMessageListener(second);
  context.OnBackButtonPressedAndroid = () => 0;
  expect(tell(-8)).toBe(0);
});

test("a plain registration for the start is heard once someone has used the event's own", () => {
  const order: string[] = [];
  context.RegisterMessageListener("CST", () => void order.push("plain"));
  tell(-3);
  expect([order, context.IsStopped()]).toEqual([[], false]);
  // Sets the start event's flag, which nothing clears. An earlier test that did this would make
  // the first check above fail.
  context.RegisterStartMessageListener(() => void order.push("own"));
  tell(-6);
  expect([order, context.IsStopped()]).toEqual([[], true]);
  tell(-3);
  expect(order).toEqual(["plain", "own"]);
});

test("another screen size reaches the hook unless a listener takes it", () => {
  const hook = vi.fn();
  context.OnAvailableScreenSizeChangeAndroid = hook;
  expect(tell(-15, 0, -300)).toBe(0);
  const take = () => true;
  context.RegisterScreenChangeAndroidMessageListener(take);
  expect(tell(-15, 0, 300)).toBe(1);
  context.UnregisterScreenChangeAndroidMessageListener(take);
  // The change of 300 was taken by the listener, so the hook saw only the first one.
  expect(hook.mock.calls).toEqual([[0, -300]]);
});

test("a delayed callback runs once, or never when cancelled, and leaves nothing", () => {
  const registered = mobilevyl.s_objectInterfaces.size;
  const call = vi.fn();
  const cancelled = vi.fn();
  const id = context.RequestDelayedCallback(call);
  const other = context.RequestDelayedCallback(cancelled, 250);
  expect(host.take("requestDelayedCallback").map(([, ...values]) => values.slice(0, 2))).toEqual([
    [id, 0],
    [other, 250],
  ]);
  // Cancelling only marks the entry. It leaves the registry when the host runs it, which is why
  // the size is compared after that.
  context.CancelDelayedCallback(other);
  host.runDelayed();
  context.CancelDelayedCallback(id);
  // A second run by the host finds the id gone and must not call again.
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(id, 0);
  expect([call.mock.calls.length, cancelled.mock.calls.length]).toEqual([1, 0]);
  expect(mobilevyl.s_objectInterfaces.size).toBe(registered);
});

test("a script file runs once, even when it asks for itself; one that fails may run again", () => {
  const done = vi.fn();
  host.answers.executeScriptFromFile = () => context.ExecuteScript("a.js", done);
  context.ExecuteScript("a.js", done);
  context.ExecuteScript("a.js", done);
  // One call from the file's request for itself, one from the outer call and one from the repeat,
  // which doesn't run the file.
  expect(done).toHaveBeenCalledTimes(3);

  host.answers.executeScriptFromFile = () => {
    throw new Error("broken file");
  };
  expect(() => context.ExecuteScript("b.js", done)).toThrow("broken file");
  host.answers = {};
  context.ExecuteScript("b.js", done);
  expect(done).toHaveBeenCalledTimes(4);
  // The failure took b.js off the loaded set, so it ran again; a.js stayed on it.
  expect(host.take("executeScriptFromFile").map(([, path]) => path)).toEqual(["a.js", "b.js", "b.js"]);
});
