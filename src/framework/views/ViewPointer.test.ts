/*
 * Sends pointer events through the host's entry point and checks who hears of them, who counts as
 * pressed and who gets the focus. Most tests use one tree: `outer` holds `parent`, which holds
 * `view` and `sibling`. The hooks of the first three write into `heard`, which a test empties with
 * `take` before the step it is about. `pressed` reads the press state from the view upwards, since
 * a press marks its ancestors too and has to be cleared from them however it ends.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiVerticalScrollView } from "./MobileVylUiVerticalScrollView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { MobileVylUiViewGroup } from "./MobileVylUiViewGroup.ts";

const touch = { down: 0, move: 1, up: 2, cancel: 3 };
const mouse = { enter: 4, leave: 5, down: 12, move: 13, up: 14 };

let outer: MobileVylUiContainerView;
let parent: MobileVylUiContainerView;
let view: MobileVylUiView;
let sibling: MobileVylUiView;
let heard: string[];

/** 100 wide at 110, 220; the parent is at 100, 200, what holds that at 0, 0. */
beforeEach(() => {
  outer = new MobileVylUiContainerView();
  parent = new MobileVylUiContainerView();
  view = new MobileVylUiView();
  sibling = new MobileVylUiView();
  outer.AddView(parent);
  parent.AddView(view);
  parent.AddView(sibling);
  host.place(outer.GetId(), 0, 0, 1000, 1000);
  host.place(parent.GetId(), 100, 200, 300, 300);
  host.place(view.GetId(), 110, 220, 100, 100);
  host.place(sibling.GetId(), 250, 220, 100, 100);
  heard = [];
  for (const [name, each] of Object.entries({ outer, parent, view })) {
    for (const event of ["Down", "Move", "Up", "Cancel", "Enter", "Leave"] as const) {
      // The body returns nothing, so a recording hook never takes the event and those above still
      // hear of it.
      each[`OnPointer${event}`] = (x, y, id) => {
        heard.push(`${name} ${event} ${x},${y} ${id}`);
      };
    }
  }
});

let lastEvent = 0;
/** As the host reports it. */
function send(type: number, target: MobileVylUiView, x = 5, y = 5, pointerId = 0): void {
  // Counts on from test to test, so that each event sent here has a number of its own.
  lastEvent += 1;
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(
    type,
    x,
    y,
    pointerId,
    target.GetId(),
    lastEvent,
    x + target.GetLeftPosition(),
    y + target.GetTopPosition(),
  );
}
const take = () => heard.splice(0);
const pressed = () => [view, parent, outer].map((each) => each._IsPointerDown());

test("an event goes up the tree, in each view's own coordinates", () => {
  // The view lies 10 right of and 20 below its parent, so 5,5 becomes 15,25 there. The parent lies
  // at 100,200 in `outer`, which makes it 115,225.
  for (const [name, type] of Object.entries({ ...touch, Enter: mouse.enter, Leave: mouse.leave })) {
    send(type, view);
    const event = name[0].toUpperCase() + name.slice(1);
    expect(take()).toEqual([`view ${event} 5,5 0`, `parent ${event} 15,25 0`, `outer ${event} 115,225 0`]);
  }
});

test("listeners learn whether a child passed the event on, but for the leaving of a mouse", () => {
  const flags: unknown[] = [];
  const listener = (_x: number, _y: number, _id: number, isPassedOn: boolean, isTouch: boolean) => {
    flags.push([isPassedOn, isTouch]);
  };
  for (const each of [view, parent]) {
    each.RegisterPointerDownMessageListener(listener);
    each.RegisterPointerEnterMessageListener(listener);
    each.RegisterPointerLeaveMessageListener(listener);
  }
  // Two entries for each event, the view's before the parent's. The parent's first flag is true
  // for the press and the entering but false for the leaving, although that came through the child
  // as well.
  for (const type of [touch.down, mouse.enter, mouse.leave]) send(type, view);
  expect(flags).toEqual([
    [false, true],
    [true, true],
    [false, false],
    [true, false],
    [false, false],
    [false, false],
  ]);
});

