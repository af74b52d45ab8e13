/**
 * The delete button of a tile, which a gesture brings up: holding the tile, or a swipe. It lies on a cover over the whole list,
 * so that the next touch elsewhere only takes it away.
 */
import { HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiGridView,
  MobileVylUiListView,
  MobileVylUiSectionListView,
  type MobileVylUiTextView,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { noteChange } from "../../framework/views/hastyPresses.ts";
import type { ThumbnailTileMode } from "../enums.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { l10n } from "../text/l10n.ts";
import { TileFace } from "./TileFace.ts";

const hideDelete = "hideDelete";
const buttonSize = { width: 80, height: 40 };
/** Beside a long word, which is written smaller. */
const labelMargin = 4;
/** Of the change-set badge, under which the button moves. */
export const badgeHeight = 48;

/** A finger that went farther has scrolled. */
const tapTolerance = 5;
const holdTime = 600;

/** Every tile takes its delete button away, once the work that runs now is done. */
export function hideDeleteButtons(): void {
  MobileVyl.Messages.SendToUiThread(new Message(hideDelete, {}));
}

const isList = (view: MobileVylUiView) =>
  view instanceof MobileVylUiGridView ||
  view instanceof MobileVylUiSectionListView ||
  view instanceof MobileVylUiListView;

/** On Android the tile tells taps from holds by itself. */
interface TapDetection {
  m_startTime?: number;
  m_startX?: number;
  m_startY?: number;
  m_pointerTracking?: boolean;
  m_tilePrimaryAction?: (() => unknown) | null;
  m_tileSecondaryAction?: (() => unknown) | null;
}

export class DeletableTile extends TileFace {
  declare m_button: MobileVylUiButton & TapDetection;
  declare m_deleteEnabled: boolean;
  declare m_deleteButton: MobileVylUiButton | null;
  /** Covers the list. Made when it is first needed, as is its own delete button, which is the one that people see. */
  declare m_cancelDeleteView: MobileVylUiContainerView | null;
  declare m_otherDeleteButton: MobileVylUiButton | null;
  declare m_cancelPointerDown: boolean;

  constructor(noExtraInfo?: boolean | null, mode?: ThumbnailTileMode | null) {
    super(noExtraInfo, mode);
    if (this.IsAndroidPlatform()) this._DetectTaps();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_deleteEnabled = false;
    this.m_deleteButton = null;
    this.m_cancelDeleteView = null;
    this.m_otherDeleteButton = null;
    this.m_cancelPointerDown = false;
  }

  // Presses.

  /** Replaces the earlier callback. */
  OnPressed(callback: (() => unknown) | null): void {
    if (this.IsAndroidPlatform()) this.m_button.m_tilePrimaryAction = callback;
    else this.m_button.OnPressed(callback && (() => callback()));
  }
  /** The events go on to the list, which may be scrolled by them. */
  private _DetectTaps(): void {
    const button = this.m_button;
    const hasMoved = (x: number, y: number) =>
      Math.abs(x - (button.m_startX ?? 0)) > tapTolerance ||
      Math.abs(y - (button.m_startY ?? 0)) > tapTolerance;
    button.OnPointerDown = (x, y) => {
      button.m_startTime = Date.now();
      button.m_startX = x;
      button.m_startY = y;
      button.m_pointerTracking = true;
      return false;
    };
    button.OnPointerMove = (x, y) => {
      if (button.m_pointerTracking && hasMoved(x, y)) button.m_pointerTracking = false;
      return false;
    };
    button.OnPointerUp = (x, y) => {
      if (!button.m_pointerTracking) return false;
      button.m_pointerTracking = false;
      if (hasMoved(x, y)) return false;
      const isHeld = Date.now() - (button.m_startTime ?? 0) > holdTime;
      const action = (isHeld && button.m_tileSecondaryAction) || button.m_tilePrimaryAction;
      action?.();
      return false;
    };
  }

  // Deleting.

  /** For owners to replace: gets the button that was pressed. */
  OnDeletePressed(_button: MobileVylUiButton): void {}

  GetDeleteEnabled(): boolean {
    return this.m_deleteEnabled;
  }
  SetDeleteEnabled(value: boolean): void {
    if (value === this.m_deleteEnabled) return;
    this.m_deleteEnabled = value;
    this.m_deleteButton ??= this._CreateOwnDeleteButton();
    if (value) this._ListenToDeleteGesture();
    else {
      // Holding the tile is a tap again.
      this.m_button.m_tileSecondaryAction = null;
      this.HideDeleteUI();
    }
  }
  private _ListenToDeleteGesture(): void {
    const button = this.m_button;
    const show = () => this._OnShowDeleteUI();
    if (this.IsIosPlatform()) {
      button.RegisterSystemViewRightToLeftSwipeGestureListener();
      button.OnRightToLeftSwipeGesture = show;
    } else if (this.IsWpfPlatform()) button.OnLongPressed(show);
    else button.m_tileSecondaryAction = show;
  }

  private _CreateOwnDeleteButton(): MobileVylUiButton {
    const button = this._CreateDeleteButton();
    button.AlignRightToRight(this, LayoutScheme.current.SmallMargin);
    button.AlignTopToTop(this, LayoutScheme.current.SmallMargin);
    this.AddView(button);
    return button;
  }
  private _CreateDeleteButton(): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({
      ...buttonSize,
      background: ColorScheme.Dark.SignOutButtonBackground,
      corner: { radius: 5 },
      title: { title: l10n.LABEL_Delete, color: 0xffffffff, size: 18 },
    });
    const label = button.GetLabelView() as MobileVylUiTextView;
    label.SetTextAlignment(HorizontalAlignment.Center);
    label._PlatformMeasureStringAdjustment = () => 2 * labelMargin;
    label.SetAutoFontScaling(true);
    button.OnPressed(() => this._OnDeletePressed(button));
    button.Hide();
    return button;
  }
  private _CreateCancelDeleteView(list: MobileVylUiView): MobileVylUiContainerView {
    const cover = new MobileVylUiContainerView();
    cover.SetClipToBounds();
    cover.SetForceEnablePointerEvents();
    cover.Hide();
    // Whatever the finger does, the list beneath hears nothing of it.
    cover.OnPointerDown = () => {
      this.m_cancelPointerDown = true;
      return true;
    };
    cover.OnPointerMove = () => true;
    cover.OnPointerUp = () => {
      if (this.m_cancelPointerDown) this.HideDeleteUI();
      this.m_cancelPointerDown = false;
      return true;
    };
    cover.LeftTopCorner().Align(list.LeftTopCorner());
    cover.RightBottomCorner().Align(list.RightBottomCorner());
    const container = list === this ? this : list.GetParent();
    (container as MobileVylUiContainerView).AddView(cover);
    let width = list.GetWidth();
    this._ListenTo(list, "ELC", () => {
      // The screen has turned: another tile may lie beneath the button.
      if (list.GetWidth() !== width) cover.Hide();
      width = list.GetWidth();
    });
    return cover;
  }
  private _FindList(): MobileVylUiView {
    for (let view = this.GetParent(); view; view = view.GetParent()) {
      if (isList(view) && view.GetParent()) return view;
    }
    return this;
  }

  /** False when it did nothing. With `preventCancel` the button stays when people touch something else. */
  ShowDeleteUI(preventCancel?: boolean): boolean {
    const own = this.m_deleteButton;
    if (!this.m_deleteEnabled || !own) return false;
    this.AddBoundEventListener(hideDelete, () => this.HideDeleteUI());
    if (own.IsVisible()) return false;
    if (preventCancel) {
      own.BringToFront();
      own.Show();
      return true;
    }
    const list = this._FindList();
    this.m_cancelDeleteView ??= this._CreateCancelDeleteView(list);
    const cover = this.m_cancelDeleteView;
    if (!this.m_otherDeleteButton) {
      this.m_otherDeleteButton = this._CreateDeleteButton();
      cover.AddView(this.m_otherDeleteButton);
    }
    const button = this.m_otherDeleteButton;
    const left = own.GetLeftPositionRelativeToScreen() - list.GetLeftPositionRelativeToScreen();
    const top = own.GetTopPositionRelativeToScreen() - list.GetTopPositionRelativeToScreen();
    button.AlignLeftToLeft(cover, left);
    // Of a tile that is scrolled halfway out of sight, the button still shows.
    button.AlignTopToTop(cover, Math.max(Math.min(top, list.GetHeight() - buttonSize.height), 0));
    cover.BringToFront();
    cover.Show();
    button.BringToFront();
    button.Show();
    return true;
  }
  HideDeleteUI(): void {
    this.m_deleteButton?.Hide();
    this.m_cancelDeleteView?.Hide();
    this.m_otherDeleteButton?.Hide();
  }
  _OnShowDeleteUI(): void {
    this.ShowDeleteUI();
  }
  _OnCancelDelete(_button?: MobileVylUiButton): void {
    this.HideDeleteUI();
  }
  _OnDeletePressed(button: MobileVylUiButton): void {
    noteChange();
    try {
      this.OnDeletePressed(button);
    } finally {
      this._OnCancelDelete(button);
    }
  }

  override SetCoverText(coverText?: string | null): void {
    super.SetCoverText(coverText);
    if (coverText) this.m_deleteButton?.BringToFront();
  }

  _DeleteButtonPositionAtTop(): void {
    this.m_deleteButton?.AlignTopToTop(this, LayoutScheme.current.SmallMargin);
  }
  _DeleteButtonPositionUnderChangeSet(): void {
    this.m_deleteButton?.AlignTopToTop(this, badgeHeight + 2 * LayoutScheme.current.SmallMargin);
  }

  override _OnDestroy(): void {
    // The cover is the list's, and lives on with it.
    if (!this.__destroyed) this.HideDeleteUI();
    super._OnDestroy();
  }
}
