/** A horizontal list that gives views only to the items in sight. Subclasses say what the items are and where they lie. */
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiHorizontalScrollView } from "../views/MobileVylUiHorizontalScrollView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import {
  type CollectionView,
  type ItemInfo,
  type ItemView,
  type LayoutInfo,
  layoutCollection,
  scheduleLayout,
  setCollectionDefaults,
} from "./collectionLayout.ts";
import type { ViewTouchPointerStateSynchronizer } from "./ViewTouchPointerStateSynchronizer.ts";

export class MobileVylUiHorizontalScrollingCollectionView
  extends MobileVylUiHorizontalScrollView
  implements CollectionView
{
  declare m_scrollOffset: number;
  declare m_lastSystemViewLeftPosition: number;
  declare m_lastSystemViewTopPosition: number;
  declare m_lastSystemViewWidth: number;
  declare m_lastSystemViewHeight: number;
  declare m_lastItemCount: number;
  declare m_lastScrollOffset: number;
  declare m_canLayout: boolean;
  declare m_delayedLayoutCallbackId: number;
  declare m_synchronizer: ViewTouchPointerStateSynchronizer | null;

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.RequestLayoutChangedCallback();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    setCollectionDefaults(this);
    this.m_synchronizer = null;
  }

  // Hooks for subclasses.
  GetItemCount(): number {
    return 0;
  }
  DescribeItem(_position: number, _itemInfo: ItemInfo): void {}
  /** Supplied by every subclass that has items. */
  CreateItemView(_itemInfo: ItemInfo): MobileVylUiView {
    throw mobilevyl.ui.Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureItemView(_position: number, _itemInfo: ItemInfo, _view: MobileVylUiView): void {}
  /** Writes the item's left, top, width and height. */
  LayoutItem(_position: number, _itemInfo: ItemInfo, _layoutInfo: LayoutInfo): void {}

  /** Forced, it fills all visible views again: that shows changed data. */
  Layout(forceLayout = false): void {
    layoutCollection(this, forceLayout);
  }
  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    scheduleLayout(this, (callback) => mobilevyl.s_context?.RequestDelayedCallback(callback) ?? -1);
  }
  override _OnScroll(xOffset: number, yOffset: number): void {
    super._OnScroll(xOffset, yOffset);
    this.m_scrollOffset = xOffset;
    this.Layout();
  }

  _GetHorizontalScrollOffset(): number {
    return this.m_scrollOffset;
  }
  _GetVerticalScrollOffset(): number {
    return 0;
  }
  /** Half the visible part on either side of it. */
  _ComputeVisiblePadding(layoutInfo: LayoutInfo): number {
    return layoutInfo.parentWidth / 2;
  }
  _ComputeLowerVisibleBound(layoutInfo: LayoutInfo, padding: number): number {
    return layoutInfo.parentLeft + layoutInfo.parentScrollOffset - padding;
  }
  _ComputeUpperVisibleBound(layoutInfo: LayoutInfo, lowerBound: number, padding: number): number {
    return lowerBound + padding + layoutInfo.parentWidth + padding;
  }
  _ComputeItemVisibility({ left, width }: LayoutInfo, lowerBound: number, upperBound: number): boolean {
    return left + width >= lowerBound && left <= upperBound;
  }
  _ComputeViewVisibility(view: ItemView, lowerBound: number, upperBound: number): boolean {
    const frame = view.__lastLayoutInfo;
    if (!frame) return false;
    return frame.m_leftPosition + frame.m_width >= lowerBound && frame.m_leftPosition <= upperBound;
  }
}
