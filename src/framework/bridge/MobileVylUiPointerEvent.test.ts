import { beforeEach, expect, test, vi } from "vitest";
import { MobileVylUiMouseEvent } from "./MobileVylUiMouseEvent.ts";
import { MobileVylUiPointerEvent } from "./MobileVylUiPointerEvent.ts";
import { MobileVylUiTouchEvent } from "./MobileVylUiTouchEvent.ts";
import { mobilevyl } from "./nameSpace.ts";

const { Down, Move, Up, Cancel, Enter, Leave } = MobileVylUiPointerEvent.State;
const viewId = 7;
let received: MobileVylUiPointerEvent[];

beforeEach(() => {
  received = [];
  const view = { m_isView: true, _OnEventReceived: (event: MobileVylUiPointerEvent) => received.push(event) };
  mobilevyl.s_views.set(viewId, view as never);
  MobileVylUiTouchEvent.GetActiveEvents().length = 0;
  MobileVylUiMouseEvent.GetActiveEvents().length = 0;
});

function report(
  state: number,
  { event = 1, pointer = 0, x = 0, view = viewId, kind = MobileVylUiTouchEvent as never } = {},
): MobileVylUiPointerEvent | null {
  return MobileVylUiPointerEvent._ProcessSystemViewEvent(kind, state, event, pointer, view, x, 0, x, 0);
}

test("a stream is one event, told to its view once and then to whoever listens", () => {
  const event = report(Down, { x: 3 });
  expect(received).toEqual([event]);
  expect(event).toMatchObject({ State: Down, PreviousState: -1, InitialCoordinates: { X: 3, Y: 0 } });
  const seen: unknown[] = [];
  event?.ChangeCallbacks.push((e) => seen.push([e.State, e.Coordinates.X]));
  report(Move, { x: 5 });
  // Neither state nor position differs from the report before, so the callbacks stay silent and
  // `seen` gets one entry for both.
  report(Move, { x: 5 });
  expect(report(Up, { x: 5 })).toBe(event);
  expect(seen).toEqual([
    [Move, 5],
    [Up, 5],
  ]);
  expect(event?.SystemEventHandled).toBe(true);
  expect(event?.Coordinates).toBeUndefined();
  expect(report(Move)).toBeNull();
  expect(received).toHaveLength(1);
});

test("a new press cancels an older one before its view hears of it", () => {
  const states: number[][] = [];
  const older = report(Down, { event: 1 });
  older?.ChangeCallbacks.push((e) => states.push([e.State, e.PreviousState, received.length]));
  report(Down, { event: 2, pointer: 1 });
  // The last number counts what the view had received by then: still 1, so the cancel came before
  // the new press was handed over.
  expect(states).toEqual([[Cancel, Down, 1]]);
  expect(MobileVylUiTouchEvent.GetActiveEvents()).toHaveLength(1);
});

test("hovering ends on the view where it began; fingers and mouse don't mix", () => {
  const kind = MobileVylUiMouseEvent as never;
  const hover = report(Enter, { event: 1, pointer: -1, kind });
  report(Down, { event: 2 });
  expect(report(Leave, { event: 3, view: 8, kind })).toBeNull();
  expect(report(Leave, { event: 3, kind })).toBe(hover);
  expect(MobileVylUiTouchEvent.GetActiveEvents()).toHaveLength(1);
  const { Pointer, Mouse } = MobileVylUiPointerEvent.Type;
  expect(hover?.IsType(Pointer | Mouse)).toBe(true);
  // `IsType` wants all the given bits: the touch has Pointer but not Mouse.
  expect(received[1].IsType(Pointer | Mouse)).toBe(false);
});

test("an event that has ended is gone, whatever its hook does", () => {
  vi.stubGlobal("__loge", () => {});
  const fail = () => {
    throw new Error("no");
  };
  report(Down)?.ChangeCallbacks.push(fail);
  // The error gets through to the caller, yet the event is released on the way out, so the move
  // below finds nothing.
  expect(() => report(Up)).toThrow("no");
  expect(report(Move)).toBeNull();

  report(Down, { event: 2 })?.ChangeCallbacks.push(fail);
  const next = report(Down, { event: 3 });
  expect(MobileVylUiTouchEvent.GetActiveEvents()).toEqual([next]);
});
