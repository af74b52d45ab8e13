/** What slider and joystick have in common: they tell how far a pointer pulls them, and spring back when it lets go. */
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
} from "../../framework/ui.ts";

export abstract class SpringControl extends MobileVylUiContainerView {
  declare knob: MobileVylUiImageView | null;
  declare isPointerDown: boolean;
  /** The pointer that went down last. */
  declare pid: number | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.knob = null;
    this.isPointerDown = false;
    this.pid = null;
  }

  /** Puts the knob where a pull of so much brings it, each from -1 to 1. */
  protected abstract _PlaceKnob(x: number, y: number): void;
  /** How much a pointer pulls that is there. */
  protected abstract _GetPull(x: number, y: number): [x: number, y: number];
  protected abstract _Report(x: number, y: number): void;

  protected _AddKnob(imagePath: string, width: number | null, height: number): void {
    const knob = new MobileVylUiImageView();
    knob.SetPath(new MobileVylUiResourcePath(imagePath));
    knob.SetHeight(height);
    if (width !== null) knob.SetWidth(width);
    knob.SetDisablePointerEvents();
    this.AddView(knob);
    this.knob = knob;
    this._PlaceKnob(0, 0);
  }

  protected _FollowPointers(): void {
    this._UntilEnd(() => this.LetGo());
    this.OnPointerDown = (_x, _y, pointerId) => {
      this.pid = pointerId;
      this._Rest(true);
      this.CaptureMouseWpf();
    };
    this.OnPointerMove = (x, y, pointerId, isTouch) => {
      if (pointerId !== this.pid) return;
      if (!isTouch && !this.isPointerDown) {
        this._PlaceKnob(0, 0);
        return;
      }
      const pull = this._GetPull(x, y);
      this._PlaceKnob(...pull);
      this._Report(...pull);
    };
    this.OnPointerUp = (_x, _y, pointerId) => {
      if (pointerId !== this.pid) return;
      this._Rest(false);
      this.ReleaseMouseWpf();
    };
    // Nobody pulls any more.
    this.OnPointerCancel = this.OnPointerUp;
  }
  /** Also when the finger is still there: it pulls again after its next press. */
  LetGo(): void {
    this.pid = null;
    if (this.isPointerDown) this._Rest(false);
  }
  override _OnHide(): void {
    super._OnHide();
    this.LetGo();
  }
  private _Rest(isPointerDown: boolean): void {
    this.isPointerDown = isPointerDown;
    this._PlaceKnob(0, 0);
    this._Report(0, 0);
  }
}
