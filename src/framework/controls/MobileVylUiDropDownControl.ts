/**
 * One choice out of several: a box that shows it, and a list that opens below or above. The owner makes and fills the views
 * of the options. The list lies in a layer over the whole screen, which closes it when it is touched anywhere else.
 */
import { Borders, Corners, Cursor } from "../bridge/enums.ts";
import { Exception } from "../bridge/globals.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { padByBorder } from "../lists/listBorder.ts";
import { MobileVylUiListView } from "../lists/MobileVylUiListView.ts";
import { noteChange } from "../views/hastyPresses.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiAssetPath } from "./MobileVylUiAssetPath.ts";
import { MobileVylUiDropDownControlInternalMessageHandler } from "./MobileVylUiDropDownControlInternalMessageHandler.ts";
import { MobileVylUiDropDownControlOptionView } from "./MobileVylUiDropDownControlOptionView.ts";
import { MobileVylUiImageView } from "./MobileVylUiImageView.ts";
import { MobileVylUiPlatformResourcePath } from "./MobileVylUiPlatformResourcePath.ts";
import { MobileVylUiTextView } from "./MobileVylUiTextView.ts";
import { toText } from "./toText.ts";

const white = 0xffffffff | 0;
const borderGrey = 0xa6afb7ff | 0;
const textGrey = 0x3c434aff;
/** Invisible, yet it takes touches. */
const clear = 0x00000001;
const cornerRadius = 3;
/** What the arrow takes of the box. */
const arrowRoom = 28;

export class MobileVylUiDropDownControl extends MobileVylUiContainerView {
  static s_dropDownControlEventsProxy = new MobileVylUiDropDownControlInternalMessageHandler();

  declare m_rowHeight: number;
  declare m_currentOptionView: MobileVylUiContainerView;
  declare m_arrowImageView: MobileVylUiImageView;
  declare m_optionsContainer: MobileVylUiContainerView;
  declare m_optionsListView: MobileVylUiListView;
  declare m_optionCount: number;
  /** -1 is none. */
  declare m_selectedOptionIndex: number;
  declare m_placeholderText: string;
  declare m_optionsPlaced: boolean;
  /** Where the box and the screen were when the frame was placed last. */
  declare m_placedAt: string;
  declare m_isOpen: boolean;
  /** As many lines as the owner wants to show, and as many as there are options for. */
  declare m_visibleOptionRowsCountUser: number;
  declare m_visibleOptionRowsCount: number;
  declare m_optionsContainerLeftInset: number;
  declare m_optionsContainerRightInset: number;
  declare m_openUpwards: boolean;
  /** The frame is as high as the screen, and has more options than that. */
  declare m_isFrameCut: boolean;
  declare m_modalBlocker: MobileVylUiContainerView;

  /** The UI context calls it when it stands. */
  static _OnContextCreated(): void {
    MobileVylUiDropDownControl.s_dropDownControlEventsProxy.OnContextCreated();
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    if (viewType === null) return;
    this.m_currentOptionView = new MobileVylUiContainerView();
    this.m_arrowImageView = new MobileVylUiImageView();
    this.m_optionsContainer = new MobileVylUiContainerView();
    this.m_optionsListView = new MobileVylUiListView();
    this.m_modalBlocker = new MobileVylUiContainerView();
    this._SetUpBox();
    this._SetUpOptions();
    MobileVylUiDropDownControl.s_dropDownControlEventsProxy.RegisterDropDownControl(this);
    this.RequestLayoutChangedCallback();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_rowHeight = 30;
    this.m_optionCount = 0;
    this.m_selectedOptionIndex = -1;
    this.m_placeholderText = "";
    this.m_optionsPlaced = false;
    this.m_placedAt = "";
    this.m_isOpen = false;
    this.m_visibleOptionRowsCountUser = 3;
    this.m_visibleOptionRowsCount = 3;
    this.m_optionsContainerLeftInset = 0;
    this.m_optionsContainerRightInset = 0;
    this.m_openUpwards = false;
    this.m_isFrameCut = false;
  }

