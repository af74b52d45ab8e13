/** What the two scroll views share. The scroll position lives in the native view and is read there each time. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { isSet } from "./viewFlags.ts";

export abstract class ScrollView extends MobileVylUiContainerView {
  /** How far one key press scrolls. */
  declare m_scrollingLineSize: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_scrollingLineSize = 48;
  }

  /** In layout units, from the top or the left end. */
  abstract GetScrollOffset(): number;
  /** The native view counts in pixels. */
  protected _ReadScrollOffset(read: { Call(nativeView: HostHandle): number }): number {
    return this.m_platformTarget ? read.Call(this.m_platformTarget) / mobilevyl.s_displayDensity : 0;
  }
  protected abstract _ScrollTo(offset: number): void;
  protected abstract _ScrollToStart(): void;
  protected abstract _ScrollToEnd(): void;
  protected abstract _GetPageSize(): number;

  /** Gives the view back in every case. */
  override AddView<T extends MobileVylUiView>(child: T): T {
    super.AddView(child);
    child.m_isSetFlags |= isSet.inScrollView;
    return child;
  }

  override CanReceiveFocus(): boolean {
    return true;
  }
  GetScrollingLineSize(): number {
    return this.m_scrollingLineSize;
  }
  SetScrollingLineSize(size: number): void {
    this.m_scrollingLineSize = size;
  }
  _UpdateContentLayout(): void {}

  GetNativeScrollView(): HostHandle | null {
    return this.GetNativeView();
  }

  /** A key that the hook didn't take scrolls, and counts as handled also at the end. */
  protected _ScrollUnlessTaken(taken: boolean, scroll: () => void): boolean {
    if (!taken) scroll();
    return true;
  }
  protected _ScrollBy(distance: number): void {
    this._ScrollTo(this.GetScrollOffset() + distance);
  }

  override _OnHomeKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnHomeKeyDown(), () => this._ScrollToStart());
  }
  override _OnEndKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnEndKeyDown(), () => this._ScrollToEnd());
  }
  override _OnPageUpKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnPageUpKeyDown(), () => this._ScrollBy(-this._GetPageSize()));
  }
  override _OnPageDownKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnPageDownKeyDown(), () => this._ScrollBy(this._GetPageSize()));
  }
  override _OnUpKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnUpKeyDown(), () => this._ScrollBy(-this.m_scrollingLineSize));
  }
  override _OnDownKeyDown(): boolean {
    return this._ScrollUnlessTaken(super._OnDownKeyDown(), () => this._ScrollBy(this.m_scrollingLineSize));
  }
}
