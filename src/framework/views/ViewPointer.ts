/**
 * What the base view does with a pointer: the press and its colour, and the way of an event up the tree. At each view an
 * event passes the hook, the listeners and the view group; whoever takes it ends its way.
 */
import { attempt } from "../bridge/log.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { ViewDragging } from "./ViewDragging.ts";
import type { PointerMessage } from "./ViewListeners.ts";

type Name = "Down" | "Move" | "Up" | "Cancel" | "Enter" | "Leave";

/** A kind of event: the step that every view on its way takes, the hook there, and the listeners' message. */
interface PointerEventKind {
  readonly step: `_OnPointer${Name}`;
  readonly hook: `OnPointer${Name}`;
  readonly message: PointerMessage;
}
function kind(name: Name, message: PointerMessage): PointerEventKind {
  return { step: `_OnPointer${name}`, hook: `OnPointer${name}`, message };
}
const down = kind("Down", "EPD");
const move = kind("Move", "EPM");
const up = kind("Up", "EPU");
const cancel = kind("Cancel", "EPC");
const enter = kind("Enter", "EPE");
const leave = kind("Leave", "EPL");

/** By whatever pointer. */
const pressedViews = new Set<ViewPointer>();

export class ViewPointer extends ViewDragging {
  // The steps take the place in the view's own coordinates. `ignoreCompatEvent` is false from the host, true from a child.

  _OnPointerDown(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    if (this.m_pointerDown) return;
    this.m_lastPointerDownId = pointerId;
    this.m_lastPointerDownWasTouch = isTouch;
    // The innermost view that can have the focus gets it when the press ends.
    if (mobilevyl.s_userInputFocusedViewId === -1 && this._Self.CanReceiveFocus()) {
      mobilevyl.s_userInputFocusedViewId = this.m_id;
    }
    this.m_pointerDown = true;
    pressedViews.add(this);
    this.m_pointerMovedOutOfBounds = false;
    this.m_pointerDownXPosition = x;
    this.m_pointerDownYPosition = y;
    this.m_pointerDownXInset = x;
    this.m_pointerDownYInset = y;
    this.m_pointerDownViewXPosition = this.GetXPosition();
    this.m_pointerDownViewYPosition = this.GetYPosition();
    if (this.IsPointerDownBackgroundColorSet() && this.m_inactiveBackgroundColor === null) {
      this.m_inactiveBackgroundColor = this.m_backgroundColor;
      this.m_inactiveBackgroundGradient = this.m_backgroundGradient;
      this._ShowPressBackground(this.m_pointerDownBackgroundColor);
    }
    this._Drag(x, y, "EPD");
    this._PassOn(down, x, y, pointerId, ignoreCompatEvent, isTouch);
  }

  _OnPointerMove(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    if (this.m_pointerDown ? pointerId !== this.m_lastPointerDownId : isTouch && pointerId !== 0) return;
    this.m_pointerMovedOutOfBounds ||= x < 0 || x > this.m_width || y < 0 || y > this.m_height;
    this._Drag(x, y, "EPM");
    this._PassOn(move, x, y, pointerId, ignoreCompatEvent, isTouch);
  }

  _OnPointerUp(x: number, y: number, pointerId: number, ignoreCompatEvent: boolean, isTouch: boolean): void {
    if (this.m_pointerDown && pointerId !== this.m_lastPointerDownId) return;
    this._EndPress();
    this._Drag(x, y, "EPU");
    this._PassOn(up, x, y, pointerId, ignoreCompatEvent, isTouch);
  }

  _OnPointerCancel(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    this._EndPress();
    this._PassOn(cancel, x, y, pointerId, ignoreCompatEvent, isTouch);
  }

  _OnPointerEnter(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    this._PassOn(enter, x, y, pointerId, ignoreCompatEvent, isTouch);
  }

  _OnPointerLeave(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    this._PassOn(leave, x, y, pointerId, ignoreCompatEvent, isTouch);
  }