  private _SetUpBox(): void {
    this.SetBackgroundColor(white);
    this.SetBorderWidth(1, Borders.All);
    this.SetBorderColor(borderGrey);
    this.SetCornerRadius(cornerRadius, Corners.All);
    this.SetHeight(this.m_rowHeight);
    this.SetCursor(Cursor.Pointer);
    this.RegisterPlatformTargetPressGestureListener();
    this.AddView(this.m_currentOptionView);
    this.m_currentOptionView.SetRightInset(arrowRoom);
    const arrow = this.m_arrowImageView;
    arrow.SetPath(new MobileVylUiPlatformResourcePath("dropdownarrow_light.png"));
    arrow.SetDimensions(27, 10);
    arrow.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    arrow.RightEdge().Align(this.RightEdge(), 1);
    this.AddView(arrow);
  }

  private _SetUpOptions(): void {
    const frame = this.m_optionsContainer;
    frame.SetBorderWidth(1, Borders.All);
    frame.SetBorderColor(borderGrey);
    frame.SetBackgroundColor(white);
    const list = this.m_optionsListView;
    list.SetRowHeight(this.m_rowHeight);
    // Rows with a background cover the frame's border. A list draws its own over them.
    list.SetBorderWidth(1, Borders.All);
    list.SetBorderColor(borderGrey);
    padByBorder(list, 0);
    Object.assign(list, { IsExpanded: () => this.m_isOpen });
    list.CreateItemView = () => new MobileVylUiDropDownControlOptionView(this, this.OnCreateOptionView());
    list.ConfigureItemView = (view, position) => {
      const option = view as MobileVylUiDropDownControlOptionView;
      option.OnConfigure(position);
      this.OnConfigureOptionView(option.GetChildView() as MobileVylUiView, position);
    };
    frame.LeftTopCorner().Align(this.LeftBottomCorner(), 0, false, -1);
    frame.RightEdge().Align(this.RightEdge());
    this.SetVisibleOptionRowsCount(this.m_visibleOptionRowsCountUser);
    const blocker = this.m_modalBlocker;
    blocker.SetBackgroundColor(clear);
    frame.AddView(list);
    blocker.AddView(frame);
    blocker.OnPointerUp = () => {
      this.CloseOptions();
      return false;
    };
  }

  // For owners.

  /** A new view for one option. */
  OnCreateOptionView(): MobileVylUiView {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  OnConfigureOptionView(_view: MobileVylUiView, _position: number): void {}
  OnOptionSelected(_index: number): void {}

  // Opening and closing.

  OpenOptions(): void {
    if (this.m_isOpen) return;
    if (!this.m_optionsPlaced) {
      this.GetViewContext()?.GetContainerView()?.AddView(this.m_modalBlocker);
      // The theme of what it lies in has coloured it.
      this.m_modalBlocker.SetBackgroundColor(clear);
      this.m_optionsPlaced = true;
    }
    this.AlignDropdown(this.m_optionsContainer);
    // Views may have come to the screen since the first time.
    this.m_modalBlocker.BringToFront();
    this.SetCornerRadius(cornerRadius, Corners.Top);
    this.m_modalBlocker.Show();
    this.m_isOpen = true;
    noteChange();
    this.m_optionsListView.FlashScrollIndicators();
    MobileVylUiView.SetFocusedView(this.m_optionsListView);
  }
  CloseOptions(): void {
    if (!this.m_isOpen) return;
    this.m_modalBlocker.Hide();
    this.SetCornerRadius(cornerRadius, Corners.All);
    this.m_isOpen = false;
  }

  /** For screen readers. */
  IsExpanded(): boolean {
    return this.m_isOpen;
  }

  override OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return this._OpenWhenPressed();
  }
  override OnPressGesture(): unknown {
    return this._OpenWhenPressed();
  }
  private _OpenWhenPressed(): boolean {
    if (this.IsPointerInBounds()) this.OpenOptions();
    return true;
  }

