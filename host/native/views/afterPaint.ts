/** For what nobody sees at once: it must not delay what people do. */
import { queue } from "../../bridge/queue.ts";

/** In milliseconds. What has just been shown is often changed once more at once. */
const pause = 50;
let waiting = 0;

/** Calls when the next frame has been on the screen for a moment, and nothing else waits. */
export function afterPaint(call: () => void): void {
  waiting++;
  const callIfCalm = () => {
    waiting--;
    if (queue.busy) afterPaint(call);
    else call();
  };
  requestAnimationFrame(() => setTimeout(callIfCalm, pause));
}

/** Whether such calls are still to come. */
export const hasLateWork = (): boolean => waiting > 0;
