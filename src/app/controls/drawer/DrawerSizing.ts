/**
 * An edge drawer's place and size: how it opens and closes, follows the finger, snaps, and keeps its size when the screen changes.
 * It is open as far as its inset says: no flag is kept.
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
import { MobileVylUiPages } from "../../../OstrelUi/widgets/MobileVylUiPages.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import {
  BorderWidth,
  DRAWER_POSITION_BOTTOM,
  DRAWER_POSITION_RIGHT,
  DRAWER_POSITION_TOP,
  TabSize,
} from "./configs.ts";

/** The side that moves, and the extent across the edge. By position. */
const sides = [
  { inset: "TopInset", size: "Height" },
  { inset: "LeftInset", size: "Width" },
  { inset: "BottomInset", size: "Height" },
] as const;

/** Of the screen, beside a drawer that is dragged as wide as it gets. */
const keptFree = 64;
const maxViewSizeUpright = 340;
const topViewSizeLying = 80;

interface Screen {
  width: number;
  height: number;
}
function getScreen(): Screen {
  const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
  return { width: screen?.GetWidth() ?? 0, height: screen?.GetHeight() ?? 0 };
}

const taskManager = () =>
  ConfigurableUiManager.GetManager().Frontstage()?.GetControl<TaskManager>("taskManager");

function send(type: string): void {
  MobileVyl.Messages.SendToUiThread(new Message(type, {}));
}

export abstract class DrawerSizing extends MobileVylUiPages {
  declare m_position: number;
  /** With the tabs, as all sizes here. */
  declare m_minSize: number;
  declare m_maxSize: number;
  declare m_minReveal: number;
  declare m_tabSize: number;
  /** Whether it can be dragged beyond its minimum size. */
  declare m_drawerStretching: boolean;
  declare m_swipeClose: boolean;

  /** Where the pointer was on the screen at the last step. */
  declare m_px: number;
  declare m_py: number;
  declare m_pid: number | null;
  declare m_moving: boolean;

