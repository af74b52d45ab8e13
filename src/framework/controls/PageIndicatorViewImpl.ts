/** The strip of a page indicator's dots. It scrolls when there are more than fit. */
import { MobileVylUiHorizontalScrollView } from "../views/MobileVylUiHorizontalScrollView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { MobileVylUiPageIndicatorView } from "./MobileVylUiPageIndicatorView.ts";

/** From dot to dot. */
export const dotBlockSize = 20;
export const dotGap = 10;
/**
 * The strip stops widening here, at 20 * 20 + 10 = 410; further dots are reached by scrolling.
 */
export const mostVisibleDots = 20;

const dotSize = dotBlockSize - dotGap;

export class PageIndicatorViewImpl extends MobileVylUiHorizontalScrollView {
  declare m_currentPage: number;
  declare m_inactiveIndicatorColor: number;
  declare m_activeIndicatorColor: number;
  declare PageIndicatorView: MobileVylUiPageIndicatorView | null;
  /** Where the last finger went down. */
  declare m_pressedX: number;

  /** The dots are small: a press beside them means the nearest one. */
  constructor() {
    super();
    this.RegisterPlatformTargetPressGestureListener();
    // The handler of the press gesture gets no position, so the x is kept for it.
    this._ListenTo(this, "EPD", (x: number) => {
      this.m_pressedX = x;
    });
    this.OnPressGesture = () => {
      // Each dot owns half a gap on either side. Dot 3 spans 70 to 80, so 65 up to 85 gives 3.
      // Adding the scroll offset turns a place in the strip into one in the content.
      const page = Math.floor((this.m_pressedX + this.GetScrollOffset() - dotGap / 2) / dotBlockSize);
      const last = (this.PageIndicatorView?.m_pageCount ?? 0) - 1;
      // Presses beyond the ends take the first or the last dot. Without pages last is -1 and
      // nothing is chosen.
      if (last >= 0) this._SelectPage(Math.min(Math.max(page, 0), last));
    };
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_currentPage = 0;
    this.m_inactiveIndicatorColor = 0xffffff80 | 0;
    this.m_activeIndicatorColor = 0xffffffff | 0;
    this.PageIndicatorView = null;
    this.m_pressedX = 0;
  }

  /**
   * Makes all dots anew, in the inactive colour. m_currentPage stays as it was, and the next
   * SetCurrentPage colours its dot.
   */
  SetPageCount(count: number): void {
    this.RemoveAllViews();
    let previous: MobileVylUiView | null = null;
    for (let page = 0; page < count; page++) previous = this._AddDot(page, previous);
    if (previous) {
      // Keeps the gap after the last dot in the content.
      const end = new MobileVylUiView();
      // The view is 1 wide and starts 9 after the last dot, so the content ends exactly one gap
      // after that dot.
      end.SetDimensions(1, 1);
      end.LeftTopCorner().Align(previous.RightTopCorner(), dotGap - 1);
      this.AddView(end);
    }
    this.PageIndicatorView?.SetWidth(dotBlockSize * Math.min(count, mostVisibleDots) + dotGap);
  }
  private _AddDot(page: number, previous: MobileVylUiView | null): MobileVylUiView {
    const dot = new MobileVylUiView();
    dot._SetIndex(page);
    dot.RegisterPlatformTargetPressGestureListener();
    dot.SetBackgroundColor(this.m_inactiveIndicatorColor);
    dot.SetCornerRadius(dotSize / 2);
    dot.SetDimensions(dotSize, dotSize);
    if (previous) dot.LeftTopCorner().Align(previous.RightTopCorner(), dotGap);
    else dot.LeftTopCorner().Align(this.LeftTopCorner(), dotGap, false, dotGap);
    dot.OnPressGesture = () => this._SelectPage(page);
    return this.AddView(dot);
  }
  private _SelectPage(page: number): void {
    // The owner changes its page before its handler runs, so the handler already reads the new
    // page.
    this.PageIndicatorView?.SetCurrentPage(page);
    this.PageIndicatorView?.OnIndicatorPressGesture();
  }
  private _GetDot(page: number): MobileVylUiView | undefined {
    return this.m_views.find((view) => view._GetIndex() === page);
  }

  SetCurrentPage(page: number): void {
    // The old dot must lose its colour while m_currentPage still names it. Choosing the same page
    // again ends with the active colour, as that is set last.
    this._GetDot(this.m_currentPage)?.SetBackgroundColor(this.m_inactiveIndicatorColor);
    this.m_currentPage = page;
    this._GetDot(page)?.SetBackgroundColor(this.m_activeIndicatorColor);
    this._EnsureSelectedIndicatorIsVisible();
  }
  GetCurrentPage(): number {
    return this.m_currentPage;
  }
  SetActiveColor(color: number): void {
    this.m_activeIndicatorColor = color;
    this._GetDot(this.m_currentPage)?.SetBackgroundColor(color);
  }
  SetInactiveColor(color: number): void {
    this.m_inactiveIndicatorColor = color;
    for (const dot of this.m_views) {
      const page = dot._GetIndex();
      // The end view was given no index and is passed over; the current dot keeps the active
      // colour.
      if (page !== null && page !== this.m_currentPage) dot.SetBackgroundColor(color);
    }
  }

  /** Scrolls the current dot to the middle, unless it shows. */
  _EnsureSelectedIndicatorIsVisible(): void {
    const count = this.PageIndicatorView?.m_pageCount ?? 0;
    if (count <= mostVisibleDots || this.m_currentPage === 0) {
      this.ScrollToHorizontalOffset(0);
      return;
    }
    const center = this.m_currentPage * dotBlockSize + dotGap;
    const width = this.GetWidth();
    const least = this.GetScrollOffset() + dotBlockSize;
    const most = least + width - 2 * dotBlockSize;
    // A dot counts as showing only with a block to spare on both sides. At width 410 and offset 0
    // the limits are 20 and 390: page 5, at 110, stays, while page 22, at 450, makes the strip
    // scroll.
    if (center - dotGap > least && center + dotGap < most) return;
    this.ScrollToHorizontalOffset(center - width / 2);
  }
}
