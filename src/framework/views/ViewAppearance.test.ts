/*
 * Runs the appearance setters of a view against a recording host and compares the calls that reach
 * it, with their order and arguments. Taking the calls also empties the record, so a test takes
 * once after its setup to leave only what it wants to check. The table covers single setters; the
 * tests after it cover what the view keeps between calls, such as corners, border, gradient and
 * opacity.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { Borders, Corners, LinearGradientOrientation } from "../bridge/enums.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiLinearGradient } from "./MobileVylUiLinearGradient.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { MobileVylUiVirtualView } from "./MobileVylUiVirtualView.ts";

let view: MobileVylUiView;
beforeEach(() => {
  view = new MobileVylUiView();
  host.take();
});

/**
 * The lowest byte is alpha and the top bit is set, so `| 0` turns 4278190335 into -16776961, the
 * signed form that the host gets. Alpha 128 in place of 255 makes the number smaller by 127.
 */
const red = 0xff0000ff | 0;

test.each<[string, (view: MobileVylUiView) => void, unknown[][]]>([
  ["an opaque colour", (v) => v.SetBackgroundColor(255, 0, 0), [["View_SetBackgroundColor", red]]],
  [
    "a colour with alpha",
    (v) => v.SetBackgroundColor(255, 0, 0, 128),
    [["View_SetBackgroundColor", red - 127]],
  ],
  ["a packed colour", (v) => v.SetBackgroundColor(0xff0000ff), [["View_SetBackgroundColor", red]]],
  ["an opacity above 1", (v) => v.SetOpacity(1.5), [["View_SetOpacity", 1]]],
  ["an opacity below 0", (v) => v.SetOpacity(-0.2), [["View_SetOpacity", 0]]],
  ["all corners", (v) => v.SetCornerRadius(8), [["View_SetCornerRadius", 8, 15]]],
  ["some corners", (v) => v.SetCornerRadius(8, Corners.Top), [["View_SetCornerRadius", 8, 3]]],
  [
    "a border, whose colour comes first",
    (v) => {
      // Each border setter sends width, colour and sides together. Here width and sides are still
      // 0, so the first call carries only the colour; the second repeats it with width 2 and side
      // 8.
      v.SetBorderColor(0xff0000ff);
      v.SetBorderWidth(2, Borders.Bottom);
    },
    [
      ["View_SetBorder", 0, red, 0],
      ["View_SetBorder", 2, red, 8],
    ],
  ],
])("%s", (_name, act, calls) => {
  act(view);
  expect(host.take()).toEqual(calls);
});

test("a new background keeps corners and border", () => {
  const gradient = new MobileVylUiLinearGradient(
    LinearGradientOrientation.Top_Bottom,
    [0x4d575ff2, 0x2a2f34f2],
  );
  view.SetBackgroundGradient(gradient);
  // Corners and border must differ from 0 here, as `_OnBackgroundSet` sends only such values
  // again. The border colour was never given and goes out as 0.
  view.SetCornerRadius(8);
  view.SetBorderWidth(2);
  host.take();
  expect(view.IsBackgroundColorSet()).toBe(false);
  view.SetBackgroundGradient(gradient);
  // Colour 0 counts as set all the same: a flag records the call, not the value.
  view.SetBackgroundColor(0);
  const cornersAndBorder = [
    ["View_SetCornerRadius", 8, 15],
    ["View_SetBorder", 2, 0, 15],
  ];
  expect(host.take()).toEqual([
    ["View_SetBackgroundGradientLinear", "TOP_BOTTOM", "1297571826,707736818"],
    ...cornersAndBorder,
    ["View_SetBackgroundColor", 0],
    ...cornersAndBorder,
  ]);
  expect(view.IsBackgroundColorSet()).toBe(true);
});

test("a gradient is a background: it comes back after a press, and takes touches", () => {
  const gradient = new MobileVylUiLinearGradient(LinearGradientOrientation.Left_Right, [1, 2]);
  view.SetBackgroundGradient(gradient);
  view.SetPointerDownBackgroundColor(9);
  view._OnPointerDown(1, 1, 0, false, true);
  view._OnPointerUp(1, 1, 0, false, true);
  // The gradient comes last because this view has neither corners nor a border to be sent after
  // it.
  expect(host.take().at(-1)?.[0]).toBe("View_SetBackgroundGradientLinear");
  const other = new MobileVylUiView();
  other.SetBackgroundGradient(gradient);
  host.take();
  other.RegisterPlatformTargetPressGestureListener();
  expect(host.take("View_SetBackgroundColor")).toEqual([]);
});

test("the opacity of virtual views goes into what they hold, that of others doesn't", () => {
  const container = new MobileVylUiContainerView();
  const outer = new MobileVylUiVirtualView();
  const inner = new MobileVylUiVirtualView();
  container.AddView(outer);
  outer.AddView(inner);
  inner.AddView(view);
  const sent = () => host.takeByView("View_SetOpacity");
  container.SetOpacity(0.5);
  // The container's own native view dims what it holds, so its 0.5 stays out of this 0.8.
  // Multiplied in, it would count twice.
  view.SetOpacity(0.8);
  expect(sent()).toEqual([
    [container.GetId(), "View_SetOpacity", 0.5],
    [view.GetId(), "View_SetOpacity", 0.8],
  ]);
  // Only `view` has a native view to tell: 0.8 times 1 for `inner` times 0.5 for `outer` gives
  // 0.4.
  outer.SetOpacity(0.5);
  expect(sent()).toEqual([[view.GetId(), "View_SetOpacity", 0.4]]);
  // The product starts from the kept 0.8, not from the 0.4 sent last, so the old value comes back.
  outer.SetOpacity(1);
  expect(sent()).toEqual([[view.GetId(), "View_SetOpacity", 0.8]]);
});
