/**
 * The everyday button: a container with a label and an icon or image, which makes presses of its own from what the pointer
 * does. Its states choose its style; derived classes and style handlers say how each looks.
 */
import { ButtonState, Cursor } from "../bridge/enums.ts";
import { QvAssert } from "../bridge/globals.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { showLocalizedText } from "./localizedText.ts";
import type { FileInfo, MobileVylUiFileView } from "./MobileVylUiFileView.ts";
import { MobileVylUiIconView } from "./MobileVylUiIconView.ts";
import { MobileVylUiImageView } from "./MobileVylUiImageView.ts";
import { MobileVylUiPath } from "./MobileVylUiPath.ts";
import { MobileVylUiTextView } from "./MobileVylUiTextView.ts";

/** Gets the state that is to show. Returning true lets the button's default style be applied as well. */
export type ButtonStyleHandler = (this: MobileVylUiButton, state: ButtonState) => unknown;
/**
 * Gets the button itself, so one handler can serve several buttons. What it returns is dropped.
 */
export type ButtonHandler = (button: any) => unknown;

const disabledOpacity = 0.4;
/**
 * Used twice, and both must agree: _Align puts the picture this far from the left edge, and
 * _FollowContent adds the same amount to the width.
 */
const iconInset = 8;
/** Derived classes have states of their own, which the default style leaves alone. */
const styledStates: readonly number[] = Object.values(ButtonState);

/**
 * Three paths run through the class. A change of state goes through _ChangeState to UpdateStyle,
 * which picks one state to show. A pointer's down and up meet in _HandlePointerDown and
 * _HandlePointerUp, which decide whether a press handler runs. Label, icon and image are anchored
 * by _Align, and _FollowContent turns their sizes into the button's where the width or height was
 * asked to follow them.
 */
export class MobileVylUiButton extends MobileVylUiContainerView {
  static override readonly ThemeListName: ThemeListName = "s_buttonThemes";

  /**
   * A set of ButtonState bits, so a button can be disabled and active at once. Like the other
   * fields it is only declared: an initializer here would run after super() and overwrite whatever
   * was set during it.
   */
  declare m_state: ButtonState;
  declare m_onApplyStyleHandler: ButtonStyleHandler | null;
  declare m_onPressedHandler: ButtonHandler | null;
  declare m_onSecondaryPressedHandler: ButtonHandler | null;
  declare m_onLongPressedHandler: ButtonHandler | null;
  declare m_labelView: MobileVylUiTextView | null;
  declare m_iconView: MobileVylUiIconView | null;
  declare m_imageView: MobileVylUiImageView | null;
  /** In the parent's coordinates, so that a button dragged along isn't pressed. */
  declare m_pointerDownCoords: { x: number; y: number } | null;
  /** A pointer that went this far doesn't press. */
  declare m_pointerMoveTolerance: number;
  declare m_consumePointerEvents: boolean;
  declare m_longPressed: boolean;
  declare m_useContentViewWidth: boolean;
  declare m_useContentViewHeight: boolean;
  /** What the label last reported. */
  declare m_labelSize: { width: number; height: number };
  /** Whether the picture's width and height are its file's. Those that were asked for stay. */
  declare m_hasFileSize: { width: boolean; height: boolean };
  declare m_tooltip: string | null;

  /**
   * The style is applied before a derived constructor's own body runs, so an overridden
   * _OnApplyStyle can't count on anything that body sets up.
   */
  constructor() {
    super();
    this.SetBackgroundColor(0);
    this.SetCursor(Cursor.Pointer);
    this.UpdateStyle();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_state = ButtonState.Normal;
    this.m_onApplyStyleHandler = null;
    this.m_onPressedHandler = null;
    this.m_onSecondaryPressedHandler = null;
    this.m_onLongPressedHandler = null;
    this.m_labelView = null;
    this.m_iconView = null;
    this.m_imageView = null;
    this.m_pointerDownCoords = null;
    this.m_pointerMoveTolerance = 16;
    this.m_consumePointerEvents = true;
    this.m_longPressed = false;
    this.m_useContentViewWidth = false;
    this.m_useContentViewHeight = false;
    this.m_labelSize = { width: 0, height: 0 };
    this.m_hasFileSize = { width: false, height: false };
    this.m_tooltip = null;
  }

