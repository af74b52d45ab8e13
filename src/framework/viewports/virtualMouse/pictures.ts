/** The virtual mouse's icons and pictures, which hosts have among the framework's own images. */
import type { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import { MobileVylUiPlatformResourcePath } from "../../controls/MobileVylUiPlatformResourcePath.ts";
import { type TextKey, textOf } from "./texts.ts";

/**
 * File names without their folder, which `picturePath` puts before them. The keys make up
 * `PictureName`, so a picture must be listed here before code can ask for it by name.
 */
const files = {
  // Icons.
  TolvexDraw: "tv_light_24.png",
  TolvexDrawAngle: "tvangle_light_24.png",
  TolvexDrawDistance: "tvdistance_light_24.png",
  TolvexDrawOrigin: "tvorigin_light_24.png",
  TolvexDrawPolar: "tvpolar_light_24.png",
  TolvexDrawRectangular: "tvrectangular_light_24.png",
  TolvexDrawRotate: "tvrotate_light_24.png",
  TolvexDrawSmartLock: "tvsmartlock_light_24.png",
  TolvexDrawX: "tvx_light_24.png",
  TolvexDrawY: "tvy_light_24.png",
  TolvexDrawZ: "tvz_light_24.png",
  ModelFront: "modelfront_light_24.png",
  ModelSide: "modelside_light_24.png",
  ModelTop: "modeltop_light_24.png",
  Move: "move_light_48.png",
  Back: "backios_19x33.png",
  Confirm: "confirm_light_24.png",
  Backspace: "tvbackspace_light_24.png",
  // What the buttons beside the handle look like.
  AcceptButton: "tvvm_left_82x86.png",
  AcceptButton_Pressed: "tvvm_left_pressed_82x86.png",
  TolvexDrawButton: "tvvm_right_82x86.png",
  TolvexDrawButton_Pressed: "tvvm_right_pressed_82x86.png",
  TolvexDrawButton_Active: "tvvm_right_active_82x86.png",
} as const;

/**
 * A name added above belongs to this union at once. `purposes` is partial, so the compiler doesn't
 * ask for an entry there.
 */
export type PictureName = keyof typeof files;

/**
 * Makes a new path object on every call: "Move" gives virtualmouse/move_light_48.png.
 */
export const picturePath = (name: PictureName) =>
  new MobileVylUiPlatformResourcePath(`virtualmouse/${files[name]}`);

/** What a button with the icon is for. */
const purposes: Partial<Record<PictureName, TextKey>> = {
  TolvexDraw: "Precise",
  TolvexDrawAngle: "AngleValue",
  TolvexDrawDistance: "DistanceValue",
  TolvexDrawOrigin: "Origin",
  TolvexDrawPolar: "ByAngle",
  TolvexDrawRectangular: "ByAxes",
  TolvexDrawRotate: "Rotate",
  TolvexDrawSmartLock: "SmartLock",
  TolvexDrawX: "XValue",
  TolvexDrawY: "YValue",
  TolvexDrawZ: "ZValue",
  ModelFront: "Front",
  ModelSide: "Side",
  ModelTop: "Top",
  Move: "Move",
  Back: "Close",
  Confirm: "Accept",
  Backspace: "Backspace",
};

/** With the words that screen readers say. */
export function setIcon(
  button: MobileVylUiButton,
  name: PictureName,
  ...look: [color?: number, width?: number, height?: number]
): void {
  // The spread passes on just the arguments that were given, so a call without a colour or size
  // reaches `SetIcon` with the path alone.
  button.SetIcon(picturePath(name), ...look);
  // Nothing for the pictures of the buttons beside the handle, such as "AcceptButton": a tooltip
  // that the button has already stays as it is.
  const purpose = purposes[name];
  // The text is read now. Texts that the host delivers later don't change a tooltip set here.
  if (purpose) button.SetTooltip(textOf(purpose));
}
