/** A container that scrolls up and down. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { createNativeObject, type NativeObject } from "./nativeObjects.ts";
import { declareHostCalls, hostCalls } from "./PlatformViewProxy.ts";
import { ScrollView } from "./ScrollView.ts";

/**
 * The keys are the host's own names, so they can't be changed on this side alone. The strings give
 * the argument types, empty for a call that takes nothing but the view.
 */
const calls = {
  ScrollToBottom: "",
  ScrollToTop: "",
  ScrollScrollViewToVerticalOffset: "int",
  SetScrollingEnabled: "int",
  VerticalScrollView_FlashScrollIndicators: "",
} as const;
const host = hostCalls(calls);

/**
 * Its overrides give ScrollView the vertical axis. Unlike the horizontal view, it has no key
 * handlers of its own.
 */
export class MobileVylUiVerticalScrollView extends ScrollView {
  static override readonly ViewType: number = 1;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiScrollView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiScrollView$PortableUiScrollViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_verticalScrollViewThemes";

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiVerticalScrollView, calls);
  }

  ScrollToTop(): void {
    host.ScrollToTop(this);
  }
  ScrollToBottom(): void {
    host.ScrollToBottom(this);
  }
  ScrollToVerticalOffset(offset: number): void {
    // Math.round takes halves upwards, so 10.5 becomes 11 and -10.5 becomes -10.
    host.ScrollScrollViewToVerticalOffset(this, Math.round(offset));
  }
  SetScrollingEnabled(enabled: boolean): void {
    // The table declares an int, so the flag travels as 1 or 0.
    host.SetScrollingEnabled(this, enabled ? 1 : 0);
  }
  GetScrollOffset(): number {
    return this._ReadScrollOffset(native.s_android_view_View_getScrollY);
  }
  override GetVerticalScrollOffset(): number {
    // Only the vertical getter is overridden. The horizontal one stays as inherited, since this
    // view doesn't move that way.
    return this.GetScrollOffset();
  }
  FlashScrollIndicators(): void {
    host.VerticalScrollView_FlashScrollIndicators(this);
  }

  protected override _ScrollTo(offset: number): void {
    this.ScrollToVerticalOffset(offset);
  }
  protected override _ScrollToStart(): void {
    this.ScrollToTop();
  }
  protected override _ScrollToEnd(): void {
    this.ScrollToBottom();
  }
  protected override _GetPageSize(): number {
    // A page is the view's own height, not that of its content.
    return this.m_height;
  }
  override CreateNativeView(): NativeObject {
    return createNativeObject("VerticalScrollView");
  }
}
