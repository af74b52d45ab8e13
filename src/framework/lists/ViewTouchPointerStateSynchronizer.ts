/** Finds the view under a finger inside a scroll view, and cancels the press there when the scroll view takes the finger. */
import { QvAssert } from "../bridge/globals.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";

export class ViewTouchPointerStateSynchronizer {
  readonly m_scrollView: MobileVylUiView;
  m_synchronized = false;
  m_pointerId = 0;
  m_initialXPosition = 0;
  m_initialYPosition = 0;
  /** From the scroll view's coordinates to the target's. */
  m_xOffset = 0;
  m_yOffset = 0;
  m_initialTarget: MobileVylUiView | null = null;
  m_isInitialized = false;
  m_isSynchronizationInProgress = false;

  constructor(scrollView: MobileVylUiView) {
    QvAssert(scrollView, "A scroll view is required.");
    this.m_scrollView = scrollView;
  }

  Initialize(xPosition: number, yPosition: number, pointerId: number): void {
    this.m_initialXPosition = xPosition;
    this.m_initialYPosition = yPosition;
    this.m_pointerId = pointerId;
    this.m_isInitialized = true;
  }
  Invalidate(): void {
    this.m_synchronized = false;
    this.m_pointerId = 0;
    this.m_initialXPosition = 0;
    this.m_initialYPosition = 0;
    this.m_xOffset = 0;
    this.m_yOffset = 0;
    this.m_initialTarget = null;
    this.m_isInitialized = false;
    this.m_isSynchronizationInProgress = false;
  }
  IsInitialized(): boolean {
    return this.m_isInitialized;
  }
  IsSynchronized(): boolean {
    return this.m_synchronized;
  }
  IsSynchronizationInProgress(): boolean {
    return this.m_isSynchronizationInProgress;
  }
  GetPointerId(): number {
    return this.m_pointerId;
  }

  /** The innermost pressed view below the given one. */
  ResolveInitialTarget(parent: MobileVylUiView): void {
    let target = parent;
    for (let child = pressedChild(target); child; child = pressedChild(target)) {
      this.m_xOffset += child.GetXOffsetFromParent();
      this.m_yOffset += child.GetYOffsetFromParent();
      target = child;
    }
    this.m_xOffset -= this.m_scrollView.GetHorizontalScrollOffset();
    this.m_yOffset -= this.m_scrollView.GetVerticalScrollOffset();
    this.m_initialTarget = target;
  }
  private _GetTarget(): MobileVylUiView {
    if (!this.m_initialTarget) this.ResolveInitialTarget(this.m_scrollView);
    return this.m_initialTarget as unknown as MobileVylUiView;
  }

  /** A coordinate of 0 stands for the initial one. */
  Synchronize(cancellationXPosition?: number, cancellationYPosition?: number): void {
    const target = this._GetTarget();
    const x = (cancellationXPosition || this.m_initialXPosition) - this.m_xOffset;
    const y = (cancellationYPosition || this.m_initialYPosition) - this.m_yOffset;
    this.m_isSynchronizationInProgress = true;
    target._OnPointerCancel(x, y, this.m_pointerId, false, true);
    this.m_isSynchronizationInProgress = false;
    this.m_synchronized = true;
  }
  /** A position of the scroll view. The edges count. */
  IsPointInInitialTarget(xPosition: number, yPosition: number): boolean {
    const target = this._GetTarget();
    const x = xPosition - this.m_xOffset;
    const y = yPosition - this.m_yOffset;
    return x >= 0 && x <= target.GetWidth() && y >= 0 && y <= target.GetHeight();
  }
}

const pressedChild = (view: MobileVylUiView) => view.m_views.find((child) => child._IsPointerDown());
