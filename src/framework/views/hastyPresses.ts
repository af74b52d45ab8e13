/**
 * Who presses twice may hit the next page before he has seen it: the second press isn't meant for what has come up under the
 * finger. Presses at any other place are heard at once, and so is what was there before.
 */
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

/** For so many milliseconds people haven't seen a new view: the time of a double tap, and that of drawing. */
const unseenTime = 400;
/** Whoever presses twice does so within that time, also when the machine is slow. */
const longestPause = 1000;
/** Presses are that near each other when they are meant for the same thing. */
const reach = 40;

/** The last press that was heard: its place in the window, its time, and the page that was there. */
let last = { x: Number.NaN, y: Number.NaN, time: 0, page: mobilevyl.s_loadedViewGroup };
let ignoredEvent: number | null = null;

/** To be asked for each press, before anybody hears of it. */
export function isHasty(view: MobileVylUiView, eventId: number, x: number, y: number): boolean {
  const page = mobilevyl.s_loadedViewGroup;
  const time = Date.now();
  const isSecond = time - last.time < longestPause && Math.hypot(x - last.x, y - last.y) < reach;
  const isIgnored = page !== last.page && isSecond && time - view.m_madeAt < unseenTime;
  if (!isIgnored) last = { x, y, time, page };
  ignoredEvent = isIgnored ? eventId : null;
  return isIgnored;
}

/** Whether the event follows of a press that wasn't heard. */
export function followsHasty(eventId: number): boolean {
  return eventId === ignoredEvent;
}