  // State.

  SetEnabled(enabled: boolean): void {
    // Only the one bit changes. A button that was active when it was disabled is still active once
    // it is enabled again.
    if (enabled) this._RemoveState(ButtonState.Disabled);
    else this._AddState(ButtonState.Disabled);
  }
  SetActive(active: boolean): void {
    if (active) this._AddState(ButtonState.Active);
    else this._RemoveState(ButtonState.Active);
  }
  IsEnabled(): boolean {
    return !this._HasState(ButtonState.Disabled);
  }
  IsActive(): boolean {
    return this._HasState(ButtonState.Active);
  }
  IsPressed(): boolean {
    return this._HasState(ButtonState.Pressed);
  }
  /**
   * All bits of the argument must be set. An argument of 0 therefore always passes, whatever the
   * button's state is.
   */
  _HasState(state: ButtonState): boolean {
    return (this.m_state & state) === state;
  }
  /** Nothing when one of the bits is set already. */
  _AddState(state: ButtonState, dontUpdate = false): void {
    if ((this.m_state & state) === 0) this._ChangeState(this.m_state | state, dontUpdate);
  }
  /**
   * One set bit is enough here for the whole mask to be cleared, while _AddState does nothing in
   * that case.
   */
  _RemoveState(state: ButtonState, dontUpdate = false): void {
    if ((this.m_state & state) !== 0) this._ChangeState(this.m_state & ~state, dontUpdate);
  }
  /** Themes follow the pointer by themselves, but don't hear that a button is disabled or enabled again. */
  private _ChangeState(state: ButtonState, dontUpdate: boolean): void {
    // The exclusive or leaves the bits that differ, and the mask keeps Disabled of them. Going
    // from Active to Active and Disabled counts as a switch, gaining or losing Pressed doesn't.
    const isSwitched = ((this.m_state ^ state) & ButtonState.Disabled) !== 0;
    this.m_state = state;
    // A quiet change only stores the bits. The next UpdateStyle shows them, but the themes aren't
    // reapplied on its account.
    if (dontUpdate) return;
    this.UpdateStyle();
    // Checked after UpdateStyle, because that may have run a style handler, and a handler is free
    // to destroy the button.
    if (isSwitched && !this.__destroyed) this.ReapplyThemes();
  }

  /** @deprecated */
  SetState(state: ButtonState, dontUpdate = false): void {
    QvAssert(false, "SetState is deprecated. Use SetActive and SetEnabled.");
    // Replaces the whole set: a Pressed or Active bit that the argument lacks is lost.
    this._ChangeState(state, dontUpdate);
  }
  /** @deprecated */
  AddState(state: ButtonState, dontUpdate = false): void {
    QvAssert(false, "AddState is deprecated. Use SetActive and SetEnabled.");
    this._AddState(state, dontUpdate);
  }
  /** @deprecated */
  RemoveState(state: ButtonState, dontUpdate = false): void {
    QvAssert(false, "RemoveState is deprecated. Use SetActive and SetEnabled.");
    this._RemoveState(state, dontUpdate);
  }
  /** @deprecated */
  ToggleState(state: ButtonState, dontUpdate = false): void {
    QvAssert(false, "ToggleState is deprecated. Use SetActive and SetEnabled.");
    if (this._HasState(state)) this._RemoveState(state, dontUpdate);
    else this._AddState(state, dontUpdate);
  }

  // Style.

