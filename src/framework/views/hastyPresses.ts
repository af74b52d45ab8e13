/**
 * Who presses twice may hit what the first press has brought up before he has seen it: the second press isn't meant for the page, the
 * window or the list that lies under the finger now, nor for what one of them has uncovered. Presses at any other place are heard at
 * once, and so is what stands there as before.
 */
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";

/** For so many milliseconds people haven't seen what is new: the time of a double tap, and that of drawing. */
export const unseenTime = 400;
/** Whoever presses twice does so within that time, also when the machine is slow. */
const longestPause = 1000;
/** Presses are that near each other when they are meant for the same thing: on the view that was pressed, and beside it. */
const reach = { onView: 40, beside: 16 };

/** The last press that was heard: its place in the window, its time, the view that it hit and where that lay, and the page. */
let last = {
  x: Number.NaN,
  y: Number.NaN,
  left: 0,
  top: 0,
  width: 0,
  height: 0,
  time: 0,
  view: null as MobileVylUiView | null,
  page: mobilevyl.s_loadedViewGroup,
};
/** When something has opened over the page, if that was after the last press. */
let openedAt = Number.NaN;
/** The last press of each pointer, until another press follows its end. The events' own numbers don't tell what follows of it. */
const presses = new Map<number, { isIgnored: boolean; hasEnded: boolean }>();
/** For what hosts tell without the number of a finger that presses, as some do with gestures. */
let isLastIgnored = false;

/** Something slides over the page: another view may lie under the finger now. */
export function noteSliding(): void {
  openedAt = Date.now();
}
/**
 * Something has opened over the page, or a record has gone. Nothing at that place is meant, nor what was pressed: it may not be covered
 * yet, or show the next record by now.
 */
export function noteChange(): void {
  noteSliding();
  last.view = null;
}

/** To be asked for each press, before anybody hears of it. `x` and `y` are the window's, `left` and `top` are where the view lies there. */
export function isHasty(
  view: MobileVylUiView,
  pointerId: number,
  { x, y, left, top }: { x: number; y: number; left: number; top: number },
): boolean {
  const page = mobilevyl.s_loadedViewGroup;
  const time = Date.now();
  const isOfNewPage = () => page !== last.page && time - view.m_madeAt < unseenTime;
  const isCovering = () => time - openedAt < unseenTime;
  /** What was pressed has gone, and the view is where that was. */
  const isUncovered = () =>
    time - last.time < unseenTime &&
    last.view !== null &&
    (last.view.__destroyed || !last.view.IsVisible()) &&
    isWithin(last.x - left, view.GetWidth()) &&
    isWithin(last.y - top, view.GetHeight());

  const isOnView = isWithin(x - last.left, last.width) && isWithin(y - last.top, last.height);
  const isNear = Math.hypot(x - last.x, y - last.y) < (isOnView ? reach.onView : reach.beside);
  // The device's clock may have been set back.
  const isSecond = Math.abs(time - last.time) < longestPause && isNear;
  const isIgnored = isSecond && view !== last.view && (isOfNewPage() || isCovering() || isUncovered());
  for (const [id, { hasEnded }] of presses) if (hasEnded) presses.delete(id);
  presses.set(pointerId, { isIgnored, hasEnded: false });
  isLastIgnored = isIgnored;
  if (!isIgnored) {
    last = { x, y, left, top, width: view.GetWidth(), height: view.GetHeight(), time, view, page };
    openedAt = Number.NaN;
  }
  return isIgnored;
}

const isWithin = (place: number, size: number) => 0 <= place && place <= size;

/** Whether what the pointer does on the view follows of a press that wasn't heard. */
export function followsHasty(view: MobileVylUiView, pointerId: number, isEnd: boolean): boolean {
  const press = presses.get(pointerId);
  if (press && isEnd) press.hasEnded = true;
  // What is pressed has to hear of the end, also where all fingers have one number.
  return (press?.isIgnored ?? isLastIgnored) && !view._IsPointerDown();
}