  /**
   * Offers the event to all who may take it here, then gives it to the parent. Moves are frequent: nothing is allocated for
   * them unless somebody listens.
   */
  private _PassOn(
    event: PointerEventKind,
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    // Only a listener stops a cancel.
    const mayTake = event !== cancel;
    const isTaken = this[event.hook](x, y, pointerId, isTouch) && mayTake;
    if (
      this._IsListened(event.message) &&
      this.BroadcastMessage(event.message, [x, y, pointerId, ignoreCompatEvent, isTouch])
    ) {
      return;
    }
    if (isTaken) return;
    // View groups don't hear of moves.
    if (event.step !== "_OnPointerMove") {
      if (this.m_viewGroup?.[event.step](x, y, pointerId, isTouch) && mayTake) return;
    }
    // A view that was destroyed meanwhile has no parent any more.
    const parent = this.m_parent;
    if (!parent) return;
    // Where both are seen: what lies in a view that scrolls, or in a list's row, has its position as if nothing had moved.
    const parentX = x + this.GetLeftPositionRelativeToScreen() - parent.GetLeftPositionRelativeToScreen();
    const parentY = y + this.GetTopPositionRelativeToScreen() - parent.GetTopPositionRelativeToScreen();
    parent[event.step](parentX, parentY, pointerId, event !== leave || ignoreCompatEvent, isTouch);
  }

  private _EndPress(): void {
    if (mobilevyl.s_userInputFocusedViewId !== -1) {
      mobilevyl.s_focusedViewId = mobilevyl.s_userInputFocusedViewId;
      mobilevyl.s_userInputFocusedViewId = -1;
    }
    this._ClearPress();
  }

  /** The view is idle again and has the background back that it had before the press. No hook hears of it. */
  private _ClearPress(): void {
    this.m_pointerDown = false;
    pressedViews.delete(this);
    // Else the next press would give the focus to the view of this one.
    if (mobilevyl.s_userInputFocusedViewId === this.m_id) mobilevyl.s_userInputFocusedViewId = -1;
    const background = this.m_inactiveBackgroundColor;
    if (background === null) return;
    const gradient = this.m_inactiveBackgroundGradient;
    this.m_inactiveBackgroundColor = null;
    this.m_inactiveBackgroundGradient = null;
    this._ShowPressBackground(background);
    if (gradient) this.SetBackgroundGradient(gradient);
  }
  /** While a press lasts, and after it. */
  protected _ShowPressBackground(color: number): void {
    this.SetBackgroundColor(color);
  }

  /**
   * The press has ended, and the view didn't hear of it: something in it took the release, or failed. Classes whose looks
   * follow the press end it here as well.
   */
  _OnPressLost(): void {
    this._ClearPress();
  }

  /** The host tells nobody that a finger goes up which still lies on the view. */
  override _OnDestroy(): void {
    super._OnDestroy();
    if (!this.m_pointerDown) return;
    this._ClearPress();
    releasePressed(this.m_lastPointerDownId);
  }

  _IsPointerDown(): boolean {
    return this.m_pointerDown;
  }
  /** False once a move of the current press has left the view. */
  IsPointerInBounds(): boolean {
    return !this.m_pointerMovedOutOfBounds;
  }
  /** In the coordinates of layout reports; the edges count. */
  IsPointInBounds(x: number, y: number): boolean {
    const left = this.m_leftPosition;
    const top = this.m_topPosition;
    return left <= x && x <= left + this.m_width && top <= y && y <= top + this.m_height;
  }
  WasLastPointerDownFromTouch(): boolean {
    return this.m_lastPointerDownWasTouch;
  }
}

/**
 * Takes a pointer's event to the view that the host names, and from there up the tree. An up or a cancel ends the press for
 * all whom the pointer has pressed, wherever the event got to, and also when a hook throws: a view that stays pressed would
 * keep its colour and miss the next press.
 */
export function deliverPointerEvent(
  view: ViewPointer,
  step: PointerEventKind["step"],
  x: number,
  y: number,
  pointerId: number,
  isTouch: boolean,
): void {
  try {
    view[step](x, y, pointerId, false, isTouch);
  } finally {
    if (step === up.step || step === cancel.step) releasePressed(pointerId);
  }
}

function releasePressed(pointerId: number): void {
  for (const view of pressedViews) {
    if (view.m_lastPointerDownId !== pointerId || view.__destroyed) continue;
    attempt("a lost press", () => view._OnPressLost());
  }
}