  /** The first state of this list that is set chooses the style. The last one always is. */
  _GetButtonStatesPriorityList(): readonly number[] {
    // The order decides between states set together: disabled and active shows as Disabled,
    // pressed under the mouse shows as Pressed. A derived class with further states overrides this
    // list to give them their rank.
    const { Disabled, Pressed, MouseOver, Active, Normal } = ButtonState;
    return [Disabled, Pressed, MouseOver, Active, Normal];
  }
  UpdateStyle(): void {
    if (this.__destroyed) return;
    // Only one state is handed on, never the combination. With an overriding list in which no
    // state is set, the look stays as it was.
    const shown = this._GetButtonStatesPriorityList().find((state) => this._HasState(state));
    if (shown !== undefined) this._CallApplyStyleHandler(shown);
  }
  /**
   * Replaces the earlier handler and runs the new one at once, so that the present state gets its
   * look without waiting for a change.
   */
  OnApplyStyle(handler: ButtonStyleHandler): void {
    this.m_onApplyStyleHandler = handler;
    this.UpdateStyle();
  }
  /**
   * Without a handler the default style applies. With one it applies only on exactly true; another
   * truthy result such as 1 leaves it out.
   */
  _CallApplyStyleHandler(state: ButtonState): void {
    const handler = this.m_onApplyStyleHandler;
    if (!handler || handler.call(this, state) === true) this._OnApplyStyle(state);
  }
  /** The default style. */
  _OnApplyStyle(state: ButtonState): void {
    if (!styledStates.includes(state)) return;
    const isDisabled = state === ButtonState.Disabled;
    // Cursor and opacity are set for each of these states, not just for Disabled, as that is what
    // brings them back when the button is enabled. An opacity set from outside therefore lasts
    // only until the next default style.
    this.SetCursor(isDisabled ? Cursor.Default : Cursor.Pointer);
    this.SetOpacity(isDisabled ? disabledOpacity : 1);
  }

  // Presses. Handlers get the button.

  OnPressed(handler: ButtonHandler | null): void {
    // There is one handler at a time, and null takes it away.
    this.m_onPressedHandler = handler;
  }
  _OnPressed(button: MobileVylUiButton): void {
    this.m_onPressedHandler?.(button);
  }
  OnSecondaryPressed(handler: ButtonHandler | null): void {
    this.m_onSecondaryPressedHandler = handler;
  }
  _OnSecondaryPressed(button: MobileVylUiButton): void {
    this.m_onSecondaryPressedHandler?.(button);
  }
  /**
   * Nothing else in this class registers the gesture, so a derived class that merely overrides
   * _OnLongPressed has to register it by itself.
   */
  OnLongPressed(handler: ButtonHandler | null): void {
    this.RegisterPlatformTargetLongPressGestureListener();
    this.m_onLongPressedHandler = handler;
  }
  _OnLongPressed(button: MobileVylUiButton): void {
    this.m_onLongPressedHandler?.(button);
  }
  /** False lets the view group and the parent see the button's pointer events. */
  SetConsumePointerEvents(consume: boolean): void {
    this.m_consumePointerEvents = consume;
  }

  override OnPointerDown(x: number, y: number, _pointerId?: number, _isTouch?: boolean): unknown {
    return this._HandlePointerDown(x, y);
  }
  override OnPointerUp(x: number, y: number, _pointerId?: number, _isTouch?: boolean): unknown {
    // The press is passed as a function, since _HandlePointerUp calls it only when the release
    // qualifies.
    return this._HandlePointerUp(x, y, () => this._OnPressed(this));
  }
  /**
   * The secondary button shares the start point, the Pressed bit and the long-press flag with the
   * primary one. Only the handler called at the end differs.
   */
  override OnSecondaryMouseButtonDownWpf(x: number, y: number): void {
    this._HandlePointerDown(x, y);
  }
  override OnSecondaryMouseButtonUpWpf(x: number, y: number): boolean {
    return this._HandlePointerUp(x, y, () => this._OnSecondaryPressed(this));
  }
  override OnPointerCancel(): unknown {
    // What began before the cancel cannot end in a press.
    this.m_pointerDownCoords = null;
    this._RemoveState(ButtonState.Pressed);
    return this.m_consumePointerEvents;
  }
  /** Something in the button, such as a drop-down, took the release alone. */
  override _OnPressLost(): void {
    super._OnPressLost();
    this.m_pointerDownCoords = null;
    // When no press was under way there is no look to take back, and the themes are left alone.
    if (!this.IsPressed()) return;
    this._RemoveState(ButtonState.Pressed);
    // Themes go by the pointer's events.
    this.ReapplyThemes();
  }
  override OnPointerEnter(): unknown {
    this._AddState(ButtonState.MouseOver);
    return this.m_consumePointerEvents;
  }
  override OnPointerLeave(): unknown {
    // A pointer that leaves and comes back can't press any more, as its release finds no start
    // point. Pressed isn't cleared here; the release, a cancel or a lost press does that.
    this.m_pointerDownCoords = null;
    this._RemoveState(ButtonState.MouseOver);
    return this.m_consumePointerEvents;
  }
  override OnLongPressGesture(): unknown {
    // Set even on a disabled button. It keeps the release that follows from counting as an
    // ordinary press as well, and the next pointer down clears it.
    this.m_longPressed = true;
    if (this.IsEnabled()) this._OnLongPressed(this);
    return false;
  }

