/** How the kit's drawer opens and closes, follows the finger and snaps. */
import { attempt } from "../../framework/bridge/log.ts";
import type { MobileVylUiView } from "../../framework/ui.ts";
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenHeight, GetDeviceScreenWidth } from "../device.ts";
import { TorviskUiTheme } from "../torvisk/TorviskUiTheme.ts";
import { type DrawerPane, EdgeDrawerBase } from "./EdgeDrawerBase.ts";
import { edges } from "./edges.ts";
import { capLargeSize } from "./looks.ts";
import { MobileVylUiDrawerButton } from "./MobileVylUiDrawerButton.ts";

/** What a pane may offer beside what every drawer asks of it. */
export interface KitDrawerPane extends DrawerPane {
  /** Somebody has pressed its tab. */
  OnDrawerItemSelected?(): unknown;
  WillCloseDrawer?(): unknown;
}

/** Of the screen, beside a drawer that is as large as it gets. */
const keptFree = 50;
/** In any direction. What moves farther is no press. */
const pressTolerance = 5;
/** Windows reports touches faster than it lays out. In milliseconds. */
const touchPause = 70;

export abstract class KitDrawerSizing extends EdgeDrawerBase {
  declare m_items: KitDrawerPane[];
  /** The depth that the last drag asked for. */
  declare m_openSize: number;
  /** Whether it opens with that depth. */
  declare m_preserveDrawerSize: boolean;
  declare m_selectedIconColor: number;
  declare m_mouseOverIconColor: number;
  declare m_unselectedIconColor: number;

