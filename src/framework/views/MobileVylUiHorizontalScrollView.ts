/** A container that scrolls to the left and the right. The keys for up and down scroll it as well. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import { createNativeObject, type NativeObject } from "./nativeObjects.ts";
import { declareHostCalls, hostCalls } from "./PlatformViewProxy.ts";
import { ScrollView } from "./ScrollView.ts";

/**
 * The host's calls with their argument types. Both hostCalls and declareHostCalls read this one
 * table, so what the class calls and what it declares can't drift apart.
 */
const calls = {
  ScrollToLeft: "",
  ScrollToRight: "",
  ScrollToHorizontalOffset: "int",
  HorizontalScrollView_FlashScrollIndicators: "",
} as const;
const host = hostCalls(calls);

export class MobileVylUiHorizontalScrollView extends ScrollView {
  static override readonly ViewType: number = 2;
  static override readonly PlatformViewClass: string =
    "com.quorvel.android.vyl.PortableUiHorizontalScrollView";
  /**
   * The `$` is Java's binary form for a nested class: the proxy sits inside the view class named
   * above.
   */
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiHorizontalScrollView$PortableUiHorizontalScrollViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_horizontalScrollViewThemes";

  static override _OnDefined(): void {
    // There is no call to super, so only this class's own table is declared here.
    declareHostCalls(MobileVylUiHorizontalScrollView, calls);
  }

  ScrollToLeft(): void {
    host.ScrollToLeft(this);
  }
  ScrollToRight(): void {
    host.ScrollToRight(this);
  }
  ScrollToHorizontalOffset(offset: number): void {
    // The table declares an int, so a fraction is rounded first: 120.5 becomes 121.
    host.ScrollToHorizontalOffset(this, Math.round(offset));
  }
  GetScrollOffset(): number {
    return this._ReadScrollOffset(native.s_android_view_View_getScrollX);
  }
  override GetHorizontalScrollOffset(): number {
    return this.GetScrollOffset();
  }
  FlashScrollIndicators(): void {
    host.HorizontalScrollView_FlashScrollIndicators(this);
  }

  // For other platforms.
  EnableFastScrolling(_enable: boolean): void {}
  PageLeft(): void {}
  PageRight(): void {}
  OnHorizontalScrollEndedIos(_offset: number): void {}

  override _OnLeftKeyDown(): boolean {
    // The hook in super runs first, while the arguments are evaluated. The scroll goes in as a
    // function, so it can be left out when the hook has taken the key.
    return this._ScrollUnlessTaken(super._OnLeftKeyDown(), () => this._ScrollBy(-this.m_scrollingLineSize));
  }
  override _OnRightKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnRightKeyDown(), () => this._ScrollBy(this.m_scrollingLineSize));
  }

  /**
   * This override and those below give ScrollView its axis, so that an offset, a start, an end and
   * a page mean left to right.
   */
  protected override _ScrollTo(offset: number): void {
    this.ScrollToHorizontalOffset(offset);
  }
  protected override _ScrollToStart(): void {
    this.ScrollToLeft();
  }
  protected override _ScrollToEnd(): void {
    this.ScrollToRight();
  }
  protected override _GetPageSize(): number {
    // A page is the view's own width, not that of its content.
    return this.m_width;
  }
  override CreateNativeView(): NativeObject {
    return createNativeObject("HorizontalScrollView");
  }
}
