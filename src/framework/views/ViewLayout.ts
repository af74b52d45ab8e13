/**
 * Where the base view is. It computes nothing: it states rules, sends each to the host's layout at once and keeps a record
 * of what it stated. The host reports the outcome on request.
 */
import { native } from "../bridge/nativeFunctions.ts";
import { PlatformViewProxy, viewFunctions } from "./PlatformViewProxy.ts";
import { ViewAppearance } from "./ViewAppearance.ts";

type Side = "Left" | "Right" | "Top" | "Bottom";

/** Bits of `m_isSetFlags`. */
const isSet = { Left: 64, Right: 128, Top: 256, Bottom: 512, LeftOffset: 1024, TopOffset: 2048 };

/** Bits of `m_layoutFlags`. */
const layout = {
  /** The inset is a percentage. */
  Left: 1,
  Right: 2,
  Top: 4,
  Bottom: 8,
  fixedLeft: 16,
  fixedTop: 32,
  fixedWidth: 64,
  fixedHeight: 128,
  measuredHeight: 65536,
  LeftOffset: 131072,
  TopOffset: 262144,
  measuredWidth: 524288,
};

/** Points of a view that `Align` joins. */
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

/** What a handle names along each axis: the first or second edge, the centre, or nothing. */
type Part = "first" | "second" | "center" | null;
const partsOfHandles: Array<[horizontal: Part, vertical: Part]> = [
  ["first", null],
  ["second", null],
  [null, "first"],
  [null, "second"],
  ["center", null],
  [null, "center"],
  ["first", "first"],
  ["first", "second"],
  ["second", "first"],
  ["second", "second"],
  ["center", "first"],
  ["center", "second"],
  ["first", "center"],
  ["second", "center"],
  ["center", "center"],
];

const isTopOrBottomMidpoint = (handle: number) =>
  handle === handles.topMidpoint || handle === handles.bottomMidpoint;
const isLeftOrRightMidpoint = (handle: number) =>
  handle === handles.leftMidpoint || handle === handles.rightMidpoint;

/**
 * What a dependency's handle offers along the axis. The middle of an edge names its centre only to the middle of a like
 * edge: to every other handle it is just that edge, and to the middle of a crossing edge nothing.
 */
function referenceOf(handle: number, own: number, axis: 0 | 1): Part {
  if (handle === handles.none) return null;
  const isLike = axis === 0 ? isTopOrBottomMidpoint : isLeftOrRightMidpoint;
  const isCrossing = axis === 0 ? isLeftOrRightMidpoint : isTopOrBottomMidpoint;
  if (isLike(handle)) return isLike(own) ? "center" : null;
  if (isCrossing(handle) && isLike(own)) return null;
  return partsOfHandles[handle][axis];
}

export class ViewLayout extends ViewAppearance {
  // Insets: positive ones move a side inwards, or away from the neighbour it follows. With `calculate` they are a
  // percentage of the dependency's extent.

  SetLeftInset(inset = 0, calculate = false): void {
    this._SetInset("Left", inset, calculate);
  }
  SetRightInset(inset = 0, calculate = false): void {
    this._SetInset("Right", inset, calculate);
  }
  SetTopInset(inset = 0, calculate = false): void {
    this._SetInset("Top", inset, calculate);
  }
  SetBottomInset(inset = 0, calculate = false): void {
    this._SetInset("Bottom", inset, calculate);
  }
  SetInset(inset = 0, calculate = false): void {
    this.SetLeftInset(inset, calculate);
    this.SetRightInset(inset, calculate);
    this.SetTopInset(inset, calculate);
    this.SetBottomInset(inset, calculate);
  }
  UnsetLeftInset(): void {
    this._UnsetInset("Left");
  }
  UnsetRightInset(): void {
    this._UnsetInset("Right");
  }
  UnsetTopInset(): void {
    this._UnsetInset("Top");
  }
  UnsetBottomInset(): void {
    this._UnsetInset("Bottom");
  }
  GetLeftInset(): number {
    return this.m_leftInset;
  }
  GetRightInset(): number {
    return this.m_rightInset;
  }
  GetTopInset(): number {
    return this.m_topInset;
  }
  GetBottomInset(): number {
    return this.m_bottomInset;
  }
  IsLeftInsetSet(): boolean {
    return (this.m_isSetFlags & isSet.Left) !== 0;
  }
  IsRightInsetSet(): boolean {
    return (this.m_isSetFlags & isSet.Right) !== 0;
  }
  IsTopInsetSet(): boolean {
    return (this.m_isSetFlags & isSet.Top) !== 0;
  }
  IsBottomInsetSet(): boolean {
    return (this.m_isSetFlags & isSet.Bottom) !== 0;
  }

