/** A guide of slides through which the user swipes. The app describes it, and loads it by its name as any other page. */
import { LOGE } from "../../framework/bridge/log.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { PluginAnswer } from "../../framework/bridge/pluginActions.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiPagedHorizontalScrollView,
  MobileVylUiPageIndicatorView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import { QsgItemImageView } from "./QsgItemImageView.ts";

interface Slide {
  /** The names of its texts. The body's is a piece of HTML. */
  title: string;
  body: string;
  /** Packaged with the host. */
  image: string;
}

export interface GuideDefinition {
  l10nNameSpace: string;
  viewGroupName?: string;
  slideData: readonly Slide[];
  /** Measured by its own container, not by the screen. */
  modalDisplay?: boolean;
  /** What the slides say until the host's texts have come. Without them there are no slides before. */
  texts?: Readonly<Record<string, string>>;
}

/** For a caller with buttons of its own. The guide puts what they do into `Next` and `Previous`, if they are there. */
export interface GuideNavigation {
  Next?: () => void;
  Previous?: () => void;
  ToggleNextButtonState?(isEnabled: boolean): void;
  TogglePreviousButtonState?(isEnabled: boolean): void;
}

const black = 0x000000ff;
/** In milliseconds. */
const flashDelay = 1500;

export abstract class MobileVylUiQuickStartGuide extends MobileVylUiViewGroup {
  m_navigatePageEvents: GuideNavigation | null = null;
  fontFamily = "Verdana";
  declare slideShow: MobileVylUiPagedHorizontalScrollView;
  declare pageIndicator: MobileVylUiPageIndicatorView;
  slidesData: readonly Slide[] = [];
  qsgNames: string[] = [];
  responseData: PluginAnswer | null = null;
  /** By position. Those that the slide show has given up are still there, destroyed. */
  slides: QsgItemImageView[] = [];
  /** Where the guide goes on after it was built anew. */
  currentPage: number | null = null;
  _lastWidth = 0;
  _lastHeight = 0;
  /** Takes back the flash of the first slide's scroll bars, while that is to come. */
  cancelDelayedFlashScrollIndicatorsMessageId: (() => void) | null = null;

  protected abstract _GetDefinition(): GuideDefinition;
  protected abstract _CreateToolbar(): MobileVylUiView | null;

  override GetName(): string {
    return this._GetDefinition().viewGroupName || "MobileVylUiQuickStartGuide";
  }

  override OnLoad(): void {
    const { slideData, modalDisplay = false, texts } = this._GetDefinition();
    this.slidesData = slideData;
    this.slides = [];
    this.qsgNames = slideData.flatMap(({ title, body }) => [title, body]);
    const container = this.GetContainerView();
    const slideShow = new MobileVylUiPagedHorizontalScrollView();
    this.slideShow = slideShow;
    if (slideShow.IsWpfPlatform()) slideShow.EnableFastScrolling(true);
    const navigation = this.m_navigatePageEvents;
    if (navigation?.Next) navigation.Next = () => this._GoToNextPage();
    if (navigation?.Previous) navigation.Previous = () => this._GoToPreviousPage();

    slideShow.SetBackgroundColor(0x7f7f7fff);
    this._PlaceSlideShow(this._CreateToolbar());
    slideShow.CreatePageView = (position) => this._CreateSlide(modalDisplay ? container : null, position);
    slideShow.OnPageChanged = (index) => this._OnPageChanged(index);
    slideShow.RequestLayoutChangedCallback();
    slideShow.OnLayoutChanged = (_left, _top, width, height) => this._OnResized(width, height);
    container.AddView(slideShow);
    this._AddIndicator();

    if (texts) this._ShowTexts({ ...texts });
    this._LoadTexts();
    this._FlashFirstSlide();
    const inner = slideShow.m_impl;
    if (inner && slideShow.IsWpfPlatform()) (inner as { SetFocus?(): void }).SetFocus?.();
  }
  override OnUnload(): void {
    this._Clear();
  }
  private _Clear(): void {
    this.cancelDelayedFlashScrollIndicatorsMessageId?.();
    this.cancelDelayedFlashScrollIndicatorsMessageId = null;
    this.GetContainerView().RemoveAllViews();
  }

