/**
 * The rules by which the host's layout places the base view: distances, fixed places and sizes, and sizes measured from its
 * content. The view computes nothing: it sends each rule at once and keeps a record of what it stated.
 */
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { ViewAppearance } from "./ViewAppearance.ts";
import { isSet, layoutFlags } from "./viewFlags.ts";

type DistanceName = "LeftInset" | "RightInset" | "TopInset" | "BottomInset" | "LeftOffset" | "TopOffset";

/** A rule that has a value, maybe as a percentage: its host calls, its field and its flags. */
interface Distance {
  readonly set: `LayoutSet${DistanceName}`;
  readonly unset: `LayoutUnset${DistanceName}`;
  readonly field: `m_${Uncapitalize<DistanceName>}`;
  readonly isSet: number;
  readonly isPercentage: number;
}

function distance<Name extends DistanceName>(name: Name): Distance {
  const key = (name[0].toLowerCase() + name.slice(1)) as Uncapitalize<Name>;
  return {
    set: `LayoutSet${name}`,
    unset: `LayoutUnset${name}`,
    field: `m_${key}`,
    isSet: isSet[key],
    isPercentage: layoutFlags[`${key}IsPercentage`],
  };
}
const leftInset = distance("LeftInset");
const rightInset = distance("RightInset");
const topInset = distance("TopInset");
const bottomInset = distance("BottomInset");
const leftOffset = distance("LeftOffset");
const topOffset = distance("TopOffset");

export class ViewLayout extends ViewAppearance {
  // Insets: positive ones move a side inwards, or away from the neighbour that it follows. With `calculate` they are a
  // percentage of the extent of what the side is measured from.

  SetLeftInset(inset = 0, calculate = false): void {
    this._SetDistance(leftInset, inset, calculate);
  }
  SetRightInset(inset = 0, calculate = false): void {
    this._SetDistance(rightInset, inset, calculate);
  }
  SetTopInset(inset = 0, calculate = false): void {
    this._SetDistance(topInset, inset, calculate);
  }
  SetBottomInset(inset = 0, calculate = false): void {
    this._SetDistance(bottomInset, inset, calculate);
  }
  SetInset(inset = 0, calculate = false): void {
    this.SetLeftInset(inset, calculate);
    this.SetRightInset(inset, calculate);
    this.SetTopInset(inset, calculate);
    this.SetBottomInset(inset, calculate);
  }
  UnsetLeftInset(): void {
    this._UnsetDistance(leftInset);
  }
  UnsetRightInset(): void {
    this._UnsetDistance(rightInset);
  }
  UnsetTopInset(): void {
    this._UnsetDistance(topInset);
  }
  UnsetBottomInset(): void {
    this._UnsetDistance(bottomInset);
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
    return this._IsDistanceSet(leftInset);
  }
  IsRightInsetSet(): boolean {
    return this._IsDistanceSet(rightInset);
  }
  IsTopInsetSet(): boolean {
    return this._IsDistanceSet(topInset);
  }
  IsBottomInsetSet(): boolean {
    return this._IsDistanceSet(bottomInset);
  }

  // Offsets shift the view after its sides are placed. With `calculate` they are a percentage of its own size.

  SetLeftOffset(offset = 0, calculate = false): void {
    this._SetDistance(leftOffset, offset, calculate);
  }
  SetTopOffset(offset = 0, calculate = false): void {
    this._SetDistance(topOffset, offset, calculate);
  }
  UnsetLeftOffset(): void {
    this._UnsetDistance(leftOffset);
  }
  UnsetTopOffset(): void {
    this._UnsetDistance(topOffset);
  }
  GetLeftOffset(): number {
    return this.m_leftOffset;
  }
  GetTopOffset(): number {
    return this.m_topOffset;
  }
  IsLeftOffsetSet(): boolean {
    return this._IsDistanceSet(leftOffset);
  }
  IsTopOffsetSet(): boolean {
    return this._IsDistanceSet(topOffset);
  }

  private _SetDistance(rule: Distance, value: number, calculate: boolean): void {
    PlatformViewProxy[rule.set](this, value, calculate);
    this[rule.field] = value;
    this.m_isSetFlags |= rule.isSet;
    if (calculate) this.m_layoutFlags |= rule.isPercentage;
    else this.m_layoutFlags &= ~rule.isPercentage;
  }
  private _UnsetDistance(rule: Distance): void {
    PlatformViewProxy[rule.unset](this);
    this[rule.field] = 0;
    this.m_isSetFlags &= ~rule.isSet;
    this.m_layoutFlags &= ~rule.isPercentage;
  }
  private _IsDistanceSet(rule: Distance): boolean {
    return (this.m_isSetFlags & rule.isSet) !== 0;
  }

  // Fixed places and sizes.

