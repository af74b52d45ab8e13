/** How sticks and slider move the walk: by values of the application's state, which the host's walk tool reads as speeds. */
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";

const prefix = "VylViewingTools.State.ViewWalkMobile.";
const viewControlActive = "VylViewingTools.State.ViewControlActive";

type Speed = "HorizontalPan" | "Travel" | "Yaw" | "Pitch" | "VerticalPan";

/** Small pulls stay small. */
const squared = (pull: number) => pull * Math.abs(pull);

function write(speed: string, value: number): void {
  MobileVyl.AbstractUiState.SetValue(prefix + speed, value);
}

function steer(speeds: Partial<Record<Speed, number>>): void {
  const entries = Object.entries(speeds);
  if (entries.every(([, value]) => value === 0)) {
    // The host hears of changes only: with the 1 before it, the 0 is one.
    for (const value of [1, 0]) for (const [speed] of entries) write(speed, value);
    return;
  }
  for (const [speed, value] of entries) write(speed, value);
  if (MobileVylUiContext.GetContext().IsWpfPlatform()) startJoystickTool();
}

/** Desktop hosts walk by it, and end it when another control of the view begins. */
function startJoystickTool(): void {
  const { AbstractUiState } = MobileVyl;
  AbstractUiState.GetValue(viewControlActive, false).Then((isActive) => {
    if (isActive) return;
    MobileVyl.StartTool({ toolId: "VylPlatform.Tool.View.JoystickWalk" });
    AbstractUiState.SetValue(viewControlActive, true);
  });
}

/** The stick's pull to the right and up. */
export function steerTravel(x: number, y: number): void {
  steer({ HorizontalPan: 10 * squared(x), Travel: 10 * squared(y) });
}
export function steerLook(x: number, y: number): void {
  steer({ Yaw: -4 * squared(x), Pitch: 2 * squared(y) });
}
/** The slider's pull down. */
export function steerElevation(pull: number): void {
  steer({ VerticalPan: squared(pull) });
}