  private _SetInset(side: Side, inset: number, calculate: boolean): void {
    PlatformViewProxy[`LayoutSet${side}Inset`](this, inset, calculate);
    this[insetFields[side]] = inset;
    this._Record(side, true, calculate);
  }
  private _UnsetInset(side: Side): void {
    PlatformViewProxy[`LayoutUnset${side}Inset`](this);
    this[insetFields[side]] = 0;
    this._Record(side, false, false);
  }
  private _Record(rule: Side | "LeftOffset" | "TopOffset", given: boolean, calculate: boolean): void {
    this.m_isSetFlags = given ? this.m_isSetFlags | isSet[rule] : this.m_isSetFlags & ~isSet[rule];
    this.m_layoutFlags = calculate ? this.m_layoutFlags | layout[rule] : this.m_layoutFlags & ~layout[rule];
  }

  // Offsets shift the view after its sides are placed. With `calculate` they are a percentage of its own size.

  SetLeftOffset(offset = 0, calculate = false): void {
    PlatformViewProxy.LayoutSetLeftOffset(this, offset, calculate);
    this.m_leftOffset = offset;
    this._Record("LeftOffset", true, calculate);
  }
  SetTopOffset(offset = 0, calculate = false): void {
    PlatformViewProxy.LayoutSetTopOffset(this, offset, calculate);
    this.m_topOffset = offset;
    this._Record("TopOffset", true, calculate);
  }
  UnsetLeftOffset(): void {
    PlatformViewProxy.LayoutUnsetLeftOffset(this);
    this.m_leftOffset = 0;
    this._Record("LeftOffset", false, false);
  }
  UnsetTopOffset(): void {
    PlatformViewProxy.LayoutUnsetTopOffset(this);
    this.m_topOffset = 0;
    this._Record("TopOffset", false, false);
  }
  GetLeftOffset(): number {
    return this.m_leftOffset;
  }
  GetTopOffset(): number {
    return this.m_topOffset;
  }
  IsLeftOffsetSet(): boolean {
    return (this.m_isSetFlags & isSet.LeftOffset) !== 0;
  }
  IsTopOffsetSet(): boolean {
    return (this.m_isSetFlags & isSet.TopOffset) !== 0;
  }

  // Fixed places and sizes.

  /** From the parent's corner, in place of every other rule along the axis. */
  SetLeftPosition(position: number): void {
    PlatformViewProxy.LayoutSetFixedLeftPosition(this, position);
    this.m_layoutFlags |= layout.fixedLeft;
    this.m_leftPosition = position;
  }
  SetTopPosition(position: number): void {
    PlatformViewProxy.LayoutSetFixedTopPosition(this, position);
    this.m_layoutFlags |= layout.fixedTop;
    this.m_topPosition = position;
  }
  UnsetLeftPosition(): void {
    PlatformViewProxy.LayoutUnsetFixedLeftPosition(this);
    this.m_layoutFlags &= ~layout.fixedLeft;
    this.m_leftPosition = 0;
  }
  UnsetTopPosition(): void {
    PlatformViewProxy.LayoutUnsetFixedTopPosition(this);
    this.m_layoutFlags &= ~layout.fixedTop;
    this.m_topPosition = 0;
  }
  /** An unchanged size is not sent again, so that layout hooks may set it each time. */
  SetWidth(width: number): void {
    if (this.IsWidthFixed() && this.m_width === width) return;
    PlatformViewProxy.LayoutSetFixedWidth(this, width);
    this.m_layoutFlags |= layout.fixedWidth;
    this.m_width = width;
  }
  SetHeight(height: number): void {
    if (this.IsHeightFixed() && this.m_height === height) return;
    PlatformViewProxy.LayoutSetFixedHeight(this, height);
    this.m_layoutFlags |= layout.fixedHeight;
    this.m_height = height;
  }
  SetDimensions(width: number, height: number): void {
    this.SetWidth(width);
    this.SetHeight(height);
  }
  UnsetWidth(): void {
    PlatformViewProxy.LayoutUnsetFixedWidth(this);
    this.m_layoutFlags &= ~layout.fixedWidth;
    this.m_width = 0;
  }
  UnsetHeight(): void {
    PlatformViewProxy.LayoutUnsetFixedHeight(this);
    this.m_layoutFlags &= ~layout.fixedHeight;
    this.m_height = 0;
  }
  IsLeftPositionFixed(): boolean {
    return (this.m_layoutFlags & layout.fixedLeft) !== 0;
  }
  IsTopPositionFixed(): boolean {
    return (this.m_layoutFlags & layout.fixedTop) !== 0;
  }
  IsWidthFixed(): boolean {
    return (this.m_layoutFlags & layout.fixedWidth) !== 0;
  }
  IsHeightFixed(): boolean {
    return (this.m_layoutFlags & layout.fixedHeight) !== 0;
  }