  /**
   * From the parent's corner, in place of every other rule along the axis. The last report stays the record of where the view
   * is, when nothing changes: no other report would come.
   */
  SetLeftPosition(position: number): void {
    PlatformViewProxy.LayoutSetFixedLeftPosition(this, position);
    this.m_layoutFlags |= layoutFlags.fixedLeftPosition;
    if (position !== this.m_fixedLeftPosition) this.m_leftPosition = position;
    this.m_fixedLeftPosition = position;
  }
  SetTopPosition(position: number): void {
    PlatformViewProxy.LayoutSetFixedTopPosition(this, position);
    this.m_layoutFlags |= layoutFlags.fixedTopPosition;
    if (position !== this.m_fixedTopPosition) this.m_topPosition = position;
    this.m_fixedTopPosition = position;
  }
  UnsetLeftPosition(): void {
    PlatformViewProxy.LayoutUnsetFixedLeftPosition(this);
    this.m_layoutFlags &= ~layoutFlags.fixedLeftPosition;
    this.m_leftPosition = 0;
    this.m_fixedLeftPosition = null;
  }
  UnsetTopPosition(): void {
    PlatformViewProxy.LayoutUnsetFixedTopPosition(this);
    this.m_layoutFlags &= ~layoutFlags.fixedTopPosition;
    this.m_topPosition = 0;
    this.m_fixedTopPosition = null;
  }
  /** An unchanged size is not sent again, so that layout hooks may set it each time. */
  SetWidth(width: number): void {
    if (this.IsWidthFixed() && this.m_width === width) return;
    PlatformViewProxy.LayoutSetFixedWidth(this, width);
    this.m_layoutFlags |= layoutFlags.fixedWidth;
    this.m_width = width;
  }
  SetHeight(height: number): void {
    if (this.IsHeightFixed() && this.m_height === height) return;
    PlatformViewProxy.LayoutSetFixedHeight(this, height);
    this.m_layoutFlags |= layoutFlags.fixedHeight;
    this.m_height = height;
  }
  SetDimensions(width: number, height: number): void {
    this.SetWidth(width);
    this.SetHeight(height);
  }
  UnsetWidth(): void {
    PlatformViewProxy.LayoutUnsetFixedWidth(this);
    this.m_layoutFlags &= ~layoutFlags.fixedWidth;
    this.m_width = 0;
  }
  UnsetHeight(): void {
    PlatformViewProxy.LayoutUnsetFixedHeight(this);
    this.m_layoutFlags &= ~layoutFlags.fixedHeight;
    this.m_height = 0;
  }
  IsLeftPositionFixed(): boolean {
    return (this.m_layoutFlags & layoutFlags.fixedLeftPosition) !== 0;
  }
  IsTopPositionFixed(): boolean {
    return (this.m_layoutFlags & layoutFlags.fixedTopPosition) !== 0;
  }
  IsWidthFixed(): boolean {
    return (this.m_layoutFlags & layoutFlags.fixedWidth) !== 0;
  }
  IsHeightFixed(): boolean {
    return (this.m_layoutFlags & layoutFlags.fixedHeight) !== 0;
  }

  // Sizes that the host measures from the native view's content.

  GetWidthFromPlatformTarget(): void {
    this._RecordMeasuredSize("width", true);
    PlatformViewProxy.SetUpdateWidth(this, true);
  }
  GetHeightFromPlatformTarget(): void {
    this._RecordMeasuredSize("height", true);
    PlatformViewProxy.SetUpdateHeight(this, true);
  }
  UnsetGetWidthFromPlatformTarget(): void {
    this._RecordMeasuredSize("width", false);
    PlatformViewProxy.SetUpdateWidth(this, false);
  }
  UnsetGetHeightFromPlatformTarget(): void {
    this._RecordMeasuredSize("height", false);
    PlatformViewProxy.SetUpdateHeight(this, false);
  }
  /** Both sizes, without a record. */
  UseSystemViewDimensions(): void {
    PlatformViewProxy.SetUpdateWidth(this, true);
    PlatformViewProxy.SetUpdateHeight(this, true);
  }
  IsGetWidthFromPlatformTargetSet(): boolean {
    return (this.m_layoutFlags & layoutFlags.measuredWidth) !== 0;
  }
  IsGetHeightFromPlatformTargetSet(): boolean {
    return (this.m_layoutFlags & layoutFlags.measuredHeight) !== 0;
  }
  _IsGetWidthFromPlatformTargetSet(): boolean {
    return this.IsGetWidthFromPlatformTargetSet();
  }
  _IsGetHeightFromPlatformTargetSet(): boolean {
    return this.IsGetHeightFromPlatformTargetSet();
  }
  protected _RecordMeasuredSize(axis: "width" | "height", measured: boolean): void {
    const flag = axis === "width" ? layoutFlags.measuredWidth : layoutFlags.measuredHeight;
    if (measured) this.m_layoutFlags |= flag;
    else this.m_layoutFlags &= ~flag;
  }
}
