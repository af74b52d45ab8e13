/*
 * Drags a view inside a container by feeding it pointer events, then checks how far it was moved,
 * which behaviour flags it has and what its parent heard. The host is told the frames of both
 * views first, as the limits of a drag within the parent follow from them. Pointer positions are
 * relative to the view, so they depend on the translation that the drag has produced so far.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";

let parent: MobileVylUiContainerView;
let view: MobileVylUiView;
let heardByParent: string[];

beforeEach(() => {
  parent = new MobileVylUiContainerView();
  view = new MobileVylUiView();
  parent.AddView(view);
  // The parent spans 100 to 300 and the view 150 to 200 on both axes. That leaves the view 50 to
  // go towards the left or top, and 100 towards the right or bottom.
  host.place(parent.GetId(), 100, 100, 200, 200);
  host.place(view.GetId(), 150, 150, 50, 50);
  heardByParent = [];
  parent.OnPointerMove = () => heardByParent.push("move");
  parent.OnPointerUp = () => heardByParent.push("up");
});

/** Grabs the view at 10, 10 and pulls it, then lets go. Gives its translation. */
function pull(x: number, y: number): [number, number] {
  view._OnPointerDown(10, 10, 0, false, true);
  // The pointer's place in the view, which follows it from the second move on.
  view._OnPointerMove(10 + x, 10 + y, 0, false, true);
  // The view has moved under the pointer, so its translation is taken off. After a free pull by
  // -300 the pointer is at 10 in the view again, and this move must change nothing.
  view._OnPointerMove(10 + x - view.m_xTranslation, 10 + y - view.m_yTranslation, 0, false, true);
  view._OnPointerUp(10, 10, 0, false, true);
  return [view.m_xTranslation, view.m_yTranslation];
}

// The flags add up: 1 for x, 2 for y, 4 for staying within the parent. Free dragging gives 3, and
// 7 with the limit. A pull by -300, 400 then ends at -50, 100.
test.each<[string, (v: MobileVylUiView) => void, [number, number], number]>([
  ["freely", (v) => v.SetDragOnPointerEvent(), [-300, 400], 3],
  ["along x", (v) => v.SetDragAlongXAxisOnPointerEvent(), [-300, 0], 1],
  ["along y", (v) => v.SetDragAlongYAxisOnPointerEvent(), [0, 400], 2],
  ["within the parent", (v) => v.SetDragOnPointerEvent(true), [-50, 100], 7],
  ["along x within the parent", (v) => v.SetDragAlongXAxisOnPointerEvent(true), [-50, 0], 5],
  ["along y within the parent", (v) => v.SetDragAlongYAxisOnPointerEvent(true), [0, 100], 6],
])("%s", (_name, begin, translation, flags) => {
  begin(view);
  expect(view.m_behaviorFlags).toBe(flags);
  expect(pull(-300, 400)).toEqual(translation);
});

test.each<[string, number, number, (v: MobileVylUiView) => void, number]>([
  ["as wide as the parent: up and down only", 200, 50, (v) => v.SetDragOnPointerEvent(true), 6],
  ["as high as the parent: sideways only", 50, 200, (v) => v.SetDragOnPointerEvent(true), 5],
  ["as large as the parent: not at all", 200, 200, (v) => v.SetDragOnPointerEvent(true), 0],
  ["wider than the parent: not sideways", 250, 50, (v) => v.SetDragAlongXAxisOnPointerEvent(true, true), 0],
])("a view %s", (_name, width, height, begin, flags) => {
  // Starts from flags 3, so that a result of 0 shows that the later call took dragging away, not
  // that it was never on.
  view.SetDragOnPointerEvent();
  host.place(view.GetId(), 100, 100, width, height);
  begin(view);
  expect(view.m_behaviorFlags).toBe(flags);
});

test("a view that is grabbed by what lies in it follows just as far", () => {
  parent.SetDragOnPointerEvent();
  view._OnPointerDown(10, 10, 0, false, true);
  // The finger goes on by 20 each time; the view in the parent has moved along.
  for (let pulled = 20; pulled <= 60; pulled += 20) {
    // The position stays at 30 because the view travels with its parent. Each move is 20 past the
    // grab at 10, and that is added to the translation reached before: 20, 40, 60.
    view._OnPointerMove(10 + 20, 10, 0, false, true);
    expect([parent.m_xTranslation, parent.m_yTranslation]).toEqual([pulled, 0]);
  }
});

test("a capturing drag keeps moves and release from the parent, until it is unset", () => {
  pull(5, 5);
  expect(heardByParent).toEqual(["move", "move", "up"]);
  view.SetDragOnPointerEvent(false, true);
  expect(pull(5, 5)).toEqual([5, 5]);
  // Still the three entries from the pull before the drag was set; the captured one added none.
  expect(heardByParent).toHaveLength(3);
  // A hook that the screen has put in its place changes nothing about that.
  view.OnPointerMove = () => false;
  view.UnsetDragOnPointerEvent();
  // Unsetting leaves the view where the drag had put it, at 5, 5. The parent hears two moves and a
  // release again, which makes six entries.
  expect(pull(50, 50)).toEqual([5, 5]);
  expect(heardByParent).toHaveLength(6);
  expect([view.m_behaviorFlags, view.m_messageListeners]).toEqual([0, []]);
});