test("who takes an event keeps it from all after him; a cancel goes on unless a listener takes it", () => {
  const group = new MobileVylUiViewGroup();
  view._setViewGroup(group);
  const say = (who: string, takes: boolean) => () => {
    heard.push(who);
    return takes;
  };
  const run = (hookTakes: boolean, listenerTakes: boolean, groupTakes: boolean) => {
    view.OnPointerDown = view.OnPointerUp = view.OnPointerCancel = say("hook", hookTakes);
    group.OnPointerDown = group.OnPointerUp = group.OnPointerCancel = say("group", groupTakes);
    const listener = say("listener", listenerTakes);
    view.RegisterPointerDownMessageListener(listener);
    view.RegisterPointerCancelMessageListener(listener);
    const results = [touch.down, touch.cancel].map((type) => {
      send(type, view);
      // Keeps just the name from lines such as "parent Down 15,25 0", so that they compare with
      // what `say` writes.
      return take().map((line) => line.split(" ")[0]);
    });
    // Null in place of a name removes the listener from both messages; otherwise the next run
    // would hear it twice.
    view.UnregisterMessageListener(null, listener);
    return results;
  };
  const all = ["hook", "listener", "group", "parent", "outer"];
  expect(run(false, false, false)).toEqual([all, all]);
  // A hook that takes the press still lets the view's own listener hear it, and stops the group
  // and the ancestors. For the cancel its answer doesn't count.
  expect(run(true, false, false)).toEqual([["hook", "listener"], all]);
  expect(run(false, true, false)).toEqual([
    ["hook", "listener"],
    ["hook", "listener"],
  ]);
  expect(run(false, false, true)).toEqual([["hook", "listener", "group"], all]);
});

test("a pressed view belongs to one finger; on others only the first finger's moves count", () => {
  // Nothing is pressed yet, so the move of finger 1 is dropped while that of finger 0 reaches all
  // three views.
  send(touch.move, view, 5, 5, 1);
  expect(take()).toEqual([]);
  send(touch.move, view, 5, 5, 0);
  expect(take()).toHaveLength(3);
  send(touch.down, view, 5, 5, 2);
  take();
  // Finger 2 holds the view. The press, move and release of finger 3 are neither heard nor able to
  // end that press.
  for (const type of [touch.down, touch.move, touch.up]) send(type, view, 6, 6, 3);
  expect([take(), pressed()]).toEqual([[], [true, true, true]]);
  send(touch.up, view, 6, 6, 2);
  expect([take().length, pressed()]).toEqual([3, [false, false, false]]);
});

test("a press shows its colour, and gives back just the background that was there", () => {
  parent.SetPointerDownBackgroundColor(9);
  parent.SetBackgroundColor(7);
  for (const end of [touch.up, touch.cancel]) {
    send(touch.down, view);
    expect(parent.GetBackgroundColor()).toBe(9);
    send(end, view);
    expect(parent.GetBackgroundColor()).toBe(7);
  }
  send(touch.down, view);
  // The hook changes the background during the release. Putting back the remembered 7 afterwards
  // would undo that, so 8 must remain.
  parent.OnPointerUp = () => parent.SetBackgroundColor(8);
  send(touch.up, view);
  expect(parent.GetBackgroundColor()).toBe(8);
});

// Each row names what ends the release early, prepares it and may give another closing event than
// a touch up. The preparations are functions because `view` and `parent` are only assigned before
// each test, after this table is built.
test.each<[string, () => void, end?: number]>([
  [
    "a hook",
    () => {
      view.OnPointerUp = () => true;
    },
  ],
  ["a listener", () => view.RegisterPointerUpMessageListener(() => true)],
  ["a listener, as a cancel,", () => view.RegisterPointerCancelMessageListener(() => true), touch.cancel],
  ["a capturing drag", () => view.SetDragOnPointerEvent(false, true)],
  [
    "the view's end",
    () => {
      view.OnPointerUp = () => parent.RemoveView(view);
    },
  ],
])("a release that ends with %s leaves nothing above it pressed", (_name, prepare, end = touch.up) => {
  prepare();
  parent.SetPointerDownBackgroundColor(9);
  parent.SetBackgroundColor(7);
  send(touch.down, view);
  expect([parent.GetBackgroundColor(), outer._IsPointerDown()]).toEqual([9, true]);
  take();
  send(end, view);
  expect([parent.GetBackgroundColor(), ...pressed()]).toEqual([7, false, false, false]);
  // The ancestors lose their pressed state silently: none of their hooks is called for a release
  // that was stopped below them.
  expect(take().filter((line) => !line.startsWith("view"))).toEqual([]);
  // The next press is not lost to those above.
  send(touch.down, sibling);
  // `sibling` has no recording hook, so the two lines are those of `parent` and `outer`. Had
  // either stayed pressed by the earlier touch, it could have ignored this one.
  expect(take()).toHaveLength(2);
});

