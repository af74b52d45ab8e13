/**
 * How the base view is placed by other views, anywhere on the screen: one side follows an edge of another view, or a point
 * of the one is joined to a point of the other, as in `a.LeftEdge().Align(b.RightEdge(), 8)`.
 */
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { ViewLayout } from "./ViewLayout.ts";
import type { viewCalls } from "./viewCalls.ts";

/** The points that `Align` joins. */
const handles = {
  none: -1,
  leftEdge: 0,
  rightEdge: 1,
  topEdge: 2,
  bottomEdge: 3,
  horizontalCenter: 4,
  verticalCenter: 5,
  leftTop: 6,
  leftBottom: 7,
  rightTop: 8,
  rightBottom: 9,
  topMidpoint: 10,
  bottomMidpoint: 11,
  leftMidpoint: 12,
  rightMidpoint: 13,
  midpoint: 14,
};

/** What a handle names along an axis: the first or second edge, the centre, or nothing. */
type Part = "first" | "second" | "center" | null;

/** By handle. */
const parts: Array<{ horizontal: Part; vertical: Part }> = [
  { horizontal: "first", vertical: null },
  { horizontal: "second", vertical: null },
  { horizontal: null, vertical: "first" },
  { horizontal: null, vertical: "second" },
  { horizontal: "center", vertical: null },
  { horizontal: null, vertical: "center" },
  { horizontal: "first", vertical: "first" },
  { horizontal: "first", vertical: "second" },
  { horizontal: "second", vertical: "first" },
  { horizontal: "second", vertical: "second" },
  { horizontal: "center", vertical: "first" },
  { horizontal: "center", vertical: "second" },
  { horizontal: "first", vertical: "center" },
  { horizontal: "second", vertical: "center" },
  { horizontal: "center", vertical: "center" },
];

const isTopOrBottomMidpoint = (handle: number) =>
  handle === handles.topMidpoint || handle === handles.bottomMidpoint;
const isLeftOrRightMidpoint = (handle: number) =>
  handle === handles.leftMidpoint || handle === handles.rightMidpoint;

/** An axis: how a side of the view is joined to an edge of the other, and which midpoints lie on its edges' middles. */
const horizontal = {
  name: "horizontal",
  first: { first: "AlignLeftToLeft", second: "AlignLeftToRight" },
  second: { first: "AlignRightToLeft", second: "AlignRightToRight" },
  setOffset: "SetLeftOffset",
  isCenteredMidpoint: isTopOrBottomMidpoint,
  isCrossingMidpoint: isLeftOrRightMidpoint,
} as const;
const vertical = {
  name: "vertical",
  first: { first: "AlignTopToTop", second: "AlignTopToBottom" },
  second: { first: "AlignBottomToTop", second: "AlignBottomToBottom" },
  setOffset: "SetTopOffset",
  isCenteredMidpoint: isLeftOrRightMidpoint,
  isCrossingMidpoint: isTopOrBottomMidpoint,
} as const;
type Axis = typeof horizontal | typeof vertical;

/**
 * What the other view's handle offers along the axis. The middle of an edge names its centre only to the middle of a like
 * edge: to every other handle it is just that edge, and to the middle of a crossing edge nothing.
 */
function referenceOf(handle: number, own: number, axis: Axis): Part {
  if (handle === handles.none) return null;
  if (axis.isCenteredMidpoint(handle)) return axis.isCenteredMidpoint(own) ? "center" : null;
  if (axis.isCrossingMidpoint(handle) && axis.isCenteredMidpoint(own)) return null;
  return parts[handle][axis.name];
}

export class ViewAlignment extends ViewLayout {
  // One side follows one edge. The record of insets stays as it was.