  declare m_previousHeight: number | null;
  declare private _previousScreenWidth: number;
  declare private _coversScreen: boolean;
  declare private _container: MobileVylUiContainerView | null;
  declare private _minViewSize: number | undefined;
  declare private _maxViewSize: number | undefined;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_position = DRAWER_POSITION_BOTTOM;
    this.m_minSize = 300;
    this.m_maxSize = 600;
    this.m_minReveal = 48;
    this.m_tabSize = TabSize;
    this.m_drawerStretching = true;
    this.m_draggable = true;
    this.m_swipeClose = false;
    this.m_px = 0;
    this.m_py = 0;
    this.m_pid = null;
    this.m_moving = false;
    this.m_previousHeight = null;
    this._previousScreenWidth = 0;
    this._coversScreen = false;
    this._container = null;
  }

  abstract _UpdateHandleIcon(): void;

  // Place.

  protected _Place(container: MobileVylUiContainerView, minViewSize?: number, maxViewSize?: number): void {
    this._container = container;
    this._minViewSize = minViewSize;
    this._maxViewSize = maxViewSize;
    const closed = -this.m_minReveal;
    if (this.m_position === DRAWER_POSITION_RIGHT) {
      this.AlignTopToTop(container);
      this.AlignBottomToBottom(container);
      this.AlignLeftToRight(container, closed);
    } else if (this.m_position === DRAWER_POSITION_TOP) {
      this.SetWidth(300);
      this.BottomEdgeMidpoint().Align(container.TopEdgeMidpoint());
    } else {
      this.AlignLeftToLeft(container);
      this.AlignRightToRight(container);
      this.AlignTopToBottom(container, closed);
    }
  }
  /** How far the inner edge lies from the container's: the more negative, the more shows. */
  _GetDrawerInset(): number {
    return this[`Get${sides[this.m_position].inset}`]();
  }
  _SetDrawerInset(inset: number): void {
    this[`Set${sides[this.m_position].inset}`](inset);
  }
  _GetDrawerSize(): number {
    return this[`Get${sides[this.m_position].size}`]();
  }
  _SetDrawerSize(size: number): void {
    this[`Set${sides[this.m_position].size}`](size);
  }
  _IsDrawerClosed(): boolean {
    return this._GetDrawerInset() >= -this.m_minReveal;
  }
  /** The screen may be narrower than the drawer was asked to be. */
  private _GetMinSize(): number {
    const { width } = getScreen();
    return this.m_position === DRAWER_POSITION_RIGHT && width > 0
      ? Math.min(this.m_minSize, width)
      : this.m_minSize;
  }
  private _Reveal(depth: number): void {
    this._SetDrawerSize(Math.max(depth, this._GetMinSize()));
    this._SetDrawerInset(-depth);
    // On an upright phone the tabs lie over the tool bars, which would show and take touches between them.
    const coversScreen = this.m_position === DRAWER_POSITION_RIGHT && getScreen().width - depth < keptFree;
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
    const minSize = this._GetMinSize();
    if (this._GetDrawerInset() > -minSize) this._Reveal(minSize);
    this._UpdateHandleIcon();
    send(ORVENDEL_MESSAGE_DrawerOpen);
    return this;
  }
  Close(): this {
    // The message closes the keyboard, which isn't this drawer's when it was closed already.
    if (this._IsDrawerClosed()) OrvendelUi.DrawerClosesToSkip += 1;
    this._RevealTabsOnly();
    this._UpdateHandleIcon();
    send(ORVENDEL_MESSAGE_DrawerClose);
    return this;
  }
  /** Sizes without the tabs. What shows less than the minimum opens that far. */
  SetMinMaxSizes(minViewSize?: number | null, maxViewSize?: number | null): this {
    if (minViewSize) this.m_minSize = minViewSize + this.m_tabSize;
    if (maxViewSize) this.m_maxSize = maxViewSize + this.m_tabSize;
    const minSize = this._GetMinSize();
    if (this._GetDrawerInset() > -minSize) this._Reveal(minSize);
    return this;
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
  private _RememberPointer(x: number, y: number): void {
    this.m_px = x + this.GetLeftPosition();
    this.m_py = y + this.GetTopPosition();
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
    if (this._SetDrawerSizeAndInset(inset - (isRight ? dx : dy), x, y)) this._RememberPointer(x, y);
    return false;
  }
  /** A step of the drag. False when the pointer is where the drawer can't follow. */
  _SetDrawerSizeAndInset(targetInset: number, x: number, y: number): boolean {
    const isRight = this.m_position === DRAWER_POSITION_RIGHT;
    const minSize = this._GetMinSize();
    const screen = getScreen();
    const room = (isRight ? screen.width : screen.height) - keptFree;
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
    if (!container || this.IsWpfPlatform()) return;
    const screenWidth = getScreen().width;
    const isFirst = this.m_previousHeight === null;
    const hasNewWidth = screenWidth !== this._previousScreenWidth;
    if (height === this.m_previousHeight && !hasNewWidth) return;
    this.m_previousHeight = height;
    this._previousScreenWidth = screenWidth;

    const wasClosed = this._IsDrawerClosed();
    const isUpright = container.GetWidth() <= container.GetHeight();
    const isLyingTop = !isUpright && this.m_position === DRAWER_POSITION_TOP;
    this.SetMinMaxSizes(
      isLyingTop ? topViewSizeLying : this._minViewSize,
      isUpright ? maxViewSizeUpright : this._maxViewSize,
    );
    // Before it is painted open.
    if (wasClosed) this._RevealTabsOnly();
    this._CallLater(() => {
      if (wasClosed) {
        // Unless somebody has opened it meanwhile.
        if (this._IsDrawerClosed()) this.Close();
      } else if (isFirst || hasNewWidth) {
        // Not for the keyboard, which changes the height alone: the user's own width stays.
        this._Reveal(this._GetMinSize());
      }
    }, 1);
  }
}