test("whatever a view does with a release, the press has ended for all above it, and the others hear of it", () => {
  const onUp = vi.fn();
  mobilevyl.s_context?.RegisterMessageListener("EPU", onUp);
  const scroll = outer.AddView(new MobileVylUiVerticalScrollView()) as MobileVylUiVerticalScrollView;
  const entry = scroll.AddView(new MobileVylUiView());
  const fail = () => {
    throw new Error("no");
  };
  entry.OnPointerUp = fail;
  send(touch.down, entry);
  // The error reaches the caller, yet the ancestors are cleared and the context's listener is
  // called once, so the cleanup must not depend on the hook returning.
  expect(() => send(touch.up, entry)).toThrow("no");
  expect([scroll._IsPointerDown(), outer._IsPointerDown(), onUp.mock.calls.length]).toEqual([
    false,
    false,
    1,
  ]);

  // A step of its own, which takes the release without a word to the parent.
  MobileVylUiView.SetFocusedView(view);
  entry._OnPointerUp = () => {};
  send(touch.down, entry);
  send(touch.up, entry);
  expect([entry, scroll, outer].some((each) => each._IsPointerDown())).toBe(false);
  // The next press doesn't focus what this one touched.
  send(touch.down, sibling);
  send(touch.up, sibling);
  expect(MobileVylUiView.GetFocusedView()).toBe(view);
  // The context outlives this test, so the listener has to be taken off it.
  mobilevyl.s_context?.UnregisterMessageListener("EPU", onUp);
});

test("a view that goes while it is pressed leaves nothing above it pressed", () => {
  parent.SetPointerDownBackgroundColor(9);
  parent.SetBackgroundColor(7);
  send(touch.down, view);
  parent.RemoveView(view);
  // The removed view is left out; only its former ancestors matter here.
  expect([parent.GetBackgroundColor(), ...pressed().slice(1)]).toEqual([7, false, false]);
});

test("a release leaves alone what another finger presses above", () => {
  const other = new MobileVylUiView();
  outer.AddView(other);
  send(touch.down, other, 5, 5, 0);
  send(touch.down, view, 5, 5, 1);
  // The view takes its release, so the ancestors are cleared without hearing of it. `parent` was
  // pressed through finger 1 alone, but `outer` is still held by finger 0 on `other`.
  view.OnPointerUp = () => true;
  send(touch.up, view, 5, 5, 1);
  expect(pressed()).toEqual([false, false, true]);
});

test("a finger that goes up elsewhere cancels what it pressed itself, and nothing else", () => {
  const stick = new MobileVylUiView();
  const travel = new MobileVylUiView();
  send(touch.down, travel, 5, 5, 0);
  send(touch.down, stick, 5, 5, 1);
  send(touch.up, travel, 5, 5, 0);
  expect([travel._IsPointerDown(), stick._IsPointerDown()]).toEqual([false, true]);
  // A second finger on the same view doesn't own its press either.
  send(touch.down, stick, 5, 5, 2);
  // Finger 2 came to `stick` while finger 1 held it, so lifting it over `travel` must not end that
  // press.
  send(touch.up, travel, 5, 5, 2);
  expect(stick._IsPointerDown()).toBe(true);

  stick.OnPointerCancel = (x, y) => heard.push(`cancel ${x},${y}`);
  travel.OnPointerUp = () => {
    heard.push("up");
  };
  // Finger 1 pressed `stick` but lifts over `travel`. `stick` gets its cancel first, with the
  // place of the release, and then `travel` its release.
  send(touch.up, travel, 7, 8, 1);
  expect([take(), stick._IsPointerDown()]).toEqual([["cancel 7,8", "up"], false]);
  // What is no longer pressed has nothing to cancel.
  send(touch.up, travel, 7, 8, 1);
  expect(take()).toEqual(["up"]);

  // Each finger leaves its own view, whichever went down last.
  send(touch.down, stick, 5, 5, 1);
  send(touch.down, view, 5, 5, 2);
  take();
  // Finger 2 went down later, on `view`. Lifting finger 1 must find `stick` by the finger, not by
  // the latest press.
  send(touch.up, travel, 7, 8, 1);
  expect([take(), pressed()]).toEqual([
    ["cancel 7,8", "up"],
    [true, true, true],
  ]);
  // A mouse cancels nothing, but its press has ended all the same.
  send(mouse.down, stick);
  send(mouse.up, travel);
  expect([take(), stick._IsPointerDown()]).toEqual([["up"], false]);
});