  /** The pointer has left the place where it went down: this is no press. */
  declare drawerDragged: boolean;
  declare private _downX: number;
  declare private _downY: number;
  declare private _isMouseDown: boolean;
  declare private _lastTouchTime: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    if (DeviceIsPhone()) this.m_minSize = GetDeviceScreenHeight() - 2;
    this.m_openSize = 0;
    this.m_preserveDrawerSize = false;
    this.m_selectedIconColor = 0x40a3faff;
    this.m_mouseOverIconColor = TorviskUiTheme.activeForegroundColor;
    this.m_unselectedIconColor = 0xffffffff;
    this.drawerDragged = false;
    this._downX = 0;
    this._downY = 0;
    this._isMouseDown = false;
    this._lastTouchTime = 0;
  }
  /** Makes the tabs anew. */
  abstract _SetupSelectorPane(): void;

  // Opening and closing. A hidden drawer stays hidden.

  IsDrawerOpen(): boolean {
    return !this._IsDrawerClosed();
  }
  Open(): this {
    if (this.m_preserveDrawerSize && this.m_drawerStretching) {
      this._Reveal(Math.max(Math.min(this.m_openSize, this.m_maxSize), this._GetMinSize()));
    } else {
      this._RevealMinimum();
    }
    this._SetupSelectorPane();
    if (DeviceIsPhone()) this.BringToFront();
    attempt("OnOpen", () => this.OnOpen());
    return this;
  }
  Close(): this {
    for (const pane of [...this.m_items]) {
      attempt("a pane's WillCloseDrawer", () => pane.WillCloseDrawer?.());
    }
    this._Reveal(this.m_minReveal);
    this._SetupSelectorPane();
    if (this._GetEdge() === edges.top && DeviceIsPhone()) DismissKeyboard();
    attempt("OnClose", () => this.OnClose());
    return this;
  }
  /** For owners to replace. */
  OnOpen(): void {}
  OnClose(): void {}

  override SetMinMaxSizes(minViewSize?: number | null, maxViewSize?: number | null): this {
    super.SetMinMaxSizes(minViewSize, maxViewSize);
    this._SetupSelectorPane();
    return this;
  }
  SetDrawerMaxSizeFromViewportSize(): void {
    const size = this._GetEdge() === edges.right ? GetDeviceScreenWidth() : GetDeviceScreenHeight();
    this.m_maxSize = size - keptFree;
  }
  SetPreserveDrawerSize(isPreserved: boolean): void {
    this.m_preserveDrawerSize = isPreserved;
  }
  /** A drawer that shows less than its minimum counts as open that far. */
  ChangeSizeBy(amount: number): void {
    const size = Math.max(-this._GetDrawerInset(), this._GetMinSize());
    this._SetConstrainedDrawerInset(-(size + amount));
  }
  _SetConstrainedDrawerInset(target: number): void {
    const minSize = this._GetMinSize();
    if (-target > minSize && !this.m_drawerStretching) return;
    this._Reveal(Math.min(Math.max(-target, this.m_minReveal), Math.max(this.m_maxSize, minSize)));
  }
  _OnAppWindowResize(width: number, height: number): void {
    this.m_maxSize = (this._GetEdge() === edges.right ? width : height) - keptFree;
    if (-this._GetDrawerInset() > this.m_maxSize) this._Reveal(this.m_maxSize);
    this.RequestSystemViewLayout();
  }

  // Dragging, by the handle and by all parts of the strip.

  _AddOpenCloseResizeHandler(view: MobileVylUiView, pressCallback?: () => void): void {
    view.SetForceEnablePointerEvents();
    view.OnPointerDown = (...pointer) => this._OnTabPointerDown(view, ...pointer);
    view.OnPointerMove = (...pointer) => this._OnTabPointerMove(...pointer);
    view.OnPointerUp = (...pointer) => this._OnTabPointerUp(view, pressCallback, ...pointer);
    // The system has taken the pointer away.
    view.OnPointerCancel = (...pointer) => this._OnTabPointerUp(view, undefined, ...pointer);
    view.OnPointerEnter = (_x, _y, _id, isTouch) => this._OnTabPointerEnter(view, isTouch);
    view.OnPointerLeave = (_x, _y, _id, isTouch) => this._OnTabPointerLeave(view, isTouch);
  }
  /** True when the event is taken, as for all of these. */
  _OnTabPointerDown(view: MobileVylUiView, x: number, y: number, pointerId: number, isTouch: boolean): true {
    this._RememberPointer(x, y);
    this._downX = this.m_px;
    this._downY = this.m_py;
    this.m_pid = pointerId;
    this.drawerDragged = false;
    this._lastTouchTime = Date.now();
    if (!isTouch && this.IsWpfPlatform()) {
      view.CaptureMouseWpf();
      this._isMouseDown = true;
    }
    return true;
  }
  _OnTabPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const edge = this._GetEdge();
    if (pointerId !== this.m_pid || (edge === edges.bottom && DeviceIsPhone())) return false;
    if (this.IsWpfPlatform()) {
      if (isTouch ? Date.now() - this._lastTouchTime < touchPause : !this._isMouseDown) return true;
      this._lastTouchTime = Date.now();
    }
    const { m_px, m_py } = this;
    this._RememberPointer(x, y);
    const way = Math.max(Math.abs(this.m_px - this._downX), Math.abs(this.m_py - this._downY));
    if (way > pressTolerance) this.drawerDragged = true;
    const step = edge === edges.right ? m_px - this.m_px : m_py - this.m_py;
    const target = this._GetDrawerInset() - (edge === edges.top ? -step : step);
    this.m_openSize = -target;
    this._SetConstrainedDrawerInset(target);
    return true;
  }
  _OnTabPointerUp(
    view: MobileVylUiView,
    pressCallback: (() => void) | undefined,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    if (pointerId !== this.m_pid) return false;
    if (this.IsWpfPlatform()) {
      if (isTouch) {
        // Else the pause would swallow the last step.
        this._lastTouchTime -= touchPause + 1;
        this._OnTabPointerMove(x, y, pointerId, isTouch);
      } else {
        view.ReleaseMouseWpf();
        this._isMouseDown = false;
      }
    }
    this._SettleDrag();
    if (!this.drawerDragged || this.IsAndroidPlatform()) pressCallback?.();
    this._SetupSelectorPane();
    return true;
  }
  protected _SettleDrag(): void {
    if (this.m_pid === null) return;
    this.m_pid = null;
    const depth = -this._GetDrawerInset();
    if (Math.abs(depth - this.m_minReveal) < capLargeSize) this.Close();
    else if (Math.abs(depth - this._GetMinSize()) < capLargeSize) this.Open();
  }
  _OnTabPointerEnter(view: MobileVylUiView, isTouch: boolean): true {
    if (this._HasHover(view, isTouch)) {
      view.SetIconColor(this.m_mouseOverIconColor);
      this._isMouseDown = false;
    }
    return true;
  }
  _OnTabPointerLeave(view: MobileVylUiView, isTouch: boolean): true {
    if (this._HasHover(view, isTouch)) {
      const isSelected = view.iconPath === this._selectedItem?.m_drawerIcon;
      view.SetIconColor(isSelected ? this.m_selectedIconColor : this.m_unselectedIconColor);
    }
    return true;
  }
  private _HasHover(view: MobileVylUiView, isTouch: boolean): view is MobileVylUiDrawerButton {
    return (
      !isTouch && this.IsWpfPlatform() && view instanceof MobileVylUiDrawerButton && view.iconPath !== null
    );
  }
}
