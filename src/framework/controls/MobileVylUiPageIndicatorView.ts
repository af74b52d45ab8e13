/** A line of dots, one a page. Pressing one makes its page current here; the owner moves the pages. */
import { Cursor } from "../bridge/enums.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiHorizontalScrollView } from "../views/MobileVylUiHorizontalScrollView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { dotBlockSize, dotGap, mostVisibleDots, PageIndicatorViewImpl } from "./PageIndicatorViewImpl.ts";

export class MobileVylUiPageIndicatorView extends MobileVylUiView {
  static override readonly ViewType: number = 23;
  /**
   * The host view is the one that the horizontal scroll view uses, so a row of dots wider than
   * this view can be scrolled.
   */
  static override readonly PlatformViewClass: string = MobileVylUiHorizontalScrollView.PlatformViewClass;
  static override readonly PlatformViewProxyClass: string =
    MobileVylUiHorizontalScrollView.PlatformViewProxyClass;
  static override readonly ThemeListName: ThemeListName = "s_pageIndicatorThemes";

  /**
   * `declare` emits no field, so a value assigned while `super()` runs is not reset to `undefined`
   * afterwards.
   */
  declare m_pageCount: number;
  /**
   * Null until the constructor makes it and again after `_OnDestroy`; the `?.` in the methods
   * below turns calls outside that span into no-ops.
   */
  declare m_impl: PageIndicatorViewImpl | null;

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // An explicit null stops here and leaves the view without dots. A type left out is
    // `undefined`, not null, and goes on.
    if (viewType === null) return;
    this.m_impl = new PageIndicatorViewImpl();
    // The link back is in place before the dots are added; `_OnDestroy` cuts it again.
    this.m_impl.PageIndicatorView = this;
    this._AddView(this.m_impl);
    this.SetHeight(dotBlockSize + dotGap);
    this.SetWidth(dotBlockSize * mostVisibleDots);
    this.SetCursor(Cursor.Pointer);
    this.RequestLayoutChangedCallback();
    // The base constructor applied them before there were dots to take them.
    this.ReapplyThemes();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_pageCount = 0;
    this.m_impl = null;
  }

  /** A dot was pressed and its page is current now. */
  OnIndicatorPressGesture(): void {}

  /** No dot is the current one until the next `SetCurrentPage`. */
  SetPageCount(count: number): void {
    this.m_pageCount = count;
    this.m_impl?.SetPageCount(count);
  }
  GetPageCount(): number {
    return this.m_pageCount;
  }
  SetCurrentPage(page: number): void {
    this.m_impl?.SetCurrentPage(page);
  }
  GetCurrentPage(): number {
    // 0 also stands for a view without dots, so it does not prove that the first page was chosen.
    return this.m_impl?.GetCurrentPage() ?? 0;
  }
  SetActiveColor(color: number): void {
    this.m_impl?.SetActiveColor(color);
  }
  SetInactiveColor(color: number): void {
    this.m_impl?.SetInactiveColor(color);
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    // Comes after the base class has taken the new size, since a dot that was in sight before may
    // lie outside it now.
    this.m_impl?._EnsureSelectedIndicatorIsVisible();
  }
  override _OnDestroy(): void {
    // Both directions of the link are cut before the base class tears down, so a late layout
    // report finds no dots to move.
    if (this.m_impl) this.m_impl.PageIndicatorView = null;
    this.m_impl = null;
    super._OnDestroy();
  }
}