test("a press remembers whether it left the view, and what made it", () => {
  send(touch.down, view);
  // The edge counts as inside: 100,100 in a view of 100 by 100 is still in bounds, and 101 is out.
  // Coming back to 5,5 doesn't restore it; only a new press does.
  send(touch.move, view, 100, 100);
  expect([view.IsPointerInBounds(), view.WasLastPointerDownFromTouch()]).toEqual([true, true]);
  send(touch.move, view, 101, 5);
  send(touch.move, view, 5, 5);
  expect(view.IsPointerInBounds()).toBe(false);
  send(touch.up, view);
  send(mouse.down, view);
  expect([view.IsPointerInBounds(), view.WasLastPointerDownFromTouch()]).toEqual([true, false]);
  // These points are not relative to the view: it starts at 110,220, so its far corner is 210,320.
  expect([view.IsPointInBounds(210, 320), view.IsPointInBounds(211, 320)]).toEqual([true, false]);
});

test("the innermost view that takes the focus has it when the finger lifts", () => {
  const page = new MobileVylUiVerticalScrollView();
  const scroll = new MobileVylUiVerticalScrollView();
  outer.AddView(page);
  page.AddView(scroll);
  const entry = scroll.AddView(new MobileVylUiView());
  MobileVylUiView.SetFocusedView(view);
  // The press only finds who will get the focus. It moves on the release, to `scroll` rather than
  // to `page` around it, and removing `scroll` leaves nobody focused.
  send(touch.down, entry);
  expect(MobileVylUiView.GetFocusedView()).toBe(view);
  send(touch.up, entry);
  expect(MobileVylUiView.GetFocusedView()).toBe(scroll);
  send(touch.down, view);
  send(touch.up, view);
  expect(MobileVylUiView.GetFocusedView()).toBe(scroll);
  page.RemoveView(scroll);
  expect(MobileVylUiView.GetFocusedView()).toBeUndefined();
});

test("the second press of a double one isn't meant for the page that has come up meanwhile", () => {
  // The clock is set by hand because the outcome depends on the age of a view and the time since
  // the last press. `screen` and `toolbar` are made at 0, well before the first page at 1000.
  const now = vi.spyOn(Date, "now").mockReturnValue(0);
  const screen = new MobileVylUiContainerView();
  const toolbar = new MobileVylUiView();
  now.mockReturnValue(1000);
  class Page extends MobileVylUiViewGroup {
    view = this.AddView(new MobileVylUiView());
    taps = 0;
    override GetName = () => "Page";
    override OnLoad(): void {
      this.view.OnPointerUp = () => {
        this.taps += 1;
      };
    }
  }
  const load = () => MobileVylUiViewGroup.Load(Page, screen);
  const tap = (target: MobileVylUiView, x: number) => {
    lastEvent += 1;
    for (const type of [touch.down, touch.up]) {
      const id = target.GetId();
      // Calls the host's entry directly, since `send` would derive the place on the screen from
      // the target's position. Here `x` sets that place, whatever view is hit.
      host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 1, 1, 0, id, lastEvent, x, 300);
    }
  };
  let toolbarTaps = 0;
  toolbar.OnPointerUp = () => {
    toolbarTaps += 1;
  };

  const first = load();
  tap(first.view, 500);
  const second = load();
  now.mockReturnValue(1200);
  // The page is 200 ms old and both taps lie within 10 of the earlier one at 500, so neither
  // counts.
  tap(second.view, 510);
  tap(second.view, 490);
  expect([first.taps, second.taps]).toEqual([1, 0]);
  // What was there before the page, and what lies elsewhere, can be pressed at once.
  tap(toolbar, 500);
  expect(toolbarTaps).toBe(1);
  const third = load();
  // The page is brand new, but 600 lies 100 away from the last press, at 500.
  tap(third.view, 600);
  expect(third.taps).toBe(1);
  // So can all of it, once people have seen it.
  const fourth = load();
  now.mockReturnValue(1700);
  // The same place as the tap before, but the page has been there for 500 ms.
  tap(fourth.view, 600);
  expect(fourth.taps).toBe(1);
  // What an answer brings long after the press is meant by the next one.
  const fifth = load();
  now.mockReturnValue(3200);
  fifth.view = fifth.AddView(new MobileVylUiView());
  fifth.view.OnPointerUp = () => {
    fifth.taps += 1;
  };
  now.mockReturnValue(3300);
  // The new view is just 100 ms old and the place is again 600. It counts because the last press
  // was at 1700, 1500 ms before the view was added.
  tap(fifth.view, 600);
  expect(fifth.taps).toBe(1);
  fifth.Unload();
  now.mockRestore();
});
