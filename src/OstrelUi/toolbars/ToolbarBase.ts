/**
 * A bar with items at both ends and a title between them, as near to the bar's middle as the items let it. The two families of
 * toolbars differ in their colours and sizes.
 */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { PageBackButton } from "../buttons/PageBackButton.ts";
import { DeviceIsPhone, DismissKeyboard } from "../device.ts";
import { type DragHandle, dragHandle, keepOnScreen, letHandleGo, takeHandle } from "./dialogDrag.ts";

export interface ToolbarLook {
  readonly size: number;
  readonly background: number;
  readonly titleColor: number;
  readonly titleSize: number;
  readonly itemColor: number;
  readonly itemTextSize: number;
}

/** A view, a text that becomes a label, or a gap between its neighbours. */
export type ToolbarItem = MobileVylUiView | string | number;

/** Between the title and the items, at least. */
const titleMargin = 8;
const notKnown = -1;

export abstract class ToolbarBase extends MobileVylUiContainerView implements DragHandle {
  /** The height of a band below the title and the items. */
  declare extraHeight: number;
  declare titleLabel: MobileVylUiTextView;
  declare leftItemsPane: MobileVylUiContainerView | null;
  declare rightItemsPane: MobileVylUiContainerView | null;
  declare pointerDownX: number | null;
  declare pointerDownY: number | null;
  declare pid: number | null;

