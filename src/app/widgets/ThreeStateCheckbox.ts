/*
 * Draws a check box from one of three fixed records, each pairing a value with an icon. SetState
 * and a tap both go through _Show, which keeps the stored record and the picture in step. Null is
 * a real value here, so a box that was never set reads the same as a mixed one.
 */
import { MobileVylUiImageView, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { NamedTarget } from "../../OstrelUi/widgets/NamedTarget.ts";

const states = {
  on: { value: true, icon: "checkboxblue_dark_24.png" },
  mixed: { value: null, icon: "checkboxsemiblue_dark_24.png" },
  off: { value: false, icon: "checkbox_dark_24.png" },
};

/** On, off, or null where it stands for several that differ. A tap makes it on or off. */
export class ThreeStateCheckbox extends NamedTarget {
  declare readonly m_image: MobileVylUiImageView;
  declare m_curState: (typeof states)[keyof typeof states] | null;
  declare m_onClickListener: (() => unknown) | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_curState = null;
    this.m_onClickListener = null;
  }

  constructor() {
    super();
    this.SetDimensions(48, 48);
    const image = new MobileVylUiImageView();
    image.SetDimensions(24, 24);
    image.Midpoint().Align(this.Midpoint());
    image.SetDisablePointerEvents();
    this.AddView(image);
    this.m_image = image;
    this.RegisterPlatformTargetPressGestureListener();
  }

  /** The listener hears of taps only, in place of an earlier one. */
  SetState(value?: boolean | null, listener?: (() => unknown) | null): void {
    // Strict comparisons tell null from undefined: null gives the mixed record, while a left-out
    // value falls through to off.
    this._Show(value === null ? states.mixed : value === true ? states.on : states.off);
    this.m_onClickListener = listener ?? null;
  }
  GetState(): boolean | null {
    return this.m_curState?.value ?? null;
  }
  // For screen readers.

  IsSelected(): boolean {
    return this.GetState() === true;
  }
  IsPartlySelected(): boolean {
    return this.GetState() === null;
  }

  private _Show(state: (typeof states)[keyof typeof states]): void {
    this.m_curState = state;
    this.m_image.SetPath(new MobileVylUiResourcePath(state.icon));
  }

  override OnPressGesture(): void {
    this.OnClickListener();
  }
  OnClickListener(): void {
    // Mixed isn't true, so a tap turns it on: null becomes true, then false, then true. The state
    // is stored before the listener runs, which can therefore read the new one.
    this._Show(this.GetState() === true ? states.off : states.on);
    this.m_onClickListener?.();
  }
}
