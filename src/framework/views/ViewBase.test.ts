/*
 * Checks how a view comes into being and how it talks to the host afterwards. The recording host
 * shows the calls of the constructor in order, and a small derived class notes when each of its
 * hooks runs. The tests then compare full views with inert ones and with ones that have no native
 * view, and follow messages from the host and calls declared by a class.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "./PlatformViewProxy.ts";

beforeEach(() => {
  // Answers outlive a test unless they are dropped here, and one test below sets its own.
  host.answers = {};
  host.take();
  host.takeReleased();
});

class Marker extends MobileVylUiView {
  static override readonly ViewType: number = 77;
  static override readonly PlatformViewClass: string = "some.host.Marker";
  /**
   * `declare` keeps this from becoming a real field. One would be set up after the base
   * constructor returns and could wipe the steps that the hooks have noted by then.
   */
  declare m_steps: string[];

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_steps = ["defaults"];
  }
  override _CreatePlatformTarget(existing: MobileVylUiView | null): void {
    super._CreatePlatformTarget(existing);
    this.m_steps.push("native view");
  }
  override _ApplyThemesForCreate(): void {
    super._ApplyThemesForCreate();
    this.m_steps.push("themes");
  }
}

test("a view is made together with its native view, to which it gives its id first", () => {
  const view = new MobileVylUiView();
  // The id has to go first, since the host ties it to the view that it makes next. The handle from
  // `createPortableUiView` only serves to get the proxy and is then released.
  expect(host.take()).toEqual([
    ["setTmpValues", mobilevyl.s_context?.GetPlatformTarget(), view.GetId()],
    ["createPortableUiView", mobilevyl.s_context?.GetAndroidActivity()],
    ["getPortableUiViewProxy"],
    ["View_OnCreate"],
  ]);
  expect(host.takeReleased()).toEqual([{ madeBy: "createPortableUiView" }]);
  expect(mobilevyl.s_views.get(view.GetId())).toBe(view);
  expect(view.GetViewContext()).toBe(mobilevyl.s_context?.GetDefaultViewContext());
});

test("a derived class's defaults come before its native view and its themes, and its statics count", () => {
  const marker = new Marker();
  expect(marker.m_steps).toEqual(["defaults", "native view", "themes"]);
  expect([marker.m_platformTargetType, marker.GetPlatformViewClass()]).toEqual([77, "some.host.Marker"]);
});

test("without a view type the object is inert; without a native view it is known, and tells the host nothing", () => {
  // Null makes the constructor return right after `_SetDefaults`, so this one is neither
  // registered nor themed. With -1 it goes on and skips just the native view.
  const inert = new Marker(null);
  const bare = new Marker(-1);
  inert.SetPlatformTargetId("inert");
  for (const view of [inert, bare]) {
    view.SetPlatformTargetId("none");
    view.SetOpacity(0.5);
    view.SetXTranslation(10);
    // Opacity and translation are kept without a native view, but the target id stays "-1",
    // because its setter returns before storing anything.
    expect([view.GetPlatformTargetId(), view.m_opacity, view.GetXTranslation()]).toEqual(["-1", 0.5, 10]);
    expect([view.GetViewContext(), view.GetPlatformTarget(), view.GetWidth()]).toEqual([null, null, 0]);
  }
  expect(host.take()).toEqual([]);
  expect([inert.m_steps, bare.m_steps]).toEqual([["defaults"], ["defaults", "themes"]]);
  // Ids are handed out as the fields are set up, before the view type is looked at, so the inert
  // object uses one up too.
  expect(bare.GetId()).toBeGreaterThan(inert.GetId());
  expect([mobilevyl.s_views.has(inert.GetId()), mobilevyl.s_views.has(bare.GetId())]).toEqual([false, true]);
});

test("the host learns whether a long press was taken, through its message to the view", () => {
  const view = new MobileVylUiView();
  const send = (type: number) =>
    host.layer.__onMessageForMobileVylScriptUiContext(type, "", "", "", view.GetId());
  // -13 is the long press message. With no handler it is answered with undefined, just like type
  // 5, which stays unanswered even once there is a handler.
  expect([send(-13), send(5)]).toEqual([undefined, undefined]);
  view.OnLongPressGesture = () => true;
  expect([send(-13), send(5)]).toEqual([1, undefined]);
});

test("a class declares its host calls; a name declared again serves all views", () => {
  const calls = { MarkIt: "int", ReadMark: ["", "double"] } as const;
  const marks = hostCalls(calls);
  // The calls are declared for `Marker`, yet a plain view can make them below.
  declareHostCalls(Marker, calls);
  const view = new MobileVylUiView();
  host.take();
  host.answers.View_ReadMark = () => 4.5;
  marks.MarkIt(view, 3);
  expect([marks.ReadMark(view), host.takeByView()]).toEqual([
    4.5,
    [
      [view.GetId(), "View_MarkIt", 3],
      [view.GetId(), "View_ReadMark"],
    ],
  ]);
  // The host would still answer 4.5 here, but an inert view has no proxy to run the call on.
  expect(marks.ReadMark(new MobileVylUiView(null))).toBeUndefined();
});
