/** Draws the device's position, and lets the picture follow it, as the state of the GPS button says. */
import { Vector3 } from "three";
import { appState } from "../../bridge/appState.ts";
import { gpsStateKey } from "../../bridge/stateKeys.ts";
import { positionNow } from "../position.ts";
import { session } from "../session.ts";
import { tracking } from "../tracking.ts";
import { viewports } from "../viewports.ts";
import { isOnFoot } from "./walk.ts";

/**
 * The order counts: `update` compares with `>=`, so `turned` follows the position as `centered`
 * does.
 */
const states = { off: 0, shown: 1, centered: 2, turned: 3 };
/** As often as devices tell, in milliseconds. */
const interval = 1000;

let timer: ReturnType<typeof setInterval> | undefined;

function update(): void {
  const viewport = viewports.current;
  const route = session.model?.description.route;
  if (!viewport?.isOpen || !route || document.hidden) return;
  // A state that was never set counts as off.
  const state = Number(appState.get(gpsStateKey) ?? states.off);
  const isShown = tracking.isOn && state !== states.off;
  const { at, accuracy, heading } = positionNow(route);
  viewport.overlay.showPosition(isShown ? { at: new Vector3(...at), accuracy, heading } : null);

  // The mark above has already been moved; only the camera waits while the picture is held.
  if (viewport.isHeld) return;
  const isWalking = isOnFoot();
  const follows = isShown && state >= states.centered && !isWalking;
  // On foot the position isn't followed, and turning depends on `isAligned` instead of the
  // button's state.
  const turns = isWalking ? viewport.isAligned : isShown && state === states.turned;
  if (!follows && !turns) return;
  const { pose } = viewport.camera;
  // What isn't followed keeps its present value. Headings come in degrees and the pose takes
  // radians: 90 becomes about 1.57.
  const next = {
    ...pose,
    target: follows ? at : pose.target,
    heading: turns ? (heading * Math.PI) / 180 : pose.heading,
  };
  if (isWalking) viewport.lookTowards(next.heading);
  else viewport.picture.travelTo(next);
}

/** The clock runs only while there is something to tell. */
function consider(): void {
  const isNeeded = viewports.current?.isOpen && (tracking.isOn || viewports.current.isAligned);
  // A clock that runs already is kept, so repeated calls don't start a second one.
  if (isNeeded && !timer) timer = setInterval(update, interval);
  if (!isNeeded) {
    clearInterval(timer);
    timer = undefined;
  }
  // Also after the clock has stopped: with tracking off, this last update takes the mark away.
  update();
}

tracking.onChange = consider;
appState.onChange((key) => {
  if (key === gpsStateKey) consider();
});
session.onChange((change) => {
  if (change === "display") consider();
});

export { consider as followDevice };
