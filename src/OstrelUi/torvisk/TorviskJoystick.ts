/** A joystick that pulls in one of eight directions. */
import { MobileVylUiImageView, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import { SpringControl } from "./SpringControl.ts";

type JoystickCallback = (x: number, y: number) => unknown;

/**
 * An eighth of a full turn in radians, which is 45 degrees.
 */
const eighth = Math.PI / 4;

export class TorviskJoystick extends SpringControl {
  declare dimensions: number;
  declare knobDimensions: number;
  declare baseLayer: MobileVylUiImageView;
  declare m_callback: JoystickCallback | null;

  /** The callback gets how far it is pulled to the right and up. Without one it is only a picture. */
  constructor(callback?: JoystickCallback | null, knobImagePath?: string | null) {
    super();
    const isPhone = DeviceIsPhone();
    this.dimensions = isPhone ? 120 : 175;
    this.knobDimensions = isPhone ? 48 : 64;
    this.baseLayer = new MobileVylUiImageView();
    this.baseLayer.SetPath(new MobileVylUiResourcePath("joystick_boundary.png"));
    this.baseLayer.FitInView(this);
    this.m_callback = callback ?? null;
    // A plain picture needs no pointer handling and no knob. Only a joystick that gets a knob sets
    // its own size below.
    if (!callback) return;
    this.SetForceEnablePointerEvents();
    this._FollowPointers();
    if (!knobImagePath) return;
    this._AddKnob(knobImagePath, this.knobDimensions, this.knobDimensions);
    this.SetDimensions(this.dimensions, this.dimensions);
  }

  /**
   * Takes shares of half the size, with 0 for the middle. At 175 units and a knob of 64 the inset
   * is 55.5, so a pull of 0.6343 to the right puts the knob's left edge at about 111 and its right
   * edge at 175, on the rim.
   */
  protected override _PlaceKnob(x: number, y: number): void {
    const middle = this.dimensions / 2;
    const inset = middle - this.knobDimensions / 2;
    this.knob?.AlignLeftToLeft(this, inset + x * middle);
    this.knob?.AlignTopToTop(this, inset + y * middle);
  }
  protected override _GetPull(x: number, y: number): [number, number] {
    const fromCentre = (position: number, size: number) => (position - size / 2) / (size / 2);
    const right = fromCentre(x, this.GetWidth());
    const down = fromCentre(y, this.GetHeight());
    // Only the angle snaps to a direction; the length stays that of the real pull.
    const angle = Math.round(Math.atan2(down, right) / eighth) * eighth;
    // The furthest pull that keeps the knob inside: (175 - 64) / 175 is about 0.634, and on phones
    // (120 - 48) / 120 is 0.6.
    const most = (this.dimensions - this.knobDimensions) / this.dimensions;
    const length = Math.min(Math.hypot(right, down), most);
    return [length * Math.cos(angle), length * Math.sin(angle)];
  }
  /**
   * Positions grow downwards, but the callback counts upwards as positive, hence the changed sign.
   */
  protected override _Report(x: number, y: number): void {
    this.m_callback?.(x, -y);
  }

  SetPlatformTargetIdPrefix(prefix: string): void {
    this.SetPlatformTargetId(`${prefix}_Joystick`);
    this.baseLayer.SetPlatformTargetId(`${prefix}_JoystickBaseImage`);
    this.knob?.SetPlatformTargetId(`${prefix}_JoystickKnob`);
  }
}
