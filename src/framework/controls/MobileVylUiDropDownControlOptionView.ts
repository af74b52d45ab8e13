/** One line of a drop-down's list: the owner's view of an option, which is selected by a touch. */
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { MobileVylUiDropDownControl } from "./MobileVylUiDropDownControl.ts";

/** Invisible, yet it takes touches. */
const clear = 0x00000001;
const pressed = 0xedeff1ff | 0;

export class MobileVylUiDropDownControlOptionView extends MobileVylUiContainerView {
  declare m_optionIndex: number;
  declare m_dropDown: MobileVylUiDropDownControl | null;
  declare m_childView: MobileVylUiView | null;

  constructor(dropDown: MobileVylUiDropDownControl, childView: MobileVylUiView) {
    super();
    this.m_dropDown = dropDown;
    this.m_childView = childView;
    this.SetBackgroundColor(clear);
    this.SetPointerDownBackgroundColor(pressed);
    // Makes it a button to keys and screen readers.
    this.RegisterPlatformTargetPressGestureListener();
    childView.Midpoint().Align(this.Midpoint());
    this.AddView(childView);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_optionIndex = -1;
    this.m_dropDown = null;
    this.m_childView = null;
  }

  OnConfigure(position: number): void {
    this.m_optionIndex = position;
  }
  GetChildView(): MobileVylUiView | null {
    return this.m_childView;
  }
  GetIndex(): number {
    return this.m_optionIndex;
  }

  override OnPointerUp(x: number, y: number): unknown {
    // Whoever slides off before letting go has thought better of it.
    const isInside = x >= 0 && y >= 0 && x < this.GetWidth() && y < this.GetHeight();
    if (isInside) this.m_dropDown?.SelectOption(this.m_optionIndex);
    this.SetBackgroundColor(clear);
    return false;
  }
  override _OnPointerCancel(
    x: number,
    y: number,
    pointerId: number,
    ignoreCompat: boolean,
    isTouch: boolean,
  ): void {
    if (this._IsPointerDown()) super._OnPointerCancel(x, y, pointerId, ignoreCompat, isTouch);
  }
  override _OnDestroy(): void {
    this.m_dropDown = null;
    this.m_childView = null;
    super._OnDestroy();
  }
}
