/** What makes a scroll view a collection of items, for both ways of scrolling. */
import { Exception } from "../bridge/globals.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import {
  type CollectionView,
  type ItemInfo,
  type ItemView,
  type LayoutInfo,
  layoutCollection,
  obtainView,
  scheduleLayout,
  setCollectionDefaults,
} from "./collectionLayout.ts";
import type { ViewTouchPointerStateSynchronizer } from "./ViewTouchPointerStateSynchronizer.ts";

type ScrollViewClass = new (...values: any[]) => MobileVylUiContainerView;

/** Where the records of a pass keep an item's extent along the way of scrolling. */
const axes = {
  vertical: {
    parentStart: "parentTop",
    parentSize: "parentHeight",
    start: "top",
    size: "height",
    lastStart: "m_topPosition",
    lastSize: "m_height",
  },
  horizontal: {
    parentStart: "parentLeft",
    parentSize: "parentWidth",
    start: "left",
    size: "width",
    lastStart: "m_leftPosition",
    lastSize: "m_width",
  },
} as const;

export function scrollingCollection<Base extends ScrollViewClass>(base: Base, direction: keyof typeof axes) {
  const isVertical = direction === "vertical";
  const axis = axes[direction];

  return class ScrollingCollection extends base implements CollectionView {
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

    constructor(...values: any[]) {
      super(...values);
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
      throw Exception.UnimplementedPureVirtualFunction;
    }
    ConfigureItemView(_position: number, _itemInfo: ItemInfo, _view: MobileVylUiView): void {}
    /** Writes the item's left, top, width and height. */
    LayoutItem(_position: number, _itemInfo: ItemInfo, _layoutInfo: LayoutInfo): void {}

    /** Forced, it fills all visible views again: that shows changed data. */
    Layout(forceLayout = false): void {
      layoutCollection(this, forceLayout);
    }
    _ObtainView(
      position: number,
      itemInfo: ItemInfo,
      lowerBound: number,
      upperBound: number,
      count: number,
    ): ItemView {
      return obtainView(this, position, itemInfo, lowerBound, upperBound, count);
    }
    override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
      super._OnLayoutChanged(left, top, width, height);
      scheduleLayout(this, (callback) => mobilevyl.s_context?.RequestDelayedCallback(callback) ?? -1);
    }
    override _OnScroll(xOffset: number, yOffset: number): void {
      super._OnScroll(xOffset, yOffset);
      this.m_scrollOffset = isVertical ? yOffset : xOffset;
      this.Layout();
    }

    _GetHorizontalScrollOffset(): number {
      return isVertical ? 0 : this.m_scrollOffset;
    }
    _GetVerticalScrollOffset(): number {
      return isVertical ? this.m_scrollOffset : 0;
    }
    /** Half the visible part on either side of it. */
    _ComputeVisiblePadding(layoutInfo: LayoutInfo): number {
      return layoutInfo[axis.parentSize] / 2;
    }
    _ComputeLowerVisibleBound(layoutInfo: LayoutInfo, padding: number): number {
      return layoutInfo[axis.parentStart] + layoutInfo.parentScrollOffset - padding;
    }
    _ComputeUpperVisibleBound(layoutInfo: LayoutInfo, lowerBound: number, padding: number): number {
      return lowerBound + padding + layoutInfo[axis.parentSize] + padding;
    }
    _ComputeItemVisibility(layoutInfo: LayoutInfo, lowerBound: number, upperBound: number): boolean {
      const start = layoutInfo[axis.start];
      return start + layoutInfo[axis.size] >= lowerBound && start <= upperBound;
    }
    _ComputeViewVisibility(view: ItemView, lowerBound: number, upperBound: number): boolean {
      const frame = view.__lastLayoutInfo;
      if (!frame) return false;
      const start = frame[axis.lastStart];
      return start + frame[axis.lastSize] >= lowerBound && start <= upperBound;
    }
  };
}
