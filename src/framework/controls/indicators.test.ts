/*
 * Checks spinners, progress bars and page indicators by the calls they send to the recording host
 * and by the colours of their dots. Delayed work runs when a test calls host.runDelayed(), so the
 * frames of an animation can be counted step by step.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import {
  MobileVylUiActivityIndicatorView,
  MobileVylUiPageIndicatorView,
  MobileVylUiProgressBarView,
} from "../ui.ts";
import { ActivityIndicatorViewWpf } from "./ActivityIndicatorViewWpf.ts";

test("spinners and bars tell the host", () => {
  host.take();
  MobileVylUiActivityIndicatorView.SetStyle(0);
  const spinner = new MobileVylUiActivityIndicatorView();
  spinner.StartAnimating();
  spinner.StopAnimating();
  const bar = new MobileVylUiProgressBarView();
  bar.SetProgress(142);
  // Progress is not limited to 100.
  expect(bar.GetProgress()).toBe(142);
  const names = ["StartAnimating", "StopAnimating"].map((name) => `View_ActivityIndicator${name}`);
  expect(host.take("SetStyle", ...names, "View_ProgressBarSetProgress")).toEqual([
    ["SetStyle", 0],
    ...names.map((name) => [name]),
    ["View_ProgressBarSetProgress", 142],
  ]);
});

test("the desktop's spinner shows one frame after the other, until it is stopped or gone", () => {
  const spinner = new ActivityIndicatorViewWpf();
  const shown = () => host.take("View_SetXTranslation").map(([, x]) => x);
  spinner.StartAnimating();
  // The second start must not add another run of frames, or 13 steps would show more than 13 of
  // them.
  spinner.StartAnimating();
  for (let i = 0; i < 13; i++) host.runDelayed();
  // Twelve frames lie 96 apart, from 0 down to -1056; the thirteenth step shows the first again.
  expect(shown()).toEqual([...Array(12).keys(), 0].map((frame) => -96 * frame));
  for (const end of ["StopAnimating", "_OnDestroy"] as const) {
    spinner.StartAnimating();
    spinner[end]();
    host.runDelayed();
    expect(shown(), end).toEqual([]);
  }
});

const white = 0xffffffff | 0;
const faint = 0xffffff80 | 0;

test("a pressed dot becomes the current one, and the owner hears of it", () => {
  const indicator = new MobileVylUiPageIndicatorView();
  // The last view only keeps the gap after the dots, so it is left out.
  const dots = () => indicator.m_impl?.GetViews().slice(0, -1) ?? [];
  const active = () => dots().flatMap((dot, i) => (dot.GetBackgroundColor() === white ? [i] : []));
  expect(indicator.m_width).toBe(400);
  indicator.SetPageCount(0);
  indicator.SetCurrentPage(0);
  indicator.SetPageCount(5);
  expect([indicator.m_width, dots().length, active()]).toEqual([110, 5, []]);
  indicator.SetCurrentPage(0);
  // Checked inside the handler, because the page must have changed by the time the owner hears of
  // the press.
  indicator.OnIndicatorPressGesture = vi.fn(() => expect(indicator.GetCurrentPage()).toBe(3));
  dots()[3].OnPressGesture();
  expect(indicator.OnIndicatorPressGesture).toHaveBeenCalledOnce();
  expect([active(), dots()[0].GetBackgroundColor()]).toEqual([[3], faint]);
  indicator.SetInactiveColor(white);
  indicator.SetActiveColor(1);
  // Dot 3 is current and takes colour 1; the others have just turned white.
  expect(active()).toEqual([0, 1, 2, 4]);
});

test("more dots than fit scroll, so that the current one shows", () => {
  const indicator = new MobileVylUiPageIndicatorView();
  indicator.SetPageCount(25);
  host.place(indicator.m_impl?.GetId() ?? -1, 0, 0, 410, 30);
  host.take();
  const scrolled = (page: number) => {
    indicator.SetCurrentPage(page);
    return host.take("View_ScrollToHorizontalOffset").map(([, offset]) => offset);
  };
  // In a strip 410 wide page 5 shows already, so nothing scrolls. Page 22 goes to the middle, 22 *
  // 20 + 10 - 205 = 245, and page 0 back to the start.
  expect([5, 22, 0].map(scrolled)).toEqual([[], [245], [0]]);
});