  /**
   * Places the frame of the options at the box: on the other side than asked when it fits only there. Owners that override
   * it call it first.
   */
  AlignDropdown(view: MobileVylUiView): void {
    const screen = this.GetViewContext()?.GetContainerView();
    if (!screen) return;
    // Where it is already: a host that reports every layout would never come to an end with another place in between.
    view.AlignLeftToLeft(this.m_modalBlocker, view.GetLeftInset());
    view.AlignTopToTop(this.m_modalBlocker, view.GetTopInset());
    view.SetWidth(this.GetWidth());
    this._FitHeight(view, screen.GetHeight());
    const top = this.GetTopPositionRelativeToScreen() - screen.GetTopPositionRelativeToScreen();
    const left = this.GetLeftPositionRelativeToScreen() - screen.GetLeftPositionRelativeToScreen();
    // Over the border that the box and the frame share.
    const above = top - view.GetHeight() + 1;
    const below = top + this.GetHeight() - 2;
    const fitsAbove = above >= 0;
    const fitsBelow = below + view.GetHeight() <= screen.GetHeight();
    const isAbove = fitsAbove === fitsBelow ? this.m_openUpwards : fitsAbove;
    const wanted = isAbove ? above : below;
    const lowest = screen.GetHeight() - view.GetHeight();
    // On a small screen it may fit on neither side: then it lies over the box.
    view.SetTopInset(lowest < 0 ? wanted : Math.min(Math.max(wanted, 0), lowest), false);
    view.SetLeftInset(left + this.m_optionsContainerLeftInset, false);
    view.SetRightInset(-left + this.m_optionsContainerRightInset, false);
    this.m_placedAt = this._GetPlace();
  }
  /** What the screen has no room for is reached by scrolling. */
  private _FitHeight(view: MobileVylUiView, screenHeight: number): void {
    const wanted = this.m_rowHeight * this.m_visibleOptionRowsCount;
    if (screenHeight <= 0 || (wanted <= screenHeight && !this.m_isFrameCut)) return;
    this.m_isFrameCut = wanted > screenHeight;
    view.SetHeight(Math.min(wanted, screenHeight));
  }
  /** Hosts may lay out anew for each rule, also for one that says the same as before, and report that. */
  override OnLayoutChanged(_left: number, _top: number, _width: number, _height: number): void {
    if (this._GetPlace() !== this.m_placedAt) this.AlignDropdown(this.m_optionsContainer);
  }
  /** All that the frame's place follows from. */
  private _GetPlace(): string {
    const views = [this, this.GetViewContext()?.GetContainerView()];
    const bounds = views.map((view) => [
      view?.GetLeftPositionRelativeToScreen(),
      view?.GetTopPositionRelativeToScreen(),
      view?.GetWidth(),
      view?.GetHeight(),
    ]);
    return [...bounds, this.m_optionsContainer.GetHeight()].join();
  }

  // The choice.

  /** Shows the option in the box, tells the owner and closes. The index isn't checked. */
  SelectOption(index: number): void {
    this.m_selectedOptionIndex = index;
    this._ShowSelectedOption();
    this.OnOptionSelected(index);
    this.CloseOptions();
  }
  protected _ShowSelectedOption(): void {
    const view = this.OnCreateOptionView();
    this.OnConfigureOptionView(view, this.m_selectedOptionIndex);
    this._ShowInBox(view);
  }
  private _ShowInBox(view: MobileVylUiView): void {
    view.Midpoint().Align(this.m_currentOptionView.Midpoint());
    this.m_currentOptionView.RemoveAllViews();
    this.m_currentOptionView.AddView(view);
  }
  /** Leaves the box empty, without the placeholder. */
  ClearCurrentOptionView(): void {
    this.m_selectedOptionIndex = -1;
    this.m_currentOptionView.RemoveAllViews();
  }
  /** Shown while nothing is selected. */
  SetPlaceholderText(text: string): void {
    this.m_placeholderText = toText(text);
    if (this.m_selectedOptionIndex >= 0) return;
    const placeholder = new MobileVylUiTextView();
    placeholder.SetText(text);
    placeholder.SetInset(1);
    placeholder.SetTextSize(14);
    placeholder.SetTextColor(textGrey);
    placeholder.SetTextPadding(16, 8, 16, 8);
    this._ShowInBox(placeholder);
  }