  private _PlaceSlideShow(toolbar: MobileVylUiView | null): void {
    const { slideShow } = this;
    const container = this.GetContainerView();
    if (!toolbar) {
      const frame = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView() ?? container;
      slideShow.LeftTopCorner().Align(frame.LeftTopCorner());
      slideShow.RightBottomCorner().Align(frame.RightBottomCorner());
      return;
    }
    toolbar.LeftTopCorner().Align(container.LeftTopCorner());
    toolbar.AlignRightToRight(container);
    container.AddView(toolbar);
    slideShow.LeftTopCorner().Align(toolbar.LeftBottomCorner());
    slideShow.RightBottomCorner().Align(container.RightBottomCorner());
  }
  private _AddIndicator(): void {
    const { slideShow } = this;
    const container = this.GetContainerView();
    const indicator = new MobileVylUiPageIndicatorView();
    this.pageIndicator = indicator;
    indicator.SetBackgroundColor(black);
    indicator.BottomEdgeMidpoint().Align(slideShow.BottomEdgeMidpoint());
    indicator.OnIndicatorPressGesture = () => slideShow.SetCurrentPage(indicator.GetCurrentPage());
    if (indicator.IsIosPlatform()) {
      indicator.GetWidthFromPlatformTarget();
      indicator.GetHeightFromPlatformTarget();
      container.AddView(indicator);
      return;
    }
    // The dots are light.
    const band = new MobileVylUiContainerView();
    band.Configure({ height: indicator.GetHeight(), background: black });
    band.AlignLeftToLeft(slideShow);
    band.AlignRightToRight(slideShow);
    band.AlignBottomToBottom(slideShow);
    band.AddView(indicator);
    container.AddView(band);
  }

  // The slides.

  private _LoadTexts(): void {
    const { l10nNameSpace: nameSpace } = this._GetDefinition();
    const options = { nameSpace, fromFramework: false, names: this.qsgNames };
    this._TakeLatest(
      "the guide's texts",
      MobileVyl.GetLocalizedStrings(options),
      (answer) => this._ShowTexts({ ...this.responseData, ...answer }),
      () => LOGE("getLocalizedStrings.onError"),
    );
  }
  /** The first texts bring the slides. Later ones go into those that are there. */
  private _ShowTexts(texts: PluginAnswer): void {
    const hasSlides = this.slideShow.GetPageCount() > 0;
    this.responseData = texts;
    if (hasSlides) {
      for (const [position, slide] of this.slides.entries()) this._FillSlide(slide, position);
      return;
    }
    this.slideShow.SetPageCount(this.slidesData.length);
    this.pageIndicator.SetPageCount(this.slidesData.length);
    this.pageIndicator.SetCurrentPage(this.currentPage ?? 0);
  }
  private _CreateSlide(
    pageModalContainer: MobileVylUiContainerView | null,
    position: number,
  ): QsgItemImageView {
    const slide = new QsgItemImageView(pageModalContainer, position);
    this._FillSlide(slide, position);
    slide.imageView.SetPath(new MobileVylUiResourcePath(this.slidesData[position].image));
    this.slides[position] = slide;
    this.ToggleButtonStates();
    return slide;
  }
  private _FillSlide(slide: QsgItemImageView | undefined, position: number): void {
    if (!slide || slide.__destroyed) return;
    const { title, body } = this.slidesData[position];
    const textOf = (name: string) => String(this.responseData?.[name] ?? "");
    slide.label.SetText(textOf(title));
    slide.body.LoadHTMLString(
      `<meta charset="UTF-8"><body ondragover="return false" style="overflow: auto; font-family: '${this.fontFamily}', sans-serif">${textOf(body)}</body>`,
    );
  }
  private _FindSlide(position: number): QsgItemImageView | null {
    const slide = this.slides[position];
    return slide && !slide.__destroyed ? slide : null;
  }
  private _FlashFirstSlide(): void {
    this._TakeLatest(
      "the kind of device",
      MobileVyl.AbstractUiState.GetValue("QuorvelIsPhone", false),
      (isPhone) => {
        if (isPhone !== true) return;
        this.cancelDelayedFlashScrollIndicatorsMessageId = this._CallLater(() => {
          this.cancelDelayedFlashScrollIndicatorsMessageId = null;
          this._FindSlide(0)?.body.FlashScrollIndicators();
        }, flashDelay);
      },
    );
  }
  HideText(): void {
    for (const position of this.slides.keys()) this._FindSlide(position)?.HideText();
  }
  ShowText(): void {
    for (const position of this.slides.keys()) this._FindSlide(position)?.ShowText();
  }

