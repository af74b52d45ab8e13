/**
 * The recycling list engine that both scrolling collection views share. A pass computes the frame of every item, gives views
 * only to those in or near the visible part, and uses the views of others again for items of the same type.
 */
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";

/** What one pass knows of the collection's frame, the item before and the current item. */
export interface LayoutInfo {
  parentLeft: number;
  parentTop: number;
  parentWidth: number;
  parentHeight: number;
  parentScrollOffset: number;
  previousItemLeft: number;
  previousItemTop: number;
  previousItemWidth: number;
  previousItemHeight: number;
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Views are used again among items of one type. The tag is the subclass's. */
export interface ItemInfo {
  type: number;
  tag: number;
  index: number;
}

/** The frame that a view got last. */
interface LastLayoutInfo {
  m_leftPosition: number;
  m_topPosition: number;
  m_width: number;
  m_height: number;
}

export interface ItemView extends MobileVylUiView {
  __lastLayoutInfo?: LastLayoutInfo;
}

export interface CollectionView extends MobileVylUiContainerView {
  m_scrollOffset: number;
  m_lastSystemViewLeftPosition: number;
  m_lastSystemViewTopPosition: number;
  m_lastSystemViewWidth: number;
  m_lastSystemViewHeight: number;
  m_lastItemCount: number;
  m_lastScrollOffset: number;
  m_canLayout: boolean;
  m_delayedLayoutCallbackId: number;
  GetItemCount(): number;
  DescribeItem(position: number, itemInfo: ItemInfo): void;
  CreateItemView(itemInfo: ItemInfo): MobileVylUiView;
  ConfigureItemView(position: number, itemInfo: ItemInfo, view: MobileVylUiView): void;
  LayoutItem(position: number, itemInfo: ItemInfo, layoutInfo: LayoutInfo): void;
  Layout(forceLayout?: boolean): void;
  _ObtainView(
    position: number,
    itemInfo: ItemInfo,
    lowerBound: number,
    upperBound: number,
    count: number,
  ): ItemView;
  _ComputeVisiblePadding(layoutInfo: LayoutInfo): number;
  _ComputeLowerVisibleBound(layoutInfo: LayoutInfo, padding: number): number;
  _ComputeUpperVisibleBound(layoutInfo: LayoutInfo, lowerBound: number, padding: number): number;
  _ComputeItemVisibility(layoutInfo: LayoutInfo, lowerBound: number, upperBound: number): boolean;
  _ComputeViewVisibility(view: ItemView, lowerBound: number, upperBound: number): boolean;
}

/** Indexes of views that show no item: hidden and ready for one, or just made. */
const free = -1;
const unconfigured = -2;

const none = -1;

export function setCollectionDefaults(view: CollectionView): void {
  view.m_scrollOffset = 0;
  view.m_lastSystemViewLeftPosition = 0;
  view.m_lastSystemViewTopPosition = 0;
  view.m_lastSystemViewWidth = 0;
  view.m_lastSystemViewHeight = 0;
  view.m_lastItemCount = none;
  view.m_lastScrollOffset = none;
  view.m_canLayout = false;
  view.m_delayedLayoutCallbackId = none;
}

/** After a layout report: one pass for a burst of them, once the report has returned. */
export function scheduleLayout(view: CollectionView, delay: (callback: () => void) => number): void {
  view.m_canLayout = true;
  if (view.m_delayedLayoutCallbackId !== none) return;
  view.m_delayedLayoutCallbackId = delay(() => {
    view.m_delayedLayoutCallbackId = none;
    view.Layout();
  });
}

function createLayoutInfo(view: CollectionView): LayoutInfo {
  const parentLeft = view.GetLeftPosition();
  const parentTop = view.GetTopPosition();
  return {
    parentLeft,
    parentTop,
    parentWidth: view.GetWidth(),
    parentHeight: view.GetHeight(),
    parentScrollOffset: view.m_scrollOffset,
    previousItemLeft: parentLeft,
    previousItemTop: parentTop,
    previousItemWidth: 0,
    previousItemHeight: 0,
    left: 0,
    top: 0,
    width: 0,
    height: 0,
  };
}

/** Nothing when nothing has changed, unless it is forced; then every visible view is filled again. */
export function layoutCollection(view: CollectionView, forceLayout: boolean): void {
  if (view.__destroyed || !view.m_canLayout) return;
  const info = createLayoutInfo(view);
  const count = view.GetItemCount();
  if (count === 0) view.RemoveAllViews();
  const state = passState(info, count);
  const isNew = Object.entries(state).some(([name, value]) => view[name as keyof typeof state] !== value);
  if (!isNew && !forceLayout) return;

  for (const itemView of view.m_views) {
    itemView.SetLeftPosition(0);
    itemView.SetTopPosition(0);
    itemView.SetWidth(0);
    itemView.SetHeight(0);
  }
  const padding = view._ComputeVisiblePadding(info);
  const lower = view._ComputeLowerVisibleBound(info, padding);
  const upper = view._ComputeUpperVisibleBound(info, lower, padding);
  const itemInfo: ItemInfo = { type: 0, tag: 0, index: 0 };
  for (let position = 0; position < count; position++) {
    itemInfo.index = position;
    view.DescribeItem(position, itemInfo);
    view.LayoutItem(position, itemInfo, info);
    // The last one always has a view, so that the content reaches to its end.
    if (view._ComputeItemVisibility(info, lower, upper) || position === count - 1) {
      const itemView = view._ObtainView(position, itemInfo, lower, upper, count);
      placeItemView(itemView, info);
      const shown = itemView.m_index;
      if (shown !== position || forceLayout) view.ConfigureItemView(position, itemInfo, itemView);
      if (shown === free) itemView.Show();
      itemView.m_index = position;
    }
    info.previousItemLeft = info.left;
    info.previousItemTop = info.top;
    info.previousItemWidth = info.width;
    info.previousItemHeight = info.height;
  }
  Object.assign(view, state);
}

/** What a pass depends on, by the field that remembers it of the last one. */
const passState = (info: LayoutInfo, count: number) => ({
  m_lastSystemViewLeftPosition: info.parentLeft,
  m_lastSystemViewTopPosition: info.parentTop,
  m_lastSystemViewWidth: info.parentWidth,
  m_lastSystemViewHeight: info.parentHeight,
  m_lastItemCount: count,
  m_lastScrollOffset: info.parentScrollOffset,
});

/** Items lie in the window's coordinates, as the collection does; fixed positions count from its corner. */
function placeItemView(itemView: ItemView, info: LayoutInfo): void {
  const { left, top, width, height } = info;
  itemView.SetLeftPosition(left - info.parentLeft);
  itemView.SetTopPosition(top - info.parentTop);
  itemView.SetWidth(width);
  itemView.SetHeight(height);
  itemView.__lastLayoutInfo = { m_leftPosition: left, m_topPosition: top, m_width: width, m_height: height };
}

/** The view that shows the item already, else a free one of its type, else a new one. Frees whatever left the window. */
export function obtainView(
  view: CollectionView,
  position: number,
  itemInfo: ItemInfo,
  lower: number,
  upper: number,
  count: number,
): ItemView {
  let chosen: ItemView | undefined;
  for (const itemView of view.m_views as ItemView[]) {
    const shown = itemView.m_index ?? free;
    const isInWindow = shown === count - 1 || view._ComputeViewVisibility(itemView, lower, upper);
    if ((shown !== free && !isInWindow) || shown >= count) {
      itemView.m_index = free;
      itemView.Hide();
    }
    if (itemView.m_type !== itemInfo.type) continue;
    if (shown === position || (shown === free && !chosen)) chosen = itemView;
  }
  if (chosen) return chosen;
  const made: ItemView = view.CreateItemView(itemInfo);
  made._SetType(itemInfo.type);
  made.m_index = unconfigured;
  view.AddView(made);
  return made;
}
