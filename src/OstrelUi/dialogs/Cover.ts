/**
 * Covers the screen, or another container, with whatever lies on it. Neither fingers nor keys reach what is beneath. It comes to
 * the front each time it opens, and is kept while it is closed; whoever needs it once takes it out of its parent.
 */
import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";
import { whenLeft } from "./hanging.ts";
import { joinOverlays, screenContainer } from "./overlays.ts";

export interface CoverOptions {
  /** The whole screen without one. */
  container?: MobileVylUiContainerView | null;
  color?: number;
  /** The cover ends with it, and closes with its frontstage. */
  owner?: MobileVylUiView;
  /**
   * Closes it, with all that the owner has to do then: for the back key, and when the owner's frontstage or the session ends.
   * Without it the back key does nothing.
   */
  close?: () => unknown;
  /** Also at a press beside what lies on it. */
  closesWhenPressed?: boolean;
}

const transparent = 0x00000000;
/** Desktop hosts give no pointers to a layer that is wholly transparent. */
const barelyVisible = 0x00000001;
/** A finger that went farther has scrolled. */
const tapTolerance = 5;

export function setCoverColor(cover: MobileVylUiView, color: number): void {
  cover.SetBackgroundColor(color === transparent && cover.IsWpfPlatform() ? barelyVisible : color);
}

export class Cover extends MobileVylUiContainerView {
  declare private m_options: CoverOptions;
  declare private m_leaveOverlays: (() => void) | null;

  constructor(options: CoverOptions = {}) {
    super();
    this.m_options = options;
    setCoverColor(this, options.color ?? transparent);
    this.RegisterPlatformTargetPressGestureListener();
    this.Hide();
    if (options.closesWhenPressed) this._CloseWhenPressed();
    if (options.owner) this._UntilEnd(whenLeft(options.owner, (hasEnded) => this._OnOwnerLeft(hasEnded)));
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_leaveOverlays = null;
  }
  override IsModalView(): boolean {
    return true;
  }

  IsOpen(): boolean {
    return this.m_leaveOverlays !== null;
  }
  Open(): void {
    if (!this.GetParent()) this.FitInView(this.m_options.container ?? screenContainer());
    this.Show();
    this.BringToFront();
    this.m_leaveOverlays?.();
    this.m_leaveOverlays = this._UntilEnd(
      joinOverlays({
        views: [this],
        onBack: () => this.m_options.close?.(),
        end: () => this._GetClose()(),
      }),
    );
  }
  Close(): void {
    this.m_leaveOverlays?.();
    this.m_leaveOverlays = null;
    this.Hide();
  }
  private _OnOwnerLeft(hasEnded: boolean): void {
    if (!hasEnded) {
      if (this.IsOpen()) this._GetClose()();
    } else if (this.GetParent()) this._RemoveFromParent();
    else this._OnDestroy();
  }
  private _GetClose(): () => unknown {
    return this.m_options.close ?? (() => this._RemoveFromParent());
  }

  private _CloseWhenPressed(): void {
    // The cover also hears presses on its contents: those that no view there takes, and the one by which a view there has closed it.
    const closeAt = (x: number, y: number) => {
      if (this.IsOpen() && !this._IsOnContents(x, y)) this._GetClose()();
    };
    if (!this.IsWpfPlatform()) {
      this.OnPressGesture = () => closeAt(this.m_pointerDownXPosition, this.m_pointerDownYPosition);
      return;
    }
    // The desktop reports no such presses.
    let down = { x: 0, y: 0, pointerId: -1 };
    this.OnPointerDown = (x, y, pointerId) => {
      down = { x, y, pointerId };
    };
    this.OnPointerUp = (x, y, pointerId, isTouch) => {
      const distance = Math.max(Math.abs(x - down.x), Math.abs(y - down.y));
      const hasScrolled = isTouch && pointerId === down.pointerId && distance > tapTolerance;
      if (!hasScrolled) closeAt(x, y);
    };
  }
  private _IsOnContents(x: number, y: number): boolean {
    return this.GetViews().some((view) => {
      const left = view.GetLeftPositionRelativeToScreen() - this.GetLeftPositionRelativeToScreen();
      const top = view.GetTopPositionRelativeToScreen() - this.GetTopPositionRelativeToScreen();
      const isInside = left <= x && x <= left + view.GetWidth() && top <= y && y <= top + view.GetHeight();
      return isInside && view.IsVisible();
    });
  }
}
