/**
 * What the base view does with pointers: the press and its colour, dragging, gestures, and the way of an event up the
 * tree. At each view an event passes the hook, the listeners and the view group; what one of them takes goes no further.
 */

import type { MessageListener } from "../bridge/MessageCarrier.ts";
import type { MobileVylUiEvent } from "../bridge/MobileVylUiEvent.ts";
import { MobileVylUiPointerEvent } from "../bridge/MobileVylUiPointerEvent.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { ViewLayout } from "./ViewLayout.ts";

/** Listeners' messages, and the bits of `m_isSetFlags` that tell whether one was ever registered. */
const listened = { EPD: 32768, EPU: 65536, EPC: 131072, EPE: 524288, EPL: 1048576, EPM: 67108864 };
type PointerMessage = keyof typeof listened;

/**
 * One more bit of `m_isSetFlags`, which `listened` uses too, so a new message must not take this
 * value.
 */
const pointerEventsDisabled = 2097152;

/** Bits of `m_behaviorFlags`. */
const drag = { alongX: 1, alongY: 2, free: 3, constrained: 4, capturing: 8 };

/**
 * Serves both as `OnPointerMove` and as an "EPU" listener. A listener's fourth value is
 * `ignoreCompatEvent`, not `isTouch`, so a hook used for both must not rely on it; those built
 * here read no argument.
 */
type MoveHook = (x: number, y: number, pointerId: number, isTouch: boolean) => boolean;

/**
 * A press is the pair of `m_pointerDown` and `m_lastPointerDownId`: it starts in `_OnPointerDown`,
 * decides which later moves and releases count, and ends in `_ClearPress`. Each view on the
 * event's way keeps its own pair, so a parent can be pressed through its child.
 */
export class ViewInput extends ViewLayout {
  // Hooks. One that returns true has taken the event.

