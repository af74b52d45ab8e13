/**
 * Pages of the view's size, side by side, through which the user swipes one at a time. The owner makes each page when it is
 * asked for it. Other platforms scroll them by a view of the framework's own, `m_impl`.
 */
import { Exception } from "../bridge/globals.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls, PlatformViewProxy } from "../views/PlatformViewProxy.ts";
import { PagedHorizontalScrollViewImplIos } from "./PagedHorizontalScrollViewImplIos.ts";
import { PagedHorizontalScrollViewImplWpf } from "./PagedHorizontalScrollViewImplWpf.ts";
import type { PagedScrollViewImpl } from "./PagedScrollViewImpl.ts";

/**
 * Maps the name of a host call to the types of its arguments, with an empty text for none. `host`
 * and `_OnDefined` both use this table, so a changed signature is edited in one place.
 */
const calls = {
  PagedHorizontalScrollViewUpdate: "",
  PagedHorizontalScrollViewSetCurrentPage: "int",
} as const;
const host = hostCalls(calls);

export class MobileVylUiPagedHorizontalScrollView extends MobileVylUiView {
  static override readonly ViewType: number = 24;
  static override readonly PlatformViewClass: string =
    "com.quorvel.android.vyl.PortableUiPagedHorizontalScrollView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiPagedHorizontalScrollView$PortableUiPagedHorizontalScrollViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_pagedHorizontalScrollViewThemes";

  declare m_pageCount: number;
  /**
   * The last page asked for or reported by the host. Where there is an `m_impl`, `GetCurrentPage`
   * takes that view's answer instead.
   */
  declare m_currentPage: number;
  declare m_impl: PagedScrollViewImpl | null;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiPagedHorizontalScrollView, calls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // On these two platforms a view of the framework's own does the paging. Elsewhere `m_impl`
    // stays null, which is what sends the setters below to the host.
    if (this.IsIosPlatform()) this.m_impl = new PagedHorizontalScrollViewImplIos();
    if (this.IsWpfPlatform()) this.m_impl = new PagedHorizontalScrollViewImplWpf();
    if (!this.m_impl) return;
    this.m_impl.ScrollView = this;
    this._AddView(this.m_impl);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_pageCount = 0;
    this.m_currentPage = 0;
    this.m_impl = null;
  }

  /** The owner's view of one page. */
  CreatePageView(_position: number): MobileVylUiView {
    // An owner has to override this: `instantiateItem` calls it as soon as the host wants a page.
    throw Exception.UnimplementedPureVirtualFunction;
  }
  /** Another page is current, whoever moved there. */
  OnPageChanged(_index: number): void {}

  SetPageCount(count: number): void {
    // Stored before the host is told, because its adapter reads the count back through
    // `_PortableUiPagedHorizontalScrollViewAdapter_getCount`.
    this.m_pageCount = count;
    if (this.m_impl) this.m_impl.SetPageCount(count);
    else host.PagedHorizontalScrollViewUpdate(this);
  }
  GetPageCount(): number {
    return this.m_pageCount;
  }
  SetCurrentPage(index: number): void {
    // The index is passed on unchecked, so the caller keeps it from 0 to the page count less one.
    // `OnPageChanged` is not called from here but from the host's report of the selected page.
    this.m_currentPage = index;
    if (this.m_impl) this.m_impl.SetCurrentPage(index);
    else host.PagedHorizontalScrollViewSetCurrentPage(this, index);
  }
  GetCurrentPage(): number {
    return this.m_impl?.GetCurrentPage() ?? this.m_currentPage;
  }
  EnableFastScrolling(_enable: boolean): void {}

  // What the host's paging view asks.

  _PortableUiPagedHorizontalScrollViewAdapter_getCount(): number {
    return this.m_pageCount;
  }
  /**
   * Makes the page for a position and hands its platform view to the host. For position 2 it wraps
   * `CreatePageView(2)`, marks the wrapper with index 2 and keeps it among `m_views`, where
   * `destroyItem(2)` looks for it later.
   */
  _PortableUiPagedHorizontalScrollViewAdapter_instantiateItem(position: number): HostHandle | null {
    const wrapper = MobileVylUiContainerView.CreateSystemLayoutContainerView(
      this,
      this.CreatePageView(position),
    );
    // This index is the key by which the page is found again; without it the page would outlive
    // its removal by the host.
    wrapper.m_index = position;
    PlatformViewProxy.SetParent(wrapper, this.GetPlatformViewProxy());
    // Without a parent link: the host attaches and detaches its pages itself.
    this._PushView(wrapper);
    return wrapper.GetPlatformTarget();
  }
  _PortableUiPagedHorizontalScrollViewAdapter_destroyItem(position: number): boolean {
    // A position that has no page is passed over, so being told twice does no harm.
    const page = this.m_views.find((view) => view._GetIndex() === position);
    if (page) {
      page._OnDestroy();
      this._SpliceView(page);
    }
    return false;
  }
  _PortableUiPagedHorizontalScrollViewAdapter_onPageSelected(index: number): void {
    // Stored before the hook runs, so an owner that calls `GetCurrentPage` inside `OnPageChanged`
    // gets the new page.
    this.m_currentPage = index;
    this.OnPageChanged(index);
  }
}
