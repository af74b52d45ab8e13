import { foreignCalls } from "../views/PlatformViewProxy.ts";
import { PagedScrollViewImpl } from "./PagedScrollViewImpl.ts";

const host = foreignCalls({ ScrollViewEnablePaging: "", ScrollViewSetPageCount: "int, int, int" });

/** The host's scroll view stops at pages by itself. */
export class PagedHorizontalScrollViewImplIos extends PagedScrollViewImpl {
  constructor() {
    super();
    host.ScrollViewEnablePaging?.(this);
  }

  protected override _OnPagesCreated(): void {
    host.ScrollViewSetPageCount?.(this, this.m_pageCount, this.m_width, this.m_height);
  }

  /** The page may be a fraction, and lie beyond the ends. */
  override OnHorizontalScrollEndedIos(offset: number): void {
    this.m_currentPage = offset / this.m_width;
    this.ScrollView?.OnPageChanged(this.m_currentPage);
  }
}
