/** Taps, long presses and swipes on the base view, event records, and the switches that make it take touches. */
import type { MobileVylUiEvent } from "../bridge/MobileVylUiEvent.ts";
import { MobileVylUiPointerEvent } from "../bridge/MobileVylUiPointerEvent.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { ViewPointer } from "./ViewPointer.ts";
import { isSet } from "./viewFlags.ts";

export class ViewGestures extends ViewPointer {
  SetDisablePointerEvents(): void {
    this.m_isSetFlags |= isSet.pointerEventsDisabled;
    PlatformViewProxy.SetDisableTouches(this, true);
  }
  UnsetDisablePointerEvents(): void {
    this.m_isSetFlags &= ~isSet.pointerEventsDisabled;
    PlatformViewProxy.SetDisableTouches(this, false);
  }
  IsDisablePointerEventsSet(): boolean {
    return (this.m_isSetFlags & isSet.pointerEventsDisabled) !== 0;
  }
  /** Native views take touches on their background: one without any gets a transparent one. */
  SetForceEnablePointerEvents(): void {
    this.UnsetDisablePointerEvents();
    if (!this.IsBackgroundColorSet() && !this.m_backgroundGradient) this.SetBackgroundColor(0, 0, 0, 0);
  }
  /** Touches reach what lies beneath. The record of the background stays. */
  SetForcePointerEventsPassThrough(): void {
    PlatformViewProxy.UnsetBackground(this);
  }

  // Each of these switches all of the host's gesture reports on.

  RegisterPlatformTargetPressGestureListener(): void {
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
    this.m_parent?._OnChildPressGesture(this._Self, isTouch);
    this.OnPressGesture();
  }
  /** Every ancestor learns of a tapped view, the outermost first. */
  _OnChildPressGesture(child: MobileVylUiView, isTouch: boolean): void {
    this.m_parent?._OnChildPressGesture(child, isTouch);
  }
  override _OnLongPressGesture(): 1 | undefined {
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
    if (event.IsType(MobileVylUiPointerEvent.Type.Pointer)) {
      this._OnPointerEventReceived(event as MobileVylUiPointerEvent);
    }
  }
  _OnPointerEventReceived(event: MobileVylUiPointerEvent): void {
    this.OnPointerEventReceived(event);
  }
  OnEventReceived(_event: MobileVylUiEvent): void {}
  OnPointerEventReceived(_event: MobileVylUiPointerEvent): void {}
}