  AlignLeftToLeft(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignLeftToLeft", dependency, "LayoutSetLeftInset", inset, calculateInset);
  }
  AlignLeftToRight(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignLeftToRight", dependency, "LayoutSetLeftInset", inset, calculateInset);
  }
  AlignRightToRight(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignRightToRight", dependency, "LayoutSetRightInset", inset, calculateInset);
  }
  AlignRightToLeft(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignRightToLeft", dependency, "LayoutSetRightInset", inset, calculateInset);
  }
  AlignTopToTop(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignTopToTop", dependency, "LayoutSetTopInset", inset, calculateInset);
  }
  AlignTopToBottom(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignTopToBottom", dependency, "LayoutSetTopInset", inset, calculateInset);
  }
  AlignBottomToBottom(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignBottomToBottom", dependency, "LayoutSetBottomInset", inset, calculateInset);
  }
  AlignBottomToTop(dependency: ViewAlignment, inset = 0, calculateInset = false): void {
    this._Follow("LayoutAlignBottomToTop", dependency, "LayoutSetBottomInset", inset, calculateInset);
  }
  private _Follow(
    align: Extract<keyof typeof viewCalls, `LayoutAlign${string}`>,
    dependency: ViewAlignment,
    setInset: `LayoutSet${"Left" | "Top" | "Right" | "Bottom"}Inset`,
    inset: number,
    calculate: boolean,
  ): void {
    PlatformViewProxy[align](this, dependency.GetPlatformViewProxy());
    PlatformViewProxy[setInset](this, inset, calculate);
  }
  _UnsetLeftDependency(): void {
    PlatformViewProxy.LayoutUnsetLeftDependency(this);
  }
  _UnsetRightDependency(): void {
    PlatformViewProxy.LayoutUnsetRightDependency(this);
  }
  _UnsetTopDependency(): void {
    PlatformViewProxy.LayoutUnsetTopDependency(this);
  }
  _UnsetBottomDependency(): void {
    PlatformViewProxy.LayoutUnsetBottomDependency(this);
  }

  // Each of these selects a point for the next `Align`.

  LeftEdge(): this {
    return this._Select(handles.leftEdge);
  }
  RightEdge(): this {
    return this._Select(handles.rightEdge);
  }
  TopEdge(): this {
    return this._Select(handles.topEdge);
  }
  BottomEdge(): this {
    return this._Select(handles.bottomEdge);
  }
  /** The centre between left and right. */
  HorizontalAxisCenterline(): this {
    return this._Select(handles.horizontalCenter);
  }
  /** The centre between top and bottom. */
  VerticalAxisCenterline(): this {
    return this._Select(handles.verticalCenter);
  }
  LeftTopCorner(): this {
    return this._Select(handles.leftTop);
  }
  LeftBottomCorner(): this {
    return this._Select(handles.leftBottom);
  }
  RightTopCorner(): this {
    return this._Select(handles.rightTop);
  }
  RightBottomCorner(): this {
    return this._Select(handles.rightBottom);
  }
  TopEdgeMidpoint(): this {
    return this._Select(handles.topMidpoint);
  }
  BottomEdgeMidpoint(): this {
    return this._Select(handles.bottomMidpoint);
  }
  LeftEdgeMidpoint(): this {
    return this._Select(handles.leftMidpoint);
  }
  RightEdgeMidpoint(): this {
    return this._Select(handles.rightMidpoint);
  }
  Midpoint(): this {
    return this._Select(handles.midpoint);
  }
  private _Select(handle: number): this {
    this.m_activeHandle = handle;
    return this;
  }

  /**
   * Joins the selected points of both views, with a distance along each axis; against a centre line there is none. A centred
   * view gets an offset of minus half its size, which a later alignment does not take away.
   */
  Align(
    dependency: ViewAlignment,
    horizontalInset = 0,
    calculateHorizontalInset = false,
    verticalInset = 0,
    calculateVerticalInset = false,
  ): void {
    const own = this.m_activeHandle;
    const other = dependency.m_activeHandle;
    this.m_activeHandle = handles.none;
    dependency.m_activeHandle = handles.none;
    if (own === handles.none) return;
    const isVerticalFirst = isLeftOrRightMidpoint(own);
    if (isVerticalFirst) {
      this._AlignAlong(vertical, own, other, dependency, verticalInset, calculateVerticalInset);
    }
    this._AlignAlong(horizontal, own, other, dependency, horizontalInset, calculateHorizontalInset);
    if (!isVerticalFirst) {
      this._AlignAlong(vertical, own, other, dependency, verticalInset, calculateVerticalInset);
    }
  }

  private _AlignAlong(
    axis: Axis,
    own: number,
    other: number,
    dependency: ViewAlignment,
    inset: number,
    calculate: boolean,
  ): void {
    const part = parts[own][axis.name];
    const reference = referenceOf(other, own, axis);
    if (!part || !reference) return;
    if (part === "center") this[axis.setOffset](-50, true);
    const side = part === "second" ? "second" : "first";
    // Half the other view's extent from its first edge is its centre.
    if (reference === "center") this[axis[side].first](dependency, side === "first" ? 50 : -50, true);
    else this[axis[side][reference]](dependency, inset, calculate);
  }
}
