/**
 * A dialog that is a toolbar over its content, as large as both. Where the screen is too small for it, it is narrower, lies
 * nearer to the top and scrolls its content. The two families differ in their toolbars.
 */
import {
  MobileVylUiContainerView,
  MobileVylUiVerticalScrollView,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { keepOnScreen } from "./dialogDrag.ts";
import type { ToolbarBase } from "./ToolbarBase.ts";

export abstract class ToolbarDialogBase extends MobileVylUiContainerView {
  declare m_content: MobileVylUiView | null;
  /** What the dialog stays in, once it is presented. */
  declare m_room: MobileVylUiView | null;
  declare m_stopFollowingRoom: (() => void) | null;
  // What was asked for. It comes back when there is room again.
  declare m_wantedWidth: number;
  declare m_wantedHeight: number;
  declare m_wantedTopInset: number | null;
  declare m_isContentNarrowed: boolean;
  declare m_isMovedUp: boolean;

  /** With `autoresize` the dialog follows every change of the content's size. */
  constructor(toolbar: ToolbarBase, contentView: MobileVylUiView, autoresize = false) {
    super();
    toolbar.Attach(this);
    const frame = new MobileVylUiVerticalScrollView();
    frame.AlignTopToBottom(toolbar);
    frame.AlignLeftToLeft(this);
    frame.AlignRightToRight(this);
    frame.AlignBottomToBottom(this);
    this.AddView(frame);
    frame.AddView(contentView);
    const follow = (width: number, height: number) => {
      if (width !== this.m_width) this.SetWidth(width);
      this.SetHeight(height + toolbar.GetHeight());
    };
    follow(contentView.GetWidth(), contentView.GetHeight());
    this.m_content = contentView;
    if (!autoresize) return;
    // Not as it is told: the dialog may have given it another width since.
    this._ListenTo(contentView, "ELC", () => follow(contentView.GetWidth(), contentView.GetHeight()));
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_content = null;
    this.m_room = null;
    this.m_stopFollowingRoom = null;
    this.m_wantedWidth = 0;
    this.m_wantedHeight = 0;
    this.m_wantedTopInset = null;
    this.m_isContentNarrowed = false;
    this.m_isMovedUp = false;
  }

  override SetWidth(width: number): void {
    this.m_wantedWidth = width;
    this._FitWidth();
  }
  override SetHeight(height: number): void {
    this.m_wantedHeight = height;
    this._FitHeight();
  }

  override PresentCentered(...values: Parameters<MobileVylUiView["PresentCentered"]>): void {
    super.PresentCentered(...values);
    const [container, topInset] = values;
    this.m_stopFollowingRoom?.();
    this.m_room = container ?? this.GetParent();
    this.m_wantedTopInset = topInset ?? null;
    if (this.m_room) this.m_stopFollowingRoom = this._ListenTo(this.m_room, "ELC", () => this._FitRoom());
    this._FitRoom();
  }

  private _FitRoom(): void {
    this._FitWidth();
    this._FitHeight();
  }
  private _FitWidth(): void {
    const width = Math.min(this.m_wantedWidth, roomIn(this.m_room?.GetWidth()));
    super.SetWidth(width);
    const content = this.m_content;
    if (!content?.IsWidthFixed() || (content.m_width <= width && !this.m_isContentNarrowed)) return;
    content.SetWidth(width);
    this.m_isContentNarrowed = width < this.m_wantedWidth;
  }
  private _FitHeight(): void {
    const room = roomIn(this.m_room?.GetHeight());
    const height = Math.min(this.m_wantedHeight, room);
    super.SetHeight(height);
    if (this.IsLeftPositionFixed()) {
      // Where it was dragged to there may be no room for it now.
      this._CallLater(() => keepOnScreen(this));
      return;
    }
    const wanted = this.m_wantedTopInset;
    if (wanted === null) return;
    const endsBelow = wanted + height > room;
    if (endsBelow || this.m_isMovedUp) this.SetTopInset(endsBelow ? room - height : wanted);
    this.m_isMovedUp = endsBelow;
  }
}

/** A container that wasn't laid out yet sets no limits. */
const roomIn = (size = 0): number => (size > 0 ? size : Number.POSITIVE_INFINITY);
