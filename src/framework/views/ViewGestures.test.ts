/*
 * These tests drive a single view through the host's pointer entry point and through its own
 * switches, and check who is told and what goes back to the host. Each test starts with a new view
 * and an emptied record of host calls. The hooks write into a list, so order is tested as well as
 * arrival.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";

let view: MobileVylUiView;
beforeEach(() => {
  view = new MobileVylUiView();
  host.take();
});

/**
 * Plays the host: the type number picks the gesture, the rest stays fixed.
 */
const report = (type: number) =>
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 1, 2, 0, view.GetId(), 1, 1, 2);

test("a tap is told to the ancestors first, from the outermost on", () => {
  const heard: string[] = [];
  const outer = new MobileVylUiContainerView();
  const inner = new MobileVylUiContainerView();
  outer.AddView(inner);
  inner.AddView(view);
  for (const [name, ancestor] of Object.entries({ outer, inner })) {
    const ofClass = ancestor._OnChildPressGesture;
    ancestor._OnChildPressGesture = (child, isTouch) => {
      // The class's method climbs to the parent before the name is noted. Without this call the
      // tap would end at inner.
      ofClass.call(ancestor, child, isTouch);
      if (child === view) heard.push(name);
    };
  }
  view.OnPressGesture = () => heard.push("view");
  report(7);
  expect(heard).toEqual(["outer", "inner", "view"]);
});

test("swipes, long presses and scrolling reach their hooks", () => {
  const heard: string[] = [];
  view.OnLongPressGesture = () => heard.push("long press");
  view.OnLeftToRightSwipeGesture = () => heard.push("right");
  view.OnRightToLeftSwipeGesture = () => heard.push("left");
  view.OnTopToBottomSwipeGesture = () => heard.push("down");
  view.OnBottomToTopSwipeGesture = () => heard.push("up");
  view._OnScroll = (x, y) => heard.push(`scroll ${x},${y}`);
  // In the order of the expected list: 6 is the long press, 16 to 19 the swipes, 15 the scroll.
  for (const type of [6, 16, 17, 18, 19, 15]) report(type);
  expect(heard).toEqual(["long press", "right", "left", "down", "up", "scroll 1,2"]);
});

test("a view that listens for gestures takes touches: without a background it gets a transparent one", () => {
  view.SetDisablePointerEvents();
  view.RegisterPlatformTargetPressGestureListener();
  view.SetBackgroundColor(7);
  // The colour 7 is already set, so this registration sends none.
  view.RegisterSystemViewLeftToRightSwipeGestureListener();
  expect([view.IsDisablePointerEventsSet(), view.GetBackgroundColor()]).toEqual([false, 7]);
  expect(host.take()).toEqual([
    ["View_SetDisableTouches", true],
    ["View_SetDisableTouches", false],
    ["View_SetBackgroundColor", 0],
    ["View_SetEnableGestures", true],
    ["View_SetBackgroundColor", 7],
    ["View_SetDisableTouches", false],
    ["View_SetEnableGestures", true],
  ]);
});