  /** The data of the options has changed. */
  ReloadOptions(): void {
    if (this.m_selectedOptionIndex >= this.m_optionCount) {
      this.m_selectedOptionIndex = -1;
      this.SetPlaceholderText(this.m_placeholderText);
    }
    if (this.m_visibleOptionRowsCount !== this.m_visibleOptionRowsCountUser) {
      this.SetVisibleOptionRowsCount(this.m_visibleOptionRowsCountUser);
      this.SetOptionCount(this.m_optionCount);
    }
    this.m_optionsListView.Update();
    this.m_optionsListView.FlashScrollIndicators();
    if (this.m_selectedOptionIndex >= 0) this._ShowSelectedOption();
  }

  // Sizes. The frame shrinks to the options there are; it grows again with `ReloadOptions`.

  SetOptionCount(count: number): void {
    this.m_optionCount = count;
    this.m_optionsListView.SetItemCount(count);
    if (count < this.m_visibleOptionRowsCount) this._SetVisibleRows(count);
  }
  SetVisibleOptionRowsCount(count: number): void {
    this.m_visibleOptionRowsCountUser = count;
    this._SetVisibleRows(count);
  }
  private _SetVisibleRows(count: number): void {
    this.m_visibleOptionRowsCount = count;
    this.m_optionsContainer.SetHeight(this.m_rowHeight * count);
    if (this.m_isOpen) this.AlignDropdown(this.m_optionsContainer);
  }
  SetOptionHeight(height: number): void {
    this.m_rowHeight = height;
    this.SetHeight(height);
    this.m_optionsListView.SetRowHeight(height);
    this._SetVisibleRows(this.m_visibleOptionRowsCount);
  }
  SetOpenUpwards(openUpwards: boolean): void {
    this.m_openUpwards = openUpwards;
  }
  SetOptionsContainerLeftInset(inset = 0): void {
    this.m_optionsContainerLeftInset = inset;
  }
  SetOptionsContainerRightInset(inset = 0): void {
    this.m_optionsContainerRightInset = inset;
  }
  GetOptionsContainer(): MobileVylUiContainerView {
    return this.m_optionsContainer;
  }
  /** An empty path hides the arrow. */
  SetArrowImage(path?: string | null): void {
    this.m_currentOptionView.SetRightInset(path ? arrowRoom : 0);
    if (!path) {
      this.m_arrowImageView.Hide();
      return;
    }
    this.m_arrowImageView.Show();
    this.m_arrowImageView.SetPath(new MobileVylUiAssetPath(path));
  }

  // Events of the whole screen.

  /** Whether there were open options to be seen: the button was for them. */
  _OnBackButtonPressed(): boolean {
    const isForOptions = this.m_isOpen && this.m_modalBlocker.IsVisible();
    this.CloseOptions();
    return isForOptions;
  }
  _OnContextScreenChangeAndroid(_widthChange: number, _heightChange: number): void {
    if (this.m_isOpen) this._CallLater(() => this.RequestSystemViewLayout());
  }

  override _OnDestroy(): void {
    if (this.__destroyed) return;
    const blocker = this.m_modalBlocker;
    const screen = blocker.GetParent() as MobileVylUiContainerView | null;
    if (screen) screen.RemoveView(blocker);
    else blocker._OnDestroy();
    MobileVylUiDropDownControl.s_dropDownControlEventsProxy.UnregisterDropDownControl(this);
    super._OnDestroy();
  }
}
