/*
 * Checks the viewport against a recording host: whatever a view asks of the host is read back with
 * `host.take`, which also empties the record between steps. Traffic the other way takes two
 * routes. Answers to list requests are handed straight to the view's response methods, while
 * signals go through the layer's message entry and so reach every viewport that still listens.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiVylView } from "../ui.ts";

const signal = (type: string, data?: object) =>
  host.layer.__onMobileVylMessageReceived(type, data ? JSON.stringify(data) : "");
const answer = (status: unknown, response: unknown) => JSON.stringify({ status, response });

test("each kind of list settles its own oldest request, and those left at the end call nobody", () => {
  const heard: unknown[] = [];
  const view = new MobileVylUiVylView(0);
  const callbacks = (name: string) =>
    [
      (found: unknown) => heard.push([name, found]),
      (error: unknown) => heard.push([name, "failed", error]),
    ] as const;
  view.RequestLevelDisplayList({ orderBy: "Name" }, ...callbacks("levels 1"));
  view.RequestLevelDisplayList(null, ...callbacks("levels 2"));
  view.RequestDisplayedModelList(null, ...callbacks("models 1"));
  view.RequestDisplayedModelList(null, ...callbacks("models 2"));
  // The levels were asked for first, yet this answer takes "models 1", since each kind has its own
  // queue. A status of 1 counts as success just like true.
  view._OnDisplayedModelListResponseReceived(answer(false, "no"));
  view._OnLevelDisplayListResponseReceived(answer(true, ["a"]));
  view._OnLevelDisplayListResponseReceived(answer(1, ["b"]));
  const expected = [
    ["models 1", "failed", "no"],
    ["levels 1", ["a"]],
    ["levels 2", ["b"]],
  ];
  expect(heard).toEqual(expected);
  host.take();
  // "models 2" is still waiting here and must stay silent; the second call must not close the view
  // again.
  view._OnDestroy();
  view._OnDestroy();
  expect(host.take("View_CloseView")).toHaveLength(1);
  expect(heard).toEqual(expected);
});

test("whether a view is open is the host's to say, for all viewports", () => {
  const [one, two] = [new MobileVylUiVylView(0), new MobileVylUiVylView(1)];
  const [onOpened, onClosed] = [vi.fn(), vi.fn()];
  two.RegisterMessageListener("opened", onOpened);
  two.RegisterMessageListener("closed", onClosed);
  host.take();
  // Missing ids become -1 and "203" becomes a number, but the last is above
  // `Number.MAX_SAFE_INTEGER`, so parsing would round it and it goes on as text.
  for (const id of [undefined, null, 0, "203", "9007199254740993"]) one.Open(id);
  expect(host.take()).toEqual([-1, -1, 0, 203, "9007199254740993"].map((id) => ["View_OpenView", id]));
  expect(one.IsOpen()).toBe(false);
  signal("MobileVyl.Message.ViewOpened", { viewId: "7" });
  expect([one.IsOpen(), two.IsOpen()]).toEqual([true, true]);
  expect(onOpened.mock.calls).toEqual([[two, { viewId: "7" }]]);
  // Its handler is gone after this, so the closing signal reaches `two` alone and `one` keeps its
  // last state.
  one._OnDestroy();
  signal("MobileVyl.Message.ViewClosed");
  expect([one.IsOpen(), two.IsOpen()]).toEqual([true, false]);
  expect(onClosed.mock.calls).toEqual([[two]]);
});