  constructor(
    title?: string | null,
    leftItems?: ToolbarItem[] | null,
    rightItems?: ToolbarItem[] | null,
    isTopToolbar = false,
    extraHeight = 0,
  ) {
    super();
    const { size, background, titleColor, titleSize } = this._GetLook();
    const statusBar = isTopToolbar ? MobileVylUiContext.GetContext().GetApplicationStatusBarHeightIos() : 0;
    this.extraHeight = extraHeight;
    this.Configure({ background, height: size + extraHeight + statusBar });
    this.titleLabel = new MobileVylUiTextView();
    this.titleLabel.Configure({
      height: size,
      text: {
        text: title ?? "",
        size: titleSize,
        color: titleColor,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    this.titleLabel.AlignBottomToBottom(this, extraHeight);
    this.titleLabel.RequestLayoutChangedCallback();
    this.titleLabel.OnLayoutChanged = () => {
      this._ShortenPageName();
      this._CentreTitle();
    };
    this.AddView(this.titleLabel);
    if (DeviceIsPhone()) {
      // Not a button: screen readers would tell of one without a name, and keys stop at it.
      const closeKeyboard = new MobileVylUiView();
      closeKeyboard.RegisterPlatformTargetPressGestureListener();
      closeKeyboard.OnPressGesture = DismissKeyboard;
      closeKeyboard.OnPointerDown = () => true;
      closeKeyboard.FitInView(this);
    }
    this.SetLeftItems(leftItems);
    this.SetRightItems(rightItems);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.leftItemsPane = null;
    this.rightItemsPane = null;
    this.pointerDownX = null;
    this.pointerDownY = null;
    this.pid = null;
  }

  protected abstract _GetLook(): ToolbarLook;

  GetToolButtonSize(): number {
    return this._GetLook().size;
  }
  /** Across the top of the container. */
  Attach(container: MobileVylUiContainerView): void {
    this.AlignLeftToLeft(container);
    this.AlignRightToRight(container);
    this.AlignTopToTop(container);
    container.AddView(this);
  }

  SetTitle(title?: string | null): void {
    this.titleLabel.SetText(title);
    this._CentreTitle();
  }

  // The former items are destroyed. In the list, labels take the place of their texts.

  SetLeftItems(leftItems?: ToolbarItem[] | null, leftInset = 0): void {
    if (this.leftItemsPane) this.RemoveView(this.leftItemsPane);
    this.leftItemsPane = leftItems ? this._AddPane(leftItems, leftInset, null) : null;
    const innermost = this.leftItemsPane?.GetViews().at(-1);
    if (innermost) this.titleLabel.AlignLeftToRight(innermost, titleMargin);
    else this.titleLabel.AlignLeftToLeft(this, titleMargin);
    // Keys come to the left items first, also to later ones.
    this.rightItemsPane?.RemovePlatformTarget();
    this.rightItemsPane?.AppendPlatformTarget();
    this._EndLeftItems();
  }
  SetRightItems(rightItems?: ToolbarItem[] | null, rightInset = 0): void {
    if (this.rightItemsPane) this.RemoveView(this.rightItemsPane);
    this.rightItemsPane = rightItems ? this._AddPane(rightItems, null, rightInset) : null;
    const innermost = this.rightItemsPane?.GetViews()[0];
    if (innermost) this.titleLabel.AlignRightToLeft(innermost, titleMargin);
    else this.titleLabel.AlignRightToRight(this, titleMargin);
    this._EndLeftItems();
  }
  /** Where the right items begin. A text that is too long ends there as well. */
  private _EndLeftItems(): void {
    const innermost = this.rightItemsPane?.GetViews()[0];
    if (innermost) this.leftItemsPane?.AlignRightToLeft(innermost, titleMargin);
    else this.leftItemsPane?.AlignRightToRight(this);
  }

  private _AddPane(
    items: ToolbarItem[],
    leftInset: number | null,
    rightInset: number | null,
  ): MobileVylUiContainerView {
    const size = this.GetToolButtonSize();
    const placed = items.map((item, index) => {
      const view = typeof item === "string" ? this._CreateTextItem(item) : item;
      if (!(view instanceof MobileVylUiView)) return view;
      items[index] = view;
      if (view.GetHeight() === notKnown) view.SetHeight(size);
      if (view.GetWidth() === notKnown) view.SetWidth(size);
      return view;
    });
    const pane = new MobileVylUiContainerView();
    pane.SetHeight(size);
    this.FillH([pane], leftInset, null, rightInset, this.extraHeight);
    pane.FillH(placed, leftInset, null, rightInset, null);
    return pane;
  }
  private _CreateTextItem(text: string): MobileVylUiTextView {
    const { itemColor, itemTextSize } = this._GetLook();
    const label = new MobileVylUiTextView();
    label.Configure({ margin: [12, 0, 12, 0], text: { text, size: itemTextSize, color: itemColor } });
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    return label;
  }

  /** Where the bar is too short for both, the name of the page to which people go back leaves the title half of it. */
  private _ShortenPageName(): void {
    const back = this.leftItemsPane?.GetViews().at(-1);
    if (!(back instanceof PageBackButton)) return;
    const { titleLabel: title } = this;
    const end = this.rightItemsPane?.GetViews()[0]?.GetLeftPosition() ?? this.GetRightPosition();
    const room = end - back.GetLeftPosition() - 2 * titleMargin;
    const titleWidth = Math.ceil(title.MeasureText(title.GetText(), title.GetTextSize()));
    back.SetMostWidth(Math.max(room / 2, room - titleWidth));
  }
  /** The label has what the items leave. Room at one side of its text moves that to the bar's middle. */
  private _CentreTitle(): void {
    const label = this.titleLabel;
    const width = label.GetWidth();
    const left = label.GetLeftPosition() - this.GetLeftPosition();
    const right = this.GetWidth() - left - width;
    const free = Math.max(width - label.MeasureText(label.GetText(), label.GetTextSize()), 0);
    const room = Math.max(Math.min(right - left, free), -free);
    if (label.GetTextPaddingLeft() - label.GetTextPaddingRight() !== room) {
      label.SetTextPadding(Math.max(room, 0), 0, Math.max(-room, 0), 0);
    }
  }

  /** From now on people can drag the dialog by its toolbar. */
  EnableDragHandlers(): void {
    this.SetForceEnablePointerEvents();
    this.OnPointerDown = this.HandlePointerDown;
    this.OnPointerMove = this.HandlePointerMove;
    this.OnPointerUp = this.HandlePointerUp;
    this.OnPointerCancel = this.HandlePointerUp;
    this.OnPointerLeave = this.HandlePointerLeave;
    const screen = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
    if (screen) this._ListenTo(screen, "ELC", () => void this._CallLater(() => this._FollowScreen()));
  }
  /** Where the dialog was dragged to there may be no room for it once the screen is turned. */
  private _FollowScreen(): void {
    if (this.GetParent()?.IsLeftPositionFixed()) this.HandleDialogRepositioning();
  }
  HandlePointerDown(x: number, y: number, pid: number, _isTouch?: boolean): void {
    takeHandle(this, x, y, pid);
  }
  HandlePointerMove(x: number, y: number, pid: number, _isTouch?: boolean): void {
    dragHandle(this, x, y, pid);
  }
  HandlePointerUp(_x: number, _y: number, pid: number, _isTouch?: boolean): void {
    letHandleGo(this, pid);
  }
  HandlePointerLeave(x: number, y: number, pid: number, _isTouch?: boolean): void {
    dragHandle(this, x, y, pid);
  }
  HandleDialogRepositioning(): void {
    const dialog = this.GetParent();
    if (dialog) keepOnScreen(dialog);
  }
}
