/** An upright slider that springs back to its middle. Its owner gives it a size. */
import { DeviceIsPhone } from "../device.ts";
import { SpringControl } from "./SpringControl.ts";

const knobHeight = 32;

export class TorviskSlider extends SpringControl {
  /** The height for which the knob is placed. */
  declare SliderHeight: number;
  declare m_callback: ((value: number) => unknown) | null;

  /** The callback gets -1 at the top to 1 at the bottom. Without one it is a plain panel. */
  constructor(callback?: ((value: number) => unknown) | null, knobImagePath?: string | null) {
    super();
    this.SliderHeight = DeviceIsPhone() ? 148 : 100;
    this.Configure({
      background: 0xffffff80,
      border: { width: 2, color: 0x303030ff },
      corner: { radius: 8 },
    });
    this.m_callback = callback ?? null;
    if (!callback) return;
    this._FollowPointers();
    if (!knobImagePath) return;
    this._AddKnob(knobImagePath, null, knobHeight);
    this.knob?.AlignLeftToLeft(this);
    this.knob?.AlignRightToRight(this);
  }

  protected override _PlaceKnob(_x: number, y: number): void {
    const middle = this.SliderHeight / 2;
    this.knob?.AlignTopToTop(this, middle + y * middle - knobHeight / 2);
  }
  protected override _GetPull(_x: number, y: number): [number, number] {
    const height = this.GetHeight();
    const most = (height - (this.knob?.GetHeight() ?? 0)) / height;
    return [0, Math.max(Math.min((y / height - 0.5) / 0.5, most), -most)];
  }
  protected override _Report(_x: number, y: number): void {
    this.m_callback?.(y);
  }

  SetPlatformTargetIdPrefix(prefix: string): void {
    this.SetPlatformTargetId(`${prefix}_Slider`);
    this.knob?.SetPlatformTargetId(`${prefix}_SliderKnob`);
  }
}