  private _OnResized(width: number, height: number): void {
    if (width === this._lastWidth && height === this._lastHeight) return;
    this._lastWidth = width;
    this._lastHeight = height;
    for (const slide of this.slides) slide?.Resize();
    if (!this.slideShow.IsIosPlatform() || !DeviceIsPhone()) return;
    // There web views keep the zoom of their text from before the screen was turned.
    const page = this.slideShow.GetCurrentPage();
    this.currentPage = page;
    this._Clear();
    this.OnLoad();
    this.slideShow.SetCurrentPage(page);
  }

  // From page to page.

  /** Some platforms tell of pages while they move: then the index has a fraction, and may lie outside. */
  private _OnPageChanged(index: number): void {
    const page = Math.round(index);
    if (page < 0 || page >= this.slideShow.GetPageCount()) return;
    this.pageIndicator.SetCurrentPage(page);
    this._FindSlide(page)?.body.FlashScrollIndicators();
    this.ToggleButtonStates();
  }
  private _GoToNextPage(): void {
    const page = this.slideShow.GetCurrentPage();
    this.slideShow.SetCurrentPage(page + 1 < this.slideShow.GetPageCount() ? page + 1 : page);
  }
  private _GoToPreviousPage(): void {
    this.slideShow.SetCurrentPage(Math.max(this.slideShow.GetCurrentPage() - 1, 0));
  }
  OnPageBack(): void {
    const page = this.pageIndicator.GetCurrentPage();
    if (page > 0) this.slideShow.SetCurrentPage(page - 1);
    else (globalThis as { onPageBackExit?(): void }).onPageBackExit?.();
  }
  /** Only for a caller that has both buttons. */
  ToggleButtonStates(): void {
    const { ToggleNextButtonState, TogglePreviousButtonState } = this.m_navigatePageEvents ?? {};
    if (!ToggleNextButtonState || !TogglePreviousButtonState) return;
    const page = this.slideShow.GetCurrentPage();
    ToggleNextButtonState(page < this.slideShow.GetPageCount() - 1);
    TogglePreviousButtonState(page > 0);
  }
}

/** The toolbar's items may come later, but not its height. `onActivate` has the guide as `this`. */
export function MobileVylUiRegisterQuickStartGuide(
  definition: GuideDefinition,
  createToolbar?: (() => MobileVylUiView) | null,
  navigation?: GuideNavigation | null,
  onActivate?: ((this: MobileVylUiQuickStartGuide) => void) | null,
): void {
  class Guide extends MobileVylUiQuickStartGuide {
    override m_navigatePageEvents = navigation ?? null;

    protected override _GetDefinition() {
      return definition;
    }
    protected override _CreateToolbar() {
      return createToolbar?.() ?? null;
    }
    override OnActivate(): void {
      onActivate?.call(this);
    }
  }
  const name = definition.viewGroupName || "MobileVylUiQuickStartGuide";
  MobileVylUiViewGroup.RegisterViewGroupConstructor(Guide, name);
}
