import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import {
  GridViewWpf,
  ListViewWpf,
  MobileVylUiGridView,
  MobileVylUiHorizontalScrollingCollectionView,
  MobileVylUiListView,
  MobileVylUiSectionListView,
  MobileVylUiVerticalScrollingCollectionView,
  MobileVylUiView,
  SectionListViewWpf,
  ViewTouchPointerStateSynchronizer,
} from "../ui.ts";

beforeEach(() => {
  host.answers = {};
  host.runDelayed();
  host.take();
});

type Collection = MobileVylUiVerticalScrollingCollectionView | MobileVylUiHorizontalScrollingCollectionView;

function fill(collection: Collection, isVertical: boolean) {
  const items = { count: 100, filled: [] as number[] };
  collection.GetItemCount = () => items.count;
  collection.CreateItemView = () => new MobileVylUiView();
  collection.ConfigureItemView = (position) => void items.filled.push(position);
  collection.LayoutItem = (position, _info, layout) => {
    layout.left = layout.parentLeft + (isVertical ? 0 : position * 50);
    layout.top = layout.parentTop + (isVertical ? position * 50 : 0);
    layout.width = layout.height = 50;
  };
  return items;
}
const shown = (collection: Collection) =>
  collection.m_views.map((view) => view.m_index as number).filter((index) => index >= 0);
const scroll = (view: Collection, x: number, y: number) =>
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(15, x, y, 0, view.GetId(), -1, 0, 0);

test.each([
  [MobileVylUiVerticalScrollingCollectionView, true],
  [MobileVylUiHorizontalScrollingCollectionView, false],
])("%o gives views to the items in sight and the last one, and uses them again", (Class, isVertical) => {
  const collection = new Class();
  const items = fill(collection, isVertical);
  const scrollTo = (offset: number) => scroll(collection, isVertical ? 0 : offset, isVertical ? offset : 0);
  scrollTo(1000);
  expect(collection.m_views.length).toBe(0);
  for (let report = 0; report < 3; report++) host.place(collection.GetId(), 30, 70, 400, 400);
  host.runDelayed();
  const inSight = [...Array.from({ length: 18 }, (_, i) => 15 + i), 99];
  expect(shown(collection).sort((a, b) => a - b)).toEqual(inSight);
  expect(items.filled).toEqual(inSight);
  expect(host.take("requestDelayedCallback").length).toBe(1);
  // Fixed positions count from the collection's corner.
  const first = collection.m_views[0];
  expect([first.m_leftPosition, first.m_topPosition]).toEqual(isVertical ? [0, 750] : [750, 0]);

  scrollTo(1003);
  expect(items.filled.length).toBe(19);
  const views = [...collection.m_views];
  scrollTo(3000);
  expect(collection.m_views).toEqual(views);
  expect(Math.min(...shown(collection))).toBe(55);

  items.filled = [];
  collection.Layout();
  expect(items.filled).toEqual([]);
  collection.Layout(true);
  expect(items.filled.length).toBe(19);

  items.count = 0;
  collection.Layout();
  expect(collection.m_views).toEqual([]);
  items.count = 5;
  collection.Layout();
  expect(shown(collection)).toEqual([4]);
});

test("desktop lists lay out and fill their owner's rows, and keys move its selection if it wants that", () => {
  const list = new MobileVylUiListView();
  list.SetItemCount(3);
  list.SetRowHeight(40);
  list.CreateItemView = () => new MobileVylUiView();
  const engine = new ListViewWpf(list);
  host.place(engine.GetId(), 0, 0, 200, 300);
  host.runDelayed();
  expect(engine.m_views.map((view) => [view.m_topPosition, view.m_width, view.m_height])).toEqual([
    [0, 200, 40],
    [40, 200, 40],
    [80, 200, 40],
  ]);
  expect(engine.OnDownKeyDown()).toBe(false);
  list.IsArrowKeySelectionNavigationEnabled = true;
  expect([engine.OnDownKeyDown(), list.GetLastSelectedItem().index]).toEqual([true, 0]);

  const grid = new MobileVylUiGridView();
  grid.SetItemCount(5);
  grid.SetColumnWidth(100);
  grid.SetMinimumHorizontalSpacing(20);
  grid.CreateItemView = () => new MobileVylUiView();
  const cells = new GridViewWpf(grid);
  host.place(cells.GetId(), 0, 0, 500, 300);
  host.runDelayed();
  expect(cells.m_views.map((view) => Math.round(view.m_leftPosition))).toEqual([0, 133, 267, 400, 0]);
});

test("desktop section lists have rows of three kinds, with heights of their own", () => {
  const list = new MobileVylUiSectionListView();
  list.SetSectionHeaderHeight(30);
  list.SetSectionCount(3);
  list.SetItemCount(2, 0);
  list.SetItemCount(3, 2);
  const filled: string[] = [];
  list.CreateItemView = list.CreateSectionHeaderView = () => new MobileVylUiView();
  list.ConfigureItemView = (_view, index, section) => void filled.push(`${section}.${index}`);
  list.ConfigureSectionHeaderView = (_view, section) => void filled.push(`header ${section}`);
  const engine = new SectionListViewWpf(list);
  engine.SetCustomHeightFunction((position) => position * 10);
  host.place(engine.GetId(), 0, 0, 200, 300);
  host.runDelayed();
  expect(filled).toEqual(["header 0", "0.0", "0.1", "header 1", "header 2", "2.0", "2.1", "2.2"]);
  expect(engine.m_views.map((view) => view.m_height)).toEqual([30, 10, 20, 30, 30, 50, 60, 70]);
});

test("a press that the scroll view takes over is cancelled in the innermost view", () => {
  const collection = new MobileVylUiVerticalScrollingCollectionView();
  const child = new MobileVylUiView();
  collection.AddView(child);
  host.place(collection.GetId(), 10, 10, 200, 200);
  host.place(child.GetId(), 30, 50, 40, 40);
  child._IsPointerDown = () => true;
  const cancels: unknown[][] = [];
  child._OnPointerCancel = (...values: unknown[]) => void cancels.push(values);
  const synchronizer = new ViewTouchPointerStateSynchronizer(collection);
  synchronizer.Initialize(25, 45, 2);
  const inside = [60, 61].map((x) => synchronizer.IsPointInInitialTarget(x, 80));
  synchronizer.Synchronize(0, 120);
  expect([inside, cancels]).toEqual([[true, false], [[5, 80, 2, false, true]]]);
  synchronizer.Invalidate();
  expect([synchronizer.IsSynchronized(), synchronizer.IsInitialized()]).toEqual([false, false]);
});