  // Sizes that the host measures from the native view's content.

  GetWidthFromPlatformTarget(): void {
    this.m_layoutFlags |= layout.measuredWidth;
    PlatformViewProxy.SetUpdateWidth(this, true);
  }
  GetHeightFromPlatformTarget(): void {
    this.m_layoutFlags |= layout.measuredHeight;
    PlatformViewProxy.SetUpdateHeight(this, true);
  }
  UnsetGetWidthFromPlatformTarget(): void {
    this.m_layoutFlags &= ~layout.measuredWidth;
    PlatformViewProxy.SetUpdateWidth(this, false);
  }
  UnsetGetHeightFromPlatformTarget(): void {
    this.m_layoutFlags &= ~layout.measuredHeight;
    PlatformViewProxy.SetUpdateHeight(this, false);
  }
  /** Both sizes, without a record. */
  UseSystemViewDimensions(): void {
    PlatformViewProxy.SetUpdateWidth(this, true);
    PlatformViewProxy.SetUpdateHeight(this, true);
  }
  IsGetWidthFromPlatformTargetSet(): boolean {
    return (this.m_layoutFlags & layout.measuredWidth) !== 0;
  }
  IsGetHeightFromPlatformTargetSet(): boolean {
    return (this.m_layoutFlags & layout.measuredHeight) !== 0;
  }
  _IsGetWidthFromPlatformTargetSet(): boolean {
    return this.IsGetWidthFromPlatformTargetSet();
  }
  _IsGetHeightFromPlatformTargetSet(): boolean {
    return this.IsGetHeightFromPlatformTargetSet();
  }
  /** For containers, whose size the host cannot measure: only the record. */
  protected _RecordMeasuredSize(axis: "width" | "height", measured: boolean): void {
    const flag = axis === "width" ? layout.measuredWidth : layout.measuredHeight;
    this.m_layoutFlags = measured ? this.m_layoutFlags | flag : this.m_layoutFlags & ~flag;
  }

  // One side follows one edge of another view, anywhere on the screen. The record of insets stays as it was.

