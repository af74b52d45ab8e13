/*
 * Checks both paging variants against the recording host: when pages are made, how they follow the
 * view's size, and which offsets and page numbers result. The helper create() gives a placed view
 * of three pages and discards its earlier calls, so that each test reads only the scrolls and page
 * changes it causes itself.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiPagedHorizontalScrollView, MobileVylUiView } from "../ui.ts";
import { PagedHorizontalScrollViewImplIos } from "./PagedHorizontalScrollViewImplIos.ts";
import { PagedHorizontalScrollViewImplWpf } from "./PagedHorizontalScrollViewImplWpf.ts";

const pointer = (code: number, viewId: number, pointerId = 0) =>
  host.layer.__onMobileVylScriptPlatformContextPointerEvent(code, 50, 50, pointerId, viewId, 1, 50, 50);

function create(Impl: typeof PagedHorizontalScrollViewImplIos | typeof PagedHorizontalScrollViewImplWpf) {
  const owner = new MobileVylUiPagedHorizontalScrollView();
  const pages: number[] = [];
  owner.CreatePageView = () => new MobileVylUiView();
  owner.OnPageChanged = (page) => pages.push(page);
  const impl = new Impl();
  impl.ScrollView = owner;
  impl.SetPageCount(3);
  expect(impl.GetViews()).toEqual([]);
  host.place(impl.GetId(), 0, 0, 300, 200);
  // The layout only queues the making of the pages; this runs it.
  host.runDelayed();
  host.take();
  const offsets = () => host.take("View_ScrollToHorizontalOffset").map(([, offset]) => offset);
  return { impl, pages, offsets };
}
const sizes = (views: MobileVylUiView[]) => views.map(({ m_width, m_height }) => [m_width, m_height]);

test("pages are made at the first layout, then for every other count, and have the view's size", () => {
  const { impl, pages, offsets } = create(PagedHorizontalScrollViewImplIos);
  const made = [...impl.GetViews()];
  expect(sizes(made)).toEqual(Array(3).fill([300, 200]));
  impl.SetCurrentPage(1);
  host.place(impl.GetId(), 0, 0, 400, 100);
  host.runDelayed();
  expect([impl.GetViews(), sizes(made)]).toEqual([made, Array(3).fill([400, 100])]);
  impl.SetPageCount(5);
  // 300 is page 1 at the first width. The new layout scrolls to 1 * 400, and so does remaking the
  // pages for a count of five; neither reports a page change.
  expect([impl.GetViews().length, offsets(), pages]).toEqual([5, [300, 400, 400], [1]]);
  impl.OnHorizontalScrollEndedIos(600);
  expect(pages).toEqual([1, 1.5]);

  host.place(impl.GetId(), 0, 0, 300, 100);
  impl._OnDestroy();
  host.take();
  // The last layout left a delayed _CreatePages, which must do nothing on a destroyed view.
  host.runDelayed();
  expect(host.take()).toEqual([]);
});

test("the desktop's pages snap at once under a finger, and at the release under a mouse", () => {
  const { impl, pages, offsets } = create(PagedHorizontalScrollViewImplWpf);
  impl.m_lastPointerDownWasTouch = true;
  impl._OnScroll(149, 0);
  impl._OnScroll(150, 0);
  // 149 / 300 rounds to page 0, which is current already; 150 / 300 rounds to 1.
  expect([pages, offsets()]).toEqual([[1], [300]]);
  impl.m_lastPointerDownWasTouch = false;
  impl._OnScroll(460, 0);
  // 460 / 300 rounds to 2, which is reported at once but scrolled to only at the release, as 2 *
  // 300 = 600.
  expect([pages, offsets()]).toEqual([[1, 2], []]);
  pointer(20, -1);
  expect(offsets()).toEqual([600]);
  impl._OnDestroy();
  pointer(20, -1);
  expect(offsets()).toEqual([]);
});
