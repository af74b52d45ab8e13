/** Pages side by side in a scroll view, for hosts without a paging view of their own. */
import { MobileVylUiHorizontalScrollView } from "../views/MobileVylUiHorizontalScrollView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { MobileVylUiPagedHorizontalScrollView } from "./MobileVylUiPagedHorizontalScrollView.ts";

/**
 * A size no layout gives, so even a view laid out at 0 by 0 counts as laid out.
 */
const neverLaidOut = -1;

export class PagedScrollViewImpl extends MobileVylUiHorizontalScrollView {
  declare m_pageCount: number;
  declare m_lastSystemViewWidth: number;
  declare m_lastSystemViewHeight: number;
  declare m_currentPage: number;
  /** How many pages there were when they were made. */
  declare m_lastPageCount: number;
  /** Makes the pages, and hears which is current. */
  declare ScrollView: MobileVylUiPagedHorizontalScrollView | null;

  constructor() {
    super();
    this.RequestLayoutChangedCallback();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_pageCount = 0;
    this.m_lastSystemViewWidth = neverLaidOut;
    this.m_lastSystemViewHeight = neverLaidOut;
    this.m_currentPage = 0;
    // Differs from every real count, so the first pass goes through even when there are no pages.
    this.m_lastPageCount = -1;
    this.ScrollView = null;
  }

  SetPageCount(count: number): void {
    this.m_pageCount = count;
    this._CreatePages(false);
  }
  SetCurrentPage(index: number): void {
    this.m_currentPage = index;
    this._ScrollToPage(index);
    this.ScrollView?.OnPageChanged(index);
  }
  GetCurrentPage(): number {
    return this.m_currentPage;
  }
  protected _ScrollToPage(index: number): void {
    this.ScrollToHorizontalOffset(index * this.m_width);
  }
  protected _IsLaidOut(): boolean {
    return this.m_lastSystemViewWidth !== neverLaidOut || this.m_lastSystemViewHeight !== neverLaidOut;
  }

  /** Makes all pages anew when their number has changed. Before the first layout they wait for it. */
  _CreatePages(fromLayoutPass: boolean): void {
    // A delayed call may come after the view is destroyed.
    if (this.__destroyed || (!fromLayoutPass && !this._IsLaidOut())) return;
    this.m_lastSystemViewWidth = this.m_width;
    this.m_lastSystemViewHeight = this.m_height;
    // A mere change of size keeps the pages, as _OnLayoutChanged has resized them already.
    if (this.m_pageCount === this.m_lastPageCount) return;
    this.m_lastPageCount = this.m_pageCount;
    this.RemoveAllViews();
    let previous: MobileVylUiView | null = null;
    for (let i = 0; i < this.m_pageCount; i++) {
      const page = this.ScrollView?.CreatePageView(i);
      // The owner must be set and give a page for each index. Otherwise the making ends here, and
      // as the count is already noted, the same count is not tried again.
      if (!page) return;
      page.LeftEdge().Align(previous ? previous.RightEdge() : this.LeftEdge());
      page.SetDimensions(this.m_width, this.m_height);
      this.AddView(page);
      previous = page;
    }
    this._OnPagesCreated();
    // Remaking keeps the current page: on page 1 at a width of 400 the view goes to 400.
    this._ScrollToPage(this.m_currentPage);
  }
  protected _OnPagesCreated(): void {}

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    for (const page of this.m_views) page.SetDimensions(width, height);
    // The same page begins elsewhere at another width: page 1 moves from 300 to 400 when the view
    // grows that much.
    this._ScrollToPage(this.m_currentPage);
    // Pages are made after the layout pass, not within it, and take the width and height of that
    // later moment.
    this._CallLater(() => this._CreatePages(true));
  }
}
