/** One pointer's stream, from the down or enter to the up, cancel or leave, as one event updated in place. */
import { attempt } from "./log.ts";
import { MobileVylUiEvent } from "./MobileVylUiEvent.ts";
import { MobileVylUiPoint } from "./MobileVylUiPoint.ts";

const State = { Down: 0, Move: 1, Up: 2, Cancel: 3, Enter: 4, Leave: 5 } as const;

/** An event class together with its live events, oldest first. */
export interface PointerEventClass {
  CreateEvent(): MobileVylUiPointerEvent;
  GetActiveEvents(): MobileVylUiPointerEvent[];
}

export class MobileVylUiPointerEvent extends MobileVylUiEvent {
  static readonly State = State;

  PointerId = 0;
  /** In the window. */
  Coordinates = new MobileVylUiPoint(0, 0);
  /** In the view that the host reported on. */
  CoordinatesLocal = new MobileVylUiPoint(0, 0);
  InitialCoordinates = new MobileVylUiPoint(0, 0);
  InitialCoordinatesLocal = new MobileVylUiPoint(0, 0);

  constructor() {
    super();
    // Adds a bit to those already set: 1 | 2 gives 3 here, and a mouse event gets to 7.
    this.Type |= MobileVylUiEvent.Type.Pointer;
  }

  override OnFinalize(): void {
    const points = this as Partial<MobileVylUiPointerEvent>;
    // Once the event has ended, its positions read as undefined; a receiver that needs them later
    // has to copy them before.
    delete points.Coordinates;
    delete points.CoordinatesLocal;
    delete points.InitialCoordinates;
    delete points.InitialCoordinatesLocal;
    super.OnFinalize();
  }

  /** Applies one report of the host; gives back the event that it belongs to, if any. */
  static _ProcessSystemViewEvent(
    eventClass: PointerEventClass,
    state: number,
    systemEventId: number,
    pointerId: number,
    viewId: number,
    x: number,
    y: number,
    localX: number,
    localY: number,
  ): MobileVylUiPointerEvent | null {
    const live = eventClass.GetActiveEvents();
    // Has to come before the lookup and the creation, so that the older press hears of its cancel
    // before a view hears of the new one.
    if (state === State.Down) cancelReplaced(live, systemEventId);

    let event = live.find((candidate) => belongs(candidate, state, systemEventId, pointerId, viewId));
    const isNew = !event;
    if (!event) {
      // Only a down or an enter starts a stream; a late move or up without a live event is
      // dropped.
      if (state !== State.Down && state !== State.Enter) return null;
      event = eventClass.CreateEvent();
      // This reference stands for the place in the live list; `release` gives it back.
      event.ReferenceCount = 1;
      event.ViewId = viewId;
      event.PointerId = pointerId;
      moveTo(event.InitialCoordinates, x, y);
      moveTo(event.InitialCoordinatesLocal, localX, localY);
      live.push(event);
    }

    // Both points are moved before the results are combined: within one `||` expression, a change
    // of the first would leave the second unmoved.
    const moved = moveTo(event.Coordinates, x, y);
    const movedLocally = moveTo(event.CoordinatesLocal, localX, localY);
    const changed = moved || movedLocally || event.State !== state;
    event.PreviousState = event.State;
    event.State = state;
    event.SystemEventId = systemEventId;

    try {
      // The view hears of the event only once, here; later reports reach just the event's own hook
      // and callbacks, and only if something changed.
      if (isNew) event.View?._OnEventReceived?.(event);
      else if (changed) event._NotifyChange();
    } finally {
      // In the `finally`, so that a throwing receiver can't leave an ended event in the list,
      // where it would catch later reports.
      if (state === State.Up || state === State.Cancel || state === State.Leave) release(live, event);
    }
    return event;
  }
}

/** Moves a point; tells whether that changed it. */
function moveTo(point: MobileVylUiPoint, x: number, y: number): boolean {
  if (point.X === x && point.Y === y) return false;
  point.X = x;
  point.Y = y;
  return true;
}

/** A new press ends what other presses have left alive, newest first. */
function cancelReplaced(live: MobileVylUiPointerEvent[], systemEventId: number): void {
  // Goes through a copy, since `release` takes events out of the live list meanwhile.
  for (const event of [...live].reverse()) {
    if (event.SystemEventId === systemEventId) continue;
    // An event still in the Enter state survives a press.
    if (event.State !== State.Down && event.State !== State.Move) continue;
    event.PreviousState = event.State;
    event.State = State.Cancel;
    attempt("a press that another one replaces", () => event._NotifyChange());
    release(live, event);
  }
}

function belongs(
  event: MobileVylUiPointerEvent,
  state: number,
  systemEventId: number,
  pointerId: number,
  viewId: number,
): boolean {
  if (event.SystemEventId === systemEventId) return true;
  const entered = event.State === State.Enter;
  switch (state) {
    case State.Up:
    case State.Cancel:
      // Pointer -1 fits whatever isn't in the Enter state, and the search then takes the oldest
      // that fits.
      return pointerId === -1 ? !entered : event.PointerId === pointerId;
    case State.Move:
      return !entered && event.PointerId === pointerId;
    case State.Leave:
      // A leave may carry another id than its enter, so the view decides: an enter on view 7 isn't
      // ended by a leave on view 8.
      return entered && event.ViewId === viewId;
    default:
      return false;
  }
}

function release(live: MobileVylUiPointerEvent[], event: MobileVylUiPointerEvent): void {
  const index = live.indexOf(event);
  // A callback may have ended the event already. Without this check, `splice(-1, 1)` would remove
  // the newest event instead, and the reference would be given back twice.
  if (index < 0) return;
  live.splice(index, 1);
  event.ReferenceCount -= 1;
}