  AlignLeftToLeft(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Left", "Left", dependency, inset, calculateInset);
  }
  AlignLeftToRight(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Left", "Right", dependency, inset, calculateInset);
  }
  AlignRightToRight(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Right", "Right", dependency, inset, calculateInset);
  }
  AlignRightToLeft(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Right", "Left", dependency, inset, calculateInset);
  }
  AlignTopToTop(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Top", "Top", dependency, inset, calculateInset);
  }
  AlignTopToBottom(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Top", "Bottom", dependency, inset, calculateInset);
  }
  AlignBottomToBottom(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Bottom", "Bottom", dependency, inset, calculateInset);
  }
  AlignBottomToTop(dependency: ViewLayout, inset = 0, calculateInset = false): void {
    this._Follow("Bottom", "Top", dependency, inset, calculateInset);
  }
  private _Follow(side: Side, edge: Side, dependency: ViewLayout, inset: number, calculate: boolean): void {
    PlatformViewProxy[`LayoutAlign${side}To${edge}`](this, dependency.GetPlatformViewProxy());
    PlatformViewProxy[`LayoutSet${side}Inset`](this, inset, calculate);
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

  // Alignment in one expression: a.LeftEdge().Align(b.RightEdge(), 8). Each of these selects a point of the view.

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
  HorizontalAxisCenterline(): this {
    return this._Select(handles.horizontalCenter);
  }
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

  /** Joins the selected points of both views, with a distance along each axis. Against a centre line there is none. */
  Align(
    dependency: ViewLayout,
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
    const [horizontalPart, verticalPart] = partsOfHandles[own];
    const alignHorizontally = () =>
      this._AlignPart(
        0,
        horizontalPart,
        referenceOf(other, own, 0),
        dependency,
        horizontalInset,
        calculateHorizontalInset,
      );
    const alignVertically = () =>
      this._AlignPart(
        1,
        verticalPart,
        referenceOf(other, own, 1),
        dependency,
        verticalInset,
        calculateVerticalInset,
      );
    if (isLeftOrRightMidpoint(own)) {
      alignVertically();
      alignHorizontally();
    } else {
      alignHorizontally();
      alignVertically();
    }
  }

  private _AlignPart(
    axis: 0 | 1,
    part: Part,
    reference: Part,
    dependency: ViewLayout,
    inset: number,
    calculate: boolean,
  ): void {
    if (!part || !reference) return;
    const [first, second]: [Side, Side] = axis === 0 ? ["Left", "Right"] : ["Top", "Bottom"];
    if (part === "center") {
      if (axis === 0) this.SetLeftOffset(-50, true);
      else this.SetTopOffset(-50, true);
    }
    const side = part === "second" ? second : first;
    if (reference === "center") {
      // Half the dependency's extent from its first edge.
      this._Follow(side, first, dependency, side === first ? 50 : -50, true);
    } else {
      this._Follow(side, reference === "first" ? first : second, dependency, inset, calculate);
    }
  }

  // What the host holds now, read without a layout. Positions of all views count from one common origin.

  GetLeftPosition(): number {
    return this.m_viewProxy ? viewFunctions.getLeftPositionNoLayout.Call(this.m_viewProxy) : 0;
  }
  GetTopPosition(): number {
    return this.m_viewProxy ? viewFunctions.getTopPositionNoLayout.Call(this.m_viewProxy) : 0;
  }
  GetWidth(): number {
    return this.m_viewProxy ? viewFunctions.getWidthNoLayout.Call(this.m_viewProxy) : 0;
  }
  GetHeight(): number {
    return this.m_viewProxy ? viewFunctions.getHeightNoLayout.Call(this.m_viewProxy) : 0;
  }
  GetRightPosition(): number {
    return this.GetLeftPosition() + this.GetWidth();
  }
  GetBottomPosition(): number {
    return this.GetTopPosition() + this.GetHeight();
  }
  /** With the translation. */
  GetXPosition(): number {
    return this.GetLeftPosition() + this.m_xTranslation;
  }
  GetYPosition(): number {
    return this.GetTopPosition() + this.m_yTranslation;
  }
  GetXOffsetFromParent(): number {
    return this.GetXPosition() - (this.m_parent?.GetXPosition() ?? 0);
  }
  GetYOffsetFromParent(): number {
    return this.GetYPosition() - (this.m_parent?.GetYPosition() ?? 0);
  }
  /** Where the view is seen in the window, scrolling included. */
  GetLeftPositionRelativeToScreen(): number {
    return native.s_com_quorvel_android_vyl_PortableUiViewProxy_getLeftPositionRelativeToWindow.Call(
      this.m_viewProxy,
    );
  }
  GetTopPositionRelativeToScreen(): number {
    return native.s_com_quorvel_android_vyl_PortableUiViewProxy_getTopPositionRelativeToWindow.Call(
      this.m_viewProxy,
    );
  }
  GetHorizontalScrollOffset(): number {
    return 0;
  }
  GetVerticalScrollOffset(): number {
    return 0;
  }

  // Reports.

  /** From now on the host tells the view of its layouts. */
  RequestLayoutChangedCallback(): void {
    PlatformViewProxy.LayoutRequestLayoutChangedCallback(this);
  }
  /** Asks for a new layout of the view, and a report of it. */
  RequestSystemViewLayout(): void {
    PlatformViewProxy.LayoutRequestUpdate(this);
  }
  _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this.m_leftPosition = left;
    this.m_topPosition = top;
    this.m_width = width;
    this.m_height = height;
    this.OnLayoutChanged(left, top, width, height);
  }
  OnLayoutChanged(_left: number, _top: number, _width: number, _height: number): void {}
  _OnScroll(_xOffset: number, _yOffset: number): void {}
  /** Only desktop hosts round. */
  DisableRounding(): void {}
}

const insetFields = {
  Left: "m_leftInset",
  Right: "m_rightInset",
  Top: "m_topInset",
  Bottom: "m_bottomInset",
} as const;