  _HandlePointerDown(x: number, y: number): boolean {
    this.m_longPressed = false;
    // The position given is relative to the button, so the button's own position is added. It must
    // be added in the same way on release for the two points to be comparable.
    this.m_pointerDownCoords = { x: x + this.GetXPosition(), y: y + this.GetYPosition() };
    // A disabled button gets the bit too, but Disabled ranks higher in the priority list and stays
    // the state shown.
    this._AddState(ButtonState.Pressed);
    return this.m_consumePointerEvents;
  }
  _HandlePointerUp(x: number, y: number, press: () => void): boolean {
    // Comes before the handler, which thus sees IsPressed() as false and the button in its
    // released look.
    this._RemoveState(ButtonState.Pressed);
    const down = this.m_pointerDownCoords;
    if (down && !this.m_longPressed && this.IsEnabled()) {
      // The edges belong to the button: at a width of 100, a release at 100 is inside and one at
      // 101 isn't, however short the way there was.
      const isInside = x >= 0 && y >= 0 && x <= this.GetWidth() && y <= this.GetHeight();
      // A button at 100 touched at 20 starts from 120. If it is scrolled to 130 with the pointer
      // still at 20 inside it, the release is at 150; the distance of 30 exceeds the tolerance of
      // 16, so nothing is pressed. A distance of exactly 16 is too far as well.
      const distance = Math.hypot(x + this.GetXPosition() - down.x, y + this.GetYPosition() - down.y);
      if (isInside && distance < this.m_pointerMoveTolerance) press();
    }
    this.m_pointerDownCoords = null;
    return this.m_consumePointerEvents;
  }

  // Content.