  OnPointerDown(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerMove(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  /** Cannot take the event: a cancel reaches every pressed ancestor. */
  OnPointerCancel(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerEnter(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnSecondaryMouseButtonDownWpf(_x: number, _y: number, _pointerId: number): void {}
  OnSecondaryMouseButtonUpWpf(_x: number, _y: number, _pointerId: number): void {}

  // An event's way. Called by the host with `ignoreCompatEvent` false, by a child that passes it on with true.

  _OnPointerDown(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    // A second finger on a pressed view changes nothing and goes no further up. With pointer 0
    // down, a press by pointer 1 leaves the id at 0, so `_OnPointerUp` later ignores the release
    // of 1 as well.
    if (this.m_pointerDown) return;
    this.m_lastPointerDownId = pointerId;
    this.m_lastPointerDownWasTouch = isTouch;
    // The first view on the way up that can receive focus claims it, and its ancestors leave the
    // claim as it is. It becomes the focus only in `_EndPress`, and it stands even if a hook takes
    // the event.
    if (mobilevyl.s_userInputFocusedViewId === -1 && this.CanReceiveFocus()) {
      mobilevyl.s_userInputFocusedViewId = this.m_id;
    }
    this.m_pointerDown = true;
    this.m_pointerMovedOutOfBounds = false;
    this.m_pointerDownXPosition = x;
    this.m_pointerDownYPosition = y;
    this.m_pointerDownXInset = x;
    this.m_pointerDownYInset = y;
    this.m_pointerDownViewXPosition = this.GetXPosition();
    this.m_pointerDownViewYPosition = this.GetYPosition();
    // The idle colour is saved before the pressed one goes on. The null check keeps a colour that
    // is still saved from being replaced by the pressed one, which `_ClearPress` would then bring
    // back as the idle colour.
    if (this.IsPointerDownBackgroundColorSet() && this.m_inactiveBackgroundColor === null) {
      this.m_inactiveBackgroundColor = this.m_backgroundColor;
      this.SetBackgroundColor(this.m_pointerDownBackgroundColor);
    }
    this._Drag(x, y, "EPD");
    const taken = this.OnPointerDown(x, y, pointerId, isTouch);
    // The broadcast stands first so that listeners hear the press even when the hook has taken it.
    // Either of them keeps it from the view group and the parent.
    if (this._Broadcast("EPD", x, y, pointerId, ignoreCompatEvent, isTouch) || taken) return;
    if (this.m_viewGroup?._OnPointerDown(x, y, pointerId, isTouch)) return;
    // Read after the hooks, since one of them may have destroyed the view. Without a parent the
    // optional call skips its arguments too, so no position is asked for.
    const parent = this.m_parent;
    parent?._OnPointerDown(...this._InParent(x, y), pointerId, true, isTouch);
  }

  _OnPointerMove(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    // While pressed, the view follows just the pointer that pressed it. Otherwise it hears
    // pointers that aren't touches whatever their id, but of touches just pointer 0.
    if (this.m_pointerDown ? pointerId !== this.m_lastPointerDownId : isTouch && pointerId !== 0) return;
    // Sticks until the next press: coming back inside does not clear it. The edges count as
    // inside, so at width 100 a move to x 100 stays in bounds and one to 101 does not.
    this.m_pointerMovedOutOfBounds ||= x < 0 || x > this.m_width || y < 0 || y > this.m_height;
    this._Drag(x, y, "EPM");
    const taken = this.OnPointerMove(x, y, pointerId, isTouch);
    if (this._Broadcast("EPM", x, y, pointerId, ignoreCompatEvent, isTouch) || taken) return;
    const parent = this.m_parent;
    if (!parent) return;
    const offsetX = this.GetXOffsetFromParent();
    const offsetY = this.GetYOffsetFromParent();
    parent._OnPointerMove(x + offsetX, y + offsetY, pointerId, true, isTouch);
  }

  _OnPointerUp(x: number, y: number, pointerId: number, ignoreCompatEvent: boolean, isTouch: boolean): void {
    if (this.m_pointerDown && pointerId !== this.m_lastPointerDownId) return;
    // A hook may destroy the view, which then has no parent any more.
    const parent = this.m_parent;
    // The press ends before the hooks run, so a hook that asks `_IsPointerDown` gets false and the
    // idle background is already back.
    this._EndPress();
    this._Drag(x, y, "EPU");
    const taken = this.OnPointerUp(x, y, pointerId, isTouch);
    const goesOn =
      !this._Broadcast("EPU", x, y, pointerId, ignoreCompatEvent, isTouch) &&
      !taken &&
      !this.m_viewGroup?._OnPointerUp(x, y, pointerId, isTouch);
    // `m_parent` is read anew here, as against the one kept above. If the release was taken or the
    // view destroyed, the kept parent and those above it are cleared without their hooks;
    // otherwise the parent's own `_OnPointerUp` sees to itself and the views above.
    if (goesOn && this.m_parent)
      this.m_parent._OnPointerUp(...this._InParent(x, y), pointerId, true, isTouch);
    else releaseAncestors(parent, pointerId);
  }

  _OnPointerCancel(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    const parent = this.m_parent;
    this._EndPress();
    this.OnPointerCancel(x, y, pointerId, isTouch);
    // The hook's result is dropped, but a listener can still stop the cancel here. The ancestors
    // then lose their press through `releaseAncestors` without being told.
    const taken = this._Broadcast("EPC", x, y, pointerId, ignoreCompatEvent, isTouch);
    if (!taken) this.m_viewGroup?._OnPointerCancel(x, y, pointerId, isTouch);
    if (!taken && this.m_parent) {
      this.m_parent._OnPointerCancel(...this._InParent(x, y), pointerId, true, isTouch);
    } else {
      releaseAncestors(parent, pointerId);
    }
  }

  _OnPointerEnter(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    const taken = this.OnPointerEnter(x, y, pointerId, isTouch);
    if (this._Broadcast("EPE", x, y, pointerId, ignoreCompatEvent, isTouch) || taken) return;
    if (this.m_viewGroup?._OnPointerEnter(x, y, pointerId, isTouch)) return;
    this.m_parent?._OnPointerEnter(...this._InParent(x, y), pointerId, true, isTouch);
  }

  _OnPointerLeave(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompatEvent: boolean,
    isTouch: boolean,
  ): void {
    const taken = this.OnPointerLeave(x, y, pointerId, isTouch);
    if (this._Broadcast("EPL", x, y, pointerId, ignoreCompatEvent, isTouch) || taken) return;
    if (this.m_viewGroup?._OnPointerLeave(x, y, pointerId, isTouch)) return;
    this.m_parent?._OnPointerLeave(...this._InParent(x, y), pointerId, ignoreCompatEvent, isTouch);
  }

  /**
   * Turns a point inside this view into one inside the parent by adding the view's offset,
   * translation included. A view at 20, moved by 3, in a parent at 8 has the offset 15, so x 5
   * becomes 20.
   */
  private _InParent(x: number, y: number): [number, number] {
    return this.m_parent ? [x + this.GetXOffsetFromParent(), y + this.GetYOffsetFromParent()] : [x, y];
  }

  private _EndPress(): void {
    // At -1 no view has claimed the focus, and the focused view stays as it is. When a release
    // climbs, the first view on its way settles the claim and its ancestors find -1.
    if (mobilevyl.s_userInputFocusedViewId !== -1) {
      mobilevyl.s_focusedViewId = mobilevyl.s_userInputFocusedViewId;
      mobilevyl.s_userInputFocusedViewId = -1;
    }
    this._ClearPress();
  }

  /** The view is idle again and has the background back that it had before the press. No hook hears of it. */
  _ClearPress(): void {
    this.m_pointerDown = false;
    const background = this.m_inactiveBackgroundColor;
    if (background === null) return;
    // Null again marks that no colour is saved, which lets the next press save a fresh one.
    this.m_inactiveBackgroundColor = null;
    this.SetBackgroundColor(background);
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
    // From the last layout report, so a translation of the view is not counted.
    const left = this.m_leftPosition;
    const top = this.m_topPosition;
    return left <= x && x <= left + this.m_width && top <= y && y <= top + this.m_height;
  }
  WasLastPointerDownFromTouch(): boolean {
    return this.m_lastPointerDownWasTouch;
  }

  // Listeners, called with x, y, the pointer id, `ignoreCompatEvent` and whether it is a finger.

  RegisterPointerDownMessageListener(listener: MessageListener): void {
    this._Listen("EPD", listener);
  }
  UnregisterPointerDownMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPD", listener);
  }
  RegisterPointerUpMessageListener(listener: MessageListener): void {
    this._Listen("EPU", listener);
  }
  UnregisterPointerUpMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPU", listener);
  }
  RegisterPointerCancelMessageListener(listener: MessageListener): void {
    this._Listen("EPC", listener);
  }
  UnregisterPointerCancelMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPC", listener);
  }
  RegisterPointerEnterMessageListener(listener: MessageListener): void {
    this._Listen("EPE", listener);
  }
  UnregisterPointerEnterMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPE", listener);
  }
  RegisterPointerLeaveMessageListener(listener: MessageListener): void {
    this._Listen("EPL", listener);
  }
  UnregisterPointerLeaveMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPL", listener);
  }
  _RegisterPointerMoveMessageListener(listener: MessageListener): void {
    this._Listen("EPM", listener);
  }
  _UnregisterPointerMoveMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener("EPM", listener);
  }
  _IsPointerDownListenerRegistered(): boolean {
    return this._IsListened("EPD");
  }
  _IsPointerUpListenerRegistered(): boolean {
    return this._IsListened("EPU");
  }
  _IsPointerCancelListenerRegistered(): boolean {
    return this._IsListened("EPC");
  }
  _IsPointerEnterListenerRegistered(): boolean {
    return this._IsListened("EPE");
  }
  _IsPointerLeaveListenerRegistered(): boolean {
    return this._IsListened("EPL");
  }
  _IsPointerMoveListenerRegistered(): boolean {
    return this._IsListened("EPM");
  }
  /**
   * Listeners for these messages have to come in here: `_Broadcast` skips a message whose bit is
   * not set. Unregistering leaves the bit on, so taking off one of two listeners does not silence
   * the other.
   */
  private _Listen(message: PointerMessage, listener: MessageListener): void {
    this.m_isSetFlags |= listened[message];
    this.RegisterMessageListener(message, listener);
  }
  private _IsListened(message: PointerMessage): boolean {
    return (this.m_isSetFlags & listened[message]) !== 0;
  }
  private _Broadcast(
    message: PointerMessage,
    ...values: [number, number, number, boolean, boolean]
  ): boolean {
    // Without the bit nothing is sent, and the event counts as not taken.
    return this._IsListened(message) && this.BroadcastMessage(message, values);
  }

  // Whether the native view takes touches.

  SetDisablePointerEvents(): void {
    this.m_isSetFlags |= pointerEventsDisabled;
    PlatformViewProxy.SetDisableTouches(this, true);
  }
  UnsetDisablePointerEvents(): void {
    this.m_isSetFlags &= ~pointerEventsDisabled;
    PlatformViewProxy.SetDisableTouches(this, false);
  }
  IsDisablePointerEventsSet(): boolean {
    return (this.m_isSetFlags & pointerEventsDisabled) !== 0;
  }
  /** Native views take touches on their background: one without any gets a transparent one. */
  SetForceEnablePointerEvents(): void {
    this.UnsetDisablePointerEvents();
    if (!this.IsBackgroundColorSet()) this.SetBackgroundColor(0, 0, 0, 0);
  }
  /** Touches reach what lies beneath. */
  SetForcePointerEventsPassThrough(): void {
    PlatformViewProxy.UnsetBackground(this);
  }

  // Dragging: the view follows the pointer that pressed it. Constrained to the parent's bounds, it drags only along the
  // axes on which it is smaller. Capturing keeps moves and releases from the parent.

  SetDragOnPointerEvent(constrainToParent = false, capture = false): void {
    // The old drag has to go first: its axis bit would add to the new one, and alongX 1 with
    // alongY 2 reads as free 3.
    this._ClearDrag();
    const parent = this.m_parent;
    if (constrainToParent && parent) {
      // The limits come from the parent's reported position and size, so its layouts have to be
      // reported from here on. The view's own are asked for in `_BeginDrag`.
      parent.RequestLayoutChangedCallback();
      const fillsWidth = fills(this.m_width, parent.m_width);
      // A view of 100 by 50 in a parent of 100 by 200 fills the width and drags along y only. One
      // that fills both goes to `_SetDragAlong` with the y axis, which finds the height filled and
      // sets no drag.
      if (fillsWidth || fills(this.m_height, parent.m_height)) {
        this._SetDragAlong(fillsWidth ? drag.alongY : drag.alongX, true, capture);
        return;
      }
      // `_Drag` has already moved the view when this runs, so the translation is pulled back
      // within the same move. Answering with `capture` keeps the move, and at the end the release,
      // from the parent if it is true.
      this._FollowMoves(() => {
        this._ConstrainX();
        this._ConstrainY();
        return capture;
      });
    } else if (capture) {
      this._FollowMoves(() => true);
    }
    this._BeginDrag(drag.free, constrainToParent, capture);
  }
  SetDragAlongXAxisOnPointerEvent(constrainToParent = false, capture = false): void {
    this._SetDragAlong(drag.alongX, constrainToParent, capture);
  }
  SetDragAlongYAxisOnPointerEvent(constrainToParent = false, capture = false): void {
    this._SetDragAlong(drag.alongY, constrainToParent, capture);
  }
  /**
   * The former drag is cleared before the sizes are compared, so a view that fills its parent
   * along the axis is left with no drag at all.
   */
  private _SetDragAlong(axis: number, constrainToParent: boolean, capture: boolean): void {
    this._ClearDrag();
    const parent = this.m_parent;
    const isX = axis === drag.alongX;
    if (constrainToParent && parent) {
      if (isX ? fills(this.m_width, parent.m_width) : fills(this.m_height, parent.m_height)) return;
      parent.RequestLayoutChangedCallback();
      this._FollowMoves(() => {
        if (isX) this._ConstrainX();
        else this._ConstrainY();
        return capture;
      });
    } else if (capture) {
      this._FollowMoves(() => true);
    }
    this._BeginDrag(axis, constrainToParent, capture);
  }
  private _BeginDrag(axes: number, constrained: boolean, capture: boolean): void {
    this.m_behaviorFlags |= axes | (constrained ? drag.constrained : 0) | (capture ? drag.capturing : 0);
    // Dragging and its limits count from `m_leftPosition` and `m_topPosition`, which the layout
    // reports keep up to date.
    this.RequestLayoutChangedCallback();
  }
  /** The hook runs on every move, and once more when the pointer goes up. */
  private _FollowMoves(hook: MoveHook): void {
    // One function goes in both places, since `_EndDrag` finds the listener to unregister by what
    // `OnPointerMove` holds.
    this.OnPointerMove = hook;
    this.RegisterPointerUpMessageListener(hook);
  }

  UnsetDragOnPointerEvent(): void {
    this._EndDrag(drag.free);
  }
  UnsetDragAlongXAxisOnPointerEvent(): void {
    this._EndDrag(drag.alongX);
  }
  UnsetDragAlongYAxisOnPointerEvent(): void {
    this._EndDrag(drag.alongY);
  }
  private _EndDrag(axes: number): void {
    this.m_behaviorFlags &= ~axes;
    // A drag with neither flag has put no hook in, so `OnPointerMove` is left alone.
    if ((this.m_behaviorFlags & (drag.constrained | drag.capturing)) === 0) return;
    this.UnregisterPointerUpMessageListener(this.OnPointerMove);
    this.OnPointerMove = () => false;
    this.m_behaviorFlags &= ~(drag.constrained | drag.capturing);
  }
  private _ClearDrag(): void {
    // Ending the free drag clears both axis bits, so the two checks after it find nothing. A drag
    // on one axis fails this check and is ended by its own.
    if (this.IsDragOnPointerEventSet()) this.UnsetDragOnPointerEvent();
    if (this.IsDragAlongXAxisOnPointerEventSet()) this.UnsetDragAlongXAxisOnPointerEvent();
    if (this.IsDragAlongYAxisOnPointerEventSet()) this.UnsetDragAlongYAxisOnPointerEvent();
  }

  IsDragOnPointerEventSet(): boolean {
    // Needs both bits: a drag along x alone gives 1, not 3. The two checks below test one bit each
    // and so hold for a free drag too.
    return (this.m_behaviorFlags & drag.free) === drag.free;
  }
  IsDragAlongXAxisOnPointerEventSet(): boolean {
    return (this.m_behaviorFlags & drag.alongX) !== 0;
  }
  IsDragAlongYAxisOnPointerEventSet(): boolean {
    return (this.m_behaviorFlags & drag.alongY) !== 0;
  }

  private _Drag(x: number, y: number, message: PointerMessage): void {
    if ((this.m_behaviorFlags & drag.free) === 0) return;
    // The point comes in relative to the view. Adding the view's present position, translation
    // included, puts it among the positions that layouts are reported in.
    this._ApplyDraggingBehavior(x + this.GetXPosition(), y + this.GetYPosition(), message);
  }
  /** The step that moves the view, given where the pointer is among the views' positions. */
  _ApplyDraggingBehavior(x: number, y: number, message: string): void {
    if (message !== "EPM" || !this.m_pointerDown) return;
    if (this.IsDragAlongXAxisOnPointerEventSet()) this._SetXTranslationToPointerPosition(x);
    if (this.IsDragAlongYAxisOnPointerEventSet()) this._SetYTranslationToPointerPosition(y);
  }
  /**
   * Layout position, inset and translation together have to give the pointer's place. With the
   * view at 100, pressed at inset 10, and the pointer now at 125, the translation becomes 15: the
   * view starts at 115 and the pointer is still 10 inside it.
   */
  _SetXTranslationToPointerPosition(x: number): void {
    this.SetXTranslation(x - this.m_pointerDownXInset - this.m_leftPosition);
  }
  _SetYTranslationToPointerPosition(y: number): void {
    this.SetYTranslation(y - this.m_pointerDownYInset - this.m_topPosition);
  }

  /**
   * Keeps the translated view between the parent's edges. For a parent at 0 of width 200 and a
   * view at 20 of width 50, least is -20 and most is 130; a translation of 150 is put back to 130,
   * where both right edges are at 200.
   */
  private _ConstrainX(): void {
    const parent = this.m_parent;
    if (!parent) return;
    const least = parent.m_leftPosition - this.m_leftPosition;
    if (this.m_xTranslation < least) this.SetXTranslation(least);
    const most = least + parent.m_width - this.m_width;
    if (this.m_xTranslation > most) this.SetXTranslation(most);
  }
  private _ConstrainY(): void {
    const parent = this.m_parent;
    if (!parent) return;
    const least = parent.m_topPosition - this.m_topPosition;
    if (this.m_yTranslation < least) this.SetYTranslation(least);
    const most = least + parent.m_height - this.m_height;
    if (this.m_yTranslation > most) this.SetYTranslation(most);
  }

  // Gestures. One call switches all of the host's gesture reports on for the view.

  RegisterPlatformTargetPressGestureListener(): void {
    // Undoes an earlier `SetDisablePointerEvents`, so registering for a gesture turns touches back
    // on.
    this.SetForceEnablePointerEvents();
    PlatformViewProxy.SetEnableGestures(this, true);
  }
  RegisterPlatformTargetLongPressGestureListener(): void {
    this.RegisterPlatformTargetPressGestureListener();
  }
  RegisterSystemViewLeftToRightSwipeGestureListener(): void {
    this.RegisterPlatformTargetPressGestureListener();
  }
  RegisterSystemViewRightToLeftSwipeGestureListener(): void {
    this.RegisterPlatformTargetPressGestureListener();
  }
  RegisterSystemViewTopToBottomSwipeGestureListener(): void {
    this.RegisterPlatformTargetPressGestureListener();
  }
  RegisterSystemViewBottomToTopSwipeGestureListener(): void {
    this.RegisterPlatformTargetPressGestureListener();
  }

  _OnTapGesture(isTouch = false): void {
    // The ancestors are told before the view's own hook, whose result is not used: a tap cannot be
    // taken.
    this.m_parent?._OnChildPressGesture(this as unknown as MobileVylUiView, isTouch);
    this.OnPressGesture();
  }
  /** Every ancestor learns of a tapped view, the outermost first. */
  _OnChildPressGesture(child: MobileVylUiView, isTouch: boolean): void {
    // The parent is called before this returns, so an override that calls the class's method first
    // acts after the ancestors above it.
    this.m_parent?._OnChildPressGesture(child, isTouch);
  }
  override _OnLongPressGesture(): 1 | undefined {
    // A truthy answer of the hook becomes 1 and a falsy one undefined, so the caller never sees
    // false.
    return this.OnLongPressGesture() ? 1 : undefined;
  }
  _OnLeftToRightSwipeGesture(): void {
    this.OnLeftToRightSwipeGesture();
  }
  _OnRightToLeftSwipeGesture(): void {
    this.OnRightToLeftSwipeGesture();
  }
  _OnTopToBottomSwipeGesture(): void {
    this.OnTopToBottomSwipeGesture();
  }
  _OnBottomToTopSwipeGesture(): void {
    this.OnBottomToTopSwipeGesture();
  }
  OnPressGesture(): unknown {
    return false;
  }
  OnLongPressGesture(): unknown {
    return false;
  }
  OnLeftToRightSwipeGesture(): void {}
  OnRightToLeftSwipeGesture(): void {}
  OnTopToBottomSwipeGesture(): void {}
  OnBottomToTopSwipeGesture(): void {}

  // Touch capture, for hosts that report it.

  _OnGotTouchCaptureInternal(touchEventArgs: string): unknown {
    const { xPosition, yPosition, pointerId } = JSON.parse(touchEventArgs);
    return this._OnGotTouchCapture(xPosition, yPosition, pointerId);
  }
  _OnLostTouchCaptureInternal(touchEventArgs: string): unknown {
    const { xPosition, yPosition, pointerId } = JSON.parse(touchEventArgs);
    return this._OnLostTouchCapture(xPosition, yPosition, pointerId);
  }
  _OnGotTouchCapture(_x: number, _y: number, _pointerId: number): unknown {
    return false;
  }
  _OnLostTouchCapture(_x: number, _y: number, _pointerId: number): unknown {
    return false;
  }
  // Nothing to do on this platform; screens call them all the same.
  CaptureMouseWpf(): void {}
  ReleaseMouseWpf(): void {}
  SetExclusiveTouchIos(): void {}

  // Event records: told once, when a pointer goes down on the view or enters it.

  _OnEventReceived(event: MobileVylUiEvent): void {
    this.OnEventReceived(event);
    // The type is checked before the cast, so the pointer hooks get pointer records only, after
    // the general hook has had them.
    if (event.IsType(MobileVylUiPointerEvent.Type.Pointer)) {
      this._OnPointerEventReceived(event as MobileVylUiPointerEvent);
    }
  }
  _OnPointerEventReceived(event: MobileVylUiPointerEvent): void {
    this.OnPointerEventReceived(event);
  }
  OnEventReceived(_event: MobileVylUiEvent): void {}
  OnPointerEventReceived(_event: MobileVylUiPointerEvent): void {}

  /** Whether a press makes the view the keyboard's. */
  CanReceiveFocus(): boolean {
    // A view that declines makes no claim in `_OnPointerDown`, which leaves it to an ancestor that
    // accepts, if the press gets that far.
    return false;
  }
}

/** A parent of size 0 has not been laid out yet. */
const fills = (size: number, parentSize: number): boolean => parentSize !== 0 && size >= parentSize;

/**
 * A release that goes no further than some view would leave those above it pressed: they would keep their colour and miss
 * the next press.
 */
function releaseAncestors(from: ViewInput | null, pointerId: number): void {
  // Goes on to the root, past views that are not pressed. The id check spares an ancestor held by
  // another finger: a release of pointer 1 leaves one pressed by pointer 0 as it is.
  for (let view = from; view; view = view.m_parent) {
    if (view.m_pointerDown && view.m_lastPointerDownId === pointerId) view._ClearPress();
  }
}
