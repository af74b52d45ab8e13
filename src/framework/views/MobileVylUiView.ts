/**
 * The base of every view: one object for one native view of the host's. It ends a chain of classes with a topic each, which
 * docs/code.md lists; here it is the keyboard.
 */
import type { KeyboardNavigationMode } from "../bridge/enums.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import {
  createNativeObject,
  type NativeObject,
  type NativePointerEvent,
  pointerPhases,
} from "./nativeObjects.ts";
import { declareHostCalls, lookUpViewFunctions } from "./PlatformViewProxy.ts";
import { ViewGestures } from "./ViewGestures.ts";
import { deliverPointerEvent } from "./ViewPointer.ts";
import { viewCalls } from "./viewCalls.ts";

export class MobileVylUiView extends ViewGestures {
  static override readonly ThemeListName: ThemeListName = "s_viewThemes";

  static _OnDefined(): void {
    lookUpViewFunctions();
    declareHostCalls(MobileVylUiView, viewCalls);
  }

  // The keyboard's view. Moving the focus is a record only: nobody is told.

  static SetFocusedView(view: MobileVylUiView): void {
    mobilevyl.s_focusedViewId = view.GetViewForFocus().GetId();
  }
  static GetFocusedView(): MobileVylUiView | undefined {
    return mobilevyl.s_views.get(mobilevyl.s_focusedViewId) as MobileVylUiView | undefined;
  }
  /** Whether a press makes the view the keyboard's. */
  CanReceiveFocus(): boolean {
    return false;
  }
  /** A view may hand the focus to one inside it. */
  GetViewForFocus(): MobileVylUiView {
    return this;
  }

  // Keys. The internal operation asks the hook first; classes with an action of their own act when it returned false.

  OnHomeKeyDown(): boolean {
    return false;
  }
  OnEndKeyDown(): boolean {
    return false;
  }
  OnPageUpKeyDown(): boolean {
    return false;
  }
  OnPageDownKeyDown(): boolean {
    return false;
  }
  OnLeftKeyDown(): boolean {
    return false;
  }
  OnRightKeyDown(): boolean {
    return false;
  }
  OnUpKeyDown(): boolean {
    return false;
  }
  OnDownKeyDown(): boolean {
    return false;
  }
  _OnHomeKeyDown(): boolean {
    return this.OnHomeKeyDown();
  }
  _OnEndKeyDown(): boolean {
    return this.OnEndKeyDown();
  }
  _OnPageUpKeyDown(): boolean {
    return this.OnPageUpKeyDown();
  }
  _OnPageDownKeyDown(): boolean {
    return this.OnPageDownKeyDown();
  }
  _OnLeftKeyDown(): boolean {
    return this.OnLeftKeyDown();
  }
  _OnRightKeyDown(): boolean {
    return this.OnRightKeyDown();
  }
  _OnUpKeyDown(): boolean {
    return this.OnUpKeyDown();
  }
  _OnDownKeyDown(): boolean {
    return this.OnDownKeyDown();
  }
  // Only desktop hosts move between views by the Tab key.
  SetTabIndex(_index: number): void {}
  IsTabStop(_tabStop: boolean): void {}
  SetTabNavigation(_mode: KeyboardNavigationMode): void {}

  // For hosts with an object model of native views.

  CreateNativeView(): NativeObject {
    return createNativeObject("View");
  }
  ConfigureNativeView(nativeView: NativeObject): void {
    nativeView.OnPointerEvent = (event: NativePointerEvent) => {
      if (event.GetTargetView() !== nativeView) return;
      const phase = event.GetPhase();
      const isTouch = event.GetSource() === 2;
      if (phase === 3) this._OnLongPressGesture();
      else if (phase === 7) this._OnTapGesture(isTouch);
      const step = pointerPhases[phase];
      if (!step) return;
      const x = event.GetXPosition() - nativeView.GetLeftPositionWindow();
      const y = event.GetYPosition() - nativeView.GetTopPositionWindow();
      deliverPointerEvent(this, step, x, y, event.GetId(), isTouch);
    };
  }
}
