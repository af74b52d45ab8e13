/**
 * An edge drawer's place and size: how it opens and closes, follows the finger, snaps, and keeps its size when the screen changes.
 */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager, type TaskManager } from "../../../framework/screens/index.ts";
import {
  type MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { ORVENDEL_MESSAGE_DrawerClose, ORVENDEL_MESSAGE_DrawerOpen } from "../../../gen/messages.ts";
import { EdgeDrawerBase, getScreen } from "../../../OstrelUi/drawer/EdgeDrawerBase.ts";
import { type Edge, edges } from "../../../OstrelUi/drawer/edges.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { BorderWidth, DRAWER_POSITION_RIGHT, DRAWER_POSITION_TOP, TabSize } from "./configs.ts";

const edgesByPosition = [edges.bottom, edges.right, edges.top];

/** Of the screen, beside a drawer that is dragged as wide as it gets. */
const keptFree = 64;
const maxViewSizeUpright = 340;
const topViewSizeLying = 80;

const getScreenWidth = () => getScreen()?.GetWidth() ?? 0;
const getScreenHeight = () => getScreen()?.GetHeight() ?? 0;

const taskManager = () =>
  ConfigurableUiManager.GetManager().Frontstage()?.GetControl<TaskManager>("taskManager");

function send(type: string): void {
  MobileVyl.Messages.SendToUiThread(new Message(type, {}));
}

export abstract class DrawerSizing extends EdgeDrawerBase {
  declare m_tabSize: number;
  declare m_swipeClose: boolean;
  declare m_moving: boolean;
  /** Somebody has opened it, and not the app by itself. Until it closes. */
  declare m_isOpenedByHand: boolean;

  declare m_previousHeight: number | null;
  declare private _previousScreenWidth: number;
  declare private _coversScreen: boolean;
  declare private _minViewSize: number | undefined;
  declare private _maxViewSize: number | undefined;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_tabSize = TabSize;
    this.m_draggable = true;
    this.m_swipeClose = false;
    this.m_moving = false;
    this.m_isOpenedByHand = false;
    this.m_previousHeight = null;
    this._previousScreenWidth = 0;
    this._coversScreen = false;
  }

  abstract _UpdateHandleIcon(): void;
  protected abstract _FitTabs(): void;
  override _GetEdge(): Edge {
    return edgesByPosition[this.m_position];
  }

  // Place.

  protected _Place(container: MobileVylUiContainerView, minViewSize?: number, maxViewSize?: number): void {
    this._minViewSize = minViewSize;
    this._maxViewSize = maxViewSize;
    if (this.m_position === DRAWER_POSITION_TOP) this.SetWidth(300);
    this._FollowContainer(container);
  }
  protected override _Reveal(depth: number): void {
    super._Reveal(depth);
    // On an upright phone the tabs lie over the tool bars, which would show and take touches between them.
    const coversScreen = this.m_position === DRAWER_POSITION_RIGHT && getScreenWidth() - depth < keptFree;
    if (coversScreen === this._coversScreen) return;
    this._coversScreen = coversScreen;
    if (coversScreen) this.SetBackgroundColor(ColorScheme.current.DrawerContextPane);
    else this.SetForcePointerEventsPassThrough();
  }
  private _RevealTabsOnly(): void {
    this._Reveal(this.m_tabSize - BorderWidth);
  }

  // Opening and closing. A hidden drawer stays hidden.

  Open(): this {
    taskManager()?.GetItem("Ostrel.Tool.MeasureOptions", (tools) => tools?.End());
    this._RevealMinimum();
    this._UpdateHandleIcon();
    send(ORVENDEL_MESSAGE_DrawerOpen);
    return this;
  }
  Close(): this {
    // The message closes the keyboard, which isn't this drawer's when it was closed already.
    if (this._IsDrawerClosed()) OrvendelUi.DrawerClosesToSkip += 1;
    this.m_isOpenedByHand = false;
    this._RevealTabsOnly();
    this._UpdateHandleIcon();
    send(ORVENDEL_MESSAGE_DrawerClose);
    return this;
  }
  protected _OpenByHand(): void {
    this.Open();
    this.m_isOpenedByHand = true;
  }
  /** Whoever has opened it, or is about to, wants it to stay. */
  IsInUse(): boolean {
    return this.m_moving || this.m_isOpenedByHand;
  }

  // Dragging. The touched view moves with the drawer, so pointers are followed on the screen.

  _OnSelectorPanePointerDown(
    view: MobileVylUiView,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    this._RememberPointer(x, y);
    this.m_pid = pointerId;
    this.m_moving = false;
    if (!isTouch) view.CaptureMouseWpf();
    return false;
  }
  /** True when the event is taken. */
  _OnSelectorPanePointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (pointerId !== this.m_pid) return false;
    const dx = this.m_px - (x + this.GetLeftPosition());
    const dy = this.m_py - (y + this.GetTopPosition());
    const tolerance = MobileVylUiContext.GetContext().DeviceScreenDisplayDensity * (isTouch ? 10 : 2);
    if (!this.m_moving && Math.abs(dx) <= tolerance && Math.abs(dy) <= tolerance) return true;
    this.m_moving = true;
    const isRight = this.m_position === DRAWER_POSITION_RIGHT;
    const inset = this._GetDrawerInset();
    // Beyond the screen's edge.
    if ((isRight ? x : y) >= -inset) return isRight;
    if (this._SetDrawerSizeAndInset(inset - (isRight ? dx : dy), x, y)) {
      // The drawer's own place may be another one by now: some hosts lay out at once.
      this.m_px -= dx;
      this.m_py -= dy;
    }
    return false;
  }
  /** A step of the drag. False when the pointer is where the drawer can't follow. */
  _SetDrawerSizeAndInset(targetInset: number, x: number, y: number): boolean {
    const isRight = this.m_position === DRAWER_POSITION_RIGHT;
    const minSize = this._GetMinSize();
    const room = (isRight ? getScreenWidth() : getScreenHeight()) - keptFree;
    const limit = -(this.m_drawerStretching ? Math.max(room, minSize) : minSize);
    if (targetInset < limit && (isRight ? x : y) < 0) return false;
    this._Reveal(-Math.min(Math.max(targetInset, limit), -this.m_minReveal));
    return true;
  }

  /** Also when the system has taken the pointer away. */
  _OnSelectorPanePointerUp(
    view: MobileVylUiView,
    _x: number,
    _y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    if (pointerId !== this.m_pid) return false;
    if (!isTouch) view.ReleaseMouseWpf();
    this.m_pid = null;
    this.m_moving = false;
    if (this.m_draggable) this.SnapPosition();
    else this.Close();
    this.m_isOpenedByHand = !this._IsDrawerClosed();
    return false;
  }
  SnapPosition(): void {
    const depth = -this._GetDrawerInset();
    const minSize = this._GetMinSize();
    if (depth >= minSize) this._UpdateHandleIcon();
    else if (depth > minSize / 3) this.Open();
    else this.Close();
  }

  // The screen turns, or the keyboard comes up.

  override OnLayoutChanged(_left: number, _top: number, _width: number, height: number): void {
    const container = this._container;
    if (!container) return;
    const screenWidth = getScreenWidth();
    const isFirst = this.m_previousHeight === null;
    const hasNewWidth = screenWidth !== this._previousScreenWidth;
    if (height === this.m_previousHeight && !hasNewWidth) return;
    this.m_previousHeight = height;
    this._previousScreenWidth = screenWidth;
    this._FitTabs();
    // Windows are resized, not turned.
    if (this.IsWpfPlatform()) return;

    const wasClosed = this._IsDrawerClosed();
    const isUpright = container.GetWidth() <= container.GetHeight();
    const isLyingTop = !isUpright && this.m_position === DRAWER_POSITION_TOP;
    this.SetMinMaxSizes(
      isLyingTop ? topViewSizeLying : this._minViewSize,
      isUpright ? maxViewSizeUpright : this._maxViewSize,
    );
    // At once, before it is painted otherwise. For the keyboard, which changes the height alone, the user's own width stays.
    if (wasClosed) this._RevealTabsOnly();
    else if (isFirst || hasNewWidth) this._Reveal(this._GetMinSize());
    this._CallLater(() => {
      // Unless somebody has opened it meanwhile.
      if (wasClosed && this._IsDrawerClosed()) this.Close();
    }, 1);
  }
}