  /** An absent text gives an empty label. */
  SetLabel(text?: string | null): void {
    const label = this.m_labelView ?? this._CreateLabel();
    // Has to be read before SetText. With a picture present, the layout depends only on whether
    // there is a text, so going from none to "Go" realigns, and from "Go" to "Stop" doesn't.
    const hadText = this._HasText();
    label.SetText(text);
    if (this._GetContentView() && hadText !== this._HasText()) this._Align();
    // A button that follows its label needs the new text measured. The result comes back through
    // _OnContentViewLayoutChanged.
    if (this.m_useContentViewWidth || this.m_useContentViewHeight) label.RequestSystemViewLayout();
  }
  /**
   * At most one of the two is set, because SetIcon and SetImage each remove the other's view
   * first.
   */
  private _GetContentView(): MobileVylUiFileView | null {
    return this.m_iconView ?? this.m_imageView;
  }
  private _HasText(): boolean {
    return Boolean(this.m_labelView?.GetText());
  }
  private _CreateLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    // The label covers much of the button and would otherwise be in the way of its presses.
    label.SetDisablePointerEvents();
    this.m_labelView = label;
    this._Align();
    // The reported size is what _FollowContent computes with; without this callback a button
    // following its label would keep counting it as 0 by 0.
    label.RequestLayoutChangedCallback();
    label.OnLayoutChanged = (left, top, width, height) =>
      this._OnContentViewLayoutChanged(left, top, width, height);
    // Covers a label made after the button was asked to follow its content. For a label that
    // exists already, GetWidthFromPlatformTarget and GetHeightFromPlatformTarget pass the request
    // on themselves.
    if (this.m_useContentViewWidth) label.GetWidthFromPlatformTarget();
    if (this.m_useContentViewHeight) label.GetHeightFromPlatformTarget();
    this.AddView(label);
    return label;
  }
  SetLocalizedLabel(labelId: string, nameSpace: string, callback?: (() => void) | null): void {
    showLocalizedText(this, (text) => this.SetLabel(text), labelId, nameSpace, callback);
  }
  GetLabelView(): MobileVylUiTextView | null {
    return this.m_labelView;
  }

  /** In place of an image. A width alone makes a square; left-out sizes stay as they are. A plain text is deprecated. */
  SetIcon(
    path: MobileVylUiPath | string,
    color?: number | null,
    width?: number | null,
    height?: number | null,
  ): void {
    if (this.m_imageView) {
      this.RemoveView(this.m_imageView);
      this.m_imageView = null;
    }
    const existing = this.m_iconView;
    if (path instanceof MobileVylUiPath) {
      // An existing icon is reused. A new one gets its size callback before SetPath is called, so
      // that the file's size can't be reported unheard.
      const icon = existing ?? this._FollowContentSize(new MobileVylUiIconView());
      icon.SetIconColor(color);
      icon.SetPath(path);
      // A width of 24 alone gives 24 by 24. Without a width, or with 0, a given height is ignored
      // too.
      if (width) {
        icon.SetDimensions(width, height || width);
        // From here on the size is the caller's. With the flags cleared,
        // _OnContentViewPathSetSuccess leaves a fixed width or height as it is.
        this.m_hasFileSize = { width: false, height: false };
      }
      this.m_iconView = icon;
    } else {
      QvAssert(false, "Setting an icon by a text is deprecated. Use a path object.");
      if (existing) existing.SetIcon(path, color, width, height);
      else this.m_iconView = new MobileVylUiIconView(path, color, width, height);
    }
    this._AddContent(existing, this.m_iconView as MobileVylUiIconView);
  }
  GetIconView(): MobileVylUiIconView | null {
    return this.m_iconView;
  }

  /** In place of an icon. The sizes count only for the first image. */
  SetImage(path: MobileVylUiPath | string, width?: number | null, height?: number | null): void {
    // The icon must be gone before the image is laid out: _GetContentView prefers an icon, so one
    // left behind would be aligned and measured in the image's place.
    if (this.m_iconView) {
      this.RemoveView(this.m_iconView);
      this.m_iconView = null;
    }
    const existing = this.m_imageView;
    const image = existing ?? this._FollowContentSize(new MobileVylUiImageView());
    image.SetDisablePointerEvents();
    if (path instanceof MobileVylUiPath) {
      image.SetPath(path);
    } else {
      QvAssert(false, "Setting an image by a text is deprecated. Use a path object.");
      image.SetImagePathAbsolute(path);
    }
    // A width of 40 alone gives a height of 40. A height of 0 isn't replaced by the width, and the
    // check below then leaves the height unset.
    const newHeight = height ?? width;
    if (!existing && width) image.SetWidth(width);
    if (!existing && newHeight) image.SetHeight(newHeight);
    this.m_imageView = image;
    this._AddContent(existing, image);
  }
  GetImageView(): MobileVylUiImageView | null {
    return this.m_imageView;
  }

  private _FollowContentSize<T extends MobileVylUiFileView>(content: T): T {
    // The flags describe the current picture, so a new view starts without any size taken from a
    // file.
    this.m_hasFileSize = { width: false, height: false };
    content.OnPathSetSuccess = (info) => this._OnContentViewPathSetSuccess(info);
    return content;
  }
  /**
   * A reused view is a child of the button and anchored already, so for it only the button's size
   * is worked out again.
   */
  private _AddContent(existing: MobileVylUiFileView | null, content: MobileVylUiFileView): void {
    if (!existing) {
      this._Align();
      this.AddView(content);
    }
    this._FollowContent();
  }

  /** The content left of the label, or centred without a text there. A label alone fills the button. */
  _Align(): void {
    const content = this._GetContentView();
    const label = this.m_labelView;
    if (content && label && this._HasText()) {
      content.SetLeftOffset(0, false);
      content.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), iconInset);
      // The label starts where the picture ends, so a picture 24 wide puts it at 32, after the
      // inset of 8.
      label.LeftEdge().Align(content.RightEdge());
      label.RightEdge().Align(this.RightEdge());
      // When the button takes its height from its content, tying the label's top and bottom to the
      // button would make each depend on the other. Centring lets the label keep its own height.
      if (this.m_useContentViewHeight) {
        label.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
      } else {
        label.TopEdge().Align(this.TopEdge());
        label.BottomEdge().Align(this.BottomEdge());
      }
    } else if (content) {
      content.Midpoint().Align(this.Midpoint());
    } else if (label) {
      if (this.m_useContentViewWidth) label.GetWidthFromPlatformTarget();
      if (this.m_useContentViewHeight) label.GetHeightFromPlatformTarget();
    }
  }

  // Following the content's size.

  override GetWidthFromPlatformTarget(): void {
    this.m_labelView?.GetWidthFromPlatformTarget();
    this.m_useContentViewWidth = true;
    // With a text, the label's layout callback brings the size later. Without one there may be no
    // such report, so the picture's size is used right away.
    if (!this._HasText()) this._FollowContent();
  }
  override GetHeightFromPlatformTarget(): void {
    this.m_labelView?.GetHeightFromPlatformTarget();
    this.m_useContentViewHeight = true;
    // The flag set above changes how a label beside a picture is anchored, from both edges to the
    // centre line, so the anchors are made anew after it.
    if (this._GetContentView()) this._Align();
    if (!this._HasText()) this._FollowContent();
  }
  _OnContentViewLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    this.m_labelSize = { width, height };
    // The request waits until this callback is over. It is made only when the button's size
    // changed, which ends the cycle: a second report of the same size changes nothing.
    if (this._FollowContent()) this._CallLater(() => this.RequestSystemViewLayout());
  }
  /** Of some files the host knows no size. */
  _OnContentViewPathSetSuccess({ width, height }: FileInfo): void {
    const content = this._GetContentView();
    const follows = this.m_hasFileSize;
    // A size that came from a file may be replaced by the next file's: 32 becomes 48. One the
    // caller fixed stays, and a size that isn't followed is never touched.
    if (this.m_useContentViewWidth && width !== undefined && (follows.width || !content?.IsWidthFixed())) {
      content?.SetWidth(width);
      follows.width = true;
    }
    if (
      this.m_useContentViewHeight &&
      height !== undefined &&
      (follows.height || !content?.IsHeightFixed())
    ) {
      content?.SetHeight(height);
      follows.height = true;
    }
    this._FollowContent();
  }
  /** Makes the button as large as what it shows, where it follows that. True when it changed. */
  private _FollowContent(): boolean {
    const content = this._GetContentView();
    if (!content && !this.m_labelView) return false;
    const isAlone = content !== null && !this._HasText();
    const { width: labelWidth, height: labelHeight } = this.m_labelSize;
    // A size that isn't fixed counts as 0, which below means unknown.
    const pictureWidth = content?.IsWidthFixed() ? content.m_width : 0;
    const pictureHeight = content?.IsHeightFixed() ? content.m_height : 0;
    // A label 60 wide beside a picture 24 wide gives 60 + 8 + 24 = 92. If the picture's width is
    // unknown, the inset is dropped with it and 60 remains.
    const width = isAlone ? pictureWidth : labelWidth + (pictureWidth && iconInset + pictureWidth);
    const height = Math.max(labelHeight, pictureHeight);
    // A picture alone whose size isn't known fills the button as it is.
    const followsWidth = this.m_useContentViewWidth && !(isAlone && pictureWidth === 0);
    const followsHeight = this.m_useContentViewHeight && !(isAlone && pictureHeight === 0);
    // A width that is fixed at this value already isn't set again. That makes repeated calls
    // harmless and the returned value a true sign of change.
    const newWidth = followsWidth && !(this.IsWidthFixed() && this.m_width === width);
    const newHeight = followsHeight && !(this.IsHeightFixed() && this.m_height === height);
    if (newWidth) this.SetWidth(width);
    if (newHeight) this.SetHeight(height);
    return newWidth || newHeight;
  }

  override SetTooltip(text?: string | null): void {
    // A text of nothing but blanks counts as none, and GetTooltip then gives an empty string.
    this.m_tooltip = text?.trim() || null;
  }
  /** Hosts that show no tooltips ask for it to name a button without a text to screen readers. */
  GetTooltip(): string {
    return this.m_tooltip ?? "";
  }
  override SetLocalizedTooltip(tooltipId: string, nameSpace: string, callback?: (() => void) | null): void {
    showLocalizedText(this, (text) => this.SetTooltip(text), tooltipId, nameSpace, callback);
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    // A release that still arrives after this finds no press handler to call, and what the
    // handlers hold on to can be freed.
    this.m_onApplyStyleHandler = null;
    this.m_onPressedHandler = null;
    this.m_onSecondaryPressedHandler = null;
  }
}
