/*
 * Sends pointer events through the host layer to a view and records which handlers run, and
 * whether before or after the release. Time passes only by `host.runDelayed()`, which runs the
 * callback that ends a series of clicks. The log shows whether a cut-off listener was reported.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContext, MobileVylUiView } from "../../framework/ui.ts";

beforeEach(() => {
  host.answers = { getWidthNoLayout: () => 100, getHeightNoLayout: () => 40 };
});

/** A view that writes down what its handlers are called for. */
function create() {
  const view = new MobileVylUiView();
  const heard: string[] = [];
  view.SetOnDoubleClickHandler(
    () => heard.push("old double"),
    () => heard.push("old select"),
  );
  // Replaces the handlers but starts no second click series, which would call each of them twice.
  view.SetOnDoubleClickHandler(
    () => heard.push("double"),
    () => heard.push("select"),
  );
  let eventId = 0;
  const report = (type: number, id: number) =>
    host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 5, 5, 0, view.GetId(), id, 5, 5);
  return {
    view,
    press(isTouch: boolean) {
      eventId += 1;
      report(isTouch ? 0 : 12, eventId);
      // Parts what the press caused from what the release caused.
      heard.push("up");
      report(isTouch ? 2 : 14, eventId);
      return heard.splice(0);
    },
  };
}

test("a mouse selects with one click and acts with two, as long as both come in time", () => {
  // The first press selects at once, as no click is counted yet. On the second, one click is
  // already counted, so going down does nothing and the release makes it two.
  const { press } = create();
  expect([press(false), press(false)]).toEqual([
    ["select", "up"],
    ["up", "double"],
  ]);
  host.runDelayed();
  expect(press(false)).toEqual(["select", "up"]);
  host.runDelayed();
  expect(press(false)).toEqual(["select", "up"]);
  host.runDelayed();
  expect([press(true), press(true)]).toEqual([["up"], ["up"]]);
  expect(host.takeLog()).toEqual([]);
});

test("a listener that takes the events first is reported", () => {
  const view = new MobileVylUiView();
  view.RegisterPointerDownMessageListener(() => true);
  view.SetOnDoubleClickHandler(vi.fn(), vi.fn());
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(12, 5, 5, 0, view.GetId(), 99, 5, 5);
  expect(host.takeLog()).toEqual([expect.stringContaining("RegisterPointerDownMessageListener")]);
});

test("a press gesture is heard always, but on the desktop only from fingers", () => {
  // The platform is asked when `SetOnPressGesture` is called, so the answer has to be set before
  // that.
  const isWpf = vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform");
  for (const desktop of [false, true]) {
    isWpf.mockReturnValue(desktop);
    const { view, press } = create();
    const onPress = vi.fn();
    view.SetOnPressGesture(onPress);
    for (const isTouch of [false, true]) {
      // The pointer goes down before the tap is reported, because on the desktop the gesture looks
      // at whether the last press was a touch.
      press(isTouch);
      view._OnTapGesture(isTouch);
    }
    expect(onPress).toHaveBeenCalledTimes(desktop ? 1 : 2);
  }
  isWpf.mockRestore();
});
