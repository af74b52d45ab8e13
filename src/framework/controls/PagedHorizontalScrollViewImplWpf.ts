/*
 * Turns scroll offsets into page numbers and tells the owner when the number changes. Who then
 * aligns the page depends on how the last press came: after a touch _OnScroll does it, otherwise
 * the context's pointer release, if it happens inside the view.
 */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { PagedScrollViewImpl } from "./PagedScrollViewImpl.ts";

/** Stops at pages itself: at once under a finger, at the release under a mouse. */
export class PagedHorizontalScrollViewImplWpf extends PagedScrollViewImpl {
  declare _OnContextPointerUpWpf: (x: number, y: number, pointerId: number) => boolean;

  constructor() {
    super();
    if (mobilevyl.s_context) this._ListenTo(mobilevyl.s_context, "PUP", this._OnContextPointerUpWpf);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // Assigned here because super() runs _SetDefaults, so the function exists when the constructor
    // hands it to _ListenTo.
    this._OnContextPointerUpWpf = (x, y) => {
      if (this.IsPointInBounds(x, y) && !this.WasLastPointerDownFromTouch())
        this._ScrollToPage(this.m_currentPage);
      return false;
    };
  }

  override _OnScroll(xOffset: number, yOffset: number): void {
    super._OnScroll(xOffset, yOffset);
    if (!this._IsLaidOut()) return;
    const page = Math.round(xOffset / this.m_width);
    if (page === this.m_currentPage) return;
    if (this.WasLastPointerDownFromTouch()) this._ScrollToPage(page);
    this.m_currentPage = page;
    this.ScrollView?.OnPageChanged(page);
  }
}
