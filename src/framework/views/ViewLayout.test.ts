/*
 * Checks what the layout setters tell the host and what they keep on the view. Setters are called
 * directly, while `host.place` plays the host reporting a frame, which is how the record changes
 * from the other side. `host.take()` hands over the calls noted so far, so each expected list is
 * exact in order and number.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";

let view: MobileVylUiView;
// The calls are taken after the view is made, so that those of its creation don't turn up in a
// test's list.
beforeEach(() => {
  view = new MobileVylUiView();
  host.take();
});

// The numbers are single bits: `isSet` belongs to `m_isSetFlags`, `isPercentage` to
// `m_layoutFlags`. Written out here, they fail the test if a bit moves.
test.each([
  ["Left", "Inset", 64, 1],
  ["Right", "Inset", 128, 2],
  ["Top", "Inset", 256, 4],
  ["Bottom", "Inset", 512, 8],
  ["Left", "Offset", 1024, 131072],
  ["Top", "Offset", 2048, 262144],
])("%s %s: told to the host, recorded, and unset again", (side, kind, isSet, isPercentage) => {
  const name = `${side}${kind}`;
  const operations = view as unknown as Record<string, (...values: unknown[]) => unknown>;
  const state = () => [
    operations[`Get${name}`](),
    operations[`Is${name}Set`](),
    view.m_isSetFlags,
    view.m_layoutFlags,
  ];
  operations[`Set${name}`](12, true);
  expect(state()).toEqual([12, true, isSet, isPercentage]);
  // Without arguments the rule is still set, to a plain 0: the percentage bit goes and the other
  // stays.
  operations[`Set${name}`]();
  expect(state()).toEqual([0, true, isSet, 0]);
  operations[`Set${name}`](5, true);
  operations[`Unset${name}`]();
  expect(state()).toEqual([0, false, 0, 0]);
  expect(host.take()).toEqual([
    [`View_LayoutSet${name}`, 12, true],
    [`View_LayoutSet${name}`, 0, false],
    [`View_LayoutSet${name}`, 5, true],
    [`View_LayoutUnset${name}`],
  ]);
});

test("all four insets at once go left, right, top, bottom", () => {
  view.SetInset(4, true);
  expect(host.take()).toEqual(
    ["Left", "Right", "Top", "Bottom"].map((side) => [`View_LayoutSet${side}Inset`, 4, true]),
  );
  // The percentage bits of the four sides: 1 + 2 + 4 + 8.
  expect(view.m_layoutFlags).toBe(15);
});

test("a fixed size is sent again only when it changed, or the host has reported another", () => {
  view.SetDimensions(40, 30);
  view.SetDimensions(40, 30);
  // The report puts 38 over the recorded width of 40, so the same width is sent once more. The
  // height still matches at 30 and is not.
  host.place(view.GetId(), 0, 0, 38, 30);
  view.SetDimensions(40, 30);
  expect(host.take()).toEqual([
    ["View_LayoutSetFixedWidth", 40],
    ["View_LayoutSetFixedHeight", 30],
    ["View_LayoutSetFixedWidth", 40],
  ]);
  view.UnsetWidth();
  expect([view.IsWidthFixed(), view.IsHeightFixed(), view.m_width]).toEqual([false, true, 0]);
});

test("a report is in the record before the hook hears of it", () => {
  const heard: number[][] = [];
  view.OnLayoutChanged = (...frame) => {
    heard.push(frame, [view.m_leftPosition, view.m_topPosition, view.m_width, view.m_height]);
  };
  host.place(view.GetId(), 10, 20, 300, 200);
  expect(heard).toEqual([
    [10, 20, 300, 200],
    [10, 20, 300, 200],
  ]);
  view.SetXTranslation(5);
  // Right is 10 + 300 and bottom 20 + 200, both without the translation; only the x position adds
  // it, 10 + 5.
  expect([view.GetRightPosition(), view.GetBottomPosition(), view.GetXPosition()]).toEqual([310, 220, 15]);
  view._OnDestroy();
  expect([view.GetWidth(), view.GetRightPosition(), view.GetLeftPositionRelativeToScreen()]).toEqual([
    0, 0, 0,
  ]);
});

test("a host may report every layout: listeners hear of another frame, or when somebody has asked anew", () => {
  const heard: string[] = [];
  const heardOf = (width: number) => {
    host.place(view.GetId(), 0, 0, width, 30);
    return heard.splice(0);
  };
  view._Listen("ELC", () => {
    heard.push("first");
  });
  expect([heardOf(40), heardOf(40)]).toEqual([["first"], []]);
  // It is in the record already, and still news.
  view.SetWidth(50);
  // `SetWidth` has written 50 already, so comparing the frame with the record alone would keep
  // this report from the listeners.
  expect([heardOf(50), heardOf(50)]).toEqual([["first"], []]);
  view._Listen("ELC", () => {
    heard.push("second");
  });
  // A new listener makes the next report news for the old one too.
  expect([heardOf(50), heardOf(50)]).toEqual([["first", "second"], []]);
  view.RequestSystemViewLayout();
  expect([heardOf(50), heardOf(50)]).toEqual([["first", "second"], []]);
});

test("a fixed place that is set again leaves the last report", () => {
  view.SetLeftPosition(10);
  expect(view.m_leftPosition).toBe(10);
  // In a parent at 50.
  host.place(view.GetId(), 60, 0, 100, 40);
  // The position is compared with the one last fixed, 10, not with the reported 60, so the record
  // stays. 20 differs and replaces it at once.
  view.SetLeftPosition(10);
  expect(view.m_leftPosition).toBe(60);
  view.SetLeftPosition(20);
  expect(view.m_leftPosition).toBe(20);
});

test("sizes measured from the content are asked of the host and recorded, unless both are asked at once", () => {
  // Both requests reach the host, but neither flag is raised.
  view.UseSystemViewDimensions();
  expect([view.IsGetWidthFromPlatformTargetSet(), view.IsGetHeightFromPlatformTargetSet()]).toEqual([
    false,
    false,
  ]);
  view.GetHeightFromPlatformTarget();
  expect(view._IsGetHeightFromPlatformTargetSet()).toBe(true);
  view.UnsetGetHeightFromPlatformTarget();
  expect(view.IsGetHeightFromPlatformTargetSet()).toBe(false);
  expect(host.take()).toEqual([
    ["View_SetUpdateWidth", true],
    ["View_SetUpdateHeight", true],
    ["View_SetUpdateHeight", true],
    ["View_SetUpdateHeight", false],
  ]);
});
