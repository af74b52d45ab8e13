/**
 * Dragging: the base view follows the pointer that pressed it, by its translation. Constrained to its parent's bounds, it
 * moves only along the axes on which it is the smaller one. Capturing keeps its moves and releases from the parent.
 */
import { type PointerMessage, ViewListeners } from "./ViewListeners.ts";

/** Bits of `m_behaviorFlags`. */
const drag = { alongX: 1, alongY: 2, free: 3, constrained: 4, capturing: 8 };

export class ViewDragging extends ViewListeners {
  SetDragOnPointerEvent(constrainToParent = false, capture = false): void {
    this._ClearDrag();
    const parent = this.m_parent;
    if (constrainToParent && parent) {
      parent.RequestLayoutChangedCallback();
      if (fills(this.m_width, parent.m_width)) {
        this.SetDragAlongYAxisOnPointerEvent(true, capture);
        return;
      }
      if (fills(this.m_height, parent.m_height)) {
        this.SetDragAlongXAxisOnPointerEvent(true, capture);
        return;
      }
    }
    this._BeginDrag(drag.free, constrainToParent, capture);
  }
  SetDragAlongXAxisOnPointerEvent(constrainToParent = false, capture = false): void {
    this._ClearDrag();
    const parent = this.m_parent;
    if (constrainToParent && parent) {
      if (fills(this.m_width, parent.m_width)) return;
      parent.RequestLayoutChangedCallback();
    }
    this._BeginDrag(drag.alongX, constrainToParent, capture);
  }
  SetDragAlongYAxisOnPointerEvent(constrainToParent = false, capture = false): void {
    this._ClearDrag();
    const parent = this.m_parent;
    if (constrainToParent && parent) {
      if (fills(this.m_height, parent.m_height)) return;
      parent.RequestLayoutChangedCallback();
    }
    this._BeginDrag(drag.alongY, constrainToParent, capture);
  }

  private _BeginDrag(axes: number, constrained: boolean, capture: boolean): void {
    const isHeld = constrained && this.m_parent !== null;
    if (isHeld || capture) {
      const hook = () => {
        if (isHeld) this._StayInParent(axes);
        return capture;
      };
      // On every move, and once more when the pointer goes up.
      this.m_dragHook = hook;
      this.OnPointerMove = hook;
      this.RegisterPointerUpMessageListener(hook);
    }
    this.m_behaviorFlags |= axes | (constrained ? drag.constrained : 0) | (capture ? drag.capturing : 0);
    this.RequestLayoutChangedCallback();
  }

  /** By the last layout reports of both views, which were asked for. */
  private _StayInParent(axes: number): void {
    const parent = this.m_parent;
    if (!parent) return;
    if (axes & drag.alongX) {
      const least = parent.m_leftPosition - this.m_leftPosition;
      const x = Math.min(Math.max(this.m_xTranslation, least), least + parent.m_width - this.m_width);
      if (x !== this.m_xTranslation) this.SetXTranslation(x);
    }
    if (axes & drag.alongY) {
      const least = parent.m_topPosition - this.m_topPosition;
      const y = Math.min(Math.max(this.m_yTranslation, least), least + parent.m_height - this.m_height);
      if (y !== this.m_yTranslation) this.SetYTranslation(y);
    }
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
  /** Where the drag had a hook on the view's moves, the class's own hook stays off. */
  private _EndDrag(axes: number): void {
    this.m_behaviorFlags &= ~axes;
    if ((this.m_behaviorFlags & (drag.constrained | drag.capturing)) === 0) return;
    if (this.m_dragHook) this.UnregisterPointerUpMessageListener(this.m_dragHook);
    this.m_dragHook = null;
    this.OnPointerMove = () => false;
    this.m_behaviorFlags &= ~(drag.constrained | drag.capturing);
  }
  private _ClearDrag(): void {
    if (this.IsDragOnPointerEventSet()) this.UnsetDragOnPointerEvent();
    if (this.IsDragAlongXAxisOnPointerEventSet()) this.UnsetDragAlongXAxisOnPointerEvent();
    if (this.IsDragAlongYAxisOnPointerEventSet()) this.UnsetDragAlongYAxisOnPointerEvent();
  }

  IsDragOnPointerEventSet(): boolean {
    return (this.m_behaviorFlags & drag.free) === drag.free;
  }
  IsDragAlongXAxisOnPointerEventSet(): boolean {
    return (this.m_behaviorFlags & drag.alongX) !== 0;
  }
  IsDragAlongYAxisOnPointerEventSet(): boolean {
    return (this.m_behaviorFlags & drag.alongY) !== 0;
  }

  /** Part of every pointer step. Views that aren't dragged don't read their position from the host for it. */
  protected _Drag(x: number, y: number, message: PointerMessage): void {
    if ((this.m_behaviorFlags & drag.free) === 0) return;
    this._ApplyDraggingBehavior(x + this.GetXPosition(), y + this.GetYPosition(), message);
  }
  /** Moves the view, given where the pointer is among the views' positions. */
  _ApplyDraggingBehavior(x: number, y: number, message: string): void {
    if (message !== "EPM" || !this.m_pointerDown) return;
    if (this.IsDragAlongXAxisOnPointerEventSet()) this._SetXTranslationToPointerPosition(x);
    if (this.IsDragAlongYAxisOnPointerEventSet()) this._SetYTranslationToPointerPosition(y);
  }
  // The point that was grabbed stays under the pointer.
  _SetXTranslationToPointerPosition(x: number): void {
    this.SetXTranslation(x - this.m_pointerDownXInset - this.m_leftPosition);
  }
  _SetYTranslationToPointerPosition(y: number): void {
    this.SetYTranslation(y - this.m_pointerDownYInset - this.m_topPosition);
  }
}

/** A parent of size 0 has not been laid out yet. */
const fills = (size: number, parentSize: number): boolean => parentSize !== 0 && size >= parentSize;
